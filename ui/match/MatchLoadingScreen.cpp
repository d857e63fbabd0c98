/*
 * Fills the screen shown before a match and keeps it current while the match loads. Entering it
 * sets up the teams, the competition, the league widgets and the round, and notes the time. The
 * update in each frame then refreshes the weather, measures the wait against that time, and writes
 * the progress of generated results if their container was made active on entering. A delayed exit
 * runs beside this as a coroutine.
 */
#include "ui/match/MatchLoadingScreen.h"

#include "backend/TeamCacheManager.h"
#include "career/App.h"
#include "career/Game.h"
#include "career/TutorialManager.h"
#include "club/PlayerVAV.h"
#include "club/Team.h"
#include "competitions/LeagueManager.h"
#include "competitions/LeagueUserData.h"
#include "competitions/RoundText.h"
#include "data/NumberFormat.h"
#include "match/session/MatchManager.h"
#include "net/online/NetworkManager.h"
#include "net/online/ReconnectionManager.h"
#include "platform/base/Clock.h"
#include "platform/device/Host.h"
#include "platform/draw/FirstUse.h"
#include "platform/scene/World.h"
#include "stadium/world/StadiumScene.h"
#include "stadium/world/WeatherController.h"
#include "ui/club/UITeamData.h"
#include "ui/competitions/UICareerLeagueWidget.h"
#include "ui/competitions/UICompetitionsData.h"
#include "ui/framework/UILoadingDialogBox.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(MatchLoadingScreen)

namespace {

constexpr double longestCareerLoad = 30; // seconds

NetworkManager& Network() { return *App::instance->networkManager; }

// Null if it isn't a cup, or the club has no part in it.
const CompetitionDataBase* FindCup(MatchType inType) {
    const LeagueManager& manager = *Game::instance->leagueManager;
    const LeagueUserData& competitions = *manager.GetLeagueData();
    switch (inType) {
    case MatchType::CareerCupMatch:
        return competitions.careerCupData.get();
    case MatchType::SuperCupMatch:
        return competitions.superCupData.get();
    case MatchType::ChampionsCupMatch:
        return competitions.championsCupData.get();
    case MatchType::EliteLeagueMatch:
        return competitions.eliteLeagueData.get();
    case MatchType::SuperLeagueCupMatch:
        return manager.GetSuperLeagueCupUserData()->cupData.get();
    case MatchType::VIPLeagueMatch:
        return manager.GetVIPLeagueData();
    // Listed one by one instead of under a default, which lets a compiler warn when a new match
    // type isn't handled here.
    case MatchType::CareerLeagueMatch:
    case MatchType::FriendlyMatch:
    case MatchType::FriendLeagueMatch:
    case MatchType::TutorialMatch:
    case MatchType::TournamentEventMatch:
        break;
    }
    return nullptr;
}

}

void MatchLoadingScreen::OnEnter() {
    UIScreen::OnEnter();
    UILoadingDialogBox::HideDialog();
    ShowTeams();
    // This also switches the progress text: the update in each frame returns early while the
    // container is inactive.
    GameUtility::SetActive(generatingMatchResultsContainer,
                           Game::instance->reconnectionManager->RequiresReconnect());
    competitionData->SetupForMatch();
    ShowLeague();
    SetRoundLabel(Network().GetMatchType());
    // Taken anew at each entry, so the time limit for loading never counts an earlier visit.
    mEntryTime = Clock::GameSeconds();
}

void MatchLoadingScreen::ShowTeams() {
    auto teams = Game::instance->matchManager->GetTeams();
    for (auto& team : teams) {
        if (!team) continue;
        // The same objects as on other screens, if they are cached.
        if (auto cached = App::instance->teamCacheManager->GetCachedTeam(team->GetPlayfabID())) team = cached;
        // The address tells whether this is the first element, which works only because the loop
        // takes references. It comes after the swap with the cached team, so that the flag lands
        // on the object that is displayed.
        team->SetIsHomeTeam(&team == &teams[0]);
    }
    // Shows the kits that they will wear in this match.
    if (std::ranges::all_of(teams, [](const auto& team) { return team && team->IsReady(); }))
        MatchManager::CalculateHomeTeam(*teams[0], *teams[1]);
    // A missing team leaves its widget as it was. More widgets than teams would make at() throw.
    for (size_t i = 0; i < teamData.size(); i++)
        if (const auto& team = teams.at(i)) teamData[i]->Setup(*team);
}

void MatchLoadingScreen::ShowLeague() {
    bool isLeague = Network().GetMatchType() == MatchType::CareerLeagueMatch;
    GameUtility::SetActive(leagueDataContainers, isLeague);
    if (!isLeague) return;
    for (size_t i = 0; i < leagueWidget.size(); i++)
        if (const auto& team = Game::instance->matchManager->GetTeams().at(i)) leagueWidget[i]->Setup(*team);
}

// A career league match shows its play-off if there is one, otherwise its matchday; other types
// show a cup round or nothing. The tutorial test relies on the order of MatchType: the label is
// withheld only for types declared after CareerCupMatch.
void MatchLoadingScreen::SetRoundLabel(MatchType inType) {
    // New users learn about rounds where they first meet them.
    if (inType > MatchType::CareerCupMatch && Game::instance->tutorialManager->IsAnyTutorialShowing())
        return GameUtility::SetActive(leagueRoundLabel, false);
    const LeagueManager& manager = *Game::instance->leagueManager;
    std::string text; // empty for a match without rounds
    if (inType == MatchType::CareerLeagueMatch) {
        const CareerLeagueData& season = *manager.GetCareerLeagueData();
        if (const MatchData* playOff = manager.GetNextPlayOffMatchData()) {
            text = GetPlayOffText(playOff->r);
        } else {
            const MatchData* next = manager.GetNextCareerMatchData();
            int32_t count = season.leagueData->GetMatchCountPerTeam();
            // Once no match is left, the last matchday stays on show. Rounds count from 0 here:
            // with 30 matches per team, 29 is passed.
            text = GetMatchdayText(next ? next->r : count - 1, count);
        }
    } else if (const CompetitionDataBase* cup = FindCup(inType)) {
        text = GetNextRoundText(*cup);
    }
    // FindCup gives null for a friendly, for example, so the text is still empty here and the
    // label is hidden.
    GameUtility::SetActive(leagueRoundLabel, !text.empty());
    leagueRoundLabel->SetText(text);
}

// Called in each frame: the stadium isn't that of the match before both teams are known.
void MatchLoadingScreen::ShowWeather() {
    using enum WeatherController::WeatherState;
    const auto* stadium = StadiumScene::Find();
    // Without a stadium the weather counts as clear, so nothing falls.
    auto weather = stadium ? stadium->weatherController->GetWeatherState() : Clear;
    // Rain picks index 0 and snow 1; other weather gives -1, which is no entry's index.
    GameUtility::SetActive(falling, true, weather == Rain ? 0 : weather == Snow ? 1 : -1);
}

void MatchLoadingScreen::OnUpdate() {
    UIScreen::OnUpdate();
    ShowWeather();
    // At most one such call is made per frame, and only while both conditions hold, which spreads
    // this drawing over the loading time.
    if (Host::IsWatched() && World::Get().HasTime()) FirstUse::DrawNext(FirstUse::When::Loading);
    // Reloads the game rather than hang. An absence of the user hardly counts as game time.
    if (Network().GetMatchType() <= MatchType::CareerCupMatch &&
        Clock::GameSeconds() - mEntryTime > longestCareerLoad) {
        // Reached, for example, when the screen was entered at 100 seconds and the clock shows
        // 130.5. Match types declared after CareerCupMatch don't get here, however long they take.
        App::instance->TryReloadGame();
        return;
    }
    if (!generatingMatchResultsContainer || !generatingMatchResultsContainer->IsActive()) return;
    constexpr int32_t generatingText = 10001490;
    float progress = Game::instance->reconnectionManager->CalculatingMatch01();
    GameUtility::SetTextOptional(
        generatingLabel,
        Localisation::Localise(generatingText, {.stringValue1 = GameUtility::FormatPercent(progress)}));
}

void MatchLoadingScreen::SetDelayedExit(float inSeconds, std::function<void()> inAction) {
    StartRoutine(ExitLater(inSeconds, std::move(inAction)));
}

// Both parameters are taken by value, so they live in the coroutine's own frame. References could
// dangle by the time the wait is over.
Routine MatchLoadingScreen::ExitLater(float inSeconds, std::function<void()> inAction) {
    co_await Seconds(inSeconds);
    // Calling an empty std::function would throw, so an exit without an action just ends here.
    if (inAction) inAction();
}

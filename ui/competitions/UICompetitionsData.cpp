/*
 * Dresses a view in the look of a competition, filling only the labels, pictures and containers
 * that the scene has assigned. The Setup overloads accept a competition, a running cup, a league
 * or a database entry, and find whatever is missing before they all end in Show. Show sets
 * visibility and colours first, then branches: leagues and events have their own steps, other cups
 * add their round. Later steps overwrite earlier ones, so a tournament's own name or an event's
 * gradient replaces the general one.
 */
#include "ui/competitions/UICompetitionsData.h"

#include "backend/SaveData.h"
#include "career/App.h"
#include "career/Game.h"
#include "career/GameStateManager.h"
#include "club/PlayerUserData.h"
#include "club/Team.h"
#include "competitions/EventsManager.h"
#include "competitions/FriendsUserData.h"
#include "competitions/LeagueManager.h"
#include "competitions/LeagueUserData.h"
#include "competitions/RoundText.h"
#include "data/Databases.h"
#include "net/online/NetworkManager.h"
#include "ui/framework/UIColors.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UICompetitionsData)

using enum CompetitionsDatabase::Competition;
using GameUtility::SetActive;

namespace {

constexpr int32_t finalText = 10001464;

void SetPicture(const std::vector<Ref<Image>>& inImages, const DatabaseScriptableObject& inDatabase,
                const std::string& inKey) {
    // Returning here spares the icon lookup for views without such images.
    if (inImages.empty() || inKey.empty()) return;
    std::string file = inDatabase.GetCachedIcon(inKey);
    // The sprite is named by the file without its extension: "gold.png" becomes "gold". A name
    // without a dot stays whole, as `rfind` then gives `npos`. If no file is found, the images
    // keep what they show.
    if (!file.empty()) GameUtility::SetSpriteOptional(inImages, Sprite(file.substr(0, file.rfind('.'))));
}

bool IsAmongFriends(CompetitionsDatabase::Competition inCompetition) {
    return inCompetition == FriendsCompetition || inCompetition == FriendsKnockout ||
           inCompetition == FriendsGroupStage || inCompetition == FriendlyMatch;
}

}

void UICompetitionsData::Setup(Competition inCompetition) {
    const CompetitionsDatabase* cups = Databases::Get().competitionsDatabase.Get();
    // A competition without a database entry leaves the view as it was.
    const CompetitionEntry* entry = cups ? cups->GetCompetitionEntry(Number(inCompetition)) : nullptr;
    if (entry) Setup(*entry);
}

void UICompetitionsData::Setup(const CompetitionDataBase& inCup) {
    const CompetitionsDatabase& cups = *Databases::Get().competitionsDatabase;
    // Passes on the given cup itself. Going through the entry would fetch the manager's current
    // one, which may be another where several run at once.
    if (const auto* entry = cups.GetCompetitionEntry(Number(inCup.GetCompetition())))
        Show(*entry, nullptr, &inCup);
}

// The general setup has to come first, since it writes the name labels too and would otherwise
// replace the text for the final.
void UICompetitionsData::SetupForMatch() {
    const NetworkManager& network = *App::instance->networkManager;
    Setup(network.GetCompetition());
    // A career begins with a dreamt final, which belongs to no competition.
    if (network.GetMatchType() == MatchType::TutorialMatch)
        GameUtility::SetTextOptional(nameLabels, Localisation::Localise(finalText));
}

void UICompetitionsData::Setup(const LeagueEntry& inLeague) {
    const CompetitionsDatabase& cups = *Databases::Get().competitionsDatabase;
    // Star leagues and the other leagues have separate entries, which decide the colours. Name,
    // icons and tier come from `inLeague`.
    if (const auto* entry = cups.GetCompetitionEntry(inLeague.isSuperStarLeague ? StarLeague : CareerLeague))
        Show(*entry, &inLeague, nullptr);
}

void UICompetitionsData::Setup(const CompetitionEntry& inEntry) {
    const LeagueManager& manager = *Game::instance->leagueManager;
    bool isLeague = inEntry.competition == CareerLeague || inEntry.competition == StarLeague;
    // The local variable keeps the cup while Show uses the plain pointer. Leagues pass none, since
    // Show takes their details from the league entry.
    auto cup = isLeague ? nullptr : manager.GetCompetition(inEntry.competition);
    Show(inEntry, manager.GetCurrentLeagueDatabaseEntry(), cup.get());
}

void UICompetitionsData::Show(const CompetitionEntry& inEntry, const LeagueEntry* inLeague,
                              const CompetitionDataBase* inCup) {
    bool isLeague = inEntry.competition == CareerLeague || inEntry.competition == StarLeague;
    SetActive(tierLabel, isLeague);
    SetActive(enableForCompetitionsOnly, !isLeague);
    SetActive(enableIfItsFriendCompetition, IsAmongFriends(inEntry.competition));
    // Must run before the event branch, whose theme may replace the gradient set here.
    ShowColours(inEntry.ID);
    // A league entry without a league, as when the user has no current one, goes on below and gets
    // the general name and icons.
    if (isLeague && inLeague) return ShowLeague(*inLeague);
    // These containers belong to leagues. They are hidden here because the same view may have
    // shown a league before.
    for (const auto* containers : {&playoffContainersToEnable, &regularLeagueContainers, &endLeagueContainer,
                                   &enableIfItsCurrentLeague, &enableIfItsHighestStarLeague})
        SetActive(*containers, false);
    const CompetitionsDatabase& cups = *Databases::Get().competitionsDatabase;
    GameUtility::SetName(nameLabels, inEntry.GetName());
    SetPicture(icons, cups, inEntry.icon);
    SetPicture(largeIcons, cups, inEntry.largeIcon);
    SetPicture(trophyIcons, cups, inEntry.trophyIcon);
    if (inEntry.competition == TournamentEvent) return ShowEvent();
    if (inEntry.competition == FriendlyMatch) {
        constexpr int32_t friendlyMatchText = 10001793;
        GameUtility::SetTextOptional(currentRoundLabels, Localisation::Localise(friendlyMatchText));
    }
    if (!inCup) return;
    // A tournament among friends has a name of its own, which replaces the general one written
    // above. Other cups fail the cast and keep theirs.
    if (const auto* tournament = dynamic_cast<const FriendsLeagueData*>(inCup);
        tournament && tournament->sharedData)
        GameUtility::SetName(nameLabels, tournament->sharedData->name);
    if (!currentRoundLabels.empty()) ShowRound(*inCup);
}

void UICompetitionsData::ShowLeague(const LeagueEntry& inLeague) {
    const LeaguesDatabase& leagues = *Databases::Get().leaguesDatabase;
    const LeagueManager& manager = *Game::instance->leagueManager;
    const LeagueEntry* current = manager.GetCurrentLeagueDatabaseEntry();
    const auto& player = BaseGameManager::GetTeam().data->playerUserData;
    // 0 stands for no league reached, which also covers a user without statistics.
    int32_t highest =
        player && player->monthlySeasonStats ? player->monthlySeasonStats->highestLeagueReached : 0;
    GameUtility::SetTextOptional(nameLabels, inLeague.GetName());
    // Leagues are numbered from the bottom but shown from the top: of 10 leagues, ID 0 is tier 10
    // and ID 9 is tier 1. This relies on IDs that run from 0 without gaps.
    GameUtility::SetTextOptional(tierLabel, std::to_string(std::ssize(leagues.data) - inLeague.ID));
    SetPicture(icons, leagues, inLeague.icon);
    SetPicture(largeIcons, leagues, inLeague.largeIcon);
    SetPicture(trophyIcons, leagues, inLeague.trophyIcon);
    GameUtility::SetColor(leagueTierBackings, UIColors::Instance().GetLeagueTierColor(inLeague.ID + 1));
    // This depends on the state of the user's season and not on `inLeague`, so it is the same for
    // whichever league is shown.
    SetActive(playoffContainersToEnable, manager.IsInPlayoffs());
    SetActive(enableIfItsCurrentLeague, current && current->ID == inLeague.ID);
    // Without the test for more than 0, a user with no statistics would have league 0 marked as
    // the highest.
    SetActive(enableIfItsHighestStarLeague, highest > 0 && highest == inLeague.ID);
    SetActive(regularLeagueContainers, !inLeague.isSuperStarLeague);
    SetActive(endLeagueContainer, inLeague.isSuperStarLeague);
}

// Shows the event that is being played, or else the next one. Without any, the look stays that of events in
// general.
void UICompetitionsData::ShowEvent() {
    const EventsManager& events = *Game::instance->eventsManager;
    const EventUserData* run = events.GetCurrentEvent();
    if (!run) run = events.GetMostRecentActiveEvent();
    if (!run) return;
    const EventsDatabaseEntry& event = EventsManager::GetEntry(*run);
    // The match to be played is one after the wins so far, and negative wins count as none. In an
    // event of 5 matches, 4 wins give match 5, the final; 1 win gives match 2, whose round is
    // passed on as 1 because rounds count from 0 there.
    int32_t match = std::max(0, run->currentWins) + 1;
    GameUtility::SetTextOptional(nameLabels, event.GetName());
    GameUtility::SetTextOptional(currentRoundLabels, match >= event.GetMatchCount()
                                                         ? Localisation::Localise(finalText)
                                                         : GetRoundText(match - 1));
    const auto& themes = UIColors::Instance().eventsThemes;
    auto theme = std::ranges::find(themes, event.theme, &EventsTheme::key);
    // An event whose theme isn't in the list keeps the gradient of events in general.
    if (theme != themes.end()) GameUtility::SetGradient(gradientsToColor, theme->eventGradient);
}

void UICompetitionsData::ShowColours(int32_t inID) {
    const UIColors& colours = UIColors::Instance();
    auto id = static_cast<size_t>(inID);
    // Each table is read only if the view has something to colour with it, so a view without such
    // parts needs no colour for this ID.
    if (!forLightColor.empty()) GameUtility::SetColor(forLightColor, colours.competitionsLightColor.at(id));
    if (!forRegularColor.empty())
        GameUtility::SetColor(forRegularColor, colours.competitionsRegularColor.at(id));
    if (!forDarkColor.empty()) GameUtility::SetColor(forDarkColor, colours.competitionsDarkColor.at(id));
    if (!gradientsToColor.empty())
        GameUtility::SetGradient(gradientsToColor, colours.competitionsGradients.at(id));
}

void UICompetitionsData::ShowRound(const CompetitionDataBase& inCup) {
    // A cup that isn't set up has no round to name yet, so the labels stay untouched.
    if (!inCup.IsSetup()) return;
    // After a match its own round still counts.
    bool isAfterMatch =
        Game::instance->gameStateManager->GetState() == GameState::State::PostMatchCompetitionState;
    GameUtility::SetTextOptional(currentRoundLabels, isAfterMatch
                                                         ? GetRoundText(inCup, inCup.GetCurrentRound())
                                                         : GetNextRoundText(inCup));
}

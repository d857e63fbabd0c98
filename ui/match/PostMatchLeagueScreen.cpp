/*
 * Presents the result of a match, its gains and the way the league or cup goes on. OnEnter fills
 * everything in a fixed order: the stadium first, then the gains, then the league or the cup,
 * which may find that a title was won. In that case the panels are hidden for a celebration, and
 * EndMoment brings them back. The experience flies to the top bar only after that;
 * mExperienceFlying counts what is still on its way and keeps the counter and the bar in step.
 */
#include "ui/match/PostMatchLeagueScreen.h"

#include "app/MatchSimulationState.h"
#include "app/PostCompetitionMatchState.h"
#include "backend/LeaderboardManager.h"
#include "backend/PlayfabAccountManager.h"
#include "career/App.h"
#include "career/Game.h"
#include "career/GameStateManager.h"
#include "club/Team.h"
#include "competitions/LeagueManager.h"
#include "competitions/LeagueUserData.h"
#include "competitions/RoundText.h"
#include "competitions/StandingText.h"
#include "data/Databases.h"
#include "data/DesignData.h"
#include "data/FreeRewardDesignData.h"
#include "data/NumberFormat.h"
#include "data/RewardsDesignData.h"
#include "economy/CareerXPUserData.h"
#include "economy/FreeRewardUserData.h"
#include "match/session/MatchManager.h"
#include "net/online/NetworkManager.h"
#include "platform/base/Clock.h"
#include "platform/ui/Animator.h"
#include "stadium/world/StadiumScene.h"
#include "ui/club/UITeamData.h"
#include "ui/competitions/UICompetitionsData.h"
#include "ui/competitions/UIFixtureEntry.h"
#include "ui/competitions/UILeagueMatchRewardWidget.h"
#include "ui/framework/UICurrencyWidget.h"
#include "ui/framework/UINavigation.h"
#include "ui/framework/UIParticleWidget.h"
#include "ui/framework/UIServices.h"
#include "ui/framework/UISetters.h"
#include "ui/framework/UITopBar.h"
#include "ui/match/UIMatchResultWidget.h"
#include "ui/match/UIStatWidget.h"

COMPONENT_TYPE(PostMatchLeagueScreen)

using PlayFabInterfaces::CostData;
using Result = MatchHistoryEntry::Result;

namespace {

// "+3" in green, "-120" in red.
void ShowChange(Label& outLabel, int32_t inChange) {
    // A negative number brings its own sign, so only a gain gets one in front. 0 has no sign and
    // keeps the text colour.
    outLabel.SetText((inChange > 0 ? "+" : "") + GameUtility::ConvertToNumberWithCommas(inChange));
    outLabel.SetColour(Tint(inChange > 0 ? Ink::Gain : inChange < 0 ? Ink::Loss : Ink::Text));
}

// Dereferences without a check. The callers choose the state by whether the match manager is
// active: MatchSimulationState if it is, PostCompetitionMatchState if not.
template <class State> const State& GetState() {
    return *Game::instance->gameStateManager->GetState<State>();
}

// The match that has just ended, or a cup match that was played without the user. The latter comes without
// its scorers: the report before this screen has named them.
std::shared_ptr<const MatchHistoryEntry> GetMatch() {
    const MatchManager& match = *Game::instance->matchManager;
    if (match.IsActive()) return match.GetCurrentMatchHistoryData();
    auto missed = GetState<PostCompetitionMatchState>().GetMatchHistory();
    if (!missed) return nullptr;
    // A copy, because the original is shared and has to keep its scorers.
    auto score = std::make_shared<MatchHistoryEntry>(*missed);
    score->homeFootballerScorers.clear();
    score->awayFootballerScorers.clear();
    return score;
}

// How many fans the club has gained or lost.
int32_t GetFansVariation() {
    if (!Game::instance->matchManager->IsActive())
        return GetState<PostCompetitionMatchState>().GetFanVariation();
    const auto& answer = GetState<MatchSimulationState>().GetMatchEndResult();
    // Without an answer the change counts as 0, and ShowGains then hides the fans.
    return answer ? answer->fansVariation : 0;
}

// The play-off match that was just played, or null: after the first one there are no more league matches.
const MatchData* GetPlayOff() {
    return Game::instance->leagueManager->GetCareerLeagueData()->GetPreviousPlayOff(
        App::instance->playfabAccountManager->clientPlayfabID);
}

int32_t GetExperience(Result inResult) {
    const auto& design = PlayFabInterfaces::CareerXPDesignData::Instance();
    switch (inResult) {
    case Result::Win:
        return design.xpGain_MatchWin;
    case Result::Draw:
        return design.xpGain_MatchDraw;
    case Result::Lose:
        return design.xpGain_MatchLoss;
    case Result::Count:
        break;
    }
    return 0;
}

int32_t GetIncome(Result inResult) {
    const auto& design = PlayFabInterfaces::DesignData::Instance();
    // A defeat earns nothing; ShowLeague hides the entry for an income of 0.
    return static_cast<int32_t>(inResult == Result::Win    ? design.matchMoneyRewardWin
                                : inResult == Result::Draw ? design.matchMoneyRewardDraw
                                                           : 0);
}

}

void PostMatchLeagueScreen::OnStart() {
    UIScreen::OnStart();
    GameUtility::SetActive(confettiParticlesContainer, false);
}

void PostMatchLeagueScreen::OnEnter() {
    UIScreen::OnEnter();
    auto match = GetMatch();
    if (!match) return;
    // Has to come before ShowLeague and ShowCup: ShowTitle celebrates only if mStadium is set.
    ShowTeam();
    matchResult->Setup(*match);
    Result result = match->GetResultForPlayer();
    GameUtility::SetActive(resultContainers, true, Number(result));
    GameUtility::SetActive(confettiParticlesContainer, result == Result::Win);
    // Clears what an earlier visit may have left. This must happen before the league or cup is
    // shown, since ShowTitle sets the same flags and containers again.
    GameUtility::SetActive(titleContainer, false);
    mIsTitle = mIsMoment = false;
    panels->SetActive(true);
    ShowGains(*match);

    bool isLeague = App::instance->networkManager->GetMatchType() == MatchType::CareerLeagueMatch;
    GameUtility::SetActive(leagueContainer, isLeague);
    if (isLeague) ShowLeague(*match);
    // Stays null for a league match, and also if the competition isn't found; the cup part is then
    // hidden.
    auto cup =
        isLeague
            ? nullptr
            : Game::instance->leagueManager->GetCompetition(App::instance->networkManager->GetCompetition());
    GameUtility::SetActive(cupContainer, cup != nullptr);
    if (cup) ShowCup(*cup);
    // Only now, because GetJingle looks at which containers have been made visible above.
    uiServices.playSound(GetJingle(result == Result::Win));
    // Without a celebration the experience flies straight away; otherwise EndMoment starts it.
    if (!mIsMoment) return void(StartRoutine(TriggerXP()));
    // The screen is passed as a parameter and not captured: the lambda object is gone after this
    // statement, but a coroutine keeps its parameters until it ends.
    StartRoutine([](PostMatchLeagueScreen& inScreen) -> Routine {
        co_await Seconds(6);
        // Does nothing if the user has ended the celebration before.
        inScreen.EndMoment();
    }(*this));
}

// Only after the celebration does the user see what the match has brought.
void PostMatchLeagueScreen::EndMoment() {
    // Both the timer and the continue button come here. Only the first of them gets past this
    // line, so the experience is started once.
    if (!std::exchange(mIsMoment, false)) return;
    // Lets OnContinueButton recognise the second tap of a double tap.
    mMomentEndedAt = Clock::RealSeconds();
    GameUtility::SetActive(titleContainer, false); // it would cover the trophy
    panels->SetActive(true);
    StartRoutine(TriggerXP());
}

// After a match that was played without the user there is no team to show.
void PostMatchLeagueScreen::ShowTeam() {
    // Stays null on each early return below. The screen then works without the stadium, and a
    // title is shown without a celebration.
    mStadium = nullptr;
    MatchManager& match = *Game::instance->matchManager;
    auto* stadium = StadiumScene::Find();
    if (!match.IsActive() || !stadium || !stadium->CanShowMatch()) return;
    mStadium = stadium;
    mStadium->ShowAfterMatch(match);
}

void PostMatchLeagueScreen::OnLateUpdate() {
    UIScreen::OnLateUpdate();
    // While another screen is on top, the stadium view is left as it is.
    if (!mStadium || UIManager::instance->CurrentScreen() != this) return;
    // Chosen anew at each update, so that the view moves by itself when EndMoment clears
    // mIsMoment: from the title area to the trophy area. Without a title it is the normal stadium
    // area.
    const Rectangle& area = mIsMoment ? *titleArea : mIsTitle ? *trophyArea : *stadiumArea;
    mStadium->ShowLineUpIn(&area, mIsMoment);
}

void PostMatchLeagueScreen::ShowGains(const MatchHistoryEntry& inMatch) {
    int32_t experience = GetExperience(inMatch.GetResultForPlayer()), fans = GetFansVariation();
    bool isLeague = App::instance->networkManager->GetMatchType() == MatchType::CareerLeagueMatch;
    // A play-off brings no points for the table.
    GameUtility::SetActive(pointsContainer, isLeague && !GetPlayOff());
    ShowChange(*pointsLabel, inMatch.GetPointsForPlayer());
    ShowChange(*xpLabel, experience);
    // After a match that the user missed, it has flown already, on the report before this screen.
    xpParticles.burstParticleCount = Game::instance->matchManager->IsActive() ? experience : 0;
    mExperience = experience;
    // One particle stands for one point of experience: each that lands takes 1 off this count. It
    // has to be set before ShowExperience, which reads it.
    mExperienceFlying = xpParticles.burstParticleCount;
    ShowExperience();
    GameUtility::SetActive(fansContainer, fans != 0);
    ShowChange(*fansLabel, fans);
    Game::instance->leaderboardManager->GetLeaderboardsAsync(nullptr); // clubs are ranked by both
}

// A step that the match completes is filled before the next one begins.
void PostMatchLeagueScreen::ShowExperience() {
    // The progress without the points that are still flying, so the counter grows with each
    // particle that lands.
    auto [now, needed] = BaseGameManager::GetTeam().data->careerXPUserData->GetProgressBefore(
        mExperienceFlying, *Databases::Get().careerXPDatabase);
    UIManager::instance->navigation->topBar->careerXPWidget->ShowExperience(now, needed);
    // At least 1, since it is divided by below.
    auto all = static_cast<float>(std::max(1, needed));
    // The bar goes from the progress before the match to the one after it. With 60 of 100 and a
    // gain of 30, it runs from 0.6 to 0.9. When 10 points have landed, now is 70 and 20 still fly:
    // 70 - (30 - 20) = 60 and 70 + 20 = 90, so both ends stay where they were. The limits hold
    // when a step is completed on the way: the start doesn't fall below 0, nor the end rise above
    // 1.
    int32_t before = std::max(0, now - (mExperience - mExperienceFlying));
    experienceBar->Setup(static_cast<float>(before) / all,
                         std::min(static_cast<float>(now + mExperienceFlying) / all, 1.0f), all);
}

void PostMatchLeagueScreen::ShowLeague(const MatchHistoryEntry& inMatch) {
    int32_t income = GetIncome(inMatch.GetResultForPlayer());
    matchIncome->GetObject().SetActive(income != 0);
    matchIncome->Setup(income);
    const LeagueManager& manager = *Game::instance->leagueManager;
    const CareerLeagueData& season = *manager.GetCareerLeagueData();
    const std::string& user = App::instance->playfabAccountManager->clientPlayfabID;

    // The counters in the top bar hold back the reward until it is collected.
    const auto& rewards = PlayFabInterfaces::FreeRewardDesignData::Instance().leagueMatchRewardsPerTier;
    int32_t tier = BaseGameManager::GetTeam().data->freeRewardUserData->currentLeagueRewardTier;
    // Tiers count from 1, so tier 3 reads rewards[2]. A forfeit, or a tier outside the list,
    // brings no reward.
    bool isRewarded = !inMatch.isForfeit && tier >= 1 && tier <= std::ssize(rewards);
    if (isRewarded) {
        const CostData& reward = rewards[static_cast<size_t>(tier) - 1];
        // Only the counter of the reward's own currency is lowered: 500 in Money gives -500 and 0.
        UIManager::instance->navigation->topBar->UpdateFinancesLabel(
            reward.currency == Currency::Money ? -reward.amount : 0,
            reward.currency == Currency::Influence ? -reward.amount : 0);
    }
    leagueMatchRewardWidget->Setup(isRewarded, isRewarded);

    leagueNameLabel->SetText(manager.GetCurrentLeagueDatabaseEntry()->GetName());
    // Positions count from 0 and get 1 added for display. Both start out equal, so that after a
    // play-off no change is shown.
    int32_t position = season.GetPlayerPosition(user), before = position;
    if (const MatchData* playOff = GetPlayOff()) {
        playedRoundLabel->SetText(GetPlayOffText(playOff->r));
    } else if (const MatchData* played = season.GetPreviousMatch(user)) {
        // The table as it stood one round earlier: after round 5, that of round 4.
        before = season.GetPlayerPosition(user, played->r - 1);
        playedRoundLabel->SetText(GetMatchdayText(played->r, season.leagueData->GetMatchCountPerTeam()));
    }
    previousPositionLabel->SetText(GameUtility::FormatPosition(before + 1));
    positionLabel->SetText(GameUtility::FormatPosition(position + 1));
    // A smaller position is the better one: from index 3 to index 1 is a rise from fourth to
    // second place, and a gain.
    positionLabel->SetColour(Tint(position < before ? Ink::Gain : position > before ? Ink::Loss : Ink::Text));
    ShowNextMatch();
}

void PostMatchLeagueScreen::ShowNextMatch() {
    const std::string& user = App::instance->playfabAccountManager->clientPlayfabID;
    const LeagueManager& manager = *Game::instance->leagueManager;
    const MatchData* playOff = manager.GetNextPlayOffMatchData();
    // A play-off goes before a league match, if there is one.
    const MatchData* next = playOff ? playOff : manager.GetNextCareerMatchData();
    constexpr int32_t championsText = 10012041;
    const CareerLeagueData& season = *manager.GetCareerLeagueData();
    // With no match left, the first place means that the league is won. Its title replaces the
    // result that OnEnter has shown already.
    if (!next && season.GetPlayerPosition(user) == 0)
        ShowTitle(championsText, CompetitionsDatabase::Competition::CareerLeague, season.leagueID);
    GameUtility::SetActive(nextMatchContainer, next != nullptr);
    GameUtility::SetActive(seasonOverContainer, !next);
    if (!next) return;
    // x holds the ID of the home club.
    bool isAtHome = next->x == user;
    homeAwayLabel->SetText(GetGroundText(CompetitionsDatabase::Competition::CareerLeague, isAtHome));
    // The opponent is at home when the user is not.
    nextTeamData->Setup(next->GetOpponentID(user), !isAtHome);
    ShowForm(next->GetOpponentID(user));
}

void PostMatchLeagueScreen::ShowForm(const std::string& inClub) {
    const CareerLeagueData& season = *Game::instance->leagueManager->GetCareerLeagueData();
    std::vector<MatchHistory::Result> results;
    for (const LeagueStandingsEntry& row : season.leagueData->BuildStandingsData({}, inClub))
        if (row.playfabID == inClub) results = row.resultsList;
    // The index of the first result to show. With 7 results and 5 fields it is 7 - 5 = 2, so
    // results 2 to 6 appear. With 3 results it is 0, and the last two fields are hidden. The inner
    // minimum keeps the unsigned subtraction from going below 0.
    size_t first = results.size() - std::min(results.size(), nextTeamForm.size());
    for (size_t i = 0; i < nextTeamForm.size(); i++) {
        bool isPlayed = first + i < results.size();
        GameUtility::SetActive(nextTeamForm[i], isPlayed);
        if (isPlayed) nextTeamForm[i]->Setup(results[first + i]);
    }
}

void PostMatchLeagueScreen::ShowCup(const CompetitionDataBase& inCup) {
    competitionData->Setup(inCup.GetCompetition());
    const MatchData* played = inCup.GetPreviousPlayerMatch();
    if (played) playedRoundLabel->SetText(GetRoundText(inCup, *played));
    const MatchData* next = inCup.GetNextPlayerMatchData();
    const std::string& user = App::instance->playfabAccountManager->clientPlayfabID;
    // All of it is needed: the user may have no further match while others still play, or the cup
    // may have ended with another champion.
    bool hasWon = !next && inCup.IsFinished() && inCup.GetChampion() == user;
    GameUtility::SetActive(containersOffForChampionState, next != nullptr);
    GameUtility::SetActive(fixtureEntry, next != nullptr);
    GameUtility::SetActive(wonCupContainer, hasWon);
    // Exactly one of three cases holds: there is a next match, the cup is won, or the user is out.
    GameUtility::SetActive(knockedOutContainer, !next && !hasWon);
    // What follows is only for a user whose cup is over.
    if (next) return ShowNextCupMatch(inCup);
    if (played) standingLabel->SetText(GetStandingText(inCup, *played));
    constexpr int32_t championsText = 10001339, headlineText = 10001457;
    nextRoundLabel->SetText(hasWon ? Localisation::Localise(championsText) : "");
    if (hasWon) championTeamData->Setup(BaseGameManager::GetTeam());
    if (hasWon) ShowTitle(headlineText, inCup.GetCompetition(), 0);
}

// Also after a defeat: the last match of a season may not have mattered any more.
void PostMatchLeagueScreen::ShowTitle(int32_t inText, CompetitionsDatabase::Competition inCompetition,
                                      int32_t inLeagueID) {
    GameUtility::SetActive(resultContainers, false);
    GameUtility::SetActive(titleContainer, true);
    titleLabel->SetText(Localisation::Localise(inText));
    GameUtility::SetActive(confettiParticlesContainer, true);
    // Without the stadium there is only the text and the confetti. The panels stay visible, and
    // OnEnter lets the experience fly at once.
    if (!mStadium) return;
    mStadium->CelebrateTitle(*Game::instance->matchManager, inCompetition, inLeagueID);
    // OnEnter reads mIsMoment afterwards and then starts the timer of the celebration instead of
    // TriggerXP.
    mIsTitle = mIsMoment = true;
    panels->SetActive(false);
}

void PostMatchLeagueScreen::ShowNextCupMatch(const CompetitionDataBase& inCup) {
    // Dereferenced without a check: ShowCup calls this only if there is a next match.
    const MatchData& next = *inCup.GetNextPlayerMatchData();
    nextRoundLabel->SetText(GetRoundText(inCup, next));
    fixtureEntry->Setup(&next, {}, CompetitionsDatabase::Competition::Count);
    bool isAtHome = next.x == App::instance->playfabAccountManager->clientPlayfabID;
    cupHomeAwayLabel->SetText(GetGroundText(inCup.GetCompetition(), isAtHome));
}

std::string_view PostMatchLeagueScreen::GetJingle(bool inHasWonMatch) const {
    // The parents count, too: after a league match the cup's containers may still be switched on
    // inside a hidden one.
    auto isShown = [](const Ref<Object>& container) { return container && container->IsActiveWithParents(); };
    if (isShown(titleContainer)) return "CupWin";
    // A user can win the last match and still be out of the cup; that gets the jingle for a win.
    if (isShown(knockedOutContainer) && !inHasWonMatch) return "CupDrawLoss";
    return inHasWonMatch ? "MatchWin" : "MatchDrawLoss";
}

void PostMatchLeagueScreen::OnExit() {
    GameUtility::SetActive(confettiParticlesContainer, false);
    if (mStadium) mStadium->LeaveMatch();
    mStadium = nullptr;
    // A particle that lands later finds 0 and changes nothing.
    mExperienceFlying = 0; // from now on, the top bar shows the balance
    UIScreen::OnExit();
}

Routine PostMatchLeagueScreen::TriggerXP() {
    co_await Seconds(2.75f);
    leagueMatchRewardWidget->Collect();
    // Zero if the match brought no experience, or if it has flown on the report before.
    if (xpParticles.burstParticleCount == 0) co_return;
    uiServices.playSound("BankXP");
    UINavigation& navigation = *UIManager::instance->navigation;
    Ref<UICurrencyWidget> counter = navigation.topBar->careerXPWidget;
    xpParticles.spawnTransform = Rectangle::Of(xpLabel->GetObject());
    xpParticles.targetTransform = counter->icon;
    // The particles belong to the navigation and may land after this screen has been left or the
    // game has ended, so each landing checks for both. It has to be set before the particles are
    // triggered below.
    xpParticles.OnParticleDestroy = [self = Ref(*this)] {
        if (!self || !Game::IsActive() || self->mExperienceFlying == 0) return;
        self->mExperienceFlying--;
        self->ShowExperience();
    };
    navigation.particleWidget->TriggerParticlesGained(xpParticles);
}

UIManager::NavigationResult PostMatchLeagueScreen::OnContinueButton() {
    // The presses work in steps: the first ends a celebration, the next ends running animations,
    // and only one that finds neither leaves the screen.
    if (mIsMoment) {
        EndMoment();
        return UIManager::NavigationResult::HandledByScreen;
    }
    constexpr double doubleTap = 0.4; // seconds: the second tap was also meant for the title
    // mMomentEndedAt starts at -1, so without a celebration even a press at time 0 is 1 second
    // away and isn't swallowed.
    if (Clock::RealSeconds() - mMomentEndedAt < doubleTap)
        return UIManager::NavigationResult::HandledByScreen;
    if (!SkipAnimations()) return UIScreen::OnContinueButton();
    // Whoever skips the animations doesn't wait for TriggerXP to collect the reward.
    leagueMatchRewardWidget->Collect();
    return UIManager::NavigationResult::HandledByScreen;
}

bool PostMatchLeagueScreen::SkipAnimations() {
    bool wasAnySkipped = false;
    GameUtility::ForEach(animators, [&](Animator& animator) {
        // Hidden and looping animations can't hold up the user, and one that has reached 0.8
        // counts as finished. Without the check for loops, a press could find something to skip
        // each time and never leave the screen.
        if (!animator.GetObject().IsActive() || animator.Loops() || animator.Time() >= 0.8f) return;
        animator.PlayAgain(1);
        wasAnySkipped = true;
    });
    return wasAnySkipped;
}

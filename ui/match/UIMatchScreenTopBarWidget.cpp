/*
 * Keeps the strip above a match up to date: clock, stoppage time, team headers, competition and
 * the substitutes who are still to come on. The plain OnEnter and OnUpdate fetch their data from
 * CurrentMatch and hand it to the overloads, which take teams, match and time as arguments. Both
 * paths share mCurrentTime, the last minute put on the clock. Outside the start of a new career,
 * clock and headers are refreshed only when the minute has moved on from it, so entering sets it
 * to -1 and leaving half-time sets it to 0.
 */
#include "ui/match/UIMatchScreenTopBarWidget.h"

#include "career/App.h"
#include "career/Game.h"
#include "career/GameStateManager.h"
#include "competitions/LeagueManager.h"
#include "competitions/LeagueUserData.h"
#include "competitions/RoundText.h"
#include "data/NumberFormat.h"
#include "data/TimeFormat.h"
#include "match/engine/StrategyOrderController.h"
#include "match/simulation/SimulationManager.h"
#include "net/online/NetworkManager.h"
#include "platform/ui/Animator.h"
#include "ui/club/UITeamData.h"
#include "ui/competitions/UICompetitionsData.h"
#include "ui/framework/UISetters.h"
#include "ui/match/CurrentMatch.h"
#include "ui/match/UIMatchScreenTeamHeader.h"

COMPONENT_TYPE(UIMatchScreenTopBarWidget)

namespace {

constexpr float halfTime = 45;

// Playoffs come first, then a career season, which can also tell how many matches a team plays.
// The plain matchday text is the fallback when there is no season or its league data is null.
std::string GetRound(const MatchData& inFixture) {
    constexpr int32_t matchdayText = 10004469;
    if (Game::instance->leagueManager->IsInPlayoffs()) return GetPlayOffText(inFixture.r);
    const CareerLeagueData* season = Game::instance->leagueManager->GetCareerLeagueData();
    if (season && season->leagueData)
        return GetMatchdayText(inFixture.r, season->leagueData->GetMatchCountPerTeam());
    // Rounds count from 0 here, so r = 4 is shown with the number 5.
    return Localisation::Localise(matchdayText, {.intValue1 = inFixture.r + 1});
}

}

void UIMatchScreenTopBarWidget::OnEnter() {
    UIBase::OnEnter();
    // At -1 even minute 0 counts as later, so the first update fills clock and headers. It has to
    // be set before the overload is called, which writes the clock from it: max(0, -1) gives 0.
    mCurrentTime = -1;
    OnEnter(CurrentMatch::Get().GetTeams());
    ShowCompetition();
}

// Both teams must be non-null, and there may be at most two headers and two compact entries, as
// at() throws beyond that. mCurrentTime isn't reset here, so a direct caller sees the last minute
// until the next update.
void UIMatchScreenTopBarWidget::OnEnter(const std::array<std::shared_ptr<Team>, 2>& inTeams) {
    // Read once on entering; it decides in OnUpdate whether the clock may also go back.
    mIsFrontend = Game::instance->gameStateManager->GetState() == GameStateKind::FrontendState;
    for (size_t i = 0; i < teamHeaders.size(); i++)
        teamHeaders[i]->OnEnter(*inTeams.at(i));
    for (size_t i = 0; i < compactTeamData.size(); i++)
        compactTeamData[i]->Setup(*inTeams.at(i));
    SetTimerText(std::max(0.0f, mCurrentTime));
}

UIMatchScreenTeamHeader& UIMatchScreenTopBarWidget::GetHomeTeam() const { return *teamHeaders.at(0); }
UIMatchScreenTeamHeader& UIMatchScreenTopBarWidget::GetAwayTeam() const { return *teamHeaders.at(1); }

void UIMatchScreenTopBarWidget::ShowCompetition() {
    using Competition = CompetitionsDatabase::Competition;
    Competition competition = App::instance->networkManager->GetCompetition();
    bool isLeague = competition == Competition::CareerLeague || competition == Competition::StarLeague;
    if (competitionsData) {
        const auto& fixture = CurrentMatch::Get().settings.matchData;
        GameUtility::SetTextOptional(competitionsData->currentRoundLabels,
                                     isLeague && fixture ? GetRound(*fixture) : "");
        competitionsData->SetupForMatch(); // a cup or an event writes its round over it
    }
    // Playoffs count only while a league is being played; a cup match held in the meantime doesn't
    // show their header.
    bool isInPlayoffs = isLeague && Game::instance->leagueManager->IsInPlayoffs();
    GameUtility::SetActive(leagueHeader, !isLeague || isInPlayoffs);
    GameUtility::SetActive(playoffHeader, isInPlayoffs);
    GameUtility::SetActive(anyCupHeader, !isLeague);
}

void UIMatchScreenTopBarWidget::OnUpdate() {
    UIBase::OnUpdate();
    MatchManager& match = CurrentMatch::Get();
    const MatchHighlightManager& highlights = match.matchHighlightManager;
    OnUpdate(CurrentMatch::GetSimulated(), match.GetEndOfMoment(),
             {highlights.IsActive(), highlights.GetCompletion01()});
    UpdateSubsWarmingUp();
}

// Counts for each team the substitution orders whose execution time hasn't reached 1. With two
// orders at 0.4 and 1, the comparison adds 1 and 0, so one substitute is warming up. Without an
// order controller both counts stay 0.
void UIMatchScreenTopBarWidget::UpdateSubsWarmingUp() {
    MatchManager& match = CurrentMatch::Get();
    std::array<int, 2> count{};
    if (const auto* orders = match.GetStrategyOrderController())
        for (const auto& order : orders->GetAllOrders<SubstitutionOrder>())
            count.at(static_cast<size_t>(order->teamID)) +=
                order->GetExecutionTime01(match.GetCurrentTime()) != 1;
    for (size_t i = 0; i < count.size(); i++) {
        // Stores the new count and skips the widgets if it is the old one. The initial -1 never
        // equals a count, so the first call writes even a 0.
        if (std::exchange(mSubsWarmingUp[i], count[i]) == count[i]) continue;
        if (i < subsWarmingUpContainer.size())
            GameUtility::SetActive(subsWarmingUpContainer[i], count[i] > 0);
        if (i < subsWarmingUpLabel.size())
            GameUtility::SetTextOptional(subsWarmingUpLabel[i], std::to_string(count[i]));
    }
}

// The clock

void UIMatchScreenTopBarWidget::OnUpdate(const SimulatedMatch& inMatch, Fix inCurrentTime,
                                         Highlight inHighlight) {
    using MatchState = MatchManager::MatchState;
    constexpr int32_t halfTimeText = 10001526;
    GameUtility::SetActive(highlightContainer, inHighlight.isActive);
    if (inHighlight.isActive) GameUtility::SetImageFillAmount(highlightTimerFill, inHighlight.completion01);

    const MatchManager& match = CurrentMatch::Get();
    MatchState state = match.GetMatchState();
    float minute = inMatch.GetTimeForUI(inCurrentTime).ToFloat();
    // A career begins in the second half of its first match.
    if (match.settings.isNewGame && state != MatchState::SecondHalf) {
        // mCurrentTime is left alone while the clock is held at 45, so the first update of the
        // second half still finds a later minute. The headers are refreshed on every call here.
        GameUtility::SetActive(injuryTimeContainer, false);
        SetTimerText(halfTime);
        return UpdateHeaders(inMatch, inCurrentTime);
    }
    if (state == MatchState::HalfTime) {
        GameUtility::SetTextOptional(timerLabel, Localisation::Localise(halfTimeText));
        GameUtility::SetActive(injuryTimeContainer, false);
        // The minute is stored although the label shows a text, so the headers are refreshed once
        // and not again while half-time lasts.
        if (minute > mCurrentTime) {
            mCurrentTime = minute;
            UpdateHeaders(inMatch, inCurrentTime);
        }
    }
    // In a match the clock only moves forward, and only while play runs: minute 30 after 31 is
    // ignored. In the frontend a different minute is enough, whatever the state, so 30 is shown
    // after 31.
    bool runs = state != MatchState::HalfTime && state != MatchState::MatchFinished;
    if (!(runs && minute > mCurrentTime) && !(mIsFrontend && minute != mCurrentTime)) return;
    // Has to be stored first, because ShowInjuryTime works out the clock from it.
    mCurrentTime = minute;
    ShowInjuryTime(inMatch, inCurrentTime);
    UpdateHeaders(inMatch, inCurrentTime);
}

// In stoppage time the clock stands at the last minute of the half, and a second one runs.
void UIMatchScreenTopBarWidget::ShowInjuryTime(const SimulatedMatch& inMatch, Fix inCurrentTime) {
    bool isInjuryTime = inMatch.IsInInjuryTime(inCurrentTime);
    GameUtility::SetActive(injuryTimeContainer, isInjuryTime);
    if (!isInjuryTime) return SetTimerText(mCurrentTime);
    auto injuryTime = inMatch.GetInjuryTime(inCurrentTime);
    float played = injuryTime.time.ToFloat();
    GameUtility::SetTextOptional(injuryTimeLabel, GameUtility::FormatExtraTime(played));
    // Whole minutes, and no more than will be played.
    GameUtility::SetTextOptional(
        injuryTimeAmount, GameUtility::GetIntStringWithSign(std::floor(injuryTime.givenExtraTime.ToFloat())));
    // The minute includes the stoppage time played: 47.3 with 2.3 played gives 45. Rounding
    // removes the small error that the conversion to float may leave.
    SetTimerText(std::round(mCurrentTime - played));
}

void UIMatchScreenTopBarWidget::SetTimerText(float inMinute) {
    GameUtility::SetTextOptional(timerLabel, GameUtility::FormatMatchTime(inMinute));
}

void UIMatchScreenTopBarWidget::UpdateHeaders(const SimulatedMatch& inMatch, Fix inCurrentTime) {
    for (auto& header : teamHeaders)
        header->OnUpdateSimData(inMatch, inCurrentTime, false);
}

void UIMatchScreenTopBarWidget::OnExitHalftime() {
    // The stored minute may include stoppage time of the first half, say 47. From 0 the clock
    // accepts the next minute even if it is below that; otherwise it would stand still until 47
    // had passed.
    mCurrentTime = 0;
    SetTimerText(halfTime);
}

void UIMatchScreenTopBarWidget::OnPanelChange(MatchScreen::Panel inPanel) {
    using Panel = MatchScreen::Panel;
    bool isSubPanel = inPanel == Panel::Squad || inPanel == Panel::HalfTime ||
                      inPanel == Panel::PlayingStyle || inPanel == Panel::SkipMatch;
    SetCompact(isSubPanel);
}

void UIMatchScreenTopBarWidget::SetCompact(bool inIsCompact) {
    const char* state = inIsCompact ? "MatchTopBarSubPanel" : "MatchTopBarNormal";
    // Going from Squad to PlayingStyle stays compact, so the state isn't played a second time.
    if (!animator->IsIn(state)) animator->Play(state);
}

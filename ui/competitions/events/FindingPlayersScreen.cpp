/*
 * Takes the user from the events screen into a match against an opponent found online. Setup fills
 * in the event and the match number, OnEnter shows the user's club and starts the search, and the
 * network's answer goes to SetupOpponent. That shows the other club, reports the pairing and
 * starts the StartMatch routine, which either goes into the match or, if the opponent does not
 * come through, searches again. The cycle can repeat until the user goes back.
 */
#include "ui/competitions/events/FindingPlayersScreen.h"

#include "analytics/AnalyticsManager.h"
#include "analytics/MatchReports.h"
#include "backend/TimeManager.h"
#include "career/App.h"
#include "career/Game.h"
#include "club/Team.h"
#include "competitions/EventsDatabase.h"
#include "competitions/EventsManager.h"
#include "competitions/EventsUserData.h"
#include "net/online/NetworkManager.h"
#include "platform/base/Clock.h"
#include "platform/base/Log.h"
#include "ui/club/UITeamData.h"
#include "ui/competitions/UICompetitionsData.h"
#include "ui/competitions/events/EventsScreen.h"
#include "ui/framework/UISetters.h"
#include "ui/framework/UISmallInfoDialogBox.h"

COMPONENT_TYPE(FindingPlayersScreen)

using GameUtility::SetActive;

namespace {

NetworkManager& Network() { return *App::instance->networkManager; }

}

void FindingPlayersScreen::Setup(int32_t inMatch, const std::string& inEventUniqueID) {
    constexpr int32_t matchText = 10001353;
    mEventUniqueID = inEventUniqueID;
    // Name and event ID come from the manager's current event, while the ID passed in is kept for
    // the way back. Without a current event both stay as they were.
    const EventUserData* run = Game::instance->eventsManager->GetCurrentEvent();
    if (competitionData) competitionData->Setup(CompetitionsDatabase::Competition::TournamentEvent);
    if (run) {
        const EventsDatabaseEntry& event = EventsManager::GetEntry(*run);
        mEventID = event.ID;
        GameUtility::SetTextOptional(eventNames, event.GetName());
    }
    GameUtility::SetTextOptional(match, Localisation::Localise(matchText, {.intValue1 = inMatch}));
    // Both sides start as searching. OnEnter then reveals the user's own club, and SetupOpponent
    // the other.
    SetActive(homeTeamContainer, false);
    SetActive(awayTeamContainer, false);
    SetActive(searchingHomeTeamContainer, true);
    SetActive(searchingAwayTeamContainer, true);
}

void FindingPlayersScreen::OnEnter() {
    UIScreen::OnEnter();
    homeTeam->Setup(BaseGameManager::GetTeam(), true);
    SetActive(homeTeamContainer, true);
    SetActive(searchingHomeTeamContainer, false);
    Search();
}

void FindingPlayersScreen::Search() {
    // Set anew for each search, so the reported waiting time does not include an earlier opponent
    // who was lost.
    mMatchmakingStart = TimeManager::UTCNow();
    SetActive(awayTeamContainer, false);
    SetActive(searchingAwayTeamContainer, true);
    // The answer may come after the user has left. The Ref covers a screen that is gone, the
    // active check one that is merely hidden.
    Network().StartMatchmaking(MatchType::TournamentEventMatch,
                               [self = Ref(*this)](const std::string& id, bool isBot) {
                                   if (self && self->GetObject().IsActive()) self->SetupOpponent(id, isBot);
                               });
}

void FindingPlayersScreen::SetupOpponent(const std::string& inPlayfabID, bool inIsBot) {
    Log::Info("SetupOpponent: " + inPlayfabID);
    // Has to be set before ReportMatch, which reads it from here.
    mOpponentID = inPlayfabID;
    awayTeam->Setup(inPlayfabID, false);
    SetActive(awayTeamContainer, true);
    SetActive(searchingAwayTeamContainer, false);
    ReportMatch(inIsBot);
    StartRoutine(StartMatch(inIsBot));
}

void FindingPlayersScreen::ReportMatch(bool inIsBot) {
    // Built once and used twice, so the analytics event and the match report carry the same
    // values. waitTime is in seconds, from the start of this search.
    const Json found = Json::Object{{"eventID", mEventID},
                                    {"opponentID", mOpponentID},
                                    {"isBot", inIsBot},
                                    {"waitTime", (TimeManager::UTCNow() - mMatchmakingStart).TotalSeconds()}};
    App::instance->analytics->SendAzureAnalytics("EVENT_MATCHMAKING", found);
    MatchReports::OnMatchStart(CompetitionsDatabase::Competition::TournamentEvent, found.ToText());
}

Routine FindingPlayersScreen::StartMatch(bool inIsBot) {
    constexpr int32_t goneText = 10026000;
    constexpr float shownSeconds = 2, longestWait = 40;
    // Leaves the opponent's club on show for two seconds before anything else happens.
    co_await Seconds(shownSeconds);
    if (inIsBot) {
        Network().GoToMatch();
        co_return;
    }
    // Against another user the match begins once the server has sent the opponent's club. If the opponent is
    // gone, the search starts again.
    for (float waited = 0; waited < longestWait && Network().IsPlayingOnlineMatch();
         waited += Clock::FrameSeconds())
        co_await NextFrame();
    // Reached when 40 seconds have passed or the network no longer counts as playing an online
    // match.
    if (Network().GetMatchType() != MatchType::TournamentEventMatch) co_return; // the user has left
    // The failed pairing is cleared before Search asks for a new one. Search also hides the
    // opponent's club, and the next answer starts a new StartMatch.
    Network().Reset(true);
    UISmallInfoDialogBox::Show(Localisation::Localise(goneText));
    Search();
}

// Going back ends the search.
UIManager::NavigationResult FindingPlayersScreen::OnBackButton() {
    // Uses Setup and not PostMatchSetup on the way back, so no lost token is animated.
    Network().Reset(true);
    UIManager::instance->ChangeScreen<EventsScreen>(
        false, [id = mEventUniqueID](EventsScreen& screen) { screen.Setup(id); });
    return UIManager::NavigationResult::HandledByScreen;
}

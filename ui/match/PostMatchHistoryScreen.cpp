/*
 * Shows the record of a match handed over through Setup, which has to come before OnEnter. Beside
 * it runs a chat that is open only while the current match still shows a live status. The chat
 * subscription begins on entering and ends on leaving.
 */
#include "ui/match/PostMatchHistoryScreen.h"

#include "career/Game.h"
#include "club/Team.h"
#include "competitions/LeagueManager.h"
#include "competitions/LeagueUserData.h"
#include "match/session/MatchManager.h"
#include "ui/competitions/UICompetitionsData.h"
#include "ui/competitions/UILeagueData.h"
#include "ui/framework/UISetters.h"
#include "ui/match/CurrentMatch.h"
#include "ui/match/UIChatMessageEntry.h"
#include "ui/match/UIChatMessageWidget.h"
#include "ui/match/UIMatchRecordView.h"

COMPONENT_TYPE(PostMatchHistoryScreen)

void PostMatchHistoryScreen::Setup(Competition inCompetition,
                                   std::shared_ptr<const MatchHistoryEntry> inMatchHistory, Teams inTeams) {
    mCompetition = inCompetition;
    mHistoryEntry = std::move(inMatchHistory);
    mTeams = std::move(inTeams);
}

void PostMatchHistoryScreen::OnStart() {
    UIScreen::OnStart();
    if (chatWidget) chatWidget->OnStart();
}

void PostMatchHistoryScreen::OnEnter() {
    UIScreen::OnEnter();
    // Comes before the check for a record, so that the chat is set up even without one.
    EnterChat();
    if (!mHistoryEntry) return;
    const CareerLeagueData* season = Game::instance->leagueManager->GetCareerLeagueData();
    if (leagueData && season) leagueData->Setup(season->leagueID);
    competitionsData->Setup(mCompetition);
    record->Show(*mHistoryEntry, mTeams);
}

void PostMatchHistoryScreen::OnExit() {
    UIScreen::OnExit();
    // The listener holds a plain pointer to this screen, so it must not stay subscribed after the
    // exit.
    mOnChatMessage.End();
}

void PostMatchHistoryScreen::EnterChat() {
    bool isSomebodyThere = CurrentMatch::IsActive() && CurrentMatch::Get().IsShowingLiveStatus();
    GameUtility::SetActive(chatContainer, isSomebodyThere);
    // Both bubbles stay hidden until a message arrives for their side.
    GameUtility::SetActive(chatEntry, false);
    if (chatWidget) chatWidget->OnEnter();
    if (isSomebodyThere)
        mOnChatMessage = CurrentMatch::Get().OnChatMessageEvent.Listen(
            [this](const ChatMessage& inMessage) { OnChatMessage(inMessage); });
}

void PostMatchHistoryScreen::OnChatMessage(const ChatMessage& inMessage) {
    // A negative team ID turns into a huge index here and fails the size check below.
    auto side = static_cast<size_t>(inMessage.teamID);
    if (CurrentMatch::IsChatShown(inMessage) && side < chatEntry.size())
        chatEntry[side]->Setup(inMessage.messageID);
}

#pragma once

#include "competitions/CompetitionsDatabase.h"
#include "platform/base/Event.h"
#include "ui/framework/UIScreen.h"

class Team;
class UIChatMessageEntry;
class UIChatMessageWidget;
class UICompetitionsData;
class UILeagueData;
class UIMatchRecordView;
struct ChatMessage;
struct MatchHistoryEntry;

// The report of a cup match that was played without the user.
class PostMatchHistoryScreen : public UIScreen {
public:
    using Competition = CompetitionsDatabase::Competition;
    using Teams = std::array<std::shared_ptr<Team>, 2>;

    COMPONENT(PostMatchHistoryScreen, UIScreen, record, competitionsData, leagueData, chatContainer,
              chatWidget, chatEntry)
    Required<UIMatchRecordView> record;
    Required<UICompetitionsData> competitionsData;
    Ref<UILeagueData> leagueData; // the one that the club plays in
    // While another manager is still there
    Ref<Object> chatContainer;
    Ref<UIChatMessageWidget> chatWidget;
    std::vector<Ref<UIChatMessageEntry>> chatEntry; // home and away

    // Before it is entered
    void Setup(Competition inCompetition, std::shared_ptr<const MatchHistoryEntry> inMatchHistory,
               Teams inTeams);
    void OnStart() override;
    void OnEnter() override;
    void OnExit() override;

private:
    void EnterChat();
    void OnChatMessage(const ChatMessage& inMessage);

    Competition mCompetition = Competition::Count;
    std::shared_ptr<const MatchHistoryEntry> mHistoryEntry;
    Teams mTeams;
    Subscription mOnChatMessage;
};

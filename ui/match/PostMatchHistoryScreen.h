#pragma once

#include "competitions/CompetitionsDatabase.h"
#include "ui/framework/UIScreen.h"

class Team;
class UICompetitionsData;
class UIMatchRecordView;
struct MatchHistoryEntry;

// The report of a cup's match that was played without the user.
class PostMatchHistoryScreen : public UIScreen {
public:
    using Competition = CompetitionsDatabase::Competition;
    using Teams = std::array<std::shared_ptr<Team>, 2>;

    COMPONENT(PostMatchHistoryScreen, UIScreen, record, competitionsData)
    Required<UIMatchRecordView> record;
    Required<UICompetitionsData> competitionsData;

    // Before it is entered
    void Setup(Competition inCompetition, std::shared_ptr<const MatchHistoryEntry> inMatchHistory, Teams inTeams);
    void OnEnter() override;

private:
    Competition mCompetition = Competition::Count;
    std::shared_ptr<const MatchHistoryEntry> mHistoryEntry;
    Teams mTeams;
};

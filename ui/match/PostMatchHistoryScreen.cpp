#include "ui/match/PostMatchHistoryScreen.h"

#include "club/Team.h"
#include "ui/competitions/UICompetitionsData.h"
#include "ui/match/UIMatchRecordView.h"

COMPONENT_TYPE(PostMatchHistoryScreen)

void PostMatchHistoryScreen::Setup(Competition inCompetition, std::shared_ptr<const MatchHistoryEntry> inMatchHistory,
                                   Teams inTeams) {
    mCompetition = inCompetition;
    mHistoryEntry = std::move(inMatchHistory);
    mTeams = std::move(inTeams);
}

void PostMatchHistoryScreen::OnEnter() {
    UIScreen::OnEnter();
    if (!mHistoryEntry) return;
    competitionsData->Setup(mCompetition);
    record->Show(*mHistoryEntry, mTeams);
}

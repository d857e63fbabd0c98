/*
 * Ties a screen to one competition and, among friends, to the tournament that was current on
 * construction, so that MakeCurrent can restore both.
 */
#include "ui/competitions/ViewedCompetition.h"

#include "backend/FriendsManager.h"
#include "career/Game.h"
#include "competitions/FriendsUserData.h"

ViewedCompetition::ViewedCompetition(Competition inCompetition) : mCompetition(inCompetition) {
    if (inCompetition != Competition::FriendsCompetition) return;
    if (auto tournament = Game::instance->friendsManager->GetCurrentFriendsCompetitionData())
        mTournament = tournament->groupID;
}

void ViewedCompetition::MakeCurrent() const {
    Game::instance->matchMode =
        mCompetition == Competition::FriendsCompetition ? Game::MatchMode::Friends : Game::MatchMode::Normal;
    // A tournament that is gone isn't activated, but the match mode above is set all the same.
    if (!mTournament.empty() && !IsGone()) Game::instance->friendsManager->SetActiveCompetition(mTournament);
}

bool ViewedCompetition::IsGone() const {
    // Without a remembered tournament this is false.
    return !mTournament.empty() && !Game::instance->friendsManager->GetTournamentData(mTournament);
}

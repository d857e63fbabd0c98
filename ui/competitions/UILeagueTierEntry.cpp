/*
 * Shows one career league in relation to the user's own by comparing their IDs, and opens that
 * league's prizes on request. Setup stores the ID that the button's listener reads when it's
 * clicked, so one listener serves whichever league the entry shows.
 */
#include "ui/competitions/UILeagueTierEntry.h"

#include "career/BaseGameManager.h"
#include "career/Game.h"
#include "competitions/LeagueManager.h"
#include "competitions/LeagueUserData.h"
#include "data/Databases.h"
#include "ui/club/UITeamData.h"
#include "ui/competitions/UICompetitionPrizesDialogBox.h"
#include "ui/competitions/UICompetitionsData.h"
#include "ui/competitions/UILeagueData.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UILeagueTierEntry)

void UILeagueTierEntry::Created() {
    GameUtility::AddOnClickListener(prizesButton, [this] {
        UICompetitionPrizesDialogBox::Show(CompetitionsDatabase::Competition::CareerLeague, mTierID);
    });
}

void UILeagueTierEntry::Setup(int32_t inLeagueID) {
    const auto* league = Databases::Get().leaguesDatabase->GetLeague(inLeagueID);
    const CareerLeagueData* season = Game::instance->leagueManager->GetCareerLeagueData();
    // Leaves before anything is changed, so the entry keeps its earlier look and tier.
    if (!league || !season) return;
    mTierID = inLeagueID;
    GetObject().SetActive(true);
    // Exactly one of the three groups shows. With the user in league 3, entry 2 is completed, 3 is
    // current and 4 is empty.
    GameUtility::SetActive(currentLeagueContainers, inLeagueID == season->leagueID);
    GameUtility::SetActive(completedLeagueContainers, inLeagueID < season->leagueID);
    GameUtility::SetActive(emptyLeagueContainers, inLeagueID > season->leagueID);
    competitionData->Setup(*league);
    if (leagueData) leagueData->Setup(inLeagueID);
    if (teamData && inLeagueID == season->leagueID) teamData->Setup(BaseGameManager::GetTeam());
}

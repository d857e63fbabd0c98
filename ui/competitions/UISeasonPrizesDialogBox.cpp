#include "ui/competitions/UISeasonPrizesDialogBox.h"

#include "competitions/LeaguesDatabase.h"
#include "data/CompetitionsDesignData.h"
#include "data/Databases.h"
#include "platform/ui/Label.h"
#include "ui/competitions/CompetitionRewards.h"
#include "ui/framework/GridList.h"

COMPONENT_TYPE(UISeasonPrizeEntry)
COMPONENT_TYPE(UISeasonPrizesDialogBox)

void UISeasonPrizeEntry::Setup(const std::string& inLeague, const CompetitionsDatabase::CompetitionReward& inReward) {
    leagueLabel->SetText(inLeague);
    ShowCompetitionReward(*rewards, inReward);
}

void UISeasonPrizesDialogBox::Show() {
    const auto& design = PlayFabInterfaces::StarLeagueDesignData::Instance();
    prizeGrid->HideAllEntries();
    for (size_t i = design.rewardLeagueIndex.size(); i-- > 0;) {
        auto* entry = prizeGrid->GetOrCreateNextItem<UISeasonPrizeEntry>();
        entry->Setup(Databases::Get().leaguesDatabase->GetLeague(design.rewardLeagueIndex[i])->GetName(),
                     design.rewardsForHighestLeagueWon.at(i));
        entry->GetObject().SetActive(true);
    }
    UIDialogBox::Show();
}

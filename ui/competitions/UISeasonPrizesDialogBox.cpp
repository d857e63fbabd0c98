/*
 * Fills a grid with one row for each rewarded league in the design data, each with its league's
 * name and prize, and marks the row of the highest league the user has reached. Show reads the
 * design data, the league database and the user's records afresh each time the dialog opens. Step
 * then keeps the scroll behaviour running, which moves the list to the target chosen in Show.
 */
#include "ui/competitions/UISeasonPrizesDialogBox.h"

#include "career/Game.h"
#include "club/PlayerUserData.h"
#include "club/Team.h"
#include "competitions/LeagueManager.h"
#include "data/CompetitionsDesignData.h"
#include "data/Databases.h"
#include "ui/competitions/CompetitionRewards.h"
#include "ui/competitions/StarSeasonTimer.h"
#include "ui/framework/GridList.h"
#include "ui/framework/ScrollToBehaviourVAV.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UISeasonPrizeEntry)
COMPONENT_TYPE(UISeasonPrizesDialogBox)

void UISeasonPrizeEntry::Setup(const std::string& inLeague,
                               const CompetitionsDatabase::CompetitionReward& inReward, bool inIsHighest) {
    leagueLabel->SetText(inLeague);
    GameUtility::SetActive(highestContainer, inIsHighest);
    ShowCompetitionReward(*rewards, inReward);
}

void UISeasonPrizesDialogBox::Show() {
    const auto& design = PlayFabInterfaces::StarLeagueDesignData::Instance();
    const LeaguesDatabase& leagues = *Databases::Get().leaguesDatabase;
    const auto* current = Game::instance->leagueManager->GetCurrentLeagueDatabaseEntry();
    const auto& player = BaseGameManager::GetTeam().data->playerUserData;
    // A missing player record or missing monthly stats count as 0, which the check for star
    // leagues below takes as nothing reached yet.
    int32_t highest =
        player && player->monthlySeasonStats ? player->monthlySeasonStats->highestLeagueReached : 0;
    bool isStar = current && current->isSuperStarLeague;
    // As the prizes will be paid: until the month's first season is over, the user's current league counts.
    if (isStar && highest < 1) highest = current->ID;
    UIDialogBox::Show();
    scrollBehaviour->OnEnter();
    prizeGrid->HideAllEntries();
    // Counting down puts the last league of the design data first. The decrement sits in the
    // condition because i is unsigned: with three entries the body sees 2, 1 and 0, and with none
    // it doesn't run.
    for (size_t i = design.rewardLeagueIndex.size(); i-- > 0;) {
        int32_t league = design.rewardLeagueIndex[i];
        auto* entry = prizeGrid->GetOrCreateNextItem<UISeasonPrizeEntry>();
        // Rewards belong to leagues by position, so both design lists must keep the same order.
        // at() throws if there are fewer rewards than leagues.
        entry->Setup(leagues.GetLeague(league)->GetName(), design.rewardsForHighestLeagueWon.at(i),
                     league == highest);
        entry->GetObject().SetActive(true);
        // The list scrolls to the league the user plays in now, which can be another row than the
        // marked one.
        if (current && league == current->ID)
            scrollBehaviour->SetScrollTarget(*entry->GetObject().Find<Rectangle>(),
                                             ScrollToBehaviourVAV::Mode::Vertical, true);
    }
    // The base reward is only shown to users who will get it: those whose star league has no row.
    bool getsBase =
        isStar && std::ranges::find(design.rewardLeagueIndex, highest) == design.rewardLeagueIndex.end();
    baseReward->GetObject().SetActive(getsBase);
    if (getsBase) baseReward->Setup(leagues.GetLeague(highest)->GetName(), design.baseStarLeagueReward, true);
    GameUtility::SetActive(seasonResetContainer, isStar);
    // The countdown may end after the dialog is gone, so the callback holds a Ref and checks it
    // first.
    CountDownStarSeason({seasonResetTimeLabel}, [self = Ref(*this)] {
        if (self) self->Hide();
    });
}

void UISeasonPrizesDialogBox::Step() {
    UIDialogBox::Step();
    scrollBehaviour->OnUpdate();
}

/*
 * Lists the superstars whose contracts are running out and lets the user renew them. Setup takes a
 * snapshot of them, and Refresh redraws the grid from that snapshot, so somebody who renews can
 * stay visible with a mark. A renewal goes to the transfer manager, whose callback runs Refresh
 * again.
 */
#include "ui/transfers/UISuperstarContractList.h"

#include "career/Game.h"
#include "club/FootballerSortUtility.h"
#include "club/SuperstarTransferManager.h"
#include "club/Team.h"
#include "competitions/LeagueManager.h"
#include "competitions/LeagueUserData.h"
#include "data/DesignData.h"
#include "ui/framework/GridList.h"
#include "ui/framework/UISetters.h"
#include "ui/transfers/UIPlayerMarketScreenFootballerWidget.h"

COMPONENT_TYPE(UISuperstarContractList)

using PlayFabInterfaces::CostData;
using PlayFabInterfaces::DesignData;

namespace {

constexpr int32_t renewText = 10010049;
constexpr int32_t freeRenewalMatches = 3;

SuperstarTransferManager& Manager() { return *Game::instance->superstarTransferManager; }
int32_t GetMatches(const Footballer& inFootballer) { return inFootballer.GetUserData()->rContract; }

// The limit itself counts as ending: with a warning at 5 matches, 5 is ending and 6 is not.
bool IsEnding(const Footballer& inFootballer) {
    return GetMatches(inFootballer) <= DesignData::Instance().superstarContractMatchesWarning;
}

// The first renewal of a career is free in its first league.
std::vector<CostData> GetPrice(const Footballer& inFootballer) {
    int32_t league = Game::instance->leagueManager->GetLeagueData()->careerLeagueData->leagueID;
    // All three conditions must hold. In league 0 with the free renewal unused, 3 matches left
    // cost nothing, while 4 matches left cost what the rarity's row says for that league.
    if (league == 0 && GetMatches(inFootballer) <= freeRenewalMatches && !Manager().HasCompletedFreeRenewal())
        return {};
    for (const auto& entry : DesignData::Instance().superstarContractCosts)
        if (entry.rarity == inFootballer.GetData().rarity) return entry.GetCost(league);
    return {};
}

}

SquadManager::Footballers UISuperstarContractList::GetEnding() {
    SquadManager::Footballers footballers = BaseGameManager::GetTeam().squadManager.GetFootballers();
    // Works on a local list, so the squad keeps everybody who is dropped here.
    std::erase_if(footballers, [](const auto& footballer) {
        return !footballer->IsSuperstar() || !IsEnding(*footballer);
    });
    FootballerSortUtility::SortFootballers(footballers, FootballerSortUtility::SortMode::OVR, false);
    return footballers;
}

void UISuperstarContractList::Setup() {
    // Taken once and not in Refresh, since a renewed footballer would no longer pass the filter
    // and could not be shown as signed.
    mFootballers = GetEnding();
    Refresh();
}

void UISuperstarContractList::Refresh() {
    contractGridParent->HideAllEntries();
    for (const auto& footballer : mFootballers) {
        // Tested afresh on each redraw, as a renewal raises the matches of a footballer who is
        // still in the list.
        if (hidesRenewed && !IsEnding(*footballer)) continue;
        auto& widget = *contractGridParent->GetOrCreateNextItem<UIPlayerMarketScreenFootballerWidget>();
        widget.Setup(
            footballer, GetPrice(*footballer),
            [this](const auto& renewing) { OnExtendContract(renewing.GetFootballer()); }, false, -1,
            DesignData::Instance().superstarContractExtensionLength, renewText);
        if (!IsEnding(*footballer)) widget.ShowContractSigned();
    }
    // Renewing the last expired superstar makes this warning disappear with the same redraw.
    GameUtility::SetActive(contractExpiredRoot, HasExpired());
}

bool UISuperstarContractList::HasExpired() const {
    return std::ranges::any_of(mFootballers,
                               [](const auto& footballer) { return GetMatches(*footballer) <= 0; });
}

// Refreshes the prices too: once the free renewal is used, the others cost something.
void UISuperstarContractList::OnExtendContract(const SquadManager::FootballerPtr& inFootballer) {
    Manager().ExtendSuperstarContract(*inFootballer, [self = Ref(*this)] {
        if (self) self->Refresh();
    });
}

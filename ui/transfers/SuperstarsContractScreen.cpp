#include "ui/transfers/SuperstarsContractScreen.h"

#include "app/Game.h"
#include "app/UISetters.h"
#include "club/FootballerSortUtility.h"
#include "club/SuperstarTransferManager.h"
#include "club/Team.h"
#include "competitions/LeagueManager.h"
#include "competitions/LeagueUserData.h"
#include "data/DesignData.h"
#include "ui/economy/StoreScreen.h"
#include "ui/framework/GridList.h"
#include "ui/framework/UIBottomBar.h"
#include "ui/framework/UINavigation.h"
#include "ui/transfers/UIPlayerMarketScreenFootballerWidget.h"

COMPONENT_TYPE(SuperstarsContractScreen)

using PlayFabInterfaces::CostData;
using PlayFabInterfaces::DesignData;

namespace {

constexpr int32_t matchesText = 10001290;
constexpr int32_t renewText = 10010049;
constexpr int32_t freeRenewalMatches = 3;

SuperstarTransferManager& Manager() { return *Game::instance->superstarTransferManager; }
int32_t GetMatches(const Footballer& inFootballer) { return inFootballer.GetUserData()->rContract; }

SquadManager::Footballers GetEnding() {
    SquadManager::Footballers footballers = BaseGameManager::GetTeam().squadManager.GetFootballers();
    std::erase_if(footballers, [](const auto& footballer) {
        return !footballer->IsSuperstar() ||
               GetMatches(*footballer) > DesignData::Instance().superstarContractMatchesWarning;
    });
    FootballerSortUtility::SortFootballers(footballers, FootballerSortUtility::SortMode::OVR, false);
    return footballers;
}

// The first renewal of a career is free in its first league.
std::vector<CostData> GetPrice(const Footballer& inFootballer) {
    int32_t league = Game::instance->leagueManager->GetLeagueData()->careerLeagueData->leagueID;
    if (league == 0 && GetMatches(inFootballer) <= freeRenewalMatches && !Manager().HasCompletedFreeRenewal())
        return {};
    for (const auto& entry : DesignData::Instance().superstarContractCosts)
        if (entry.rarity == inFootballer.GetData().rarity) return entry.GetCost(league);
    return {};
}

}

void SuperstarsContractScreen::BeforeMatch(Action inGoOn) {
    if (GetEnding().empty()) return inGoOn();
    UIManager::instance->ChangeScreen<SuperstarsContractScreen>(
        true, nullptr, [inGoOn](SuperstarsContractScreen& screen) { screen.Setup(true, inGoOn); });
}

void SuperstarsContractScreen::Setup(bool inIsPreMatch, Action inOnClose) {
    mIsPreMatch = inIsPreMatch;
    mOnClose = std::move(inOnClose);
    mFootballers = GetEnding();
    mOnScreenChanged = UIManager::instance->OnScreenChanged.Listen(
        [this](const UIScreen* screen) { OnScreenChanged(screen); });
    ShowContracts();
}

void SuperstarsContractScreen::OnEnter() {
    UIScreen::OnEnter();
    ShowContracts(); // as they were, for who has been to the store to pay for them
}

void SuperstarsContractScreen::ShowContracts() {
    int32_t length = DesignData::Instance().superstarContractExtensionLength;
    GameUtility::SetTextOptional(contractExtensionLabel,
                                 fmt::format("+{} {}", length, Localisation::Localise(matchesText)));
    contractGridParent->HideAllEntries();
    bool hasExpired = false;
    for (const FootballerPtr& footballer : mFootballers) {
        auto& widget = *contractGridParent->GetOrCreateNextItem<UIPlayerMarketScreenFootballerWidget>();
        widget.Setup(
            footballer, GetPrice(*footballer),
            [this](const auto& renewing) { OnExtendContract(renewing.GetFootballer()); }, false, -1, length,
            renewText);
        if (GetMatches(*footballer) > DesignData::Instance().superstarContractMatchesWarning)
            widget.ShowContractSigned();
        hasExpired |= GetMatches(*footballer) <= 0;
    }
    GameUtility::SetActive(contractExpiredRoot, hasExpired);
}

// The free one is gone then: the others have their price.
void SuperstarsContractScreen::OnExtendContract(const FootballerPtr& inFootballer) {
    Manager().ExtendSuperstarContract(*inFootballer, [self = Ref(*this)] {
        if (self) self->ShowContracts();
    });
}

UIManager::NavigationResult SuperstarsContractScreen::OnContinueButton() {
    if (!mIsPreMatch) return UIScreen::OnContinueButton();
    Leave(mOnClose); // the match begins with those who stay
    return UIManager::NavigationResult::HandledByScreen;
}

// Whoever fetches influence in the store comes back: nobody goes meanwhile.
void SuperstarsContractScreen::OnScreenChanged(const UIScreen* inScreen) {
    if (inScreen == this || inScreen == UIManager::instance->GetScreen<StoreScreen>()) return;
    Leave(mIsPreMatch ? nullptr : mOnClose);
}

void SuperstarsContractScreen::Leave(const Action& inOnLeft) {
    bool hasExpired = std::ranges::any_of(
        mFootballers, [](const FootballerPtr& footballer) { return GetMatches(*footballer) == 0; });
    mFootballers.clear();
    mOnScreenChanged = {};
    if (hasExpired)
        Manager().ExpireSuperstarContracts(inOnLeft);
    else if (inOnLeft)
        inOnLeft();
}

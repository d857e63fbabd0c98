/*
 * Two store entries each sell a single footballer: one finds its offer from the state of the
 * squad, the other takes its footballer from a catalogue product. Both ask in the same dialog
 * first and hand the chosen footballer on through their callbacks, so a later Setup can't swap him
 * for another. In the first, control runs in a circle from Setup through the button, the request
 * and the celebration back to Setup, and mIsCelebrating holds off other Setup calls meanwhile. The
 * second leaves the purchase itself to its base class and adds the footballer's part when that
 * completes.
 */
#include "ui/economy/UIStoreSoloPlayerEntry.h"

#include "backend/SaveData.h"
#include "career/BaseGameManager.h"
#include "career/Game.h"
#include "club/Team.h"
#include "data/Databases.h"
#include "data/FootballersDesignData.h"
#include "data/StoreDesignData.h"
#include "economy/SoloPlayerOffer.h"
#include "economy/StoreManager.h"
#include "platform/ui/CanvasParticles.h"
#include "ui/club/UIPlayerData.h"
#include "ui/club/UIPlayerInfoDialogBox.h"
#include "ui/economy/UIFinancesButton.h"
#include "ui/economy/UIPurchaseFootballerPackDialogBox.h"
#include "ui/framework/Screens.h"
#include "ui/framework/UIBottomBar.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UINavigation.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UIStoreSoloPlayerEntry)
COMPONENT_TYPE(UIFootballerShopEntry)

using namespace PlayFabInterfaces;

namespace {

constexpr int32_t signText = 10001542;

UIDialogBoxManager& Dialogs() { return *UIManager::instance->dialogBoxManager; }
SquadManager& GetSquad() { return BaseGameManager::GetTeam().squadManager; }

// The footballer joins with the same face and name as in the offer, because the backend uses the same seed.
SquadManager::FootballerPtr MakeOffered(int32_t inID) { return std::make_shared<Footballer>(inID, inID); }

// The confetti and the flight don't depend on each other: without a navigation bar or a squad tab
// there is no target for the card, but the confetti still plays.
void FlyToSquad(Rarity inRarity, Object& inFrom, const TriggerInformation& inConfig,
                const Ref<CanvasParticles>& inConfetti) {
    if (inConfetti) inConfetti->Play();
    UINavigation* navigation = UIManager::instance->navigation.Find();
    Toggle* tab =
        navigation ? navigation->bottomBar->GetMenuOptionToggle(UIManager::Screen::SquadScreen) : nullptr;
    if (tab && navigation->particleWidget)
        navigation->particleWidget->TriggerCards(1, inRarity, Rectangle::Of(inFrom),
                                                 Rectangle::Of(tab->GetObject()), inConfig, 0, nullptr, true);
}

}

void UIStoreSoloPlayerEntry::Created() {
    GameUtility::AddOnClickListener(
        infoButton, [this] { Dialogs().GetDialog<UIPlayerInfoDialogBox>()->Setup(mFootballer); });
}

// Ends a celebration that is cut short. If the flag stayed set, the next Setup would return at
// once and the bought footballer would remain on show.
void UIStoreSoloPlayerEntry::Disabled() {
    if (!mIsCelebrating) return;
    SetCelebrating(false);
    if (confetti) confetti->Clear();
}

void UIStoreSoloPlayerEntry::Setup() {
    if (mIsCelebrating) return;
    const Team& team = BaseGameManager::GetTeam();
    auto offer = SoloPlayerOffer::Find(*team.data->squadUserData, *team.GetFormation(), Databases::Get(),
                                       StoreDesignData::Instance(), FootballersDesignData::Instance());
    GetObject().SetActive(offer.has_value());
    if (!offer) return;
    // The same offer keeps its footballer object, and only another id makes a new one. The cost
    // below is read again in either case.
    if (!mFootballer || mFootballer->databaseId != offer->footballer->id)
        mFootballer = MakeOffered(offer->footballer->id);
    mFootballerCost = offer->cost;
    playerData->Setup(mFootballer);
    purchaseButton->Setup(Localisation::Localise(signText), {.influence = mFootballerCost},
                          [this] { OnPurchaseButtoon(); });
}

void UIStoreSoloPlayerEntry::OnPurchaseButtoon() {
    // Asks first: after a purchase the next footballer is offered here, and a second tap would buy him, too.
    Dialogs().GetDialog<UIPurchaseFootballerPackDialogBox>()->ShowFootballer(
        {.footballer = mFootballer, .cost = {.influence = mFootballerCost}},
        [self = Ref(*this), footballer = mFootballer] {
            // The entry may be gone by the time the user confirms. The footballer comes from the
            // capture, since Setup may have changed mFootballer while the dialog was open.
            if (self) self->RequestPlayer(footballer);
        });
}

void UIStoreSoloPlayerEntry::RequestPlayer(const SquadManager::FootballerPtr& inFootballer) {
    int32_t id = inFootballer->databaseId;
    Game::instance->storeManager->RequestStoreSoloPlayer(id, [self = Ref(*this), id, inFootballer] {
        // The callback gets no result, so the squad itself tells whether he has joined. He is
        // marked as new before the entry is checked, because that must happen even if the user has
        // left the store; only the celebration needs the entry.
        if (!GetSquad().HasFootballer(id)) return;
        GetSquad().AddNewFootballerStatus(id);
        if (self && self->IsOn()) self->Celebrate(inFootballer);
    });
}

void UIStoreSoloPlayerEntry::SetCelebrating(bool inIsCelebrating) {
    mIsCelebrating = inIsCelebrating;
    GameUtility::SetActive(ownedContainer, inIsCelebrating);
    GameUtility::SetActive(containersToTurnOffWhenOwned, !inIsCelebrating);
}

// The next offer waits until the confetti has fallen, even on devices that don't draw it.
void UIStoreSoloPlayerEntry::Celebrate(const SquadManager::FootballerPtr& inFootballer) {
    // Set again because the offer may have changed between the request and its answer.
    mFootballer = inFootballer;
    playerData->Setup(mFootballer);
    SetCelebrating(true);
    FlyToSquad(mFootballer->GetData().rarity, GetObject(), cardParticlesConfig, confetti);
    StartRoutine(ShowNextAfterwards());
}

Routine UIStoreSoloPlayerEntry::ShowNextAfterwards() {
    // Without confetti the wait is zero seconds. The flag has to be cleared before Setup, which
    // would otherwise return without showing the next offer.
    co_await Seconds(confetti ? confetti->lifetime : 0);
    SetCelebrating(false);
    Setup();
}

void UIFootballerShopEntry::Setup(const StoreProduct& inStoreProduct) {
    UIBaseShopEntry::Setup(inStoreProduct);
    const auto& footballers = inStoreProduct.GetStoreBundleCustomData().footballerRewardsIDs;
    // An entry stands for one footballer: the first id counts, further ones are ignored, and a
    // product without any hides the entry.
    if (footballers.empty()) return GetObject().SetActive(false);
    int32_t id = footballers.front();
    bool isHeld = GetSquad().HasFootballer(id);
    GameUtility::SetActive(ownedContainer, isHeld);
    GameUtility::SetActive(containersToTurnOffWhenOwned, !isHeld);
    mFootballer = isHeld ? GetSquad().GetFootballer(id) : MakeOffered(id);
    playerData->Setup(mFootballer);
}

void UIFootballerShopEntry::OnPurchaseButton() {
    const StoreProduct* product = GetProduct();
    if (!product) return;
    Dialogs().GetDialog<UIPurchaseFootballerPackDialogBox>()->ShowFootballer(
        {.footballer = mFootballer,
         .cost = {.money = product->GetCurrencyCost(Currency::Money),
                  .influence = product->GetCurrencyCost(Currency::Influence)}},
        [self = Ref(*this), id = product->GetID(), footballer = mFootballer] {
            if (!self) return;
            // Must be set before Purchase, as OnPurchaseComplete reads mBought without a check. It
            // is kept apart from mFootballer, which any Setup in between may replace.
            self->mBought = footballer;
            self->Purchase(id);
        });
}

void UIFootballerShopEntry::OnPurchaseComplete() {
    UIBaseShopEntry::OnPurchaseComplete();
    GetSquad().AddNewFootballerStatus(mBought->databaseId);
    FlyToSquad(mBought->GetData().rarity, GetObject(), cardParticlesConfig, confetti);
}

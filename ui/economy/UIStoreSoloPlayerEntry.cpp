#include "ui/economy/UIStoreSoloPlayerEntry.h"

#include "app/BaseGameManager.h"
#include "app/Game.h"
#include "app/SaveData.h"
#include "app/UISetters.h"
#include "club/Team.h"
#include "data/Databases.h"
#include "data/FootballersDesignData.h"
#include "data/StoreDesignData.h"
#include "economy/SoloPlayerOffer.h"
#include "economy/StoreManager.h"
#include "ui/club/UIPlayerData.h"
#include "ui/club/UIPlayerInfoDialogBox.h"
#include "ui/economy/UIFinancesButton.h"
#include "ui/economy/UIPurchaseFootballerPackDialogBox.h"
#include "ui/framework/UIBottomBar.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UINavigation.h"

COMPONENT_TYPE(UIStoreSoloPlayerEntry)

using namespace PlayFabInterfaces;

namespace {

constexpr int32_t signText = 10001542;

UIDialogBoxManager& Dialogs() { return *UIManager::instance->dialogBoxManager; }

}

void UIStoreSoloPlayerEntry::Created() {
    GameUtility::AddOnClickListener(
        infoButton, [this] { Dialogs().GetDialog<UIPlayerInfoDialogBox>()->Setup(mFootballer); });
}

void UIStoreSoloPlayerEntry::Setup() {
    const Team& team = BaseGameManager::GetTeam();
    auto offer = SoloPlayerOffer::Find(*team.data->squadUserData, *team.GetFormation(), Databases::Get(),
                                       StoreDesignData::Instance(), FootballersDesignData::Instance());
    GetObject().SetActive(offer.has_value());
    if (!offer) return;
    if (!mFootballer || mFootballer->databaseId != offer->footballer->id)
        mFootballer = std::make_shared<Footballer>(offer->footballer->id, -1);
    mFootballerCost = offer->cost;
    playerData->showOverallType = OverallType::Database;
    playerData->Setup(mFootballer);
    purchaseButton->Setup(Localisation::Localise(signText), {.influence = mFootballerCost},
                          [this] { OnPurchaseButtoon(); });
}

void UIStoreSoloPlayerEntry::OnPurchaseButtoon() {
    if (!BaseGameManager::GetTeam().squadManager.IsSquadFull()) return RequestPlayer();
    // Somebody has to make room first.
    Dialogs().GetDialog<UIPurchaseFootballerPackDialogBox>()->ShowFootballer(
        {.footballer = mFootballer, .cost = {.influence = mFootballerCost}}, [self = Ref(*this)] {
            if (self) self->RequestPlayer();
        });
}

void UIStoreSoloPlayerEntry::RequestPlayer() {
    int32_t id = mFootballer->databaseId;
    Game::instance->storeManager->RequestStoreSoloPlayer(id, [self = Ref(*this), id,
                                                              rarity = mFootballer->GetData().rarity] {
        UINavigation* navigation = UIManager::instance->navigation.Find();
        Toggle* tab =
            navigation ? navigation->bottomBar->GetMenuOptionToggle(UIManager::Screen::SquadScreen) : nullptr;
        if (!self || !tab || !navigation->particleWidget ||
            !BaseGameManager::GetTeam().squadManager.HasFootballer(id))
            return;
        navigation->particleWidget->TriggerCards(1, rarity, Rectangle::Of(self->GetObject()),
                                                 Rectangle::Of(tab->GetObject()), self->cardParticlesConfig,
                                                 0, nullptr, true);
    });
}

#include "ui/economy/UIPacksWidget.h"

#include "app/Game.h"
#include "club/FootballerPackManager.h"
#include "club/FootballerPackUserData.h"
#include "economy/FreeRewardManager.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "ui/economy/UIPurchaseFootballerPackDialogBox.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIManager.h"

COMPONENT_TYPE(UIPacksWidget)

void UIPacksWidget::Created() {
    button->onClick.ListenAlways([] {
        const FootballerPackManager& packs = *Game::instance->footballerPackManager;
        auto* dialog = UIManager::instance->dialogBoxManager->GetDialog<UIPurchaseFootballerPackDialogBox>();
        std::string best = packs.GetUnopenedPack();
        if (best.empty()) return dialog->ShowDailyPack();
        for (const FootballerPackUserDataEntry& pack : packs.GetAvailablePacks())
            if (pack.key == best) dialog->Show(best, pack.amount);
    });
}

void UIPacksWidget::Setup() {
    int32_t count = Game::instance->footballerPackManager->GetAmountUnoponedPacks() +
                    Game::instance->freeRewardManager->IsDailyPackUnlocked();
    GetObject().SetActive(count > 0);
    claimContainer->SetActive(count > 0);
    claimLabel->SetText(std::to_string(count));
}

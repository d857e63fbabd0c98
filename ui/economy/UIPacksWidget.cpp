/*
 * Picks the one waiting pack to put forward and shows what else waits behind it. Setup chooses
 * between the day's pack and one the club holds, stores the choice in mFootballerPackID, and
 * leaves the counts to ShowAmounts. The click handler reads the same ID later, so the dialog it
 * opens matches the picture.
 */
#include "ui/economy/UIPacksWidget.h"

#include "backend/SaveData.h"
#include "career/BaseGameManager.h"
#include "career/Game.h"
#include "club/FootballerPackManager.h"
#include "club/FootballerPackUserData.h"
#include "club/Team.h"
#include "economy/FreeRewardManager.h"
#include "economy/StoreUserData.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Label.h"
#include "ui/economy/UIPurchaseFootballerPackDialogBox.h"
#include "ui/economy/UIRewardItem.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UIPacksWidget)

void UIPacksWidget::Created() {
    button->onClick.ListenAlways([this] {
        auto* dialog = UIManager::instance->dialogBoxManager->GetDialog<UIPurchaseFootballerPackDialogBox>();
        if (mFootballerPackID.empty()) return dialog->ShowDailyPack();
        // The amount is looked up at the click, not kept from Setup. A pack that has left the list
        // since then opens nothing.
        for (const auto& pack : Game::instance->footballerPackManager->GetAvailablePacks())
            if (pack.key == mFootballerPackID) return dialog->Show(pack.key, pack.amount);
    });
}

void UIPacksWidget::Setup() {
    const FootballerPackManager& packs = *Game::instance->footballerPackManager;
    bool hasDailyPack = Game::instance->freeRewardManager->IsDailyPackUnlocked();
    int32_t count = packs.GetAmountUnoponedPacks() + hasDailyPack;
    GetObject().SetActive(count > 0);
    if (count == 0) return;
    mFootballerPackID = packs.GetUnopenedPack();
    bool isSpecial =
        mFootballerPackID == "Legendary" || mFootballerPackID == "Champion" || mFootballerPackID == "Premium";
    // The day's pack goes in front unless one of the three names above waits: "Premium" keeps its
    // ID, "Basic" gives way.
    if (hasDailyPack && !isSpecial) mFootballerPackID.clear();
    const auto& store = BaseGameManager::GetTeam().data->storeUserData;
    const char* daily = store && store->isVIPpassActive ? "VIPDaily" : "Daily";
    packImage->SetPicture(
        GameUtility::GetFootballerPackSprite(mFootballerPackID.empty() ? daily : mFootballerPackID));
    claimContainer->SetActive(count > 1);
    ShowAmounts(hasDailyPack, daily);
}

void UIPacksWidget::ShowAmounts(bool inHasDailyPack, const char* inDailyPack) const {
    auto others = Game::instance->footballerPackManager->GetAvailablePacks();
    auto shown = std::ranges::find(others, mFootballerPackID, &FootballerPackUserDataEntry::key);
    claimLabel->SetText(std::to_string(shown == others.end() ? 1 : shown->amount));
    // The list is a copy, so the pack in front can be taken out of it. With "Premium" in front,
    // "Basic" twice and a daily pack, the slots show Basic ×2, then the daily one ×1.
    if (shown != others.end()) others.erase(shown);
    if (inHasDailyPack && !mFootballerPackID.empty()) others.push_back({.key = inDailyPack, .amount = 1});
    for (size_t i = 0; i < packData.size(); i++) {
        GameUtility::SetActive(packData[i], i < others.size());
        if (i < others.size())
            packData[i]->Setup(GameUtility::GetFootballerPackSprite(others[i].key),
                               fmt::format("×{}", others[i].amount));
    }
    GameUtility::SetActive(packEndContainer, others.size() > packData.size());
}

/*
 * Fills the tiles for kits and emblems and reacts when one is picked. Setup of either kind stores
 * the widgets to update, draws the tile's own picture and hands ID, selection, lock and new mark
 * to the shared Show. Turning the toggle on then runs the listener from Created: it hides the new
 * mark, lets the subclass's Preview change the stored widgets and passes the ID to onSelect. Kits
 * can also have a price: their button opens a confirmation, and agreeing calls onPurchase, which
 * leaves the buying itself to whoever set it.
 */
#include "ui/club/UILookSelectionEntry.h"

#include "backend/PlayfabAccountManager.h"
#include "career/App.h"
#include "career/Game.h"
#include "club/TeamCustomisationManager.h"
#include "club/TeamLooksDatabases.h"
#include "data/Databases.h"
#include "data/DesignData.h"
#include "data/TeamCustomisationDesignData.h"
#include "platform/base/GameMaths.h"
#include "ui/club/UIKitMakerWidget.h"
#include "ui/club/UITeamData.h"
#include "ui/club/UITeamEmblemWidget.h"
#include "ui/economy/UIFinancesButton.h"
#include "ui/framework/UIConfirmDialogBox.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UISetters.h"

#include <algorithm>

COMPONENT_TYPE(UILookSelectionEntry)
COMPONENT_TYPE(UIKitSelectionEntry)
COMPONENT_TYPE(UIEmblemSelectionEntry)

using PlayFabInterfaces::DesignData;

namespace {

// Users who registered before the game came out may use the looks that were made for them.
bool IsGift(const std::vector<int32_t>& inGifts, int32_t inID) {
    return App::instance->playfabAccountManager->IsPreRegisteredUser() &&
           std::ranges::find(inGifts, inID) != inGifts.end();
}

}

Toggle& UILookSelectionEntry::GetToggle() const { return GetObject().Get<Toggle>(); }

void UILookSelectionEntry::Created() {
    GetToggle().onChange.ListenAlways([this](bool isOn) {
        // The tile that loses the selection reports a change too, and must not preview itself.
        if (!isOn) return;
        GameUtility::SetActive(newContainer, false); // now the user has seen it
        Preview();
        if (onSelect) onSelect(mID);
    });
}

void UILookSelectionEntry::Show(int32_t inID, bool inIsSelected, bool inIsLocked, bool inIsNew) {
    mID = inID;
    // Silently, so that filling a selected tile doesn't run the listener from Created, which would
    // hide the new mark and call onSelect.
    GetToggle().SetValueSilently(inIsSelected);
    GetToggle().SetInteractable(!inIsLocked);
    GameUtility::SetTextOptional(idLabel, Localisation::Localise(10001413) + " " + std::to_string(inID));
    GameUtility::SetActive(lockedContainer, inIsLocked);
    GameUtility::SetActive(newContainer, inIsNew);
    GetObject().SetActive(true);
}

// Kits

void UIKitSelectionEntry::Setup(const TeamKitDatabaseEntry& inDataEntry, bool inIsSelected,
                                UIKitMakerWidget* inKitWidgetToUpdate,
                                UITeamEmblemWidget* inEmblemWidgetToUpdate, Tag inTag) {
    mKitWidgetToUpdate = inKitWidgetToUpdate;
    mEmblemWidgetToUpdate = inEmblemWidgetToUpdate;
    kitWidget->Setup(inDataEntry, true);
    // The badge was set up without a kit, so it gets this kit's colours here.
    if (kitWidget->badge) kitWidget->badge->UpdateWidgetColour(inDataEntry.ID);
    const TeamCustomisationManager& looks = *Game::instance->teamCustomisationManager;
    bool isGift = IsGift(DesignData::Instance().preRegistrationKitIDs, inDataEntry.ID);
    // A gift can be selected even if IsEntryLocked is true.
    Show(inDataEntry.ID, inIsSelected, !isGift && inDataEntry.IsEntryLocked(),
         looks.HasNewKit() && looks.GetNewKitID() == inDataEntry.ID);
    SetupPurchase(inDataEntry);
    GameUtility::SetActive(tagContainer, inTag != Tag::None);
    // The tag's number is added to the ID of the first text, so Home and Away have to stay in the
    // order of those texts.
    if (inTag != Tag::None)
        GameUtility::SetTextOptional(tagText, Localisation::Localise(10000116 + Number(inTag)));
}

void UIKitSelectionEntry::ShowColours(UITeamData& outView, int32_t inKitID) {
    const auto* kit = Databases::Get().teamKitDatabase->GetEntry(inKitID);
    if (!kit) return;
    GameUtility::SetColor(outView.primaryColorBackings, GameUtility::ColorFromHEX(kit->primaryColour));
    GameUtility::SetColor(outView.secondaryColorBackings, GameUtility::ColorFromHEX(kit->secondaryColour));
}

void UIKitSelectionEntry::SetupPurchase(const TeamKitDatabaseEntry& inEntry) {
    const auto& prices = PlayFabInterfaces::TeamCustomisationDesignData::Instance().kitsPurchaseCosts;
    auto price =
        std::ranges::find(prices, inEntry.qualityLevel, &PlayFabInterfaces::KitPurchaseData::qualityLevel);
    // A locked kit whose quality level has no price can't be bought, and its button is hidden.
    bool isForSale = inEntry.IsEntryLocked() && price != prices.end();
    GameUtility::SetActive(purchaseButton, isForSale);
    if (!isForSale || !purchaseButton) return;
    auto [currency, amount] = price->cost;
    // The amount goes to one currency and the other gets 0: a price of 300 in Influence becomes
    // money 0, influence 300.
    purchaseButton->Setup("",
                          {.money = currency == Currency::Money ? amount : 0,
                           .influence = currency == Currency::Influence ? amount : 0},
                          [this] { OnPurchaseButton(); });
}

void UIKitSelectionEntry::OnPurchaseButton() {
    constexpr int32_t buyText = 10001373;
    auto* dialog = UIManager::instance->dialogBoxManager->GetDialog<UIConfirmDialogBox>();
    dialog->Setup(
        UIConfirmDialogBox::Icon::KitPurchase, Localisation::Localise(10005500),
        Localisation::Localise(10005501),
        [self = Ref(*this)] {
            // The dialog may outlive the tile, so the reference is checked before use.
            if (self && self->onPurchase) self->onPurchase(self->ID());
        },
        Databases::Get().teamKitDatabase->GetEntry(ID()), nullptr);
    dialog->NameDeed(buyText);
    dialog->Show();
}

void UIKitSelectionEntry::Preview() {
    const auto* entry = Databases::Get().teamKitDatabase->GetEntry(ID());
    if (entry && mKitWidgetToUpdate) {
        // False keeps the badge's emblem, which may be one being tried on; the next line gives it
        // the kit's colours.
        mKitWidgetToUpdate->Setup(*entry, false);
        if (mKitWidgetToUpdate->badge) mKitWidgetToUpdate->badge->UpdateWidgetColour(ID());
    }
    // Not tied to the kit widget: a screen may pass the emblem widget alone.
    if (mEmblemWidgetToUpdate) mEmblemWidgetToUpdate->UpdateWidgetColour(ID());
}

// Emblems

void UIEmblemSelectionEntry::Setup(const TeamEmblemDatabaseEntry& inDataEntry, bool inIsSelected,
                                   UITeamEmblemWidget* inEmblemWidgetToUpdate,
                                   UITeamEmblemWidget* inKitEmblemWidgetToUpdate, int32_t inKitID) {
    mEmblemWidgetToUpdate = inEmblemWidgetToUpdate;
    mKitEmblemWidgetToUpdate = inKitEmblemWidgetToUpdate;
    emblemWidget->Setup(inDataEntry);
    emblemWidget->UpdateWidgetColour(inKitID);
    const TeamCustomisationManager& looks = *Game::instance->teamCustomisationManager;
    bool isGift = IsGift(DesignData::Instance().preRegistrationEmblemIDs, inDataEntry.ID);
    Show(inDataEntry.ID, inIsSelected, !isGift && inDataEntry.IsEntryLocked(),
         looks.HasNewBadge() && looks.GetNewBadgeID() == inDataEntry.ID);
}

void UIEmblemSelectionEntry::UpdateColour(int32_t inKitStyleID) {
    emblemWidget->UpdateWidgetColour(inKitStyleID);
}

void UIEmblemSelectionEntry::Preview() {
    // Changes the shape alone, so both widgets keep the colours of the kit they show. Either may
    // be null.
    for (auto* widget : {mEmblemWidgetToUpdate.Find(), mKitEmblemWidgetToUpdate.Find()})
        if (widget) widget->UpdateWidgetShape(ID());
}

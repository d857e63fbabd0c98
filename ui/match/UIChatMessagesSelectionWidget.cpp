/*
 * Lets the user exchange the chat messages of their own set for others from unlocked packs.
 * ShowEntries lists the set; the swap button of an entry calls SetupSelection, which offers the
 * candidates for that entry, and a tap on a candidate calls Swap. Swap hands the changed set to
 * the customisation manager and returns to ShowEntries when that reports back. The set isn't
 * cached here but read from the team's data each time.
 */
#include "ui/match/UIChatMessagesSelectionWidget.h"

#include "backend/SaveData.h"
#include "career/Game.h"
#include "club/Team.h"
#include "club/TeamCustomisationManager.h"
#include "club/TeamCustomisationUserData.h"
#include "competitions/MediaDatabases.h"
#include "data/Databases.h"
#include "ui/framework/GridList.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UIChatMessageSelectedEntry)
COMPONENT_TYPE(UIChatMessageSelectionEntry)
COMPONENT_TYPE(UIChatMessagesSelectionWidget)
COMPONENT_TYPE(UIChatMessagesButton)

using GameUtility::SetActive;

namespace {

// Takes a pointer to the member, so one function reads both the selected messages and the unlocked
// packs. Missing data or an unset list gives an empty vector, and the caller gets a copy that it
// may change.
std::vector<int32_t> Get(TeamCustomisationUserData::Ids TeamCustomisationUserData::*inIDs) {
    const auto& looks = BaseGameManager::GetTeam().data->teamCustomisationUserData;
    return looks ? ((*looks).*inIDs).value_or(std::vector<int32_t>()) : std::vector<int32_t>();
}

// A picture or a text
void ShowMessage(int32_t inID, const Required<Label>& inLabel, const Required<Image>& inImage) {
    const auto& message = Databases::Get().chatMessagesDatabase->GetEntry(inID);
    // The sprite decides: a message that has both a sprite and a text is shown as a picture only.
    bool isEmoji = !message.spriteName.empty();
    inImage->GetObject().SetActive(isEmoji);
    inLabel->GetObject().SetActive(!isEmoji);
    if (isEmoji)
        inImage->SetPicture(Sprite(message.spriteName));
    else
        inLabel->SetText(Localisation::Localise(message.messageText));
}

}

void UIChatMessageSelectedEntry::Created() {
    swapButton->onClick.ListenAlways([this] { OnSwapButton(); });
    cancelButton->onClick.ListenAlways([this] { OnCancelButton(); });
}

void UIChatMessageSelectedEntry::Setup(int32_t inChatMessageID,
                                       UIChatMessagesSelectionWidget& inOwnerWidget) {
    mChatMessageID = inChatMessageID;
    mSelectionWidget = inOwnerWidget;
    // The grid reuses its entries, so the marks of an earlier swap have to be cleared.
    mIsSelected = false;
    SetDimmed(false);
    ShowMessage(inChatMessageID, chatMessageLabel, chatEmojiImage);
    UpdateContainerVisibility();
    GetObject().SetActive(true);
}

void UIChatMessageSelectedEntry::SetDimmed(bool inValue) {
    chatPackCanvasGroup->SetOpacity(inValue ? 0.5f : 1);
    chatPackCanvasGroup->SetUsable(!inValue);
}

void UIChatMessageSelectedEntry::OnSwapButton() {
    mIsSelected = true;
    // Dims the other entries, while this one stays usable so that its cancel button can be
    // pressed.
    mSelectionWidget->SetupSelection(mChatMessageID);
    UpdateContainerVisibility();
}

// Setting all entries up again also undoes the dimming and this entry's selected state.
void UIChatMessageSelectedEntry::OnCancelButton() { mSelectionWidget->ShowEntries(); }

void UIChatMessageSelectedEntry::UpdateContainerVisibility() {
    swapButton->GetObject().SetActive(UIChatMessagesSelectionWidget::CanSwap());
    swapContainer->SetActive(!mIsSelected);
    cancelContainer->SetActive(mIsSelected);
    SetActive(selectionContainer, mIsSelected);
}

void UIChatMessageSelectionEntry::Created() {
    // Registered once, but the IDs are read at the time of the click, so a reused entry swaps what
    // its latest Setup gave it.
    selectionButton->onClick.ListenAlways([this] { mSelectionWidget->Swap(mSwapTargetID, mChatMessageID); });
}

void UIChatMessageSelectionEntry::Setup(int32_t inChatMessageID, int32_t inSwapTargetID,
                                        UIChatMessagesSelectionWidget& inSelectionWidget) {
    mChatMessageID = inChatMessageID;
    mSwapTargetID = inSwapTargetID;
    mSelectionWidget = inSelectionWidget;
    ShowMessage(inChatMessageID, chatMessageLabel, chatEmojiImage);
    GetObject().SetActive(true);
}

bool UIChatMessagesSelectionWidget::CanSwap() {
    // Takes at least two unlocked packs. With one or none the swap buttons are hidden and Show
    // displays onePackContainer.
    return Get(&TeamCustomisationUserData::unlockedChatPacks).size() > 1;
}

void UIChatMessagesSelectionWidget::Show() {
    ShowEntries();
    SetActive(onePackContainer, !CanSwap());
    UIDialogBox::Show();
}

void UIChatMessagesSelectionWidget::ShowEntries() {
    selectionContainer->SetActive(false);
    activeChatsGrid->HideAllEntries();
    for (int32_t id : Get(&TeamCustomisationUserData::selectedChatMessages))
        activeChatsGrid->GetOrCreateNextItem<UIChatMessageSelectedEntry>()->Setup(id, *this);
}

void UIChatMessagesSelectionWidget::SetupSelection(int32_t inSwapTargetID) {
    selectionContainer->SetActive(true);
    selectionChatsGrid->HideAllEntries();
    const auto own = Get(&TeamCustomisationUserData::selectedChatMessages);
    for (int32_t pack : Get(&TeamCustomisationUserData::unlockedChatPacks))
        for (const auto& message : Databases::Get().chatMessagesDatabase->GetEntriesOfGroup(pack))
            if (std::ranges::find(own, message.ID) == own.end())
                selectionChatsGrid->GetOrCreateNextItem<UIChatMessageSelectionEntry>()->Setup(
                    message.ID, inSwapTargetID, *this);
    HideEntries(inSwapTargetID);
}

void UIChatMessagesSelectionWidget::HideEntries(int32_t inTarget) {
    // Goes only as far as the entries in use, as the grid may keep hidden ones from a longer list.
    for (int32_t i = 0; i < activeChatsGrid->NextIndex(); i++) {
        auto* entry = activeChatsGrid->Get<UIChatMessageSelectedEntry>(i);
        entry->SetDimmed(entry->GetItemID() != inTarget);
    }
}

void UIChatMessagesSelectionWidget::Swap(int32_t inTargetID, int32_t inChosenID) {
    auto own = Get(&TeamCustomisationUserData::selectedChatMessages);
    // Replaces in place, so the new message takes the old one's position: swapping 7 for 12 turns
    // 4, 7, 9 into 4, 12, 9.
    std::ranges::replace(own, inTargetID, inChosenID);
    // The dialog may be gone by the time the callback runs, so it holds a Ref and checks it before
    // refreshing the list.
    Game::instance->teamCustomisationManager->SelectChatMessages(own, [self = Ref(*this)] {
        if (self) self->ShowEntries();
    });
}

void UIChatMessagesButton::Created() {
    // Expects a Button on the same object, as the result of Find is used directly.
    GetObject().Find<Button>()->onClick.ListenAlways(
        [] { UIManager::instance->dialogBoxManager->GetDialog<UIChatMessagesSelectionWidget>()->Show(); });
}

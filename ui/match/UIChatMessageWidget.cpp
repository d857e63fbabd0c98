/*
 * Fills two grids with the messages that the user may send, pictures in one and texts in the
 * other, and sends the one that is tapped to the current match. The grids are rebuilt whenever the
 * widget is entered, so newly unlocked packs and a changed selection show up then. Opening and
 * closing only switches the container.
 */
#include "ui/match/UIChatMessageWidget.h"

#include "backend/SaveData.h"
#include "career/BaseGameManager.h"
#include "club/Team.h"
#include "club/TeamCustomisationUserData.h"
#include "competitions/MediaDatabases.h"
#include "data/Databases.h"
#include "match/session/MatchManager.h"
#include "ui/framework/GridList.h"
#include "ui/framework/UISetters.h"
#include "ui/match/CurrentMatch.h"

COMPONENT_TYPE(UIChatMessageOptionEntry)
COMPONENT_TYPE(UIChatMessageWidget)

namespace {

constexpr int32_t matchMessages = 0; // the group that everybody has

// All messages that the user can send: their own set first. Further groups are bought in the store.
std::vector<const ChatMessagesDatabase::ChatMessageDatabaseEntry*> GetMessages() {
    const TeamCustomisationUserData& looks = *BaseGameManager::GetTeam().data->teamCustomisationUserData;
    const auto own = looks.selectedChatMessages.value_or(std::vector<int32_t>());
    const auto owned = looks.unlockedChatPacks.value_or(std::vector<int32_t>());
    std::vector<const ChatMessagesDatabase::ChatMessageDatabaseEntry*> messages;
    for (const auto& entry : Databases::Get().chatMessagesDatabase->data)
        if (entry.groupID == matchMessages || std::ranges::find(owned, entry.groupID) != owned.end())
            messages.push_back(&entry);
    // Sorts by position in the user's own set. Messages outside it all get the end position, so
    // they come last and keep the database's order: with own set 7, 3 the entries 3, 5, 7 become
    // 7, 3, 5.
    std::ranges::stable_sort(messages, {},
                             [&](const auto* entry) { return std::ranges::find(own, entry->ID); });
    return messages;
}

}

void UIChatMessageOptionEntry::Created() {
    button->onClick.ListenAlways([this] { OnButtonClick(); });
}

void UIChatMessageOptionEntry::Setup(int32_t inEntryID, UIChatMessageWidget& inWidget) {
    mEntryID = inEntryID;
    mWidget = inWidget;
    const auto& messages = Databases::Get().chatMessagesDatabase->data;
    // The ID has to exist in the database, as the entry is used directly; OnEnter passes only IDs
    // read from there.
    auto entry = std::ranges::find(messages, inEntryID, &ChatMessagesDatabase::ChatMessageDatabaseEntry::ID);
    if (!entry->spriteName.empty()) GameUtility::SetSpriteOptional(iconImage, Sprite(entry->spriteName));
    if (!entry->messageText.empty())
        GameUtility::SetTextOptional(textLabel, Localisation::Localise(entry->messageText));
    GetObject().SetActive(true);
}

void UIChatMessageOptionEntry::OnButtonClick() {
    // One tap sends one message: the options close before it goes out.
    mWidget->SetMode(UIChatMessageWidget::Mode::Close);
    MatchManager& match = CurrentMatch::Get();
    match.SendChatMessage({.teamID = match.GetTeamID(match.GetPlayerTeam()), .messageID = mEntryID});
}

void UIChatMessageWidget::OnStart() {
    UIBase::OnStart();
    chatButton->onClick.ListenAlways([this] { SetMode(Mode::Open); });
    GameUtility::AddOnClickListener(chatCloseButtons, [this] { SetMode(Mode::Close); });
}

void UIChatMessageWidget::OnEnter() {
    UIBase::OnEnter();
    SetMode(Mode::Close);
    textGrid->HideAllEntries();
    if (emojiGrid) emojiGrid->HideAllEntries();
    // A message with a sprite belongs in the emoji grid and is left out if the widget has none.
    for (const auto* entry : GetMessages())
        if (GridList* grid = entry->spriteName.empty() ? textGrid.Find() : emojiGrid.Find())
            grid->GetOrCreateNextItem<UIChatMessageOptionEntry>()->Setup(entry->ID, *this);
}

void UIChatMessageWidget::SetMode(Mode inMode) { chatOptionsContainer->SetActive(inMode == Mode::Open); }
bool UIChatMessageWidget::IsOpen() const { return chatOptionsContainer->IsActive(); }

void UIChatMessageWidget::SetChatButtonActive(bool inValue) {
    chatButton->GetObject().SetActive(inValue);
    // Hiding the button closes the options with it; showing it again doesn't reopen them.
    if (!inValue) SetMode(Mode::Close);
}

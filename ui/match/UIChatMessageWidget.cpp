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

// The others are bought in the store.
bool CanSay(int32_t inGroup) {
    const auto& owned = BaseGameManager::GetTeam().data->teamCustomisationUserData->unlockedChatPacks;
    return inGroup == matchMessages || (owned && std::ranges::find(*owned, inGroup) != owned->end());
}

}

void UIChatMessageOptionEntry::Created() {
    button->onClick.ListenAlways([this] { OnButtonClick(); });
}

void UIChatMessageOptionEntry::Setup(int32_t inEntryID, UIChatMessageWidget& inWidget) {
    mEntryID = inEntryID;
    mWidget = inWidget;
    const auto& messages = Databases::Get().chatMessagesDatabase->data;
    auto entry = std::ranges::find(messages, inEntryID, &ChatMessagesDatabase::ChatMessageDatabaseEntry::ID);
    if (!entry->spriteName.empty()) GameUtility::SetSpriteOptional(iconImage, Sprite(entry->spriteName));
    if (!entry->messageText.empty())
        GameUtility::SetTextOptional(textLabel, Localisation::Localise(entry->messageText));
    GetObject().SetActive(true);
}

void UIChatMessageOptionEntry::OnButtonClick() {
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
    for (const auto& entry : Databases::Get().chatMessagesDatabase->data) {
        GridList* grid = entry.spriteName.empty() ? textGrid.Find() : emojiGrid.Find();
        if (grid && CanSay(entry.groupID))
            grid->GetOrCreateNextItem<UIChatMessageOptionEntry>()->Setup(entry.ID, *this);
    }
}

void UIChatMessageWidget::SetMode(Mode inMode) { chatOptionsContainer->SetActive(inMode == Mode::Open); }
bool UIChatMessageWidget::IsOpen() const { return chatOptionsContainer->IsActive(); }

void UIChatMessageWidget::SetChatButtonActive(bool inValue) {
    chatButton->GetObject().SetActive(inValue);
    if (!inValue) SetMode(Mode::Close);
}

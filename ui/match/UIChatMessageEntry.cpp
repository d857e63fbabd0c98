#include "ui/match/UIChatMessageEntry.h"

#include "competitions/MediaDatabases.h"
#include "data/Databases.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UIChatMessageEntry)

void UIChatMessageEntry::Setup(int32_t inEntryID) {
    const auto& messages = Databases::Get().chatMessagesDatabase->data;
    auto entry = std::ranges::find(messages, inEntryID, &ChatMessagesDatabase::ChatMessageDatabaseEntry::ID);
    if (entry == messages.end()) return;
    GetObject().SetActive(false); // so that each message is heard
    GetObject().SetActive(true);
    GameUtility::SetSpriteOptional(iconImage, Sprite(entry->spriteName));
    GameUtility::SetTextOptional(textLabel, Localisation::Localise(entry->messageText));
    GameUtility::SetActive(iconContainer, !entry->spriteName.empty());
    GameUtility::SetActive(textContainer, !entry->messageText.empty());
}

// The message may have come earlier, while the user was making changes. Its time begins when it is seen.
void UIChatMessageEntry::Enabled() { StartRoutine(HideLater()); }

Routine UIChatMessageEntry::HideLater() {
    co_await Seconds(5);
    GetObject().SetActive(false);
}

void UIChatMessageEntry::Disabled() { GetObject().SetActive(false); }

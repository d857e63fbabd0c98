/*
 * Shows a pack of chat messages in the shop, with its pictures in one grid and its texts in
 * another. The product names the pack, the messages come from the database, and the club's
 * customisation data tells whether it is owned.
 */
#include "ui/economy/UIChatpackShopEntry.h"

#include "backend/SaveData.h"
#include "career/BaseGameManager.h"
#include "club/Team.h"
#include "club/TeamCustomisationUserData.h"
#include "data/Databases.h"
#include "economy/StoreProduct.h"
#include "ui/framework/GridList.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UIChatPackEntry)
COMPONENT_TYPE(UIChatpackShopEntry)

void UIChatPackEntry::Setup(const ChatMessagesDatabase::ChatMessageDatabaseEntry& inEntry) {
    // Grid items are reused after HideAllEntries, so each has to be switched on again.
    GetObject().SetActive(true);
    if (!inEntry.spriteName.empty()) GameUtility::SetSpriteOptional(iconImage, Sprite(inEntry.spriteName));
    if (!inEntry.messageText.empty())
        GameUtility::SetTextOptional(textLabel, Localisation::Localise(inEntry.messageText));
}

void UIChatpackShopEntry::Setup(const StoreProduct& inStoreProduct) {
    UIBaseShopEntry::Setup(inStoreProduct);
    const auto& packs = inStoreProduct.GetStoreBundleCustomData().chatMessageRewardsIDs;
    if (packs.empty()) return GetObject().SetActive(false);
    emojiGrid->HideAllEntries();
    textGrid->HideAllEntries();
    // Only the first pack ID of a product counts. A message with both a sprite and a text goes to
    // the picture grid.
    for (const auto& entry : Databases::Get().chatMessagesDatabase->data)
        if (entry.groupID == packs.front())
            (entry.spriteName.empty() ? textGrid : emojiGrid)
                ->GetOrCreateNextItem<UIChatPackEntry>()
                ->Setup(entry);
    const auto& owned = BaseGameManager::GetTeam().data->teamCustomisationUserData->unlockedChatPacks;
    // A missing list of unlocked packs means that nothing is owned.
    bool isOwned = owned && std::ranges::find(*owned, packs.front()) != owned->end();
    GameUtility::SetActive(ownedContainer, isOwned);
    GameUtility::SetActive(containersToTurnOffWhenOwned, !isOwned);
}

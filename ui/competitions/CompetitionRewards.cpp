/*
 * Shows the rewards of a place as items with a picture and an amount. A reward holds two lists
 * side by side, types and texts, and an index stands for the same entry in both. The list version
 * fills an item for each type by way of the single version.
 */
#include "ui/competitions/CompetitionRewards.h"

#include "platform/ui/Sprite.h"
#include "ui/economy/UIRewardItem.h"
#include "ui/framework/GridList.h"

using Reward = CompetitionsDatabase::CompetitionReward;

void ShowCompetitionReward(UIRewardItem& outItem, const Reward& inReward, size_t inIndex) {
    using enum CompetitionsDatabase::ItemType;
    const std::string& text = inReward.rewardString.at(inIndex);
    switch (inReward.rewardType.at(inIndex)) {
    case Money:
        // The text must begin with a number here, or std::stoi throws; for a pack it is the ID
        // instead.
        return outItem.Setup({RewardItemType::SC, "", std::stoi(text)});
    case Influence:
        return outItem.Setup({RewardItemType::HC, "", std::stoi(text)});
    case PackID:
        return outItem.Setup({RewardItemType::Pack, text, 1});
    case CareerXP:
        return outItem.Setup(Sprite("icons/xp"), "+" + text);
    case SuperLeagueCupTicket:
        return outItem.Setup(Sprite("icons/cup-ticket"), "+" + text);
    case LegendaryFootballer:
        // The text isn't used: it counts as one.
        return outItem.Setup(Sprite("icons/superstar-token"), "+1");
    }
}

void ShowCompetitionReward(GridList& outList, const Reward& inReward) {
    outList.HideAllEntries();
    for (size_t i = 0; i < inReward.rewardType.size(); i++) {
        auto* item = outList.GetOrCreateNextItem<UIRewardItem>();
        ShowCompetitionReward(*item, inReward, i);
        // Filled first and shown afterwards, as HideAllEntries has hidden the entries that were
        // there.
        item->GetObject().SetActive(true);
    }
}

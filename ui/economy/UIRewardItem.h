#pragma once
// One reward as a picture with its amount. In scenes: <use template="RewardItem" field="rewards"/>

#include "economy/RewardItemData.h"
#include "platform/scene/Component.h"

#include <functional>

class Button;
class Image;
class Label;
class Sprite;
struct FootballerPackEntry;

class UIRewardItem : public Component {
public:
    COMPONENT(UIRewardItem, Component, icon, amountLabel, infoButton)

    Required<Image> icon;
    Required<Label> amountLabel;
    Ref<Button> infoButton; // there while there is something to be told

    void Setup(const RewardItemData& inReward);
    void Setup(const Sprite& inSprite, const std::string& inAmount, std::function<void()> inOnInfo = nullptr);

protected:
    void Created() override;

private:
    std::function<void()> mOnInfo;
};

// The same thing several times over: the more pictures, the more it is worth.
class UIPile : public Component {
public:
    COMPONENT(UIPile, Component, pictures)
    std::vector<Ref<Image>> pictures; // the first ones are shown

    void Setup(const Sprite& inSprite, int32_t inCount);
};

namespace GameUtility {

// What lists of rewards write: +5k, Kit +1.
std::string GetRewardText(const RewardItemData& inReward);
Sprite GetRewardSprite(const RewardItemData& inReward);
// The picture of a footballer pack, by its key. It depends on the user's best league.
Sprite GetFootballerPackSprite(std::string_view inKey);
std::string GetFootballerPackName(const std::string& inKey); // Basic pack
// In the colours of a pack
void SetPackColors(const FootballerPackEntry& inPack, const std::vector<Ref<Image>>& inLight,
                   const std::vector<Ref<Image>>& inRegular, const std::vector<Ref<Image>>& inDark);
// The league that the user has reached at best: many rewards grow with it.
int32_t GetHighestLeagueReached();

}

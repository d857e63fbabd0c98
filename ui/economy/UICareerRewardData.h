#pragma once

#include "economy/CareerXPDatabase.h"
#include "platform/scene/Component.h"

class Animator;
class Button;
class Image;
class Label;
class UIKitMakerWidget;
class UITeamEmblemWidget;

// One reward of the career road: what it is and how much of it.
class UICareerRewardData : public Component {
public:
    COMPONENT(UICareerRewardData, Component, itemAnimator, itemImage, kitWidget, emblemWidget, valueLabel,
              typeLabel, infoButton)

    Required<Animator> itemAnimator; // moves image, kit or emblem
    Required<Image> itemImage;
    Required<UIKitMakerWidget> kitWidget; // shown in place of the image, as the next
    Required<UITeamEmblemWidget> emblemWidget;
    Required<Label> valueLabel;
    Ref<Label> typeLabel;   // the kind of reward, for amounts
    Ref<Button> infoButton; // what stadium bricks are for

    using Reward = CareerXPDatabase::CareerXPEntry;
    using Entry = CareerXPDatabase::CareerXPDatabaseEntry;
    // For an unclaimed step: shows what the club would get now.
    void Setup(const Reward& inReward, const Entry& inStep);
    // For a claimed step: shows what the club got, doubled if an advert was watched.
    void SetupClaimed(const Reward& inReward, bool watchedAd);
    void ShowState(bool inIsReached, bool inIsReady); // `inIsReady`: it can be collected

protected:
    void Created() override;

private:
    void Show(const Reward& inReward, int32_t inFactor);
    bool ShowLooks(const Reward& inReward); // false if it is neither a kit nor an emblem
};

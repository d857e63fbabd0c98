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

    Required<Animator> itemAnimator; // of the picture, whichever it is
    Required<Image> itemImage;
    Required<UIKitMakerWidget> kitWidget; // in its place, where there is one to show
    Required<UITeamEmblemWidget> emblemWidget;
    Required<Label> valueLabel;
    Ref<Label> typeLabel;   // of an amount: of what
    Ref<Button> infoButton; // what stadium bricks are for

    using Reward = CareerXPDatabase::CareerXPEntry;
    using Entry = CareerXPDatabase::CareerXPDatabaseEntry;
    // Of a step that is still to be claimed, which shows what the club would get now.
    void Setup(const Reward& inReward, const Entry& inStep);
    // As it was given, doubled by an advert or not.
    void SetupClaimed(const Reward& inReward, bool watchedAd);
    void ShowState(bool inIsReached, bool inIsReady); // without it, it can be collected

protected:
    void Created() override;

private:
    void Show(const Reward& inReward, int32_t inFactor);
    bool ShowLooks(const Reward& inReward); // false if it is neither a kit nor an emblem
};

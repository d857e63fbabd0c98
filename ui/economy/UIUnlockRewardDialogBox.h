#pragma once
// Prizes for watching adverts, in a fixed order. After some time they start again from the first.

#include "data/FreeRewardDesignData.h"
#include "platform/base/Event.h"
#include "ui/framework/UIDialogBox.h"

#include <functional>

class Animator;
class Image;
class Label;
class Rectangle;
class UIPile;

class UIUnlockRewardDialogBoxEntry : public Component {
public:
    COMPONENT(UIUnlockRewardDialogBoxEntry, Component, pile, currencyLabels, readyContainer,
              collectedContainer, lockedContainer, collectButton)

    Required<UIPile> pile;
    std::vector<Ref<Label>> currencyLabels;
    std::vector<Ref<Object>> readyContainer, collectedContainer, lockedContainer;
    Required<Button> collectButton;

    using Reward = PlayFabInterfaces::FreeRewardDesignData::VideoRewardEntry;
    void SetupEntry(const Reward& inEntry);
    void UpdateEntry(int32_t inIndex);

protected:
    void Created() override;
};

class UIUnlockRewardDialogBox : public UIDialogBox {
public:
    COMPONENT(UIUnlockRewardDialogBox, UIDialogBox, rewardEntries, timeToFreeMoneyResetLabel)

    std::vector<Ref<UIUnlockRewardDialogBoxEntry>> rewardEntries; // by tier
    Ref<Label> timeToFreeMoneyResetLabel;

    void SetupDialog(std::function<void()> inOnCloseCallback);
    void UpdateDialogs(); // when one has been collected
    void Hide() override;

    // Shows an advert, and gives the next prize if the user has watched it.
    static void WatchForReward(Ref<Rectangle> inParticleSpawnTransform);

protected:
    void Step() override;

private:
    std::function<void()> mOnCloseCallback;
};

// Offers the prizes on the home screen: the next one, or the last one as long as the user hasn't collected
// any.
class UIVideoRewardEntry : public Component {
public:
    COMPONENT(UIVideoRewardEntry, Component, collectButton, picture, currencyString, timeToNextFreeMoneyLabel,
              advertCountLabel, nameLabel, animator)

    Required<Button> collectButton;
    Required<Image> picture;
    Required<Label> currencyString;
    Ref<Label> nameLabel; // what it is
    Ref<Label> timeToNextFreeMoneyLabel;
    Ref<Label> advertCountLabel; // how many there are until the last prize
    Ref<Animator> animator;      // swells whenever the last prize is set up

    void Setup(bool inGetMaxTier);

    Event<> onNewCycle; // the old prizes had expired in Setup, and new ones have arrived

protected:
    void Created() override;
    void Step() override;

private:
    void OnCollectReward();

    bool mIsMaxEntry = false;
};

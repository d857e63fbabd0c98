#pragma once

#include "club/SquadManager.h"
#include "platform/scene/Component.h"
#include "ui/framework/UIParticleWidget.h"

class Label;
class Slider;
class UIFinancesButton;
struct FootballerUpgradeDatabaseEntry;

// The cards that a footballer has towards his next upgrade, and the button for it. The bar fills as cards
// arrive and drains as they are spent.
class UIFootballerUpgradeWidget : public Component {
public:
    CLASS_ENUM(State, Normal, CanUpgrade, MaxUpgrade, Superstar)

    COMPONENT(UIFootballerUpgradeWidget, Component, currentUpgradeLevel, upgradeText, upgradeTextArray,
              upgradeBar, upgradeButton, upgradeFootballerContainers,
              upgradeFootballerShowingMaxStatsContainers, maxUpgradeContainers, upgradeStats,
              normalUpgradeState, canUpgradeState, maxUpgradeState, cardParticlesConfig)

    Ref<Label> currentUpgradeLevel; // "Level 1" at first
    Ref<Label> upgradeText;         // "3/5"
    std::vector<Ref<Label>> upgradeTextArray;
    Ref<Slider> upgradeBar;
    Ref<UIFinancesButton> upgradeButton;
    std::vector<Ref<Object>> upgradeFootballerContainers; // when he can be upgraded, shows these or the next
    std::vector<Ref<Object>> upgradeFootballerShowingMaxStatsContainers;
    std::vector<Ref<Object>> maxUpgradeContainers;
    std::vector<Ref<Label>> upgradeStats; // what the next upgrade would add, such as "+2"
    Ref<Object> normalUpgradeState, canUpgradeState, maxUpgradeState;
    TriggerInformation cardParticlesConfig; // how cards fly to it

    void Setup(SquadManager::FootballerPtr inFootballer, bool inShowingMaxStats);
    State GetState() const { return mState; }

    void AnimateUpgradeBar(int32_t inNewValue, std::function<void()> inCallback, float inDuration = 1,
                           float inEndDelay = 0);
    void SetUpgradeBarValue(float inValue);
    void OnUpgradeButton() { OnUpgrade(); }
    Event<> OnUpgrade;

protected:
    void Step() override;

private:
    SquadManager::FootballerPtr mCurrentFootballer;
    const FootballerUpgradeDatabaseEntry* mUpgradeEntry = nullptr;
    State mState = State::Normal;
    float mCurrentValue = 0; // cards, as the next two
    float mNewValue = 0;
    float mMaxValue = 0;
    float mTimer = 0;
    float mDuration = 1;
    float mEndDelay = 0;
    bool mAnimateUpgradeBar = false;
    bool mIsUpgrading = false; // cards are being spent
    bool mShowingMaxStats = false;
    std::function<void()> mCallback;
};

#pragma once

#include "backend/AzureFunctionName.h"
#include "match/session/MatchData.h"
#include "ui/framework/UIDialogBox.h"

#include <functional>
#include <set>

class Label;
class UIMatchRewardsDialogBox;

// The state of the reward for one match
struct MatchRewardData {
    CLASS_ENUM(State, None, ReadyToCollect, OnCooldown)

    State state = State::None;
    State VIPstate = State::None; // of what only a VIP gets
    MatchHistory::Result playerResult = MatchHistory::Result::Count;
};

// The rewards for one match: money for everybody, and more for users with the VIP pass.
class UIMatchRewardEntry : public Component {
public:
    COMPONENT(UIMatchRewardEntry, Component, completeContainer, freeMoneyAmountLabel, VIPMoneyAmountLabel,
              stateContainers, VIPStateContainers, vipNotOwnedContainer, collectButton, collectVIPButton)
    Ref<Object> completeContainer;
    Required<Label> freeMoneyAmountLabel, VIPMoneyAmountLabel;
    std::vector<Ref<Object>> stateContainers, VIPStateContainers; // none, collected, ready
    Ref<Object> vipNotOwnedContainer;
    Required<Button> collectButton, collectVIPButton;

    void Setup(UIMatchRewardsDialogBox& inWidget, const MatchRewardData& inReward, int32_t inMoney,
               int32_t inIndex);

protected:
    void Created() override;

private:
    void Collect(bool inIsVIP);

    int32_t mIndex = 0, mMoneyReward = 0;
    Ref<UIMatchRewardsDialogBox> mWidget;
};

// The first matches in a period of some hours bring money, which is collected here. The balance changes at
// once, but the backend is only told when the dialog closes.
class UIMatchRewardsDialogBox : public UIDialogBox {
public:
    using Action = std::function<void()>;

    COMPONENT(UIMatchRewardsDialogBox, UIDialogBox, vipButton, vipContainer, resetTimerLabel, matchEntries)
    Required<Button> vipButton;
    Ref<Object> vipContainer; // shown to users without the pass
    Ref<Label> resetTimerLabel;
    std::vector<Ref<UIMatchRewardEntry>> matchEntries;

    void OnStart() override;
    void Show() override;
    void Hide() override { Hide(nullptr); }
    void Hide(Action inAction); // runs `inAction` afterwards
    void OnCollectedPress(int32_t inIndex, bool isVIP);

private:
    void Claim(Action inOnComplete);
    int32_t CountCollected() const;

    bool mIsDirty = false; // something was collected since the last claim
    std::vector<bool> mCollected, mCollectedVIP;
    std::set<AzureFunction> mRunning;
};

// Opens that dialog from the home screen, while there is something to collect.
class UIMatchRewardsWidget : public Component {
public:
    COMPONENT(UIMatchRewardsWidget, Component, button, claimContainer, claimLabel, timeLabel)
    Required<Button> button;
    Required<Object> claimContainer;
    Required<Label> claimLabel;
    Ref<Label> timeLabel; // how long the rewards can still be collected

    void Setup();

protected:
    void Created() override;
};

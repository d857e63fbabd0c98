#pragma once

#include "platform/base/Fields.h"
#include "ui/club/UIPlayerData.h"
#include "ui/economy/UIFinancesButton.h"
#include "ui/framework/UIDialogBox.h"

class Button;
class UIHoldButton;

// A footballer whom the user doesn't have yet, and his price if he is for sale.
//
//     dialog->Setup(footballer);                                                    // only to look at
//     dialog->Setup(footballer, {.influence = 120}, [this] { Buy(); });
class UIPlayerInfoDialogBox : public UIDialogBox {
public:
    COMPONENT(UIPlayerInfoDialogBox, UIDialogBox, playerData, titleLabel, fakeTopBar, hcLabel, stLabel,
              showMaxStatsButton, maxStatsContainers, statLabelsToColour, normalColour, maxColour, levelLabel,
              actionButton, compareButtons, compareContainers, comparedData)

    Required<UIPlayerData> playerData;
    Ref<Label> titleLabel; // his name
    // The club's balance, if he costs influence or superstar tokens
    Ref<Object> fakeTopBar;
    Ref<Label> hcLabel, stLabel;
    // While it is held, he is shown as he would be with all upgrades.
    Ref<UIHoldButton> showMaxStatsButton;
    std::vector<Ref<Object>> maxStatsContainers;
    std::vector<Ref<Label>> statLabelsToColour;
    Colour normalColour{1, 1, 1}, maxColour{1, 1, 0};
    Ref<Label> levelLabel; // how many upgrades there are for him
    Ref<UIFinancesButton> actionButton;
    // Comparison with the starter whose place he would take
    std::vector<Ref<Button>> compareButtons;    // to the comparison, and back
    std::vector<Ref<Object>> compareContainers; // the footballer's card, the starter's stats
    Ref<UIPlayerData> comparedData;

    using Action = std::function<void()>;
    void OnStart() override;
    // Without an action there's only a way back. The action is called before the dialog closes.
    void Setup(UIPlayerData::FootballerPtr inFootballer, const UIFinancesButton::Price& inPrice,
               Action inAction, const UIPlayerData::Options& inOptions);
    void Setup(UIPlayerData::FootballerPtr inFootballer, const UIFinancesButton::Price& inPrice = {},
               Action inAction = nullptr) {
        Setup(std::move(inFootballer), inPrice, std::move(inAction), UIPlayerData::Options());
    }

private:
    void ShowMaxStats(bool inValue);
    void SetupComparison();
    void ShowComparison(bool inValue);

    UIPlayerData::FootballerPtr mFootballer;
    UIPlayerData::Options mOptions;
    bool mIsComparing = false;
    std::optional<SquadManager::Eleven> mStartingEleven; // a copy that mOptions points to
};

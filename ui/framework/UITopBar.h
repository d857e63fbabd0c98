#pragma once
// The upper bar: the club's money and badge, tasks, friends and settings.

#include "ui/framework/UIBase.h"

class Button;
class Label;
class OpacityGroup;
class UICurrencyWidget;
struct UINavigationScreenOptions;

class UITopBar : public Component {
public:
    COMPONENT(UITopBar, Component, financesWidget, influenceWidget, careerXPWidget, matchTicketsWidget,
              financeWidgetsCanvas, maxCashLabel, optionsContainer, settingsContainer, profileContainer,
              toDoContainer, playerTeamData, toDoButton, friendsButton, onlineFriendsLabel, profileButton,
              creditsButton, debugMenu, tutorialArrowContainer, textHelpInfos, optionsHelpCenterWidget)

    Required<UICurrencyWidget> financesWidget, influenceWidget, careerXPWidget, matchTicketsWidget;
    Ref<OpacityGroup> financeWidgetsCanvas; // around them
    Ref<Label> maxCashLabel;
    Ref<Object> optionsContainer, settingsContainer, profileContainer, toDoContainer;
    Ref<Object> playerTeamData; // the club's badge
    Ref<Button> toDoButton, friendsButton, profileButton, creditsButton, debugMenu;
    Ref<Label> onlineFriendsLabel; // the number of friends who are online
    Ref<Object> tutorialArrowContainer;
    std::vector<Ref<HelpEntry>> textHelpInfos;
    Ref<HelpEntry> optionsHelpCenterWidget;

    void OnStart();
    void ApplyOptions(const UINavigationScreenOptions& inOptions);
    void UpdateToDoContainer();
    void UpdateFinancesLabel();
    // The balance plus these amounts, which are negative for rewards that are still to be collected.
    void UpdateFinancesLabel(int32_t inMoney, int32_t inInfluence);
    void ShowOnlineFriends(int32_t inCount);
    void SetArrowActive(bool inValue);
    void SetActive(bool inValue);

    void OpenPlayerProfile();
    void OnFriendsList();
    void OnToDoButton();
    void OnCreditsButton();
    void OnDebugMenu();

private:
    void ShowMaxCash();

    bool mShowToDoPanel = false;
};

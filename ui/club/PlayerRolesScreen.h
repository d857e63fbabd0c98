#pragma once

#include "club/SquadManager.h"
#include "match/base/TeamRole.h"
#include "ui/framework/UIScreen.h"

class Button;
class Label;
class Toggle;
class ToggleGroup;
class UIFootballersPitchPositionsWidget;
class UIPlayerData;

// A role and who has it.
class UIPlayerRolesScreenEntry : public Component {
public:
    COMPONENT(UIPlayerRolesScreenEntry, Component, entryRole, replaceButton, playerData, holderName,
              emptyContainers)
    TeamRole entryRole = TeamRole::Count;
    Required<Button> replaceButton;
    Ref<UIPlayerData> playerData;
    Ref<Label> holderName;
    std::vector<Ref<Object>> emptyContainers; // shown while nobody has the role

    void Setup();

protected:
    void Created() override;

private:
    void OnReplaceButton();
};

// A starter to choose.
class UIPlayerRolesScreenFootballerSelectEntry : public Component {
public:
    COMPONENT(UIPlayerRolesScreenFootballerSelectEntry, Component, footballerEntry, toggle)
    Required<UIPlayerData> footballerEntry;
    Required<Toggle> toggle;

    using FootballerPtr = SquadManager::FootballerPtr;
    void Setup(const FootballerPtr& inFootballer, bool inIsOn,
               std::function<void(const FootballerPtr&)> inOnSelected,
               GeneralPosition inGeneralPosition = GeneralPosition::Count);
    const FootballerPtr& GetFootballer() const { return mCurrentFootballer; }

protected:
    void Created() override;

private:
    FootballerPtr mCurrentFootballer;
    std::function<void(const FootballerPtr&)> mOnSelected;
};

// The eleven on the pitch, to choose who gets the role. The goalkeeper can only become captain.
class UIPlayerRolesScreenFootballerSelectWidget : public Component {
public:
    COMPONENT(UIPlayerRolesScreenFootballerSelectWidget, Component, confirmButton, closeButton,
              playerSelectEntries, toggleGroup, canStartTrainingContainers, footballersPitchPositionWidget,
              roleContainers, roleIcons, keeperHint, holderLabel, choiceLabel)
    Required<Button> confirmButton;
    std::vector<Ref<Button>> closeButton;
    std::vector<Ref<UIPlayerRolesScreenFootballerSelectEntry>> playerSelectEntries; // by slot
    Required<ToggleGroup> toggleGroup;
    std::vector<Ref<Object>> canStartTrainingContainers; // without a choice, and with one
    Required<UIFootballersPitchPositionsWidget> footballersPitchPositionWidget;
    std::vector<Ref<Object>> roleContainers, roleIcons; // by TeamRole
    Ref<Object> keeperHint;                             // why the goalkeeper is missing
    Ref<Label> holderLabel;                             // who has it now
    Required<Label> choiceLabel;                        // on the button

    using FootballerPtr = SquadManager::FootballerPtr;
    void Show(const FootballerPtr& inSelectedFootballer, TeamRole inTeamRole);
    void Hide();

protected:
    void Created() override;

private:
    void SetupFootballers();
    void SelectFootballer(const FootballerPtr& inFootballer);
    void ShowChoice();
    void OnConfirmButton();

    FootballerPtr mSelectedFootballer;
    TeamRole mTeamRole = TeamRole::Count;
};

// Who leads the team and takes its kicks. The choice is stored when the screen is left.
class PlayerRolesScreen : public UIScreen {
public:
    COMPONENT(PlayerRolesScreen, UIScreen, playerRoleEntries, footballerSelectWidget)
    std::vector<Ref<UIPlayerRolesScreenEntry>> playerRoleEntries;
    Required<UIPlayerRolesScreenFootballerSelectWidget> footballerSelectWidget;

    void OnEnter() override;
    UIManager::NavigationResult OnBackButton() override;
    bool AllowScreenChange(std::function<void()> inOnAllowScreenChange) override;
    void SelectFootballerForRole(TeamRole inRole, const Footballer* inFootballer);

private:
    void RefreshEntries();
    static void KeepChanges();

    std::function<void()> mGoOn; // continues to the requested screen, once the choice is stored
};

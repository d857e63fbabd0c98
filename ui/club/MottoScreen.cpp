/*
 * Shows the widgets that change the club's and the manager's name, and decides on entry whether
 * they start anew. A UIChangeToMottoScreenButton opens the screen and passes its mode to
 * SetSelection, which switches the toggles.
 */
#include "ui/club/MottoScreen.h"

#include "career/BaseGameManager.h"
#include "club/Person.h"
#include "club/Team.h"
#include "platform/scene/Object.h"
#include "platform/ui/Button.h"
#include "platform/ui/Rectangle.h"
#include "platform/ui/Toggle.h"
#include "ui/club/UINameChangeWidgets.h"
#include "ui/club/UITeamData.h"
#include "ui/framework/Screens.h"

COMPONENT_TYPE(MottoScreen)
COMPONENT_TYPE(UIChangeToMottoScreenButton)

void MottoScreen::OnStart() {
    UIScreen::OnStart();
    selectionToggles.at(Number(ScreenMode::ManagerName))->onChange.ListenAlways([this](bool isOn) {
        if (isOn) managerNameChangeWidget->Setup();
    });
}

void MottoScreen::OnEnter() {
    UIScreen::OnEnter();
    Team& team = BaseGameManager::GetTeam();
    uiTeamData->Setup(team);
    // Typed names stay for a user who has only been to the store, to get the influence that they cost.
    const Person* manager = team.GetManager();
    std::string names = team.GetName() + (manager ? manager->GetFullName() : "");
    // mNames takes the new value even if the method returns early below. It is empty before the
    // first entry, so any name counts as a change then and the widgets are set up.
    bool isChanged = std::exchange(mNames, names) != names;
    if (!isChanged && UIManager::instance->PreviousScreen() == UIManager::Screen::StoreScreen) return;
    teamNameChangeWidget->Setup();
    managerNameChangeWidget->Setup();
}

void MottoScreen::SetSelection(ScreenMode inScreenMode) {
    // The index in the list is the ScreenMode, so ManagerName (1) turns toggle 0 off and toggle 1
    // on.
    for (size_t i = 0; i < selectionToggles.size(); i++)
        selectionToggles[i]->SetValue(static_cast<ScreenMode>(i) == inScreenMode);
}

void UIChangeToMottoScreenButton::Created() {
    GetObject().Get<Button>().onClick.ListenAlways([this] { OnButtonClick(); });
}

void UIChangeToMottoScreenButton::OnButtonClick() {
    UIManager::instance->ChangeScreen<MottoScreen>(
        true, [mode = targetScreenMode](MottoScreen& screen) { screen.SetSelection(mode); });
}

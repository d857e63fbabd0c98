#pragma once

#include "competitions/FriendsUserData.h"
#include "ui/framework/UIDialogBox.h"

class Label;
class TextInput;
class Toggle;

// Founds a tournament among friends, and leads into its lobby.
class UISetupFriendsLeagueDialog : public UIDialogBox {
public:
    COMPONENT(UISetupFriendsLeagueDialog, UIDialogBox, leagueNameInput, nameVerdict, leagueFormatContainer,
              cupFormatContainer, typeToggles, formatToggles, cupFormatToggles, invitationToggles,
              createLeagueButton)
    Required<TextInput> leagueNameInput;
    Required<Label> nameVerdict; // why the name can't be used
    Required<Object> leagueFormatContainer, cupFormatContainer;
    // By their enums
    std::vector<Ref<Toggle>> typeToggles, formatToggles, cupFormatToggles, invitationToggles;
    Required<Button> createLeagueButton;

    void OnStart() override;
    void Show() override;

private:
    void UpdateToggleVisibility();
    void OnCreateLeagueButton();

    FriendsLeagueSharedData mLeague;
};

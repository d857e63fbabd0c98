/*
 * Collects the settings of a new tournament in mLeague and founds it. The listeners added in
 * OnStart write each choice straight into mLeague, and Show resets all but the invitation setting.
 * Creating closes the dialog, and the lobby opens once the tournament exists.
 */
#include "ui/competitions/friends/UISetupFriendsLeagueDialog.h"

#include "backend/FriendsManager.h"
#include "career/Game.h"
#include "platform/ui/TextInput.h"
#include "platform/ui/Toggle.h"
#include "ui/club/NameVerdict.h"
#include "ui/competitions/friends/FriendsTournamentLobbyScreen.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UISetupFriendsLeagueDialog)

void UISetupFriendsLeagueDialog::OnStart() {
    UIDialogBox::OnStart();
    auto listen = [this](auto& toggles, auto& outValue) {
        // A toggle's index becomes the enum value, so the toggles must be in the order of their
        // enum. Only switching on stores a value, as the one switched off reports too.
        for (size_t i = 0; i < toggles.size(); i++)
            toggles[i]->onChange.ListenAlways([this, i, &outValue](bool isOn) {
                if (isOn) outValue = static_cast<std::remove_reference_t<decltype(outValue)>>(i);
                UpdateToggleVisibility();
            });
    };
    listen(typeToggles, mLeague.type);
    listen(formatToggles, mLeague.leagueFormat);
    listen(cupFormatToggles, mLeague.cupFormat);
    listen(invitationToggles, mLeague.invitation);
    // Set after the listeners are added, so that mLeague takes it over.
    invitationToggles.at(Number(Invitation::AllUsers))->SetValue(true);
    leagueNameInput->onChange.ListenAlways([this](const std::string& name) {
        mLeague.name = name;
        bool isAllowed = NameVerdict::IsAllowed(name);
        createLeagueButton->SetInteractable(isAllowed);
        // An empty name gets no verdict, as the user hasn't typed anything yet.
        nameVerdict->GetObject().SetActive(!isAllowed && !name.empty());
        NameVerdict::Show(*nameVerdict, name, isAllowed);
    });
    createLeagueButton->onClick.ListenAlways([this] { OnCreateLeagueButton(); });
}

// Keeps the last choice of who may invite.
void UISetupFriendsLeagueDialog::Show() {
    UIDialogBox::Show();
    leagueNameInput->SetText("");
    mLeague.name.clear();
    createLeagueButton->SetInteractable(false);
    for (auto* toggles : {&typeToggles, &formatToggles, &cupFormatToggles})
        toggles->at(0)->SetValue(true);
    UpdateToggleVisibility();
}

void UISetupFriendsLeagueDialog::UpdateToggleVisibility() {
    leagueFormatContainer->SetActive(mLeague.type == TournamentType::League);
    cupFormatContainer->SetActive(mLeague.type == TournamentType::Cup);
}

void UISetupFriendsLeagueDialog::OnCreateLeagueButton() {
    Hide();
    FriendsManager& friends = *Game::instance->friendsManager;
    // Fewer empty slots afterwards show that founding worked. From 2 to 1 the lobby opens, but if
    // it is still 2, nothing follows.
    int32_t before = friends.GetEmptyTournamentSlotCount();
    friends.SetupLeague(mLeague, [&friends, before] {
        if (friends.GetEmptyTournamentSlotCount() < before)
            FriendsTournamentLobbyScreen::Open(friends.GetCurrentFriendsCompetitionData());
    });
}

/*
 * Lets the user give team roles to starters and stores the result when the screen is left. An
 * entry's replace button opens the select widget with the role and its present holder. A tap there
 * only changes mSelectedFootballer; OnConfirmButton passes it to SelectFootballerForRole, which
 * sets the role in the team manager, keeps the change and refreshes the entries. If there is
 * something to store, AllowScreenChange holds back the next screen until UpdateTeamRole has called
 * back.
 */
#include "ui/club/PlayerRolesScreen.h"

#include "Code/Criteria/StringVariableParser.h"
#include "backend/SaveData.h"
#include "career/Game.h"
#include "club/Team.h"
#include "club/TeamManager.h"
#include "club/TeamRoles.h"
#include "club/TeamUserData.h"
#include "ui/club/UIFootballersPitchPositionsWidget.h"
#include "ui/club/UIPlayerData.h"
#include "ui/framework/UILoadingDialogBox.h"
#include "ui/framework/UINavigation.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UIPlayerRolesScreenEntry)
COMPONENT_TYPE(UIPlayerRolesScreenFootballerSelectEntry)
COMPONENT_TYPE(UIPlayerRolesScreenFootballerSelectWidget)
COMPONENT_TYPE(PlayerRolesScreen)

using namespace GameUtility;

namespace {

constexpr int32_t nobodyText = 10005408;
constexpr int32_t chooseText = 10005410; // the footballer who is chosen
constexpr int32_t holderText = 10005431;

PlayerRolesScreen& GetScreen() { return *UIManager::instance->GetScreen<PlayerRolesScreen>(); }

}

// The roles

void UIPlayerRolesScreenEntry::Created() {
    replaceButton->onClick.ListenAlways([this] { OnReplaceButton(); });
}

void UIPlayerRolesScreenEntry::Setup() {
    auto holder = BaseGameManager::GetTeam().GetFootballerFromTeamRole(entryRole);
    SetActive(playerData, holder != nullptr);
    SetActive(emptyContainers, !holder);
    if (holder && playerData) playerData->Setup(holder);
    SetTextOptional(holderName, holder ? holder->GetLastName() : Localisation::Localise(nobodyText));
}

void UIPlayerRolesScreenEntry::OnReplaceButton() {
    GetScreen().footballerSelectWidget->Show(BaseGameManager::GetTeam().GetFootballerFromTeamRole(entryRole),
                                             entryRole);
}

// The choice

void UIPlayerRolesScreenFootballerSelectEntry::Created() {
    toggle->onChange.ListenAlways([this](bool isOn) {
        if (isOn && mOnSelected) mOnSelected(mCurrentFootballer);
    });
}

void UIPlayerRolesScreenFootballerSelectEntry::Setup(const FootballerPtr& inFootballer, bool inIsOn,
                                                     std::function<void(const FootballerPtr&)> inOnSelected,
                                                     GeneralPosition inGeneralPosition) {
    mCurrentFootballer = inFootballer;
    mOnSelected = std::move(inOnSelected);
    // Silently, so that filling the entries doesn't count as a tap and call mOnSelected.
    toggle->SetValueSilently(inIsOn);
    UIPlayerData::Options options;
    // With Count, the default, the options keep their own positions.
    if (inGeneralPosition != GeneralPosition::Count)
        options.positions = inFootballer->GetSortedPositions(inGeneralPosition);
    footballerEntry->Setup(inFootballer, options);
}

void UIPlayerRolesScreenFootballerSelectWidget::Created() {
    AddOnClickListener(closeButton, [this] { Hide(); });
    confirmButton->onClick.ListenAlways([this] { OnConfirmButton(); });
}

void UIPlayerRolesScreenFootballerSelectWidget::Show(const FootballerPtr& inSelectedFootballer,
                                                     TeamRole inTeamRole) {
    mSelectedFootballer = inSelectedFootballer;
    mTeamRole = inTeamRole;
    GetObject().SetActive(true);
    // Both lists are in the order of TeamRole, whose number picks the mark to show.
    for (auto* marks : {&roleContainers, &roleIcons})
        SetActive(*marks, true, Number(inTeamRole));
    // The captain can be the goalkeeper, so nobody is missing then.
    SetActive(keeperHint, inTeamRole != TeamRole::Captain);
    UIManager::instance->navigation->SetMode(UINavigation::Mode::Hidden);
    // Set before the text is localised, since that text is about the present holder.
    StringVariableParser::subject = inSelectedFootballer.get();
    SetTextOptional(holderLabel, inSelectedFootballer ? Localisation::Localise(holderText) : "");
    SetupFootballers();
    ShowChoice();
}

void UIPlayerRolesScreenFootballerSelectWidget::Hide() {
    GetObject().SetActive(false);
    UIManager::instance->navigation->SetMode(UINavigation::Mode::ShowBoth);
}

void UIPlayerRolesScreenFootballerSelectWidget::ShowChoice() {
    // Index 0 is for no choice yet, 1 for a chosen footballer.
    SetActive(canStartTrainingContainers, true, mSelectedFootballer ? 1 : 0);
    if (!mSelectedFootballer) return;
    // The subject is shared, so it is set again right before the text that needs it.
    StringVariableParser::subject = mSelectedFootballer.get();
    choiceLabel->SetText(Localisation::Localise(chooseText));
}

void UIPlayerRolesScreenFootballerSelectWidget::SetupFootballers() {
    Team& team = BaseGameManager::GetTeam();
    // If nobody has the role, no toggle is on at first. SelectFootballer forbids that from the
    // first choice on, so a second tap can't take the choice away.
    toggleGroup->SetAllowsNone(true);
    std::vector<Ref<Rectangle>> rectangles;
    for (size_t i = 0; i < playerSelectEntries.size(); i++) {
        UIPlayerRolesScreenFootballerSelectEntry& entry = *playerSelectEntries[i];
        // Hidden entries are added as well, so that the index stays the slot in the formation.
        rectangles.emplace_back(Rectangle::Of(entry.GetObject()));
        const FootballerPtr& footballer = team.squadManager.GetStartingEleven(static_cast<int32_t>(i));
        bool isOffered = footballer && TeamRoleExtension::IsOpenTo(mTeamRole, *footballer);
        entry.GetObject().SetActive(isOffered);
        if (isOffered)
            entry.Setup(footballer, footballer == mSelectedFootballer,
                        [this](const FootballerPtr& selected) { SelectFootballer(selected); });
    }
    footballersPitchPositionWidget->Setup(rectangles, true, *team.GetFormation());
}

void UIPlayerRolesScreenFootballerSelectWidget::SelectFootballer(const FootballerPtr& inFootballer) {
    toggleGroup->SetAllowsNone(false);
    mSelectedFootballer = inFootballer;
    ShowChoice();
}

void UIPlayerRolesScreenFootballerSelectWidget::OnConfirmButton() {
    GetScreen().SelectFootballerForRole(mTeamRole, mSelectedFootballer.get());
    Hide();
}

// The screen

void PlayerRolesScreen::OnEnter() {
    UIScreen::OnEnter();
    // The choice may still be open from the last visit. Hide also brings the navigation back.
    footballerSelectWidget->Hide();
    RefreshEntries();
}

UIManager::NavigationResult PlayerRolesScreen::OnBackButton() {
    // Back closes the choice first and leaves the screen only when that is closed.
    if (!footballerSelectWidget->GetObject().IsActive()) return UIScreen::OnBackButton();
    footballerSelectWidget->Hide();
    return UIManager::NavigationResult::HandledByScreen;
}

void PlayerRolesScreen::RefreshEntries() {
    for (auto& entry : playerRoleEntries)
        if (entry) entry->Setup();
}

void PlayerRolesScreen::SelectFootballerForRole(TeamRole inRole, const Footballer* inFootballer) {
    Game::instance->teamManager->SetTeamRole(inRole, inFootballer);
    KeepChanges();
    RefreshEntries();
}

void PlayerRolesScreen::KeepChanges() {
    // Both ids come from the club's own record, so no other formation or playstyle is passed along
    // with the roles.
    const TeamUserData& record = *BaseGameManager::GetTeam().data->teamUserData;
    Game::instance->teamManager->KeepChanges(record.formationID, record.playstyleID);
}

// The back key also works behind the loading dialog: the screen that was requested last counts.
bool PlayerRolesScreen::AllowScreenChange(std::function<void()> inOnAllowScreenChange) {
    // False from ValidateTeamRoles means that the screen can be left at once; only true leads to
    // storing.
    if (!Game::IsActive() || !Game::instance->teamManager->ValidateTeamRoles()) return true;
    // A filled mGoOn also marks that UpdateTeamRole is running. A second request just replaces it,
    // so the update isn't started twice.
    if (std::exchange(mGoOn, std::move(inOnAllowScreenChange))) return false; // it is being stored
    UILoadingDialogBox::ShowDialog();
    Game::instance->teamManager->UpdateTeamRole([screen = Ref(*this)] {
        // Static, so it can be called even if the screen is gone by now and the Ref is empty.
        KeepChanges();
        // Emptied before the call, since goOn may lead to AllowScreenChange again, which would
        // take a filled one for a running update.
        if (auto goOn = screen ? std::exchange(screen->mGoOn, nullptr) : nullptr) goOn();
        UILoadingDialogBox::HideDialog();
    });
    return false;
}

/*
 * Lists the open tasks of the club and leads the user to the screen where each can be done. Show
 * walks through the tasks database and gives every task a grid entry; SetupEntry fills it and then
 * hides it if IsTaskAvailable says no. A tap closes the dialog first and then changes the screen
 * through one of the two GoTo helpers. CountOf feeds both the description and the availability of
 * the squad tasks, so the two agree. Except for securing the account, the availability checks need
 * a running career.
 */
#include "ui/shell/home/UIToDoListDialogBox.h"

#include "backend/PlayfabAccountManager.h"
#include "career/App.h"
#include "career/Game.h"
#include "club/Team.h"
#include "competitions/LeagueManager.h"
#include "competitions/OnlineCups.h"
#include "data/Databases.h"
#include "economy/SponsorManager.h"
#include "stadium/management/StadiumManager.h"
#include "ui/club/SquadScreen.h"
#include "ui/competitions/CompetitionScreen.h"
#include "ui/dialogs/UIBackupSaveDialog.h"
#include "ui/framework/GridList.h"
#include "ui/framework/Screens.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UIScreen.h"
#include "ui/framework/UISetters.h"
#include "ui/shell/home/UIAssistantDialogBox.h"

#include <algorithm>

COMPONENT_TYPE(UIToDoListDialogBox)
COMPONENT_TYPE(UIToDoListDialogBoxEntry)

namespace {

using Task = UIToDoListDialogBoxEntry::Task;
using Screen = UIManager::Screen;

// Gives the number for a task's description. Tasks that have nothing to count get -1, which must
// not be read as an amount.
int32_t CountOf(Task inTask) {
    const SquadManager& squad = BaseGameManager::GetTeam().squadManager;
    if (inTask == Task::PlayerUpgrade)
        return static_cast<int32_t>(squad.GetFootballersUpgradeAvailable().size());
    if (inTask != Task::PlayerPosition) return -1;
    // On the squad screen, use its count: the formation may just be changing there.
    const auto* screen = UIManager::instance->GetScreen<SquadScreen>();
    // The screen object may exist without being shown, so it has to be the current one before its
    // count is used.
    bool isThere = screen && UIManager::instance->CurrentScreen() == screen;
    return isThere ? screen->GetOutOfPositionCount() : squad.GetOutOfPositionCount();
}

// A cup that the club already plays in is no longer offered, even while it is open.
bool CanJoin(CompetitionsDatabase::Competition inCup) {
    return IsOpen(inCup) && !Game::instance->leagueManager->IsInCompetition(inCup);
}

void GoTo(Screen inScreen, bool inAddToBackStack) {
    const UIScreen* current = UIManager::instance->CurrentScreen();
    // Compares the class name of the current screen with the enumerator's name, so an enumerator
    // has to be spelled like its screen's class to be recognised. If the screen is already shown,
    // nothing changes, including the back stack.
    if (!current || current->DynamicType().name != NameOf(inScreen))
        UIManager::instance->ChangeScreen(inScreen, inAddToBackStack);
}

void GoTo(CompetitionsDatabase::Competition inCup) {
    UIManager& ui = *UIManager::instance;
    auto* hub = ui.GetScreen<CompetitionScreen>();
    // The hub is already open, so it only needs to scroll. Otherwise the scrolling is handed to
    // ChangeScreen as a callback that receives the screen.
    if (hub && ui.CurrentScreen() == hub) return hub->ScrollToCompetition(inCup);
    ui.ChangeScreen<CompetitionScreen>(
        true, nullptr, [inCup](CompetitionScreen& screen) { screen.ScrollToCompetition(inCup); });
}

}

void UIToDoListDialogBox::OnStart() {
    UIDialogBox::OnStart();
    // The dialog drives the assistant widget by hand: OnStart here, and OnEnter each time the
    // dialog is shown.
    assistant->OnStart();
    // The tips open from the widget's own button; this extra listener only takes the to-do list
    // out of the way.
    GameUtility::AddOnClickListener(assistant->viewButton, [this] { Hide(); });
}

void UIToDoListDialogBox::Show() {
    assistant->OnEnter();
    // Entries are reused between showings, so all are hidden before the loop hands them out again.
    toDoGrid->HideAllEntries();
    for (const auto& task : Databases::Get().toDoTasksDatabase->data)
        toDoGrid->GetOrCreateNextItem<UIToDoListDialogBoxEntry>()->SetupEntry(task);
    UIDialogBox::Show();
}

void UIToDoListDialogBoxEntry::Created() {
    selectButton->onClick.ListenAlways([this] { OnSelectButton(); });
}

void UIToDoListDialogBoxEntry::SetupEntry(const ToDoTasksDatabase::ToDoTaskDatabaseEntry& inEntry) {
    // Has to be set first, since the count, the icon, the colour and the availability below all
    // depend on it.
    mTask = inEntry.taskType;
    GameUtility::SetTextOptional(nameLabel, Localisation::Localise(inEntry.name));
    GameUtility::SetTextOptional(descriptionLabel,
                                 Localisation::Localise(inEntry.description, {.intValue1 = CountOf(mTask)}));
    // The icon is picked by the task's numeric value, so iconContainers must follow the order of
    // the enum.
    GameUtility::SetActive(iconContainers, true, Number(mTask));
    GameUtility::ForEach(backingImage, [&](Image& image) {
        image.SetColour(mTask == Task::SecureAccount ? secureAccountColour : normalColour);
    });
    // Hides an entry whose task isn't open. It still occupies its grid item, as Show makes one for
    // every task in the database.
    GetObject().SetActive(IsTaskAvailable(mTask));
}

bool UIToDoListDialogBoxEntry::IsTaskAvailable(Task inTask) {
    switch (inTask) {
    case Task::SecureAccount:
        // Offered only while linking is possible and no account of any type is linked; one linked
        // account is enough to end the task.
        return UIBackupSaveDialog::CanLink() &&
               !App::instance->playfabAccountManager->IsAnyAccountTypeLinked();
    case Task::SponsorAvailable:
        return Game::instance->sponsorManager->IsMissingShirtSponsor();
    case Task::PlayerUpgrade:
    case Task::PlayerPosition:
        return CountOf(inTask) > 0;
    case Task::StadiumUpgrade: {
        const StadiumManager& stadium = *Game::instance->stadiumManager;
        // While something is being built, the task stays away even if another upgrade is
        // available.
        return stadium.UpgradeAvailable() && !stadium.IsStadiumConstructionOngoing();
    }
    case Task::JoinSuperCup:
        return CanJoin(CompetitionsDatabase::Competition::SuperCup);
    case Task::JoinChampionsCup:
        return CanJoin(CompetitionsDatabase::Competition::ChampionsCup);
    case Task::Count:
        return false;
    }
    return false;
}

bool UIToDoListDialogBoxEntry::IsAnyTaskAvailable() {
    // Uses the same database and the same test as the dialog, so it is true exactly when at least
    // one entry would be shown.
    return std::ranges::any_of(Databases::Get().toDoTasksDatabase->data,
                               [](const auto& task) { return IsTaskAvailable(task.taskType); });
}

void UIToDoListDialogBoxEntry::OnSelectButton() {
    // An entry placed outside the dialog still works; it just has nothing to close.
    if (auto* dialog = GetObject().FindAbove<UIToDoListDialogBox>()) dialog->Hide();
    switch (mTask) {
    case Task::SecureAccount:
        // The settings open behind the backup dialog, which is offered right after the change of
        // screen.
        GoTo(Screen::OptionsScreen, false);
        return UIBackupSaveDialog::Offer(nullptr);
    case Task::SponsorAvailable:
        return GoTo(Screen::SponsorScreen, true);
    case Task::StadiumUpgrade:
        return GoTo(Screen::StadiumUpgradeScreen, false);
    case Task::PlayerUpgrade:
    case Task::PlayerPosition:
        // Both squad tasks end on the same screen, whether it was just opened or was already
        // there.
        GoTo(Screen::SquadScreen, false);
        // A footballer's sheet would hide the line-up.
        if (auto* squad = UIManager::instance->GetScreen<SquadScreen>()) squad->OnBackButton();
        return;
    case Task::JoinSuperCup:
        return GoTo(CompetitionsDatabase::Competition::SuperCup);
    case Task::JoinChampionsCup:
        return GoTo(CompetitionsDatabase::Competition::ChampionsCup);
    // An entry that was never set up still holds Count, and a tap on it leads nowhere.
    case Task::Count:
        break;
    }
}

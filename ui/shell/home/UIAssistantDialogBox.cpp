/*
 * Shows the assistant's tasks and suggestions, as counts on a widget and as entries in a dialog
 * box. Both read the two static lists and ask NotificationsManager which kinds are pending, so
 * they agree on what is open. The widget's button opens the dialog, whose Show fills the entries;
 * an entry's button changes the screen and then hides the dialog.
 */
#include "ui/shell/home/UIAssistantDialogBox.h"

#include "career/Game.h"
#include "ui/framework/GridList.h"
#include "ui/framework/Screens.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UISetters.h"
#include "ui/shell/home/UINotificationWidget.h"

#include <algorithm>

COMPONENT_TYPE(UIAssistantWidget)
COMPONENT_TYPE(UIAssistantNotificationEntry)
COMPONENT_TYPE(UIAssistantDialogBox)

using Notification = NotificationsManager::Notification;

const std::vector<Notification> UIAssistantWidget::taskList;
// A kind added here or to taskList also needs a case in GoToWarningPage, which throws for those it
// doesn't know.
const std::vector<Notification> UIAssistantWidget::suggestionList{Notification::StadiumIncomeToCollect};

namespace {

// HasNotification is false throughout a tutorial, so everything is then shown as done.
bool IsPending(Notification inNotification) {
    return Game::instance->notificationsManager->HasNotification(inNotification);
}

// There are three texts: for none, for one, and for several.
std::string Count(const std::vector<Notification>& inList, int32_t inFirstText) {
    // The three texts have consecutive numbers. From 10001588, one pending entry gives 10001589
    // and five give 10001590, with the real 5 passed as the value to insert.
    auto count = static_cast<int32_t>(std::ranges::count_if(inList, IsPending));
    return Localisation::Localise(inFirstText + std::min(count, 2), {.intValue1 = count});
}

}

void UIAssistantWidget::OnStart() {
    UIBase::OnStart();
    GameUtility::AddOnClickListener(viewButton, [this] { OnViewButton(); });
}

void UIAssistantWidget::OnEnter() {
    UIBase::OnEnter();
    for (size_t i = 0; i < taskList.size(); i++) {
        bool isOpen = IsPending(taskList[i]);
        // Containers belong to tasks by position. Either list may be shorter than the tasks, hence
        // the separate bounds checks.
        if (i < taskTodoContainers.size()) GameUtility::SetActive(taskTodoContainers[i], isOpen);
        if (i < taskDoneContainers.size()) GameUtility::SetActive(taskDoneContainers[i], !isOpen);
    }
    GameUtility::SetTextOptional(taskLabel, Count(taskList, 10001585));
    GameUtility::SetTextOptional(suggestionsLabel, Count(suggestionList, 10001588));
}

void UIAssistantWidget::OnViewButton() {
    if (auto* dialog = UIManager::instance->dialogBoxManager->GetDialog<UIAssistantDialogBox>())
        dialog->Show();
}

void UIAssistantNotificationEntry::Created() {
    GameUtility::AddOnClickListener(viewButton, [this] { OnButtonClick(); });
}

// Entries are reused, so both containers are set each time, and the kind is stored for the click
// that may follow.
void UIAssistantNotificationEntry::Setup(Notification inNotification, bool isToDo) {
    GetObject().SetActive(true);
    mNotification = inNotification;
    GameUtility::SetTextOptional(isToDo ? todoDescriptionText : doneDescriptionText,
                                 UINotificationWidget::GetNotificationLabel(inNotification));
    GameUtility::SetActive(todoContainer, isToDo);
    GameUtility::SetActive(completeContainer, !isToDo);
}

void UIAssistantNotificationEntry::OnButtonClick() {
    // The page is opened first; if that throws, the dialog stays open.
    GoToWarningPage(mNotification);
    if (auto* dialog = GetObject().FindAbove<UIAssistantDialogBox>()) dialog->Hide();
}

void UIAssistantNotificationEntry::GoToWarningPage(Notification inNotification) {
    if (inNotification != Notification::StadiumIncomeToCollect)
        throw std::logic_error("Action not implemented: " + NameOf(inNotification));
    UIManager::instance->ChangeScreen(UIManager::Screen::StadiumUpgradeScreen, true);
}

void UIAssistantDialogBox::Show() {
    UIDialogBox::Show();
    const auto& tasks = UIAssistantWidget::taskList;
    for (size_t i = 0; i < std::min(tasks.size(), taskEntries.size()); i++)
        GameUtility::ForEach(taskEntries[i],
                             [&](auto& entry) { entry.Setup(tasks[i], IsPending(tasks[i])); });

    // A copy is sorted because the shared list is const. Pending tips move to the front and keep
    // their order within each group: with A done and B and C pending, the result is B, C, A.
    std::vector<Notification> tips = UIAssistantWidget::suggestionList;
    std::ranges::stable_partition(tips, IsPending);
    suggestionEntriesGrid->HideAllEntries();
    for (Notification tip : tips)
        suggestionEntriesGrid->GetOrCreateNextItem<UIAssistantNotificationEntry>()->Setup(tip,
                                                                                          IsPending(tip));
}

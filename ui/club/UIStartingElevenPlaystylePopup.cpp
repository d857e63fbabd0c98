/*
 * Lets the user turn the pages of the playing styles and choose one. The view knows which style is
 * shown, while mCurrentPlaystyle is the chosen one; SetupPlaystyle makes both the same, and paging
 * moves only the first. Refresh fits the buttons and labels to the shown page. A choice is only
 * announced through OnSelectPlaystyle, not stored here.
 */
#include "ui/club/UIStartingElevenPlaystylePopup.h"

#include "career/Game.h"
#include "career/NotificationsManager.h"
#include "club/TeamManager.h"
#include "data/NumberFormat.h"
#include "economy/CareerXPManager.h"
#include "match/session/TacticsDatabases.h"
#include "ui/club/UIPlaystyleView.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UIStartingElevenPlaystylePopup)

using namespace GameUtility;

namespace {

constexpr int32_t lockedText = 10001540; // with the experience that is still needed

std::string GetName(const Playstyle& inPlaystyle) { return Localisation::Localise(inPlaystyle.nameID); }

}

void UIStartingElevenPlaystylePopup::Created() {
    AddOnClickListener(closeButtons, [this] { Hide(); });
    activeButton->onClick.ListenAlways([this] { OnConfirmPlaystyle(); });
    view->OnPlaystyle.ListenAlways([this](const Playstyle&) {
        if (mCurrentPlaystyle) Refresh(); // the first page comes before it is set up
    });
}

void UIStartingElevenPlaystylePopup::SetupPlaystyle(int32_t inPlaystyleID) {
    view->Setup(inPlaystyleID);
    mCurrentPlaystyle = &view->GetShown();
    SetTextOptional(topLevelPlaystyleLabel, GetName(*mCurrentPlaystyle));
    Refresh();
}

void UIStartingElevenPlaystylePopup::Refresh() {
    const Playstyle& shown = view->GetShown();
    bool isUnlocked = UIPlaystyleView::IsUnlocked(shown);
    SetActive(lockedContainers, !isUnlocked);
    SetActive(activeButton, isUnlocked);
    const TeamManager& teams = *Game::instance->teamManager;
    SetActive(newContainer, teams.HasNewPlaystyle() && teams.NewPlaystyleID() == shown.id);
    // Compared by address, as both come from the view. The chosen style can't be chosen again.
    activeButton->SetInteractable(&shown != mCurrentPlaystyle);
    if (isUnlocked) return;
    int32_t missing = Game::instance->careerXPManager->GetXPRequiredToNextRewardOfType(
        CareerXPRewardType::Playstyle, shown.id);
    SetTextOptional(lockedXPRequiredLabel,
                    Localisation::Localise(
                        lockedText, {.stringValue1 = GameUtility::ConvertToNumberWithCommas(missing)}));
    // Exactly one of the two is on: with 250 points missing it's the label, with 0 or less the
    // hint that the style waits to be collected.
    SetActive(lockedLabelContainer, missing > 0);
    SetActive(uncollectedContainer, missing <= 0);
}

void UIStartingElevenPlaystylePopup::OnConfirmPlaystyle() {
    mCurrentPlaystyle = &view->GetShown();
    SetTextOptional(topLevelPlaystyleLabel, GetName(*mCurrentPlaystyle));
    OnSelectPlaystyle(mCurrentPlaystyle->id);
    // No page was turned, so Refresh doesn't run and the button is switched off here.
    activeButton->SetInteractable(false);
    view->MarkChosen(mCurrentPlaystyle->id);
}

void UIStartingElevenPlaystylePopup::Show() {
    UISquadScreenPopup::Show();
    const TeamManager& teams = *Game::instance->teamManager;
    if (teams.HasNewPlaystyle()) view->Show(teams.NewPlaystyleID());
    // Also needed without a new style, as the experience may have grown since the last time.
    Refresh();
}

void UIStartingElevenPlaystylePopup::Hide() {
    // This is also called when all pop-ups are closed. Only if this one was open has the user seen the new
    // style.
    bool wasOpen = IsVisible();
    // Must follow the check above, because IsVisible is false once the object is inactive.
    UISquadScreenPopup::Hide();
    if (!wasOpen || !Game::IsActive()) return;
    Game::instance->teamManager->ResetNewPlaystyleNotification();
    Game::instance->notificationsManager->RefreshNotifications(nullptr, nullptr);
}

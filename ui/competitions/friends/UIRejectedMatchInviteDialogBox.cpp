/*
 * Tells the user that a match or an invitation came to nothing. The message is shown at once or,
 * if it waits for home, by a routine that checks each frame until the home screen is idle and free
 * of dialogs. Both ways end in Tell, which hands the parts of the message to the dialog.
 */
#include "ui/competitions/friends/UIRejectedMatchInviteDialogBox.h"

#include "backend/Shown.h"
#include "career/App.h"
#include "ui/club/UITeamData.h"
#include "ui/competitions/UICompetitionsData.h"
#include "ui/competitions/UIMissedResultsDialogBox.h"
#include "ui/framework/Screens.h"
#include "ui/framework/Shown.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UIScreen.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UIRejectedMatchInviteDialogBox)

namespace {

void Tell(const MatchCalledOff& inMatch) {
    // A text number of 0 becomes an empty description, for which Show uses its default texts.
    UIManager::instance->dialogBoxManager->GetDialog<UIRejectedMatchInviteDialogBox>()->Show(
        inMatch.competition, inMatch.opponentID, inMatch.text ? Localisation::Localise(inMatch.text) : "",
        inMatch.titleText, inMatch.result.get());
}

bool IsIdleAtHome() {
    // There may be no UI manager yet, which counts as not idle.
    const UIManager* ui = UIManager::instance.Find();
    const UIScreen* current = ui && ui->IsIdle() ? ui->CurrentScreen() : nullptr;
    return current && current == ui->GetScreen(UIManager::Screen::HomeScreen) &&
           !ui->dialogBoxManager->IsShowingAnyDialog(false);
}

// Takes the message by value, because the routine outlives the call that started it.
Routine TellAtHome(MatchCalledOff inMatch) {
    while (!IsIdleAtHome())
        co_await NextFrame();
    Tell(inMatch);
}

}

SHOWS(MatchCalledOff, inMatch) {
    if (!inMatch.waitsForHome) return Tell(inMatch);
    App::instance->StartRoutine(TellAtHome(inMatch));
}

void UIRejectedMatchInviteDialogBox::Show(CompetitionsDatabase::Competition inCompetition,
                                          const std::string& inOpponentPlayfabID,
                                          const std::string& inDescription, int32_t inTitleText,
                                          const MatchData* inResult) {
    constexpr int32_t notAcceptedText = 10001384, declinedText = 10001186;
    // Without a description, the title passed in is ignored as well.
    titleLabel->SetText(Localisation::Localise(inDescription.empty() ? declinedText : inTitleText));
    descriptionLabel->SetText(inDescription.empty() ? Localisation::Localise(notAcceptedText)
                                                    : inDescription);
    if (competitionsData) competitionsData->Setup(inCompetition);
    if (teamData) teamData->Setup(inOpponentPlayfabID, true);
    GameUtility::SetActive(result, inResult);
    if (result && inResult) result->Setup(*inResult, "");
    Show();
}

#include "ui/competitions/friends/UIRejectedMatchInviteDialogBox.h"

#include "backend/Shown.h"
#include "career/App.h"
#include "ui/club/UITeamData.h"
#include "ui/competitions/UICompetitionsData.h"
#include "ui/framework/Screens.h"
#include "ui/framework/Shown.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UIScreen.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UIRejectedMatchInviteDialogBox)
SHOWS(MatchCalledOff, inMatch) {
    using Dialog = UIRejectedMatchInviteDialogBox;
    if (inMatch.waitsForHome)
        return Dialog::ShowAtHome(inMatch.competition, inMatch.opponentID, inMatch.text, inMatch.titleText);
    UIManager::instance->dialogBoxManager->GetDialog<Dialog>()->Show(
        inMatch.competition, inMatch.opponentID, inMatch.text ? Localisation::Localise(inMatch.text) : "");
}

namespace {

bool IsIdleAtHome() {
    const UIManager* ui = UIManager::instance.Find();
    const UIScreen* current = ui && ui->IsIdle() ? ui->CurrentScreen() : nullptr;
    return current && current == ui->GetScreen(UIManager::Screen::HomeScreen) &&
           !ui->dialogBoxManager->IsShowingAnyDialog(false);
}

Routine TellAtHome(CompetitionsDatabase::Competition inCompetition, std::string inOpponentPlayfabID,
                   int32_t inText, int32_t inTitleText) {
    while (!IsIdleAtHome())
        co_await NextFrame();
    UIManager::instance->dialogBoxManager->GetDialog<UIRejectedMatchInviteDialogBox>()->Show(
        inCompetition, inOpponentPlayfabID, Localisation::Localise(inText), inTitleText);
}

}

void UIRejectedMatchInviteDialogBox::ShowAtHome(CompetitionsDatabase::Competition inCompetition,
                                                const std::string& inOpponentPlayfabID, int32_t inText,
                                                int32_t inTitleText) {
    App::instance->StartRoutine(TellAtHome(inCompetition, inOpponentPlayfabID, inText, inTitleText));
}

void UIRejectedMatchInviteDialogBox::Show(CompetitionsDatabase::Competition inCompetition,
                                          const std::string& inOpponentPlayfabID,
                                          const std::string& inDescription, int32_t inTitleText) {
    constexpr int32_t notAcceptedText = 10001384, declinedText = 10001186;
    titleLabel->SetText(Localisation::Localise(inDescription.empty() ? declinedText : inTitleText));
    descriptionLabel->SetText(inDescription.empty() ? Localisation::Localise(notAcceptedText)
                                                    : inDescription);
    if (competitionsData) competitionsData->Setup(inCompetition);
    if (teamData) teamData->Setup(inOpponentPlayfabID, true);
    Show();
}

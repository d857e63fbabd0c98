/*
 * Lets the user pick a formation during a match and orders it through the squad widget. Show
 * clears the choice and sets up the entries, an entry's toggle passes its id to SelectTactic, and
 * that unlocks the confirm button. OnConfirm hides the widget, places the order and raises OnOrder
 * last, so its listeners run after the order.
 */
#include "ui/match/UIMatchScreenFormationWidget.h"

#include "club/Team.h"
#include "data/Databases.h"
#include "match/session/MatchManager.h"
#include "match/session/TacticsDatabases.h"
#include "ui/club/UITeamTacticData.h"
#include "ui/framework/UISetters.h"
#include "ui/match/CurrentMatch.h"
#include "ui/match/MatchScreen.h"
#include "ui/match/UIMatchScreenSquadWidget.h"

COMPONENT_TYPE(UIMatchScreenFormationEntry)
COMPONENT_TYPE(UIMatchScreenFormationWidget)

namespace {

UIMatchScreenSquadWidget& Squad() { return *UIManager::instance->GetScreen<MatchScreen>()->squadWidget; }

}

void UIMatchScreenFormationEntry::Created() {
    toggle->onChange.ListenAlways([this](bool isOn) {
        GameUtility::SetActive(tacticData->isSelectedContainer, isOn);
        // Switching a toggle off only removes its mark; the widget keeps the id until another one
        // is picked or Show clears it.
        if (isOn && mWidget) mWidget->SelectTactic(mTacticID);
    });
}

void UIMatchScreenFormationEntry::Setup(const Formation& inFormation,
                                        UIMatchScreenFormationWidget& inWidget) {
    mWidget = inWidget;
    mTacticID = inFormation.id;
    tacticData->Setup(inFormation, CurrentMatch::Get().GetPlayerTeam());
    // The mark is cleared by hand because the silent reset below is not meant to run the toggle's
    // listener.
    GameUtility::SetActive(tacticData->isSelectedContainer, false);
    toggle->SetValueSilently(false);
    // The formation that the squad already has cannot be picked.
    toggle->SetInteractable(Squad().GetFormation().id != mTacticID);
}

void UIMatchScreenFormationWidget::Created() {
    confirmButton->onClick.ListenAlways([this] { OnConfirm(); });
    GameUtility::AddOnClickListener(closeButton, [this] { Hide(); });
}

void UIMatchScreenFormationWidget::Show() {
    GetObject().SetActive(true);
    mSelectedTacticID = -1;
    confirmButton->SetInteractable(false);
    const std::vector<Formation>& formations = Databases::Get().formationsDatabase->formations;
    for (size_t i = 0; i < formationEntry.size(); i++) {
        formationEntry[i]->GetObject().SetActive(i < formations.size());
        if (i < formations.size()) formationEntry[i]->Setup(formations[i], *this);
    }
}

void UIMatchScreenFormationWidget::Hide() { GetObject().SetActive(false); }

void UIMatchScreenFormationWidget::SelectTactic(int32_t inTacticId) {
    mSelectedTacticID = inTacticId;
    confirmButton->SetInteractable(true);
}

void UIMatchScreenFormationWidget::OnConfirm() {
    if (mSelectedTacticID < 0) return;
    Hide();
    // The id is read and cleared in one step: if 4 was picked, 4 is ordered and -1 remains, so
    // another confirm without a new pick returns above.
    Squad().OrderFormation(std::exchange(mSelectedTacticID, -1));
    OnOrder();
}

/*
 * Offers the formations of the database on cards and reports the chosen one through OnFormation.
 * Setup marks the current formation by its id, whereas the event carries an index into the
 * database, so the two numbers must not be mixed up.
 */
#include "ui/match/UIMatchScreenFormationPanel.h"

#include "data/Databases.h"
#include "match/session/TacticsDatabases.h"
#include "ui/club/UITeamTacticData.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UIMatchScreenFormationPanel)

void UIMatchScreenFormationPanel::Created() {
    GameUtility::AddOnClickListener(closeButton, [this] { OnCloseButton(); });
    for (size_t i = 0; i < formationButtons.size(); i++)
        formationButtons[i]->onClick.ListenAlways([this, i] {
            // The panel closes before the event goes out, so a listener that opens it again is not
            // overruled.
            OnCloseButton();
            OnFormation(static_cast<int32_t>(i));
        });
}

void UIMatchScreenFormationPanel::Setup(int32_t inSelectedFormation, const Team& inTeam) {
    GetObject().SetActive(true);
    const std::vector<Formation>& formations = Databases::Get().formationsDatabase->formations;
    for (size_t i = 0; i < formationsData.size(); i++) {
        // With 8 cards and 6 formations, cards 6 and 7 are hidden. Formations beyond the last card
        // are not shown.
        formationsData[i]->GetObject().SetActive(i < formations.size());
        if (i >= formations.size()) continue;
        formationsData[i]->Setup(formations[i], inTeam);
        GameUtility::SetActive(formationsData[i]->isSelectedContainer,
                               formations[i].id == inSelectedFormation);
    }
}

void UIMatchScreenFormationPanel::OnCloseButton() { GetObject().SetActive(false); }

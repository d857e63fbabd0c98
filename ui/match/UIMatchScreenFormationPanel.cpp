#include "ui/match/UIMatchScreenFormationPanel.h"

#include "app/UISetters.h"
#include "data/Databases.h"
#include "match/session/TacticsDatabases.h"
#include "ui/club/UIFootballersPitchPositionsWidget.h"

COMPONENT_TYPE(UIMatchScreenFormationEntry)
COMPONENT_TYPE(UIMatchScreenFormationPanel)

void UIMatchScreenFormationEntry::Setup(const Formation& inFormation, bool inIsSelected, bool inIsInMatch) {
    GetObject().SetActive(true);
    nameLabel->SetText(inFormation.name);
    GameUtility::SetActive(isSelectedContainer, inIsSelected);
    GameUtility::SetActive(isSelectedInMatchContainer, inIsInMatch);
    pitchPositionsWidget->Setup(dots, true, inFormation);
}

void UIMatchScreenFormationPanel::Created() {
    GameUtility::AddOnClickListener(closeButton, [this] { OnCloseButton(); });
    for (size_t i = 0; i < formationsData.size(); i++)
        formationsData[i]->button->onClick.ListenAlways([this, i] {
            OnCloseButton();
            OnFormation(static_cast<int32_t>(i));
        });
}

void UIMatchScreenFormationPanel::Setup(int32_t inSelectedFormation, int32_t inMatchFormation) {
    GetObject().SetActive(true);
    const std::vector<Formation>& formations = Databases::Get().formationsDatabase->formations;
    for (size_t i = 0; i < formationsData.size(); i++) {
        if (i >= formations.size()) {
            formationsData[i]->GetObject().SetActive(false);
            continue;
        }
        int32_t id = formations[i].id;
        formationsData[i]->Setup(formations[i], id == inSelectedFormation, id == inMatchFormation);
    }
}

void UIMatchScreenFormationPanel::OnCloseButton() { GetObject().SetActive(false); }

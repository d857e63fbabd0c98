#pragma once

#include "club/SquadManager.h"
#include "ui/club/UISquadScreenPopup.h"

class UIPlayerDialogBox : public UISquadScreenPopup {
public:
    COMPONENT(UIPlayerDialogBox, UISquadScreenPopup)

    Event<> OnClose, OnUpgrade, OnRecoverFitness, OnRecoverInjury, OnTrainingButton, OnReleaseButton, OnExtendContract,
        OnSelectCaptain;
    void OnStart() {}
    void Show(const SquadManager::FootballerPtr&, const Formation&) {}
    void Refresh() {}
};

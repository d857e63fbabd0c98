#pragma once

#include "club/SquadManager.h"
#include "ui/club/UISquadScreenPopup.h"

class Button;
class Label;
class UIPlayerData;

// Asks whether a footballer is to be released, and says what the club gets for him.
class UIFootballerReleaseDialog : public UISquadScreenPopup {
public:
    COMPONENT(UIFootballerReleaseDialog, UISquadScreenPopup, confirmButton, cancelButton, releaseExp,
              trainingLost, footballerData)
    Required<Button> confirmButton;
    std::vector<Ref<Button>> cancelButton;
    Required<Label> releaseExp;
    Ref<Object> trainingLost; // his training ends with him
    Required<UIPlayerData> footballerData;

    void Setup(const SquadManager::FootballerPtr& inFootballer);
    Event<> OnConfirm;

    // "+500" with its icon, one behind the other.
    static std::string GetReward(const Footballer& inFootballer);

protected:
    void Created() override;
};

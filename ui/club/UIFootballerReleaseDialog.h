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
    Ref<Object> trainingLost; // warns that his training is lost
    Required<UIPlayerData> footballerData;

    void Setup(const SquadManager::FootballerPtr& inFootballer);
    Event<> OnConfirm;

    // All rewards in one line, such as "+500", each with its icon.
    static std::string GetReward(const Footballer& inFootballer);

protected:
    void Created() override;
};

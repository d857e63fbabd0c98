#pragma once

#include "platform/base/Event.h"
#include "ui/club/UISquadScreenPopup.h"

#include <vector>

class Button;
class Label;
class UIPlaystyleView;
struct Playstyle;

// The playing styles to choose from, a page for each. The choice is stored when the squad screen is left.
class UIStartingElevenPlaystylePopup : public UISquadScreenPopup {
public:
    COMPONENT(UIStartingElevenPlaystylePopup, UISquadScreenPopup, view, activeButton, lockedXPRequiredLabel,
              lockedLabelContainer, uncollectedContainer, lockedContainers, newContainer, closeButtons,
              topLevelPlaystyleLabel)

    Required<UIPlaystyleView> view;
    Required<Button> activeButton; // takes the one that is shown
    Ref<Label> lockedXPRequiredLabel;
    Ref<Object> lockedLabelContainer;
    Ref<Object> uncollectedContainer; // earned, but not taken yet
    std::vector<Ref<Object>> lockedContainers;
    Ref<Object> newContainer; // just unlocked
    std::vector<Ref<Button>> closeButtons;
    Ref<Label> topLevelPlaystyleLabel; // the chosen style, on the screen behind the pop-up

    void SetupPlaystyle(int32_t inPlaystyleID);
    void Show() override; // opens on a newly unlocked style, if there is one
    void Hide() override;
    Event<int32_t> OnSelectPlaystyle;

protected:
    void Created() override;

private:
    void OnConfirmPlaystyle();
    void Refresh();

    const Playstyle* mCurrentPlaystyle = nullptr; // the chosen one
};

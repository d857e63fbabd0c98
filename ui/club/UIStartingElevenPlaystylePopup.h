#pragma once

#include "platform/base/Event.h"
#include "ui/club/UISquadScreenPopup.h"

#include <vector>

class Button;
class Label;
class PageCarousel;
struct Playstyle;

// The playing styles to choose from, a page for each. The choice is stored when the squad screen is left.
class UIStartingElevenPlaystylePopup : public UISquadScreenPopup {
public:
    COMPONENT(UIStartingElevenPlaystylePopup, UISquadScreenPopup, playstyleScroll, activeButton,
              currentPlaystyleLabel, currentPlaystyleDescription, currentShortDescription,
              currentIdealForLabel, cardChanceContainers, injuryChanceContainers, lockedXPRequiredLabel,
              lockedLabelContainer, lockedContainers, playStyleContainers, playStyleCarouselDotEnabled,
              playStyleCarouselDotLocked, newContainer, closeButtons, topLevelPlaystyleLabel)

    Required<PageCarousel> playstyleScroll;
    Required<Button> activeButton; // takes the one that is shown
    std::vector<Ref<Label>> currentPlaystyleLabel;
    Ref<Label> currentPlaystyleDescription;
    std::vector<Ref<Label>> currentShortDescription; // a line each
    Ref<Label> currentIdealForLabel;
    std::vector<Ref<Object>> cardChanceContainers, injuryChanceContainers; // by level, from 1
    Ref<Label> lockedXPRequiredLabel;
    Ref<Object> lockedLabelContainer;
    std::vector<Ref<Object>> lockedContainers;
    std::vector<Ref<Object>> playStyleContainers; // by style, as the next two
    std::vector<Ref<Object>> playStyleCarouselDotEnabled, playStyleCarouselDotLocked;
    Ref<Object> newContainer; // just unlocked
    std::vector<Ref<Button>> closeButtons;
    Ref<Label> topLevelPlaystyleLabel; // on the screen: the chosen one

    void SetupPlaystyle(int32_t inPlaystyleID);
    void Hide() override;
    Event<int32_t> OnSelectPlaystyle;

protected:
    void Created() override;

private:
    void OnSelectionPageChanged(int32_t inPage);
    void OnConfirmPlaystyle();
    void Refresh();
    void RefreshSelectedDots();

    std::vector<const Playstyle*> mPlaystyles;    // by id
    int32_t mPlaystyleIndex = 0;                  // the one that is shown
    const Playstyle* mCurrentPlaystyle = nullptr; // the chosen one
};

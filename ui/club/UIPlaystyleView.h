#pragma once

#include "platform/base/Event.h"
#include "platform/scene/Component.h"

#include <vector>

class Button;
class Label;
class PageCarousel;
class UITeamTacticsStatsWidget;
struct Playstyle;

// The playing styles, a page for each, with what they are good for.
class UIPlaystyleView : public Component {
public:
    COMPONENT(UIPlaystyleView, Component, playstyleScroll, currentPlaystyleLabel, currentPlaystyleDescription,
              currentShortDescription, currentIdealForLabel, cardChanceContainers, injuryChanceContainers,
              playStyleContainers, playStyleCarouselDotEnabled, playStyleCarouselDotLocked,
              playStyleCarouselDotShown, previousButton, nextButton, statsWidget)

    Required<PageCarousel> playstyleScroll;
    std::vector<Ref<Label>> currentPlaystyleLabel;
    Ref<Label> currentPlaystyleDescription;
    std::vector<Ref<Label>> currentShortDescription; // a line each
    Ref<Label> currentIdealForLabel;
    std::vector<Ref<Object>> cardChanceContainers, injuryChanceContainers; // by level, from 1
    std::vector<Ref<Object>> playStyleContainers;                          // by style, as the next two
    std::vector<Ref<Object>> playStyleCarouselDotEnabled, playStyleCarouselDotLocked;
    std::vector<Ref<Object>> playStyleCarouselDotShown; // around the dot of the shown page
    Ref<Button> previousButton, nextButton;
    Ref<UITeamTacticsStatsWidget> statsWidget; // of the chosen style, and what the shown one would change

    void Setup(int32_t inPlaystyleID);      // marks it as the chosen style, and shows its page
    void Show(int32_t inPlaystyleID);       // shows its page, without raising OnPlaystyle
    void MarkChosen(int32_t inPlaystyleID); // lights its dot
    const Playstyle& GetShown() const;
    static bool IsUnlocked(const Playstyle& inPlaystyle); // for the user's club

    Event<const Playstyle&> OnPlaystyle; // the user has turned to another page

protected:
    void Created() override;
    void Step() override;

private:
    void Refresh();
    void ShowStats();
    int32_t FindPage(int32_t inPlaystyleID) const;

    std::vector<const Playstyle*> mPlaystyles; // by id
    int32_t mChosenIndex = 0;
    int32_t mPlaystyleIndex = 0; // the one that is shown
};

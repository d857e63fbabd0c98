#pragma once

#include "competitions/CompetitionsDatabase.h"
#include "platform/base/Event.h"
#include "ui/framework/UIScreen.h"

class Label;
class PageCarousel;
class Toggle;
class UILeagueWidgetBase;

// The hub of the cups: a card for each, side by side, and above them a tab for each card, which tells where a
// match can be played now or a prize waits.
class CompetitionScreen : public UIScreen {
public:
    using Competition = CompetitionsDatabase::Competition;

    COMPONENT(CompetitionScreen, UIScreen, leagueWidgets, pageToggles, togglePlayNow, toggleClaimNow,
              scrollRect, currentOwnTickets)
    std::vector<Ref<UILeagueWidgetBase>> leagueWidgets;
    // One for each card
    std::vector<Ref<Toggle>> pageToggles;
    std::vector<Ref<Object>> togglePlayNow, toggleClaimNow;
    Required<PageCarousel> scrollRect;
    Ref<Label> currentOwnTickets; // for the super league cup

    void OnStart() override;
    void OnEnter() override;
    void OnUpdate() override;

    void OnCountdownEnd(); // called when a card's countdown ends
    void Setup();
    void Refresh(); // asks the backend, if a match's time is over
    void ShowMissedResults();
    void UpdateTogglesTopBar();
    void ChangePage(int32_t inPage);
    void ScrollToCompetition(Competition inCompetition);
    // Enters the competition for a user who followed an offer to join it.
    void AutoEnterCompetition(Competition inCompetition);

private:
    void RemoveClosedCups();
    void OnPageChanged(int32_t inPage);
    int32_t FindPage(Competition inCompetition) const; // -1: it has no card

    bool mTriggeredRefresh = false; // a refresh is running, or the cards don't show its result yet
    Subscription mOnScreenChanged;
};

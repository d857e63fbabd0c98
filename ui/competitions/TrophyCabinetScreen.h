#pragma once

#include "competitions/CompetitionsDatabase.h"
#include "ui/framework/UIScreen.h"

class Button;
class Label;
class ScrollView;
class Toggle;
class TrophyController;
class UICompetitionsData;
class UITrophyEntry;

// What the user's club has won: one trophy large, all others on tiles below it.
class TrophyCabinetScreen : public UIScreen {
public:
    using Competition = CompetitionsDatabase::Competition;

    COMPONENT(TrophyCabinetScreen, UIScreen, trophyController, competitionsData, winLabel, trophies,
              leagueTogglesContainer, leagueScroll, leagueToggles, lockedContainers, wonContainers,
              viewNowButton, viewNowButtonContainer, headingContainer)
    Required<TrophyController> trophyController; // the large one
    Required<UICompetitionsData> competitionsData;
    Required<Label> winLabel;
    std::vector<Ref<UITrophyEntry>> trophies;
    // The leagues of a career, the lowest first; each has a UITrophyEntry.
    Ref<Object> leagueTogglesContainer;
    Required<ScrollView> leagueScroll;
    std::vector<Ref<Toggle>> leagueToggles;
    Ref<Object> headingContainer;                             // hidden while the tabs are shown
    std::vector<Ref<Object>> lockedContainers, wonContainers; // whether it was ever won
    Required<Button> viewNowButton;
    Ref<Object> viewNowButtonContainer; // for cups that can be entered

    void OnStart() override;
    void OnEnter() override;
    void OnExit() override;
    void SetupLeague(Competition inCompetition, bool isTopLeague, int32_t inWins);

private:
    void RefreshToggles();
    void ScrollTo(const Toggle& inTab) const;
    void ShowLeague(int32_t inLeagueID);
    void ShowWins(int32_t inWins);
    void OnViewButton() const;

    Competition mScrollTarget = Competition::Cup;
};

#pragma once
// The strip above a match: both clubs, the clock with stoppage time, the competition, and how far a highlight
// is.

#include "match/base/Fix.h"
#include "ui/match/MatchScreen.h"

class Animator;
class Image;
class Label;
class SimulatedMatch;
class UICompetitionsData;
class UIMatchScreenTeamHeader;
class UITeamData;

class UIMatchScreenTopBarWidget : public UIBase {
public:
    COMPONENT(UIMatchScreenTopBarWidget, UIBase, teamHeaders, timerLabel, injuryTimeContainer,
              injuryTimeLabel, injuryTimeAmount, highlightContainer, highlightTimerFill, leagueHeader,
              playoffHeader, anyCupHeader, competitionsData, animator, compactTeamData, subsWarmingUpLabel,
              subsWarmingUpContainer)

    std::vector<Ref<UIMatchScreenTeamHeader>> teamHeaders; // home first, like all pairs here
    std::vector<Ref<Label>> timerLabel;
    std::vector<Ref<Object>> injuryTimeContainer;
    std::vector<Ref<Label>> injuryTimeLabel, injuryTimeAmount; // played, and given
    Ref<Object> highlightContainer;
    Ref<Image> highlightTimerFill;
    Ref<Object> leagueHeader, anyCupHeader;
    std::vector<Ref<Object>> playoffHeader;
    Ref<UICompetitionsData> competitionsData;
    Required<Animator> animator;
    std::vector<Ref<UITeamData>> compactTeamData; // home and away, while changes are made
    std::vector<Ref<Label>> subsWarmingUpLabel;
    std::vector<Ref<Object>> subsWarmingUpContainer;

    void OnEnter() override;
    void OnUpdate() override;

    // For a replay, too: its clock may run backwards.
    void OnEnter(const std::array<std::shared_ptr<Team>, 2>& inTeams);
    struct Highlight {
        bool isActive = false;
        float completion01 = 0;
    };
    void OnUpdate(const SimulatedMatch& inMatch, Fix inCurrentTime, Highlight inHighlight);

    void OnExitHalftime();
    void OnPanelChange(MatchScreen::Panel inPanel);
    void SetCompact(bool inIsCompact);

    UIMatchScreenTeamHeader& GetHomeTeam() const;
    UIMatchScreenTeamHeader& GetAwayTeam() const;

private:
    void ShowCompetition();
    void UpdateSubsWarmingUp();
    void UpdateHeaders(const SimulatedMatch& inMatch, Fix inCurrentTime);
    void ShowInjuryTime(const SimulatedMatch& inMatch, Fix inCurrentTime);
    void SetTimerText(float inMinute);

    float mCurrentTime = -1; // the minute on the clock
    bool mIsFrontend = false;
    std::array<int, 2> mSubsWarmingUp{-1, -1};
};

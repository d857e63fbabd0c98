#pragma once

#include "match/session/MatchHistoryEntry.h"
#include "platform/scene/Component.h"

class GridList;
class Image;
class Label;
class UIKitMakerWidget;
class UITeamData;

// The goals of a footballer, or his red card, below the name of his club: "Ilves 58', 81'".
class UIMatchResultScorerEntry : public Component {
public:
    COMPONENT(UIMatchResultScorerEntry, Component, eventIcon, playerNameLabel, timeStampLabel)

    Required<Image> eventIcon;
    Required<Label> playerNameLabel;
    Required<Label> timeStampLabel;

    struct Events {
        int team = 0; // the footballer's: 0 is the home team
        int32_t footballerID = 0;
        std::string picture;
        std::string times;
    };
    void Setup(const Events& inEvents);
};

// How a match ended: both clubs, the score and who scored.
class UIMatchResultWidget : public Component {
public:
    COMPONENT(UIMatchResultWidget, Component, scoreLabels, uiTeamData, teamGoalScorers, penaltiesResultLabel,
              possessionFills, qualityFills, playerKit, opponentKit)

    // The home team comes first.
    std::vector<Ref<Label>> scoreLabels;
    std::vector<Ref<UITeamData>> uiTeamData;
    std::vector<Ref<GridList>> teamGoalScorers;
    Ref<Label> penaltiesResultLabel; // hidden without a shoot-out; also says that a club gave up
    std::vector<Ref<Image>> possessionFills, qualityFills; // each club's share of possession, and its quality
    Ref<UIKitMakerWidget> playerKit, opponentKit;          // the home team's and the away team's

    void Setup(const MatchHistoryEntry& inMatch);

private:
    void ShowComparison(const MatchHistoryEntry& inMatch);
    void ShowEvents(int inSide, const MatchHistoryEntry& inMatch); // its goals, then its red cards
};

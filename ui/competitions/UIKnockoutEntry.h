#pragma once

#include "competitions/KnockoutData.h"
#include "platform/ui/Rectangle.h"

class Image;
class Label;
class OpacityGroup;
class UITeamData;

// A match of a knockout: both clubs one above the other, with their goals. Who is not known yet is told by
// the group that he will come from.
class UIKnockoutEntry : public Component {
public:
    COMPONENT(UIKnockoutEntry, Component, teamData, clubBackings, scores, emptyNameLabels,
              homeUnkownContainers, awayUnkownContainers, penaltiesResultLabel, restStyle, playerStyle,
              lossStyle, lineIn, lineOut, lineAcross, linesBefore, linesAfter)

    // The home team's, then the away team's
    std::vector<Ref<UITeamData>> teamData;
    std::vector<Ref<Image>> clubBackings;
    std::vector<Ref<Label>> scores, emptyNameLabels;
    std::vector<Ref<Object>> homeUnkownContainers, awayUnkownContainers;
    Ref<Label> penaltiesResultLabel;
    // Of the backings; the user's club has its own also when out
    std::string restStyle, playerStyle, lossStyle;
    // To the matches of the rounds before and after
    Ref<Rectangle> lineIn, lineOut, lineAcross;
    std::vector<Ref<OpacityGroup>> linesBefore, linesAfter;

    void Setup(const MatchData& inMatch, const KnockoutData& inData);
    // How far the line across has to go, up or down, to meet that of the match beside it; 0: there is none.
    void SetLines(bool inHasRoundBefore, float inWayToNext);
    // By how many columns it stands from the left edge: lines to a round that leaves the view go with it.
    void FadeLines(float inColumn);

private:
    void ShowUnknown(const MatchData& inMatch, const KnockoutData& inData);
    void ShowResult(const MatchData& inMatch);

    std::shared_ptr<void> mPenalties; // while the clubs' names are on their way
};

// Who has won it all, at the end of the knockout.
class UIKnockoutChampionEntry : public Component {
public:
    COMPONENT(UIKnockoutChampionEntry, Component, teamData, emptyContainer, dataContainer)
    Required<UITeamData> teamData;
    Ref<Object> emptyContainer;             // until the final has been played
    std::vector<Ref<Object>> dataContainer; // after it

    void Setup(const MatchData& inFinal);
};

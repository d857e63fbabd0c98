#pragma once

#include "competitions/KnockoutData.h"
#include "platform/ui/Rectangle.h"

class Image;
class Label;
class OpacityGroup;
class UITeamData;

// A match of a knockout: both clubs one above the other, with their goals. In place of a club that isn't
// known yet it shows the group that the club will come from.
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
    // Styles of the backings. The user's club keeps its own even after a defeat.
    std::string restStyle, playerStyle, lossStyle;
    // To the matches of the rounds before and after
    Ref<Rectangle> lineIn, lineOut, lineAcross;
    std::vector<Ref<OpacityGroup>> linesBefore, linesAfter;

    void Setup(const MatchData& inMatch, const KnockoutData& inData);
    // `inWayToNext`: how far the vertical line goes, up or down, to meet that of the neighbouring match; 0:
    // no line.
    void SetLines(bool inHasRoundBefore, float inWayToNext);
    // `inColumn`: the distance from the left edge, in columns. Lines to a round that leaves the view fade out
    // with it.
    void FadeLines(float inColumn);

private:
    void ShowUnknown(const MatchData& inMatch, const KnockoutData& inData);
    void ShowResult(const MatchData& inMatch);

    std::shared_ptr<void> mPenalties; // kept while the clubs' names are being fetched
};

// The winner, at the end of the knockout.
class UIKnockoutChampionEntry : public Component {
public:
    COMPONENT(UIKnockoutChampionEntry, Component, teamData, emptyContainer, dataContainer)
    Required<UITeamData> teamData;
    Ref<Object> emptyContainer;             // shown until the final has been played
    std::vector<Ref<Object>> dataContainer; // shown after it

    void Setup(const MatchData& inFinal);
};

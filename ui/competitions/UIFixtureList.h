#pragma once

#include "competitions/LeagueData.h"
#include "platform/scene/Component.h"

class GridList;
class Image;
class Label;
class Rectangle;
class UIHomeScreenMatchHistoryEntry;
class UITeamData;

// A match as the user's club sees it: where and against whom, and once it is played how it went.
class UIOwnFixtureEntry : public Component {
public:
    COMPONENT(UIOwnFixtureEntry, Component, nextStyle, roundLabel, venueLabel, opponent, placeLabel,
              placeBacking, resultContainer, scoreLabel, matchResult)

    std::string nextStyle;                  // of the row of the next match
    Required<Label> roundLabel, venueLabel; // "4", "H"
    Required<UITeamData> opponent;
    Required<Label> placeLabel;   // the opponent's in the table, until the match is played
    Required<Image> placeBacking; // in the colour of its zone
    Required<Object> resultContainer;
    Required<Label> scoreLabel; // the user's own goals first
    Required<UIHomeScreenMatchHistoryEntry> matchResult;

    void Setup(const MatchData& inMatch, const std::vector<LeagueStandingsEntry>& inStandings, bool inIsNext);

private:
    std::string mRowStyle; // of all others
};

// The matches of the user's club in its career league, in their order.
class UIFixtureList : public Component {
public:
    COMPONENT(UIFixtureList, Component, entries, shownCount)

    Required<GridList> entries; // of UIOwnFixtureEntry
    int32_t shownCount = 0;     // shows this many matches: the next ones, or the last of the season; 0: all

    void Setup();
    bool IsEmpty() const;
    const Rectangle* FindLastPlayed() const; // its row; null before the first match

private:
    int32_t mPlayedCount = 0; // of those in the list
};

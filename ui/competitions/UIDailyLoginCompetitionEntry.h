#pragma once

#include "competitions/CompetitionsDatabase.h"
#include "platform/scene/Object.h"

class Label;
class UICompetitionsData;

// A competition in which the user has something to do today. Otherwise it isn't seen.
class UIDailyLoginCompetitionEntry : public Component {
public:
    using Competition = CompetitionsDatabase::Competition;

    COMPONENT(UIDailyLoginCompetitionEntry, Component, entryCompetition, competitionsData, availableContainer,
              resultsContainer, roundLabel)
    Competition entryCompetition = Competition::Cup;
    Required<UICompetitionsData> competitionsData;
    Required<Object> availableContainer, resultsContainer; // a match, or how one has ended
    Required<Label> roundLabel;

    void Setup();

private:
    void SetupLeague();
    void SetupCup();
    void Show(bool inHasMatch, bool inHasResults, const std::string& inRound);
};

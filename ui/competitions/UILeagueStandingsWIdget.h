#pragma once

#include "competitions/LeagueData.h"
#include "competitions/LeaguesDatabase.h"
#include "platform/ui/Rectangle.h"

#include <functional>

class Button;
class GridList;
class Image;
class Label;
class UICompetitionsData;
class UILeagueData;

// The table of a career league, with lines between promotion, the middle and relegation. After a league match
// the user's row slides from its old place to the new one. For leagues that the user doesn't play in it only
// shows the header.
class UILeagueStandingsWIdget : public Component {
public:
    using LeagueEntry = LeaguesDatabase::LeagueDatabaseEntry;
    using Action = std::function<void()>;

    COMPONENT(UILeagueStandingsWIdget, Component, teamEntriesList, dividerList, superLeagueCupQualiDivider,
              leagueData, competitionData, gamesPlayedLabel, autoPromotionContainer, playOffContainer,
              relegationContainer, activeLeagueContainers, inactiveLeagueContainers,
              reachedStarLeagueContainers, prizesButton, menuButton, seasonResetContainer,
              seasonResetTimeLabel, unlocksContainer, unlockedLabel, unlockedPackImages,
              championPromotionTutorialContainer, leaguePromotionTutorialContainer,
              leaguePlayoffTutorialContainer, superLeagueTutorialContainer, superLeagueCupTutorialContainer,
              starLeagueTutorialContainer, animationDuration, animationDelay)

    Required<GridList> teamEntriesList; // of UILeagueTeamEntry, in one column with the lines
    Required<GridList> dividerList;
    Ref<Object> superLeagueCupQualiDivider; // in the same column, below those who may enter that cup
    Ref<UILeagueData> leagueData;
    Ref<UICompetitionsData> competitionData;
    Ref<Label> gamesPlayedLabel;
    Ref<Object> autoPromotionContainer, playOffContainer, relegationContainer; // where the league has them
    // Shown for the user's league, for one that they haven't reached yet, and for one that they have.
    std::vector<Ref<Object>> activeLeagueContainers, inactiveLeagueContainers, reachedStarLeagueContainers;
    std::vector<Ref<Button>> prizesButton, menuButton;
    Ref<Object> seasonResetContainer; // in a star league, which ends with the month
    Ref<Label> seasonResetTimeLabel;
    // The packs that rise by a tier with this league. Hidden for the user's own league.
    Ref<Object> unlocksContainer;
    Ref<Label> unlockedLabel;
    std::vector<Ref<Image>> unlockedPackImages;
    // What a place in the table leads to, each where the league has it.
    Ref<Object> championPromotionTutorialContainer, leaguePromotionTutorialContainer,
        leaguePlayoffTutorialContainer, superLeagueTutorialContainer, superLeagueCupTutorialContainer,
        starLeagueTutorialContainer;
    float animationDuration = 2; // seconds, as the next
    float animationDelay = 1;

    // The user's own league. The action is called once the table stands still.
    void Setup(Action inOnCompleteAnimation = nullptr);
    void Setup(const LeagueEntry& inLeague, Action inOnCompleteAnimation, bool isActiveLeague);

    Rectangle* GetPlayerRow() const; // to scroll to; null without a table

protected:
    void Created() override;

private:
    struct Row {
        Ref<Rectangle> rectangle;
        int32_t startPlace = 0;
    };

    void SetupUnlocks(bool isActiveLeague);
    void ShowPlayed(const LeagueData& inSeason);
    void ClearTable();
    void ShowTable(const LeagueData& inSeason, const LeagueEntry& inLeague, bool inStartOnPrevious);
    void AddLine(Object& ioLine);
    int32_t GetPlaceBefore(const LeagueData& inSeason) const; // before the latest round
    Routine AnimateResults(Action inOnCompleteAnimation);

    int32_t mLeagueID = -1;
    std::vector<Row> mRows; // by place
    int32_t mPlayerPlace = -1;
};

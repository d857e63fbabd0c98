#pragma once

#include "competitions/LeaguesDatabase.h"
#include "platform/scene/Component.h"

class GradientEffect;
class Graphic;
class Image;
class Label;
struct CompetitionDataBase;

// A competition in its own look: name, icon, trophy, colours and current round. A scene holds as much of it
// as it wants to show.
class UICompetitionsData : public Component {
public:
    using Competition = CompetitionsDatabase::Competition;
    using CompetitionEntry = CompetitionsDatabase::CompetitionDatabaseEntry;
    using LeagueEntry = LeaguesDatabase::LeagueDatabaseEntry;

    COMPONENT(UICompetitionsData, Component, nameLabels, currentRoundLabels, tierLabel, icons, largeIcons,
              trophyIcons, leagueTierBackings, forLightColor, forRegularColor, forDarkColor, gradientsToColor,
              playoffContainersToEnable, enableForCompetitionsOnly, regularLeagueContainers,
              endLeagueContainer, enableIfItsCurrentLeague, enableIfItsHighestStarLeague,
              enableIfItsFriendCompetition)
    // For a career league the owner of this view has to write the round.
    std::vector<Ref<Label>> nameLabels, currentRoundLabels;
    Ref<Label> tierLabel; // counts from the top
    std::vector<Ref<Image>> icons, largeIcons, trophyIcons, leagueTierBackings;
    std::vector<Ref<Graphic>> forLightColor, forRegularColor, forDarkColor; // surfaces and texts
    std::vector<Ref<GradientEffect>> gradientsToColor;
    // Shown for some of them only
    std::vector<Ref<Object>> playoffContainersToEnable, enableForCompetitionsOnly, regularLeagueContainers,
        endLeagueContainer, enableIfItsCurrentLeague, enableIfItsHighestStarLeague,
        enableIfItsFriendCompetition;

    void Setup(Competition inCompetition); // for leagues the user's, for friends the current tournament
    void Setup(const CompetitionDataBase& inCup); // that one, where there are several
    void Setup(const LeagueEntry& inLeague);
    void Setup(const CompetitionEntry& inEntry);
    void SetupForMatch(); // the competition of the current or next match

private:
    void Show(const CompetitionEntry& inEntry, const LeagueEntry* inLeague, const CompetitionDataBase* inCup);
    void ShowLeague(const LeagueEntry& inLeague);
    void ShowColours(int32_t inID);
    void ShowRound(const CompetitionDataBase& inCup);
    void ShowEvent();
};

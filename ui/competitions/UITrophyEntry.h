#pragma once

#include "competitions/CompetitionsDatabase.h"
#include "platform/scene/Component.h"

class Button;
class Label;
class Team;
class Toggle;
class UICompetitionsData;

// How often a club has won a competition, on a tile that opens the trophy cabinet there. Bots have made-up
// trophies, the same on every visit.
class UITrophyEntry : public Component {
public:
    using Competition = CompetitionsDatabase::Competition;

    COMPONENT(UITrophyEntry, Component, competition, isTopLeague, leagueName, winCount, button, toggle,
              competitionsData, noWinsContainer, winsContainer)
    Competition competition = Competition::Cup;
    bool isTopLeague = false; // for career leagues. True: only the highest; false: all below it
    Ref<Label> leagueName, winCount;
    Ref<Button> button;
    Ref<Toggle> toggle; // in the cabinet, in place of a button
    Required<UICompetitionsData> competitionsData;
    Ref<Object> noWinsContainer, winsContainer;

    void Setup(Team& ioTeam);
    void SetupLeagueTierTrophy(int32_t inLeagueID, Team& ioTeam);
    int32_t GetWins() const { return mWins; }

protected:
    void Created() override;

private:
    void Show(const std::string& inName, int32_t inWins);
    void OnButtonClick() const;

    int32_t mWins = 0;
};

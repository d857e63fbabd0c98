#pragma once
// Who plays in the running match, and how: both line-ups, and one team in detail.

#include "ui/framework/UIBase.h"
#include "ui/match/UIMatchScreenPopoutPanel.h"

#include <vector>

class Image;
class Label;
class Team;
class UIPlayerData;
class UITacticsStatsBarsEntry;
class UITeamStatEntry;
class UITeamData;
struct PlayerData;

class UIMatchScreenTeamListEntry : public Component {
public:
    COMPONENT(UIMatchScreenTeamListEntry, Component, playerData, yellowCardContainer, redCardContainer,
              goalContainer)
    Required<UIPlayerData> playerData;
    Ref<Object> yellowCardContainer, redCardContainer, goalContainer;

    void Setup(const Team& inTeam, const PlayerData& inPlayerData, int32_t inFootballerID);
};

// Both teams: who is on the pitch, and who is on the bench.
class UIMatchScreenTeamListWidget : public UIBase {
public:
    COMPONENT(UIMatchScreenTeamListWidget, UIBase, homeTeamSquad, awayTeamSquad, homeTeamBench, awayTeamBench,
              teamData)
    std::vector<Ref<UIMatchScreenTeamListEntry>> homeTeamSquad, awayTeamSquad, homeTeamBench, awayTeamBench;
    std::vector<Ref<UITeamData>> teamData; // home and away

    void OnEnter() override;
    void OnUpdate() override;
    void UpdatePlayers();

private:
    using Entries = std::vector<Ref<UIMatchScreenTeamListEntry>>;
    static void Show(int inTeam, const Entries& inSquad, const Entries& inBench);

    int mUpdateTimer = -1; // the minute of the last update
};

// The quality of a team on the pitch, its tactics, and what they are good for.
class UIMatchScreenStatsHeaderWidget : public Component {
public:
    COMPONENT(UIMatchScreenStatsHeaderWidget, Component, bars, formationNameLabel, playstyleLabel,
              mentalityLabel, rating)
    std::vector<Ref<UITacticsStatsBarsEntry>> bars; // by TeamTactic::Stat
    Ref<Label> formationNameLabel, playstyleLabel, mentalityLabel;
    Ref<UITeamStatEntry> rating;

    void Show(Team& inTeam);
    void OnUpdate();

private:
    void UpdateLabels();

    Ref<Team> mTeam;
    int mUpdateTimer = -1; // as above
};

// How each of a team's eleven plays today. The user's team comes first.
class UIMatchTeamStatsPopout : public UIMatchScreenPopoutPanel {
public:
    COMPONENT(UIMatchTeamStatsPopout, UIMatchScreenPopoutPanel, squadData, header, teamData, teamToggles)
    std::vector<Ref<UIPlayerData>> squadData;
    Ref<UIMatchScreenStatsHeaderWidget> header;
    // Home and away
    std::vector<Ref<UITeamData>> teamData;
    std::vector<Ref<Toggle>> teamToggles;

    void OnStart() override;
    void OnEnter() override;
    void OnUpdate() override;

private:
    void ShowTeam(int inTeam);

    int mTeam = 0;
    float mTime = -1; // of the match, at the last update
};

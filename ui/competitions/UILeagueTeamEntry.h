#pragma once

#include "competitions/LeagueData.h"
#include "competitions/LeaguesDatabase.h"
#include "platform/scene/Component.h"
#include "platform/ui/Fields.h"

class Image;
class Label;
class UITeamData;

// A club's row in a league table.
class UILeagueTeamEntry : public Component {
public:
    using LeagueEntry = LeaguesDatabase::LeagueDatabaseEntry;

    COMPONENT(UILeagueTeamEntry, Component, teamData, positionLabel, playedLabel, winsLabel, drawsLabel,
              lossesLabel, pointsLabel, goalDifferenceLabel, playerRowStyle, playerEntryContainerArray,
              positionChangedObjects, bracketBacking)

    Required<UITeamData> teamData;
    Ref<Label> positionLabel, playedLabel, winsLabel, drawsLabel, lossesLabel, pointsLabel,
        goalDifferenceLabel;
    std::string playerRowStyle;                         // surface of the row where the user's club stands
    std::vector<Ref<Object>> playerEntryContainerArray; // shown only there
    std::vector<Ref<Object>> positionChangedObjects;    // by PositionChange
    std::vector<Ref<Image>> bracketBacking;             // in the colour of the place's zone

    // Places count from 0. Without a league, in groups, only the first place stands out. The colour can be
    // that of another place.
    void Setup(const LeagueStandingsEntry& inEntry, int32_t inIndex, const LeagueEntry* inLeague,
               std::optional<int32_t> inOverrideColourIndex = {});

    static Colour GetColorForPosition(int32_t inIndex, const LeagueEntry& inLeague);

private:
    std::string mRowStyle; // as the scene has it
};

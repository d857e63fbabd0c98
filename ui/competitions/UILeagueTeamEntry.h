#pragma once

#include "competitions/LeagueData.h"
#include "competitions/LeaguesDatabase.h"
#include "platform/base/Fields.h"
#include "platform/scene/Component.h"

class Image;
class Label;
class UITeamData;
struct CareerLeagueData;

// A club's row in a league table.
class UILeagueTeamEntry : public Component {
public:
    using LeagueEntry = LeaguesDatabase::LeagueDatabaseEntry;

    COMPONENT(UILeagueTeamEntry, Component, teamData, positionLabel, playedLabel, winsLabel, drawsLabel,
              lossesLabel, pointsLabel, goalDifferenceLabel, playerRowStyle, playerEntryContainerArray,
              positionChangedObjects, bracketBacking, guaranteedPromotionContainer)

    Required<UITeamData> teamData;
    Ref<Label> positionLabel, playedLabel, winsLabel, drawsLabel, lossesLabel, pointsLabel,
        goalDifferenceLabel;
    std::string playerRowStyle;                         // surface of the row where the user's club stands
    std::vector<Ref<Object>> playerEntryContainerArray; // shown only there
    std::vector<Ref<Object>> positionChangedObjects;    // by PositionChange
    std::vector<Ref<Image>> bracketBacking;             // in the colour of the place's zone

    Ref<Object> guaranteedPromotionContainer; // shown once promotion is certain

    // `inIndex`: the place, from 0. `inLeague`: null for groups, in which only the first place has a colour.
    // `inOverrideColourIndex`: takes the colour of another place.
    void Setup(const LeagueStandingsEntry& inEntry, int32_t inIndex, const LeagueEntry* inLeague,
               std::optional<int32_t> inOverrideColourIndex = {});

    // Call it after Setup: shows whether the club's promotion is certain.
    void SetupPromotionData(const std::string& inPlayfabID, const CareerLeagueData& inData,
                            const std::vector<LeagueStandingsEntry>& inStandings,
                            const LeagueEntry& inLeague);

    static Colour GetColorForPosition(int32_t inIndex, const LeagueEntry& inLeague);

private:
    std::string mRowStyle; // as the scene has it
};

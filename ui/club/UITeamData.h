#pragma once

#include "match/session/MatchHistoryEntry.h"
#include "platform/scene/Component.h"

class Image;
class Label;
class Team;
class UITeamEmblemWidget;

// The one view of a club. A scene holds as much of it as it wants to show.
//
//     <column class="UITeamData" field="teamData">
//         <use template="Emblem" field="uiTeamEmblemWidget"/>
//         <label style="name" field="teamName"/>
//     </column>
class UITeamData : public Component {
public:
    COMPONENT(UITeamData, Component, teamName, teamNameArray, careerLeagueNameLabel, teamRatingLabel,
              uiTeamEmblemWidget, uiTeamEmblemWidgets, kits, teamColor, primaryColorBackings,
              secondaryColorBackings, containersForPlayerTeam)

    Ref<Label> teamName;
    std::vector<Ref<Label>> teamNameArray;
    Ref<Label> careerLeagueNameLabel;
    Ref<Label> teamRatingLabel; // of its eleven, with their cohesion
    Ref<UITeamEmblemWidget> uiTeamEmblemWidget;
    std::vector<Ref<UITeamEmblemWidget>> uiTeamEmblemWidgets;
    std::vector<Ref<Image>> kits;                                         // the shirt
    std::vector<Ref<Image>> teamColor;                                    // in the colour that it plays in
    std::vector<Ref<Image>> primaryColorBackings, secondaryColorBackings; // those of its kit
    std::vector<Ref<Object>> containersForPlayerTeam;                     // shown for the user's own club

    // A club that is still being loaded shows once it is there.
    void Setup(Team& inTeam); // in the kit that it plays in
    void Setup(Team& inTeam, bool inIsHomeTeam);
    void Setup(const std::string& inPlayfabID, bool inIsHome);
    void Setup(const MatchHistoryEntry::TeamData& inTeamData, bool inIsHome); // as a match remembers it
    void SetupEmpty();

private:
    static Routine SetupWhenReady(Ref<UITeamData> inView, Ref<Team> inTeam);
    void SetupLooks(const std::shared_ptr<TeamCustomisationUserData>& inLooks, bool inIsHome);
    void Forget();
    void SetName(const std::string& inName);
    void ShowStrength(const Team& inTeam);

    Ref<Team> mAwaited;
    std::string mRequestedID; // of a club that the cache has been asked for
};

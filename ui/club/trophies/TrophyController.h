#pragma once

#include "competitions/CompetitionsDatabase.h"
#include "platform/base/Fields.h"
#include "platform/scene/Object.h"

#include <map>

class Rectangle;
class Team;
class Trophy;

// A competition's trophy on its plinth, in the colours of the user's club, whose name is engraved. Only its
// silhouette shows until the club has won it.
//
//     <use template="TrophyDisplay" field="trophyController" room="#trophy"/>   first in a screen
//
//     trophyController->Setup(Competition::ChampionsCup);
//     trophyController->Setup(Competition::CareerLeague, false, leagueID);
//     trophyController->OnExit();                                     // when the screen is left
class TrophyController : public Component {
public:
    using Competition = CompetitionsDatabase::Competition;
    using Objects = std::vector<Ref<Object>>;

    COMPONENT(TrophyController, Component, trophyPlacement, teamColorMaterials, competitionColorMaterials,
              lockedPlinthContainer, unlockedPlinthContainer, confettiContainer, orbitCamera, sequenceCamera,
              leagueShieldSequenceCamera, room)

    Required<Object> trophyPlacement;
    std::vector<std::string> teamColorMaterials, competitionColorMaterials;
    Ref<Object> lockedPlinthContainer, unlockedPlinthContainer, confettiContainer;
    Ref<Object> orbitCamera;
    Objects sequenceCamera; // by Competition; several may share one
    Ref<Object> leagueShieldSequenceCamera;
    Ref<Rectangle> room; // the part of the screen that trophy and plinth fill

    // `inForceUnlocked`: shows it as won, even if the records don't say so yet. `inShowSequenceCamera`: moves
    // around the trophy once, as at a prize-giving.
    void Setup(Competition inCompetition, bool inForceUnlocked = false, int32_t inLeagueID = 0,
               bool inShowSequenceCamera = false);
    void OnExit();

    // How often a club has won it. Leagues count one by one.
    static int32_t GetWins(const Team& inTeam, Competition inCompetition, int32_t inLeagueID);

private:
    void ShowTrophy(const std::string& inModel, const std::string& inKey);
    void UpdateTrophyDetails();
    void SetSequeceCamera(bool inActive);

    Colour mConfettiColor;
    Ref<Object> mCurrentTrophyObject;
    Ref<Trophy> mCurrentTrophy;
    Competition mCurrentCompetition = Competition::Count;
    int32_t mCurrentLeagueID = -1;
    bool mIsSilhouette = false;
    std::map<std::string, Ref<Object>> trophies; // all that were made so far
};

#pragma once
// Footballers in a row in front of a stand. Before kick-off these are both elevens, with the camera moving
// along them and back; after the match the five most forward footballers of the user's team, from near by.
// Champions have their trophy in front of them.

#include "competitions/CompetitionsDatabase.h"
#include "match/session/MatchSurroundings.h"
#include "platform/base/Fields.h"
#include "platform/scene/Object.h"
#include "ui/match/PitchPlayer3D.h"

#include <vector>

class Camera;
class TrophyController;

class LineUpView3D : public Component {
public:
    COMPONENT(LineUpView3D, Component, figures, camera, trophy)

    Required<FigureGroup> figures;
    Required<Camera> camera;
    Required<TrophyController> trophy;
    bool looksUp = false; // for the fireworks above champions

    void Setup(const Team& inHome, const Team& inAway, bool inFacesNorth);
    void SetupAfterMatch(const Team& inTeam, MatchServices::Result inResult, bool inFacesNorth);
    void SetupChampions(const Team& inTeam, CompetitionsDatabase::Competition inCompetition,
                        int32_t inLeagueID, bool inFacesNorth);
    float GetLeastHeight() const; // degrees that the camera shows from bottom to top

protected:
    void LateStep() override;

private:
    struct Player {
        PitchPlayer3D figure;
        float place; // to the right of the middle, in metres
    };

    enum class Moment { BeforeMatch, AfterMatch, Title };
    size_t GetShot() const;
    void Clear(bool inFacesNorth, Moment inMoment);
    void AddFront(const Team& inTeam, const char* inMood);
    void Add(const Team& inTeam, int8_t inIndex, size_t inSlot, float inPlace, const char* inClip);

    std::vector<Player> mPlayers;
    bool mFacesNorth = false;
    Moment mMoment = Moment::BeforeMatch;
    float mTime = 0; // seconds
};

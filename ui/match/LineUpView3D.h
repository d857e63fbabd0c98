#pragma once
// Footballers in a row before a stand: both elevens before kick-off, where the camera goes along from one end
// to the other and back, and those in front of the user's team after the match, from near by.

#include "match/session/MatchSurroundings.h"
#include "platform/base/Fields.h"
#include "platform/scene/Object.h"
#include "ui/match/PitchPlayer3D.h"

#include <vector>

class Camera;

class LineUpView3D : public Component {
public:
    COMPONENT(LineUpView3D, Component, figures, camera)

    Required<FigureGroup> figures;
    Required<Camera> camera;

    void Setup(const Team& inHome, const Team& inAway, bool inFacesNorth);
    void SetupAfterMatch(const Team& inTeam, MatchServices::Result inResult, bool inFacesNorth);

protected:
    void LateStep() override;

private:
    struct Player {
        PitchPlayer3D figure;
        float place; // to the right of the middle, in metres
    };

    void Clear(bool inFacesNorth, bool inIsAfterMatch);
    void Add(const Team& inTeam, int8_t inIndex, size_t inSlot, float inPlace, const char* inClip);

    std::vector<Player> mPlayers;
    bool mFacesNorth = false;
    bool mIsAfterMatch = false;
    float mTime = 0; // seconds
};

#pragma once
// Both elevens in a row before kick-off, with a stand behind them. The camera goes along, from one end to the other
// and back.

#include "platform/scene/Object.h"
#include "platform/ui/Fields.h"
#include "ui/match/PitchPlayer3D.h"

#include <vector>

class Camera;

class LineUpView3D : public Component {
public:
    COMPONENT(LineUpView3D, Component, figures, camera)

    Required<FigureGroup> figures;
    Required<Camera> camera;

    void Setup(const Team& inHome, const Team& inAway, bool inFacesNorth);

protected:
    void LateStep() override;

private:
    struct Player {
        PitchPlayer3D figure;
        float place; // to the right of the middle, in metres
    };

    void Add(const Team& inTeam, int8_t inIndex);

    std::vector<Player> mPlayers;
    bool mFacesNorth = false;
    float mTime = 0; // seconds
};

#pragma once
// Which club controls the pitch at the moment: a grid of cells that drift between the clubs' colours,
// depending on how far each has pushed. A shader draws it.

#include "platform/scene/Component.h"

#include <array>
#include <glm/vec4.hpp>
#include <vector>

class MeshRenderer;
struct SimulationData;

class MatchActionManager : public Component {
public:
    static constexpr int width = 6; // columns along the pitch
    static constexpr int depth = 3; // rows across it

    COMPONENT(MatchActionManager, Component, sinWaveMaxSize, sinWaveAmplitude, renderer)
    float sinWaveMaxSize = 0.1f; // how far the outer rows wobble inwards
    float sinWaveAmplitude = 3;
    Required<MeshRenderer> renderer;

    // An event that still counts. Cells are numbered against the axes of the pitch.
    struct PingData {
        explicit PingData(const SimulationData& inData);
        int team;
        float timer; // match minutes left
        float x, y;  // of the footballer, on the pitch
    };

    void OnEnter(); // sets the clubs' colours, and jumps to the present state
    void OnUpdate();
    // From -1, the away club's, to 1, the home club's.
    float GetPossession(int inColumn, int inRow) const { return mValues.at(inColumn).at(inRow); }

protected:
    void Created() override;

private:
    void UpdateData();
    float GetTarget(int inColumn, int inRow) const;
    void SetProperties();

    std::array<std::array<float, depth>, width> mValues{};
    std::vector<PingData> mPings;
    float mTeamPossession = 0.5f; // how far along the pitch the latest events were
    float mTeamPossessionY = 0.5f;
    float mTeamInPossession = 0;     // 1 for the away club, -1 for the home club
    float mTime = 0, mDeltaTime = 0; // match minutes
    int mNextEvent = 0;              // first event of the match not looked at yet
};

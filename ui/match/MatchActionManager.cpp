/*
 * Turns the events of the match into a grid of cells between the clubs' colours and hands it to
 * the pitch's shader. OnUpdate takes new events as pings, moves the cells towards their targets,
 * and then drops the pings that have run out. All of it runs on the match clock, so cells, pings
 * and wave stand still with it. OnEnter has to come first, as it sets the colours and the starting
 * time.
 */
#include "ui/match/MatchActionManager.h"

#include "club/Team.h"
#include "match/engine/HighlightFrameData.h"
#include "match/session/MatchManager.h"
#include "match/simulation/SimulatedMatch.h"
#include "platform/base/Maths.h"
#include "platform/draw/MeshRenderer.h"
#include "stadium/PitchDrawing.h"
#include "ui/match/CurrentMatch.h"

#include <numbers>

COMPONENT_TYPE(MatchActionManager)

MatchActionManager::PingData::PingData(const SimulationData& inData)
    : team(inData.team), x(inData.footballerPosition.x.ToFloat()), y(inData.footballerPosition.y.ToFloat()) {
    if (CurrentMatch::Get().IsSecondHalf())
        x = 1 - x; // as if the home club attacked the same end all the time
    constexpr float shortest = 1.2f;
    // Column 0 is at x = 1. A home footballer at x = 0.4 is in column 3, so his ping lasts 1.2 + 3
    // / 6 = 1.7 minutes; at x = 1 it lasts 1.2. Without a team nothing is added.
    float column = (1 - x) * (width - 1), start = team == 0 ? 0 : team == 1 ? width - 1 : column;
    timer = shortest + std::abs(start - column) / width;
}

// The pitch, flat on the ground.
void MatchActionManager::Created() {
    auto mesh = std::make_shared<Mesh>();
    glm::vec2 half = pitchSize / 2.0f;
    mesh->AddFace({{-half.x, 0, -half.y}, {-half.x, 0, half.y}, {half.x, 0, half.y}, {half.x, 0, -half.y}},
                  0xFFFFFFFF);
    // In the order of the corners above: u grows with x, while v falls as z grows.
    constexpr glm::vec2 corners[] = {{0, 1}, {0, 0}, {1, 0}, {1, 1}};
    for (size_t i = 0; i < mesh->vertices.size(); i++)
        mesh->vertices[i].uv = corners[i % std::size(corners)];
    renderer->SetMesh(mesh);
}

void MatchActionManager::OnEnter() {
    mValues = {};
    mPings.clear();
    mNextEvent = 0;
    // With the clock at 0 or later, the first step is then at least ten minutes, and cells may
    // move by 20, far more than the 2 between the extremes.
    mTime = -10;
    OnUpdate();
    auto getColour = [](int team) {
        const Colour& colour = CurrentMatch::Get().GetTeamByID(team).GetTeamColor(false);
        return glm::vec4(colour.r, colour.g, colour.b, 1);
    };
    renderer->values.Set("_ColorA", getColour(0));
    renderer->values.Set("_ColorB", getColour(1));
}

void MatchActionManager::OnUpdate() {
    UpdateData();
    for (int column = 0; column < width; column++)
        for (int row = 0; row < depth; row++) {
            float& value = mValues[static_cast<size_t>(column)][static_cast<size_t>(row)];
            value = Maths::MoveTowards(value, GetTarget(column, row), 2 * mDeltaTime);
        }
    for (PingData& ping : mPings)
        ping.timer -= mDeltaTime;
    std::erase_if(mPings, [](const PingData& ping) { return ping.timer <= 0; });
    SetProperties();
}

// Events are taken a minute early, so that the colours change at the same time as the play.
void MatchActionManager::UpdateData() {
    const SimulatedMatch& match = CurrentMatch::GetSimulated();
    Fix ahead = Fix::FromFloat(std::max(0.0f, mTime + 1));
    int end = match.FindEvent(ahead + Fix::FromRaw(1));
    // After a jump in time, events more than 0.1 minutes before ahead are skipped instead of all
    // counting at once.
    for (int i = std::max(mNextEvent, match.FindEvent(ahead - 0.1)); i < end; i++)
        mPings.emplace_back(match.events[i]);
    mNextEvent = end;

    float now = CurrentMatch::Get().GetCurrentTime();
    mDeltaTime = std::max(0.0f, now - mTime);
    if (now == mTime) return;
    mTime = now;
    mTeamPossession = 0.5f;
    mTeamPossessionY = 0;
    for (const PingData& ping : mPings) {
        if (ping.team < 0) continue;
        mTeamPossessionY = ping.y;
        // From 0.5 the home club pushes up and the away club down, in the order of events: home at
        // 0.8, then away at 0.3, gives 0.3, while home at 0.4 alone leaves 0.5.
        mTeamPossession =
            ping.team == 1 ? std::min(ping.x, mTeamPossession) : std::max(ping.x, mTeamPossession);
        mTeamInPossession = ping.team == 1 ? 1 : -1;
    }
    mTeamPossession = std::clamp(mTeamPossession, 0.0f, 1.0f);
}

float MatchActionManager::GetTarget(int inColumn, int inRow) const {
    if (inRow == 1 && inColumn <= 1) return -1;
    if (inRow == 1 && inColumn >= 4) return 1;
    // The latest event's side of the pitch decides whether rows 0 and 1 or row 2 follow the
    // possession; column 3 follows it in every row. At 0.8 the limit is 6 * 0.2 = 1.2, so columns
    // from 2 up are the home club's.
    bool isActive = inRow <= 1 ? mTeamPossessionY > 0.5f : mTeamPossessionY < 0.5f;
    if (!isActive && inColumn != 3) return inColumn < 3 ? -1 : 1;
    return static_cast<float>(inColumn) < width * (1 - mTeamPossession) ? -1 : 1;
}

void MatchActionManager::SetProperties() {
    std::vector<glm::vec4> cells;
    for (int row = 0; row < depth; row++)
        for (int column = 0; column < width; column++) {
            auto x = static_cast<float>(column), y = static_cast<float>(row);
            // sinWaveAmplitude only shifts the phase from row to row; how far a cell moves depends
            // on sinWaveMaxSize and the 0.05 below.
            float wave = std::sin(mTime + 0.5f * y * std::numbers::pi_v<float> * sinWaveAmplitude + x);
            float inwards = row < 2 ? std::abs(wave) : -std::abs(wave);
            cells.emplace_back(x / (width - 1) + 0.05f * wave, 0.5f * y + inwards * sinWaveMaxSize,
                               GetPossession(column, row), mTeamInPossession);
        }
    renderer->values.Set("_TeamPossessionArray", std::move(cells));
    renderer->values.Set("_TeamPossessionArray_Length", static_cast<float>(width * depth));
    // The teams haven't changed ends yet while they walk to the tunnel.
    FramePtr frame = CurrentMatch::Get().GetCurrentFrame();
    bool haveChangedEnds =
        frame && frame->IsSecondHalf() && frame->playState->playType != MatchEvent::FirstHalfEnd;
    renderer->values.Set("_HaveChangedEnds", haveChangedEnds ? 1.0f : 0.0f);
}

#pragma once

// Manages a team in the place of a person. The team passes on to it what happens in the match.
class TeamAIController {
public:
    virtual ~TeamAIController() = default;
    virtual void OnMatchStart() = 0;
    virtual void OnHalfTime(bool inIsOver) = 0;
    virtual void OnMatchEnd() = 0;
    virtual void OnSimulationUpdate() = 0;
    virtual void OnUpdate() = 0;
};

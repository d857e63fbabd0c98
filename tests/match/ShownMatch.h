#pragma once
// A match that stands still at its first frame, which a test may change, for tests of code that reads
// matches.
//
//     game.matchManager->SetupTeam(game.player->team, 0);
//     ShownMatch& match = ShownMatch::In(*game.matchManager);
//     match.frame->GetPlayerData({0, 2})->redCard = 1;

#include "match/engine/HighlightFrameData.h"
#include "match/session/MatchManager.h"
#include "match/simulation/SimulationManager.h"
#include "tests/match/MatchFixture.h"

class ShownMatch : public SimulationManager {
public:
    explicit ShownMatch(std::shared_ptr<MatchInputs> inInputs)
        : SimulationManager(std::make_shared<MatchHighlightSaveData>(std::move(inInputs))) {
        mMatch.frames.Add({mPool->Take(frame)});
        frame->SetupFirstFrame(GetSaveData());
        SetMatch(std::make_shared<SimulatedMatch>(mMatch), Fix::MaxValue);
    }
    static ShownMatch& In(MatchManager& ioMatch,
                          std::shared_ptr<MatchInputs> inInputs = MatchFixture::MakeInputs()) {
        auto shown = std::make_unique<ShownMatch>(std::move(inInputs));
        ShownMatch& match = *shown;
        ioMatch.SetSimulationManager(std::move(shown));
        return match;
    }

    void Add(MatchEvent inEvent, FootballerHandle inFootballer, Fix inTime, FixVec3 inBallPosition = {}) {
        SimulationData event{.matchEvent = inEvent, .team = inFootballer.team, .footballer = inFootballer};
        event.timeStamp = inTime;
        event.ballPosition = inBallPosition;
        mMatch.events.Add(event);
        SetMatch(std::make_shared<SimulatedMatch>(mMatch), Fix::MaxValue);
    }

    void Calculate() override {}

    HighlightFrameData* frame;

protected:
    void OnAddOrder(std::shared_ptr<BaseStrategyOrder>) override {}

private:
    std::shared_ptr<FramePool> mPool = std::make_shared<FramePool>();
    SimulatedMatch mMatch;
};

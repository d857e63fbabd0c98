/*
 * Sets up a kick-off and holds it until the footballers have settled or the wait runs out, then
 * hands over to live play. Entering resets the ball and picks a taker, whose index the later steps
 * rely on. The two halves differ in the event recorded on leaving, and the second also hides
 * footballers who are close to their bench.
 */
#include "match/engine/MatchStartState.h"

#include "match/engine/HighlightFrameData.h"
#include "match/engine/SimDesignData.h"

namespace {

// The one whose slot, squeezed into his own half, is nearest to the centre spot.
int ChooseTaker(const HighlightFrameData& inFrame, int inTeam) {
    Fix best = Fix::MaxValue;
    int taker = -1;
    for (int i = 0; i < HighlightFrameData::teamSize; i++) {
        const FootballerController& controller = inFrame.footballers[inTeam][i];
        if (controller.playerData.IsOutOfTheMatch()) continue;
        FixVec2 place = controller.GetFootballerData(inFrame).GetPitchPosition();
        // A slot at x = 0.8 becomes 0.4, or 0.6 for a team that defends x = 1, so both teams are
        // measured alike.
        place.x *= 0.5;
        if (inFrame.IsInvertedPitchPosition(inTeam)) place.x = 1 - place.x;
        Fix distance = FixVec2::PitchDistance(place, Pitch::centerPoint);
        // On a tie the earlier slot stays. If all eleven are out the result is -1, and at() throws
        // on it later.
        if (distance >= best) continue;
        best = distance;
        taker = i;
    }
    return taker;
}

}

void MatchStartState::OnEnter(HighlightFrameData& ioFrame) {
    isReady = false;
    BallController& ball = ioFrame.ballController;
    ball.possessionTeam = -1;
    ball.ClearPossession();
    ball.SetPosition(Pitch::centerPoint, true);
    selectedIndex = ChooseTaker(ioFrame, team);
    SetFootballerTargets(ioFrame);
    maxWaitTime = 16;
}

void MatchStartState::SetFootballerTargets(HighlightFrameData& ioFrame) {
    FootballerController& taker = ioFrame.footballers[team].at(selectedIndex);
    taker.steeringController.target.SetActive(true);
    // He may have stood offside when play stopped, and would be whistled back after the kick-off.
    taker.isOffside = false;
    for (const FootballerController* controller : ioFrame.allFootballers)
        players.push_back(controller->GetHandle());
    ioFrame.ballController.SetPossession(ioFrame, taker);
    // The taker's target lies just past the centre on the side he attacks, so the sign turns with
    // the end his team defends.
    FixVec2 offset = FixVec2::right * 0.02;
    if (ioFrame.IsInvertedPitchPosition(team)) offset = -offset;
    taker.steeringController.target.SetTargetPosition(Pitch::centerPoint + offset);
    taker.aiController.possession.forcedActionType = ActionType::AnyPass;
    taker.aiController.possession.bonusQualityValue = 1;
}

void MatchStartState::OnUpdate(HighlightFrameData& ioFrame) {
    // If the taker's target has been switched off during the wait, he is given the ball, the spot
    // and the forced pass again.
    if (!ioFrame.footballers[team].at(selectedIndex).steeringController.target.isActive)
        SetFootballerTargets(ioFrame);

    maxWaitTime -= SimDesignData::perFrameDeltaTime;
    // The time limit alone is enough, so one footballer who never settles can't hold up the match.
    isReady = HaveSettled(players, ioFrame, 0.7) || maxWaitTime < 0;
}

AnyPlayState MatchStartState::GetNextState(HighlightFrameData&) { return LiveMatchState(); }

void FirstHalfStartState::OnExit(HighlightFrameData& ioFrame) {
    ioFrame.RecordEvent(MatchEvent::FirstHalfStart);
}

void SecondHalfStartState::OnUpdate(HighlightFrameData& ioFrame) {
    MatchStartState::OnUpdate(ioFrame);
    // Checked anew in each update, so a footballer appears once he is more than 0.075 from his
    // team's bench.
    for (int i = 0; i < 2; i++)
        for (FootballerController& controller : ioFrame.footballers[i])
            if (!controller.playerData.IsOutOfTheMatch())
                controller.playerData.isVisible =
                    FixVec2::PitchDistance(controller.position, Pitch::benches[i]) > 0.075;
}

void SecondHalfStartState::OnExit(HighlightFrameData& ioFrame) {
    ioFrame.RecordEvent(MatchEvent::SecondHalfStart);
    // The wait may have run out with somebody still near the bench, who would otherwise stay
    // hidden in live play.
    for (HighlightFrameData::Team& footballers : ioFrame.footballers)
        for (FootballerController& controller : footballers)
            if (!controller.playerData.IsOutOfTheMatch()) controller.playerData.isVisible = true;
}

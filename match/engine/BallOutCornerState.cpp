#include "match/engine/BallOutCornerState.h"

#include "match/engine/HighlightFrameData.h"

void BallOutCornerState::OnEnter(HighlightFrameData& ioFrame) {
    // As the team sees it. Under older rules the right corner is always the one at y = 1.
    bool isRight = ioFrame.ballController.position.y > 0.5;
    if (ioFrame.GetInputs().rules >= 2 && ioFrame.IsInvertedPitchPosition(team)) isRight = !isRight;
    const SimulationTeamData& teamData = *ioFrame.teamData[team];
    int taker = teamData.GetFootballerFromTeamRole(isRight ? TeamRole::CornerR : TeamRole::CornerL, ioFrame);
    int partner =
        teamData.GetFootballerFromTeamRole(isRight ? TeamRole::CornerL : TeamRole::CornerR, ioFrame);
    if (taker == partner) {
        for (int i = HighlightFrameData::teamSize - 1; i >= 0; i--) {
            const PlayerData& data = ioFrame.footballers[team][i].playerData;
            if (data.IsOutOfTheMatch() || data.formationPosition == 0 || data.footballerDatabaseID == partner)
                continue;
            partner = data.footballerDatabaseID;
            break;
        }
    }
    // ballOutPosition is only set below, so this is always the corner at y = 0. If nobody has the roles,
    // those nearest to it come, even for a corner at y = 1.
    FixVec2 corner = GetBallPosition(ioFrame);
    selectedFootballerIndex = ChooseFootballer(taker, ioFrame, corner, false);
    shortCornerFootballerIndex = ChooseFootballer(partner, ioFrame, corner, false);

    cornerType = ioFrame.GetRandom01() > 0.25 ? CornerType::Normal : CornerType::Short;
    if (cornerType == CornerType::Normal && ioFrame.GetCoinFlip()) shortCornerFootballerIndex = -1;
    SetPieceState::OnEnter(ioFrame);
}

FixVec2 BallOutCornerState::GetBallPosition(const HighlightFrameData& inFrame) const {
    return {inFrame.IsInvertedPitchPosition(team) ? 0 : 1, ballOutPosition.y > 0.5 ? 1 : 0};
}

FixVec2 BallOutCornerState::GetOffset(const HighlightFrameData&) const {
    return {0, ballOutPosition.y > 0.5 ? Fix(0.05) : Fix(-0.05)};
}

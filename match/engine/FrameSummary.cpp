/*
 * Boils a frame down to single figures by going over its footballers once per call.
 */
#include "match/engine/FrameSummary.h"

Fix FrameSummary::GetTeamQuality01(const HighlightFrameData& inFrame, int inTeam) {
    Fix sum = 0;
    int count = 0;
    for (const FootballerController& controller : inFrame.footballers[inTeam]) {
        // Left out of the count as well, so that missing men don't pull the average down.
        if (controller.playerData.IsOutOfTheMatch()) continue;
        sum += controller.GetStat01();
        count++;
    }
    return sum / count;
}

Fix FrameSummary::GetLastDefenderPosition(const HighlightFrameData& inFrame, int inTeam) {
    // The formation counts here, not where they run at the moment. Without outfield players it
    // stays 1.
    Fix line = 1;
    for (const FootballerController& controller : inFrame.footballers[inTeam])
        if (!controller.IsGoalKeeper())
            line = FixMath::Min(line, controller.GetFootballerData(inFrame).GetPitchPosition().x);
    return line;
}

int FrameSummary::GetTotalShots(const HighlightFrameData& inFrame) {
    int shots = 0;
    for (const FootballerController* controller : inFrame.allFootballers)
        shots += controller->playerData.shots + controller->playerData.shotsOnTarget;
    return shots;
}

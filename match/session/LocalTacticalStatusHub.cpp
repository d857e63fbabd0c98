/*
 * Gives each side a budget of seconds that runs down only while that side is in the menus, and
 * stops at zero.
 */
#include "match/session/LocalTacticalStatusHub.h"

#include "data/OnlinePlayDesignData.h"
#include "platform/base/Clock.h"

// Replaces each side as a whole, so both also return to watching and connected.
void LocalTacticalStatusHub::ResetTimers() {
    mSides.fill(
        {.pauseTimer = PlayFabInterfaces::LobbyInstanceDesignData::Instance().tacticalChangesTimerPerHalf});
}

void LocalTacticalStatusHub::OnUpdate() {
    for (Side& side : mSides)
        if (side.matchState == UserMatchState::InMenus)
            side.pauseTimer = std::max(0.0f, side.pauseTimer - Clock::FrameSeconds());
}

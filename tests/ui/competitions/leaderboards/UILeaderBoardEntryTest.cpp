#include "ui/competitions/leaderboards/UILeaderBoardEntry.h"

#include "backend/TimeManager.h"
#include "platform/base/Clock.h"

#include <gtest/gtest.h>

// The elite league of 29 June is for the best of May.
TEST(UILeaderBoardEntryTest, ThisMonthsPlacesLeadToTheLeagueOfTheNextMonth) {
    Clock::StepByHand(DateTime(2026, 6, 1, 12));
    EXPECT_EQ((TimeManager::UTCNow() + UILeaderBoardEntry::GetTimeToQualifiedStart()).Date(),
              DateTime(2026, 7, 27));
    Clock::Reset();
}

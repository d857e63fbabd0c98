/*
 * Checks two calculations of the match state that need no running match: the attendance and the
 * list of scorers.
 */
#include "app/MatchSimulationState.h"

#include "club/PlayerUserData.h"
#include "tests/club/ClubFixture.h"

TEST(MatchSimulationStateTest, AttendanceFollowsFromTheFansAndTheirMood) {
    PlayerUserData fans;
    fans.Validate();
    const struct {
        const char* what;
        // The bounds are for 10000 seats: without fans 5000 to 7500 people come, with 1000 fans
        // 450 to 1265.
        int32_t fans, least, most;
    } cases[] = {
        {"nobody follows the club: half to three quarters of the seats", 0, 5000, 7500},
        {"a thousand do", 1000, 450, 1265},
    };
    for (auto& [what, count, least, most] : cases) {
        SCOPED_TRACE(what);
        fans.totalFans = count;
        for (int32_t seed = 0; seed < 200; seed++) {
            int32_t attendance = MatchSimulationState::CalculateAttendance(seed, 10000, &fans);
            EXPECT_GE(attendance, least);
            EXPECT_LE(attendance, most);
            // The same seed must give the same attendance again, so the number can be worked out
            // anew at any time.
            EXPECT_EQ(attendance, MatchSimulationState::CalculateAttendance(seed, 10000, &fans));
        }
    }
}

class ScorersTest : public ClubTest {};

TEST_F(ScorersTest, EachIsNamedOnceInTheOrderOfTheFirstGoals) {
    AddEleven(0, 50);
    // The first value is the footballer's id. Number 9 scores first and third, so he leads the
    // list with two goals and 7 follows with one.
    const MatchHistoryEntry::GoalData goals[] = {{9, 12, 0}, {7, 30, 0}, {9, 80, 0}};
    auto scorers = MatchSimulationState::GetStatisticsData(goals);
    ASSERT_EQ(scorers.size(), 2u);
    EXPECT_EQ(scorers[0].entry->id, 9);
    EXPECT_EQ(scorers[0].goalCount, 2);
    EXPECT_EQ(scorers[1].goalCount, 1);
}

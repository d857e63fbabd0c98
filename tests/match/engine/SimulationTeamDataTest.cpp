/*
 * Checks what the data of a team says about form, roles, strategies and strength, and when it may
 * be changed. Changes go through ChangeTeamData of the current frame, reads through its teamData.
 * Roles and strategies also depend on the match inputs, which the tests edit while the frame
 * exists; this takes effect without a new frame.
 */
#include "tests/match/MatchFixture.h"

namespace {

using SimulationTeamDataTest = FrameTest;

TEST_F(SimulationTeamDataTest, FormIsDrawnForFewFootballers) {
    // The first index is 0 for out of form and 1 for in form, the second is how many footballers
    // of one match it is, two at most. Of the 300 seeds about 180 have one and 30 have two out of
    // form, which leaves 90 with none. About 195 have nobody and 15 have two in form, which leaves
    // 90 with one.
    int counts[2][3]{};
    for (int seed = 0; seed < 300; seed++) {
        MatchHighlightSaveData other(MatchFixture::MakeInputs(seed));
        HighlightFrameData first;
        first.SetupFirstFrame(other);
        int inForm = 0, outOfForm = 0;
        for (int id = 1; id <= 18; id++) {
            inForm += first.teamData[0]->HasFormBuff(id);
            outOfForm += first.teamData[0]->HasFormDebuff(id);
            EXPECT_FALSE(first.teamData[0]->HasFormBuff(id) && first.teamData[0]->HasFormDebuff(id));
        }
        counts[0][outOfForm]++;
        counts[1][inForm]++;
    }
    EXPECT_NEAR(counts[0][1], 180, 30);
    EXPECT_NEAR(counts[0][2], 30, 15);
    EXPECT_NEAR(counts[1][0], 195, 30);
    EXPECT_NEAR(counts[1][2], 15, 12);
}

TEST_F(SimulationTeamDataTest, ChangesInOneFrameOnly) {
    SimulationTeamData& data = frame.ChangeTeamData(0);
    data.SetMentality(frame, 1);
    data.SetTeamRole(frame, TeamRole::Captain, 5);
    EXPECT_EQ(data.GetFootballerFromTeamRole(TeamRole::Captain, frame), 5);
    NextFrame();
    // The reference is good for changes only in the frame in which it was asked for. After
    // NextFrame a change through it throws, and ChangeTeamData has to be called again.
    EXPECT_THROW(data.SetMentality(frame, 2), std::logic_error);
    frame.ChangeTeamData(0).SetMentality(frame, 2);
}

TEST_F(SimulationTeamDataTest, SavedRolesAreTheFallback) {
    EXPECT_EQ(frame.teamData[0]->GetFootballerFromTeamRole(TeamRole::Penalty, frame), -1);
    // Index 1 is the penalty role. The saved id counts only if he is on the pitch: 9 is, while 14
    // gives -1, just as if nobody had been saved.
    inputs->clubs[0].teamRoles[1] = 9;
    EXPECT_EQ(frame.teamData[0]->GetFootballerFromTeamRole(TeamRole::Penalty, frame), 9);
    inputs->clubs[0].teamRoles[1] = 14;
    EXPECT_EQ(frame.teamData[0]->GetFootballerFromTeamRole(TeamRole::Penalty, frame), -1)
        << "he doesn't play";
}

TEST_F(SimulationTeamDataTest, StrategiesBringBonuses) {
    auto add = [](BonusKey inKey, float inValue) {
        return std::vector<BonusEntry>{{.bonusKey = inKey, .value = inValue}};
    };
    inputs->strategies.push_back({.strategyType = TeamStrategy::Tempo,
                                  .bonus1 = add(BonusKey::TeamTempo, 0.25f),
                                  .bonus3 = add(BonusKey::TeamTempo, -0.25f)});
    auto getTempo = [&] {
        return frame.teamData[0]->GetBonusManager().GetBonusValueFixedPoint(1, BonusKey::TeamTempo);
    };
    struct Case {
        int option;
        Fix tempo;
    };
    // The bonus is added to the 1 passed in: 1 + 0.25 for option 0 and 1 - 0.25 for option 2.
    // Option 1 comes after both and so shows that no earlier bonus is left over. Option 7 doesn't
    // exist and brings none.
    for (auto [option, tempo] : {Case{0, 1.25}, Case{2, 0.75}, Case{1, 1}, Case{7, 1}}) {
        frame.ChangeTeamData(0).SetStrategy(frame, TeamStrategy::Tempo, option);
        EXPECT_EQ(getTempo(), tempo) << option;
    }
}

TEST_F(SimulationTeamDataTest, WhoMovesBackAndUpAtOnceGetsNoBonusForIt) {
    using enum TeamStrategy;
    constexpr TeamStrategy moves[] = {Pressing, DefensiveLine, TeamStructure};
    for (TeamStrategy move : moves)
        inputs->strategies.push_back({.strategyType = move,
                                      .bonus1 = {{.bonusKey = BonusKey::TackleQuality, .value = 1}},
                                      .bonus3 = {{.bonusKey = BonusKey::TackleQuality, .value = 10}}});
    struct Case {
        std::array<int, 3> options;
        Fix quality;
    };
    // A 0 and a 2 cancel each other, and the values 1 and 10 show which is left. Of 2, 0, 2 one
    // pair goes and a 10 stays; of 0, 2, 0 a 1 stays; of 2, 0, 1 nothing stays. Without a pair the
    // bonuses add up, to 3 * 1 or 2 * 10.
    for (auto [options, quality] : {Case{{0, 0, 0}, 3}, Case{{2, 1, 2}, 20}, Case{{2, 0, 1}, 0},
                                    Case{{0, 2, 0}, 1}, Case{{2, 0, 2}, 10}}) {
        for (int i = 0; i < 3; i++)
            frame.ChangeTeamData(0).SetStrategy(frame, moves[i], options[i]);
        EXPECT_EQ(frame.teamData[0]->GetBonusManager().GetBonusValueFixedPoint(0, BonusKey::TackleQuality),
                  quality)
            << options[0] << options[1] << options[2];
    }
}

TEST_F(SimulationTeamDataTest, SquadOverall) {
    // The eleven have 0.5 to 0.6 in steps of 0.01, times 400.
    EXPECT_EQ(frame.teamData[0]->GetSquadOverall(frame), 2420);
    std::swap(Home(0).playerData.formationPosition, Home(10).playerData.formationPosition);
    // The eleven add up to 6.05, and 6.05 * 400 = 2420. The two who were swapped have 1.1
    // together, so 4.95 * 400 = 1980 is left.
    EXPECT_EQ(frame.teamData[0]->GetSquadOverall(frame), 1980) << "two out of position count nothing";
}

}

/*
 * Checks how a footballer's form follows from overall, position and fitness, and how an injury and
 * the minutes played move on with the updates. The form test builds its own PlayerData from a
 * MatchFootballer, while the other two change slot 9 of the home team in the fixture's frame and
 * then drive him through OnUpdate.
 */
#include "match/engine/SimDesignData.h"
#include "tests/match/MatchFixture.h"

namespace {

using PlayerDataTest = FrameTest;
using Fitness = MatchFootballer::Fitness;

TEST_F(PlayerDataTest, Form) {
    struct Case {
        const char* name;
        float overall;
        FootballerPosition position;
        Fitness fitness;
        Fix form;
    } cases[] = {
        {"worst of all", 0.5f, FootballerPosition::Striker, Fitness::MatchFit, 1},
        {"average", 0.585f, FootballerPosition::Striker, Fitness::MatchFit, 8},
        {"best of all", 0.67f, FootballerPosition::Striker, Fitness::MatchFit, 10},
        {"tired", 0.67f, FootballerPosition::Striker, Fitness::Low, 8},
        {"out of position", 0.67f, FootballerPosition::DefenderLeft, Fitness::MatchFit, 4},
        {"injured and out of position", 0.67f, FootballerPosition::DefenderLeft, Fitness::Injured, 2},
        {"exhausted", 0.55f, FootballerPosition::Striker, Fitness::Critical, 1},
    };
    for (const Case& test : cases) {
        MatchFootballer footballer = {
            .id = 99, .preferedPosition = {test.position}, .overall = test.overall, .fitness = test.fitness};
        PlayerData data;
        // The slot has to be set before Setup, which works out the form with it. Slot 9 is a
        // striker's, so an overall of 0.67 gives 10 to a fit striker but 4 to a left defender.
        data.SetFormationPosition(9);
        data.Setup(footballer, 0, frame);
        EXPECT_EQ(data.form, test.form) << test.name;
        data.UpdateFormOnChanges(footballer, frame, 0);
        EXPECT_EQ(data.form, test.form) << test.name << ", after the kick-off";
    }
}

TEST_F(PlayerDataTest, MinorInjuriesHealOrGetWorse) {
    PlayerData& data = Home(9).playerData;
    data.form = 10;
    data.SetInjury(PlayerData::Injury::Minor);
    EXPECT_EQ(data.form, 7);

    // Counted before the loop, so that the minor injury as a whole, however it ends, costs one
    // random draw and not one per frame.
    int64_t samples = match.random.SampleCount();
    int frames = 0;
    for (; data.injury == PlayerData::Injury::Minor; frames++)
        data.OnUpdate(frame, Home(9));
    EXPECT_EQ(frames, 1349) << "ten minutes";
    EXPECT_EQ(match.random.SampleCount(), samples + 1);
    bool hasRecovered = data.injury == PlayerData::Injury::None;
    EXPECT_TRUE(frame.HasMatchEvent(hasRecovered ? MatchEvent::InjuryRecovery : MatchEvent::MajorInjury));
}

TEST_F(PlayerDataTest, BreaksAreNotPlayed) {
    frame.playState = FirstHalfEndState();
    Home(9).playerData.OnUpdate(frame, Home(9));
    EXPECT_EQ(Home(9).playerData.minutesPlayed, 0);
}

}

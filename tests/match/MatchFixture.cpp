#include "tests/match/MatchFixture.h"

std::shared_ptr<MatchInputs> MatchFixture::MakeInputs(int inSeed) {
    using enum FootballerPosition;
    struct Slot {
        FootballerPosition position;
        float x, y;
    };
    constexpr Slot slots[] = {
        {GoalKeeper, 0.05f, 0.5f},      {DefenderLeft, 0.3f, 0.85f},    {DefenderCentre, 0.25f, 0.62f},
        {DefenderCentre, 0.25f, 0.38f}, {DefenderRight, 0.3f, 0.15f},   {MidfielderLeft, 0.55f, 0.85f},
        {MidfielderCentre, 0.5f, 0.6f}, {MidfielderCentre, 0.5f, 0.4f}, {MidfielderRight, 0.55f, 0.15f},
        {Striker, 0.75f, 0.6f},         {Striker, 0.75f, 0.4f},
    };

    auto inputs = std::make_shared<MatchInputs>();
    inputs->randomSeed = inSeed;
    inputs->rules = MatchInputs::newestRules;
    Formation& formation = inputs->formations.emplace_back();
    for (int i = 0; i < 11; i++)
        formation.positionData.push_back({i, slots[i].position, {slots[i].x, slots[i].y}});
    inputs->playstyles.push_back({.id = 0, .strategies = std::vector<int32_t>(10, 1)});
    inputs->halfTimeTactics.push_back({.id = 0, .attackDuration = 10, .defenceDuration = 20});

    for (int team = 0; team < 2; team++) {
        MatchClub& club = inputs->clubs[team];
        club.isPlayerTeam = team == 0;
        club.mentalityID = 2;
        club.teamRoles.fill(-1);
        for (int i = 0; i < 18; i++) {
            MatchFootballer& footballer = club.footballers.emplace_back();
            footballer.id = team * 100 + i + 1;
            footballer.preferedPosition = {slots[i % 11].position};
            footballer.overall = footballer.designOverall = 0.5f + 0.01f * static_cast<float>(i);
            if (i >= 11) continue;
            footballer.formationPosition = i;
            club.startingEleven.push_back(footballer.id);
        }
    }
    return inputs;
}

FrameTest::FrameTest(std::shared_ptr<MatchInputs> inInputs) : inputs(std::move(inInputs)), match(inputs) {
    frame.SetupFirstFrame(match);
    frame.playState = LiveMatchState();
}

void FrameTest::NextFrame() {
    frame.OnExit();
    HighlightFrameData previous = frame;
    frame.StartFrame(previous, match);
    frame.OnStart();
}

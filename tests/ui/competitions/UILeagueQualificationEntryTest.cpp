/*
 * Builds a qualification entry by hand under the root object, runs its Setup on a table of leagues
 * and standings, and checks the verdict and the goal it writes. The entry refers to the slider and
 * the two containers, and the slider to its labels, so these links are made before the first
 * Setup. Points and wins go into the user's league data, from which each Setup draws its verdict.
 * The wording of time spans is checked by itself at the end.
 */
#include "ui/competitions/UILeagueQualificationEntry.h"

#include "competitions/LeagueManager.h"
#include "competitions/LeagueUserData.h"
#include "platform/ui/Label.h"
#include "tests/app/AppFixture.h"
#include "ui/framework/Screens.h"

namespace {

using UILeagueQualificationEntryTest = AppFixture;

TEST_F(UILeagueQualificationEntryTest, TellsWhatIsMissing) {
    using enum CompetitionsDatabase::Competition;
    Start();
    ASSERT_TRUE(RunTo(UIManager::Screen::HomeScreen));
    Object& root = UIManager::instance->GetObject();
    auto& slider = root.AddChild("slider").Add<UIQualificationSlidersEntry>();
    auto& entry = root.AddChild("entry").Add<UILeagueQualificationEntry>();
    entry.pointsSlider = slider;
    entry.qualifiedContainer = root.AddChild("in");
    entry.notQualifiedContainer = root.AddChild("out");
    slider.currentValueLabel = root.AddChild("current").Add<Label>();
    slider.maxValueLabel = root.AddChild("needed").Add<Label>();

    LeagueUserData& own = *Game::instance->leagueManager->GetLeagueData();
    // Points decide for SuperCup and wins for ChampionsCup: 14 points fail in spite of 10 wins,
    // while 10 wins pass with no points.
    const struct {
        CompetitionsDatabase::Competition competition;
        int32_t points, wins;
        bool isQualified;
        const char* needed;
    } cases[] = {
        {Cup, 0, 0, true, ""},
        {SuperCup, 14, 10, false, "/15 pts"},
        {SuperCup, 15, 0, true, "/15 pts"},
        {ChampionsCup, 15, 9, false, "/10 wins"},
        {ChampionsCup, 0, 10, true, "/10 wins"},
        {EliteLeague, 15, 10, false, "/10 wins"}, // the user has no rank yet
    };
    for (const auto& each : cases) {
        own.qualificationsPointsForSuperCup = each.points;
        own.winsForChampionsCup = each.wins;
        entry.competition = each.competition;
        entry.Setup();
        EXPECT_EQ(entry.qualifiedContainer->IsActive(), each.isQualified) << NameOf(each.competition);
        EXPECT_NE(entry.notQualifiedContainer->IsActive(), each.isQualified);
        EXPECT_EQ(slider.maxValueLabel->Text(), each.needed);
    }

    // 36 hours are one and a half days and already read as 2 d, while 35 hours stay hours.
    auto say = UILeagueQualificationEntry::GetTimeText;
    EXPECT_EQ(say(TimeSpan::Hours(36)), "in 2 d");
    EXPECT_EQ(say(TimeSpan::Hours(35)), "in 35 h");
    EXPECT_EQ(say(TimeSpan::Minutes(71)), "in 71 min");
    EXPECT_EQ(say(TimeSpan::Seconds(71)), "in 71 s");
}

}

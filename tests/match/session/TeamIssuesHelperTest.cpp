/*
 * Tests the advice a user gets during a match: what goes wrong in the team, which remedy is
 * proposed, and when the captain asks for another formation. Events and player data are written
 * into a match that stands still at minute 60, and the issues are then worked out anew from that
 * state. A click on an issue gives a strategy order, which in turn changes what is proposed next.
 * The tests therefore depend on the order of their steps.
 */
#include "match/session/TeamIssuesHelper.h"

#include "data/DebugUtility.h"
#include "data/Localisation.h"
#include "tests/match/session/SessionFixture.h"

namespace {

using Category = TeamIssue::Category;

class TeamIssuesHelperTest : public SessionTest {
protected:
    TeamIssuesHelperTest() {
        Localisation::folder = "content/Data/Localisation/";
        Localisation::LoadData();
        DebugUtility::isPlaying = true; // else texts have no values
        shown.frame->timeStamp = 60;
        player->squadManager.ResetMatchSubs();
    }

    // Keeps the order of the list, so the tests also check which issue comes first.
    std::string Issues() {
        std::string names;
        for (const TeamIssue& issue : TeamIssuesHelper::GetCurrentTeamIssues(Match(), *player))
            names += NameOf(issue.category) + " ";
        return names;
    }
    void Add(MatchEvent inEvent, int8_t inTeam, int inCount, FixVec3 inBallPosition = {}) {
        for (int i = 0; i < inCount; i++) {
            // Everything happens at 40, so only the place in the list tells what followed what. At
            // 60 these events are recent, while at 71 they are 31 old and no longer count.
            shown.Add(inEvent, {inTeam, 1}, 40, inBallPosition);
            // An assist stays directly before whatever is added next.
            if (inEvent != MatchEvent::Assist) shown.Add(MatchEvent::BallKick, {}, 40);
        }
    }

    ShownMatch& shown = ShowMatch();
};

TEST_F(TeamIssuesHelperTest, FindsWhatIsWrong) {
    EXPECT_EQ(Issues(), "LowChances ");
    shown.frame->timeStamp = 29;
    EXPECT_EQ(Issues(), "") << "it is early";
    shown.frame->timeStamp = 60;
    Add(MatchEvent::Shot, 0, 2);
    EXPECT_EQ(Issues(), "");
    Add(MatchEvent::ShotOnTarget, 1, 3);
    EXPECT_EQ(Issues(), "");
    // The opponent's fourth attempt tips the scale; three were not enough.
    Add(MatchEvent::Shot, 1, 1);
    EXPECT_EQ(Issues(), "OpponentChancesHigh ");
    // Passes from the centre (z 0.5) that lead to shots point to the midfield, crosses from the
    // side (z 0.9) with an assist to the wide area.
    for (int i = 0; i < 4; i++) {
        Add(MatchEvent::Pass, 1, 1, {0.5, 0, 0.5});
        Add(MatchEvent::Shot, 1, 1);
        Add(MatchEvent::Cross, 1, 1, {0.5, 0, 0.9});
        Add(MatchEvent::Assist, 1, 1);
        Add(MatchEvent::Pass, 1, 1, {0.3, 0, 0.9}); // too far back
        Add(MatchEvent::Shot, 1, 1);
    }
    // A long ball matters only if the same team shoots next. Here the user's team does, so the
    // issue appears only with the second long ball below.
    Add(MatchEvent::LongBall, 1, 1);
    Add(MatchEvent::Shot, 0, 1);
    EXPECT_EQ(Issues(), "OpponentChancesHigh WeakMidfield WeakWideArea ");
    Add(MatchEvent::LongBall, 1, 1);
    Add(MatchEvent::Shot, 1, 1);
    EXPECT_EQ(Issues(), "OpponentChancesHigh WeakMidfield WeakWideArea WeakToLongBalls ");
    shown.frame->timeStamp = 71;
    EXPECT_EQ(Issues(), "LowChances ") << "half an hour later";
}

TEST_F(TeamIssuesHelperTest, ProposesRemedies) {
    PlayerData& weakest = *shown.frame->GetPlayerData({0, 3});
    weakest.form = 2;
    EXPECT_EQ(Issues(), "LowChances ") << "his card still shows a neutral 6";
    // After 15 minutes a form of 2 shows as 5.0 on the card, low enough for an issue.
    weakest.minutesPlayed = 15;
    footballers->data[13].stats.stats.fill(1); // better than N14, who plays there too
    auto issues = TeamIssuesHelper::GetCurrentTeamIssues(Match(), *player);
    ASSERT_EQ(issues.size(), 2u);
    EXPECT_EQ(issues[0].GetDescription(*player), "Footballer N3’s form is really low. (5.0)");
    EXPECT_EQ(issues[0].GetSolutionDescription(*player), "In: N13");
    EXPECT_EQ(issues[0].GetSolutionCurrentStateDescription(Match()), "Out: N3");
    EXPECT_EQ(
        (TeamIssue{.category = Category::LowStamina, .footballerID = 3, .staminaValue = 0.45f}.GetDescription(
            *player)),
        "Footballer N3’s stamina is really low. (45%)");
    issues[0].OnClick(Match());
    issues[1].OnClick(Match());
    const auto& orders = *Match().GetStrategyOrderController();
    EXPECT_EQ(orders.GetAllOrders<SubstitutionOrder>().at(0)->newDatabaseID, 13);
    EXPECT_EQ(orders.GetAllOrders<TacticsChangeOrder>().at(0)->id, 0);
    EXPECT_EQ(issues[1].GetSolutionDescription(*player), "All-out attack");
    // The match hasn't carried out the change yet, so the order alone must keep 13 from being
    // proposed twice.
    EXPECT_NE(TeamIssuesHelper::GetCurrentTeamIssues(Match(), *player)[0].targetSubID, 13)
        << "he has come on";

    issues[0].OnClick(Match());
    EXPECT_EQ(orders.GetAllOrders<SubstitutionOrder>().size(), 1u) << "he is on his way";
    // With the change for 3 these clicks would make four, but the last one adds none. The list is
    // fetched anew each time because every order changes it.
    for (int16_t id : {4, 5, 6}) {
        PlayerData& data = *shown.frame->GetPlayerData({0, id});
        data.form = 4;
        data.minutesPlayed = 45;
        TeamIssuesHelper::GetCurrentTeamIssues(Match(), *player)[0].OnClick(Match());
    }
    EXPECT_EQ(orders.GetAllOrders<SubstitutionOrder>().size(), 3u) << "as many as are allowed";
    issues = TeamIssuesHelper::GetCurrentTeamIssues(Match(), *player);
    // A negative targetSubID means that no substitute is proposed.
    EXPECT_TRUE(std::ranges::none_of(issues, [](auto& issue) { return issue.targetSubID >= 0; }));
}

// Minutes count too: 4 plays better than 3, who has just come on, but his card shows less.
TEST_F(TeamIssuesHelperTest, NamesWhoseCardShowsTheLowestForm) {
    auto play = [&](int16_t inID, Fix inForm, Fix inMinutes) {
        PlayerData& data = *shown.frame->GetPlayerData({0, inID});
        data.form = inForm;
        data.minutesPlayed = inMinutes;
    };
    play(3, 2, 15);
    play(4, 3, 45);
    EXPECT_EQ(TeamIssuesHelper::GetCurrentTeamIssues(Match(), *player)[0].footballerID, 4);
    // Forms of 3 and 2.8 after 45 minutes look alike on the card, so the real form decides.
    play(5, 2.8, 45);
    EXPECT_EQ(TeamIssuesHelper::GetCurrentTeamIssues(Match(), *player)[0].footballerID, 5)
        << "of two alike who plays worse";
    play(9, 2, 45);
    EXPECT_EQ(TeamIssuesHelper::GetCurrentTeamIssues(Match(), *player)[0].footballerID, 5)
        << "nobody on the bench can play for the striker";
    play(6, 4, 45);
    shown.frame->GetPlayerData({0, 6})->injury = PlayerData::Injury::Major;
    EXPECT_EQ(TeamIssuesHelper::GetCurrentTeamIssues(Match(), *player)[0].footballerID, 6)
        << "who is badly hurt comes first";
}

TEST_F(TeamIssuesHelperTest, AnInjuredSubstituteReplacesNobody) {
    // The fixture's match was set up while he was still fit. A new one is needed because the clubs
    // are read when the match is made.
    player->GetFootballer(11)->GetUserData()->fitness = FootballerFitness::Injured; // the other goalkeeper
    ShownMatch& match = ShowMatch();
    match.frame->timeStamp = 60;
    for (int16_t id : {0, 3}) {
        PlayerData& data = *match.frame->GetPlayerData({0, id});
        // The goalkeeper gets form 2 and footballer 3 gets 5, so by form alone the goalkeeper
        // would come first.
        data.form = 2 + id;
        data.minutesPlayed = 90;
    }
    EXPECT_EQ(TeamIssuesHelper::GetCurrentTeamIssues(Match(), *player)[0].footballerID, 3)
        << "the goalkeeper is worse, but has to stay";
}

// The captain speaks up if the last half hour went badly, but not soon after the formation was changed.
TEST_F(TeamIssuesHelperTest, TheCaptainWantsAnotherFormation) {
    using Reason = TeamAIController::Reason;
    auto ask = [&] { return TeamAIController::GetFormationReccomendation(Match()).reason; };
    EXPECT_EQ(ask(), Reason::None) << "they can play no other one";
    // Second positions for 5 and 8 make another formation playable; before that there is nothing
    // to recommend.
    footballers->data[5].preferedPosition.push_back(DefensiveMidfielder);
    footballers->data[8].preferedPosition.push_back(AttackingMidfielderCentre);
    EXPECT_EQ(ask(), Reason::CanCounter);
    Add(MatchEvent::Shot, 0, 1);
    EXPECT_EQ(ask(), Reason::None);
    Add(MatchEvent::ShotOnTarget, 1, 3);
    EXPECT_EQ(ask(), Reason::BeingCountered);
    EXPECT_EQ(TeamAIController::GetFormationReccomendation(Match()).formation->name, "4-1-2-1-2")
        << "one more behind";
    shown.frame->timeStamp = 29;
    EXPECT_EQ(ask(), Reason::None) << "it is early";
    shown.frame->timeStamp = 60;
    auto order = std::make_shared<TacticsChangeOrder>();
    order->isFormation = true;
    // The change lies 20 before the clock. The same events gave BeingCountered at 60 above, so
    // only this order silences the captain.
    order->SetTimeStamp(40);
    shown.AddOrder(order, true);
    EXPECT_EQ(ask(), Reason::None);
}

}

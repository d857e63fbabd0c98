/*
 * Tests the bot that manages a team: which orders it gives when rules, events and the state of its
 * footballers call for them. The tests fill the rule tables by hand, put events and player data
 * into a match that stands still, move the clock and then call the bot. Its decisions are read
 * back from the match's strategy orders, through TakeTactics for tactics and GetOrders for the
 * rest. Rules, match and orders last for a whole test, so each step builds on those before it.
 */
#include "match/session/TeamAIController.h"

#include "tests/match/session/SessionFixture.h"

namespace {

using Rules = BotMatchEventRulesDatabase;
using BotEvent = Rules::BotMatchEvent;
using Action = Rules::BotMatchAction;

class TeamAIControllerTest : public SessionTest {
protected:
    // This body runs after the members are initialised, so the bot exists before its rules are
    // set. The databases share the fixture's objects, and a test can still change rules->data
    // later.
    TeamAIControllerTest() {
        app.databases->botMatchEventRulesDatabase.Set(rules);
        app.databases->botHalfTimeRulesDatabase.Set(halfTimeRules);
    }

    template <class Order> std::vector<std::shared_ptr<Order>> GetOrders() {
        return Match().GetStrategyOrderController()->GetAllOrders<Order>();
    }
    // The tactics ordered for the bot's team since the last call.
    std::string TakeTactics() {
        // mSeen is the number of orders already read, so a call returns just the new ones. Teams
        // aren't told apart: the user's orders appear too, and a change of formation reads
        // "mentality0" because its id stays 0.
        std::string text;
        auto orders = GetOrders<TacticsChangeOrder>();
        for (; mSeen < orders.size(); mSeen++)
            text +=
                fmt::format("{}{} ", orders[mSeen]->isPlayStyle ? "style" : "mentality", orders[mSeen]->id);
        return text;
    }

    std::shared_ptr<Rules> rules = std::make_shared<Rules>();
    std::shared_ptr<BotHalfTimeRulesDatabase> halfTimeRules = std::make_shared<BotHalfTimeRulesDatabase>();
    ShownMatch& shown = ShowMatch();
    // Has to come after shown, since members are initialised in this order and ShowMatch sets up
    // the match that the bot is given.
    TeamAIController bot{*opponent, Match()};

private:
    size_t mSeen = 0;
};

TEST_F(TeamAIControllerTest, ReactsByTheRules) {
    // The number after the action is the id to order: the first rule leads to "mentality1".
    rules->data = {{0, BotEvent::FirstHalfStarted, Action::ChangeTactic, 1, 1},
                   {1, BotEvent::PlayerTeamScored, Action::ChangeTactic, 3, 1},
                   {2, BotEvent::BotTeamReceivedRedCard, Action::ChangePlaystyle, 2, 1},
                   {3, BotEvent::PlayerTeamChangesTactic, Action::ChangeTactic, 2, 1},
                   {4, BotEvent::PlayerTeamChangesPlaystyle, Action::DoNothing, 0, 1},
                   {5, BotEvent::BotTeamScored, Action::ChangeTactic, 1, 1, "Nonsense == True"}};
    bot.OnMatchStart();
    EXPECT_EQ(TakeTactics(), "mentality1 ");
    auto happen = [&](MatchEvent inEvent, int8_t inTeam, Fix inTime) {
        shown.Add(inEvent, {inTeam, 1}, inTime);
        Match().SetCurrentTime(inTime.ToFloat());
        bot.OnSimulationUpdate();
        return TakeTactics();
    };
    EXPECT_EQ(happen(MatchEvent::Goal, 0, 5), "mentality3 ");
    EXPECT_EQ(happen(MatchEvent::Goal, 0, 6), "") << "the first of several in a row counts";
    EXPECT_EQ(happen(MatchEvent::RedCard, 1, 7), "style2 ");
    // The condition "Nonsense == True" isn't met, so rule 5 gives no order.
    EXPECT_EQ(happen(MatchEvent::Goal, 1, 8), "") << "the rule doesn't apply";

    auto order = std::make_shared<TacticsChangeOrder>();
    order->id = 4;
    Match().AddOrder(order);
    // No update is called here. The bot answers within AddOrder, so the user's 4 is followed at
    // once by the 2 of rule 3.
    EXPECT_EQ(TakeTactics(), "mentality4 mentality2 ");
    order = std::make_shared<TacticsChangeOrder>();
    order->isFormation = true;
    Match().AddOrder(order);
    EXPECT_EQ(TakeTactics(), "mentality0 ") << "a formation leaves it cold";
}

TEST_F(TeamAIControllerTest, ExtremeMentalitiesLastForALimitedTime) {
    rules->data = {{0, BotEvent::FirstHalfStarted, Action::ChangeTactic, 0, 1},
                   {1, BotEvent::PlayerTeamScored, Action::ChangeTactic, 0, 1}};
    bot.OnMatchStart();
    EXPECT_EQ(TakeTactics(), "mentality0 ");
    Match().SetCurrentTime(3);
    bot.OnSimulationUpdate();
    EXPECT_EQ(TakeTactics(), "") << "there is time left";
    // This talk sets no mentality for the second half.
    auto talks = std::make_shared<HalfTimeTacticsDatabase>();
    talks->data = {{.id = 0}};
    app.databases->halfTimeTacticsDatabase.Set(talks);
    bot.OnHalfTime(false);
    // The bot leaves mentality 0 by itself and returns to 2 when the talk has nothing to say about
    // it.
    EXPECT_EQ(TakeTactics(), "mentality2 ");
    shown.Add(MatchEvent::Goal, {0, 1}, 50);
    Match().SetCurrentTime(50);
    bot.OnSimulationUpdate();
    // The rule for this goal asks for mentality 0 once more, but the bot doesn't go back to it.
    EXPECT_EQ(TakeTactics(), "");
}

// The match was interrupted while everybody attacked.
TEST_F(TeamAIControllerTest, EndsAnAttackThatBeganBefore) {
    // The id keeps its default 0, the all-out attack. The order is given before the next bot
    // exists, so that bot can know of the attack only from the match, not from its own memory.
    auto attack = std::make_shared<TacticsChangeOrder>();
    attack->teamID = 1;
    Match().AddOrder(attack);
    TeamAIController next(*opponent, Match());
    shown.frame->OnHalfTimeTactic({}, 1); // the time of the attack is over
    Match().SetCurrentTime(3);
    next.OnSimulationUpdate();
    EXPECT_EQ(TakeTactics(), "mentality0 mentality2 ");
}

TEST_F(TeamAIControllerTest, ReplacesWhoIsHurtOrPlaysWorst) {
    rules->data = {{0, BotEvent::FirstHalfStarted, Action::ChangeFootballer, 0, 1}};
    shown.frame->GetPlayerData({1, 22 + 4})->form = 0.5;
    shown.frame->GetPlayerData({1, 22 + 6})->form = 0.25;
    shown.frame->GetPlayerData({1, 22 + 6})->redCard = 1; // nobody may replace a footballer who was sent off
    shown.frame->GetPlayerData({1, 22 + 9})->injury = PlayerData::Injury::Minor;
    // Five calls give five chances but only two changes: first 31, who is hurt, then 26 with form
    // 0.5. Footballer 28 is worse with 0.25, but his red card rules him out.
    for (int i = 0; i < 5; i++)
        bot.OnMatchStart();
    auto orders = GetOrders<SubstitutionOrder>();
    ASSERT_EQ(orders.size(), 2u) << "nobody on the bench is better than the others";
    EXPECT_EQ(orders[0]->targetDatabaseID, 22 + 9);
    EXPECT_TRUE(orders[0]->newDatabaseID == 33 + 9 || orders[0]->newDatabaseID == 33 + 10) << "a striker too";
    EXPECT_EQ(orders[1]->targetDatabaseID, 22 + 4);
    EXPECT_EQ(orders[1]->newDatabaseID, 33 + 4);

    rules->data[0].matchEvent = BotEvent::BotTeamPlayerInjury;
    shown.frame->GetPlayerData({1, 22 + 8})->injury = PlayerData::Injury::Major;
    // No event tells of this injury, and the clock hasn't moved. The bot has to find it in the
    // player data.
    bot.OnSimulationUpdate();
    orders = GetOrders<SubstitutionOrder>();
    ASSERT_EQ(orders.size(), 3u) << "now somebody is better than he is";
    EXPECT_EQ(orders[2]->targetDatabaseID, 22 + 8);
}

// The clock has already passed the moment of the injury.
TEST_F(TeamAIControllerTest, SeesWhoIsHurtWhileTheRestIsSkipped) {
    rules->data = {{0, BotEvent::BotTeamPlayerInjury, Action::ChangeFootballer, 0, 1}};
    shown.frame->GetPlayerData({1, 22 + 9})->injury = PlayerData::Injury::Minor;
    shown.Add(MatchEvent::MinorInjury, {1, 22 + 9}, 5);
    // Both updates come after the injury at 5, and together they may order only one change.
    for (float time : {6.0f, 7.0f}) {
        Match().SetCurrentTime(time);
        bot.OnSimulationUpdate();
    }
    auto orders = GetOrders<SubstitutionOrder>();
    ASSERT_EQ(orders.size(), 1u);
    EXPECT_EQ(orders[0]->targetDatabaseID, 22 + 9);

    // An injured footballer who was left on is looked at again when his injury gets worse.
    PlayerData& other = *shown.frame->GetPlayerData({1, 22 + 8});
    // The first pass sees a minor injury and does nothing. If the bot then ticked him off for
    // good, the major one would go unanswered and the count would stay at 1.
    for (bool isWorse : {false, true}) {
        other.injury = isWorse ? PlayerData::Injury::Major : PlayerData::Injury::Minor;
        rules->data[0].action = isWorse ? Action::ChangeFootballer : Action::DoNothing;
        bot.OnSimulationUpdate();
    }
    EXPECT_EQ(GetOrders<SubstitutionOrder>().size(), 2u);
}

TEST_F(TeamAIControllerTest, KnowsWhoWasChangedBefore) {
    rules->data = {{0, BotEvent::FirstHalfStarted, Action::ChangeFootballer, 0, 1}};
    auto before = std::make_shared<SubstitutionOrder>();
    before->teamID = 1;
    before->targetDatabaseID = 22 + 4;
    before->newDatabaseID = 33 + 4;
    Match().AddOrder(before);
    shown.frame->GetPlayerData({1, 22 + 4})->form = 0.25;
    shown.frame->GetPlayerData({1, 22 + 9})->injury = PlayerData::Injury::Minor;
    TeamAIController next(*opponent, Match());
    next.OnMatchStart();
    // The match stands still, so 26 is still on the pitch with form 0.25 and would be the next
    // choice. The count stays at 2 because his change is already among the orders.
    next.OnMatchStart();
    auto orders = GetOrders<SubstitutionOrder>();
    ASSERT_EQ(orders.size(), 2u);
    EXPECT_EQ(orders[1]->targetDatabaseID, 22 + 9);
}

// The rules are written for the user's opponent. A bot that plays for the user's team has to see the score
// from its own side.
TEST_F(TeamAIControllerTest, JudgesByTheScoreOfItsOwnTeam) {
    rules->data = {{0, BotEvent::BotTeamScored, Action::ChangeTactic, 3, 1, "CurrentMatch_GoalDelta <= -1"}};
    TeamAIController standIn(*player, Match());
    auto happen = [&](MatchEvent inEvent, int8_t inTeam, Fix inTime) {
        shown.Add(inEvent, {inTeam, static_cast<int16_t>(22 * inTeam + 9)}, inTime);
        Match().SetCurrentTime(inTime.ToFloat());
        bot.OnSimulationUpdate();
        standIn.OnSimulationUpdate();
        return TakeTactics();
    };
    EXPECT_EQ(happen(MatchEvent::Goal, 1, 5), "mentality3 ") << "the goal itself counts";
    // Keeps the next goal from being passed over as one of several in a row.
    happen(MatchEvent::Foul, 0, 6);
    EXPECT_EQ(happen(MatchEvent::Goal, 0, 7), "") << "only level";
    happen(MatchEvent::Foul, 0, 8);
    EXPECT_EQ(happen(MatchEvent::Goal, 0, 9), "mentality3 ");
    EXPECT_EQ(GetOrders<TacticsChangeOrder>().back()->teamID, 0);
}

TEST_F(TeamAIControllerTest, ChoosesATalkThatSuits) {
    halfTimeRules->data = {{0, 0, true, 1, "LoginCountModulo == 0"},
                           {1, 2, false, 0, "LoginCountModulo == 0"}};
    bot.OnHalfTime(false);
    bot.OnHalfTime(false); // again, as after an interruption in the break
    auto talks = GetOrders<HalfTimeTacticOrder>();
    ASSERT_EQ(talks.size(), 1u);
    EXPECT_NE(talks[0]->id, 0) << "excluded";
}

TEST_F(TeamAIControllerTest, RulesForOneActionMultiply) {
    // The last number is the weight. For the first half ChangeTactic gets 0 * 100 = 0 against 1
    // for DoNothing; a sum would give it 100 and nearly every choice.
    rules->data = {{0, BotEvent::Any, Action::ChangeTactic, 1, 0},
                   {1, BotEvent::Any, Action::ChangeTactic, 1, 100},
                   {2, BotEvent::FirstHalfStarted, Action::DoNothing, 0, 1}};
    for (int i = 0; i < 20; i++)
        EXPECT_EQ(rules->GetAction(BotEvent::FirstHalfStarted)->action, Action::DoNothing);
    // Even a weight of 0 is chosen if no other action is left.
    EXPECT_EQ(rules->GetAction(BotEvent::SecondHalfStarted)->action, Action::ChangeTactic)
        << "there is no other";
    rules->data.clear();
    // Without rules the result is empty, so callers have to check it before they use it.
    EXPECT_FALSE(rules->GetAction(BotEvent::FirstHalfStarted));
}

}

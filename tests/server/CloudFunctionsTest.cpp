/*
 * Sends backend functions through the embedded server and checks their answers as JSON or as typed
 * results. One test walks the whole enum and sorts each value by two sets: those in `unknown` must
 * throw, those in `silent` must answer null, and the rest must answer with an object. The others
 * check that developer functions work only while the static switch `servesDevelopers` is on, and
 * that unreadable requests leave the records as they were. The switch is shared by the whole
 * process, so a test that turns it on turns it off again at its end.
 */
#include "server/CloudFunctions.h"

#include "backend/AzureFunction.h"
#include "backend/contract/CareerFunctions.h"
#include "backend/contract/CompetitionFunctions.h"
#include "backend/contract/StoreFunctions.h"
#include "competitions/LeagueUserData.h"
#include "economy/FinancesUserData.h"
#include "platform/base/Json.h"
#include "server/functions/DeveloperFunctions.h"
#include "tests/server/ServerFixture.h"

#include <set>

using namespace PlayFabInterfaces;
using enum AzureFunction;

namespace {

// This version of the game never calls them.
const std::set<AzureFunction> unknown = {SetTitleNewsDataUpdateTime,
                                         GetSquadUserData,
                                         SetInitialSquad,
                                         DebugPurchase,
                                         CreateSuperCups,
                                         CreateEliteLeague,
                                         CreateChampionCups,
                                         DebugRequestRecoverSquadTimers,
                                         DebugSponsorRefreshOptions,
                                         DebugSponsorCompleteBonus,
                                         DebugSponsorCompleteMatches,
                                         UpdateLeaderboardStatistic,
                                         EditorForceMigration,
                                         EditorRetrieveMigrationStatus,
                                         AzureFunction::RequestDebugSetHighestLeagueReached,
                                         LogAnalytics,
                                         UpdateActiveEvents,
                                         OnMultiplayerLobbyStart,
                                         WeeklyObjectiveTick,
                                         DebugGoToStarLeague,
                                         DebugTriggerStarLeagueEndSeason,
                                         TriggerForceUpdateEvent};

// Nobody reads their answers.
const std::set<AzureFunction> silent = {UpdateLanguageTag,
                                        UpdateCountryTag,
                                        UpdatePrivacyVersion,
                                        RequestFullAvatarURL,
                                        RequestUserNameUpdate,
                                        SetFirebaseToken,
                                        SendPushNotification,
                                        GDPR_ExportAccount,
                                        GDPR_DeleteAccount,
                                        GDPR_RemoveDeletionRequest,
                                        RequestSoftUpdateVersion,
                                        ResetReconnectionData,
                                        ClearPlayerUserData,
                                        UpdateGameStateUserData,
                                        UpdateTutorialUserData,
                                        RequestUpdateIDs,
                                        OnSeasonStart,
                                        AzureFunction::RequestUpdateStoreBundlesData,
                                        RequestReadNews,
                                        RecordTweetSeen,
                                        OnMultiplayerMatchEnd,
                                        RejectFriendsLeagueInvite};

class CloudFunctionsTest : public ServerFixture {};

// The loop runs over the enum's own list of values, so a function that is added later is tested
// without a change here. Unless it is put into one of the two sets, it has to answer with an
// object that has members. The calls run in the enum's order on one account, so each meets the
// state that the earlier ones have left.
TEST_F(CloudFunctionsTest, EachThatTheGameCallsAnswers) {
    std::string user = LogIn().playfabID;
    Call(AzureFunction::RequestNewGameUserDataSetup, RequestBase());
    for (const EnumType::Value& value : EnumTypeOf<AzureFunction>().Values()) {
        SCOPED_TRACE(value.name);
        auto function = static_cast<AzureFunction>(value.number);
        if (unknown.contains(function)) {
            // A refusal has to arrive as a PlayFabError. Another kind of exception, or a polite
            // empty answer, fails here.
            EXPECT_THROW(Call(function, RequestBase()), PlayFabError);
            continue;
        }
        Json answer = Json::Parse(Call(function, RequestBase()));
        if (silent.contains(function)) {
            EXPECT_TRUE(answer.IsNull());
            continue;
        }
        // Its answer has no members: what it has done is read from the shared group.
        EXPECT_EQ(answer.Members().empty(), function == ResolveCompetitionMatches);
        // The members are judged by their names and contents alone, which works for any answer
        // type without listing the types.
        for (const Json::Member& member : answer.Members()) {
            // No record may be missing: the game would go on without one.
            EXPECT_TRUE(!member.name.ends_with("UserData") || !member.value.IsNull()) << member.name;
            // A member with this field reports the balances after the call. They are compared with
            // what the store holds now, so an answer that was filled in before the payment, or a
            // payment that was never stored, shows up as a difference.
            const Json* money = member.value.Find("moneyAmount");
            if (!money) continue;
            auto balances = OpenStore().GetBalances(user);
            EXPECT_EQ(money->Whole(), balances["MN"]);
            EXPECT_EQ(member.value.Find("superstarTokenAmount")->Whole(), balances["SS"]);
        }
    }
}

// The same gift is sent twice, first with the switch off and then with it on, so the switch alone
// explains the different outcome. After that the jump through the seasons is tried once within a
// season and once across three.
TEST_F(CloudFunctionsTest, OnlyADeveloperGivesHimselfMoneyAndTime) {
    std::string user = LogIn().playfabID;
    Call(AzureFunction::RequestNewGameUserDataSetup, RequestBase());
    RequestFinanceModify gift;
    gift.data = std::make_shared<FinanceModifyData>();
    gift.data->influenceAmount = 500;
    // Reads the store anew at each call, so it shows what was stored and not what an answer
    // claims.
    auto influence = [&] { return OpenStore().GetBalances(user)["IN"]; };
    int32_t before = influence();
    // The refusal is an ordinary answer with `success` false, not an exception as for an unknown
    // function.
    EXPECT_FALSE(Call<FinanceModifyResult>(AzureFunction::ModifyFinances, gift).success);
    EXPECT_EQ(influence(), before);
    CloudFunctions::servesDevelopers = true;
    EXPECT_TRUE(Call<FinanceModifyResult>(AzureFunction::ModifyFinances, gift).success);
    EXPECT_EQ(influence(), before + 500);
    auto xp = Json::Parse(Call(AzureFunction::RequestAddCareerXPDebug, RequestBase()));
    EXPECT_GT(xp.Find("careerXPUserData")->Find("currentXPLevel")->Whole(), 0);
    // On to the last match of the season, with all others won
    Call(AzureFunction::RequestSetupCareerLeague, RequestBase());
    RequestGoToLastMatchOfSeason jump;
    jump.forcePlayerWins = true;
    // Copies the record, because the answer that holds it is a temporary. `season` and `last`
    // point into this copy and stay valid as long as it does.
    auto competitions =
        *Call<GoToLastMatchOfSeasonResult>(AzureFunction::GoToLastMatchOfTheSeason, jump).leagueUserData;
    const LeagueData& season = *competitions.careerLeagueData->leagueData;
    // The user's club stands under "0" here. Its real id can be used only in records on which
    // OnParse has been called with it.
    const MatchData* last = season.GetNextPlayerMatchData("0");
    ASSERT_TRUE(last);
    // Rounds count from 0: with 14 matches per team the last one would have r = 13.
    EXPECT_EQ(last->r, season.GetMatchCountPerTeam() - 1);
    // With all earlier matches won the club has to lead the table.
    EXPECT_EQ(season.BuildStandingsData({}, "0").front().playfabID, "0");
    // The same three seasons later
    jump.simulateXSeasons = 3;
    auto later =
        *Call<GoToLastMatchOfSeasonResult>(AzureFunction::GoToLastMatchOfTheSeason, jump).leagueUserData;
    // Three seasons have to raise both the number of leagues played and the league's id by exactly
    // 3, as if each had been played and closed in turn.
    EXPECT_EQ(later.leaguesPlayed, competitions.leaguesPlayed + 3);
    EXPECT_EQ(later.careerLeagueData->leagueID, competitions.careerLeagueData->leagueID + 3);
    // No season review may be left open, although three seasons have ended on the way.
    EXPECT_FALSE(later.isSeasonEndReviewPending);
    // `last` moves on to the new record here; the match of the first jump is not used again.
    last = later.careerLeagueData->leagueData->GetNextPlayerMatchData("0");
    ASSERT_TRUE(last);
    EXPECT_EQ(last->r, later.careerLeagueData->leagueData->GetMatchCountPerTeam() - 1);
    CloudFunctions::servesDevelopers = false;
}

// Wins are generated one at a time until the cup is over for the player, and the final placing
// must then be that of the champion.
TEST_F(CloudFunctionsTest, ADeveloperWinsACupInAMinute) {
    std::string user = LogIn().playfabID;
    Call(AzureFunction::RequestNewGameUserDataSetup, RequestBase());
    CloudFunctions::servesDevelopers = true;
    RequestFinanceModify gift;
    gift.data = std::make_shared<FinanceModifyData>();
    // Pays for the entry: a new club without a ticket is refused by this cup.
    gift.data->ticketAmount = 1;
    Call(AzureFunction::ModifyFinances, gift);
    // The word `struct` is needed: `using enum` brings in an enumerator of the same name, and this
    // spelling picks the type.
    struct PlayFabInterfaces::RequestEnterCompetition entry;
    entry.competition = CompetitionsDatabase::Competition::SuperLeagueCup;
    Call(AzureFunction::RequestEnterCompetition, entry);
    auto record = Call<SuperLeagueCupUserData>(AzureFunction::Debug_ProceedSuperLeagueCupFixture);
    // The loop below reads `cupData` without asking, so the test stops here if the first call has
    // brought none.
    ASSERT_TRUE(record.cupData && record.cupData->sharedData);
    DebugRequestGenerateSuperLeagueCupMatch win;
    win.biased = win.win = true;
    // The limit of 10 turns a cup that never ends into a failed check instead of an endless loop.
    for (int i = 0; i < 10 && !record.cupData->IsFinishedForPlayer(); i++) {
        record = Call<SuperLeagueCupUserData>(AzureFunction::Debug_GenerateSuperLeagueCupMatchResult, win);
        // Each answer replaces the whole record, so the user's id has to be given to it again
        // before its state is read.
        record.OnParse(user);
    }
    EXPECT_EQ(record.cupData->GetClassification(), CompetitionsDatabase::Classification::Champion);
    CloudFunctions::servesDevelopers = false;
}

// The requests go in as raw text through ExecuteFunction, since a typed request could not express
// them. Three are no object at all; the last is sound JSON with a word where a footballer's number
// belongs.
TEST_F(CloudFunctionsTest, WhatCantBeReadChangesNothing) {
    LogIn();
    Call(AzureFunction::RequestNewGameUserDataSetup, RequestBase());
    auto before = LogIn().userData;
    for (const char* request : {"", "null", "[]", "{\"swaps\": [{\"footballerID\": \"me\"}]}"})
        EXPECT_THROW(Ask<ExecuteFunctionResult>(&EmbeddedBackend::ExecuteFunction,
                                                ExecuteFunctionRequest{"RequestSwapPlayer", request}),
                     PlayFabError)
            << request;
    // All records are compared as stored text, so even a partial change or a needless rewrite with
    // another content would be noticed.
    EXPECT_EQ(LogIn().userData, before);
}

}

/*
 * Plays the ways a club wins and loses footballers against a test backend: training, scouting,
 * superstar contracts and the picks of a review. Each test begins with a career that the fixture
 * has just set up, sends requests through Call and checks the answer or what GetCareer reads back.
 * States that would take long to reach are written straight into a record before the next request.
 * PassTime moves the clock in between, so the order counts: a request refused before a deadline
 * may be granted after it.
 */
#include "backend/contract/FootballerFunctions.h"
#include "backend/contract/SquadFunctions.h"

#include "backend/AzureFunction.h"
#include "club/FootballerDatabase.h"
#include "club/ScoutingUserData.h"
#include "club/SquadUserData.h"
#include "club/SuperstarTransferUserData.h"
#include "club/TeamUserData.h"
#include "club/TrainingUserData.h"
#include "competitions/LeagueUserData.h"
#include "data/Databases.h"
#include "tests/server/ServerFixture.h"

using namespace PlayFabInterfaces;

namespace {

// The review's test picks him although he was not offered and then expects the squad to be without
// him, so no new career may begin with this footballer.
constexpr int32_t superstar = 540;

// A new career, with more money than it could spend.
class TransfersTest : public ServerFixture {
protected:
    // GoogleTest builds the fixture anew for each test, so no test sees another's career. The
    // balances are written after the setup, which makes them known amounts whatever the setup
    // gave.
    TransfersTest() {
        LogIn();
        Call(AzureFunction::RequestNewGameUserDataSetup, RequestBase());
        for (const char* currency : {"MN", "IN", "SS"})
            OpenStore().SetBalance(LogIn().playfabID, currency, 1'000'000);
    }

    // Writes a whole record under the name of its type, past the checks of the backend's
    // functions. Hand in a complete one: a copy from GetCareer with a few changes, or a new one
    // where the defaults are wanted.
    template <class Record> void StoreRecord(const Record& inRecord) {
        OpenStore().SetRecord(LogIn().playfabID, std::string(Record::Type().name),
                              ToJsonText(inRecord, JsonForm::Stored));
    }
};

TEST_F(TransfersTest, ATrainingBringsCardsOnce) {
    RequestStartTraining start;
    start.footballerID = GetCareer().squadUserData->startingEleven[3]->id;
    int32_t before = GetCareer().squadUserData->GetFootballer(start.footballerID)->dupls;
    auto answer = Call<TrainingResult>(AzureFunction::RequestStartTraining, start);
    ASSERT_TRUE(answer.financeModifyResult->success);
    EXPECT_GT(answer.financeModifyResult->scSpent, 0);
    ASSERT_EQ(answer.trainingUserData->trainingJobs.size(), 1u);

    RequestStartTraining refused = start;
    // Only the first row spells out std::tuple; the braced rows take their type from it. Five rows
    // name the starter at index 5, who isn't training, so that the slot must be the reason for the
    // refusal. The row with slot 1 names the one at index 3, whose training has just begun.
    for (auto [slot, footballer, isVIP] : {std::tuple(0, 5, false),
                                           {2, 5, false},
                                           {3, 5, true},
                                           {1, 3, false},
                                           {-1, 5, false},
                                           {9, 5, false}}) {
        refused.slotIndex = slot; // slot taken, locked, only with the pass; already in training; no such slot
        refused.footballerID = GetCareer().squadUserData->startingEleven[static_cast<size_t>(footballer)]->id;
        refused.isVIP = isVIP;
        EXPECT_FALSE(
            Call<TrainingResult>(AzureFunction::RequestStartTraining, refused).financeModifyResult->success)
            << slot;
    }

    RequestCompleteTraining complete;
    complete.footballerID = start.footballerID;
    EXPECT_FALSE(
        Call<TrainingResult>(AzureFunction::RequestCompleteTraining, complete).financeModifyResult->success);
    // With half of the hour gone, 25 for the whole hour gives 12.5 for the rest, and the test
    // expects it rounded up to 13.
    backend->PassTime(TimeSpan::Minutes(30));
    RequestRushTraining rush;
    rush.footballerID = start.footballerID;
    answer = Call<TrainingResult>(AzureFunction::RequestRushTraining, rush);
    EXPECT_EQ(answer.financeModifyResult->hcSpent, 13) << "half of an hour's 25";
    EXPECT_FALSE(Call<TrainingResult>(AzureFunction::RequestRushTraining, rush).financeModifyResult->success);
    for (int times = 0; times < 2; times++)
        answer = Call<TrainingResult>(AzureFunction::RequestCompleteTraining, complete);
    EXPECT_EQ(answer.squadUserData->GetFootballer(start.footballerID)->dupls, before + 2);
    EXPECT_TRUE(answer.trainingUserData->trainingJobs.empty());
}

TEST_F(TransfersTest, AScoutComesBackWithNewFootballersOfThePosition) {
    RequestStartScouting start;
    start.position = FootballerPosition::Striker;
    auto answer = Call<ScoutingResult>(AzureFunction::RequestStartScouting, start);
    ASSERT_TRUE(answer.financeModifyResult->success);
    EXPECT_EQ(answer.financeModifyResult->scSpent, 0) << "the first one is free";
    EXPECT_FALSE(
        Call<ScoutingResult>(AzureFunction::RequestStartScouting, start).financeModifyResult->success);
    // A set drops repeated ids, so the size of 4 below means four different footballers. It is
    // also sorted: the first and the last id give two different ones for the purchases further
    // down.
    std::set<int32_t> ids;
    for (const ScoutedFootballer& offer : answer.scoutingUserData->scoutingJob->scoutingResult) {
        EXPECT_TRUE(Databases::Get().footballerDatabase->GetFootballerData(offer.id).Prefers(start.position));
        EXPECT_FALSE(GetCareer().squadUserData->ContainsFootballer(offer.id));
        EXPECT_GT(offer.purchaseCost, 0);
        ids.insert(offer.id);
    }
    EXPECT_EQ(ids.size(), 4u);

    RequestPurchaseScoutedFootballer buy;
    buy.footballerID = *ids.begin();
    EXPECT_FALSE(Call<PurchaseScoutedFootballerResult>(AzureFunction::RequestPurchaseScoutedFootballer, buy)
                     .squadUserData->ContainsFootballer(buy.footballerID))
        << "he isn't back yet";
    backend->PassTime(TimeSpan::Hours(13));
    for (int times = 0; times < 2; times++)
        Call(AzureFunction::RequestPurchaseScoutedFootballer, buy);
    SaveData career = GetCareer();
    EXPECT_EQ(career.squadUserData->GetFootballer(buy.footballerID)->dupls, 0) << "signed once";
    EXPECT_EQ(career.scoutingUserData->state, ScoutingState::Completed);

    buy.footballerID = *ids.rbegin();
    // career was read after the purchase above, so storing its squad again keeps the footballer
    // already signed and adds the other by hand.
    career.squadUserData->reserveFootballers.push_back(std::make_shared<FootballerUserData>());
    career.squadUserData->reserveFootballers.back()->id = buy.footballerID;
    StoreRecord(*career.squadUserData);
    EXPECT_FALSE(Call<PurchaseScoutedFootballerResult>(AzureFunction::RequestPurchaseScoutedFootballer, buy)
                     .scoutingResult->financeModifyResult->success)
        << "he has come from a pack meanwhile";

    answer = Call<ScoutingResult>(AzureFunction::RequestRerollScoutingFootballers);
    EXPECT_FALSE(answer.financeModifyResult->success) << "without an advert";
    Call(AzureFunction::OnAdViewedComplete, RequestBase());
    answer = Call<ScoutingResult>(AzureFunction::RequestRerollScoutingFootballers);
    // Of the first four only the one signed may still be listed, and he must be marked as
    // purchased. Everybody else has to be new, so for each offer both sides are true or both are
    // false.
    for (const ScoutedFootballer& offer : answer.scoutingUserData->scoutingJob->scoutingResult)
        EXPECT_EQ(ids.contains(offer.id), offer.purchased);
    Call(AzureFunction::OnAdViewedComplete, RequestBase());
    EXPECT_FALSE(
        Call<ScoutingResult>(AzureFunction::RequestRerollScoutingFootballers).financeModifyResult->success);
    EXPECT_FALSE(Call<ScoutingResult>(AzureFunction::RequestRestartScouting).scoutingUserData->scoutingJob);
}

TEST_F(TransfersTest, WhoeverFindsNobodyGetsTheMoneyBack) {
    ScoutingUserData scouting;
    scouting.freeScoutingCompleted = true;
    // The first round asks for the refund in time, the second lets the time run out and doesn't
    // ask. Both must end with the money from before the start. Storing the same fresh record in
    // each round removes what the last one left, and with the free scouting marked as used the
    // start has its price.
    for (bool isInTime : {true, false}) {
        SCOPED_TRACE(isInTime);
        StoreRecord(scouting);
        RequestStartScouting start;
        start.position = FootballerPosition::GoalKeeper;
        auto answer = Call<ScoutingResult>(AzureFunction::RequestStartScouting, start);
        int32_t price = answer.financeModifyResult->scSpent, money = answer.financeModifyResult->moneyAmount;
        EXPECT_EQ(price, 2500);
        backend->PassTime(TimeSpan::Hours(13));
        Call(AzureFunction::RequestCompleteScouting, RequestBase());
        if (!isInTime) backend->PassTime(TimeSpan::Hours(25));
        RequestRestartScouting restart;
        restart.claimRefund = isInTime; // when it is too late, the price comes back unasked
        answer = Call<ScoutingResult>(AzureFunction::RequestRestartScouting, restart);
        EXPECT_EQ(answer.financeModifyResult->moneyAmount, money + price);
    }
}

TEST_F(TransfersTest, WhoHasSignedSomebodyGetsNothingBack) {
    ScoutingUserData scouting;
    scouting.freeScoutingCompleted = true;
    StoreRecord(scouting);
    auto job = Call<ScoutingResult>(AzureFunction::RequestStartScouting, RequestStartScouting())
                   .scoutingUserData->scoutingJob;
    // Without this the test would prove nothing, as a job with no right to a refund pays none
    // anyway.
    ASSERT_TRUE(job->canClaimRefund);
    backend->PassTime(TimeSpan::Hours(13));
    Call(AzureFunction::RequestCompleteScouting, RequestBase());
    // The user was still making room for him when the time ran out.
    backend->PassTime(TimeSpan::Hours(24) + TimeSpan::Minutes(2));
    RequestPurchaseScoutedFootballer buy;
    buy.footballerID = job->scoutingResult.at(0).id;
    auto bought = Call<PurchaseScoutedFootballerResult>(AzureFunction::RequestPurchaseScoutedFootballer, buy);
    RequestRestartScouting restart;
    restart.claimRefund = true;
    auto answer = Call<ScoutingResult>(AzureFunction::RequestRestartScouting, restart);
    EXPECT_EQ(answer.financeModifyResult->moneyAmount,
              bought.scoutingResult->financeModifyResult->moneyAmount);
}

TEST_F(TransfersTest, ASuperstarSignsRenewsAndLeaves) {
    auto list = Call<SuperstarTransferResult>(AzureFunction::RefreshSuperstarTransferList);
    ASSERT_EQ(list.superstarTransferUserData->transferList.size(), 5u);
    auto again = Call<SuperstarTransferResult>(AzureFunction::RefreshSuperstarTransferList);
    EXPECT_EQ(ToJsonText(*again.superstarTransferUserData, JsonForm::Stored),
              ToJsonText(*list.superstarTransferUserData, JsonForm::Stored))
        << "not due yet, as a second device finds out";
    EXPECT_TRUE(again.financesResult->success);

    // offer refers into list, which the loop at the end of this test assigns anew. Copy what is
    // needed into request, as below, and don't use offer after that.
    const SuperstarTransferData& offer = list.superstarTransferUserData->transferList[1];
    RequestSuperstarTransferFunction request;
    request.footballerID = offer.footballerID;
    request.seed = offer.footballerSeed + 1;
    EXPECT_FALSE(
        Call<SuperstarTransferResult>(AzureFunction::RequestSignSuperstar, request).financesResult->success);
    request.seed = offer.footballerSeed;
    auto answer = Call<SuperstarTransferResult>(AzureFunction::RequestSignSuperstar, request);
    ASSERT_TRUE(answer.financesResult->success);
    EXPECT_EQ(answer.squadUserData->GetFootballer(request.footballerID)->rContract, 15);
    EXPECT_EQ(answer.superstarTransferUserData->transferList.size(), 4u);

    // In the first league the first renewal is free, but only at the end of a contract.
    const struct { int32_t matches, price; } renewals[] = {{15, 15}, {3, 0}, {3, 15}};
    // The first row has 15 matches left and costs 15, though the free renewal is still unused. The
    // second, with 3 left, uses it up, so the third costs 15 in the same position. Each adds ten:
    // 15 becomes 25, and 3 becomes 13. The contract is rewritten in every round, so what carries
    // over is the use of the free renewal.
    for (auto& renewal : renewals) {
        SquadUserData squad = *GetCareer().squadUserData;
        squad.GetFootballer(request.footballerID)->rContract = renewal.matches;
        StoreRecord(squad);
        answer = Call<SuperstarTransferResult>(AzureFunction::RequestContractExtension, request);
        EXPECT_EQ(answer.financesResult->hcSpent, renewal.price);
        EXPECT_EQ(answer.squadUserData->GetFootballer(request.footballerID)->rContract, renewal.matches + 10);
    }

    // The superstar starts and is the captain. The whole bench is injured.
    SquadUserData squad = *GetCareer().squadUserData;
    for (const auto& substitute : squad.subFootballers)
        substitute->fitness = FootballerFitness::Injured;
    auto star = squad.GetFootballer(request.footballerID);
    star->rContract = 0;
    star->fPosID = 9;
    // He may stand in either list, so he is taken out of both; otherwise the squad would hold him
    // twice. The old starter must go to the reserves before his place is overwritten, or the squad
    // would lose him.
    std::erase(squad.subFootballers, star);
    std::erase(squad.reserveFootballers, star);
    squad.startingEleven[9]->fPosID = -1;
    squad.reserveFootballers.push_back(squad.startingEleven[9]);
    squad.startingEleven[9] = star;
    StoreRecord(squad);
    TeamUserData team = *GetCareer().teamUserData;
    // One starter holds all the roles, then the superstar takes the first. chosen is copied in
    // between, so the comparison from the second role on shows whether the expiry touched a role
    // that wasn't his.
    team.teamRoles->fill(squad.startingEleven[4]->id);
    const TeamUserData::TeamRoles chosen = *team.teamRoles;
    team.teamRoles->front() = request.footballerID;
    StoreRecord(team);
    Call(AzureFunction::RequestExpireSuperstarContract, RequestBase());
    SaveData career = GetCareer();
    EXPECT_NE(career.teamUserData->teamRoles->front(), request.footballerID);
    // Nobody else loses his role.
    EXPECT_TRUE(std::equal(chosen.begin() + 1, chosen.end(), career.teamUserData->teamRoles->begin() + 1));
    EXPECT_FALSE(career.squadUserData->ContainsFootballer(request.footballerID));
    ASSERT_EQ(career.squadUserData->startingEleven.size(), 11u);
    EXPECT_EQ(career.squadUserData->startingEleven[9]->fPosID, 9);
    EXPECT_EQ(career.squadUserData->startingEleven[9]->fitness, FootballerFitness::MatchFit);

    // A new list has none of the names of the last one.
    for (int i = 0; i < 5; i++) {
        const SuperstarTransferUserData last = *GetCareer().superstarTransferUserData;
        backend->PassTime(TimeSpan::Hours(9));
        list = Call<SuperstarTransferResult>(AzureFunction::RefreshSuperstarTransferList);
        // The empty braces stand for the default comparison, equality, and the projections reduce
        // both sides to footballerID. The end of the first range means that no id is in both.
        auto common = std::ranges::find_first_of(list.superstarTransferUserData->transferList,
                                                 last.transferList, {}, &SuperstarTransferData::footballerID,
                                                 &SuperstarTransferData::footballerID);
        EXPECT_EQ(common, list.superstarTransferUserData->transferList.end());
    }
}

TEST_F(TransfersTest, AReviewOffersTheSameUntilSomebodyIsPicked) {
    LeagueUserData competitions = *GetCareer().leagueUserData;
    competitions.isSeasonEndReviewPending = true;
    competitions.isMidSeasonReviewDone = false;
    StoreRecord(competitions);

    RequestSetupMidSeasonFootballers setup;
    auto trainees =
        Call<SetupMidSeasonFootballersResult>(AzureFunction::RequestSetupMidSeasonFootballers, setup)
            .trainingFootballerIDs;
    ASSERT_EQ(trainees.size(), 3u);
    RequestApplyMidSeasonTrainingPick training;
    training.selectedID = trainees[1];
    // Far more than a pick is worth: the backend must take its own amount, which the check below
    // puts between 1 and 3, and not the client's.
    training.amountToAdd = 1000;
    auto countCards = [&] { return GetCareer().squadUserData->GetFootballer(trainees[1])->dupls; };
    int32_t before = countCards();
    Call(AzureFunction::RequestApplyMidSeasonTrainingPick, training);
    int32_t gained = countCards() - before; // by his rarity
    EXPECT_TRUE(gained >= 1 && gained <= 3) << gained;
    Call(AzureFunction::RequestApplyMidSeasonTrainingPick, training);
    EXPECT_EQ(countCards(), before + gained) << "once";

    setup.isTransferPick = true;
    auto getOffer = [&] {
        return Call<SetupMidSeasonFootballersResult>(AzureFunction::RequestSetupMidSeasonFootballers, setup)
            .transferFootballerIDs;
    };
    auto offer = getOffer();
    ASSERT_EQ(offer.size(), 3u);
    EXPECT_EQ(getOffer()[2].footballerID, offer[2].footballerID);

    // A footballer who is released to make room could now be offered himself. The offer must not change.
    SquadUserData squad = *GetCareer().squadUserData;
    RequestReleasePlayers release;
    release.footballerIDs = {offer[0].footballerID};
    squad.reserveFootballers.emplace_back(std::make_shared<FootballerUserData>())->id = offer[0].footballerID;
    StoreRecord(squad);
    // The offer is read while he is in the squad and before he is released. The pick below names
    // its third footballer, so it works only if the release doesn't lead to another draw.
    offer = getOffer();
    Call(AzureFunction::RequestReleasePlayers, release);

    RequestApplyMidSeasonTransferPick transfer;
    transfer.selectedID = superstar; // not one of those offered
    // The refused pick must not use up the review either, or the next one would fail.
    Call(AzureFunction::RequestApplyMidSeasonTransferPick, transfer);
    transfer.selectedID = offer[2].footballerID;
    // A seed that was not offered; the squad must get the one from the offer.
    transfer.seed = -1;
    Call(AzureFunction::RequestApplyMidSeasonTransferPick, transfer);
    SaveData career = GetCareer();
    EXPECT_FALSE(career.squadUserData->ContainsFootballer(superstar));
    EXPECT_EQ(career.squadUserData->GetFootballer(transfer.selectedID)->seed, offer[2].seed);
    EXPECT_FALSE(career.leagueUserData->isSeasonEndReviewPending);
}

}

/*
 * Takes a club through sponsor contracts and prize shots and checks that every payment, step and
 * shot counts once. The contract tests sign one of the offered sponsors, push the stored contract
 * forward instead of playing matches, claim and then finish it, which brings new offers. The prize
 * shot tests work out the drawn prize from the stored record with the same PrizeShot functions, so
 * they can ask for the right one or a wrong one. Signing has to come before any change to a
 * contract, and an advert before the retry that it pays for.
 */
#include "backend/AzureFunction.h"
#include "backend/contract/RewardFunctions.h"
#include "backend/contract/SquadFunctions.h"
#include "club/LegendsUserData.h"
#include "club/TeamCustomisationUserData.h"
#include "club/TeamUserData.h"
#include "data/FreeRewardDesignData.h"
#include "economy/FreeRewardUserData.h"
#include "economy/PrizeShot.h"
#include "economy/SponsorUserData.h"
#include "tests/server/ServerFixture.h"

#include <set>

using namespace PlayFabInterfaces;

namespace {

class SponsorFunctionsTest : public ServerFixture {
protected:
    SponsorFunctionsTest() {
        LogIn();
        Call(AzureFunction::RequestNewGameUserDataSetup, RequestBase());
    }

    // How much money a call has brought; the balance stays far below its limit.
    int32_t Gain(AzureFunction inFunction, RecordView inRequest) {
        // Each call starts from the same balance, so earlier payments don't show up in the result.
        OpenStore().SetBalance(LogIn().playfabID, "MN", 100'000);
        Call(inFunction, inRequest);
        return LogIn().virtualCurrency["MN"] - 100'000;
    }
    // Edits the running contract in the store. A sponsor must be signed, as currentSponsor is
    // dereferenced unchecked.
    void Change(const std::function<void(CurrentShirtSponsor&)>& inChange) {
        auto data = GetCareer().sponsorUserData;
        inChange(*data->currentSponsor);
        OpenStore().SetRecord(LogIn().playfabID, SponsorUserData::Type().name,
                              ToJsonText(*data, JsonForm::Stored));
    }

    Databases databases;
};

}

TEST_F(SponsorFunctionsTest, EachPaymentOfAContractComesOnce) {
    RequestSignSponsor sign, stranger;
    sign.sponsorID = GetCareer().sponsorUserData->options.at(0);
    // An id that isn't among the club's offers must be refused.
    stranger.sponsorID = 1'000'000;
    const SponsorDatabaseEntry& sponsor = *databases.sponsorDatabase->GetSponsorById(sign.sponsorID);
    EXPECT_EQ(Gain(AzureFunction::SignSponsor, stranger), 0);
    EXPECT_EQ(Gain(AzureFunction::SignSponsor, sign), sponsor.upfrontFee);
    EXPECT_EQ(GetCareer().teamCustomisationUserData->selectedSponsorID, sponsor.ID);
    // The contract is running now, so signing again pays no second fee. The fee came with the
    // signature, which leaves nothing for the separate upfront claim either.
    EXPECT_EQ(Gain(AzureFunction::SignSponsor, sign), 0);
    EXPECT_EQ(Gain(AzureFunction::SponsorshipClaimUpfront, RequestBase()), 0);

    RequestClaimSponsorBonusTarget claim;
    EXPECT_EQ(Gain(AzureFunction::ClaimBonusTarget, claim), 0) << "not reached";
    // All matches are played and the target is met, so the bonus can be claimed and the contract
    // finished.
    Change([&](CurrentShirtSponsor& contract) {
        contract.matchesPlayed = contract.length;
        contract.bonusProgress = sponsor.bonusTarget;
    });
    claim.watchedAd = true; // though no advert was watched
    int32_t bonus = sponsor.GetBonus(0, 0.4f);
    EXPECT_EQ(Gain(AzureFunction::ClaimBonusTarget, claim), bonus);
    EXPECT_EQ(Gain(AzureFunction::ClaimBonusTarget, claim), 0);
    Call(AzureFunction::FinishSponsorship, RequestBase());
    auto data = GetCareer().sponsorUserData;
    EXPECT_FALSE(data->currentSponsor);
    // Finishing clears the contract and the selected sponsor and leaves two new offers.
    EXPECT_EQ(data->options.size(), 2u);
    EXPECT_EQ(GetCareer().teamCustomisationUserData->selectedSponsorID, -1);
}

// The first sponsors show a new club what it can do. Then it gets the offers of its league.
TEST_F(SponsorFunctionsTest, TheFirstSponsorsLeadThroughTheGame) {
    // The offer is a place in the current options. These change when a contract is finished, so
    // they are read anew each time.
    auto sign = [&](size_t offer) {
        RequestSignSponsor request;
        request.sponsorID = GetCareer().sponsorUserData->options.at(offer);
        Call(AzureFunction::SignSponsor, request);
    };
    auto finish = [&] {
        Change([](CurrentShirtSponsor& contract) { contract.matchesPlayed = contract.length; });
        Call(AzureFunction::FinishSponsorship, RequestBase());
    };
    // Sets a formation and returns how far the contract's bonus for changing it has come. Types
    // and progress are parallel lists, so the place found in one is used in the other.
    auto changeFormation = [&](int32_t id) {
        RequestSetTeamTactic request;
        request.tacticTypes = {TeamTacticType::Formation};
        request.tacticIDs = {id};
        Call(AzureFunction::RequestSetTeamTactic, request);
        auto contract = GetCareer().sponsorUserData->currentSponsor;
        const auto& types = contract->secondaryBonusTypes;
        auto place = std::ranges::find(types, SponsorBonusType::FTUE_ChangeFormation) - types.begin();
        return contract->secondaryBonusProgress.at(static_cast<size_t>(place));
    };
    sign(0);
    int32_t formation = GetCareer().teamUserData->formationID;
    EXPECT_EQ(changeFormation(formation), 0) << "it is the old one";
    EXPECT_EQ(changeFormation(formation + 1), 1);
    RequestClaimSponsorBonusTarget claim;
    // The bonus has been reached by now, but its payment also depends on the matches played:
    // nothing at 0, something at 2.
    claim.target = 3;
    EXPECT_EQ(Gain(AzureFunction::ClaimBonusTarget, claim), 0) << "it opens after two matches";
    Change([](CurrentShirtSponsor& contract) { contract.matchesPlayed = 2; });
    EXPECT_GT(Gain(AzureFunction::ClaimBonusTarget, claim), 0);
    finish();
    // One finished contract isn't enough; the second ends the introduction. From then on, each
    // offer has leagues that it belongs to.
    EXPECT_FALSE(GetCareer().sponsorUserData->completedFtueSponsors);
    sign(1);
    finish();
    auto data = GetCareer().sponsorUserData;
    EXPECT_TRUE(data->completedFtueSponsors);
    for (int32_t id : data->options)
        EXPECT_FALSE(databases.sponsorDatabase->GetSponsorById(id)->leaguesAvailable.empty());
}

TEST_F(SponsorFunctionsTest, OneShotADayAtThePrizeThatTheBackendDraws) {
    // A wish of 0 asks for the drawn prize, 1 for the id after it. The shot counts as taken if the
    // stored time of the last basic shot has changed.
    auto shoot = [&](int32_t wish) {
        auto data = GetCareer().freeRewardUserData;
        auto wall =
            PrizeShot::GetWall(*databases.prizeShotRewardDatabase, false, 0, LogIn().playfabID, *data);
        RequestPrizeShotReward request;
        request.targetID = PrizeShot::Draw(wall, LogIn().playfabID, *data)->ID + wish;
        Call(AzureFunction::RequestPrizeShotReward, request);
        return GetCareer().freeRewardUserData->basicPrizeShotInteractionTimeUTC !=
               data->basicPrizeShotInteractionTimeUTC;
    };
    EXPECT_FALSE(shoot(1)) << "another prize than the drawn one";
    EXPECT_TRUE(shoot(0));
    EXPECT_FALSE(shoot(0));
    // The retry is asked for without an advert and must open nothing. Only after a reported advert
    // does the same call allow another shot on that day.
    Call(AzureFunction::RequestLuckyShotRetry, RequestBase());
    EXPECT_FALSE(shoot(0)) << "without an advert";
    Call(AzureFunction::OnAdViewedComplete, RequestBase());
    Call(AzureFunction::RequestLuckyShotRetry, RequestBase());
    EXPECT_TRUE(shoot(0));
    EXPECT_EQ(GetCareer().freeRewardUserData->prizeShotDailyCounter, 1) << "the day counts once";
    backend->PassTime(TimeSpan::Days(1));
    EXPECT_TRUE(shoot(0));
    EXPECT_EQ(GetCareer().freeRewardUserData->prizeShotDailyCounter, 2);
    // Two days pass at once, so one is left out and the count of days starts again at 1 instead of
    // going on to 3.
    backend->PassTime(TimeSpan::Days(2));
    EXPECT_TRUE(shoot(0));
    EXPECT_EQ(GetCareer().freeRewardUserData->prizeShotDailyCounter, 1) << "a missed day";
    Call(AzureFunction::OnAdViewedComplete, RequestBase());
    Call(AzureFunction::RequestLuckyShotRetry, RequestBase());
    backend->PassTime(TimeSpan::Days(1));
    EXPECT_TRUE(shoot(0));
    EXPECT_EQ(GetCareer().freeRewardUserData->prizeShotDailyCounter, 2) << "the other shot was never taken";
}

// The wall stays as it was when the shot was bought, and no two shots are the same.
TEST_F(SponsorFunctionsTest, EachBoughtShotHasADrawOfItsOwn) {
    auto account = LogIn().playfabID;
    std::set<int64_t> shots;
    auto shoot = [&] {
        FreeRewardUserData data = *GetCareer().freeRewardUserData;
        // Captures the record by reference, so the second call sees the higher count of bought
        // shots and can show that the wall doesn't depend on it.
        auto getWall = [&] {
            return PrizeShot::GetWall(*databases.prizeShotRewardDatabase, true, 0, account, data);
        };
        data.basicPrizeShotInteractionTimeUTC = backend->GetNow().Date().ticks; // the free one is gone
        auto offered = getWall();
        data.premiumPrizeShotAccessCount++;
        EXPECT_EQ(getWall(), offered);
        OpenStore().SetRecord(account, "FreeRewardUserData", ToJsonText(data, JsonForm::Stored));
        RequestPrizeShotReward request;
        // Drawn from the same data that was just stored, after the count was raised, so that the
        // backend comes to the same prize.
        request.targetID = PrizeShot::Draw(offered, account, data)->ID;
        Call(AzureFunction::RequestPrizeShotReward, request);
        auto after = GetCareer().freeRewardUserData;
        // The bought shot is used up.
        EXPECT_EQ(after->premiumPrizeShotAccessCount, 0);
        shots.insert(after->premiumPrizeShotInteractionTimeUTC);
    };
    for (int day = 0; day < 3; day++) {
        for (int i = 0; i < 4; i++)
            shoot();
        backend->PassTime(TimeSpan::Days(1));
    }
    // Three days with four shots each. A set keeps equal times only once, so two shots with the
    // same time would make it smaller than 12.
    EXPECT_EQ(shots.size(), 12u);
}

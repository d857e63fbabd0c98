/*
 * Plays what a user can play besides the career and checks the backend's answers along the way.
 * StartDay reads the state of the cups and tournaments, collects what is due, enters or founds
 * what it can, and returns fixtures. Each fixture carries a callback that User::Play calls once
 * the score is known, so results reach the backend between StartDay and EndDay. EndDay reads
 * everything again and checks rounds and tables. Many requests that pay or cost something are sent
 * twice, and User::Book compares the balances after each, so that a second effect is noticed.
 */
#include "tools/seasons/PlayedCups.h"

#include "backend/AzureFunction.h"
#include "backend/contract/CompetitionFunctions.h"
#include "backend/contract/EventFunctions.h"
#include "backend/contract/FriendsFunctions.h"
#include "backend/contract/StoreFunctions.h"
#include "club/FootballerPackUserData.h"
#include "competitions/EventsUserData.h"
#include "data/CompetitionsDesignData.h"
#include "economy/CareerXPUserData.h"
#include "economy/StoreUserData.h"
#include "server/Rewards.h"
#include "server/Wallet.h"

using namespace PlayFabInterfaces;
using enum CompetitionsDatabase::Competition;

namespace {

using Competition = CompetitionsDatabase::Competition;
using Classification = CompetitionsDatabase::Classification;

// Ties each cup to the match type under which its results are reported. The order matters:
// StartDay enters the cups in this order, so if two fees share a currency and the balance covers
// only one, the earlier cup gets it.
constexpr struct {
    Competition competition;
    MatchType match;
} cups[] = {{SuperCup, MatchType::SuperCupMatch},
            {ChampionsCup, MatchType::ChampionsCupMatch},
            {EliteLeague, MatchType::EliteLeagueMatch},
            {VIPLeague, MatchType::VIPLeagueMatch},
            {SuperLeagueCup, MatchType::SuperLeagueCupMatch}};

// The name is also the key by which FoundTournaments sees whether a tournament of this kind is
// still running, so no two names may be the same.
constexpr struct {
    const char* name;
    TournamentType type;
    CupFormat format;
} tournaments[] = {{"League of friends", TournamentType::League, CupFormat::Knockout},
                   {"Knockout of friends", TournamentType::Cup, CupFormat::Knockout},
                   {"Groups of friends", TournamentType::Cup, CupFormat::GroupStage}};

constexpr const char *ticket = "vav_football_bundle_daily_ticket", *vipPass = "vav_football_vip_pass";
constexpr int32_t otherClubs = 7; // in each tournament among friends
// For each event run, not for all events together. They are drawn before the first is played, so
// the club may be out before the last; ReportEventMatch then expects a refusal.
constexpr size_t eventMatchesADay = 3;

// Works on a copy, so the caller's fee keeps its sign. A price of 30 becomes the change of -30
// that Book wants.
Amounts Negate(Amounts inAmounts) {
    for (auto& [currency, amount] : inAmounts)
        amount = -amount;
    return inAmounts;
}

}

// Keeps a reference, so the user must outlive this object. The callbacks in the fixtures point to
// this object in turn, so it must outlive them.
PlayedCups::PlayedCups(User& ioUser) : mUser(ioUser) {}

std::vector<Fixture> PlayedCups::StartDay() {
    Read();
    TakeMissedResults();
    // Claim reads everything again while this loop runs. That works because Read only adds to the
    // map or assigns to its values, which leaves iterators and references of a std::map valid.
    for (auto& [competition, edition] : mEditions)
        if (edition.part->IsFinishedForPlayer() && !edition.part->hasClaimedRewards) Claim(edition);
    // What gives access to the two cups that aren't free.
    if (!mEditions.contains(SuperLeagueCup) && mUser.GetBalance(Currency::SuperLeagueCupTicket) == 0)
        Buy(ticket);
    else if (!mUser.GetRecord<StoreUserData>()->isVIPpassActive)
        Buy(vipPass);
    // The purchases come first, so that a ticket or pass bought today already counts here. Enter
    // decides by itself whether a cup is open to the user, so it can be called for all of them
    // every day.
    for (auto& cup : cups)
        Enter(cup.competition);
    // Brings the cups entered just now into mEditions, where AddCupMatches looks for them.
    Read();
    FoundTournaments();

    std::vector<Fixture> matches;
    AddCupMatches(matches);
    AddFriendsMatches(matches);
    AddEventMatches(matches);
    return matches;
}

void PlayedCups::EndDay() {
    // The results of the day were reported after StartDay had read, so its state is out of date by
    // now.
    Read();
    float days = mUser.rules.Get<CompetitionsDesignData>().matchPlayWindowInDays;
    for (auto& [competition, edition] : mEditions) {
        if (!edition.part->sharedData) continue; // not drawn yet
        const MixedCompetitionData& cup = *edition.part->sharedData;
        Checks::CheckGroupCup(cup);
        RoundWindows windows(edition.part->startTimeUTC, days);
        for (const auto& group : cup.groupStagesData)
            Checks::CheckNothingIsDue(group->matchData, windows, mUser.backend.GetNow());
        // Knockout rounds have their own numbers but share one calendar with the groups, so they
        // are shifted by the number of group rounds. If the highest group round is 5, the shift is
        // 6, and knockout round 1 falls into window 7. The first group speaks for all of them.
        Checks::CheckNothingIsDue(cup.knockoutData->matchData, windows, mUser.backend.GetNow(),
                                  cup.groupStagesData.at(0)->GetMaxRoundNumber() + 1);
    }
    for (const Tournament& tournament : mTournaments) {
        if (tournament.data->leagueData)
            Checks::CheckTable(*tournament.data->leagueData);
        else
            Checks::CheckGroupCup(*tournament.data);
    }
}

// With influence. False if the user doesn't have enough.
bool PlayedCups::Buy(const std::string& inItemID) {
    // An item that isn't in the catalogue is an error, while a lack of influence is an ordinary
    // answer of false, and nothing has been ordered by then.
    auto item = std::ranges::find(mUser.rules.catalogue, inItemID, &CatalogueEntry::itemID);
    Require(item != mUser.rules.catalogue.end(), "Nobody sells {}", inItemID);
    int32_t price = item->virtualCurrencyPrices.at("IN");
    if (mUser.GetBalance(Currency::Influence) < price) return false;
    auto order = mUser
                     .Ask<StartPurchaseResult>(&EmbeddedBackend::StartPurchase,
                                               StartPurchaseRequest{.itemID = inItemID})
                     .orderID;
    mUser.Do(&EmbeddedBackend::PayForPurchase, PayForPurchaseRequest{.orderID = order, .currency = "IN"});
    mUser.Do(&EmbeddedBackend::ConfirmPurchase, order);
    RequestParsePurchases request;
    request.itemID = inItemID;
    mUser.Call(AzureFunction::RequestParsePurchases, request);
    // The change is put together from the catalogue, apart from what the backend does, so that
    // Book has something to compare. Bundled currencies are added to the price: an item for 50
    // influence that holds 10 influence should change the balance by -40.
    Amounts change{{Currency::Influence, -price}};
    if (inItemID == ticket) change[Currency::SuperLeagueCupTicket] = 1;
    for (auto& [code, amount] : item->bundledVirtualCurrencies)
        change[Wallet::GetCurrency(code)] += amount;
    mUser.Book("store", change);
    return true;
}

// Cups as they are today

template <class T> std::shared_ptr<T> PlayedCups::ReadShared(const std::string& inGroupID) {
    // The name of the type is the key of its text within the group. If the group has no such text,
    // the result is null, which callers see as a cup that isn't drawn yet.
    std::string name(T::Type().name);
    auto texts =
        mUser.Ask<BackendKit::Texts>(&EmbeddedBackend::GetSharedGroupData,
                                     GetSharedGroupDataRequest{.sharedGroupID = inGroupID, .keys = {name}});
    auto data = texts.contains(name) ? FromJsonText<T>(texts[name], JsonForm::Plain) : nullptr;
    if (data) data->OnParse(mUser.GetID());
    return data;
}

// A null part leaves the edition known so far as it is. The shared data has to be fetched here,
// where its type is still known, because Edition keeps only the base class.
template <class T> void PlayedCups::Read(Competition inCompetition, std::shared_ptr<T> inPart) {
    if (!inPart) return;
    inPart->OnParse(mUser.GetID());
    if constexpr (requires { typename T::SharedData; })
        inPart->sharedData = ReadShared<typename T::SharedData>(inPart->groupID);
    Edition& edition = mEditions[inCompetition];
    // Another competitionID means that the next edition has begun, so isTold starts again at
    // false. With the same ID only the part is replaced, and isTold stays, or the champion would
    // be listed again at each reading.
    if (!edition.part || edition.part->competitionID != inPart->competitionID) edition = {inCompetition};
    edition.part = inPart;
}

void PlayedCups::Read() {
    auto records = mUser.Call<GetLeagueUserDataResult>(AzureFunction::GetLeagueUserData);
    Read(SuperCup, records.leagueUserData->superCupData);
    Read(ChampionsCup, records.leagueUserData->championsCupData);
    Read(EliteLeague, records.leagueUserData->eliteLeagueData);
    Read(VIPLeague, records.VIPLeagueUserData->vipLeagueData);
    Read(SuperLeagueCup, records.superLeagueCupUserData->cupData);
    // Goes before the tournaments are read, so that the matches it resolves are in the data that
    // follows.
    mUser.Call(AzureFunction::ResolveFriendMatches, RequestResolveFriendMatches());
    for (Tournament& tournament : mTournaments)
        tournament.data = ReadShared<FriendsLeagueSharedData>(tournament.id);
    // Has to come last, since it needs the shared data that was read just now.
    TellChampions();
}

// Matches that were played without the user are paid once, however often they are claimed.
void PlayedCups::TakeMissedResults() {
    RequestMatchRewards rewards;
    RequestRevealMatchResults reveal;
    // Gathers the missed matches of all cups into one request for the rewards, and one entry for
    // each cup into the request that reveals them.
    for (auto& [competition, edition] : mEditions) {
        auto missed = edition.part->GetAllUnseenMatchResults();
        if (missed.empty()) continue;
        for (const MatchData& match : missed)
            rewards.rewardsData.push_back(
                {.competition = competition, .matchData = RequestMatchRewards::Data(match)});
        // One round number stands for all rounds of a cup, in the groups and in the knockout. The
        // loop at the end of this method checks that nothing unseen is left.
        constexpr int32_t all = 100;
        reveal.data.push_back({.competition = competition, .knockoutRound = all, .groupStageRound = all});
    }
    if (rewards.rewardsData.empty()) return;
    auto getExperience = [&] {
        return mUser.Call<RequestMatchRewardsResult>(AzureFunction::RequestMatchRewards, rewards)
            .careerXPUserData->totalXP;
    };
    // The three values are set from left to right, so the first is read before any claim. With
    // 1200 before, 1260 and 1260 are fine, while 1260 and 1320 would mean a second payment.
    int32_t before = mUser.GetRecord<CareerXPUserData>()->totalXP, once = getExperience(),
            twice = getExperience();
    Require(once > before, "{} missed matches bring nothing", rewards.rewardsData.size());
    Require(twice == once, "Missed matches are paid twice");
    mUser.Call(AzureFunction::RevealMatchResults, reveal);
    // Missed matches bring experience but no currency, so booking nothing checks that no balance
    // has moved.
    mUser.Book("missed matches", {});
    // The parts in mEditions still date from before the reveal, and the check below would find the
    // old results in them.
    Read();
    for (auto& [competition, edition] : mEditions)
        Require(edition.part->GetAllUnseenMatchResults().empty(), "Results are told twice");
}

void PlayedCups::Claim(Edition& ioEdition) {
    const auto& entry =
        *mUser.rules.databases.competitionsDatabase->GetCompetitionEntry(ioEdition.competition);
    // Place and ID are taken before the first claim, because Read puts a new part into this same
    // edition, and that part may belong to the next competition.
    Classification place = ioEdition.part->GetClassification();
    RequestClaimCompetitionRewards request;
    request.competition = ioEdition.competition;
    int32_t claimed = ioEdition.part->competitionID;
    for (const Amounts& gain : {GetAmounts(entry.GetReward(place)), Amounts()}) { // nothing the second time
        mUser.Call(AzureFunction::ClaimCompetitionRewards, request);
        mUser.Book("cups", gain);
        Read();
        // After an absence the next elite league is over as well, and has a prize of its own.
        if (ioEdition.part->competitionID != claimed) return;
    }
    Require(ioEdition.part->hasClaimedRewards, "A reward can't be claimed: {}",
            NameOf(ioEdition.competition));
}

void PlayedCups::Enter(Competition inCompetition) {
    if (inCompetition == EliteLeague) return; // its places are earned
    if (inCompetition == VIPLeague && !mUser.GetRecord<StoreUserData>()->HasVIPPass(mUser.backend.GetNow()))
        return;
    // A new entry needs the last edition to be over for everybody, not just for the user, and its
    // reward to be claimed. An edition without shared data is still waiting for its draw and
    // blocks the entry too.
    auto last = mEditions.find(inCompetition);
    if (last != mEditions.end()) {
        const MixedCompetitionDataBase& part = *last->second.part;
        if (!part.IsFinished() || !part.sharedData || !part.hasClaimedRewards) return;
    }
    const auto& entry = *mUser.rules.databases.competitionsDatabase->GetCompetitionEntry(inCompetition);
    // Adds up the fee by currency, so two items of 100 and 50 in the same one are compared with
    // the balance as 150.
    Amounts fee;
    for (const auto& item : entry.entryFee)
        fee[Rewards::GetCurrency(item.itemType)] += std::stoi(item.itemString);
    // Has to be settled before asking, because the loop below takes a refusal of the first request
    // as an error.
    for (auto& [currency, amount] : fee)
        if (mUser.GetBalance(currency) < amount) return;

    RequestEnterCompetition request;
    request.competition = inCompetition;
    for (bool isFirst : {true, false}) { // a double tap
        auto answer = mUser.Call<EnterCompetitionResult>(AzureFunction::RequestEnterCompetition, request);
        Require(answer.financeResult->success == isFirst, "{} can{} be entered", NameOf(inCompetition),
                isFirst ? "not" : " twice");
        // The fee is booked after the first request only. The empty booking after the second shows
        // that the refused entry cost nothing.
        mUser.Book("entries", isFirst ? Negate(fee) : Amounts());
    }
    RequestClaimCompetitionEntryRewards gift;
    gift.competition = inCompetition;
    auto pack =
        mUser.Call<ClaimCompetitionEntryRewardsResult>(AzureFunction::ClaimCompetitionEntryRewards, gift);
    // The pack that comes with the entry may change the squad. The user has to take it over, since
    // the strength and the starters in later matches come from there.
    mUser.TakeSquad(pack.openFootballerPackResult->squadUserData);
    mUser.Book("entries", {{Currency::SuperstarToken, pack.openFootballerPackResult->superstarTokenEarned}});
}

void PlayedCups::TellChampions() {
    for (auto& [competition, edition] : mEditions) {
        // A user who is out early still waits here until the whole cup is over, because only then
        // is there a champion to name.
        if (edition.isTold || !edition.part->sharedData || !edition.part->IsFinished()) continue;
        edition.isTold = true;
        mResults.push_back({NameOf(competition), NameOf(edition.part->GetClassification()),
                            mUser.GetClubName(edition.part->GetChampion())});
    }
}

void PlayedCups::AddCupMatches(std::vector<Fixture>& ioMatches) {
    float days = mUser.rules.Get<CompetitionsDesignData>().matchPlayWindowInDays;
    for (auto& cup : cups) {
        auto edition = mEditions.find(cup.competition);
        if (edition == mEditions.end()) continue;
        const MixedCompetitionDataBase& part = *edition->second.part;
        const MatchData* next = part.GetNextPlayerMatchData();
        // There may be no next match, or one whose clubs aren't both known yet, as long as earlier
        // matches are open.
        if (!next || next->x.empty() || next->y.empty()) continue;
        // The same shift as in EndDay: group matches start from window 0, knockout matches after
        // the last group round. With a highest group round of 5, a match of knockout round 0 can't
        // be played before window 6 starts.
        int32_t before =
            part.sharedData->IsInKnockout(*next) ? part.GetPlayerGroupStage()->GetMaxRoundNumber() + 1 : 0;
        if (RoundWindows(part.startTimeUTC, days).GetStart(before + next->r) > mUser.backend.GetNow())
            continue;
        // The callback runs after the edition may have been read anew, so it holds copies of the
        // type and the group ID instead of a reference to the part. Matches of the super league
        // cup are reported like career matches, which also bring money; the others go to their
        // shared group.
        ioMatches.push_back({.home = next->x,
                             .away = next->y,
                             .report = [this, type = cup.match,
                                        group = part.groupID](std::shared_ptr<MatchHistoryEntry> match) {
                                 if (type == MatchType::SuperLeagueCupMatch)
                                     mUser.ReportCareerMatch(type, match);
                                 else
                                     ReportSharedMatch(type, group, *match);
                             }});
    }
}

void PlayedCups::ReportSharedMatch(MatchType inType, const std::string& inGroupID,
                                   const MatchHistoryEntry& inMatch) {
    RequestOnMultiplayerMatchEnd request;
    request.matchType = inType;
    request.sharedGroupID = inGroupID;
    request.matchHistoryEntry = std::make_shared<TrimmedMatchHistory>();
    request.matchHistoryEntry->homePlayfabID = inMatch.homeTeam->playfabID;
    request.matchHistoryEntry->awayPlayfabID = inMatch.awayTeam->playfabID;
    request.matchHistoryEntry->homeScore = inMatch.homeScore;
    request.matchHistoryEntry->awayScore = inMatch.awayScore;
    // Whether the match counted is seen from the experience, which has to grow even after a
    // defeat. The empty booking then checks that these matches bring no currency.
    int32_t before = mUser.GetRecord<CareerXPUserData>()->totalXP;
    mUser.Call(AzureFunction::OnMultiplayerMatchEnd, request);
    Require(mUser.GetRecord<CareerXPUserData>()->totalXP > before, "A match of the user doesn't count: {}",
            NameOf(inType));
    mUser.Book("matches", {});
}

// Friends

void PlayedCups::FoundTournaments() {
    // Finished tournaments are noted, left and removed here, so that the loop below finds their
    // names free and founds them again on the same day.
    std::erase_if(mTournaments, [&](const Tournament& tournament) {
        const FriendsLeagueSharedData& data = *tournament.data;
        if (!data.IsFinished()) return false;
        Require(data.state == TournamentState::Finished, "{} doesn't end", tournament.name);
        Result result{.name = tournament.name};
        if (data.leagueData) {
            Checks::CheckEverybodyMet(*data.leagueData, 1);
            auto table = data.leagueData->BuildStandingsData({}, {});
            auto own = std::ranges::find(table, mUser.GetID(), &LeagueStandingsEntry::playfabID);
            // The position in the table counts from 0, so the third row gives 2 + 1 = place 3. The
            // first row is taken as the champion.
            result.place = fmt::format("place {}", own - table.begin() + 1);
            result.champion = mUser.GetClubName(table.front().playfabID);
        } else {
            result.place = NameOf(data.GetClassification(mUser.GetID()));
            // The last match in the list is taken as the final.
            result.champion = mUser.GetClubName(data.knockoutData->matchData.back().GetWinner());
        }
        mResults.push_back(result);
        RequestLeaveLeague request;
        request.tournamentID = tournament.id;
        mUser.Call(AzureFunction::LeaveFriendLeague, request);
        return true;
    });
    for (auto& kind : tournaments) {
        if (std::ranges::find(mTournaments, kind.name, &Tournament::name) != mTournaments.end()) continue;
        RequestSetupNewFriendsLeague found;
        found.data = std::make_shared<FriendsLeagueSharedData>();
        found.data->name = kind.name;
        found.data->type = kind.type;
        found.data->cupFormat = kind.format;
        auto founded = mUser.Call<SetupNewFriendsLeagueResult>(AzureFunction::SetupFriendsLeague, found);
        Require(founded.newEntryIndex >= 0 && founded.sharedData, "{} can't be founded", kind.name);
        Tournament& tournament = mTournaments.emplace_back();
        tournament.name = kind.name;
        // The answer tells only the index of the new entry in the user's list of leagues, and the
        // group ID is looked up there. The Require above keeps a negative index from being cast.
        tournament.id = founded.userData->leagues.at(static_cast<size_t>(founded.newEntryIndex))->groupID;
        RequestStartLeague start;
        start.tournamentID = tournament.id;
        start.botCount = otherClubs;
        mUser.Call(AzureFunction::StartFriendLeague, start);
        // The data sent with the founding is from before the start, so it is read again to see the
        // state and the matches.
        tournament.data = ReadShared<FriendsLeagueSharedData>(tournament.id);
        Require(tournament.data->state == TournamentState::Active, "{} doesn't start", kind.name);
    }
}

void PlayedCups::AddFriendsMatches(std::vector<Fixture>& ioMatches) {
    for (const Tournament& tournament : mTournaments) {
        const auto& league = tournament.data->leagueData;
        // A plain league keeps its matches in leagueData, the other two kinds in the tournament
        // itself. Unlike in the cups no window is checked, so each tournament gives up to one
        // match a day.
        const MatchData* next = league ? league->GetNextPlayerMatchData(mUser.GetID())
                                       : tournament.data->GetNextPlayerMatchData(mUser.GetID());
        if (!next || next->x.empty() || next->y.empty()) continue;
        ioMatches.push_back(
            {.home = next->x, .away = next->y, .report = [this, id = tournament.id](auto match) {
                 ReportSharedMatch(MatchType::FriendLeagueMatch, id, *match);
             }});
    }
}

// Events

void PlayedCups::ClaimEvent(const EventUserData& inRun) {
    const EventsDatabaseEntry& event = *mUser.rules.databases.eventsDatabase->GetEntry(inRun.eventID);
    auto store = mUser.GetRecord<StoreUserData>();
    bool hasVIPPass = store->HasVIPPass(mUser.backend.GetNow());
    for (int32_t match = 1; match <= inRun.currentWins; match++) {
        auto prizes = inRun.GetUnclaimedRewards(event, match, hasVIPPass);
        // The final reward belongs to the last match and is added by hand. In an event of 5
        // matches it comes with match 5, unless 5 is already among the claimed rewards.
        bool isLast = match == event.GetMatchCount() && std::ranges::count(inRun.claimedRewards, match) == 0;
        if (isLast && inRun.finalReward) prizes.push_back(*inRun.finalReward);
        if (prizes.empty()) continue;
        RequestEventMatchInteraction request;
        request.uniqueID = inRun.uniqueID;
        request.match = match;
        for (const Amounts& gain : {GetAmounts(prizes), Amounts()}) {
            mUser.Call(AzureFunction::RequestClaimEventMatchReward, request);
            mUser.Book("events", gain);
        }
    }
}

void PlayedCups::AddEventMatches(std::vector<Fixture>& ioMatches) {
    auto runs = FromJsonText<EventsUserData>(mUser.Call(AzureFunction::GetEventsUserData, RequestBase()),
                                             JsonForm::Plain);
    DateTime now = mUser.backend.GetNow();
    for (const EventUserData& run : runs->activeEvents) {
        const EventsDatabaseEntry& event = *mUser.rules.databases.eventsDatabase->GetEntry(run.eventID);
        // Comes before the checks of the dates, so that prizes of a run that is already over are
        // still collected.
        ClaimEvent(run);
        if (run.IsOver(now)) continue;
        if (run.startDateUTC > now.ticks) continue;
        RequestEventInteraction request;
        request.uniqueID = run.uniqueID;
        // Returns false without asking if the user can't pay. Otherwise the request is sent twice,
        // and only the first may succeed and cost something.
        auto pay = [&](AzureFunction inFunction, const RewardItemData& inPrice) {
            Amounts price = GetAmounts({inPrice});
            for (auto& [currency, amount] : price)
                if (mUser.GetBalance(currency) < amount) return false;
            for (bool isFirst : {true, false}) {
                auto answer = mUser.Call<EventInteractionResult>(inFunction, request);
                Require(answer.financesResult->success == isFirst, "{} works {}", NameOf(inFunction),
                        isFirst ? "never" : "twice");
                mUser.Book("events", isFirst ? Negate(price) : Amounts());
            }
            return true;
        };
        if (!run.HasJoined() && !pay(AzureFunction::RequestJoinEvent, event.entryCost)) continue;
        // The run was read before the joining above, so one that was joined just now still counts
        // as not joined and skips the buyback.
        if (run.HasJoined() && run.remainingTokens == 0 &&
            !pay(AzureFunction::RequestEventBuyback, event.GetBuybackCost(run.currentWins)))
            continue;
        for (const std::string& opponent :
             mUser.bots.DrawCup(eventMatchesADay, mUser.GetOverall(mUser.GetID())))
            ioMatches.push_back(
                {.home = mUser.GetID(), .away = opponent, .report = [this, id = run.uniqueID](auto match) {
                     // Copies the ID, because the runs that were read here are gone when the
                     // callback is called.
                     ReportEventMatch(id, match);
                 }});
    }
}

void PlayedCups::ReportEventMatch(const std::string& inRunID, std::shared_ptr<MatchHistoryEntry> inMatch) {
    // Read again for each match, since an earlier one of the same day may have taken the last
    // token or brought the last win.
    auto events = mUser.GetRecord<EventsUserData>();
    const EventUserData& run = *events->GetEvent(inRunID);
    const EventsDatabaseEntry& event = *mUser.rules.databases.eventsDatabase->GetEntry(run.eventID);
    // The backend must come to the same answer: a match counts only while tokens are left and the
    // wins are below the number of matches.
    bool mayPlay = run.remainingTokens > 0 && run.currentWins < event.GetMatchCount();
    RequestEventOnMatchEnd request;
    request.uniqueID = inRunID;
    // Matches count from 1, so with two on record this one is number 3.
    request.match = static_cast<int32_t>(run.matchData.size()) + 1;
    request.history = std::move(inMatch);
    auto answer = mUser.Call<EventMatchInteractionResult>(AzureFunction::RequestEventOnMatchEnd, request);
    Require(answer.financesResult->success == mayPlay, "A match of an event counts {}",
            mayPlay ? "nothing" : "though its club is out");
}

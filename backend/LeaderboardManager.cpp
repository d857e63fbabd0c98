/*
 * Fetches the boards and the user's own entries into tables, works out whether a reward for the
 * last month or week is waiting, and collects it. A fetch is a tree of requests sent through Ask:
 * a board's answer leads to one for the user's own row and, for the monthly and weekly boards, to
 * requests about the period before. mOutstanding counts the open answers, and Finish runs when it
 * drops to zero or at the first error. The rows of boards and periods name the fields to fill
 * through member pointers, so the fetching code is shared.
 */
#include "backend/LeaderboardManager.h"

#include "analytics/TrevastManager.h"
#include "backend/AzureFunction.h"
#include "backend/BackendAnswers.h"
#include "backend/FriendsManager.h"
#include "backend/LastLogin.h"
#include "backend/PlayfabAccountManager.h"
#include "backend/TimeManager.h"
#include "backend/TitleDataManager.h"
#include "backend/UserDataManager.h"
#include "backend/contract/CompetitionFunctions.h"
#include "career/App.h"
#include "career/Game.h"
#include "club/Team.h"
#include "data/CompetitionsDesignData.h"
#include "data/RewardsDesignData.h"
#include "economy/FinancesManager.h"
#include "platform/base/Log.h"
#include "platform/kits/SocialSignIn.h"
#include "platform/kits/backend/BackendKit.h"

using namespace PlayFabInterfaces;
using Entries = LeaderboardTables::Entries;
using Entry = LeaderboardTables::Entry;

namespace {

// FetchBoard compares these names as pointers, not as text, so a board and its period must both
// use the same constant.
constexpr const char* monthly = "XPMonthly";
constexpr const char* weekly = "XPWeekly";
// An account that is last on every board, so its position is the number of clubs.
constexpr const char* countingAccount = "71C2B06A9D4F3E18";

}

// One row for each board: what to ask the backend for, and where in LeaderboardTables the answers
// go.
struct LeaderboardManager::Board {
    const char* statistic;
    Entries LeaderboardTables::*entries;
    Entry LeaderboardTables::*own;
    // The monthly and weekly boards ask for 64 rows. PlaceUser still adds an unlisted user only
    // while fewer than maxResults, 50, are there.
    int32_t count = maxResults;
    int32_t least = 0; // clubs with a lower value are left out
    // Such boards are skipped while the user has neither a Facebook login nor friends in the game.
    bool onlyFriends = false;
};

// Boards may share a statistic: the friends' boards rank by the same values as the public ones but
// fill other fields. EliteCupWins has a least value of 1, so clubs with 0 aren't listed.
const LeaderboardManager::Board LeaderboardManager::boards[] = {
    {monthly, &LeaderboardTables::reputationEntries, &LeaderboardTables::playerReputationEntry, 64},
    {weekly, &LeaderboardTables::reputationWeeklyEntries, &LeaderboardTables::playerReputationWeeklyEntry,
     64},
    {"EliteCupWins", &LeaderboardTables::reputationHOFEntries, &LeaderboardTables::playerReputationHOFEntry,
     maxResults, 1},
    {"Fans", &LeaderboardTables::fansEntries, &LeaderboardTables::playerFansEntry},
    {"StadiumLikes", &LeaderboardTables::stadiumLikesEntries, &LeaderboardTables::playerStadiumLikesEntries},
    {monthly, &LeaderboardTables::friendsReputationEntries, &LeaderboardTables::playerFriendsReputationEntry,
     maxResults, 0, true},
    {"Fans", &LeaderboardTables::friendsFansEntries, &LeaderboardTables::playerFriendsFansEntry, maxResults,
     0, true},
};

// For boards whose places are rewarded when a month or a week ends.
struct LeaderboardManager::Period {
    const char* statistic;
    LeaderboardRewardType type;
    // Number of clubs in the running period; previousCount is the same for the one that has ended.
    int32_t LeaderboardTables::*count;
    Entry LeaderboardTables::*previous;
    int32_t LeaderboardTables::*previousCount;
    // Version of the board whose reward was claimed last. Versions up to this one are never asked
    // for again.
    int32_t LeaderboardRewardsUserData::*lastClaimed;
    LeaderboardRewardsTables LeaderboardManager::*rewards;
    bool LeaderboardManager::*isAvailable;
};

const LeaderboardManager::Period LeaderboardManager::periods[] = {
    {monthly, LeaderboardRewardType::ReputationMonthly, &LeaderboardTables::reputationPlayerCount,
     &LeaderboardTables::previousPlayerReputationEntry, &LeaderboardTables::previousReputationPlayerCount,
     &LeaderboardRewardsUserData::xpMonthlyLastClaimedVersion, &LeaderboardManager::reputationRewardsTable,
     &LeaderboardManager::mIsMonthlyRewardAvailable},
    {weekly, LeaderboardRewardType::ReputationWeekly, &LeaderboardTables::reputationWeeklyPlayerCount,
     &LeaderboardTables::previousPlayerWeeklyReputationEntry,
     &LeaderboardTables::previousWeeklyReputationPlayerCount,
     &LeaderboardRewardsUserData::xpWeeklyLastClaimedVersion,
     &LeaderboardManager::weeklyReputationRewardsTable, &LeaderboardManager::mIsWeeklyRewardAvailable},
};

void LeaderboardManager::OnStart() {
    BaseGameManager::OnStart();
    // Both reward lists must be there before the fetch below, since FetchPreviousPeriod looks up
    // the user's reward in them.
    reputationRewardsTable.allRewards = ReputationRewardsDesignData::Instance().rewards;
    weeklyReputationRewardsTable.allRewards = ReputationWeeklyRewardsDesignData::Instance().rewards;
    SetReady(true);
    GetLeaderboardsAsync(nullptr);
}

// Fetches everything again on a new day: a week or a month may have ended, which resets the values and may
// have earned a reward.
void LeaderboardManager::OnUpdate() {
    // mDay is set when a fetch starts, so one that fails isn't repeated at the next update, but on
    // the next day or when somebody asks for it.
    if (mIsRunning || TimeManager::UTCNow().Date() == mDay) return;
    GetLeaderboardsAsync([](bool isFetched) {
        // The Elite League, which the best of the month qualify for, may have moved on by a week.
        if (isFetched)
            App::instance->globalDataManager->RefreshData<EliteLeagueGlobalData>(
                EliteLeagueGlobalData::ParseResult);
    });
}

// Fetching

void LeaderboardManager::GetLeaderboardsAsync(OnResult inOnResult) {
    // A second call is turned away, not queued. Its own callback gets false at once, and that of
    // the running fetch stays in place.
    if (mIsRunning) {
        Log::Info("GetLeaderboards_Internal -> Another Request is Running - Use isRunning() Beforehand");
        if (inOnResult) inOnResult(false);
        return;
    }
    mIsRunning = true;
    mDay = TimeManager::UTCNow().Date();
    mOnResult = std::move(inOnResult);
    // Answers to an earlier fetch carry a lower number, by which Ask keeps them from being counted
    // for this one.
    mFetch++;
    // A fetch that ended with an error may have left answers uncounted.
    mOutstanding = 0;
    // A Facebook login is enough, because the friends' boards ask for Facebook friends too.
    bool hasFriends =
        SocialSignIn::Get().IsFacebookLoggedIn() || !Game::instance->friendsManager->friends.empty();
    for (const Board& board : boards)
        if (!board.onlyFriends || hasFriends) FetchBoard(board);
    // Positions start at 0, so if the counting account is at 5000, there are 5000 clubs ahead of
    // it.
    for (const Period& period : periods)
        AskAround(period.statistic, countingAccount, std::nullopt,
                  [this, &period](GetLeaderboardResult& answer) {
                      if (!answer.leaderboard.empty()) tables.*period.count = answer.leaderboard[0].position;
                  });
}

// `inOnAnswer` may send further requests, so the answer is only counted after that.
void LeaderboardManager::Ask(const GetLeaderboardRequest& inRequest, OnAnswer inOnAnswer) {
    // Counted before sending. If the last open answer sends a follow-up, the count goes from 1 to
    // 2 and then back to 1, so the fetch goes on instead of finishing early.
    mOutstanding++;
    auto end = [game = Game::instance, this, fetch = mFetch](bool isFetched) {
        // After the first error mIsRunning is false, so the remaining answers of the same fetch
        // can't finish it a second time.
        if (!game || fetch != mFetch || !mIsRunning) return;
        // One error ends the whole fetch without waiting for the other answers.
        if (!isFetched || --mOutstanding == 0) Finish(isFetched);
    };
    BackendKit::Get().GetLeaderboard(
        inRequest,
        [game = Game::instance, onAnswer = std::move(inOnAnswer), end](GetLeaderboardResult answer) {
            if (!game) return;
            onAnswer(answer);
            end(true);
        },
        [end](const PlayFabError& error) {
            Log::Warning("No leaderboard: " + error.message);
            end(false);
        });
}

void LeaderboardManager::AskAround(const std::string& inStatistic, const std::string& inPlayfabID,
                                   std::optional<int32_t> inVersion, OnAnswer inOnAnswer) {
    // A single row around an account is the row of that account. Without a version it comes from
    // the running period.
    Ask({.statisticName = inStatistic,
         .maxResultsCount = 1,
         .aroundPlayfabID = inPlayfabID,
         .version = inVersion,
         .profileConstraints = listedProfile},
        std::move(inOnAnswer));
}

void LeaderboardManager::Finish(bool inIsFetched) {
    // Only a complete fetch is validated; after an error some tables may be new and others old.
    if (inIsFetched) tables.Validate();
    mIsRunning = false;
    // The fetch is marked as ended and the callback taken out before the call, so the callback may
    // start the next fetch itself.
    if (OnResult onResult = std::exchange(mOnResult, nullptr)) onResult(inIsFetched);
}

void LeaderboardManager::FetchBoard(const Board& inBoard) {
    GetLeaderboardRequest request{.statisticName = inBoard.statistic,
                                  .maxResultsCount = inBoard.count,
                                  .onlyFriends = inBoard.onlyFriends,
                                  .includeFacebookFriends = inBoard.onlyFriends,
                                  .profileConstraints = listedProfile};
    // Mutable, because the lambda's copy of the request is changed and sent again for the user's
    // own row. The board can be held by reference since the rows are static.
    Ask(request, [this, &inBoard, request](GetLeaderboardResult& answer) mutable {
        // Drops the old rows even if the answer is empty. From here on the optional has a value,
        // which PlaceUser relies on.
        auto& entries = (tables.*inBoard.entries).emplace();
        for (PlayerLeaderboardEntry& entry : answer.leaderboard)
            if (entry.statValue >= inBoard.least) entries.push_back({std::move(entry)});
        if (inBoard.onlyFriends) tables.lastFriendsLeaderboardVersion = answer.version;
        request.aroundPlayfabID = "";
        request.maxResultsCount = 1;
        // Sent only now, because PlaceUser puts the user among the entries filled above.
        Ask(request, [this, &inBoard](GetLeaderboardResult& own) { PlaceUser(inBoard, own); });
        // The answer's version is that of the running period: at version 7, the reward is for
        // version 6. The friends' board is left out, or its equal statistic would start the same
        // requests twice.
        for (const Period& period : periods)
            if (inBoard.statistic == period.statistic && !inBoard.onlyFriends)
                FetchPreviousPeriod(period, answer.version);
    });
}

LeaderboardRewardsUserData LeaderboardManager::GetClaimed() const {
    // Before the first claim, the first two months of the monthly board count as claimed, but no week does.
    auto record = App::instance->userDataManager->GetData<LeaderboardRewardsUserData>();
    // With 1 as the last claimed month, version 2 is the first that can earn a reward, once the
    // board is at 3. With -1, the week of version 0 already can, once the board is at 1.
    LeaderboardRewardsUserData none;
    none.xpMonthlyLastClaimedVersion = 1;
    none.xpWeeklyLastClaimedVersion = -1;
    return record ? *record : none;
}

// Needs two answers in turn: the user's row in the ended period, then the number of clubs in it.
// The user's place as a percentage decides on the reward.
void LeaderboardManager::FetchPreviousPeriod(const Period& inPeriod, int32_t inCurrentVersion) {
    int32_t previous = inCurrentVersion - 1;
    // Leaves the flag alone: it starts as false, and collecting a reward clears it.
    if (GetClaimed().*inPeriod.lastClaimed >= previous) return;
    AskAround(inPeriod.statistic, "", previous, [=, this, &inPeriod](GetLeaderboardResult& answer) {
        // Without a row, or with a value of 0, the user has earned nothing in that period.
        if (answer.leaderboard.size() != 1 || answer.leaderboard[0].statValue <= 0) {
            this->*inPeriod.isAvailable = false; // a reward from the period before that has expired
            return;
        }
        tables.*inPeriod.previous = LeaderboardTableEntry{answer.leaderboard[0]};
        // Asked inside the first answer, not beside it, so that the user's entry is already stored
        // when the percentage is worked out.
        AskAround(
            inPeriod.statistic, countingAccount, previous, [this, &inPeriod](GetLeaderboardResult& count) {
                if (!count.leaderboard.empty())
                    tables.*inPeriod.previousCount = count.leaderboard[0].position;
                int percentage = tables.GetPreviousLeaderboardPosition(inPeriod.type);
                // No reward for this percentage means that there is nothing to collect.
                this->*inPeriod.isAvailable = (this->*inPeriod.rewards).GetReward(percentage) != nullptr;
            });
    });
}

namespace {

std::vector<LeaderboardTableEntry>::iterator FindClub(std::vector<LeaderboardTableEntry>& inEntries,
                                                      std::string_view inPlayfabID) {
    return std::ranges::find(inEntries, inPlayfabID, &LeaderboardTableEntry::playfabID);
}

// Moves the club ahead of all that have the same value, and returns its new position.
int32_t MoveUp(std::vector<LeaderboardTableEntry>& ioEntries,
               std::vector<LeaderboardTableEntry>::iterator inClub) {
    // Expects rows in order of falling value. The search can't run off the end, because the club
    // itself matches at the latest.
    auto first = std::ranges::find_if(
        ioEntries, [&](const LeaderboardTableEntry& other) { return other.statValue <= inClub->statValue; });
    // Read before the rotation puts another row here.
    int32_t position = first->position;
    // With the values 9, 7, 7 and the club in the last row, first is the second row. The rotation
    // gives 9, club, 7, and the last two rows are numbered anew from the second position.
    std::rotate(first, inClub, inClub + 1);
    for (auto entry = first; entry <= inClub; entry++)
        entry->position = position++;
    return first->position;
}

}

// Among clubs with the same value, the user's is listed first.
void LeaderboardManager::PlaceUser(const Board& inBoard, const GetLeaderboardResult& inAnswer) {
    const std::string& id = App::instance->playfabAccountManager->clientPlayfabID;
    LeaderboardTableEntry own;
    // Anything but exactly one row counts as no entry on this board. The user then gets a blank
    // one with their id and club name.
    if (inAnswer.leaderboard.size() == 1) {
        own = {inAnswer.leaderboard[0]};
    } else {
        own.playfabID = id;
        own.displayName = GetTeam().GetName();
    }
    auto& entries = *(tables.*inBoard.entries);
    if (auto place = FindClub(entries, id); place != entries.end()) {
        own.position = MoveUp(entries, place);
    } else if (std::ssize(entries) < maxResults && own.statValue >= inBoard.least) {
        // Below 30 listed clubs the user gets position 30, as counting starts at 0. A user who
        // isn't added keeps the position from the answer.
        own.position = static_cast<int32_t>(entries.size());
        entries.push_back(own);
    }
    tables.*inBoard.own = own;
}

bool LeaderboardManager::LacksFriends() const {
    const Entries& listed = tables.friendsReputationEntries;
    if (listed && std::ssize(*listed) >= maxResults) return false; // there is no room for all of them
    auto isListed = [&](const FriendInfo& each) {
        return listed &&
               std::ranges::count(*listed, each.friendPlayfabID, &LeaderboardTableEntry::playfabID) > 0;
    };
    // Before the table has been fetched, nobody is listed, so any friend counts as new. Without
    // friends nothing is lacking.
    return !std::ranges::all_of(Game::instance->friendsManager->friends, isListed);
}

// Keeps the fetched table in step with a new like without asking the backend. A club that isn't
// listed is ignored.
void LeaderboardManager::CountStadiumLike(std::string_view inPlayfabID) {
    if (!tables.stadiumLikesEntries) return;
    auto& entries = *tables.stadiumLikesEntries;
    auto liked = FindClub(entries, inPlayfabID);
    if (liked == entries.end()) return;
    liked->statValue++;
    MoveUp(entries, liked);
    // Looked up again because rows have moved. If the user has 8 likes and the other club rises
    // from 7 to 8, MoveUp puts that club first, and this puts the user back ahead of it.
    auto user = FindClub(entries, App::instance->playfabAccountManager->clientPlayfabID);
    if (user != entries.end() && tables.playerStadiumLikesEntries)
        tables.playerStadiumLikesEntries->position = MoveUp(entries, user);
}

// Rewards

void LeaderboardManager::CollectLeaderboardReward(Action inOnCollected) {
    CallOnce<CollectReputationLeaderboardRewardResult>(
        *this, mRunning, AzureFunction::CollectReputationLeaderboardReward, RequestBase(), Loading::Shown,
        [this,
         onCollected = std::move(inOnCollected)](const CollectReputationLeaderboardRewardResult& answer) {
            Game::instance->financesManager->ParseResultOfTrevastEvent(
                answer.financeResult, TrevastManager::VCEEvent::LeaderboardReward);
            // GetClaimed reads this record at the next fetch. With the old one, the same period
            // would be offered again.
            if (answer.leaderboardRewardsUserData)
                App::instance->userDataManager->SetData(answer.leaderboardRewardsUserData);
            // The request names no period, so the flags of both are cleared, before the callback
            // can read them.
            mIsMonthlyRewardAvailable = mIsWeeklyRewardAvailable = false;
            if (onCollected) onCollected();
        });
}

// How clubs other than the user's get their records and their profile.

#include "backend/FriendsManager.h"
#include "backend/LeaderboardManager.h"
#include "backend/PlayfabAccountManager.h"
#include "backend/PlayfabFunctionUtilities.h"
#include "backend/PlayfabUtilities.h"
#include "backend/SaveData.h"
#include "backend/TeamCacheManager.h"
#include "backend/TimeManager.h"
#include "career/App.h"
#include "career/Game.h"
#include "club/Achievements.h"
#include "club/PlayerVAV.h"
#include "club/Team.h"
#include "club/TeamManager.h"
#include "club/TeamUserData.h"
#include "competitions/LeagueManager.h"
#include "competitions/LeagueUserData.h"
#include "data/BotDesignData.h"
#include "data/DebugUtility.h"
#include "economy/CareerXPUserData.h"
#include "economy/StoreUserData.h"
#include "platform/base/ExtensionMethodsUtility.h"
#include "platform/base/Log.h"
#include "platform/base/Text.h"
#include "stadium/management/StadiumUserData.h"

using ExtensionMethodsUtility::GetUniqueIntFromString;

namespace {

// Counts failed requests, not just repeated ones: the twelfth error in a row gives up. With the
// service unavailable throughout, the waits before that add up to 1 + 2 + ... + 11 = 66 seconds.
constexpr int maxRetryAttempts = 11;

// Despite the name, returns true if the id can't be that of an account.
bool ValidateID(const std::string& inPlayfabID) {
    if (Text::Length(inPlayfabID) > 2) return false;
    Log::Error("Can not fetch player. Missing ID");
    return true;
}

bool IsMissingAccount(PlayFabErrorCode inCode) {
    return inCode == PlayFabErrorCode::PlayerNotInGame || inCode == PlayFabErrorCode::InvalidAccount ||
           inCode == PlayFabErrorCode::ProfileDoesNotExist || inCode == PlayFabErrorCode::AccountDeleted;
}

int32_t GetPlayerLeague() {
    const auto& league = Game::instance->player->GetTeam()->data->leagueUserData;
    return league && league->careerLeagueData ? league->careerLeagueData->leagueID : 0;
}

}

void Team::SetPlayFabID(std::string inPlayfabID) {
    mPlayfabID = std::move(inPlayfabID);
    auto known = TryGetProfileFromGameData(mPlayfabID);
    // Keeps the profile the club has if its login is the later one. With equal logins, the one
    // from the game data is taken.
    if (!known || (mPlayfabProfile && known->lastLogin < mPlayfabProfile->lastLogin)) return;
    // The time is set just for a first profile. One that replaces another keeps the old time, so
    // GetProfile doesn't put off its next request.
    if (!mPlayfabProfile) mProfileTimeStamp = TimeManager::UTCNow();
    mPlayfabProfile = std::move(known);
}

void Team::OnStart(std::string inPlayfabID, Action inOnReady, bool inIgnoreOfflineTeamData) {
    SetPlayFabID(std::move(inPlayfabID));
    // Has to be stored before GetSaveFile, which may find the records on the device and finish
    // loading before it returns.
    mOnReadyCallback = std::move(inOnReady);
    GetSaveFile(inIgnoreOfflineTeamData);
}

void Team::OnStart(std::string inPlayfabID, std::shared_ptr<SaveData> inNetworkSaveData, Action inOnReady) {
    // Has to be in place before loading starts, as ParseData merges it into the backend's answer.
    // Passing `true` below skips the records on the device, which would bypass that merge.
    mNetworkSaveData = std::move(inNetworkSaveData);
    OnStart(std::move(inPlayfabID), std::move(inOnReady), true);
}

void Team::GetSaveFile(bool inIgnoreOfflineTeamData) {
    if (mPlayfabID.empty()) throw std::invalid_argument("Playfab id is not valid.");
    if (!inIgnoreOfflineTeamData) {
        // The user's own club shares the records of the running game instead of loading a second
        // set.
        if (mPlayfabID == App::instance->playfabAccountManager->clientPlayfabID)
            return OnSaveData(Game::instance->player->GetTeam()->data);
        if (DebugUtility::isPlaying && Game::IsActive())
            if (auto* found = Game::instance->leagueManager->IsPlayerInLeague(mPlayfabID))
                return OnSaveData(found->saveData);
    }
    if (!ValidateID(mPlayfabID)) RequestUserData(mPlayfabID);
}

void Team::RequestUserData(const std::string& inPlayfabID) {
    // The club may be deleted while the request is under way; both answers check for that. The id
    // is a parameter because it can be that of a bot instead of the club's own.
    Ref<Team> self = this;
    BackendKit::Get().GetUserData(
        {inPlayfabID, {}},
        [self](const BackendKit::Texts& inTexts) {
            if (self) self->ParseData(inTexts);
        },
        [self](const PlayFabError& inError) {
            if (self) self->OnTeamUserDataError(inError);
        });
}

void Team::ParseData(const BackendKit::Texts& inTexts) {
    auto records = std::make_shared<SaveData>();
    records->Parse(inTexts);
    if (mNetworkSaveData) {
        // The opponent's device has the latest records, but not the name as others see it. The cached profile
        // may be older as well.
        if (records->teamUserData && mNetworkSaveData->teamUserData) {
            // The name goes into the opponent's record first, because that record replaces the
            // backend's a few lines below.
            mNetworkSaveData->teamUserData->name = records->teamUserData->name;
            if (mPlayfabProfile) mPlayfabProfile->displayName = records->teamUserData->name;
        }
        records->teamUserData = mNetworkSaveData->teamUserData;
        records->teamCustomisationUserData = mNetworkSaveData->teamCustomisationUserData;
        records->squadUserData = mNetworkSaveData->squadUserData;
        records->stadiumUserData = mNetworkSaveData->stadiumUserData;
        records->storeUserData = mNetworkSaveData->storeUserData;
        // Just the level is taken over; the rest of this record stays as the backend sent it.
        if (records->careerXPUserData && mNetworkSaveData->careerXPUserData)
            records->careerXPUserData->currentXPLevel = mNetworkSaveData->careerXPUserData->currentXPLevel;
    }
    OnSaveData(std::move(records));
}

void Team::OnSaveData(std::shared_ptr<SaveData> inSaveData) {
    if (!inSaveData) throw std::invalid_argument("Null save data for user: " + mPlayfabID);
    data = std::move(inSaveData);
    // The records may be shared, such as with the league's file, so they are only completed once.
    if (!data->isBot) {
        // `isBot` is an optional, and the test above asks whether it is set, not whether it is
        // true. Records without player data belong to a bot, unless they came with an opponent's
        // data.
        data->isBot = !data->playerUserData && !mNetworkSaveData;
        // Has to come before CompleteBot, which uses the stadium's record without checking for it.
        data->Validate();
        if (*data->isBot) CompleteBot();
    }
    mIsBot = *data->isBot;
    // Done even if the records were completed earlier, as the bonuses go into this club's own
    // manager.
    TeamManager::CalculateBonusesFromStrategies(bonusManager, data->teamUserData->strategyData);
    OnStart();
}

void Team::CompleteBot() {
    // Every device makes up the same number.
    int32_t& likes = data->stadiumUserData->likeCounter;
    // Derived from the id, and a count other than 0 is left alone.
    if (likes == 0) likes = GetBotLikes(mPlayfabID, IsSuperLeagueBot());
    data->storeUserData = std::make_shared<StoreUserData>();
    if (!data->leagueUserData) data->leagueUserData = std::make_shared<LeagueUserData>();
    auto league = data->leagueUserData->careerLeagueData = std::make_shared<CareerLeagueData>();
    if (IsSuperLeagueBot()) {
        league->leagueID = 5;
        // The id is the seed, so a given bot gets the same answer each time; about one in ten has
        // the pass.
        data->storeUserData->isVIPpassActive =
            SeededRandom(GetUniqueIntFromString(mPlayfabID)).NextDouble() < 0.1;
    } else if (Game::IsActive()) {
        // Other bots are put into the user's league, so they fit in beside the user's club.
        league->leagueID = GetPlayerLeague();
    }
    // A bot counts as having won the leagues below its own: league 3 gives entries for 0, 1 and 2,
    // and league 0 gives none.
    for (int32_t id = 0; id < league->leagueID; id++)
        data->leagueUserData->leagueWinsList.push_back({id});
}

void Team::OnTeamUserDataError(const PlayFabError& inError) {
    if (mRetryAttempts >= maxRetryAttempts) return GiveUpLoading();
    // Counted before the switch to a bot as well, so if the bot's account is missing too, the
    // requests come to an end. It also makes the first wait below one unit long instead of zero.
    mRetryAttempts++;
    DebugUtility::LogExceptionSilent(NameOf(inError.code));
    if (IsMissingAccount(inError.code)) return RequestBotInstead();
    switch (inError.code) {
    case PlayFabErrorCode::ServiceUnavailable:
    case PlayFabErrorCode::APIClientRequestRateLimitExceeded:
        if (ValidateID(mPlayfabID)) return GiveUpLoading();
        // From the third error on, a status of 400 is no longer waited out, and the club gets a
        // bot's records.
        if (mRetryAttempts >= 3 && inError.httpCode == 400) {
            RequestBotInstead();
        } else {
            // The wait grows with the attempts: 1, 2, 3 seconds if the service is unavailable, and
            // 60, 120, 180 if there were too many requests.
            int seconds = inError.code == PlayFabErrorCode::ServiceUnavailable ? 1 : 60;
            App::instance->StartRoutine(RetryLater(this, static_cast<float>(seconds * mRetryAttempts)));
        }
        break;
    case PlayFabErrorCode::NotAuthenticated:
        GiveUpLoading();
        break;
    default:
        // May delete the club, so nothing of it is used afterwards.
        GiveUpLoading();
        PlayfabUtilities::OnErrorCallback(inError);
    }
}

void Team::GiveUpLoading() {
    // Reset before the call, as the club may not exist after it. A later attempt to load starts
    // with the full number of tries.
    mRetryAttempts = 0;
    if (auto tell = onLoadingFailed) tell(); // a copy, because the call may delete the club
}

Routine Team::RetryLater(Ref<Team> inTeam, float inSeconds) {
    Log::Info("Retrying Team userdata request");
    co_await Seconds(inSeconds);
    // Asks for the club's own id again, even if the failed request was for the bot.
    if (inTeam) inTeam->RequestUserData(inTeam->mPlayfabID);
}

// A club whose account is gone keeps its id and shows the records of a bot, always the same one.
const std::string& Team::GetBotInstead() const {
    return ExtensionMethodsUtility::GetRandomElement(PlayFabInterfaces::BotDesignData::Instance().botIds,
                                                     Text::Hash(mPlayfabID));
}

void Team::RequestBotInstead() {
    const std::string& bot = GetBotInstead();
    if (!ValidateID(bot)) RequestUserData(bot);
}

void Team::GetProfile(Action inCallback, bool inShouldError) {
    DateTime now = TimeManager::UTCNow();
    // A profile up to a minute old is reused, and the callback then runs before this method
    // returns.
    if (mPlayfabProfile && now - mProfileTimeStamp <= TimeSpan::Minutes(1)) {
        if (inCallback) inCallback();
        return;
    }
    // Taken when asking, not when the answer arrives. If the request fails, an older profile
    // therefore counts as fresh for another minute.
    mProfileTimeStamp = now;
    RequestProfile(mPlayfabID, std::move(inCallback), inShouldError);
}

void Team::RequestProfile(const std::string& inPlayfabID, Action inCallback, bool inShouldError) {
    PlayerProfileViewConstraints constraints;
    constraints.locations = constraints.lastLogin = constraints.created = true;
    constraints.displayName = constraints.tags = true;
    // Tells the club's own request from the one for its bot. If the bot's profile is missing as
    // well, the error ends there instead of asking for the same bot forever.
    bool isOwn = inPlayfabID == mPlayfabID;
    PlayfabFunctionUtilities::GetPlayerProfile(
        {inPlayfabID, constraints},
        [self = Ref(*this), inCallback](const PlayerProfileModel& inProfile) {
            if (!self) return;
            // A bot's profile is stored here too, and then stands for the club's own.
            self->mPlayfabProfile = inProfile;
            if (inCallback) inCallback();
        },
        [self = Ref(*this), inCallback, inShouldError, isOwn](const PlayFabError& inError) {
            // If the account is gone, fetches the profile of the bot whose records the club shows.
            if (self && isOwn && IsMissingAccount(inError.code))
                self->RequestProfile(self->GetBotInstead(), inCallback, inShouldError);
            else if (inShouldError)
                PlayfabUtilities::OnErrorCallback(inError);
        });
}

std::optional<PlayerProfileModel> Team::TryGetProfileFromGameData(std::string_view inPlayfabID) {
    if (inPlayfabID.empty() || !Game::IsActive()) return std::nullopt;
    std::optional<PlayerProfileModel> profile;
    // If there are several, the one with the latest login counts, as the club may have been renamed.
    auto consider = [&](const std::optional<PlayerProfileModel>& candidate) {
        // Strictly later, so with equal logins the earlier source wins: the account, then friends,
        // leaderboards and cached clubs.
        if (candidate && (!profile || candidate->lastLogin > profile->lastLogin)) profile = candidate;
    };
    const PlayfabAccountManager& account = *App::instance->playfabAccountManager;
    if (inPlayfabID == account.clientPlayfabID) consider(account.playerProfile);
    if (auto* friendInfo = Game::instance->friendsManager->GetFriendData(inPlayfabID))
        consider(friendInfo->profile);
    if (auto* found = Game::instance->leaderboardManager->tables.GetProfileForUser(inPlayfabID))
        consider(*found);
    if (auto team = App::instance->teamCacheManager->GetCachedTeam(inPlayfabID))
        consider(team->mPlayfabProfile);
    // Empty if none of the sources knows the id; SetPlayFabID then leaves the club's profile as it
    // was.
    return profile;
}

/*
 * Answers the game's backend requests inside the process, from a store on disk, the rules and the
 * bots, which are computed from their ids. Do carries out work that changes the store and Tell
 * work that reads it; both go through AnswerLater, which runs the work inside Try and hands the
 * result or the error to the main thread. Try opens the store, repeats the work once after damage
 * and turns exceptions into a PlayFabError. Login sets the account that GetCaller and most later
 * requests go by, so it has to come first. While the object exists, it is also hooked into Http,
 * Messaging and SocialSignIn; the destructor unhooks whatever points back to it.
 */
#include "server/EmbeddedBackend.h"

#include "backend/PlayfabUtilities.h"
#include "backend/SaveDataManager.h"
#include "club/CountryTag.h"
#include "club/SquadUserData.h"
#include "club/TeamUserData.h"
#include "competitions/FriendsUserData.h"
#include "competitions/LeagueTeamData.h"
#include "competitions/LeagueUserData.h"
#include "data/DebugUtility.h"
#include "economy/StoreUserData.h"
#include "net/online/LobbyCodeData.h"
#include "platform/base/Clock.h"
#include "platform/base/Compression.h"
#include "platform/base/DeveloperBuild.h"
#include "platform/base/Http.h"
#include "platform/base/MainThread.h"
#include "platform/base/RecordJson.h"
#include "platform/kits/Letters.h"
#include "platform/kits/SocialSignIn.h"
#include "server/Career.h"
#include "server/CloudFunctions.h"
#include "server/Cups.h"
#include "server/Events.h"
#include "server/Founding.h"
#include "server/GameServerEntry.h"
#include "server/Inputs.h"
#include "server/Leaderboard.h"
#include "server/NewCareer.h"
#include "server/News.h"
#include "server/PersonalData.h"
#include "server/PlayerMessages.h"
#include "server/Rewards.h"
#include "server/Shop.h"
#include "server/SignInTokens.h"
#include "server/functions/FriendsFunctions.h"
#include "stadium/management/StadiumUserData.h"

#include <filesystem>
#include <fmt/format.h>

namespace {

// For failures that would only happen again: the game doesn't repeat a request after an error code that it
// doesn't know.
constexpr auto internalError = static_cast<PlayFabErrorCode>(1);

// For a cloud function, in bytes. The longest request of a whole season is a tenth of it.
constexpr size_t longestRequest = 100'000;

// All pictures ship with the game. Any other that is asked for is reported as unavailable for now.
constexpr const char* contentAddress = "backend-content:";

// For refusals that have nothing to do with the file: `storage` keeps its default, unlike in the
// errors that Try makes of the store's failures.
PlayFabError Error(PlayFabErrorCode inCode, std::string inMessage) {
    return {.code = inCode, .message = std::move(inMessage)};
}

// The service behind a way to log in, such as "Facebook:somebody" or a device's id.
LoginProvider GetProvider(const std::string& inWayIn) {
    // For "Facebook:somebody" the colon is at 8, which leaves "Facebook". Without a colon, find
    // returns npos and the whole id is looked up; as a device's id names no provider, it ends up
    // as CustomID.
    return ValueOf<LoginProvider>(inWayIn.substr(0, inWayIn.find(':'))).value_or(LoginProvider::CustomID);
}

// `inReader` is the squad of the user who will see the club. It is null before that user's career
// has begun.
SaveData GetBot(Store& ioStore, const Bots& inBots, const std::string& inID, const SquadUserData* inReader) {
    SaveData club = inBots.GetSaveData(inID, inReader);
    // Only likes from users count here. If there are none, the game makes up a number.
    club.stadiumUserData->likeCounter = ioStore.GetStatistic(inID, {"StadiumLikes", 0}).value_or(0);
    return club;
}

}

// The address of the files contains that of this object, so two backends in one process don't
// answer each other's requests.
EmbeddedBackend::EmbeddedBackend(const std::string& inPath, Users inUsers)
    : mBots(mRules), mStore(inPath), mUsers(inUsers),
      mFilesAddress(fmt::format("backend-files:{}", fmt::ptr(this))) {
    ProfaneUtility::Load(); // a manipulated game doesn't check its names itself
    titleID = isDeveloperBuild ? PlayfabUtilities::PLAYFAB_TITLE_ID_DEV_BRANCH
                               : PlayfabUtilities::PLAYFAB_TITLE_ID_PRODUCTION_BRANCH;
    // Captures nothing, so unlike the next one it may outlive this object, and the destructor
    // leaves it in place.
    Http::AnswerHere(contentAddress, [](const Http::Request&) { return Http::Answer{.status = 503}; });
    Http::AnswerHere(mFilesAddress, [this](const Http::Request&) { return AnswerLeagueTeams(); });
    mStore.areStrangers = mUsers == Users::Strangers;
    // With a single device there is nobody else to send messages, so Messaging stays without a
    // source.
    if (mUsers != Users::OneDevice) {
        Messaging::source = [this] { return TakeMessages(); };
        Messaging::onAnswered = [this](const std::string& id) { ForgetMessage(id); };
    }
    // The letters lie in a folder beside the store's file: a store at "data/store" puts them into
    // "data/letters".
    Letters::folder = (std::filesystem::path(inPath).parent_path() / "letters").string();
    SocialSignIn::service = {
        .makeToken = [this](auto& service, auto& user) { return MakeToken(service, user); },
        .renewToken =
            [this](auto& service, auto& token) {
                // Only a token that can still be read is renewed, and the new one is for the user
                // named in it, not for one that the caller names. Otherwise the answer is an empty
                // text, the same as when MakeToken fails.
                auto user = ReadToken(service, token);
                return user ? MakeToken(service, *user) : "";
            },
    };
}

// Each of these holds `this` while it is set and would call into a destroyed object if it stayed.
EmbeddedBackend::~EmbeddedBackend() {
    Http::AnswerHere(mFilesAddress, nullptr);
    Messaging::source = nullptr;
    Messaging::onAnswered = nullptr;
    SocialSignIn::service = {};
}

// Goes to the store directly instead of through Try, as there is no request that an error could be
// reported to: a failure just gives an empty list, and so does a missing login.
std::vector<Messaging::Message> EmbeddedBackend::TakeMessages() {
    try {
        if (IsClientLoggedIn()) return PlayerMessages::Take(mStore, mAccountID, mAskedMessages);
    } catch (const SqliteError&) {
        // They stay in their box.
    }
    return {};
}

void EmbeddedBackend::ForgetMessage(const std::string& inID) {
    try {
        PlayerMessages::Forget(mStore, mAccountID, inID);
    } catch (const SqliteError&) {
        // The user is asked once more.
    }
}

// An empty text means that no token could be made.
std::string EmbeddedBackend::MakeToken(const std::string& inService, const std::string& inUser) {
    try {
        // GetNow opens the store, which a sign-in may be the first to need, so it has to run
        // before Make.
        DateTime now = GetNow();
        return SignInTokens::Make(mStore, inService, inUser, now);
    } catch (const SqliteError&) {
        return "";
    }
}

// Empty for a token that SignInTokens::Read doesn't accept as well as for a failure of the store.
// Callers can't tell the two apart: GetWayIn reports both as a sign-in that has run out.
std::optional<std::string> EmbeddedBackend::ReadToken(const std::string& inService,
                                                      const std::string& inToken) {
    try {
        DateTime now = GetNow();
        return SignInTokens::Read(mStore, inService, inToken, now);
    } catch (const SqliteError&) {
        return std::nullopt;
    }
}

// The clock's offset is kept in the store, so the store has to be open before the time is read.
// Code that already runs inside Try opens it a second time here.
DateTime EmbeddedBackend::GetNow() {
    mStore.Open();
    return mStore.GetNow();
}

// Spans add up, as each is added to the stored offset: two calls with an hour put the clock two
// hours ahead. Errors of the store reach the caller, since this doesn't go through Try.
void EmbeddedBackend::PassTime(TimeSpan inSpan) {
    mStore.Open();
    mStore.Change([&] { mStore.SetClockOffset(mStore.GetClockOffset() + inSpan); });
}

void EmbeddedBackend::ForgetDamage() {
    try {
        mStore.ForgetDamage();
    } catch (const SqliteError&) {
        // The user is told once more at the next start.
    }
}

// Not urgent: if the time can't be stored now, the next call does it.
void EmbeddedBackend::KeepTime() {
    // Limits how often the account is written. After a login at 12:00, a request at 12:10 changes
    // nothing, and one at 12:16 stores 12:16 as the last login.
    constexpr TimeSpan longestUnseen = TimeSpan::Minutes(15);
    try {
        mStore.KeepTime();
        // Friends see from it who is there, and a user may play for hours after a login.
        auto account = mStore.GetAccount(mAccountID);
        if (account && GetNow() - account->lastLogin > longestUnseen)
            mStore.SetLastLogin(mAccountID, GetNow());
    } catch (const SqliteError&) {
    }
}

// Returns what the work returns, or throws a PlayFabError. The work may be broken off by damage
// and begin again, so whatever it changes outside the store has to bear being done twice, such as
// the members that Login sets.
template <class Work> auto EmbeddedBackend::Try(std::string_view inWhat, Work inWork) {
    auto report = [&](const std::exception& error) {
        DebugUtility::LogExceptionSilent(fmt::format("The backend failed at {}: {}", inWhat, error.what()));
    };
    // At most two passes: `continue` is reached only in the first, so a file that is still damaged
    // after it was opened again can't cause an endless loop.
    for (bool isFirst = true;; isFirst = false) {
        try {
            if (isFirst) {
                mStore.Open();
            } else {
                mStore.OpenAgain();
                // The game of a logged-in user may still hold data that the repaired file has
                // lost. Without a login there is nothing to be out of step with; the next login
                // clears the mark.
                mHasDamageSinceLogin = IsClientLoggedIn();
            }
            return inWork();
        } catch (const PlayFabError&) {
            // A refusal that the work has decided on itself. It isn't logged or repeated, and
            // keeps its code for the caller.
            throw;
        } catch (const Store::NewerVersion& error) {
            // Handled ahead of SqliteError, so that a file from a newer version isn't taken for a
            // damaged one and opened again for repair.
            report(error);
            throw PlayFabError{.message = error.what(), .storage = StorageProblem::NewerVersion};
        } catch (const SqliteError& error) {
            report(error);
            using enum SqliteError::Kind;
            // Opening the file again repairs it.
            if (error.kind == Damaged && isFirst) continue;
            // Only a full disk is told apart here. Everything else counts as blocked, even damage
            // that is still there in the second pass.
            throw PlayFabError{.message = error.what(),
                               .storage =
                                   error.kind == Full ? StorageProblem::Full : StorageProblem::Blocked};
        } catch (const std::exception& error) {
            // The remaining errors come from the work, not from the file, so a second pass would
            // meet them again.
            report(error);
            throw Error(internalError, error.what());
        }
    }
}

// The work runs before this returns, and only the answer waits. That is why the works passed in
// may capture their caller's variables by reference, while everything given to `later` has to be a
// copy.
template <class Answer, class Work>
void EmbeddedBackend::AnswerLater(const std::shared_ptr<bool>& inWhile, std::string_view inWhat,
                                  Answer inAnswer, OnError inOnError, Work inWork) {
    // Drops the answer if whoever asked for it is gone by then.
    auto later = [&](std::function<void()> work) {
        // The weak pointer doesn't keep `inWhile` alive, and it is looked at when the turn of the
        // answer comes, not when it is queued. Letting go of the shared pointer in between is
        // therefore enough to drop the answer.
        MainThread::Later([work = std::move(work), isThere = std::weak_ptr(inWhile)] {
            if (!isThere.expired()) work();
        });
    };
    try {
        // Work without a result has an answer that takes no argument, so the two cases need
        // different code, and the wrong one wouldn't compile.
        if constexpr (std::is_void_v<decltype(inWork())>) {
            Try(inWhat, inWork);
            if (inAnswer) later(inAnswer);
        } else {
            auto result = Try(inWhat, inWork);
            if (inAnswer) later([answer = inAnswer, result] { answer(result); });
        }
        // Reached only after success, when the answer is already queued. KeepTime catches the
        // store's errors itself, so a time that can't be stored doesn't turn a finished request
        // into a failed one.
        KeepTime();
    } catch (const PlayFabError& error) {
        // Try has turned other exceptions into this type by now. Without `inOnError` the error
        // goes no further.
        if (inOnError) later([onError = inOnError, error] { onError(error); });
    }
}

// The whole work is one Change, and that lies inside Try: after a repair it begins again from the
// start, not in the middle.
template <class Answer, class Work>
void EmbeddedBackend::Do(std::string_view inWhat, Answer inAnswer, OnError inOnError, Work inWork) {
    AnswerLater(mIsAsking, inWhat, inAnswer, inOnError, [&] { return mStore.Change(inWork); });
}

// For work that leaves the store as it is. Some of it builds a Career or alters an Account for its
// answer, but these are copies that nobody saves.
template <class Answer, class Work>
void EmbeddedBackend::Tell(std::string_view inWhat, Answer inAnswer, OnError inOnError, Work inWork) {
    AnswerLater(mIsAsking, inWhat, inAnswer, inOnError, [&] { return mStore.Read(inWork); });
}

// Returns a copy: changes to it are lost unless SaveAccount gets them. Throws as long as
// `mAccountID` belongs to no account, which ends the request with NotAuthenticated.
Account EmbeddedBackend::GetCaller() {
    if (auto account = mStore.GetAccount(mAccountID)) return *account;
    throw Error(PlayFabErrorCode::NotAuthenticated, "Nobody has logged in");
}

// The work refuses a change by throwing. SaveAccount is then skipped, so an account that was
// altered halfway isn't stored.
template <class Work> void EmbeddedBackend::ChangeAccount(OnDone inOnDone, OnError inOnError, Work inWork) {
    Do("an account", inOnDone, inOnError, [&] {
        Account account = GetCaller();
        inWork(account);
        mStore.SaveAccount(account);
    });
}

// Bots are asked first, as they have no account in the store. An id that belongs to neither a bot
// nor a user throws, and so fails the whole request that needed the profile.
PlayerProfileModel EmbeddedBackend::GetProfile(const std::string& inID) {
    if (mBots.Has(inID)) return mBots.GetProfile(inID, GetNow());
    auto account = mStore.GetAccount(inID);
    if (!account) throw Error(PlayFabErrorCode::PlayerNotInGame, "There is no player " + inID);
    // A club's own name comes first: the account's may be another one, such as while the user is still
    // founding the club.
    std::string name = account->displayName;
    bool hasPass = false;
    if (account->HasCareer()) {
        Career career(mStore, mRules, mBots, *account, GetNow());
        hasPass = career.Get<StoreUserData>()->HasVIPPass(career.now);
        auto team = career.Get<TeamUserData>();
        name = team->name;
        // A user who has chosen no flag gets the club's.
        if (account->countryTag.empty() && team->teamNationality != Nationality::Country::Count)
            account->countryTag = GetCountryTag(team->teamNationality);
    }
    // Has to come after the flag was filled in above: the profile has no field for it, so the tags
    // are its only way out. The account itself isn't saved, so the user's choice of a flag stays
    // open.
    std::vector<std::string> tags = account->GetTags();
    // Worked out from the pass at each call instead of being stored, so the tag disappears by
    // itself when the pass runs out.
    if (hasPass) tags.emplace_back("VIP_True");
    return {.playfabID = account->id,
            .displayName = name,
            .avatarUrl = account->avatarUrl,
            .created = account->created,
            .lastLogin = account->lastLogin,
            .tags = std::move(tags)};
}

// An identity at another service is one more way into an account, and is stored like a device.
std::string EmbeddedBackend::GetWayIn(LoginProvider inProvider, const std::string& inCredential) {
    // The colon separates a service from its user. A device that called itself "Facebook:somebody"
    // would otherwise be taken for that user's identity, and GetProvider would sort it under
    // Facebook.
    if (inProvider == LoginProvider::CustomID) {
        if (inCredential.find(':') == inCredential.npos) return inCredential;
        throw Error(PlayFabErrorCode::InvalidAccount, "This is no device's id");
    }
    std::string service = NameOf(inProvider);
    // A token that Facebook's user "somebody" got from MakeToken becomes "Facebook:somebody". The
    // credential itself isn't stored, as it runs out while the way in has to last.
    if (auto user = ReadToken(service, inCredential)) return service + ":" + *user;
    throw Error(inProvider == LoginProvider::Facebook ? PlayFabErrorCode::InvalidFacebookToken
                                                      : PlayFabErrorCode::InvalidAccount,
                "The sign-in has run out");
}

// Tries three things in order: an account that knows this way in, the only account of a single
// device, and a new account. `outIsNew` is true just for the last.
Account EmbeddedBackend::FindAccount(const LoginRequest& inRequest, bool& outIsNew) {
    DateTime now = GetNow();
    bool isDevice = inRequest.provider == LoginProvider::CustomID;
    std::string wayIn = GetWayIn(inRequest.provider, inRequest.credential);
    auto id = mStore.FindAccountOfDevice(wayIn);
    // On a single device, an unknown id is taken for the same user under a new id and is added to
    // the only account. With no account or several, it isn't clear whose it is, and the id counts
    // as new. The accounts are listed only if all the conditions before that hold.
    if (std::vector<std::string> all;
        !id && isDevice && mUsers == Users::OneDevice && (all = mStore.GetAccountIDs()).size() == 1) {
        id = all[0];
        mStore.AddDevice(wayIn, *id);
    }
    // Set after the step above, so a device that was just added to the only account isn't treated
    // as a newcomer, who would get the first balances once more.
    outIsNew = !id;
    if (!id) {
        // Only a device can begin an account, and only if the game asks for it. An identity at a
        // service has to be linked to an existing account first, by LinkAccount.
        if (inRequest.createAccount && isDevice) return mStore.AddAccount(wayIn, now);
        throw Error(PlayFabErrorCode::InvalidAccount, "No account belongs to this");
    }
    // After the repair of a damaged file, parts may be missing. A user with a squad has a career.
    Account account = mStore.GetAccount(*id).value_or(Account{.id = *id, .created = now});
    // Without a start, HasCareer stays false and Login would skip everything that belongs to a
    // club, although its squad is still there. The true start is lost, so the present takes its
    // place.
    if (!account.HasCareer() && mStore.GetRecord(*id, SquadUserData::Type().name)) {
        account.careerStarted = now;
        mStore.SaveAccount(account);
    }
    return account;
}

void EmbeddedBackend::Login(LoginRequest inRequest, OnResult<LoginResult> inOnResult, OnError inOnError) {
    // The user is logged in from now on, not from the answer on: what the game asks for in between belongs to
    // the new session.
    Do("a login", inOnResult, inOnError, [&] {
        DateTime now = GetNow();
        // Comes before FindAccount, so that the lookup works on what is left after the deletion.
        PersonalData::DeleteDue(mStore, mBots, now);
        LoginResult result;
        Account account = FindAccount(inRequest, result.newlyCreated);
        Career career(mStore, mRules, mBots, account, now);
        career.account.lastLogin = now;
        career.isLoggingIn = true;
        // Before the shop, the events and the news are brought up to date, so that these already
        // find a new user's balances.
        if (result.newlyCreated) career.wallet.SetBalances(GetFirstBalances(mRules));
        Shop::Refresh(career);
        Events::Refresh(career);
        News::Refresh(career);
        // These work on a club, which a user who is still founding one doesn't have yet.
        if (career.account.HasCareer()) {
            Cups::Refresh(career);
            Rewards::SettleMatchMoney(career);
            Rewards::StartLoginRun(career);
            CloudFunctions::RequestRefreshReferralBonus(career);
        }
        // Records and balances are read after all the refreshing, so the game starts with its
        // results.
        result.userData = career.GetAllRecords();
        result.virtualCurrency = career.wallet.GetBalances();
        // From here on GetCaller finds this account. The messages already asked and the device
        // belong to the session, so they change along with it.
        result.playfabID = mAccountID = account.id;
        mAskedMessages.clear();
        // Empty after a login through a service, since the credential is then a token and no
        // device's id. ExecuteFunction hands it on to the cloud functions.
        mDevice = inRequest.provider == LoginProvider::CustomID ? inRequest.credential : "";
        result.sessionTicket = mStore.GetSessionTicket(account.id);
        result.entity = {account.id, "title_player_account"};
        result.playerProfile = GetProfile(account.id);
        for (const std::string& key : inRequest.titleDataKeys)
            if (auto text = GetTitleText(key)) result.titleData[key] = *text;
        // Replaces the text from the rules with the current league, but only under keys that were
        // asked for and found. The name is compared as a prefix, so keys that continue after it
        // are replaced as well.
        for (auto& [key, text] : result.titleData)
            if (key.starts_with(PlayFabInterfaces::EliteLeagueDesignData::Type().name))
                text = ToJsonText(Cups::GetEliteLeague(career), JsonForm::Stored);
        mHasDamageSinceLogin = false;
        return result;
    });
}

void EmbeddedBackend::GetLinkedAccounts(OnResult<std::vector<LoginProvider>> inOnResult, OnError inOnError) {
    Tell("linked accounts", inOnResult, inOnError, [&] {
        std::vector<LoginProvider> providers;
        // One entry for each way in, so an account with two devices lists CustomID twice.
        for (const std::string& way : mStore.GetDevices(GetCaller().id))
            providers.push_back(GetProvider(way));
        return providers;
    });
}

void EmbeddedBackend::LinkAccount(LinkAccountRequest inRequest, OnDone inOnDone, OnError inOnError) {
    Do("a link", inOnDone, inOnError, [&] {
        const std::string caller = GetCaller().id, wayIn = GetWayIn(inRequest.provider, inRequest.credential);
        // A way into another account stays there: that career might otherwise be lost to its user.
        auto owner = mStore.FindAccountOfDevice(wayIn);
        // A way that already leads to the caller passes, so linking it again is no error.
        if (owner && *owner != caller)
            throw Error(PlayFabErrorCode::InvalidAccount, "This belongs to another account");
        // An account may have many devices but one identity at each service. With "Facebook:a"
        // linked, "Facebook:b" is refused, while "Facebook:a" may come again.
        bool isService = inRequest.provider != LoginProvider::CustomID;
        for (const std::string& other : mStore.GetDevices(caller))
            if (isService && GetProvider(other) == inRequest.provider && other != wayIn)
                throw Error(PlayFabErrorCode::InvalidAccount, "Somebody else there is linked already");
        mStore.AddDevice(wayIn, caller);
    });
}

void EmbeddedBackend::UnlinkAccount(LoginProvider inProvider, OnDone inOnDone, OnError inOnError) {
    Do("a link", inOnDone, inOnError, [&] {
        std::vector<std::string> ways = mStore.GetDevices(GetCaller().id);
        auto isMeant = [&](const std::string& way) { return GetProvider(way) == inProvider; };
        // At least one way of another kind has to remain, or nobody could log in to the account
        // again. From a device and "Facebook:a", Facebook can go; with the device alone, CustomID
        // can't. If nothing is linked at the given provider, nothing is removed and the request
        // still succeeds.
        if (std::ranges::all_of(ways, isMeant))
            throw Error(PlayFabErrorCode::InvalidAccount, "It is the only way to this account");
        for (const std::string& way : ways)
            if (isMeant(way)) mStore.RemoveDevice(way);
    });
}

void EmbeddedBackend::UpdateUserTitleDisplayName(std::string inName, OnDone inOnDone, OnError inOnError) {
    ChangeAccount(inOnDone, inOnError, [&](Account& account) {
        // The two checks end differently: a text that fails IsName is an error, while one that
        // only fails IsPlainName changes nothing and is reported as done.
        if (!Inputs::IsName(inName)) throw Error(internalError, "This is no name");
        // A name from another service may not be allowed here: then the user keeps the old one.
        if (Inputs::IsPlainName(inName)) account.displayName = inName;
    });
}
void EmbeddedBackend::UpdateAvatarUrl(std::string inUrl, OnDone inOnDone, OnError inOnError) {
    ChangeAccount(inOnDone, inOnError,
                  [&](Account& account) { account.avatarUrl = Inputs::ReadBadge(inUrl); });
}
void EmbeddedBackend::AddOrUpdateContactEmail(std::string inAddress, OnDone inOnDone, OnError inOnError) {
    ChangeAccount(inOnDone, inOnError, [&](Account& account) {
        if (!Inputs::IsAddress(inAddress)) throw Error(internalError, "This is no address");
        account.email = inAddress;
    });
}
void EmbeddedBackend::RegisterForPushNotifications(RegisterForPushNotificationsRequest, OnDone inOnDone,
                                                   OnError inOnError) {
    // Nothing is stored, but the game gets its success and doesn't have to treat this backend
    // differently.
    Do("push messages", inOnDone, inOnError, [] {});
}

// Login and GetTitleData both come through here, so they give the same texts. If a game server is
// entered, it provides the lobby table itself and adds to the other texts; a text that the rules
// don't have stays missing even then.
std::optional<std::string> EmbeddedBackend::GetTitleText(const std::string& inKey) {
    auto server = GameServerEntry::Find(mStore);
    if (server && inKey.starts_with(LobbyCodeData::titleDataKey)) return server->GetLobbyTable();
    auto text = mRules.GetTitleData(inKey, GetNow());
    return text && server ? server->InsertInto(inKey, *text) : text;
}

void EmbeddedBackend::GetTitleData(std::vector<std::string> inKeys, OnResult<Texts> inOnResult,
                                   OnError inOnError) {
    Tell("title data", inOnResult, inOnError, [&] {
        Texts texts;
        // Keys without a text are left out of the answer and cause no error.
        for (const std::string& key : inKeys)
            if (auto text = GetTitleText(key)) texts[key] = *text;
        return texts;
    });
}

// Null before a career has begun
std::shared_ptr<const SquadUserData> EmbeddedBackend::GetOwnSquad() {
    auto account = mStore.GetAccount(mAccountID);
    if (!account || !account->HasCareer()) return nullptr;
    // The Career is gone after this line; the shared pointer keeps the squad alive for the caller.
    return Career(mStore, mRules, mBots, *account, GetNow()).Get<SquadUserData>();
}

void EmbeddedBackend::GetUserData(GetUserDataRequest inRequest, OnResult<Texts> inOnResult,
                                  OnError inOnError) {
    Tell("a player's records", inOnResult, inOnError, [&] {
        const std::string& id = inRequest.playfabID;
        if (!mBots.Has(id) && !mStore.GetAccount(id))
            throw Error(PlayFabErrorCode::PlayerNotInGame, "There is no player " + id);
        // The temporary pointer from GetOwnSquad lives until the end of this whole expression, so
        // the squad outlasts the call that reads it.
        Texts records = mBots.Has(id) ? Bots::GetRecords(GetBot(mStore, mBots, id, GetOwnSquad().get()))
                                      : mStore.GetRecords(id);
        // Before the test for the owner, so that not even the user's own game gets this record.
        Founding::RemoveRecord(records);
        // Others only get the records that make up a club. Tournaments among friends are left out as well,
        // since anybody who knows a tournament's id can join it.
        if (id != mAccountID)
            std::erase_if(records, [](const auto& record) {
                return record.first == FriendsUserData::Type().name ||
                       std::ranges::none_of(SaveData::Type().fields, [&](const Field& field) {
                           // The fields of SaveData are pointers, hence the step to the element. A
                           // record stays if one of the fields has its type, so a new field there
                           // also becomes visible to other users.
                           return field.type->element->record().name == record.first;
                       });
            });
        // No keys means all the records that are left. This comes last, so asking for a hidden
        // record by name doesn't bring it back.
        if (!inRequest.keys.empty())
            std::erase_if(records, [&](const auto& record) {
                return std::ranges::find(inRequest.keys, record.first) == inRequest.keys.end();
            });
        return records;
    });
}

void EmbeddedBackend::GetSharedGroupData(GetSharedGroupDataRequest inRequest, OnResult<Texts> inOnResult,
                                         OnError inOnError) {
    Tell("a group", inOnResult, inOnError, [&] {
        Texts records;
        // A private group looks like one without records, so the answer doesn't reveal that it
        // exists. Unlike in GetUserData, a request without keys gets nothing here.
        if (inRequest.sharedGroupID.starts_with(Store::privateGroup)) return records;
        for (const std::string& name : inRequest.keys)
            if (auto text = mStore.GetGroupRecord(inRequest.sharedGroupID, name)) records[name] = *text;
        return records;
    });
}

void EmbeddedBackend::GetFiles(EntityKey, OnResult<Texts> inOnResult, OnError inOnError) {
    Tell("files", inOnResult, inOnError, [&] {
        // Only the address is given out. The game then fetches it over Http, which leads to
        // AnswerLeagueTeams.
        return Texts{{SaveDataManager::LEAGUE_TEAM_DATA_FILE, mFilesAddress}};
    });
}

// The file is made when it is asked for: the career's record names the clubs, and a bot follows from its id.
// From the cup it has only the next opponent: making up all 63 would delay the start, and the game asks for
// each of the others when it shows them.
Http::Answer EmbeddedBackend::AnswerLeagueTeams() {
    LeagueTeamData file;
    // Still null when `add` is defined, but captured by reference. It has to be filled before the
    // first call of `add`, or the bots would be made without their reader.
    std::shared_ptr<const SquadUserData> ownSquad;
    auto add = [&](std::vector<CompetitionTeamData>& list, const std::string& id) {
        // Other users' clubs are left out, since only a bot's club can be made from its id.
        if (!mBots.Has(id)) return;
        CompetitionTeamData& team = list.emplace_back();
        team.saveData = std::make_shared<SaveData>(GetBot(mStore, mBots, id, ownSquad.get()));
        team.playfabID = team.entityID = id;
    };
    auto account = mStore.GetAccount(mAccountID);
    if (!account) return {.status = 503};
    try {
        Career career(mStore, mRules, mBots, *account, GetNow());
        auto competitions = career.Get<LeagueUserData>();
        competitions->OnParse(account->id);
        ownSquad = career.Get<SquadUserData>();
        if (const auto& league = competitions->careerLeagueData->leagueData)
            for (const std::string& club : league->GetTeamIDs())
                add(file.leagueTeamsData, club);
        if (const auto& cup = competitions->careerCupData)
            if (const MatchData* next = cup->GetNextPlayerMatchData())
                add(file.cupTeamsData, next->GetOpponentID(account->id));
        // The length is added first and so is compressed together with the text; whoever reads the
        // file has to undo the two in the opposite order.
        return {.status = 200, .body = Deflate(WithLength(ToJsonText(file, JsonForm::Plain)))};
    } catch (const std::exception& error) {
        DebugUtility::LogExceptionSilent("The backend has no clubs for the game", error);
        return {.status = 503};
    }
}

void EmbeddedBackend::GetContentDownloadUrl(GetContentDownloadUrlRequest inRequest,
                                            OnResult<std::string> inOnResult, OnError inOnError) {
    // Any key gets an address, without a check whether the picture exists. Fetching it leads to
    // the answer set up in the constructor, which is 503.
    Tell("a picture", inOnResult, inOnError, [&] { return contentAddress + inRequest.key; });
}

void EmbeddedBackend::GetTime(OnResult<DateTime> inOnResult, OnError inOnError) {
    Tell("the time", inOnResult, inOnError, [&] { return GetNow(); });
}

void EmbeddedBackend::GetUserInventory(OnResult<std::map<std::string, int32_t>> inOnResult,
                                       OnError inOnError) {
    Tell("balances", inOnResult, inOnError, [&] { return mStore.GetBalances(GetCaller().id); });
}

void EmbeddedBackend::GetPlayerProfile(GetPlayerProfileRequest inRequest,
                                       OnResult<PlayerProfileModel> inOnResult, OnError inOnError) {
    Tell("a profile", inOnResult, inOnError, [&] { return GetProfile(inRequest.playfabID); });
}

void EmbeddedBackend::GetPlayerTags(std::string inPlayfabID, OnResult<std::vector<std::string>> inOnResult,
                                    OnError inOnError) {
    // Taken from the whole profile because some tags, such as the one for the pass, are worked out
    // there and aren't stored.
    Tell("tags", inOnResult, inOnError, [&] { return GetProfile(inPlayfabID).tags; });
}

void EmbeddedBackend::GetFriendsList(GetFriendsListRequest, OnResult<std::vector<FriendInfo>> inOnResult,
                                     OnError inOnError) {
    Tell("friends", inOnResult, inOnError, [&] {
        std::vector<FriendInfo> friends;
        for (const std::string& id : mStore.GetFriends(GetCaller().id))
            friends.push_back({id, GetProfile(id)});
        return friends;
    });
}
void EmbeddedBackend::AddFriend(std::string inPlayfabID, OnResult<bool> inOnResult, OnError inOnError) {
    Do("a friend", inOnResult, inOnError, [&] {
        Career career(mStore, mRules, mBots, GetCaller(), GetNow());
        PlayerMessages::AskToBeFriends(career, inPlayfabID);
        return mStore.AddFriend(career.account.id, inPlayfabID);
    });
}

void EmbeddedBackend::GetLeaderboard(GetLeaderboardRequest inRequest,
                                     OnResult<GetLeaderboardResult> inOnResult, OnError inOnError) {
    Tell("a leaderboard", inOnResult, inOnError, [&] {
        GetLeaderboardResult result =
            Leaderboard::Get(inRequest, GetCaller().id, mStore, mBots, mRules, GetNow());
        // The counting account isn't looked up and keeps what Leaderboard::Get gave it. All the
        // others are shown under the name from their profile, which is the club's once there is a
        // career.
        for (PlayerLeaderboardEntry& entry : result.leaderboard)
            if (entry.playfabID != Leaderboard::countingAccount) {
                entry.profile = GetProfile(entry.playfabID);
                entry.displayName = entry.profile->displayName;
            }
        return result;
    });
}

void EmbeddedBackend::GetCatalogItems(std::string, OnResult<std::vector<CatalogItem>> inOnResult,
                                      OnError inOnError) {
    Tell("the catalogue", inOnResult, inOnError, [&] { return Shop::GetCatalogue(mRules); });
}
// Everybody pays the same, so there are no stores with prices of their own.
void EmbeddedBackend::GetStoreItems(GetStoreItemsRequest, OnResult<std::vector<StoreItem>> inOnResult,
                                    OnError inOnError) {
    Tell("a store", inOnResult, inOnError, [] { return std::vector<StoreItem>(); });
}

// Doesn't run the work but wraps it for Do, so the work is captured by value. The Career is made
// when the wrapper runs, so a second pass after a repair reads everything anew. If the work
// throws, Save is skipped.
template <class Work> auto EmbeddedBackend::ChangeCareer(Work inWork) {
    return [this, inWork] {
        Career career(mStore, mRules, mBots, GetCaller(), GetNow());
        if constexpr (std::is_void_v<decltype(inWork(career))>) {
            inWork(career);
            career.Save();
        } else {
            auto result = inWork(career);
            career.Save();
            return result;
        }
    };
}
// A purchase takes three requests: this one returns the order, PayForPurchase names its id and a
// currency, and ConfirmPurchase names the id again. Each is a change of its own, so the game may
// stop between them.
void EmbeddedBackend::StartPurchase(StartPurchaseRequest inRequest, OnResult<StartPurchaseResult> inOnResult,
                                    OnError inOnError) {
    Do("an order", inOnResult, inOnError,
       ChangeCareer([&](Career& career) { return Shop::Start(career, inRequest.itemID); }));
}
void EmbeddedBackend::PayForPurchase(PayForPurchaseRequest inRequest, OnDone inOnDone, OnError inOnError) {
    Do("a payment", inOnDone, inOnError,
       ChangeCareer([&](Career& career) { Shop::Pay(career, inRequest.orderID, inRequest.currency); }));
}
void EmbeddedBackend::ConfirmPurchase(std::string inOrderID, OnDone inOnDone, OnError inOnError) {
    Do("a purchase", inOnDone, inOnError,
       ChangeCareer([&](Career& career) { Shop::Confirm(career, inOrderID); }));
}

void EmbeddedBackend::ExecuteFunction(ExecuteFunctionRequest inRequest,
                                      OnResult<ExecuteFunctionResult> inOnResult, OnError inOnError) {
    // Bound to `mIsThere` instead of `mIsAsking`, so dropping the answers of Do and Tell doesn't
    // drop those of cloud functions.
    AnswerLater(mIsThere, inRequest.functionName, inOnResult, inOnError, [&] {
        // A call is repeated when its answer was lost. It gets the same one, so that nobody pays or gains
        // twice.
        auto known = std::ranges::find(mLastCalls, inRequest.callID, &LastCall::callID);
        // Looked up before anything is changed. A call without an id is never remembered, so it
        // runs each time.
        if (known != mLastCalls.end()) return known->answer;
        if (inRequest.functionParameter.size() > longestRequest)
            throw Error(internalError, "The request is too long");
        ExecuteFunctionResult answer = mStore.Change([&] {
            Career career(mStore, mRules, mBots, GetCaller(), GetNow());
            // Set before Execute, because the functions get nothing but their parameter and the
            // career.
            career.formerBackend = mFormerBackend;
            career.device = mDevice;
            return ExecuteFunctionResult{
                CloudFunctions::Execute(inRequest.functionName, inRequest.functionParameter, career)};
        });
        // Reached only when Change has returned. A call that failed isn't remembered, so its
        // repetition is carried out instead of getting the old error.
        if (!inRequest.callID.empty()) mLastCalls.push_back({inRequest.callID, answer});
        // One call is added at a time, so removing one is enough to keep the limit. The oldest
        // goes first, as its repetition is the least likely to come.
        if (mLastCalls.size() > mostLastCalls) mLastCalls.pop_front();
        return answer;
    });
}

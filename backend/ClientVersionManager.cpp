/*
 * Compares the running app with the backend's table of versions and with the version last stored
 * for the account, and then lets the start go on or stops it. ValidateClientVersion needs the
 * title data: it finds the row, passes the end points on and ends in SendVersion or in a request
 * to update. SendVersion reports the version and sets Ready, but IsReady stays false until the
 * answer has been handled, because mUpdatingVersion is cleared only then.
 */
#include "backend/ClientVersionManager.h"

#include "backend/AzureFunction.h"
#include "backend/ClientVersionUserData.h"
#include "backend/PlayfabFunctionUtilities.h"
#include "backend/PlayfabUtilities.h"
#include "backend/TitleDataManager.h"
#include "backend/UserDataManager.h"
#include "backend/contract/AccountFunctions.h"
#include "data/Localisation.h"
#include "data/RecordUtility.h"
#include "data/VersionData.h"
#include "platform/base/Log.h"
#include "platform/base/Numbers.h"
#include "platform/base/Text.h"

#include <algorithm>
#include <stdexcept>

using namespace PlayFabInterfaces;

namespace {

// Careers of this version can't be continued.
constexpr std::string_view abandonedVersion = "0.0.05";

// Gives 1.10.0 as {1, 10, 0}. Vectors compare from the left, so it ranks above {1, 9, 0}. A part
// that isn't a number counts as 0.
std::vector<int32_t> Parts(const std::string& inVersion) {
    std::vector<int32_t> parts;
    for (const std::string& part : Text::Split(inVersion, "."))
        parts.push_back(Numbers::ParseInt(part).value_or(0));
    return parts;
}

// 1.10.0 is 1100.
double WithoutDots(std::string inVersion) {
    std::erase(inVersion, '.');
    return Numbers::ParseDouble(inVersion).value_or(0);
}

// The backend compares versions without their dots, which makes 2.0.0 older than 1.10.0. So an app is only
// refused if it is older part by part as well.
bool IsNewer(const std::string& inVersion, const std::string& inThan) {
    // With 1.10.0 stored and 2.0.0 running, the first test holds (1100 > 200) but the second fails
    // (1 < 2), so the app may go on. With 1.10.0 stored and 1.9.0 running, both hold and it is
    // refused.
    return WithoutDots(inVersion) > WithoutDots(inThan) && Parts(inVersion) > Parts(inThan);
}

}

ClientVersionManager::ClientVersionManager(UserDataManager& inUserData, TitleDataManager& inTitleData,
                                           Services inServices)
    : mUserData(inUserData), mTitleData(inTitleData), mServices(std::move(inServices)) {}

ClientVersionManager::Branch ClientVersionManager::GetClientBranch() {
    const std::string& titleID = BackendKit::Get().titleID;
    if (titleID == PlayfabUtilities::PLAYFAB_TITLE_ID_DEV_BRANCH) return Branch::Development;
    if (titleID == PlayfabUtilities::PLAYFAB_TITLE_ID_PRODUCTION_BRANCH) return Branch::Production;
    throw std::logic_error("Title ID is not valid. No branch found.");
}

void ClientVersionManager::SetState(State inState) {
    Log::Info("Client version: " + NameOf(mState) + " -> " + NameOf(inState));
    mState = inState;
}

void ClientVersionManager::ValidateClientVersion() {
    SetState(State::ValidateClientVersion);
    mRequiresNewGame = false;
    FindVersionData();
    mServices.setupEndPoints(versionData, fallbackData);

    // A soft update is offered just to accounts with a stored version; a new one goes straight on.
    // The state is Failed while that offer is open too, and skipping it leads to SendVersion,
    // which can still refuse.
    if (versionData.forceUpdate) {
        SetState(State::Failed);
        mServices.showUpdate();
    } else if (versionData.softUpdate && mUserData.GetData<ClientVersionUserData>()) {
        SetState(State::Failed);
        mServices.showSoftUpdate([self = Ref(this)] {
            if (self) self->SendVersion();
        });
    } else {
        SendVersion();
    }
}

void ClientVersionManager::FindVersionData() {
    const std::string& version = PlayfabUtilities::GetVersion();
    // The fallback row is optional and stays empty if there is none, whereas a missing version row
    // throws.
    fallbackData = {};
    if (auto fallback = mTitleData.GetData<ServerFallbackData>()) {
        auto entry = fallback->data.find(version);
        if (entry != fallback->data.end()) fallbackData = entry->second;
    }
    auto versions = mTitleData.GetData<VersionData>();
    // Without a table there is no end() to compare with, so `entry` becomes an empty iterator and
    // the next line tests `versions` first.
    auto entry = versions ? versions->data.find(version) : decltype(versions->data.end())();
    if (!versions || entry == versions->data.end())
        throw std::runtime_error("Could not find version data for: " + version + "\n" +
                                 (versions ? ToJsonText(*versions, JsonForm::Stored) : "null"));
    versionData = entry->second;
}

void ClientVersionManager::SendVersion() {
    const std::string& version = PlayfabUtilities::GetVersion();
    // Fetched before UpdateClientVersion replaces the stored record, so that the tests below see
    // the earlier version.
    auto stored = mUserData.GetData<ClientVersionUserData>();
    // Checked before anything is sent: otherwise the backend would store this older version, and the next
    // start would accept the career of the newer one.
    if (stored && IsNewer(stored->version, version)) {
        SetState(State::Failed);
        mServices.showUpdate();
        return;
    }

    // Sets mUpdatingVersion, so that IsReady still returns false after the state becomes Ready
    // below.
    UpdateClientVersion(nullptr);
    if (!stored || stored->version != version) {
        Log::Info("Update Client Version to: " + version);
        mServices.sendAnalyticsEvent("VersionChange");
        mServices.clearDownloadedContent();
    }
    if (!stored ||
        (stored->version == abandonedVersion && WithoutDots(version) == WithoutDots(stored->version)))
        mRequiresNewGame = true;
    SetState(State::Ready);
}

void ClientVersionManager::UpdateClientVersion(Action inOnComplete) {
    mUpdatingVersion = true;
    auto record = std::make_shared<ClientVersionUserData>();
    record->version = PlayfabUtilities::GetVersion();
    RequestSetClientVersion request;
    request.userData = record;
    request.languageTag = "Language_" + NameOf(Localisation::CurrentLanguage());
    PlayfabFunctionUtilities::Execute(
        AzureFunction::SetClientVersion, request,
        [self = Ref(this), onComplete = std::move(inOnComplete)](const ExecuteFunctionResult& inResult) {
            if (self) self->OnSetClientVersionResult(inResult, onComplete);
        });
    mUserData.SetData(record);
}

void ClientVersionManager::OnSetClientVersionResult(const ExecuteFunctionResult& inResult,
                                                    const Action& inOnComplete) {
    Log::Info("OnSetClientVersionResult");
    // The start waits for this, so an answer that can't be read counts as an empty one.
    auto answer = GameUtility::Deserialize<SetClientVersionResult>(inResult.functionResult, false);
    SetClientVersionResult result = answer ? *answer : SetClientVersionResult();
    isStaggingAccount = result.isStaggingAccount;
    mRequireFetchNews = result.fetchNews;
    mRequireFetchEvents = result.fetchEvents;
    // Sets the flag but doesn't clear it, as SendVersion may have set it already.
    if (result.requiresGameReset) mRequiresNewGame = true;

    // May run later, once the inventory has arrived, so it copies what it needs from `result`. The
    // action can end the manager, hence the second look at `self` before the reload.
    auto complete = [self = Ref(this), inOnComplete, requiresRestart = result.requiresGameRestart] {
        if (!self) return;
        self->mUpdatingVersion = false;
        if (inOnComplete) inOnComplete();
        if (!requiresRestart || !self) return;
        Log::Warning("Client version triggered reload.");
        self->mServices.reloadGame();
    };
    if (result.refreshFinances)
        mUserData.RequestUserInventory(complete);
    else
        complete();
}

/*
 * Keeps the user's competitions in step with the backend: requests go out, and the records in the
 * answers replace those in the club's save data. The offline chain sets up a missing league, then
 * a cup, then loads the teams, one step after another, before the manager becomes ready. The data
 * of online competitions are fetched alongside; OnAlwaysUpdate waits for them and then asks the
 * backend to resolve matches that are due. As answers replace whole records, pointers from the
 * getters must not be kept across a request, and callbacks look their record up again.
 */
#include "competitions/LeagueManager.h"

#include "analytics/TrevastManager.h"
#include "backend/AzureFunction.h"
#include "backend/BackendAnswers.h"
#include "backend/PlayfabAccountManager.h"
#include "backend/PlayfabGroupDataUtilities.h"
#include "backend/PlayfabUtilities.h"
#include "backend/SaveDataManager.h"
#include "backend/UserDataManager.h"
#include "backend/contract/CompetitionFunctions.h"
#include "career/App.h"
#include "career/Game.h"
#include "career/TutorialManager.h"
#include "club/FootballerPackUserData.h"
#include "club/PlayerVAV.h"
#include "club/SuperstarTransferUserData.h"
#include "club/Team.h"
#include "competitions/LeagueUserData.h"
#include "data/CompetitionsDesignData.h"
#include "data/FeatureToggleDesignData.h"
#include "economy/FinancesManager.h"
#include "economy/StoreManager.h"
#include "economy/StoreUserData.h"
#include "net/online/ReconnectionManager.h"
#include "platform/base/Log.h"

using namespace PlayFabInterfaces;

namespace {

constexpr int32_t firstLeague = 0;

// Completion actions are optional, so an empty one is skipped.
void Call(const LeagueManager::Action& inAction) {
    if (inAction) inAction();
}

// Puts a record into the user's club and into the cache, which share it.
template <class T> void Take(std::shared_ptr<T> SaveData::*inField, std::shared_ptr<T> inRecord) {
    // Has to come before the move below, which leaves inRecord empty.
    App::instance->userDataManager->SetData(inRecord);
    BaseGameManager::GetTeam().data.get()->*inField = std::move(inRecord);
}

// The backend's record of an online competition only names its shared group. This keeps the data fetched from
// there until they arrive again.
template <class T> void KeepSharedData(const std::shared_ptr<T>& inOld, const std::shared_ptr<T>& outNew) {
    // Another group means other opponents' data, so nothing is carried over and the new record
    // waits for its own fetch.
    if (!inOld || !outNew || inOld->groupID != outNew->groupID) return;
    outNew->sharedData = inOld->sharedData;
    // Copied along with the data, so a fetch that is still running for the old record is also
    // awaited in the new one.
    outNew->isReady = inOld->isReady;
}

// The record may be replaced while its data are being fetched. They then go into the new one.
template <class T> void UpdateSharedData(LeagueManager& inManager, std::function<T*()> inGetRecord) {
    T* record = inGetRecord();
    // A record that has data but isn't ready is waiting for newer ones, so no second request is
    // sent. One without data is requested in any case.
    bool areOnTheirWay = record && record->sharedData && !record->isReady;
    if (!record || areOnTheirWay) return;
    // Set before the request, so that IsReady and OnAlwaysUpdate wait for the answer. The old data
    // stay readable until then.
    record->isReady = false;
    using SharedData = typename T::SharedData;
    PlayfabGroupDataUtilities::GetSharedGroupData<SharedData>(
        record->groupID, [self = Ref(inManager), getRecord = std::move(inGetRecord),
                          group = record->groupID](std::shared_ptr<SharedData> data) {
            // The getter works through the manager, so it may only be called while that still
            // exists.
            T* current = self ? getRecord() : nullptr;
            // The user may have been moved to another group since the request; the answer is then
            // dropped.
            if (!current || current->groupID != group) return;
            current->sharedData = std::move(data);
            // Needs the shared data in place, and must be done before the record is called ready.
            current->OnParse(current->playerID);
            current->isReady = true;
        });
}

// Whether the data that users share have arrived.
bool AreLeaguesReady(const LeagueUserData& inData) {
    // A competition without a record has nothing to wait for. The VIP league is kept in a record
    // of its own, so OnAlwaysUpdate checks it separately.
    auto isReady = [](const auto& record) { return !record || record->isReady; };
    return isReady(inData.superCupData) && isReady(inData.championsCupData) &&
           isReady(inData.eliteLeagueData);
}

// Null while the player has no team. The getters below pass that on, so they can be asked early.
SaveData* GetRecords() {
    Team* team = Game::instance->player->GetTeam();
    return team ? team->data.get() : nullptr;
}

}

// RequireCupSetup asks the tutorial how far the user has come, so the tutorial has to be ready
// first.
bool LeagueManager::AreOnStartDependenciesReady() const { return Game::instance->tutorialManager->IsReady(); }

void LeagueManager::OnStart() {
    BaseGameManager::OnStart();
    // Takes the latest data from the login, because the app may have been open for days.
    EliteLeagueDesignData::ParseResult();
    EliteLeagueGlobalData::ParseResult();
    // Without a league, a season or a super league cup record there is nothing to continue, and
    // BeginCareer takes over the rest of the start.
    const SaveData& data = *GetTeam().data;
    // The league record itself always exists, because it is created when the records are read.
    if (!data.leagueUserData || !data.leagueUserData->careerLeagueData || !data.superLeagueCupUserData)
        return BeginCareer();
    // The records are parsed here because they didn't come through ParseData, which does this for
    // later answers. The VIP record is optional.
    const std::string& user = GetTeam().GetPlayfabID();
    data.leagueUserData->OnParse(user);
    data.superLeagueCupUserData->OnParse(user);
    if (data.vipLeagueUserData) data.vipLeagueUserData->OnParse(user);
    // Results are checked only after the setup, so a cup that has just been created is included.
    SetupOfflineCompetitions([this] { CheckOfflineCompetitionResults(); });
    // Doesn't wait for the offline chain; both run side by side.
    RefreshOnlineCompetitionsData();
}

bool LeagueManager::IsReady() const {
    if (!BaseGameManager::IsReady()) return false;
    // The base flag covers the offline chain only. While shared data are being fetched again, the
    // manager is not ready even though that flag is set. Without a league record only the flag
    // counts.
    const LeagueUserData* data = GetLeagueData();
    return !data || AreLeaguesReady(*data);
}

void LeagueManager::SetReady(bool inIsReady) {
    BaseGameManager::SetReady(inIsReady);
    // Becoming ready ends all announced refreshes at once, including any whose own answer hasn't
    // removed them.
    if (inIsReady) competitionsBeingRefreshed.clear();
}

void LeagueManager::BeginCareer() {
    RequestSetInitialLeagueData request;
    // The request gets its own copy, so the database entry isn't shared with it.
    if (const LeagueEntry* league = Databases::Get().leaguesDatabase->GetLeague(firstLeague))
        request.leagueEntry = std::make_shared<LeagueEntry>(*league);
    PlayfabFunctionUtilities::Execute(
        AzureFunction::SetInitialLeagueData, request,
        OnAnswer<SetInitialLeagueDataResult>(*this, [this](const SetInitialLeagueDataResult& answer) {
            // Thrown before any record is touched.
            if (!answer.success) throw std::runtime_error("Could not set initial league data result");
            ParseData(answer.leagueUserData);
            // Comes after the parsing, because SetupLeague reads the current league from the new
            // record. Unlike OnStart, this becomes ready without checking for cup results.
            SetupOfflineCompetitions([this] { SetReady(true); });
            Log::Info("Success!");
        }));
}

// The pointer leads into the current record, which the next ParseData replaces.
LeagueUserData* LeagueManager::GetLeagueData() const {
    SaveData* data = GetRecords();
    return data ? data->leagueUserData.get() : nullptr;
}

SuperLeagueCupUserData* LeagueManager::GetSuperLeagueCupUserData() const {
    SaveData* data = GetRecords();
    return data ? data->superLeagueCupUserData.get() : nullptr;
}

VIPLeagueData* LeagueManager::GetVIPLeagueData() const {
    SaveData* data = GetRecords();
    // Two levels can be missing: the user's VIP record, and the league in it.
    return data && data->vipLeagueUserData ? data->vipLeagueUserData->vipLeagueData.get() : nullptr;
}

CareerLeagueData* LeagueManager::GetCareerLeagueData() const {
    LeagueUserData* data = GetLeagueData();
    return data ? data->careerLeagueData.get() : nullptr;
}

const LeagueManager::LeagueEntry* LeagueManager::GetCurrentLeagueDatabaseEntry() const {
    const CareerLeagueData* season = GetCareerLeagueData();
    return season ? Databases::Get().leaguesDatabase->GetLeague(season->leagueID) : nullptr;
}

// Looks at the league's fixtures only; those of the play-offs come from GetNextPlayOffMatchData.
const MatchData* LeagueManager::GetNextCareerMatchData() const {
    const CareerLeagueData* season = GetCareerLeagueData();
    if (!season || !season->leagueData) return nullptr;
    return season->leagueData->GetNextPlayerMatchData(GetTeam().GetPlayfabID());
}

int32_t LeagueManager::MatchesPlayedInCareerLeague() const {
    const CareerLeagueData* season = GetCareerLeagueData();
    if (!season || !season->leagueData) return 0;
    return season->leagueData->GetMatchesPlayed(GetTeam().GetPlayfabID());
}

float LeagueManager::GetCurrentLeagueProgress01() const {
    const LeagueEntry* league = GetCurrentLeagueDatabaseEntry();
    if (!league) return 0;
    // Converted first, because integers would give 0 until the last match: 9 of 18 matches are
    // 0.5. The total comes from the database, not from the fixtures, so it is there before the
    // league is set up.
    return static_cast<float>(MatchesPlayedInCareerLeague()) /
           static_cast<float>(league->GetMatchCountPerTeam());
}

bool LeagueManager::IsInPlayoffs() const {
    const CareerLeagueData* season = GetCareerLeagueData();
    // Having play-offs is not enough; they must also be unfinished for the user's club.
    return season && season->playOffsData && !season->playOffsData->IsFinished(GetTeam().GetPlayfabID());
}

const MatchData* LeagueManager::GetNextPlayOffMatchData() const {
    // IsInPlayoffs has already checked both pointers that are followed here.
    return IsInPlayoffs()
               ? GetCareerLeagueData()->playOffsData->GetNextPlayerMatchData(GetTeam().GetPlayfabID())
               : nullptr;
}

bool LeagueManager::IsInSuperStarLeague() const {
    const LeagueEntry* league = GetCurrentLeagueDatabaseEntry();
    return league && league->isSuperStarLeague;
}

void LeagueManager::ParseData(std::shared_ptr<LeagueUserData> inData) {
    // Answers may lack this record, and the current one then stays.
    if (!inData) return;
    inData->OnParse(GetTeam().GetPlayfabID());
    if (!inData->nextCompetitionStates)
        inData->nextCompetitionStates = std::make_shared<NextCompetitionStates>();
    // The old record has to be read before Take, which may release it.
    if (const LeagueUserData* old = GetLeagueData()) {
        KeepSharedData(old->superCupData, inData->superCupData);
        KeepSharedData(old->championsCupData, inData->championsCupData);
        KeepSharedData(old->eliteLeagueData, inData->eliteLeagueData);
    }
    Take(&SaveData::leagueUserData, std::move(inData));
    // Has to follow Take, because it looks the records up in the save data. Kept data are thus
    // shown only until newer ones arrive.
    RefreshOnlineCompetitionsData();
}

void LeagueManager::ParseData(std::shared_ptr<VIPLeagueUserData> inData) {
    if (!inData) return;
    inData->OnParse(GetTeam().GetPlayfabID());
    // Unlike the league record, this one starts no fetch. The next RefreshOnlineCompetitionsData
    // does that.
    if (const auto& old = GetTeam().data->vipLeagueUserData)
        KeepSharedData(old->vipLeagueData, inData->vipLeagueData);
    Take(&SaveData::vipLeagueUserData, std::move(inData));
}

void LeagueManager::ParseSuperLeagueCupUserData(std::shared_ptr<SuperLeagueCupUserData> inData) {
    if (!inData) return;
    inData->OnParse(GetTeam().GetPlayfabID());
    Take(&SaveData::superLeagueCupUserData, std::move(inData));
}

void LeagueManager::ParseNextCompetitionState(std::shared_ptr<NextCompetitionStates> inStates) {
    // Changes the current record in place, so there must be one.
    GetLeagueData()->nextCompetitionStates = std::move(inStates);
}

bool LeagueManager::RequireLeagueSetup() const {
    const CareerLeagueData* season = GetCareerLeagueData();
    // Also true without a season, where there can't be any fixtures either.
    return !season || !season->leagueData;
}

bool LeagueManager::RequireCupSetup() const {
    // Until the tutorial reaches the cup, none is set up, even if it is missing.
    if (!Game::instance->tutorialManager->IsOnOrPastTutorialStep(TutorialManager::cupTutorialStep,
                                                                 TutorialManager::mainTutorialFlow))
        return false;
    const auto& cup = GetLeagueData()->careerCupData;
    return !cup || cup->RequireNewCup();
}

void LeagueManager::SetupOfflineCompetitions(Action inOnComplete) {
    // Decided from the records as they are now, before the league's answer replaces them.
    bool needsCup = RequireCupSetup();
    // The chain is put together from its end. If both are missing, it runs SetupLeague, SetupCup,
    // FetchLeagueTeamsData and then the caller's action; if neither is, only the last two. The
    // steps wait for each other because both setups answer with the whole league record, and the
    // teams are read last.
    Action finish = [this, onComplete = std::move(inOnComplete)] { FetchLeagueTeamsData(onComplete); };
    Action goOn = needsCup ? [this, finish] { SetupCup(finish); } : finish;
    if (RequireLeagueSetup())
        SetupLeague(std::move(goOn));
    else
        goOn();
}

void LeagueManager::SetupLeague(Action inOnComplete) {
    RequestSetupCareerLeague request;
    // One fewer than the league's size: a league of 10 asks for 9 teams. Without a database entry
    // the request keeps its default.
    if (const LeagueEntry* league = GetCurrentLeagueDatabaseEntry())
        request.teamCount = league->teamCount - 1;
    PlayfabFunctionUtilities::Execute(
        AzureFunction::RequestSetupCareerLeague, request,
        OnAnswer<SetupCareerLeagueResult>(
            *this, [this, onComplete = std::move(inOnComplete)](const SetupCareerLeagueResult& answer) {
                // Stored before the next step runs, which may read the new season.
                ParseData(answer.leagueUserData);
                Game::instance->player->ParseResult(answer.playerUserData);
                Call(onComplete);
            }));
}

void LeagueManager::SetupCup(Action inOnComplete) {
    // Announced before the request, so that listeners know the cup is changing until the answer
    // removes it again.
    OnCompetitionRefresh(Competition::Cup);
    PlayfabFunctionUtilities::Execute(
        AzureFunction::RequestSetupCareerCup,
        OnAnswer<SetupCareerCupResult>(
            *this,
            [this, onComplete = std::move(inOnComplete)](const SetupCareerCupResult& answer) {
                std::erase(competitionsBeingRefreshed, Competition::Cup);
                ParseData(answer.leagueUserData);
                Call(onComplete);
            }),
        nullptr, PlayfabFunctionUtilities::Priority::High); // the user may be waiting for it
}

void LeagueManager::FetchLeagueTeamsData(Action inOnComplete) {
    BackendKit::Get().GetFiles(
        App::instance->playfabAccountManager->playerEntityKey,
        [self = Ref(*this), onComplete = std::move(inOnComplete)](const BackendKit::Texts& files) {
            // Both steps are asynchronous, so each checks anew whether the manager still exists.
            if (!self) return;
            App::instance->saveDataManager->GetEntityFileData<LeagueTeamData>(
                files,
                [self, onComplete](std::shared_ptr<LeagueTeamData> data) {
                    if (!self) return;
                    // An empty record instead of null tells IsPlayerInLeague that the file was
                    // loaded but has no teams.
                    self->leagueTeamData = data ? std::move(data) : std::make_shared<LeagueTeamData>();
                    Call(onComplete);
                },
                SaveDataManager::LEAGUE_TEAM_DATA_FILE);
        },
        PlayfabUtilities::OnErrorCallback);
}

// Gives the team itself, or null if no list has it. The lists are searched in the order league,
// cup, super league cup, so a club in several is found in the first. The pointer is invalid once
// the teams are fetched again.
const CompetitionTeamData* LeagueManager::IsPlayerInLeague(std::string_view inPlayfabID) const {
    if (!leagueTeamData) {
        Log::Error("League Team Data not loaded.");
        return nullptr;
    }
    for (auto* teams : {&leagueTeamData->leagueTeamsData, &leagueTeamData->cupTeamsData,
                        &leagueTeamData->superLeagueCupTeamsData})
        for (const CompetitionTeamData& team : *teams)
            if (team.playfabID == inPlayfabID) return &team;
    return nullptr;
}

void LeagueManager::RefreshAllData() {
    // Stays this way until the whole chain below has run.
    SetReady(false);
    PlayfabFunctionUtilities::Execute(
        AzureFunction::GetLeagueUserData,
        OnAnswer<GetLeagueUserDataResult>(*this, [this](const GetLeagueUserDataResult& answer) {
            // Comes before the league record, whose ParseData starts the fetches for all online
            // competitions. In the other order the VIP fetch would start from the old record.
            ParseData(answer.VIPLeagueUserData);
            ParseData(answer.leagueUserData);
            ParseSuperLeagueCupUserData(answer.superLeagueCupUserData);
            TakeRecord(answer.footballerPackUserData); // with the gift of a cup that has begun
            SetupOfflineCompetitions([this] { SetReady(true); });
        }));
}

void LeagueManager::OnSeasonStart() {
    // Set at once, without waiting for the backend's answer.
    GetLeagueData()->hasStartedLeague = true;
    PlayfabFunctionUtilities::Execute(AzureFunction::OnSeasonStart, PlayfabUtilities::OnResultCallback);
}

void LeagueManager::OnSeasonEnd(Action inOnComplete) {
    RequestOnSeasonEnd request;
    const auto& leagues = *Databases::Get().leaguesDatabase;
    const CareerLeagueData& season = *GetCareerLeagueData();
    // Gives null for an id that isn't in the database, so a league at either end simply lacks that
    // neighbour.
    auto find = [&](int32_t id) {
        auto league = std::ranges::find(leagues.data, id, &LeagueEntry::ID);
        return league != leagues.data.end() ? std::make_shared<LeagueEntry>(*league) : nullptr;
    };
    // Neighbouring leagues have neighbouring ids: from league 3 a club can go down to 2 or up to
    // 4.
    request.lowerLeagueEntry = find(season.leagueID - 1);
    request.currentLeagueEntry = find(season.leagueID);
    request.higherLeagueEntry = find(season.leagueID + 1);
    // The competition's id is copied into the callback, because `season` leads into the record
    // that ParseData replaces there.
    PlayfabFunctionUtilities::Execute(
        AzureFunction::OnSeasonEnd, request,
        OnAnswer<OnSeasonEndResult>(
            *this, [this, id = season.competitionID,
                    onComplete = std::move(inOnComplete)](const OnSeasonEndResult& answer) {
                // A copy, because the answer is only lent to the callback.
                endSeasonResult = std::make_shared<OnSeasonEndResult>(answer);
                ParseData(answer.leagueUserData);
                Game::instance->player->ParseResult(answer.playerUserData);
                GetTeam().ParseResult(nullptr, answer.squadUserData);
                // The packs and the transfers are replaced only if the answer has them; otherwise
                // the current records stay.
                if (answer.footballerPackUserData)
                    Take(&SaveData::footballerPackUserData, answer.footballerPackUserData);
                if (answer.superstarTransferUserData)
                    Take(&SaveData::superstarTransferUserData, answer.superstarTransferUserData);
                if (answer.financeResult) Game::instance->financesManager->ParseResult(*answer.financeResult);
                Game::instance->storeManager->ParseResult(answer.storeUserData);
                // The same object that ParseData has just parsed and stored, so it already knows
                // the user's club.
                const LeagueUserData& league = *answer.leagueUserData;
                // Follows ParseResult, so the store handles promotion or relegation with its new
                // data.
                Game::instance->storeManager->OnSeasonEnd(league.HasMovedUp(), league.HasRelegated());
                TrevastManager::OnSeasonEnd(answer, id);
                Log::Info("Season end result success");
                Call(onComplete);
            }));
    TrevastManager::WalletCheckpoint(TrevastManager::WalletCheckpointReason::SeasonEnd); // before its rewards
}

void LeagueManager::RefreshOnlineCompetitionsData() {
    using enum FeatureToggleDesignData::Features;
    // Needs a league record. ParseData and OnStart call this only once there is one.
    LeagueUserData& data = *GetLeagueData();
    if (!FeatureToggleDesignData::Instance().IsFeatureActive(OnlineCompetitions)) {
        // Without their records these competitions count as ready, so nothing waits for them while
        // the feature is off. The VIP record is left alone, but isn't fetched either.
        data.superCupData = nullptr;
        data.championsCupData = nullptr;
        data.eliteLeagueData = nullptr;
        return;
    }
    // Passed as functions and not as pointers, because the record may be another one when the
    // answer arrives.
    UpdateSharedData<SuperCupData>(*this, [this] { return GetLeagueData()->superCupData.get(); });
    UpdateSharedData<ChampionsCupData>(*this, [this] { return GetLeagueData()->championsCupData.get(); });
    UpdateSharedData<EliteLeagueData>(*this, [this] { return GetLeagueData()->eliteLeagueData.get(); });
    UpdateSharedData<VIPLeagueData>(*this, [this] { return GetVIPLeagueData(); });
    // Tells OnAlwaysUpdate to look for due matches once everything has arrived. If there was
    // nothing to fetch, that happens at its next call.
    mIsFetchingSharedData = true;
}

// Waits until all data have arrived, and until an unfinished match, which may go on past the end of its
// round, has its result.
void LeagueManager::OnAlwaysUpdate() {
    // Leaves both flags as they are, so the work is done on the first update after the match has
    // its result.
    if (Game::instance->reconnectionManager->HasUnfinishedMatch()) return;
    // Cleared before the call, so the request is sent once and not on each update.
    if (std::exchange(mHasCupMatchesToResolve, false)) ResolveCupMatches();
    if (!mIsFetchingSharedData || !GetLeagueData() || !AreLeaguesReady(*GetLeagueData())) return;
    if (const VIPLeagueData* vipLeague = GetVIPLeagueData(); vipLeague && !vipLeague->isReady) return;
    // Cleared before resolving. The fetches that follow a resolved match don't set it again, so
    // they can't start another round of resolving.
    mIsFetchingSharedData = false;
    ResolveCompetitionMatches();
}

// If it fails, the next refresh finds the same matches.
void LeagueManager::ResolveCompetitionMatches() {
    // The type of the record is deduced from the std::function, which is why the calls below name
    // it instead of passing plain lambdas.
    auto resolve = [this]<class T>(std::function<T*()> getRecord) {
        const T* record = getRecord();
        // Most calls may end here: only a competition with matches that are due costs a request.
        if (!record || !record->IsSetup() || !record->AnyMatchNeedsSim()) return;
        RequestResolveCompetitionMatches request;
        request.groupDataID = record->groupID;
        request.competition = record->GetCompetition();
        // The answer itself isn't read. The results are in the shared group, so that is fetched
        // again.
        PlayfabFunctionUtilities::Execute(
            AzureFunction::ResolveCompetitionMatches, request,
            [self = Ref(*this), getRecord](const ExecuteFunctionResult&) {
                if (self) UpdateSharedData<T>(*self, getRecord);
            },
            [](const PlayFabError&) {});
    };
    // Each competition has its own request, so one that fails doesn't hold up the others.
    resolve(std::function<VIPLeagueData*()>([this] { return GetVIPLeagueData(); }));
    resolve(std::function<SuperCupData*()>([this] { return GetLeagueData()->superCupData.get(); }));
    resolve(std::function<ChampionsCupData*()>([this] { return GetLeagueData()->championsCupData.get(); }));
    resolve(std::function<EliteLeagueData*()>([this] { return GetLeagueData()->eliteLeagueData.get(); }));
}

void LeagueManager::OnCompetitionRefresh(Competition inCompetition) {
    // Added before the callback, so that listeners already find it in the list.
    competitionsBeingRefreshed.push_back(inCompetition);
    OnCompetitionRefreshCallback(inCompetition);
}

void LeagueManager::CheckOfflineCompetitionResults() {
    const auto& cup = GetLeagueData()->careerCupData;
    const SuperLeagueCupUserData* superLeague = GetSuperLeagueCupUserData();
    // Either cup is enough, as one request resolves both.
    bool isDue = (cup && cup->AnyMatchNeedsSim()) ||
                 (superLeague && superLeague->cupData && superLeague->cupData->AnyMatchNeedsSim());
    if (!isDue) return SetReady(true);
    // Here readiness waits for the answer, because the cups would otherwise show matches without
    // results.
    if (!Game::instance->reconnectionManager->HasUnfinishedMatch()) return ResolveCupMatches();
    // OnAlwaysUpdate sends the request once the unfinished match has its result. Readiness doesn't
    // wait for that.
    mHasCupMatchesToResolve = true;
    SetReady(true);
}

void LeagueManager::ResolveCupMatches() {
    PlayfabFunctionUtilities::Execute(
        AzureFunction::ResolveCupMatches,
        OnAnswer<ResolveCupMatchesResult>(*this,
                                          [this](const ResolveCupMatchesResult& answer) {
                                              // Both records are stored before the manager becomes
                                              // ready, so nobody who waits for it sees the old
                                              // ones.
                                              ParseData(answer.leagueUserData);
                                              ParseSuperLeagueCupUserData(answer.superLeagueCupUserData);
                                              SetReady(true);
                                          }),
        [self = Ref(*this)](const PlayFabError&) {
            // A failure must not keep the manager waiting. The records are unchanged, so the next
            // check finds the same matches due.
            if (self) self->SetReady(true);
        });
}

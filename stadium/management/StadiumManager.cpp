/*
 * Works out the size, income and building costs of the club's stadium, and sends the user's
 * changes to the backend. Building, naming, landscape and prestige requests go through Change; its
 * answer passes through TakeAnswer to ParseResult, which replaces the stored record and refreshes
 * the `stadium` object. So a change shows here when the answer's record arrives, not when the
 * request is sent. The reading methods go through GetData, which needs a stored record, so they
 * have to wait until ParseResult has run once. Likes, pitch wear and job checks are sent without
 * Change and have rules of their own.
 */
#include "stadium/management/StadiumManager.h"

#include "analytics/TrevastManager.h"
#include "backend/AzureFunction.h"
#include "backend/BackendAnswers.h"
#include "backend/PlayfabAccountManager.h"
#include "backend/SaveData.h"
#include "backend/TutorialUserData.h"
#include "backend/UserDataManager.h"
#include "backend/contract/StadiumFunctions.h"
#include "career/App.h"
#include "career/Game.h"
#include "club/Team.h"
#include "club/TeamCustomisationUserData.h"
#include "data/Databases.h"
#include "data/DesignData.h"
#include "data/FeatureToggleDesignData.h"
#include "data/Localisation.h"
#include "data/StadiumDesignData.h"
#include "economy/CareerXPManager.h"
#include "economy/FinancesManager.h"
#include "platform/base/Preferences.h"
#include "ui/framework/UISmallInfoDialogBox.h"

#include <algorithm>

using namespace PlayFabInterfaces;
using ReigonGroup = StadiumRegionDatabase::ReigonGroup;

namespace {

constexpr int32_t refusedText = 10006000, invalidNameText = 10001416;
// Preferences key for the number of likes that the user has already seen on this device.
constexpr const char* seenLikes = "StadiumLikeCount";

const StadiumDatabase& Parts() { return *Databases::Get().stadiumDatabase; }
const StadiumDesignData& Rules() { return StadiumDesignData::Instance(); }

// Calls back with each piece that would be new.
template <class Work>
void ForNewPieces(const StadiumStandUserData& inOld, const StadiumStandUserData& inNew, Work inWork) {
    // Compares the three ids one by one through member pointers. The level plays no part, so a
    // stand that differs in level alone calls back with nothing.
    for (int32_t StadiumStandUserData::*id :
         {&StadiumStandUserData::seatingId, &StadiumStandUserData::claddingId, &StadiumStandUserData::roofId})
        if (inOld.*id != inNew.*id) inWork(Parts().GetStadiumEntry(inNew.*id));
}

}

// The record

void StadiumManager::OnStart() {
    BaseGameManager::OnStart();
    auto data = GetTeam().data->stadiumUserData;
    // A record with seed -1 counts as not set up yet and is asked for from the backend, like one
    // that is absent.
    if (data && data->seed != -1) {
        // The record is already in place, but it still has to go through here: this creates
        // `stadium` and reports the manager as ready.
        ParseResult(data);
        return RequestPitchWearUpdate();
    }
    PlayfabFunctionUtilities::Execute(AzureFunction::GetStadiumUserData,
                                      OnAnswer<StadiumUserData>(*this, [this](const StadiumUserData& answer) {
                                          // The answer is a const reference, so it is copied into
                                          // a shared record that the team and the user data
                                          // manager then hold together.
                                          ParseResult(std::make_shared<StadiumUserData>(answer));
                                      }));
}

void StadiumManager::ParseResult(const std::shared_ptr<StadiumUserData>& inUserData) {
    // An answer without a record leaves the old one in place and doesn't make the manager ready.
    if (!inUserData) return;
    // Stored before the lines below, because `stadium` is given the team and not the record.
    GetTeam().data->stadiumUserData = inUserData;
    App::instance->userDataManager->SetData(inUserData);
    // Created with the first record and kept from then on; later records just refresh it.
    if (!stadium) stadium.emplace(GetTeam());
    stadium->Refresh(GetTeam());
    // A zero time leaves mLastLikeTime as it was.
    if (inUserData->lastLikeTimeUTC != 0) mLastLikeTime = DateTime(inUserData->lastLikeTimeUTC);
    SetReady(true);
}

// There must be a record by now. Don't keep the reference while a request is running: ParseResult
// puts another record in its place.
const StadiumUserData& StadiumManager::GetData() const { return *GetTeam().data->stadiumUserData; }

const StadiumStandUserData& StadiumManager::GetStand(Direction inDirection) const {
    // `at` throws for a direction that has no stand, so callers that may have Direction::None
    // check for it first.
    return GetData().sectionData.at(static_cast<size_t>(Number(inDirection)));
}

// Size and income

int32_t StadiumManager::GetStadiumTotalLevel(int32_t inTargetPrestigeIndex) const {
    int32_t sum = 0;
    // An index without stands gives level 0. Four stands at levels 3, 2, 2 and 1 give 8.
    if (auto* stands = GetData().FindStands(inTargetPrestigeIndex))
        for (const StadiumStandUserData& stand : *stands)
            sum += stand.level;
    return sum;
}

int32_t StadiumManager::GetStadiumCapacity(int32_t inTargetPrestigeIndex) const {
    auto* stands = GetData().FindStands(inTargetPrestigeIndex);
    return stands ? StadiumUserData::CountSeats(*stands, Parts(), TimeManager::UTCNow()) : 0;
}

int32_t StadiumManager::GetCapacityBeforeJobs() const {
    // Takes the stands of the current stadium at a default DateTime instead of now, which is the
    // difference from GetStadiumCapacity.
    return StadiumUserData::CountSeats(GetData().sectionData, Parts(), DateTime());
}

bool StadiumManager::OpensTrainingSlot(int32_t inSeatsBefore, int32_t inSeats) const {
    // A slot that a bigger stadium elsewhere has already opened must not count as new. With 4000
    // seats before, 6000 elsewhere and 8000 now, a slot at 5000 doesn't count, while one at 7000
    // or at exactly 8000 does.
    int32_t before = std::max(inSeatsBefore, GetData().GetCapacityElsewhere());
    return std::ranges::any_of(PlayFabInterfaces::DesignData::Instance().trainingUnlockSlotCapacities,
                               [&](int32_t seats) { return before < seats && seats <= inSeats; });
}

bool StadiumManager::IsAtMaxStadiumLevel(int32_t inTargetPrestigeIndex) const {
    return GetData().IsComplete(inTargetPrestigeIndex, Rules().stadiumUpgradeMax);
}

int32_t StadiumManager::GetStadiumMaxCapacity() const {
    // The steps may be in any order here, but there has to be at least one: the maximum of an
    // empty range is undefined.
    return std::ranges::max(Rules().stadiumIncomes, {}, &StadiumIncomeEntry::capacity).capacity;
}

int32_t StadiumManager::GetSectionNextCapacityUpgrade(Direction inDirection) const {
    const auto& seating = Parts().GetStadiumEntry(GetStand(inDirection).seatingId);
    // With `false` the search throws rather than returning null, so the result can be used
    // directly. At the highest level the piece is its own next one and the difference is 0.
    return Parts().GetPieceNextLevel(seating, false)->fanCapacity - seating.fanCapacity;
}

int32_t StadiumManager::GetSectionNextWageBudgetUpgrade(Direction inDirection) const {
    const auto& seating = Parts().GetStadiumEntry(GetStand(inDirection).seatingId);
    // Unlike the capacity above, this is the whole value of the next piece and not the difference
    // from the present one.
    return Parts().GetPieceNextLevel(seating, false)->wageBudgetGained;
}

int32_t StadiumManager::GetStadiumCurrentIncome() const {
    return GetData().GetIncome(Rules(), Parts(), TimeManager::UTCNow());
}

int32_t StadiumManager::GetStadiumNextIncome() const {
    const auto& steps = Rules().stadiumIncomes;
    // Each step has a row of rewards, and the club's position picks the column.
    size_t place = GetData().GetPosition();
    // Finds the first step strictly above the present capacity, so the steps must be sorted by
    // rising capacity. With steps at 1000, 2000 and 3000, a stadium of exactly 2000 seats gets the
    // one at 3000.
    auto next = std::ranges::upper_bound(steps, GetStadiumCapacity(), {}, &StadiumIncomeEntry::capacity);
    // Above the last step, or where the row has no reward for this position, nothing is added and
    // the next income equals the current one.
    bool hasMore = next != steps.end() && place < next->rewards.size();
    return GetStadiumCurrentIncome() + (hasMore ? next->rewards[place] : 0);
}

int32_t StadiumManager::GetStadiumNextIncome(Direction inDirection,
                                             const StadiumStandUserData& inNewData) const {
    // The stand is replaced in a copy, so that a preview doesn't touch the stored record.
    StadiumUserData changed = GetData();
    changed.sectionData.at(static_cast<size_t>(Number(inDirection))) = inNewData;
    return changed.GetIncome(Rules(), Parts(), TimeManager::UTCNow());
}

// Changes that the user is considering

bool StadiumManager::HasSectionChanges(Direction inDirection, const StadiumStandUserData& inNewData) const {
    const StadiumStandUserData& stand = GetStand(inDirection);
    // Compares what the user can choose. A build job that differs is not a change.
    return std::tie(stand.level, stand.seatingId, stand.claddingId, stand.roofId) !=
           std::tie(inNewData.level, inNewData.seatingId, inNewData.claddingId, inNewData.roofId);
}

int32_t StadiumManager::PotentialCost(Direction inDirection, const StadiumStandUserData& inNewData) const {
    int32_t cost = 0;
    // Only pieces with another id are paid for. New seating at 500 and a new roof at 300 with the
    // old cladding make 800.
    ForNewPieces(GetStand(inDirection), inNewData, [&](auto& piece) { cost += piece.costInThousands; });
    return cost;
}

// Other pieces at the same level are ready at once.
TimeSpan StadiumManager::PotentialTimeToBuild(Direction inDirection,
                                              const StadiumStandUserData& inNewData) const {
    float minutes = 0;
    // A level that stays or falls gives zero time. When it rises, the times of the changed pieces
    // are added up and rounded down once at the end: 2.5 and 1.25 minutes make 3.75, so 3.
    if (inNewData.level > GetStand(inDirection).level)
        ForNewPieces(GetStand(inDirection), inNewData, [&](auto& piece) { minutes += piece.upgradeTime; });
    return TimeSpan::Minutes(std::floor(minutes));
}

bool StadiumManager::HasPitchChanges(const StadiumPitchUserData& inNewData) const {
    const StadiumPitchUserData& pitch = *GetData().pitchData;
    // The colour belongs to the paved surround, so a different colour without paving is no change.
    return pitch.id != inNewData.id || pitch.pavedSurround != inNewData.pavedSurround ||
           (inNewData.pavedSurround && pitch.color != inNewData.color);
}

int32_t StadiumManager::PotentialCost(const StadiumPitchUserData& inNewData) const {
    return GetData().pitchData->GetPrice(inNewData, *Databases::Get().stadiumPitchDatabase, Rules());
}

// Entries that no step of the career road gives count as missing -1, so they come first among those that the
// club doesn't own.
template <class Entry>
static std::vector<const Entry*> SortForOffer(const std::vector<Entry>& inEntries, int32_t Entry::*inID,
                                              const TeamCustomisationUserData::Ids& inOwned,
                                              CareerXPRewardType inReward) {
    std::vector<std::pair<int32_t, const Entry*>> offers;
    for (const Entry& entry : inEntries) {
        // Without a list of owned ids, nothing counts as owned.
        bool isOwned = inOwned && std::ranges::find(*inOwned, entry.*inID) != inOwned->end();
        // The lowest possible number puts owned entries even before those with -1. An owned entry,
        // one with -1 and one that needs 500 XP come out in that order.
        int32_t missing =
            isOwned ? INT32_MIN
                    : Game::instance->careerXPManager->GetXPRequiredToNextRewardOfType(inReward, entry.*inID);
        // Points into the database's own vector, so the result is valid only as long as that
        // vector isn't changed.
        offers.emplace_back(missing, &entry);
    }
    // Stable, so entries with the same number, such as the owned ones, keep their order from the
    // database.
    std::ranges::stable_sort(offers, {}, [](const auto& offer) { return offer.first; });
    std::vector<const Entry*> sorted;
    for (const auto& offer : offers)
        sorted.push_back(offer.second);
    return sorted;
}

std::vector<const StadiumPitchDatabaseEntry*> StadiumManager::GetPitchEntries() const {
    return SortForOffer(Databases::Get().stadiumPitchDatabase->pitches, &StadiumPitchDatabaseEntry::ID,
                        GetTeam().data->teamCustomisationUserData->unlockedPitchIDs,
                        CareerXPRewardType::GrassStyle);
}

std::vector<const UIGenerationPresets::GenerationPresetInfo*> StadiumManager::GetLocationEntries() const {
    return SortForOffer(
        Databases::Get().generationPresets->presets, &UIGenerationPresets::GenerationPresetInfo::id,
        GetTeam().data->teamCustomisationUserData->unlockedLocationIDs, CareerXPRewardType::Biome);
}

// Building jobs

std::shared_ptr<BuildJob> StadiumManager::GetJobFinishingNext() const {
    // The earliest job among the stands is found first and then compared with that of the pitch.
    // If both end at the same time, the stand wins; without any job the result is null.
    Direction stand = GetJobDirectionFinishingNext();
    auto job = stand == Direction::None ? nullptr : GetStand(stand).buildJob;
    const auto& pitch = GetData().pitchData;
    auto other = pitch ? pitch->buildJob : nullptr;
    return other && (!job || other->GetTimeTillCompleted() < job->GetTimeTillCompleted()) ? other : job;
}

Direction StadiumManager::GetJobDirectionFinishingNext() const {
    Direction next = Direction::None;
    const auto& stands = GetData().sectionData;
    // The index is turned into a Direction, so the stands must be stored in the order of that
    // enum. Of two jobs with the same finish time the first stays. The test for None has to come
    // before GetStand, which needs a real stand.
    for (size_t i = 0; i < stands.size(); i++)
        if (stands[i].buildJob &&
            (next == Direction::None ||
             stands[i].buildJob->GetFinishTimeDateTime() < GetStand(next).buildJob->GetFinishTimeDateTime()))
            next = static_cast<Direction>(i);
    return next;
}

// Regions

bool StadiumManager::IsPrestigeAvailable() const {
    // `stadium` is empty until the first record has arrived.
    return stadium && FeatureToggleDesignData::Instance().IsFeatureActive("StadiumPrestige") &&
           std::ranges::none_of(Stadium::selectionOrder, [&](Direction stand) {
               // A stand at level 2 or lower blocks prestige only while it can still be upgraded.
               // Stands at 3, 3, 4 and a level 2 that can go no further don't block it.
               return stadium->GetStandLevel(stand) <= 2 && stadium->CanBeUpgraded(stand);
           });
}

bool StadiumManager::HasUnlockedAllStadiumsOfGroup(ReigonGroup inTargetGroup) const {
    return GetData().HasCompletedGroup(inTargetGroup, *Databases::Get().stadiumRegionDatabase,
                                       Rules().stadiumUpgradeMax);
}

bool StadiumManager::IsReachable(const Region& inRegion) const {
    return GetData().CanReach(inRegion, *Databases::Get().stadiumRegionDatabase, Rules().stadiumUpgradeMax);
}

bool StadiumManager::StadiumAvailableForBuilding() const {
    // Bricks alone are not enough: there must also be a region that the club doesn't have yet and
    // can reach.
    return Game::instance->financesManager->stadiumBricks >= Rules().stadiumPresetUnlockCost &&
           std::ranges::any_of(Databases::Get().stadiumRegionDatabase->data, [&](const Region& region) {
               return !GetData().ContainsPreset(region.ID) && IsReachable(region);
           });
}

// Requests

namespace {

// The type of the answer decides at compile time which field is read. An answer type with neither
// field gives null, which TakeAnswer takes as nothing to pay.
template <class Answer> TrevastManager::Payment GetPayment(const Answer& inAnswer) {
    if constexpr (requires { inAnswer.financeModifyResult; }) return inAnswer.financeModifyResult;
    if constexpr (requires { inAnswer.financeResult; }) return inAnswer.financeResult;
    return nullptr;
}

}

// Returns whether it was done. After a refusal the answer has the old records.
template <class Answer> bool StadiumManager::TakeAnswer(const Answer& inAnswer) {
    auto finances = GetPayment(inAnswer);
    if (finances) Game::instance->financesManager->ParseResult(*finances);
    // These fields exist in some answer types only; for the others the line is left out at compile
    // time.
    if constexpr (requires { inAnswer.sponsorUserData; }) TakeRecord(inAnswer.sponsorUserData);
    if constexpr (requires { inAnswer.playerUserData; })
        if (inAnswer.playerUserData) TakeRecord(inAnswer.playerUserData);
    // Done after a refusal too, as the answer's record is the valid one either way.
    ParseResult(inAnswer.stadiumUserData);
    // Done means that there is a stadium record and that no payment failed. An answer without a
    // payment can succeed as well.
    return inAnswer.stadiumUserData && (!finances || finances->success);
}

template <class Answer, class Request>
void StadiumManager::Change(AzureFunction inFunction, const Request& inRequest, OnDone inOnDone,
                            OnPaid inReport) {
    // The changes share mRunning, so they are one group for CallOnce, whichever backend function
    // they use.
    CallOnce<Answer>(
        *this, mRunning, inFunction, inRequest, Loading::Shown,
        [this, inOnDone, inReport](const Answer& answer) {
            // The report comes before TakeAnswer, so it still sees the finances and the stadium as
            // they were before this answer.
            if (inReport) inReport(GetPayment(answer));
            bool isDone = TakeAnswer(answer);
            if (!isDone) UISmallInfoDialogBox::Show(Localisation::Localise(refusedText));
            // Called after the new record is stored, so the callback can read the result through
            // GetData.
            if (inOnDone) inOnDone(isDone);
        },
        [inOnDone] {
            // A failed call ends with `false` too, but without the text for a refusal.
            if (inOnDone) inOnDone(false);
        });
}

void StadiumManager::RequestSectionUpgrade(Direction inDirection, const StadiumStandUserData& inNewData,
                                           OnDone inOnDone) {
    RequestUpgradeStadiumSection request;
    request.direction = inDirection;
    request.level = inNewData.level;
    request.seatingId = inNewData.seatingId;
    request.claddingId = inNewData.claddingId;
    request.roofId = inNewData.roofId;
    const StadiumStandUserData& old = GetStand(inDirection);
    // Worked out before sending, because the answer replaces the record that `old` refers to. It
    // is also true if nothing but the level differs.
    mHasOnlyNewWalls = old.seatingId == inNewData.seatingId && old.roofId == inNewData.roofId;
    Change<UpgradeStadiumSectionResult>(
        AzureFunction::RequestStadiumSectionUpgrade, request, std::move(inOnDone),
        [=](const auto& payment) { TrevastManager::OnStadiumUpgrade(inDirection, inNewData, payment); });
}

void StadiumManager::RequestPitchUpgrade(const StadiumPitchUserData& inNewData, OnDone inOnDone) {
    StadiumUserData changed = GetData();
    // The pitch is a shared object that the copy above still shares with the stored record.
    // Writing into it would change the live pitch, so the copy gets a new one.
    changed.pitchData = std::make_shared<StadiumPitchUserData>(inNewData);
    RequestColours(changed, std::move(inOnDone));
}

void StadiumManager::RequestColours(const StadiumUserData& inNewData, OnDone inOnDone) {
    RequestUpgradeStadiumSection request;
    // None says that the request is for the pitch and the colours and not for a stand, although
    // the backend function is the same.
    request.direction = Direction::None;
    request.pitchId = inNewData.pitchData->id;
    request.pavedSurround = inNewData.pitchData->pavedSurround;
    request.color = inNewData.pitchData->color;
    request.useCustomColors = inNewData.useCustomColors;
    request.colorIndex = inNewData.colorIndex;
    Change<UpgradeStadiumSectionResult>(AzureFunction::RequestStadiumSectionUpgrade, request,
                                        std::move(inOnDone));
}

void StadiumManager::RushSectionJob(bool inWatchedAd, Direction inDirection, OnDone inOnDone) {
    RequestRushStadiumSectionJob request;
    request.direction = inDirection;
    request.wasRushVideoWatched = inWatchedAd;
    // None means the job of the pitch, which has no stand to look up, so an empty one is reported.
    // The stand is copied now, since the record may be replaced before the answer.
    StadiumStandUserData stand =
        inDirection == Direction::None ? StadiumStandUserData() : GetStand(inDirection);
    Change<UpgradeStadiumSectionResult>(
        AzureFunction::RushStadiumSectionJob, request, std::move(inOnDone),
        [=](const auto& payment) { TrevastManager::OnStadiumUpgrade(inDirection, stand, payment); });
}

void StadiumManager::CheckStadiumJobs(std::function<void(bool, bool)> inCallback) {
    PlayfabFunctionUtilities::Execute(
        AzureFunction::CheckStadiumSectionJobs, RequestBase(),
        OnAnswer<ClearStadiumBuildJobResult>(*this,
                                             [this, inCallback](const auto& answer) {
                                                 // The result is ignored: this check isn't something
                                                 // the user asked for, so no refusal is shown.
                                                 TakeAnswer(answer);
                                                 // `inCallback` is called without a test, so it must
                                                 // not be empty.
                                                 inCallback(answer.stadiumChanged,
                                                            answer.stadiumLevelIncreased);
                                             }),
        [self = Ref(*this), inCallback](const PlayFabError& error) {
            PlayfabUtilities::OnErrorCallback(error);
            // The callback is skipped if the manager has gone in the meantime.
            if (self) inCallback(false, false);
        },
        PlayfabFunctionUtilities::Priority::High);
}

void StadiumManager::SetStadiumDetails(const std::string& inStadiumName, const std::string& inTownName,
                                       Nationality::Country inCountry, OnDone inOnDone) {
    RequestSetStadiumDetails request;
    request.stadiumName = inStadiumName;
    request.townName = inTownName;
    request.stadiumLocation = inCountry;
    Change<SetStadiumDetailsResult>(
        AzureFunction::RequestSetStadiumDetails, request,
        [this, inStadiumName, inTownName, onDone = std::move(inOnDone)](bool isDone) {
            // The backend keeps the old names if it refuses the new ones.
            if (isDone && (GetData().stadiumName != inStadiumName || GetData().townName != inTownName)) {
                UISmallInfoDialogBox::Show(Localisation::Localise(invalidNameText));
                isDone = false;
            }
            if (auto& tutorial = GetTeam().data->tutorialUserData; isDone && tutorial)
                tutorial->stadiumDetailsCompleted = true;
            if (onDone) onDone(isDone);
        });
}

void StadiumManager::SetBiomeSelections(Biome inNewBiome, int32_t inNewSeed, float inUrbanValue,
                                        int32_t inIndex, bool inNewGame, OnDone inOnDone) {
    RequestSetBiomeSelections request;
    request.newBiome = inNewBiome;
    request.seed = inNewSeed;
    request.urbanValue = inUrbanValue;
    request.presetIndex = inIndex;
    request.isResetting = inNewGame;
    Change<SetBiomeSelectionsResult>(
        AzureFunction::RequestSetBiomeSelections, request, std::move(inOnDone), [=](const auto& payment) {
            // Reported even if it was free.
            if (inNewGame || !payment || !payment->success) return;
            // The amount is the price from the design data and isn't read from the payment.
            TrevastManager::OnVirtualCurrencyPurchaseEvent(
                fmt::format("BiomeChange_{}", NameOf(inNewBiome)), TrevastManager::VCPEvent::BiomeChange,
                Currency::Money, Rules().stadiumBiomeChangeCostInThousands);
        });
}

void StadiumManager::SetNewLandscapeSeed(int32_t inNewSeed, float inUrbanValue, OnDone inOnDone) {
    RequestSetNewLandscapeSeed request;
    request.seed = inNewSeed;
    request.urbanValue = inUrbanValue;
    // Free until the stadium details have been completed once, and also if there is no tutorial
    // record.
    request.free =
        !GetTeam().data->tutorialUserData || !GetTeam().data->tutorialUserData->stadiumDetailsCompleted;
    Change<SetNewLandscapeSeedResult>(AzureFunction::RecalculateStadiumSeed, request, std::move(inOnDone));
}

void StadiumManager::SetStadiumBiomeSelection(Biome inNewBiome, OnDone inOnDone) {
    RequestSetStadiumBiomeSelection request;
    request.newBiome = inNewBiome;
    Change<SetStadiumBiomeSelectionResult>(AzureFunction::RequestSetStadiumBiomeSelection, request,
                                           std::move(inOnDone));
}

void StadiumManager::ActivatePrestigeMode(int32_t inTargetEntryID, OnDone inOnDone) {
    RequestActivatePrestigeMode request;
    request.targetEntryID = inTargetEntryID;
    Change<ActivatePrestigeModeResult>(AzureFunction::RequestActivatePrestigeMode, request,
                                       std::move(inOnDone));
}

void StadiumManager::UpdatePrestigeMode(int32_t inTargetEntryID, OnDone inOnDone) {
    RequestUpdatePrestigeMode request;
    request.targetEntryID = inTargetEntryID;
    Change<UpdatePrestigeModeResult>(AzureFunction::RequestUpdatePrestigeMode, request, std::move(inOnDone));
}

void StadiumManager::SelectPresetStadiumIndex(int32_t inSelectedIndex, OnDone inOnDone) {
    RequestSelectPresetStadiumIndex request;
    request.presetIndex = inSelectedIndex;
    Change<SelectPresetStadiumIndexResult>(AzureFunction::RequestSelectPresetStadiumIndex, request,
                                           std::move(inOnDone));
}

void StadiumManager::RequestPitchWearUpdate() {
    const auto& data = GetTeam().data->stadiumUserData;
    DateTime now = TimeManager::UTCNow();
    // Nothing to do without wear, and at most one request in five minutes. After one at 12:00, a
    // call at exactly 12:05 is still too early.
    if (!data || !data->pitchData || data->pitchData->pitchWear01 <= 0 ||
        now - mLastPitchWearUpdate <= TimeSpan::Minutes(5))
        return;
    // Set before sending, so calls made while the answer is on its way, or after a failure, also
    // wait.
    mLastPitchWearUpdate = now;
    PlayfabFunctionUtilities::Execute(
        AzureFunction::RequestUpdatePitchWear,
        OnAnswer<UpdatePitchWearResult>(
            *this, [this](const UpdatePitchWearResult& answer) { ParseResult(answer.userData); }));
}

void StadiumManager::SkipAllBuilding() {
    // Works on the jobs in the stored record directly and sends no request.
    StadiumUserData& data = *GetTeam().data->stadiumUserData;
    for (StadiumStandUserData& stand : data.sectionData)
        if (stand.buildJob) stand.buildJob->Skip();
    if (data.pitchData && data.pitchData->buildJob) data.pitchData->buildJob->Skip();
}

// Likes

void StadiumManager::SetNewLikeAmount(const std::string& inTargetID, OnDone inOnDone) {
    PlayFabInterfaces::RequestSetNewLikeAmount request;
    request.targetID = inTargetID;
    PlayfabFunctionUtilities::Execute(
        AzureFunction::RequestSetNewLikeAmount, request,
        [self = Ref(*this), inOnDone](const ExecuteFunctionResult& result) {
            if (!self) return;
            auto answer = GameUtility::Deserialize<SetNewLikeAmountResult>(result.functionResult, true);
            // The target can be another club. Its record must not replace the user's own, so the
            // answer is stored only if it says that the stadium is the player's.
            if (answer && answer->isPlayerStadiumUserData) self->ParseResult(answer->stadiumUserData);
            // Here, done means that the answer could be read.
            if (inOnDone) inOnDone(answer != nullptr);
        },
        [self = Ref(*this), inOnDone](const PlayFabError& error) {
            PlayfabUtilities::OnErrorCallback(error);
            if (self && inOnDone) inOnDone(false);
        },
        PlayfabFunctionUtilities::Priority::High);
}

bool StadiumManager::IsPastFirstDay() const {
    const auto& tutorial = GetTeam().data->tutorialUserData;
    // A completion time of 0 means that the tutorial isn't finished, so the first day hasn't
    // begun.
    return tutorial && tutorial->tutorialCompletionTimeUTC != 0 &&
           TimeManager::UTCNow() - DateTime(tutorial->tutorialCompletionTimeUTC) >= TimeSpan::Days(1);
}

void StadiumManager::CheckForAutoLike(std::function<void()> inOnComplete) {
    if (!IsPastFirstDay() || GetTeam().IsBotPlayfabID()) return;
    // A stadium without a single like doesn't have to wait for the time.
    if (TimeManager::UTCNow() < GetAutoLikeTime() && GetData().likeCounter != 0) return;
    // The target is the user's own account.
    SetNewLikeAmount(App::instance->playfabAccountManager->clientPlayfabID,
                     [onComplete = std::move(inOnComplete)](bool isDone) {
                         // `inOnComplete` is called after a successful like only, not after a
                         // failure or one of the early returns above.
                         if (isDone && onComplete) onComplete();
                     });
}

bool StadiumManager::CheckForStadiumLikes() {
    if (!IsPastFirstDay()) return false;
    // Once set, the flag stays until ResetNewLikesNotification. With 5 likes seen and 7 now it
    // becomes true; with nothing saved, any like counts as new.
    mHasNewLikes |= Preferences::GetInt(seenLikes, 0) < GetData().likeCounter;
    return mHasNewLikes;
}

void StadiumManager::ResetNewLikesNotification() {
    if (!IsPastFirstDay()) return;
    mHasNewLikes = false;
    // The count must be saved along with clearing the flag, or the next check would set it again.
    Preferences::SetInt(seenLikes, GetData().likeCounter);
}

int32_t StadiumManager::GetDifferenceInStadiumLikes() const {
    // 7 likes with 5 seen give 2. The result is negative if the counter has fallen below the saved
    // number.
    return GetData().likeCounter - Preferences::GetInt(seenLikes, 0);
}

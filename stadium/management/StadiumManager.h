#pragma once
// The club's stadium: what can be built, what it costs and brings, and every request that changes it. The
// backend builds and charges; its answer replaces the whole record.
//
//     if (manager.HasSectionChanges(direction, stand))
//         manager.RequestSectionUpgrade(direction, stand, [this](bool isDone) { ... });

#include "backend/AzureFunctionName.h"
#include "career/BaseGameManager.h"
#include "platform/base/DateTime.h"
#include "stadium/management/StadiumUserData.h"
#include "stadium/world/Stadium.h"

#include <functional>
#include <optional>
#include <set>

namespace PlayFabInterfaces {
struct FinanceModifyResult;
}

class StadiumManager : public BaseGameManager {
public:
    // False after a refusal or a failure: then nothing has changed, and the user has been told.
    using OnDone = std::function<void(bool isDone)>;
    using Region = StadiumRegionDatabase::StadiumRegionDatabaseEntry;

    void OnStart() override;
    void ParseResult(const std::shared_ptr<StadiumUserData>& inUserData); // null keeps the current record

    std::optional<Stadium> stadium; // the club's, once its record is there
    const StadiumUserData& GetData() const;

    // For the stadium in a region; -1 is the one in use.
    int32_t GetStadiumTotalLevel(int32_t inTargetPrestigeIndex = -1) const;
    int32_t GetStadiumCapacity(int32_t inTargetPrestigeIndex = -1) const;
    // Whether the stadium in use unlocks another training slot when it grows from one size to the other.
    bool OpensTrainingSlot(int32_t inSeatsBefore, int32_t inSeats) const;
    // Without the seats that are being built, or have just been built.
    int32_t GetCapacityBeforeJobs() const;
    bool IsAtMaxStadiumLevel(int32_t inTargetPrestigeIndex = -1) const;
    int32_t GetStadiumMaxCapacity() const;

    // What the next level of a stand brings.
    int32_t GetSectionNextCapacityUpgrade(Direction inDirection) const;
    int32_t GetSectionNextWageBudgetUpgrade(Direction inDirection) const;

    // From all stadiums of the club. "Next" is the income after the next step of the one in use, or with this
    // new stand in it.
    int32_t GetStadiumCurrentIncome() const;
    int32_t GetStadiumNextIncome() const;
    int32_t GetStadiumNextIncome(Direction inDirection, const StadiumStandUserData& inNewData) const;

    // For changes that the user is considering: another look or level of a stand, or another pitch.
    bool HasSectionChanges(Direction inDirection, const StadiumStandUserData& inNewData) const;
    int32_t PotentialCost(Direction inDirection, const StadiumStandUserData& inNewData) const;
    TimeSpan PotentialTimeToBuild(Direction inDirection, const StadiumStandUserData& inNewData) const;
    bool HasPitchChanges(const StadiumPitchUserData& inNewData) const;
    int32_t PotentialCost(const StadiumPitchUserData& inNewData) const;

    // In the order in which they are offered: first those that the club owns, then by the experience that is
    // still missing.
    std::vector<const StadiumPitchDatabaseEntry*> GetPitchEntries() const;
    std::vector<const UIGenerationPresets::GenerationPresetInfo*> GetLocationEntries() const;

    // Includes finished jobs that the backend hasn't cleared yet. Null, or None, if there are no jobs.
    std::shared_ptr<BuildJob> GetJobFinishingNext() const; // a stand's or the pitch's
    Direction GetJobDirectionFinishingNext() const;        // of the stands alone
    bool IsStadiumConstructionOngoing() const { return GetJobFinishingNext() != nullptr; }

    bool UpgradeAvailable() const { return stadium && stadium->IsUpgradeAvailable(); }
    bool IsPrestigeAvailable() const; // once no stand below the third level can grow
    bool HasUnlockedAllStadiumsOfGroup(StadiumRegionDatabase::ReigonGroup inTargetGroup) const;
    bool IsReachable(const Region& inRegion) const;
    bool StadiumAvailableForBuilding() const; // in another region, with the bricks that the club has

    // Requests. A second tap on the same one does nothing until the first is answered.
    void RequestSectionUpgrade(Direction inDirection, const StadiumStandUserData& inNewData, OnDone inOnDone);
    void RequestPitchUpgrade(const StadiumPitchUserData& inNewData, OnDone inOnDone);
    void RequestColours(const StadiumUserData& inNewData, OnDone inOnDone); // of stands, sent with the pitch
    void RushSectionJob(bool inWatchedAd, Direction inDirection, OnDone inOnDone);
    // Without the loading dialog. After a failure both are false.
    void CheckStadiumJobs(std::function<void(bool stadiumChanged, bool levelIncreased)> inCallback);
    void SetStadiumDetails(const std::string& inStadiumName, const std::string& inTownName,
                           Nationality::Country inCountry, OnDone inOnDone);
    void SetBiomeSelections(Biome inNewBiome, int32_t inNewSeed, float inUrbanValue, int32_t inIndex,
                            bool inNewGame, OnDone inOnDone);
    // Another landscape in the same climate, or the same landscape in another one.
    void SetNewLandscapeSeed(int32_t inNewSeed, float inUrbanValue, OnDone inOnDone);
    void SetStadiumBiomeSelection(Biome inNewBiome, OnDone inOnDone);
    void ActivatePrestigeMode(int32_t inTargetEntryID, OnDone inOnDone);
    void UpdatePrestigeMode(int32_t inTargetEntryID, OnDone inOnDone);
    void SelectPresetStadiumIndex(int32_t inSelectedIndex, OnDone inOnDone);
    // The pitch recovers with time. The backend is asked how far it has, at most every five minutes.
    void RequestPitchWearUpdate();

    void SkipAllBuilding(); // on this device alone, for developers

    // Likes. The user's own stadium gets one by itself every other day.
    void SetNewLikeAmount(const std::string& inTargetID, OnDone inOnDone);
    void CheckForAutoLike(std::function<void()> inOnComplete);
    DateTime GetAutoLikeTime() const { return mLastLikeTime + StadiumUserData::likePause; }
    bool CheckForStadiumLikes(); // whether there are some that the user hasn't seen
    void ResetNewLikesNotification();
    int32_t GetDifferenceInStadiumLikes() const;
    // Whether the last work on a stand has only changed its walls.
    bool HasOnlyNewWalls() const { return mHasOnlyNewWalls; }
    const std::set<std::string>& GetLikedStadiumIDs() const {
        return mLikedStadiumPlayfabIDs;
    } // this session
    void AddLikedStadiumPlayfabID(const std::string& inID) { mLikedStadiumPlayfabIDs.insert(inID); }
    void ClearLikedStadiums() { mLikedStadiumPlayfabIDs.clear(); }

private:
    using OnPaid = std::function<void(const std::shared_ptr<PlayFabInterfaces::FinanceModifyResult>&)>;

    template <class Answer, class Request>
    void Change(AzureFunction inFunction, const Request& inRequest, OnDone inOnDone, OnPaid inReport = {});
    template <class Answer> bool TakeAnswer(const Answer& inAnswer);
    const StadiumStandUserData& GetStand(Direction inDirection) const;
    bool IsPastFirstDay() const; // since the end of the tutorial

    std::set<AzureFunction> mRunning;
    bool mHasOnlyNewWalls = false;
    std::set<std::string> mLikedStadiumPlayfabIDs;
    DateTime mLastLikeTime;
    DateTime mLastPitchWearUpdate;
    bool mHasNewLikes = false;
};

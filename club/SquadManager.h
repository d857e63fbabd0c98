#pragma once
// The squad of one club: its footballers in three lists, created from the squad record and kept in step with
// it. The record comes from the backend. Local changes also change it, until the next answer replaces it.

#include "backend/AzureFunction.h"
#include "club/Footballer.h"
#include "club/SquadUserData.h"
#include "platform/base/Event.h"

#include <array>
#include <functional>
#include <map>
#include <set>
#include <span>

class Game;
class SubstitutionOrder;
struct CohesionData;
struct FootballerStatsResult;
struct MatchHistoryEntry;
namespace PlayFabInterfaces {
struct CostData;
struct SetupMidSeasonFootballersResult;
}

class SquadManager {
public:
    CLASS_ENUM(SquadList, StartingEleven, Substitutes, Reserves, Count)
    CLASS_ENUM(SquadIssueType, OutOfPosition, Injured, CriticalFitness, ContractEnding)

    using FootballerPtr = std::shared_ptr<Footballer>;
    using Footballers = std::vector<FootballerPtr>;
    using Eleven = std::array<FootballerPtr, 11>; // by slot; null for an empty one
    using Action = std::function<void()>;
    using Condition = std::function<bool(const Footballer&)>;
    using AssignFootballer = std::function<void(const FootballerDatabaseEntry&, int32_t slot)>;

    // Set-up. RegisterCallbacks is only for the user's own club, once the game runs.
    void OnStart(Team& inTeam);
    void RegisterCallbacks();
    void RequestCacheData(const Action& inCallback);
    void GenerateFootballers();
    void RefreshAllPlayerStats();
    // For when the squad record has been replaced. Footballers who stay keep their objects.
    void RefreshUserDataFromCloudScript();

    // The lists
    const Footballers& GetFootballers() const { return mFootballers; }
    const Eleven& GetStartingEleven() const { return mStartingEleven; }
    const FootballerPtr& GetStartingEleven(int32_t inSlot) const {
        return mStartingEleven.at(static_cast<size_t>(inSlot));
    }
    const Footballers& GetSubFootballers() const { return mSubFootballers; }
    const Footballers& GetReserveFootballers() const { return mReserveFootballers; }

    // Finding footballers. For an unknown one, GetFootballer returns null and logs a warning.
    FootballerPtr GetFootballer(int32_t inDatabaseId) const;
    bool HasFootballer(int32_t inDatabaseId) const { return mFootballersDictionary.contains(inDatabaseId); }
    SquadList GetFootballerSquadList(const Footballer* inFootballer) const;
    bool IsStartingElevenPlayer(int32_t inId) const;
    // Null for an empty or invalid slot. Uses the squad's own eleven unless another one is given.
    FootballerPtr GetFootballerWithFormationPositionID(int32_t inPositionId) const {
        return GetFootballerWithFormationPositionID(inPositionId, mStartingEleven);
    }
    static FootballerPtr GetFootballerWithFormationPositionID(int32_t inPositionId,
                                                              const Eleven& inStartingEleven);
    // Searches from the last slot backwards, despite the name.
    FootballerPtr GetFirstNonNullStartingEleven() const;
    bool IsStartingElevenComplete() const;
    bool IsStartingElevenEmpty() const { return !GetFirstNonNullStartingEleven(); }
    FootballerPtr GetMaxOVRStartingEleven(const Condition& inCondition = nullptr) const;

    // Change both the footballers and their records
    void AddPlayerToSquad(const FootballerPtr& inFootballer, SquadList inList);
    void RemovePlayerFromSquad(int32_t inId); // throws if he isn't in it

    // The best eleven for a formation (SquadBestEleven.cpp). The first only reports the picks.
    void AssignBestStartingEleven(const Formation& inFormation,
                                  const FootballerDatabase::Entries& inFootballers,
                                  const AssignFootballer& inAssignFootballer) const;
    // Only changes the record; GenerateFootballers then updates the footballers.
    void UpdateFootballersToBestFormationLayout(const Formation& inFormation,
                                                const FootballerDatabase::Entries& inFootballers);
    void AssignBestStartingEleven();

    // Cohesion (SquadCohesion.cpp)
    CohesionData GetCohesionData(const Footballer& inFootballer, const Formation& inFormation,
                                 int32_t inFormationSlot, const Eleven& inStartingEleven,
                                 int32_t inCaptainID) const;
    int32_t GetCohesionCount(const Formation* inFormation = nullptr) const; // null: the club's own

    // Picks for texts and news (SquadQueries.cpp). Null where there is nobody.
    FootballerPtr GetRandomFootballer() const;
    FootballerPtr GetRandomStartingElevenFootballer() const;
    FootballerPtr GetTutorialStarPlayer() const;
    FootballerPtr GetFootballerWithHighestStat(FootballerStats::Stat inStat) const;
    FootballerPtr GetFootballerWithLowestStat(FootballerStats::Stat inStat) const;
    Footballers GetFootballersWithHighestForm() const;
    // What the user's footballers did in these matches. Missing matches are left out.
    static FootballerStatsResult BuildResults(std::span<const std::shared_ptr<MatchHistoryEntry>> inMatches);
    // The footballer with the highest count, even if he has left since; a random one if there are no counts.
    FootballerPtr GetFootballerWithMostGoals(const FootballerStatsResult& inResult) const;
    FootballerPtr GetFootballerWithMostAssists(const FootballerStatsResult& inResult) const;
    FootballerPtr GetFootballerWithMostAppearances(const FootballerStatsResult& inResult) const;

    // Changes by the user (SquadChanges.cpp). SwapPlayers moves the footballers here at once;
    // ExecuteDirtySwaps sends all swaps to the backend together.
    void SwapPlayers(const FootballerPtr& inSwapInFootballer, SquadList inSwapInSquadList,
                     int32_t inSwapInSlot, const FootballerPtr& inSwapOutFootballer,
                     SquadList inSwapOutSquadList, int32_t inSwapOutSlot);
    bool HasLocalChanges() const { return !mLocalChanges.empty(); }
    // Returns false, without calling the action, if there is nothing to store. If the backend refuses, all
    // swaps are undone.
    bool ExecuteDirtySwaps(Action inOnComplete);
    // Two footballers who change places, each given by a list and a slot of the formation. -1 stands for no
    // slot or no footballer.
    struct SwapPlayerData {
        SquadList swapInList = SquadList::StartingEleven;
        int32_t swapInFormationPosition = -1;
        int32_t swapInFootballerID = -1;
        SquadList swapOutList = SquadList::StartingEleven;
        int32_t swapOutFormationPosition = -1;
        int32_t swapOutFootballerID = -1;
        RECORD(SwapPlayerData, swapInList, swapInFormationPosition, swapInFootballerID, swapOutList,
               swapOutFormationPosition, swapOutFootballerID)
    };
    const std::vector<SwapPlayerData>& GetUnsavedSwaps() const { return mSwapPlayerData; }
    // Repeats swaps from an earlier run of the app, unless they have been stored after all. Returns false,
    // and moves nobody, if the squad has changed in another way.
    bool RepeatSwaps(const std::vector<SwapPlayerData>& inSwaps);
    // The squad as it is here now counts as stored.
    void UpdateCache();
    // Starters among them are replaced first, by others who fit the formation; null is the club's own.
    void ReleasePlayers(const std::vector<int32_t>& inIds, Action inAction,
                        const Formation* inFormation = nullptr);
    std::vector<PlayFabInterfaces::CostData> GetReleaseReward(const Footballer& inFootballer) const;
    void UpgradePlayer(const Footballer& inFootballer, Action inAction);
    void InstantRecoverFitness(int32_t inFootballerID, Action inCallback);

    // The footballer to be picked in the middle and at the end of a season. A negative id picks nobody.
    void SetupMidSeasonFootballers(
        bool inIsTransferPick,
        std::function<void(const PlayFabInterfaces::SetupMidSeasonFootballersResult&)> inCallback);
    void ApplyTrainingPick(int32_t inSelectedID, int32_t inAmountToAdd, bool inIsMidSeason,
                           Action inCallback);
    void ApplyTransferPick(int32_t inSelectedID, int32_t inSeed, bool inIsMidSeason, Action inCallback);

    // Limits. Superstars don't count towards them.
    int32_t GetSquadSize() const;
    bool IsSquadFull() const;
    bool IsSquadFullPrompt() const;              // also tells the user
    bool IsSquadThin(int32_t inDelta = 0) const; // with `inDelta` more footballers
    bool IsSubsFull() const;
    bool IsReservesFull() const;
    // Whether he is the only goalkeeper, or would be after `inLeaving` have left.
    bool IsOnlyGKInSquad(int32_t inFootballerID, std::span<const int32_t> inLeaving = {}) const;

    // The state of the eleven
    int32_t GetStartingElevenRating() const;
    float GetRawSquadOverall() const;
    std::vector<std::pair<FootballerPtr, SquadIssueType>> GetSquadIssues() const; // each starter's worst
    Footballers GetInjuredFootballers() const;                                    // of the whole squad
    int32_t GetOutOfPositionCount(const Formation* inFormation = nullptr) const;  // null: in the club's own
    int32_t GetUnfitFootballerCount() const;
    Footballers GetCriticalStartingEleven() const;
    Footballers GetCriticalSubFootballers() const;
    Footballers GetFootballersUpgradeAvailable() const;
    // Whether any starter's pips for his position are filled to `inValue` or less.
    bool PlayerNotInOptimalPosition(float inValue) const;
    Footballers GetSuggestedFootballers(const Footballer& inFootballer) const; // who could replace a starter

    // The substitutes who can still come on in the running match
    Footballers GetMatchSubFootballers() const;
    void ResetMatchSubs() { mMatchSubs = mSubFootballers; }
    void RemoveMatchSub(int32_t inSubID);
    // Ordered in the running match. Orders that failed don't count, and can be given again.
    std::vector<std::shared_ptr<const SubstitutionOrder>> GetSubstitutions() const;
    bool IsInSubstitution(int32_t inID) const; // off or on
    int32_t GetSubsRemaining() const;
    bool HasSubsRemaining() const { return GetSubsRemaining() > 0; }

    // Marks of newly arrived footballers. They last as long as the career is loaded.
    void AddNewFootballerStatus(int32_t inId) { mNewFootballers.insert(inId); }
    bool RemoveNewFootballerStatus(int32_t inId) { return mNewFootballers.erase(inId) > 0; }
    bool IsNewFootballer(int32_t inId) const { return mNewFootballers.contains(inId); }
    void ClearAllNewFootballers() { mNewFootballers.clear(); }
    int32_t GetNewFootballerCount(GeneralPosition inPosition) const;

    // Injured and tired footballers recover with time: the backend is asked once a time is due.
    bool ShouldRecoverTimers() const;
    void RecoverTimer(bool inShowProgress, Action inAction);
    // Calls RecoverTimer as soon as a time is due and no dialog is open. For each frame of screens that show
    // how fit the footballers are, or from which a match begins.
    void RecoverWhenDue(Action inAction);

    // For the developer menu
    void DebugAddFootballerCards() { RequestSquad(AzureFunction::DebugAddFootballerCards, nullptr); }
    void DebugMaxUpgrade() { RequestSquad(AzureFunction::DebugMaxUpgrade, nullptr); }

private:
    struct Place {
        SquadList list = SquadList::StartingEleven;
        int32_t slot = -1; // of the formation; -1 for none
        bool operator==(const Place&) const = default;
    };
    using Places = std::map<int32_t, Place>; // by footballer

    void RecordChange(const Footballer& inFootballer);
    void UndoSwaps();
    void RestoreLists(const Places& inWanted);
    FootballerPtr GetReplacement(const Footballer& inStarter, const Footballers& inCandidates,
                                 const Formation& inFormation) const;
    void RequestRelease(const std::vector<int32_t>& inIds, const Action& inAction);

    // Applies the squad record in the function's answer. Always calls the action, with whether there was one.
    void RequestSquad(AzureFunction inFunction, std::function<void(bool)> inOnAnswer);

    void AddToSquadList(const std::shared_ptr<FootballerUserData>& inUserData, SquadList inList);
    void AddToSquadList(const FootballerPtr& inFootballer, SquadList inList);
    bool RemoveFromSquadList(int32_t inId, SquadList inList);
    SquadUserData::Footballers& GetUserDataList(SquadList inList) const;
    void SendDrawnLooks() const;
    Footballers Select(const Condition& inCondition) const;               // of the whole squad
    Footballers SelectStartingEleven(const Condition& inCondition) const; // empty slots are left out

    Ref<Team> mTeam;
    Footballers mFootballers;
    std::unordered_map<int32_t, FootballerPtr> mFootballersDictionary;
    Eleven mStartingEleven;
    Footballers mSubFootballers;
    Footballers mReserveFootballers;
    Footballers mMatchSubs;
    std::set<int32_t> mNewFootballers;
    Places mCachedFootballers; // as the backend has them
    Places mLocalChanges;      // only of footballers who have moved since
    std::vector<SwapPlayerData> mSwapPlayerData;
    bool mRequiresStatRefresh = false;
    bool mRequestingRecoverTimer = false;
    Subscription mOnCacheLoaded;
};

#pragma once
// A footballer in a club, in an offer or on a card: who he is, how he looks, and his stats in the slot that
// he fills. In a club he shares the club's record of him, so a change to one shows in the other.
//
// His design id determines his skills, his visual id his look and name. A footballer without a club is
// identified by his design id and a seed, from which his look is drawn.

#include "club/FootballerDatabase.h"
#include "club/FootballerUserData.h"
#include "club/Person.h"
#include "match/base/Formation.h"

class Sprite;
struct FootballerUpgradeDatabaseEntry;
struct FootballerVisualsDatabaseEntry;
struct TrainingJob;
enum class TrainingState : int32_t;

class Footballer : public Person {
public:
    using Position = FootballerPosition;
    using GeneralPosition = ::GeneralPosition;
    using Rarity = ::Rarity;
    using PackTier = ::PackTier;
    using HistoryStat = ::HistoryStat;
    using Fitness = FootballerFitness;
    using Cohesion = ::Cohesion;
    using ProState = ::ProState;
    using OverallType = ::OverallType;
    using Slots = std::vector<Formation::FootballerData>;

    // A seed of -1 draws a random look.
    Footballer(int32_t inDatabaseId, int32_t inSeed);
    Footballer(const FootballerDatabaseEntry& inEntry, int32_t inSeed);
    explicit Footballer(std::shared_ptr<FootballerUserData> inUserData);

    void SetupTeam(Team* inTeam);
    // Takes over a newer record. His name stays.
    void SetupFromUserData(std::shared_ptr<FootballerUserData> inUserData, int32_t inSeed);
    std::shared_ptr<Footballer> Clone() const { return std::make_shared<Footballer>(*this); }

    int32_t databaseId = -1;
    int32_t visualDatabaseId = -1;
    const FootballerDatabaseEntry& GetData() const;
    const FootballerVisualsDatabaseEntry& GetVisualData() const;
    const std::shared_ptr<FootballerUserData>& GetUserData() const { return mUserData; } // null for an offer
    Team* GetTeam() const override;
    bool IsOwnedByPlayer() const;
    // His look was drawn on this device, and the backend doesn't know it yet.
    bool IsVisualIDDirty() const { return mIsVisualIDDirty; }

    // Stats in the slot that he fills, with his upgrades; 0 in a slot that he can't play in. They are cached:
    // call CalculateStats after a change to the formation, the eleven or his record.
    void CalculateStats();
    const FootballerStats& GetStats() const { return mStats; }
    // The same, but not limited to 1.
    const FootballerStats& CalculateStatsUnclamped(bool inForceRefresh);
    // Without upgrades, for any formation.
    FootballerStats GetStats(const Slots& inSlots) const;
    FootballerStats GetStats(const Slots& inSlots, int32_t inFormationPositionId) const;

    // His overall rating. "ForUI" is in the points that users see.
    float GetBaseOverall01() const { return GetData().stats.GetStat01(FootballerStats::Stat::Overall); }
    int32_t GetBaseOverallForUI() const;
    float GetOverall01(OverallType inType) const;
    int32_t GetOverallForUI(OverallType inType) const;
    float GetMaxOverall01() const;
    int32_t GetMaxOverallForUI() const;
    bool IsProFootballer() const { return mUserData && mUserData->IsPro(); }
    bool IsSuperstar() const { return ::IsSuperstar(GetData().rarity); }
    bool IsLegend() const { return ::IsLegend(GetData().rarity); }
    int32_t GetSuperstarCount() const; // 1 to 3 stars; 0 if he isn't a superstar
    static std::string GetFootballerTierRarityString(PackTier inTier);

    // Upgrades
    float CalculateUpgrades() const; // what they have added to each stat
    bool IsMaxUpgrade() const;
    // For the given step, or else his next one. INT32_MAX if there is none.
    int32_t GetUpgradeCost(const FootballerUpgradeDatabaseEntry* inEntry = nullptr) const;
    bool CanUpgrade(bool inIgnoreCost) const;

    // Positions
    float GetPositionRating(FootballerPosition inPosition) const {
        return GetData().Prefers(inPosition) ? 1 : 0;
    }
    std::vector<FootballerPosition> GetPlayerPositions() const;
    // His preferred positions, starting with the one that he plays now, or those of the line.
    std::vector<FootballerPosition> GetSortedPositions(const Formation& inFormation) const;
    std::vector<FootballerPosition> GetSortedPositions(GeneralPosition inPosition) const;
    std::string GetFootballerPositionShortHand() const;
    static std::string GetFootballerPositionShortHand(FootballerPosition inPosition);
    static FootballerPosition ParseFootballerPosition(std::string_view inText); // throws for an unknown code

    // His portrait, from content/faces/ or the backend; that of an unknown person until it arrives.
    void LoadPortrait(const std::function<void(const Sprite&)>& inCallback) const;
    void LoadPortraitFromCache() const; // ahead of use

    // Place in the squad
    std::string GetStatus() const; // his position, or his number on the bench
    int32_t GetStatusSort() const; // starters by slot, substitutes, reserves

    // The best of the six skills.
    FootballerStats::Stat GetHigherStat() const;
    float GetAllTimeHistoryStat(HistoryStat inStat) const;
    float GetSeasonHistoryStat(HistoryStat inStat) const;
    // The two stats that are shown for a position.
    static std::array<HistoryStat, 2> PositionToHistoryStatList(FootballerPosition inPosition);

    // Whether he can link with a neighbour on this side. The captain can on both; -1 is the club's captain.
    bool HasCohesion(Cohesion inSide, int32_t inCaptainId = -1) const;

    // Null unless he trains for the user's club.
    const TrainingJob* GetTrainingJob() const;
    TrainingState GetTrainingState() const;
    float GetTrainingProgress() const;

protected:
    bool CanHaveGeneratedName() const override { return true; }

private:
    using SetStat = void (FootballerStats::*)(FootballerStats::Stat, float);

    void SetupFromDatabaseEntry(const FootballerDatabaseEntry& inEntry, int32_t inSeed);
    int32_t DrawVisualId(int32_t inSeed) const;
    FootballerStats GetEffectiveStats(SetStat inSetStat) const;

    std::shared_ptr<FootballerUserData> mUserData;
    mutable const FootballerDatabaseEntry* mData = nullptr;
    mutable const FootballerVisualsDatabaseEntry* mVisualData = nullptr;
    Ref<Team> mTeam;
    FootballerStats mStats;
    std::optional<FootballerStats> mUnclampedStats;
    bool mIsVisualIDDirty = false;
};

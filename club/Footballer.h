#pragma once
// A footballer of a club, of an offer or on a card: who he is, how he looks and what he is worth where he
// stands. He shares the record of his club, so that a change to one shows in the other.
//
// His design id says what he can do, his visual id how he looks and what he is called. Who belongs to nobody
// yet is known by his design id and a seed, from which his look follows.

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

    // A seed of -1 gives him any look.
    Footballer(int32_t inDatabaseId, int32_t inSeed);
    Footballer(const FootballerDatabaseEntry& inEntry, int32_t inSeed);
    explicit Footballer(std::shared_ptr<FootballerUserData> inUserData);

    void SetupTeam(Team* inTeam);
    // Takes over a newer record. His names stay.
    void SetupFromUserData(std::shared_ptr<FootballerUserData> inUserData, int32_t inSeed);
    std::shared_ptr<Footballer> Clone() const { return std::make_shared<Footballer>(*this); }

    int32_t databaseId = -1;
    int32_t visualDatabaseId = -1;
    const FootballerDatabaseEntry& GetData() const;
    const FootballerVisualsDatabaseEntry& GetVisualData() const;
    const std::shared_ptr<FootballerUserData>& GetUserData() const { return mUserData; } // null for an offer
    Team* GetTeam() const override;
    bool IsOwnedByPlayer() const;
    // His look was drawn here: the backend doesn't know it yet.
    bool IsVisualIDDirty() const { return mIsVisualIDDirty; }

    // Stats in the slot that he fills, with his upgrades: 0 for a slot that he can't play in. They are kept,
    // and have to be calculated again when the formation, the eleven or his record changes.
    void CalculateStats();
    const FootballerStats& GetStats() const { return mStats; }
    // Above 1 for the best.
    const FootballerStats& CalculateStatsUnclamped(bool inForceRefresh);
    // Without upgrades, for any formation.
    FootballerStats GetStats(const Slots& inSlots) const;
    FootballerStats GetStats(const Slots& inSlots, int32_t inFormationPositionId) const;

    // What he is worth. "ForUI" is in the points that players see.
    float GetBaseOverall01() const { return GetData().stats.GetStat01(FootballerStats::Stat::Overall); }
    int32_t GetBaseOverallForUI() const;
    float GetOverall01(OverallType inType) const;
    int32_t GetOverallForUI(OverallType inType) const;
    float GetMaxOverall01() const;
    int32_t GetMaxOverallForUI() const;
    bool IsProFootballer() const { return mUserData && mUserData->IsPro(); }
    bool IsSuperstar() const { return ::IsSuperstar(GetData().rarity); }
    bool IsLegend() const { return ::IsLegend(GetData().rarity); }
    int32_t GetSuperstarCount() const; // 1 to 3 stars, or none
    static std::string GetFootballerTierRarityString(PackTier inTier);

    // Upgrades
    float CalculateUpgrades() const; // what they have added to each stat
    bool IsMaxUpgrade() const;
    // Of the step, or else of his next one. The largest number where there is none.
    int32_t GetUpgradeCost(const FootballerUpgradeDatabaseEntry* inEntry = nullptr) const;
    bool CanUpgrade(bool inIgnoreCost) const;

    // Positions
    float GetPositionRating(FootballerPosition inPosition) const {
        return GetData().Prefers(inPosition) ? 1 : 0;
    }
    std::vector<FootballerPosition> GetPlayerPositions() const;
    // His preferred positions: first the one that he plays now, or those of the line.
    std::vector<FootballerPosition> GetSortedPositions(const Formation& inFormation) const;
    std::vector<FootballerPosition> GetSortedPositions(GeneralPosition inPosition) const;
    std::string GetFootballerPositionShortHand() const;
    static std::string GetFootballerPositionShortHand(FootballerPosition inPosition);
    static FootballerPosition ParseFootballerPosition(std::string_view inText); // throws for what is none

    // His picture: content/faces/ and its key. Who has none is shown as somebody unknown.
    void LoadPortrait(const std::function<void(const Sprite&)>& inCallback) const;
    void LoadPortraitFromCache() const; // ahead of use

    // Place in the squad
    std::string GetStatus() const; // his position, or his number on the bench
    int32_t GetStatusSort() const; // starters by slot, substitutes, reserves

    // The best of the six skills.
    FootballerStats::Stat GetHigherStat() const;
    float GetAllTimeHistoryStat(HistoryStat inStat) const;
    float GetSeasonHistoryStat(HistoryStat inStat) const;
    // The two that are shown for a position.
    static std::array<HistoryStat, 2> PositionToHistoryStatList(FootballerPosition inPosition);

    // Whether he links with a neighbour on this side. The captain does on both; -1 is his club's.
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

/*
 * Joins a design entry, a visuals entry and, for a footballer in a club, the club's record of him
 * into one person. Setup settles the look first, since the country and name are read from it, and
 * starts the stats as plain design values. They take in slot, upgrades and boosts once
 * CalculateStats runs, which should follow SetupTeam because the slot rating comes from the club.
 * The database entries are looked up on first use and kept as plain pointers, while questions
 * about squad, captain and training go through the club.
 */
#include "club/Footballer.h"

#include "backend/PlayfabFileManager.h"
#include "backend/SaveData.h"
#include "career/App.h"
#include "career/Game.h"
#include "club/FootballerUpgradeDatabase.h"
#include "club/FootballerVisualsDatabase.h"
#include "club/PlayerVAV.h"
#include "club/Team.h"
#include "club/TrainingUserData.h"
#include "data/DesignData.h"
#include "data/FootballersDesignData.h"
#include "data/Localisation.h"
#include "economy/FinancesManager.h"
#include "platform/base/ExtensionMethodsUtility.h"
#include "platform/base/Log.h"
#include "platform/base/Numbers.h"
#include "platform/ui/Sprite.h"
#include "ui/framework/UIColors.h"

using ExtensionMethodsUtility::ContainsElement;
using PlayFabInterfaces::FootballerGlobalData;
using Stat = FootballerStats::Stat;

namespace {

// The stats that upgrades raise.
constexpr Stat changableStats[] = {Stat::Overall,  Stat::Passing,  Stat::Dribbling, Stat::Positioning,
                                   Stat::Tackling, Stat::Crossing, Stat::Shooting};

// Places in GetStatusSort run on through the three lists: 0 to 10 for the starters, 11 to 17 for
// the bench, 18 and up for the reserves.
constexpr int32_t firstSubstitute = 11;
constexpr int32_t firstReserve = 18;

// Turns points into the fraction that stats are stored as: at a scale of 400, 20 points are 0.05.
float ToStat01(int32_t inPoints) { return static_cast<float>(inPoints) / FootballerStats::GetStatScale(); }

const FootballerUpgradeDatabase& Upgrades() { return *Databases::Get().footballerUpgradeDatabase; }

// Works on a copy, so the design entry's own list keeps its order. The partition is stable: with
// defenders first, MC, DR, ST, DL becomes DR, DL, MC, ST.
template <class Fits>
std::vector<FootballerPosition> PutFirst(std::vector<FootballerPosition> inPositions, Fits inFits) {
    std::stable_partition(inPositions.begin(), inPositions.end(), inFits);
    return inPositions;
}

float GetHistoryStat(HistoryStat inStat, const std::optional<FootballerUserData::History>& inValues) {
    if (!inValues) return 0;
    auto value = [&](HistoryStat stat) {
        return static_cast<float>(inValues->at(static_cast<size_t>(stat)));
    };
    switch (inStat) {
    case HistoryStat::Rating: {
        // Stored as the sum over all games.
        float games = value(HistoryStat::Games);
        // A sum of 22 over 3 games gives 7.33, shown as 7. Without games there is nothing to
        // divide by, so the rating is 0.
        return games > 0 ? static_cast<float>(Numbers::Round(value(HistoryStat::Rating) / games)) : 0;
    }
    case HistoryStat::Shots:
        return value(HistoryStat::Shots) + value(HistoryStat::ShotsOnTarget); // `Shots` are off target
    case HistoryStat::Count:
        Log::Error("Couldn't find stat for HistoryStat: " + std::to_string(Number(inStat)));
        return 0;
    default:
        return value(inStat);
    }
}

}

Footballer::Footballer(int32_t inDatabaseId, int32_t inSeed)
    : Footballer(Databases::Get().footballerDatabase->GetFootballerData(inDatabaseId), inSeed) {}

Footballer::Footballer(const FootballerDatabaseEntry& inEntry, int32_t inSeed) {
    SetupFromDatabaseEntry(inEntry, inSeed);
}

// The record has to come first: it sets `databaseId`, which GetData needs, and the look, which the
// second step then leaves alone.
Footballer::Footballer(std::shared_ptr<FootballerUserData> inUserData) {
    SetupFromUserData(std::move(inUserData), -1);
    SetupFromDatabaseEntry(GetData(), mUserData->seed);
}

void Footballer::SetupFromDatabaseEntry(const FootballerDatabaseEntry& inEntry, int32_t inSeed) {
    // Only the address is kept, so the entry must outlive the footballer.
    mData = &inEntry;
    databaseId = inEntry.id;
    // A look that is already set wins over the design's. A negative id in the design means that it
    // has no fixed look, and one is drawn from the seed.
    if (visualDatabaseId == -1) visualDatabaseId = inEntry.visualID;
    if (visualDatabaseId < 0) {
        mIsVisualIDDirty = true;
        visualDatabaseId = DrawVisualId(inSeed);
    }
    mStats = inEntry.stats;
    // The country first: made-up names depend on it.
    SetCountry(GetVisualData().country);
    SetFirstName(GetVisualData().firstName);
    SetLastName(GetVisualData().lastName);
}

// The record is shared, not copied. It has to be for the same design id, as a design entry that
// was already looked up is kept.
void Footballer::SetupFromUserData(std::shared_ptr<FootballerUserData> inUserData, int32_t inSeed) {
    mUserData = std::move(inUserData);
    databaseId = mUserData->id;
    // A look in the record replaces the present one. Without it, a look that he already has stays,
    // along with its dirty flag, so that a refresh doesn't change his face.
    if (mUserData->visualID >= 1) {
        visualDatabaseId = mUserData->visualID;
        mIsVisualIDDirty = false;
    } else if (visualDatabaseId < 0) {
        mIsVisualIDDirty = true;
        visualDatabaseId = GetData().visualID;
        // The record's own seed goes before the argument; if both are -1, the look is random.
        if (visualDatabaseId < 0)
            visualDatabaseId = DrawVisualId(mUserData->seed != -1 ? mUserData->seed : inSeed);
    }
    // The cached entry may belong to the former look, so the next GetVisualData has to search
    // again.
    mVisualData = nullptr;
}

int32_t Footballer::DrawVisualId(int32_t inSeed) const {
    if (inSeed == -1) inSeed = EngineRandom::Range(0, INT32_MAX);
    return Databases::Get().footballerVisualsDatabase->GetID(GetData(), inSeed);
}

const FootballerDatabaseEntry& Footballer::GetData() const {
    if (!mData) mData = &Databases::Get().footballerDatabase->GetFootballerData(databaseId);
    return *mData;
}

const FootballerVisualsDatabaseEntry& Footballer::GetVisualData() const {
    if (!mVisualData)
        mVisualData = &Databases::Get().footballerVisualsDatabase->GetFootballerData(visualDatabaseId);
    return *mVisualData;
}

void Footballer::SetupTeam(Team* inTeam) { mTeam = inTeam; }

Team* Footballer::GetTeam() const { return mTeam.Find(); }

// False without a club or before the game exists. Clubs are compared by address.
bool Footballer::IsOwnedByPlayer() const {
    return mTeam && Game::instance && Game::instance->player->GetTeam() == mTeam.Find();
}

// Both sets are worked out afresh from the design entry, not from their last values, so calling
// this again doesn't add the upgrades twice.
void Footballer::CalculateStats() {
    CalculateStatsUnclamped(true);
    mStats = GetEffectiveStats(&FootballerStats::SetStat01);
}

// Worked out on the first call and then kept until a refresh is forced. The reference is to the
// member, so a later refresh changes what the caller holds.
const FootballerStats& Footballer::CalculateStatsUnclamped(bool inForceRefresh) {
    if (inForceRefresh || !mUnclampedStats) mUnclampedStats = GetEffectiveStats(&FootballerStats::SetStat);
    return *mUnclampedStats;
}

// The setter decides whether the upgraded stats are limited. Without a club or formation the
// rating is 1, so he counts as well placed.
FootballerStats Footballer::GetEffectiveStats(SetStat inSetStat) const {
    const Formation* formation = mTeam ? mTeam->GetFormation() : nullptr;
    float rating = formation ? mTeam->GetPositionRating(this, formation->positionData) : 1;
    FootballerStats stats = GetData().stats;
    stats *= rating;
    float gain = CalculateUpgrades();
    // With a rating of 1, a stat of 0.5 and a gain of 0.05 become 0.55; with a rating of 0 nothing
    // is left of either. Stats outside this list were rated above but get no gain.
    for (Stat stat : changableStats)
        (stats.*inSetStat)(stat, rating * (gain + stats.GetStat01(stat)));

    const FootballerGlobalData& global = FootballerGlobalData::Instance();
    // The boost raises Overall alone. It is added last, so the rating doesn't scale it.
    if (ContainsElement(global.footballersBoosted, databaseId))
        stats.SetStat01(Stat::Overall, stats.GetStat01(Stat::Overall) + ToStat01(global.monthlyOverallBoost));
    return stats;
}

// Needs a club, as its GetPositionRating is asked. The overload with a slot id works without one.
FootballerStats Footballer::GetStats(const Slots& inSlots) const {
    FootballerStats stats = GetData().stats;
    return stats *= mTeam->GetPositionRating(this, inSlots);
}

FootballerStats Footballer::GetStats(const Slots& inSlots, int32_t inFormationPositionId) const {
    FootballerStats stats = GetData().stats;
    return stats *= Team::GetPositionRating(this, inSlots, inFormationPositionId);
}

int32_t Footballer::GetBaseOverallForUI() const {
    // 53 points are stored as a little less than 53 / 400.
    constexpr float storageError = 0.001f;
    // A stored 52.9999 would be cut to 52; with the margin it is 53.0009 and gives 53. The margin
    // has to stay far below one point.
    return static_cast<int32_t>(
        std::floor(GetBaseOverall01() * FootballerStats::GetStatScale() + storageError));
}

// FullBonus reads the cached stats, so it includes slot and boost but is only as fresh as the last
// CalculateStats. Other types are worked out from the design entry and the record on each call.
float Footballer::GetOverall01(OverallType inType) const {
    if (inType == OverallType::FullBonus) return mStats.GetStat01(Stat::Overall);
    return GetData().GetOverall01(mUserData.get(), Databases::Get().footballerUpgradeDatabase.Get());
}

int32_t Footballer::GetOverallForUI(OverallType inType) const {
    return Numbers::Round(GetOverall01(inType) * FootballerStats::GetStatScale());
}

// Goes through whole points, so it matches the number shown: 73 points give 73 / 400 = 0.1825.
float Footballer::GetMaxOverall01() const { return ToStat01(GetMaxOverallForUI()); }

int32_t Footballer::GetMaxOverallForUI() const {
    int32_t overall = GetBaseOverallForUI() + Upgrades().GetMaxOverallGained(GetData().rarity);
    return IsProFootballer() ? overall + PlayFabInterfaces::DesignData::Instance().proOVRBonus : overall;
}

// Relies on the superstar rarities following one another in threes from Star_1: the fifth is 4
// steps on, and 4 % 3 + 1 makes 2 stars.
int32_t Footballer::GetSuperstarCount() const {
    return IsSuperstar() ? (Number(GetData().rarity) - Number(Rarity::Star_1)) % 3 + 1 : 0;
}

std::string Footballer::GetFootballerTierRarityString(PackTier inTier) {
    using enum PackTier;
    static constexpr std::pair<PackTier, int32_t> texts[] = {
        {Good_1, 10001133},      {Good_2, 10001134},      {Good_3, 10001135},      {Great_1, 10001136},
        {Great_2, 10001137},     {Great_3, 10001138},     {Rare_1, 10001139},      {Rare_2, 10001140},
        {Rare_3, 10001141},      {Epic_1, 10000685},      {Epic_2, 10000686},      {Epic_3, 10001142},
        {Legendary_1, 10000687}, {Legendary_2, 10000688}, {Legendary_3, 10000689}, {Legend_1, 10002227},
        {Legend_2, 10002227}};
    // Both Legend tiers share a text. A tier that isn't listed gets the general one below.
    for (auto& [tier, text] : texts)
        if (tier == inTier) return Localisation::Localise(text);
    return Localisation::Localise(10000681);
}

float Footballer::CalculateUpgrades() const {
    return mUserData ? ToStat01(Upgrades().GetOverallGained(GetData().rarity, mUserData->uLvl)) : 0;
}

// A level above the maximum counts as the maximum too. Without a record he is never at it.
bool Footballer::IsMaxUpgrade() const {
    return mUserData && mUserData->uLvl >= Upgrades().GetMaxLevel(GetData().rarity);
}

// Without a record the cost is that of level 0. At the maximum even a given step yields INT32_MAX,
// so check for it before adding costs up.
int32_t Footballer::GetUpgradeCost(const FootballerUpgradeDatabaseEntry* inEntry) const {
    if (!inEntry)
        inEntry =
            Upgrades().GetFootballerUpgradeDatabaseEntry(GetData().rarity, mUserData ? mUserData->uLvl : 0);
    return IsMaxUpgrade() || !inEntry ? INT32_MAX : inEntry->cost;
}

// `inIgnoreCost` skips only the money; the duplicate cards are needed in either case. With the
// cost checked, the game has to exist.
bool Footballer::CanUpgrade(bool inIgnoreCost) const {
    if (!mUserData || IsSuperstar() || IsMaxUpgrade()) return false;
    auto* entry = Upgrades().GetFootballerUpgradeDatabaseEntry(GetData().rarity, mUserData->uLvl);
    if (!entry || mUserData->dupls < entry->cardsRequired) return false;
    return inIgnoreCost ||
           Game::instance->financesManager->CanAffordTransaction(entry->cost, Currency::Money);
}

// Lists them in the order of the enum, not in his order of preference.
std::vector<FootballerPosition> Footballer::GetPlayerPositions() const {
    std::vector<FootballerPosition> positions;
    for (int32_t i = 0; i <= Number(FootballerPosition::Striker); i++)
        if (auto position = static_cast<FootballerPosition>(i); GetData().Prefers(position))
            positions.push_back(position);
    return positions;
}

// A negative `fPosID` means that he has no slot, and his own order stays. A slot that this
// formation lacks throws.
std::vector<FootballerPosition> Footballer::GetSortedPositions(const Formation& inFormation) const {
    if (!mUserData || mUserData->fPosID < 0) return GetData().preferedPosition;
    FootballerPosition target =
        inFormation.positionData.at(static_cast<size_t>(mUserData->fPosID)).slotPosition;
    // He is playing out of position, so the positions of the same line come first instead.
    if (!GetData().Prefers(target)) return GetSortedPositions(GetGeneralPosition(target));
    return PutFirst(GetData().preferedPosition,
                    [&](FootballerPosition position) { return position == target; });
}

std::vector<FootballerPosition> Footballer::GetSortedPositions(GeneralPosition inPosition) const {
    return PutFirst(GetData().preferedPosition,
                    [&](FootballerPosition position) { return GetGeneralPosition(position) == inPosition; });
}

// Throws if he has no preferred position.
std::string Footballer::GetFootballerPositionShortHand() const {
    return GetFootballerPositionShortHand(GetData().preferedPosition.at(0));
}

std::string Footballer::GetFootballerPositionShortHand(FootballerPosition inPosition) {
    switch (inPosition) {
    case FootballerPosition::GoalKeeper:
        return Localisation::Localise(10000120);
    case FootballerPosition::DefenderCentre:
        return Localisation::Localise(10001113);
    case FootballerPosition::DefenderRight:
        return Localisation::Localise(10001115);
    case FootballerPosition::DefenderLeft:
        return Localisation::Localise(10001114);
    case FootballerPosition::DefensiveMidfielder:
        return Localisation::Localise(10001268);
    case FootballerPosition::MidfielderCentre:
        return Localisation::Localise(10001116);
    case FootballerPosition::MidfielderRight:
        return Localisation::Localise(10001118);
    case FootballerPosition::MidfielderLeft:
        return Localisation::Localise(10001117);
    case FootballerPosition::AttackingMidfielderCentre:
        return Localisation::Localise(10031000);
    case FootballerPosition::AttackingMidfielderRight:
        return Localisation::Localise(10031001);
    case FootballerPosition::AttackingMidfielderLeft:
        return Localisation::Localise(10031002);
    case FootballerPosition::Striker:
        return Localisation::Localise(10000945);
    case FootballerPosition::Defender:
        return "D";
    case FootballerPosition::Midfielder:
        return "M";
    case FootballerPosition::Count:
        break;
    }
    throw std::logic_error("Not Implemented");
}

// Accepts just these eight codes, in capitals. It isn't the reverse of
// GetFootballerPositionShortHand, whose texts depend on the language.
FootballerPosition Footballer::ParseFootballerPosition(std::string_view inText) {
    using enum FootballerPosition;
    static constexpr std::pair<std::string_view, FootballerPosition> codes[] = {
        {"GK", GoalKeeper},       {"DC", DefenderCentre},  {"DR", DefenderRight},  {"DL", DefenderLeft},
        {"MC", MidfielderCentre}, {"MR", MidfielderRight}, {"ML", MidfielderLeft}, {"ST", Striker}};
    for (auto& [code, position] : codes)
        if (code == inText) return position;
    throw std::invalid_argument("Could not find position for: " + std::string(inText));
}

// The callback may run more than once, or not at all if he has no image key. A bundled picture
// arrives at once and alone.
void Footballer::LoadPortrait(const std::function<void(const Sprite&)>& inCallback) const {
    const std::string& key = GetVisualData().playfabImageKey;
    if (key.empty()) return;
    std::string name = "faces/" + key;
    if (Sprite::Exists(name)) return inCallback(Sprite(name));
    // Has to come before the request: an image that arrives immediately would otherwise be
    // replaced by the unknown face.
    inCallback(UIColors::Instance().unknowFootballerSprite);
    if (App::instance) App::instance->playfabFileManager->RetrieveImage(key, inCallback);
}

void Footballer::LoadPortraitFromCache() const {
    const std::string& key = GetVisualData().playfabImageKey;
    if (App::instance && !key.empty()) App::instance->playfabFileManager->LoadCachedImage(key);
}

// Bench numbers start from 1 in each list: place 12 is substitute 12 - 11 + 1 = 2, place 20 is
// reserve 20 - 18 + 1 = 3.
std::string Footballer::GetStatus() const {
    int32_t place = GetStatusSort();
    if (!mTeam || place < firstSubstitute) return GetFootballerPositionShortHand();
    bool isReserve = mTeam->squadManager.GetFootballerSquadList(this) == SquadManager::SquadList::Reserves;
    return Localisation::Localise(isReserve ? 10001263 : 10001262) +
           std::to_string(place - (isReserve ? firstReserve : firstSubstitute) + 1);
}

int32_t Footballer::GetStatusSort() const {
    if (!mTeam) return 0;
    auto find = [&](const auto& list) {
        // Compares addresses, so a Clone doesn't match the footballer in the list.
        auto found = std::ranges::find(list, this, [](const auto& footballer) { return footballer.get(); });
        return found == list.end() ? -1 : static_cast<int32_t>(found - list.begin());
    };
    const SquadManager& squad = mTeam->squadManager;
    if (int32_t slot = find(squad.GetStartingEleven()); slot >= 0) return slot;
    if (int32_t place = find(squad.GetSubFootballers()); place >= 0) return firstSubstitute + place;
    return firstReserve + find(squad.GetReserveFootballers());
}

// Looks at design stats only, without upgrades or slot. On a tie the earlier skill in the enum
// wins. The six skills have to stay together from Passing to Positioning.
Stat Footballer::GetHigherStat() const {
    const FootballerStats& stats = GetData().stats;
    Stat best = Stat::Passing;
    for (int32_t i = Number(Stat::Passing); i <= Number(Stat::Positioning); i++)
        if (auto stat = static_cast<Stat>(i); stats.GetStat01(stat) > stats.GetStat01(best)) best = stat;
    return best;
}

float Footballer::GetAllTimeHistoryStat(HistoryStat inStat) const {
    return mUserData ? GetHistoryStat(inStat, mUserData->aTHist) : 0;
}

float Footballer::GetSeasonHistoryStat(HistoryStat inStat) const {
    return mUserData ? GetHistoryStat(inStat, mUserData->sHist) : 0;
}

// The ranges rely on the order of the enum, so a position inserted there may change its stats. The
// goalkeeper is dealt with before them.
std::array<HistoryStat, 2> Footballer::PositionToHistoryStatList(FootballerPosition inPosition) {
    if (inPosition == FootballerPosition::GoalKeeper)
        return {HistoryStat::GoalKeeperSaves, HistoryStat::AttacksStopped};
    if (inPosition <= FootballerPosition::DefensiveMidfielder)
        return {HistoryStat::AttacksStopped, HistoryStat::Assists};
    if (inPosition <= FootballerPosition::Striker) return {HistoryStat::Goals, HistoryStat::Assists};
    throw std::logic_error("Couldn't find history stats for position: " + NameOf(inPosition));
}

// Without a club, -1 stays and names no captain. A pro uses his own list of sides in place of the
// normal one, not on top of it.
bool Footballer::HasCohesion(Cohesion inSide, int32_t inCaptainId) const {
    if (inCaptainId == -1 && mTeam) inCaptainId = mTeam->GetCaptainID();
    if (inCaptainId == databaseId) return true;
    return ContainsElement(IsProFootballer() ? GetData().proCohesion : GetData().cohesion, inSide);
}

// Jobs are matched by design id. The pointer leads into the club's list of jobs, so don't keep it
// across a change to that list.
const TrainingJob* Footballer::GetTrainingJob() const {
    if (!IsOwnedByPlayer() || !mTeam->data->trainingUserData) return nullptr;
    const std::vector<TrainingJob>& jobs = mTeam->data->trainingUserData->trainingJobs;
    auto job = std::ranges::find(jobs, databaseId, &TrainingJob::footballerId);
    return job == jobs.end() ? nullptr : &*job;
}

TrainingState Footballer::GetTrainingState() const {
    const TrainingJob* job = GetTrainingJob();
    return job ? job->GetState() : TrainingState::None;
}

// 0 can also mean that he has no job; GetTrainingState tells the two apart.
float Footballer::GetTrainingProgress() const {
    const TrainingJob* job = GetTrainingJob();
    return job ? job->GetProgress01() : 0;
}

/*
 * Opens packs: draws the footballers, puts them into the squad and answers with the result. Open
 * looks up the pack, MakeEntries lets Draw choose and adds cards, seed and pro upgrade, and
 * AddToSquad takes in those shown at once. The rest wait in OpenedPacksUserData for AddWaiting, or
 * until the next pack replaces them. That record also carries superstar points and unlucky packs
 * from one pack to the next. The squad changes only after the draw, so during it "owned" means
 * owned before this pack.
 */
#include "server/Packs.h"

#include "club/FootballerDatabase.h"
#include "club/FootballerPackUserData.h"
#include "club/FootballerUpgradeDatabase.h"
#include "club/SquadUserData.h"
#include "competitions/LeagueUserData.h"
#include "data/DesignData.h"
#include "economy/SponsorUserData.h"
#include "platform/base/EngineRandom.h"
#include "server/Career.h"
#include "server/ClubRecords.h"
#include "server/FootballerDraw.h"
#include "server/Sponsors.h"

#include <cmath>

using namespace PlayFabInterfaces;
using Row = FootballerPackDropRateDatabase::FootballerPackDropRateEntry;
using Entry = FootballerPackResultEntry;

RECORD_TYPE(OpenedPacksUserData)

namespace {

bool Happens(float inChance) { return EngineRandom::Range(0.0f, 1.0f) < inChance; }

// The list mustn't be empty, or at() would throw. This also relies on Range leaving out the upper
// bound for integers.
template <class List> auto& Pick(List& inList) {
    return inList.at(static_cast<size_t>(EngineRandom::Range(0, static_cast<int32_t>(inList.size()))));
}

// Draws the footballers of one pack, nobody twice.
class Draw {
public:
    Draw(Career& ioCareer, const FootballerPackEntry& inPack)
        : mCareer(ioCareer), mPack(inPack), mSquad(*ioCareer.Get<SquadUserData>()),
          mRow(GetRow(inPack.dropTable)) {}

    // The order matters: guaranteed footballers take their places first, random tiers fill the
    // rest, and the last two steps replace the last place of a full pack. Call it once per Draw,
    // since it also changes the career's counts.
    std::vector<const FootballerDatabaseEntry*> GetAll() {
        AddGuaranteed();
        if (mPack.canDropLegendDuplicate && HasRoom() && Happens(mPack.legendDuplicateChance))
            AddOneOf([&](const auto& footballer) {
                return ::IsLegend(footballer.rarity) && IsOwned(footballer) && CanBeUpgraded(footballer);
            });
        if (mPack.packType == FootballerPackType::Fortune) AddFortune();
        while (HasRoom())
            AddOfTier(Packs::DrawTier(mRow));
        if (mPack.superstarSupport) AddSuperstar();
        if (mPack.pitySystemSupport) MakeUpForBadLuck();
        return mDrawn;
    }

private:
    const Row& GetRow(const std::string& inTable) const {
        const auto* row =
            mCareer.rules.databases.footballerPackDropRateDatabase
                ->GetFootballerPackDropRateEntry(inTable, mCareer.Get<LeagueUserData>()->highestLeagueReached)
                .row;
        if (!row) throw std::logic_error("There is no drop table " + inTable);
        return *row;
    }
    bool HasRoom() const { return std::ssize(mDrawn) < mPack.footballerCount; }
    bool IsOwned(const FootballerDatabaseEntry& inFootballer) const {
        return mSquad.ContainsFootballer(inFootballer.id);
    }
    // Only for footballers in the squad, as GetFootballer gives null for others. GetAll therefore
    // tests IsOwned first.
    bool CanBeUpgraded(const FootballerDatabaseEntry& inFootballer) const {
        const auto& upgrades = *mCareer.rules.databases.footballerUpgradeDatabase;
        return mSquad.GetFootballer(inFootballer.id)->uLvl < upgrades.GetMaxLevel(inFootballer.rarity);
    }

    // False if there is nobody of that kind.
    template <class Condition> bool AddOneOf(Condition inIsWanted) {
        std::vector<const FootballerDatabaseEntry*> wanted;
        // Each match in the database has the same chance. Comparing addresses is enough here,
        // because this method adds pointers to the database's own entries.
        for (const FootballerDatabaseEntry& footballer : mCareer.rules.databases.footballerDatabase->data)
            if (std::ranges::find(mDrawn, &footballer) == mDrawn.end() && inIsWanted(footballer))
                wanted.push_back(&footballer);
        if (!wanted.empty()) mDrawn.push_back(Pick(wanted));
        return !wanted.empty();
    }

    // Sometimes it is a footballer whom the club already has: the cards make him better.
    void AddOfTier(PackTier inTier) {
        // This only decides what is tried first. If the tier has nobody of that kind left, the
        // other kind is taken, so a club that owns the whole tier gets an owned footballer even
        // with alwaysNewFootballers.
        bool wantsOwned = !mPack.alwaysNewFootballers && Happens(mRow.duplicateChance);
        auto add = [&](bool isOwned) {
            return AddOneOf([&](const auto& footballer) {
                return footballer.packTier == inTier && IsOwned(footballer) == isOwned;
            });
        };
        if (!add(wantsOwned) && !add(!wantsOwned))
            throw std::logic_error("There are too few footballers of the tier " + NameOf(inTier));
    }

    void AddGuaranteed() {
        // Guarantees end where the pack is full. Pro adds nobody here, as MakeEntries deals with
        // it. A footballer guaranteed by id who is already drawn isn't added again, and his place
        // is filled later by tier.
        for (const FootballerPackGuaranteeEntry& guarantee : mPack.guarantees)
            for (int32_t i = 0; i < guarantee.count && HasRoom(); i++) {
                if (guarantee.category == FootballerPackGuaranteeCategory::Rarity)
                    AddOfTier(guarantee.packTier);
                if (guarantee.category == FootballerPackGuaranteeCategory::DropTable)
                    AddOfTier(Packs::DrawTier(GetRow(guarantee.dropTable)));
                if (guarantee.category == FootballerPackGuaranteeCategory::FootballerID)
                    AddOneOf([&](const auto& footballer) { return footballer.id == guarantee.footballerId; });
            }
    }

    void AddFortune() {
        const auto& offered = mCareer.Get<FootballerPackUserData>()->fortunePackFootballerIDs;
        while (HasRoom() && AddOneOf([&](const auto& footballer) {
                   return std::ranges::find(offered, footballer.id) != offered.end() && IsOwned(footballer);
               }))
            continue;
    }

    // With enough points, a superstar takes the last place, which may need an advert. Until the club has one,
    // the next pack contains one too.
    void AddSuperstar() {
        const auto& design = mCareer.rules.Get<DesignData>();
        int32_t& points = mCareer.Change<OpenedPacksUserData>()->superstarPoints;
        // With 90 points, a pack worth 10 and 100 required, this pack already qualifies. The
        // points are reset in AddToSquad, when a new superstar really joins, so one that is held
        // back and lost doesn't use them up.
        points += mPack.superstarPoint;
        auto row =
            std::ranges::find(design.superstarDropRates, mCareer.Get<LeagueUserData>()->highestLeagueReached,
                              [](const auto& rates) { return rates.leagueID; });
        if (points < design.superstarPointsRequired || row == design.superstarDropRates.end()) return;
        auto isNew = [&](const FootballerDatabaseEntry& footballer) { return !IsOwned(footballer); };
        if (const auto* superstar = FootballerDraw::Draw(row->dropRates, isNew, mCareer.rules))
            mDrawn.back() = superstar;
    }

    // The `packCount`-th pack in a row without a footballer of the guaranteed tier gets one after all.
    // Superstars don't count, since they leave again after some matches.
    void MakeUpForBadLuck() {
        const auto& rules = mCareer.rules.Get<DesignData>().packPityEntries;
        auto rule = std::ranges::find(rules, mRow.tier, &FootballerPackPityEntry::tier);
        if (rule == rules.end()) return;
        int32_t& count = mCareer.Change<OpenedPacksUserData>()->packsWithoutLuck;
        bool isLucky = std::ranges::any_of(mDrawn, [&](const auto* footballer) {
            return footballer->packTier >= rule->guarantee && !IsSuperstar(footballer->rarity);
        });
        // With a packCount of 10, nine unlucky packs bring the count to 9; the tenth makes it 10,
        // resets it and swaps the last footballer. All packs with this support share the count,
        // whatever their tier.
        count = isLucky ? 0 : count + 1;
        if (count < rule->packCount) return;
        count = 0;
        mDrawn.pop_back();
        AddOfTier(rule->guarantee);
    }

    // Has to be declared before mRow: members are initialised in this order, and GetRow already
    // uses mCareer.
    Career& mCareer;
    const FootballerPackEntry& mPack;
    const SquadUserData& mSquad;
    const Row& mRow;
    std::vector<const FootballerDatabaseEntry*> mDrawn;
};

// A footballer already in the squad keeps his seed and contract and gets the cards and perhaps the
// pro state. Only a superstar who is new sets the points back to 0, and AddSuperstar then starts
// over.
void AddToSquad(Career& ioCareer, const Entry& inEntry) {
    auto squad = ioCareer.Change<SquadUserData>();
    auto footballer = squad->GetFootballer(inEntry.footballerID);
    if (!footballer) {
        footballer = ClubRecords::AddFootballer(*squad, inEntry.footballerID, inEntry.seed, ioCareer.rules);
        if (IsSuperstar(footballer->rarity)) {
            footballer->rContract = ioCareer.rules.Get<DesignData>().superstarContractsFromPacks;
            ioCareer.Change<OpenedPacksUserData>()->superstarPoints = 0;
        }
    }
    footballer->dupls += inEntry.cardCount;
    if (inEntry.shouldUpgradePro) footballer->pState = ProState::Active;
}

// For the face of a new footballer. If the pack's dialog lists him, he comes as he is shown there.
int32_t GetSeed(const FootballerDatabaseEntry& inFootballer, const FootballerPackEntry& inPack) {
    bool isListed =
        std::ranges::any_of(inPack.guarantees, [&](const FootballerPackGuaranteeEntry& guarantee) {
            return guarantee.category == FootballerPackGuaranteeCategory::Rarity &&
                   guarantee.packTier == inFootballer.packTier;
        });
    return isListed ? inFootballer.id : FootballerDraw::DrawSeed();
}

std::vector<Entry> MakeEntries(Career& ioCareer, const FootballerPackEntry& inPack) {
    auto squad = ioCareer.Get<SquadUserData>();
    int32_t pros = 0;
    for (const FootballerPackGuaranteeEntry& guarantee : inPack.guarantees)
        if (guarantee.category == FootballerPackGuaranteeCategory::Pro) pros += guarantee.count;
    std::vector<Entry> entries;
    for (const FootballerDatabaseEntry* footballer : Draw(ioCareer, inPack).GetAll()) {
        auto known = squad->GetFootballer(footballer->id);
        Entry& entry = entries.emplace_back();
        entry.footballerID = footballer->id;
        entry.cardCount = EngineRandom::Range(inPack.cardMin, inPack.cardMax + 1);
        entry.isNewFootballer = !known;
        entry.seed = known ? known->seed : GetSeed(*footballer, inPack);
        // Known pros are ruled out before pros is lowered, so they don't use up a guarantee. With
        // one guaranteed and the first footballer already a pro, the second gets it.
        entry.shouldUpgradePro = !(known && known->IsPro()) && (pros-- > 0 || Happens(inPack.proChance));
        if (entry.shouldUpgradePro) ioCareer.Change<FootballerPackUserData>()->hasGottenProPlayer = true;
    }
    return entries;
}

int32_t EarnTokens(Career& ioCareer, const FootballerPackEntry& inPack) {
    if (inPack.superstarTokenBase.empty()) return 0;
    const auto& design = ioCareer.rules.Get<DesignData>();
    int32_t tier = ioCareer.rules.databases.footballerPackDropRateDatabase
                       ->GetFootballerPackDropRateEntry(inPack.dropTable,
                                                        ioCareer.Get<LeagueUserData>()->highestLeagueReached)
                       .tier;
    float amount =
        static_cast<float>(inPack.GetSuperstarTokenBase(tier)) *
        EngineRandom::Range(design.superstarTokenBandMinMultiplier, design.superstarTokenBandMaxMultiplier);
    auto step = static_cast<float>(design.superstarTokenRoundValue);
    // Rounds to a multiple of the step: 137 with a step of 5 gives 27.4, then 27, then 135 tokens.
    // The step mustn't be 0.
    auto tokens = static_cast<int32_t>(std::nearbyint(amount / step) * step);
    ioCareer.wallet.Earn(Currency::SuperstarToken, tokens);
    return tokens;
}

std::shared_ptr<OpenFootballerPackResult> MakeAnswer(Career& ioCareer) {
    auto answer = std::make_shared<OpenFootballerPackResult>();
    answer->squadUserData = ioCareer.Get<SquadUserData>();
    answer->footballerPackData = ioCareer.Get<FootballerPackUserData>();
    answer->financeResult = ioCareer.wallet.GetResult(true);
    answer->sponsorUserData = ioCareer.Get<SponsorUserData>();
    answer->nextCompetitionStates = ioCareer.Get<LeagueUserData>()->nextCompetitionStates;
    return answer;
}

}

PackTier Packs::DrawTier(const Row& inRow) {
    float whole = 0;
    for (auto& entry : inRow.tierEntries)
        whole += entry.rate;
    // The rates are weights and needn't add up to 1. With 70, 25 and 5, a value of 80 falls to 10,
    // then to -15, so the second tier is drawn. The last return catches a value that rounding
    // keeps from falling below 0.
    float at = EngineRandom::Range(0.0f, whole);
    for (auto& entry : inRow.tierEntries)
        if ((at -= entry.rate) < 0) return entry.tier;
    return inRow.tierEntries.back().tier;
}

bool Packs::IsSquadFull(Career& ioCareer) {
    auto squad = ioCareer.Get<SquadUserData>();
    int32_t size = 0;
    for (auto* list : {&squad->startingEleven, &squad->subFootballers, &squad->reserveFootballers})
        for (const auto& footballer : *list)
            size += !IsSuperstar(
                ioCareer.rules.databases.footballerDatabase->GetFootballerData(footballer->id).rarity);
    // A squad of exactly the maximum isn't full yet: with 30 allowed, 30 may open another pack and
    // 31 may not.
    return size > ioCareer.rules.Get<DesignData>().maximumSquadCount;
}

std::shared_ptr<OpenFootballerPackResult> Packs::OpenHeld(Career& ioCareer, const std::string& inKey) {
    auto packs = ioCareer.Get<FootballerPackUserData>();
    auto held = std::ranges::find(packs->packs, inKey, &FootballerPackUserDataEntry::key);
    // An entry stays in the list when its amount has fallen to 0, so both cases are tested.
    if (held == packs->packs.end() || held->amount < 1 || IsSquadFull(ioCareer)) return MakeAnswer(ioCareer);
    ioCareer.Change<FootballerPackUserData>();
    held->amount--;
    return Open(ioCareer, inKey);
}

// Doesn't touch the held packs or ask whether the squad is full; that is OpenHeld's part. An
// unknown key throws before anything is drawn.
std::shared_ptr<OpenFootballerPackResult> Packs::Open(Career& ioCareer, const std::string& inKey) {
    Databases& databases = ioCareer.rules.databases;
    const FootballerPackEntry* pack = databases.footballerPackDatabase->GetFootballerPack(inKey);
    if (!pack) throw std::invalid_argument("There is no pack " + inKey);
    std::vector<Entry> entries = MakeEntries(ioCareer, *pack);
    // Splits in the order of the draw, before sorting, so that the last place, where a superstar
    // goes, is held back first. Of 5 footballers with an UnlockFootballerCount of 4, the fifth
    // waits.
    auto shownEnd = entries.begin() + std::min<ptrdiff_t>(pack->UnlockFootballerCount(), std::ssize(entries));
    std::vector<Entry> waiting(shownEnd, entries.end());
    entries.erase(shownEnd, entries.end());
    // The best one is revealed last.
    std::ranges::stable_sort(entries, {}, [&](const Entry& entry) {
        return databases.footballerDatabase->GetFootballerData(entry.footballerID).packTier;
    });
    for (const Entry& entry : entries)
        AddToSquad(ioCareer, entry);
    int32_t tokens = EarnTokens(ioCareer, *pack);
    // Overwrites what an earlier pack held back, even if nothing waits now. This copy has to come
    // before the move into the answer below.
    ioCareer.Change<OpenedPacksUserData>()->waiting = waiting;
    if (inKey == "Basic") Sponsors::CountAction(ioCareer, SponsorBonusType::FTUE_OpenPack_Basic);

    auto answer = MakeAnswer(ioCareer);
    answer->packResult = std::move(entries);
    answer->adlockPackResult = std::move(waiting);
    answer->superstarTokenEarned = tokens;
    return answer;
}

// If he is already in the squad, the seed has no effect and the cards are added to his.
void Packs::GiveFootballer(Career& ioCareer, int32_t inFootballerID, int32_t inCards) {
    Entry entry;
    entry.footballerID = inFootballerID;
    entry.cardCount = inCards;
    entry.seed = inFootballerID; // he looks as he did where he was offered
    AddToSquad(ioCareer, entry);
}

void Packs::AddWaiting(Career& ioCareer, const std::vector<Entry>& inEntries) {
    // The record is emptied before anything is added, so a second call finds nothing. What is
    // added are the stored entries; the caller's only select them by footballerID.
    for (const Entry& entry : std::exchange(ioCareer.Change<OpenedPacksUserData>()->waiting, {}))
        if (std::ranges::find(inEntries, entry.footballerID, &Entry::footballerID) != inEntries.end())
            AddToSquad(ioCareer, entry);
}

/*
 * Gives the records of a new career their first contents, checks stored ones and works out the
 * first balances. BeginRecord looks up a type in a table and calls the Begin overload for it,
 * which fills the record from sources such as the rules, the account and chance. The records
 * aren't independent: the team is built from the squad, and team and stadium both draw a club. The
 * starter rewards are spread over the looks, the packs and GetFirstBalances, each of which picks
 * out the types it handles.
 */
#include "server/NewCareer.h"

#include "backend/TutorialUserData.h"
#include "club/FootballerPackUserData.h"
#include "club/LegendsUserData.h"
#include "club/PlayerUserData.h"
#include "club/SquadUserData.h"
#include "club/TeamCustomisationUserData.h"
#include "club/TeamLooksDatabases.h"
#include "club/TeamUserData.h"
#include "competitions/FriendsUserData.h"
#include "competitions/LeagueUserData.h"
#include "data/DesignData.h"
#include "data/FirstMatch.h"
#include "data/FreeRewardDesignData.h"
#include "data/GameStartDesignData.h"
#include "data/OnlinePlayDesignData.h"
#include "data/RewardsDesignData.h"
#include "data/StadiumDesignData.h"
#include "economy/CareerXPUserData.h"
#include "economy/FreeRewardUserData.h"
#include "economy/SponsorUserData.h"
#include "platform/base/EngineRandom.h"
#include "platform/base/GameMaths.h"
#include "server/CareerRoad.h"
#include "server/Sponsors.h"
#include "stadium/management/StadiumUserData.h"

#include <set>

using namespace PlayFabInterfaces;

namespace {

// Avoids the clubs of friends, who might keep the same one and couldn't be told apart.
const InventedClub& DrawClub(Career& ioCareer) {
    std::vector<std::string> taken;
    for (const std::string& id : ioCareer.GetFriends())
        if (auto other = ioCareer.GetOther(id)) taken.push_back(other->Get<TeamUserData>()->name);
    constexpr size_t mostTries = 20;
    // Team and stadium both start from the account's id, so their draws try the same seeds in the
    // same order, with one more plus sign after each club that is taken. After 20 further draws
    // the last club is kept, even if a friend has it.
    std::string seed = ioCareer.account.id;
    const InventedClub* club = &ioCareer.bots.GetFreeClub(seed);
    for (size_t i = 0; i < mostTries && std::ranges::count(taken, club->name) > 0; i++)
        club = &ioCareer.bots.GetFreeClub(seed += '+');
    return *club;
}

void Begin(TeamUserData& outTeam, Career& ioCareer) {
    ClubRecords::FillTeam(outTeam, DrawClub(ioCareer), *ioCareer.Get<SquadUserData>(), ioCareer.now,
                          ioCareer.rules);
    // Has to follow FillTeam: teamRoles is optional, and by now it must exist and have a place for
    // the captain.
    outTeam.teamRoles->at(Number(TeamRole::Captain)) =
        ioCareer.rules.Get<GameStartDesignData>().initalCaptain;
}

void Begin(SquadUserData& outSquad, Career& ioCareer) {
    const auto& start = ioCareer.rules.Get<GameStartDesignData>();
    std::vector<std::shared_ptr<FootballerUserData>> squad;
    // Ids and seeds belong together by their index; at() throws if there are fewer seeds than ids.
    for (size_t i = 0; i < start.initialSquadIDs.size(); i++)
        squad.push_back(ClubRecords::MakeFootballer(start.initialSquadIDs[i],
                                                    start.initialSquadVisualIDsSeeds.at(i), ioCareer.rules));
    auto eleven = ioCareer.rules.Get<DesignData>().startingElevenCount;
    // The star striker of the first match, far better than the others. He gets the last place of the starting
    // eleven.
    auto star = ClubRecords::MakeFootballer(FirstMatch::starFootballer, EngineRandom::Range(0, INT32_MAX),
                                            ioCareer.rules);
    star->visualID = FirstMatch::starLook;
    // With eleven starters he goes in at index 10, and whoever was there moves to the first place
    // behind them. The initial squad needs at least ten footballers for this.
    squad.insert(squad.begin() + eleven - 1, std::move(star));
    ClubRecords::FillSquad(outSquad, std::move(squad), ioCareer.rules);
}

void Begin(PlayerUserData& outPlayer, Career& ioCareer) {
    const auto& fans = ioCareer.rules.Get<FansDesignData>();
    outPlayer.Validate();
    // The upper bound is exclusive, hence the + 1: with limits of 100 and 200, 200 can come up
    // too.
    outPlayer.totalFans = EngineRandom::Range(fans.initialFansMin, fans.initialFansMax + 1);
    // Leaderboards rank by statistics and not by this record, so both have to get the same number.
    ioCareer.SetStatistic("Fans", outPlayer.totalFans);
}

void Begin(TeamCustomisationUserData& outLooks, Career& ioCareer) {
    const auto& start = ioCareer.rules.Get<GameStartDesignData>();
    const auto& stadium = ioCareer.rules.Get<StadiumDesignData>();
    outLooks.unlockedEmblemIDs = start.initialUnlockedEmblemIDs;
    outLooks.unlockedKitStyleIDs = start.initialUnlockedKitIDs;
    // These rewards are only unlocked. The first emblem and kit are drawn from the design's own
    // lists, which the additions don't touch. An id that doesn't begin with a number makes stoi
    // throw.
    for (const RewardItemData& reward : start.starterRewards) {
        if (reward.itemType == RewardItemType::Emblem)
            outLooks.unlockedEmblemIDs->push_back(std::stoi(reward.itemID));
        if (reward.itemType == RewardItemType::Kit)
            outLooks.unlockedKitStyleIDs->push_back(std::stoi(reward.itemID));
    }
    auto draw = [](const std::vector<int32_t>& ids) {
        return ids.at(static_cast<size_t>(EngineRandom::Range(0, static_cast<int32_t>(ids.size()))));
    };
    outLooks.selectedEmblemID = draw(start.initialUnlockedEmblemIDs);
    outLooks.selectedKitStyleID = draw(start.initialUnlockedKitIDs);
    // A different kit for away matches, in another colour if there is one.
    auto getColour = [&](int32_t id) {
        const auto* kit = ioCareer.rules.databases.teamKitDatabase->GetEntry(id);
        return GameUtility::ColorFromHEX(kit ? kit->primaryColour : "");
    };
    std::vector<int32_t> others = start.initialUnlockedKitIDs, different;
    std::erase(others, outLooks.selectedKitStyleID);
    std::ranges::copy_if(others, std::back_inserter(different), [&](int32_t id) {
        return !GameUtility::Approximatly(getColour(id), getColour(outLooks.selectedKitStyleID));
    });
    // If kits 1 and 2 are red and 3 is blue, choosing 1 leaves 2 and 3 as others and only 3 as
    // different. If all share a colour, any other kit will do. The design needs at least two kits,
    // since draw throws on an empty list.
    outLooks.selectedAwayKitStyleID = draw(different.empty() ? others : different);
    outLooks.unlockedChatPacks = start.initialUnlockedChatPacks;
    outLooks.selectedChatMessages = start.initialSelectedChatMessages;
    outLooks.selectedCosmeticsIDs.emplace();
    outLooks.unlockedCosmeticsIDs.emplace();
    outLooks.unlockedPitchIDs = stadium.initialStartingPitches;
    outLooks.unlockedLocationIDs = stadium.initialStartingLocations;
    outLooks.unlockedStadiumLevel = 1;
}

void Begin(FreeRewardUserData& outRewards, Career& ioCareer) {
    const auto& design = ioCareer.rules.Get<FreeRewardDesignData>();
    outRewards.matchPrizeTarget = design.matchPrizeTutorialTarget;
    outRewards.referralBonusData.resize(static_cast<size_t>(design.referralBonusMax));
}

void Begin(FootballerPackUserData& outPacks, Career& ioCareer) {
    for (const RewardItemData& reward : ioCareer.rules.Get<GameStartDesignData>().starterRewards)
        if (reward.itemType == RewardItemType::Pack)
            outPacks.packs.push_back({.key = reward.itemID, .amount = reward.amount});
}

void Begin(StadiumUserData& outStadium, Career& ioCareer) {
    ClubRecords::FillStadium(outStadium, DrawClub(ioCareer), EngineRandom::Range(0, INT32_MAX),
                             ioCareer.rules);
}

void Begin(SponsorUserData& outSponsors, Career& ioCareer) { Sponsors::DrawOptions(outSponsors, ioCareer); }

void Begin(FriendsUserData& outFriends, Career& ioCareer) {
    outFriends.leagues.resize(
        static_cast<size_t>(ioCareer.rules.Get<FriendsDesignData>().friendsLeagueSlotCount));
}

void Begin(LegendsUserData& outLegends, Career&) { outLegends.bundleUpsellFreeRewardsClaimed.emplace(); }

void Begin(CareerXPUserData& outXP, Career& ioCareer) {
    outXP.currentXPLevel = ioCareer.rules.Get<CareerXPDesignData>().initialCareerXPLevel;
    CareerRoad::AddExperience(outXP, 0, ioCareer.rules); // only sets how much the first step needs
}

void Begin(TutorialUserData& outTutorial, Career& ioCareer) {
    outTutorial.isFinished = false;
    outTutorial.tutorialVersion = ioCareer.rules.Get<GameStartDesignData>().tutorialVersion;
}

// The season's fixtures are made by a request of their own.
void Begin(LeagueUserData& outLeague, Career&) {
    // Without this still empty season, IsSound would reject the record.
    outLeague.careerLeagueData = std::make_shared<CareerLeagueData>();
}

// Pairs a record type with its Begin in a form that fits all types into one table. The type is
// given as a function, so it is only asked for when BeginRecord runs.
struct Beginning {
    const RecordType& (*type)();
    void (*begin)(PlayfabData& outRecord, Career& ioCareer);
};
// Makes the table entry for T. The cast is unchecked, and holds only because BeginRecord compares
// the types first.
template <class T>
constexpr Beginning begins{
    &T::Type, [](PlayfabData& outRecord, Career& ioCareer) { Begin(static_cast<T&>(outRecord), ioCareer); }};

// All other records keep the defaults of their class.
constexpr Beginning beginnings[] = {
    begins<TeamUserData>,       begins<SquadUserData>,          begins<PlayerUserData>,
    begins<StadiumUserData>,    begins<FootballerPackUserData>, begins<TeamCustomisationUserData>,
    begins<FreeRewardUserData>, begins<SponsorUserData>,        begins<FriendsUserData>,
    begins<LegendsUserData>,    begins<CareerXPUserData>,       begins<TutorialUserData>,
    begins<LeagueUserData>,
};

}

// Types are compared by address, so a Type() has to return the same object on every call. A record
// without an entry in the table is left as it is, and a new Begin overload does nothing until it
// is listed there.
void BeginRecord(const RecordType& inType, PlayfabData& outRecord, Career& ioCareer) {
    for (const Beginning& beginning : beginnings)
        if (&beginning.type() == &inType) beginning.begin(outRecord, ioCareer);
}

bool IsSound(const RecordType& inType, const PlayfabData& inRecord) {
    if (&inType == &TeamUserData::Type())
        return static_cast<const TeamUserData&>(inRecord).teamRoles.has_value();
    if (&inType == &StadiumUserData::Type())
        return static_cast<const StadiumUserData&>(inRecord).pitchData != nullptr;
    if (&inType == &LeagueUserData::Type()) {
        auto& competitions = static_cast<const LeagueUserData&>(inRecord);
        // A career without a cup is fine, but a cup needs its knockout.
        return competitions.careerLeagueData &&
               (!competitions.careerCupData || competitions.careerCupData->knockoutData);
    }
    if (&inType != &SquadUserData::Type()) return true;
    auto& squad = static_cast<const SquadUserData&>(inRecord);
    std::set<int32_t> slots;
    for (const auto& starter : squad.startingEleven)
        slots.insert(starter->fPosID);
    // Eleven different slots with 0 as the lowest and 10 as the highest can only be 0 to 10, each
    // once. Two starters in slot 4 would leave ten slots and fail. The sizes come first, since the
    // first element of an empty set can't be read.
    return squad.startingEleven.size() == 11 && slots.size() == 11 && *slots.begin() == 0 &&
           *slots.rbegin() == 10 && !squad.HasDuplicates();
}

std::map<std::string, int32_t> GetFirstBalances(const Rules& inRules) {
    const auto& design = inRules.Get<DesignData>();
    std::map<std::string, int32_t> balances = {
        {"MN", static_cast<int32_t>(design.startingMoney)},
        {"IN", static_cast<int32_t>(design.startingInfluence)},
        {"SS", static_cast<int32_t>(design.startingSuperstarTokens)},
        {"MT", design.startingMatchTickets},
        {"SB", inRules.Get<StadiumDesignData>().initialStadiumBricksAmount},
        {"FN", 0},
        {"ST", 0},
        {"LP", 0}};
    for (const RewardItemData& reward : inRules.Get<GameStartDesignData>().starterRewards) {
        if (reward.itemType == RewardItemType::SC) balances["MN"] += reward.amount;
        if (reward.itemType == RewardItemType::HC) balances["IN"] += reward.amount;
        // The reward type ST goes to the balance SS, where the superstar tokens are. The currency
        // code ST is a separate balance and stays at 0 here.
        if (reward.itemType == RewardItemType::ST) balances["SS"] += reward.amount;
    }
    return balances;
}

/*
 * Makes up the clubs that aren't run by users. The constructor gives each bot's ID a club, an
 * overall and a league; squad, tactics and stadium are built when asked for, from random numbers
 * seeded with the ID, so the same ID brings the same club each time without being stored. The
 * order of the IDs and of the random draws is therefore part of what a bot is. DrawLeague and
 * DrawCup choose opponents from this table with EngineRandom instead, so their results vary.
 */
#include "server/Bots.h"

#include "backend/SaveData.h"
#include "backend/contract/AccountFunctions.h"
#include "club/CountryTag.h"
#include "club/FootballerDatabase.h"
#include "club/FootballerVisualsDatabase.h"
#include "club/SquadUserData.h"
#include "club/TeamCustomisationUserData.h"
#include "club/TeamUserData.h"
#include "competitions/LeagueUserData.h"
#include "data/BotDesignData.h"
#include "data/FirstMatch.h"
#include "data/FootballersDesignData.h"
#include "data/GameStartDesignData.h"
#include "economy/StoreUserData.h"
#include "match/session/TacticsDatabases.h"
#include "platform/base/EngineRandom.h"
#include "platform/base/RecordJson.h"
#include "platform/base/Text.h"
#include "stadium/management/StadiumDatabase.h"
#include "stadium/management/StadiumUserData.h"

#include <set>

using namespace PlayFabInterfaces;

namespace {

// Bots take their names, kits and managers from the first `clubCount` rows of Clubs.json, in steps of
// `clubStep` that mix the countries. Changing either number would turn every bot into another club.
constexpr size_t clubCount = 395;
// Shares no factor with clubCount, so the numbers 0 to 394 reach each row exactly once: 0, 163,
// 326, then 489 - 395 = 94.
constexpr size_t clubStep = 163;

constexpr size_t startingElevenCount = 11;
// Part of the team's overall that the bench aims at: 64.4 for a team of 70.
constexpr float benchQuality = 0.92f;
constexpr GeneralPosition bench[] = {GeneralPosition::GoalKeeper, GeneralPosition::Defender,
                                     GeneralPosition::Defender,   GeneralPosition::Midfield,
                                     GeneralPosition::Midfield,   GeneralPosition::Attack,
                                     GeneralPosition::Attack};
constexpr int32_t superstarMatches = 15;
constexpr float firstMatchOverall = 62;

// Picks footballers whose mean overall comes close to the wanted one, and prefers those from the club's
// country.
class SquadPicker {
public:
    SquadPicker(const Rules& inRules, Nationality::Country inCountry, SeededRandom& ioRandom)
        : mRules(inRules), mCountry(inCountry), mRandom(ioRandom) {
        // Collects footballers with at least one available look from the club's country. Looks
        // refer to their footballer by dataID.
        for (const auto& look : inRules.databases.footballerVisualsDatabase->data)
            if (look.visualsAvailable && look.country == inCountry) mCountrymen.insert(look.dataID);
    }

    // Takes one footballer who fits and isn't in the squad yet: ranks the candidates by distance
    // from the wanted overall and draws one of the best six. At least one candidate has to be
    // left.
    template <class Fits> void Add(float inOverall, Fits inFits) {
        std::vector<std::pair<float, int32_t>> candidates;
        // Brings the stored stat to the scale in which inOverall is given.
        auto scale = static_cast<float>(mRules.Get<FootballersDesignData>().statUIScale);
        for (const FootballerDatabaseEntry& entry : mRules.databases.footballerDatabase->data) {
            if (!inFits(entry) || mTaken.contains(entry.id)) continue;
            float overall = entry.stats.GetStat01(FootballerStats::Stat::Overall) * scale;
            float distance = std::abs(overall - inOverall);
            // A countryman who is 12 points off gets -3 and so comes before a foreigner who
            // matches exactly.
            if (mCountrymen.contains(entry.id)) distance -= countrymanBonus;
            candidates.emplace_back(distance, entry.id);
        }
        constexpr size_t choice = 6;
        size_t count = std::min(choice, candidates.size());
        // Pairs compare by distance and then by ID, so equal distances have a fixed order and the
        // same seed picks the same footballer.
        std::partial_sort(candidates.begin(), candidates.begin() + static_cast<ptrdiff_t>(count),
                          candidates.end());
        auto picked = static_cast<size_t>(mRandom.Next(static_cast<int32_t>(count)));
        int32_t id = candidates.at(picked).second;
        mTaken.insert(id);
        auto footballer = MakeFootballer(id);
        if (IsSuperstar(footballer->rarity)) footballer->rContract = superstarMatches;
        squad.push_back(std::move(footballer));
    }

    std::vector<std::shared_ptr<FootballerUserData>> squad;

private:
    // One footballer can have looks from several countries.
    std::shared_ptr<FootballerUserData> MakeFootballer(int32_t inID) {
        const FootballerVisualsDatabase& looks = *mRules.databases.footballerVisualsDatabase;
        // The look depends on the seed, so a countryman is made up to 20 times until he gets one
        // from the club's country; the last try is taken as it is. Others get a single try.
        for (int tries = mCountrymen.contains(inID) ? 20 : 1;; tries--) {
            auto footballer = ClubRecords::MakeFootballer(inID, mRandom.Next(INT32_MAX), mRules);
            if (tries == 1 || looks.GetFootballerData(footballer->visualID).country == mCountry)
                return footballer;
        }
    }

    // In points of the overall
    static constexpr float countrymanBonus = 15;

    const Rules& mRules;
    Nationality::Country mCountry;
    SeededRandom& mRandom;
    // IDs already in the squad, so that no footballer is in it twice.
    std::set<int32_t> mTaken;
    std::set<int32_t> mCountrymen;
};

SquadUserData MakeSquad(const Formation& inFormation, float inOverall, Nationality::Country inCountry,
                        const Rules& inRules, SeededRandom& ioRandom) {
    SquadPicker picker(inRules, inCountry, ioRandom);
    // The sum of overalls still to be reached. For a team of 70 it starts at 770; if the first
    // pick has 74, 696 is left and the next slot aims at 69.6. Later picks thus make up for
    // earlier misses. The formation may have no more than 11 slots, or the division below would
    // run out of places.
    float missing = inOverall * startingElevenCount;
    for (const Formation::FootballerData& slot : inFormation.positionData) {
        picker.Add(missing / static_cast<float>(startingElevenCount - picker.squad.size()),
                   [&](const auto& entry) { return entry.Prefers(slot.slotPosition); });
        missing -= ClubRecords::GetOverall(*picker.squad.back(), inRules);
    }
    for (GeneralPosition line : bench)
        picker.Add(inOverall * benchQuality, [&](const auto& entry) {
            // Only the first preferred position counts here, whereas a slot of the formation asks
            // Prefers.
            return GetGeneralPosition(entry.preferedPosition.at(0)) == line;
        });
    SquadUserData squad;
    ClubRecords::FillSquad(squad, std::move(picker.squad), inRules);
    return squad;
}

// Nobody should be seen in both clubs: a footballer who is in the other squad too gets another face and name,
// if the database has one for him. He plays as before.
void KeepApart(const SquadUserData& inOther, const Rules& inRules, SquadUserData& ioSquad) {
    const auto& looks = inRules.databases.footballerVisualsDatabase->data;
    for (const auto* list : {&ioSquad.startingEleven, &ioSquad.subFootballers, &ioSquad.reserveFootballers})
        for (const auto& footballer : *list) {
            auto twin = inOther.GetFootballer(footballer->id);
            // Only the same footballer with the same look needs a change; two different looks
            // already tell them apart.
            if (!twin || twin->visualID != footballer->visualID) continue;
            // Takes the first suitable look in the database's order without a random draw, so the
            // result is the same each time.
            auto free = std::ranges::find_if(looks, [&](const auto& look) {
                return look.visualsAvailable && look.dataID == twin->id && look.id != twin->visualID;
            });
            if (free != looks.end()) footballer->visualID = free->id;
        }
}

}

Bots::Bots(const Rules& inRules) : mRules(inRules) {
    // The order of the Add calls decides which club a bot gets. An ID inserted before others, or a
    // league moved, gives those after it other names and kits.
    const auto& design = inRules.Get<BotDesignData>();
    // The bots of a league are spread evenly from its weakest to its strongest clubs.
    for (const LeaguesDatabase::LeagueDatabaseEntry& league : inRules.databases.leaguesDatabase->data) {
        std::vector<const std::string*> ids;
        // botIds and botLeagueIds run in parallel: the same index is the same bot.
        for (size_t bot = 0; bot < design.botIds.size(); bot++)
            if (design.botLeagueIds.at(bot) == league.ID) ids.push_back(&design.botIds[bot]);
        // With limits of 60 and 70, five bots get 60, 62.5, 65, 67.5 and 70.
        auto low = static_cast<float>(league.matchMakingData.lowOVR);
        auto range = static_cast<float>(league.matchMakingData.highOVR) - low;
        for (size_t i = 0; i < ids.size(); i++)
            Add(*ids[i], low + range * static_cast<float>(i) / static_cast<float>(ids.size() - 1), league.ID);
    }
    for (size_t i = 0; i < design.teamOVRPlayfabID.size(); i++)
        Add(design.teamOVRPlayfabID[i], static_cast<float>(design.teamOVRValue.at(i)));
    // The cup's data holds the sum over the eleven, so 770 stands for an overall of 70.
    for (const auto& bot : design.superLeagueCupBotData)
        Add(bot.playfabId, static_cast<float>(bot.teamOVR) / startingElevenCount);
    // The two clubs of the first match borrow the names of clubs that a user meets years later, if at all.
    mBots[FirstMatch::homeID] = {Get(mIDs.back()).club, firstMatchOverall, none};
    // Both are in mBots but not in mIDs, so they use up no row of the clubs and Draw can't pick
    // them. This has to follow the last Add and needs at least two IDs.
    mBots[FirstMatch::awayID] = {Get(mIDs[mIDs.size() - 2]).club, firstMatchOverall, none};
}

void Bots::Add(const std::string& inID, float inOverall, int32_t inLeagueID) {
    // The first entry wins: a league's bot that is listed again further down keeps its league and
    // overall.
    if (Has(inID)) return;
    // The number of bots so far is the new one's number, so the ID may be appended only
    // afterwards.
    mBots[inID] = {&GetClub(mIDs.size()), inOverall, inLeagueID};
    mIDs.push_back(inID);
}

const InventedClub& Bots::GetClub(size_t inNumber) const {
    return mRules.clubs.at(inNumber * clubStep % clubCount);
}

const InventedClub& Bots::GetFreeClub(std::string_view inUserID) const {
    // Numbers from mIDs.size() up to 394 belong to no bot. With 300 bots 95 are free; a hash that
    // leaves 10 gives number 310, which is row 365. The same user always gets the same club, but
    // two users can share one. There must be fewer bots than clubs.
    size_t free = clubCount - mIDs.size();
    return GetClub(mIDs.size() + static_cast<uint32_t>(Text::Hash(inUserID)) % free);
}

const InventedClub& Bots::GetClub(std::string_view inID) const { return *Get(inID).club; }

float Bots::GetOverall(std::string_view inID) const { return Get(inID).overall; }

PlayerProfileModel Bots::GetProfile(std::string_view inID, DateTime inNow) const {
    const InventedClub& club = GetClub(inID);
    // The emblem and kit travel as JSON in the field for the avatar's address.
    URLBadgeData badge{.emblemID = club.emblem, .kitID = club.kit};
    return {.playfabID = std::string(inID),
            .displayName = club.name,
            .avatarUrl = ToJsonText(badge, JsonForm::Plain),
            .created = DateTime(2024, 1, 1),
            // Not today: the game offers matches against users who were online lately.
            .lastLogin = inNow.Date() - TimeSpan::Days(1),
            .tags = {"Language_English", GetCountryTag(club.country)}};
}

SaveData Bots::GetSaveData(std::string_view inID, const SquadUserData* inReader) const {
    SaveData club = MakeSaveData(inID);
    // Changes only the copy just made; the reader's own squad and later calls for this bot are
    // unaffected.
    if (inReader) KeepApart(*inReader, mRules, *club.squadUserData);
    return club;
}

SaveData Bots::MakeSaveData(std::string_view inID) const {
    // The clubs of the first match follow recipes with fixed seeds of their own, so they are
    // handled before the general way.
    if (inID == FirstMatch::homeID) return GetFirstClub();
    if (inID == FirstMatch::awayID) return GetFirstRival(FirstMatch::rivalSeed);
    const Bot& bot = Get(inID);
    // One generator serves the formation, the squad, the playstyle and the stadium, in this order.
    // A draw added, removed or moved changes whatever is drawn after it, for the bots already
    // known to users too.
    SeededRandom random(Text::Hash(inID));
    const auto& formations = mRules.databases.formationsDatabase->formations;
    const Formation& formation =
        formations.at(static_cast<size_t>(random.Next(static_cast<int32_t>(formations.size()))));
    auto squad =
        std::make_shared<SquadUserData>(MakeSquad(formation, bot.overall, bot.club->country, mRules, random));
    SaveData club = MakeClub(*bot.club, formation, std::move(squad), random);
    BuildStands(inID, *club.stadiumUserData);
    return club;
}

// Stands have a random draw of their own, so that a bot's seats can be counted without making up its squad.
void Bots::BuildStands(std::string_view inID, StadiumUserData& outStadium) const {
    // The added word gives another seed than the one in MakeSaveData, so the two sequences are
    // independent.
    SeededRandom random(Text::Hash(std::string(inID) + " stands"));
    outStadium.RandomizeStands(GetRank01(GetOverall(inID)), *mRules.databases.stadiumDatabase, random);
}

int32_t Bots::GetStadiumCapacity(std::string_view inID) const {
    // A reference into the bot's entry, where the count is kept after the first call. 0 means not
    // counted yet.
    int32_t& seats = Get(inID).seats;
    if (seats > 0) return seats;
    StadiumUserData stadium;
    BuildStands(inID, stadium);
    return seats = stadium.GetStadiumCapacity(*mRules.databases.stadiumDatabase, DateTime());
}

// Places an overall between the low end of the first league and the high end of the last: from 50
// to 90, 70 gives 0.5 and 95 is held at 1. Relies on the leagues being listed from weakest to
// strongest.
float Bots::GetRank01(float inOverall) const {
    const auto& leagues = mRules.databases.leaguesDatabase->data;
    auto lowest = static_cast<float>(leagues.front().matchMakingData.lowOVR);
    auto highest = static_cast<float>(leagues.back().matchMakingData.highOVR);
    return std::clamp((inOverall - lowest) / (highest - lowest), 0.0f, 1.0f);
}

SaveData Bots::MakeClub(const InventedClub& inClub, const Formation& inFormation,
                        std::shared_ptr<SquadUserData> inSquad, SeededRandom& ioRandom) const {
    SaveData club;
    // Moved in first because FillTeam reads the squad from the club; inSquad is empty from here
    // on.
    club.squadUserData = std::move(inSquad);
    auto& team = club.teamUserData = std::make_shared<TeamUserData>();
    ClubRecords::FillTeam(*team, inClub, *club.squadUserData, DateTime(2024, 1, 1), mRules);
    team->formationID = inFormation.id;
    const auto& playstyles = mRules.databases.playstylesDatabase->playstyles;
    team->playstyleID =
        playstyles.at(static_cast<size_t>(ioRandom.Next(static_cast<int32_t>(playstyles.size())))).id;

    auto& looks = club.teamCustomisationUserData = std::make_shared<TeamCustomisationUserData>();
    looks->selectedEmblemID = inClub.emblem;
    looks->selectedKitStyleID = inClub.kit;
    looks->selectedAwayKitStyleID = inClub.awayKit;

    club.stadiumUserData = std::make_shared<StadiumUserData>();
    // Draws from ioRandom after the playstyle; swapping the two would change both.
    ClubRecords::FillStadium(*club.stadiumUserData, inClub, ioRandom.Next(INT32_MAX), mRules);
    // Store and league hold only their defaults, but they have to exist: GetRecords leaves out a
    // record that is null.
    club.storeUserData = std::make_shared<StoreUserData>();
    club.leagueUserData = std::make_shared<LeagueUserData>();
    return club;
}

// The squad that every career begins with, except that its star is still on the bench.
SaveData Bots::GetFirstClub() const {
    const auto& start = mRules.Get<GameStartDesignData>();
    std::vector<std::shared_ptr<FootballerUserData>> footballers;
    // The IDs and the seeds of the looks run in parallel, and fixed seeds give these footballers
    // the same looks each time.
    for (size_t i = 0; i < start.initialSquadIDs.size(); i++)
        footballers.push_back(ClubRecords::MakeFootballer(start.initialSquadIDs[i],
                                                          start.initialSquadVisualIDsSeeds.at(i), mRules));
    // The star replaces the last footballer of the list, so the squad keeps its size.
    footballers.back() = ClubRecords::MakeFootballer(FirstMatch::starFootballer, FirstMatch::seed, mRules);
    auto squad = std::make_shared<SquadUserData>();
    ClubRecords::FillSquad(*squad, std::move(footballers), mRules);
    SeededRandom random(FirstMatch::seed);
    SaveData club = MakeClub(*Get(FirstMatch::homeID).club,
                             mRules.databases.formationsDatabase->formations.at(0), std::move(squad), random);
    // Has to come after MakeClub, which creates the team's data.
    club.teamUserData->teamRoles->at(Number(TeamRole::Captain)) = start.initalCaptain;
    return club;
}

// Built like another bot, but always with the first formation, with the caller's seed in place of
// the ID's hash, and without BuildStands.
SaveData Bots::GetFirstRival(int32_t inSeed) const {
    const Bot& bot = Get(FirstMatch::awayID);
    SeededRandom random(inSeed);
    const Formation& formation = mRules.databases.formationsDatabase->formations.at(0);
    auto squad =
        std::make_shared<SquadUserData>(MakeSquad(formation, bot.overall, bot.club->country, mRules, random));
    return MakeClub(*bot.club, formation, std::move(squad), random);
}

std::map<std::string, std::string> Bots::GetRecords(const SaveData& inClub) {
    std::map<std::string, std::string> texts;
    // Walks the fields of SaveData by their type information and stores each record under its
    // type's name, so a record added to SaveData is included without a change here.
    for (const Field& field : SaveData::Type().fields) {
        const RecordType& type = field.type->element->record();
        if (const void* record = field.type->get(field.In(&inClub)))
            texts[std::string(type.name)] = ToJsonText({type, record}, JsonForm::Stored);
    }
    return texts;
}

// Fills the league's weak, strong and normal places. Clubs that stay take theirs first, Draw fills
// the rest, and clubs that have just left are kept out as long as enough others remain. The result
// lists the staying clubs before the new ones.
std::vector<std::string> Bots::DrawLeague(const LeaguesDatabase::LeagueDatabaseEntry& inLeague,
                                          const std::vector<std::string>& inDeparted,
                                          const std::vector<std::string>& inStaying) const {
    const LeaguesDatabase::MatchMakingData& wanted = inLeague.matchMakingData;
    struct Places {
        int32_t count, overall;
    } places[] = {{wanted.lowTeamCount, wanted.lowOVR},
                  {wanted.highTeamCount, wanted.highOVR},
                  {wanted.normalTeamCount, wanted.normalOVR}};
    auto isOwn = [&](const Bot& bot) { return bot.leagueID == inLeague.ID; };
    bool hasOwn = std::ranges::any_of(mBots, [&](auto& row) { return isOwn(row.second); });
    // A league with bots of its own uses only those; another one may take any bot that belongs to
    // a league.
    auto fits = [&](const Bot& bot) { return hasOwn ? isOwn(bot) : bot.leagueID != none; };

    auto count = std::ranges::count_if(mBots, [&](auto& row) { return fits(row.second); });
    auto needed = wanted.lowTeamCount + wanted.highTeamCount + wanted.normalTeamCount;
    // With 20 fitting clubs and 18 places, at most 2 departed clubs are barred; barring more would
    // leave too few to draw from.
    auto departed = std::clamp<std::ptrdiff_t>(count - needed, 0, std::ssize(inDeparted));
    // Clubs in this list aren't drawn. The departed ones are only in it for that, and taken out at the end.
    std::vector<std::string> drawn(inDeparted.begin(), inDeparted.begin() + departed);
    for (const std::string& id : inStaying) {
        auto getDistance = [&](const Places& each) {
            // False sorts before true, so groups with a free place come first and the nearest
            // overall decides among them.
            return std::pair(each.count == 0, std::abs(GetOverall(id) - static_cast<float>(each.overall)));
        };
        std::ranges::min_element(places, {}, getDistance)->count--;
        drawn.push_back(id);
    }
    for (const Places& each : places)
        Draw(each.count, each.overall, fits, drawn);
    // The barred clubs were put in first, so they are exactly the first `departed` entries.
    drawn.erase(drawn.begin(), drawn.begin() + departed);
    return drawn;
}

std::vector<std::string> Bots::DrawCup(size_t inCount, float inOverall) const {
    std::vector<std::string> drawn;
    Draw(
        static_cast<int32_t>(inCount), static_cast<int32_t>(inOverall),
        [](const Bot& bot) { return bot.leagueID != none; }, drawn);
    return drawn;
}

// Draws from slightly more clubs than needed, so that not every season brings the same ones.
template <class Fits>
void Bots::Draw(int32_t inCount, int32_t inOverall, Fits inFits, std::vector<std::string>& ioDrawn) const {
    constexpr size_t spare = 3;
    std::vector<std::string> candidates;
    // Clubs in ioDrawn are skipped, which keeps the groups of a league from sharing a club.
    for (const std::string& id : mIDs)
        if (inFits(Get(id)) && std::ranges::find(ioDrawn, id) == ioDrawn.end()) candidates.push_back(id);
    std::ranges::stable_sort(candidates, {}, [&](const std::string& id) {
        return std::abs(GetOverall(id) - static_cast<float>(inOverall));
    });
    // For 4 places the 7 clubs nearest to the wanted overall stay in the draw.
    candidates.resize(std::min(candidates.size(), static_cast<size_t>(inCount) + spare));
    for (int32_t i = 0; i < inCount; i++) {
        auto picked = candidates.begin() + EngineRandom::Range(0, static_cast<int32_t>(candidates.size()));
        ioDrawn.push_back(*picked);
        // Removed once picked, so no club comes twice. At least inCount candidates are needed, or
        // the list runs empty before the loop ends.
        candidates.erase(picked);
    }
}

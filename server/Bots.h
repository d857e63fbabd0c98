#pragma once
// The clubs that no person manages. Everything about a bot follows from its account id, so it is the same for
// everybody and needn't be stored.

#include "competitions/LeaguesDatabase.h"
#include "platform/kits/backend/BackendTypes.h"
#include "server/Rules.h"

#include <unordered_map>

class SeededRandom;
struct Formation;
struct SaveData;
struct SquadUserData;
struct StadiumUserData;

class Bots {
public:
    explicit Bots(const Rules& inRules);

    bool Has(std::string_view inID) const { return mBots.contains(std::string(inID)); }
    // The functions below accept only ids of bots.
    const InventedClub& GetClub(std::string_view inID) const;
    float GetOverall(std::string_view inID) const; // mean of the starting eleven
    float GetRank01(float inOverall) const;        // 0 for the weakest league clubs, 1 for the strongest
    int32_t GetStadiumCapacity(std::string_view inID) const;
    PlayerProfileModel GetProfile(std::string_view inID, DateTime inNow) const;
    // The bot's whole club. Footballers who are in the reader's squad too get another face and name in it.
    SaveData GetSaveData(std::string_view inID, const SquadUserData* inReader = nullptr) const;
    // The club's records in the form in which the game reads other clubs: JSON by class name.
    static std::map<std::string, std::string> GetRecords(const SaveData& inClub);

    // The opponent in the match that every career begins with. The seed is FirstMatch::rivalSeed, except in
    // the tool that looks for a better opponent.
    SaveData GetFirstRival(int32_t inSeed) const;

    // A club that no bot uses, for a user to begin with. The same user always gets the same one.
    const InventedClub& GetFreeClub(std::string_view inUserID) const;

    // Opponents for a new season of a career league, with the mix of weak and strong clubs that the league
    // asks for. All staying clubs are among them. Departed ones are left out, beginning with the first in the
    // list, as long as enough others remain.
    std::vector<std::string> DrawLeague(const LeaguesDatabase::LeagueDatabaseEntry& inLeague,
                                        const std::vector<std::string>& inDeparted = {},
                                        const std::vector<std::string>& inStaying = {}) const;
    // For a career cup: clubs of any league whose overall is close to this one.
    std::vector<std::string> DrawCup(size_t inCount, float inOverall) const;

    const std::vector<std::string>& GetAllIDs() const { return mIDs; }

private:
    struct Bot {
        const InventedClub* club;
        float overall;
        int32_t leagueID;          // `none` if it never plays in a career
        mutable int32_t seats = 0; // counted when first asked for
    };
    static constexpr int32_t none = -1;

    SaveData MakeSaveData(std::string_view inID) const;
    SaveData MakeClub(const InventedClub& inClub, const Formation& inFormation,
                      std::shared_ptr<SquadUserData> inSquad, SeededRandom& ioRandom) const;
    SaveData GetFirstClub() const;
    void BuildStands(std::string_view inID, StadiumUserData& outStadium) const;
    void Add(const std::string& inID, float inOverall, int32_t inLeagueID = none);
    template <class Fits>
    void Draw(int32_t inCount, int32_t inOverall, Fits inFits, std::vector<std::string>& ioDrawn) const;
    const InventedClub& GetClub(size_t inNumber) const;
    const Bot& Get(std::string_view inID) const { return mBots.at(std::string(inID)); }

    const Rules& mRules;
    std::unordered_map<std::string, Bot> mBots;
    std::vector<std::string> mIDs; // in the order of the title data
};

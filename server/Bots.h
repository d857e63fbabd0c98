#pragma once
// The clubs that no person manages. Each follows from its account id alone, so that it is the same for
// everybody, and nothing of it has to be stored.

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
    // The rest is for bots only.
    const InventedClub& GetClub(std::string_view inID) const;
    float GetOverall(std::string_view inID) const; // the mean of the eleven
    float GetRank01(float inOverall) const;        // among the clubs of all leagues
    int32_t GetStadiumCapacity(std::string_view inID) const;
    PlayerProfileModel GetProfile(std::string_view inID, DateTime inNow) const;
    // As the owner of a squad sees it, none of whose men plays there too.
    SaveData GetSaveData(std::string_view inID, const SquadUserData* inReader = nullptr) const;
    // The same as the game reads any other club: JSON by class name.
    static std::map<std::string, std::string> GetRecords(const SaveData& inClub);

    // The rival in the match with which a career begins; the seed is FirstMatch::rivalSeed but where another
    // one is looked for.
    SaveData GetFirstRival(int32_t inSeed) const;

    // One that no bot has, for a user to begin with. The same each time.
    const InventedClub& GetFreeClub(std::string_view inUserID) const;

    // Opponents for a new season of a career league, weak and strong ones as the league wants them: those
    // that stay in it and, as far as there are enough, none of the departed, the first of them before all.
    std::vector<std::string> DrawLeague(const LeaguesDatabase::LeagueDatabaseEntry& inLeague,
                                        const std::vector<std::string>& inDeparted = {},
                                        const std::vector<std::string>& inStaying = {}) const;
    // For a career cup: clubs of all leagues, as near to this overall as so many can be.
    std::vector<std::string> DrawCup(size_t inCount, float inOverall) const;

    const std::vector<std::string>& GetAllIDs() const { return mIDs; }

private:
    struct Bot {
        const InventedClub* club;
        float overall;
        int32_t leagueID;          // none for those that never play in a career
        mutable int32_t seats = 0; // once somebody has asked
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

#pragma once
// A career that plays itself, day by day, through the calls that the game makes. The user plays two league
// matches a day and everything else on most days. Every evening the competitions and the books are checked.

#include "competitions/LeagueUserData.h"
#include "tools/seasons/PlayedCups.h"

class PlayedCareer {
public:
    PlayedCareer(const std::string& inFile, int inSeed);

    struct Season {
        int32_t leagueID = 0;
        int32_t days = 0;
        std::string champion;
        int32_t position = 0; // from 0
        int32_t points = 0;
        LeaguesDatabase::PointZone result = LeaguesDatabase::PointZone::None;
        bool hasPromoted = false;
    };
    Season PlaySeason();
    // Comes back after this many days, as one of the best of this month. Returns how many seconds the user
    // waits for what was missed.
    double StayAway(int32_t inDays);

    // Plays a month in the star leagues, which begin again on the first. The club is given a squad for it.
    struct StarMonth {
        std::vector<Season> seasons;
        int32_t highestLeagueID = 0, nextLeagueID = 0;
    };
    StarMonth PlayStarMonth();

    const User& GetUser() const { return mUser; }
    const std::vector<CompetitionsDatabase::Classification>& GetCareerCups() const { return mCareerCups; }
    const std::vector<PlayedCups::Result>& GetCups() const { return mCups.GetResults(); }

private:
    const CareerLeagueData& GetSeason() const { return *mCompetitions->careerLeagueData; }
    void Take(std::shared_ptr<LeagueUserData> inCompetitions);
    void Refresh();

    void PlayDay(int32_t inDay);
    std::vector<Fixture> GetLeagueMatches();
    void AddCupMatch(std::vector<Fixture>& ioMatches);
    void PlayPlayOffs();
    void FinishCup();
    void JoinStars();
    void Check();
    Store OpenStore() const;

    User mUser;
    PlayedCups mCups;
    std::shared_ptr<LeagueUserData> mCompetitions;
    std::vector<CompetitionsDatabase::Classification> mCareerCups; // how far the user has come in each
    std::string mFile;
};

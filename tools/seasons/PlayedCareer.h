#pragma once
// A career that plays itself, day by day, through the calls that the game makes. Its owner plays two league
// matches a day and the cup on most days. Every evening the competitions and the books are checked.

#include "backend/AzureFunction.h"
#include "backend/RequestBase.h"
#include "competitions/LeagueUserData.h"
#include "net/MatchType.h"
#include "platform/base/RecordJson.h"
#include "server/EmbeddedBackend.h"

struct SquadUserData;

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
    void StayAway(int32_t inDays); // and come back

    // How far the user has come in each cup.
    const std::vector<CompetitionsDatabase::Classification>& GetCups() const { return mCups; }

    // What came in, by what it was for, and what is there.
    const std::map<std::string, int32_t>& GetIncome() const { return mIncome; }
    int32_t GetFirstBalance() const { return mFirstMoney; }
    int32_t GetBalance() const { return mMoney; }

private:
    template <class Result, class Operation, class... Request>
    Result Ask(Operation inOperation, const Request&... inRequest);
    template <class Answer, class Request = RequestBase>
    Answer Call(AzureFunction inFunction, const Request& inRequest = {});

    const CareerLeagueData& GetSeason() const { return *mCompetitions->careerLeagueData; }
    void Take(std::shared_ptr<LeagueUserData> inCompetitions);
    void Book(const std::string& inWhat, int32_t inMoney);

    void PlayDay(int32_t inDay);
    void PlayPlayOffs();
    bool IsBuffed(MatchType inType, int32_t inRound) const;
    void PlayMatches(std::vector<std::pair<MatchType, MatchData>> inMatches);
    void Report(MatchType inType, const MatchData& inFixture, std::array<int, 2> inGoals);
    const MatchData* GetPlayed(MatchType inType) const; // the user's last one of this kind
    void FinishCup();
    void Refresh();
    void Check();
    std::string GetName(const std::string& inClubID);

    Rules mRules;
    Bots mBots;
    EmbeddedBackend mBackend;
    std::string mUser;
    std::shared_ptr<SquadUserData> mSquad;
    std::shared_ptr<LeagueUserData> mCompetitions;
    std::vector<CompetitionsDatabase::Classification> mCups;
    std::map<std::string, int32_t> mIncome;
    int32_t mFirstMoney = 0, mMoney = 0;
    int mNextMatch; // its seed
};

#pragma once
// What a user plays besides the career: cups, tournaments among friends, and events.

#include "competitions/FriendsUserData.h"
#include "competitions/LeagueUserData.h"
#include "tools/seasons/User.h"

struct EventUserData;

class PlayedCups {
public:
    explicit PlayedCups(User& ioUser);

    // Collects the rewards that are due, enters every open cup, and returns the matches of this day.
    std::vector<Fixture> StartDay();
    // Checks that every reported result is there, and that everything adds up.
    void EndDay();

    // A competition that is over, or that the user has left.
    struct Result {
        std::string name;
        std::string place; // how far the user has come
        std::string champion;
    };
    const std::vector<Result>& GetResults() const { return mResults; }

private:
    using Competition = CompetitionsDatabase::Competition;

    // An edition of a cup. It goes on when the user is out, and the next one can be entered only after its
    // end.
    struct Edition {
        Competition competition = Competition::Cup;
        std::shared_ptr<MixedCompetitionDataBase> part;
        bool isTold = false;
    };
    struct Tournament {
        std::string id, name;
        std::shared_ptr<FriendsLeagueSharedData> data;
    };

    bool Buy(const std::string& inItemID);
    void Read();
    template <class T> void Read(Competition inCompetition, std::shared_ptr<T> inPart);
    template <class T> std::shared_ptr<T> ReadShared(const std::string& inGroupID);
    void TakeMissedResults();
    void Claim(Edition& ioEdition);
    void Enter(Competition inCompetition);
    void TellChampions();
    void AddCupMatches(std::vector<Fixture>& ioMatches);

    void FoundTournaments();
    void AddFriendsMatches(std::vector<Fixture>& ioMatches);

    void AddEventMatches(std::vector<Fixture>& ioMatches);
    void ReportEventMatch(const std::string& inRunID, std::shared_ptr<MatchHistoryEntry> inMatch);
    void ClaimEvent(const EventUserData& inRun);

    void ReportSharedMatch(MatchType inType, const std::string& inGroupID, const MatchHistoryEntry& inMatch);

    User& mUser;
    std::map<Competition, Edition> mEditions;
    std::vector<Tournament> mTournaments;
    std::vector<Result> mResults;
};

#pragma once
// A simulated user, who calls the backend, plays matches and keeps track of the balances. Whatever was
// promised has to be in them afterwards, and nothing else.

#include "backend/AzureFunctionName.h"
#include "backend/RequestBase.h"
#include "competitions/CompetitionsDatabase.h"
#include "economy/RewardItemData.h"
#include "match/session/MatchHistoryEntry.h"
#include "net/MatchType.h"
#include "platform/base/MainThread.h"
#include "platform/base/RecordJson.h"
#include "server/EmbeddedBackend.h"
#include "tools/seasons/Checks.h"

#include <functional>

struct PlayerStats;
struct SquadUserData;

using Amounts = std::map<Currency, int32_t>;

// How a reward changes the balances. Packs and experience don't.
Amounts GetAmounts(const CompetitionsDatabase::CompetitionReward& inReward);
Amounts GetAmounts(const std::vector<RewardItemData>& inItems);
Amounts operator+(Amounts inOne, const Amounts& inOther);

// A match of the user that is to be played. Clubs are named by their accounts.
struct Fixture {
    std::string home, away;
    bool isBuffed = false;
    std::function<void(std::shared_ptr<MatchHistoryEntry>)> report;
};

class User {
public:
    User(const std::string& inFile, const std::string& inName, int inSeed);
    ~User();

    template <class Result, class Operation, class... Request>
    Result Ask(Operation inOperation, const Request&... inRequest) {
        std::optional<Result> result;
        std::optional<PlayFabError> error;
        (backend.*inOperation)(
            inRequest..., [&](const Result& answer) { result = answer; },
            [&](const PlayFabError& answer) { error = answer; });
        MainThread::Run();
        if (error) throw Fault("The backend fails: " + error->message);
        return result.value();
    }
    // The same for operations without an answer.
    template <class Operation, class Request> void Do(Operation inOperation, const Request& inRequest) {
        std::optional<PlayFabError> error;
        (backend.*inOperation)(
            inRequest, [] {}, [&](const PlayFabError& answer) { error = answer; });
        MainThread::Run();
        if (error) throw Fault("The backend fails: " + error->message);
    }
    std::string Call(AzureFunction inFunction, RecordView inRequest);
    template <class Answer, class Request = RequestBase>
    Answer Call(AzureFunction inFunction, const Request& inRequest = {}) {
        return *FromJsonText<Answer>(Call(inFunction, RecordView(inRequest)), JsonForm::Plain);
    }
    // The record as the backend keeps it.
    template <class T> std::shared_ptr<T> GetRecord() {
        auto records =
            Ask<BackendKit::Texts>(&EmbeddedBackend::GetUserData, GetUserDataRequest{.playfabID = mID});
        return FromJsonText<T>(records.at(std::string(T::Type().name)), JsonForm::Stored);
    }

    const std::string& GetID() const { return mID; }
    const std::string& GetClubName(const std::string& inClubID) const;
    float GetOverall(const std::string& inClubID) const;

    // Checks that the balances have changed by exactly this gain.
    void Book(const std::string& inWhat, const Amounts& inGain);
    int32_t GetBalance(Currency inCurrency) const;
    const std::map<std::string, Amounts>& GetBooks() const { return mBooks; } // by the reason for the gain

    // The matches don't depend on each other, so they are played at the same time, and reported in turn.
    void Play(const std::vector<Fixture>& inMatches);
    // Reports a match of the career or of the super league cup, which pay for each match.
    void ReportCareerMatch(MatchType inType, std::shared_ptr<MatchHistoryEntry> inMatch);
    void TakeSquad(std::shared_ptr<SquadUserData> inSquad);

    const Rules rules;
    const Bots bots;
    EmbeddedBackend backend;

private:
    std::string mID;
    std::shared_ptr<SquadUserData> mSquad;
    std::shared_ptr<PlayerStats> mStatistics; // of all matches
    Amounts mBalances;
    std::map<std::string, Amounts> mBooks;
    int mNextMatch; // its seed
};

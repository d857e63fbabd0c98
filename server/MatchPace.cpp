#include "server/MatchPace.h"

#include "platform/base/RecordJson.h"
#include "platform/kits/backend/BackendError.h"
#include "server/Career.h"

namespace {

// Kept outside the career, so that a new career doesn't reset it.
constexpr const char* group = ".MatchPace";

// The shortest time from one kick-off to the next, if matches are skipped. After a lost connection, the
// results of a whole minute may arrive together.
constexpr TimeSpan skippedMatch = TimeSpan::Seconds(10), longestWait = TimeSpan::Minutes(1);
// The same on average, day and night. A user who has played less lately may skip matches for a whole weekend.
constexpr TimeSpan averageMatch = TimeSpan::Minutes(3), savedTime = TimeSpan::Days(7);

// When the user would have finished playing, if each match had taken that long.
struct PlayedMatches {
    int64_t playedUntil = 0;
    int64_t playedUntilOnAverage = 0;
    RECORD(PlayedMatches, playedUntil, playedUntilOnAverage)
};

PlayedMatches Read(const std::string& inUser, Career& ioCareer) {
    auto text = ioCareer.GetGroupRecord(group, inUser);
    return text ? *FromJsonText<PlayedMatches>(*text, JsonForm::Stored) : PlayedMatches();
}

}

RECORD_TYPE(PlayedMatches)

bool MatchPace::HasTime(int64_t& ioUntil, TimeSpan inEach, TimeSpan inSaved, DateTime inNow) {
    bool isPast = ioUntil <= inNow.ticks; // a clock that was set back leaves it in the future
    ioUntil = (std::max(isPast ? DateTime(ioUntil) : DateTime(), inNow - inSaved) + inEach).ticks;
    return ioUntil <= inNow.ticks;
}

void MatchPace::Note(Career& ioCareer) {
    PlayedMatches played = Read(ioCareer.account.id, ioCareer);
    if (!HasTime(played.playedUntil, skippedMatch, longestWait, ioCareer.now) ||
        !HasTime(played.playedUntilOnAverage, averageMatch, savedTime, ioCareer.now))
        throw PlayFabError{.code = PlayFabErrorCode::APIClientRequestRateLimitExceeded,
                           .message = "Nobody plays so many matches"};
    ioCareer.SetGroupRecord(group, ioCareer.account.id, ToJsonText(played, JsonForm::Stored));
}

DateTime MatchPace::GetLastMatch(const std::string& inUser, Career& ioCareer) {
    return DateTime(Read(inUser, ioCareer).playedUntil);
}

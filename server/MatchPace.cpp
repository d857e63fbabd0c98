#include "server/MatchPace.h"

#include "platform/base/RecordJson.h"
#include "platform/kits/backend/BackendError.h"
#include "server/Career.h"

namespace {

// A new career doesn't begin it anew.
constexpr const char* group = ".MatchPace";

constexpr TimeSpan skippedMatch = TimeSpan::Seconds(10); // from kick-off to the next one, at the fastest
constexpr TimeSpan longestWait = TimeSpan::Minutes(1);   // results that had no connection come together
constexpr int32_t mostADay = 400;                        // more than an hour of nothing but skipping

struct PlayedMatches {
    int64_t playedUntil = 0; // if each had taken no longer than it has to
    int64_t day = 0;
    int32_t today = 0;
    RECORD(PlayedMatches, playedUntil, day, today)
};

}

RECORD_TYPE(PlayedMatches)

void MatchPace::Note(Career& ioCareer) {
    PlayedMatches played;
    if (auto text = ioCareer.GetGroupRecord(group, ioCareer.account.id))
        played = *FromJsonText<PlayedMatches>(*text, JsonForm::Stored);
    DateTime now = ioCareer.now;
    int64_t day = now.Date().ticks;
    played.today = played.day == day ? played.today + 1 : 1;
    played.day = day;
    // A clock that was set back leaves it in the future.
    bool isPast = played.playedUntil <= now.ticks;
    DateTime start = std::max(isPast ? DateTime(played.playedUntil) : DateTime(), now - longestWait);
    played.playedUntil = (start + skippedMatch).ticks;
    if (played.playedUntil > now.ticks || played.today > mostADay)
        throw PlayFabError{.code = PlayFabErrorCode::APIClientRequestRateLimitExceeded,
                           .message = "Nobody plays so many matches"};
    ioCareer.SetGroupRecord(group, ioCareer.account.id, ToJsonText(played, JsonForm::Stored));
}

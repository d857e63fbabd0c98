#pragma once
// Posts about the club, as they were shown.

#include "Code/Criteria/Generated/SourceEnum.h"
#include "backend/PlayfabData.h"

struct ParsedTweetData {
    int64_t timeUTC = 0; // 100 ns since 1601
    std::string localisationPrefix;
    int32_t localisationIDnumber = 0;
    std::string localisationID;              // prefix and number together
    std::vector<std::string> specialStrings; // the placeholders' texts at the time
    SourceEnum::Source source = SourceEnum::Source::Count;
    RECORD(ParsedTweetData, timeUTC, localisationPrefix, localisationIDnumber, localisationID, specialStrings,
           source)

    std::string GetText() const; // in the user's language, with those texts
};

// Posts that are shown only once.
struct TweetsUserData : PlayfabData {
    std::vector<ParsedTweetData> tweets;
    DERIVED_RECORD(TweetsUserData, PlayfabData, tweets)

    bool Contains(SourceEnum::Source inSource) const;
};

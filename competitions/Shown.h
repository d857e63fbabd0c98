#pragma once
// What the managers of this folder show; the screens in ui/competitions/ say how.

#include "competitions/CompetitionsDatabase.h"
#include "competitions/TweetsUserData.h"

#include <functional>

// What else a post between matches may lead to.
ENUM(TweetScreenAdditionalAction, VisitStore, UpgradeStadium, Count)

struct PostToRead {
    std::function<void()> onContinue;
    ParsedTweetData post;
    TweetScreenAdditionalAction button = TweetScreenAdditionalAction::Count;
    std::function<void()> onButton;
};
struct CompetitionToLookAt {
    CompetitionsDatabase::Competition competition;
    bool hasTable; // a league or a group, else a knockout
    bool leadsToMatch;
    bool canGoBack;
};

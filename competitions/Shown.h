#pragma once
// What the managers in this folder ask to be shown; the screens in ui/competitions/ say how.

#include "competitions/CompetitionsDatabase.h"
#include "competitions/TweetsUserData.h"

#include <functional>

// Where an additional button below a post can lead.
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

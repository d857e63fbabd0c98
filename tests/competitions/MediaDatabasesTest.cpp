/*
 * Checks that posts are drawn without early repeats and that the shipped stories have texts to
 * show. The first test fills a TweetsDatabase by hand and draws from two kinds in turn, the second
 * looks through the shipped databases. What has been read is kept in the preference LatestPosts,
 * which outlives a database, so it is deleted before and after the draws.
 */
#include "competitions/MediaDatabases.h"
#include "data/Databases.h"
#include "platform/base/Preferences.h"
#include "tests/LogLines.h"

#include <gtest/gtest.h>

#include <set>

TEST(MediaDatabasesTest, PostsComeAgainOnlyWhenAllHaveBeenRead) {
    using enum SourceEnum::Source;
    LogLines missingTexts;
    Preferences::Delete("LatestPosts");
    TweetsDatabase database;
    for (int i = 0; i < 5; i++)
        database.tweets.push_back({FanTweets, "Fan", "", "Post_" + std::to_string(i), ""});
    database.tweets.push_back({HelpTweets, "Captain", "", "Post_9", ""});

    auto draw = [&] { return database.GetTweet(FanTweets).localisationID; };
    std::vector<std::string> first;
    // Five draws use up the five fan posts. The help post is drawn in between to show that one
    // kind doesn't disturb the order of the other.
    for (int i = 0; i < 5; i++) {
        first.push_back(draw());
        EXPECT_EQ(database.GetTweet(HelpTweets).localisationID, "Post_9") << "the only one of its kind";
    }
    EXPECT_EQ(std::set(first.begin(), first.end()).size(), 5u);
    for (const std::string& post : first)
        EXPECT_EQ(draw(), post) << "the one that was read longest ago";
    Preferences::Delete("LatestPosts");
}

TEST(MediaDatabasesTest, EveryStoryHasItsTexts) {
    Databases databases;
    // Count marks a part that the story doesn't have. The other parts need at least one text
    // without criteria, which can be shown whatever the situation is.
    for (const auto& story : databases.newspaperDatabase->data)
        for (SourceEnum::Source source : {story.headline, story.body, story.subHeadline, story.subBody})
            EXPECT_TRUE(source == SourceEnum::Source::Count ||
                        std::ranges::any_of(databases.tweetsDatabase->tweets,
                                            [&](const auto& tweet) {
                                                return tweet.source == source &&
                                                       tweet.criteriaExpression.empty();
                                            }))
                << story.ID << " " << NameOf(source);
}

#pragma once
// What is written about the club: tweets, newspaper stories, news pictures, and the quick chat of a match.
// Colours are "#rrggbb", pictures are given by name.

#include "Code/Criteria/Generated/CriteriaEnum.h"
#include "Code/Criteria/Generated/SourceEnum.h"
#include "club/Nationality.h"
#include "competitions/NewsUserData.h"
#include "competitions/TweetsUserData.h"
#include "data/DatabaseScriptableObject.h"

struct TweetsDatabase {
    struct TweetData {
        SourceEnum::Source source = SourceEnum::Source::Count;
        std::string who; // the criteria path of the author
        std::string criteriaExpression;
        std::string localisationID;
        std::string sprite;
        RECORD(TweetData, source, who, criteriaExpression, localisationID, sprite)
    };

    std::vector<TweetData> tweets;
    RECORD(TweetsDatabase, tweets)

    using Sources = std::vector<SourceEnum::Source>;
    // A random tweet whose condition holds now and that wasn't drawn lately, with its placeholders filled in
    // as of now. If there is none, the first function throws.
    ParsedTweetData GetTweet(SourceEnum::Source inSource) const;
    std::optional<ParsedTweetData> GetTweetOptional(const Sources& inSources) const;
    std::optional<ParsedTweetData> GetTweetOptional(const std::vector<std::string>& inLocalisationIDs) const;
    std::vector<ParsedTweetData> GetAllTweetsForSources(const Sources& inSources) const;
    const TweetData* Find(const ParsedTweetData& inTweet) const; // null if it no longer exists
};

struct TwitterHandlesDatabase {
    struct TwitterHandle {
        CriteriaEnum::Criteria who = CriteriaEnum::Criteria::MediaPerson;
        std::string localisationID;
        RECORD(TwitterHandle, who, localisationID)
    };

    std::vector<TwitterHandle> twitterHandles;
    RECORD(TwitterHandlesDatabase, twitterHandles)

    const TwitterHandle*
    GetTwitterHandle(CriteriaEnum::Criteria inWho) const; // a random one; null without any
    const TwitterHandle* GetRandomTwitterHandle() const;  // of anybody
};

struct MediaOutletDatabase : DatabaseScriptableObject {
    struct MediaOutlet {
        std::string name;
        std::string twitterHandle;
        Nationality::Country country = Nationality::Country::Afghanistan;
        std::string icon;
        std::string primaryColor;
        std::string secondColor;
        std::vector<std::string> mediaBackingGradient; // evenly spaced colours
        int32_t twitterFollowerCount = 0;
        RECORD(MediaOutlet, name, twitterHandle, country, icon, primaryColor, secondColor,
               mediaBackingGradient, twitterFollowerCount)
    };

    std::vector<MediaOutlet> mediaOutlets;
    DERIVED_RECORD(MediaOutletDatabase, DatabaseScriptableObject, mediaOutlets)

    const MediaOutlet& GetRandomOutlet() const;
};

namespace NewspaperStoryEnum {
ENUM(NewspaperStory, Promotion, NewSigning, TutorialNewManager, TutorialWinGame, DefaultNew, Count)
}

struct NewspaperHeadllinesDatabase : DatabaseScriptableObject {
    struct NewspaperHeadllinesDatabaseEntry {
        int32_t ID = -1;
        NewspaperStoryEnum::NewspaperStory story = NewspaperStoryEnum::NewspaperStory::Count;
        // The tweets from which each text is picked; Count for none.
        SourceEnum::Source headline = SourceEnum::Source::Count;
        SourceEnum::Source body = SourceEnum::Source::Count;
        SourceEnum::Source subHeadline = SourceEnum::Source::Count;
        SourceEnum::Source subBody = SourceEnum::Source::Count;
        std::string sprite;
        RECORD(NewspaperHeadllinesDatabaseEntry, ID, story, headline, body, subHeadline, subBody, sprite)

        // The ids of random texts, drawn again by each call.
        std::string GetHeadlineID() const;
        std::string GetBodyID() const;
        std::string GetSubHeadlineID() const;
        std::string GetSubBodyID() const;
    };

    std::vector<NewspaperHeadllinesDatabaseEntry> data;
    DERIVED_RECORD(NewspaperHeadllinesDatabase, DatabaseScriptableObject, data)

    // Null if there is none, which is logged as an error for a story.
    const NewspaperHeadllinesDatabaseEntry* GetEntry(int32_t inID) const;
    const NewspaperHeadllinesDatabaseEntry* GetEntry(NewspaperStoryEnum::NewspaperStory inStory) const;
};

struct NewsIconDatabase {
    std::vector<std::string> banners;
    std::vector<std::string> icons;
    std::vector<std::string> categoryIcons; // by category of news
    RECORD(NewsIconDatabase, banners, icons, categoryIcons)

    // The article's own icon, else that of its category.
    std::string GetCategoryIcon(std::string_view inName, NewsCategory inCategory) const;
    std::string GetNewsBanner(std::string_view inName) const; // empty if there is none
};

struct ChatMessagesDatabase : DatabaseScriptableObject {
    struct ChatMessageDatabaseEntry {
        int32_t ID = -1;
        int32_t groupID = -1;
        std::string spriteName; // for an emoji; otherwise there is a text
        std::string messageText;
        RECORD(ChatMessageDatabaseEntry, ID, groupID, spriteName, messageText)
    };

    std::vector<ChatMessageDatabaseEntry> data;
    DERIVED_RECORD(ChatMessagesDatabase, DatabaseScriptableObject, data)

    const ChatMessageDatabaseEntry&
    GetEntry(int32_t inID) const; // -1 returns the first; throws if there is none
    // Group 0 holds the messages that a manager can choose from.
    std::vector<ChatMessageDatabaseEntry> GetEntriesOfGroup(int32_t inGroupID) const;
};

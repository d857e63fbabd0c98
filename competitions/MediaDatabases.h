#pragma once
// What is written about the club: tweets, newspaper stories, news pictures, and the quick chat of a match.
// Colours are
// "#rrggbb", pictures are named.

#include "Code/Criteria/Generated/CriteriaEnum.h"
#include "Code/Criteria/Generated/SourceEnum.h"
#include "club/Nationality.h"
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
};

struct TwitterHandlesDatabase {
    struct TwitterHandle {
        CriteriaEnum::Criteria who = CriteriaEnum::Criteria::MediaPerson;
        std::string localisationID;
        RECORD(TwitterHandle, who, localisationID)
    };

    std::vector<TwitterHandle> twitterHandles;
    RECORD(TwitterHandlesDatabase, twitterHandles)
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
    };

    std::vector<NewspaperHeadllinesDatabaseEntry> data;
    DERIVED_RECORD(NewspaperHeadllinesDatabase, DatabaseScriptableObject, data)
};

struct NewsIconDatabase {
    std::vector<std::string> banners;
    std::vector<std::string> icons;
    std::vector<std::string> categoryIcons; // by category of news
    RECORD(NewsIconDatabase, banners, icons, categoryIcons)
};

struct ChatMessagesDatabase : DatabaseScriptableObject {
    struct ChatMessageDatabaseEntry {
        int32_t ID = -1;
        int32_t groupID = -1;
        std::string spriteName; // of an emoji; else there is a text
        std::string messageText;
        RECORD(ChatMessageDatabaseEntry, ID, groupID, spriteName, messageText)
    };

    std::vector<ChatMessageDatabaseEntry> data;
    DERIVED_RECORD(ChatMessagesDatabase, DatabaseScriptableObject, data)
};

#pragma once
// The articles that the publisher has posted.

#include "backend/PlayfabData.h"
#include "platform/base/DateTime.h"

ENUM(NewsCategory, None, General, TwitterLink, FBLink, BrackwellWebLink, ServerUpdate, Maintenance,
     StadiumOfTheWeek, Tips, World, StoreSale, WorldClubCupWinner, TopPlayer, TeamOfTheWeek,
     DeveloperInterview, Events)
ENUM(NewsArticleType, Main, Sub)
// What an article's button does.
ENUM(NewsActionType, None, WebLink, ScreenLink, StoreLink, ClaimCurrencyCompensation,
     ClaimFootballerCompensation, ClaimPackCompensation, Count)

struct TitleNewsLocalisedData {
    std::string language; // "English"
    std::string title;
    std::string content;
    std::string actionText;
    RECORD(TitleNewsLocalisedData, language, title, content, actionText)
};

struct NewsDataEntry : PlayfabData {
    std::string newsID;
    NewsCategory category = NewsCategory::None;
    std::string title;
    std::string content;
    int64_t timestampUTC = 0;
    int64_t expiryTimeUTC = 0; // 0 or less: never
    std::string banner;        // a picture that comes with the game
    std::string icon;
    std::string imageURL;
    NewsArticleType articleType = NewsArticleType::Main;
    NewsActionType actionType = NewsActionType::None;
    std::string actionParameter; // also holds the button's text, up to the first "|"
    int64_t actionExpiryUTC = 0; // 0 or less: never
    bool hasClaimed = false;
    bool isNew = false;
    bool isUrgent = false;
    bool isHeaderOnly = false; // opening it runs its action at once
    std::vector<TitleNewsLocalisedData> localisedData;
    DERIVED_RECORD(NewsDataEntry, PlayfabData, newsID, category, title, content, timestampUTC, expiryTimeUTC,
                   banner, icon, imageURL, articleType, actionType, actionParameter, actionExpiryUTC,
                   hasClaimed, isNew, isUrgent, isHeaderOnly, localisedData)

    // Whether it offers the club compensation for a fault of ours.
    bool IsClaimable() const;
    bool HasGift(DateTime inNow) const; // that can still be claimed
    // `actionParameter` is "button text|target", such as "|StoreScreen", "|Pack_Premium_2" or, for a
    // footballer, "|381". Empty for a missing field.
    std::string GetActionField(size_t inIndex) const;
    // In this language, else in English. Null if there is neither.
    const TitleNewsLocalisedData* GetLocalisedData(std::string_view inLanguage) const;
};

// The part of an article that answers send back.
struct ReducedNewsDataEntry : PlayfabData {
    std::string newsID;
    bool hasClaimed = false;
    bool isNew = false;
    DERIVED_RECORD(ReducedNewsDataEntry, PlayfabData, newsID, hasClaimed, isNew)
};

struct NewsUserData : PlayfabData {
    std::vector<NewsDataEntry> news;
    DERIVED_RECORD(NewsUserData, PlayfabData, news)
};

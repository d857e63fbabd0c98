#pragma once
// The articles that the publisher has posted, in the user's language.

#include "backend/AzureFunctionName.h"
#include "career/BaseGameManager.h"
#include "competitions/NewsUserData.h"
#include "platform/base/DateTime.h"
#include "platform/base/Event.h"
#include "platform/ui/Sprite.h"

#include <functional>
#include <map>
#include <set>

class NewsManager : public BaseGameManager {
public:
    using Category = NewsCategory;
    using ArticleType = NewsArticleType;
    using ActionType = NewsActionType;
    using Action = std::function<void()>;

    // An article as it is shown.
    struct NewsItem {
        explicit NewsItem(const NewsDataEntry& inEntry) : entry(inEntry) { OnLanguageChange(); }

        NewsDataEntry entry;
        std::string title, content, actionText;
        Sprite image; // empty for most

        void OnLanguageChange();
        bool IsExpired() const;
        bool ActionHasTimer() const { return entry.actionExpiryUTC > 0; }
        TimeSpan GetActionRemainingTime() const; // zero once it is over
    };

    void OnStart() override;

    void CheckForLatestNews();
    void ParseResult(std::shared_ptr<NewsUserData> inRecord);

    const std::vector<NewsItem>& GetNews() const { return mNews; } // the newest first
    const NewsItem* Find(std::string_view inNewsID) const;         // null if there is none
    int32_t GetLatestNewsCount() const;                            // not read yet
    const NewsItem* GetLatestUrgentNews() const;                   // not read yet; null if there is none
    bool HasUrgentNews() const { return GetLatestUrgentNews(); }

    void ReadNews(const std::string& inNewsID);
    // The callback is only called if the claim succeeds.
    void ClaimCompensation(const std::string& inNewsID, Action inCallback);

private:
    void OnLanguageChange();
    void UpdateNews();
    void LoadImage(const NewsDataEntry& inEntry, int32_t inRetries = 0);
    void OnImageSettled(const std::string& inNewsID, Sprite inImage);

    std::vector<NewsItem> mNews;
    std::map<std::string, Sprite> mImages; // by article, once loading has ended; empty if it failed
    std::set<std::string> mLoading;
    Subscription mLanguageChange;
    std::set<AzureFunction> mRunning;
};

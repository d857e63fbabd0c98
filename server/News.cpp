/*
 * Keeps a user's own copies of the news articles in step with the rules, and hands out the gifts
 * in them. Refresh adds and removes copies but leaves the others alone, so the marks that Claim
 * sets on a copy last until its article expires or is withdrawn.
 */
#include "server/News.h"

#include "competitions/NewsUserData.h"
#include "platform/base/Numbers.h"
#include "server/Career.h"
#include "server/Packs.h"
#include "server/Rewards.h"

namespace {

// Zero or less means that there is no date, so such an article never expires.
bool IsPast(int64_t inTicks, const Career& inCareer) { return inTicks > 0 && inTicks <= inCareer.now.ticks; }

}

void News::Refresh(Career& ioCareer) {
    if (!ioCareer.account.HasCareer()) return;
    const std::vector<NewsDataEntry>& articles = ioCareer.rules.news;
    auto isGone = [&](const NewsDataEntry& entry) {
        return IsPast(entry.expiryTimeUTC, ioCareer) ||
               std::ranges::find(articles, entry.newsID, &NewsDataEntry::newsID) == articles.end();
    };
    auto isMissing = [&](const NewsDataEntry& article) {
        const auto& own = ioCareer.Get<NewsUserData>()->news;
        // Tests the expiry just as isGone does; otherwise an expired article would be removed and
        // added again on each call.
        return !IsPast(article.expiryTimeUTC, ioCareer) &&
               std::ranges::find(own, article.newsID, &NewsDataEntry::newsID) == own.end();
    };
    if (std::ranges::none_of(ioCareer.Get<NewsUserData>()->news, isGone) &&
        std::ranges::none_of(articles, isMissing))
        return;
    auto news = ioCareer.Change<NewsUserData>();
    std::erase_if(news->news, isGone);
    for (const NewsDataEntry& article : articles) {
        if (!isMissing(article)) continue;
        NewsDataEntry& fresh = news->news.emplace_back(article);
        if (fresh.timestampUTC == 0) fresh.timestampUTC = ioCareer.now.ticks;
        fresh.isNew = true;
    }
}

// The pointer leads into the user's list, so it holds only until entries are added or removed.
// Null if there is no such article.
NewsDataEntry* News::Find(std::string_view inID, Career& ioCareer) {
    auto& news = ioCareer.Change<NewsUserData>()->news;
    auto entry = std::ranges::find(news, inID, &NewsDataEntry::newsID);
    return entry != news.end() ? &*entry : nullptr;
}

bool News::Claim(std::string_view inID, Career& ioCareer) {
    NewsDataEntry* article = Find(inID, ioCareer);
    if (!article || !article->HasGift(ioCareer.now)) return false;
    const std::string gift = article->GetActionField(1);
    if (article->actionType == NewsActionType::ClaimFootballerCompensation) {
        auto id = Numbers::ParseInt(gift);
        // Nothing has been marked yet, so with a full squad the gift stays unclaimed.
        if (!id || Packs::IsSquadFull(ioCareer)) return false;
        Packs::GiveFootballer(ioCareer, *id, 1);
    } else {
        auto reward = RewardItemData::Parse(gift);
        if (!reward) return false;
        Rewards::Give(ioCareer, *reward);
    }
    article->hasClaimed = true;
    article->isNew = false;
    return true;
}

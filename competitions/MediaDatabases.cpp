/*
 * Chooses the texts, senders and pictures of the media around the club. A tweet is drawn by
 * filtering the database by source or id and by its criteria, preferring those not used lately,
 * and is then frozen into a ParsedTweetData that can be stored and shown later. Newspaper
 * headlines take their text ids from the same draw, so they share its history of recent posts,
 * which is kept in the device's preferences. The other databases are plain lookups, which differ
 * in how they report a missing entry: null, an empty string or an exception.
 */
#include "competitions/MediaDatabases.h"

#include "Code/Criteria/CriteriaManager.h"
#include "data/Databases.h"
#include "data/Localisation.h"
#include "platform/base/Clock.h"
#include "platform/base/ExtensionMethodsUtility.h"
#include "platform/base/Log.h"
#include "platform/base/Numbers.h"
#include "platform/base/Preferences.h"
#include "platform/base/Text.h"

RECORD_TYPE(TweetsDatabase)
RECORD_TYPE(TweetsDatabase::TweetData)
RECORD_TYPE(TwitterHandlesDatabase)
RECORD_TYPE(TwitterHandlesDatabase::TwitterHandle)
RECORD_TYPE(MediaOutletDatabase)
RECORD_TYPE(MediaOutletDatabase::MediaOutlet)
RECORD_TYPE(NewspaperHeadllinesDatabase)
RECORD_TYPE(NewspaperHeadllinesDatabase::NewspaperHeadllinesDatabaseEntry)
RECORD_TYPE(NewsIconDatabase)
RECORD_TYPE(ChatMessagesDatabase)
RECORD_TYPE(ChatMessagesDatabase::ChatMessageDatabaseEntry)

using TweetData = TweetsDatabase::TweetData;
using SourceEnum::Source;

namespace {

// The tweet as it reads now, to be shown later.
ParsedTweetData Freeze(const TweetData& inTweet) {
    const std::string& id = inTweet.localisationID;
    // The id must contain a number, or substr throws. "Derby12" has its digits from 5 up to the
    // end, where find_first_not_of finds nothing and the size, 7, takes over; that splits it into
    // the prefix "Derby" and the number 12.
    size_t start = id.find_first_of("0123456789");
    size_t end = std::min(id.find_first_not_of("0123456789", start), id.size());
    std::string digits = id.substr(start, end - start);
    ParsedTweetData tweet;
    // The time of drawing by the device's clock, not a time from the database.
    tweet.timeUTC = Clock::DeviceUtcNow().FileTime();
    tweet.localisationID = id;
    tweet.localisationPrefix = Text::Replace(id, digits, "");
    tweet.localisationIDnumber = Numbers::ParseInt(digits).value();
    // Fixed now, because GetText later fills in these stored strings instead of working them out
    // again.
    tweet.specialStrings =
        Localisation::ExtractLocalisedSpecialStrings(tweet.localisationPrefix, tweet.localisationIDnumber);
    tweet.source = inTweet.source;
    return tweet;
}

bool IsFitting(const TweetData& inTweet) {
    // An expression of fewer than two characters counts as no condition and isn't evaluated.
    return inTweet.criteriaExpression.size() < 2 || CriteriaManager::Evaluate(inTweet.criteriaExpression);
}

auto IsOfSources(const TweetsDatabase::Sources& inSources) {
    // Holds a reference to the sources, so the returned function must not outlive them. The
    // callers here use it up within the same call.
    return [&](const TweetData& tweet) {
        return ExtensionMethodsUtility::ContainsElement(inSources, tweet.source);
    };
}

// A tweet that hasn't been drawn lately on this device, or else the one that was drawn longest ago.
template <class Fits>
std::optional<ParsedTweetData> Pick(const std::vector<TweetData>& inTweets, Fits inFits) {
    constexpr size_t remembered = 30;
    const std::string key = "LatestPosts"; // their ids, the last one at the end
    // The ids are stored with spaces between them, so an id must not contain one itself.
    std::vector<std::string> latest = Text::Split(Preferences::GetText(key), " ", Text::Pieces::NotEmpty);
    // The place in the history, where 0 is the oldest. The -1 of a tweet that isn't in it sorts
    // before all the others, which is what makes unused tweets win.
    auto placeOf = [&](const TweetData& tweet) {
        auto place = std::ranges::find(latest, tweet.localisationID);
        return place != latest.end() ? place - latest.begin() : -1;
    };
    std::vector<const TweetData*> candidates;
    for (const TweetData& tweet : inTweets) {
        if (!inFits(tweet) || !IsFitting(tweet)) continue;
        // All candidates share the lowest place found so far, and a lower one throws them out.
        // With the history "T4 T9 T2" and the tweets T9, T4, T7, the list goes from T9 to T4 and
        // then to T7, which has place -1. If T7 didn't fit, T4 would stay.
        if (!candidates.empty() && placeOf(tweet) < placeOf(*candidates.front())) candidates.clear();
        if (candidates.empty() || placeOf(tweet) == placeOf(*candidates.front()))
            candidates.push_back(&tweet);
    }
    if (candidates.empty()) return std::nullopt;
    // Only unused tweets can leave a real choice here, as a place in the history belongs to one
    // id.
    const TweetData& tweet = *ExtensionMethodsUtility::GetRandomElement(candidates);
    // Removed before it is added again, so that an id stands in the history once and at its latest
    // use.
    std::erase(latest, tweet.localisationID);
    latest.push_back(tweet.localisationID);
    // A draw adds one id at most, so dropping the oldest is enough to stay within the limit.
    if (latest.size() > remembered) latest.erase(latest.begin());
    Preferences::SetText(key, Text::Join(latest, " "));
    return Freeze(tweet);
}

}

// The text is looked up at each call, while the special strings are those from the moment of
// drawing.
std::string ParsedTweetData::GetText() const {
    return Localisation::Localise(localisationPrefix, localisationIDnumber, specialStrings);
}

bool TweetsUserData::Contains(Source inSource) const {
    return std::ranges::find(tweets, inSource, &ParsedTweetData::source) != tweets.end();
}

// For sources that must have a fitting tweet, since it throws if there is none. Like the optional
// versions, it counts as a draw and changes the history.
ParsedTweetData TweetsDatabase::GetTweet(Source inSource) const {
    auto tweet = GetTweetOptional(Sources{inSource});
    if (!tweet) throw std::runtime_error("Could not find a tweet for source: " + NameOf(inSource));
    return *tweet;
}

std::optional<ParsedTweetData> TweetsDatabase::GetTweetOptional(const Sources& inSources) const {
    return Pick(tweets, IsOfSources(inSources));
}

std::optional<ParsedTweetData>
TweetsDatabase::GetTweetOptional(const std::vector<std::string>& inLocalisationIDs) const {
    return Pick(tweets, [&](const TweetData& tweet) {
        return ExtensionMethodsUtility::ContainsElement(inLocalisationIDs, tweet.localisationID);
    });
}

// Nothing is drawn here: the history is neither read nor changed, and the tweets come in the order
// of the database.
std::vector<ParsedTweetData> TweetsDatabase::GetAllTweetsForSources(const Sources& inSources) const {
    std::vector<ParsedTweetData> found;
    for (const TweetData& tweet : tweets)
        if (IsOfSources(inSources)(tweet) && IsFitting(tweet)) found.push_back(Freeze(tweet));
    return found;
}

// Leads from a stored tweet back to its entry by the full id. Null if the database has no such
// entry.
const TweetData* TweetsDatabase::Find(const ParsedTweetData& inTweet) const {
    auto tweet = std::ranges::find(tweets, inTweet.localisationID, &TweetData::localisationID);
    return tweet != tweets.end() ? &*tweet : nullptr;
}

// Several handles may belong to the same `inWho`, and one of them is picked at random. Null if
// there are none.
const TwitterHandlesDatabase::TwitterHandle*
TwitterHandlesDatabase::GetTwitterHandle(CriteriaEnum::Criteria inWho) const {
    std::vector<const TwitterHandle*> handles;
    for (const TwitterHandle& handle : twitterHandles)
        if (handle.who == inWho) handles.push_back(&handle);
    return handles.empty() ? nullptr : ExtensionMethodsUtility::GetRandomElement(handles);
}

const TwitterHandlesDatabase::TwitterHandle* TwitterHandlesDatabase::GetRandomTwitterHandle() const {
    return twitterHandles.empty() ? nullptr : &ExtensionMethodsUtility::GetRandomElement(twitterHandles);
}

// A reference can't stand for "none", so the database must hold at least one outlet.
const MediaOutletDatabase::MediaOutlet& MediaOutletDatabase::GetRandomOutlet() const {
    return ExtensionMethodsUtility::GetRandomElement(mediaOutlets);
}

using Headline = NewspaperHeadllinesDatabase::NewspaperHeadllinesDatabaseEntry;

namespace {

// Draws a tweet and keeps only its id. Two calls for the same source may therefore give different
// ids, so a caller who needs the same text again has to keep the result. Throws if no tweet fits.
std::string GetTextID(Source inSource) {
    return Databases::Get().tweetsDatabase->GetTweet(inSource).localisationID;
}

}

std::string Headline::GetHeadlineID() const { return GetTextID(headline); }
std::string Headline::GetBodyID() const { return GetTextID(body); }
std::string Headline::GetSubHeadlineID() const { return GetTextID(subHeadline); }
std::string Headline::GetSubBodyID() const { return GetTextID(subBody); }

// An unknown id gives null without a log entry, whereas a missing story is logged as an error.
const Headline* NewspaperHeadllinesDatabase::GetEntry(int32_t inID) const {
    auto entry = std::ranges::find(data, inID, &Headline::ID);
    return entry != data.end() ? &*entry : nullptr;
}

const Headline* NewspaperHeadllinesDatabase::GetEntry(NewspaperStoryEnum::NewspaperStory inStory) const {
    auto entry = std::ranges::find(data, inStory, &Headline::story);
    if (entry != data.end()) return &*entry;
    Log::Error("Could not find an entry that matched the story: " + NameOf(inStory) +
               " Check to make sure there is an entry in the Newspaper Headlines Asset with that story");
    return nullptr;
}

// A name from the icon list wins over the category. Otherwise the category's number is the index
// into categoryIcons, so that list must follow the order of the enum; with three icons, category 3
// gives an empty string.
std::string NewsIconDatabase::GetCategoryIcon(std::string_view inName, NewsCategory inCategory) const {
    if (std::ranges::find(icons, inName) != icons.end()) return std::string(inName);
    auto category = static_cast<size_t>(inCategory);
    return category < categoryIcons.size() ? categoryIcons[category] : "";
}

// Has no category to fall back on, so an unknown name gives an empty string.
std::string NewsIconDatabase::GetNewsBanner(std::string_view inName) const {
    return std::ranges::find(banners, inName) != banners.end() ? std::string(inName) : "";
}

using ChatMessage = ChatMessagesDatabase::ChatMessageDatabaseEntry;

const ChatMessage& ChatMessagesDatabase::GetEntry(int32_t inID) const {
    // An id of -1 stands for the first entry. In an empty database that is also the end, so the
    // check below throws in this case too.
    auto entry = inID == -1 ? data.begin() : std::ranges::find(data, inID, &ChatMessage::ID);
    if (entry == data.end()) throw std::out_of_range("Entry not found: " + std::to_string(inID));
    return *entry;
}

// Copies in the order of the database; empty for an unknown group.
std::vector<ChatMessage> ChatMessagesDatabase::GetEntriesOfGroup(int32_t inGroupID) const {
    std::vector<ChatMessage> entries;
    std::ranges::copy_if(data, std::back_inserter(entries),
                         [&](const ChatMessage& entry) { return entry.groupID == inGroupID; });
    return entries;
}

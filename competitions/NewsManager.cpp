/*
 * Turns the stored news record into the list of articles that can be shown, and tells the backend
 * what the user reads or claims. A record from the save data or from a fetch goes through
 * ParseResult, which stores it and has UpdateNews rebuild the list from it. Articles whose picture
 * is still loading are left out; OnImageSettled rebuilds the list when the picture has arrived or
 * failed. Reading and claiming change the stored record, not the list, and then take the same
 * path.
 */
#include "competitions/NewsManager.h"

#include "backend/AzureFunction.h"
#include "backend/BackendAnswers.h"
#include "backend/ClientVersionManager.h"
#include "backend/SaveData.h"
#include "backend/TimeManager.h"
#include "backend/UserDataManager.h"
#include "backend/contract/EventFunctions.h"
#include "career/App.h"
#include "career/Game.h"
#include "club/Team.h"
#include "competitions/MediaDatabases.h"
#include "data/Databases.h"
#include "data/Localisation.h"
#include "economy/FinancesManager.h"
#include "platform/base/Http.h"

using namespace PlayFabInterfaces;
using NewsItem = NewsManager::NewsItem;

// The game's own articles contain text ids; plain texts stay as they are.
void NewsItem::OnLanguageChange() {
    constexpr int32_t openText = 10001372;
    if (auto* texts = entry.GetLocalisedData(NameOf(Localisation::CurrentLanguage()))) {
        title = texts->title;
        content = texts->content;
        actionText = texts->actionText;
    } else {
        title = Localisation::Localise(entry.title);
        content = Localisation::Localise(entry.content);
        actionText = Localisation::Localise(entry.GetActionField(0));
    }
    // Reached for a parameter such as "|StoreScreen", whose first field is empty, and for a
    // translation without a button text.
    if (actionText.empty()) actionText = Localisation::Localise(openText);
}

bool NewsItem::IsExpired() const {
    return entry.expiryTimeUTC > 0 && entry.expiryTimeUTC < TimeManager::UTCNow().ticks;
}

TimeSpan NewsItem::GetActionRemainingTime() const {
    return std::max(DateTime(entry.actionExpiryUTC) - TimeManager::UTCNow(), TimeSpan());
}

void NewsManager::OnStart() {
    BaseGameManager::OnStart();
    const auto& record = GetTeam().data->newsUserData;
    if (record && !App::instance->clientVersionManager->RequiresFetchNews())
        ParseResult(record);
    else
        CheckForLatestNews();
    mLanguageChange = Localisation::OnLanguageChange.Listen([this] { OnLanguageChange(); });
}

void NewsManager::OnLanguageChange() {
    // The items hold finished strings, so these have to be built anew.
    for (NewsItem& item : mNews)
        item.OnLanguageChange();
}

void NewsManager::CheckForLatestNews() {
    PlayfabFunctionUtilities::Execute(
        AzureFunction::GetNewsData, [self = Ref(*this)](const ExecuteFunctionResult& result) {
            if (!self) return;
            std::shared_ptr<NewsUserData> record =
                GameUtility::Deserialize<NewsUserData>(result.functionResult, true);
            if (!record) return self->SetReady(true); // a career goes on without news
            self->ParseResult(std::move(record));
        });
}

void NewsManager::ParseResult(std::shared_ptr<NewsUserData> inRecord) {
    if (!inRecord) return;
    App::instance->userDataManager->SetData(inRecord);
    GetTeam().data->newsUserData = std::move(inRecord);
    UpdateNews();
    SetReady(true);
}

// An article is shown once its picture is there, or can't be had.
void NewsManager::UpdateNews() {
    // Every pointer that Find or GetLatestUrgentNews has returned is invalid from here on.
    mNews.clear();
    for (const NewsDataEntry& entry : GetTeam().data->newsUserData->news) {
        NewsItem item(entry);
        if (item.IsExpired()) continue;
        if (!mImages.contains(entry.newsID)) LoadImage(entry);
        // Looked up again because LoadImage settles a banner at once, whereas a running download
        // has no entry yet and the article has to wait.
        auto image = mImages.find(entry.newsID);
        if (image == mImages.end()) continue;
        item.image = image->second;
        mNews.push_back(std::move(item));
    }
    // Newest first, which GetLatestUrgentNews relies on; articles with equal times keep the order
    // of the record.
    std::ranges::stable_sort(mNews, std::greater(),
                             [](const NewsItem& item) { return item.entry.timestampUTC; });
}

void NewsManager::LoadImage(const NewsDataEntry& inEntry, int32_t inRetries) {
    constexpr int32_t mostRetries = 5;
    const std::string& id = inEntry.newsID;
    // A banner takes precedence over an address, and an article with neither also gets an entry
    // here, so that UpdateNews doesn't hold it back.
    if (!inEntry.banner.empty() || inEntry.imageURL.empty()) {
        mImages[id] = Sprite(Databases::Get().newsIconDatabase->GetNewsBanner(inEntry.banner));
        return;
    }
    // UpdateNews can ask again while a download is running, and the set of ids turns that second
    // request away. A retry passes because its count is above 0, although its id is still in the
    // set.
    if (inRetries == 0 && !mLoading.insert(id).second) return;
    Http::Send({.address = inEntry.imageURL}, [self = Ref(*this), inEntry,
                                               inRetries](const Http::Answer& answer) {
        if (!self) return;
        bool isLost = answer.status == 0; // no answer: another try may help
        // Counts 0 to 5 are each sent, so a download makes at most six requests; an answer with a
        // status other than 0 isn't repeated.
        if (isLost && inRetries < mostRetries) return self->LoadImage(inEntry, inRetries + 1);
        auto picture = answer.error.empty() ? DecodePicture(answer.body) : std::nullopt;
        // A failure is stored as an empty sprite, so the article appears without a picture and
        // isn't loaded again.
        self->OnImageSettled(inEntry.newsID, picture ? Sprite("news " + inEntry.newsID, *picture) : Sprite());
    });
}

void NewsManager::OnImageSettled(const std::string& inNewsID, Sprite inImage) {
    mLoading.erase(inNewsID);
    // Must be stored before UpdateNews, which would otherwise find no entry and, with the id no
    // longer in mLoading, start another download.
    mImages[inNewsID] = std::move(inImage);
    UpdateNews();
}

const NewsItem* NewsManager::Find(std::string_view inNewsID) const {
    auto item = std::ranges::find(mNews, inNewsID,
                                  [](const NewsItem& item) { return std::string_view(item.entry.newsID); });
    return item != mNews.end() ? &*item : nullptr;
}

int32_t NewsManager::GetLatestNewsCount() const {
    return static_cast<int32_t>(
        std::ranges::count_if(mNews, [](const NewsItem& item) { return item.entry.isNew; }));
}

const NewsItem* NewsManager::GetLatestUrgentNews() const {
    auto item = std::ranges::find_if(
        mNews, [](const NewsItem& item) { return item.entry.isNew && item.entry.isUrgent; });
    return item != mNews.end() ? &*item : nullptr;
}

void NewsManager::ReadNews(const std::string& inNewsID) {
    auto record = GetTeam().data->newsUserData;
    if (!record) return;
    auto entry = std::ranges::find(record->news, inNewsID, &NewsDataEntry::newsID);
    if (entry == record->news.end() || !entry->isNew) return;
    // Changed in the stored record first, so that the rebuilt list and its count of unread
    // articles reflect it before the backend has answered.
    entry->isNew = false;
    ParseResult(record);
    RequestNewsFunction request;
    request.newsID = inNewsID;
    PlayfabFunctionUtilities::Execute(AzureFunction::RequestReadNews, request,
                                      PlayfabUtilities::OnResultCallback);
}

void NewsManager::ClaimCompensation(const std::string& inNewsID, Action inCallback) {
    const NewsItem* item = Find(inNewsID);
    if (!item) return;
    if (item->entry.actionType == NewsActionType::ClaimFootballerCompensation &&
        GetTeam().squadManager.IsSquadFullPrompt())
        return;
    RequestNewsFunction request;
    request.newsID = inNewsID;
    CallOnce<NewsFunctionResult>(*this, mRunning, AzureFunction::RequestClaimNewsCompensation, request,
                                 Loading::Shown,
                                 [this, callback = std::move(inCallback)](const NewsFunctionResult& answer) {
                                     if (answer.financesResult)
                                         Game::instance->financesManager->ParseResult(*answer.financesResult);
                                     TakeRecords(answer.squadUserData, answer.footballerPackUserData);
                                     auto record = GetTeam().data->newsUserData;
                                     if (const auto& reduced = answer.newsDataEntry; reduced && record) {
                                         // The answer carries only the reduced article, so its two
                                         // flags are copied onto the full one, whose texts and
                                         // picture are kept.
                                         for (NewsDataEntry& entry : record->news)
                                             if (entry.newsID == reduced->newsID) {
                                                 entry.hasClaimed = reduced->hasClaimed;
                                                 entry.isNew = reduced->isNew;
                                             }
                                         ParseResult(record);
                                     }
                                     // Runs last, so the callback finds finances, squad and news
                                     // already updated.
                                     if (callback) callback();
                                 });
}

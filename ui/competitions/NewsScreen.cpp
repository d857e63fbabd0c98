/*
 * Fills the views of the news that News() holds: a screen with a list and one open article, and a
 * dialog box that steps through the articles. Each view keeps an article's ID and looks the item
 * up again when it needs it, so it doesn't hold pointers into a list that may be refilled. The
 * templates below fill the parts that the views have in common. Presses end in
 * NewsScreen::DoNewsAction, except that an open article claims its gift itself so that it can
 * redraw. An article is marked as read when it is clicked in a list, or when the dialog box is
 * closed or its action used.
 */
#include "ui/competitions/NewsScreen.h"

#include "backend/TimeManager.h"
#include "career/Game.h"
#include "club/Footballer.h"
#include "competitions/EventsManager.h"
#include "competitions/MediaDatabases.h"
#include "competitions/NewsManager.h"
#include "competitions/OnlineCups.h"
#include "data/Databases.h"
#include "data/TimeFormat.h"
#include "economy/FinancesManager.h"
#include "platform/base/Numbers.h"
#include "platform/device/Device.h"
#include "platform/ui/ScrollView.h"
#include "ui/competitions/events/EventsScreen.h"
#include "ui/economy/StoreScreen.h"
#include "ui/economy/UIRewardItem.h"
#include "ui/framework/GridList.h"
#include "ui/framework/Screens.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UISetters.h"
#include "ui/framework/UITextLinkOpener.h"

COMPONENT_TYPE(UINewsScreenArticleHeader)
COMPONENT_TYPE(UINewsScreenArticleDetails)
COMPONENT_TYPE(UINewsDialogBox)
COMPONENT_TYPE(NewsScreen)

using NewsItem = NewsManager::NewsItem;
using Screen = UIManager::Screen;

namespace {

// The variable only gives SetAttributes a place to run during static initialisation; its value is
// never read.
[[maybe_unused]] const bool categories = GameUtility::SetAttributes<NewsCategory, LocalisationIDAttribute>({
    {NewsCategory::None, {"VAV_F_Frontend_10004100"}},
    {NewsCategory::General, {"VAV_F_Frontend_10004101"}},
    {NewsCategory::TwitterLink, {"VAV_F_Frontend_10004102"}},
    {NewsCategory::FBLink, {"VAV_F_Frontend_10004103"}},
    {NewsCategory::BrackwellWebLink, {"VAV_F_Frontend_10004104"}},
    {NewsCategory::ServerUpdate, {"VAV_F_Frontend_10004105"}},
    {NewsCategory::Maintenance, {"VAV_F_Frontend_10004106"}},
    {NewsCategory::StadiumOfTheWeek, {"VAV_F_Frontend_10004107"}},
    {NewsCategory::Tips, {"VAV_F_Frontend_10004108"}},
    {NewsCategory::World, {"VAV_F_Frontend_10004109"}},
    {NewsCategory::StoreSale, {"VAV_F_Frontend_10004110"}},
    {NewsCategory::WorldClubCupWinner, {"VAV_F_Frontend_10004111"}},
    {NewsCategory::TopPlayer, {"VAV_F_Frontend_10004112"}},
    {NewsCategory::TeamOfTheWeek, {"VAV_F_Frontend_10004113"}},
    {NewsCategory::DeveloperInterview, {"VAV_F_Frontend_10004114"}},
    {NewsCategory::Events, {"VAV_F_Frontend_10004115"}},
});

NewsManager& News() { return *Game::instance->newsManager; }

// A template because the list entry, the open article and the dialog box each declare these fields
// themselves, under the same names.
template <class Entry> void ShowHeader(Entry& outEntry, const NewsItem& inItem) {
    outEntry.headerText->SetText(inItem.title);
    outEntry.categoryText->SetText(Localisation::Localise(inItem.entry.category));
    outEntry.dateText->SetText(GameUtility::FormatDate(DateTime(inItem.entry.timestampUTC)));
    const auto& icons = *Databases::Get().newsIconDatabase;
    GameUtility::SetSpriteOptional(outEntry.categoryIcon,
                                   Sprite(icons.GetCategoryIcon(inItem.entry.icon, inItem.entry.category)));
}

// Without a sprite the image is hidden and keeps its old picture, so it must not be shown again
// without a new one.
void ShowImage(const Ref<Image>& outImage, const Sprite& inSprite) {
    GameUtility::SetActive(outImage, static_cast<bool>(inSprite));
    if (outImage && inSprite) outImage->SetPicture(inSprite);
}

// An article that has gone, has no timer or has run out gives a time of zero or less, which hides
// the timer. As this is called again and again, a running timer disappears by itself at the end.
template <class Entry> void ShowTimer(Entry& outEntry, const std::string& inNewsID) {
    const NewsItem* item = News().Find(inNewsID);
    TimeSpan left = item && item->ActionHasTimer() ? item->GetActionRemainingTime() : TimeSpan();
    GameUtility::SetActive(outEntry.timerContainer, left > TimeSpan());
    if (left > TimeSpan())
        GameUtility::SetTextOptional(outEntry.timerText, GameUtility::GetSimpleTimeSpanString(left));
}

// What the collect button gives, or has given.
template <class Article> void ShowGift(Article& outArticle, const NewsDataEntry& inNews) {
    // A claimable article that is neither waiting nor claimed gets the gift, the button and the
    // collected mark all switched off.
    bool isWaiting = inNews.HasGift(TimeManager::UTCNow()),
         isCollected = inNews.IsClaimable() && inNews.hasClaimed;
    GameUtility::SetActive(outArticle.gift, isWaiting || isCollected);
    GameUtility::SetActive(outArticle.collectButton, isWaiting);
    GameUtility::SetActive(outArticle.collectedContainer, isCollected);
    if (!outArticle.gift || !inNews.IsClaimable()) return;
    const std::string gift = inNews.GetActionField(1);
    if (inNews.actionType == NewsActionType::ClaimFootballerCompensation) {
        auto id = Numbers::ParseInt(gift);
        // Field 1 must be a number here, the footballer's ID; otherwise there is nothing to show
        // and the gift is hidden.
        if (!id) return GameUtility::SetActive(outArticle.gift, false);
        Footballer footballer(*id, *id);
        // The portrait may arrive after this function has returned. The name is therefore copied
        // out of the local footballer, and the gift's Ref is tested before use.
        footballer.LoadPortrait(
            [item = outArticle.gift, name = footballer.GetLastName()](const Sprite& face) {
                if (item) item->Setup(face, name);
            });
    } else if (auto reward = RewardItemData::Parse(gift)) {
        outArticle.gift->Setup(*reward);
    } else {
        // A gift that can't be parsed is hidden, or the entry would still show what an earlier
        // article gave.
        GameUtility::SetActive(outArticle.gift, false);
    }
}

// Whether an article's button leads somewhere: links to events only work while there is one.
bool IsAvailable(const NewsDataEntry& inNews) {
    // Claimable articles are refused because the collect button serves them, which keeps the two
    // buttons from appearing together.
    if (inNews.actionType == NewsActionType::None || inNews.IsClaimable()) return false;
    bool isEvent = inNews.actionType == NewsActionType::ScreenLink &&
                   inNews.GetActionField(1) == NameOf(Screen::EventsScreen);
    return !isEvent || (IsOpen(CompetitionsDatabase::Competition::TournamentEvent) &&
                        Game::instance->eventsManager->GetMostRecentActiveEvent());
}

}

void UINewsScreenArticleHeader::Created() {
    selectButton->onClick.ListenAlways([this] {
        // Copies, because the call may refill the list that this entry is in.
        if (auto tell = mOnNewsClicked) tell(std::string(mNewsID));
    });
}

// The ID must belong to an article that News() still has, as the result of Find is dereferenced at
// once. List keeps to this by taking the IDs from the very list it walks.
void UINewsScreenArticleHeader::Setup(const std::string& inNewsID,
                                      std::function<void(const std::string&)> inOnNewsClicked) {
    mNewsID = inNewsID;
    mOnNewsClicked = std::move(inOnNewsClicked);
    const NewsItem& item = *News().Find(inNewsID);
    ShowHeader(*this, item);
    bool showsImage = item.image && item.entry.articleType == NewsArticleType::Main;
    GameUtility::SetActive(imageContainer, showsImage);
    if (showsImage) ShowImage(newsImage, item.image);
    GameUtility::SetActive(isNewContainer, item.entry.isNew);
    GameUtility::SetActive(giftContainer, item.entry.HasGift(TimeManager::UTCNow()));
    ShowTimer(*this, mNewsID);
}

// News() goes through Game::instance, so the timer is left alone while no game is active.
void UINewsScreenArticleHeader::Step() {
    if (Game::IsActive()) ShowTimer(*this, mNewsID);
}

// Both buttons share one handler, which tells a claim from a link by the article itself. Closing
// hides the view before onClose runs, as the screen then rebuilds its list.
void UINewsScreenArticleDetails::Created() {
    actionButton->onClick.ListenAlways([this] { OnActionButton(); });
    collectButton->onClick.ListenAlways([this] { OnActionButton(); });
    closeButton->onClick.ListenAlways([this] {
        GetObject().SetActive(false);
        if (onClose) onClose();
    });
}

// Also serves as the refresh after a claim. If the article no longer exists, the whole view is
// hidden and its old texts stay untouched.
void UINewsScreenArticleDetails::Setup(const std::string& inNewsID) {
    mNewsID = inNewsID;
    const NewsItem* item = News().Find(inNewsID);
    GetObject().SetActive(item != nullptr);
    if (!item) return;
    ShowHeader(*this, *item);
    bodyText->SetText(item->content);
    ShowImage(newsImage, item->image);
    actionText->SetText(item->actionText);
    GameUtility::SetActive(actionButton, IsAvailable(item->entry));
    ShowGift(*this, item->entry);
}

// NewsScreen calls this without checking whether an article is open, so it has to cope with an ID
// that finds nothing; ShowTimer does.
void UINewsScreenArticleDetails::OnUpdate() { ShowTimer(*this, mNewsID); }

void UINewsScreenArticleDetails::OnActionButton() {
    const NewsItem* item = News().Find(mNewsID);
    if (!item) return;
    if (!item->entry.IsClaimable()) return NewsScreen::DoNewsAction(item->entry);
    auto& place = collectButton->GetRectangle();
    Game::instance->financesManager->SetParticleTranforms(place, {}, place);
    // The answer may come after this view is destroyed, hence the tested Ref. It uses the ID held
    // at that moment, so an article opened in the meantime isn't replaced by the claimed one.
    News().ClaimCompensation(mNewsID, [self = Ref(*this)] {
        if (self) self->Setup(self->mNewsID);
    });
}

void UINewsDialogBox::ShowUrgent() {
    if (const NewsItem* item = News().GetLatestUrgentNews())
        UIManager::instance->dialogBoxManager->GetDialog<UINewsDialogBox>()->ShowNews(item->entry.newsID);
}

void UINewsDialogBox::OnStart() {
    UIDialogBox::OnStart();
    leftButton->onClick.ListenAlways([this] { ModifyIndex(-1); });
    rightButton->onClick.ListenAlways([this] { ModifyIndex(1); });
    actionButton->onClick.ListenAlways([this] { OnActionButton(); });
    collectButton->onClick.ListenAlways([this] { OnActionButton(); });
    // The ID is copied into the inner callback, so opening the article doesn't depend on this
    // dialog box once it is hidden.
    showNewsButton->onClick.ListenAlways([this] {
        Hide();
        UIManager::instance->ChangeScreen<NewsScreen>(
            true, nullptr, [id = mNewsID](NewsScreen& screen) { screen.Open(id); });
    });
}

// A step of 0 fills in the article without moving away from it.
void UINewsDialogBox::ShowNews(const std::string& inNewsID) {
    mNewsID = inNewsID;
    ModifyIndex(0);
    Show();
}

void UINewsDialogBox::ModifyIndex(int32_t inDelta) {
    const auto& news = News().GetNews();
    // With no articles, last would be -1, and std::clamp needs a lower bound that isn't above the
    // upper one.
    if (news.empty()) return;
    auto last = static_cast<int32_t>(news.size()) - 1;
    auto current = std::ranges::find(news, mNewsID, [](const NewsItem& item) { return item.entry.newsID; });
    // An ID that is no longer in the list counts as one past the end and lands on the last
    // article: of 5 articles it gives index 5, clamped to 4, shown as "5/5". A step beyond either
    // end stays where it is.
    int32_t index = std::clamp(static_cast<int32_t>(current - news.begin()) + inDelta, 0, last);
    const NewsItem& item = news[static_cast<size_t>(index)];
    mNewsID = item.entry.newsID;
    newsCountLabel->SetText(fmt::format("{}/{}", index + 1, last + 1));
    leftButton->SetInteractable(index > 0);
    rightButton->SetInteractable(index < last);
    ShowHeader(*this, item);
    bodyText->SetText(item.content);
    ShowImage(newsImage, item.image);
    actionText->SetText(item.actionText);
    GameUtility::SetActive(actionButton, IsAvailable(item.entry));
    ShowGift(*this, item.entry);
    articleScroll->SetVelocity({0, 0}); // the last article may still glide
    articleScroll->SetPosition({0, 1});
}

void UINewsDialogBox::OnActionButton() {
    Hide();
    News().ReadNews(mNewsID);
    // Looked up only after ReadNews, so that the pointer isn't older than anything that call
    // changes.
    if (const NewsItem* item = News().Find(mNewsID)) NewsScreen::DoNewsAction(item->entry);
}

// Only the article on display is marked as read; those passed with the arrows are not marked here.
void UINewsDialogBox::OnCloseButton() {
    News().ReadNews(mNewsID);
    UIDialogBox::OnCloseButton();
}

void NewsScreen::DoNewsAction(const NewsDataEntry& inNews) {
    std::string target = inNews.GetActionField(1);
    switch (inNews.actionType) {
    case NewsActionType::WebLink:
        // Targets with any other scheme are ignored without a message.
        if (target.starts_with("https://") || target.starts_with("http://")) Device::OpenWebAddress(target);
        break;
    case NewsActionType::ScreenLink:
        // Events are entered through their own function, so this name must be caught before the
        // general lookup. A name that matches no screen does nothing.
        if (target == NameOf(Screen::EventsScreen)) return EventsScreen::EnterScreen();
        if (auto screen = ValueOf<Screen>(target)) UIManager::instance->ChangeScreen(*screen, true);
        break;
    case NewsActionType::StoreLink:
        if (auto mode = ValueOf<StoreScreen::Mode>(target)) StoreScreen::Open(*mode);
        break;
    case NewsActionType::ClaimCurrencyCompensation:
    case NewsActionType::ClaimFootballerCompensation:
    case NewsActionType::ClaimPackCompensation:
        // Checked again at the press, since time has passed since the button was drawn.
        if (inNews.HasGift(TimeManager::UTCNow()))
            News().ClaimCompensation(inNews.newsID, [] {
                UIManager::instance->RefreshCurrentScreen(false); // it may have been a pack
            });
        break;
    // Listed instead of a default, so that a compiler that checks enum switches can point out a
    // new action type.
    case NewsActionType::None:
    case NewsActionType::Count:
        break;
    }
}

void NewsScreen::OnStart() {
    UIScreen::OnStart();
    GameUtility::AddOnClickListener(loadMoreButton, [this] {
        mShowAmount += articlesAtOnce;
        GenerateNewsHeaders();
    });
    articleDetails->onClose = [this] { GenerateNewsHeaders(); };
    // The callback stores the bare pointer, so page must outlive the button, as string literals
    // do.
    auto lead = [](const Ref<Button>& button, const char* page) {
        GameUtility::AddOnClickListener(
            button, [page] { Device::OpenWebAddress(UITextLinkOpener::publisher + page); });
    };
    lead(facebookButton, "/community");
    lead(twitterButton, "/posts");
}

void NewsScreen::OnEnter() {
    UIScreen::OnEnter();
    articleDetails->GetObject().SetActive(false);
    GenerateNewsHeaders();
}

void NewsScreen::GenerateNewsHeaders() {
    const auto& news = News().GetNews();
    GameUtility::SetActive(listContainer, true);
    List(*articles, mShowAmount);
    GameUtility::SetActive(noNewsContainer, news.empty());
    // With 7 articles the list shows 3, then 6, and the button goes away when the amount reaches
    // 9.
    GameUtility::SetActive(loadMoreButton, mShowAmount < static_cast<int32_t>(news.size()));
    RefreshNavigation();
}

void NewsScreen::List(GridList& outList, int32_t inAmount, std::string_view inLeftOut) {
    outList.HideAllEntries();
    for (const NewsItem& item : News().GetNews()) {
        // Skipped before the count goes down, so the article left out costs no place: with 3
        // wanted of 5 and the first left out, the second to fourth appear.
        if (item.entry.newsID == inLeftOut) continue;
        if (inAmount-- <= 0) break;
        auto* header = outList.GetOrCreateNextItem<UINewsScreenArticleHeader>();
        header->Setup(item.entry.newsID, [this](const std::string& id) { OnNewHeaderClicked(id); });
        // Entries are reused, and HideAllEntries has switched off the old ones.
        header->GetObject().SetActive(true);
    }
}

void NewsScreen::OnNewHeaderClicked(const std::string& inNewsID) {
    const NewsItem* item = News().Find(inNewsID);
    if (!item) return;
    // Such an article has no page of its own: the click performs its action and the list stays.
    if (item->entry.isHeaderOnly) {
        DoNewsAction(item->entry);
    } else {
        GameUtility::SetActive(listContainer, false);
        articleDetails->Setup(inNewsID);
        List(*otherArticles, articlesAtOnce, inNewsID);
        GameUtility::SetActive(otherArticlesTitle, otherArticles->NextIndex() > 0);
        if (articleScroll) articleScroll->SetPosition({0, 1});
    }
    News().ReadNews(inNewsID);
}

// Back first closes an open article and returns to the list; only from the list does it leave the
// screen.
UIManager::NavigationResult NewsScreen::OnBackButton() {
    if (!articleDetails->GetObject().IsActive()) return UIScreen::OnBackButton();
    articleDetails->GetObject().SetActive(false);
    GenerateNewsHeaders();
    return UIManager::NavigationResult::HandledByScreen;
}

void NewsScreen::OnUpdate() {
    UIScreen::OnUpdate();
    articleDetails->OnUpdate();
}

void NewsScreen::OnExit() {
    articleDetails->GetObject().SetActive(false);
    // The next visit starts with the short list again.
    mShowAmount = articlesAtOnce;
    UIScreen::OnExit();
}

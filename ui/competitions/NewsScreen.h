#pragma once

#include "ui/framework/UIDialogBox.h"
#include "ui/framework/UIScreen.h"

class Button;
class GridList;
class Image;
class Label;
class UIRewardItem;
struct NewsDataEntry;

// An article in the list.
class UINewsScreenArticleHeader : public Component {
public:
    COMPONENT(UINewsScreenArticleHeader, Component, headerText, categoryText, dateText, categoryIcon,
              isNewContainer, giftContainer, timerContainer, timerText, imageContainer, newsImage,
              selectButton)
    Required<Label> headerText, categoryText, dateText;
    Ref<Image> categoryIcon;
    Ref<Object> imageContainer; // shown for main articles with a picture
    Ref<Image> newsImage;
    Ref<Object> isNewContainer;
    Ref<Object> giftContainer;  // something can be collected
    Ref<Object> timerContainer; // shown if its action is limited in time
    Ref<Label> timerText;
    Required<Button> selectButton;

    void Setup(const std::string& inNewsID, std::function<void(const std::string& inNewsID)> inOnNewsClicked);

protected:
    void Created() override;
    void Step() override;

private:
    std::string mNewsID;
    std::function<void(const std::string&)> mOnNewsClicked;
};

// A whole article, with a button that leads somewhere or collects a gift.
class UINewsScreenArticleDetails : public Component {
public:
    COMPONENT(UINewsScreenArticleDetails, Component, headerText, categoryText, dateText, bodyText,
              categoryIcon, newsImage, actionButton, actionText, collectButton, collectedContainer,
              closeButton, timerContainer, timerText, gift)
    Required<Label> headerText, categoryText, dateText, bodyText;
    Ref<Image> categoryIcon, newsImage;
    Required<Button> actionButton, collectButton; // one of them at most
    Ref<UIRewardItem> gift;                       // what can be collected
    Required<Label> actionText;
    Ref<Object> collectedContainer;
    Required<Button> closeButton;
    Ref<Object> timerContainer; // shown if its action is limited in time
    Ref<Label> timerText;

    std::function<void()> onClose;

    void Setup(const std::string& inNewsID);
    void OnUpdate(); // each frame while its screen is open

protected:
    void Created() override;

private:
    void OnActionButton();

    std::string mNewsID;
};

// The articles one by one, over any screen. It opens by itself for urgent news.
class UINewsDialogBox : public UIDialogBox {
public:
    COMPONENT(UINewsDialogBox, UIDialogBox, headerText, categoryText, dateText, bodyText, categoryIcon,
              newsImage, articleScroll, newsCountLabel, leftButton, rightButton, actionButton, actionText,
              collectButton, collectedContainer, showNewsButton, gift)
    Required<Label> headerText, categoryText, dateText, bodyText, newsCountLabel;
    Ref<Image> categoryIcon, newsImage;
    Required<ScrollView> articleScroll;
    Required<Button> leftButton, rightButton; // to the newer and the older one
    Required<Button> actionButton, collectButton;
    Ref<Object> collectedContainer;
    Ref<UIRewardItem> gift;
    Required<Label> actionText;
    Required<Button> showNewsButton; // to the screen with all of them

    static void ShowUrgent(); // if there is something urgent that wasn't read
    void ShowNews(const std::string& inNewsID);

    void OnStart() override;
    void OnCloseButton() override;

private:
    void ModifyIndex(int32_t inDelta);
    void OnActionButton();

    std::string mNewsID;
};

// What the publisher has written, the newest first.
class NewsScreen : public UIScreen {
public:
    COMPONENT(NewsScreen, UIScreen, listContainer, articles, articleDetails, articleScroll, otherArticles,
              otherArticlesTitle, noNewsContainer, loadMoreButton, facebookButton, twitterButton)
    Ref<Object> listContainer; // hidden while an article is read
    Required<GridList> articles;
    Required<UINewsScreenArticleDetails> articleDetails;
    Ref<ScrollView> articleScroll;
    Required<GridList> otherArticles; // below the one that is read
    Ref<Object> otherArticlesTitle;
    Ref<Object> noNewsContainer;
    Ref<Button> loadMoreButton;
    Ref<Button> facebookButton, twitterButton; // to the community and the posts on the publisher's site

    void Open(const std::string& inNewsID) { OnNewHeaderClicked(inNewsID); }
    // What an article's button leads to.
    static void DoNewsAction(const NewsDataEntry& inNews);

    void OnStart() override;
    void OnEnter() override;
    void OnUpdate() override;
    void OnExit() override;
    UIManager::NavigationResult OnBackButton() override;

private:
    static constexpr int32_t articlesAtOnce = 3;

    void GenerateNewsHeaders();
    void List(GridList& outList, int32_t inAmount, std::string_view inLeftOut = {});
    void OnNewHeaderClicked(const std::string& inNewsID);

    int32_t mShowAmount = articlesAtOnce;
};

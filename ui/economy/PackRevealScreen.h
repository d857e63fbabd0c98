#pragma once
// Opens a footballer pack and turns its cards one by one, the best one last. The footballers are already in
// the squad before the first card turns: this screen is only the show.
//
//     UIManager::instance->ChangeScreen<PackRevealScreen>(true, [](PackRevealScreen& screen) {
//         screen.AddStorePurchase("", "Basic"); // one that the club holds
//     });

#include "backend/contract/FootballerFunctions.h"
#include "ui/framework/UIScreen.h"

class Button;
class GridList;
class Image;
class Label;
class UIPackRevealScreenFootballerCard;
class UIStoreBundleEntry;
struct FootballerPackEntry;

class PackRevealScreen : public UIScreen {
public:
    CLASS_ENUM(State, Start, PackReveal, Revealing, RevealAll, StoreBundleReveal, Count)

    COMPONENT(PackRevealScreen, UIScreen, revealSequenceButtons, wholeScreenButton, skipButton, packView,
              revealingView, revealAllView, packImage, packNameLabel, cardNumberText,
              nextCardIsLegendaryContainers, cardsRemaining, revealingPlayerData, revealAllPlayerData,
              singleRevealPlayerData, adlockFootballer, watchAdContainer, watchAdSuperstarContainer,
              watchAdButtons, adLockFootballerContainer, adLockFootballerPlayerData, proContainers,
              noProPlayerFoundContainer, superstarTokenContainers, superstarTokenEarned, openingContainer,
              lightColorBackings, regularColorBackings, storeBundleEntry)

    std::vector<Ref<Button>> revealSequenceButtons; // a tap anywhere: skips the running animation, or goes on
    Ref<Button> wholeScreenButton; // one of them; hidden at the end, where the user presses a real button
    Required<Button> skipButton;   // to all cards at once
    Required<Object> packView, revealingView, revealAllView; // the closed pack, one card, all cards
    std::vector<Ref<Image>> packImage;
    std::vector<Ref<Label>> packNameLabel;
    Ref<Label> cardNumberText;
    std::vector<Ref<Object>> nextCardIsLegendaryContainers;
    Ref<GridList> cardsRemaining; // face down
    Required<UIPackRevealScreenFootballerCard> revealingPlayerData;
    std::vector<Ref<UIPackRevealScreenFootballerCard>> revealAllPlayerData; // as many as the largest pack has
    Required<UIPackRevealScreenFootballerCard> singleRevealPlayerData;

    // Footballers who come only after an advert
    Ref<Label> adlockFootballer;
    Ref<Object> watchAdContainer, watchAdSuperstarContainer;
    std::vector<Ref<Button>> watchAdButtons;
    Ref<Object> adLockFootballerContainer;
    Ref<UIPackRevealScreenFootballerCard> adLockFootballerPlayerData;

    Ref<UIStoreBundleEntry> storeBundleEntry; // what has come with the footballer of a bundle

    std::vector<Ref<Object>> proContainers;
    Ref<Object> noProPlayerFoundContainer;
    std::vector<Ref<Object>> superstarTokenContainers;
    std::vector<Ref<Label>> superstarTokenEarned;
    Ref<Object> openingContainer;                                     // while the backend is asked
    std::vector<Ref<Image>> lightColorBackings, regularColorBackings; // in the colours of the pack

    // Call one of these before the screen is entered. The first takes a pack that has already been opened;
    // without a result it opens one that the club holds. The second buys a pack in the store; without a store
    // item it opens one that the club holds. The third shows the footballer of a store bundle.
    using Result = PlayFabInterfaces::OpenFootballerPackResult;
    void AddFootballerPackReveal(const std::string& inPackID, std::shared_ptr<Result> inResult);
    void AddStorePurchase(const std::string& inStoreItemID, const std::string& inFootballerPackID);
    void AddStoreBundlePurchase(const std::string& inStoreItemID,
                                const std::vector<int32_t>& inFootballerIDs);

    void OnStart() override;
    void OnEnter() override;
    void OnExit() override;
    UIManager::NavigationResult OnBackButton() override;
    bool AllowScreenChange(std::function<void()> inOnAllowScreenChange) override;
    void SetState(State inState);
    State GetState() const { return mCurrentState; }

private:
    using Entry = PlayFabInterfaces::FootballerPackResultEntry;
    using Card = UIPackRevealScreenFootballerCard;

    Routine OpenPack();
    void OnPackOpened(const Result& inResult);
    void SetupCards();
    void SetupCard(Card& outCard, const Entry& inEntry) const;
    void ShowBundle();
    void OnContinueRevealSequence();
    void ContinueRevealSequence();
    void Reveal(size_t inCard);
    void ShowRemaining();
    void RevealAll();
    void Leave();
    void WatchAdvert();
    void OnAdvertWatched();
    void ReportAdlockPack(bool inIsAdvertWatched) const;
    Card& GetCard(size_t inIndex) const;
    bool IsLegendary(const Entry& inEntry) const;

    State mCurrentState = State::Start;
    std::string mStoreItemID, mFootballerPackID;
    std::vector<int32_t> mBundleFootballerIDs;
    const FootballerPackEntry* mFootballerPack = nullptr;
    std::shared_ptr<Result> mOpenPackResult; // null until the backend has answered
    size_t mCurrentCard = 0;
    int32_t mTokenRevealIndex = -1; // the card after which the tokens are shown
    bool mIsOpeningWished = false;  // tapped before the answer was there
    bool mHasUnlockedPro = false;
    bool mIsAdlockSettled = false;
};

#pragma once
// What is in a footballer pack, and the button that opens or buys it:
//
//     auto* dialog = UIManager::instance->dialogBoxManager->GetDialog<UIPurchaseFootballerPackDialogBox>();
//     dialog->Show("Basic", 2);     // two that the club holds
//     dialog->Show(product, buy);   // one from the store

#include "club/SquadManager.h"
#include "ui/framework/UIDialogBox.h"

class GridList;
class Image;
class Label;
class StoreProduct;
class UICardColors;
class UIFinancesButton;
class UIPlayerData;
class UIPurchasePackSquadFullWidget;
struct FootballerPackEntry;

// The chances of a pack as two cards: the lowest tier of its footballers, and the best possible one.
class UIPackChancesEntry : public Component {
public:
    COMPONENT(UIPackChancesEntry, Component, atleastColors, chanceOfColors)
    Ref<UICardColors> atleastColors, chanceOfColors;

    void Setup(const FootballerPackEntry& inPack);
};

class UIPurchaseFootballerPackDialogBox : public UIDialogBox {
public:
    COMPONENT(UIPurchaseFootballerPackDialogBox, UIDialogBox, financesButton, fullSquadWidget, packContainer,
              playerContainer, paidPackContainer, headerLabel, packSprite, overviewContainer, bestContainer,
              footballerCountLabel, cardCountLabel, dropTierLabel, highestRarityLabel, tierElements,
              proFootballerContainer, packCountContainer, packCountLabel, superstarContainer,
              superstarTokenLabel, fortunePackContainer, eligibleFortunePackContainer,
              ineligibleFortunePackContainer, fortunePackFootballers, freePackContainer,
              footballerCountContainer, vipContainer, freePlayersLabel, freeAdRewardPlayersLabel, freeButton,
              freeAdRewardButton, freeVIPButton, vipUpsaleContainer, getVIPButton, discountContainer,
              discountLabel, skipContainer, skipButton, footballerFinancesButton, footballerData,
              footballerAmountLabel, chancesEntry, dropRatesButton, guaranteeContainer,
              guaranteeFootballerList, descriptionLabel, lightColorBackings, regularColorBackings,
              darkColorBackings)

    Required<UIFinancesButton> financesButton;
    Required<UIPurchasePackSquadFullWidget> fullSquadWidget;
    Required<Object> packContainer, playerContainer; // a pack, a single footballer
    Required<Object> paidPackContainer;
    Required<Label> headerLabel;
    Ref<Image> packSprite;

    // What is in it
    Ref<Object> overviewContainer;
    Ref<Object> bestContainer; // what it has at best
    Ref<Label> footballerCountLabel, cardCountLabel, dropTierLabel, highestRarityLabel;
    std::vector<Ref<Object>> tierElements;
    Ref<Object> proFootballerContainer, packCountContainer;
    Ref<Label> packCountLabel;
    Ref<Object> superstarContainer;
    Ref<Label> superstarTokenLabel;
    Ref<UIPackChancesEntry> chancesEntry;
    Ref<Button> dropRatesButton;
    Ref<Label> descriptionLabel; // only for products of the store
    std::vector<Ref<Image>> lightColorBackings, regularColorBackings, darkColorBackings; // by pack

    // Packs with footballers that are known: four of the club's own, or one of a few
    Ref<Object> fortunePackContainer, eligibleFortunePackContainer, ineligibleFortunePackContainer;
    std::vector<Ref<UIPlayerData>> fortunePackFootballers;
    Ref<Object> guaranteeContainer;
    Required<GridList> guaranteeFootballerList;

    // The day's pack
    Ref<Object> freePackContainer, vipContainer, footballerCountContainer;
    std::vector<Ref<Label>> freePlayersLabel;
    Ref<Label> freeAdRewardPlayersLabel;
    std::vector<Ref<Button>> freeButton;
    Ref<Button> freeAdRewardButton, freeVIPButton;
    Ref<Object> vipUpsaleContainer;
    Ref<Button> getVIPButton;

    Ref<Object> discountContainer;
    Ref<Label> discountLabel;

    // A single footballer
    Ref<Object> skipContainer;
    Ref<Button> skipButton;
    Required<UIFinancesButton> footballerFinancesButton;
    Required<UIPlayerData> footballerData;
    Ref<Label> footballerAmountLabel;

    using Action = std::function<void()>;
    struct Cost {
        int32_t money = 0;
        int32_t influence = 0;
        int32_t discount = 0; // in %, already taken off
    };
    // Without an action, a pack that the club holds is opened.
    void Show(const std::string& inFootballerPackID, int32_t inPackCount, Action inOnConfirmPurchase,
              const Cost& inCost);
    void Show(const std::string& inFootballerPackID, int32_t inPackCount = 1) {
        Show(inFootballerPackID, inPackCount, nullptr, {});
    }
    void Show(const StoreProduct& inStoreProduct, Action inOnConfirmPurchase);
    void ShowDailyPack();

    struct FootballerOffer {
        SquadManager::FootballerPtr footballer;
        int32_t amount = 1; // cards
        Cost cost = {};
        bool canBeClosed = true;
        Action onSkip = nullptr;     // shown only with it
        Action onReleased = nullptr; // called once, after footballers were released to make room
    };
    void ShowFootballer(const FootballerOffer& inOffer, Action inOnConfirmPurchase);

    void OnStart() override;
    void OnCloseButton() override;
    using UIDialogBox::Show;

private:
    enum class View { Pack, DailyPack, Footballer };
    void ShowView(View inView);
    void ShowPack();
    void SetupPackData();
    void SetupFacts(const FootballerPackEntry& inPack);
    void SetupFortune(const FootballerPackEntry& inPack);
    void RefreshFinancesInteractable();
    void OnPlayersReleased();
    void OnPurchaseButton();
    void OnOpenDailyPack(bool inIsRewardVideoSeen);
    bool IsFortuneReady() const;

    std::string mFootballerPackID;
    Action mOnConfirmPurchase, mOnSkipButton, mOnPlayerReleased;
};

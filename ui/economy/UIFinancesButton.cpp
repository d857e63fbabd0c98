/*
 * Ties a price to an action: a click either runs the action or sends the user to where the missing
 * currency can be had. Setup stores both, draws the price and listens for changes of the balance;
 * until it is called, a click finds no action to run. OnClick leads to Press, which chooses
 * between the stored action and LeadToFunds. A second, optional button plays an advert and then
 * runs an action of its own. mHasClick connects a press with the next change of the balance, which
 * plays the completion animation.
 */
#include "ui/economy/UIFinancesButton.h"

#include "career/App.h"
#include "career/Game.h"
#include "data/NumberFormat.h"
#include "economy/FinancesManager.h"
#include "platform/base/Log.h"
#include "platform/ui/Animator.h"
#include "ui/economy/FundsDialogs.h"
#include "ui/economy/StoreScreen.h"
#include "ui/framework/ButtonVAV.h"
#include "ui/framework/UIConfirmDialogBox.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UILayout.h"
#include "ui/framework/UILoadingDialogBox.h"
#include "ui/framework/UISetters.h"
#include "ui/framework/UISmallInfoDialogBox.h"

#include <array>

COMPONENT_TYPE(UIFinancesButton)

using Mode = StoreScreen::Mode;

namespace {

// Goes into the label's text and nowhere else here, so changing it doesn't change how much time
// the advert's action takes off.
constexpr int32_t hoursLessByAdvert = 1;
constexpr int32_t freeText = 10001210;
constexpr int32_t hoursLessText = 10001632;
constexpr int32_t noMoneyText = 10001633;
constexpr int32_t noInfluenceText = 10001634;
constexpr int32_t noTokensText = 10002100;
constexpr int32_t packsGiveTokensText = 10002080;

std::string Full(int32_t inAmount) {
    return GameUtility::GetAutoScaledCurrencyString(static_cast<float>(inAmount),
                                                    GameUtility::CurrencyMode::Full);
}

bool CanPay(int32_t inAmount, Currency inCurrency) {
    return Game::instance->financesManager->CanAffordTransaction(inAmount, inCurrency);
}

}

void UIFinancesButton::Created() {
    GameUtility::AddOnClickListener(button, [this] { OnClick(); });
    if (!videoRewardButton) return;
    // A scene may leave this label unset. Then the first one below the video button is used, and
    // hidden ones count too, so it is found even while that part is switched off.
    if (!videoSkipButtonLabel)
        if (auto labels = videoRewardButton->GetObject().FindAllBelow<Label>(Hidden::Include);
            !labels.empty())
            videoSkipButtonLabel = labels.front();
    GameUtility::AddOnClickListener(videoRewardButton, [this] { OnVideoRewardButton(); });
    // Setup doesn't write this text, so a change of language has to write it again.
    mOnLanguageChange = Localisation::OnLanguageChange.Listen([this] { SetVideoRushTimerText(); });
    SetVideoRushTimerText();
}

void UIFinancesButton::SetVideoRushTimerText() {
    using enum AdPlacementType;
    // Only these three placements promise a shorter wait. Any other, such as the default Count,
    // reads as free.
    bool isRush =
        videoRewardType == RushStadium || videoRewardType == RushTraining || videoRewardType == RushScouting;
    GameUtility::SetTextOptional(videoSkipButtonLabel,
                                 Localisation::Localise(isRush ? hoursLessText : freeText,
                                                        {.stringValue1 = std::to_string(hoursLessByAdvert)}));
}

void UIFinancesButton::Setup(const std::string& inActionLabelText, const Price& inPrice,
                             Action inOnButtonAction, Action inOnRushVideoAction,
                             bool inButtonInteractableByDefault, bool inWatchedRushAd) {
    OnButtonClick = std::move(inOnButtonAction);
    mPrice = inPrice;
    mInteractable = inButtonInteractableByDefault;
    // IsAsked adds up the five virtual currencies, so a price that has just the real money text
    // counts as not asked, like a free one.
    if (button) button->SetGuarded(mPrice.IsAsked());
    GameUtility::SetTextOptional(actionLabel, inActionLabelText);
    ShowPrice();
    UpdateInteractabilityGraphics();
    mOnFinanceDataModified =
        FinancesManager::OnFinanceDataModified.Listen([this] { OnFinanceDataModified(); });

    // All four conditions must hold. An empty std::function converts to false, so a caller who
    // leaves out the video action gets no video part.
    bool showsVideo = inOnRushVideoAction && isRewardVideoAllowed && !inWatchedRushAd &&
                      AdvertisementManager::HasRewardedVideos();
    GameUtility::SetActive(videoRewardContainer, showsVideo);
    if (showsVideo) OnVideoButtonAction = std::move(inOnRushVideoAction);
}

void UIFinancesButton::ShowPrice() {
    std::string text = mPrice.realMoney;
    // isVirtual is fixed here, before anything is appended, so it tells whether there is a real
    // money text and stays true while amounts are added. With 2 tickets and 40 influence, the
    // second call finds the text no longer empty and puts a space between the two. With a real
    // money text, none of the virtual amounts is added.
    auto add = [&, isVirtual = text.empty()](int icon, int32_t amount, const std::string& number) {
        if (amount != 0 && isVirtual)
            text.append(fmt::format("{}<sprite={}>{}", text.empty() ? "" : " ", icon, number));
    };
    add(2, mPrice.tickets, std::to_string(mPrice.tickets));
    add(4, mPrice.influence, Full(mPrice.influence));
    add(0, mPrice.money, Full(mPrice.money));
    // Tokens and bricks have labels of their own. A price of 5 tokens alone therefore leaves this
    // text empty, which hides priceContainer below instead of calling the purchase free.
    if (text.empty() && mPrice.superstarTokens == 0 && mPrice.stadiumBricks == 0)
        text = Localisation::Localise(freeText);
    GameUtility::SetTextOptional(currencyLabel, text);
    GameUtility::SetActive(priceContainer, !text.empty());
    GameUtility::SetTextOptional(superstarTokenCostLabel, Full(mPrice.superstarTokens));
    GameUtility::SetActive(superstarTokenContainer, mPrice.superstarTokens != 0);
    GameUtility::SetTextOptional(stadiumBrickCostLabel, Full(mPrice.stadiumBricks));
    GameUtility::SetActive(stadiumBrickContainer, mPrice.stadiumBricks != 0);
}

// Also switches the video button, which the flag given to Setup leaves as it is.
void UIFinancesButton::SetInteractable(bool inState) {
    mInteractable = inState;
    GameUtility::SetInteractable(videoRewardButton, inState);
    UpdateInteractabilityGraphics();
}

// The real money text has no place in the result, so for such a price HasFunds asks about amounts
// of 0.
FinanceModifyData UIFinancesButton::GetPrice() const {
    FinanceModifyData price;
    price.moneyAmount = mPrice.money;
    price.influenceAmount = mPrice.influence;
    price.ticketAmount = mPrice.tickets;
    price.superstarTokenAmount = mPrice.superstarTokens;
    price.stadiumBrickAmount = mPrice.stadiumBricks;
    return price;
}

bool UIFinancesButton::HasFunds() const {
    return Game::instance && Game::instance->financesManager->CanAffordTransaction(GetPrice());
}

// Only the colour of the price shows that the club can't pay it. The button stays enabled, as it leads to the
// store.
void UIFinancesButton::UpdateInteractabilityGraphics() {
    if (button) button->SetInteractable(mInteractable);
    if (auto* look = dynamic_cast<ButtonVAV*>(button.Find())) look->SetInteractabilityState(mInteractable);
    auto colour = [&](const Ref<Label>& label, bool isTooMuch) {
        // A disabled button keeps the normal colour even if the price is too high.
        if (label) label->SetColour(isTooMuch && mInteractable ? Ink::Loss : Ink::Text);
    };
    // CanPay needs the game for the balance. Without one, the labels keep the colour they have.
    if (!Game::instance) return;
    // One label holds three currencies, so it changes colour as a whole as soon as one of them
    // falls short. If 40 influence is asked and the club has 30, enough money and tickets don't
    // help.
    colour(currencyLabel, !CanPay(mPrice.money, Currency::Money) ||
                              !CanPay(mPrice.influence, Currency::Influence) ||
                              !CanPay(mPrice.tickets, Currency::SuperLeagueCupTicket));
    colour(superstarTokenCostLabel, !CanPay(mPrice.superstarTokens, Currency::SuperstarToken));
    colour(stadiumBrickCostLabel, !CanPay(mPrice.stadiumBricks, Currency::StadiumBrick));
}

void UIFinancesButton::OnFinanceDataModified() {
    UpdateInteractabilityGraphics();
    // Reads and clears the flag in one step, so one press plays the animation at most once,
    // however many changes of the balance follow.
    if (std::exchange(mHasClick, false)) PlayCompleteAnimation();
}

void UIFinancesButton::PlayCompleteAnimation() {
    if (!onCompleteAnimation) return;
    if (animationName.empty())
        onCompleteAnimation->PlayAgain();
    else
        onCompleteAnimation->Play(animationName);
}

void UIFinancesButton::OnClick() {
    try {
        Press();
    } catch (...) {
        // The game has many of these buttons, so the log names the one that failed.
        const UIScreen* screen = UIManager::instance->CurrentScreen();
        Log::Warning("UIFinanceButton OnClick exception. Current Screen: " +
                     (screen ? screen->GetObject().Name() : "") +
                     ". Path: " + GameUtility::GetPath(GetObject()));
        // Passed on as it was, so the log entry doesn't hide the failure from the caller.
        throw;
    }
}

void UIFinancesButton::Press() {
    // OnClick is public and can be called without the button, so the state is tested here too.
    if (!mInteractable || !Game::IsActive()) return;
    // Set before the action runs, so that a change of the balance within the action already finds
    // it.
    mHasClick = true;
    const auto* funds = UIManager::instance->dialogBoxManager->GetDialog<UIInsufficientFundsDialogBox>();
    bool isOnStoreScreen = dynamic_cast<StoreScreen*>(UIManager::instance->CurrentScreen()) != nullptr;
    // Besides enough funds, two cases let the action run: the scene leaves the decision to the
    // backend, or the dialog about missing funds is already open outside the store. Without the
    // latter, a press there would lead back to the same dialog.
    if (HasFunds() || skipHasFundsCheck || (!isOnStoreScreen && funds && funds->IsShown())) {
        if (Action action = OnButtonClick) action(); // a copy: it may set the button up again
        return;
    }
    LeadToFunds();
}

// Press comes here when the club can't pay. The order of the tests matters: the store screen
// first, then prices that aren't short of tokens, then the conversion of influence, and the packs
// as the last resort.
void UIFinancesButton::LeadToFunds() {
    UIDialogBoxManager& dialogs = *UIManager::instance->dialogBoxManager;
    const FinancesManager& finances = *Game::instance->financesManager;
    if (auto* store = dynamic_cast<StoreScreen*>(UIManager::instance->CurrentScreen())) {
        dialogs.CloseAll();
        // Money goes first. If both money and influence are short, the message and the scrolling
        // are about money alone. If neither is, the shortage lies in another currency and the
        // store stays where it is.
        bool hasMoney = CanPay(mPrice.money, Currency::Money);
        if (hasMoney && CanPay(mPrice.influence, Currency::Influence)) return;
        UISmallInfoDialogBox::Show(Localisation::Localise(hasMoney ? noInfluenceText : noMoneyText));
        store->SetStoreScrollTarget(hasMoney ? Mode::Influence : Mode::Money);
        return;
    }
    int32_t tokens = mPrice.superstarTokens;
    // With no tokens asked, or enough of them, something else must be missing, and the general
    // dialog gets the whole price.
    if (tokens < 1 || CanPay(tokens, Currency::SuperstarToken))
        return dialogs.GetDialog<UIInsufficientFundsDialogBox>()->Show(GetPrice());
    // The answer may come after this button is gone, so the callback holds a Ref and tests it
    // instead of relying on this.
    if (finances.CanConvertInfluenceToSuperstarTokens(tokens))
        return dialogs.GetDialog<CurrencyConversionDialogBox>()->Show(
            tokens, [self = Ref(*this)](bool success) {
                if (self) self->OnSuperstarTokensConverted(success);
            });
    constexpr int32_t toStoreText = 10001577;
    auto* question = dialogs.GetDialog<UIConfirmDialogBox>();
    question->Setup(
        UIConfirmDialogBox::Icon::SuperstarTokens, Localisation::Localise(noTokensText),
        Localisation::Localise(packsGiveTokensText), [] { StoreScreen::Open(Mode::Packs); }, nullptr);
    question->NameDeed(toStoreText);
    question->Show();
}

// Calls the action directly instead of going through Press, so the funds aren't checked again
// after the conversion. The dialogs close even if it failed.
void UIFinancesButton::OnSuperstarTokensConverted(bool inSuccess) {
    UIManager::instance->dialogBoxManager->CloseAll();
    if (Action action = OnButtonClick; inSuccess && action) action();
}

void UIFinancesButton::OnVideoRewardButton() {
    App::instance->advertisementManager->RequestAdvert(
        videoRewardType,
        [self = Ref(*this)] {
            if (self) self->OnVideoComplete();
        },
        -1);
}

void UIFinancesButton::OnVideoComplete() {
    // The action is taken out before it runs, so one Setup gives one reward, and an action that
    // calls Setup again doesn't lose the new one.
    if (Action action = std::exchange(OnVideoButtonAction, nullptr)) action();
}

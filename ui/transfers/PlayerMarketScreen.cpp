/*
 * Moves between three states: the reveal of new superstars, the list of offers, and the card of
 * one who has just signed. SetState is the centre: it shows the container of the state, sets the
 * navigation and then fills in the content. The manager owns both the queue of reveals and the
 * offers; the screen takes names off that queue as it shows them. A signing goes from a widget
 * through the info dialog to the manager, and its answer picks the next state. While the list is
 * open, OnUpdate counts down and asks for new offers when the time is up.
 */
#include "ui/transfers/PlayerMarketScreen.h"

#include "backend/TimeManager.h"
#include "career/Game.h"
#include "club/SuperstarTransferManager.h"
#include "club/SuperstarTransferUserData.h"
#include "club/Team.h"
#include "data/DesignData.h"
#include "data/NumberFormat.h"
#include "data/TimeFormat.h"
#include "economy/FinancesManager.h"
#include "platform/base/Preferences.h"
#include "ui/club/UIPlayerData.h"
#include "ui/club/UIPlayerInfoDialogBox.h"
#include "ui/club/UISquadDialogBox.h"
#include "ui/club/UITeamData.h"
#include "ui/economy/StoreScreen.h"
#include "ui/economy/UIPackRevealScreenFootballerCard.h"
#include "ui/framework/GridList.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UINavigation.h"
#include "ui/framework/UIParticleWidget.h"
#include "ui/framework/UIServices.h"
#include "ui/framework/UISetters.h"
#include "ui/transfers/UIPlayerMarketScreenFootballerWidget.h"
#include "ui/transfers/UISuperstarsInfoDialogBox.h"

COMPONENT_TYPE(PlayerMarketScreen)

using namespace GameUtility;

namespace {

// Compared with the index of an offer, not with its place in the list: 0 and 1 go to topList, 2
// and above to playerList.
constexpr int32_t topSaleCount = 2;
constexpr int32_t signingText = 10002069;
constexpr int32_t renewalText = 10002071;
const std::string seenKey = "SEEN_SUPERSTAR_INITIAL";

SuperstarTransferManager& Manager() { return *Game::instance->superstarTransferManager; }
UIDialogBoxManager& Dialogs() { return *UIManager::instance->dialogBoxManager; }

}

void PlayerMarketScreen::OnStart() {
    UIScreen::OnStart();
    AddOnClickListener(revealPlayerContinueButton, [this] { OnRevealPlayerContinueButton(); });
    AddOnClickListener(revealPlayerSkipButton, [this] { OnRevealPlayerSkipButton(); });
    AddOnClickListener(signedPlayerContinueButton, [this] { SetState(State::TransferList); });
    AddOnClickListener(goToStoreButton, [] { StoreScreen::Open(StoreScreen::Mode::Packs); });
    AddOnClickListener(viewSquadButton, [] { Dialogs().GetDialog<UISquadDialogBox>()->Show(); });
    AddOnClickListener(infoButton, [] { Dialogs().GetDialog<UISuperstarsInfoDialogBox>()->Show(); });
}

void PlayerMarketScreen::OnEnter() {
    UIScreen::OnEnter();
    mRefreshingTransferList = false; // an answer that never came must not block the next refresh
    if (teamData) teamData->Setup(BaseGameManager::GetTeam());
    const auto& design = PlayFabInterfaces::DesignData::Instance();
    GameUtility::TextValues lengths{.stringValue1 = std::to_string(design.superstarContractsFromTransfer),
                                    .stringValue2 = std::to_string(design.superstarContractExtensionLength)};
    SetTextOptional(contractLengthLabel, Localisation::Localise(signingText, lengths));
    SetTextOptional(helpTextLabel, Localisation::Localise(renewalText, lengths));
    // On the first visit the manager is asked to fill the queue of reveals. This has to come
    // before the queue is checked below, or the user would land on the list. The preference is
    // stored at once, so it happens a single time.
    if (Preferences::GetInt(seenKey, 0) == 0) {
        Preferences::SetInt(seenKey, 1);
        Manager().AddPlayerReveal();
    }
    SetState(Manager().revealFootballers.empty() ? State::TransferList : State::PlayerReveal);
}

void PlayerMarketScreen::OnExit() {
    // The dialog may still offer a signing that belongs to this screen, so it doesn't outlive the
    // visit.
    Dialogs().GetDialog<UIPlayerInfoDialogBox>()->Hide();
    UIScreen::OnExit();
}

// First back to the list, which lies below a card.
UIManager::NavigationResult PlayerMarketScreen::OnBackButton() {
    if (mState == State::TransferList) return UIScreen::OnBackButton();
    // Leaving the reveal counts as skipping it, so that the queue and the notification are cleared
    // too. A plain change of state would leave the remaining names in the queue for the next
    // visit.
    mState == State::PlayerReveal ? OnRevealPlayerSkipButton() : SetState(State::TransferList);
    return UIManager::NavigationResult::HandledByScreen;
}

// Whatever the new state reads has to be in place before the call: a name in the queue for
// PlayerReveal, and mSignFootballerID for SignPlayer.
void PlayerMarketScreen::SetState(State inState) {
    mState = inState;
    SetActive(stateContainers, true, Number(inState));
    UIManager::instance->navigation->SetMode(inState == State::TransferList ? UINavigation::Mode::ShowBoth
                                                                            : UINavigation::Mode::Hidden);
    switch (inState) {
    case State::PlayerReveal:
        return SetupPlayerReveal();
    case State::TransferList:
        return ShowTransferList();
    case State::SignPlayer:
        return ShowSignedPlayer();
    }
}

// New names

void PlayerMarketScreen::SetupPlayerReveal() {
    // The queue must not be empty here; OnEnter and the continue button check that first. The name
    // is removed before it is shown, so an empty queue means that the last one is on display, not
    // that all have been dismissed.
    auto& queue = Manager().revealFootballers;
    auto [id, seed] = queue.front();
    queue.erase(queue.begin());
    auto footballer = std::make_shared<Footballer>(id, seed);
    revealFootballer->Setup(footballer, footballer, 0, false);
    revealFootballer->OpenPack();
}

// The first tap ends the animation.
void PlayerMarketScreen::OnRevealPlayerContinueButton() {
    // With two names, the first is shown on entry and one is left in the queue. A tap after its
    // animation shows the second, and the next such tap finds the queue empty and moves on to the
    // list.
    if (revealFootballer->IsInAnimation()) return revealFootballer->SkipAnimateUpgradeBar();
    if (Manager().revealFootballers.empty()) return OnRevealPlayerSkipButton();
    SetupPlayerReveal();
}

void PlayerMarketScreen::OnRevealPlayerSkipButton() {
    if (revealFootballer->IsInAnimation()) revealFootballer->SkipAnimateUpgradeBar();
    // Drops the names that haven't been shown as well, so they won't be revealed on the next
    // visit.
    Manager().revealFootballers.clear();
    Manager().ClearNewSuperstarsNotification();
    SetState(State::TransferList);
}

// The list

void PlayerMarketScreen::ShowTransferList() {
    // Nobody is being signed any more once the list is back.
    mSignFootballerID = -1;
    // Both lists are emptied from view before entries are handed out again, so that those of a
    // longer earlier list don't remain.
    topList->HideAllEntries();
    playerList->HideAllEntries();
    const auto& offers = Manager().GetData().transferList;
    for (const SuperstarTransferData& offer : offers) {
        bool isTop = offer.index < topSaleCount;
        (isTop ? topList : playerList)
            ->GetOrCreateNextItem<UIPlayerMarketScreenFootballerWidget>()
            ->Setup(
                offer, [this](const auto& widget) { OnClickSuperstar(widget); }, isTop);
    }
    SetActive(transferListEmptyContainers, offers.empty());
    ShowNextRefresh();
}

void PlayerMarketScreen::ShowNextRefresh() {
    SetTextOptional(starTokenLabel, GetAutoScaledCurrencyString(
                                        static_cast<float>(Game::instance->financesManager->superstarTokens),
                                        CurrencyMode::Full));
    TimeSpan left = DateTime(Manager().GetData().nextRefreshUTC) - TimeManager::UTCNow();
    // The time can be up already while this is still called, during the second of grace in
    // OnUpdate or while a dialog is open. The label then stays at zero instead of turning
    // negative.
    SetTextOptional(nextRefresh, GetShortTimeSpanString(std::max(left, TimeSpan())));
}

void PlayerMarketScreen::OnUpdate() {
    UIScreen::OnUpdate();
    if (mState != State::TransferList || mRefreshingTransferList) return;
    // Waits until more than a second has passed since the due time. For a refresh due at 12:00:00,
    // the label is still updated at 12:00:01, and new offers are requested just after that.
    if (DateTime(Manager().GetData().nextRefreshUTC) >= TimeManager::UTCNow() - TimeSpan::Seconds(1))
        return ShowNextRefresh();
    // A footballer whose contract is open can still be signed: the user may have bought the tokens for him.
    if (Dialogs().IsShowingAnyDialog(false)) return ShowNextRefresh();
    // Set before the request, because OnUpdate would otherwise send another one with each call
    // until the answer arrives.
    mRefreshingTransferList = true;
    Manager().RefreshSuperstarTransferList(false, [self = Ref(*this)] {
        if (!self) return;
        self->mRefreshingTransferList = false;
        // The user may have moved on in the meantime, and then another screen would be refreshed.
        if (UIManager::instance->CurrentScreen() == self.Find())
            UIManager::instance->RefreshCurrentScreen(true);
    });
}

// Signing

void PlayerMarketScreen::OnClickSuperstar(const UIPlayerMarketScreenFootballerWidget& inWidget) {
    // The footballer and his seed are copied into the callback, so it doesn't depend on the
    // widget, which the list may reuse for another offer while the dialog is open.
    Dialogs().GetDialog<UIPlayerInfoDialogBox>()->Setup(
        inWidget.GetFootballer(), inWidget.GetPrice(),
        [self = Ref(*this), footballer = inWidget.GetFootballer(), seed = inWidget.GetSeed()] {
            if (self) self->SignSuperstar(footballer, seed);
        });
}

void PlayerMarketScreen::SignSuperstar(const FootballerPtr& inFootballer, int32_t inSeed) {
    const FinancesManager& finances = *Game::instance->financesManager;
    // Both balances are noted before the request, since ShowSignedPlayer subtracts the new ones
    // from them to find what was spent.
    scBeforePurchase = finances.money;
    hcBeforePurchase = finances.influence;
    int32_t id = inFootballer->databaseId;
    Manager().RequestSignSuperstar(id, inSeed, [self = Ref(*this), id] {
        if (!self) return;
        // The answer carries no result, so the squad itself tells whether the signing went
        // through. If he isn't in it, the user returns to the list.
        bool isSigned = BaseGameManager::GetTeam().squadManager.HasFootballer(id);
        // Has to be set before SetState, which leads to ShowSignedPlayer and its lookup of this
        // id.
        self->mSignFootballerID = id;
        self->SetState(isSigned ? State::SignPlayer : State::TransferList);
    });
}

void PlayerMarketScreen::ShowSignedPlayer() {
    SquadManager& squad = BaseGameManager::GetTeam().squadManager;
    squad.AddNewFootballerStatus(mSignFootballerID);
    signedPlayerData->Setup(squad.GetFootballer(mSignFootballerID));
    constexpr int32_t contractText = 10060700, tokensText = 10060701;
    SetTextOptional(
        signedContractLabel,
        Localisation::Localise(contractText,
                               {.stringValue1 = std::to_string(
                                    PlayFabInterfaces::DesignData::Instance().superstarContractsFromTransfer),
                                .stringValue2 = BaseGameManager::GetTeam().GetName()}));
    SetTextOptional(
        tokensLeftLabel,
        Localisation::Localise(tokensText, {.stringValue1 = ConvertToNumberWithCommas(
                                                Game::instance->financesManager->superstarTokens)}));
    uiServices.playSound("SignedFootballer");
    const FinancesManager& finances = *Game::instance->financesManager;
    ForEach(UIManager::instance->navigation->particleWidget, [&](UIParticleWidget& particles) {
        // A balance of 500 before and 350 after gives 150 spent. A currency that stayed the same
        // or rose gives zero or less and triggers no particles.
        if (int32_t spent = scBeforePurchase - finances.money; spent > 0)
            particles.TriggerMoneySpent(spent, Currency::Money);
        if (int32_t spent = hcBeforePurchase - finances.influence; spent > 0)
            particles.TriggerMoneySpent(spent, Currency::Influence);
    });
}

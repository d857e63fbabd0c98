/*
 * Sends a scout to look for footballers in one position and offers those he finds for a limited
 * time. SetState shows the choice of a position, the wait or the cards found, all read from the
 * stored scouting data. Actions go to the scouting manager, and their callbacks refresh the screen
 * if it is still the current one. OnUpdate notices when the job ends or the offers run out, so the
 * screen's own state can run ahead of the stored one for a while. TryEnterScreen settles a job
 * that has ended in the meantime before it opens the screen.
 */
#include "ui/transfers/ScoutingScreen.h"

#include "backend/SaveData.h"
#include "backend/TimeManager.h"
#include "career/App.h"
#include "career/Game.h"
#include "career/NotificationsManager.h"
#include "club/Footballer.h"
#include "club/FootballerDatabase.h"
#include "club/FootballerPackDropRateDatabase.h"
#include "club/ScoutingManager.h"
#include "club/ScoutingUserData.h"
#include "club/Team.h"
#include "competitions/LeagueUserData.h"
#include "data/FootballersDesignData.h"
#include "data/NumberFormat.h"
#include "data/ScoutingDesignData.h"
#include "data/TimeFormat.h"
#include "platform/ui/Toggle.h"
#include "ui/club/UISquadDialogBox.h"
#include "ui/economy/UIFinancesButton.h"
#include "ui/economy/UIPurchaseFootballerPackDialogBox.h"
#include "ui/economy/UIRushTimerButton.h"
#include "ui/framework/UIColors.h"
#include "ui/framework/UIConfirmDialogBox.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIServices.h"
#include "ui/framework/UISetters.h"
#include "ui/transfers/UIScoutingScreenWidgets.h"

COMPONENT_TYPE(ScoutingScreen)

using namespace GameUtility;
using PlayFabInterfaces::ScoutingDesignData;

namespace {

constexpr int32_t scoutText = 10001545;
constexpr int32_t discardText = 10000579;
constexpr float turnSeconds = 0.12f; // from one card to the next

ScoutingManager& Manager() { return *Game::instance->scoutingManager; }
const SaveData& Records() { return *BaseGameManager::GetTeam().data; }

// What a mission has cost
std::string GetPrice(const ScoutingJob& inJob) {
    // Names both currencies even if one of the amounts is zero, unlike GetPaid.
    return fmt::format("<sprite=4>+{} <sprite=0>+{}", ConvertToNumberWithCommas(inJob.currencySpent),
                       ConvertToNumberWithCommas(inJob.currencySpentMoney));
}

// Only the currencies in which it has cost something
std::string GetPaid(const ScoutingJob& inJob) {
    std::string text;
    // With 0 influence and 500 money, the text holds the money alone. If both were spent,
    // influence comes first and a space separates them.
    for (auto [currency, amount] : {std::pair(Currency::Influence, inJob.currencySpent),
                                    std::pair(Currency::Money, inJob.currencySpentMoney)})
        if (amount > 0)
            text += (text.empty() ? "" : " ") +
                    GetAutoScaledCurrencyString(static_cast<float>(amount), CurrencyMode::Full, currency);
    return text;
}

bool HasSignedAll(const ScoutingJob& inJob) {
    const auto& found = inJob.scoutingResult;
    // An empty result has to be ruled out, because all_of is true for an empty range and a mission
    // without any finds would count as fully signed.
    return !found.empty() && std::ranges::all_of(found, &ScoutingManager::IsSigned);
}

// Positions in which there is still somebody to find
std::set<FootballerPosition> GetPositions() {
    std::set<FootballerPosition> positions;
    Databases& databases = Databases::Get();
    const auto* row = databases.footballerPackDropRateDatabase
                          ->GetFootballerPackDropRateEntry(ScoutingDesignData::Instance().dropTable,
                                                           Records().leagueUserData->highestLeagueReached)
                          .row;
    // Without a drop rate for the highest league reached, the set stays empty and ShowChoice
    // disables all the position buttons.
    if (!row) return positions;
    const SquadManager& squad = BaseGameManager::GetTeam().squadManager;
    const auto& month = PlayFabInterfaces::FootballerGlobalData::Instance();
    for (auto& [tier, rate] : row->tierEntries)
        for (const auto* footballer : databases.footballerDatabase->GetFootballerDataOfPackTier(tier, month))
            if (rate > 0 && !squad.HasFootballer(footballer->id))
                positions.insert(footballer->preferedPosition.begin(), footballer->preferedPosition.end());
    return positions;
}

}

const ScoutingUserData& ScoutingScreen::GetScouting() { return *Records().scoutingUserData; }

// Decides what has to be settled before the screen opens. A finished job is completed first; one
// whose offers have expired or have all been signed is restarted, with the refund if it can be
// claimed. In these cases the screen opens from the manager's callback, so that it finds the new
// data.
void ScoutingScreen::TryEnterScreen() {
    const ScoutingUserData& scouting = GetScouting();
    auto enter = [] { UIManager::instance->ChangeScreen<ScoutingScreen>(true); };
    const auto& job = scouting.scoutingJob;
    // Reads the job without a check, so it may be called only after the tests for a job and for an
    // end time that isn't 0.
    auto isLate = [&] { return TimeManager::UTCNow() > DateTime(job->purchaseEndTimeUTC); };
    if (scouting.state == ScoutingState::InProgress && job && job->IsComplete())
        Manager().CompleteScouting(enter);
    else if (job && job->purchaseEndTimeUTC != 0 && (isLate() || HasSignedAll(*job)))
        Manager().RestartScouting(job->canClaimRefund, enter);
    else
        enter();
}

void ScoutingScreen::OnStart() {
    UIScreen::OnStart();
    for (size_t i = 0; i < scoutingPositionButtons.size(); i++) {
        UIScoutingScreenPositionWidget& button = *scoutingPositionButtons[i];
        // The place of a button in the vector is its position, so their order has to match
        // FootballerPosition.
        auto position = static_cast<FootballerPosition>(i);
        button.Setup(position);
        button.toggle->onChange.ListenAlways([this, position](bool isOn) {
            // Choosing another position also switches the previous toggle off, and that change
            // must not count as a choice.
            if (isOn) OnToggleScoutingPosition(position);
        });
    }
    AddOnClickListener(viewSquadButton,
                       [] { UIManager::instance->dialogBoxManager->GetDialog<UISquadDialogBox>()->Show(); });
    if (rushScoutingTimerButton)
        rushScoutingTimerButton->Setup([this] { OnRush(false); }, [this] { OnRush(true); });
    for (auto& card : scoutedFootballers)
        card->OnPurchase.ListenAlways(
            [this](int32_t id, Action done) { OnPurchaseScoutedFootballer(id, std::move(done)); });
    AddOnClickListener(claimRefundButton, [this] { OnRestartButton(true); });
    AddOnClickListener(restartButton, [this] { OnDiscardButton(); });
    AddOnClickListener(rerollButton, [this] {
        App::instance->advertisementManager->RequestAdvert(
            AdvertisementManager::AdPlacementType::RefreshScouting,
            [self = Ref(*this)] {
                // The advert may end after the screen has gone, so the screen is checked before
                // the reroll.
                if (self) self->OnRerollButton();
            },
            -1);
    });
}

void ScoutingScreen::OnEnter() {
    UIScreen::OnEnter();
    SetState(GetScouting().state);
    NotificationsManager& badges = *Game::instance->notificationsManager;
    using enum NotificationsManager::Notification;
    // The notification is still there on the first visit after a job's completion, so the sound is
    // played then. It is removed afterwards and the next entry is silent.
    if (badges.GetNotificationCount(ScoutingCompleted) > 0) uiServices.playSound("ScoutedFootballer");
    badges.RemoveNotification(ScoutingCompleted);
}

void ScoutingScreen::Refresh() {
    // Callbacks can arrive after the user has gone elsewhere, and this must not refresh some other
    // screen.
    if (UIManager::instance->CurrentScreen() == this) UIManager::instance->RefreshCurrentScreen(true);
}

void ScoutingScreen::SetState(ScoutingState inState) {
    // Stores the new state and compares it with the old one in a single step. Going from
    // InProgress to Completed turns the cards over; setting Completed again, as after a purchase,
    // shows them without the animation.
    bool isNew = std::exchange(mCurrentState, inState) != inState;
    SetActive(stateContainers, true, Number(inState));
    const auto& job = GetScouting().scoutingJob;
    // A missing job leads to the choice whatever the state says, since everything below reads it.
    if (inState == ScoutingState::Available || !job) return ShowChoice();
    UpdateScoutingPosition(job->position);
    if (inState == ScoutingState::Completed) {
        ShowFound(*job);
        if (isNew) Reveal();
        return;
    }
    if (rushScoutingTimerButton) rushScoutingTimerButton->ShowJob(*job);
}

// Choosing a position

void ScoutingScreen::ShowChoice() {
    const auto& design = ScoutingDesignData::Instance();
    std::set<FootballerPosition> positions = GetPositions();
    // Has to be allowed before the toggles are switched off, or the group would insist on keeping
    // one of them on. OnToggleScoutingPosition forbids it again after the first choice.
    toggleGroup->SetAllowsNone(true);
    for (auto& button : scoutingPositionButtons) {
        button->toggle->SetValue(false);
        button->toggle->SetInteractable(positions.contains(button->GetPosition()));
    }
    // Count stands for no position here, which brings up the container for an empty selection.
    UpdateScoutingPosition(FootballerPosition::Count);
    SetTextOptional(scoutingTimeRequired, GetSimpleTimeSpanString(TimeSpan::Hours(design.jobTimeHours)));

    bool isFree = !GetScouting().freeScoutingCompleted;
    UIFinancesButton::Price price;
    // The first mission is free, so its price keeps the default values. Later ones cost what the
    // design data sets for the highest league reached.
    if (!isFree)
        design.GetScoutingCost(Records().leagueUserData->highestLeagueReached, price.money, price.influence);
    startScoutingButton->Setup(
        Localisation::Localise(scoutText), price, [this, isFree] { OnStartScoutingButton(isFree); }, nullptr,
        false);
}

void ScoutingScreen::UpdateScoutingPosition(FootballerPosition inPosition) {
    mSelectedPosition = inPosition;
    SetActive(scoutingPositionContainer, IsAnyPositionSelected());
    SetActive(noScoutingPositionContainer, !IsAnyPositionSelected());
    // Has to return before the colour lookup below, since Count isn't a position and at() throws
    // for an index out of range.
    if (!IsAnyPositionSelected()) return;
    SetTextOptional(scoutingPositions, inPosition);
    SetTextOptional(scoutingPositionShorthands, Footballer::GetFootballerPositionShortHand(inPosition));
    SetColor(scoutingPositionBackings,
             UIColors::Instance().footballerPositionColors.at(static_cast<size_t>(inPosition)));
}

void ScoutingScreen::OnToggleScoutingPosition(FootballerPosition inPosition) {
    toggleGroup->SetAllowsNone(false);
    UpdateScoutingPosition(inPosition);
    // ShowChoice sets the button up before there is a position to scout, so it is made available
    // here.
    startScoutingButton->SetInteractable(true);
}

void ScoutingScreen::OnStartScoutingButton(bool inIsTutorialScout) {
    // Sends the position chosen last. The flag is the isFree that ShowChoice worked out when it
    // set up the button.
    Manager().StartScouting(mSelectedPosition, inIsTutorialScout, [self = Ref(*this)] {
        if (self) self->Refresh();
    });
}

// While the scout is away

void ScoutingScreen::OnRush(bool inWatchAd) {
    Manager().RushScouting(inWatchAd, [self = Ref(*this), inWatchAd] {
        if (self) self->OnRushComplete(inWatchAd);
    });
}

// A rush may end the job or just shorten it. If it is over, the manager completes it first and the
// refresh waits for that answer; otherwise the refresh shows the time that is left.
void ScoutingScreen::OnRushComplete(bool inWatchedAd) {
    if (UIManager::instance->CurrentScreen() != this) return;
    if (inWatchedAd && rushScoutingTimerButton) rushScoutingTimerButton->AnimateWatchAdRush();
    const ScoutingUserData& scouting = GetScouting();
    if (scouting.state == ScoutingState::InProgress && scouting.scoutingJob->IsComplete())
        Manager().CompleteScouting([self = Ref(*this)] {
            if (self) self->Refresh();
        });
    else
        Refresh();
}

void ScoutingScreen::OnUpdate() {
    UIScreen::OnUpdate();
    const auto& job = GetScouting().scoutingJob;
    if (!job) return;
    if (mCurrentState == ScoutingState::InProgress && job->IsComplete()) {
        // Changes the screen's state alone and shows the cards without waiting for the manager.
        // The stored state can still be InProgress at this point, which ShowFound takes into
        // account.
        SetState(ScoutingState::Completed);
    } else if (mCurrentState == ScoutingState::Completed && job->purchaseEndTimeUTC != 0) {
        TimeSpan left = DateTime(job->purchaseEndTimeUTC) - TimeManager::UTCNow();
        SetTextOptional(purchaseTimer, GetShortTimeSpanString(left));
        // The user may be releasing a footballer to make room for one of these.
        if (left < TimeSpan() && !UIManager::instance->dialogBoxManager->IsShowingAnyDialog(false))
            Manager().RestartLateScouting([self = Ref(*this)] {
                if (self) self->Refresh();
            });
    }
}

// After the scout's return

void ScoutingScreen::ShowFound(const ScoutingJob& inJob) {
    auto& found = inJob.scoutingResult;
    // For an empty result all_of is true, so this is false and no reroll is offered.
    bool isAnyLeft = !std::ranges::all_of(found, &ScoutingManager::IsSigned);
    // A job that has only just ended doesn't have canRefreshScouting set yet.
    bool isAllowed = inJob.canRefreshScouting || GetScouting().state == ScoutingState::InProgress;
    // A reroll needs all four: permission, no earlier reroll of this job, at least one unsigned
    // footballer and a rewarded video to watch.
    bool canReroll =
        isAllowed && !inJob.hasRefreshedScouting && isAnyLeft && AdvertisementManager::HasRewardedVideos();
    SetActive(rerollContainers, canReroll);
    // Cards beyond the number of finds get null: with three finds and five cards, the last two
    // have no footballer.
    for (size_t i = 0; i < scoutedFootballers.size(); i++)
        scoutedFootballers[i]->Setup(i < found.size() ? &found[i] : nullptr, inJob.position);
    SetActive(claimRefundContainer, inJob.canClaimRefund);
    SetTextOptional(claimRefundAmount, GetPrice(inJob));
    // Shows the full purchase time to begin with. Once the job has a deadline, OnUpdate replaces
    // it with the time that is left.
    SetTextOptional(purchaseTimer, GetSimpleTimeSpanString(
                                       TimeSpan::Hours(ScoutingDesignData::Instance().purchaseTimeHours)));
}

// Turns the cards over one after the other.
void ScoutingScreen::Reveal() {
    float delay = 0;
    for (auto& card : scoutedFootballers) {
        // The first card turns at once, the second after 0.12 seconds, the third after 0.24, and
        // so on.
        card->ResetAnimation(delay);
        delay += turnSeconds;
    }
}

void ScoutingScreen::OnPurchaseScoutedFootballer(int32_t inFootballerID, Action inCallback) {
    const auto& found = GetScouting().scoutingJob->scoutingResult;
    auto offer = std::ranges::find(found, inFootballerID, &ScoutedFootballer::id);
    // The offers may have changed since the card was set up. An id that is no longer among them is
    // ignored, and the callback isn't called.
    if (offer == found.end()) return;
    if (!BaseGameManager::GetTeam().squadManager.IsSquadFull()) return RequestPlayer(*offer, inCallback);
    // Somebody has to make room first.
    UIManager::instance->dialogBoxManager->GetDialog<UIPurchaseFootballerPackDialogBox>()->ShowFootballer(
        {.footballer = std::make_shared<Footballer>(offer->id, offer->seed),
         .cost = {.money = offer->purchaseCost}},
        [self = Ref(*this), found = *offer, inCallback] {
            if (self) self->RequestPlayer(found, inCallback);
        });
}

void ScoutingScreen::RequestPlayer(const ScoutedFootballer& inFootballer, Action inCallback) {
    Manager().PurchaseScoutedFootballer(inFootballer, [self = Ref(*this), inCallback, id = inFootballer.id] {
        SquadManager& squad = BaseGameManager::GetTeam().squadManager;
        bool isSigned = squad.HasFootballer(id);
        // Comes before the check of the screen, because the squad has to mark the newcomer even if
        // the user has left.
        if (isSigned) squad.AddNewFootballerStatus(id);
        if (!self) return;
        self->Refresh();
        // The card hears of a success only; after a failed purchase the refresh is all that
        // happens.
        if (isSigned && inCallback) inCallback();
        const auto& job = GetScouting().scoutingJob;
        // When the last open offer is signed there is nothing left to choose from. With three
        // finds, the third signing starts the next round by itself, without claiming a refund.
        if (job && HasSignedAll(*job)) self->OnRestartButton(false);
    });
}

void ScoutingScreen::OnRerollButton() {
    // This runs after an advert, and the game may have ended by then. Manager() needs a live one.
    if (!Game::IsActive()) return;
    Manager().RerollScoutingResult([self = Ref(*this)] {
        if (!self) return;
        self->Refresh();
        // SetState turns the cards over only when the state changes, so the new finds need an
        // explicit reveal.
        self->Reveal();
    });
}

// Shared by the refund button, the confirmed discard and the signing of the last find. Only the
// refund button passes true.
void ScoutingScreen::OnRestartButton(bool inClaimRefund) {
    if (GetScouting().state == ScoutingState::Available) return; // settled while the user was asked
    Manager().RestartScouting(inClaimRefund, [self = Ref(*this)] {
        if (self) self->Refresh();
    });
}

void ScoutingScreen::OnDiscardButton() {
    constexpr int32_t whatStaysText = 10032800, refundLostText = 10086540, discardOffersText = 10010007;
    const auto& job = GetScouting().scoutingJob;
    // Decides on the warning: if a refund could still be claimed, the text names what was paid, as
    // discarding gives it up. The job is checked first because there may be none.
    bool isRefundLost = job && job->canClaimRefund;
    auto* dialog = UIManager::instance->dialogBoxManager->GetDialog<UIConfirmDialogBox>();
    dialog->Setup(
        UIConfirmDialogBox::Icon::SquadWarning, Localisation::Localise(discardText),
        isRefundLost ? Localisation::Localise(refundLostText, {.stringValue1 = GetPaid(*job)})
                     : Localisation::Localise(whatStaysText),
        [self = Ref(*this)] {
            // Nothing is discarded until the user confirms. OnRestartButton then checks the state
            // once more, since the offers may have run out while the dialog was open.
            if (self) self->OnRestartButton(false);
        },
        nullptr);
    dialog->NameDeed(discardOffersText);
    dialog->Show();
}

/*
 * Shows either the offers of sponsors or the contract with one of them, depending on whether the
 * sponsor manager has a current sponsor. RefreshScreen asks for that sponsor and hands over to
 * ShowOptions or ShowContract, which fill the child widgets again from the manager's data. Buttons
 * that sign, claim, cancel or refresh change nothing on screen themselves: they pass Redraw to the
 * manager as a callback, and the new state arrives through a complete refresh. Only the countdown
 * to new offers is updated in each frame. A target has to be set up before it can be claimed, as
 * Setup stores the index that Claim sends.
 */
#include "ui/economy/SponsorScreen.h"

#include "backend/SaveData.h"
#include "backend/TimeManager.h"
#include "career/App.h"
#include "career/Game.h"
#include "club/Team.h"
#include "club/TeamCustomisationUserData.h"
#include "data/Databases.h"
#include "data/NumberFormat.h"
#include "data/RewardsDesignData.h"
#include "data/TimeFormat.h"
#include "economy/AdvertisementManager.h"
#include "economy/FinancesManager.h"
#include "economy/SponsorManager.h"
#include "platform/ui/Animator.h"
#include "platform/ui/Image.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/SpriteUtility.h"
#include "ui/club/UIKitMakerWidget.h"
#include "ui/economy/UIFinancesButton.h"
#include "ui/economy/UIRewardItem.h"
#include "ui/framework/GridList.h"
#include "ui/framework/UIColors.h"
#include "ui/framework/UISegmentSlider.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UISponsorData)
COMPONENT_TYPE(UISponsorSlotWidget)
COMPONENT_TYPE(UISponsorTarget)
COMPONENT_TYPE(UISponsorCancellationPanel)
COMPONENT_TYPE(SponsorScreen)

using GameUtility::SetActive;
using GameUtility::SetTextOptional;

namespace {

constexpr int32_t cancelText = 10001333;

SponsorManager& GetManager() { return *Game::instance->sponsorManager; }

std::string GetMoney(int32_t inAmount) {
    return GameUtility::GetAutoScaledCurrencyString(static_cast<float>(inAmount),
                                                    GameUtility::CurrencyMode::Full, Currency::Money,
                                                    GameUtility::Sign::Always);
}

void ShowFee(const Ref<Object>& inContainer, const Ref<UIPile>& inPile, const Ref<Label>& inLabel,
             int32_t inFee) {
    // A fee of 0 hides the container; the pile and the label in it are still filled, which doesn't
    // show.
    SetActive(inContainer, inFee > 0);
    int32_t size = PlayFabInterfaces::SponsorsDesignData::Instance().GetMoneyAmountIndex(inFee);
    // One is added so that even index 0 gives a pile of size 1.
    if (inPile) inPile->Setup(UIColors::Instance().GetCurrencySprite(Currency::Money), size + 1);
    SetTextOptional(inLabel, "+" + GameUtility::ConvertToNumberWithCommas(inFee));
}

// What an offer asks for. Some kinds of targets have a text that includes the number of matches.
std::string GetDescription(const SponsorDatabaseEntry& inSponsor) {
    constexpr std::pair<SponsorBonusType, int32_t> texts[] = {{SponsorBonusType::EarnPoints, 10001627},
                                                              {SponsorBonusType::Wins, 10001628},
                                                              {SponsorBonusType::Goals, 10001625},
                                                              {SponsorBonusType::CleanSheets, 10001626},
                                                              {SponsorBonusType::ConsecutiveWins, 10001629}};
    for (auto& [type, text] : texts)
        if (type == inSponsor.bonusType)
            return Localisation::Localise(
                text, {.intValue1 = inSponsor.bonusTarget, .intValue2 = inSponsor.length});
    // Reached for kinds of bonus that aren't in the table, so a new kind needs no entry there
    // unless it has a text of its own with both numbers.
    return SponsorManager::GetDescription(inSponsor.bonusType, inSponsor.bonusTarget, inSponsor.length);
}

}

// Serves offers as well as contracts, so most parts are optional and are skipped where an instance
// lacks them. It also switches the object on, so don't call it for a sponsor that has to stay
// hidden.
void UISponsorData::Setup(const SponsorDatabaseEntry& inSponsor) {
    GetObject().SetActive(true);
    GameUtility::SetSpriteOptional(
        logos, SpriteUtility::FromFile(Databases::Get().sponsorDatabase->GetCachedIcon(inSponsor.smallLogo)));
    // The height comes from the layout and the width follows the proportions of the picture: one
    // of 400 by 100 in a place 50 high gets a width of 200. This has to come after the sprites are
    // set, as it measures the new picture.
    for (auto& logo : logos) { // each name has its own length
        glm::vec2 size = logo->GetPicture().Size();
        Rectangle& place = logo->GetRectangle();
        place.SetWidth(place.Height() * size.x / size.y);
    }
    SetTextOptional(nameLabel, inSponsor.name);
    // The shirt first gets the club's present looks; the sponsor is then put on the kit style that
    // is selected in them.
    if (kitMakerWidget) {
        const auto& looks = BaseGameManager::GetTeam().data->teamCustomisationUserData;
        kitMakerWidget->Setup(looks.get(), true, false);
        kitMakerWidget->SetPotentialSponsor(inSponsor, looks->selectedKitStyleID);
    }
    SetTextOptional(descriptionLabel, GetDescription(inSponsor));
    SetTextOptional(lengthLabel, Localisation::Localise(10001624, {.intValue1 = inSponsor.length}));
    ShowFee(upfrontContainer, upfrontPile, upfrontMoneyLabel, inSponsor.upfrontFee);
    ShowFee(bonusContainer, bonusPile, bonusMoneyLabel, inSponsor.bonusFee);
    bool isEasy = inSponsor.difficulty == SponsorDifficulty::Easy;
    // For medium difficulty the text and colour below end up as those for hard, which is harmless
    // only because this container is hidden then.
    SetActive(difficultContainer, inSponsor.difficulty != SponsorDifficulty::Medium);
    SetTextOptional(difficultLabel, Localisation::Localise(isEasy ? 10001630 : 10001631));
    const UIColors& colours = UIColors::Instance();
    GameUtility::SetColor(difficultLabel, isEasy ? colours.sponsorEasyColor : colours.sponsorHardColor);
    constexpr int32_t mostSteps = 12; // beyond, one can't count them
    // A target of 10 gives ten steps, one of 13 just a single step. The label below still tells
    // the exact number.
    ShowSteps(inSponsor.bonusTarget <= mostSteps ? inSponsor.bonusTarget : 1);
    SetTextOptional(targetLabel, "0/" + GameUtility::ConvertToNumberWithCommas(inSponsor.bonusTarget));
}

// Hides all entries before taking them into use again, so going from ten steps to three leaves no
// seven old ones behind.
void UISponsorData::ShowSteps(int32_t inCount) const {
    if (!steps) return;
    steps->HideAllEntries();
    for (int32_t i = 0; i < inCount; i++)
        steps->GetOrCreateNextItem<Object>()->SetActive(true);
}

// The slider spans the whole contract and runs down: with a length of 20 and 5 matches played it
// stands at 15.
void UISponsorData::ShowTimeRemaining(const CurrentShirtSponsor& inContract) const {
    if (!timeRemainingSlider) return;
    timeRemainingSlider->Setup(0, inContract.length, true, false);
    timeRemainingSlider->SetValue(static_cast<float>(inContract.length - inContract.matchesPlayed));
}

// Exactly one of the three panels is active after this. The lock wins: a locked slot shows neither
// the sponsor nor the free place, even if a sponsor is passed.
void UISponsorSlotWidget::Setup(const SponsorDatabaseEntry* inSponsor, bool inIsLocked) {
    sponsorData->GetObject().SetActive(inSponsor && !inIsLocked);
    availablePanel->SetActive(!inSponsor && !inIsLocked);
    lockedPanel->SetActive(inIsLocked);
    // The same condition as above is needed, because the Setup of the sponsor data activates its
    // object and would bring it back over the lock.
    if (inSponsor && !inIsLocked) sponsorData->Setup(*inSponsor);
}

void UISponsorTarget::Created() {
    GameUtility::AddOnClickListener(collectButton, [this] { Claim(false); });
    // Here the claim waits for the callback of the advert. The widget may be gone by then, hence
    // the check of the reference.
    GameUtility::AddOnClickListener(collectButtonAdView, [this] {
        App::instance->advertisementManager->RequestAdvert(
            AdvertisementManager::AdPlacementType::DoubleRewardSponsors,
            [self = Ref(*this)] {
                if (self) self->Claim(true);
            },
            -1);
    });
}

// Uses the index from the last Setup. The place of the first reward label is handed over before
// the claim, so it is known by the time the manager pays out.
void UISponsorTarget::Claim(bool inAdWatched) {
    if (!rewardAmountLabels.empty())
        Game::instance->financesManager->SetParticleTranforms(
            Rectangle::Of(rewardAmountLabels[0]->GetObject()));
    GetManager().ClaimBonusTarget(mTarget, inAdWatched, &SponsorScreen::Redraw);
}

void UISponsorTarget::Setup(const SponsorDatabaseEntry& inSponsor, const CurrentShirtSponsor& inContract,
                            int32_t inTarget) {
    mTarget = inTarget;
    using enum SponsorTargetState;
    // The order of the tests below matters. A claimed target stays Completed although it may count
    // as reached too, and a target that is reached but not yet revealed stays Locked, so it can't
    // be collected early.
    bool isReached = inContract.IsBonusCompleted(inSponsor, inTarget);
    SponsorTargetState state = inContract.IsBonusClaimed(inTarget) ? Completed
                               : !inContract.IsRevealed(inTarget)  ? Locked
                               : isReached                         ? Collect
                                                                   : Active;
    // When the contract has ended, what was missed goes.
    GetObject().SetActive(!inContract.IsOver() || state == Collect || state == Completed);
    // The number of the state picks the container, so the list has to follow the order of the
    // enum.
    SetActive(stateContainers, true, Number(state));
    SetActive(openContainers, state != Locked);
    SetActive(frameContainer, state == Collect);
    bool isNew = GetManager().CheckTargetSeen(inTarget) && state == Active;
    if ((isNew || state == Collect) && revealAnimation) revealAnimation->Play("Pulse");
    if (state == Locked) {
        // The list holds thresholds for the secondary targets only, so target 1 reads entry 0.
        // Target 0 has none and must count as revealed, or the index would wrap round and at()
        // would throw. With a threshold of 10 and 7 matches played, the label says 3.
        int32_t opensAt =
            inContract.bonusSecondaryTargetsMatchesToReveal.at(static_cast<size_t>(inTarget - 1));
        return SetTextOptional(
            matchesToUnlockLabel,
            Localisation::Localise(10013052, {.intValue1 = opensAt - inContract.matchesPlayed}));
    }
    int32_t progress = inContract.GetProgress(inTarget), goal = inSponsor.GetTarget(inTarget);
    SetTextOptional(targetDescriptionLabels,
                    SponsorManager::GetDescription(inSponsor.GetBonusType(inTarget), goal, inSponsor.length));
    // A missed target shows its real count in the negative colour. Otherwise progress is cut at
    // the goal, so 7 of 5 goals reads 5/5.
    bool isMissed = inContract.IsBonusMissed(inSponsor, inTarget);
    SetTextOptional(targetProgressLabels,
                    GameUtility::ConvertToNumberWithCommas(isMissed ? progress : std::min(progress, goal)) +
                        "/" + GameUtility::ConvertToNumberWithCommas(goal));
    const UIColors& colours = UIColors::Instance();
    GameUtility::ForEach(targetProgressBars, [&](Slider& bar) {
        GameUtility::SetColor(Ref(bar.FillImage()),
                              isMissed ? colours.financialNegativeColor : colours.financialPositiveColor);
    });
    // The lower limit of 1 avoids a division by zero for a goal of 0, and the clamp keeps the bar
    // full once progress passes the goal.
    GameUtility::SetSliderShareOptional(
        targetProgressBars,
        std::clamp(static_cast<float>(progress) / static_cast<float>(std::max(1, goal)), 0.0f, 1.0f));
    SetTextOptional(
        rewardAmountLabels,
        GetMoney(inSponsor.GetBonus(
            inTarget, PlayFabInterfaces::SponsorsDesignData::Instance().principalBonusPercentage)));
    SetActive(collectButtonAdView, AdvertisementManager::HasRewardedVideos());
}

// The button with a price isn't connected here, as Setup gives it the callback together with the
// amount.
void UISponsorCancellationPanel::Created() {
    confirmFreeButton->onClick.ListenAlways([this] { CancelSponsorship(); });
    cancelButton->onClick.ListenAlways([this] { ClosePanel(); });
}

void UISponsorCancellationPanel::Setup(const SponsorDatabaseEntry& inSponsor, bool inIsUpfrontFeeClaimed) {
    GetObject().SetActive(true);
    SetActive(hiddenMeanwhile, false);
    // Cancelling costs exactly the upfront fee, and only if that was claimed: after claiming
    // 50,000 the button asks for 50,000, before that it is free.
    bool isFree = !inIsUpfrontFeeClaimed || inSponsor.upfrontFee < 1;
    SetActive(freeCancellationObjects, isFree);
    SetActive(notFreeCancellationObjects, !isFree);
    confirmFreeButton->GetObject().SetActive(isFree);
    confirmCostButton->GetObject().SetActive(!isFree);
    if (!isFree)
        confirmCostButton->Setup(Localisation::Localise(cancelText), {.money = inSponsor.upfrontFee},
                                 [this] { CancelSponsorship(); });
}

// The panel stays open until the manager answers. Redraw stands outside the check because it is
// static and looks up the screen itself, so it works even if this panel is gone.
void UISponsorCancellationPanel::CancelSponsorship() {
    GetManager().CancelSponsor([self = Ref(*this)] {
        if (self) self->ClosePanel();
        SponsorScreen::Redraw();
    });
}

// RefreshScreen calls this every time, whether or not the question was open, so it has to be
// harmless on a closed panel.
void UISponsorCancellationPanel::ClosePanel() {
    GetObject().SetActive(false);
    SetActive(hiddenMeanwhile, true);
}

void SponsorScreen::EnterScreen() { UIManager::instance->ChangeScreen<SponsorScreen>(true); }

// Answers of the manager may come after the user has moved on. Nothing is drawn then, and OnEnter
// catches up on the next visit.
void SponsorScreen::Redraw() {
    auto* screen = UIManager::instance->GetScreen<SponsorScreen>();
    if (screen && UIManager::instance->CurrentScreen() == screen) screen->RefreshScreen();
}

void SponsorScreen::OnStart() {
    UIScreen::OnStart();
    refreshButton->onClick.ListenAlways([] {
        auto refresh = [] { GetManager().RefreshSponsorOptions(&SponsorScreen::Redraw); };
        // Without rewarded videos the refresh is free of charge and runs at once; otherwise it is
        // the callback of the advert.
        if (!AdvertisementManager::HasRewardedVideos()) return refresh();
        App::instance->advertisementManager->RequestAdvert(
            AdvertisementManager::AdPlacementType::DailyVideoRewards, refresh, -1);
    });
    cancelContractButton->onClick.ListenAlways([this] {
        if (const SponsorDatabaseEntry* sponsor = GetManager().GetCurrentSponsor())
            cancellationPanel->Setup(*sponsor, GetManager().GetData().currentSponsor->upfrontFeeClaimed);
    });
    // The listener keeps only the index and fetches the options anew on each click, since a
    // refresh may have replaced them since they were connected. An index beyond the present
    // options does nothing.
    for (size_t i = 0; i < sponsorsOptions.size(); i++)
        GameUtility::AddOnClickListener(sponsorsOptions[i]->signButton, [this, i] {
            Game::instance->financesManager->SetParticleTranforms(
                Rectangle::Of(sponsorsOptions[i]->GetObject()));
            auto options = GetManager().GetOptions();
            if (i < options.size()) GetManager().SignSponsor(*options[i], &SponsorScreen::Redraw);
        });
}

void SponsorScreen::OnEnter() {
    UIScreen::OnEnter();
    RefreshScreen();
}

void SponsorScreen::OnUpdate() {
    UIScreen::OnUpdate();
    if (!Game::IsActive()) return;
    // Negative or zero once the waiting time is over, which is what unlocks the button.
    TimeSpan left = DateTime(GetManager().GetData().optionsRefreshAvailable) - TimeManager::UTCNow();
    refreshButton->SetInteractable(left <= TimeSpan());
    SetTextOptional(refreshTimerLabel, left > TimeSpan() ? GameUtility::GetShortTimeSpanString(left)
                                                         : Localisation::Localise(10013053));
}

void SponsorScreen::RefreshScreen() {
    const SponsorDatabaseEntry* sponsor = GetManager().GetCurrentSponsor();
    // True only when the screen is about to change sides, between offers and contract. The scroll
    // positions are kept on other refreshes, for example after a claim. The test has to precede
    // the SetActive calls, which would make it always false.
    if (sponsorSelection->IsActive() == (sponsor != nullptr))
        GameUtility::ForEach(scrollsResetOnEnter, [](ScrollView& scroll) { scroll.SetPosition({0, 1}); });
    sponsorSelection->SetActive(!sponsor);
    sponsorActive->SetActive(sponsor != nullptr);
    cancellationPanel->ClosePanel();
    if (sponsor)
        ShowContract(*sponsor);
    else
        ShowOptions();
}

void SponsorScreen::ShowOptions() {
    sponsorSlot->Setup(nullptr, false);
    auto options = GetManager().GetOptions();
    SetActive(refreshContainer, GetManager().GetData().completedFtueSponsors);
    for (size_t i = 0; i < sponsorsOptions.size(); i++) {
        SetActive(sponsorsOptions[i], i < options.size());
        if (i >= options.size()) continue;
        sponsorsOptions[i]->Setup(*options[i]);
        // Counts from the other end, so with two options each is compared with its counterpart. A
        // single option is compared with itself and, like a tie, gets no mark, as the comparison
        // is strict.
        const auto& other = *options[options.size() - 1 - i];
        SetActive(sponsorsOptions[i]->bestUpfrontContainer, options[i]->upfrontFee > other.upfrontFee);
        SetActive(sponsorsOptions[i]->bestBonusContainer, options[i]->bonusFee > other.bonusFee);
    }
}

void SponsorScreen::ShowContract(const SponsorDatabaseEntry& inSponsor) {
    // This refers to the manager's own data. FinishSponsor may replace that, so it comes last,
    // when the contract isn't read any more.
    const CurrentShirtSponsor& contract = *GetManager().GetData().currentSponsor;
    bool isOver = contract.IsOver();
    // An ended contract locks the slot, and its sponsor is shown by endedSponsor instead.
    sponsorSlot->Setup(&inSponsor, isOver);
    if (isOver) {
        endedSponsor->Setup(inSponsor);
    } else {
        int32_t left = contract.length - contract.matchesPlayed;
        currentSponsor->ShowTimeRemaining(contract);
        // The singular has a text of its own, used for exactly one match.
        SetTextOptional(remainingMatchesLabel,
                        std::to_string(left) + " " + Localisation::Localise(left == 1 ? 10001548 : 10001289));
    }
    for (size_t i = 0; i < targets.size(); i++)
        targets[i]->Setup(inSponsor, contract, static_cast<int32_t>(i));
    SetActive(sponsorComplete, !isOver && contract.IsAllTargetsClaimed());
    SetActive(sponsorDealEndedContainer, isOver);
    // Once all targets are claimed there is nothing left to give up, so the contract can't be
    // cancelled any more even while it is still running.
    cancelContractButton->GetObject().SetActive(!isOver && !contract.IsAllTargetsClaimed());
    // The next offers come by themselves.
    if (isOver && !contract.AnyRewardAvailable(inSponsor)) GetManager().FinishSponsor(&SponsorScreen::Redraw);
}

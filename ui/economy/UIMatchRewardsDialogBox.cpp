/*
 * Lets the user collect money for recent matches, in a dialog with one entry for each match and a
 * home screen widget that opens it. A press in an entry changes the balance at once and only marks
 * the match in the dialog. Hide sends the marks to the backend through Claim, and on success fresh
 * user data is requested before the dialog really closes. On failure the money is taken back and
 * the dialog is set up again. The flag mIsDirty tells Hide which of the two ways to go.
 */
#include "ui/economy/UIMatchRewardsDialogBox.h"

#include "backend/AzureFunction.h"
#include "backend/BackendAnswers.h"
#include "backend/SaveData.h"
#include "backend/contract/RewardFunctions.h"
#include "career/Game.h"
#include "club/Team.h"
#include "club/TeamStatisticsHelper.h"
#include "competitions/LeagueManager.h"
#include "data/FreeRewardDesignData.h"
#include "data/NumberFormat.h"
#include "data/TimeFormat.h"
#include "economy/FinancesManager.h"
#include "economy/FreeRewardManager.h"
#include "economy/FreeRewardUserData.h"
#include "ui/economy/UIVipDialogBox.h"
#include "ui/framework/CountdownLabels.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UINavigation.h"
#include "ui/framework/UIParticleWidget.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UIMatchRewardEntry)
COMPONENT_TYPE(UIMatchRewardsDialogBox)
COMPONENT_TYPE(UIMatchRewardsWidget)

using PlayFabInterfaces::DailyMatchRewardResult;
using PlayFabInterfaces::FreeRewardDesignData;

using State = MatchRewardData::State;

namespace {

const FreeRewardUserData& GetRewards() { return *BaseGameManager::GetTeam().data->freeRewardUserData; }
bool HasPass() { return TeamStatisticsHelper::HasVIPPass(&BaseGameManager::GetTeam()); }

// The state for everybody comes first, and the VIP state follows from it. With a counter of 3,
// index 3 is None. If index 0 was claimed but is still open for the pass, its state is OnCooldown,
// while a user with the pass gets ReadyToCollect as VIPstate; without the pass that is None.
MatchRewardData GetReward(int32_t inIndex) {
    using enum State;
    State state = inIndex >= GetRewards().matchCashBonusCounter ? None
                  : GetRewards().IsMatchCashClaimed(inIndex)    ? OnCooldown
                                                                : ReadyToCollect;
    bool isOpenForPass = state == OnCooldown && GetRewards().IsMatchCashOpenForPass(inIndex);
    return {.state = state, .VIPstate = !HasPass() ? None : isOpenForPass ? ReadyToCollect : state};
}

// When the time is up, the backend pays what is left.
void CountDown(Label& outLabel, std::function<void()> inOnEnd) {
    GameUtility::AutoUpdateTimer(Game::instance->freeRewardManager->GetTimeToMatchCashBonusUnlock(),
                                 std::move(inOnEnd), GameUtility::GetShortTimeSpanString, {Ref(outLabel)});
}

int32_t GetLook(State inState) {
    // The containers are ordered none, collected, ready, but the enum is None, ReadyToCollect,
    // OnCooldown, so the last two change places. Reordering either one means changing this table.
    constexpr int32_t looks[] = {0, 2, 1};
    return looks[Number(inState)];
}

}

// One match

void UIMatchRewardEntry::Created() {
    collectButton->onClick.ListenAlways([this] { Collect(false); });
    collectVIPButton->onClick.ListenAlways([this] { Collect(true); });
}

void UIMatchRewardEntry::Setup(UIMatchRewardsDialogBox& inWidget, const MatchRewardData& inReward,
                               int32_t inMoney, int32_t inIndex) {
    mWidget = inWidget;
    mIndex = inIndex;
    mMoneyReward = inMoney;
    GameUtility::SetActive(completeContainer, inReward.state != State::None);
    GameUtility::SetActive(vipNotOwnedContainer, !HasPass());
    collectButton->SetInteractable(inReward.state == State::ReadyToCollect);
    collectVIPButton->SetInteractable(inReward.VIPstate == State::ReadyToCollect);
    GameUtility::SetActive(stateContainers, true, GetLook(inReward.state));
    GameUtility::SetActive(VIPStateContainers, true, GetLook(inReward.VIPstate));
    using namespace GameUtility;
    std::string money = GetAutoScaledCurrencyString(static_cast<float>(inMoney), CurrencyMode::Full,
                                                    Currency::Money, Sign::Always);
    freeMoneyAmountLabel->SetText(money);
    VIPMoneyAmountLabel->SetText(money);
}

void UIMatchRewardEntry::Collect(bool inIsVIP) {
    Button& pressed = inIsVIP ? *collectVIPButton : *collectButton;
    if (!mWidget || !pressed.IsInteractable()) return;
    // Disabled before anything is booked, so that a second press is stopped by the check above and
    // the reward isn't added twice.
    pressed.SetInteractable(false);
    mWidget->OnCollectedPress(mIndex, inIsVIP);
    GameUtility::SetActive(inIsVIP ? VIPStateContainers : stateContainers, true, GetLook(State::OnCooldown));
    Game::instance->financesManager->money += mMoneyReward;
    // The balance has it already.
    if (auto& particles = UIManager::instance->navigation->particleWidget)
        particles->TriggerMoney(mMoneyReward, Currency::Money, Rectangle::Of(pressed.GetObject()), 0, nullptr,
                                -1, -mMoneyReward);
}

// The dialog

void UIMatchRewardsDialogBox::OnStart() {
    UIDialogBox::OnStart();
    // Goes through Hide with an action, so whatever was collected is claimed first. If that claim
    // fails, the VIP dialog isn't opened.
    vipButton->onClick.ListenAlways([this] { Hide([] { UIVipDialogBox::Open(nullptr); }); });
}

void UIMatchRewardsDialogBox::Show() {
    UIDialogBox::Show();
    GameUtility::SetActive(vipContainer, !HasPass());
    mIsDirty = false;
    // One flag for each entry, in the same order. The index that an entry hands to
    // OnCollectedPress is its place in matchEntries and therefore fits.
    mCollected.assign(matchEntries.size(), false);
    mCollectedVIP = mCollected;
    const auto& design = FreeRewardDesignData::Instance();
    // A counter above the design's maximum still gets its places: with a maximum of 3 and a
    // counter of 5, five entries are shown, as far as matchEntries has that many.
    int32_t places = std::max(design.maxMatchCashBonusPerSession, GetRewards().matchCashBonusCounter);
    for (int32_t i = 0; i < std::ssize(matchEntries); i++) {
        UIMatchRewardEntry& entry = *matchEntries[static_cast<size_t>(i)];
        entry.GetObject().SetActive(i < places);
        entry.Setup(*this, GetReward(i), design.matchCashAmount, i);
    }
    if (resetTimerLabel)
        CountDown(*resetTimerLabel, [self = Ref(*this)] {
            if (self) self->Hide();
        });
}

void UIMatchRewardsDialogBox::OnCollectedPress(int32_t inIndex, bool isVIP) {
    (isVIP ? mCollectedVIP : mCollected).at(static_cast<size_t>(inIndex)) = true;
    mIsDirty = true;
}

void UIMatchRewardsDialogBox::Hide(Action inAction) {
    // With something collected, this call only starts the claim and returns. Claim calls Hide
    // again with the same action once the backend has answered, and by then the flag is clear, so
    // that call closes the dialog.
    if (mIsDirty) return Claim(std::move(inAction));
    bool wasShown = IsShown();
    UIDialogBox::Hide();
    if (wasShown && Game::IsActive()) UIManager::instance->RefreshCurrentScreen(true);
    if (inAction) inAction();
}

// If it fails, the dialog stays, and everything can be collected once more.
void UIMatchRewardsDialogBox::Claim(Action inOnComplete) {
    PlayFabInterfaces::RequestDailyMatchReward request;
    request.collected = mCollected;
    request.collectedVIP = mCollectedVIP;
    // Must be cleared before the answer comes, or the Hide after a success would start another
    // claim instead of closing.
    mIsDirty = false;
    CallOnce<DailyMatchRewardResult>(
        *this, mRunning, AzureFunction::RequestClaimMatchReward, request, Loading::Shown,
        [this, inOnComplete](const DailyMatchRewardResult& answer) {
            if (answer.financeResult) Game::instance->financesManager->ParseResult(*answer.financeResult);
            Game::instance->leagueManager->ParseData(answer.leagueUserData);
            Game::instance->freeRewardManager->RequestFreeRewardUserData([self = Ref(*this), inOnComplete] {
                if (self) self->Hide(inOnComplete);
            });
        },
        [this] {
            // Undoes what Collect added to the balance. This has to come before Show, which clears
            // the flags being counted: two free rewards and one VIP reward take back three times
            // matchCashAmount.
            Game::instance->financesManager->money -=
                CountCollected() * FreeRewardDesignData::Instance().matchCashAmount;
            Show();
        });
}

int32_t UIMatchRewardsDialogBox::CountCollected() const {
    return static_cast<int32_t>(std::ranges::count(mCollected, true) +
                                std::ranges::count(mCollectedVIP, true));
}

// On the home screen

void UIMatchRewardsWidget::Created() {
    button->onClick.ListenAlways(
        [] { UIManager::instance->dialogBoxManager->GetDialog<UIMatchRewardsDialogBox>()->Show(); });
}

void UIMatchRewardsWidget::Setup() {
    // Five matches with three claimed leave 2. With the pass, matches claimed without it count
    // again for their VIP part, so two of those make 4. Once the bonus is unlocked the count is 0,
    // which hides the widget.
    int32_t count = GetRewards().matchCashBonusCounter - GetRewards().matchCashClaimCounter;
    if (HasPass()) count += static_cast<int32_t>(GetRewards().matchCashWithoutPass.size());
    if (Game::instance->freeRewardManager->IsMatchCashBonusUnlocked()) count = 0;
    GetObject().SetActive(count > 0);
    claimContainer->SetActive(count > 0);
    claimLabel->SetText(std::to_string(count));
    if (count > 0 && timeLabel)
        CountDown(*timeLabel, [self = Ref(*this)] {
            if (self) self->Setup();
        });
}

/*
 * Shows how many cards a footballer has towards his next upgrade and animates changes of that
 * number. Setup reads his record and decides the state, and must come first, since the other
 * methods use the footballer and the card counts it stores. AnimateUpgradeBar only starts a
 * change; Step then carries it out frame by frame through SetUpgradeBarValue, which draws both
 * resting and moving values. The widget doesn't upgrade anybody: it raises OnUpgrade when the
 * button is pressed.
 */
#include "ui/club/UIFootballerUpgradeWidget.h"

#include "career/Game.h"
#include "career/TutorialManager.h"
#include "club/FootballerUpgradeDatabase.h"
#include "data/Databases.h"
#include "platform/base/Clock.h"
#include "platform/base/Maths.h"
#include "platform/base/Numbers.h"
#include "ui/club/UIPlayerData.h"
#include "ui/economy/UIFinancesButton.h"
#include "ui/framework/Screens.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UINavigation.h"
#include "ui/framework/UIParticleWidget.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UIFootballerUpgradeWidget)

using GameUtility::SetActive;
using GameUtility::SetTextOptional;

namespace {

constexpr int32_t levelText = 10040000;
constexpr int32_t stepWithoutUpgrades = 1460395131; // of the tutorial

}

void UIFootballerUpgradeWidget::Setup(SquadManager::FootballerPtr inFootballer, bool inShowingMaxStats) {
    mCurrentFootballer = std::move(inFootballer);
    mShowingMaxStats = inShowingMaxStats;
    // Cleared before the bar is drawn below, because SetUpgradeBarValue would otherwise take its
    // share from the timer. An animation still running ends here without its callback being
    // called.
    mAnimateUpgradeBar = mIsUpgrading = false;
    const auto& record = mCurrentFootballer->GetUserData();
    Rarity rarity = mCurrentFootballer->GetData().rarity;
    const FootballerUpgradeDatabase& upgrades = *Databases::Get().footballerUpgradeDatabase;

    bool isSuperstar = mCurrentFootballer->IsSuperstar();
    bool isMax = !isSuperstar && mCurrentFootballer->IsMaxUpgrade();
    // No entry means no next upgrade to pay for: the required number becomes 0, which the bar
    // shows as full, and the button is hidden. A footballer without a record counts as level 0
    // with no cards.
    mUpgradeEntry =
        isSuperstar ? nullptr : upgrades.GetFootballerUpgradeDatabaseEntry(rarity, record ? record->uLvl : 0);
    mMaxValue = mUpgradeEntry ? static_cast<float>(mUpgradeEntry->cardsRequired) : 0;
    mCurrentValue = record ? static_cast<float>(record->dupls) : 0;
    SetUpgradeBarValue(mCurrentValue);

    if (isSuperstar) {
        mState = State::Superstar;
    } else {
        bool showsLast = isMax || mShowingMaxStats;
        // Stored levels start at 0 and shown ones at 1, so a uLvl of 2 reads as level 3. When the
        // maximum stats are shown, the label gives the last level of his rarity instead.
        int32_t upgradeCount = showsLast ? upgrades.GetMaxLevel(rarity) : record ? record->uLvl : 0;
        SetTextOptional(currentUpgradeLevel,
                        Localisation::Localise(levelText, {.intValue1 = 1 + upgradeCount}));
        mState = isMax                                   ? State::MaxUpgrade
                 : mCurrentFootballer->CanUpgrade(false) ? State::CanUpgrade
                                                         : State::Normal;
    }
    if (upgradeButton && mUpgradeEntry)
        upgradeButton->Setup(
            Localisation::Localise(10001422), {.money = mCurrentFootballer->GetUpgradeCost(mUpgradeEntry)},
            [this] { OnUpgradeButton(); }, nullptr, mCurrentValue >= mMaxValue);
    SetActive(upgradeButton, mUpgradeEntry != nullptr);
    if (mState == State::CanUpgrade && mUpgradeEntry)
        SetTextOptional(upgradeStats, fmt::format("+{}", mUpgradeEntry->gainOVR));
    SetActive(maxUpgradeContainers, mState == State::MaxUpgrade);
    SetActive(normalUpgradeState, mState == State::Normal);
    SetActive(canUpgradeState, mState == State::CanUpgrade);
    SetActive(maxUpgradeState, mState == State::MaxUpgrade);
}

void UIFootballerUpgradeWidget::SetUpgradeBarValue(float inValue) {
    bool isAtTop = mMaxValue <= 0; // the highest level needs no more cards
    std::string cards = std::to_string(Numbers::Round(inValue));
    if (!isAtTop) cards += "/" + std::to_string(Numbers::Round(mMaxValue));
    SetTextOptional(upgradeText, cards);
    SetTextOptional(upgradeTextArray, cards);
    // While cards are spent, the bar drains from full to empty by time, whatever the counts are.
    // Going from 7 cards to 2 with 5 required, after a quarter of the duration the text is "6/5"
    // (5.75 rounded) and the bar stands at 0.75. During the end delay the timer exceeds the
    // duration, and the clamp keeps the bar at 0.
    float share = mIsUpgrading ? 1 - mTimer / mDuration : isAtTop ? 1 : inValue / mMaxValue;
    GameUtility::SetSliderShareOptional(upgradeBar, Maths::Clamp01(share));

    bool isReady = !mCurrentFootballer->IsSuperstar() && !mIsUpgrading &&
                   !mCurrentFootballer->IsMaxUpgrade() && inValue >= mMaxValue;
    SetActive(upgradeFootballerContainers, isReady && !mShowingMaxStats);
    SetActive(upgradeFootballerShowingMaxStatsContainers, isReady && mShowingMaxStats);
}

// Starts from mCurrentValue, which only Setup changes. A lower new value means that cards are
// spent; otherwise the bar fills and cards may fly to it. The callback may be null and runs after
// the duration and the end delay.
void UIFootballerUpgradeWidget::AnimateUpgradeBar(int32_t inNewValue, std::function<void()> inCallback,
                                                  float inDuration, float inEndDelay) {
    mTimer = 0;
    mNewValue = static_cast<float>(inNewValue);
    mCallback = std::move(inCallback);
    mDuration = inDuration;
    mEndDelay = inEndDelay;
    mAnimateUpgradeBar = true;
    mIsUpgrading = mNewValue < mCurrentValue;
    if (mIsUpgrading) return;

    // A pack that is being opened shows its cards by itself.
    const UIManager& screens = *UIManager::instance;
    const UIScreen* packScreen = screens.GetScreen(UIManager::Screen::PackRevealScreen);
    if (packScreen && packScreen == screens.CurrentScreen()) return;
    if (screens.navigation && screens.navigation->particleWidget) {
        Rectangle& own = Rectangle::Of(GetObject());
        auto overall = static_cast<float>(mCurrentFootballer->GetOverallForUI(OverallType::Database));
        // Only the added cards fly: from 3 to 5 it is 2.
        screens.navigation->particleWidget->TriggerCards(inNewValue - Numbers::Truncate(mCurrentValue),
                                                         UIPlayerData::GetRarityForOvr(overall), own.Above(),
                                                         own, cardParticlesConfig, 0, nullptr, true);
    }
}

void UIFootballerUpgradeWidget::Step() {
    // Repeated every frame, because SetUpgradeBarValue can show these containers again.
    if (Game::IsActive() && Game::instance->tutorialManager->GetCurrentStepID() == stepWithoutUpgrades)
        SetActive(upgradeFootballerContainers, false);
    if (!mAnimateUpgradeBar) return;
    mTimer += Clock::UnscaledFrameSeconds();
    float value = Maths::Lerp(mCurrentValue, mNewValue, Maths::Clamp01(mTimer / mDuration));
    if (value != mNewValue || mTimer < mDuration + mEndDelay) return SetUpgradeBarValue(value);
    // Cleared before the last drawing, so that the bar goes from its drained end to the real share
    // of the cards left, such as 2/5.
    mAnimateUpgradeBar = mIsUpgrading = false;
    SetUpgradeBarValue(mNewValue);
    // Taken out of the member before the call, since the callback may start another animation and
    // store a new one there.
    if (auto callback = std::exchange(mCallback, nullptr)) callback();
}

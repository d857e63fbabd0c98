/*
 * Runs the reveal of one footballer or of tokens on a card. Setup stores him as he was before and
 * after the pack and draws the old state, with the labels and colours of the new one. OpenPack or
 * OpenToken then starts the animation and sound that GetSequence picks. StartAnimateUpgradeBar and
 * TriggerCardParticles are registered by name and move the card on to the new state, while
 * SkipAnimateUpgradeBar jumps there directly. Setup must come before OpenPack, since the sequence
 * may depend on the footballer.
 */
#include "ui/economy/UIPackRevealScreenFootballerCard.h"

#include "career/BaseGameManager.h"
#include "club/Team.h"
#include "platform/base/Numbers.h"
#include "platform/ui/Animator.h"
#include "platform/ui/Methods.h"
#include "ui/club/UIFootballerUpgradeWidget.h"
#include "ui/club/UIPlayerData.h"
#include "ui/framework/AudioManager.h"
#include "ui/framework/UIColors.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UINavigation.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UIPackCardBack)
COMPONENT_TYPE(UIPackRevealScreenFootballerCard)
COMPONENT_METHOD(UIPackRevealScreenFootballerCard, StartAnimateUpgradeBar)
COMPONENT_METHOD(UIPackRevealScreenFootballerCard, TriggerCardParticles)

using GameUtility::SetTextOptional;
using Sound = AudioManager::Sound;

struct UIPackRevealScreenFootballerCard::Sequence {
    std::string_view state;
    Sound sound;
};

// The order matters: tokens win over a pro upgrade, and that wins over rarity. Only the last step
// reads mBeforeFootballer, so it must be set unless one of the first two applies. Rarities above
// Legendary share its sequence.
const UIPackRevealScreenFootballerCard::Sequence& UIPackRevealScreenFootballerCard::GetSequence() const {
    static constexpr Sequence tokens{"RevealSequence_SuperstarTokens", Sound::MoneyGain},
        pro{"ProCard", Sound::ProPlayerCollect}, epic{"RevealSequence2", Sound::CollectPlayer},
        legendary{"RevealSequence3", Sound::CollectLegendaryPlayer},
        other{"RevealSequence", Sound::CollectPlayer};
    if (mIsTokenReveal) return tokens;
    if (mShouldUpgradePro) return pro;
    Rarity rarity = mBeforeFootballer->GetData().rarity;
    return rarity == Rarity::Epic ? epic : rarity >= Rarity::Legendary ? legendary : other;
}

void UIPackRevealScreenFootballerCard::Setup(FootballerPtr inBeforeFootballer,
                                             FootballerPtr inAfterFootballer, int32_t inCardCount,
                                             bool inShouldUpgradePro) {
    mBeforeFootballer = std::move(inBeforeFootballer);
    mAfterFootballer = std::move(inAfterFootballer);
    const bool isSuperstar = mAfterFootballer->IsSuperstar();
    mNewCardCount = isSuperstar ? 0 : inCardCount; // he can't be upgraded
    mShouldUpgradePro = inShouldUpgradePro;
    mIsTokenReveal = false;
    footballerData->Setup(mBeforeFootballer);
    if (upgradeWidget) upgradeWidget->Setup(mBeforeFootballer, false);
    GameUtility::SetActive(cardCountContainer, mNewCardCount > 0);
    GameUtility::SetActive(
        newContainer, BaseGameManager::GetTeam().squadManager.IsNewFootballer(mAfterFootballer->databaseId));
    SetTextOptional(cardCount, fmt::format("×{}", mNewCardCount));
    auto getOverall = [](const FootballerPtr& footballer) {
        return std::to_string(footballer->GetOverallForUI(OverallType::Database));
    };
    // Compares the ratings as they are displayed, so a gain that doesn't change the number isn't
    // announced. If both read 84, the old rating and the gain stay hidden.
    bool isBetter = getOverall(mBeforeFootballer) != getOverall(mAfterFootballer);
    GameUtility::SetActive(beforeOVR, isBetter);
    GameUtility::SetActive(gainContainer, isBetter);
    SetTextOptional(beforeOVR, getOverall(mBeforeFootballer));
    SetTextOptional(afterOVR, getOverall(mAfterFootballer));
    // The tier that colours his card: a pro is better than his original tier, but keeps its pips.
    const PackTier own = mAfterFootballer->GetData().packTier;
    PackTier tier = own;
    // A superstar keeps the colours of his own tier whatever his rating; for the others the new
    // rating decides.
    if (!isSuperstar)
        tier = UIPlayerData::GetPackTierForOVR(
            static_cast<float>(mAfterFootballer->GetOverallForUI(OverallType::Database)));
    const CardColors& colours = UIColors::Instance().cardColors.at(static_cast<size_t>(Number(tier)));
    GameUtility::SetColor(lights, colours.cardInsertColor);
    GameUtility::SetColor(rarityLabel, colours.tierNameTextColor);
    GameUtility::SetColor(rarityBacking, colours.tierBackingColor);
    // The exact tier is named only if the rating still matches his own tier. Otherwise just the
    // rarity is named, as it is for superstars.
    SetTextOptional(rarityLabel, tier == own && !isSuperstar
                                     ? Footballer::GetFootballerTierRarityString(tier)
                                     : Localisation::Localise(ConvertPackTierToRarity(tier)));
    GameUtility::SetName(fullNameLabel, mAfterFootballer->GetFullName());
}

void UIPackRevealScreenFootballerCard::OpenPack() {
    mIsTokenReveal = false;
    if (!animator) return;
    animator->Play(GetSequence().state);
    AudioManager::Get().Play(GetSequence().sound);
}

void UIPackRevealScreenFootballerCard::OpenToken() {
    // Set before GetSequence is called, which would otherwise choose by footballer. It also turns
    // off the upgrade bar and the card particles until Setup or OpenPack resets it.
    mIsTokenReveal = true;
    if (!animator) return;
    animator->Play(GetSequence().state);
    AudioManager::Get().Play(GetSequence().sound);
}

void UIPackRevealScreenFootballerCard::SkipAnimateUpgradeBar() {
    if (animator) {
        // Starting at 1 puts the animation at its end, so IsInAnimation has nothing left to wait
        // for.
        animator->Play(GetSequence().state, 1);
        // A new pro is celebrated even if the animation is skipped.
        if (mShouldUpgradePro && !mIsTokenReveal)
            AudioManager::Get().Play(GetSequence().sound);
        else
            AudioManager::Get().Stop(GetSequence().sound);
    }
    // Zero seconds means no movement: the bar and the footballer's data show the new state
    // immediately.
    AnimateUpgradeBar(0, 0);
}

bool UIPackRevealScreenFootballerCard::IsInAnimation() const { return animator && animator->Time() < 1; }

void UIPackRevealScreenFootballerCard::StartAnimateUpgradeBar(const std::string& inText) {
    // The text holds the seconds and the end delay, split by a semicolon: "0.8;0.5" gives 0.8 and
    // 0.5. A part that can't be read counts as 0. The limit keeps middle + 1 inside the text,
    // where substr would otherwise throw.
    size_t middle = std::min(inText.find(';'), inText.size() - 1);
    auto read = [](std::string_view text) { return Numbers::ParseFloat(text).value_or(0); };
    AnimateUpgradeBar(read(std::string_view(inText).substr(0, middle)),
                      read(std::string_view(inText).substr(middle + 1)));
}

void UIPackRevealScreenFootballerCard::AnimateUpgradeBar(float inSeconds, float inEndDelay) {
    if (mIsTokenReveal || !mAfterFootballer) return;
    auto showAfter = [this] { footballerData->Setup(mAfterFootballer); };
    // With a positive time the widget is handed showAfter, so the card changes along with the
    // bar's animation rather than ahead of it. Without one, the bar is set directly and showAfter
    // is called below.
    if (upgradeWidget && inSeconds > 0)
        upgradeWidget->AnimateUpgradeBar(mAfterFootballer->GetUserData()->dupls, showAfter, inSeconds,
                                         inEndDelay);
    else if (upgradeWidget)
        upgradeWidget->Setup(mAfterFootballer, false);
    if (inSeconds <= 0) showAfter();
}

// The new cards fly to the bar that they fill.
void UIPackRevealScreenFootballerCard::TriggerCardParticles() {
    UINavigation* navigation = UIManager::instance->navigation.Find();
    // cardCount and upgradeWidget are the start and the end of the flight, so both are needed. A
    // superstar has a card count of 0 and sends nothing.
    if (mIsTokenReveal || !upgradeWidget || !cardCount || mNewCardCount < 1 || !navigation ||
        !navigation->particleWidget)
        return;
    auto overall = static_cast<float>(mAfterFootballer->GetOverallForUI(OverallType::Database));
    navigation->particleWidget->TriggerCards(
        mNewCardCount, UIPlayerData::GetRarityForOvr(overall), Rectangle::Of(cardCount->GetObject()),
        Rectangle::Of(upgradeWidget->GetObject()), cardParticlesConfig, 0, nullptr, false);
}

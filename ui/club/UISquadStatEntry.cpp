/*
 * Turns one stat of a footballer into a name, a rounded number and a coloured bar that fills over
 * time. The overloads of Setup that take a footballer work out his value as a share and go through
 * Show, which notes whether it includes all upgrades, to the last Setup, which writes the labels
 * and starts the animation. Step then moves one of the two bars until it has reached the value. To
 * see both bars, set up the present value first and the one with all upgrades second, as the
 * second bar starts where the first value ended.
 */
#include "ui/club/UISquadStatEntry.h"

#include "club/Footballer.h"
#include "club/FootballerUpgradeDatabase.h"
#include "data/Databases.h"
#include "data/DesignData.h"
#include "data/FootballersDesignData.h"
#include "platform/base/Clock.h"
#include "platform/base/Maths.h"
#include "platform/base/Numbers.h"
#include "platform/base/Text.h"
#include "ui/framework/UIColors.h"
#include "ui/framework/UISetters.h"

#include <cmath>

COMPONENT_TYPE(UISquadStatEntry)

using namespace PlayFabInterfaces;

namespace {

// A beginner has only a fifth of the highest possible stat. The square root makes bars of weak footballers
// long enough to compare them.
float BarShare(float inStat01) { return std::sqrt(Maths::Clamp01(inStat01)); }

}

// Gains are kept in points and the stat as a share, so they are divided by the scale first. For
// Fitness and Consistency that is 5: a pro bonus of 1 point would add 0.2. The result isn't
// clamped here.
float UISquadStatEntry::CalculateStat(const Footballer& inFootballer, bool inShowMaxStats, Stat inStat,
                                      TopLevelStat inTopStat) {
    constexpr float personalScale = 5;
    const FootballerDatabaseEntry& data = inFootballer.GetData();
    bool isPersonal = inStat == Stat::Fitness || inStat == Stat::Consistency;
    float scale =
        isPersonal ? personalScale : static_cast<float>(FootballersDesignData::Instance().statUIScale);
    float value = data.stats.GetTopLevelStat(inTopStat, inStat);
    // The highest possible gain takes the place of the footballer's own upgrades, so these aren't
    // counted twice.
    if (inShowMaxStats)
        value +=
            static_cast<float>(Databases::Get().footballerUpgradeDatabase->GetMaxOverallGained(data.rarity)) /
            scale;
    else if (inFootballer.GetUserData())
        value += inFootballer.CalculateUpgrades();
    if (inFootballer.IsProFootballer())
        value += static_cast<float>(DesignData::Instance().proOVRBonus) / scale;
    return value;
}

void UISquadStatEntry::Setup(Stat inStat, const Footballer& inFootballer, bool inUseFullStatName,
                             bool inShowMaxStats) {
    Show(Localisation::Localise(inStat),
         CalculateStat(inFootballer, inShowMaxStats, inStat, TopLevelStat::Count), inUseFullStatName,
         inShowMaxStats);
}

// The short text is used only on a card and only if the stat has one; otherwise the normal name is
// taken.
template <class T> std::string UISquadStatEntry::GetName(T inStat) const {
    const auto* text = GameUtility::GetAttribute<LocalisationIDAttribute>(inStat);
    return isOnCard && text && !text->shortID.empty() ? Localisation::Localise(text->shortID)
                                                      : Localisation::Localise(inStat);
}

void UISquadStatEntry::Setup(TopLevelStat inStat, const Footballer& inFootballer, bool inUseFullStatName,
                             bool inShowMaxStats) {
    Show(GetName(inStat), CalculateStat(inFootballer, inShowMaxStats, Stat::Count, inStat), inUseFullStatName,
         inShowMaxStats);
}

// Only the name comes from the goalkeeper's stat. The value is still read through `inStat`, so the
// caller has to pass two that belong together.
void UISquadStatEntry::Setup(TopLevelStat inStat, GoalkeeperTopLevelStat inGKStat,
                             const Footballer& inFootballer, bool inUseFullStatName, bool inShowMaxStats) {
    Show(GetName(inGKStat), CalculateStat(inFootballer, inShowMaxStats, Stat::Count, inStat),
         inUseFullStatName, inShowMaxStats);
}

void UISquadStatEntry::Show(const std::string& inName, float inStat01, bool inUseFullStatName,
                            bool inShowMaxStats) {
    // Has to be set before Setup, which picks the bar, the starting value and the time by it. A
    // direct call of that Setup keeps the choice of the last Show.
    mShowMaxStats = inShowMaxStats;
    float points = inStat01 * static_cast<float>(FootballersDesignData::Instance().statUIScale);
    Setup(inName, inStat01, static_cast<float>(Numbers::Round(points)), inUseFullStatName);
}

void UISquadStatEntry::Setup(const std::string& inName, float inStat01, float inStatUI,
                             bool inUseFullStatName) {
    constexpr size_t shortName = 3;
    GameUtility::SetTextOptional(statName, inUseFullStatName ? inName : Text::First(inName, shortName));

    // The bar grows from the shown value to the one with all upgrades.
    if (mShowMaxStats) mStartStat01 = mStat01;
    mCurrentLerpTime = mShowMaxStats ? mMaxBarLerpTime : mBarLerpTime;
    // Replaced only now, because the bar with all upgrades needs the old value as its start.
    mStat01 = inStat01;
    mTimer = 0;
    mAnimateStatBar = true;

    // The colour follows the length of the bar, not the plain share: a stat of 0.25 takes the
    // colour at 0.5.
    Colour quality = UIColors::Instance().statisticQualityGradient.At(BarShare(inStat01));
    GameUtility::SetColor(statBacking, quality);
    if (colorStatValueWithBackingColor) GameUtility::SetColor(statValue, quality);
    GameUtility::SetTextOptional(statValue, std::to_string(Numbers::Round(inStatUI)));
    // With all upgrades, the front bar keeps the length and colour of the present value, and only
    // the one behind it grows.
    if (slider && !mShowMaxStats) {
        slider->SetShare(BarShare(inStat01));
        if (Image* bar = slider->FillImage()) bar->SetColour(quality);
    }
    // This bar lies behind the other. It must not start longer, or it would still show the better footballer
    // from before.
    GameUtility::SetSliderShareOptional(maxSlider, BarShare(std::min(mStartStat01, inStat01)));
    GameUtility::SetActive(positiveStatModifier, false);
    GameUtility::SetActive(negativeStatModifier, false);
}

void UISquadStatEntry::Step() {
    if (!mAnimateStatBar) return;
    mTimer += Clock::UnscaledFrameSeconds();
    float value = EasingUtility::EaseByType(mBarEasingType, mStartStat01, mStat01, mTimer / mCurrentLerpTime);
    // Both conditions are needed: with the default times, the bar with all upgrades has 0.45
    // seconds for its way, but the animation goes on until 1 second has passed.
    bool isDone = value == mStat01 && mTimer >= mDuration;
    SetBarValue(isDone ? mStat01 : value);
    mAnimateStatBar = !isDone;
}

void UISquadStatEntry::SetBarValue(float inValue) {
    GameUtility::SetSliderShareOptional(mShowMaxStats ? maxSlider : slider, BarShare(inValue));
}

// Compares the unrounded values, so two entries that show the same number can still differ. Both
// have to be set up before, but their bars needn't have finished.
void UISquadStatEntry::CompareStats(UISquadStatEntry& ioEntryA, UISquadStatEntry& ioEntryB) {
    ioEntryA.SetComparisonBackground(ioEntryA.mStat01 > ioEntryB.mStat01);
    ioEntryB.SetComparisonBackground(ioEntryB.mStat01 > ioEntryA.mStat01);
}

void UISquadStatEntry::SetComparisonBackground(bool inValue) {
    GameUtility::SetActive(compareBackground, inValue);
}

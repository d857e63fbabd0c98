#pragma once

#include "club/FootballerStats.h"
#include "platform/scene/Component.h"
#include "ui/framework/EasingUtility.h"

class Footballer;
class Image;
class Label;
class Slider;

// One stat of a footballer: its name, a number and a bar that fills. It can also show what he would have with
// all upgrades.
class UISquadStatEntry : public Component {
public:
    COMPONENT(UISquadStatEntry, Component, statName, statValue, statBacking, slider, maxSlider,
              compareBackground, positiveStatModifier, negativeStatModifier, colorStatValueWithBackingColor,
              isOnCard, mDuration, mBarLerpTime, mMaxBarLerpTime, mBarEasingType)

    Ref<Label> statName, statValue;
    Ref<Image> statBacking; // in the colour of its quality
    Ref<Slider> slider, maxSlider;
    Ref<Object> compareBackground; // on the better one of two
    Ref<Object> positiveStatModifier, negativeStatModifier;
    bool colorStatValueWithBackingColor = false;
    bool isOnCard = false; // where only short names have room

    using Stat = FootballerStats::Stat;
    using TopLevelStat = FootballerStats::TopLevelStat;
    using GoalkeeperTopLevelStat = FootballerStats::GoalkeeperTopLevelStat;
    void Setup(Stat inStat, const Footballer& inFootballer, bool inUseFullStatName, bool inShowMaxStats);
    void Setup(TopLevelStat inStat, const Footballer& inFootballer, bool inUseFullStatName,
               bool inShowMaxStats);
    // A goalkeeper's stats have names of their own.
    void Setup(TopLevelStat inStat, GoalkeeperTopLevelStat inGKStat, const Footballer& inFootballer,
               bool inUseFullStatName, bool inShowMaxStats);
    void Setup(const std::string& inName, float inStat01, float inStatUI, bool inUseFullStatName);

    // The value of `inTopStat`, or of `inStat` if that is Count. 0 to 1, and above 1 for the best
    // footballers.
    static float CalculateStat(const Footballer& inFootballer, bool inShowMaxStats, Stat inStat,
                               TopLevelStat inTopStat);

    void SetBarValue(float inValue);
    // Marks the better one of two, and neither if they are equal.
    static void CompareStats(UISquadStatEntry& ioEntryA, UISquadStatEntry& ioEntryB);
    void SetComparisonBackground(bool inValue);

protected:
    void Enabled() override { mStartStat01 = 0; }
    void Step() override;

private:
    template <class T> std::string GetName(T inStat) const;
    void Show(const std::string& inName, float inStat01, bool inUseFullStatName, bool inShowMaxStats);

    float mStat01 = 0;
    float mStartStat01 = 0;
    float mTimer = 0;
    float mCurrentLerpTime = 0;
    bool mAnimateStatBar = false;
    bool mShowMaxStats = false;
    float mDuration = 1; // seconds, as the next
    float mBarLerpTime = 1;
    float mMaxBarLerpTime = 0.45f;
    EasingUtility::Easing mBarEasingType = EasingUtility::Easing::OutCubic;
};

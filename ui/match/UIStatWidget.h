#pragma once

#include "match/session/MatchData.h"
#include "platform/base/Fields.h"
#include "platform/scene/Component.h"

class Image;
class Label;

// A figure with a bar, and what it will be or has just become.
class UIStatWidget : public Component {
public:
    COMPONENT(UIStatWidget, Component, statLabel, statAmountLabel, statDeltaLabel, predictedBacking,
              currentFill, predictedFill)
    Ref<Label> statLabel, statAmountLabel, statDeltaLabel;
    Ref<Image> predictedBacking;
    Required<Image> currentFill, predictedFill;

    // The values are shares of the bar; the multiplier turns them into the figures shown.
    void Setup(float inCurrentValue01, float inTargetValue01, float inStatMultiplerForUI);
};

// How a match ended: a letter on its colour.
class UIWinLossEntry : public Component {
public:
    COMPONENT(UIWinLossEntry, Component, label, backing, colours)
    Required<Label> label;
    Required<Image> backing;
    std::vector<Colour> colours; // by MatchHistory::Result: lost, drawn, won

    void Setup(MatchHistory::Result inResult);
};

// What something has brought, or cost: "-" for nothing.
class UIMatchIncomeEntry : public Component {
public:
    COMPONENT(UIMatchIncomeEntry, Component, moneyLabel)
    Required<Label> moneyLabel;

    void Setup(int32_t inMoney);
};

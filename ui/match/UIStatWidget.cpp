/*
 * Fills small entries from the values handed in: a bar with its change, the letter of a result,
 * and a sum of money. The entries keep no values of their own, so each Setup replaces what was
 * shown before.
 */
#include "ui/match/UIStatWidget.h"

#include "data/NumberFormat.h"
#include "platform/base/Numbers.h"
#include "ui/competitions/UIHomeScreenMatchHistoryEntry.h"
#include "ui/framework/UIColors.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UIStatWidget)
COMPONENT_TYPE(UIWinLossEntry)
COMPONENT_TYPE(UIMatchIncomeEntry)

void UIStatWidget::Setup(float inCurrentValue01, float inTargetValue01, float inStatMultiplerForUI) {
    GameUtility::SetTextOptional(statAmountLabel,
                                 Numbers::Format(inCurrentValue01 * inStatMultiplerForUI, "0"));
    // The format has a part each for a rise, a fall and no change. 0.5 and 0.6 with a multiplier
    // of 100 show 50 and +10.
    GameUtility::SetTextOptional(
        statDeltaLabel,
        Numbers::Format((inTargetValue01 - inCurrentValue01) * inStatMultiplerForUI, "+#;-#;0"));
    currentFill->SetFill(inCurrentValue01);
    predictedFill->SetFill(inTargetValue01);
    const UIColors& colours = UIColors::Instance();
    // No change counts as positive.
    const Colour& colour =
        inCurrentValue01 <= inTargetValue01 ? colours.statPositiveColor : colours.statNegativeColor;
    predictedFill->SetColour(colour);
    if (predictedBacking) predictedBacking->SetColour(colour);
}

void UIWinLossEntry::Setup(MatchHistory::Result inResult) {
    label->SetText(UIHomeScreenMatchHistoryEntry::GetLetter(inResult));
    // The colours need an entry for each result, in the order of the enum; at() throws if one is
    // missing.
    backing->SetColour(colours.at(static_cast<size_t>(inResult)));
}

void UIMatchIncomeEntry::Setup(int32_t inMoney) {
    using namespace GameUtility;
    moneyLabel->SetText(inMoney == 0
                            ? "-"
                            : GetAutoScaledCurrencyString(static_cast<float>(inMoney), CurrencyMode::Full,
                                                          Currency::Money, Sign::Always));
}

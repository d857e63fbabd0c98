/*
 * Turns the rewards of a competition into texts and pictures, either as a row of a prize list or
 * as one large reward. A row gets its title from a cup classification or a league place, then both
 * ways share the step that lists the rewards. Values arrive as strings whose meaning depends on
 * the type: an amount for money, an ID for a pack. GetMaxRound derives from a whole list of
 * rewards the last round that the titles of cup rows need.
 */
#include "ui/competitions/UICompetitionPrizeEntry.h"

#include "competitions/RoundText.h"
#include "data/NumberFormat.h"
#include "platform/base/Numbers.h"
#include "platform/base/Text.h"
#include "ui/economy/UIRewardItem.h"
#include "ui/framework/GridList.h"
#include "ui/framework/UIColors.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UICompetitionPrizeEntry)
COMPONENT_TYPE(UICompetitionsRewardsEntry)

using enum CompetitionsDatabase::ItemType;

namespace {

constexpr int32_t moneyText = 10001442, influenceText = 10001443, experienceText = 10001444,
                  packText = 10001440, ticketText = 10011002;

// Text that isn't a number counts as 0, so a bad value still gives a label. The sign is always
// written, as these amounts are gains.
std::string GetMoneyText(const std::string& inValue, Currency inCurrency) {
    auto amount = static_cast<float>(Numbers::ParseInt(inValue).value_or(0));
    return GameUtility::GetAutoScaledCurrencyString(amount, GameUtility::CurrencyMode::Full, inCurrency,
                                                    GameUtility::Sign::Always);
}

std::string GetName(const CompetitionsDatabase::CompetitionItemEntry& inItem) {
    switch (inItem.itemType) {
    case Money:
        return Localisation::Localise(moneyText);
    case Influence:
        return Localisation::Localise(influenceText);
    case CareerXP:
        return std::string(Text::Trim(Localisation::Localise(experienceText))); // begins with a space
    case SuperLeagueCupTicket:
        return Localisation::Localise(ticketText);
    case PackID:
        return GameUtility::GetFootballerPackName(inItem.itemString);
    case LegendaryFootballer:
        return Localisation::Localise(packText);
    }
    // Reached only for a type without a case above, which then adds no name.
    return "";
}

// For a pack the string is its ID and not a number, so the amount is fixed at 1.
RewardItemData MakePack(const std::string& inID) {
    return {.itemType = RewardItemType::Pack, .itemID = inID, .amount = 1};
}

}

void UICompetitionPrizeEntry::Setup(const CompetitionReward& inReward, int32_t inMaxRound) {
    GetObject().SetActive(true);
    GameUtility::SetTextOptional(classificationText,
                                 GetClassificationText(inReward.classification, inMaxRound));
    SetupRewards(inReward);
}

// Places come in counted from 0, so position 0 is written as first place.
void UICompetitionPrizeEntry::SetupPlace(const CompetitionReward& inReward, int32_t inLeaguePosition) {
    GetObject().SetActive(true);
    GameUtility::SetTextOptional(classificationText, GameUtility::FormatPosition(inLeaguePosition + 1));
    SetupRewards(inReward);
}

void UICompetitionPrizeEntry::SetupRewards(const CompetitionReward& inReward) {
    std::string names;
    // The separator goes before each name except while the text is still empty, so two rewards
    // read "A · B" and a single one has no dot.
    for (const auto& item : inReward.GetSortedData())
        names += (names.empty() ? "" : " · ") + GetName(item);
    GameUtility::SetTextOptional(helpLabel, names);
    // Labels of an earlier setup are hidden first and then reused. Without this, a row that had
    // three rewards and now has two would keep the third.
    rewardList->HideAllEntries();
    for (const auto& item : inReward.GetSortedData()) {
        auto* label = rewardList->GetOrCreateNextItem<Label>();
        label->SetText(GetItemText(item));
        label->GetObject().SetActive(true);
    }
}

// Needs no instance, so other views can write a reward in the same way. Money and influence are
// parsed and formatted, while experience, tickets and footballers put the string as it is behind
// an icon and a plus sign.
std::string UICompetitionPrizeEntry::GetItemText(const CompetitionsDatabase::CompetitionItemEntry& inItem) {
    switch (inItem.itemType) {
    case Money:
        return GetMoneyText(inItem.itemString, Currency::Money);
    case Influence:
        return GetMoneyText(inItem.itemString, Currency::Influence);
    case CareerXP:
        return std::string(GameUtility::GetXPIcon()) + "+" + inItem.itemString;
    case PackID:
        return GameUtility::GetRewardText(MakePack(inItem.itemString));
    case SuperLeagueCupTicket:
        return std::string(GameUtility::GetCurrencyIcon(Currency::SuperLeagueCupTicket)) + "+" +
               inItem.itemString;
    case LegendaryFootballer:
        return "<sprite=5>+" + inItem.itemString;
    }
    return inItem.itemString;
}

void UICompetitionsRewardsEntry::Setup(CompetitionsDatabase::ItemType inReward,
                                       const std::string& inRewardValue) {
    struct Look {
        int32_t header;
        Currency currency;
    };
    auto getLook = [&]() -> Look {
        switch (inReward) {
        case Money:
            return {moneyText, Currency::Money};
        case Influence:
            return {influenceText, Currency::Influence};
        case CareerXP:
            return {experienceText, Currency::CareerXP};
        case SuperLeagueCupTicket:
            return {ticketText, Currency::SuperLeagueCupTicket};
        // Packs and legendary footballers both end here and share a header. The currency matters
        // only for the footballer, since a pack takes its picture from its own ID.
        default:
            return {packText, Currency::SuperstarToken};
        }
    };
    GetObject().SetActive(true);
    Look look = getLook();
    icon->SetPicture(inReward == PackID ? GameUtility::GetFootballerPackSprite(inRewardValue)
                                        : UIColors::Instance().GetCurrencySprite(look.currency));
    GameUtility::SetTextOptional(headerLabel, Localisation::Localise(look.header));
    // A pack's ID is no amount, so packs show "+1" whatever this yields. For the other types
    // "15000" becomes "+15,000", and text that can't be parsed becomes "+0".
    auto amount = Numbers::ParseInt(inRewardValue);
    rewardLabel->SetText(inReward == PackID ? "+1"
                                            : "+" + GameUtility::ConvertToNumberWithCommas(
                                                        static_cast<int32_t>(amount.value_or(0))));
}

int32_t GetMaxRound(const std::vector<CompetitionsDatabase::CompetitionReward>& inRewards) {
    using enum CompetitionsDatabase::Classification;
    // Only classifications from Round2 to Round6 count, each as its number less one. The largest
    // wins, so the order of the rewards doesn't matter, and a list without such rounds gives 0.
    int32_t last = 0;
    for (const auto& reward : inRewards)
        if (reward.classification >= Round2 && reward.classification <= Round6)
            last = std::max(last, Number(reward.classification) - 1);
    return last;
}

/*
 * Turns rewards into a picture and a short text, and shows them as a single item or as a pile of
 * equal pictures. UIRewardItem picks both for a reward and passes them to its general Setup, which
 * can also be given an action for the info button. The pictures and texts come from the
 * GameUtility functions, which look things up in the databases by key or number. For packs the
 * result also depends on the best league that the user has reached, since that decides the tier.
 */
#include "ui/economy/UIRewardItem.h"

#include "backend/SaveData.h"
#include "career/BaseGameManager.h"
#include "club/FootballerPackDatabase.h"
#include "club/FootballerPackDropRateDatabase.h"
#include "club/Team.h"
#include "club/TeamLooksDatabases.h"
#include "competitions/LeagueUserData.h"
#include "data/Databases.h"
#include "data/Localisation.h"
#include "data/NumberFormat.h"
#include "platform/base/Numbers.h"
#include "platform/scene/Object.h"
#include "platform/ui/Image.h"
#include "platform/ui/Label.h"
#include "stadium/management/SurroundingsDatabases.h"
#include "ui/framework/UIColors.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UIRewardItem)
COMPONENT_TYPE(UIPile)

namespace {

constexpr int32_t emblemText = 10005650;
constexpr int32_t kitText = 10005651;
constexpr int32_t showpieceText = 10005652;

// Money in thousands, +3.7k.
std::string Amount(const RewardItemData& inReward) {
    using enum GameUtility::CurrencyMode;
    auto amount = static_cast<float>(inReward.amount);
    // Only SC from 1000 on is shortened. An amount of 999, or 3700 of another currency, is written
    // in Full mode.
    bool isLong = inReward.itemType == RewardItemType::SC && inReward.amount >= 1000;
    return "+" + (isLong ? GameUtility::GetAutoScaledCurrencyString(amount, Thousands, "#,##0,.#")
                         : GameUtility::GetAutoScaledCurrencyString(amount, Full));
}

// Kits and badges have no amount, but count as one.
std::string Count(const RewardItemData& inReward) { return fmt::format("+{}", std::max(1, inReward.amount)); }

}

void UIRewardItem::Setup(const RewardItemData& inReward) {
    // Currencies show how much there is. Everything else is counted, and shows +1 even if its
    // amount is 0.
    Setup(GameUtility::GetRewardSprite(inReward),
          inReward.GetCurrency() ? Amount(inReward) : Count(inReward));
}

void UIRewardItem::Created() {
    // Added once, and reads mOnInfo at the time of the click. Setup can therefore change the
    // action without touching the listener.
    GameUtility::AddOnClickListener(infoButton, [this] {
        if (mOnInfo) mOnInfo();
    });
}

void UIRewardItem::Setup(const Sprite& inSprite, const std::string& inAmount,
                         std::function<void()> inOnInfo) {
    icon->SetPicture(inSprite);
    amountLabel->SetText(inAmount);
    // Replaced even by an empty action, so an item that is used again doesn't keep the info of its
    // previous reward.
    mOnInfo = std::move(inOnInfo);
    GameUtility::SetActive(infoButton, mOnInfo != nullptr);
}

void UIPile::Setup(const Sprite& inSprite, int32_t inCount) {
    for (auto& picture : pictures) {
        picture->SetPicture(inSprite);
        // The count runs down with the pictures: for 5 pictures and a count of 3 the tests see 3,
        // 2, 1, 0 and -1, so the first three are shown. A count above the number of pictures shows
        // them all.
        picture->GetObject().SetActive(inCount-- > 0);
    }
}

int32_t GameUtility::GetHighestLeagueReached() {
    const auto& leagues = BaseGameManager::GetTeam().data->leagueUserData;
    // Without league data the user counts as being in league 0, and packs get the tier for that.
    return leagues ? leagues->highestLeagueReached : 0;
}

std::string GameUtility::GetRewardText(const RewardItemData& inReward) {
    switch (inReward.itemType) {
    case RewardItemType::SC:
    case RewardItemType::HC:
        return Amount(inReward);
    case RewardItemType::ST:
        return "<sprite=5>" + Amount(inReward);
    case RewardItemType::Emblem:
        return Localisation::Localise(emblemText);
    case RewardItemType::Kit:
        return Localisation::Localise(kitText);
    case RewardItemType::Cosmetic:
        return Localisation::Localise(showpieceText);
    case RewardItemType::Pack: {
        Databases& databases = Databases::Get();
        const FootballerPackEntry* pack =
            databases.footballerPackDatabase->GetFootballerPack(inReward.itemID);
        // A key that the database doesn't know still gives a text, just without the icon.
        if (!pack) return Count(inReward);
        int32_t tier = databases.footballerPackDropRateDatabase->GetFootballerPackTier(
            pack->dropTable, GetHighestLeagueReached());
        return std::string(GetFootballerPackIcon(tier, NameOf(pack->packType))) + " " + Count(inReward);
    }
    }
    // Reached by types that have no case above. They are written by the name of their enum value.
    return NameOf(inReward.itemType);
}

Sprite GameUtility::GetRewardSprite(const RewardItemData& inReward) {
    // Currencies and packs have to be settled before the parsing below: currencies need no id, and
    // the key of a pack needn't be a number.
    if (auto currency = inReward.GetCurrency()) return UIColors::Instance().GetCurrencySprite(*currency);
    if (inReward.itemType == RewardItemType::Pack) return GetFootballerPackSprite(inReward.itemID);
    auto number = Numbers::ParseInt(inReward.itemID);
    if (!number) return Sprite("icons/gift"); // it isn't drawn yet
    Databases& databases = Databases::Get();
    auto id = static_cast<int32_t>(*number);
    switch (inReward.itemType) {
    case RewardItemType::Emblem:
        return Sprite(databases.teamEmblemDatabase->GetEntry(id)->GetSingleImageSprite());
    case RewardItemType::Kit:
        return Sprite(databases.teamKitDatabase->GetEntry(id)->GetSingleImageSprite());
    case RewardItemType::Cosmetic:
        return Sprite(databases.cosmeticsDatabase->GetEntry(id).icon);
    default:
        return Sprite("icons/gift");
    }
}

std::string GameUtility::GetFootballerPackName(const std::string& inKey) {
    constexpr int32_t packText = 10001450;
    const auto* pack = Databases::Get().footballerPackDatabase->GetFootballerPack(inKey);
    // An unknown key takes the place of the name in the same phrase, so the text isn't left with a
    // gap.
    return Localisation::Localise(packText,
                                  {.stringValue1 = pack ? Localisation::Localise(pack->nameID) : inKey});
}

Sprite GameUtility::GetFootballerPackSprite(std::string_view inKey) {
    Databases& databases = Databases::Get();
    const FootballerPackEntry* pack = databases.footballerPackDatabase->GetFootballerPack(inKey);
    // Also catches a known pack without icons, for which no tier could choose a picture.
    if (!pack || pack->icons.empty()) return Sprite("icons/pack");
    int32_t tier = databases.footballerPackDropRateDatabase
                       ->GetFootballerPackDropRateEntry(pack->dropTable, GetHighestLeagueReached())
                       .tier;
    std::string file = databases.footballerPackDatabase->GetCachedIcon(pack->GetPackIcon(tier));
    // Takes off the extension, as in gold.png to gold. Only the last dot counts, so a.b.png
    // becomes a.b. Without a dot rfind gives npos, and substr keeps the whole name.
    return Sprite(file.substr(0, file.rfind('.')));
}

void GameUtility::SetPackColors(const FootballerPackEntry& inPack, const std::vector<Ref<Image>>& inLight,
                                const std::vector<Ref<Image>>& inRegular,
                                const std::vector<Ref<Image>>& inDark) {
    const UIColors& colours = UIColors::Instance();
    auto type = static_cast<size_t>(Number(inPack.packType));
    // The number of the pack type is the index into each list of colours. A type beyond the end of
    // a list leaves those images as they are.
    auto paint = [type](const std::vector<Ref<Image>>& images, const std::vector<Colour>& byType) {
        if (type < byType.size()) SetColor(images, byType[type]);
    };
    paint(inLight, colours.packRevealLightColor);
    paint(inRegular, colours.packRevealRegularColor);
    paint(inDark, colours.packRevealDarkColor);
}

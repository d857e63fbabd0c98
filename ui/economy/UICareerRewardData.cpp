/*
 * Turns one reward of a career road step into a picture and texts. Unclaimed rewards first pass
 * through CareerRoadRewards, which works out what the club would get now, while claimed ones are
 * shown as given, with a factor for a watched advert. Both ways end in Show, which finds the
 * reward type in the table of looks, tries the kit and emblem widgets, and falls back to a plain
 * picture. ShowState is separate and only drives the animator, so callers use it alongside either
 * setup.
 */
#include "ui/economy/UICareerRewardData.h"

#include "backend/PlayfabAccountManager.h"
#include "backend/SaveData.h"
#include "career/App.h"
#include "career/BaseGameManager.h"
#include "club/FootballerPackDatabase.h"
#include "club/Team.h"
#include "club/TeamLooksDatabases.h"
#include "data/Databases.h"
#include "data/DesignData.h"
#include "data/NumberFormat.h"
#include "data/RewardsDesignData.h"
#include "economy/CareerRoadRewards.h"
#include "match/session/TacticsDatabases.h"
#include "platform/ui/Animator.h"
#include "platform/ui/SpriteUtility.h"
#include "stadium/PitchGround.h"
#include "stadium/management/SurroundingsDatabases.h"
#include "ui/club/UIKitMakerWidget.h"
#include "ui/club/UITeamEmblemWidget.h"
#include "ui/economy/UIRewardItem.h"
#include "ui/framework/UIColors.h"
#include "ui/framework/UISetters.h"
#include "ui/framework/UISmallInfoDialogBox.h"

COMPONENT_TYPE(UICareerRewardData)

using Type = CareerXPRewardType;

namespace {

constexpr int32_t stadiumBricksText = 10025200;

// The type is the key that Show searches for. The text is the localised word for the kind of
// reward, and the icon is used only where GetSprite has no case of its own.
struct Look {
    Type type;
    int32_t text;
    const char* icon;
};
// What they are called, and a picture for those that have none of their own.
constexpr Look looks[] = {
    {Type::RandomKit, 10000448, "icons/gift"},
    {Type::UniqueKit, 10000448, "icons/gift"},
    {Type::MysteryKit, 10000448, "icons/gift"},
    {Type::RandomBadge, 10000273, "icons/gift"},
    {Type::UniqueBadge, 10000273, "icons/gift"},
    {Type::MysteryBadge, 10000273, "icons/gift"},
    {Type::GrassStyle, 10000389, "icons/paint"},
    {Type::FootballerPack, 10000280, "icons/pack"},
    {Type::Cash, 10001442, "icons/money"},
    {Type::Token, 10001443, "icons/influence"},
    {Type::Biome, 10000451, "icons/place"},
    {Type::StadiumLevel2, 10000449, "icons/stadium"},
    {Type::StadiumLevel3, 10000450, "icons/stadium"},
    {Type::TeamTalk, 10000378, "icons/team-talk"},
    {Type::Playstyle, 10000191, "icons/tactics"},
    {Type::Fans, 10004462, "icons/fans"},
    {Type::StadiumBrick, 10005660, "icons/brick"},
};

// The meaning of rewardValue depends on the type: for FootballerPack it is an enum value, for
// GrassStyle, Biome and TeamTalk it is the key of a database entry. Types without a case, such as
// Cash, get the icon of their row in the table.
Sprite GetSprite(const CareerXPDatabase::CareerXPEntry& inReward, const Look& inLook) {
    Databases& databases = Databases::Get();
    int32_t value = inReward.rewardValue;
    switch (inReward.rewardType) {
    case Type::FootballerPack:
        return GameUtility::GetFootballerPackSprite(NameOf(static_cast<FootballerPackType>(value)));
    case Type::GrassStyle:
        return PitchGround::Draw(databases.stadiumPitchDatabase->GetStadiumPitchEntry(value));
    case Type::Biome:
        return Sprite(databases.generationPresets->GetPresetByID(value).icon);
    case Type::TeamTalk: {
        const HalfTimeTacticsDatabase& talks = *databases.halfTimeTacticsDatabase;
        return SpriteUtility::FromFile(talks.GetCachedIcon(talks.GetData(value).icon));
    }
    default:
        break;
    }
    return Sprite(inLook.icon);
}

// Some have a name of their own, others are counted.
std::string GetName(const CareerXPDatabase::CareerXPEntry& inReward, int32_t inFactor) {
    Databases& databases = Databases::Get();
    int32_t value = inReward.rewardValue;
    switch (inReward.rewardType) {
    case Type::Cash:
    case Type::Token:
    case Type::Fans:
    case Type::StadiumBrick:
        // Only these four types use the factor: a Cash reward of 5000 with factor 2 is formatted
        // as 10000 behind a plus sign.
        return "+" + GameUtility::ConvertToNumberWithCommas(value * inFactor);
    case Type::Playstyle:
        // An unknown playstyle leaves the switch and yields the empty name, so the label shows the
        // kind instead.
        if (const Playstyle* style = databases.playstylesDatabase->GetPlaystyle(value))
            return Localisation::Localise(style->nameID);
        break;
    case Type::GrassStyle:
        return Localisation::Localise(databases.stadiumPitchDatabase->GetStadiumPitchEntry(value).name);
    case Type::Biome:
        return Localisation::Localise(databases.generationPresets->GetPresetByID(value).name);
    case Type::TeamTalk:
        return Localisation::Localise(databases.halfTimeTacticsDatabase->GetData(value).nameID);
    case Type::FootballerPack:
        // The stored number is cast to the enum and then turned into its name, because packs are
        // looked up by name and not by number.
        if (const auto* pack = databases.footballerPackDatabase->GetFootballerPack(
                NameOf(static_cast<FootballerPackType>(value))))
            return Localisation::Localise(pack->nameID);
        break;
    default:
        break;
    }
    // The empty string tells Show that there is no name or amount. Kits, badges and stadium levels
    // end up here.
    return {};
}

}

void UICareerRewardData::Created() {
    // Registered once here and not in Show, which runs again whenever the view is reused and would
    // add another listener each time. The text is localised when the button is pressed.
    GameUtility::AddOnClickListener(
        infoButton, [] { UISmallInfoDialogBox::Show(Localisation::Localise(stadiumBricksText)); });
}

// Needs the club's save data with its career and customisation parts present, as they are
// dereferenced without a check.
void UICareerRewardData::Setup(const Reward& inReward, const Entry& inStep) {
    const SaveData& data = *BaseGameManager::GetTeam().data;
    CareerRoadRewards rewards{Databases::Get(),
                              PlayFabInterfaces::CareerXPDesignData::Instance(),
                              PlayFabInterfaces::DesignData::Instance().defaultFanReward,
                              *data.careerXPUserData,
                              *data.teamCustomisationUserData,
                              App::instance->playfabAccountManager->clientPlayfabID};
    bool isSecret = inReward.rewardType == Type::MysteryKit || inReward.rewardType == Type::MysteryBadge;
    Reward reward = rewards.Resolve(inReward, inStep);
    // A mystery kit or badge is shown as listed, with the gift icon and its general kind, because
    // the resolved reward would give the secret away. If it resolves to Fans, the fans are shown
    // instead. The factor is 1, since no advert has been watched yet.
    Show(isSecret && reward.rewardType != Type::Fans ? inReward : reward, 1);
}

void UICareerRewardData::SetupClaimed(const Reward& inReward, bool watchedAd) {
    // Only Cash and Token are doubled. GetName would multiply Fans and StadiumBrick as well, so
    // the limit has to be applied here.
    bool isDoubled = watchedAd && (inReward.rewardType == Type::Cash || inReward.rewardType == Type::Token);
    Show(inReward, isDoubled ? 2 : 1);
}

void UICareerRewardData::ShowState(bool inIsReached, bool inIsReady) {
    // Both flags are the opposite of the arguments. A step that is reached but already claimed is
    // not locked yet idle; one that can be collected is neither.
    itemAnimator->SetBool("isLocked", !inIsReached);
    itemAnimator->SetBool("isIdle", !inIsReady);
}

void UICareerRewardData::Show(const Reward& inReward, int32_t inFactor) {
    auto look = std::ranges::find(looks, inReward.rewardType, &Look::type);
    // A type without a row in the table hides the whole view. The next line undoes this when the
    // view is later given a reward that has one.
    if (look == std::end(looks)) return GetObject().SetActive(false);
    GetObject().SetActive(true);
    // Has to come before the image is set up, as its result decides whether the image is needed at
    // all.
    bool hasLooks = ShowLooks(inReward);
    itemImage->GetObject().SetActive(!hasLooks);
    if (!hasLooks) itemImage->SetPicture(GetSprite(inReward, *look));
    std::string kind = Localisation::Localise(look->text), name = GetName(inReward, inFactor);
    // With a name or amount, the value label shows that and the type label shows the kind. Without
    // one, the kind moves to the value label and the type label is hidden, so the same word does
    // not appear twice.
    valueLabel->SetText(name.empty() ? kind : name);
    GameUtility::SetTextOptional(typeLabel, kind);
    GameUtility::SetActive(typeLabel, !name.empty());
    GameUtility::SetActive(infoButton, inReward.rewardType == Type::StadiumBrick);
}

// Shows a kit or an emblem in the same way as the ItemRevealScreen does after it is claimed.
bool UICareerRewardData::ShowLooks(const Reward& inReward) {
    Databases& databases = Databases::Get();
    // Only the unique types look up an entry by rewardValue. Random and mystery ones leave both
    // pointers null, as does an ID that the database does not have, and the caller then shows the
    // gift icon.
    const auto* kit = inReward.rewardType == Type::UniqueKit
                          ? databases.teamKitDatabase->GetEntry(inReward.rewardValue)
                          : nullptr;
    const auto* emblem = inReward.rewardType == Type::UniqueBadge
                             ? databases.teamEmblemDatabase->GetEntry(inReward.rewardValue)
                             : nullptr;
    // Both widgets are switched on every call, so that a reused view does not keep the kit or
    // emblem of its previous reward.
    kitWidget->GetObject().SetActive(kit);
    emblemWidget->GetObject().SetActive(emblem);
    if (kit) {
        kitWidget->Setup(*kit, true);
        // A badge on a kit takes the colours of that kit, not those of the kit the club has
        // selected.
        if (kitWidget->badge) kitWidget->badge->UpdateWidgetColour(kit->ID);
    }
    if (emblem) {
        emblemWidget->Setup(*emblem);
        // An emblem on its own has no kit to match, so it is coloured for the kit style the club
        // currently uses.
        emblemWidget->UpdateWidgetColour(
            BaseGameManager::GetTeam().data->teamCustomisationUserData->selectedKitStyleID);
    }
    return kit || emblem;
}

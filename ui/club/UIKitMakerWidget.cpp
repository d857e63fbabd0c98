/*
 * Draws a shirt by choosing which containers to show, setting and colouring their sprites, and
 * then adding badge and sponsor. Both Setup methods and SetupDefaultKit end in SetupWidget, where
 * the user data decides whose looks count: those passed in or, if null, those of the user's own
 * team. SetPotentialSponsor changes the sponsor alone, so a Setup has to come before it for the
 * rest of the shirt.
 */
#include "ui/club/UIKitMakerWidget.h"

#include "backend/SaveData.h"
#include "career/Game.h"
#include "club/PlayerVAV.h"
#include "club/Team.h"
#include "club/TeamLooksDatabases.h"
#include "club/TeamStatisticsHelper.h"
#include "data/Databases.h"
#include "economy/SponsorUserData.h"
#include "platform/base/GameMaths.h"
#include "platform/ui/SpriteUtility.h"
#include "ui/club/KitPicture.h"
#include "ui/club/UITeamEmblemWidget.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UIKitMakerWidget)

using GameUtility::ColorFromHEX;
using GameUtility::SetActive;

namespace {

const Team* FindPlayerTeam() {
    return Game::instance && Game::instance->player ? Game::instance->player->GetTeam() : nullptr;
}

// The result points into the database's own vector, so it is good for as long as that vector isn't
// changed.
const SponsorDatabaseEntry* FindSponsor(int32_t inId) {
    const std::vector<SponsorDatabaseEntry>& sponsors = Databases::Get().sponsorDatabase->sponsors;
    auto found = std::ranges::find(sponsors, inId, &SponsorDatabaseEntry::ID);
    return found != sponsors.end() ? &*found : nullptr;
}

// A logo in one colour, or in a gradient.
void Colourise(const Ref<Image>& outLogo, const Ref<GradientEffect>& outGradient,
               const TeamKitComponent& inComponent) {
    GameUtility::SetColor(outLogo, ColorFromHEX(inComponent.componentColour));
    if (!outGradient) return;
    outGradient->SetEnabled(inComponent.useComponentGradient);
    outGradient->gradient.keys.clear();
    const auto& colours = inComponent.componentGradient;
    // Spreads the colours evenly from 0 to 1: three get the keys 0, 0.5 and 1. With one colour,
    // max makes the divisor 1 instead of 0, which puts its key at 0.
    for (size_t i = 0; i < colours.size(); i++)
        outGradient->gradient.keys.push_back(
            {static_cast<float>(i) / static_cast<float>(std::max<size_t>(1, colours.size() - 1)),
             ColorFromHEX(colours[i])});
}

}

void UIKitMakerWidget::Setup(const TeamCustomisationUserData* inUserData, bool inIsHome, bool inIsVip) {
    const auto* kit =
        inUserData ? Databases::Get().teamKitDatabase->GetEntry(inIsHome ? inUserData->selectedKitStyleID
                                                                         : inUserData->selectedAwayKitStyleID)
                   : nullptr;
    if (!kit) return SetupDefaultKit(inUserData);
    SetupWidget(*kit, inUserData, inIsVip, true);
}

// The null user data makes SetupWidget take the badge and sponsor from the user's team.
void UIKitMakerWidget::Setup(const TeamKitDatabaseEntry& inEntry, bool inSetupBadge) {
    SetupWidget(inEntry, nullptr, TeamStatisticsHelper::HasVIPPass(FindPlayerTeam()), inSetupBadge);
}

void UIKitMakerWidget::SetupDefaultKit(const TeamCustomisationUserData* inUserData) {
    // Kit 0 has to exist in the database, since it is dereferenced here.
    SetupWidget(*Databases::Get().teamKitDatabase->GetEntry(0), inUserData, false, true);
}

void UIKitMakerWidget::SetupWidget(const TeamKitDatabaseEntry& inKitEntry,
                                   const TeamCustomisationUserData* inUserData, bool inIsVip,
                                   bool inSetupBadge) {
    SetActive(commonElementContainers, inKitEntry.showCommonElements);
    SetActive(premiumkitContainers, inKitEntry.isSingleImageKit);
    SetActive(customKitContainers, !inKitEntry.isSingleImageKit);
    if (inKitEntry.isSingleImageKit)
        GameUtility::SetSpriteOptional(premiumKitSprite, Sprite(inKitEntry.GetSingleImageSprite()));
    else
        GameUtility::SetSpriteOptional(overlay, Sprite(inKitEntry.GetOverlaySprite()));
    SetupKitColors(inKitEntry);
    SetActive(vipBadge, inIsVip);

    const Team* team = FindPlayerTeam();
    const TeamCustomisationUserData* looks = inUserData ? inUserData
                                             : team     ? team->data->teamCustomisationUserData.get()
                                                        : nullptr;
    // Without inSetupBadge the badge keeps both its visibility and its look, so a preview of
    // another kit doesn't undo an emblem that is being tried on.
    if (inSetupBadge) SetActive(badge, looks != nullptr);
    // The kit goes to the badge only along with passed user data. Otherwise the caller colours the
    // badge, as UIKitSelectionEntry does with UpdateWidgetColour.
    if (inSetupBadge && badge && looks)
        badge->Setup(*looks, TeamStatisticsHelper::HasVIPPass(team),
                     TeamStatisticsHelper::GetCompetitionsWon(team), inUserData ? &inKitEntry : nullptr);
    // Passed user data names its sponsor by ID; for the user's team the current contract decides.
    ShowSponsor(inUserData ? FindSponsor(inUserData->selectedSponsorID) : FindSponsorOf(team), inKitEntry);
}

void UIKitMakerWidget::SetupKitColors(const TeamKitDatabaseEntry& inKitEntry) {
    if (!inKitEntry.isSingleImageKit)
        GameUtility::SetSpriteOptional(baseColors, InKitColours(inKitEntry.GetBaseColourSprite(),
                                                                {ColorFromHEX(inKitEntry.primaryColour),
                                                                 ColorFromHEX(inKitEntry.secondaryColour),
                                                                 ColorFromHEX(inKitEntry.tertiaryColour)}));
    GameUtility::SetSpriteOptional(supplier, Sprite(inKitEntry.GetManufacturerSprite()));
    Colourise(sponsor, sponsorGradient, inKitEntry.sponsorComponent);
    Colourise(supplier, supplierGradient, inKitEntry.manufacturerComponent);
}

// ShowSponsor doesn't touch colours, so the logo keeps those from the last Setup. An unknown kit
// changes nothing.
void UIKitMakerWidget::SetPotentialSponsor(const SponsorDatabaseEntry& inSponsor, int32_t inKitStyleID) {
    if (const auto* kit = Databases::Get().teamKitDatabase->GetEntry(inKitStyleID))
        ShowSponsor(&inSponsor, *kit);
}

const SponsorDatabaseEntry* UIKitMakerWidget::FindSponsorOf(const Team* inTeam) {
    const auto& contracts = inTeam ? inTeam->data->sponsorUserData : nullptr;
    // A contract whose sponsor isn't in the database counts as none.
    return contracts && contracts->currentSponsor ? FindSponsor(contracts->currentSponsor->id) : nullptr;
}

void UIKitMakerWidget::ShowSponsor(const SponsorDatabaseEntry* inSponsor,
                                   const TeamKitDatabaseEntry& inKitEntry) {
    // Needs both a sponsor and a kit that shows the common elements. Without a sponsor the old
    // sprite stays, but hidden.
    SetActive(sponsor, inSponsor && inKitEntry.showCommonElements);
    if (inSponsor)
        GameUtility::SetSpriteOptional(
            sponsor,
            SpriteUtility::FromFile(Databases::Get().sponsorDatabase->GetCachedIcon(inSponsor->smallLogo)));
}

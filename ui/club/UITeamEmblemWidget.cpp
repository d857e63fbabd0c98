/*
 * Draws a club's emblem as one picture or as five layers, four of them tinted with the emblem's
 * own colours or a kit's, and adds VIP stars. The Setup methods choose database entries and hand
 * them to SetupWidget, which draws pictures, colours and stars in turn. mEmblemEntry and mKitEntry
 * remember the choice, so that shape and colour can also be updated separately. An emblem has to
 * be set before stars are placed, since their positions depend on it.
 */
#include "ui/club/UITeamEmblemWidget.h"

#include "career/Game.h"
#include "club/PlayerVAV.h"
#include "club/Team.h"
#include "club/TeamLooksDatabases.h"
#include "club/TeamStatisticsHelper.h"
#include "data/Databases.h"
#include "data/DebugUtility.h"
#include "platform/base/GameMaths.h"
#include "ui/framework/UIColors.h"
#include "ui/framework/UILayout.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UITeamEmblemWidget)

using GameUtility::SetActive;

namespace {

const Team* FindPlayerTeam() {
    return Game::instance && Game::instance->player ? Game::instance->player->GetTeam() : nullptr;
}

glm::vec2 ToVec2(const std::array<float, 2>& inNumbers) { return {inNumbers[0], inNumbers[1]}; }

}

void UITeamEmblemWidget::Setup(const TeamCustomisationUserData& inUserData, bool inIsVip,
                               int32_t inCompetitionsWon, const TeamKitDatabaseEntry* inOverrideKitEntry) {
    Databases& databases = Databases::Get();
    const auto* emblem = databases.teamEmblemDatabase->GetEntry(inUserData.selectedEmblemID);
    // An unknown emblem ID ends in the default emblem, or in the unknown badge if that is missing
    // too.
    if (!emblem) return SetupDefaultEmblem();
    const auto* kit = inOverrideKitEntry ? inOverrideKitEntry
                                         : databases.teamKitDatabase->GetEntry(inUserData.selectedKitStyleID);
    SetupWidget(*emblem, useKitColours ? kit : nullptr);
    // SetupWidget has stored null here unless useKitColours is set; this keeps the club's kit in
    // either case.
    mKitEntry = kit;
    // SetupWidget has just placed stars for the player's own team, so this must follow it to show
    // those of the given club.
    SetupVIPStars(inIsVip, inCompetitionsWon);
}

// Without a kit the emblem has its own colours, and its stars are those of the player's team.
void UITeamEmblemWidget::Setup(const TeamEmblemDatabaseEntry& inEntry) { SetupWidget(inEntry, nullptr); }

void UITeamEmblemWidget::SetupDefaultEmblem() {
    const auto* emblem = Databases::Get().teamEmblemDatabase->GetEntry(0);
    if (!emblem) return SetUnknown();
    SetupWidget(*emblem, nullptr);
}

void UITeamEmblemWidget::SetupWidget(const TeamEmblemDatabaseEntry& inEntry,
                                     const TeamKitDatabaseEntry* inKitEntry) {
    // Kept by address, so the entry must outlive its use here. Both members are set before
    // anything is drawn, because ShowColours and PlaceStars read them.
    mEmblemEntry = &inEntry;
    mKitEntry = inKitEntry;
    ShowPictures(inEntry);
    ShowColours();
    const Team* team = FindPlayerTeam();
    SetupVIPStars(TeamStatisticsHelper::HasVIPPass(team), TeamStatisticsHelper::GetCompetitionsWon(team));
}

void UITeamEmblemWidget::UpdateWidgetShape(int32_t inEmblemID) {
    const auto* emblem = Databases::Get().teamEmblemDatabase->GetEntry(inEmblemID);
    if (!emblem) return;
    // The layers keep their present colours. The stars are placed anew, as their positions go with
    // the emblem's ID.
    mEmblemEntry = emblem;
    ShowPictures(*emblem);
    const Team* team = FindPlayerTeam();
    SetupVIPStars(TeamStatisticsHelper::HasVIPPass(team), TeamStatisticsHelper::GetCompetitionsWon(team));
}

void UITeamEmblemWidget::UpdateWidgetColour(int32_t inKitStyleID) {
    // An ID without an entry gives null, and with it the emblem's own colours.
    mKitEntry = Databases::Get().teamKitDatabase->GetEntry(inKitStyleID);
    if (mEmblemEntry) ShowColours();
}

void UITeamEmblemWidget::ShowPictures(const TeamEmblemDatabaseEntry& inEntry) {
    ShowLayers(inEntry.isComponentEmblem);
    SetActive(singleImageEmblem, inEntry.isSingleImageEmblem);
    if (inEntry.isSingleImageEmblem) {
        singleImageEmblem->SetPicture(inEntry.GetSingleImageSprite());
        const auto& place = Databases::Get().teamEmblemDatabase->premiumEmblemPositionData;
        if (useOriginalScale)
            GameUtility::SetSizeAndLocalPosition(singleImageEmblem->GetRectangle(), {0, 0},
                                                 ToVec2(place.size));
    }
    if (!inEntry.isComponentEmblem) return;
    bool isLarge = useOriginalScale || useBigIcon;
    emblemBacking->SetPicture(inEntry.backingComponent.GetSprite(isLarge));
    emblemPrimary->SetPicture(inEntry.primaryComponent.GetSprite(isLarge));
    emblemSecondary->SetPicture(inEntry.secondaryComponent.GetSprite(isLarge));
    emblemIcon->SetPicture(inEntry.iconComponent.GetSprite(isLarge));
    emblemBackingOverlay->SetPicture(inEntry.GetOverlaySprite(isLarge));
    SetupEmblemPositions(inEntry);
}

// Runs for a single-image emblem too, so the scene has to provide these layers even if they stay
// hidden.
void UITeamEmblemWidget::ShowColours() {
    auto show = [&](Image& outLayer, const TeamEmblemComponent& inPart,
                    std::string TeamKitDatabaseEntry::*inKitColour) {
        // A part that overrides the kit's colour keeps its own, whatever the kit.
        bool hasKitColour = mKitEntry && !inPart.overrideKitColour;
        outLayer.SetColour(
            GameUtility::ColorFromHEX(hasKitColour ? mKitEntry->*inKitColour : inPart.componentColour));
    };
    // The kit's colours are shifted against the layers' names: the primary layer takes the
    // secondary colour and the secondary layer the tertiary one. Backing and icon share the
    // primary colour, and the overlay gets none.
    show(*emblemBacking, mEmblemEntry->backingComponent, &TeamKitDatabaseEntry::primaryColour);
    show(*emblemPrimary, mEmblemEntry->primaryComponent, &TeamKitDatabaseEntry::secondaryColour);
    show(*emblemSecondary, mEmblemEntry->secondaryComponent, &TeamKitDatabaseEntry::tertiaryColour);
    show(*emblemIcon, mEmblemEntry->iconComponent, &TeamKitDatabaseEntry::primaryColour);
}

void UITeamEmblemWidget::SetUnknown() {
    // The unknown badge is drawn in the single image, so the layers have to make way.
    ShowLayers(false);
    SetActive(singleImageEmblem, true);
    singleImageEmblem->SetPicture(UIColors::Instance().unknowBadgeSprite);
}

void UITeamEmblemWidget::ShowLayers(bool inValue) {
    for (auto* layer : {&emblemBacking, &emblemPrimary, &emblemSecondary, &emblemIcon, &emblemBackingOverlay})
        SetActive(*layer, inValue);
}

void UITeamEmblemWidget::SetupEmblemPositions(const TeamEmblemDatabaseEntry& inEntry) {
    // At another scale, or with a negative ID, no positions are applied and the layers stay where
    // they are.
    if (!useOriginalScale || inEntry.positionDataID < 0) return;
    const auto* places = Databases::Get().teamEmblemDatabase->GetPositionData(inEntry.positionDataID);
    if (!places) return;
    auto place = [](Image& outLayer, const std::array<float, 2>& inPosition,
                    const std::array<float, 2>& inSize) {
        GameUtility::SetSizeAndLocalPosition(outLayer.GetRectangle(), ToVec2(inPosition), ToVec2(inSize));
    };
    place(*emblemBacking, places->backingPosition, places->backingSize);
    place(*emblemPrimary, places->primaryPosition, places->primarySize);
    place(*emblemSecondary, places->secondaryPosition, places->secondarySize);
    place(*emblemIcon, places->iconPosition, places->iconSize);
    place(*emblemBackingOverlay, places->overlayPosition, places->overlaySize);
}

// Stars

void UITeamEmblemWidget::SetupVIPStars(bool inIsVip, int32_t inCompetitionsWon) {
    // A debug count above 0 wins, even for a club without the pass. Otherwise a VIP with 3 wins
    // gets 3 stars and a club that isn't VIP none.
    int32_t count = DebugUtility::starsUnlocked > 0 ? DebugUtility::starsUnlocked
                    : inIsVip                       ? inCompetitionsWon
                                                    : 0;
    // All are hidden first, since an earlier call may have shown more stars than this one needs.
    SetActive(emblemVIPStar, false);
    if (vipStarsEnabled && count > 0 && !emblemVIPStar.empty()) PlaceStars(count);
}

void UITeamEmblemWidget::PlaceStars(int32_t inCompetitionsWon) {
    const TeamEmblemDatabase& emblems = *Databases::Get().teamEmblemDatabase;
    // Cleared so that the test below sees this call's result alone: an emblem without star
    // positions of its own falls back to the premium ones.
    mStarsPositions.clear();
    emblems.GetStarsPositions(mEmblemEntry->ID, inCompetitionsWon, mStarsPositions, mStarsScale);
    if (mStarsPositions.empty())
        emblems.GetPremiumStarsPositions(inCompetitionsWon, mStarsPositions, mStarsScale);

    // The first star is the model for new ones, which is why SetupVIPStars rules out an empty
    // list. With 1 star and 3 positions, two are made; they stay in the list for later calls.
    while (emblemVIPStar.size() < mStarsPositions.size()) {
        Image& model = *emblemVIPStar[0];
        emblemVIPStar.emplace_back(GameUtility::CreateInstance(model, *model.GetObject().Parent()));
    }
    // Placed relative to the backing's edges, as the backing may not be laid out yet
    const Rectangle& backing = emblemBacking->GetRectangle();
    for (size_t i = 0; i < mStarsPositions.size(); i++) {
        // Across the backing, and down from its top
        glm::vec2 place(mStarsPositions[i][0], 1 - mStarsPositions[i][1]);
        // The same share is taken between the backing's anchors and between its offsets, which
        // together make up its edges. With anchors from 0 to 1, a position of (0.5, 0.2) becomes
        // the place and anchor (0.5, 0.8).
        glm::vec2 anchor = glm::mix(backing.AnchorMin(), backing.AnchorMax(), place);
        Rectangle& star = emblemVIPStar[i]->GetRectangle();
        // The anchors span 1 each way around the point, for (0.5, 0.8) from (0, 0.3) to (1, 1.3),
        // so the star's size follows its parent's before mStarsScale is applied.
        star.SetAnchors(anchor - 0.5f, anchor + 0.5f);
        star.SetOffset(glm::mix(backing.OffsetMin(), backing.OffsetMax(), place));
        star.SetScale(glm::vec2(mStarsScale));
        SetActive(emblemVIPStar[i], true);
    }
}

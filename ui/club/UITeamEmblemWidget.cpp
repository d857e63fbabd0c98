#include "ui/club/UITeamEmblemWidget.h"

#include "app/GameMaths.h"
#include "app/UISetters.h"
#include "club/TeamLooksDatabases.h"
#include "data/Databases.h"
#include "ui/framework/UIColors.h"

COMPONENT_TYPE(UITeamEmblemWidget)

void UITeamEmblemWidget::Setup(const TeamCustomisationUserData& inUserData, bool inIsHome) {
    Databases& databases = Databases::Get();
    const auto* emblem = databases.teamEmblemDatabase->GetEntry(inUserData.selectedEmblemID);
    if (!emblem) emblem = databases.teamEmblemDatabase->GetEntry(0);
    if (!emblem) return SetUnknown();
    SetupWidget(*emblem,
                databases.teamKitDatabase->GetEntry(inIsHome ? inUserData.selectedKitStyleID
                                                             : inUserData.selectedAwayKitStyleID));
}

void UITeamEmblemWidget::SetupWidget(const TeamEmblemDatabaseEntry& inEntry,
                                     const TeamKitDatabaseEntry* inKitEntry) {
    ShowLayers(inEntry.isComponentEmblem);
    if (inEntry.isSingleImageEmblem) singleImageEmblem->SetPicture(inEntry.GetSingleImageSprite());
    if (!inEntry.isComponentEmblem) return;
    auto show = [&](Image& outLayer, const TeamEmblemComponent& inPart, auto inKitColour) {
        bool hasKitColour = inKitEntry && !inPart.overrideKitColour;
        outLayer.SetPicture(inPart.GetSprite(true));
        outLayer.SetColour(
            GameUtility::ColorFromHEX(hasKitColour ? inKitEntry->*inKitColour : inPart.componentColour));
    };
    show(*emblemBacking, inEntry.backingComponent, &TeamKitDatabaseEntry::primaryColour);
    show(*emblemPrimary, inEntry.primaryComponent, &TeamKitDatabaseEntry::secondaryColour);
    show(*emblemSecondary, inEntry.secondaryComponent, &TeamKitDatabaseEntry::tertiaryColour);
    show(*emblemIcon, inEntry.iconComponent, &TeamKitDatabaseEntry::primaryColour);
    emblemBackingOverlay->SetPicture(inEntry.GetOverlaySprite(true));
}

void UITeamEmblemWidget::SetUnknown() {
    ShowLayers(false);
    singleImageEmblem->SetPicture(UIColors::Instance().unknowBadgeSprite);
}

void UITeamEmblemWidget::ShowLayers(bool inValue) {
    GameUtility::SetActive(singleImageEmblem, !inValue);
    for (auto* layer :
         {&emblemBacking, &emblemPrimary, &emblemSecondary, &emblemIcon, &emblemBackingOverlay})
        GameUtility::SetActive(*layer, inValue);
}

#pragma once

#include "platform/scene/Component.h"

#include <array>

class Image;
struct TeamCustomisationUserData;
struct TeamEmblemDatabaseEntry;
struct TeamKitDatabaseEntry;

// A club's badge, in the colours of its kit: four tinted layers and an overlay, or one whole picture. Above
// it a star for each kind of competition that a VIP's club has won. Scenes take it from the template
// "Emblem".
class UITeamEmblemWidget : public Component {
public:
    COMPONENT(UITeamEmblemWidget, Component, singleImageEmblem, emblemBacking, emblemPrimary, emblemSecondary,
              emblemIcon, emblemBackingOverlay, emblemVIPStar, vipStarsEnabled, useOriginalScale, useBigIcon,
              useKitColours)

    Required<Image> singleImageEmblem;
    Required<Image> emblemBacking, emblemPrimary, emblemSecondary, emblemIcon;
    Required<Image> emblemBackingOverlay;
    std::vector<Ref<Image>> emblemVIPStar; // the first is copied for more
    bool vipStarsEnabled = false;
    bool useOriginalScale = true; // layers have the places and sizes in the tables, else fill the widget
    bool useBigIcon = false;      // large pictures also for layers that fill the widget
    bool useKitColours = true;

    // A club's badge. Users recognise it by the colours of the home kit, which it has wherever the club
    // plays. `inOverrideKitEntry`: the kit that it is printed on, whose colours it takes instead.
    void Setup(const TeamCustomisationUserData& inUserData, bool inIsVip, int32_t inCompetitionsWon,
               const TeamKitDatabaseEntry* inOverrideKitEntry = nullptr);
    // A design to choose or to win, in its own colours.
    void Setup(const TeamEmblemDatabaseEntry& inEntry);
    void SetupDefaultEmblem();
    void SetUnknown();
    // Without a kit the layers keep their own colours.
    void SetupWidget(const TeamEmblemDatabaseEntry& inEntry, const TeamKitDatabaseEntry* inKitEntry);

    // Change the design or the kit's colours of the badge that is already shown.
    void UpdateWidgetShape(int32_t inEmblemID);
    void UpdateWidgetColour(int32_t inKitStyleID);

private:
    void ShowPictures(const TeamEmblemDatabaseEntry& inEntry);
    void ShowColours();
    void ShowLayers(bool inValue);
    void SetupEmblemPositions(const TeamEmblemDatabaseEntry& inEntry);
    void SetupVIPStars(bool inIsVip, int32_t inCompetitionsWon);
    void PlaceStars(int32_t inCompetitionsWon);

    const TeamEmblemDatabaseEntry* mEmblemEntry = nullptr;
    const TeamKitDatabaseEntry* mKitEntry = nullptr;
    std::vector<std::array<float, 2>> mStarsPositions;
    float mStarsScale = 0.2f;
};

#pragma once

#include "platform/scene/Component.h"

class Image;
struct TeamCustomisationUserData;
struct TeamEmblemDatabaseEntry;
struct TeamKitDatabaseEntry;

// A club's badge, in the colours of its kit: four tinted layers and an overlay, or one whole picture. Scenes
// take it from the template "Emblem".
class UITeamEmblemWidget : public Component {
public:
    COMPONENT(UITeamEmblemWidget, Component, singleImageEmblem, emblemBacking, emblemPrimary, emblemSecondary,
              emblemIcon, emblemBackingOverlay)

    Required<Image> singleImageEmblem;
    Required<Image> emblemBacking, emblemPrimary, emblemSecondary, emblemIcon;
    Required<Image> emblemBackingOverlay;

    void Setup(const TeamCustomisationUserData& inUserData, bool inIsHome);
    void SetUnknown();

private:
    // Without a kit the layers keep their own colours.
    void SetupWidget(const TeamEmblemDatabaseEntry& inEntry, const TeamKitDatabaseEntry* inKitEntry);
    void ShowLayers(bool inValue);
};

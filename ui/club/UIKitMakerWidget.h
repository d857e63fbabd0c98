#pragma once

#include "platform/scene/Component.h"

class GradientEffect;
class Image;
class Team;
class UITeamEmblemWidget;
struct SponsorDatabaseEntry;
struct TeamCustomisationUserData;
struct TeamKitDatabaseEntry;

// A shirt: one finished picture, or a base in the kit's three colours under its shading; on the chest the
// sponsor, the maker and the club's badge. Scenes take it from the template "Kit".
class UIKitMakerWidget : public Component {
public:
    COMPONENT(UIKitMakerWidget, Component, customKitContainers, baseColors, overlay, premiumkitContainers,
              premiumKitSprite, commonElementContainers, sponsor, sponsorGradient, supplier, supplierGradient,
              badge, vipBadge)

    std::vector<Ref<Object>> customKitContainers;
    Ref<Image> baseColors, overlay;
    std::vector<Ref<Object>> premiumkitContainers;
    Ref<Image> premiumKitSprite;
    std::vector<Ref<Object>> commonElementContainers;
    Ref<Image> sponsor, supplier;
    Ref<GradientEffect> sponsorGradient, supplierGradient;
    Ref<UITeamEmblemWidget> badge;
    Ref<Object> vipBadge;

    // A club's kit at home or away. Kit 0 for a club without one.
    void Setup(const TeamCustomisationUserData* inUserData, bool inIsHome, bool inIsVip);
    // A design to choose, to buy or to win, as the user's club would wear it.
    void Setup(const TeamKitDatabaseEntry& inEntry, bool inSetupBadge);
    void SetupDefaultKit(const TeamCustomisationUserData* inUserData);
    // A sponsor who offers a contract, shown on that kit.
    void SetPotentialSponsor(const SponsorDatabaseEntry& inSponsor, int32_t inKitStyleID);
    // The sponsor on a club's shirts; null if it has none.
    static const SponsorDatabaseEntry* FindSponsorOf(const Team* inTeam);

private:
    void SetupWidget(const TeamKitDatabaseEntry& inKitEntry, const TeamCustomisationUserData* inUserData,
                     bool inIsVip, bool inSetupBadge);
    void SetupKitColors(const TeamKitDatabaseEntry& inKitEntry);
    void ShowSponsor(const SponsorDatabaseEntry* inSponsor, const TeamKitDatabaseEntry& inKitEntry);
};

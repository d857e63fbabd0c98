#pragma once
// The eight stands around the pitch, as one club has built them, in its colours.

#include "stadium/world/StadiumSectionController.h"

class MeshRenderer;

class StadiumController : public Component {
public:
    COMPONENT(StadiumController, Component, stadiumSections, peripherals, goalNets, pitchsides, emblemBanner)

    std::vector<Ref<StadiumSectionController>> stadiumSections; // by Direction
    Required<MeshRenderer> peripherals;                         // goals, flags and floodlights
    Required<MeshRenderer> goalNets;
    std::vector<Ref<MeshRenderer>> pitchsides; // boards and dugouts, by the first four directions
    Required<Object> emblemBanner;             // in front of the western stand

    void Setup(const StadiumUserData::Stands& inStands);
    // Shows one stand in this style, whatever the club has built there.
    void SetupCustomBuilding(Direction inStand, int32_t inStyle, std::string_view inType, int32_t inLevel);
    // For all stands except one, such as that of the away fans. The seed decides which banners and flags
    // there are.
    void SetupBanners(bool inEnabled, Direction inExcluded, float inPercentage, int32_t inSeed);
    StadiumSectionController& GetSection(Direction inStand) const {
        return *stadiumSections.at(static_cast<size_t>(Number(inStand)));
    }
    // Stands between this point and the pitch are taken out of the way of the match's camera, which doesn't
    // see the layer `hiddenLayer`; their shadows stay.
    void ClearSight(glm::vec3 inCamera);
    static constexpr int32_t hiddenLayer = 1;
    void SetThrowsBannerShadow(bool inValue); // the low sun would lay it over the pitch
    // Takes the colours of the club's home kit. Everything in the world that has a club's colours uses them.
    static void SetStadiumColors(const Team& inTeam);
    static void SetStadiumColors(Colour inPrimary, Colour inSecondary);
    // The colours that the owner has chosen for seats, walls and roof, in place of the club's.
    static void SetCustomColors(const StadiumUserData& inStadium);

private:
    void SetupPeripherals(int32_t inLevel);

    int32_t mPeripheralsLevel = -1;
};

/*
 * Builds the list of generators, one entry for each kind of district in a biome and, for some, in
 * a category. The makers fix the settings, and the caller owns what it gets.
 */
#include "stadium/world/scenery/AreaGenerators.h"

std::vector<std::unique_ptr<BaseGenerator>> MakeAreaGenerators() {
    using namespace AreaGenerators;
    using enum Biome;
    std::vector<std::unique_ptr<BaseGenerator>> all;
    // The fold over the comma appends from left to right, so the entries stand in the list as they
    // are written in the calls.
    auto add = [&](auto... inGenerators) { (all.push_back(std::move(inGenerators)), ...); };
    // The order decides which of them a lot gets, so it stays.
    add(Apartment(Temperate), BuildingSite(Temperate), CityApartments(Temperate), CityPark(Temperate));
    add(BuildingSite(Desert), CityApartments(Desert), CityPark(Desert), Highrise(Desert), Highstreet(Desert));
    add(Highrise(Temperate), Highstreet(Temperate), IndustrialEstate(Temperate));
    add(Apartment(Mediterranean), BuildingSite(Mediterranean), CityApartments(Mediterranean),
        CityPark(Mediterranean), Highrise(Mediterranean), Highstreet(Mediterranean));
    add(ShippingContainer(), CampSite(Temperate), CaravanPark(), CampSite(Desert),
        DesertFarmland(SectorCategory::Rural));
    add(Farmland(Temperate), Forest(Temperate), CampSite(Mediterranean), Farmland(Mediterranean),
        Forest(Mediterranean), Park(Mediterranean));
    add(Oasis(), OliveField(), Park(Temperate), SandDunes(), SandLot(), Village(), Vineyard());
    // CampSite and DesertFarmland come a second time, now for towns. Those further up are rural,
    // CampSite by its default argument.
    add(Housing(Desert), IndustrialEstate(Desert), DesertSquare(), CampSite(Desert, SectorCategory::Town),
        DesertFarmland(SectorCategory::Town));
    add(Housing(Temperate), Housing(Mediterranean), IndustrialEstate(Mediterranean),
        RetailPark(Mediterranean), NarrowResidental(), RetailPark(Temperate));
    return all;
}

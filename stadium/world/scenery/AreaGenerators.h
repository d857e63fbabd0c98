#pragma once
// All kinds of districts. The families each have a file of their own; MakeAreaGenerators lists them in their
// order.

#include "stadium/world/scenery/BaseGenerator.h"

namespace AreaGenerators {

using Maker = std::unique_ptr<BaseGenerator>;

// Houses and small streets: HousingGenerators.cpp
Maker Housing(Biome inBiome);
Maker Village();
Maker NarrowResidental();

// Blocks of a city: CityGenerators.cpp
Maker Apartment(Biome inBiome);
Maker BuildingSite(Biome inBiome);
Maker CityApartments(Biome inBiome);
Maker Highrise(Biome inBiome);
Maker Highstreet(Biome inBiome);
Maker IndustrialEstate(Biome inBiome);
Maker RetailPark(Biome inBiome);

// Parks and whatever has a fence around it: EnclosureGenerators.cpp
Maker CaravanPark();
Maker CampSite(Biome inBiome, SectorCategory inCategory = SectorCategory::Rural);
Maker Vineyard();
Maker OliveField();
Maker ShippingContainer();
Maker DesertSquare();
Maker DesertFarmland(SectorCategory inCategory);
Maker Park(Biome inBiome);
Maker CityPark(Biome inBiome);

// Open country: CountryGenerators.cpp
Maker Farmland(Biome inBiome);
Maker Forest(Biome inBiome);
Maker Oasis();
Maker SandDunes();
Maker SandLot();

}

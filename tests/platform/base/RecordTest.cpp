/*
 * Checks the descriptions that the macros build for enumerations and records: names, numbers,
 * fields, bases and the functions to create and copy values. The types at the top each bring one
 * difficulty, such as an abstract class, a base that is not at the start of its object, or a field
 * whose type is still incomplete. The tests look fields up by name and compare the addresses they
 * yield with those of the real members.
 */
#include "platform/base/Record.h"

#include <gtest/gtest.h>

namespace {

// Sunny is 0, Rainy 1, Snowy and White share 5, and Default_ is 6. The underscore is needed
// because default is a keyword; it is dropped from the name that the tests look up.
ENUM(Weather, None = -1, Sunny, Rainy, Snowy = 5, White = Snowy, Default_)

struct Offer {
    int64_t ends = 0;
    // A vector of bool packs its elements as bits, so they have no addresses of their own and
    // can't be handled like those of other vectors.
    std::vector<bool> steps;
    RECORD(Offer, ends, steps)
};

struct Base {
    std::string name = "unnamed";
    RECORD(Base, name)
};

// Has six fields of its own and one from Base, hence the seven that FieldCount reports.
struct Sponsor : Base {
    Weather weather = Weather::Rainy;
    std::shared_ptr<Offer> offer;
    std::vector<std::shared_ptr<Offer>> offers;
    std::array<float, 2> colour{};
    std::array<bool, 2> sides{};
    OrderedMap<std::string, std::optional<int32_t>> prices;
    static constexpr SecondName secondNames[] = {{"sky", "weather"}};
    DERIVED_RECORD(Sponsor, Base, weather, offer, offers, colour, sides, prices)
};

struct Shape {
    virtual ~Shape() = default;
    virtual void Draw() = 0;
    int32_t sides = 0;
    RECORD(Shape, sides)
};
struct Square : Shape {
    void Draw() override {}
    DERIVED_RECORD(Square, Shape)
};

// With a virtual destructor, the base isn't at the start of the object.
struct Displaced : Offer {
    virtual ~Displaced() = default;
    DERIVED_RECORD(Displaced, Offer)
};

// Guest is just declared when Hotel is described, so Hotel can't list a pointer to it in RECORD.
// LATE_FIELD adds it to LateFields once Guest is complete.
struct Guest;
struct Hotel {
    std::shared_ptr<Guest> first;
    std::shared_ptr<Guest> second;
    int32_t rooms = 0;
    RECORD(Hotel, rooms)
    static std::vector<Field>& LateFields() {
        static std::vector<Field> fields;
        return fields;
    }
};
RECORD_TYPE(Hotel)

struct Guest {
    int32_t nights = 1;
    RECORD(Guest, nights)
};
RECORD_TYPE(Guest)
LATE_FIELD(Hotel, second)

RECORD_TYPE(Shape)
RECORD_TYPE(Square)
RECORD_TYPE(Offer)
RECORD_TYPE(Base)
RECORD_TYPE(Sponsor)

}

TEST(RecordTest, EnumerationsKnowTheirNamesAndNumbers) {
    // Two names have the number 5, and the first declared one is given. A number without a name is
    // turned into its digits.
    EXPECT_EQ(NameOf(Weather::Snowy), "Snowy");
    EXPECT_EQ(NameOf(Weather::None), "None");
    EXPECT_EQ(NameOf(static_cast<Weather>(44)), "44");
    EXPECT_EQ(ValueOf<Weather>("White"), Weather::Snowy);
    EXPECT_EQ(ValueOf<Weather>("Default"), static_cast<Weather>(6));
    // Names are compared with their case.
    EXPECT_FALSE(ValueOf<Weather>("sunny"));

    std::string positions;
    for (auto& value : EnumTypeOf<Weather>().Positions())
        positions += std::string(value.name) + " ";
    // Positions follow the numbers, with the negative one last although it was declared first.
    // White is missing, as it shares its number with Snowy.
    EXPECT_EQ(positions, "Sunny Rainy Snowy Default None ");
}

TEST(RecordTest, FieldsAreFoundByNameAlsoInTheBase) {
    const RecordType& type = Sponsor::Type();
    EXPECT_EQ(type.name, "Sponsor");
    EXPECT_EQ(type.FieldCount(), 7u);
    EXPECT_TRUE(type.IsA(Base::Type()));
    EXPECT_EQ(RecordType::Find("Sponsor"), &type);
    // The list has the types derived from Base but not Base itself.
    EXPECT_EQ(RecordType::Below(Base::Type()), std::vector{&type});
    EXPECT_EQ(type.FindField("missing"), nullptr);

    Sponsor sponsor;
    EXPECT_EQ(type.FindField("name")->In(&sponsor), &sponsor.name);
    EXPECT_EQ(type.FindField("sky")->In(&sponsor), &sponsor.weather);
    EXPECT_EQ(type.FindField("prices")->In(&sponsor), &sponsor.prices);
}

TEST(RecordTest, ClassesWithVirtualFunctions) {
    // An abstract class can't be created, so its description has no function for it, yet its
    // fields can still be used through Square.
    EXPECT_EQ(Shape::Type().create, nullptr);
    Square square;
    EXPECT_EQ(Square::Type().FindField("sides")->In(&square), &square.sides);
    EXPECT_THROW(RecordDetail::Describe<Displaced>("Displaced"), std::logic_error);
}

TEST(RecordTest, LateFieldsStandInTheirPlace) {
    Hotel hotel;
    // The late field comes before "rooms", as it does in the class, and not at the end where
    // registration would put it. The member first is in no macro and therefore isn't counted.
    const Field& second = Hotel::Type().fields.at(0);
    EXPECT_EQ(second.name, "second");
    // Fills the empty pointer with a new Guest, which shows that the field knows the complete
    // type: nights has its initial 1.
    second.type->make(second.In(&hotel));
    EXPECT_EQ(hotel.second->nights, 1);
    EXPECT_EQ(Hotel::Type().fields.at(1).name, "rooms");
    EXPECT_EQ(Hotel::Type().FieldCount(), 2u);
}

TEST(RecordTest, DeepCopySharesNothing) {
    Sponsor sponsor;
    sponsor.name = "Harbour Mills";
    sponsor.offer = std::make_shared<Offer>(Offer{7, {true, false}});
    // The same offer is reachable in two ways and a null stands beside it, so the copy has to deal
    // with both.
    sponsor.offers = {sponsor.offer, nullptr};
    sponsor.colour = {1, 0.5f};
    sponsor.prices = {{"b", 2}, {"a", std::nullopt}};

    Sponsor copy = DeepCopy(sponsor);
    // Changed after copying: had the copy kept either pointer to this offer, it would show 8
    // instead of 7.
    sponsor.offer->ends = 8;
    EXPECT_EQ(copy.name, "Harbour Mills");
    EXPECT_EQ(copy.offer->ends, 7);
    EXPECT_EQ(copy.offer->steps, (std::vector{true, false}));
    EXPECT_EQ(copy.offers.at(0)->ends, 7);
    EXPECT_EQ(copy.offers.at(1), nullptr);
    EXPECT_EQ(copy.colour[1], 0.5f);
    EXPECT_EQ(copy.prices, sponsor.prices);
}

/*
 * Checks how the game's shared records are found and how they are filled from JSON text. A fake
 * holder puts itself into the static TitleData::holder for as long as it lives, so a test that
 * looks up records makes one first. Records lie in its map under the name of their type, the same
 * name by which a lookup asks for them. Two small record types with known defaults tell a built-in
 * table from one that was read.
 */
#include "data/DebugUtility.h"
#include "data/DesignData.h"
#include "data/FeatureToggleDesignData.h"
#include "data/RewardsDesignData.h"
#include "data/VersionData.h"
#include "platform/base/RecordJson.h"

#include <gtest/gtest.h>

using namespace PlayFabInterfaces;

namespace {

struct Weather : SharedTitleData<Weather> {
    int32_t rain = 3;
    DERIVED_RECORD(Weather, TitleData, rain)
};
struct Tide : SharedGlobalData<Tide> {
    int32_t height = 1;
    DERIVED_RECORD(Tide, GlobalData, height)
};
// Not with RECORD_TYPE, which would add them to the title data that the game requests.
const RecordType& Weather::Type() {
    static const RecordType type = RecordDetail::Describe<Weather>("Weather");
    return type;
}
const RecordType& Tide::Type() {
    static const RecordType type = RecordDetail::Describe<Tide>("Tide");
    return type;
}

struct FakeHolder : TitleData::Holder {
    // The keys don't own their text. They view literals or the names of the static types above,
    // which outlive the holder.
    std::map<std::string_view, std::shared_ptr<const TitleData>> records;

    FakeHolder() { TitleData::holder = this; }
    // Leaves no pointer to a dead holder behind for the tests that follow.
    ~FakeHolder() override { TitleData::holder = nullptr; }
    std::shared_ptr<const TitleData> GetData(const RecordType& inType) override {
        // An unknown name gets an empty entry, so the answer for it is null.
        return records[inType.name];
    }
    void SetData(const RecordType& inType, std::shared_ptr<const TitleData> inData) override {
        records[inType.name] = std::move(inData);
    }
};

// The result is dereferenced unchecked, so pass only text that can be read.
template <class T> T Read(std::string_view inText) { return *FromJsonText<T>(inText, JsonForm::Stored); }

}

TEST(TitleDataTest, TheSharedRecordStaysAndGlobalDataAreTakenAgain) {
    FakeHolder holder;
    // Has to come before a record is put in. The miss isn't remembered: the same type is found
    // further down.
    EXPECT_EQ(Weather::Find(), nullptr);
    EXPECT_THROW(Weather::Instance(), std::logic_error);

    holder.records["Weather"] = std::make_shared<Weather>(Read<Weather>(R"({"rain":8})"));
    holder.records["Tide"] = std::make_shared<Tide>(Read<Tide>(R"({"height":5})"));
    EXPECT_EQ(Weather::Instance().rain, 8);
    EXPECT_EQ(Tide::Instance().height, 5);

    // Both replacements hold the defaults, 3 and 1. The old values still come back because a
    // record that was found once is kept.
    holder.records["Weather"] = std::make_shared<Weather>();
    holder.records["Tide"] = std::make_shared<Tide>();
    EXPECT_EQ(Weather::Instance().rain, 8);
    EXPECT_EQ(Tide::Instance().height, 5);
    // Makes Tide forget the record it kept, so the next access asks the holder again and gets the
    // default height.
    Tide::ParseResult();
    EXPECT_EQ(Tide::Instance().height, 1);
}

TEST(TitleDataTest, MatchTestsRunOnBuiltInTables) {
    FakeHolder holder;
    DebugUtility::matchTestingRunning = true;
    auto rain = [] {
        return std::static_pointer_cast<const Weather>(TitleData::GetInstance(Weather::Type()))->rain;
    };
    // The holder is empty, so the lookup makes a default record and also stores it there.
    EXPECT_EQ(rain(), 3);
    EXPECT_TRUE(holder.records["Weather"]);
    holder.records["Weather"] = std::make_shared<Weather>(Read<Weather>(R"({"rain":8})"));
    EXPECT_EQ(rain(), 8);
    DebugUtility::matchTestingRunning = false;
}

TEST(TitleDataTest, ATextReplacesTheFieldsItNamesAsAWhole) {
    auto design =
        Read<DesignData>(R"({"startingMoney":30000,"trainingCost":[{"currency":"Money","amount":7}]})");
    EXPECT_EQ(design.startingMoney, 30000);
    EXPECT_EQ(design.trainingCost.size(), 1u);
    EXPECT_EQ(design.superstarSellingRates.size(), 10u);

    // The class's own weekly table, not that of its parent.
    EXPECT_EQ(Read<ReputationWeeklyRewardsDesignData>("{}").rewards.at(0).influence, 200);
    EXPECT_EQ(Read<VersionData>(R"({"data":{"2030.1.0":{"forceUpdate":true}}})").data.size(), 1u);
}

TEST(TitleDataTest, ASwitchThatIsNotNamedIsOff) {
    using Toggles = FeatureToggleDesignData;
    // Without the field, the built-in switches stay. As soon as the text names it, its table
    // replaces them all, so FriendsSystem goes off though only StarLeague was mentioned, and null
    // leaves none on.
    const struct {
        const char* text;
        bool starLeague, friendsSystem, matchTickets;
    } cases[] = {
        {R"({})", true, true, false},
        {R"({"featureToggle":{"StarLeague":true}})", true, false, false},
        {R"({"featureToggle":{"MatchTickets":true,"StarLeague":false}})", false, false, true},
        {R"({"featureToggle":null})", false, false, false},
    };
    for (const auto& c : cases) {
        auto toggles = Read<Toggles>(c.text);
        EXPECT_EQ(toggles.IsFeatureActive(Toggles::Features::StarLeague), c.starLeague) << c.text;
        EXPECT_EQ(toggles.IsFeatureActive(Toggles::Features::FriendsSystem), c.friendsSystem) << c.text;
        EXPECT_EQ(toggles.IsFeatureActive("MatchTickets"), c.matchTickets) << c.text;
    }
}

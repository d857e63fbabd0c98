/*
 * Checks how records are turned into JSON and back, in the two forms Stored and Plain. Squad
 * gathers one field of nearly every supported kind, and the tests read small texts into it, write
 * the result again and compare texts rather than objects. Reread does this for a single member, so
 * that the long table of cases needs just one expected text per form. The last test damages a
 * whole written squad at random and checks that whatever is still readable settles into a stable
 * text.
 */
#include "platform/base/RecordJson.h"

#include "platform/base/DateTime.h"
#include "platform/base/Json.h"
#include "tests/LogLines.h"

#include <gtest/gtest.h>

#include <random>

namespace {

// Star follows Gold and so has the number 6, while its position is 2. Numbers and positions differ
// on purpose here, which lets the tests tell apart which of the two a form goes by.
ENUM(Tier, Basic, Gold = 5, Star, None = -1)

struct Card {
    // The defaults matter to the tests: a card that is read without an id gets 7, and one without
    // a tier gets Gold.
    int32_t id = 7;
    Tier tier = Tier::Gold;
    RECORD(Card, id, tier)
};

struct Request {
    std::string version = "2024.1.0";
    RECORD(Request, version)
};

// The initial values differ from what an empty field would hold, so a member that was missing from
// the text can be told from one that was read as zero, empty or null.
struct Squad : Request {
    int64_t ticks = 1;
    uint8_t small = 2;
    float form = 0.1f;
    bool isReady = true;
    std::string name = "unnamed";
    DateTime started;
    TimeSpan pause;
    Tier tier = Tier::Star;
    // Differs from Card's own defaults of 7 and Gold. This shows whether reading a captain starts
    // from the value set here or from a fresh Card.
    Card captain{9, Tier::Basic};
    std::shared_ptr<Card> keeper;
    std::vector<Card> cards{{1, Tier::Gold}, {2, Tier::Gold}};
    std::array<int32_t, 2> goals{3, 4};
    std::optional<int32_t> bonus = 5;
    std::map<std::string, int32_t> prices{{"old", 1}};
    OrderedMap<Tier, std::vector<std::string>> names;
    // Lets the field be read under another name as well. It is still written as "started".
    static constexpr SecondName secondNames[] = {{"kickOff", "started"}};

    // Not listed in DERIVED_RECORD, so it is not written, and it is filled just through ReadOther.
    std::string nickname;
    // Is offered members that match no field. Returning false means that the name is unknown here
    // too, and such a member is then skipped without an error, as "shirts" is in
    // MissingAndUnknownMembers.
    bool ReadOther(std::string_view inName, const Json& inValue) {
        if (inName != "nickname") return false;
        nickname = inValue.Text();
        return true;
    }
    // Runs once the members have been read. The added "!" makes the call visible: "Reds" becomes
    // "Reds!".
    void AfterRead() { nickname += "!"; }
    DERIVED_RECORD(Squad, Request, ticks, small, form, isReady, name, started, pause, tier, captain, keeper,
                   cards, goals, bonus, prices, names)
};

RECORD_TYPE(Card)
RECORD_TYPE(Request)
RECORD_TYPE(Squad)

// One member of a squad, read into a new one and written again; "refused" for an error.
std::string Reread(const std::string& inMember, std::string_view inField, JsonForm inForm) {
    try {
        auto squad = FromJsonText<Squad>("{" + inMember + "}", inForm);
        return ToJson(*squad, JsonForm::Stored).Find(inField)->ToText();
    } catch (const JsonError&) {
        return "refused";
    }
}

}

// Fields of the record itself come before those of its base, which is why "version" stands last.
// Half a second is written as ".5", and 1.5 minutes become 90 seconds.
TEST(RecordJsonTest, WritesRecords) {
    Squad squad;
    squad.started = DateTime(2026, 1, 31, 18, 30) + TimeSpan::Seconds(0.5);
    squad.pause = TimeSpan::Minutes(1.5);
    squad.names = {{Tier::None, {"é"}}};
    EXPECT_EQ(
        ToJsonText(squad, JsonForm::Stored),
        R"({"ticks":1,"small":2,"form":0.1,"isReady":true,"name":"unnamed","started":"2026-01-31T18:30:00.5Z",)"
        R"("pause":90,"tier":"Star","captain":{"id":9,"tier":"Basic"},"keeper":null,)"
        R"("cards":[{"id":1,"tier":"Gold"},{"id":2,"tier":"Gold"}],"goals":[3,4],"bonus":5,)"
        R"("prices":{"old":1},"names":{"None":["é"]},"version":"2024.1.0"})");
    // The plain form writes the number of an enumeration, so Basic is 0 instead of its name.
    EXPECT_EQ(ToJsonText(squad.captain, JsonForm::Plain), R"({"id":9,"tier":0})");
}

// Each row is read twice, once per form, into a new squad. The expected texts are JSON as well, so
// a text value keeps its quotes, while "refused" without quotes stands for a JsonError. Take
// "tier":1: as a position it is Gold, but as a number it belongs to no name and is written as "1".
TEST(RecordJsonTest, ReadsEachKindOfFieldByTheRulesOfItsForm) {
    struct {
        const char* member;
        const char* stored;
        const char* plain;
    } cases[] = {
        // enumerations: by name or position, or by number
        {R"("tier":"Gold")", R"("Gold")", "refused"},
        {R"("tier":1)", R"("Gold")", R"("1")"},
        {R"("tier":"2")", R"("Star")", "refused"},
        {R"("tier":3)", R"("None")", R"("3")"},
        {R"("tier":5)", "refused", R"("Gold")"},
        {R"("tier":-1)", "refused", R"("None")"},
        {R"("tier":"gold")", R"("Basic")", "refused"},
        {R"("tier":true)", R"("Basic")", "refused"},
        {R"("tier":null)", R"("Basic")", R"("Basic")"},
        // numbers
        {R"("ticks":638000000000000001)", "638000000000000001", "638000000000000001"},
        {R"("ticks":"638000000000000001")", "0", "638000000000000001"},
        {R"("ticks":2.5)", "2", "2"},
        {R"("ticks":1e300)", "refused", "refused"},
        {R"("ticks":null)", "0", "0"},
        {R"("small":255)", "255", "255"},
        {R"("small":256)", "refused", "refused"},
        {R"("small":"12")", "12", "12"},
        {R"("small":"12a")", "refused", "refused"},
        {R"("small":"")", "refused", "refused"},
        {R"("small":true)", "refused", "refused"},
        {R"("form":2)", "2", "2"},
        {R"("form":"1.5")", "1.5", "1.5"},
        {R"("isReady":false)", "false", "false"},
        {R"("isReady":"False")", "false", "false"},
        {R"("isReady":1)", "false", "false"},
        // texts and times
        {R"("name":"")", R"("")", R"("")"},
        {R"("name":null)", R"("")", R"("")"},
        {R"("name":5)", R"("")", R"("")"},
        {R"("started":"2021-05-01T10:00:00Z")", R"("2021-05-01T10:00:00Z")", R"("2021-05-01T10:00:00Z")"},
        {R"("started":"2021-05-01T10:00:00.5Z")", R"("2021-05-01T10:00:00.5Z")",
         R"("2021-05-01T10:00:00.5Z")"},
        {R"("started":"2021-05-01T10:00:00+02:00")", R"("2021-05-01T08:00:00Z")",
         R"("2021-05-01T08:00:00Z")"},
        {R"("started":"2021-05-01 10:00:00")", "refused", "refused"},
        {R"("kickOff":"2021-05-01T10:00:00")", R"("2021-05-01T10:00:00Z")", R"("2021-05-01T10:00:00Z")"},
        {R"("pause":1.5)", "1.5", "1.5"},
        // a record held by value is reset first; optional ones can be set and removed
        {R"("captain":{"tier":"Star"})", R"({"id":7,"tier":"Star"})", "refused"},
        {R"("captain":null)", R"({"id":7,"tier":"Gold"})", R"({"id":7,"tier":"Gold"})"},
        {R"("keeper":{})", R"({"id":7,"tier":"Gold"})", R"({"id":7,"tier":"Gold"})"},
        {R"("keeper":5)", "null", "null"},
        {R"("keeper":"x")", "refused", "refused"},
        {R"("bonus":null)", "null", "null"},
        {R"("bonus":0)", "0", "0"},
        // lists and maps are replaced whole
        {R"("cards":[{"id":3}])", R"([{"id":3,"tier":"Gold"}])", R"([{"id":3,"tier":"Gold"}])"},
        {R"("cards":{"id":3})", "[]", "[]"},
        {R"("cards":null)", "[]", "[]"},
        {R"("goals":[1,2,3])", "[1,2]", "[1,2]"},
        {R"("goals":[1])", "[1,0]", "[1,0]"},
        {R"("prices":{"new":2,"new":3})", R"({"new":3})", R"({"new":3})"},
        {R"("names":{"Star":["a"],"Basic":[]})", R"({"Star":["a"],"Basic":[]})",
         R"({"Star":["a"],"Basic":[]})"},
        {R"("names":{"Unknown":[]})", "refused", "refused"},
    };
    // Must exist before the loop, since it collects what is logged while the cases run.
    LogLines warnings;
    for (auto& [member, stored, plain] : cases) {
        // Cuts the name out of the member: in "tier":1 the second quote is at index 5, so four
        // characters are taken from index 1.
        std::string field = std::string(member).substr(1, std::string(member).find('"', 1) - 1);
        // The value is written under the field's main name, so looking for the second name would
        // find nothing.
        if (field == "kickOff") field = "started";
        EXPECT_EQ(Reread(member, field, JsonForm::Stored), stored) << member;
        EXPECT_EQ(Reread(member, field, JsonForm::Plain), plain) << member;
    }
    // An unknown name in the stored form is no error but falls back to Basic with a warning. The
    // count below covers the whole table in both forms, so a new row that warns changes it.
    EXPECT_EQ(warnings.at(0), "Warning: Failed to parse value: gold of type: Tier defaulting to: Basic");
    EXPECT_EQ(warnings.size(), 2u);
}

// Members that the text leaves out keep the squad's own initial values: two cards, and a captain
// with the id 9. A captain that is present but incomplete would start from Card's 7 instead.
TEST(RecordJsonTest, MissingAndUnknownMembers) {
    auto squad = FromJsonText<Squad>(R"({"shirts":[{}],"nickname":"Reds","version":"3"})", JsonForm::Stored);
    EXPECT_EQ(squad->version, "3");
    EXPECT_EQ(squad->nickname, "Reds!");
    EXPECT_EQ(squad->cards.size(), 2u);
    EXPECT_EQ(squad->captain.id, 9);
}

TEST(RecordJsonTest, ReadsMoreThanRecords) {
    // A JSON null gives an empty pointer, whereas an empty text is no JSON at all and throws.
    EXPECT_EQ(FromJsonText<Squad>("null", JsonForm::Plain), nullptr);
    EXPECT_EQ(*FromJsonText<std::vector<std::string>>(R"(["a","b"])", JsonForm::Plain),
              (std::vector<std::string>{"a", "b"}));
    EXPECT_THROW(FromJsonText<Squad>("", JsonForm::Plain), JsonError);
    try {
        FromJsonText<Squad>(R"({"cards":[{},{"id":"x"}]})", JsonForm::Plain);
        ADD_FAILURE();
    } catch (const JsonError& error) {
        // The message leads to the place by field names, from the outside in, but doesn't say
        // which element of the list it was.
        EXPECT_STREQ(error.what(), R"(cards: id: can't be read from "x")");
    }
}

// Whatever happened to a text on its way: it is read or refused, and what was read can be written and read
// again.
TEST(RecordJsonTest, DamagedTexts) {
    Squad squad;
    squad.keeper = std::make_shared<Card>();
    squad.names = {{Tier::None, {"é"}}};
    const std::string whole = ToJsonText(squad, JsonForm::Stored);
    // Characters that mean something in JSON or numbers, along with a stray UTF-8 continuation
    // byte and a lead byte without its follower.
    const std::string pieces = "{}[]\",:0-9.eE\\u \x80\xC3nulltrue";
    LogLines warnings;

    // A fixed seed gives the same sequence in each run, so a failure can be repeated.
    std::minstd_rand random(1);
    int readable = 0;
    for (int i = 0; i < 20'000; i++) {
        std::string text = whole;
        // One to three damages. Each removes at most 7 bytes, so at most 21 are lost and the text
        // can't become empty, which the modulo by its size relies on.
        for (unsigned damage = random() % 3 + 1; damage > 0; damage--) {
            size_t at = random() % text.size();
            switch (random() % 4) {
            case 0:
                text[at] = pieces[random() % pieces.size()];
                break;
            case 1:
                text.erase(at, random() % 8);
                break;
            case 2:
                text.insert(at, text.substr(random() % text.size(), random() % 40));
                break;
            case 3:
                text[at] = static_cast<char>(random());
                break;
            }
        }
        // The text was written as Stored, and Plain refuses names of enumerations, so the readings
        // that succeed come mainly from the odd rounds.
        JsonForm form = i % 2 ? JsonForm::Stored : JsonForm::Plain;
        try {
            auto read = FromJsonText<Squad>(text, form);
            // A text that reads as null gives no squad to write.
            if (!read) continue;
            std::string again = ToJsonText(*read, form);
            // Compares the second writing with the first, not with the damaged text, because
            // reading may change the notation, for example of a time with an offset.
            ASSERT_EQ(ToJsonText(*FromJsonText<Squad>(again, form), form), again) << text;
            readable++;
        } catch (const JsonError&) {
        }
    }
    // Guards against a test that passes because nearly everything was refused.
    EXPECT_GT(readable, 1000);
}

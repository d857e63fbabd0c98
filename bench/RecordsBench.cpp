/*
 * Times how a squad of 40 cards is written to JSON text, read back and deeply copied. The same
 * text is also parsed and written as a plain Json value, so the cost of records can be set beside
 * that of JSON alone.
 */
#include "bench/Bench.h"
#include "platform/base/Json.h"
#include "platform/base/RecordJson.h"

namespace {

ENUM(Role, Keeper, Defender, Midfielder, Striker)

struct Card {
    int32_t id = 397;
    int32_t visualID = 12;
    int32_t seed = 193'847'561;
    Role role = Role::Midfielder;
    int64_t recoveryTimeUTC = 638'900'000'000'000'000;
    float fitness = 0.85f;
    float form = 0.333f;
    bool isInjured = false;
    std::string name = "Marco Santini";
    std::vector<int32_t> upgrades{1, 0, 3, 2, 0, 1};
    // Stays null, while contract below has a value, so the conversions meet both an empty and a
    // filled optional field.
    std::shared_ptr<Role> trained;
    std::optional<int32_t> contract = 4;
    RECORD(Card, id, visualID, seed, role, recoveryTimeUTC, fitness, form, isInjured, name, upgrades, trained,
           contract)
};
RECORD_TYPE(Card)

struct Squad {
    std::vector<std::shared_ptr<Card>> cards;
    RECORD(Squad, cards)
};
RECORD_TYPE(Squad)

}

BENCH(records) {
    Squad squad;
    // Makes a separate object for each entry; one card shared 40 times would not stand for a real
    // squad in DeepCopy.
    for (int i = 0; i < 40; i++)
        squad.cards.push_back(std::make_shared<Card>());
    std::string text = ToJsonText(squad, JsonForm::Stored);
    Json json = Json::Parse(text);

    Bench::Print("squad-text", static_cast<double>(text.size()), "bytes");
    Bench::Time("squad-to-text", [&] { return ToJsonText(squad, JsonForm::Stored); });
    Bench::Time("squad-from-text", [&] { return FromJsonText<Squad>(text, JsonForm::Stored); });
    Bench::Time("json-to-text", [&] { return json.ToText(); });
    Bench::Time("json-from-text", [&] { return Json::Parse(text); });
    Bench::Time("squad-copy", [&] { return DeepCopy(squad); });
}

/*
 * Checks the shipped database files against the classes that read them, and the way databases are
 * loaded. The first tests walk through the files as plain JSON with ShippedDatabases and look for
 * unknown members, missing pictures and texts, and repeated IDs. The tactics test uses the loaded
 * classes, because its rules span several databases. The last ones cover loading itself: when it
 * happens, and what a missing file, a broken file or an unknown key leads to.
 */
#include "data/Databases.h"
#include "match/session/BotRulesDatabases.h"
#include "match/session/TacticsDatabases.h"
#include "platform/base/Files.h"
#include "platform/base/Json.h"
#include "platform/base/RecordJson.h"
#include "tests/LogLines.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <set>

namespace {

// One file as it was read: its name without the extension, the description of the class for its
// rows, which isn't owned here, and the whole content.
struct ShippedDatabase {
    std::string name;
    const RecordType* type;
    Json json;
};

// Reads the files again at each call, from the folder that DatabaseFiles::folder names at that
// moment. A file without a class or one that can't be read throws, so it fails the test instead of
// being passed over.
std::vector<ShippedDatabase> ShippedDatabases() {
    // Three files have other names than their classes.
    const std::map<std::string, std::string> classNames = {
        {"LeagueDatabase", "LeaguesDatabase"},
        {"CountrySpriteDatabase", "CountrySpritesDatabase"},
        {"GenerationPresets", "UIGenerationPresets"}};
    std::vector<ShippedDatabase> databases;
    for (const auto& file : std::filesystem::directory_iterator(DatabaseFiles::folder)) {
        if (file.is_directory()) continue; // files that rows refer to
        std::string name = file.path().stem();
        auto other = classNames.find(name);
        const RecordType* type = RecordType::Find(other != classNames.end() ? other->second : name);
        if (!type) throw std::runtime_error("No class has the rows of " + name);
        databases.push_back({name, type, Json::Parse(AsText(Files::Read(file.path()).value()))});
    }
    return databases;
}

// Collects text values at any depth by calling itself for the items of arrays and the values of
// objects. Member names are left out, and numbers add nothing: {"a": ["x", {"b": "y"}], "c": 3}
// gives x and y.
std::vector<std::string> Texts(const Json& inJson) {
    if (inJson.GetKind() == Json::Kind::Text) return {inJson.Text()};
    std::vector<std::string> texts;
    auto add = [&](const Json& part) {
        for (std::string& text : Texts(part))
            texts.push_back(std::move(text));
    };
    if (inJson.GetKind() == Json::Kind::Array)
        std::for_each(inJson.Items().begin(), inJson.Items().end(), add);
    if (inJson.GetKind() == Json::Kind::Object)
        for (const Json::Member& member : inJson.Members())
            add(member.value);
    return texts;
}

// Members of the file that the class doesn't have: reading would skip them without a warning.
void FindUnknownMembers(const Json& inRecord, const RecordType& inType, std::string inPlace,
                        std::string& outFound) {
    // The place is a path without row numbers: if inPlace is "PlaystylesDatabase", a misspelt
    // member idd in a row of playstyles is noted as "PlaystylesDatabase.playstyles.idd ". Finds
    // are added to outFound, which the caller has to hand over empty.
    for (const Json::Member& member : inRecord.Members()) {
        std::string place = inPlace + "." + member.name;
        const Field* field = inType.FindField(member.name);
        if (!field) {
            // Without a field there is no type to compare the content with, so the search doesn't
            // go deeper here.
            outFound += place + " ";
            continue;
        }
        const ValueType& type = *field->type;
        if (type.kind == ValueKind::Record) FindUnknownMembers(member.value, type.record(), place, outFound);
        if (type.kind == ValueKind::List && type.element->kind == ValueKind::Record)
            for (const Json& item : member.value.Items())
                FindUnknownMembers(item, type.element->record(), place, outFound);
    }
}

}

TEST(DatabasesTest, FilesSayOnlyWhatTheirClassesKnow) {
    LogLines warnings; // catches warnings about unknown names of enumeration values
    for (const ShippedDatabase& database : ShippedDatabases()) {
        std::string unknown;
        FindUnknownMembers(database.json, *database.type, database.name, unknown);
        EXPECT_EQ(unknown, "");

        // The class is known only by its RecordType, so the record is an untyped pointer. create
        // and destroy must come from the same type, or the wrong destructor would run.
        std::unique_ptr<void, void (*)(void*)> record(database.type->create(), database.type->destroy);
        for (const Json::Member& member : database.json.Members())
            if (const Field* field = database.type->FindField(member.name))
                FromJson(member.value, *field->type, field->In(record.get()), JsonForm::Stored);
        // The lines aren't emptied between databases: after one warning the later databases fail
        // too, and the first one named is the one to look at.
        EXPECT_EQ(warnings, std::vector<std::string>()) << database.name;
    }
}

TEST(DatabasesTest, PicturesExist) {
    for (const ShippedDatabase& database : ShippedDatabases())
        for (const char* cache : {"spriteIconCache", "textureCache", "gameObjectCache"})
            if (const Json* files = database.json.Find(cache)) {
                // The member's name is the key that rows use, its value the path below the content
                // folder.
                for (const Json::Member& file : files->Members())
                    EXPECT_TRUE(Files::Exists("content/" + file.value.Text()))
                        << database.name << " " << file.name;
            }
}

TEST(DatabasesTest, TextsExist) {
    // A key is searched for with the line break before it and the comma after it. That way a key
    // that is merely a part of a longer one doesn't count as found.
    Bytes table = Files::Read("content/Data/Localisation/Frontend.csv").value();
    for (const ShippedDatabase& database : ShippedDatabases())
        for (const std::string& text : Texts(database.json))
            EXPECT_TRUE(!text.starts_with("VAV_F_Frontend_") ||
                        AsText(table).find("\n" + text + ",") != std::string::npos)
                << database.name << " " << text;
}

TEST(DatabasesTest, IdsAreUnique) {
    for (const ShippedDatabase& database : ShippedDatabases())
        for (const Json::Member& member : database.json.Members()) {
            if (member.value.GetKind() != Json::Kind::Array) continue;
            // Each list gets its own set, as two lists of one file may use the same ID.
            std::set<std::string> ids;
            for (const Json& row : member.value.Items()) {
                const Json* id = row.Find("ID") ? row.Find("ID") : row.Find("id");
                // Rows without an ID pass. For an ID that is already in the set insert gives
                // false, so the second of two equal rows is the one reported.
                EXPECT_TRUE(!id || ids.insert(id->ToText()).second) << database.name << " " << row.ToText();
            }
        }
}

TEST(DatabasesTest, TacticsAreWhatAMatchCountsOn) {
    Databases databases;
    const auto& formations = databases.formationsDatabase->formations;
    for (size_t i = 0; i < formations.size(); ++i) {
        const Formation& formation = formations[i];
        // The ID has to equal the position in the list. A row put in the middle would shift the
        // rows after it and fail here.
        EXPECT_EQ(formation.id, static_cast<int32_t>(i));
        // This has to end the test when it fails, since the loop below reads the slots 0 to 10.
        ASSERT_EQ(formation.positionData.size(), 11u) << formation.name;
        std::set<FootballerPosition> positions;
        for (size_t slot = 0; slot < 11; ++slot) {
            EXPECT_EQ(formation.positionData[slot].formationPositionID, static_cast<int32_t>(slot));
            positions.insert(formation.positionData[slot].slotPosition);
        }
        EXPECT_EQ(formation.positionData[0].slotPosition, FootballerPosition::GoalKeeper) << formation.name;
        // Team talks share their bonus among the slots of a line, so each line needs at least one.
        for (auto line : {FootballerPosition::DefenderCentre, FootballerPosition::MidfielderCentre,
                          FootballerPosition::Striker})
            EXPECT_TRUE(positions.contains(line)) << formation.name << " " << NameOf(line);
    }

    const auto& mentalities = databases.mentalitiesDatabase->data;
    ASSERT_EQ(mentalities.size(), 5u);
    for (size_t i = 0; i < mentalities.size(); ++i)
        EXPECT_EQ(mentalities[i].ID, static_cast<int32_t>(i));

    // Goes by the numbers of the enumeration and not by the rows, so that a strategy without its
    // own entry is noticed.
    for (int32_t strategy = 0; strategy < Number(TeamStrategy::Count); ++strategy)
        EXPECT_EQ(Number(databases.strategiesDatabase->GetStategyEntry(strategy).strategyType), strategy);

    const auto& styles = databases.playstylesDatabase->playstyles;
    for (size_t i = 0; i < styles.size(); ++i) {
        EXPECT_EQ(styles[i].id, static_cast<int32_t>(i));
        // A playstyle has one option for each strategy, so a new strategy needs a further option
        // in all playstyles.
        EXPECT_EQ(styles[i].strategies.size(), static_cast<size_t>(TeamStrategy::Count));
        for (int32_t option : styles[i].strategies)
            EXPECT_TRUE(option >= 0 && option <= 2) << i;
    }

    using Rules = BotMatchEventRulesDatabase;
    for (const auto& rule : databases.botMatchEventRulesDatabase->data) {
        // Stays true for actions whose parameter isn't looked up here. For the other two a null
        // pointer from the lookup turns it to false.
        bool isKnown = true;
        if (rule.action == Rules::BotMatchAction::ChangeTactic)
            isKnown = databases.mentalitiesDatabase->GetData(rule.actionParam);
        if (rule.action == Rules::BotMatchAction::ChangePlaystyle)
            isKnown = databases.playstylesDatabase->GetPlaystyle(rule.actionParam);
        EXPECT_TRUE(isKnown) << rule.ID;
    }
    // The result of the lookup below isn't used: an ID without a talk gives itself away by a log
    // line.
    LogLines unknownTalks;
    for (const auto& rule : databases.botHalfTimeRulesDatabase->data)
        databases.halfTimeTacticsDatabase->GetData(rule.halfTimeID);
    EXPECT_EQ(unknownTalks, std::vector<std::string>());
}

TEST(DatabasesTest, EachIsLoadedWhenItIsFirstAskedFor) {
    Databases databases;
    // LoadDatabases fetches some databases at once, such as the mentalities, and leaves the
    // playstyles for later. IsLoaded has to be asked before Get, because Get does the loading.
    databases.LoadDatabases();
    EXPECT_TRUE(databases.mentalitiesDatabase.IsLoaded());
    EXPECT_TRUE(databases.halfTimeTacticsDatabase.IsLoaded());
    EXPECT_FALSE(databases.playstylesDatabase.IsLoaded());
    EXPECT_EQ(databases.playstylesDatabase.Get(), databases.playstylesDatabase.Get());

    Database<PlaystylesDatabase> missing("NoSuchDatabase");
    LogLines lines;
    // For Get a missing file is no error: it gives null and logs nothing. The arrow can't go on
    // without a database and throws. Set then supplies an empty one, in which the lookup finds no
    // playstyle.
    EXPECT_EQ(missing.Get(), nullptr);
    EXPECT_EQ(lines.size(), 0u);
    EXPECT_THROW(missing->GetPlaystyle(0), std::logic_error);
    missing.Set(std::make_shared<PlaystylesDatabase>());
    EXPECT_EQ(missing->GetPlaystyle(0), nullptr);
}

TEST(DatabasesTest, ABrokenFileIsNamedAndNeverHalfRead) {
    // The folder is shared by all databases, so the old value is kept and put back at the end,
    // where later tests need the shipped files.
    std::string shipped = std::exchange(DatabaseFiles::folder, testing::TempDir() + "databases");
    std::filesystem::create_directory(DatabaseFiles::folder);
    std::string path = DatabaseFiles::folder + "/Broken.json";
    // The first row is right and the second has a text where a number belongs, so the error comes
    // when part of the list has been read.
    ASSERT_TRUE(Files::Replace(path, AsBytes(R"({"playstyles": [{"id": 3}, {"id": "three"}]})")));

    Database<PlaystylesDatabase> broken("Broken");
    // The second attempt shows that the first left nothing behind: a half-filled database that had
    // been kept would now be returned without an exception.
    for (int attempt = 0; attempt < 2; ++attempt) {
        try {
            broken.Get();
            ADD_FAILURE();
        } catch (const JsonError& error) {
            EXPECT_NE(std::string(error.what()).find(path), std::string::npos);
        }
    }
    std::filesystem::remove_all(DatabaseFiles::folder);
    DatabaseFiles::folder = shipped;
}

TEST(DatabasesTest, KeysStandForFiles) {
    DatabaseScriptableObject database;
    database.spriteIconCache = {{"attack", "icons/attack.svg"}};
    LogLines lines;
    EXPECT_EQ(database.GetCachedIcon("attack"), "icons/attack.svg");
    // An empty key gives an empty path without a warning. An unknown key gives one too but is
    // logged, and "Attack" is unknown because case counts.
    EXPECT_EQ(database.GetCachedIcon(""), "");
    EXPECT_EQ(lines.size(), 0u);
    EXPECT_EQ(database.GetCachedIcon("Attack"), "");
    ASSERT_EQ(lines.size(), 1u);
    EXPECT_NE(lines[0].find("Key not found in cached data: Attack"), std::string::npos);
}

// Rules for the shipped texts. Each fault is reported with its file and line.

#include "Code/Criteria/Generated/CriteriaEnum.h"
#include "Code/Criteria/Generated/SourceEnum.h"
#include "platform/base/Csv.h"
#include "platform/base/EnumUtility.h"
#include "platform/base/Files.h"
#include "platform/base/Numbers.h"
#include "platform/base/Text.h"

#include <gtest/gtest.h>

#include <map>
#include <set>

namespace {

const std::string tables[] = {"Boot",          "Commentary", "Dilemmas", "Frontend",
                              "Nationalities", "Tutorial",   "Tweets",   "TwitterHandles"};
// These are the column names as the headers write them.
const std::string languages[] = {"English", "French",  "Italian",  "German", "Spanish", "Brasilian", "Polish",
                                 "Turkish", "Russian", "Japanese", "Korean", "Arabic",  "Chinese"};
// This is searched as one string, which works because no language's name is contained in
// another's.
constexpr std::string_view ownScripts = "Russian Japanese Korean Arabic Chinese";

struct Row {
    std::string file;
    int line;
    std::map<std::string, std::string> cells; // by column name

    // The failure is reported at the row of the table instead of at this source, and the test goes
    // on, so one run lists every fault.
    void Fault(const std::string& inWhat) const {
        ADD_FAILURE_AT(file.c_str(), line) << cells.at("ID") << ": " << inWhat;
    }
};

std::vector<Row> ReadTable(const std::string& inName) {
    std::string file = "content/Data/Localisation/" + inName + ".csv";
    Bytes content = Files::Read(file).value();
    CsvReader reader(AsText(content));
    std::vector<std::string> columns;
    std::vector<Row> rows;
    while (reader.ReadRow()) {
        Row row{file, static_cast<int>(reader.Line()), {}};
        // The first row read is the header. It only supplies the column names and never becomes a
        // row of its own.
        if (columns.empty()) {
            for (size_t i = 0; i < reader.FieldCount(); i++)
                columns.emplace_back(reader.Field(i));
            continue;
        }
        for (size_t i = 0; i < columns.size(); i++)
            row.cells[columns[i]] = reader.Field(i);
        // This comes after the cells are filled, because Fault reads the ID from them.
        if (reader.FieldCount() != columns.size()) row.Fault("has another number of cells than the header");
        rows.push_back(std::move(row));
    }
    // Counting finds a language that is missing as well as one that has two columns.
    for (const std::string& language : languages)
        EXPECT_EQ(std::ranges::count(columns, language), 1) << file << " " << language;
    return rows;
}

// Everything between two characters, in order: the names of {name} or of <color=red>.
std::vector<std::string> Enclosed(std::string_view inText, char inOpen, char inClose) {
    std::vector<std::string> names;
    for (size_t open = inText.find(inOpen); open != std::string_view::npos;
         open = inText.find(inOpen, open)) {
        // Without a closing character the name runs to the end of the text: "a{b" gives "b". The
        // next search then starts at the end and finds nothing, which ends the loop.
        size_t close = std::min(inText.find(inClose, open), inText.size());
        names.emplace_back(inText.substr(open + 1, close - open - 1));
        open = close;
    }
    return names;
}

// For comparing names across languages, which order their sentences differently.
std::multiset<std::string> InAnyOrder(const std::vector<std::string>& inNames) {
    // A multiset keeps repeats, so a name used twice in English has to be used twice in the
    // translation.
    return {inNames.begin(), inNames.end()};
}

// Opening tags are stacked and each closing tag has to match the latest:
// "<b><color=red></b></color>" fails at "</b>", because color is still open. Only the part before
// "=" counts, since a closing tag doesn't repeat the value. Sprites stand alone and are never
// closed.
bool TagsAreBalanced(std::string_view inText) {
    std::vector<std::string> open;
    for (const std::string& tag : Enclosed(inText, '<', '>')) {
        std::string name = tag.substr(0, tag.find('='));
        if (name == "sprite" || name == "sprite index") continue;
        if (!name.starts_with('/')) {
            open.push_back(name);
            continue;
        }
        if (open.empty() || open.back() != name.substr(1)) return false;
        open.pop_back();
    }
    return open.empty();
}

bool BracesAreBalanced(std::string_view inText) {
    bool isOpen = false;
    for (char sign : inText) {
        // While a brace is open a second "{" is wrong, and while none is open a "}" is. So "{a{b}"
        // and "a}b" both fail, and "{a" fails at the end.
        if (sign == (isOpen ? '{' : '}')) return false;
        if (sign == '{' || sign == '}') isOpen = !isOpen;
    }
    return !isOpen;
}

bool IsCriteriaPath(const std::string& inPath) {
    return std::ranges::all_of(Text::Split(inPath, "_"), [](const std::string& name) {
        // Numbers are ruled out first, because the enum parser accepts them even if they stand for
        // no name.
        return !Numbers::ParseInt(name) && GameUtility::CanParseEnumFromValue<CriteriaEnum::Criteria>(name);
    });
}

// Four small letters in a row are taken for a word, which has to be translated.
bool HasWord(std::string_view inText) {
    int letters = 0;
    bool isInside = false;
    for (char sign : inText) {
        if (sign == '{' || sign == '<') isInside = true;
        if (sign == '}' || sign == '>') isInside = false;
        // Only small letters from a to z outside braces and tags count, and anything else starts
        // again from 0. "Goal" has three in a row and passes as a name, "Goals" has four and is a
        // word.
        letters = !isInside && sign >= 'a' && sign <= 'z' ? letters + 1 : 0;
        if (letters == 4) return true;
    }
    return false;
}

void CheckText(const Row& inRow, const std::string& inLanguage) {
    const std::string& english = inRow.cells.at("English");
    const std::string& text = inRow.cells.at(inLanguage);
    auto fault = [&](const std::string& what) { inRow.Fault(inLanguage + " " + what); };

    // A blank text would fail the comparisons below as well, so it is reported once and left.
    if (Text::Trim(text).empty()) {
        fault("is blank");
        return;
    }
    if (!BracesAreBalanced(text)) fault("has a brace too many");
    if (!TagsAreBalanced(text)) fault("has tags that don't match");
    // The last variant of a gendered text is always the one shown.
    if (text.find("</gender>") != std::string::npos) fault("is gendered");
    // Code fills the placeholders by name, so a translation may move them but not lose, add or
    // rename one.
    if (InAnyOrder(Enclosed(text, '{', '}')) != InAnyOrder(Enclosed(english, '{', '}')))
        fault("has other placeholders than English");
    if (InAnyOrder(Enclosed(text, '<', '>')) != InAnyOrder(Enclosed(english, '<', '>')))
        fault("has other tags than English");
    // Spaces at the ends matter, because code joins such texts to others.
    if (text.starts_with(' ') != english.starts_with(' ') || text.ends_with(' ') != english.ends_with(' '))
        fault("has other blanks at its ends than English");
    // A text equal to English can be right in a language with Latin letters, or for a short name
    // such as "FC". In another script a whole word left in English means that nobody translated
    // it.
    if (ownScripts.find(inLanguage) != std::string_view::npos && text == english && HasWord(english))
        fault("is not translated");
}

}

TEST(TextTablesTest, TextsAreWholeInEveryLanguage) {
    for (const std::string& table : tables)
        for (const Row& row : ReadTable(table)) {
            for (const std::string& language : languages)
                CheckText(row, language);
            // Checking the English names is enough, because CheckText compares the placeholders of
            // the other languages with them.
            for (const std::string& name : Enclosed(row.cells.at("English"), '{', '}'))
                if (!IsCriteriaPath(name)) row.Fault("nothing is called {" + name + "}");
        }
}

TEST(TextTablesTest, IdsAreUniqueAndEndInANumber) {
    // The set lives across all tables, so an ID may not appear in two different ones either.
    std::set<std::string> ids;
    for (const std::string& table : tables)
        for (const Row& row : ReadTable(table)) {
            const std::string& id = row.cells.at("ID");
            // The first digit has to begin the number: in "VAV_Tweet_12" it follows the "_", and
            // "12" is read to the end. "A1_2" fails, because its first digit follows a letter. The
            // test for a position above 0 keeps the look at the character before it inside the
            // text.
            size_t numberAt = id.find_first_of("0123456789");
            bool isSound = numberAt != std::string::npos && numberAt > 0 && id[numberAt - 1] == '_' &&
                           Numbers::ParseInt(id.substr(numberAt));
            if (!isSound) row.Fault("is no prefix, \"_\" and number");
            if (!ids.insert(id).second) row.Fault("stands twice");
        }
}

TEST(TextTablesTest, ConditionsNameWhatExists) {
    for (const std::string table : {"Commentary", "Tweets", "TwitterHandles"})
        for (const Row& row : ReadTable(table)) {
            // The tables don't share all columns, and a missing one reads as empty instead of
            // throwing.
            auto cell = [&](const char* column) {
                return row.cells.contains(column) ? row.cells.at(column) : std::string();
            };
            // Handles have no kind of text, and commentary has nobody who speaks it, so each table
            // is checked only for the columns it needs.
            if (table != "TwitterHandles" &&
                !GameUtility::CanParseEnumFromValue<SourceEnum::Source>(cell("source")))
                row.Fault("no kind of text is called " + cell("source"));
            if (table != "Commentary" && !IsCriteriaPath(cell("who")))
                row.Fault("nobody is called " + cell("who"));
            // Only words that begin with a letter can be names. Numbers and operators are passed
            // over, and leaving out empty pieces makes the first character of each word readable.
            for (const std::string& word :
                 Text::Split(cell("criteriaExpression"), " ", Text::Pieces::NotEmpty))
                if (std::isalpha(word[0]) && word != "True" && word != "False" && !IsCriteriaPath(word))
                    row.Fault("nothing is called " + word);
        }
}

// If no condition holds and no such line exists, the game has nothing to say and reports an error.
TEST(TextTablesTest, EveryKindOfLineHasOneThatAlwaysFits) {
    for (const std::string table : {"Commentary", "Tweets"}) {
        // A new kind starts as false, and a single line without a condition turns it true for
        // good.
        std::map<std::string, bool> kinds;
        for (const Row& row : ReadTable(table))
            kinds[row.cells.at("source")] |= row.cells.at("criteriaExpression").empty();
        // These lines are for one opponent or one part of a season: if none fits, another kind is drawn.
        auto isOptional = [](const std::string& kind) {
            return kind == "MatchAgainstRival" || kind.starts_with("LeagueBackstageSeasonSeg");
        };
        for (auto& [kind, alwaysFits] : kinds)
            EXPECT_NE(alwaysFits, isOptional(kind)) << table << " " << kind;
    }
}

// Rules that no compiler checks.

#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <map>
#include <set>
#include <sstream>

namespace {

namespace fs = std::filesystem;

// Words and brackets of a source file, without comments, strings and preprocessor lines.
std::vector<std::string> ReadTokens(const fs::path& inFile) {
    std::ifstream file(inFile);
    std::stringstream stream;
    stream << file.rdbuf();
    std::string code = stream.str();

    std::vector<std::string> tokens;
    auto startsWith = [&](size_t i, std::string_view text) {
        return code.compare(i, text.size(), text) == 0;
    };
    auto skipTo = [&](size_t i, std::string_view end) {
        size_t found = code.find(end, i);
        return found == std::string::npos ? code.size() : found + end.size();
    };
    auto isWord = [&](size_t i) {
        return std::isalnum(static_cast<unsigned char>(code[i])) || code[i] == '_';
    };
    for (size_t i = 0; i < code.size();) {
        if (std::isspace(static_cast<unsigned char>(code[i]))) {
            i++;
        } else if (startsWith(i, "//")) {
            i = skipTo(i, "\n");
        } else if (startsWith(i, "/*")) {
            i = skipTo(i, "*/");
        } else if (startsWith(i, "R\"(")) {
            i = skipTo(i, ")\"");
        } else if (code[i] == '#') {
            do {
                i = skipTo(i, "\n");
            } while (i >= 2 && i < code.size() && code[i - 2] == '\\');
        } else if (code[i] == '"' || code[i] == '\'') {
            char quote = code[i++];
            while (i < code.size() && code[i] != quote)
                i += code[i] == '\\' ? 2 : 1;
            i++;
        } else {
            size_t end = i + 1;
            // A quote inside a number separates its digits.
            if (isWord(i))
                while (
                    end < code.size() &&
                    (isWord(end) || (code[end] == '\'' && std::isdigit(static_cast<unsigned char>(code[i])))))
                    end++;
            tokens.push_back(code.substr(i, end - i));
            i = end;
        }
    }
    return tokens;
}

// The types that a file defines at namespace level, with their namespaces. Unnamed namespaces are left out.
std::set<std::string> FindTypes(const fs::path& inFile) {
    std::set<std::string> types;
    std::vector<std::string> scopes; // "" for anything but a named namespace: types inside don't count
    auto tokens = ReadTokens(inFile);
    size_t statement = 0; // where the current statement began
    auto within = [&](const std::string& name) {
        std::string full;
        for (const std::string& scope : scopes) {
            if (scope.empty()) return;
            full += scope + "::";
        }
        types.insert(full + name);
    };
    for (size_t i = 0; i < tokens.size(); i++) {
        const std::string& token = tokens[i];
        if (token == "ENUM" && i + 2 < tokens.size() && tokens[i + 1] == "(") within(tokens[i + 2]);
        if (token == "{") {
            std::string scope;
            bool isTemplated = tokens[statement] == "template";
            for (size_t j = statement; j < i && !isTemplated; j++) {
                if (tokens[j] == "namespace") {
                    for (size_t k = j + 1; k < i; k++)
                        scope += tokens[k];
                    break;
                }
                if (tokens[j] == "class" || tokens[j] == "struct" || tokens[j] == "enum" ||
                    tokens[j] == "union") {
                    size_t name = j + 1;
                    if (tokens[name] == "class" || tokens[name] == "struct") name++;
                    // Neither a specialisation, nor a nested class defined on its own: struct Host::Window.
                    bool isQualified = tokens[name + 1] == ":" && tokens[name + 2] == ":";
                    if (name < i && tokens[name + 1] != "<" && !isQualified) within(tokens[name]);
                    break;
                }
                if (tokens[j] == "(" || tokens[j] == "=") break;
            }
            scopes.push_back(scope);
            statement = i + 1;
        } else if (token == "}") {
            if (!scopes.empty()) scopes.pop_back();
            statement = i + 1;
        } else if (token == ";") {
            statement = i + 1;
        }
    }
    return types;
}

const std::vector<std::string> parts = {"platform", "match",   "app",       "career",  "data",
                                        "Code",     "backend", "club",      "net",     "ui",
                                        "server",   "economy", "analytics", "stadium", "competitions"};

template <class Visit> void EachSource(Visit inVisit) {
    for (const std::string& part : parts) {
        if (!fs::exists(part)) continue;
        for (auto& entry : fs::recursive_directory_iterator(part))
            if (entry.path().extension() == ".h" || entry.path().extension() == ".cpp") inVisit(entry.path());
    }
}

template <class Visit> void EachInclude(Visit inVisit) {
    const std::string include = "#include \"";
    EachSource([&](const fs::path& file) {
        std::ifstream stream(file);
        for (std::string line; std::getline(stream, line);)
            if (line.starts_with(include))
                inVisit(file.string(), line.substr(include.size(), line.rfind('"') - include.size()));
    });
}

// The field that a line of a record declares, such as "    float width = 1;". Empty if there is none.
std::string GetField(const std::string& inLine) {
    size_t end = std::min(inLine.find(" = "), inLine.find(';'));
    if (end == inLine.npos || !inLine.starts_with("    ") || !std::isalpha(inLine[4])) return "";
    std::string declared = inLine.substr(4, end - 4);
    size_t name = declared.rfind(' ');
    return name == declared.npos || declared.find('(') != declared.npos ? "" : declared.substr(name + 1);
}

}

// Two classes of one name link without a warning and then overwrite each other's memory.
TEST(SourcesTest, NoTypeIsDefinedTwice) {
    std::map<std::string, fs::path> definedIn;
    EachSource([&](const fs::path& file) {
        for (const std::string& type : FindTypes(file)) {
            auto [first, isNew] = definedIn.emplace(type, file);
            EXPECT_TRUE(isNew) << type << " is defined in " << first->second << " and in " << file;
        }
    });
    EXPECT_TRUE(definedIn.contains("World"));
    EXPECT_TRUE(definedIn.contains("Log::Kind"));
}

// Whoever tunes a design value has to know whether it has any effect: values that no code reads come last in
// their class, below a comment that says so.
TEST(SourcesTest, DesignValuesThatNobodyReadsStandApart) {
    std::map<std::string, std::set<fs::path>> namedIn;
    EachSource([&](const fs::path& file) {
        if (file.extension() == ".cpp")
            for (const std::string& word : ReadTokens(file))
                namedIn[word].insert(file);
    });
    EachSource([&](const fs::path& file) {
        if (!file.string().ends_with("DesignData.h")) return;
        std::ifstream stream(file);
        bool isApart = false;
        for (std::string line; std::getline(stream, line);) {
            if (line.ends_with("// Read by nothing")) isApart = true;
            if (line.find("DERIVED_RECORD") != std::string::npos) isApart = false;
            std::string name = GetField(line);
            if (name.empty()) continue;
            const auto& readers = namedIn[name];
            // The class's own .cpp may read the value, or only fill it: either is accepted.
            if (readers == std::set{fs::path(file).replace_extension(".cpp")}) continue;
            EXPECT_EQ(readers.empty(), isApart)
                << name << " of " << file << (isApart ? " is read" : " is read by nothing");
        }
    });
}

// A folder may include only itself and the folders listed here. The platform and the network framework know
// nothing of football, and the match nothing of the rest of the game.
TEST(SourcesTest, IncludesPointDownwards) {
    const std::map<std::string, std::vector<std::string>> knows = {
        {"platform/base/", {}},
        {"platform/scene/", {"platform/base/"}},
        {"platform/draw/", {"platform/base/", "platform/scene/"}},
        {"platform/text/", {"platform/base/", "platform/draw/"}},
        {"platform/device/", {"platform/base/", "platform/scene/", "platform/draw/"}},
        {"platform/", {"platform/"}},
        {"match/base/", {"platform/"}},
        {"match/engine/", {"platform/", "match/base/"}},
        {"match/simulation/", {"platform/", "match/base/", "match/engine/"}},
        {"net/framework/", {"platform/"}},
    };
    EachInclude([&](const std::string& path, const std::string& target) {
        // The longest folder that matches: platform/base/ before platform/.
        auto rule = std::find_if(knows.rbegin(), knows.rend(),
                                 [&](const auto& each) { return path.starts_with(each.first); });
        if (rule == knows.rend() || target.starts_with(rule->first)) return;
        EXPECT_TRUE(std::ranges::any_of(
            rule->second, [&](const std::string& folder) { return target.starts_with(folder); }))
            << path << " includes " << target;
    });
}

// The folders form floors, and a file may only include what is on its own floor or below. From the bottom:
// the platform and the match, texts and data, the frame of the screens, the career, the subjects of the game,
// its screens, and the app. Three exceptions: plain records and enumerations of the subjects may be included
// from any floor but the lowest, the subjects and the floors above may include the headers listed as doors,
// and screens may include the app.
TEST(SourcesTest, NobodyKnowsWhoLivesAbove) {
    const std::pair<std::string, int> floors[] = {{"platform/", 0},
                                                  {"match/base/", 0},
                                                  {"match/engine/", 0},
                                                  {"match/simulation/", 0},
                                                  {"net/framework/", 0},
                                                  {"Code/", 1},
                                                  {"data/", 1},
                                                  {"ui/framework/", 2},
                                                  {"career/", 3},
                                                  {"analytics/", 4},
                                                  {"backend/", 4},
                                                  {"club/", 4},
                                                  {"competitions/", 4},
                                                  {"economy/", 4},
                                                  {"match/session/", 4},
                                                  {"net/", 4},
                                                  {"server/", 4},
                                                  {"stadium/management/", 4},
                                                  {"stadium/", 5},
                                                  {"ui/", 5},
                                                  {"app/", 6}};
    constexpr int subjects = 4, app = 6;
    // Headers above the subjects: for the career's state, what the device can draw, and what a stadium is.
    const std::set<std::string> doors = {"app/MatchSimulationState.h",
                                         "stadium/world/BenchmarkManager.h",
                                         "stadium/world/GraphicsQualityManager.h",
                                         "stadium/world/Stadium.h",
                                         "stadium/world/WorldTypes.h",
                                         "stadium/world/scenery/LandDraw.h"};
    auto floorOf = [&](const std::string& path) {
        size_t longest = 0;
        int floor = -1;
        for (auto& [folder, number] : floors)
            if (path.starts_with(folder) && folder.size() > longest) longest = folder.size(), floor = number;
        return floor;
    };
    // A header that includes a manager, as Team.h does, is no plain record.
    std::set<std::string> withManager;
    EachInclude([&](const std::string& path, const std::string& target) {
        if (target.ends_with("Manager.h")) withManager.insert(path);
    });
    EachInclude([&](const std::string& path, const std::string& target) {
        int from = floorOf(path), to = floorOf(target);
        ASSERT_GE(from, 0) << path << " lies on no floor";
        // The backend stands apart: only its own files include it.
        EXPECT_TRUE(!target.starts_with("server/") || path.starts_with("server/"))
            << path << " includes " << target;
        if (to <= from) return;
        bool isPlain = to == subjects && from > 0 &&
                       ((!target.ends_with("Manager.h") && !withManager.contains(target)) ||
                        target == "backend/TimeManager.h");
        bool isDoor = from >= subjects && doors.contains(target);
        bool isStep = path.starts_with("ui/") && to == app; // screens move the career on to its next state
        EXPECT_TRUE(isPlain || isDoor || isStep) << path << " includes " << target;
    });
}

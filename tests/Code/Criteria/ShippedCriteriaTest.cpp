// Texts and databases refer to values of the game by criteria paths: each path has to lead to a value.

#include "Code/Criteria/CriteriaData.h"
#include "Code/Criteria/CriteriaManager.h"
#include "Code/Criteria/StringVariableParser.h"
#include "backend/UserDataManager.h"
#include "career/App.h"
#include "club/PlayerUserData.h"
#include "competitions/LeagueUserData.h"
#include "economy/SponsorUserData.h"
#include "platform/base/Csv.h"
#include "platform/base/Files.h"
#include "platform/base/Json.h"
#include "tests/match/session/SessionFixture.h"

#include <filesystem>
#include <set>

namespace {

// The Add methods gather criteria paths from translated texts and from conditions into one set,
// and the first test then resolves each of them against the state that the constructor prepares. A
// path that runs through something this state lacks fails there, so a new kind of criteria may
// need more setup here.
class ShippedCriteriaTest : public SessionTest {
protected:
    // The user's club is ahead, and the comments are about its goal.
    ShippedCriteriaTest() {
        for (const auto& team : {player, opponent}) {
            team->data->sponsorUserData = std::make_shared<SponsorUserData>();
            team->data->sponsorUserData->currentSponsor = std::make_shared<CurrentShirtSponsor>();
            team->data->leagueUserData = std::make_shared<LeagueUserData>();
            team->data->leagueUserData->careerLeagueData = std::make_shared<CareerLeagueData>();
        }
        auto manager = std::make_shared<PlayerUserData>();
        manager->Validate();
        App::instance->userDataManager->SetData(manager);
        ShownMatch& shown = ShowMatch();
        shown.Add(MatchEvent::Goal, {0, 9}, 10);
        Match().SetCurrentTime(11);
        using Values = StringVariableParser;
        // These are static members, so a path can reach them without being handed a match. The
        // event is taken from the match's list, so there must be one in it by now.
        Values::currentCommentaryEvent =
            std::make_shared<SimulationData>(Match().GetSimulationManager().GetMatch().events[0]);
        Values::subject = *player->GetFootballer(9);
        Values::subject2 = *player->GetFootballer(8);
        Values::subjectTeam = *player;
    }
    // The static pointer outlives the fixture: left alone, the event would still be set for later
    // tests in the same process.
    ~ShippedCriteriaTest() override { StringVariableParser::currentCommentaryEvent = nullptr; }

    // Takes what stands between each brace and the next closing one. For "Hi {name}!" the braces
    // are at 3 and 8, so four letters from 4 on give "name", and the search goes on with "!".
    void AddPlaceholders(std::string_view inText) {
        while (true) {
            // Without an opening brace the second search starts at npos and finds nothing either,
            // so the one check below covers both.
            size_t open = inText.find('{'), close = inText.find('}', open);
            if (close == inText.npos) return;
            paths.emplace(inText.substr(open + 1, close - open - 1));
            inText.remove_prefix(close + 1);
        }
    }
    // Keeps the names that CriteriaData takes for paths. In "Foo > 10 && Bar == 'Baz'" it asks
    // about Foo and Bar, drops 10 for its leading digit and skips the quoted Baz.
    void AddCondition(std::string_view inText) {
        auto isInName = [](char inLetter) {
            return std::isalnum(static_cast<unsigned char>(inLetter)) || inLetter == '_';
        };
        for (size_t i = 0; i < inText.size(); i++) {
            size_t start = i;
            if (inText[i] == '\'' || inText[i] == '"') {
                // Ends on the closing quote, which the loop then steps over. If the quote is never
                // closed, the rest is given up, but paths found before it stay.
                i = inText.find(inText[i], i + 1);
                if (i == inText.npos) return;
            } else if (isInName(inText[i])) {
                // Stops on the last letter rather than behind it, since the loop moves on by one
                // itself. Hence the + 1 in the length below.
                while (i + 1 < inText.size() && isInName(inText[i + 1]))
                    i++;
                std::string name(inText.substr(start, i + 1 - start));
                if (!std::isdigit(static_cast<unsigned char>(name[0])) && CriteriaData::IsPath(name))
                    paths.insert(name);
            }
        }
    }
    // The first row names the columns, and later cells are judged by the name at their index. A
    // row with more cells than the first makes at() throw.
    void AddTable(const std::string& inFile) {
        Bytes content = Files::Read(inFile).value();
        CsvReader reader(AsText(content));
        std::vector<std::string> columns;
        while (reader.ReadRow()) {
            for (size_t i = 0; i < reader.FieldCount(); i++) {
                std::string cell(reader.Field(i));
                if (reader.Line() == 1) columns.push_back(cell);
                if (columns.at(i) == "English") AddPlaceholders(cell);
                if (columns.at(i) == "criteriaExpression" || columns.at(i) == "who") AddCondition(cell);
            }
        }
    }
    // Walks the whole tree, as conditions may sit at any depth. A member whose name starts with
    // "criteria" but that holds no text is searched like the others.
    void AddDatabase(const Json& inValue) {
        if (inValue.GetKind() == Json::Kind::Array)
            for (const Json& item : inValue.Items())
                AddDatabase(item);
        if (inValue.GetKind() != Json::Kind::Object) return;
        for (const Json::Member& member : inValue.Members())
            if (member.name.starts_with("criteria") && member.value.GetKind() == Json::Kind::Text)
                AddCondition(member.value.Text());
            else
                AddDatabase(member.value);
    }

    std::set<std::string> paths;
};

TEST_F(ShippedCriteriaTest, EveryPathLeadsToAValue) {
    for (const auto& file : std::filesystem::directory_iterator("content/Data/Localisation"))
        AddTable(file.path());
    for (const auto& file : std::filesystem::directory_iterator("content/Databases"))
        if (file.is_regular_file()) AddDatabase(Json::Parse(AsText(Files::Read(file.path()).value())));
    // If the scan found nothing, the loop below would pass without checking a thing.
    EXPECT_GT(paths.size(), 20u);
    for (const std::string& path : paths) {
        // An exception is turned into a failure of this one path, so the remaining paths are still
        // checked.
        try {
            EXPECT_FALSE(CriteriaData::GetCriteriaData(path)->GetData().IsNone()) << path;
        } catch (const std::exception& failure) {
            ADD_FAILURE() << path << ": " << failure.what();
        }
    }
}

TEST_F(ShippedCriteriaTest, EveryObjectiveCanBeReached) {
    // Far above what an objective should ask for, so that a condition that is still false points
    // at the condition itself. A new objective that relies on another counter needs it filled
    // below too.
    constexpr int32_t enough = 1'000'000;
    auto record = App::instance->userDataManager->GetData<PlayerUserData>();
    for (auto period : {PlayerUserData::StatType::Daily, PlayerUserData::StatType::Weekly}) {
        PlayerStats& stats = *record->GetStats(period);
        stats.wins = stats.gamesPlayed = stats.goalsScored = stats.cleanSheets = enough;
        stats.longestWinningStreak = stats.longestUnbeatenStreak = stats.bestGoalDelta = stats.scSpent =
            enough;
    }
    Bytes file = Files::Read("content/Databases/ObjectiveCriteriaDatabase.json").value();
    const Json database = Json::Parse(AsText(file));
    for (const Json& objective : database.Find("databaseEntries")->Items()) {
        const std::string& condition = objective.Find("criteriaString")->Text();
        EXPECT_TRUE(CriteriaManager::Evaluate(condition)) << condition;
    }
}

}

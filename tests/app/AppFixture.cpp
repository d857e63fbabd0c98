/*
 * Plays the game against one account held in memory, on a clock that moves by hand. The
 * constructor hooks the fake backend up to shared maps: a login hands out the records and title
 * data, and cloud functions pass through Execute, which writes to the same records, so a later
 * login finds what earlier functions stored. Toggles and title data have to be in place before the
 * login that fetches them. After Start, the frame helpers move the clock and the world on
 * together, and the destructor clears the state that would outlive the test in this process.
 */
#include "tests/app/AppFixture.h"

#include "app/SplashScreen.h"
#include "backend/PlayfabFunctionUtilities.h"
#include "backend/PlayfabUtilities.h"
#include "backend/TitleDataManager.h"
#include "backend/TutorialUserData.h"
#include "backend/contract/CareerFunctions.h"
#include "club/FootballerDatabase.h"
#include "club/FootballerPackUserData.h"
#include "club/FootballerUpgradeDatabase.h"
#include "club/FootballerUserData.h"
#include "club/FootballerVisualsDatabase.h"
#include "club/LegendsUserData.h"
#include "club/PlayerUserData.h"
#include "club/ScoutingUserData.h"
#include "club/SquadUserData.h"
#include "club/SuperstarTransferUserData.h"
#include "club/TeamCustomisationUserData.h"
#include "club/TeamUserData.h"
#include "club/TrainingUserData.h"
#include "competitions/EventsUserData.h"
#include "competitions/FriendsUserData.h"
#include "competitions/LeagueUserData.h"
#include "data/FeatureToggleDesignData.h"
#include "economy/CareerXPUserData.h"
#include "economy/FinancesUserData.h"
#include "economy/FreeRewardUserData.h"
#include "economy/SponsorUserData.h"
#include "economy/StoreUserData.h"
#include "platform/base/BackgroundWork.h"
#include "platform/base/Json.h"
#include "platform/base/Preferences.h"
#include "platform/base/RecordJson.h"
#include "stadium/management/StadiumUserData.h"

#include <thread>

namespace {

// Both the login and the inventory answer with this constant map, so the two agree and no cloud
// function changes the balances.
const std::map<std::string, int32_t> balances = {{"MN", 25000}, {"IN", 60}};

PlayFabInterfaces::NewGameUserDataSetupResult MakeCareer() {
    PlayFabInterfaces::NewGameUserDataSetupResult career;
    // Gives each pointer in the argument list a new record of the class it points to. A record
    // left out of the list stays a null pointer.
    auto make = [](auto&... outRecords) {
        ((outRecords = std::make_shared<std::decay_t<decltype(*outRecords)>>()), ...);
    };
    make(career.teamUserData, career.careerXPUserData, career.tutorialUserData, career.playerUserData,
         career.financesUserData, career.gameStateUserData, career.storeUserData,
         career.teamCustomisationUserData, career.freeRewardUserData, career.trainingUserData,
         career.footballerPackUserData, career.stadiumUserData, career.sponsorUserData,
         career.friendsUserData, career.scoutingUserData, career.squadUserData, career.superLeagueCupData,
         career.superstarTransferUserData, career.eventsUserData, career.legendsUserData);
    career.teamUserData->name = "Harbour Town";
    career.sponsorUserData->options = {1, 2};
    // The numbers have to agree with FillDatabases: footballer 4 wears visual 5, and the visual
    // with id 5 refers back to dataID 4.
    for (int32_t i = 0; i < 11; i++) {
        auto footballer = std::make_shared<FootballerUserData>();
        footballer->id = footballer->fPosID = i;
        footballer->visualID = i + 1;
        career.squadUserData->startingEleven.push_back(footballer);
    }
    return career;
}

// A league season and a cup that have begun.
LeagueUserData MakeCompetitions() {
    LeagueUserData competitions;
    competitions.careerLeagueData = std::make_shared<CareerLeagueData>();
    // The reference binds to the stored pointer itself, so what follows fills the league inside
    // competitions.
    auto& league = competitions.careerLeagueData->leagueData = std::make_shared<LeagueData>();
    // PLAYER is the ID that the login answers with, which makes the account one of the two sides.
    league->matchData = {{{}, "PLAYER", "ROVERS", nullptr, 0}};
    league->playfabIDs = {{"0", "PLAYER"}, {"1", "ROVERS"}};
    competitions.careerCupData = std::make_shared<CareerCupData>();
    // Taken from the stepped clock, so the cup starts at the game time at which the setup is asked
    // for.
    competitions.careerCupData->startTimeUTC = Clock::DeviceUtcNow().ticks;
    competitions.careerCupData->knockoutData = std::make_shared<KnockoutData>();
    competitions.careerCupData->knockoutData->matchData = league->matchData;
    return competitions;
}

// Eleven footballers to make a squad of.
void FillDatabases(Databases& outDatabases) {
    auto footballers = std::make_shared<FootballerDatabase>();
    auto visuals = std::make_shared<FootballerVisualsDatabase>();
    auto upgrades = std::make_shared<FootballerUpgradeDatabase>();
    for (int32_t i = 0; i < 11; i++) {
        footballers->data.push_back(
            {.id = i, .visualID = -1, .preferedPosition = {FootballerPosition::MidfielderCentre}});
        visuals->data.push_back({.id = i + 1, .dataID = i, .visualsAvailable = true});
    }
    upgrades->footballerUpgradeTables.resize(14);
    outDatabases.footballerDatabase.Set(footballers);
    outDatabases.footballerVisualsDatabase.Set(visuals);
    outDatabases.footballerUpgradeDatabase.Set(upgrades);
}

// The record is created by the first reader and kept for the whole run, so tests have to reset it.
struct Features : PlayFabInterfaces::FeatureToggleDesignData {
    // sInstance and Type() come from the base class; deriving from it gives the tests access to
    // the instance.
    static void Forget() { sInstance = nullptr; }
};

}

AppFixture::AppFixture() {
    Clock::StepByHand(DateTime(2026, 1, 1, 12));
    host.drawsEachFrame = false;
    // Preferences outlast a test. One that sets this value would otherwise send the next one to
    // the title screen.
    Preferences::Delete("LoggedOut");
    records["NoticeVersionUserData"] = R"({"privacyVersion":2})";
    backend.titleID = PlayfabUtilities::PLAYFAB_TITLE_ID_PRODUCTION_BRANCH;
    // The maps are read anew at each login, so a test can change them between two starts of the
    // game.
    backend.onLogin = [this](const LoginRequest& request) {
        logins++;
        LoginResult result{.playfabID = "PLAYER", .userData = records, .virtualCurrency = balances};
        for (const std::string& key : request.titleDataKeys)
            result.titleData[key] = titleData.contains(key) ? titleData[key] : "{}";
        return result;
    };
    backend.onGetTime = [] { return Clock::DeviceUtcNow(); };
    backend.onGetFiles = [](const EntityKey&) { return BackendKit::Texts(); };
    backend.onGetUserInventory = [] { return balances; };
    backend.onExecuteFunction = [this](const ExecuteFunctionRequest& request) {
        // Cuts the name at its first underscore, so "GetNewsData_x" is recorded as "GetNewsData".
        // Without an underscore, find gives npos and the whole name is kept.
        std::string name = request.functionName.substr(0, request.functionName.find('_'));
        calls.push_back(name);
        return ExecuteFunctionResult{Execute(name, request.functionParameter)};
    };
}

// The members still exist while this body runs. ForgetCalls steps the clock by hand, so the clock
// is reset after it.
AppFixture::~AppFixture() {
    Features::Forget();
    ForgetCalls();
    BackendKit::Set(nullptr);
    Clock::Reset();
}

// Each call writes a whole new record, so toggles from an earlier call are lost unless they are
// named again.
void AppFixture::SwitchFeatures(const std::map<std::string, bool>& inFeatures) {
    PlayFabInterfaces::FeatureToggleDesignData features;
    for (const auto& [name, isOn] : inFeatures)
        features.featureToggle[name] = isOn;
    titleData[TitleDataManager::GetDataKey(Features::Type())] = ToJsonText(features, JsonForm::Plain);
    Features::Forget();
}

void AppFixture::ForgetCalls() {
    // Emptied first, so that the loop below lets time pass without sending old requests. Sixty
    // steps of 0.3 seconds make 18 seconds.
    PlayfabFunctionUtilities::ClearRequests();
    for (int i = 0; i < 60; i++) {
        Clock::Pass(0.3);
        Clock::BeginFrame();
        PlayfabFunctionUtilities::ProcessQueuedCloudScriptRequests();
    }
}

// Answers a cloud function with JSON text and updates the records as the server would. Functions
// without a branch of their own get an empty object.
std::string AppFixture::Execute(const std::string& inFunction, const std::string& inRequest) {
    if (inFunction == "SetClientVersion") {
        // Without a career there are at most the notice and client version records, while a career
        // adds one for each field of its setup, well over 16 in all. Counted before the next line
        // can add a record.
        bool hasCareer = records.size() > 16;
        records["ClientVersionUserData"] = Json::Parse(inRequest).Find("userData")->ToText();
        return hasCareer ? "{}" : R"({"requiresGameReset":true})";
    }
    // Leaves at most two records, so the next SetClientVersion finds no career and asks for a
    // reset.
    if (inFunction == "ClearPlayerUserData")
        std::erase_if(records, [](auto& record) {
            return record.first != "ClientVersionUserData" && record.first != "NoticeVersionUserData";
        });
    if (inFunction == "RequestNewGameUserDataSetup") {
        auto career = MakeCareer();
        // The account keeps the stored form of the JSON, while the answer to the game below uses
        // the plain form of the same career.
        Json stored = ToJson(RecordView(career), JsonForm::Stored);
        // The fields are pointers, so the record class is found through the element type. The
        // class name becomes the key, because the login delivers records by class and not by field
        // name.
        for (const Field& field : career.Type().fields)
            records[std::string(field.type->element->record().name)] = stored.Find(field.name)->ToText();
        return ToJsonText(career, JsonForm::Plain);
    }
    if (inFunction == "SetInitialLeagueData") {
        auto competitions = MakeCompetitions();
        records["LeagueUserData"] = ToJsonText(competitions, JsonForm::Stored);
        return R"({"success":true,"leagueUserData":)" + ToJsonText(competitions, JsonForm::Plain) + "}";
    }
    return "{}";
}

// The app is found once the scene is loaded, and its databases are filled before the first frame
// runs.
void AppFixture::Start() {
    world.LoadNow(SplashScreen::MAIN_SCENE);
    app = App::instance.Find();
    FillDatabases(*app->databases);
    Log::SetFilter(nullptr);
}

void AppFixture::Send(InputEvent::Kind inKind) {
    host.Send({.kind = inKind});
    Frame();
}

// However long the span, the world makes one step, so the game sees a single jump in time.
void AppFixture::Wait(TimeSpan inSpan) {
    Clock::Pass(inSpan.TotalSeconds());
    world.Step();
}

void AppFixture::Frame(int inCount) {
    for (int i = 0; i < inCount; i++) {
        // The clock stands still while other threads work.
        while (BackgroundWork::IsUnderWay())
            std::this_thread::yield();
        Clock::Pass(1.0 / 60);
        world.Step();
    }
}

// The condition is tested before each frame, so one that already holds costs no time. 3600 frames
// at 60 a second make the minute.
bool AppFixture::RunUntil(const std::function<bool()>& inHolds) {
    for (int frame = 0; frame < 60 * 60; frame++) {
        if (inHolds()) return true;
        Frame();
    }
    return false;
}

std::string AppFixture::Current() const {
    // Early in the boot there may be no manager yet, which counts as having no screen.
    const UIScreen* screen = UIManager::instance ? UIManager::instance->CurrentScreen() : nullptr;
    return screen ? screen->GetObject().Name() : "";
}

bool AppFixture::HasLogged(const std::string& inLine) const {
    return std::find(log.begin(), log.end(), inLine) != log.end();
}

// Goes by how a line begins and keeps the order of the log, so a failed test shows what went wrong
// first.
std::vector<std::string> AppFixture::Errors() const {
    std::vector<std::string> errors;
    for (const std::string& line : log)
        if (line.starts_with("Error") || line.starts_with("Exception") || line.starts_with("Assertion"))
            errors.push_back(line);
    return errors;
}

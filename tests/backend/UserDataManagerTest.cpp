/*
 * Tests the player's saved records and balances, and the longer tasks around them, against a fake
 * backend. Login hands over texts and balances as a real login would, and a record is made from
 * its text when first asked for. The callbacks and the fake backend add words to one string,
 * `story`, so a single comparison checks what happened and in which order. The last tests turn to
 * SaveData, which gathers the records and completes them in a fixed order.
 */
#include "backend/UserDataManager.h"

#include "platform/base/Clock.h"
#include "platform/scene/World.h"
#include "tests/FakeBackend.h"
#include "tests/LogLines.h"

#include <gtest/gtest.h>

namespace {

ENUM(Pitch, Grass, Sand = 5)

struct GroundUserData : PlayfabData {
    Pitch pitch = Pitch::Grass;
    int32_t seats = 4000;
    DERIVED_RECORD(GroundUserData, PlayfabData, pitch, seats)
};
RECORD_TYPE(GroundUserData)

class UserDataManagerTest : public testing::Test {
protected:
    UserDataManagerTest() {
        Clock::StepByHand(DateTime(2026, 1, 1));
        backend.onGetUserInventory = [this] {
            story += "inventory ";
            return std::map<std::string, int32_t>{{"MN", 25000}};
        };
    }
    ~UserDataManagerTest() override {
        BackendKit::Set(nullptr);
        Clock::Reset();
    }
    void Login(const UserDataManager::Texts& inTexts) {
        // Clearing has to come first, or it would take the new texts with it. The count is reset
        // so that it covers this login alone.
        manager.ClearUserData();
        manager.ResetRetrievedDataCount();
        manager.ParseUserData(inTexts);
        manager.ParseUserVirtualCurrency({{"MN", 7}});
    }
    void Frames(int inCount, double inSeconds = 0.25) {
        for (int i = 0; i < inCount; i++) {
            Clock::Pass(inSeconds);
            world.Step();
        }
    }
    // The word is copied into the action, but the story belongs to the fixture, so the action may
    // not outlive it.
    UserDataManager::Action Tell(const std::string& inWord) {
        return [this, inWord] { story += inWord + " "; };
    }

    // Declared before the manager and therefore destroyed after it, so the manager's callbacks can
    // write here as long as it exists.
    std::string story;
    LogLines lines;
    World world;
    Component& host = world.LoadNow("Test").AddRoot("App").Add<Component>();
    FakeBackend& backend = FakeBackend::Install();
    UserDataManager manager{host,
                            {.showNoConnectionError = Tell("offline"),
                             .clearPlayerUserData =
                                 [this](auto inOnDone) {
                                     story += "clear ";
                                     // The end is reported from the main thread's queue and not
                                     // within the call, as with a real request. The manager has to
                                     // wait for it before it takes the next step.
                                     MainThread::Later(inOnDone);
                                 },
                             .removeReconnectionFiles = Tell("unlink"),
                             .updateClientVersion =
                                 [this](auto inOnDone) {
                                     story += "version ";
                                     MainThread::Later(inOnDone);
                                 }}};
};

}

TEST_F(UserDataManagerTest, ReadsARecordOnFirstUse) {
    EXPECT_EQ(manager.GetData<GroundUserData>(), nullptr);
    EXPECT_EQ(manager.GetSaveData(), nullptr);
    EXPECT_FALSE(manager.IsReady());

    Login({{"GroundUserData", R"({"pitch":"Sand"})"}, {"NoticeVersionUserData", "null"}});
    EXPECT_TRUE(manager.IsReady());
    // Counts texts, not records: "null" is one of the two, though it yields no record below.
    EXPECT_EQ(manager.UserDataRetrievedCount(), 2);
    EXPECT_NE(manager.GetSaveData(), nullptr);
    EXPECT_EQ(manager.GetVirtualCurrency("MN"), 7);
    // A currency without a balance is 0, not an error.
    EXPECT_EQ(manager.GetVirtualCurrency("ST"), 0);

    auto ground = manager.GetData<GroundUserData>();
    EXPECT_EQ(ground->pitch, Pitch::Sand);
    EXPECT_EQ(manager.GetData<GroundUserData>(), ground); // the same object
    EXPECT_EQ(manager.GetData<NoticeVersionUserData>(), nullptr);

    manager.SetData(std::make_shared<GroundUserData>());
    EXPECT_EQ(manager.GetData<GroundUserData>()->pitch, Pitch::Grass);
    // SetData swaps the record for another and doesn't write into the old one, so whoever holds
    // that keeps its values.
    EXPECT_EQ(ground->pitch, Pitch::Sand);
    // A null pointer removes the record for good. The text from the login isn't read again, or the
    // pitch would be back to Sand.
    manager.SetData<GroundUserData>(nullptr);
    EXPECT_EQ(manager.GetData<GroundUserData>(), nullptr);
    EXPECT_TRUE(lines.empty());
}

TEST_F(UserDataManagerTest, DamagedRecordsAreNone) {
    // The pitch is valid, but one bad field costs the whole record.
    UserDataManager::Texts texts = {{"GroundUserData", R"({"pitch":"Sand","seats":"many"})"}};
    Login(texts);
    // Asking twice gives the same single line each time, so a failure is reported again at each
    // request.
    for (int i = 0; i < 2; i++) {
        lines.clear();
        EXPECT_EQ(manager.GetData<GroundUserData>(), nullptr);
        EXPECT_EQ(lines,
                  std::vector<std::string>{"Error: Failed to parse: GroundUserData Generating new UserData"});
    }
    lines.clear();
    // This overload reads from the texts it is given and needs no manager. It adds a second line
    // to the log, with the text itself.
    EXPECT_EQ(UserDataManager::GetData<GroundUserData>(texts), nullptr);
    EXPECT_TRUE(lines.at(1).starts_with("Exception: [handled] Failed to parse: GroundUserData. data:{"))
        << lines[1];
    // A text that is missing altogether is no fault: the log stays at two lines.
    EXPECT_EQ(UserDataManager::GetData<NoticeVersionUserData>(texts), nullptr);
    EXPECT_EQ(lines.size(), 2u);
}

TEST_F(UserDataManagerTest, AsksForTheBalancesUntilTheyCome) {
    Login({});
    int failures = 0;
    backend.onGetUserInventory = [&]() -> std::map<std::string, int32_t> {
        // Cuts "0.250000" to "0.25", so the story shows when each request was made.
        story += std::to_string(Clock::GameSeconds()).substr(0, 4) + " ";
        if (++failures > 3) return {{"MN", 1}};
        // The third failure says that there were too many requests. It is retried like the others,
        // but the player isn't told "offline".
        throw PlayFabError{failures == 3 ? PlayFabErrorCode::OverLimit : PlayFabErrorCode::ServiceUnavailable,
                           "busy"};
    };
    manager.RequestUserInventory(Tell("done"));
    // Waits of 1, 2 and 3 seconds, each with a frame of 0.25 on top, lead from 0.25 to 1.50, 3.75
    // and 7.00. "done" comes once, after the request that succeeds.
    Frames(60);
    EXPECT_EQ(story, "0.25 offline 1.50 offline 3.75 7.00 done ");
    EXPECT_EQ(manager.GetVirtualCurrency("MN"), 1);
}

TEST_F(UserDataManagerTest, EndsTheCareer) {
    // Clearing is needed if there is any text besides the client's version. The version is written
    // and the balances are fetched after a clearing, or if there was no version yet. With the
    // version alone there is nothing to do, and "done" follows at once.
    struct {
        UserDataManager::Texts texts;
        const char* story;
    } cases[] = {
        {{{"GroundUserData", "{}"}, {"ClientVersionUserData", "{}"}}, "clear unlink version inventory done "},
        {{{"GroundUserData", "{}"}}, "clear unlink version inventory done "},
        {{{"ClientVersionUserData", "{}"}}, "done "},
        {{}, "version inventory done "},
    };
    for (auto& [texts, expected] : cases) {
        Login(texts);
        story.clear();
        manager.ResetPlayerUserData(Tell("done"));
        // Several steps wait for the main thread's queue, so the whole chain needs more than one
        // frame.
        Frames(5);
        EXPECT_EQ(story, expected);
        EXPECT_EQ(manager.GetData<GroundUserData>(), nullptr);
    }
}

// Covers every record class that registers itself.
TEST_F(UserDataManagerTest, SaveDataTakesEachRecordFromItsOwnText) {
    for (const Field& field : SaveData::Type().fields) {
        // A fresh object each time with just one text, named after the field's class. That field
        // must hold a record and the others none, which would show two fields reading the same
        // text. Fields are told apart by address, so both loops have to take them by reference.
        SaveData data;
        data.Parse({{std::string(field.type->element->record().name), "{}"}});
        for (const Field& other : SaveData::Type().fields)
            EXPECT_EQ(other.type->get(other.In(&data)) != nullptr, &other == &field)
                << field.name << other.name;
    }
}

TEST_F(UserDataManagerTest, SaveDataIsCompletedInOrder) {
    // Static because the member functions of a local class can't use the ordinary local variables
    // around it.
    static std::string order;
    struct Team {
        static void Validate(SaveData&) { order += "team "; }
    };
    struct Squad {
        static void Validate(SaveData&) { order += "squad "; }
    };
    // The list belongs to the whole program. It is taken out so that just the classes below are
    // called, and put back before the check, as later tests need it.
    auto real = std::exchange(SaveData::Completions(), {});
    // Squad is registered first and also comes first in the alphabet, yet team must run first. The
    // order thus depends on neither.
    SaveDataDetail::AddCompletion<Squad>("squadUserData");
    SaveDataDetail::AddCompletion<Team>("teamUserData");
    SaveDataDetail::AddCompletion<GroundUserData>("stadiumUserData"); // has no Validate to call
    SaveData().Validate();
    SaveData::Completions() = real;
    EXPECT_EQ(order, "team squad ");
}

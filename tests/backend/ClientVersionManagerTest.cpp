/*
 * Checks how the game compares its own version with the stored one and with the title data, and
 * what it does next. Know sets the app version and its settings, Store sets what the account
 * remembers, and Validate runs the manager for three frames. What the manager sends lands in sent,
 * and what it asks of the game lands in done, in order, so a test can compare both as lists.
 */
#include "backend/ClientVersionManager.h"

#include "backend/ClientVersionUserData.h"
#include "backend/TitleDataManager.h"
#include "backend/UserDataManager.h"
#include "tests/backend/BackendFixture.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::IsEmpty;
using testing::Optional;
using State = ClientVersionManager::State;

namespace {

class ClientVersionManagerTest : public BackendFixture {
protected:
    ClientVersionManagerTest() {
        backend.onExecuteFunction = [this](const ExecuteFunctionRequest& request) {
            sent.push_back(request.functionParameter);
            return ExecuteFunctionResult{answer};
        };
        // Gives the title data a VersionData entry without versions; a test adds its own through
        // Know.
        titleData.ParseUserData({{"VersionData", "{}"}});
    }
    // The app version is shared by the whole program, so a test that changes it has to put it
    // back. The usual one was copied when the members were set up, before Know could run.
    ~ClientVersionManagerTest() override { PlayfabUtilities::appVersion = usualVersion; }

    // Know("2024.1.4") stores {"data":{"2024.1.4":{}}}: the app runs as that version and the title
    // data has an entry for it, with no update wished for.
    void Know(const std::string& inVersion, const std::string& inSettings = "{}") {
        PlayfabUtilities::appVersion = inVersion;
        titleData.ParseUserData({{"VersionData", R"({"data":{")" + inVersion + "\":" + inSettings + "}}"}});
    }
    // Clears first, so nothing of an earlier case stays behind. An empty version leaves the
    // account without a record, like a new one.
    void Store(const std::string& inVersion) {
        userData.ClearUserData();
        if (!inVersion.empty())
            userData.ParseUserData({{"ClientVersionUserData", R"({"version":")" + inVersion + "\"}"}});
    }
    // Forgets what was recorded before, so done and sent hold the results of this run alone. The
    // frames let the backend's answer come in.
    void Validate() {
        done.clear();
        sent.clear();
        manager.ValidateClientVersion();
        Frames(3);
    }

    std::string usualVersion = PlayfabUtilities::appVersion;
    std::string answer = "{}";
    std::vector<std::string> sent;
    std::vector<std::string> done;
    // Holds what the soft update dialog would call when the user skips it; empty until that dialog
    // has been asked for.
    std::function<void()> skip;
    TitleDataManager titleData;
    UserDataManager userData{host, {}};
    // Declared last because it takes the two data managers, and its callbacks write to done and
    // skip.
    ClientVersionManager manager{userData,
                                 titleData,
                                 {.showUpdate = [this] { done.push_back("update"); },
                                  .showSoftUpdate =
                                      [this](const auto& onSkip) {
                                          done.push_back("soft update");
                                          skip = onSkip;
                                      },
                                  .sendAnalyticsEvent = [this](auto& event) { done.push_back(event); },
                                  .clearDownloadedContent = [this] { done.push_back("clear"); },
                                  .reloadGame = [this] { done.push_back("reload"); }}};
};

}

TEST_F(ClientVersionManagerTest, ANewAccountStartsACareer) {
    Know("2024.1.4", R"({"softUpdate":true})");
    manager.ValidateClientVersion();
    // The answer can't be there yet: the call is sent and answered in the frames that follow.
    EXPECT_FALSE(manager.IsReady());
    Frames(3);
    EXPECT_TRUE(manager.IsReady());
    EXPECT_TRUE(manager.RequiresNewGame());
    // The settings ask for a soft update, but an account without a stored version isn't bothered
    // with it.
    EXPECT_THAT(done, ElementsAre("VersionChange", "clear"));
    // The user data carries the full version, 2024.1.4, while the outer version ends in 0.
    EXPECT_THAT(sent, ElementsAre(R"({"userData":{"version":"2024.1.4"},"languageTag":"Language_English",)"
                                  R"("version":"2024.1.0"})"));
    EXPECT_EQ(userData.GetData<ClientVersionUserData>()->version, "2024.1.4");
    EXPECT_FALSE(manager.RequiresFetchNews());

    // A reload finds the version that was sent before, even before the new login is answered.
    Validate();
    EXPECT_FALSE(manager.RequiresNewGame());
    EXPECT_THAT(done, ElementsAre("soft update"));
}

TEST_F(ClientVersionManagerTest, AnOlderAppIsTurnedAwayAndLeavesNoTrace) {
    const struct {
        const char *stored, *app;
        State state;
    } cases[] = {
        {"1.9.9", "1.10.0", State::Ready}, {"2.0.0", "1.10.0", State::Ready},
        {"1.2.4", "1.2.3", State::Failed}, {"1.10.0", "2.0.0", State::Ready},
        {"1.2.3", "1.2.3", State::Ready},
    };
    // The first two parts count as numbers, and the last part decides only when they are equal:
    // 1.2.4 against 1.2.3 is the one refusal, while 2.0.0 against 1.10.0 passes.
    for (auto& test : cases) {
        SCOPED_TRACE(std::string(test.stored) + " against " + test.app);
        Know(test.app);
        Store(test.stored);
        Validate();
        bool isRefused = test.state == State::Failed;
        EXPECT_EQ(manager.GetState(), test.state);
        EXPECT_EQ(sent.size(), isRefused ? 0u : 1u);
        // A refusal sends nothing and keeps the stored version; otherwise the app's version takes
        // its place.
        EXPECT_EQ(userData.GetData<ClientVersionUserData>()->version, isRefused ? test.stored : test.app);
        EXPECT_EQ(std::ranges::count(done, "update"), isRefused);
        EXPECT_FALSE(manager.RequiresNewGame());
    }
}

TEST_F(ClientVersionManagerTest, Updates) {
    // The account is one step behind the app, so a refusal here comes from the settings and not
    // from the comparison.
    Store("2024.1.3");
    Know("2024.1.4", R"({"forceUpdate":true})");
    Validate();
    EXPECT_EQ(manager.GetState(), State::Failed);
    EXPECT_THAT(done, ElementsAre("update"));
    EXPECT_THAT(sent, IsEmpty());

    Know("2024.1.4", R"({"softUpdate":true})");
    Validate();
    // A soft update also holds the manager in Failed until the user skips it.
    EXPECT_EQ(manager.GetState(), State::Failed);
    // Skipping goes on with the validation, which still needs frames for the backend's answer.
    skip();
    Frames(3);
    EXPECT_TRUE(manager.IsReady());

    // Know isn't used here, so the title data has no entry for 2030.1.0. The manager throws and
    // stays in the state in which it looked for one.
    PlayfabUtilities::appVersion = "2030.1.0";
    EXPECT_THROW(manager.ValidateClientVersion(), std::runtime_error);
    EXPECT_EQ(manager.GetState(), State::ValidateClientVersion);
}

TEST_F(ClientVersionManagerTest, WhatTheBackendAsksFor) {
    Know("2024.1.4");
    Store("2024.1.4");
    std::map<std::string, int32_t> balances{{"MN", 5}};
    backend.onGetUserInventory = [&] { return balances; };
    answer =
        R"({"requiresGameReset":true,"requiresGameRestart":true,"refreshFinances":true,"fetchNews":true})";
    int completed = 0;
    manager.UpdateClientVersion([&] {
        // The callback has to come after the new balances: at this point the currency must already
        // be 5.
        EXPECT_EQ(userData.GetVirtualCurrency("MN"), 5);
        completed++;
    });
    // The answer leads to a further call for the inventory, and both must be through within these
    // frames.
    Frames(4);
    EXPECT_EQ(completed, 1);
    EXPECT_TRUE(manager.RequiresNewGame());
    EXPECT_TRUE(manager.RequiresFetchNews());
    // The answer doesn't name this flag, and what is left out counts as false.
    EXPECT_FALSE(manager.RequiresFetchEvents());
    EXPECT_THAT(done, ElementsAre("reload"));
}

/*
 * Tests the records that the server holds for the whole title, kept as texts by key and parsed
 * when their class is asked for. ParseUserData accepts broken texts too, so a fault shows later,
 * in GetData or ValidateData. The last test goes through the fake backend instead and fetches the
 * text of a single class.
 */
#include "backend/TitleDataManager.h"

#include "data/DesignData.h"
#include "data/StoreDesignData.h"
#include "data/VersionData.h"
#include "tests/backend/BackendFixture.h"

#include <gmock/gmock.h>

using namespace PlayFabInterfaces;
using testing::IsSupersetOf;

namespace {

class TitleDataManagerTest : public BackendFixture {
protected:
    TitleDataManager manager;
};

}

TEST_F(TitleDataManagerTest, AsksForEachClassByVersion) {
    // Some keys end in the client's version, such as "DesignData_2024.1.0", while others are the
    // bare class name.
    auto keys = TitleDataManager::GetAllTitleDataKeys();
    EXPECT_EQ(keys.size(), 29u);
    EXPECT_THAT(keys, IsSupersetOf({"VersionData", "ServerFallbackData", "FootballerGlobalData",
                                    "DesignData_2024.1.0", "StoreGlobalData_2024.1.0"}));
}

TEST_F(TitleDataManagerTest, MakesARecordOfATextWhenItIsAskedFor) {
    EXPECT_FALSE(manager.IsReady());
    EXPECT_EQ(manager.GetData<DesignData>(), nullptr);
    EXPECT_FALSE(manager.HasData(DesignData::Type()));

    // One text for each outcome: a record, a JSON null, an empty text and broken JSON. The manager
    // counts as ready all the same.
    manager.ParseUserData({{"DesignData_2024.1.0", R"({"startingMoney":7})"},
                           {"StoreGlobalData_2024.1.0", "null"},
                           {"VersionData", ""},
                           {"ServerFallbackData", "{"}});
    EXPECT_TRUE(manager.IsReady());
    auto design = manager.GetData<DesignData>();
    ASSERT_TRUE(design);
    EXPECT_EQ(design->startingMoney, 7);
    EXPECT_EQ(manager.GetData<DesignData>(), design);
    EXPECT_EQ(manager.GetData<StoreGlobalData>(), nullptr);
    EXPECT_EQ(manager.GetData<VersionData>(), nullptr);
    // HasData asks whether there is a text, even an empty one; ValidateData asks whether it yields
    // a record.
    EXPECT_TRUE(manager.HasData(VersionData::Type()));
    EXPECT_FALSE(manager.ValidateData(VersionData::Type()));
    // Broken JSON throws, whereas "null" and an empty text quietly give a null pointer.
    // ValidateData turns the exception into false.
    EXPECT_THROW(manager.GetData<ServerFallbackData>(), std::exception);
    EXPECT_FALSE(manager.ValidateData(ServerFallbackData::Type()));

    manager.ParseUserData({{"DesignData_2024.1.0", R"({"startingMoney":8})"}});
    EXPECT_EQ(manager.GetData<DesignData>()->startingMoney, 8);
    // New texts lead to a new record and leave the old one as it was. Code that keeps the pointer
    // goes on seeing 7 until it calls GetData again.
    EXPECT_EQ(design->startingMoney, 7);
}

TEST_F(TitleDataManagerTest, BringsOneRecordUpToDate) {
    std::vector<std::string> asked;
    bool fails = false;
    backend.onGetTitleData = [&](const std::vector<std::string>& keys) -> BackendKit::Texts {
        asked = keys;
        if (fails) throw PlayFabError{PlayFabErrorCode::ServiceUnavailable};
        return {{keys.at(0), "{}"}};
    };
    int refreshed = 0;
    // The frame delivers the backend's answer, so the outcome can be checked right after the call.
    auto refresh = [&] {
        GlobalDataManager(manager).RefreshData<StoreGlobalData>([&] { refreshed++; });
        Frames(1);
    };
    // Without a login no request goes out, and the callback isn't called either: the count is
    // still just 1 after the next refresh.
    backend.isLoggedIn = false;
    refresh();
    EXPECT_TRUE(asked.empty());

    backend.isLoggedIn = true;
    refresh();
    EXPECT_EQ(asked, std::vector<std::string>{"StoreGlobalData_2024.1.0"});
    EXPECT_EQ(refreshed, 1);
    EXPECT_NE(manager.GetData<StoreGlobalData>(), nullptr);

    // A failed request shows the connection error and leaves the callback uncalled, so callers
    // can't count on hearing back.
    fails = true;
    refresh();
    EXPECT_EQ(refreshed, 1);
    EXPECT_EQ(noConnectionErrors, 1);
}

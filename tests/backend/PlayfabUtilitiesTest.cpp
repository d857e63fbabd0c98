/*
 * Checks three helpers: the version sent to the backend, the language read from a player's tags,
 * and the picture of a player whose profile can't be had. The last one uses a backend handler
 * whose failures a test can switch.
 */
#include "backend/PlayfabUtilities.h"

#include "backend/ClientVersionManager.h"
#include "data/BotDesignData.h"
#include "tests/backend/BackendFixture.h"

#include <gmock/gmock.h>

using PlayFabInterfaces::BotDesignData;
using testing::Contains;

namespace {

class PlayfabUtilitiesTest : public BackendFixture {};

}

// For the production title the last part of the version becomes 0, so 2.4.17 is 2.4.0 there; the
// development title keeps it. A version with two parts gives an empty text.
TEST_F(PlayfabUtilitiesTest, TheVersionThatTheBackendKnows) {
    const struct {
        const char* app;
        std::string_view title;
        const char* backend;
    } cases[] = {
        {"2.4.17", PlayfabUtilities::PLAYFAB_TITLE_ID_PRODUCTION_BRANCH, "2.4.0"},
        {"3.0.1", PlayfabUtilities::PLAYFAB_TITLE_ID_DEV_BRANCH, "3.0.1"},
        {"3.0", PlayfabUtilities::PLAYFAB_TITLE_ID_PRODUCTION_BRANCH, ""},
    };
    // The version is shared by the whole process, so it is put back after the cases.
    std::string before = PlayfabUtilities::appVersion;
    for (auto& test : cases) {
        PlayfabUtilities::appVersion = test.app;
        backend.titleID = test.title;
        EXPECT_EQ(PlayfabUtilities::GetVersionForPlayfab(), test.backend) << test.app;
    }
    PlayfabUtilities::appVersion = before;
    backend.titleID = "12345";
    EXPECT_THROW(ClientVersionManager::GetClientBranch(), std::logic_error);
}

// The tag is found with or without the "title." prefix. No language tag means English, but an
// unknown language throws.
TEST_F(PlayfabUtilitiesTest, APlayersLanguage) {
    using PlayfabUtilities::ExtractLanguagueFromTags;
    EXPECT_EQ(ExtractLanguagueFromTags({"Level_3", "title.Language_French"}), SystemLanguage::French);
    EXPECT_EQ(ExtractLanguagueFromTags({"Level_3"}), SystemLanguage::English);
    EXPECT_THROW(ExtractLanguagueFromTags({"Language_Elvish"}), std::invalid_argument);
}

TEST_F(PlayfabUtilitiesTest, ABotStandsInForAPlayerWhoIsGone) {
    bool hasBots = true;
    PlayFabErrorCode failure = PlayFabErrorCode::AccountDeleted;
    backend.onGetPlayerProfile = [&](const GetPlayerProfileRequest& request) -> PlayerProfileModel {
        EXPECT_TRUE(request.profileConstraints.avatarUrl);
        if (request.playfabID == "GONE" || !hasBots) throw PlayFabError{failure};
        return {.playfabID = request.playfabID, .avatarUrl = "badge"};
    };
    std::string id, address;
    auto ask = [&](const std::string& who) {
        // The dash stays if the callback isn't called, which sets that apart from a call with an
        // empty address.
        id = address = "-";
        PlayfabUtilities::GetAvatarURL(
            who,
            [&](const std::string& foundID, const std::string& foundAddress) {
                id = foundID;
                address = foundAddress;
            },
            true);
        Wait(15);
        return id;
    };
    EXPECT_EQ(ask("HERE"), "HERE");
    std::string bot = ask("GONE");
    EXPECT_THAT(BotDesignData::Instance().botIds, Contains(bot));
    EXPECT_EQ(address, "badge");
    // The same player gets the same bot each time, so his picture doesn't change between two
    // looks.
    EXPECT_EQ(ask("GONE"), bot);

    hasBots = false;
    // If the bot has no profile either, the caller still gets the bot's ID, with an empty address
    // and no error on the screen.
    EXPECT_EQ(ask("GONE"), bot);
    EXPECT_EQ(address, "");
    EXPECT_TRUE(shownErrors.empty());

    // Only a missing account is replaced by a bot. Another error goes to the player, and the
    // callback isn't called.
    failure = PlayFabErrorCode::NotAuthenticated;
    EXPECT_EQ(ask("GONE"), "-");
    EXPECT_EQ(shownErrors.size(), 1u);
}

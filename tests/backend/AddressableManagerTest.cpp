/*
 * Checks the download of extra content when it fails, fails in part and succeeds. Each round sets
 * how the backend answers requests for a download address and then lets two callers ask at once.
 * Both must be answered in each round, so the shared counter goes from 2 to 4 to 6.
 */
#include "backend/AddressableManager.h"

#include "platform/base/Preferences.h"
#include "platform/kits/ContentKit.h"
#include "tests/app/AppFixture.h"
#include "ui/dialogs/UIDownloadingBundleDialogBox.h"
#include "ui/framework/Screens.h"

namespace {

class AddressableManagerTest : public AppFixture {
protected:
    void SetBehaviour(ContentKit::Behaviour inBehaviour) {
        Preferences::SetInt("ExtraContent", Number(inBehaviour));
    }
    // Two callers ask for it at the same time.
    void Download() {
        for (int i = 0; i < 2; i++)
            app->addressableManager->DownloadAddressables([this] { answers++; });
    }

    int answers = 0;
};

TEST_F(AddressableManagerTest, WhoeverWaitsIsAnsweredOnceAlsoWhenItFails) {
    Start();
    ASSERT_TRUE(RunTo(UIManager::Screen::HomeScreen));
    AddressableManager& content = *app->addressableManager;
    // Whatever was fetched during the start is dropped, so the rounds below begin without content.
    content.ClearDownload();

    std::set<std::string> keys;
    backend.onGetContentDownloadUrl = [](auto&) -> std::string {
        throw PlayFabError{PlayFabErrorCode::ServiceUnavailable};
    };
    Download();
    ASSERT_TRUE(RunUntil([&] { return answers == 2; }));
    // A failure must also end the download, or the next round could not start one.
    EXPECT_FALSE(content.AreAddressablesDownloaded());
    EXPECT_FALSE(content.IsDownloadingAddressables());
    EXPECT_EQ(Preferences::GetInt("PreloadBundlesPref"), 0) << "all of it is fetched again";

    // One of the two downloads fails, so the content doesn't count as downloaded.
    backend.onGetContentDownloadUrl = [](const GetContentDownloadUrlRequest& request) {
        if (request.key == "AddressableExtraCosmeticsDummy")
            throw PlayFabError{PlayFabErrorCode::ServiceUnavailable};
        return "content/" + request.key;
    };
    Download();
    ASSERT_TRUE(RunUntil([&] { return answers == 4; }));
    EXPECT_FALSE(content.AreAddressablesDownloaded());
    EXPECT_EQ(Preferences::GetInt("PreloadBundlesPref"), 0);

    backend.onGetContentDownloadUrl = [&](const GetContentDownloadUrlRequest& request) {
        keys.insert(request.key);
        return "content/" + request.key;
    };
    SetBehaviour(ContentKit::Behaviour::TakesTime);
    Download();
    // This caller passes no callback, so it adds nothing to the answers, which is why they end at
    // 6.
    content.DownloadAddressables(nullptr, true);
    Frame(30);
    EXPECT_EQ(answers, 4);
    auto* dialog = UIManager::instance->dialogBoxManager->GetDialog<UIDownloadingBundleDialogBox>();
    EXPECT_TRUE(dialog->IsShown());
    // Half a second in, the download must have begun but not ended.
    EXPECT_GT(content.BundleDownloadPercentage(), 0.1f);
    EXPECT_LT(content.BundleDownloadPercentage(), 0.99f);
    ASSERT_TRUE(RunUntil([&] { return content.AreAddressablesDownloaded(); }));
    EXPECT_EQ(answers, 6);
    // The set is sorted and holds a key once however often it was asked for, so this shows which
    // keys were requested, not how often.
    EXPECT_THAT(keys, testing::ElementsAre("AddressableExtraCosmeticsDummy",
                                           "Assets/Art/Bundles/AddressableExtraBiomeDummy.prefab"));
    ASSERT_TRUE(RunUntil([&] { return !dialog->IsShown(); }));
    // The setting lives in the preferences and not in the fixture, so it is put back for later
    // tests.
    SetBehaviour(ContentKit::Behaviour::IsThere);
}

}

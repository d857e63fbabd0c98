/*
 * Covers two ways to a footballer pack: the reveal screen, where a pack left without an answer
 * meets a second one, and the purchase dialog, where a Fortune pack needs footballers drawn first.
 * Both tests put their own handler in front of the fixture's backend, answer one function
 * themselves and pass on the rest.
 */
#include "ui/economy/PackRevealScreen.h"

#include "backend/TimeManager.h"
#include "club/FootballerPackManager.h"
#include "club/FootballerPackUserData.h"
#include "club/Team.h"
#include "platform/base/RecordJson.h"
#include "platform/ui/Button.h"
#include "tests/app/AppFixture.h"
#include "ui/economy/UIFinancesButton.h"
#include "ui/economy/UIPackRevealScreenFootballerCard.h"
#include "ui/economy/UIPurchaseFootballerPackDialogBox.h"
#include "ui/economy/UIPurchasePackSquadFullWidget.h"
#include "ui/framework/Screens.h"

using Shown = UIManager::Screen;

class PackRevealScreenTest : public AppFixture {
protected:
    // The purchase is handed over as part of the change of screen. ASSERT_TRUE ends just this
    // helper, so the calling test goes on after a failure.
    void Open(const char* inPack) {
        UIManager::instance->ChangeScreen<PackRevealScreen>(
            true, [=](PackRevealScreen& screen) { screen.AddStorePurchase("", inPack); });
        ASSERT_TRUE(RunTo(Shown::PackRevealScreen));
    }
};

TEST_F(PackRevealScreenTest, OpensAPackAfterOneThatWasNotWaitedFor) {
    Start();
    ASSERT_TRUE(RunTo(Shown::HomeScreen));
    bool isConnected = false;
    int32_t opened = 0;
    auto others = backend.onExecuteFunction;
    backend.onExecuteFunction = [&](const ExecuteFunctionRequest& request) {
        if (!request.functionName.starts_with("RequestOpenFootballerPack")) return others(request);
        // Without a connection the request fails and opened stays 0. Once the connection is back,
        // opened has to reach 2, one answer for each pack.
        if (!isConnected) throw PlayFabError{PlayFabErrorCode::ConnectionError};
        PlayFabInterfaces::OpenFootballerPackResult result;
        // Each answer gives the next id, so the id on the card tells which answer is on show: 2 is
        // the later one.
        result.packResult = {{.footballerID = ++opened, .cardCount = 1}};
        return ExecuteFunctionResult{ToJsonText(result, JsonForm::Plain)};
    };
    Open("Basic");
    UIManager::instance->OnBackButton();
    ASSERT_TRUE(RunTo(Shown::HomeScreen));
    Open("Premium");
    isConnected = true;
    ASSERT_TRUE(RunUntil([&] { return opened == 2; }));
    Frame(2);
    auto& card = *UIManager::instance->GetScreen<PackRevealScreen>()->singleRevealPlayerData;
    EXPECT_EQ(card.AfterFootballer()->databaseId, 2);
}

TEST_F(PackRevealScreenTest, AFortunePackCanBeOpenedOnceItIsThere) {
    Start();
    // Grows the database to 31 entries, each copy one id above the one before, to go with the
    // reserves of ids 11 to 30 below.
    auto& footballers = app->databases->footballerDatabase->data;
    while (footballers.size() < 31) {
        footballers.push_back(footballers.back());
        footballers.back().id++;
    }
    ASSERT_TRUE(RunTo(Shown::HomeScreen));
    auto packs = std::make_shared<FootballerPackUserData>();
    packs->packs = {{.key = "Fortune", .amount = 1}, {.key = "Basic", .amount = 1}}; // out of bundles
    Game::instance->footballerPackManager->ParseResult(packs);
    EXPECT_EQ(Game::instance->footballerPackManager->GetUnopenedPack(), "Basic") << "nobody can be upgraded";
    int draws = 0;
    auto others = backend.onExecuteFunction;
    backend.onExecuteFunction = [&](const ExecuteFunctionRequest& request) {
        if (!request.functionName.starts_with("GenerateFortunePackPlayers")) return others(request);
        draws++;
        FootballerPackUserData drawn = *packs;
        // Those drawn are taken from the user's own squad, up to fortuneCount, so the footballer
        // released later can be among them.
        for (const auto& footballer : BaseGameManager::GetTeam().squadManager.GetFootballers())
            if (drawn.fortunePackFootballerIDs.size() < FootballerPackUserData::fortuneCount)
                drawn.fortunePackFootballerIDs.push_back(footballer->databaseId);
        drawn.fortunePackRerollUTC = TimeManager::UTCNow().ticks;
        return ExecuteFunctionResult{ToJsonText(drawn, JsonForm::Plain)};
    };
    auto* dialog = UIManager::instance->dialogBoxManager->GetDialog<UIPurchaseFootballerPackDialogBox>();
    dialog->Show("Fortune");
    EXPECT_TRUE(RunUntil([&] { return dialog->financesButton->button->IsInteractable(); }));

    // With a full squad, somebody has to be released first, who may be one of those on offer.
    auto squad = std::make_shared<SquadUserData>(*BaseGameManager::GetTeam().data->squadUserData);
    // Twenty reserves, ids 11 to 30, fill the squad. Each is a new object copied from the first
    // starter, so giving it an id leaves the starter's own unchanged.
    for (int32_t id = 11; id < 31; id++) {
        squad->reserveFootballers.push_back(std::make_shared<FootballerUserData>(*squad->startingEleven[0]));
        squad->reserveFootballers.back()->id = id;
    }
    BaseGameManager::GetTeam().ParseResult(nullptr, squad);
    dialog->Show("Fortune");
    Frame(60);
    // Draws made while the dialog opened do not count; the one waited for below has to follow the
    // release.
    draws = 0;
    dialog->fullSquadWidget->releaseButton->Click();
    EXPECT_TRUE(RunUntil([&] { return draws > 0; })) << "he is still on offer";
}

/*
 * Moves the user through the tutorial by writing a checkpoint into the user's record or setting a
 * step, then asks TutorialManager which steps are past. The first test counts saves and callbacks
 * instead. The manager works on the same record, so a test changes that first and then calls the
 * manager.
 */
#include "career/TutorialManager.h"
#include "backend/SaveData.h"
#include "backend/TutorialUserData.h"
#include "club/PlayerVAV.h"
#include "club/Team.h"
#include "tests/app/AppFixture.h"
#include "ui/framework/Screens.h"

class TutorialManagerTest : public AppFixture {
protected:
    TutorialManagerTest() {
        Start();
        EXPECT_TRUE(RunTo(UIManager::Screen::HomeScreen));
        tutorial = Game::instance->tutorialManager.get();
        // Reaching the home screen brings a save of its own. Waiting for it, and for 30 frames
        // more, keeps it out of what a test counts.
        RunUntil([this] { return Saves() > 0; });
        Frame(30);
    }
    TutorialUserData& Record() { return *Game::instance->player->GetTeam()->data->tutorialUserData; }
    long Saves() const { return std::ranges::count(calls, "UpdateTutorialUserData"); }

    TutorialManager* tutorial = nullptr;
};

// Every caller that waits for a save has to be called, or a step would stay on the screen.
TEST_F(TutorialManagerTest, EveryoneWhoWaitsForASaveIsCalled) {
    long before = Saves();
    int called = 0;
    auto save = [&](int32_t checkpoint) {
        // The checkpoint differs from call to call, since a save without a change isn't sent.
        Record().checkpointID = checkpoint;
        tutorial->UpdateTutorialUserData([&] { called++; });
    };
    save(1);
    EXPECT_EQ(called, 1); // called at once, without waiting for the answer
    // The first save is still under way, so 2, 3 and 4 wait. One further save serves all three,
    // which makes 4 callbacks but 2 saves.
    save(2);
    save(3);
    save(4);
    EXPECT_EQ(called, 1);
    ASSERT_TRUE(RunUntil([&] { return called == 4 && Saves() - before == 2; })); // one for all who waited
    tutorial->UpdateTutorialUserData([&] { called++; });                         // nothing has changed
    EXPECT_EQ(called, 5);
    // A third save would turn up in these frames.
    Frame(60);
    EXPECT_EQ(Saves() - before, 2);
}

TEST_F(TutorialManagerTest, GoesOnBehindTheCheckpointAndOverWhatIsSwitchedOff) {
    tutorial->ResetTutorialDataLocal();
    EXPECT_TRUE(tutorial->IsTutorialActive());
    EXPECT_FALSE(tutorial->IsPastTutorialStep(TutorialManager::cupTutorialStep, 0));
    EXPECT_TRUE(tutorial->IsPastTutorialStep(12345, 0)); // an unknown step

    Record().checkpointID = TutorialManager::newGameTutorialStep;
    // Takes the position from the checkpoint, so the record has to be set before.
    tutorial->UpdateTutorialSeen();
    EXPECT_EQ(tutorial->GetNextTutorialData()->gameData.name, "Home_FirstMatch");

    // Being on a step isn't being past it: the cup step becomes the current one here, and
    // SetTutorialSeen() then goes beyond it.
    tutorial->SetNextTutorial(TutorialManager::cupTutorialStep);
    EXPECT_FALSE(tutorial->IsPastTutorialStep(TutorialManager::cupTutorialStep, 0));
    EXPECT_TRUE(tutorial->IsOnOrPastTutorialStep(TutorialManager::cupTutorialStep, 0));
    tutorial->SetTutorialSeen(TutorialManager::cupTutorialStep);
    EXPECT_TRUE(tutorial->IsPastTutorialStep(TutorialManager::cupTutorialStep, 0));

    Record().checkpointID = TutorialManager::freeToExploreTutorialStep;
    // With the checkpoint at this step, the check finishes the main tutorial without a call of
    // SetTutorialSeen().
    tutorial->PerformTutorialSafetyNetCheck();
    EXPECT_TRUE(tutorial->IsMainTutorialFinished());
    EXPECT_FALSE(tutorial->IsTutorialActive());
}

TEST_F(TutorialManagerTest, WhoeverIsLedOnceMoreKeepsWhatWasOpenToHim) {
    tutorial->ResetTutorialDataLocal();
    // This reset comes before the cup step was reached, so it isn't past. The second reset comes
    // after freeToExploreTutorialStep was set, and the cup step then counts as past although the
    // tutorial begins again.
    tutorial->ResetTutorial();
    EXPECT_FALSE(tutorial->IsPastTutorialStep(TutorialManager::cupTutorialStep, 0)); // there is no cup yet
    tutorial->SetNextTutorial(TutorialManager::freeToExploreTutorialStep);
    tutorial->ResetTutorial();
    EXPECT_TRUE(tutorial->IsPastTutorialStep(TutorialManager::cupTutorialStep, 0));
}

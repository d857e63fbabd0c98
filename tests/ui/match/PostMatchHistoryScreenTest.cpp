/*
 * Starts the user interface up to its first screen, changes to the post-match screen and checks
 * its chat. The chat is hidden without a match and shown after a finished tournament match. A
 * message then has to appear in the entry of the team that wrote it, unless the opponent is muted.
 */
#include "ui/match/PostMatchHistoryScreen.h"
#include "competitions/MediaDatabases.h"
#include "data/Localisation.h"
#include "platform/ui/Interface.h"
#include "tests/match/session/SessionFixture.h"
#include "ui/framework/UIServices.h"
#include "ui/match/UIChatMessageEntry.h"
#include "ui/match/UIMatchMenuWidget.h"

namespace {

class PostMatchHistoryScreenTest : public SessionTest {
protected:
    PostMatchHistoryScreenTest() {
        uiServices = {};
        Localisation::LoadData();
        world.LoadNow("Main");
        UIManager::instance->LoadBootUpScreens();
        // Screens arrive over several frames, so the world runs until one is there and the manager
        // has come to rest.
        while (!UIManager::instance->CurrentScreen() || !UIManager::instance->IsIdle())
            Frames(1, 0.05);
    }
    ~PostMatchHistoryScreenTest() override {
        // The services and the mute flag are static or global state and would otherwise leak into
        // the next test.
        uiServices = {};
        UIMatchMenuWidget::opponentMuted = false;
    }
    PostMatchHistoryScreen& Enter() {
        UIManager::instance->ChangeScreen<PostMatchHistoryScreen>(false);
        // A change of screen isn't finished when ChangeScreen returns. Without these frames the
        // pointer below could still be null.
        while (!UIManager::instance->GetScreen<PostMatchHistoryScreen>() || !UIManager::instance->IsIdle())
            Frames(1, 0.05);
        return *UIManager::instance->GetScreen<PostMatchHistoryScreen>();
    }

    Interface ui{world};
};

TEST_F(PostMatchHistoryScreenTest, ManagersTalkWhileTheOtherOneIsThere) {
    int32_t message = Databases().chatMessagesDatabase->data.front().ID;
    PostMatchHistoryScreen& screen = Enter();
    EXPECT_FALSE(screen.chatContainer->IsActive()) << "nobody is there";

    ShowMatch();
    Match().settings.matchType = MatchType::TournamentEventMatch;
    Match().SetState(MatchManager::MatchState::MatchFinished);
    // The screen was entered before there was a match, so it has to be entered again to show the
    // chat.
    screen.OnEnter();
    EXPECT_TRUE(screen.chatContainer->IsActive());
    struct Case {
        const char* name;
        bool isMuted;
        int32_t team;
        bool isHomeShown, isAwayShown;
    } cases[] = {{"the user", false, 0, true, false},
                 {"his opponent", false, 1, false, true},
                 {"his opponent, muted", true, 1, false, false},
                 {"the user, with his opponent muted", true, 0, true, false},
                 {"nobody of the two", false, 2, false, false}};
    for (const Case& test : cases) {
        UIMatchMenuWidget::opponentMuted = test.isMuted;
        // Entering anew hides the message of the case before, which would otherwise still be
        // visible.
        screen.OnExit();
        screen.OnEnter();
        Match().OnChatMessageEvent({.teamID = test.team, .messageID = message});
        EXPECT_EQ(screen.chatEntry[0]->GetObject().IsActive(), test.isHomeShown) << test.name;
        EXPECT_EQ(screen.chatEntry[1]->GetObject().IsActive(), test.isAwayShown) << test.name;
    }
}

}

#pragma once
// The match screen over a match that stands still at its first frame: the test adds events and moves the
// clock. The user's club is at home.

#include "data/Localisation.h"
#include "platform/ui/Interface.h"
#include "platform/ui/Label.h"
#include "tests/match/session/SessionFixture.h"
#include "ui/match/MatchScreen.h"

class MatchWidgetsTest : public SessionTest {
protected:
    MatchWidgetsTest() {
        shown.frame->halfTimeStamps.firstHalfStart = 0;
        Match().SetState(MatchState::FirstHalf);
        Match().gameTimer.Play(GameTimer::InputSource::None);
    }

    struct Texts {
        Texts() { Localisation::OnStart(); }
    } texts; // needed by the scene
    Interface ui{world};
    ShownMatch& shown = ShowMatch();
    MatchScreen& screen = world.LoadNow("MatchScreen").Root(0).Get<MatchScreen>();
};

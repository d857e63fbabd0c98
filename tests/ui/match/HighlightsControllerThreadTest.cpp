/*
 * Puts a match on the pitch view and measures what is shown: how far the markers move between
 * frames, how long the foul sign is up, and where the footballers' discs lie. A test starts or
 * shows its match before ShowPitch, which hands that match's highlight manager and current frame
 * to the view. After that it either lets the world run frame by frame, or sets a time and calls
 * OnNewFrame itself.
 */
#include "ui/match/HighlightsController.h"

#include "platform/draw/Mesh.h"
#include "platform/scene/Transform.h"
#include "platform/ui/Interface.h"
#include "platform/ui/Rectangle.h"
#include "stadium/world/MatchPitchScene.h"
#include "tests/match/session/SessionFixture.h"
#include "ui/match/PitchFoul.h"
#include "ui/match/PitchPlayer.h"
#include "ui/match/PitchPlayer3DController.h"

#include <glm/geometric.hpp>

namespace {

using enum MatchManager::MatchState;
using Speed = GameTimer::Speed;

class HighlightsControllerThreadTest : public SessionTest {
protected:
    void ShowPitch() {
        scene = &world.LoadNow("Match_Scene").Root(0).Get<MatchPitchScene>();
        view = scene->highlightsController.Find();
        scene->OnEnter();
        scene->SetupMatchStadium(*player, *opponent);
        view->SetupManager(Match().matchHighlightManager, false);
        view->OnEnter(false);
        view->OnNewFrame(Match().GetCurrentFrame(), true);
    }
    std::vector<PitchPlayer*> Markers() const {
        std::vector<PitchPlayer*> markers;
        for (auto* team : {&view->teamAPlayers, &view->teamBPlayers})
            for (auto& marker : *team)
                markers.push_back(marker.Find());
        return markers;
    }

    Interface ui{world};
    MatchPitchScene* scene = nullptr;
    HighlightsController* view = nullptr;
};

// At 60 frames a second no marker moves further than a third of its disc between two frames, whatever the
// match does: kick-offs, the break, substitutes, and minutes that pass in a second.
TEST_F(HighlightsControllerThreadTest, MarkersGlideAtAnySpeed) {
    // Marker positions are normalised, so a step is multiplied by the width before it is compared
    // with half a disc, which is 30. A step of 0.02 becomes 20.2 and passes, one of 0.03 becomes
    // 30.3 and fails.
    constexpr float pitchWidth = 1010, disc = 60; // on the screen
    for (Speed speed : {Speed::Normal, Speed::Double, Speed::Skip}) {
        SCOPED_TRACE(NameOf(speed));
        StartMatch();
        ShowPitch();
        Match().gameTimer.speed = speed;
        float largest = 0;
        std::map<PitchPlayer*, std::pair<bool, glm::vec2>> before;
        while (Match().GetMatchState() != MatchFinished) {
            Frame(1 / 60.0);
            // The second half waits for this call. Without it the loop would not get to
            // MatchFinished.
            if (Match().GetMatchState() == HalfTime) Match().ReadyToStartSecondHalf();
            for (PitchPlayer* marker : Markers()) {
                // A marker met for the first time gets an entry that says it was not visible. So
                // only a marker seen in two frames running is measured, and one that has just
                // appeared, perhaps somewhere else, counts as no step.
                auto& [wasVisible, place] = before[marker];
                if (wasVisible && marker->IsVisible())
                    largest = std::max(largest, glm::distance(place, marker->GetNormalizedPosition()));
                wasVisible = marker->IsVisible();
                place = marker->GetNormalizedPosition();
            }
        }
        RecordProperty("largestStep" + std::string(NameOf(speed)), std::to_string(largest * pitchWidth));
        // Markers that never moved would meet the upper limit too.
        EXPECT_GT(largest, 0);
        EXPECT_LT(largest * pitchWidth, disc / 2);
        EndMatch();
    }
}

TEST_F(HighlightsControllerThreadTest, ASignIsSeenOnceForEachFoul) {
    constexpr float frame = 1 / 60.0f;
    StartMatch();
    ShowPitch();
    float seconds = 0;
    while (Match().GetMatchState() != MatchFinished) {
        Frame(frame);
        if (Match().GetMatchState() == HalfTime) Match().ReadyToStartSecondHalf();
        if (view->foulIndicator->container->IsActive()) seconds += frame;
    }
    const SimulatedMatch& match = Match().GetSimulationManager().GetMatch();
    int fouls = 0;
    for (int team : {0, 1})
        fouls +=
            match.GetMatchEventCount(team, 0, Fix::FromFloat(Match().GetCurrentTime()), MatchEvent::Foul);
    // Holds both ways: a match without fouls shows no sign, and one with fouls shows it at least
    // once.
    EXPECT_EQ(seconds > 0, fouls > 0);
    // Time is counted in whole frames, so each foul is allowed two frames beyond its animation. If
    // the animation took 1 second, 3 fouls would allow 3.1 seconds.
    EXPECT_LE(seconds,
              static_cast<float>(fouls) * (view->foulIndicator->animationLengthInSeconds + 2 * frame));
}

// The user can jump to any time of a replay.
TEST_F(HighlightsControllerThreadTest, ASignIsSeenAgainByWhoGoesBackToIt) {
    ShownMatch& match = ShowMatch();
    ShowPitch();
    match.Add(MatchEvent::Foul, {0, 3}, 10);
    // The sign is switched off first, so if it is active afterwards, this very call of OnNewFrame
    // has switched it on.
    auto isSeenAt = [&](Fix inTime) {
        view->foulIndicator->container->SetActive(false);
        match.frame->timeStamp = inTime;
        view->OnNewFrame(Match().GetCurrentFrame(), true);
        return view->foulIndicator->container->IsActive();
    };
    // Passing from 9.9 to 10.1 shows the foul of minute 10. The short way back to 9.2 does not
    // make it new again, so the next 10.1 shows nothing. The second round begins with the long way
    // back from 60 to 9.9, after which the sign has to come up once more.
    for (int time = 0; time < 2; time++) {
        EXPECT_FALSE(isSeenAt(9.9));
        EXPECT_TRUE(isSeenAt(10.1));
        EXPECT_FALSE(isSeenAt(9.2)) << "the goal after it is shown again";
        EXPECT_FALSE(isSeenAt(10.1));
        EXPECT_FALSE(isSeenAt(8));
        EXPECT_FALSE(isSeenAt(60)) << "long ago";
    }
}

TEST_F(HighlightsControllerThreadTest, IconsLieWhereTheFootballersAre) {
    StartMatch();
    ShowPitch();
    PlayUntil(10);
    const Mesh& icons = *view->player3DController->GetMesh();
    // Distance to the nearest disc. The order of the discs doesn't tell which footballer is which.
    auto toNearest = [&](glm::vec2 inPlace) {
        glm::mat4 toWorld = Transform::WorldMatrix(view->player3DController->GetObject());
        float nearest = 1000;
        for (size_t i = 0; i < 22; i++) {
            // Each footballer has three quads of four vertices, the disc being the third. For i =
            // 1 that is quad 5, with its corners at vertices 20 to 23; 20 and 22 lie opposite each
            // other, so their mean is the middle.
            size_t disc = i * 3 + 2; // above his shadow and his arrow
            glm::vec3 middle =
                (icons.vertices[disc * 4].position + icons.vertices[disc * 4 + 2].position) / 2.0f;
            glm::vec3 found = toWorld * glm::vec4(middle, 1);
            nearest = std::min(nearest, glm::distance(inPlace, glm::vec2(found.x, found.z)));
        }
        return nearest;
    };
    FramePtr frame = Match().GetCurrentFrame();
    view->OnNewFrame(frame, true);
    Frames(60, 1 / 60.0); // until all have come to rest there, while the match stands
    for (int team : {0, 1})
        for (size_t slot = 0; slot < 11; slot++) {
            // Metres from the centre spot; the away side of the pitch is the south.
            FixVec2 place = frame->footballers[team][slot].position;
            // Positions on the pitch run from 0 to 1, with y turned round against the world's z.
            // The place (0.75, 0.25) is expected at 26.25 and 17 metres, and (0.5, 0.5) at the
            // origin.
            glm::vec2 expected((place.x.ToFloat() - 0.5f) * 105, (0.5f - place.y.ToFloat()) * 68);
            EXPECT_LT(toNearest(expected), 0.1f) << team << " " << slot;
        }
}

}

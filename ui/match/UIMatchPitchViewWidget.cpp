/*
 * Controls what is drawn over the pitch for the view that the user has chosen. A toggle stores its
 * index as a preference and calls SetView, and OnEnter reads it back. In each update FollowScene
 * first binds or drops the pitch scene, then the pings, the crowd and the parts of the current
 * view are updated. While mScene is null, SetView just remembers the view, and FollowScene applies
 * it as soon as there is a scene. Shots come back from the scene through mOnPing and end in
 * CountShot.
 */
#include "ui/match/UIMatchPitchViewWidget.h"

#include "club/Team.h"
#include "data/DebugUtility.h"
#include "match/session/MatchManager.h"
#include "match/session/MatchStatistics.h"
#include "platform/base/Preferences.h"
#include "platform/draw/Camera.h"
#include "platform/scene/Transform.h"
#include "platform/ui/Animator.h"
#include "platform/ui/Rectangle.h"
#include "stadium/world/DiagramCrowdController.h"
#include "stadium/world/GraphicsQualityManager.h"
#include "stadium/world/MatchPitchScene.h"
#include "ui/framework/UISetters.h"
#include "ui/match/CurrentMatch.h"
#include "ui/match/MatchActionManager.h"
#include "ui/match/MatchEventPing.h"
#include "ui/match/MatchScreen.h"
#include "ui/match/PitchActions.h"
#include "ui/match/UIRunOfPlay.h"

COMPONENT_TYPE(UIMatchPitchViewWidget)

void UIMatchPitchViewWidget::OnStart() {
    UIBase::OnStart();
    for (size_t i = 0; i < viewControls.size(); i++)
        viewControls[i]->onChange.ListenAlways([this, i](bool isOn) {
            // Without this test the toggle that goes off would store the view being left.
            if (!isOn) return;
            Preferences::SetInt(viewKey, static_cast<int32_t>(i));
            SetView(static_cast<View>(i));
        });
}

void UIMatchPitchViewWidget::OnEnter() {
    UIBase::OnEnter();
    // The number becomes an index into the modes in SetView, so a stored value out of range is
    // pulled in: -1 gives Footballers, 7 gives Possession.
    auto view = static_cast<View>(std::clamp(Preferences::GetInt(viewKey), 0, Number(View::Possession)));
    for (size_t i = 0; i < viewControls.size(); i++)
        viewControls[i]->SetValueSilently(static_cast<View>(i) == view);
    mView = view;
    actionsContainer->SetActive(false);
}

// The user can change between the pitch from above and the stadium at any time.
void UIMatchPitchViewWidget::FollowScene() {
    MatchPitchScene* scene = ArtSceneManager::instance && !GraphicsQualityManager::use3DPlayers
                                 ? ArtSceneManager::instance->GetScene<MatchPitchScene>()
                                 : nullptr;
    GameUtility::SetActive(pitchViewContainer, scene != nullptr);
    // This runs in each frame; the setup below is for a change of scene, in either direction.
    if (mScene.Find() == scene) return;
    mScene = scene;
    // Ends the old subscription before a new one can start, so pings of the scene left behind are
    // not counted.
    mOnPing.End();
    if (!scene) return actionsContainer->SetActive(false);
    scene->eventPings->OnEnter();
    scene->crowd->Setup(CurrentMatch::Get().GetTeamByID(0).GetTeamColor(false));
    mOnPing = scene->eventPings->onPing.Listen([this](MatchEventPing& inPing) {
        for (int team : {0, 1})
            if (inPing.GetTeam() == &CurrentMatch::Get().GetTeamByID(team) && inPing.IsShot())
                CountShot(team, inPing);
    });
    // Applies a view that was picked while there was no scene. It needs mScene to be set, or
    // SetView returns early.
    SetView(mView);
}

void UIMatchPitchViewWidget::OnExit() {
    UIBase::OnExit();
    mOnPing.End();
    if (mScene) mScene->crowd->SetEnabled(false); // a replay of another match is seen on the same pitch
    // With the reference gone, the next FollowScene sets everything up again, even if it finds the
    // same scene.
    mScene = nullptr;
}

void UIMatchPitchViewWidget::SetView(View inView) {
    using PingMode = MatchEventPingManager::Mode;
    // Indexed by View, so the order must follow the enum.
    constexpr PingMode modes[] = {PingMode::None, PingMode::PingsIntoUIEvents, PingMode::KeepShots,
                                  PingMode::None};
    mView = inView;
    if (!mScene || !CurrentMatch::IsActive()) return;
    mScene->eventPings->SetMode(modes[Number(inView)]);
    mScene->eventPings->SetPingsVisibility(false);
    mScene->possessionMap->GetObject().SetActive(inView == View::Possession);
    if (inView == View::Possession) mScene->possessionMap->OnEnter();
    actionsContainer->SetActive(inView == View::Actions);
    if (inView != View::Actions) return;
    for (int team : {0, 1})
        actionManagers.at(static_cast<size_t>(team))->Setup(team);
    ShowShotCounts();
}

// Includes shots that the clock runs past between highlights, for which no spark flies.
void UIMatchPitchViewWidget::ShowShotCounts() {
    // The number covers shots on target too, though the counter is set up under the plain shot.
    constexpr MatchEvent counted = MatchEvent::Shot;
    MatchManager& match = CurrentMatch::Get();
    for (int team : {0, 1})
        shotCounters.at(static_cast<size_t>(team))
            ->Setup(counted, match.GetTeamByID(team).GetTeamColor(false),
                    match.GetStatistics().GetCount(team, {counted, MatchEvent::ShotOnTarget}));
}

void UIMatchPitchViewWidget::OnUpdate() {
    UIBase::OnUpdate();
    FollowScene();
    if (!mScene) return;
    mScene->eventPings->OnUpdate();
    UpdateCrowd();
    if (mView == View::Possession) mScene->possessionMap->OnUpdate();
    if (mView != View::Actions) return;
    for (auto& manager : actionManagers)
        manager->OnUpdate();
    // The numbers are read from the statistics in each update, so a ping that gets lost can't make
    // them wrong.
    ShowShotCounts();
}

void UIMatchPitchViewWidget::UpdateCrowd() {
    bool isShown = DebugUtility::enableCrowdBars && !CurrentMatch::Get().matchHighlightManager.IsActive();
    mScene->crowd->SetEnabled(isShown);
    // Outside a MatchScreen the crowd keeps its last value.
    if (const auto* screen = GetObject().FindAbove<MatchScreen>())
        mScene->crowd->SetValue(screen->swingOMeter->GetGoalThreatValue());
}

// Just sends a particle from the ping to the counter. It doesn't touch the number, which
// ShowShotCounts sets.
void UIMatchPitchViewWidget::CountShot(int inTeam, const MatchEventPing& inPing) {
    if (mView != View::Actions) return;
    Ref<UIPitchActionStatEntry> counter = shotCounters.at(static_cast<size_t>(inTeam));
    // The fourth column of a world matrix holds the position, here projected from the pitch to the
    // screen.
    glm::vec3 start = mScene->activeCamera->ToScreen(Transform::WorldMatrix(inPing.GetObject())[3]);
    particleWidget->SetupParticle(&CurrentMatch::Get().GetTeamByID(inTeam), glm::vec2(start),
                                  Rectangle::Of(counter->GetObject()).Position(), [counter] {
                                      // The counter may be gone by the time this runs, hence the
                                      // Ref and the test.
                                      if (counter) counter->animator->Play("NumberUpAnim");
                                  });
}

#pragma once
// What the pitch shows beside the footballers, as the user has chosen it in the match menu: what happens,
// where the shots went, or whose the pitch is.

#include "platform/base/Event.h"
#include "ui/framework/UIBase.h"

#include <array>
#include <vector>

class MatchEventPing;
class MatchPitchScene;
class PitchActionManager;
class Toggle;
class UIPitchActionParticleWidget;
class UIPitchActionStatEntry;

class UIMatchPitchViewWidget : public UIBase {
public:
    CLASS_ENUM(View, Footballers, Actions, Shots, Possession)

    COMPONENT(UIMatchPitchViewWidget, UIBase, viewControls, pitchViewContainer, actionsContainer,
              actionManagers, shotCounters, particleWidget)

    static constexpr const char* viewKey = "MatchPitchView"; // of the preference

    std::vector<Ref<Toggle>> viewControls; // by View
    Ref<Object> pitchViewContainer;        // holds them; the stadium shows the match as it is
    Required<Object> actionsContainer;
    // Home and away
    std::vector<Ref<PitchActionManager>> actionManagers;
    std::vector<Ref<UIPitchActionStatEntry>> shotCounters;
    Required<UIPitchActionParticleWidget> particleWidget;

    void OnStart() override;
    void OnEnter() override;
    void OnExit() override;
    void OnUpdate() override;

private:
    void SetView(View inView);
    void ShowShotCounts();
    void CountShot(int inTeam, const MatchEventPing& inPing);
    void FollowScene();
    void UpdateCrowd();

    View mView = View::Footballers;
    Ref<MatchPitchScene> mScene; // none while another one is seen
    Subscription mOnPing;
};

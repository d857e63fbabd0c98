#pragma once
// What the pitch shows besides the footballers, as chosen in the match menu: events, where the shots went, or
// which club controls the pitch.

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

    static constexpr const char* viewKey = "MatchPitchView"; // name of the preference

    std::vector<Ref<Toggle>> viewControls; // by View
    Ref<Object> pitchViewContainer;        // holds the controls; hidden in the stadium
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
    Ref<MatchPitchScene> mScene; // null while another scene is seen
    Subscription mOnPing;
};

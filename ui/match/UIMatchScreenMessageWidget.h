#pragma once

#include "match/engine/MatchEvent.h"
#include "platform/base/Colour.h"
#include "platform/base/Event.h"
#include "ui/framework/UIBase.h"

#include <vector>

class Image;
class Label;
class Team;
class UIPlayerData;
struct SimulationData;

// What else stops the eye in a match, such as a red card: shown for some seconds below the pitch.
class UIMatchScreenMessageWidget : public UIBase {
public:
    CLASS_ENUM(MatchMessage, Goal, Substitution, TacticalChange, HalfTimeAction, KickOff, HalfTime, FullTime,
               StoppageTime, HitWoodwork, RedCard, Penalty, OutOfPhysical, None)

    COMPONENT(UIMatchScreenMessageWidget, UIBase, contents, messageContainers, teamName, colouredBackings,
              neutralColor, duration, stoppageTimeLabel, redCardDescriptionLabel, redCardPlayerData)

    Required<Object> contents;
    std::vector<Ref<Object>> messageContainers; // by MatchMessage; an empty one is shown elsewhere
    std::vector<Ref<Label>> teamName;
    std::vector<Ref<Image>> colouredBackings; // in the club's colour
    Colour neutralColor{1, 1, 1};
    float duration = 4; // seconds
    Ref<Label> stoppageTimeLabel, redCardDescriptionLabel;
    Ref<UIPlayerData> redCardPlayerData;

    void OnEnter() override;
    void OnExit() override;
    void OnUpdate() override;
    void OnMatchPauseEvent(const SimulationData& inEvent);
    static MatchMessage GetMessageType(MatchEvent inEvent);

private:
    void SetupTeamData(const Team* inTeam);
    void ShowRedCard(const SimulationData& inEvent);

    float mTimer = 0; // seconds since the last message
    Subscription mOnPause;
};

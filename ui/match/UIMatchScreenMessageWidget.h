#pragma once

#include "match/base/Fix.h"
#include "match/base/MatchEvent.h"
#include "platform/base/Colour.h"
#include "platform/base/Event.h"
#include "ui/framework/UIBase.h"

#include <memory>
#include <set>
#include <vector>

class Footballer;
class Image;
class Label;
class Team;
class UIPlayerData;
struct SimulationData;

// Further notable moments of a match, such as a shot against the post: shown for some seconds below the
// pitch.
class UIMatchScreenMessageWidget : public UIBase {
public:
    CLASS_ENUM(MatchMessage, Goal, Substitution, TacticalChange, HalfTimeAction, KickOff, HalfTime, FullTime,
               StoppageTime, HitWoodwork, RedCard, Penalty, OutOfPhysical, None)

    COMPONENT(UIMatchScreenMessageWidget, UIBase, contents, messageContainers, teamName, colouredBackings,
              neutralColor, duration, stoppageTimeLabel, topFormContainer, topFormDescription,
              topFormPlayerData)

    Required<Object> contents;
    std::vector<Ref<Object>> messageContainers; // by MatchMessage; empty for those that are shown elsewhere
    std::vector<Ref<Label>> teamName;
    std::vector<Ref<Image>> colouredBackings; // in the club's colour
    Colour neutralColor{1, 1, 1};
    float duration = 4; // seconds
    Ref<Label> stoppageTimeLabel;
    Ref<Object> topFormContainer;
    Ref<Label> topFormDescription;
    Ref<UIPlayerData> topFormPlayerData;

    void OnEnter() override;
    void OnExit() override;
    void OnUpdate() override;
    void OnMatchPauseEvent(const SimulationData& inEvent);
    void OnTopFormReached(const std::shared_ptr<Footballer>& inFootballer);
    static MatchMessage GetMessageType(MatchEvent inEvent);

private:
    void SetupTeamData(const Team* inTeam);
    void Show();
    void LookForMoreMessages();
    void LookForTopForm();

    float mTimer = 0;             // seconds since the last message
    Fix mTime;                    // of the match, up to which messages were looked for
    int mMinute = -1;             // in which the form was looked at last
    std::set<int32_t> mInTopForm; // those of the user's footballers who have had their message
    Subscription mOnPause;
};

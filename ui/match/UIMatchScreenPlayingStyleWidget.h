#pragma once

#include "platform/scene/Component.h"

#include <memory>
#include <vector>

class Label;
class Team;
class TacticsChangeOrder;
class UIMatchScreenMentalityDropdown;
class UIMatchScreenTacticsPanel;
class UIPlaystyleView;
struct Playstyle;

// Changes the playing style in the middle of a match. The style that is shown waits until it is confirmed.
class UIMatchScreenPlayingStyleWidget : public Component {
public:
    COMPONENT(UIMatchScreenPlayingStyleWidget, Component, view, tacticsPanel, mentalities, lockedContainers,
              topLevelPlaystyleLabel)

    Required<UIPlaystyleView> view;
    Required<UIMatchScreenTacticsPanel> tacticsPanel;     // question by question
    Required<UIMatchScreenMentalityDropdown> mentalities; // how both teams play now, and the user's mentality
    std::vector<Ref<Object>> lockedContainers;
    Ref<Label> topLevelPlaystyleLabel;

    void OnEnter(Team& inTeam);
    void OnOpen();
    void OnUpdate();
    void OnApplyChanges();
    bool OnCancelChanges(); // true if there was nothing to drop, and the panel may be left

protected:
    void Created() override;

private:
    void OnSelectPlaystyle(const Playstyle& inPlaystyle);
    int32_t GetPlayStyle() const;
    void Refresh();

    Ref<Team> mTeam;
    int32_t mInitialPlaystyle = 0; // when the panel was opened
    std::shared_ptr<TacticsChangeOrder> mQueuedOrder;
};

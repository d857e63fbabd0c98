#pragma once

#include "match/base/Tactics.h"
#include "ui/match/UIMatchScreenPopoutPanel.h"

#include <array>
#include <functional>

class Label;
class Rectangle;
class Toggle;
class UIFootballersPitchPositionsWidget;

// One question about how to play, with its answers.
class UIMatchScreenTeamTacticsEntry : public Component {
public:
    COMPONENT(UIMatchScreenTeamTacticsEntry, Component, nameLabel, toggles, toggleText)
    Required<Label> nameLabel;
    std::vector<Ref<Toggle>> toggles; // by option, like the next
    std::vector<Ref<Label>> toggleText;

    using OnOption = std::function<void(TeamStrategy, int32_t)>; // the answer that the user has chosen
    void Setup(const Strategy& inStrategy, int32_t inSelectedOption, OnOption inOnOption);

protected:
    void Created() override;

private:
    TeamStrategy mStrategy = TeamStrategy::Count;
    OnOption mOnOption; // null while it is set up
};

// How the team plays, question by question. Each answer is an order at once.
class UIMatchScreenTacticsPanel : public UIMatchScreenPopoutPanel {
public:
    COMPONENT(UIMatchScreenTacticsPanel, UIMatchScreenPopoutPanel, widgets, pitchPositionsWidget,
              footballerRectTransforms)
    std::vector<Ref<UIMatchScreenTeamTacticsEntry>> widgets; // by TeamStrategy
    std::vector<Ref<UIFootballersPitchPositionsWidget>> pitchPositionsWidget;
    std::vector<Ref<Rectangle>> footballerRectTransforms;

    void OnEnter() override;

    using Options = std::array<int32_t, static_cast<size_t>(TeamStrategy::Count)>;
    static Options GetStrategyData(); // of the user's team, with what is ordered but not carried out yet

protected:
    void OnToggleValueChanged(bool inIsOpen) override;

private:
    void SetStrategy(TeamStrategy inStrategy, int32_t inOption);
    void UpdatePitch(bool inIsInstant);
};

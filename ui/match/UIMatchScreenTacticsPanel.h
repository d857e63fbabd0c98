#pragma once

#include "match/simulation/Tactics.h"
#include "ui/match/UIMatchScreenPopoutPanel.h"

#include <array>

class Label;
class Rectangle;
class Toggle;
class UIFootballersPitchPositionsWidget;
class UIMatchScreenTacticsPanel;

// One question of how to play, with its answers.
class UIMatchScreenTeamTacticsEntry : public Component {
public:
    COMPONENT(UIMatchScreenTeamTacticsEntry, Component, nameLabel, toggles, toggleText)
    Required<Label> nameLabel;
    std::vector<Ref<Toggle>> toggles; // by option, as the next
    std::vector<Ref<Label>> toggleText;

    void Setup(const Strategy& inStrategy, int32_t inSelectedOption, UIMatchScreenTacticsPanel& inPanel);

protected:
    void Created() override;

private:
    TeamStrategy mStrategy = TeamStrategy::Count;
    Ref<UIMatchScreenTacticsPanel> mWidget;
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
    void SetStrategy(TeamStrategy inStrategy, int32_t inOption);

protected:
    void OnToggleValueChanged(bool inIsOpen) override;

private:
    using Options = std::array<int32_t, static_cast<size_t>(TeamStrategy::Count)>;
    static Options GetStrategyData(); // as they will stand
    void UpdatePitch(bool inIsInstant);
};

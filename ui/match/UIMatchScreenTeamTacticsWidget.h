#pragma once

#include "match/base/Tactics.h"
#include "platform/base/Event.h"
#include "platform/scene/Component.h"

#include <functional>
#include <memory>
#include <vector>

class BaseStrategyOrder;
class Button;
class Image;
class Label;
class Rectangle;
class Toggle;
class UIFootballersPitchPositionsWidget;
class UIMatchScreenFormationWidget;
class UIMatchScreenTeamTacticsEntry;
struct Mentality;

// A mentality to choose: how much the team risks.
class UIMatchScreenMentalityTacticEntry : public Component {
public:
    COMPONENT(UIMatchScreenMentalityTacticEntry, Component, labels, toggle, icon)
    std::vector<Ref<Label>> labels;
    Required<Toggle> toggle;
    std::vector<Ref<Image>> icon;

    void Setup(const Mentality& inMentality, int32_t inCurrentID, std::function<void(int32_t)> inOnChosen);

protected:
    void Created() override;

private:
    int32_t mID = -1;
    std::function<void(int32_t)> mOnChosen; // null while it is set up
};

// How the team is to play from now on. Changes wait here until they are applied, and the pitch shows their
// effect.
class UIMatchScreenTeamTacticsWidget : public Component {
public:
    COMPONENT(UIMatchScreenTeamTacticsWidget, Component, widgets, mentalityEntries, pitchPositionsWidget,
              footballerRectTransforms, changesLabel, applyChangesButton, cancelChangesButton,
              formationButton, formationLabel, formationWidget)
    std::vector<Ref<UIMatchScreenTeamTacticsEntry>> widgets;              // by TeamStrategy
    std::vector<Ref<UIMatchScreenMentalityTacticEntry>> mentalityEntries; // by id
    std::vector<Ref<UIFootballersPitchPositionsWidget>> pitchPositionsWidget;
    std::vector<Ref<Rectangle>> footballerRectTransforms; // by slot
    Required<Label> changesLabel;                         // how many are on their way, or still wait
    Required<Button> applyChangesButton, cancelChangesButton;
    Ref<Button> formationButton; // another formation is ordered at once
    Ref<Label> formationLabel;
    Required<UIMatchScreenFormationWidget> formationWidget;

    void OnEnter();
    void OnApplyChanges();
    void OnCancelChanges();
    bool HasChanges() const; // that have not been applied

protected:
    void Created() override;
    void LateStep() override;

private:
    using OrderPtr = std::shared_ptr<BaseStrategyOrder>;

    void ChangeStrategy(TeamStrategy inStrategy, int32_t inOption);
    void ChangeMentality(int32_t inID);
    void AddOrder(OrderPtr inOrder);
    void DropOutdated(const BaseStrategyOrder& inNewer);
    void UpdateGraphics();

    std::vector<OrderPtr> mQueuedOrders;
    bool mIsDirty = false;
    bool mOnEnter = false; // footballers are placed without gliding
    int32_t mUnderWay = 0; // changes that were applied but aren't in effect yet
    Subscription mOnOrder;
};

#pragma once
// A manager's order in a match, and how far it is from being carried out.

#include "platform/scene/Component.h"

#include <memory>

class Animator;
class BaseStrategyOrder;
class Image;
class Label;

class UIHighlightMatchOrderEntry : public Component {
public:
    using OrderPtr = std::shared_ptr<BaseStrategyOrder>;

    COMPONENT(UIHighlightMatchOrderEntry, Component, title, titles, description, fillAmount, iconContainers,
              teamBacking)
    Ref<Label> title;
    std::vector<Ref<Label>> titles;
    Ref<Label> description;
    Ref<Image> fillAmount;
    // Substitution, formation, mentality or style, strategy, swap, added event, anything else
    std::vector<Ref<Object>> iconContainers;
    Ref<Image> teamBacking; // in the club's colour

    virtual void Setup(OrderPtr inOrder);
    // False for injuries and cards, which no manager has ordered, and for team talks, which nobody has to
    // wait for.
    static bool IsShown(const BaseStrategyOrder& inOrder);
    const OrderPtr& Order() const { return mOrder; }

protected:
    void Step() override;
    float GetProgress() const;

private:
    OrderPtr mOrder;
};

// In the header of a club: it leaves by itself once the order is done.
class UIMatchScreenTeamOrderEntry : public UIHighlightMatchOrderEntry {
public:
    COMPONENT(UIMatchScreenTeamOrderEntry, UIHighlightMatchOrderEntry, animator, timeAliveInSeconds,
              briefTimeInSeconds)
    Required<Animator> animator;
    float timeAliveInSeconds = 10; // at least, and until the order is done
    float briefTimeInSeconds = 4;  // for an order that only needs to be noticed

    void Setup(OrderPtr inOrder) override { Setup(std::move(inOrder), false); }
    void Setup(OrderPtr inOrder, bool inIsBrief);

protected:
    void Step() override;

private:
    bool mHasFailed = false; // and it says so
    bool mIsBrief = false;
    float mTimer = 0; // seconds since it was set up
};

#pragma once

#include "platform/ui/ScrollView.h"

// Brings one of the stages of a horizontal strip to the middle of its view, as far as the strip goes.
class StoreScreenScroll : public Component {
public:
    COMPONENT(StoreScreenScroll, Component, stages, scrollRect)
    std::vector<Ref<Rectangle>> stages;
    Required<ScrollView> scrollRect;

    void SetTarget(const Rectangle& inTarget);
    void SetStage(size_t inStage);
    bool WillScrollToTarget(const Rectangle& inTarget) const;
    bool IsAnimating() const { return mTimer < animTime; }
    void ResetStoreScroll(); // to the start, at once

protected:
    void Created() override;
    void Step() override;

private:
    float GetTargetXPosition(const Rectangle& inTarget) const; // the offset of the content

    static constexpr float animTime = 0.8f; // seconds
    float mDefaultElasticity = 0;
    float mTimer = animTime;
    float mInitialPosition = 0, mTargetPosition = 0;
};

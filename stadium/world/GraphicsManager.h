#pragma once

#include "platform/scene/Component.h"

// The scenes in which pictures for the interface are drawn. There are none yet.
class GraphicsManager : public Component {
public:
    COMPONENT(GraphicsManager, Component)

    static inline Ref<GraphicsManager> instance;

    void Setup() { mIsReady = true; }
    bool IsReady() const { return mIsReady; }

protected:
    void Created() override { instance = *this; }

private:
    bool mIsReady = false;
};

#pragma once

#include "platform/scene/Component.h"

#include <string>
#include <string_view>
#include <vector>

// At the root of a scene in which something is drawn for the interface.
class GraphicsScene : public Component {
public:
    COMPONENT(GraphicsScene, Component)

    virtual void Setup() {} // when it is loaded, and when the app restarts
};

// Such scenes are loaded at boot and stay.
class GraphicsManager : public Component {
public:
    COMPONENT(GraphicsManager, Component, renderScenes)

    static inline Ref<GraphicsManager> instance;

    std::vector<std::string> renderScenes;

    void Setup() { StartRoutine(Load()); }
    bool IsReady() const { return mIsReady; }

    // The first of that class, and of that name if one is given; null if there is none.
    template <class T> T* GetGraphicsScene(std::string_view inName = {}) const {
        for (auto& scene : graphicsScenes)
            if (T* found = dynamic_cast<T*>(scene.Find()); found && HasName(*found, inName)) return found;
        return nullptr;
    }

protected:
    void Created() override { instance = *this; }

private:
    Routine Load();
    static bool HasName(const Component& inScene, std::string_view inName);

    std::vector<Ref<GraphicsScene>> graphicsScenes;
    bool mIsReady = false;
};

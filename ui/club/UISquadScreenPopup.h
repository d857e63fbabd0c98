#pragma once

#include "platform/scene/Component.h"

// Base of what opens over the squad screen, within its scene: the screen fades out behind it. Elsewhere it
// only opens and closes.
class UISquadScreenPopup : public Component {
public:
    COMPONENT(UISquadScreenPopup, Component)

    virtual void Show();
    virtual void Hide();
    bool IsVisible() const;
};

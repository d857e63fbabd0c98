#pragma once

#include "platform/scene/Component.h"
#include "platform/ui/Theme.h"

#include <vector>

class Line;
class UISquadFootballerWidget;
struct Formation;

// The lines between neighbours in the eleven: drawn through where they link, dotted where they could.
class UICohesionLinks : public Component {
public:
    COMPONENT(UICohesionLinks, Component, lines, linkedColour, openColour)
    std::vector<Ref<Line>> lines; // by the slot at the left end
    Tint linkedColour, openColour;

    void Show(const std::vector<Ref<UISquadFootballerWidget>>& inWidgets, const Formation& inFormation);
};

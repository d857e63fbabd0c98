#pragma once

#include "platform/scene/Component.h"
#include "platform/ui/Rectangle.h"
#include "platform/ui/Theme.h"

#include <vector>

class CountedNumber;
class Line;
class UISquadFootballerWidget;
struct Formation;
struct TriggerInformation;

// The lines between neighbours in the eleven: solid where they link, dotted where they could.
class UICohesionLinks : public Component {
public:
    COMPONENT(UICohesionLinks, Component, lines, linkedColour, openColour)
    std::vector<Ref<Line>> lines; // by the slot at the left end
    Tint linkedColour, openColour;

    void Show(const std::vector<Ref<UISquadFootballerWidget>>& inWidgets, const Formation& inFormation);

    // New links fly from their cards to the number, and raise it.
    using NewLinks = std::vector<std::pair<Ref<Rectangle>, int32_t>>;
    static void FlyTo(const Ref<Rectangle>& inTarget, const NewLinks& inLinks, TriggerInformation inLook,
                      CountedNumber& ioNumber);
};

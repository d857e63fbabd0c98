/*
 * Works out the colour that a graphic is drawn in, resolving inks by the nearest ground above or
 * the theme's default.
 */
#include "platform/ui/Graphic.h"

#include "platform/scene/Object.h"
#include "platform/ui/Parts.h"

COMPONENT_TYPE(Graphic)
COMPONENT_TYPE(GradientEffect)

Colour Graphic::GetColour() const {
    Tint tint = mColour.value_or(OwnColour());
    if (tint.ink == Ink::None) return tint.colour;
    // Starts at the parent: a ground on the same object isn't considered.
    for (const Rectangle* above = GetRectangle().Above(); above; above = above->Above())
        for (const Graphic* graphic : above->FindParts().graphics)
            if (const Ground* ground = graphic->IsEnabled() ? graphic->GroundOnIt() : nullptr)
                return ground->Of(tint);
    return Theme::Get().DefaultGround().Of(tint);
}

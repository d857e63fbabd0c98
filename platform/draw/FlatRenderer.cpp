/*
 * Paints flat elements as a step of the transparent round, through the painter that the screen
 * keeps for the world.
 */
#include "platform/draw/FlatRenderer.h"

#include "platform/draw/Screen.h"
#include "platform/scene/Transform.h"

COMPONENT_TYPE(FlatRenderer)

void FlatRenderer::Draw(View& ioView) {
    if (!ioView.isTransparentRound) return;
    // The matrix is fixed now, but Paint runs only in Execute, so this object must live until
    // then.
    ioView.buffer.Call([this, toClip = ioView.toClip * Transform::WorldMatrix(GetObject())] {
        BatchPainter& painter = Screen::Get().GetWorldPainter();
        painter.Begin(toClip, isOnTop ? BatchPainter::Depth::Ignored : BatchPainter::Depth::Tested);
        Paint(painter);
        painter.Finish();
    });
}

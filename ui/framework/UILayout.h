#pragma once
// Positions elements relative to others, brings list entries into view, and copies and destroys parts of
// scenes.

#include "platform/scene/Object.h"
#include "platform/ui/ScrollView.h"

#include <glm/gtc/quaternion.hpp>
#include <glm/vec3.hpp>

namespace GameUtility {

// Positions

// Moves the destination onto the source. If their sizes differ, it also takes over the source's anchors and
// its size, made a little smaller, or larger by these offsets.
void CopyTransform(const Rectangle* inSource, Rectangle* outDestination);
void CopyTransformWithOffset(const Rectangle* inSource, Rectangle* outDestination, float inWidthOffset,
                             float inHeightOffset);
void SetAnchors(glm::vec2 inAnchor, Rectangle& outRectangle); // and puts the pivot on that point
void SetSizeAndLocalPosition(Rectangle& outRectangle, glm::vec2 inPosition, glm::vec2 inSize);
// Mirrors it along each axis on which it sticks out of the topmost element, such as a pop-up at the edge.
void FlipToFit(Rectangle& ioRectangle);
bool IsInsideRect(const Rectangle& inRectangle, const Rectangle& inElement); // only checks the pivot

// The object tree
std::string GetPath(const Object& inObject); // "HomeScreen/column/play"

// Lists

ENUM(AnchorType, X, Y, Both)
ENUM(AnchorLocation, Top, CenterVertical, ViewPortVertical, Bottom, Left, CenterHorizontal, Right, None)

enum class Direction { Horizontal, Vertical };
void CenterScrollOnEntry(ScrollView& ioView, int32_t inIndex, int32_t inCount, Direction inDirection);
// The offset of the content at which the element lies at this location in the view.
glm::vec2 GetScrollRectTargetPosition(const Rectangle& inTarget, const ScrollView& inView,
                                      AnchorType inAnchorType, AnchorLocation inLocation);
// Moves the content there at once, without springing back in this frame.
void SnapScrollRectTo(const Rectangle& inTarget, ScrollView* ioView, AnchorType inAnchorType,
                      AnchorLocation inLocation, const Rectangle* inScrollRectViewPortRect = nullptr);

// Copying and destroying

Object& CreateInstance(const Object& inTemplate, Object& inParent); // in the middle of the parent, upright
template <class T> T& CreateInstance(const T& inTemplate, Object& inParent) {
    return CreateInstance(inTemplate.GetObject(), inParent).template Get<T>();
}
void DestroyAllChildren(Object& ioObject); // at the end of the frame
void DestroyImmediateAllChildren(Object& ioObject);
}

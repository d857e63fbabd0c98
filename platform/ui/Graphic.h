#pragma once
// Base of what is drawn in a rectangle: images, labels, lines.

#include "platform/ui/ContentUser.h"
#include "platform/ui/Gradient.h"
#include "platform/ui/Rectangle.h"
#include "platform/ui/Theme.h"

class Brush;

class Graphic : public Component, public ContentUser {
public:
    COMPONENT(Graphic, Component, mColour, mReceivesPointer)

    Rectangle& GetRectangle() const { return Rectangle::Of(GetObject()); }

    // The colour as it is drawn.
    Colour GetColour() const;
    // An ink keeps following the ground.
    void SetColour(const Tint& inColour) { mColour = inColour; }

    // Whether touches end here, and go to the nearest handler from here up, or pass through.
    bool ReceivesPointer() const { return mReceivesPointer; }
    void SetReceivesPointer(bool inReceives) { mReceivesPointer = inReceives; }

    // The size that the content needs
    virtual SizeWish Wish(Axis) { return {}; }
    // Layout groups must not stretch it.
    virtual bool HasOwnSize(Axis) const { return false; }
    virtual void Paint(Brush&) {}
    // How far the content on it has sunk, in layout units, such as the text of a pressed button.
    virtual float SinkDepth() const { return 0; }
    // The ground for the object's other graphics and all below it; null if it is the same as around it.
    virtual const Ground* GroundOnIt() const { return nullptr; }
    std::string FindProblem() const override { return ""; }

protected:
    virtual Tint OwnColour() const { return Tint(Ink::Text); } // unless one was set

    std::optional<Tint> mColour;
    bool mReceivesPointer = false;
};

// Tints the graphics on its object from one side to the other.
class GradientEffect : public Component {
public:
    COMPONENT(GradientEffect, Component, gradient, isSideways)
    Gradient gradient;
    bool isSideways = false;
};

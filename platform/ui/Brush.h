#pragma once
// Draws shapes and pictures for graphics, in device pixels. It also holds what graphics inherit from the
// elements around them: opacity, the ground that decides the inks, and how far a pressed button has sunk.

#include "platform/draw/Atlas.h"
#include "platform/draw/Painter.h"
#include "platform/ui/Gradient.h"
#include "platform/ui/Rectangle.h"
#include "platform/ui/Theme.h"

class Brush {
public:
    // An area to draw in, with pixels of its own from its lower left corner; `toTarget` converts them.
    struct Frame {
        Affine toTarget;
        glm::vec2 size;
    };
    // The colours across a frame.
    struct Paint {
        Colour from;
        Colour to;
        bool isSideways = false;
        const Gradient* gradient = nullptr; // multiplied with the others
        Paint(const Colour& inColour) : from(inColour), to(inColour) {}
        Paint(const Colour& inFrom, const Colour& inTo, bool inIsSideways)
            : from(inFrom), to(inTo), isSideways(inIsSideways) {}
    };

    Brush(Painter& outPainter, Atlas& inAtlas) : painter(outPainter), atlas(inAtlas) {}

    // The frame for a part of a rectangle. Upright frames begin and end on whole pixels.
    Frame FrameOf(const Rectangle& inRectangle, const Area& inArea) const;
    float PixelsPerUnit(const Rectangle& inRectangle) const { return inRectangle.WorldScale().y; }
    // The frame without these margins, in pixels.
    static Frame Inner(const Frame& inFrame, const Insets& inDistances);

    // A radius past half the height gives round ends.
    void Shape(const Frame& inFrame, const Paint& inPaint, float inRadius,
               Surface::Corners inCorners = Surface::Corners::All);
    void Ring(const Frame& inFrame, const Paint& inPaint, float inRadius, float inWidth);
    // The edges, in pixels of the picture, keep their size when it is stretched.
    void Picture(const Frame& inFrame, const Paint& inPaint, const Atlas::Place& inPicture,
                 const Insets& inEdges = {}, float inEdgeScale = 1);
    // Draws the sector of a picture that a clock's hand has passed, from the top; the share is 0 to 1.
    void Sweep(const Frame& inFrame, const Paint& inPaint, const Atlas::Place& inPicture, float inShare);

    Painter& painter;
    Atlas& atlas;
    Affine toTarget;
    float opacity = 1;
    const Ground* ground = nullptr;
    glm::vec2 shift{0}; // device pixels
    bool snaps = true;  // to whole pixels
    Area visible;       // the area that isn't clipped, in pixels
    bool isClipped = false;

private:
    struct Cut {
        float place; // pixels of the frame
        float uv;
    };
    using Cuts = std::vector<Cut>;
    // Draws the cells between the cuts in mAcross and mUp.
    void Grid(const Frame& inFrame, const Paint& inPaint, const std::shared_ptr<Texture>& inTexture,
              bool inHasCentre = true);
    Colour32 ColourAt(const Frame& inFrame, const Paint& inPaint, glm::vec2 inPoint) const;
    const Atlas::Place& Disc(int inRadius, int inWidth); // a ring if there is a width

    std::vector<PaintVertex> mVertices;
    std::vector<uint16_t> mIndices;
    Cuts mAcross;
    Cuts mUp;
};

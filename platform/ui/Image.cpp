/*
 * Draws a surface of the theme, a picture, or both into a rectangle. Paint puts the surface down
 * first, in layers from shadow and lip to face and outline, and then the picture on it, with both
 * cut to the share that is filled. Colours, sinking and the ground for other elements depend on
 * the surface that FindSurface looks up and keeps until the style or the theme changes. Lengths
 * are in layout units until painting turns them into pixels.
 */
#include "platform/ui/Image.h"

#include "platform/base/Maths.h"
#include "platform/scene/Object.h"
#include "platform/ui/Brush.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Control.h"

#include <glm/common.hpp>

COMPONENT_TYPE(Image)

namespace {

constexpr float pressedShade = 0.92f;
constexpr float pressedLip = 2;
constexpr float iconSize = 48;
constexpr float barTip = 6; // radius

// A bar that ends in the middle of its track gets a nearly straight end.
void PaintBar(Brush& ioBrush, const Brush::Frame& inFrame, const Brush::Paint& inPaint, float inRadius,
              float inTrack, float inTip) {
    // The first test draws one shape where a split makes no sense: the bar is too short, or it
    // reaches the round end of the track. Otherwise a bar 100 long and 40 high with radius 20, in
    // a track of 200 with tip 6, becomes a left piece of 94 and a right piece of 6.
    float length = inFrame.size.x, end = std::min(inRadius, inFrame.size.y / 2);
    if (end <= inTip || length <= 2 * end || length >= inTrack - end)
        return ioBrush.Shape(inFrame, inPaint, inRadius);
    ioBrush.Shape(Brush::Inner(inFrame, {0, 0, inTip, 0}), inPaint, inRadius, Surface::Corners::Left);
    ioBrush.Shape(Brush::Inner(inFrame, {length - inTip, 0, 0, 0}), inPaint, inTip, Surface::Corners::Right);
}

Colour Shade(Colour inColour, float inFactor) {
    return {inColour.r * inFactor, inColour.g * inFactor, inColour.b * inFactor, inColour.a};
}

// Each size of a picture costs memory and time. While a picture grows, shrinks or turns, its size is rounded
// up in steps, so that one size serves several frames. Very large pictures, such as rays behind a prize, look
// good enough at half the size.
glm::vec2 SizeToMake(glm::vec2 inShown, const Rectangle& inRectangle) {
    constexpr float larger = 1200, stepsToDouble = 4, grain = 8;
    float whole = Canvas::PixelsPerUnit();
    // The scale apart from that of the canvas: 1 for a picture at rest, which is left at its exact
    // size by the test in the loop.
    glm::vec2 size = inShown, scale = inRectangle.WorldScale() / whole;
    for (int axis = 0; axis < 2; axis++) {
        if (scale[axis] <= 0 || std::abs(scale[axis] - 1) < 0.001f) continue;
        // A picture shown 110 wide at scale 1.1 steps up to about 1.19, which makes 118.9 and then
        // 120. At scale 1.15 it is shown 115 wide and gets 120 as well, so the same size serves
        // both.
        float step = std::exp2(std::ceil(std::log2(scale[axis]) * stepsToDouble) / stepsToDouble);
        size[axis] = std::ceil(inShown[axis] * step / scale[axis] / grain) * grain;
    }
    return std::min(size.x, size.y) > larger * whole ? size / 2.0f : size;
}

}

void Image::SetStyle(const std::string& inSurface) {
    if (mStyle == inSurface) return;
    mStyle = inSurface;
    // Matches no theme version, so the next FindSurface looks the new style up.
    mThemeVersion = -1;
}

void Image::SetPicture(const Sprite& inPicture) {
    if (mPicture == inPicture) return;
    // Compared before the picture is replaced; a new layout is asked for only if the size differs.
    bool isResized = mPicture.Size() != inPicture.Size();
    mPicture = inPicture;
    if (isResized) GetRectangle().MarkForLayout();
}

const Surface* Image::FindSurface() const {
    // The pointers lead into the theme, so they are looked up anew when its version changes. The
    // members are mutable because const methods come through here.
    if (mThemeVersion != Theme::Version()) {
        mSurface = mStyle.empty() ? nullptr : Theme::Get().FindSurface(mStyle);
        mGround = mSurface && !mSurface->ground.empty() ? Theme::Get().FindGround(mSurface->ground) : nullptr;
        mThemeVersion = Theme::Version();
    }
    return mSurface;
}

// FindSurface goes first because it also renews mGround, which could otherwise still belong to an
// earlier theme.
const Ground* Image::GroundOnIt() const { return FindSurface() ? mGround : nullptr; }

std::string Image::FindProblem() const { return Theme::Get().ProblemWithSurface(mStyle); }

Tint Image::OwnColour() const {
    if (mPicture) return mPicture.TakesInk() ? Tint(Ink::Text) : Tint(Colour{1, 1, 1, 1});
    const Surface* surface = FindSurface();
    return surface ? surface->fill : Tint(Colour{1, 1, 1, 1});
}

float Image::SinkDepth() const {
    const Surface* surface = FindSurface();
    // A pressed button sinks until 2 units of its lip are left: a lip of 8 that is half pressed
    // sinks by (8 - 2) * 0.5 = 3. Lips of 2 or less don't sink.
    return surface ? std::max(0.0f, surface->lipHeight - pressedLip) * mPressed : 0;
}

SizeWish Image::Wish(Axis inAxis) {
    // A covering picture is cropped to whatever place it gets, so it asks for none.
    if (!mPicture || mCovers) return {};
    glm::vec2 size = mPicture.Size();
    // Pictures in ink and those of 48 by 48 count as icons and take the icon size of the control
    // above them, or 48 without one.
    if (mPicture.TakesInk() || size == glm::vec2(iconSize)) {
        const auto* control = GetObject().Parent() ? GetObject().Parent()->FindAbove<Control>() : nullptr;
        size = glm::vec2(control ? control->GetStyle().icon : iconSize);
    }
    float length = size[static_cast<int>(inAxis)];
    return {length, length};
}

bool Image::HasOwnSize(Axis) const { return mPicture && mKeepsShape && !mCovers; }

void Image::Paint(Brush& ioBrush) {
    const auto* effect = GetObject().Find<GradientEffect>();
    const Gradient* gradient = effect && effect->IsEnabled() ? &effect->gradient : nullptr;
    bool isSideways = effect && effect->isSideways;
    // Without a style and a picture, a default surface is painted, so an image that has just a
    // colour is a plain box.
    if (const Surface* surface = FindSurface())
        PaintSurface(ioBrush, *surface, gradient, isSideways);
    else if (!mPicture)
        PaintSurface(ioBrush, {}, gradient, isSideways);
    if (mPicture) PaintPicture(ioBrush, gradient, isSideways);
}

Area Image::FilledPart(float inRadius) const {
    Area area = GetRectangle().Own();
    float fill = Maths::Clamp01(mFill);
    // A bar of 200 by 20 that is filled to 0.05 would be 10 long; with round ends it gets 20. At 0
    // it stays empty. A sweep matches none of the sides below, so the surface stays whole.
    glm::vec2 size = area.Size(), part = size * fill;
    // A bar with round ends is never shorter than it is high.
    if (fill > 0 && inRadius > 0) part = glm::max(part, glm::min(size, glm::vec2(size.y, size.x)));
    if (mFillFrom == FillFrom::Left) area.max.x = area.min.x + part.x;
    if (mFillFrom == FillFrom::Right) area.min.x = area.max.x - part.x;
    if (mFillFrom == FillFrom::Bottom) area.max.y = area.min.y + part.y;
    if (mFillFrom == FillFrom::Top) area.min.y = area.max.y - part.y;
    return area;
}

void Image::PaintSurface(Brush& ioBrush, const Surface& inSurface, const Gradient* inGradient,
                         bool inIsSideways) {
    const Rectangle& rectangle = GetRectangle();
    const Ground& ground = *ioBrush.ground;
    float pixels = ioBrush.PixelsPerUnit(rectangle);
    float radius = (mRadius >= 0 ? mRadius : inSurface.radius) * pixels;
    auto whole = [&](float units) { return std::floor(units * pixels + 0.5f); };
    Brush::Frame frame = ioBrush.FrameOf(rectangle, FilledPart(radius));

    if (inSurface.shadowDrop > 0) {
        float drop = whole(inSurface.shadowDrop);
        // The same amount taken off at one end and added at the other moves the frame without
        // resizing it.
        ioBrush.Shape(Brush::Inner(frame, {0, drop, 0, -drop}), ground.Of(inSurface.shadow), radius,
                      inSurface.corners);
    }
    if (inSurface.lipHeight > 0) {
        // With a lip of 8 pixels, the face ends 8 above the bottom at rest. Fully pressed, the top
        // sinks by 6 and the face ends 2 above the bottom, so it keeps its height while the bottom
        // edge stays in place. Both lengths are whole pixels for that.
        float sink = whole(SinkDepth());
        frame = Brush::Inner(frame, {0, sink, 0, 0});
        ioBrush.Shape(frame, ground.Of(inSurface.lip), radius, inSurface.corners);
        frame = Brush::Inner(frame, {0, 0, 0, whole(inSurface.lipHeight) - sink});
    }

    // With a picture, the colour that was set belongs to the picture, and the surface keeps its
    // style's fill.
    Tint fill = mColour && !mPicture ? *mColour : mStyle.empty() ? Tint(Colour{1, 1, 1, 1}) : inSurface.fill;
    // A colour set without a second one makes the face plain, since the style's second colour
    // belongs to the style's own fill.
    std::optional<Tint> other = mTo || mColour ? mTo : inSurface.to;
    float shade = Maths::Lerp(1, pressedShade, mPressed);
    Colour from = Shade(ground.Of(fill), shade);
    Colour to = other ? Shade(ground.Of(*other), shade) : from;
    Brush::Paint paint(from, to, inGradient ? inIsSideways : inSurface.isSideways);
    paint.gradient = inGradient;
    // An opaque outline hides the outermost pixel of the face, so that isn't drawn.
    float hidden = inSurface.outlineWidth > 0 && ground.Of(inSurface.outline).a == 1 ? 1 : 0;
    Brush::Frame face = Brush::Inner(frame, {hidden, hidden, hidden, hidden});
    if (mFill < 1 && mFillFrom == FillFrom::Left)
        PaintBar(ioBrush, face, paint, radius, rectangle.Width() * pixels, std::floor(barTip * pixels));
    else if (from.a > 0 || to.a > 0)
        ioBrush.Shape(face, paint, radius - hidden, inSurface.corners);
    if (inSurface.outlineWidth > 0)
        ioBrush.Ring(frame, ground.Of(inSurface.outline), radius, inSurface.outlineWidth * pixels);
}

void Image::PaintPicture(Brush& ioBrush, const Gradient* inGradient, bool inIsSideways) {
    const Rectangle& rectangle = GetRectangle();
    Area area = rectangle.Own();
    bool isStretched = mEdges != Insets{} || !mKeepsShape;
    glm::vec2 shown(1); // share of the picture
    if (!isStretched) {
        glm::vec2 own = mPicture.Size();
        if (own.x <= 0 || own.y <= 0) return;
        glm::vec2 room = area.Size() / own;
        if (mCovers) {
            // A picture of 200 by 100 in a place of 100 by 100 has room (0.5, 1), so half its
            // width is shown.
            shown = room / std::max(room.x, room.y);
        } else {
            glm::vec2 half = own * std::min(room.x, room.y) * 0.5f, centre = area.Centre();
            area = {centre - half, centre + half};
        }
    }
    Brush::Frame frame = ioBrush.FrameOf(rectangle, area);
    // The size of the whole picture, cropped parts included: 200 by 100 in that example. It is
    // what has to be made, so that the visible part is sharp.
    glm::vec2 whole = frame.size / shown;
    glm::vec2 sizeMade = mEdges == Insets{} ? SizeToMake(whole, rectangle) : whole;
    Atlas::Place place = mPicture.Show(ioBrush.atlas, glm::ivec2(glm::ceil(sizeMade)));
    // What is cropped is shared between both sides: a quarter of the width at each side in the
    // example.
    glm::vec2 beside = (place.uvMax - place.uvMin) * (1.0f - shown) / 2.0f;
    place.uvMin += beside;
    place.uvMax -= beside;
    Brush::Paint paint(ioBrush.ground->Of(mColour.value_or(OwnColour())));
    paint.gradient = inGradient;
    paint.isSideways = inIsSideways;

    float fill = Maths::Clamp01(mFill);
    if (mFillFrom == FillFrom::Sweep && fill < 1) return ioBrush.Sweep(frame, paint, place, fill);
    glm::vec2 cut = frame.size * (1 - fill);
    // The texture is cut by the same share as the frame, so a filling picture is uncovered instead
    // of squeezed.
    glm::vec2 uvCut = (place.uvMax - place.uvMin) * (1 - fill);
    if (mFillFrom == FillFrom::Left) {
        frame.size.x -= cut.x;
        place.uvMax.x -= uvCut.x;
    } else if (mFillFrom == FillFrom::Right) {
        frame = Brush::Inner(frame, {cut.x, 0, 0, 0});
        place.uvMin.x += uvCut.x;
    } else if (mFillFrom == FillFrom::Bottom) {
        frame.size.y -= cut.y;
        place.uvMax.y -= uvCut.y;
    } else if (mFillFrom == FillFrom::Top) {
        frame = Brush::Inner(frame, {0, 0, 0, cut.y});
        place.uvMin.y += uvCut.y;
    }
    ioBrush.Picture(frame, paint, place, mEdges, ioBrush.PixelsPerUnit(rectangle));
}

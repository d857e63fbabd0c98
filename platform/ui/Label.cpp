/*
 * Keeps a text with its style and turns them into a text layout that is measured, hit-tested and
 * painted. The setters only store a value and mark the rectangle for layout. Every query goes
 * through Current, which finds the style and hands text and format to the one shared layout, so
 * measuring and painting can't disagree. Layout also places the text in the rectangle's present
 * size, which links and painting need.
 */
#include "platform/ui/Label.h"

#include "platform/scene/World.h"
#include "platform/ui/Brush.h"
#include "platform/ui/Control.h"
#include "platform/ui/SceneTexts.h"

COMPONENT_TYPE(Label)

void Label::SetText(std::string_view inText) {
    // Cleared before the comparison, so that a plain text equal to the shown one still cuts the
    // tie to the id.
    mTextId.clear();
    if (mText == inText) return;
    mText = inText;
    GetRectangle().MarkForLayout();
}

void Label::SetTextId(std::string_view inId) {
    bool isId = SceneTexts::IsId(inId);
    SetText(isId ? SceneTexts::Find(inId).value_or(std::string(inId)) : std::string(inId));
    // Stored last, because SetText clears it. An id without a text is shown itself, but kept, so
    // that it can be found later.
    if (isId) mTextId = inId;
}

void Label::FindTextsAnew() {
    // SetTextId gets a copy of the id, since SetText empties mTextId while the view is still being
    // read.
    for (auto& scene : World::Get().Scenes())
        for (auto& label : scene->Ground().FindAllBelow<Label>(Hidden::Include)) {
            // The font of labels without an id may have changed, too.
            if (!label->mTextId.empty()) label->SetTextId(std::string(label->mTextId));
            label->GetRectangle().MarkForLayout();
        }
}

void Label::SetStyle(std::string inStyle) {
    if (mStyle == inStyle) return;
    mStyle = std::move(inStyle);
    // Makes FindStyle search again although the theme is still the same.
    mThemeVersion = -1;
    GetRectangle().MarkForLayout();
}

void Label::SetSize(float inSize) {
    if (mSize == inSize) return;
    mSize = inSize;
    GetRectangle().MarkForLayout();
}

void Label::SetPlain(bool inHasLines) {
    mIsPlain = true;
    mWraps = inHasLines;
}

// The result is kept until the theme's version changes or SetStyle resets it. An unknown style
// falls back to a static default, so the pointer is never null.
const TextStyle& Label::FindStyle() const {
    if (mThemeVersion != Theme::Version()) {
        const auto* control = mStyle.empty() ? GetObject().FindAbove<Control>() : nullptr;
        const std::string& name = control ? control->GetStyle().text : mStyle;
        static const TextStyle plain;
        mFoundStyle = Theme::Get().FindText(name.empty() ? "text" : name);
        if (!mFoundStyle) mFoundStyle = &plain;
        mThemeVersion = Theme::Version();
    }
    return *mFoundStyle;
}

TextLayout& Label::Current() const {
    const TextStyle& style = FindStyle();
    TextFormat format{.font = style.font,
                      .weight = style.weight,
                      .size = mSize > 0 ? mSize : style.size,
                      .hasEvenDigits = style.hasEvenDigits,
                      .wraps = mWraps.value_or(style.wraps),
                      .hasTags = !mIsPlain,
                      .align = mAlign,
                      .verticalAlign =
                          mIsPlain && *mWraps ? TextVerticalAlign::Top : TextVerticalAlign::Middle,
                      .fit = mIsPlain ? TextFit::Overflow : TextFit::Shrink};
    mLayout.Set(mText, format);
    return mLayout;
}

glm::vec2 Label::PreferredSize() const { return Current().PreferredSize(); }

TextLayout& Label::Layout() const {
    TextLayout& layout = Current();
    layout.Place(GetRectangle().Size());
    return layout;
}

int Label::LinkAt(glm::vec2 inWorldPoint) const {
    const Rectangle& rectangle = GetRectangle();
    // The layout measures from the rectangle's lower left corner, the rectangle from its own
    // origin, hence the subtraction.
    return Layout().LinkAt(rectangle.PointFromWorld(inWorldPoint) - rectangle.Own().min);
}

SizeWish Label::Wish(Axis inAxis) {
    TextLayout& layout = Current();
    if (inAxis == Axis::Horizontal) {
        // A little more than the text, so that rounding cuts nothing off.
        float width = std::ceil(layout.PreferredSize().x);
        // A width of 80.3 becomes 81. A rigid style also makes that the minimum; other texts may
        // be squeezed down to 0.
        return {FindStyle().isRigid ? width : 0, width};
    }
    bool wraps = layout.Format().wraps;
    // Wrapped text is measured at the rectangle's current width, so widths must be settled before
    // heights are asked for.
    float height = std::ceil(layout.PreferredSize(wraps ? GetRectangle().Width() : TextLayout::anyWidth).y);
    return {height, height};
}

void Label::Paint(Brush& ioBrush) {
    if (mText.empty()) return;
    const Rectangle& rectangle = GetRectangle();
    Brush::Frame frame = ioBrush.FrameOf(rectangle, rectangle.Own());
    glm::vec2 scale = rectangle.WorldScale();
    const Affine& place = frame.toTarget;
    glm::mat3x2 toPixels(place.right * scale.x, place.up * scale.y, place.origin);

    Colour colour = ioBrush.ground->Of(mColour.value_or(OwnColour()));
    TextColour paint(colour.Packed());
    // An enabled gradient replaces the label's colour, and its two ends are used as they are,
    // without being matched to the ground.
    if (const auto* effect = GetObject().Find<GradientEffect>(); effect && effect->IsEnabled())
        paint = {effect->gradient.At(0).Packed(), effect->gradient.At(1).Packed()};
    Layout().Paint(ioBrush.painter, ioBrush.atlas, toPixels, paint, ioBrush.opacity);
}

std::string Label::FindProblem() const {
    // A missing text is reported before any problem with the style.
    if (!mTextId.empty() && !SceneTexts::Find(mTextId)) return "there is no text " + mTextId;
    return Theme::Get().ProblemWithText(mStyle);
}

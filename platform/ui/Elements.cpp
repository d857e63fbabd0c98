// What the tags of scene files stand for.

#include "platform/scene/Transform.h"
#include "platform/ui/Button.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/CanvasParticles.h"
#include "platform/ui/Dropdown.h"
#include "platform/ui/Element.h"
#include "platform/ui/Image.h"
#include "platform/ui/Label.h"
#include "platform/ui/LayoutGroup.h"
#include "platform/ui/Line.h"
#include "platform/ui/PageCarousel.h"
#include "platform/ui/ScrollBar.h"
#include "platform/ui/Slider.h"
#include "platform/ui/TextInput.h"
#include "platform/ui/Toggle.h"

#include <algorithm>

namespace {

constexpr float gap = 20;
constexpr float panelPadding = 28;

// A container is only drawn if it names a style, a colour or a picture.
void AddSurface(Element& ioElement) {
    // One Image is enough, however many of the three are set. Defaults have to be in place before,
    // since they count here as well.
    for (const char* name : {"style", "colour", "picture"})
        if (ioElement.Has(name)) {
            ioElement.Add<Image>();
            return;
        }
}

// The direction and gap are starting values: the group joins the element's components, so
// attributes of the file can still set its fields.
LayoutGroup& AddGroup(Element& ioElement, LayoutGroup::Direction inDirection, float inGap) {
    auto& group = ioElement.Add<LayoutGroup>();
    group.SetDirection(inDirection);
    group.SetGap(inGap);
    return group;
}

// Parts are built straight on their objects and don't join the element's components, so the file's
// attributes pass them by unless a caller adds one.
Object& AddPart(Object& inParent, std::string inName) {
    Object& part = inParent.AddChild(std::move(inName));
    Rectangle::Of(part).Fill();
    return part;
}

// What a button or a toggle is made of: its surface, and a row with icon and text.
void AddFace(Element& ioElement, std::string_view inStyle) {
    // The control has to be on the object already, and its style is set now rather than with the
    // other fields, because the sizes and paddings below come from it.
    ioElement.Default("style", inStyle);
    auto& control = ioElement.object.Get<Control>();
    control.SetStyle(ioElement.Value("style"));
    // A copy, because the bottom padding is changed below and the theme's own style has to stay as
    // it is.
    ControlStyle style = control.GetStyle();
    ioElement.Add<Image>();
    auto& group = AddGroup(
        ioElement, style.isColumn ? LayoutGroup::Direction::Column : LayoutGroup::Direction::Row, style.gap);
    group.SetAlignment(LayoutGroup::Across::Centre, LayoutGroup::Down::Middle);
    // The content stands in the middle of the face, above the lip.
    const Surface* surface = Theme::Get().FindSurface(style.surface);
    // With a padding of 10 and a lip of 8 the bottom gets 18, which moves the middle of the
    // content up by 4.
    if (surface) style.padding.bottom += surface->lipHeight;
    group.SetPadding(style.padding);
    Rectangle& rectangle = Rectangle::Of(ioElement.object);
    rectangle.SetPreferredHeight(style.height);
    rectangle.SetMinWidth(style.minWidth);

    if (ioElement.Has("icon")) {
        auto& icon = AddPart(ioElement.object, "icon").Add<Image>();
        if (auto picture = ioElement.TakeAs<Sprite>("icon")) icon.SetPicture(*picture);
        icon.SetReceivesPointer(false);
    }
    if (auto text = ioElement.Take("text")) AddPart(ioElement.object, "text").Add<Label>().SetTextId(*text);
}

void MakeBox(Element& ioElement) { AddSurface(ioElement); }

void MakeRow(Element& ioElement) {
    AddGroup(ioElement, LayoutGroup::Direction::Row, gap);
    AddSurface(ioElement);
}

void MakeColumn(Element& ioElement) {
    AddGroup(ioElement, LayoutGroup::Direction::Column, gap);
    AddSurface(ioElement);
}

void MakeGrid(Element& ioElement) {
    AddGroup(ioElement, LayoutGroup::Direction::Grid, gap);
    AddSurface(ioElement);
}

void MakePanel(Element& ioElement) {
    AddGroup(ioElement, LayoutGroup::Direction::Column, gap)
        .SetPadding({panelPadding, panelPadding, panelPadding, panelPadding});
    // Has to come before AddSurface, which adds an Image only if it finds an attribute for one.
    ioElement.Default("style", "panel");
    AddSurface(ioElement);
}

void MakeScreen(Element& ioElement) {
    ioElement.Add<Canvas>();
    AddSurface(ioElement);
}

void MakeObject(Element& ioElement) {
    auto position = ioElement.TakeAs<glm::vec3>("position");
    auto angles = ioElement.TakeAs<glm::vec3>("angles");
    auto scale = ioElement.TakeAs<glm::vec3>("scale");
    // All three are read before this, so that an error in each is reported; what the file leaves
    // out keeps its present value.
    if (!position && !angles && !scale) return;
    Transform& transform = ioElement.object.GetTransform();
    transform.position = position.value_or(transform.position);
    transform.scale = scale.value_or(transform.scale);
    if (angles) transform.SetAngles(*angles);
}

void MakeLabel(Element& ioElement) {
    auto& label = ioElement.Add<Label>();
    if (auto text = ioElement.Take("text")) label.SetTextId(*text);
}

void MakeImage(Element& ioElement) { ioElement.Add<Image>(); }

void MakeIcon(Element& ioElement) { ioElement.Add<Image>().SetReceivesPointer(false); }

void MakeLine(Element& ioElement) { ioElement.Add<Line>(); }

void MakeDivider(Element& ioElement) {
    auto& image = ioElement.Add<Image>();
    image.SetColour(Ink::Line);
    image.SetReceivesPointer(false);
    const auto* group = ioElement.object.Parent()->Find<LayoutGroup>();
    // In a row the line stands upright and its thickness is the width; in a column, a grid or no
    // group at all it is the height.
    bool isUpright = group && group->GetDirection() == LayoutGroup::Direction::Row;
    ioElement.Default(isUpright ? "width" : "height", "3");
}

void MakeSpace(Element& ioElement) {
    // A fixed space names its width or height; otherwise it takes up free room with a share of 1.
    if (!ioElement.Has("width") && !ioElement.Has("height")) ioElement.Default("grow", "1");
}

void MakeButton(Element& ioElement) {
    // Comes first, because AddFace looks for a Control on the object. The same holds for toggle,
    // switch and dropdown.
    ioElement.Add<Button>();
    AddFace(ioElement, "secondary");
}

void MakeToggle(Element& ioElement) {
    ioElement.Add<Toggle>();
    AddFace(ioElement, "chip");
}

void MakeSwitch(Element& ioElement) {
    auto& toggle = ioElement.Add<Toggle>();
    AddFace(ioElement, "switch");
    // AddFace has added a group, which would lay out the knob like content; switched off, it
    // leaves the knob to its anchors.
    ioElement.object.Find<LayoutGroup>()->SetEnabled(false);
    Object& knob = AddPart(ioElement.object, "knob");
    knob.Add<Image>().SetStyle("knob");
    float size = toggle.GetStyle().icon;
    // AddPart stretched the knob over the whole switch. Anchored to one point, it has the size set
    // next.
    Rectangle::Of(knob).SetAnchors(glm::vec2(0.5f));
    Rectangle::Of(knob).SetSize(glm::vec2(size));
    toggle.SetKnob(Rectangle::Of(knob));
}

void MakeBar(Element& ioElement, std::string_view inStyle, bool inHasKnob) {
    auto& slider = ioElement.Add<Slider>();
    ioElement.Default("style", inStyle);
    slider.SetStyle(ioElement.Value("style"));
    const ControlStyle& style = slider.GetStyle();
    Rectangle::Of(ioElement.object).SetPreferredHeight(style.height);
    Rectangle::Of(ioElement.object).SetMinWidth(style.minWidth);

    // A bar with a knob can be touched over a greater height than is drawn.
    Object& track = inHasKnob ? AddPart(ioElement.object, "track") : ioElement.object;
    // The padding narrows the drawn track only: a height of 60 with 20 above and below leaves a
    // track of 20, while the whole 60 belongs to the slider.
    if (inHasKnob) Rectangle::Of(track).Fill({0, style.padding.top, 0, style.padding.bottom});
    track.Add<Image>().SetStyle(style.surface);
    auto& fill = AddPart(track, "fill").Add<Image>();
    fill.SetStyle(style.on);
    fill.SetReceivesPointer(false);
    Rectangle* knob = nullptr;
    if (inHasKnob) {
        Object& object = AddPart(ioElement.object, "knob");
        object.Add<Image>().SetStyle("slider-knob");
        knob = &Rectangle::Of(object);
        knob->SetAnchors(glm::vec2(0.5f));
        knob->SetSize(glm::vec2(style.icon));
    }
    slider.SetParts(fill, knob);
    ioElement.Add(fill); // so that the colour in the file is the fill's
}

void MakeProgress(Element& ioElement) { MakeBar(ioElement, "progress", false); }
void MakeSlider(Element& ioElement) { MakeBar(ioElement, "slider", true); }

void MakeInput(Element& ioElement) {
    auto& input = ioElement.Add<TextInput>();
    ioElement.Default("style", "field");
    ioElement.Add<Image>();
    input.SetStyle(ioElement.Value("style"));
    const ControlStyle& style = input.GetStyle();
    // Only looked at, not taken, so the attribute stays available to the input's fields. Just the
    // exact word 'true' counts here.
    bool hasLines = ioElement.Value("hasLines") == "true";
    Rectangle::Of(ioElement.object).SetPreferredHeight(style.height);

    Object& view = AddPart(ioElement.object, "view");
    // Several lines keep the style's padding at the sides but have 24 above and below.
    Rectangle::Of(view).Fill(hasLines ? Insets{style.padding.left, 24, style.padding.right, 24}
                                      : style.padding);
    view.Add<ClipRectangle>();
    auto& hint = AddPart(view, "hint").Add<Label>();
    hint.SetTextId(ioElement.Take("hint").value_or(""));
    hint.SetColour(Ink::Second);
    auto& text = AddPart(view, "text").Add<Label>();
    text.SetPlain(hasLines);
    Object& cursor = AddPart(view, "cursor");
    cursor.Add<Image>().SetColour(Ink::Text);
    input.SetParts(text, hint, Rectangle::Of(cursor));
}

void MakeDropdown(Element& ioElement) {
    auto& dropdown = ioElement.Add<Dropdown>();
    // AddFace builds the text part only if the attribute exists. This makes sure of it, so
    // FindChild below finds the label even when the file gives no text.
    ioElement.Default("text", "");
    AddFace(ioElement, "field");
    Object& label = *ioElement.object.FindChild("text");
    dropdown.SetLabel(label.Get<Label>());
    // The label takes the free width, which pushes the arrow to the far end of the row.
    Rectangle::Of(label).SetGrowth({1, 0});
    AddPart(ioElement.object, "arrow").Add<Image>().SetPicture("icons/open");
}

Object& AddContent(Element& ioElement, ScrollView& inView, LayoutGroup::Direction inDirection) {
    ioElement.object.Add<ClipRectangle>();
    Object& content = AddPart(ioElement.object, "content");
    // The group sits on the content, yet joins the element's components, so that attributes
    // written on the scroll element reach it.
    auto& group = ioElement.Add(content.Add<LayoutGroup>());
    group.SetDirection(inDirection);
    group.SetGap(gap);
    Rectangle& rectangle = Rectangle::Of(content);
    // The content begins at the upper or the left edge and is as long as what it holds.
    bool isRow = inDirection == LayoutGroup::Direction::Row;
    // Anchored to one edge along the scrolling axis and stretched across the other: a row runs
    // from (0, 0) to (0, 1), the rest from (0, 1) to (1, 1). A grid counts as a column here.
    rectangle.SetAnchors(isRow ? glm::vec2(0, 0) : glm::vec2(0, 1),
                         isRow ? glm::vec2(0, 1) : glm::vec2(1, 1));
    rectangle.SetPivot(isRow ? glm::vec2(0, 0.5f) : glm::vec2(0.5f, 1));
    rectangle.SetOffsets({0, 0}, {0, 0});
    rectangle.SetFits(isRow, !isRow);
    inView.SetContent(rectangle);
    inView.SetAxes(isRow, !isRow);
    // From here on children of the element go into the content, so that they scroll with it.
    ioElement.content = &content;
    return content;
}

void MakeScroll(Element& ioElement) {
    auto direction =
        ioElement.TakeAs<LayoutGroup::Direction>("direction").value_or(LayoutGroup::Direction::Column);
    AddContent(ioElement, ioElement.Add<ScrollView>(), direction);
    // It takes the room that others leave.
    Rectangle::Of(ioElement.object).SetGrowth({1, 1});
}

void MakeScrollBar(Element& ioElement) {
    auto& bar = ioElement.Add<ScrollBar>();
    ioElement.Default("width", "12");
    ioElement.object.Add<Image>().SetStyle("track");
    Object& handle = AddPart(ioElement.object, "handle");
    handle.Add<Image>().SetStyle("scroll-handle");
    bar.SetHandle(Rectangle::Of(handle));
}

void MakeParticles(Element& ioElement) { ioElement.Add<CanvasParticles>(); }

void MakePages(Element& ioElement) {
    AddContent(ioElement, ioElement.Add<PageCarousel>(), LayoutGroup::Direction::Row);
    // AddContent has set the usual gap. The element's content now points to the new object, where
    // the group lives; without a gap the pages lie edge to edge.
    ioElement.content->Find<LayoutGroup>()->SetGap(0);
}

// A new tag needs a maker and an entry here; lookup and the list of tags both read this table.
// Only object has no rectangle.
constexpr ElementKind kinds[] = {
    {"box", MakeBox},
    {"button", MakeButton},
    {"column", MakeColumn},
    {"dialog", MakeScreen},
    {"divider", MakeDivider},
    {"dropdown", MakeDropdown},
    {"grid", MakeGrid},
    {"icon", MakeIcon},
    {"image", MakeImage},
    {"input", MakeInput},
    {"label", MakeLabel},
    {"line", MakeLine},
    {"object", MakeObject, false},
    {"pages", MakePages},
    {"panel", MakePanel},
    {"particles", MakeParticles},
    {"progress", MakeProgress},
    {"row", MakeRow},
    {"screen", MakeScreen},
    {"scroll", MakeScroll},
    {"scrollbar", MakeScrollBar},
    {"slider", MakeSlider},
    {"space", MakeSpace},
    {"switch", MakeSwitch},
    {"toggle", MakeToggle},
};

}

const ElementKind* FindElementKind(std::string_view inTag) {
    auto found = std::find_if(std::begin(kinds), std::end(kinds),
                              [&](const ElementKind& kind) { return kind.tag == inTag; });
    // Points into the constant table, so it stays valid for the whole run.
    return found != std::end(kinds) ? found : nullptr;
}

std::vector<std::string> ElementTags() {
    // These two have no entry in kinds, so FindElementKind returns null for them.
    std::vector<std::string> tags{"use", "slot"};
    for (const ElementKind& kind : kinds)
        tags.emplace_back(kind.tag);
    return tags;
}

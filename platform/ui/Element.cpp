/*
 * Holds the attributes of one scene element and hands them to whoever builds it. Take and TakeAs
 * mark an attribute as taken, while Has and Value only look. Default adds an attribute that the
 * file left out, so later steps read it like one from the file. What isn't read here can go to a
 * component's field, found by FindFor in the order in which components were added. PlaceInParent
 * turns sizes, place and margin into the rectangle's anchors, pivot and offsets.
 */
#include "platform/ui/Element.h"

#include "platform/base/Text.h"
#include "platform/ui/LayoutGroup.h"

#include <algorithm>

std::optional<std::string> Element::Take(std::string_view inName) {
    for (auto& attribute : mAttributes) {
        if (attribute.name != inName) continue;
        attribute.isTaken = true;
        return attribute.value;
    }
    return std::nullopt;
}

bool Element::Has(std::string_view inName) const {
    return std::any_of(mAttributes.begin(), mAttributes.end(),
                       [&](auto& each) { return each.name == inName; });
}

std::string Element::Value(std::string_view inName, std::string_view inElse) const {
    for (auto& attribute : mAttributes)
        if (attribute.name == inName) return attribute.value;
    return std::string(inElse);
}

void Element::Default(std::string_view inName, std::string_view inValue) {
    // An attribute that was taken already still counts as set, so a default doesn't come in beside
    // it.
    if (Has(inName)) return;
    // Errors in the default value are reported at the element.
    SceneBuilder::Attribute attribute = mAttributes.front();
    attribute.name = inName;
    attribute.value = inValue;
    attribute.isTaken = false;
    mAttributes.push_back(std::move(attribute));
}

void Element::Problem(std::string_view inName, std::string_view inWhat) {
    for (auto& attribute : mAttributes)
        if (attribute.name == inName) return mBuilder.Problem(attribute, inWhat);
}

bool Element::TakeInto(std::string_view inName, const ValueType& inType, void* outValue) {
    for (auto& attribute : mAttributes) {
        if (attribute.name != inName) continue;
        // Marked even if the value turns out to be unreadable: the problem is reported below, and
        // TakeAs gives nullopt, so callers go on with their own default.
        attribute.isTaken = true;
        try {
            mBuilder.ReaderFor(*attribute.use).ReadText(inType, outValue, attribute.value);
            return true;
        } catch (const std::invalid_argument& error) {
            mBuilder.Problem(attribute, error.what());
        }
    }
    return false;
}

Component* Element::FindFor(std::string_view inAttribute) const {
    for (Component* component : components)
        if (FindFieldInFiles(component->DynamicType(), inAttribute)) return component;
    return nullptr;
}

Component* Element::FindForChild(std::string_view inTag) const {
    for (Component* component : components)
        if (FindFieldForChild(component->DynamicType(), inTag)) return component;
    return nullptr;
}

std::vector<std::string> Element::FieldNames() const {
    std::vector<std::string> names;
    for (Component* component : components)
        for (std::string& name : FieldNamesInFiles(component->DynamicType()))
            names.push_back(std::move(name));
    return names;
}

void Element::TakeSizes(Rectangle& outRectangle) {
    if (auto width = TakeAs<float>("width")) outRectangle.SetPreferredWidth(*width);
    if (auto height = TakeAs<float>("height")) outRectangle.SetPreferredHeight(*height);
    if (auto width = TakeAs<float>("minWidth")) outRectangle.SetMinWidth(*width);
    if (auto height = TakeAs<float>("minHeight")) outRectangle.SetMinHeight(*height);
    if (auto width = TakeAs<float>("maxWidth")) outRectangle.SetMaxWidth(*width);
    if (auto height = TakeAs<float>("maxHeight")) outRectangle.SetMaxHeight(*height);
    // One number in the file gives the same share across and up.
    if (auto share = TakeAs<float>("grow")) outRectangle.SetGrowth(glm::vec2(*share));
    if (auto isFree = TakeAs<bool>("ignoresLayout")) outRectangle.SetIgnoresLayout(*isFree);
}

void Element::PlaceInParent() {
    Rectangle& rectangle = Rectangle::Of(object);
    TakeSizes(rectangle);

    const Object* parent = object.Parent();
    // Asked only after TakeSizes, which may just have set ignoresLayout from the file.
    bool isGrouped = parent && parent->Find<LayoutGroup>() && !rectangle.IgnoresLayout();
    std::string place = Value("place");
    // Without a place, the parent's group decides position and size, so anchors and offsets stay
    // as they are.
    if (isGrouped && place.empty()) {
        if (Has("margin"))
            Problem("margin", "has no meaning in a row, column or grid: it wants padding or gap");
        return;
    }
    // A mark on a corner takes no room in the row it lies in.
    rectangle.SetIgnoresLayout(isGrouped || rectangle.IgnoresLayout());
    // Value only looked at it; this marks it as read.
    Take("place");
    Insets margin = TakeAs<Insets>("margin").value_or(Insets{});

    // Along each axis: at the start, in the middle, at the end, or all along.
    std::optional<float> across, up;
    // With no place at all the element fills its parent; as soon as one is named, it stretches
    // only along the axes called wide or tall.
    bool isWide = place.empty(), isTall = place.empty();
    for (const std::string& word : Text::Split(place, " ", Text::Pieces::NotEmpty)) {
        if (word == "left")
            across = 0.0f;
        else if (word == "right")
            across = 1.0f;
        else if (word == "bottom")
            up = 0.0f;
        else if (word == "top")
            up = 1.0f;
        else if (word == "wide")
            isWide = true;
        else if (word == "tall")
            isTall = true;
        else if (word != "centre")
            return mBuilder.Problem(mAttributes.front(),
                                    "place: '" + word +
                                        "' is none of top, bottom, left, right, centre, wide, tall");
    }
    // An axis without a word is centred. 'top wide' gives the point (0.5, 1), so the anchors run
    // from (0, 1) to (1, 1).
    glm::vec2 point(across.value_or(0.5f), up.value_or(0.5f));
    glm::vec2 low(isWide ? 0 : point.x, isTall ? 0 : point.y);
    glm::vec2 high(isWide ? 1 : point.x, isTall ? 1 : point.y);
    rectangle.SetAnchors(low, high);
    rectangle.SetPivot(point);
    rectangle.SetFits(!isWide, !isTall);
    glm::vec2 offsetMin(margin.left, margin.bottom), offsetMax(-margin.right, -margin.top);
    // Margins push away from the edge the element is attached to: 'right' with a right margin of
    // 20 gives -20. A centred axis compares equal to neither 0 nor 1 and gets no shift.
    glm::vec2 inwards(across == 0   ? margin.left
                      : across == 1 ? -margin.right
                                    : 0,
                      up == 0   ? margin.bottom
                      : up == 1 ? -margin.top
                                : 0);
    // Equal offsets move the element without stretching it; on a stretched axis the two margins
    // stay as insets.
    if (!isWide) offsetMin.x = offsetMax.x = inwards.x;
    if (!isTall) offsetMin.y = offsetMax.y = inwards.y;
    rectangle.SetOffsets(offsetMin, offsetMax);
}

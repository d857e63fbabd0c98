/*
 * Looks at the objects under a canvas the way a player would and returns a sentence for each thing
 * found that can't be seen, read or touched. Collect flattens the tree into a list of items
 * running from back to front, already cut to what clipping leaves visible. Find compares these
 * items with the screen, the bars and the items after them, while FindInTexts checks the wording
 * and layout of the texts among them. FindCoveredButtons walks the tree without that list. All
 * reports name objects through the shared map of places, which fills only once NotePlaces has been
 * called.
 */
#include "tools/drive/ScreenFaults.h"

#include "platform/ui/Button.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Control.h"
#include "platform/ui/Image.h"
#include "platform/ui/Label.h"
#include "platform/ui/Mask.h"
#include "platform/ui/SceneFile.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/Slider.h"
#include "tools/drive/Elements.h"
#include "ui/framework/UIBottomBar.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UINavigation.h"
#include "ui/framework/UIScreen.h"
#include "ui/framework/UITopBar.h"
#include "ui/match/UIMatchScreenCommentaryWidget.h"

#include <algorithm>
#include <fmt/format.h>
#include <glm/common.hpp>
#include <unordered_map>

namespace {

constexpr float far = 1e6f;
// The node is a mere handle that owns nothing, so the shared pointer keeps the file it came with
// alive for as long as the entry exists.
struct Place {
    std::shared_ptr<const ContentFile> file;
    pugi::xml_node node;
};
// Objects that no scene file describes have no entry; Name then climbs to the nearest parent with
// one.
std::unordered_map<const Object*, Place> places;

struct Item {
    enum class Kind { Text, Control, Surface };
    Kind kind;
    const Object* object;
    const Object* control;                       // the control that the object is, or lies in
    Area area;                                   // what can be seen of it, in pixels
    bool canMoveUp = false, canMoveDown = false; // in a list that scrolls
};

// Areas that don't meet give a max below the min: 0 to 10 and 20 to 30 become 20 to 10, a size of
// -10, which IsSeen rejects. Callers need no separate test for overlap.
Area Common(const Area& inA, const Area& inB) {
    return {glm::max(inA.min, inB.min), glm::min(inA.max, inB.max)};
}

// Anything smaller isn't noticed.
bool IsSeen(const Area& inArea) {
    // In canvas units, so the verdict doesn't depend on the resolution. At 2 pixels per unit, a
    // strip 8 pixels wide is exactly 4 units and still counts as unseen.
    constexpr float least = 4;
    glm::vec2 size = inArea.Size() / Canvas::PixelsPerUnit();
    return size.x > least && size.y > least;
}

// Turns all four corners, as a rotated rectangle may have its extremes at any of them. The result
// is the upright box around them, which is then larger than the rectangle itself.
Area Bounds(const Rectangle& inRectangle, const Area& inOwn) {
    Area bounds{glm::vec2(1e9f), glm::vec2(-1e9f)};
    for (glm::vec2 corner : {inOwn.min, inOwn.max, {inOwn.min.x, inOwn.max.y}, {inOwn.max.x, inOwn.min.y}}) {
        glm::vec2 point = inRectangle.PointToWorld(corner);
        bounds = {glm::min(bounds.min, point), glm::max(bounds.max, point)};
    }
    return bounds;
}

// The area of the label's letters, without the room around them.
Area LettersOf(const Label& inLabel) {
    Area letters{glm::vec2(1e9f), glm::vec2(-1e9f)};
    for (const TextLayout::Character& letter : inLabel.Layout().Characters())
        if (letter.isVisible)
            letters = {glm::min(letters.min, letter.min), glm::max(letters.max, letter.max)};
    // Without a visible letter the start values are still there, min above max, and must not be
    // turned into an area.
    if (letters.min.x > letters.max.x) return {};
    const Rectangle& rectangle = inLabel.GetRectangle();
    // The layout counts from the rectangle's min corner, so that corner is added before the change
    // to world coordinates.
    glm::vec2 corner = rectangle.Own().min;
    return Bounds(rectangle, {letters.min + corner, letters.max + corner});
}

// The order decides: an object that is itself the control is one whatever label or image it has,
// and a label goes before an image. The object must have a Rectangle, which Collect makes sure of.
std::optional<Item> ItemOf(const Object& inObject, const Object* inControl) {
    const auto* rectangle = inObject.Find<Rectangle>();
    if (inControl == &inObject)
        return Item{Item::Kind::Control, &inObject, inControl, Bounds(*rectangle, rectangle->Own())};
    if (const auto* label = inObject.Find<Label>(); label && label->IsEnabled() && !label->Text().empty())
        return Item{Item::Kind::Text, &inObject, inControl, LettersOf(*label)};
    const auto* image = inObject.Find<Image>();
    if (image && image->IsEnabled() && image->ReceivesPointer() && image->GetColour().a > 0.8f)
        return Item{Item::Kind::Surface, &inObject, inControl, Bounds(*rectangle, rectangle->Own())};
    return std::nullopt;
}

// Whether everything behind the object is only background.
bool IsVeil(const Object& inObject) {
    const auto* image = inObject.Find<Image>();
    if (!image || !image->IsEnabled() || !image->ReceivesPointer() || image->GetColour().a < 0.5f)
        return false;
    const Rectangle& rectangle = inObject.Get<Rectangle>();
    Area area = Bounds(rectangle, rectangle.Own());
    glm::vec2 screen = Canvas::ScreenSize();
    return area.min.x <= 1 && area.min.y <= 1 && area.max.x >= screen.x - 1 && area.max.y >= screen.y - 1;
}

// Parents come before their children and children in their order, so a later item lies over an
// earlier one; Covers relies on this. The control and the visible area are passed by value and so
// hold only for the branch below.
void Collect(const Object& inObject, const Object* inControl, Area inVisible, std::vector<Item>& outItems) {
    if (!Elements::IsVisible(inObject)) return;
    const auto* canvas = inObject.Find<Canvas>();
    if (canvas && canvas->GetSpace() == Canvas::Space::World) return;
    if (const auto* rectangle = inObject.Find<Rectangle>()) {
        // What was collected so far lies behind the veil and is dropped. This comes before the
        // object's own item is added, so the veil itself stays in the list.
        if (IsVeil(inObject)) outItems.clear();
        if (inObject.Find<Control>()) inControl = &inObject;
        if (auto item = ItemOf(inObject, inControl)) {
            item->area = Common(item->area, inVisible);
            if (const auto* list = inObject.FindAbove<ScrollView>()) {
                item->canMoveUp = true;
                item->canMoveDown = list->Position().y < 0.99f;
            }
            if (IsSeen(item->area)) outItems.push_back(*item);
        }
        // Narrowed only after the object's own item is made, so the clipping applies to its
        // children.
        if (inObject.Find<ClipRectangle>() || inObject.Find<Mask>())
            inVisible = Common(inVisible, Bounds(*rectangle, rectangle->Own()));
    }
    for (size_t i = 0; i < inObject.ChildCount(); i++)
        Collect(inObject.Child(i), inControl, inVisible, outItems);
}

// A bar that begins at the bottom edge, say from 0 to 90, is escaped by scrolling up; any other
// bar counts as the top one and needs room to scroll down.
bool CanLeave(const Item& inItem, const Area& inBar) {
    return inBar.min.y <= 0 ? inItem.canMoveUp : inItem.canMoveDown;
}

// An object also counts as being in itself.
bool IsIn(const Object& inObject, const Object& inOuter) {
    for (const Object* above = &inObject; above; above = above->Parent())
        if (above == &inOuter) return true;
    return false;
}

std::string Name(const Object& inObject) {
    const Object* known = &inObject;
    while (known && !places.contains(known))
        known = known->Parent();
    std::string where;
    if (known) {
        const Place& place = places.at(known);
        where = place.file->Where(place.node) + ": ";
    }
    std::string text = Elements::TextOf(inObject);
    return where + (text.empty() ? inObject.Name() : "'" + text.substr(0, 60) + "'");
}

// Whether anything of it can be seen. A button behind everything, for a tap anywhere, has no look.
bool HasLook(const Object& inObject) {
    const auto* image = inObject.Find<Image>();
    const auto* label = inObject.Find<Label>();
    if ((image && image->IsEnabled() && image->GetColour().a > 0) || (label && !label->Text().empty()))
        return true;
    for (size_t i = 0; i < inObject.ChildCount(); i++)
        if (HasLook(inObject.Child(i))) return true;
    return false;
}

// What would take a touch at that point, but is only a picture.
const Object* FindPictureAt(const Object& inObject, glm::vec2 inPoint) {
    // One control below, even a hidden one, rules out the whole branch, since it is then more than
    // a picture.
    if (inObject.Find<Control>() || !inObject.FindAllBelow<Control>(Hidden::Include).empty()) return nullptr;
    const auto* image = inObject.Find<Image>();
    if (image && image->IsEnabled() && image->ReceivesPointer() && inObject.Get<Rectangle>().Holds(inPoint))
        return &inObject;
    for (size_t i = 0; i < inObject.ChildCount(); i++)
        if (const Object* found = FindPictureAt(inObject.Child(i), inPoint)) return found;
    return nullptr;
}

// The row or button behind the text, if the text comes to its edge.
const Object* FindTooLow(const Object& inText) {
    constexpr float edge = 6, tallest = 400;
    const Object* ground = inText.Parent();
    while (ground && !(ground->Find<Image>() && ground->Get<Image>().IsEnabled()))
        ground = ground->Parent();
    if (!ground) return nullptr;
    const auto& rectangle = ground->Get<Rectangle>();
    Area letters = LettersOf(inText.Get<Label>()), room = Bounds(rectangle, rectangle.Own());
    // The smaller of the gaps below and above the letters, negative if they stick out. With a row
    // from 0 to 60, letters from 4 to 50 and one pixel per unit, the gaps are 4 and 10, and 4 is
    // less than the edge of 6.
    float left = std::min(letters.min.y - room.min.y, room.max.y - letters.max.y);
    float unit = Canvas::PixelsPerUnit();
    return left < edge * unit && room.Size().y < tallest * unit ? ground : nullptr;
}

// Empty if it can be read.
std::string FaultOfText(const Object& inObject) {
    const Label& label = inObject.Get<Label>();
    // Only the first fault that applies is returned, so a text that is cut isn't also reported as
    // untranslated.
    if (label.Layout().IsCut()) return Name(inObject) + " is cut";
    if (const Object* ground = FindTooLow(inObject))
        return Name(inObject) + " is too high for " + Name(*ground);
    for (std::string_view sign : {"NO LOC", "-ERROR", "VAV_F_"})
        if (label.Text().find(sign) != std::string::npos) return Name(inObject) + " has no text";
    if (Elements::IsLeftInEnglish(label.Text())) return Name(inObject) + " is not translated";
    return "";
}

// Goals and cards are announced over the line about the play, and soon disappear again.
bool IsToldOver(const Object& inLower, const Object& inUpper) {
    // The nearest commentary widget above the lower object decides: whatever lies under that
    // widget's parent may cover it.
    for (const Object* place = &inLower; place; place = place->Parent())
        if (place->Find<UIMatchScreenCommentaryWidget>()) return IsIn(inUpper, *place->Parent());
    return false;
}

// Expects the upper item to come later in the list. Surfaces can cover but are never reported as
// covered.
bool Covers(const Item& inLower, const Item& inUpper) {
    if (inLower.kind == Item::Kind::Surface || IsToldOver(*inLower.object, *inUpper.object)) return false;
    if (inLower.kind == Item::Kind::Control && !HasLook(*inLower.object)) return false;
    // Two bars that share one track, for a figure of both clubs
    if (inLower.object->Parent() == inUpper.object->Parent() && inLower.object->Find<Slider>() &&
        inUpper.object->Find<Slider>())
        return false;
    // If both lie in controls, the fault is reported for the controls alone.
    if (inLower.control && inUpper.control && inLower.control != inUpper.control &&
        (inLower.object != inLower.control || inUpper.object != inUpper.control))
        return false;
    // A control and its own label overlap by design, so neither may lie within the other.
    return IsSeen(Common(inLower.area, inUpper.area)) && !IsIn(*inUpper.object, *inLower.object) &&
           !IsIn(*inLower.object, *inUpper.object);
}

}

void ScreenFaults::NotePlaces() {
    // Only elements created after this are noted, so it has to run before the scenes are loaded.
    SceneFile::onElement = [](const Object& element, std::shared_ptr<const ContentFile> file,
                              const pugi::xml_node& node) {
        // Assigned rather than inserted, so that an address used again by a later element gets its
        // new place.
        places[&element] = {std::move(file), node};
    };
}

std::vector<std::string> ScreenFaults::Find(const Object& inCanvas, std::span<const Area> inBars) {
    std::vector<Item> items;
    Collect(inCanvas, nullptr, {glm::vec2(-far), glm::vec2(far)}, items);

    std::vector<std::string> faults;
    Area screen{{0, 0}, Canvas::ScreenSize()};
    for (size_t i = 0; i < items.size(); i++) {
        const Item& item = items[i];
        // Backgrounds may reach past the screen or under a bar; they matter only as the upper item
        // of a pair.
        if (item.kind == Item::Kind::Surface) continue;
        Area inside = Common(item.area, screen);
        // With a screen 1000 pixels wide, an item from 990 to 1010 keeps 10 of its 20 pixels. At 2
        // pixels per unit that loses 5 units, more than the 2 allowed for rounding.
        glm::vec2 lost = (item.area.Size() - inside.Size()) / Canvas::PixelsPerUnit();
        if (lost.x > 2 || lost.y > 2) faults.push_back(Name(*item.object) + " lies outside the screen");
        for (const Area& bar : inBars)
            if (IsSeen(Common(item.area, bar)) && !CanLeave(item, bar))
                faults.push_back(Name(*item.object) + " lies under a bar");
        for (size_t j = i + 1; j < items.size(); j++)
            if (Covers(item, items[j]))
                faults.push_back(Name(*item.object) + " lies under " + Name(*items[j].object));
    }
    return faults;
}

// Compares a button only with what follows it under the same parent, and only at its middle.
// Hidden buttons are included, so states not on show are checked too.
std::vector<std::string> ScreenFaults::FindCoveredButtons(const Object& inCanvas) {
    constexpr float tallest = 400; // anything larger is there for taps beside a dialog
    std::vector<std::string> faults;
    for (const auto& button : inCanvas.FindAllBelow<Button>(Hidden::Include)) {
        const Object& object = button->GetObject();
        const Object* parent = object.Parent();
        if (!parent || object.ChildCount() > 0 || object.Get<Rectangle>().Height() > tallest) continue;
        bool isBehind = false;
        // The flag is set after the button's own turn, so with the button at index 1 of four
        // children only 2 and 3 are tested. The first picture found ends the search, giving one
        // report per button.
        for (size_t i = 0; i < parent->ChildCount(); i++) {
            const Object* picture =
                isBehind ? FindPictureAt(parent->Child(i), Elements::MiddleOf(object)) : nullptr;
            if (picture) {
                faults.push_back(Name(object) + " lies behind " + Name(*picture));
                break;
            }
            isBehind = isBehind || &parent->Child(i) == &object;
        }
    }
    return faults;
}

std::vector<std::string> ScreenFaults::FindInGame() {
    UIManager& ui = *UIManager::instance;
    const Object& view = Elements::View();
    std::vector<Area> bars;
    for (const Component* bar : {static_cast<const Component*>(ui.navigation->topBar.Find()),
                                 static_cast<const Component*>(ui.navigation->bottomBar.Find())}) {
        const auto& rectangle = bar->GetObject().Get<Rectangle>();
        // The bars count only while the view is the current screen itself; for any other view Find
        // gets none.
        if (&view == &ui.CurrentScreen()->GetObject() && Elements::IsVisible(bar->GetObject()))
            bars.push_back(Bounds(rectangle, rectangle.Own()));
    }
    std::vector<std::string> faults = Find(view, bars);
    std::ranges::move(FindInTexts(), std::back_inserter(faults));
    return faults;
}

// Uses the same collection as Find, so texts behind a veil or clipped away aren't judged.
std::vector<std::string> ScreenFaults::FindInTexts() {
    std::vector<Item> items;
    Collect(Elements::View(), nullptr, {glm::vec2(-far), glm::vec2(far)}, items);
    std::vector<std::string> faults;
    for (const Item& item : items)
        if (item.kind == Item::Kind::Text)
            if (std::string fault = FaultOfText(*item.object); !fault.empty()) faults.push_back(fault);
    return faults;
}

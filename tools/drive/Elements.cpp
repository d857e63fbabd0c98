/*
 * Turns a path or a text into an object of the running interface, finds what covers it, scrolls to
 * it, and describes what is on show. Find() takes one of two ways: a text goes to FindByText()
 * and, failing that, through the results of Translate(), while a path starts with FindByClass()
 * and goes down with FollowStep(). Both searches begin with VisitShown(), which walks the canvases
 * from the top and leaves out what IsVisible() rejects. When a path or text leads nowhere, the
 * reason names what was there instead.
 */
#include "tools/drive/Elements.h"

#include "data/Localisation.h"
#include "data/NumberFormat.h"
#include "platform/base/ContentFile.h"
#include "platform/base/Text.h"
#include "platform/scene/World.h"
#include "platform/text/RichText.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Control.h"
#include "platform/ui/FieldReader.h"
#include "platform/ui/Interface.h"
#include "platform/ui/Label.h"
#include "platform/ui/ScrollView.h"
#include "ui/framework/GridList.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIScreen.h"
#include "ui/shell/tutorial/TutorialScreenHolder.h"

#include <algorithm>
#include <charconv>
#include <fmt/format.h>

namespace {

// The text as a player reads it: without tags, and without the characters that keep a "<" from being one.
std::string WithoutTags(std::string_view inText) {
    // Besides the picture character these are the zero-width space and the word joiner. A no-break
    // space (0xA0) becomes a plain one below, so that a text typed with ordinary spaces matches.
    constexpr char32_t invisible[] = {RichText::pictureCharacter, 0x200B, 0x2060};
    std::string text;
    for (const auto& character : RichText::Parse(inText, RichText::Tags::Read).characters)
        if (std::ranges::find(invisible, character.code) == std::end(invisible))
            Text::Append(text, character.code == 0xA0 ? ' ' : character.code);
    return text;
}

// Visits the drawn canvases, topmost first, and everything visible in them, until `inVisit` returns true.
template <class Visit> bool VisitShown(const Object& inObject, Visit& inVisit) {
    if (!Elements::IsVisible(inObject)) return false;
    // An object is visited before its children, so of several nested matches the outermost is
    // found.
    if (inVisit(inObject)) return true;
    for (size_t i = 0; i < inObject.ChildCount(); i++)
        if (VisitShown(inObject.Child(i), inVisit)) return true;
    return false;
}
template <class Visit> void VisitShown(Visit inVisit) {
    auto canvases = Canvas::Shown();
    // The canvas drawn last lies on top, hence the reversal. DescribeTree() keeps the order of
    // drawing.
    std::reverse(canvases.begin(), canvases.end());
    for (const Canvas* canvas : canvases)
        if (VisitShown(canvas->GetObject(), inVisit)) return;
}

// By the name of the object or the class of a component. The tutorial's part for a screen has the screen's
// name too, but not its class.
Object* FindByClass(std::string_view inName) {
    Object* found = nullptr;
    VisitShown([&](const Object& object) {
        bool fits = object.Name() == inName && !object.Find<TutorialScreen>();
        for (auto& component : object.Components())
            for (const RecordType* type = &component->DynamicType(); type; type = type->base)
                fits |= type->name == inName;
        if (fits) found = const_cast<Object*>(&object);
        return fits;
    });
    return found;
}

Object* FindByText(std::string_view inText) {
    Object* found = nullptr;
    VisitShown([&](const Object& object) {
        const auto* label = object.Find<Label>();
        // The whole text has to be equal; a part of it is not enough. If the label belongs to a
        // control, the control is the result, since that is what takes the touch.
        if (!label || WithoutTags(label->Text()) != inText) return false;
        const auto* control = object.FindAbove<Control>();
        found = control ? &control->GetObject() : const_cast<Object*>(&object);
        return true;
    });
    return found;
}

// The translations of an English text without placeholders, or of a figure. Some texts have several.
std::vector<std::string> Translate(std::string_view inEnglish) {
    // The entry would still hold its placeholder where the label shows a value, so comparing the
    // two could not succeed.
    if (inEnglish.find('{') != inEnglish.npos) return {};
    // Nine digits keep std::stoi within an int: 999,999,999 fits, while a number of ten digits may
    // not.
    constexpr size_t mostDigits = 9;
    std::string digits = Text::Replace(inEnglish, ",", "");
    // Commas were removed if the text got shorter: "1,234" becomes "1234" and is written again in
    // the game's own manner. "1234" has no groups and is looked up like other texts.
    bool hasGroups = digits.size() < inEnglish.size() && digits.size() <= mostDigits;
    if (hasGroups && digits.find_first_not_of("0123456789") == digits.npos) {
        std::string own = GameUtility::ConvertToNumberWithCommas(std::stoi(digits));
        return own == inEnglish ? std::vector<std::string>() : std::vector{own};
    }
    // The English tables are read at the first call that gets here and kept for later ones.
    static const PrefixTable table = [] {
        PrefixTable english;
        for (const char* name : {"Boot", "Frontend", "Nationalities", "Tutorial"})
            LocalisationReader::LoadFromFile(Localisation::folder + name + ".csv", SystemLanguage::English,
                                             english);
        return english;
    }();
    std::vector<std::string> texts;
    if (Localisation::CurrentLanguage() != SystemLanguage::English)
        for (const LocalisationEntry& entry : table.GetTextEntries())
            if (entry.text == inEnglish) texts.push_back(Localisation::Localise(entry.id));
    return texts;
}

// A step of a path: "speedControls[1]"
struct Step {
    std::string_view name;
    std::optional<size_t> index;

    // "rows[2]" gives the name "rows" and the index 2, as from_chars stops at the closing bracket.
    // Without a bracket the name is the whole text, and without a number after it the index stays
    // empty.
    explicit Step(std::string_view inText) : name(inText.substr(0, inText.find('['))) {
        size_t value = 0;
        if (name.size() < inText.size() &&
            std::from_chars(inText.data() + name.size() + 1, inText.data() + inText.size(), value).ec ==
                std::errc())
            index = value;
    }
};

// The object that a field's value refers to.
Object* Follow(const ValueType& inType, const void* inValue, std::optional<size_t> inIndex) {
    // Without an index a list stands for its first element, and an index past the end gives null.
    // The elements are followed without an index of their own.
    if (inType.kind == ValueKind::List) {
        Object* found = nullptr;
        size_t index = 0;
        inType.EachElement(inValue, [&](const void* element) {
            if (index++ == inIndex.value_or(0)) found = Follow(*inType.element, element, std::nullopt);
        });
        return found;
    }
    if (inType.kind != ValueKind::Reference) return nullptr;
    Referable* target = inType.find(inValue);
    // An index on a single reference has a meaning just for a GridList, where it picks an item;
    // otherwise it is ignored. An empty reference passes through the casts as null.
    if (auto* rows = dynamic_cast<GridList*>(target); rows && inIndex)
        return rows->FindItem<Object>(static_cast<int32_t>(*inIndex));
    if (auto* component = dynamic_cast<Component*>(target)) return &component->GetObject();
    return dynamic_cast<Object*>(target);
}

// Searches depth first and lowers `ioIndex` at each object of that name. It is a reference so that
// the count goes on across the branches: with 1, the first match lowers it to 0 and the second is
// returned.
Object* FindNamed(const Object& inObject, std::string_view inName, size_t& ioIndex) {
    for (size_t i = 0; i < inObject.ChildCount(); i++) {
        Object& child = inObject.Child(i);
        if (child.Name() == inName && ioIndex-- == 0) return &child;
        if (Object* found = FindNamed(child, inName, ioIndex)) return found;
    }
    return nullptr;
}

// Finds the next object by a field of this one's components, or by the name of an object below it.
Object* FollowStep(const Object& inObject, const Step& inStep) {
    // A field that leads to no object doesn't end the search: the remaining components and then
    // the names below are tried. Visibility isn't asked here, so a step after the first may lead
    // to a hidden object.
    for (auto& component : inObject.Components())
        if (const Field* field = FindFieldInFiles(component->DynamicType(), inStep.name))
            if (Object* found = Follow(*field->type, field->In(component.get()), inStep.index)) return found;
    size_t index = inStep.index.value_or(0);
    return FindNamed(inObject, inStep.name, index);
}

std::string NamesIn(const Object& inObject) {
    std::string names;
    for (auto& component : inObject.Components())
        for (const std::string& name : FieldNamesInFiles(component->DynamicType()))
            names += " " + name;
    for (size_t i = 0; i < inObject.ChildCount(); i++)
        names += " " + inObject.Child(i).Name();
    return names;
}

}

Object* Elements::Find(const std::string& inPath, bool inIsText, std::string& outWhy) {
    if (inIsText) {
        Object* found = FindByText(inPath);
        // Runs over an empty list if the text was found as it stands. The translations lose their
        // tags because FindByText() compares with labels that have lost theirs.
        for (const std::string& text : found ? std::vector<std::string>() : Translate(inPath))
            if ((found = FindByText(WithoutTags(text)))) break;
        if (!found) outWhy = fmt::format("nothing shows the text \"{}\"; {}", inPath, DescribeScreen());
        return found;
    }
    std::string_view rest = inPath;
    Object* object = nullptr;
    while (!rest.empty()) {
        Step step(rest.substr(0, rest.find('.')));
        Object* next = object ? FollowStep(*object, step) : FindByClass(step.name);
        if (!next) {
            outWhy = object
                         ? fmt::format("{} has no {}; it has{}", object->Name(), step.name, NamesIn(*object))
                         : fmt::format("no {} is shown; {}", step.name, DescribeScreen());
            return nullptr;
        }
        object = next;
        // Removes the step together with its dot, or whatever is left after the last dot, which
        // ends the loop.
        rest.remove_prefix(
            std::min(rest.size(), rest.find('.') == rest.npos ? rest.size() : rest.find('.') + 1));
    }
    return object;
}

bool Elements::IsVisible(const Object& inObject) {
    if (!inObject.IsActiveWithParents()) return false;
    // A canvas that is switched off or a group with an opacity of zero hides what lies below it
    // without making it inactive, so the parents have to be checked for both.
    for (const Object* object = &inObject; object; object = object->Parent()) {
        const auto* canvas = object->Find<Canvas>();
        const auto* group = object->Find<OpacityGroup>();
        if ((canvas && !canvas->IsEnabled()) || (group && group->Opacity() == 0)) return false;
    }
    return true;
}

std::string Elements::TextOf(const Object& inObject) {
    std::string text;
    auto collect = [&](const Object& object) {
        const auto* label = object.Find<Label>();
        if (label && !label->Text().empty()) text += (text.empty() ? "" : " ") + WithoutTags(label->Text());
        // Returning true would end the walk at the first label.
        return false;
    };
    VisitShown(inObject, collect);
    return text;
}

bool Elements::IsLeftInEnglish(const std::string& inText) {
    // The same letters may be another text's translation.
    return !Translate(inText).empty() &&
           std::ranges::none_of(Localisation::GetTextEntries(),
                                [&](const auto& entry) { return entry.text == inText; });
}

glm::vec2 Elements::MiddleOf(const Object& inObject) {
    const auto* rectangle = inObject.Find<Rectangle>();
    if (!rectangle) throw Failure(inObject.Name() + " has no place on the screen");
    auto corners = rectangle->Corners();
    // Corners 0 and 2 lie opposite each other, so halfway between them is the centre.
    return (corners[0] + corners[2]) * 0.5f;
}

std::string Elements::FindCover(const Object& inObject) {
    const Object* touched = Interface::Get().ElementAt(MiddleOf(inObject));
    // A touch that lands on something inside the object still reaches it, hence the walk up from
    // what was touched.
    for (const Object* object = touched; object; object = object->Parent())
        if (object == &inObject) return "";
    if (!touched) return "nothing there takes a touch";
    return fmt::format("{} of {} lies over it", touched->Name(), const_cast<Object*>(touched)->Top().Name());
}

void Elements::ScrollTo(const Object& inObject) {
    // Goes from the innermost view outwards, because scrolling an inner one moves the object that
    // an outer one has to bring into view. Its middle is therefore measured anew for each view.
    for (const Object* above = inObject.Parent(); above; above = above->Parent()) {
        auto* view = above->Find<ScrollView>();
        if (!view || !view->HasContent()) continue;
        // Lying within the viewport isn't enough: if something covers the object there, the view
        // is scrolled all the same.
        if (view->Viewport().Holds(MiddleOf(inObject)) && FindCover(inObject).empty()) continue;
        // Scrolls its middle to the middle of the view, as far as the list allows.
        const Rectangle& content = view->Content();
        // `room` is how far the content can move and `way` how far it should. With a content of
        // 1000, a viewport of 400 and an object at 500, they are 600 and 300, which gives the
        // position 0.5. An object at 100 gives a negative way and is clamped to 0, and so does a
        // content that fits its viewport.
        glm::vec2 room = content.Size() - view->Viewport().Size();
        glm::vec2 way =
            content.PointFromWorld(MiddleOf(inObject)) - content.Own().min - view->Viewport().Size() * 0.5f;
        auto share = [](float part, float whole) {
            return whole > 0 ? std::clamp(part / whole, 0.0f, 1.0f) : 0;
        };
        // Stops a movement still under way, which would carry the list on from the new position.
        view->SetVelocity({0, 0});
        view->SetPosition({share(way.x, room.x), share(way.y, room.y)});
    }
}

const Object& Elements::View() {
    UIManager& manager = *UIManager::instance;
    const Object* view = &manager.CurrentScreen()->GetObject();
    // The loop doesn't stop at the first open dialog: the last one in the list counts as the
    // uppermost.
    for (auto& dialog : manager.dialogBoxManager->Dialogs())
        if (dialog && dialog->IsShown()) view = &dialog->GetObject();
    return *view;
}

std::string Elements::DescribeScreen() {
    // Errors may need this text before there is a manager or a screen, so both are tested here,
    // whereas View() requires them.
    const UIManager* manager = UIManager::instance.Find();
    const UIScreen* screen = manager ? manager->CurrentScreen() : nullptr;
    std::string text =
        screen ? "the current screen is " + screen->GetObject().Name() : "there is no screen yet";
    if (!manager || !manager->dialogBoxManager) return text;
    for (auto& dialog : manager->dialogBoxManager->Dialogs())
        if (dialog && dialog->IsShown())
            text +=
                fmt::format(", {} is open: \"{}\"", dialog->GetObject().Name(), TextOf(dialog->GetObject()));
    return text;
}

std::string Elements::DescribeTree() {
    std::string tree;
    // A lambda can't call itself by name, so it is handed to itself as `self`.
    auto describe = [&](auto& self, const Object& object, int depth) -> void {
        if (!IsVisible(object)) return;
        tree += std::string(static_cast<size_t>(depth) * 2, ' ') + object.Name();
        if (const auto* rectangle = object.Find<Rectangle>()) {
            auto corners = rectangle->Corners();
            glm::vec2 size = corners[2] - corners[0];
            // Corner 1 is the upper left one, and y grows upwards on the canvas. On a screen 1000
            // high, a corner at 900 is printed as 100.
            tree += fmt::format(" {:.0f},{:.0f} {:.0f}x{:.0f}", corners[1].x,
                                Canvas::ScreenSize().y - corners[1].y, size.x, size.y);
        }
        for (auto& component : object.Components())
            if (const auto* control = dynamic_cast<Control*>(component.get());
                control && !control->CanBeUsed())
                tree += " locked";
        if (const auto* label = object.Find<Label>()) tree += fmt::format(" \"{}\"", label->Text());
        std::string file = ContentFile::Find("scenes", object.Name());
        if (!file.empty()) tree += "  " + ContentFile::Folder() + "/" + file;
        tree += "\n";
        for (size_t i = 0; i < object.ChildCount(); i++)
            self(self, object.Child(i), depth + 1);
    };
    for (const Canvas* canvas : Canvas::Shown())
        describe(describe, canvas->GetObject(), 0);
    return tree;
}

/*
 * Turns a scene's XML into a tree of objects in two passes. The first walks the nodes, opens the
 * templates they use, creates objects and components, and notes ids and names. Whatever may refer
 * to other objects, such as fields and bindings, is queued in mLater and runs once the tree is
 * complete. Each opened file is a Use linked to the one that uses it, which decides where
 * placeholders and ids are looked up; Owners link the component classes in the same way. Problems
 * are gathered along the way and thrown together at the end.
 */
#include "platform/ui/SceneBuilder.h"

#include "platform/base/Text.h"
#include "platform/scene/World.h"
#include "platform/ui/ContentUser.h"
#include "platform/ui/Element.h"
#include "platform/ui/SceneFile.h"
#include "platform/ui/Theme.h"

#include <algorithm>

namespace {

// The last part of a path such as UI/DialogBoxes/OfferDialogBox.
std::string FileNameOf(std::string_view inName) { return std::string(inName.substr(inName.rfind('/') + 1)); }

std::vector<std::string> SceneNames() {
    std::vector<std::string> names;
    for (const std::string& path : ContentFile::List("scenes")) {
        // Without a slash, rfind gives npos, and adding 1 wraps round to 0, so the whole name is
        // kept.
        std::string file = FileNameOf(path);
        // Cuts off the last four characters, so "scenes/Menu.xml" becomes "Menu".
        names.push_back(file.substr(0, file.size() - std::string_view(".xml").size()));
    }
    return names;
}

// The table is built at the first call, so component types have to be registered by then. Only
// those that can be created are in it, and of two with the same name the first stays.
const RecordType* FindComponentClass(std::string_view inName) {
    // Other records may have the name too.
    static const auto classes = [] {
        std::unordered_map<std::string_view, const RecordType*> byName;
        for (const RecordType* type : RecordType::Below(Component::Type()))
            if (type->create) byName.emplace(type->name, type);
        return byName;
    }();
    auto found = classes.find(inName);
    return found != classes.end() ? found->second : nullptr;
}

std::vector<std::string> ComponentClasses() {
    std::vector<std::string> names;
    for (const RecordType* type : RecordType::Below(Component::Type()))
        if (type->create) names.emplace_back(type->name);
    return names;
}

}

// Adds a new Use for each call but reads a file once per name. The walk outwards catches a
// template that contains itself, directly or through others, which would otherwise be built
// without end; using one twice side by side is fine.
SceneBuilder::Use& SceneBuilder::Open(const std::string& inName, Use* inOuter, const pugi::xml_node& inNode) {
    std::shared_ptr<const ContentFile>& file = mFiles[inName];
    if (!file) {
        std::string path = ContentFile::Find("scenes", FileNameOf(inName));
        if (path.empty())
            throw std::invalid_argument(
                fmt::format("there is no scene '{}'{}", inName, WouldHaveFitted(inName, SceneNames())));
        file = ContentFile::Read(path);
    }
    for (const Use* use = inOuter; use; use = use->outer)
        if (use->file == file) throw std::invalid_argument("the template '" + inName + "' uses itself");
    // Attributes, inner uses and queued work keep pointers to this entry, so entries of mUses must
    // not move when more are added.
    return mUses.emplace_back(Use{file, inOuter, inNode});
}

void SceneBuilder::Problem(const Attribute& inWhere, std::string_view inWhat) {
    mProblems.Add(*inWhere.use->file, inWhere.node, inWhat);
}

// Replaces {name} and {name=fallback} by the values given to this use. For "{count=3} left"
// without a value for count, the name is "count" and the fallback "3", which gives "3 left".
// Inserted text is not searched again.
std::string SceneBuilder::Filled(std::string_view inValue, const Use& inUse, const pugi::xml_node& inNode) {
    std::string filled;
    while (true) {
        size_t open = inValue.find('{');
        size_t close = inValue.find('}', std::min(open, inValue.size()));
        // Without a '{' or a '}' after it, close is npos and the character behind the brace is
        // never read. Braces that hold no name end the search, and the rest is copied as it is.
        bool isName = close != std::string_view::npos && open + 1 < close && std::isalpha(inValue[open + 1]);
        if (!isName) return filled.append(inValue);
        filled.append(inValue.substr(0, open));
        std::string_view name = inValue.substr(open + 1, close - open - 1), fallback;
        size_t equals = name.find('=');
        if (equals != std::string_view::npos) {
            fallback = name.substr(equals + 1);
            name = name.substr(0, equals);
        }
        // A value that was given wins over the fallback even if it is empty. With neither, a
        // problem is noted and the placeholder vanishes from the text.
        auto value = inUse.values.find(name);
        if (value != inUse.values.end())
            filled.append(value->second);
        else if (equals != std::string_view::npos)
            filled.append(fallback);
        else
            mProblems.Add(*inUse.file, inNode,
                          fmt::format("wants the value '{}' from who uses this template", name));
        inValue.remove_prefix(close + 1);
    }
}

// Each attribute remembers the node and the use it was written in. A template's root can receive
// attributes from another file, and their ids and errors still belong there.
std::vector<SceneBuilder::Attribute> SceneBuilder::Attributes(const pugi::xml_node& inNode, Use& inUse) {
    std::vector<Attribute> attributes;
    for (const pugi::xml_attribute& attribute : inNode.attributes()) {
        std::string value = Filled(attribute.value(), inUse, inNode);
        // An attribute whose placeholder got no value keeps its default.
        if (value.empty() && *attribute.value()) continue;
        attributes.push_back({attribute.name(), value, inNode, &inUse});
    }
    return attributes;
}

// If the root's tag is unknown, mRoot stays null and only a problem is noted, so ThrowIfAny has to
// come before mRoot is used. It also comes before the activation, so a scene with problems is
// never switched on.
Object& SceneBuilder::Build(const std::string& inName, Object& inParent) {
    pugi::xml_node none;
    Use* use = nullptr;
    try {
        use = &Open(inName, nullptr, none);
    } catch (const std::invalid_argument& error) {
        throw ContentError(error.what());
    }
    BuildElement(use->file->Root(), inParent, *use, nullptr);
    // All objects exist: now their fields may refer to any of them.
    for (auto& work : mLater)
        work();
    mProblems.ThrowIfAny();
    mRoot->SetActive(mIsRootActive);
    return *std::exchange(mRoot, nullptr);
}

// After a success Build has handed the root over and mRoot is null, so nothing is destroyed here.
SceneBuilder::~SceneBuilder() {
    // What is left if building failed
    if (mRoot) mRoot->DestroyNow();
}

// An error here costs only this one template: it is noted at the node, null is returned and the
// siblings are still built, so that one run can report several problems.
Object* SceneBuilder::BuildTemplate(const pugi::xml_node& inNode, Object& inParent, Use& inUse,
                                    const Owner* inOwner) {
    std::vector<Attribute> attributes = Attributes(inNode, inUse);
    auto name = std::find_if(attributes.begin(), attributes.end(),
                             [](auto& each) { return each.name == "template"; });
    try {
        if (name == attributes.end()) throw std::invalid_argument("wants a template");
        Use& inner = Open(name->value, &inUse, inNode);
        inner.outerOwner = inOwner;
        attributes.erase(name);
        // Attributes that the template has in braces are values for it; the others go to its root.
        const std::string& text = inner.file->Text();
        // For a template with "{label}" but no "{width}" in its text, label="Gold" becomes a value
        // and width="300" goes to the root. This must be done before BuildElement, which fills the
        // placeholders from these values.
        std::erase_if(attributes, [&](const Attribute& attribute) {
            bool isValue = text.find("{" + attribute.name + "}") != std::string::npos ||
                           text.find("{" + attribute.name + "=") != std::string::npos;
            if (isValue) inner.values[attribute.name] = attribute.value;
            return isValue;
        });
        // Content is only ever placed by a slot; without one it would disappear unnoticed.
        if (inNode.first_child() && text.find("<slot") == std::string::npos)
            throw std::invalid_argument("has content, for which the template has no <slot/>");
        return BuildElement(inner.file->Root(), inParent, inner, inOwner, std::move(attributes));
    } catch (const std::invalid_argument& error) {
        mProblems.Add(*inUse.file, inNode, error.what());
        return nullptr;
    }
}

// The tag decides, in this order: template, slot, kind of element, component class, and last a
// child that one of the parent's components reads. Elements go into the parent's content,
// components onto its object.
void SceneBuilder::BuildChildren(const pugi::xml_node& inNode, Element& ioParent, Use& inUse,
                                 const Owner* inOwner) {
    for (const pugi::xml_node& child : inNode.children()) {
        std::string_view tag = child.name();
        if (child.type() != pugi::node_element) {
            mProblems.Add(*inUse.file, inNode, "holds a text, which wants to be an attribute");
        } else if (tag == "use") {
            BuildTemplate(child, *ioParent.content, inUse, inOwner);
        } else if (tag == "slot") {
            // The content belongs to the file that uses this one, with its names and classes.
            if (inUse.outer) BuildChildren(inUse.node, ioParent, *inUse.outer, inUse.outerOwner);
        } else if (FindElementKind(tag)) {
            BuildElement(child, *ioParent.content, inUse, inOwner);
        } else if (const RecordType* type = FindComponentClass(tag)) {
            // The component is added at once, so that references can find it, but read later, when
            // all ids are known.
            Component& component = ioParent.object.Add(*type);
            mLater.push_back([this, type, &component, child, &inUse] {
                ReaderFor(inUse).ReadRecord(*type, &component, child);
            });
        } else if (Component* component = ioParent.FindForChild(tag)) {
            mLater.push_back([this, component, child, &inUse] {
                ReaderFor(inUse).ReadChild(component->DynamicType(), component, child);
            });
        } else {
            std::vector<std::string> known = ElementTags();
            for (const std::string& name : ioParent.FieldNames())
                known.push_back(name);
            // A tag with a capital letter was probably meant as a component, so only class names
            // are suggested for it.
            if (!tag.empty() && std::isupper(tag[0])) known = ComponentClasses();
            mProblems.Add(*inUse.file, child, "is unknown here" + WouldHaveFitted(tag, known));
        }
    }
}

// The order matters: the class and the components of the kind are added before the rectangle is
// registered, and names are taken before the fields, since ReadFieldsLater treats whatever is left
// as a field of some component. Returns null if the tag is unknown.
Object* SceneBuilder::BuildElement(const pugi::xml_node& inNode, Object& inParent, Use& inUse,
                                   const Owner* inOwner, std::vector<Attribute> inMore) {
    const ElementKind* kind = FindElementKind(inNode.name());
    if (!kind) {
        mProblems.Add(*inUse.file, inNode, "is unknown" + WouldHaveFitted(inNode.name(), ElementTags()));
        return nullptr;
    }
    std::vector<Attribute> attributes = Attributes(inNode, inUse);
    // The attributes of a <use> override those of the template's root.
    for (Attribute& more : inMore) {
        // A width of 100 at the root and 300 at the use leave one width of 300. "field" is exempt,
        // because both bindings apply.
        std::erase_if(attributes,
                      [&](const Attribute& each) { return each.name == more.name && more.name != "field"; });
        attributes.push_back(std::move(more));
    }
    // Stands for the element itself, where errors in defaults are reported.
    attributes.insert(attributes.begin(), {"", "", inNode, &inUse, true});

    Object& object = inParent.AddChild(inNode.name());
    if (SceneFile::onElement) SceneFile::onElement(object, inUse.file, inNode);
    // The first object made is the root. It is switched off while the rest is built, and Build
    // gives it its own state at the end.
    if (!mRoot) {
        mRoot = object;
        object.SetActive(false);
    }
    Element element(*this, object, std::move(attributes));
    if (kind->isFlat) Rectangle::Of(object);
    const Owner* owner = AddClass(element, inOwner);
    kind->make(element);
    if (kind->isFlat) {
        element.Add(Rectangle::Of(object));
        element.PlaceInParent();
    }
    // Gets the owner from above, not the element's own class: a field attribute binds the element
    // to a class further up, while its children see the new owner.
    TakeNames(element, inOwner);
    ReadFieldsLater(element);
    BuildChildren(inNode, element, inUse, owner);
    // Queued after the children, so it runs once the elements below have bound themselves to the
    // fields of this one.
    mLater.push_back([this, &object, inNode, &inUse] { Check(object, inUse, inNode); });
    return &object;
}

// Returns the owner for the children: a new one in front of the outer chain, or the outer one if
// there is no class or it is unknown.
const SceneBuilder::Owner* SceneBuilder::AddClass(Element& ioElement, const Owner* inOwner) {
    auto name = ioElement.Take("class");
    if (!name) return inOwner;
    if (const RecordType* type = FindComponentClass(*name)) {
        // It comes first, so that its fields win over those of the same name in other components.
        Component& component = ioElement.Add(ioElement.object.Add(*type));
        return &mOwners.emplace_back(Owner{&component, inOwner});
    }
    ioElement.Problem("class", fmt::format("there is no component class '{}'{}", *name,
                                           WouldHaveFitted(*name, ComponentClasses())));
    return inOwner;
}

void SceneBuilder::TakeNames(Element& ioElement, const Owner* inOwner) {
    Object& object = ioElement.object;
    if (auto isActive = ioElement.TakeAs<bool>("active")) {
        // The root has to stay off until everything is read, so its state is only remembered here.
        if (mRoot == &object)
            mIsRootActive = *isActive;
        else
            object.SetActive(*isActive);
    }
    // A template's root can be bound to a field both in the template and where that is used.
    for (Attribute& attribute : ioElement.mAttributes) {
        if (attribute.name != "field") continue;
        attribute.isTaken = true;
        // The object is named after the first field alone: "closeButtons? exit" gives
        // "closeButtons". An id replaces this name, and a name attribute replaces both.
        object.SetName(attribute.value.substr(0, attribute.value.find_first_of(" ?")));
        mLater.push_back([this, attribute, &object, inOwner] { Bind(attribute, object, inOwner); });
    }
    if (auto id = ioElement.Take("id")) {
        object.SetName(*id);
        // An id is known in the file that sets it.
        for (const Attribute& attribute : ioElement.mAttributes)
            if (attribute.name == "id" && !attribute.use->ids.emplace(*id, &object).second)
                Problem(attribute, fmt::format("the id '{}' is taken", *id));
    }
    if (auto name = ioElement.Take("name")) object.SetName(*name);
}

// Finds the component for each attribute now, so that unknown names are reported, but reads the
// value later. The attribute is copied into the work, because the element is gone by the time that
// it runs.
void SceneBuilder::ReadFieldsLater(Element& ioElement) {
    for (const Attribute& attribute : ioElement.mAttributes) {
        if (attribute.isTaken) continue;
        Component* component = ioElement.FindFor(attribute.name);
        if (!component) {
            Problem(attribute, fmt::format("has no attribute '{}'{}", attribute.name,
                                           WouldHaveFitted(attribute.name, ioElement.FieldNames())));
            continue;
        }
        mLater.push_back([this, attribute, component] {
            try {
                const Field& field = *FindFieldInFiles(component->DynamicType(), attribute.name);
                // Reads with the use that wrote the attribute, so an id passed to a template is
                // looked up first in the file that passes it.
                ReaderFor(*attribute.use).ReadText(*field.type, field.In(component), attribute.value);
            } catch (const std::invalid_argument& error) {
                Problem(attribute, fmt::format("{}: {}", attribute.name, error.what()));
            }
        });
    }
}

// Makes a reader that looks up ids from the given use outwards, so the nearest file wins when
// several have the same id. The use is captured by reference and has to outlive the reader.
FieldReader SceneBuilder::ReaderFor(const Use& inUse) {
    return FieldReader(
        *inUse.file, mProblems,
        [this, &inUse](const ValueType& type, void* reference, std::string_view id) {
            for (const Use* use = &inUse; use; use = use->outer) {
                auto found = use->ids.find(id);
                if (found == use->ids.end()) continue;
                // The nearest element with the id is final: if it doesn't fit, the search doesn't
                // go on further out but fails.
                if (Refer(type, reference, *found->second)) return;
                throw std::invalid_argument(fmt::format("#{} is not of the field's class", id));
            }
            std::vector<std::string> known;
            for (auto& [name, object] : inUse.ids)
                known.push_back(name);
            throw std::invalid_argument(
                fmt::format("there is no element with the id '{}'{}", id, WouldHaveFitted(id, known)));
        },
        [this, &inUse](std::string_view text, const pugi::xml_node& node) {
            return Filled(text, inUse, node);
        });
}

// Tries the object itself, then its components, then its children depth first, and stops at the
// first that the type accepts.
bool SceneBuilder::Refer(const ValueType& inType, void* outReference, Object& inObject) {
    if (inType.refer(outReference, &inObject)) return true;
    for (auto& component : inObject.Components())
        if (inType.refer(outReference, component.get())) return true;
    // A button can also stand for the label in it.
    for (size_t i = 0; i < inObject.ChildCount(); i++)
        if (Refer(inType, outReference, inObject.Child(i))) return true;
    return false;
}

std::vector<std::string> SceneBuilder::FieldNamesAbove(const Owner* inOwner) {
    std::vector<std::string> names;
    for (const Owner* owner = inOwner; owner; owner = owner->outer)
        for (std::string& name : FieldNamesInFiles(owner->component->DynamicType()))
            names.push_back(std::move(name));
    return names;
}

// Goes through the names one by one, and for each the nearest class above that has the field wins,
// even if the element then doesn't fit it.
void SceneBuilder::Bind(const Attribute& inFields, Object& inObject, const Owner* inOwner) {
    for (std::string name : Text::Split(inFields.value, " ", Text::Pieces::NotEmpty)) {
        // "closeButtons?" is bound only where a class has it.
        bool isOptional = name.ends_with('?');
        if (isOptional) name.pop_back();
        const Field* field = nullptr;
        const Owner* owner = inOwner;
        for (; owner; owner = owner->outer) {
            field = FindFieldInFiles(owner->component->DynamicType(), name);
            if (field) break;
        }
        if (!field) {
            if (!isOptional)
                Problem(inFields, fmt::format("no class above has a field '{}'{}", name,
                                              WouldHaveFitted(name, FieldNamesAbove(inOwner))));
            continue;
        }
        void* value = field->In(owner->component);
        // Counts the elements bound to this field of this component. The first gets 0 and the next
        // 1, which is the position in a list and, for a single reference, the sign of a second
        // claim.
        size_t index = mFilled[{owner->component, field}]++;
        bool isFitting = false;
        if (field->type->kind == ValueKind::Reference) {
            isFitting = Refer(*field->type, value, inObject);
            if (index > 0) Problem(inFields, fmt::format("another element has field=\"{}\" already", name));
        } else if (field->type->kind == ValueKind::List &&
                   field->type->element->kind == ValueKind::Reference) {
            field->type->Append(value, index, [&](void* entry) {
                isFitting = Refer(*field->type->element, entry, inObject);
            });
        }
        // Also reached with fields that are neither a reference nor a list of them, since
        // isFitting stays false for those.
        if (!isFitting)
            Problem(inFields, fmt::format("does not fit the field '{}' of {}", name,
                                          owner->component->DynamicType().name));
    }
}

// Goes up through the base types as well, so that a required field is checked no matter which
// class declares it.
void SceneBuilder::Check(Object& inObject, const Use& inUse, const pugi::xml_node& inNode) {
    for (auto& component : inObject.Components()) {
        const auto* user = dynamic_cast<ContentUser*>(component.get());
        std::string problem = user ? user->FindProblem() : "";
        if (!problem.empty()) mProblems.Add(*inUse.file, inNode, problem);
        for (const RecordType* type = &component->DynamicType(); type; type = type->base)
            for (const Field& field : type->fields)
                if (field.type->isRequired && !field.type->find(field.In(component.get())))
                    mProblems.Add(*inUse.file, inNode,
                                  fmt::format("{} needs its field '{}': no element has field=\"{}\"",
                                              component->DynamicType().name, NameInFiles(field.name),
                                              NameInFiles(field.name)));
    }
}

bool SceneFile::Exists(std::string_view inName) {
    return !ContentFile::Find("scenes", FileNameOf(inName)).empty();
}

// The theme is refreshed before any element is built. The name is set last and so replaces one
// that the file gives its root.
void SceneFile::Build(Scene& outScene) {
    Theme::Refresh();
    SceneBuilder().Build(outScene.Name(), outScene.Ground()).SetName(outScene.Name());
}

// If building throws, the temporary builder is destroyed and takes the unfinished objects with it,
// so nothing half built stays below the parent.
Object& SceneFile::Create(std::string_view inName, Object& inParent) {
    return SceneBuilder().Build(std::string(inName), inParent);
}

#pragma once
// One element of a scene file while it is built: its object, and the attributes that are still to be read.

#include "platform/scene/Object.h"
#include "platform/ui/Rectangle.h"
#include "platform/ui/SceneBuilder.h"

class Element {
public:
    Element(SceneBuilder& inBuilder, Object& inObject, std::vector<SceneBuilder::Attribute> inAttributes)
        : object(inObject), content(&inObject), mBuilder(inBuilder), mAttributes(std::move(inAttributes)) {}

    Object& object;
    Object* content; // where its children go

    // Adds a component whose fields the attributes set; if two have a field of the same name, the first one
    // gets it. If the class that the file names is a T, that component is used:
    // <button class="PriceButton"/>.
    template <class T> T& Add() {
        T* own = object.Find<T>();
        return Add(own ? *own : object.Add<T>());
    }
    template <class T> T& Add(T& inComponent) {
        components.push_back(&inComponent);
        return inComponent;
    }
    std::vector<Component*> components;

    // For attributes that aren't fields; nullopt if the file doesn't set it.
    std::optional<std::string> Take(std::string_view inName);
    bool Has(std::string_view inName) const;
    std::string Value(std::string_view inName, std::string_view inElse = {}) const;
    void Default(std::string_view inName, std::string_view inValue); // unless the file sets it
    void Problem(std::string_view inName, std::string_view inWhat);
    // Reads a value, and reports errors as for a field.
    template <class T> std::optional<T> TakeAs(std::string_view inName) {
        T value{};
        return TakeInto(inName, ValueTypeOf<T>, &value) ? std::optional(value) : std::nullopt;
    }

    // The first of its components that has the field; null if none has.
    Component* FindFor(std::string_view inAttribute) const;
    Component* FindForChild(std::string_view inTag) const;
    std::vector<std::string> FieldNames() const;

    // place, margin, width, height and so on
    void PlaceInParent();

private:
    friend class SceneBuilder;

    void TakeSizes(Rectangle& outRectangle);
    bool TakeInto(std::string_view inName, const ValueType& inType, void* outValue);

    SceneBuilder& mBuilder;
    std::vector<SceneBuilder::Attribute> mAttributes;
};

struct ElementKind {
    std::string_view tag;
    void (*make)(Element& ioElement);
    bool isFlat = true; // has a rectangle
};

// Null if there is no such tag.
const ElementKind* FindElementKind(std::string_view inTag);
std::vector<std::string> ElementTags();

#pragma once
// Builds the objects of one scene file and of the templates it uses. Creates all objects first, then sets
// their fields, which may refer to any of the objects.

#include "platform/base/ContentFile.h"
#include "platform/base/Ref.h"
#include "platform/ui/FieldReader.h"

#include <deque>
#include <functional>
#include <map>

class Component;
class Element;
class Object;

class SceneBuilder {
public:
    // The file's root element under a parent. Throws ContentError, and leaves nothing behind, if anything in
    // it is wrong.
    Object& Build(const std::string& inName, Object& inParent);
    ~SceneBuilder();

private:
    friend Element;

    // The components above an element whose fields it can be bound to.
    struct Owner {
        Component* component;
        const Owner* outer;
    };
    // One file, as it is used in one place.
    struct Use {
        std::shared_ptr<const ContentFile> file;
        Use* outer = nullptr;
        pugi::xml_node node; // the <use> in the outer file
        const Owner* outerOwner = nullptr;
        std::map<std::string, std::string, std::less<>> values; // for {name}
        std::map<std::string, Object*, std::less<>> ids;
    };
    struct Attribute {
        std::string name;
        std::string value;
        pugi::xml_node node;
        Use* use;
        bool isTaken = false;
    };

    Use& Open(const std::string& inName, Use* inOuter, const pugi::xml_node& inNode);
    std::string Filled(std::string_view inValue, const Use& inUse, const pugi::xml_node& inNode);
    std::vector<Attribute> Attributes(const pugi::xml_node& inNode, Use& inUse);
    void Problem(const Attribute& inWhere, std::string_view inWhat);

    void BuildChildren(const pugi::xml_node& inNode, Element& ioParent, Use& inUse, const Owner* inOwner);
    Object* BuildElement(const pugi::xml_node& inNode, Object& inParent, Use& inUse, const Owner* inOwner,
                         std::vector<Attribute> inMore = {});
    const Owner* AddClass(Element& ioElement, const Owner* inOwner);
    void TakeNames(Element& ioElement, const Owner* inOwner);
    void ReadFieldsLater(Element& ioElement);
    Object* BuildTemplate(const pugi::xml_node& inNode, Object& inParent, Use& inUse, const Owner* inOwner);

    void Bind(const Attribute& inFields, Object& inObject, const Owner* inOwner);
    static std::vector<std::string> FieldNamesAbove(const Owner* inOwner);
    static bool Refer(const ValueType& inType, void* outReference, Object& inObject);
    FieldReader ReaderFor(const Use& inUse);
    void Check(Object& inObject, const Use& inUse, const pugi::xml_node& inNode);

    ContentProblems mProblems;
    std::map<std::string, std::shared_ptr<const ContentFile>> mFiles; // each is looked for once in a load
    std::deque<Use> mUses;
    std::deque<Owner> mOwners;
    std::vector<std::function<void()>> mLater;
    std::map<std::pair<const void*, const Field*>, size_t> mFilled; // how many elements are bound to a field
    Ref<Object> mRoot;                                              // until all is done
    bool mIsRootActive = true;
};

/*
 * Keeps one register of methods that can be called by name, filled by static initialisers and
 * searched by class and name. A call walks up the object tree to the first component whose class
 * or base class lists the name, then runs the stored function on it.
 */
#include "platform/ui/Methods.h"

#include "platform/base/Log.h"
#include "platform/scene/Object.h"

#include <unordered_map>
#include <vector>

namespace {

struct Listed {
    const RecordType& (*type)(); // called later, once all files have been initialised
    std::string_view name;
    Methods::Method method;
};

std::vector<Listed>& List() {
    // Created at first use, so it exists for registrations from other files, whatever order they
    // are initialised in.
    static std::vector<Listed> list;
    return list;
}

}

bool Methods::Add(const RecordType& (*inClass)(), std::string_view inName, Method inMethod) {
    List().push_back({inClass, inName, std::move(inMethod)});
    return true;
}

const Methods::Method* Methods::Find(const RecordType& inClass, std::string_view inName) {
    // Built once, at the first look-up, with pointers into the list. All methods must have been
    // added by then.
    static const auto byName = [] {
        std::unordered_map<std::string_view, std::vector<const Listed*>> methods;
        for (const Listed& listed : List())
            methods[listed.name].push_back(&listed);
        return methods;
    }();
    auto found = byName.find(inName);
    if (found == byName.end()) return nullptr;
    // Starts at the class itself, so its own entry wins over an inherited one.
    for (const RecordType* type = &inClass; type; type = type->base)
        for (const Listed* listed : found->second)
            if (&listed->type() == type) return &listed->method;
    return nullptr;
}

Component* Methods::FindOwner(const Object& inObject, std::string_view inName) {
    for (const Object* object = &inObject; object; object = object->Parent())
        for (auto& component : object->Components())
            if (Find(component->DynamicType(), inName)) return component.get();
    return nullptr;
}

void Methods::Call(const Object& inObject, std::string_view inName, const std::string& inText) {
    if (Component* owner = FindOwner(inObject, inName))
        (*Find(owner->DynamicType(), inName))(*owner, inText);
    else
        Log::Warning(fmt::format("Nothing at or above {} has a method {}", inObject.Name(), inName));
}

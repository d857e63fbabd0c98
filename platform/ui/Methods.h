#pragma once
// Methods that scene files and animations call by name:
//
//     COMPONENT_METHOD(PackScreen, TurnNextCard)      // in the class's .cpp
//     <button click="TurnNextCard"/>                  // in a scene, below the component that has it
//
// A method takes nothing, or one text.

#include "platform/scene/Component.h"

#include <functional>
#include <string>
#include <string_view>
#include <type_traits>

namespace Methods {

using Method = std::function<void(Component&, const std::string&)>;

bool Add(const RecordType& (*inClass)(), std::string_view inName, Method inMethod);
// The class's own or an inherited method; null if there is none.
const Method* Find(const RecordType& inClass, std::string_view inName);
// The nearest component at or above the object that has it; null if none has.
Component* FindOwner(const Object& inObject, std::string_view inName);
template <class Class, auto method> void Run(Component& inComponent, const std::string& inText) {
    auto& component = static_cast<Class&>(inComponent);
    if constexpr (std::is_invocable_v<decltype(method), Class&, const std::string&>)
        (component.*method)(inText);
    else
        (component.*method)();
}
// If there is no such method, it only logs a warning.
void Call(const Object& inObject, std::string_view inName, const std::string& inText = "");

}

#define COMPONENT_METHOD(Class, Name)                                                                        \
    [[maybe_unused]] static const bool RECORD_UNIQUE(methodIsListed, __COUNTER__) =                          \
        Methods::Add(&Class::Type, #Name, Methods::Run<Class, &Class::Name>);

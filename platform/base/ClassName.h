#pragma once
// The name of an object's class, as the log and the crash reports show it: "GameReadyState".

#include <string>
#include <typeinfo>

std::string ClassName(const std::type_info& inType);
template <class T> std::string ClassNameOf(const T& inObject) { return ClassName(typeid(inObject)); }

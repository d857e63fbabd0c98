#pragma once
// What a criteria path yields: nothing, a truth value, a number, a text, an enumeration's value or an object
// of the game.

#include "platform/base/Enum.h"
#include "platform/base/Ref.h"

#include <concepts>
#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeinfo>
#include <utility>
#include <variant>

class CriteriaKind;
class CriteriaValue;
template <class T> CriteriaKind& CriteriaKindOf();

namespace CriteriaDetail {

// The class whose criteria apply to an object.
template <class T> struct Base { using Type = T; };
template <class T>
requires requires { typename T::CriteriaBase; }
struct Base<T> {
    using Type = typename T::CriteriaBase;
};
template <class T> using BaseOf = typename Base<T>::Type;

template <class T>
concept Plain =
    std::is_arithmetic_v<T> || std::is_enum_v<T> || std::convertible_to<const T&, std::string_view>;
template <class T>
concept Pointer = !Plain<T> && requires(const T& pointer) {
    *pointer;
    static_cast<bool>(pointer);
};
template <class T>
concept Object = !Plain<T> && !Pointer<T> && !std::same_as<T, CriteriaValue>;

}

class CriteriaValue {
public:
    CriteriaValue() = default;
    CriteriaValue(std::nullptr_t) {}
    CriteriaValue(const char* inText) : mValue(std::string(inText)) {}
    CriteriaValue(std::string_view inText) : mValue(std::string(inText)) {}
    CriteriaValue(std::string inText) : mValue(std::move(inText)) {}
    template <class T>
    requires(std::same_as<T, bool> || std::same_as<T, int32_t> || std::same_as<T, int64_t> ||
             std::same_as<T, float> || std::same_as<T, double>) CriteriaValue(T inValue)
        : mValue(inValue) {}
    template <NamedEnum T>
    CriteriaValue(T inValue) : mValue(EnumValue{&EnumTypeOf<T>(), static_cast<int64_t>(inValue)}) {}

    // An object that is passed by reference isn't kept alive, so the value has to be used at once. A
    // temporary object, or one in a shared_ptr, lives as long as the value. A null pointer gives none.
    template <class T>
    requires CriteriaDetail::Object<std::remove_cvref_t<T>> CriteriaValue(T&& inObject) {
        using Class = std::remove_cvref_t<T>;
        if constexpr (std::is_lvalue_reference_v<T>)
            Hold(std::shared_ptr<const Class>(std::shared_ptr<void>(), &inObject));
        else
            Hold(std::make_shared<const Class>(std::move(inObject)));
    }
    template <class T>
    requires CriteriaDetail::Pointer<std::remove_cvref_t<T>> CriteriaValue(T&& inPointer) {
        using Class = std::remove_cvref_t<decltype(*inPointer)>;
        constexpr bool sharesObject = CriteriaDetail::Object<Class> &&
                                      !std::is_pointer_v<std::remove_cvref_t<T>> &&
                                      std::is_constructible_v<std::shared_ptr<const Class>, T>;
        if (!inPointer) return;
        if constexpr (sharesObject)
            Hold(std::shared_ptr<const Class>(std::forward<T>(inPointer)));
        else
            *this = CriteriaValue(*std::forward<T>(inPointer));
    }

    bool IsNone() const { return std::holds_alternative<std::monostate>(mValue); }

    // Null if the value is of another type: numbers are not converted.
    template <class T> const T* Find() const {
        if constexpr (std::is_same_v<T, std::string> || std::is_arithmetic_v<T>) {
            return std::get_if<T>(&mValue);
        } else {
            using Base = CriteriaDetail::BaseOf<T>;
            auto* object = std::get_if<Object>(&mValue);
            if (!object || object->kind != &CriteriaKindOf<Base>()) return nullptr;
            auto* base = static_cast<const Base*>(object->address.get());
            if constexpr (std::is_same_v<T, Base>)
                return base;
            else
                return dynamic_cast<const T*>(base);
        }
    }
    // The same, but throws instead of returning null.
    template <class T> const T& Get() const {
        if (IsNone()) throw MissingTarget();
        const T* value = Find<T>();
        if (!value) throw std::bad_cast();
        return *value;
    }

    // As texts show it. Throws for none and for objects.
    std::string ToText() const;
    // For comparisons by size: true is 1, none is 0, a text is parsed. Empty if the value isn't a number.
    std::optional<float> ToNumber() const;

    // Values of different types are never equal, not even 1 and 1.0.
    bool operator==(const CriteriaValue&) const = default;

private:
    friend class CriteriaKind;

    struct EnumValue {
        const EnumType* type;
        int64_t number;
        bool operator==(const EnumValue&) const = default;
    };
    struct Object {
        const CriteriaKind* kind;
        std::shared_ptr<const void> address; // of the CriteriaBase
        bool operator==(const Object&) const = default;
    };

    template <class T> void Hold(std::shared_ptr<const T> inObject) {
        using Base = CriteriaDetail::BaseOf<T>;
        mValue = Object{&CriteriaKindOf<Base>(), std::shared_ptr<const Base>(std::move(inObject))};
    }

    std::variant<std::monostate, bool, int32_t, int64_t, float, double, std::string, EnumValue, Object>
        mValue;
};

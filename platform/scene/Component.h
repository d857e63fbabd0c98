#pragma once
// What an object does. A component is a class with a life cycle; a scene file may name it and set its fields.
//
//     class ScoreLabel : public Component {
//     public:
//         COMPONENT(ScoreLabel, Component, side, label)   // the fields a scene sets and a copy takes along
//         int32_t side = 0;
//         Ref<Label> label;
//     protected:
//         void Created() override { ... }
//     };
//     COMPONENT_TYPE(ScoreLabel)                           // in one .cpp
//
// Order of calls: Created once, when the object and all its parents are active for the first time, before the
// call that activates them returns; Enabled; Started before the first Step; Step and LateStep in each frame;
// Disabled, when the flags have already changed; Destroyed, if it was ever created. Other code may set a
// component up before Created, which mustn't undo that.

#include "platform/base/Record.h"
#include "platform/base/Ref.h"
#include "platform/scene/Routine.h"

class Object;
class World;

class Component : public Referable {
public:
    Component() = default;
    Component(const Component&) = delete;
    Component& operator=(const Component&) = delete;
    virtual ~Component() = default;

    RECORD(Component)
    virtual const RecordType& DynamicType() const { return Type(); }

    // The object it is on. Throws in a constructor, where there is none yet.
    Object& GetObject() const;

    // The component's own switch, independent of the object's.
    bool IsEnabled() const { return mIsEnabled; }
    void SetEnabled(bool inEnabled);
    // Enabled, on an object that is active with all its parents.
    bool IsOn() const;

    // While the object is hidden, nothing is started, and the handle says that it isn't running.
    RoutineHandle StartRoutine(Routine inRoutine);
    void StopRoutines();

protected:
    virtual void Created() {}
    virtual void Enabled() {}
    virtual void Started() {}
    virtual void Step() {}
    virtual void LateStep() {}
    virtual void Disabled() {}
    virtual void Destroyed() {}

    // Told when the object has another parent, or when its tree below has changed: children came, left,
    // changed places, were shown or hidden. Changes below are told upwards until a component returns true.
    virtual bool TreeChanged() { return false; }

private:
    friend class Object;
    friend class World;

    virtual bool HasStep() const { return false; }
    virtual bool HasLateStep() const { return false; }

    Object* mObject = nullptr;
    int mPlaceInSteps = -1;
    int mPlaceInLateSteps = -1;
    bool mIsEnabled = true;
    bool mWasCreated = false;
    bool mRuns = false; // Enabled has been called, Disabled not yet
    bool mWasStarted = false;
};

#define COMPONENT(Class, Base, ...)                                                                          \
    DERIVED_RECORD(Class, Base, __VA_ARGS__)                                                                 \
    const RecordType& DynamicType() const override { return Type(); }                                        \
    /* Only classes that override a step are called each frame. */                                           \
    bool HasStep() const override { return !std::is_same_v<decltype(&Class::Step), void (Component::*)()>; } \
    bool HasLateStep() const override {                                                                      \
        return !std::is_same_v<decltype(&Class::LateStep), void (Component::*)()>;                           \
    }

#define COMPONENT_TYPE(Class) RECORD_TYPE(Class)

// Casts a component to a class, or returns null if it isn't one. This happens thousands of times a frame and
// dynamic_cast takes ten times as long, so that is only for classes without COMPONENT.
template <class T> T* As(Component* inComponent) {
    if constexpr (IsRecord<T>)
        return inComponent->DynamicType().IsA(T::Type()) ? static_cast<T*>(inComponent) : nullptr;
    else
        return dynamic_cast<T*>(inComponent);
}

// Fields that refer to other parts of the scene: Ref<Object> and Ref to any component class.
template <class T> struct ValueTraits<Ref<T>> {
    static constexpr ValueType Make() {
        ValueType type = RecordDetail::Plain<Ref<T>>(ValueKind::Reference);
        type.clear = RecordDetail::Clear<Ref<T>>;
        type.find = [](const void* reference) -> Referable* {
            return static_cast<const Ref<T>*>(reference)->Find();
        };
        type.refer = [](void* reference, Referable* target) {
            T* fitting = dynamic_cast<T*>(target);
            *static_cast<Ref<T>*>(reference) = fitting;
            return fitting || !target;
        };
        return type;
    }
};

// A reference that the component can't work without: a scene that doesn't set it is refused.
template <class T> class Required : public Ref<T> {
public:
    using Ref<T>::Ref;
    Required& operator=(Ref<T> inTarget) {
        Ref<T>::operator=(std::move(inTarget));
        return *this;
    }
};

template <class T> struct ValueTraits<Required<T>> {
    static constexpr ValueType Make() {
        ValueType type = ValueTraits<Ref<T>>::Make();
        type.isRequired = true;
        return type;
    }
};

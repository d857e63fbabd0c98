/*
 * Ties a component's switch and routines to the activity of its object, leaving the work to World.
 */
#include "platform/scene/Component.h"

#include "platform/scene/World.h"

RECORD_TYPE(Component)

Object& Component::GetObject() const {
    if (!mObject) throw MissingTarget();
    return *mObject;
}

void Component::SetEnabled(bool inEnabled) {
    if (mIsEnabled == inEnabled) return;
    mIsEnabled = inEnabled;
    // On a hidden object the flag is only stored, since the component isn't on before or after the
    // change.
    if (mObject && mObject->IsActiveWithParents()) World::Get().CatchUp({*this});
}

bool Component::IsOn() const { return mIsEnabled && mObject && mObject->IsActiveWithParents(); }

RoutineHandle Component::StartRoutine(Routine inRoutine) {
    if (!mObject || !mObject->IsActiveWithParents()) return {};
    return World::Get().GetRoutines().Start(*this, std::move(inRoutine));
}

void Component::StopRoutines() { World::Get().GetRoutines().StopAll(*this); }

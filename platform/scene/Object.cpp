/*
 * Maintains a tree of objects and their components. SetActive, SetParent, AddChild and CopyTo end
 * in SpreadActivity, which updates the cached mIsActiveWithParents down the tree and hands the
 * affected components to World::CatchUp. TellTreeChanged works the other way and asks components
 * from a parent upwards. Copies are built detached, get their references redirected and join the
 * tree last. Destruction switches the object off first, then buries its parts and leaves the
 * memory to World.
 */
#include "platform/scene/Object.h"

#include "platform/scene/Transform.h"
#include "platform/scene/World.h"

#include <algorithm>
#include <stdexcept>

namespace {

using Copies = std::unordered_map<const Referable*, Referable*>;

// Replaces references in a copied value with references to the copies.
void Redirect(const ValueType& inType, void* inValue, const Copies& inCopies) {
    // The callbacks for lists and maps capture nothing, so the type and the copies reach them
    // through the context pointer.
    struct Redirecting {
        const ValueType& type;
        const Copies& copies;
    } redirecting{inType, inCopies};

    switch (inType.kind) {
    case ValueKind::Reference:
        // A target outside the copied tree isn't in the map, so the copy goes on referring to the
        // same object as the original.
        if (auto copy = inCopies.find(inType.find(inValue)); copy != inCopies.end())
            inType.refer(inValue, copy->second);
        break;
    case ValueKind::Record:
        for (const RecordType* type = &inType.record(); type; type = type->base)
            for (const Field& field : type->fields)
                Redirect(*field.type, field.In(inValue), inCopies);
        break;
    case ValueKind::Maybe:
        if (const void* value = inType.get(inValue))
            Redirect(*inType.element, const_cast<void*>(value), inCopies);
        break;
    case ValueKind::List:
        inType.eachElement(inValue, &redirecting, [](void* context, const void* element) {
            auto& redirecting = *static_cast<Redirecting*>(context);
            Redirect(*redirecting.type.element, const_cast<void*>(element), redirecting.copies);
        });
        break;
    case ValueKind::Map:
        // Only the values of a map are redirected; its keys stay as they were copied.
        inType.eachPair(inValue, &redirecting, [](void* context, const void*, const void* value) {
            auto& redirecting = *static_cast<Redirecting*>(context);
            Redirect(*redirecting.type.element, const_cast<void*>(value), redirecting.copies);
        });
        break;
    default:
        break;
    }
}

}

Object::Object(Scene& inScene, std::string inName) : mScene(&inScene), mName(std::move(inName)) {
    World::Get().mObjectCount++;
}

Object::~Object() {
    ForgetReferences();
    mComponents.clear();
    // Children are held by plain pointers. The parent's own list isn't touched here, so DestroyNow
    // takes an object out of it beforehand.
    for (Object* child : mChildren)
        delete child;
    World::Get().mObjectCount--;
}

// Root objects hang below the scene's Ground, which this hides. Code that must reach the ground
// too follows mParent instead.
Object* Object::Parent() const { return mParent != &mScene->Ground() ? mParent : nullptr; }

Object& Object::Top() {
    Object* top = this;
    while (Object* parent = top->Parent())
        top = parent;
    return *top;
}

Object* Object::FindChild(std::string_view inPath) const {
    // Without a slash, find gives npos and the whole path is one name. "Arrow/Finger" gives 5:
    // "Arrow" is compared here and "Finger" is looked up below it.
    size_t end = std::min(inPath.find('/'), inPath.size());
    for (Object* child : mChildren) {
        if (child->mName != inPath.substr(0, end)) continue;
        if (end == inPath.size()) return child;
        // Siblings may share a name, so if the rest of the path isn't below this one, the search
        // goes on with the next.
        if (Object* found = child->FindChild(inPath.substr(end + 1))) return found;
    }
    return nullptr;
}

Object& Object::AddChild(std::string inName) {
    auto* child = new Object(*mScene, std::move(inName));
    child->mParent = this;
    mChildren.push_back(child);
    child->SpreadActivity();
    return *child;
}

Transform& Object::GetTransform() {
    if (!mTransform) mTransform = std::make_unique<Transform>(*this);
    return *mTransform;
}

void Object::TakeFromParent() {
    if (!mParent) return;
    std::erase(mParent->mChildren, this);
    // mParent is cleared before the call, so components that react already find the object
    // detached.
    std::exchange(mParent, nullptr)->TellTreeChanged();
}

void Object::TellTreeChanged() {
    for (const Object* object = this; object; object = object->mParent)
        for (auto& component : object->mComponents)
            if (component->TreeChanged()) return;
}

void Object::MoveToScene(Scene& inScene) {
    mScene = &inScene;
    for (Object* child : mChildren)
        child->MoveToScene(inScene);
}

void Object::SetParent(Object& inParent) {
    // Checked before anything changes, so that a refused move leaves the tree as it was. Passing
    // the object itself as the parent is refused too.
    for (const Object* above = &inParent; above; above = above->mParent)
        if (above == this) throw std::logic_error("An object cannot be moved below itself: " + mName);
    TakeFromParent();
    mParent = &inParent;
    inParent.mChildren.push_back(this);
    if (mScene != inParent.mScene) MoveToScene(*inParent.mScene);
    for (auto& component : mComponents)
        component->TreeChanged();
    inParent.TellTreeChanged();
    SpreadActivity();
}

size_t Object::SiblingIndex() const {
    if (!mParent) return 0;
    return static_cast<size_t>(std::find(mParent->mChildren.begin(), mParent->mChildren.end(), this) -
                               mParent->mChildren.begin());
}

void Object::SetSiblingIndex(size_t inIndex) {
    if (!mParent || SiblingIndex() == inIndex) return;
    auto& siblings = mParent->mChildren;
    std::erase(siblings, this);
    // The index counts without the object, which has just been removed. In A, B, C, moving A to 1
    // leaves B, C and gives B, A, C; an index of 9 is cut to 2, the last place.
    siblings.insert(siblings.begin() + static_cast<std::ptrdiff_t>(std::min(inIndex, siblings.size())), this);
    mParent->TellTreeChanged();
}

void Object::SetActive(bool inActive) {
    // A destroyed object stays off, so code that runs during its burial can't switch it on again.
    if (mIsActive == inActive || mIsDestroyed) return;
    mIsActive = inActive;
    if (mParent) mParent->TellTreeChanged();
    SpreadActivity();
}

void Object::MarkActivity(bool inParentsActive, std::vector<Ref<Component>>& outChanged) {
    bool active = mIsActive && inParentsActive;
    // If nothing changes here, nothing changes below either. When a parent is hidden, a child
    // whose own flag was already off ends the walk for its whole branch.
    if (active == mIsActiveWithParents) return;
    mIsActiveWithParents = active;
    for (auto& component : mComponents)
        outChanged.emplace_back(*component);
    for (Object* child : mChildren)
        child->MarkActivity(active, outChanged);
}

void Object::SpreadActivity() {
    // Collects first and calls afterwards, so that all flags are final before component code runs.
    // That code may destroy components in the list, hence the Refs.
    std::vector<Ref<Component>> changed;
    MarkActivity(mParent && mParent->mIsActiveWithParents, changed);
    if (!changed.empty()) World::Get().CatchUp(changed);
}

void Object::Attach(std::unique_ptr<Component> inComponent) {
    Component& component = *inComponent;
    component.mObject = this;
    mComponents.push_back(std::move(inComponent));
    if (mParent) mParent->TellTreeChanged();
    // On an object that isn't active yet, the component waits until SpreadActivity reaches it.
    if (mIsActiveWithParents) World::Get().CatchUp({component});
}

Component& Object::Add(const RecordType& inClass) {
    // The check makes the static_cast below valid, as create returns an untyped pointer.
    if (!inClass.create || !inClass.IsA(Component::Type()))
        throw std::logic_error("Not a class of components: " + std::string(inClass.name));
    auto* component = static_cast<Component*>(inClass.create());
    Attach(std::unique_ptr<Component>(component));
    return *component;
}

Object& Object::CopyTo(Object& inParent) const {
    Copies copies;
    // Built without a parent, so that nothing in it runs before it is whole.
    auto build = [&](auto& self, const Object& from) -> Object* {
        auto* copy = new Object(*inParent.mScene, from.mName);
        copy->mIsActive = from.mIsActive;
        copies[&from] = copy;
        // An original without a transform gets a copy without one, which is then also where its
        // parent is.
        if (from.mTransform) copy->GetTransform().SetLocal(*from.mTransform);
        for (auto& component : from.mComponents) {
            Component& added = copy->Add(component->DynamicType());
            // The switch isn't one of the record's fields, so DeepCopy wouldn't take it along.
            added.mIsEnabled = component->mIsEnabled;
            copies[component.get()] = &added;
            DeepCopy(component->DynamicType(), component.get(), &added);
        }
        for (Object* child : from.mChildren) {
            Object* childCopy = self(self, *child);
            childCopy->mParent = copy;
            copy->mChildren.push_back(childCopy);
        }
        return copy;
    };
    Object* copy = build(build, *this);

    // Needs the finished map: a component may refer to a part that was copied after it.
    for (auto& [original, part] : copies)
        if (auto* component = dynamic_cast<Component*>(part))
            for (const RecordType* type = &component->DynamicType(); type; type = type->base)
                for (const Field& field : type->fields)
                    Redirect(*field.type, field.In(component), copies);

    copy->mParent = &inParent;
    inParent.mChildren.push_back(copy);
    inParent.TellTreeChanged();
    copy->SpreadActivity();
    return *copy;
}

// Queues a Ref, so the object may still be destroyed by other means before the queue is worked
// off.
void Object::Destroy() { World::Get().mToDestroy.emplace_back(*this); }

void Object::DestroyNow() {
    if (mIsDestroyed) return;
    mIsDestroyed = true;
    mIsActive = false;
    // Comes before the burial, so that components are switched off while the tree is still whole.
    SpreadActivity();

    // A component's Destroyed may destroy parts of the tree, so each loop checks what is left.
    auto bury = [](auto& self, Object& object) -> void {
        object.mIsDestroyed = true;
        for (size_t i = 0; i < object.mComponents.size(); i++) {
            Component& component = *object.mComponents[i];
            // The flag is cleared before the call, so Destroyed runs at most once, and not at all
            // for a component that was never created.
            if (std::exchange(component.mWasCreated, false)) World::Guarded([&] { component.Destroyed(); });
            component.StopRoutines();
            component.ForgetReferences();
        }
        for (size_t i = 0; i < object.mChildren.size(); i++)
            self(self, *object.mChildren[i]);
        object.ForgetReferences();
    };
    bury(bury, *this);
    // The parent must let go before World becomes the owner, or both would delete the object.
    TakeFromParent();
    World::Get().Bury(std::unique_ptr<Object>(this));
}

#pragma once
// A part of a scene: a name, a place in the tree, and components. Objects belong to their parent, or to their
// scene. Use a Ref<Object> to refer to one beyond the current frame.

#include "platform/base/Ref.h"
#include "platform/scene/Component.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

class Scene;
class Transform;

enum class Hidden { Skip, Include };

class Object final : public Referable {
public:
    ~Object() override;

    const std::string& Name() const { return mName; }
    void SetName(std::string inName) { mName = std::move(inName); }

    // The tree, hidden children included.
    Object* Parent() const; // null for a root object of a scene
    Object& Top();
    Scene& GetScene() const { return *mScene; }
    size_t ChildCount() const { return mChildren.size(); }
    Object& Child(size_t inIndex) const { return *mChildren.at(inIndex); }
    Object* FindChild(std::string_view inPath) const; // "Arrow/Finger"; null if there is none
    Object& AddChild(std::string inName);
    void SetParent(Object& inParent); // becomes the last child
    size_t SiblingIndex() const;
    void SetSiblingIndex(size_t inIndex); // the final index; past the end is the last place

    bool IsActive() const { return mIsActive; } // its own flag
    bool IsActiveWithParents() const { return mIsActiveWithParents; }
    void SetActive(bool inActive);

    // Its place in the 3D world, created by the first GetTransform. FindTransform returns null if there is
    // none: then the object is where its parent is.
    Transform& GetTransform();
    const Transform* FindTransform() const { return mTransform.get(); }

    // Components, in the order in which they were added.
    template <class T> T& Add() {
        auto component = std::make_unique<T>();
        T& added = *component;
        Attach(std::move(component));
        return added;
    }
    Component& Add(const RecordType& inClass);
    const std::vector<std::unique_ptr<Component>>& Components() const { return mComponents; }

    // The first component of a class or of one that derives from it: on this object; on it or below, in tree
    // order; on it or above. Null if there is none.
    template <class T> T* Find() const {
        for (auto& component : mComponents)
            if (T* found = As<T>(component.get())) return found;
        return nullptr;
    }
    template <class T> T* FindBelow(Hidden inHidden = Hidden::Skip) const {
        if (inHidden == Hidden::Skip && !mIsActiveWithParents) return nullptr;
        if (T* found = Find<T>()) return found;
        for (Object* child : mChildren)
            if (T* found = child->FindBelow<T>(inHidden)) return found;
        return nullptr;
    }
    template <class T> T* FindAbove() const {
        for (const Object* object = this; object; object = object->Parent())
            if (T* found = object->Find<T>()) return found;
        return nullptr;
    }
    template <class T> T& Get() const {
        T* found = Find<T>();
        if (!found) throw MissingTarget();
        return *found;
    }
    template <class T> std::vector<Ref<T>> FindAllBelow(Hidden inHidden = Hidden::Skip) const {
        std::vector<Ref<T>> found;
        Collect(found, inHidden);
        return found;
    }

    // A copy under a parent, with the fields that scenes set. References between the copied parts point into
    // the copy; listeners and state that code has added aren't copied.
    Object& CopyTo(Object& inParent) const;

    // Destroys it at the end of the frame; until then it counts as existing.
    void Destroy();
    // Destroys it at once. Only its memory is kept to the end of the frame, because its own code may be
    // running.
    void DestroyNow();
    bool IsDestroyed() const { return mIsDestroyed; }

private:
    friend class Component;
    friend class Scene;
    friend class World;

    Object(Scene& inScene, std::string inName);

    template <class T> void Collect(std::vector<Ref<T>>& outFound, Hidden inHidden) const {
        if (inHidden == Hidden::Skip && !mIsActiveWithParents) return;
        for (auto& component : mComponents)
            if (T* found = As<T>(component.get())) outFound.emplace_back(found);
        for (Object* child : mChildren)
            child->Collect(outFound, inHidden);
    }

    void Attach(std::unique_ptr<Component> inComponent);
    void TakeFromParent();
    void TellTreeChanged(); // after a change among its children
    void MoveToScene(Scene& inScene);
    // To call after a change of a flag or of the parent.
    void SpreadActivity();
    void MarkActivity(bool inParentsActive, std::vector<Ref<Component>>& outChanged);

    Scene* mScene;
    std::string mName;
    Object* mParent = nullptr;
    std::vector<Object*> mChildren;
    std::vector<std::unique_ptr<Component>> mComponents;
    std::unique_ptr<Transform> mTransform;
    bool mIsActive = true;
    bool mIsActiveWithParents = false;
    bool mIsDestroyed = false;
};

#pragma once
// Ref<T>: a reference to an object that may be destroyed. From then on it reads as null, and using a null Ref
// throws. Main thread only.

#include <cstddef>
#include <cstdint>
#include <stdexcept>
#include <type_traits>
#include <utility>

struct MissingTarget : std::logic_error {
    MissingTarget() : std::logic_error("The object is missing or has been destroyed") {}
};

// Base of whatever can be referred to.
class Referable {
public:
    Referable() = default;
    Referable(const Referable&) {}
    Referable& operator=(const Referable&) { return *this; }

    virtual ~Referable() { ForgetReferences(); }

protected:
    // Every existing Ref to this object reads as null from now on; new ones work again.
    void ForgetReferences() {
        if (!mAnchor) return;
        mAnchor->target = nullptr;
        Release(mAnchor);
        mAnchor = nullptr;
    }

private:
    template <class T> friend class Ref;

    struct Anchor {
        const Referable* target;
        uint32_t count;
    };

    static void Release(Anchor* inAnchor) {
        if (--inAnchor->count == 0) delete inAnchor;
    }

    Anchor* GetAnchor() const {
        if (!mAnchor) mAnchor = new Anchor{this, 1};
        return mAnchor;
    }

    mutable Anchor* mAnchor = nullptr;
};

template <class T> class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* inTarget) { Hold(inTarget ? inTarget->GetAnchor() : nullptr); }
    Ref(T& inTarget) { Hold(inTarget.GetAnchor()); }
    Ref(const Ref& inOther) { Hold(inOther.mAnchor); }
    Ref(Ref&& inOther) noexcept : mAnchor(std::exchange(inOther.mAnchor, nullptr)) {}
    template <class Derived>
    requires(std::is_base_of_v<T, Derived> && !std::is_same_v<T, Derived>) Ref(const Ref<Derived>& inOther) {
        Hold(inOther.mAnchor);
    }
    ~Ref() { Drop(); }

    Ref& operator=(Ref inOther) noexcept {
        std::swap(mAnchor, inOther.mAnchor);
        return *this;
    }

    // Returns null instead of throwing, to test and use the target at once: if (T* card = mCard.Find()) ...
    T* Find() const {
        return mAnchor && mAnchor->target ? static_cast<T*>(const_cast<Referable*>(mAnchor->target))
                                          : nullptr;
    }
    T& Get() const {
        T* target = Find();
        if (!target) throw MissingTarget();
        return *target;
    }
    T* operator->() const { return &Get(); }
    T& operator*() const { return Get(); }
    explicit operator bool() const { return mAnchor && mAnchor->target; }

    bool operator==(const Ref& inOther) const { return Find() == inOther.Find(); }
    bool operator==(const T* inTarget) const { return Find() == inTarget; }
    bool operator==(std::nullptr_t) const { return !*this; }

private:
    template <class Other> friend class Ref;

    void Hold(Referable::Anchor* inAnchor) {
        mAnchor = inAnchor;
        if (mAnchor) mAnchor->count++;
    }
    void Drop() {
        if (mAnchor) Referable::Release(mAnchor);
        mAnchor = nullptr;
    }

    Referable::Anchor* mAnchor = nullptr;
};

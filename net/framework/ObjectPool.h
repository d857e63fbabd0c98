#pragma once
// Objects that are used again, so that sending and receiving soon need no new memory. Any thread may take and
// return them.
//
//     Pooled<RawPacket> packet = PoolsAPI::Get<RawPacket>();    // goes back by itself
//
// An object comes as its Reset() leaves it, or like new if the class has none.

#include "platform/base/ClassName.h"

#include <algorithm>
#include <memory>
#include <mutex>
#include <string>
#include <utility>
#include <vector>

class IPoolBaseExtended {
public:
    virtual ~IPoolBaseExtended() = default;
    // Frees a small part of the idle objects, unless new ones had to be made since the last call. Returns how
    // many.
    virtual size_t TryShrinkPool() = 0;
};

template <class T> class ObjectPool : public IPoolBaseExtended {
public:
    struct Return {
        ObjectPool* pool = nullptr;
        void operator()(T* inObject) const { pool->TakeBack(std::unique_ptr<T>(inObject)); }
    };
    using Loan = std::unique_ptr<T, Return>;

    explicit ObjectPool(size_t inInitialCapacity = 1) : mInitialCapacity(inInitialCapacity) {}

    Loan Get() {
        {
            std::lock_guard guard(mLock);
            if (!mIdle.empty()) {
                Loan object(mIdle.back().release(), Return{this});
                mIdle.pop_back();
                return object;
            }
            mGenerationCounter++;
        }
        return Loan(new T(), Return{this});
    }

    size_t TryShrinkPool() override {
        std::vector<std::unique_ptr<T>> released; // outside the lock
        std::lock_guard guard(mLock);
        if (std::exchange(mGenerationCounter, 0) > 0 || mIdle.size() <= mInitialCapacity) return 0;
        size_t count = std::max<size_t>(1, (mIdle.size() - mInitialCapacity) / 20);
        std::move(mIdle.end() - static_cast<ptrdiff_t>(count), mIdle.end(), std::back_inserter(released));
        mIdle.resize(mIdle.size() - count);
        return count;
    }

private:
    void TakeBack(std::unique_ptr<T> inObject) {
        if constexpr (requires { inObject->Reset(); })
            inObject->Reset();
        else
            *inObject = T();
        std::lock_guard guard(mLock);
        mIdle.push_back(std::move(inObject));
    }

    const size_t mInitialCapacity;
    std::mutex mLock;
    std::vector<std::unique_ptr<T>> mIdle;
    int mGenerationCounter = 0;
};

template <class T> using Pooled = typename ObjectPool<T>::Loan;

namespace PoolsAPI {

void Register(IPoolBaseExtended& inPool, std::string inTypeName);

// From the one pool of this class, which lives as long as the program.
template <class T> Pooled<T> Get() {
    static ObjectPool<T>& pool = [&]() -> ObjectPool<T>& {
        auto* made = new ObjectPool<T>();
        Register(*made, ClassName(typeid(T)));
        return *made;
    }();
    return pool.Get();
}

// A thread that shrinks the pools every two minutes. Start throws if it is running, Stop if it isn't.
void Start();
void Stop();
void Shrink();

}

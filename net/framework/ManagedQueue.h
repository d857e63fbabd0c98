#pragma once
// Hands things from one thread to another, in order. It takes only so many: who sends from outside must not
// fill the memory.

#include <mutex>
#include <utility>
#include <vector>

template <class T> class ManagedQueue {
public:
    explicit ManagedQueue(size_t inRoom) : mRoom(inRoom) {}

    // False, and dropped, where there is no room.
    bool Add(T inItem) {
        std::lock_guard guard(mLock);
        if (mItems.size() >= mRoom) return false;
        mItems.push_back(std::move(inItem));
        return true;
    }
    // Everything, into a list that must be empty.
    void TakeAll(std::vector<T>& outItems) {
        std::lock_guard guard(mLock);
        mItems.swap(outItems);
    }

private:
    const size_t mRoom;
    std::mutex mLock;
    std::vector<T> mItems;
};

#pragma once
// Hands items from one thread to another, in order. Its size is limited, so that a flood of packets can't
// fill the memory.

#include <mutex>
#include <utility>
#include <vector>

template <class T> class ManagedQueue {
public:
    explicit ManagedQueue(size_t inRoom) : mRoom(inRoom) {}

    // False if there is no room; the item is dropped then.
    bool Add(T inItem) {
        std::lock_guard guard(mLock);
        if (mItems.size() >= mRoom) return false;
        mItems.push_back(std::move(inItem));
        return true;
    }
    // Takes everything, into a list that must be empty.
    void TakeAll(std::vector<T>& outItems) {
        std::lock_guard guard(mLock);
        mItems.swap(outItems);
    }

private:
    const size_t mRoom;
    std::mutex mLock;
    std::vector<T> mItems;
};

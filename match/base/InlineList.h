#pragma once
// A short list that allocates nothing, for data that is copied with every frame.

#include <algorithm>
#include <array>
#include <cstdint>
#include <stdexcept>

template <class T, int capacity> class InlineList {
public:
    T* begin() { return mItems.data(); }
    T* end() { return begin() + mSize; }
    const T* begin() const { return mItems.data(); }
    const T* end() const { return begin() + mSize; }
    int Size() const { return mSize; }
    bool IsEmpty() const { return mSize == 0; }
    bool Contains(const T& inItem) const { return std::find(begin(), end(), inItem) != end(); }

    void Add(const T& inItem) {
        if (mSize == capacity) throw std::length_error("The list is full");
        mItems[mSize++] = inItem;
    }
    // Removes the first equal item, if there is one.
    void Remove(const T& inItem) {
        T* place = std::find(begin(), end(), inItem);
        if (place == end()) return;
        std::move(place + 1, end(), place);
        mSize--;
    }
    void Clear() { mSize = 0; }

private:
    std::array<T, capacity> mItems{};
    int16_t mSize = 0;
};

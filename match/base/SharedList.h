#pragma once
// A long list that grows at its end, and that another thread can read while it does. A copy costs next to
// nothing: it shares the blocks, and a block that may be in another list is copied before it is changed.

#include <algorithm>
#include <array>
#include <memory>
#include <stdexcept>
#include <vector>

template <class T> class SharedList {
public:
    SharedList() = default;
    SharedList(const SharedList& inOther) : mBlocks(inOther.mBlocks), mSize(inOther.mSize) {
        // Only the thread that owns the original copies it.
        for (const Block& block : inOther.mBlocks)
            if (!block.isShared) block.isShared = true;
        for (Block& block : mBlocks)
            block.isShared = true;
    }
    SharedList(SharedList&&) = default;
    SharedList& operator=(SharedList inOther) {
        mBlocks = std::move(inOther.mBlocks);
        mSize = inOther.mSize;
        return *this;
    }

    int Size() const { return mSize; }
    bool IsEmpty() const { return mSize == 0; }
    const T& operator[](int inIndex) const {
        return (*mBlocks[Check(inIndex) / blockSize].items)[inIndex % blockSize];
    }
    const T& Last() const { return (*this)[mSize - 1]; }
    // How many items at the start are certainly the same as in an earlier copy. There may be more.
    int CountUnchanged(const SharedList& inEarlier) const {
        size_t blocks = 0, end = std::min(mBlocks.size(), inEarlier.mBlocks.size());
        while (blocks < end && mBlocks[blocks].items == inEarlier.mBlocks[blocks].items)
            blocks++;
        return std::min({static_cast<int>(blocks) * blockSize, mSize, inEarlier.mSize});
    }

    // The reference is valid until the list is copied or cut.
    T& Change(int inIndex) { return Own(Check(inIndex) / blockSize)[inIndex % blockSize]; }
    T& Add(T inItem) {
        if (mSize % blockSize == 0) mBlocks.push_back({std::make_shared<Items>()});
        mSize++;
        return Change(mSize - 1) = std::move(inItem);
    }
    void Cut(int inSize) {
        if (inSize >= mSize) return;
        mBlocks.resize((inSize + blockSize - 1) / blockSize);
        mSize = inSize;
        if (int rest = inSize % blockSize) {
            Items& items = Own(inSize / blockSize);
            std::fill(items.begin() + rest, items.end(), T());
        }
    }

private:
    static constexpr int blockSize = 64;
    using Items = std::array<T, blockSize>;
    struct Block {
        std::shared_ptr<Items> items;
        mutable bool isShared = false;
    };

    int Check(int inIndex) const {
        if (inIndex < 0 || inIndex >= mSize) throw std::out_of_range("The list has no such item");
        return inIndex;
    }
    Items& Own(int inBlock) {
        Block& block = mBlocks[inBlock];
        if (block.isShared) block = {std::make_shared<Items>(*block.items)};
        return *block.items;
    }

    std::vector<Block> mBlocks;
    int mSize = 0;
};

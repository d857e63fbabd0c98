#pragma once
// A list that may change during a loop over it: items added meanwhile are still visited, removed ones aren't,
// and none is skipped. An item is removed by returning true from its IsGone().

#include <memory>
#include <vector>

template <class T> class WalkedList {
public:
    void Add(std::shared_ptr<T> inItem) { mItems.push_back(std::move(inItem)); }

    template <class Visit> void Each(Visit inVisit) {
        struct Walk {
            WalkedList& list;
            ~Walk() {
                if (--list.mWalks == 0 && list.mHasGone)
                    std::erase_if(list.mItems, [](const auto& item) { return item->IsGone(); });
            }
        };
        if (mWalks++ == 0) mHasGone = false;
        Walk walk{*this};
        for (size_t i = 0; i < mItems.size(); i++) {
            std::shared_ptr<T> item = mItems[i]; // stays until it returns
            if (item->IsGone())
                mHasGone = true;
            else
                inVisit(*item);
        }
    }

private:
    std::vector<std::shared_ptr<T>> mItems;
    int mWalks = 0;
    bool mHasGone = false;
};

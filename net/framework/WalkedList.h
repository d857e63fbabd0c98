#pragma once
// A list that may change while it is walked: who comes meanwhile is still reached, who has gone is not, and
// nobody is passed over. An item says by IsGone() that it doesn't belong to the list any more.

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

#pragma once

#include "platform/ui/ScrollView.h"
#include "ui/framework/UIBase.h"

#include <functional>

// A long list of similar rows, of which only as many exist as fit into the view. Two elements above and below
// take up the room of the others, so that the list scrolls as if all were there.
//
//     list->Setup(1000, [](int32_t index, Object& row) { row.Get<LeaderboardRow>().Show(entries[index]); });
class SearchScrollController : public UIBase {
public:
    COMPONENT(SearchScrollController, UIBase, topBuffer, bottomBuffer, totalVisibleEntries,
              visibleBufferEntries, scroll, content)
    Required<Rectangle> topBuffer, bottomBuffer;
    std::vector<Ref<Object>> totalVisibleEntries; // the rows; has to be more than visibleBufferEntries
    int32_t visibleBufferEntries = 2;             // beyond those that fit into the view
    Required<ScrollView> scroll;
    Required<Rectangle> content;

    void Setup(int32_t inCount, std::function<void(int32_t inIndex, Object& ioRow)> inCallback);
    void OnEnter() override; // shows no rows until Setup is called

protected:
    void Started() override;

private:
    void OnScrollChange();
    void MeasureRow();
    int32_t RowCount() const { return static_cast<int32_t>(totalVisibleEntries.size()); }

    int32_t mTotalEntries = 0;
    float mEntryHeight = 0;
    std::function<void(int32_t, Object&)> mSetupObjectCallback;
    Subscription mOnMove, mOnResize;
};

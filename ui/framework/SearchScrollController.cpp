/*
 * Shows a long list through a fixed set of rows. Each move of the list works out how many entries
 * lie above, sizes the two buffers to match, and has the callback fill the rows anew.
 */
#include "ui/framework/SearchScrollController.h"

#include "platform/base/Maths.h"

#include <algorithm>

COMPONENT_TYPE(SearchScrollController)

void SearchScrollController::Started() {
    mOnMove = scroll->onMove.Listen([this](glm::vec2) { OnScrollChange(); });
    mOnResize = scroll->Viewport().onResize.Listen([this] {
        MeasureRow();
        OnScrollChange();
    });
}

void SearchScrollController::MeasureRow() {
    // With 12 rows, 2 of them extra, a view of 1000 gives each row 100. An equal number would
    // divide by zero.
    mEntryHeight = scroll->Viewport().Height() / static_cast<float>(RowCount() - visibleBufferEntries);
    for (auto& row : totalVisibleEntries)
        Rectangle::Of(*row).SetMinHeight(mEntryHeight);
}

void SearchScrollController::OnEnter() {
    UIBase::OnEnter();
    scroll->SetPosition({0, 1});
    MeasureRow();
    for (auto& row : totalVisibleEntries)
        row->SetActive(false);
}

void SearchScrollController::Setup(int32_t inCount, std::function<void(int32_t, Object&)> inCallback) {
    mTotalEntries = inCount;
    mSetupObjectCallback = std::move(inCallback);
    MeasureRow();
    for (int32_t i = 0; i < RowCount(); i++)
        totalVisibleEntries[static_cast<size_t>(i)]->SetActive(i < inCount);
    content->GetObject().SetActive(true);
    scroll->SetVelocity({0, 0});
    scroll->SetPosition({0, 1});
    OnScrollChange();
}

void SearchScrollController::OnScrollChange() {
    // With 1000 entries and 12 rows, 988 are without a row.
    int32_t hidden = std::max(0, mTotalEntries - RowCount());
    float way = static_cast<float>(hidden) * (1 - Maths::Clamp01(scroll->Position().y));
    // So that both ends are reached exactly.
    float above = way * 2 <= static_cast<float>(hidden) ? std::floor(way) : std::ceil(way - 0.001f);
    topBuffer->SetMinHeight(mEntryHeight * above);
    // Together the buffers always take the room of all hidden entries, so the content keeps its
    // height.
    bottomBuffer->SetMinHeight(mEntryHeight * (static_cast<float>(hidden) - above));
    if (!mSetupObjectCallback) return;
    // A row shows different entries over time, so the callback has to set everything that can
    // differ.
    for (int32_t i = 0; i < std::min(RowCount(), mTotalEntries); i++)
        mSetupObjectCallback(static_cast<int32_t>(above) + i, *totalVisibleEntries[static_cast<size_t>(i)]);
}

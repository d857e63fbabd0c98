/*
 * Lists footballers off the pitch, one line at a time, and passes on what happens to their cards.
 * Setup sorts and copies the list, and mLines calls back SetupFootballers to fill the cards of the
 * current line. The widgets and their subscriptions in mOnInteract are renewed together at each
 * filling, so lookups and marks reach only the cards of that line.
 */
#include "ui/club/UISquadReserveListWidget.h"

#include "platform/base/Clock.h"
#include "platform/base/Maths.h"
#include "platform/ui/Toggle.h"
#include "ui/club/UIFootballerWidgets.h"
#include "ui/framework/GridList.h"
#include "ui/framework/UIStagedScroll.h"

COMPONENT_TYPE(UISquadReserveListWidget)

namespace {

constexpr float edgeWidth = 110;  // layout units
constexpr float edgeSpeed = 1100; // a second

}

void UISquadReserveListWidget::Created() {
    mLines.Start(positionToggles, playerListScroll, [this] { SetupFootballers(); });
    playerList->HideAllEntries();
    if (!sortToggles) return;
    // A new sort mode reorders the widget's own copy, so the caller needn't call Setup again.
    sortToggles->StartWithBest([this] {
        sortToggles->Sort(mFootballers);
        mLines.FillAnew();
    });
}

void UISquadReserveListWidget::Setup(Footballers& ioFootballers) {
    // Sorts the caller's list itself before copying it, so both have the same order. Without
    // toggles the order is by OVR.
    if (sortToggles)
        sortToggles->Sort(ioFootballers);
    else
        FootballerSortUtility::SortFootballers(ioFootballers, FootballerSortUtility::SortMode::OVR, false);
    mFootballers = ioFootballers;
    mLines.Fill();
}

void UISquadReserveListWidget::SetupFootballers() {
    // Drops the old subscriptions before cards are used again; otherwise one touch could be
    // reported twice.
    ResetWidgets();
    playerList->ResetFromNextIndex();
    for (const auto& footballer : mFootballers) {
        if (!mLines.Holds(*footballer)) continue;
        auto& widget = *playerList->GetOrCreateNextItem<UISquadFootballerWidget>();
        widget.GetObject().SetActive(true);
        widget.Setup(footballer, mLines.Current());
        mOnInteract.push_back(widget.OnInteract.Listen(
            [this](int32_t pointer, auto type, UISquadFootballerWidget& card, bool isForced) {
                OnFootballerInteract(pointer, type, card, isForced);
            }));
        widgets.emplace_back(widget);
    }
    playerList->HideFromNextIndex();
    // Told last, when widgets is complete and FindFootballerWidget can find the new cards.
    OnFilled();
}

void UISquadReserveListWidget::ShowLineOf(const Footballer& inFootballer) {
    const auto& positions = inFootballer.GetData().preferedPosition;
    if (positions.empty() || mLines.Holds(inFootballer)) return;
    // His first preferred position decides the line. The toggle isn't set silently, because the
    // change has to bring up that line.
    positionToggles[static_cast<size_t>(GetGeneralPosition(positions.front()))]->SetValue(true);
}

void UISquadReserveListWidget::ResetWidgets() {
    for (auto& widget : widgets)
        widget->ResetData();
    widgets.clear();
    mOnInteract.clear();
}

UISquadFootballerWidget* UISquadReserveListWidget::FindFootballerWidget(int32_t inFootballerID) const {
    // Finds only footballers in the line on show; for others ShowLineOf has to come first. Cards
    // that were reset have no footballer, hence the check.
    for (auto& widget : widgets)
        if (widget->GetFootballer() && widget->GetFootballer()->databaseId == inFootballerID)
            return widget.Find();
    return nullptr;
}

void UISquadReserveListWidget::SetSwappablePosition(const Footballer* inTargetFootballer,
                                                    SquadManager::SquadList inSquadList,
                                                    int32_t inOriginatingSlot, const Formation& inFormation) {
    for (auto& widget : widgets)
        widget->SetSwappablePosition(inTargetFootballer, inSquadList, inOriginatingSlot, inFormation);
}

void UISquadReserveListWidget::ResetSwappablePosition(bool inResetBlockFlag) {
    for (auto& widget : widgets)
        widget->ResetSwappablePosition(inResetBlockFlag);
}

void UISquadReserveListWidget::ScrollAtEdge(glm::vec2 inFinger) {
    if (!playerListScroll) return;
    ScrollView& scroll = *playerListScroll->scrollRect;
    const Rectangle& view = scroll.Viewport();
    Area area = view.Own();
    glm::vec2 finger = view.PointFromWorld(inFinger);
    // What doesn't fit into the view. At 0 or less there is nothing to scroll, and leaving then
    // also avoids dividing by 0 below.
    float hidden = scroll.Content().Width() - view.Width();
    if (!area.Holds(finger) || hidden <= 0) return;
    // The nearer to the edge, the faster.
    float pull = std::max(0.0f, 1 - (area.max.x - finger.x) / edgeWidth) -
                 std::max(0.0f, 1 - (finger.x - area.min.x) / edgeWidth);
    // Scroll positions run from 0 to 1, so the way is divided by the hidden width. A finger 55
    // units from the right edge pulls with 0.5, or 550 units a second; in a frame of 0.02 seconds
    // that is 11 units, and with 1100 hidden the position moves by 0.01. Near the left edge the
    // pull is negative.
    float way = pull * edgeSpeed * Clock::UnscaledFrameSeconds() / hidden;
    if (way != 0) scroll.SetPosition({Maths::Clamp01(scroll.Position().x + way), scroll.Position().y});
}

/*
 * Fits a screen's content to the device's safe area by setting its anchors as shares of the screen
 * size. The helpers share one list and the last seen size and area, so one helper's Step can
 * update them all. A helper that is hidden or has no content rectangle marks itself dirty and
 * tries again when enabled.
 */
#include "ui/framework/CanvasHelper.h"

#include "platform/scene/Object.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/LayoutGroup.h"
#include "ui/framework/UIManager.h"

#include <algorithm>

COMPONENT_TYPE(CanvasHelper)

void CanvasHelper::Created() {
    OnStart();
    if (!safeAreaTransform && GetObject().ChildCount() > 0)
        safeAreaTransform = GetObject().Child(0).Find<Rectangle>();
    // Only while no size is recorded, so that a new screen doesn't hide a change from Step.
    if (lastResolution.x == 0) {
        lastResolution = Canvas::ScreenSize();
        lastSafeArea = UIManager::safeArea;
    }
}

void CanvasHelper::OnStart() {
    if (std::find(helpers.begin(), helpers.end(), this) == helpers.end()) helpers.emplace_back(*this);
}

void CanvasHelper::Destroyed() {
    std::erase_if(helpers, [this](auto& each) { return !each || each == this; });
}

void CanvasHelper::Enabled() {
    if (mIsDirty) ApplySafeArea();
}

void CanvasHelper::ApplySafeArea() {
    mIsDirty = !safeAreaTransform || !GetObject().IsActiveWithParents();
    if (mIsDirty) return;
    glm::vec2 size = Canvas::ScreenSize();
    glm::vec4 area = UIManager::safeArea;
    if (area.z == 0) area = {0, 0, size}; // not known yet
    // On a 1000 by 2000 screen, an area of {0, 100, 1000, 1800} gives low (0, 0.05) and high (1,
    // 0.95); low.y then becomes 0.
    glm::vec2 low(area.x / size.x, area.y / size.y);
    glm::vec2 high((area.x + area.z) / size.x, (area.y + area.w) / size.y);
    low.y = 0;
    if (size.x > size.y) high.y = 1;
    safeAreaTransform->SetAnchors(low, high);
    Object& content = safeAreaTransform->GetObject();
    auto* clear = content.Find<ClearOfNotch>();
    (clear ? *clear : content.Add<ClearOfNotch>()).SetEnabled(size.x <= size.y);
}

void CanvasHelper::ApplyToAll() {
    for (auto& helper : helpers)
        if (helper) helper->ApplySafeArea();
}

void CanvasHelper::Step() {
    // The first that notices a change applies it to all.
    if (lastSafeArea == UIManager::safeArea && lastResolution == Canvas::ScreenSize()) return;
    // Recorded before applying, so the other helpers find no difference in their own Step.
    lastSafeArea = UIManager::safeArea;
    lastResolution = Canvas::ScreenSize();
    ApplyToAll();
}

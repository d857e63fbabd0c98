#pragma once
// Shows which part of a list is in view, and moves it when it is dragged.

#include "platform/ui/Pointer.h"
#include "platform/ui/ScrollView.h"

class ScrollBar : public Component, public DragHandler {
public:
    COMPONENT(ScrollBar, Component, mView, mHandle)

    float Value() const { return mView->Position().y; } // 1 at the top, 0 at the end
    void SetValue(float inValue) { mView->SetPosition({mView->Position().x, inValue}); }

    void SetHandle(Rectangle& inHandle) { mHandle = inHandle; }
    void Dragged(const PointerEvent& inEvent) override;

protected:
    void LateStep() override;

private:
    Ref<ScrollView> mView;
    Ref<Rectangle> mHandle;
};

/*
 * Lets a control show its state on the Image of its object. LateStep asks the Interface whether a
 * pointer is pressing the object, moves mPressed towards 1 or 0 and hands it to the Image with the
 * surface that suits the state. Enabled goes back to the unpressed look.
 */
#include "platform/ui/Control.h"

#include "platform/base/Clock.h"
#include "platform/base/Maths.h"
#include "platform/scene/Object.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Image.h"
#include "platform/ui/Interface.h"

COMPONENT_TYPE(Control)

namespace {

constexpr float pressSeconds = 0.08f;

}

bool Control::CanBeUsed() const {
    if (!mIsInteractable) return false;
    for (const Object* object = &GetObject(); object; object = object->Parent())
        if (const auto* group = object->Find<OpacityGroup>();
            group && group->IsEnabled() && !group->IsUsable())
            return false;
    return true;
}

const ControlStyle& Control::GetStyle() const {
    // Handed out by reference when the theme has no such style, so it has to outlive the call.
    static const ControlStyle plain;
    const ControlStyle* style = Theme::Get().FindControl(mStyle);
    return style ? *style : plain;
}

Rectangle& Control::GetRectangle() const { return Rectangle::Of(GetObject()); }

std::string Control::FindProblem() const { return Theme::Get().ProblemWithControl(mStyle); }

Image* Control::GetImage() const { return GetObject().Find<Image>(); }

void Control::Enabled() {
    mPressed = 0;
    UpdateLook();
}

void Control::LateStep() {
    const Interface* interface = Interface::Find();
    bool isPressed = interface && interface->GetPointers().IsPressing(GetObject()) && CanBeUsed();
    // With 0.02 s per frame the step is 0.02 / 0.08 = 0.25, so a full press takes four frames.
    mPressed = Maths::MoveTowards(mPressed, isPressed ? 1 : 0, Clock::UnscaledFrameSeconds() / pressSeconds);
    UpdateLook();
}

void Control::UpdateLook() {
    Image* image = GetImage();
    if (!image || mStyle.empty()) return;
    const ControlStyle& style = GetStyle();
    // Disabled comes before lit, and a style without a surface for either falls through to the
    // next case.
    const std::string& surface = !CanBeUsed() && !style.disabled.empty() ? style.disabled
                                 : IsLit() && !style.on.empty()          ? style.on
                                                                         : style.surface;
    image->SetStyle(surface);
    image->SetPressed(mPressed);
}

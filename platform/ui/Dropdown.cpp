/*
 * Shows the chosen option on a label and opens a list to choose another. A click creates the
 * DropdownList scene, and Show copies its row for each option. Choosing one destroys the list and
 * goes through SetValue, which raises onChange only if the value differs. sOpen remembers the list
 * so that CloseOpen can find it.
 */
#include "platform/ui/Dropdown.h"

#include "platform/ui/Canvas.h"
#include "platform/ui/Label.h"
#include "platform/ui/SceneFile.h"
#include "platform/ui/Toggle.h"

COMPONENT_TYPE(Dropdown)
COMPONENT_TYPE(DropdownList)

void Dropdown::SetValue(int32_t inValue) {
    int32_t before = mValue;
    SetValueSilently(inValue);
    if (mValue != before) onChange(mValue);
}

void Dropdown::SetValueSilently(int32_t inValue) {
    // Without options the upper bound would be -1, so it is raised to 0; with three options, 7
    // becomes 2.
    mValue = std::clamp(inValue, 0, std::max(0, static_cast<int32_t>(mOptions.size()) - 1));
    ShowValue();
}

void Dropdown::ShowValue() {
    if (mLabel) mLabel->SetText(mOptions.empty() ? "" : mOptions.at(static_cast<size_t>(mValue)));
}

void Dropdown::Enabled() {
    Control::Enabled();
    ShowValue();
}

void Dropdown::PointerClicked(const PointerEvent&) {
    if (!CanBeUsed() || mOptions.empty()) return;
    SceneFile::Create("DropdownList", GetObject().Top()).Get<DropdownList>().Show(*this);
}

void DropdownList::Show(Dropdown& inDropdown) {
    sOpen = *this;
    mDropdown = inDropdown;
    Object& list = *row->GetObject().Parent();
    for (size_t i = 0; i < inDropdown.Options().size(); i++) {
        auto value = static_cast<int32_t>(i);
        Object& copy = row->GetObject().CopyTo(list);
        // Hidden objects are searched too, because the copy is switched on only at the end.
        copy.FindBelow<Label>(Hidden::Include)->SetText(inDropdown.Options()[i]);
        auto& option = copy.Get<Toggle>();
        option.SetValueSilently(value == inDropdown.Value());
        option.onChange.ListenAlways([this, dropdown = mDropdown, value](bool) {
            GetObject().Destroy();
            if (dropdown) dropdown->SetValue(value);
        });
        copy.SetActive(true);
    }
}

void DropdownList::PointerClicked(const PointerEvent&) { GetObject().Destroy(); }

bool DropdownList::CloseOpen() {
    // Forgets the list at once, so a second call returns false unless another has been opened.
    Ref<DropdownList> open = std::exchange(sOpen, nullptr);
    if (!open || open->GetObject().IsDestroyed()) return false;
    open->GetObject().Destroy();
    return true;
}

// The list closes with its screen, which is left by disabling its canvas.
void DropdownList::Step() {
    const auto* canvas = GetObject().Parent()->Find<Canvas>();
    if (!mDropdown || !mDropdown->IsOn() || (canvas && !canvas->IsEnabled())) GetObject().Destroy();
}

#pragma once
// Shows one of several texts; a touch opens the list of all.

#include "platform/base/Event.h"
#include "platform/ui/Control.h"
#include "platform/ui/Label.h"
#include "platform/ui/Pointer.h"

class Toggle;

class Dropdown : public Control, public ClickHandler {
public:
    COMPONENT(Dropdown, Control, mOptions, mValue, mLabel)

    const std::vector<std::string>& Options() const { return mOptions; }
    int32_t Value() const { return mValue; }
    void SetValue(int32_t inValue);
    void SetValueSilently(int32_t inValue);
    Event<int32_t> onChange;

    void SetLabel(Label& inLabel) { mLabel = inLabel; }
    void PointerClicked(const PointerEvent& inEvent) override;

protected:
    void Enabled() override;

private:
    void ShowValue();

    std::vector<std::string> mOptions;
    int32_t mValue = 0;
    Ref<Label> mLabel;
};

// The open list, from content/scenes/parts/DropdownList.xml.
class DropdownList : public Component, public ClickHandler {
public:
    COMPONENT(DropdownList, Component, row)
    Required<Toggle> row; // copied for each option

    void Show(Dropdown& inDropdown);
    // Closes the open list, before the back key does anything else. False if none is open.
    static bool CloseOpen();
    // A touch beside the list closes it.
    void PointerClicked(const PointerEvent& inEvent) override;

protected:
    void Step() override;

private:
    static inline Ref<DropdownList> sOpen;

    Ref<Dropdown> mDropdown;
};

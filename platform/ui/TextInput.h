#pragma once
// A field that the user writes in.

#include "platform/base/Event.h"
#include "platform/device/InputEvent.h"
#include "platform/ui/Control.h"
#include "platform/ui/Pointer.h"

class Label;

class TextInput : public Control, public ClickHandler {
public:
    COMPONENT(TextInput, Control, mText, mLimit, mHasLines, mLabel, mHint, mCursor)

    const std::string& Text() const { return mText; }
    void SetText(std::string inText);
    int32_t Limit() const { return mLimit; } // in characters; 0 for none
    Event<const std::string&> onChange;      // with each letter, by the user or by code
    Event<const std::string&> onDone;        // the user has finished it

    // The selected field takes what is typed. Selecting shows the phone's keyboard.
    void Select();
    void Deselect();
    bool IsSelected() const { return sSelected == this; }

    // The label for the text, the hint that is shown while it is empty, and the cursor.
    void SetParts(Label& inLabel, Label& inHint, Rectangle& inCursor);

    void PointerClicked(const PointerEvent& inEvent) override;
    // Passes what is typed to the selected field.
    static void Handle(const InputEvent& inEvent);

protected:
    void Enabled() override;
    void Disabled() override;
    void LateStep() override;
    bool IsLit() const override { return IsSelected(); }

private:
    void Type(std::string_view inText);
    void Press(InputEvent::EditKey inKey);
    void Edit(std::string inText, size_t inPlace);
    void ShowText();

    static inline Ref<TextInput> sSelected;

    std::string mText;
    int32_t mLimit = 0;
    bool mHasLines = false; // Return begins a new line
    Ref<Label> mLabel;
    Ref<Label> mHint;
    Ref<Rectangle> mCursor;
    size_t mPlace = 0; // byte in the text
};

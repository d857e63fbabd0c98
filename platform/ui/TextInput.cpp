/*
 * Edits a text at a cursor, which is kept as a byte position in it. At most one input is selected
 * in the whole program, and Handle sends it the typed text and keys. Changes to the text go
 * through SetText, which updates the label and hint and then raises onChange. LateStep places the
 * cursor and ends the input when the user presses elsewhere.
 */
#include "platform/ui/TextInput.h"

#include "platform/base/Clock.h"
#include "platform/base/Text.h"
#include "platform/device/Device.h"
#include "platform/ui/Interface.h"
#include "platform/ui/Label.h"

COMPONENT_TYPE(TextInput)

namespace {

constexpr double blinkSeconds = 0.5;
constexpr float cursorWidth = 3;

// Counts characters and not bytes, since one character can take several bytes.
size_t CharacterCount(std::string_view inText) {
    size_t count = 0;
    for (; !inText.empty(); Text::TakeCharacter(inText))
        count++;
    return count;
}

}

void TextInput::SetParts(Label& inLabel, Label& inHint, Rectangle& inCursor) {
    mLabel = inLabel;
    mHint = inHint;
    mCursor = inCursor;
}

void TextInput::SetText(std::string inText) {
    if (mText == inText) return;
    mText = std::move(inText);
    // The old place may lie beyond the new text, so it is moved before listeners are called.
    mPlace = mText.size();
    ShowText();
    onChange(mText);
}

// Sets the text and then the cursor, in this order because SetText moves the cursor to the end.
void TextInput::Edit(std::string inText, size_t inPlace) {
    SetText(inText);
    // If a listener has set another text, the cursor stays at its end.
    if (mText == inText) mPlace = inPlace;
}

void TextInput::Select() {
    if (!CanBeUsed()) return;
    // The other input has to finish first: its Deselect hides the keyboard, which is shown again
    // below.
    if (sSelected && !IsSelected()) sSelected->Deselect();
    sSelected = this;
    mPlace = mText.size();
    Device::ShowKeyboard(true);
}

void TextInput::Deselect() {
    if (!IsSelected()) return;
    // Cleared before onDone, so that a listener already finds this input deselected and can select
    // another.
    sSelected = nullptr;
    Device::ShowKeyboard(false);
    onDone(mText);
}

void TextInput::PointerClicked(const PointerEvent& inEvent) {
    Select();
    // Select does nothing if the input can't be used. If it worked, it has put the cursor at the
    // end, and the click now moves it.
    if (!IsSelected() || !mLabel) return;
    const Rectangle& rectangle = mLabel->GetRectangle();
    mPlace = mLabel->Layout().PlaceAt(rectangle.PointFromWorld(inEvent.position) - rectangle.Own().min);
}

void TextInput::Handle(const InputEvent& inEvent) {
    if (!sSelected) return;
    if (inEvent.kind == InputEvent::Kind::Text) sSelected->Type(inEvent.text);
    if (inEvent.kind == InputEvent::Kind::Key) sSelected->Press(inEvent.key);
}

void TextInput::Type(std::string_view inText) {
    std::string text = mText;
    size_t place = mPlace;
    // With a limit of 10 and 8 characters there is room for 2. The minimum keeps a text over the
    // limit from wrapping round to a huge number; a limit of 0 means none.
    size_t room =
        mLimit > 0 ? static_cast<size_t>(mLimit) - std::min<size_t>(mLimit, CharacterCount(mText)) : SIZE_MAX;
    while (!inText.empty() && room > 0) {
        char32_t character = Text::TakeCharacter(inText);
        // Control characters are dropped without using up room; a line break is kept only if the
        // input has lines.
        if (character < ' ' && !(mHasLines && character == '\n')) continue;
        std::string added;
        Text::Append(added, character);
        text.insert(place, added);
        place += added.size();
        room--;
    }
    // All characters are added to a copy first, so listeners hear of one change, not of one for
    // each character.
    Edit(std::move(text), place);
}

void TextInput::Press(InputEvent::EditKey inKey) {
    if (!mLabel) return;
    const TextLayout& layout = mLabel->Layout();
    // Removes the bytes between two places and leaves the cursor where they began.
    auto erase = [&](size_t from, size_t to) {
        std::string text = mText;
        text.erase(from, to - from);
        Edit(std::move(text), from);
    };
    switch (inKey) {
    case InputEvent::EditKey::Backspace:
        erase(layout.Previous(mPlace), mPlace);
        break;
    case InputEvent::EditKey::Delete:
        erase(mPlace, layout.Next(mPlace));
        break;
    case InputEvent::EditKey::Left:
        mPlace = layout.Previous(mPlace);
        break;
    case InputEvent::EditKey::Right:
        mPlace = layout.Next(mPlace);
        break;
    case InputEvent::EditKey::Home:
        mPlace = 0;
        break;
    case InputEvent::EditKey::End:
        mPlace = mText.size();
        break;
    case InputEvent::EditKey::Return:
        // In an input of one line, Return ends the input and so raises onDone.
        mHasLines ? Type("\n") : Deselect();
        break;
    case InputEvent::EditKey::None:
        break;
    }
}

void TextInput::ShowText() {
    if (mLabel) mLabel->SetText(mText);
    if (mHint) mHint->GetObject().SetActive(mText.empty());
}

void TextInput::Enabled() {
    Control::Enabled();
    ShowText();
}

// Handle must not go on sending keys to an input that is disabled.
void TextInput::Disabled() { Deselect(); }

void TextInput::LateStep() {
    Control::LateStep();
    const Pointers& pointers = Interface::Get().GetPointers();
    // A press on the input itself doesn't end it.
    if (IsSelected() && pointers.WasPressedNow(0) && !pointers.IsPressing(GetObject())) Deselect();
    if (!mLabel || !mCursor) return;
    // Shown in the first half of each second: at 12.3 but not at 12.7.
    bool isShown = IsSelected() && std::fmod(Clock::RealSeconds(), 2 * blinkSeconds) < blinkSeconds;
    mCursor->GetObject().SetActive(isShown);
    // A text that is too long slides, so that the cursor stays in view.
    TextLayout::Caret caret = mLabel->Layout().CaretAt(std::min(mPlace, mText.size()));
    Rectangle& label = mLabel->GetRectangle();
    float room = label.Above()->Width();
    // With room for 200 and the cursor at 250, the text slides by -53; with the cursor at 100 it
    // stays at 0.
    float slide = IsSelected() && !mHasLines ? std::min(0.0f, room - caret.foot.x - cursorWidth) : 0;
    label.SetShift({slide, 0});
    mCursor->SetAnchors({0, 0});
    mCursor->SetPivot({0, 0});
    // The label's shift is added here too, so that the cursor stays with its character.
    mCursor->SetOffset(caret.foot + glm::vec2(slide, 0));
    mCursor->SetSize({cursorWidth, caret.height});
}

/*
 * Leads the user through three panels: the categories, the text and the thanks. SetState switches
 * between them. The choices wait in mFeedback and mOpinion, and the text in its input field, until
 * OnConfirmButton joins them into the address of a web form and has the device open it.
 */
#include "ui/dialogs/UIFeedbackDialogBox.h"

#include "backend/PlayfabAccountManager.h"
#include "backend/PlayfabUtilities.h"
#include "career/App.h"
#include "platform/base/Http.h"
#include "platform/base/Text.h"
#include "platform/device/Device.h"
#include "platform/ui/TextInput.h"
#include "platform/ui/Toggle.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UIFeedbackDialogBox)

namespace {

constexpr const char* feedbackForm = "https://help.gorvane.example/feedback";

// By Category
constexpr int32_t categoryTexts[] = {10023230, 10023231, 10023232, 10023233, 10023234, 10023235};

}

void UIFeedbackDialogBox::OnStart() {
    UIDialogBox::OnStart();
    // The position in the vector becomes the Category, so the buttons must be in the order of that
    // enum.
    for (size_t i = 0; i < feedbackOptions.size(); i++)
        feedbackOptions[i]->onClick.ListenAlways(
            [this, i] { OnFeedbackOptionsClicked(static_cast<Category>(i)); });
    for (size_t i = 0; i < opinions.size(); i++)
        opinions[i]->onChange.ListenAlways([this, i](bool isOn) {
            // A toggle that goes off is ignored, so the last one that was switched on counts.
            if (isOn) mOpinion = static_cast<Opinion>(i);
        });
    optionsButton->onClick.ListenAlways([this] { SetState(State::Option); });
    confirmButton->onClick.ListenAlways([this] { OnConfirmButton(); });
    textInput->onChange.ListenAlways([this](const auto&) { ShowCharactersRemaining(); });
}

void UIFeedbackDialogBox::Show() {
    UIDialogBox::Show();
    SetState(State::Option);
}

void UIFeedbackDialogBox::SetState(State inState) {
    // A return to the categories also selects the default opinion again. The call to at throws if
    // that toggle is missing.
    if (inState == State::Option) opinions.at(static_cast<size_t>(Number(Opinion::Confused)))->SetValue(true);
    optionsPanel->SetActive(inState == State::Option);
    feedbackPanel->SetActive(inState == State::Feedback);
    thankYouPanel->SetActive(inState == State::ThankYou);
}

void UIFeedbackDialogBox::OnFeedbackOptionsClicked(Category inFeedback) {
    mFeedback = inFeedback;
    // The table has six texts, for the values 0 to 5. A new Category needs another one.
    optionText->SetText(Localisation::Localise(categoryTexts[Number(inFeedback)]));
    // The field may still hold text from an earlier visit, so the counter and the button are
    // updated before the panel appears.
    ShowCharactersRemaining();
    SetState(State::Feedback);
}

void UIFeedbackDialogBox::ShowCharactersRemaining() {
    constexpr int32_t leftText = 10001347;
    auto length = static_cast<int32_t>(Text::Length(textInput->Text()));
    // With a limit of 500 and 20 characters typed, this shows 480.
    charactersRemaining->SetText(std::to_string(textInput->Limit() - length) +
                                 Localisation::Localise(leftText));
    confirmButton->SetInteractable(length > 0);
}

void UIFeedbackDialogBox::OnConfirmButton() {
    // The text is encoded because an & in it would otherwise start a new parameter.
    Device::OpenWebAddress(fmt::format("{}?category={}&opinion={}&version={}&player={}&text={}", feedbackForm,
                                       NameOf(mFeedback), NameOf(mOpinion), PlayfabUtilities::GetVersion(),
                                       App::instance->playfabAccountManager->clientPlayfabID,
                                       Http::Encode(textInput->Text())));
    // Must come after the address is built, which reads this field.
    textInput->SetText("");
    SetState(State::ThankYou);
}

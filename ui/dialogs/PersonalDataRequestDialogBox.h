#pragma once

#include "ui/framework/UIDialogBox.h"

#include <string_view>

class TextInput;

// Lets the user request a copy of their data, or its deletion. Asks for the email address for the answer.
class PersonalDataRequestDialogBox : public UIDialogBox {
public:
    CLASS_ENUM(Mode, DataRequest, DeleteAllData)

    COMPONENT(PersonalDataRequestDialogBox, UIDialogBox, emailAddressInputField, confirmButton)
    Required<TextInput> emailAddressInputField;
    Required<Button> confirmButton;

    static bool IsEmailAddress(std::string_view inText);

    void OnStart() override;
    void Show(Mode inMode);
    void OnConfirmButton();
    using UIDialogBox::Show;

    // A deletion has to be confirmed once more. If the user hasn't answered, they are asked again at the next
    // start.
    static bool IsDeletionUnconfirmed();
    static void ShowDeletionBlocker();

private:
    void OnDataRequestStart();
    void OnAccountDeletionStart();
    static void ConfirmDeletionRequest();
    static void RemoveDeletionRequest();

    Mode mMode = Mode::DataRequest;
};

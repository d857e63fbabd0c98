#pragma once

#include "ui/framework/UIDialogBox.h"

#include <string_view>

class TextInput;

// The user wants to have his data, or to have them deleted. He says where he can be written to.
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

    // A deletion has to be confirmed once more. Who hasn't answered is asked again at the next start.
    static bool IsDeletionUnconfirmed();
    static void ShowDeletionBlocker();

private:
    void OnDataRequestStart();
    void OnAccountDeletionStart();
    static void ConfirmDeletionRequest();
    static void RemoveDeletionRequest();

    Mode mMode = Mode::DataRequest;
};

#pragma once

#include "platform/scene/Object.h"
#include "ui/framework/UIDialogBox.h"

#include <functional>
#include <string>

class Label;
class TextInput;
class UICountryDropdown;

// Lets the user name the stadium and its town.
class UIStadiumDetailsDialogBox : public UIDialogBox {
public:
    using Action = std::function<void()>;

    COMPONENT(UIStadiumDetailsDialogBox, UIDialogBox, confirmButton, stadiumNameInputField,
              townNameInputField, stadiumNationalityDropdown, randomStadiumButton, randomTownButton,
              validTownNameLabel, validStadiumNameLabel, validTownNameContainer, validStadiumNameContainer)
    Ref<Button> confirmButton;
    Required<TextInput> stadiumNameInputField, townNameInputField;
    Required<UICountryDropdown> stadiumNationalityDropdown;
    Required<Button> randomStadiumButton, randomTownButton;
    Required<Label> validTownNameLabel, validStadiumNameLabel;
    Required<Object> validTownNameContainer, validStadiumNameContainer;

    void OnStart() override;
    // The first runs as soon as the user confirms, the second when the names are stored.
    void Setup(Action inCallback, Action inOnStored = nullptr);

private:
    void ValidateStadiumName();
    void ValidateTownName();
    void OnConfirmButton();

    std::string mStadiumName, mTownName; // as accepted; empty if not
    Action mCallback, mOnStored;
};

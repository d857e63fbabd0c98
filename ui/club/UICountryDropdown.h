#pragma once

#include "club/Nationality.h"
#include "platform/base/Event.h"
#include "platform/scene/Component.h"

class Image;
class Label;

// On a button: shows a country with its flag; a touch opens all flags.
class UICountryDropdown : public Component {
public:
    using Country = Nationality::Country;

    COMPONENT(UICountryDropdown, Component, flag, nameLabel)
    Ref<Image> flag;
    Ref<Label> nameLabel;

    Country Value() const { return mCountry; }
    void SetValue(Country inCountry);
    Event<> onChange; // by the user

protected:
    void Created() override;

private:
    Country mCountry = Country::Count;
};

#pragma once

#include "club/Nationality.h"
#include "platform/scene/Object.h"
#include "ui/framework/UIDialogBox.h"

#include <functional>

class GridList;
class Image;
class Label;
class ScrollView;
class Toggle;

// Asks for a country: all flags, sorted by the countries' names. A tap on a letter above scrolls to its
// countries.
class NationallySelectDialogBox : public UIDialogBox {
public:
    using Country = Nationality::Country;

    COMPONENT(NationallySelectDialogBox, UIDialogBox, titleLabel, gridlist, letterGridlist, confirmButton,
              scroll)

    Ref<Label> titleLabel;
    Required<GridList> gridlist, letterGridlist;
    Required<Button> confirmButton;
    Required<ScrollView> scroll;

    void OnStart() override;
    void Show(std::function<void()> inOnComplete); // for the user's own country: the backend is told
    void Choose(Country inPresent, std::function<void(Country)> inOnChosen);
    using UIDialogBox::Show;

    static std::string GetName(Country inCountry);
    // The country that the user chose, else the one that they play from, else that of their club. The UK
    // without a profile.
    static Country GetOwnCountry();
    static void ShowOwnFlag(const Ref<Image>& inImage); // hidden if no country is known

private:
    void SetupCountries();
    void AddLetter(const std::string& inLetter, int32_t inEntry);
    void Select(Country inCountry);
    void OnConfirmButton();

    Country mCountry = Country::Count;
    std::function<void(Country)> mOnChosen;
};

// A flag to choose.
class UICountryEntry : public Component {
public:
    COMPONENT(UICountryEntry, Component, toggle, flag, nameLabel)
    Required<Toggle> toggle;
    Required<Image> flag;
    Ref<Label> nameLabel;

    std::function<void()> onSelect;

protected:
    void Created() override;
};

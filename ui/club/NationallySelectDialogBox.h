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

// Where somebody comes from: all flags, in the order of their countries' names. A letter above leads to its
// own.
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
    void Show(std::function<void()> inOnComplete); // for the user himself: the backend is told
    void Choose(Country inPresent, std::function<void(Country)> inOnChosen);
    using UIDialogBox::Show;

    static std::string GetName(Country inCountry);
    // The user's own; Count, or hidden, as long as it is not known.
    static Country GetOwnCountry();
    static void ShowOwnFlag(const Ref<Image>& inImage);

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

/*
 * Declares two components for name forms. Their owner calls Setup at each showing; from then on
 * they follow the input and handle the button themselves. The Required fields have to be assigned,
 * while the country dropdowns may be missing.
 */
#pragma once
// New names for the club and its manager, for a price in influence.

#include "club/Nationality.h"
#include "platform/scene/Object.h"

class Label;
class TextInput;
class UICountryDropdown;
class UIFinancesButton;

class UITeamNameChangeWidget : public Component {
public:
    COMPONENT(UITeamNameChangeWidget, Component, newNameLabel, performNameChangeButton, validNameLabel,
              validNameContainer, currentNameLabel, teamNationalityDropdown)

    Required<TextInput> newNameLabel;
    Required<UIFinancesButton> performNameChangeButton;
    Ref<Label> validNameLabel;
    Ref<Object> validNameContainer;
    Ref<Label> currentNameLabel;
    // If missing, the country stays as it is and a new name is needed to turn the button on.
    Ref<UICountryDropdown> teamNationalityDropdown;

    void Setup(); // whenever it is shown

protected:
    void Created() override;

private:
    void OnTeamNameInputValueChanged(const std::string& inValue);
    void UpdatePerformButtonInteractability();
    Nationality::Country GetNationality() const; // as chosen
    void PerformNameChange();
    void ShowTweet();

    // Holds Count until Setup has read the club's country.
    Nationality::Country mTeamNationality = Nationality::Country::Count;
    // The club's name as read by Setup; input equal to it isn't a new name.
    std::string mName;
};

class UIManagerNameChangeWidget : public Component {
public:
    COMPONENT(UIManagerNameChangeWidget, Component, newFirstNameLabel, newSecondNameLabel,
              performNameChangeButton, validFirstNameLabel, validSecondNameLabel, validFirstNameContainer,
              validSecondNameContainer, currentNameLabel, managerNationalityDropdown)

    Required<TextInput> newFirstNameLabel, newSecondNameLabel;
    Required<UIFinancesButton> performNameChangeButton;
    Ref<Label> validFirstNameLabel, validSecondNameLabel;
    Ref<Object> validFirstNameContainer, validSecondNameContainer;
    Ref<Label> currentNameLabel;
    // Choosing another country here doesn't turn the button on by itself.
    Ref<UICountryDropdown> managerNationalityDropdown;

    void Setup(); // whenever it is shown

protected:
    void Created() override;

private:
    void UpdatePerformButtonInteractability();
    void PerformNameChange();

    // Set by the listeners from Created and cleared by Setup; the button needs both.
    bool mFirstNameValid = false, mLastNameValid = false;
    // The manager's names as read by Setup, which the new ones have to differ from.
    std::string mFirstName, mLastName;
    Nationality::Country mManagerNationality = Nationality::Country::Count;
};

/*
 * Lets the user name the stadium and its town and pick a country, then stores all three together.
 * Each edit runs a check that keeps the accepted name, or an empty one, in mStadiumName or
 * mTownName. Those two members decide whether confirming is possible and are what gets stored, not
 * the raw text of the fields.
 */
#include "ui/stadium/UIStadiumDetailsDialogBox.h"

#include "career/Game.h"
#include "club/FootballStats.h"
#include "platform/ui/Button.h"
#include "platform/ui/TextInput.h"
#include "stadium/management/StadiumManager.h"
#include "ui/club/NameVerdict.h"
#include "ui/club/UICountryDropdown.h"
#include "ui/framework/UISetters.h"
#include "ui/stadium/UIStadiumData.h"

COMPONENT_TYPE(UIStadiumDetailsDialogBox)

namespace {

// Hands back the name; empty if it isn't accepted.
std::string Check(const TextInput& inInput, Object& outContainer, const Ref<Label>& outVerdict) {
    const std::string& name = inInput.Text();
    bool isValid = NameVerdict::IsAllowed(name);
    outContainer.SetActive(true);
    NameVerdict::Show(outVerdict, name, isValid);
    return isValid ? name : "";
}

}

void UIStadiumDetailsDialogBox::OnStart() {
    UIDialogBox::OnStart();
    GameUtility::AddOnClickListener(confirmButton, [this] { OnConfirmButton(); });
    stadiumNameInputField->onChange.ListenAlways([this](const std::string&) { ValidateStadiumName(); });
    townNameInputField->onChange.ListenAlways([this](const std::string&) { ValidateTownName(); });
    randomStadiumButton->onClick.ListenAlways(
        [this] { stadiumNameInputField->SetText(FootballStats::GetRandomStadiumName()); });
    randomTownButton->onClick.ListenAlways(
        [this] { townNameInputField->SetText(FootballStats::GetRandomTownName()); });
}

void UIStadiumDetailsDialogBox::Setup(Action inCallback, Action inOnStored) {
    mCallback = std::move(inCallback);
    mOnStored = std::move(inOnStored);
    const StadiumUserData& ground = Game::instance->stadiumManager->GetData();
    // A stored name is kept for editing; a random one is only a suggestion for a field that would
    // be empty.
    stadiumNameInputField->SetText(ground.stadiumName.empty() ? FootballStats::GetRandomStadiumName()
                                                              : ground.stadiumName);
    townNameInputField->SetText(ground.townName.empty() ? FootballStats::GetRandomTownName()
                                                        : ground.townName);
    stadiumNationalityDropdown->SetValue(UIStadiumData::GetCountry(ground));
    // The checks fill both names and set the confirm button for the starting texts. They also show
    // their verdicts, which are hidden again below because the user hasn't typed anything yet.
    ValidateStadiumName();
    ValidateTownName();
    validStadiumNameContainer->SetActive(false);
    validTownNameContainer->SetActive(false);
}

void UIStadiumDetailsDialogBox::ValidateStadiumName() {
    mStadiumName = Check(*stadiumNameInputField, *validStadiumNameContainer, validStadiumNameLabel);
    // Both names count after either edit: a good stadium name with a rejected town still locks the
    // button.
    GameUtility::SetInteractable(confirmButton, !mStadiumName.empty() && !mTownName.empty());
}

void UIStadiumDetailsDialogBox::ValidateTownName() {
    mTownName = Check(*townNameInputField, *validTownNameContainer, validTownNameLabel);
    GameUtility::SetInteractable(confirmButton, !mStadiumName.empty() && !mTownName.empty());
}

void UIStadiumDetailsDialogBox::OnConfirmButton() {
    // The callback copies mOnStored instead of holding the dialog, which is hidden before the
    // answer may arrive. mCallback runs right away whatever the outcome, mOnStored only after a
    // success.
    Game::instance->stadiumManager->SetStadiumDetails(
        mStadiumName, mTownName, stadiumNationalityDropdown->Value(), [onStored = mOnStored](bool isDone) {
            if (isDone && onStored) onStored();
        });
    if (mCallback) mCallback();
    Hide();
}

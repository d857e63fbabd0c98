/*
 * Lets the user type a new name for the club or the manager and turns the confirm button on when
 * the input is acceptable. In both widgets Created attaches the listeners, Setup loads the current
 * values to compare with, and each edit of a name judges it again through NameVerdict. The button
 * then hands the typed texts and the chosen country to TeamCustomisationManager. The rules differ:
 * for the club a new name or a new country is enough, while the manager needs a new first and a
 * new last name. After the club's change, a tweet leads to the club screen.
 */
#include "ui/club/UINameChangeWidgets.h"

#include "backend/ProfaneUtility.h"
#include "backend/SaveData.h"
#include "career/Game.h"
#include "club/Person.h"
#include "club/Team.h"
#include "club/TeamCustomisationManager.h"
#include "club/TeamUserData.h"
#include "competitions/TweetManager.h"
#include "data/TeamCustomisationDesignData.h"
#include "platform/base/Text.h"
#include "platform/text/RichText.h"
#include "platform/ui/TextInput.h"
#include "ui/club/NameVerdict.h"
#include "ui/club/UICountryDropdown.h"
#include "ui/economy/UIFinancesButton.h"
#include "ui/framework/Screens.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UISetters.h"
#include "ui/framework/UISmallInfoDialogBox.h"

COMPONENT_TYPE(UITeamNameChangeWidget)
COMPONENT_TYPE(UIManagerNameChangeWidget)

using PlayFabInterfaces::TeamCustomisationDesignData;

namespace {

constexpr int32_t invalidName = 10001416, confirmText = 10001333;
constexpr size_t shortestTeamName = 4;

void ShowPrice(UIFinancesButton& outButton, int32_t inInfluence, std::function<void()> inOnPress) {
    outButton.Setup(Localisation::Localise(confirmText), {.influence = inInfluence}, std::move(inOnPress),
                    nullptr, false);
}

void ShowCountry(const Ref<UICountryDropdown>& inDropdown, Nationality::Country inCountry) {
    if (inDropdown) inDropdown->SetValue(inCountry);
}

// Without a dropdown the known country stays, so it never counts as changed.
Nationality::Country GetChosen(const Ref<UICountryDropdown>& inDropdown, Nationality::Country inDefault) {
    return inDropdown ? inDropdown->Value() : inDefault;
}

// The name, with the refused word in red
std::string Mark(const std::string& inName, const std::string& inWord) {
    // Cleaned first, so that the place found fits the text that is cut below.
    const std::string name = ProfaneUtility::RemoveInvisible(inName);
    auto place = ProfaneUtility::Find(name, inWord);
    if (!place) return RichText::Escape(name);
    size_t length = Text::Length(inWord);
    // The pieces are escaped one by one, so tags typed by the user show as plain text while the
    // red one works. A word of 4 characters at place 3 gives the cuts 0 to 2, 3 to 6 and from 7
    // on.
    return RichText::Escape(Text::First(name, *place)) + "<color=red>" +
           RichText::Escape(Text::Slice(name, *place, length)) + "</color>" +
           RichText::Escape(Text::Slice(name, *place + length));
}

}

// The club

void UITeamNameChangeWidget::Created() {
    newNameLabel->onChange.ListenAlways(
        [this](const std::string& text) { OnTeamNameInputValueChanged(text); });
    if (teamNationalityDropdown)
        teamNationalityDropdown->onChange.ListenAlways([this] { UpdatePerformButtonInteractability(); });
}

void UITeamNameChangeWidget::Setup() {
    const Team& team = BaseGameManager::GetTeam();
    // Stored before SetText below, because the listener compares the input with mName.
    mName = team.GetName();
    mTeamNationality = team.data->teamUserData->GetNationality();
    ShowCountry(teamNationalityDropdown, mTeamNationality);
    ShowPrice(*performNameChangeButton, TeamCustomisationDesignData::Instance().changeTeamNameCost,
              [this] { PerformNameChange(); });
    GameUtility::SetName(currentNameLabel, mName);
    newNameLabel->SetText(mName);
    UpdatePerformButtonInteractability();
}

void UITeamNameChangeWidget::OnTeamNameInputValueChanged(const std::string& inValue) {
    std::string word;
    // The current name raises no message, even if the filter would refuse it.
    if (inValue != mName && ProfaneUtility::IsProfaneNameReturnString(inValue, word))
        UISmallInfoDialogBox::Show(Localisation::Localise(invalidName) + ": " + Mark(inValue, word));
    UpdatePerformButtonInteractability();
}

// A new name or a new country will do.
void UITeamNameChangeWidget::UpdatePerformButtonInteractability() {
    // Trimmed, so spaces added around the current name don't make it a new one.
    std::string name(Text::Trim(newNameLabel->Text()));
    bool isNewName = name != mName;
    // An unchanged name is valid even if it has fewer than 4 characters, so the country can be
    // changed alone. A new name of 3 characters blocks the button, whatever the country.
    bool isValid = !isNewName || (Text::Length(name) >= shortestTeamName && NameVerdict::IsAllowed(name));
    GameUtility::SetActive(validNameContainer, isNewName);
    NameVerdict::Show(validNameLabel, name, isValid, shortestTeamName);
    performNameChangeButton->SetInteractable(isValid && (isNewName || GetNationality() != mTeamNationality));
}

Nationality::Country UITeamNameChangeWidget::GetNationality() const {
    return GetChosen(teamNationalityDropdown, mTeamNationality);
}

void UITeamNameChangeWidget::PerformNameChange() {
    Game::instance->teamCustomisationManager->SetNewTeamName(newNameLabel->Text(), GetNationality(),
                                                             [self = Ref(*this)] {
                                                                 if (self) self->ShowTweet();
                                                             });
}

void UITeamNameChangeWidget::ShowTweet() {
    TweetManager::ShowTweet(SourceEnum::Source::TeamNameChange, [] {
        UIManager& ui = *UIManager::instance;
        // Taken off the stack first, so that going back from the club screen doesn't lead to it.
        ui.RemoveFromBackStack(ui.GetScreen(UIManager::Screen::MottoScreen));
        ui.ChangeScreen(UIManager::Screen::ClubScreen, true);
    });
}

// The manager

void UIManagerNameChangeWidget::Created() {
    // Each name has its own verdict below it.
    auto check = [this](const std::string& name, const std::string& old, bool& outIsValid,
                        const Ref<Object>& container, const Ref<Label>& label) {
        // outIsValid is the member flag of the field being edited; the other field's flag stays,
        // and the button looks at both.
        outIsValid = name != old && NameVerdict::IsAllowed(name);
        GameUtility::SetActive(container, !name.empty() && name != old);
        NameVerdict::Show(label, name, outIsValid);
        UpdatePerformButtonInteractability();
    };
    // Copies check, a local of Created that is gone by the time of an edit. mFirstName is read at
    // each edit, so it is the one from the latest Setup.
    newFirstNameLabel->onChange.ListenAlways([=, this](const std::string& name) {
        check(name, mFirstName, mFirstNameValid, validFirstNameContainer, validFirstNameLabel);
    });
    newSecondNameLabel->onChange.ListenAlways([=, this](const std::string& name) {
        check(name, mLastName, mLastNameValid, validSecondNameContainer, validSecondNameLabel);
    });
}

void UIManagerNameChangeWidget::Setup() {
    newFirstNameLabel->SetText("");
    newSecondNameLabel->SetText("");
    if (const Person* manager = BaseGameManager::GetTeam().GetManager()) {
        mFirstName = manager->GetFirstName();
        mLastName = manager->GetLastName();
        mManagerNationality = manager->GetCountry();
        GameUtility::SetName(currentNameLabel, manager->GetFullName());
    }
    ShowCountry(managerNationalityDropdown, mManagerNationality);
    ShowPrice(*performNameChangeButton, TeamCustomisationDesignData::Instance().changeManagerNameCost,
              [this] { PerformNameChange(); });
    // Cleared after SetText, whose listeners may have set them, so the button starts off.
    mFirstNameValid = mLastNameValid = false;
    UpdatePerformButtonInteractability();
}

void UIManagerNameChangeWidget::UpdatePerformButtonInteractability() {
    performNameChangeButton->SetInteractable(mFirstNameValid && mLastNameValid);
}

void UIManagerNameChangeWidget::PerformNameChange() {
    mManagerNationality = GetChosen(managerNationalityDropdown, mManagerNationality);
    Game::instance->teamCustomisationManager->SetNewManagerName(
        newFirstNameLabel->Text(), newSecondNameLabel->Text(), mManagerNationality);
}

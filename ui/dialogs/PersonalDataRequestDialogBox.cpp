/*
 * Takes an email address and asks the backend for a copy of the user's data or for its deletion.
 * OnConfirmButton sends the request that fits the mode given to Show, and the reply closes the
 * dialog. An export then ends with a notice, while a deletion leads to a second question, the
 * blocker. Both answers to it go through Tell, and the stored deletion state changes only after
 * the backend function has succeeded.
 */
#include "ui/dialogs/PersonalDataRequestDialogBox.h"

#include "backend/AzureFunction.h"
#include "backend/PlayfabAccountManager.h"
#include "backend/PlayfabFunctionUtilities.h"
#include "backend/PlayfabUtilities.h"
#include "career/App.h"
#include "data/Localisation.h"
#include "platform/kits/Letters.h"
#include "platform/ui/Button.h"
#include "platform/ui/TextInput.h"
#include "ui/framework/UIConfirmDialogBox.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UILoadingDialogBox.h"
#include "ui/framework/UIManager.h"

#include <algorithm>

COMPONENT_TYPE(PersonalDataRequestDialogBox)

using Icon = UIConfirmDialogBox::Icon;

namespace {

constexpr int32_t yourDataText = 10000703, deleteText = 10001684;
constexpr int32_t receivedText = 10001854, confirmText = 10001855, withdrawnText = 10001856;

bool IsLetter(char inSign) { return (inSign >= 'a' && inSign <= 'z') || (inSign >= 'A' && inSign <= 'Z'); }
bool IsLetterOrDigit(char inSign) { return IsLetter(inSign) || (inSign >= '0' && inSign <= '9'); }

// Anything in double quotes, or words with single dots between them.
bool IsLocalPart(std::string_view inText) {
    // A lone quote is too short for this branch and fails below, where quotes aren't allowed. An
    // empty pair of quotes passes.
    if (inText.size() >= 2 && inText.front() == '"' && inText.back() == '"') {
        constexpr std::string_view escaped = "\"\r\\";
        std::string_view quoted = inText.substr(1, inText.size() - 2);
        // A quote, carriage return or backslash is allowed only after a backslash. At a backslash,
        // ++i moves on to the sign behind it, which must be one of these three, and the loop then
        // skips it. So a\"b passes, while a"b and a backslash at the very end fail.
        for (size_t i = 0; i < quoted.size(); i++)
            if (escaped.find(quoted[i]) != escaped.npos &&
                (quoted[i] != '\\' || ++i == quoted.size() || escaped.find(quoted[i]) == escaped.npos))
                return false;
        return true;
    }
    constexpr std::string_view signs = "!#$%&'*+/=?^_`{|}~-.";
    // The dot is among the signs, so its position is checked apart: a.b passes, but .a, a. and
    // a..b don't.
    return !inText.empty() && inText.front() != '.' && inText.back() != '.' &&
           inText.find("..") == inText.npos && std::ranges::all_of(inText, [&](char sign) {
               return IsLetterOrDigit(sign) || signs.find(sign) != signs.npos;
           });
}

bool IsDomain(std::string_view inText) {
    return inText.size() >= 2 && IsLetterOrDigit(inText.front()) && IsLetterOrDigit(inText.back()) &&
           std::ranges::all_of(inText, [](char sign) {
               return IsLetterOrDigit(sign) || sign == '_' || sign == '.' || sign == '-';
           });
}

// Dots are allowed inside, so that endings of several parts such as co.uk pass. Digits are not.
bool IsTopLevel(std::string_view inText) {
    return inText.size() >= 2 && IsLetter(inText.front()) && IsLetter(inText.back()) &&
           std::ranges::all_of(inText, [](char sign) { return IsLetter(sign) || sign == '.'; });
}

// For messages without a choice: there are no actions, and the confirm button is hidden.
void ShowNotice(Icon inIcon, int32_t inTitle, const std::string& inContent) {
    auto* dialog = UIManager::instance->dialogBoxManager->GetDialog<UIConfirmDialogBox>();
    dialog->Setup(inIcon, Localisation::Localise(inTitle), inContent, nullptr, nullptr, false);
    dialog->Show();
}

// Says where the user will find the answer
std::string GetReceivedText() {
    constexpr int32_t letterText = 10023212;
    if (Letters::folder.empty()) return Localisation::Localise(receivedText);
    // The mark keeps the slashes in place in languages that are written from right to left.
    return Localisation::Localise(letterText, {.stringValue1 = "\u200E" + Letters::folder});
}

}

bool PersonalDataRequestDialogBox::IsEmailAddress(std::string_view inText) {
    // The last @ divides the address, because a local part in quotes may contain one itself.
    size_t at = inText.rfind('@');
    if (at == inText.npos || !IsLocalPart(inText.substr(0, at))) return false;
    std::string_view server = inText.substr(at + 1);
    // Tries each dot as the border between domain and ending until one fits. For mail.example2.com
    // the first dot fails, as example2.com contains a digit; the second gives mail.example2 and
    // com, which pass.
    for (size_t dot = server.find('.'); dot != server.npos; dot = server.find('.', dot + 1))
        if (IsDomain(server.substr(0, dot)) && IsTopLevel(server.substr(dot + 1))) return true;
    return false;
}

void PersonalDataRequestDialogBox::OnStart() {
    UIDialogBox::OnStart();
    confirmButton->onClick.ListenAlways([this] { OnConfirmButton(); });
    // The button works only while the text is a valid address, so OnConfirmButton doesn't check it
    // again.
    emailAddressInputField->onChange.ListenAlways(
        [this](const std::string& text) { confirmButton->SetInteractable(IsEmailAddress(text)); });
}

void PersonalDataRequestDialogBox::Show(Mode inMode) {
    emailAddressInputField->SetText("");
    // Set here directly, so that the empty field has a disabled button whether or not SetText
    // calls onChange.
    confirmButton->SetInteractable(false);
    mMode = inMode;
    UIDialogBox::Show();
}

void PersonalDataRequestDialogBox::OnConfirmButton() {
    PlayfabAccountManager& account = *App::instance->playfabAccountManager;
    const std::string& address = emailAddressInputField->Text();
    // The reply may come when the dialog no longer exists, so the callbacks hold a Ref and test it
    // instead of relying on this.
    if (mMode == Mode::DeleteAllData)
        account.RequestDeleteAccount(address, [self = Ref(*this)] {
            if (self) self->OnAccountDeletionStart();
        });
    else
        account.RequestExportData(address, [self = Ref(*this)] {
            if (self) self->OnDataRequestStart();
        });
}

void PersonalDataRequestDialogBox::OnDataRequestStart() {
    Hide();
    ShowNotice(Icon::None, yourDataText, GetReceivedText());
}

// Deletion

void PersonalDataRequestDialogBox::OnAccountDeletionStart() {
    Hide();
    ShowDeletionBlocker();
}

bool PersonalDataRequestDialogBox::IsDeletionUnconfirmed() {
    using enum PlayfabAccountManager::Deletion;
    // Confirmed and None both count as answered; only Requested leaves the question open.
    return PlayfabAccountManager::GetDeletion() == Requested;
}

void PersonalDataRequestDialogBox::ShowDeletionBlocker() {
    auto* dialog = UIManager::instance->dialogBoxManager->GetDialog<UIConfirmDialogBox>();
    // The actions are static, so the question also works when this dialog was never opened.
    // Closing it counts as cancelling and withdraws the request.
    dialog->Setup(Icon::DeleteAccount, Localisation::Localise(deleteText),
                  Localisation::Localise(confirmText), &ConfirmDeletionRequest, &RemoveDeletionRequest);
    dialog->Show();
}

namespace {

// Runs under the loading dialog. If it fails, the question is shown again.
void Tell(AzureFunction inFunction, std::function<void()> inOnDone) {
    UILoadingDialogBox::ShowDialog();
    PlayfabFunctionUtilities::Execute(
        inFunction,
        [inOnDone](const ExecuteFunctionResult&) {
            UILoadingDialogBox::HideDialog();
            inOnDone();
        },
        [](const PlayFabError& error) {
            UILoadingDialogBox::HideDialog();
            // The stored state is untouched here, so if the game is closed now, the deletion still
            // counts as unconfirmed.
            PersonalDataRequestDialogBox::ShowDeletionBlocker();
            PlayfabUtilities::OnErrorCallback(error);
        });
}

}

// Sends the request again, because the game may have been closed before it reached the backend.
void PersonalDataRequestDialogBox::ConfirmDeletionRequest() {
    Tell(AzureFunction::GDPR_DeleteAccount, [] {
        constexpr int32_t timeToThinkText = 10023213;
        PlayfabAccountManager::SetDeletion(PlayfabAccountManager::Deletion::Confirmed);
        ShowNotice(Icon::DeleteAccount, deleteText,
                   GetReceivedText() + "\n\n" + Localisation::Localise(timeToThinkText));
    });
}

void PersonalDataRequestDialogBox::RemoveDeletionRequest() {
    Tell(AzureFunction::GDPR_RemoveDeletionRequest, [] {
        // With None stored, IsDeletionUnconfirmed no longer holds and the question is settled.
        PlayfabAccountManager::SetDeletion(PlayfabAccountManager::Deletion::None);
        ShowNotice(Icon::DeleteAccount, deleteText, Localisation::Localise(withdrawnText));
    });
}

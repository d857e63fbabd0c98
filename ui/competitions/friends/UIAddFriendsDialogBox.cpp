/*
 * Connects the dialog's two ways of finding friends. The share button asks for a link that carries
 * the user's own Playfab ID and hands it to the device's share function, while the referral button
 * closes the dialog and changes to the referral screen.
 */
#include "ui/competitions/friends/UIAddFriendsDialogBox.h"

#include "backend/DynamicLinkManager.h"
#include "backend/PlayfabAccountManager.h"
#include "career/App.h"
#include "data/Localisation.h"
#include "platform/device/Device.h"
#include "platform/ui/Button.h"
#include "ui/framework/Screens.h"
#include "ui/framework/UIManager.h"

COMPONENT_TYPE(UIAddFriendsDialogBox)

void UIAddFriendsDialogBox::OnStart() {
    UIDialogBox::OnStart();
    shareLinkButton->onClick.ListenAlways([this] { OnShareLinkButton(); });
    referralButton->onClick.ListenAlways([this] {
        Hide();
        UIManager::instance->ChangeScreen(UIManager::Screen::FriendReferralScreen, true);
    });
}

void UIAddFriendsDialogBox::OnShareLinkButton() {
    DynamicLinkInterfaces::AddFriendLink link;
    link.PF_id = App::instance->playfabAccountManager->clientPlayfabID;
    // The link arrives through a callback, so sharing starts only then. The callback captures
    // nothing of the dialog, which may be closed by that time.
    App::instance->dynamyLinkManager->CreateLink(
        DynamicLinkManager::LinkMessageType::AddFriend, link, [](const std::string& address) {
            constexpr int32_t subjectText = 10001337, invitationText = 10001209;
            Device::Share({.subject = Localisation::Localise(subjectText),
                           .text = Localisation::Localise(invitationText) + address},
                          [](Device::ShareResult, const std::string&) {});
        });
}

/*
 * Brings the user's Facebook name and picture into the game and takes provider accounts off the
 * backend account again. RequestFacebookProfile fills facebookInfo and the picture cache;
 * UpdateUserName later carries that name to the backend and then to the club's manager. Unlinking
 * Facebook clears both stores before the app reloads. The answers arrive through callbacks, which
 * hold a Ref to the account manager and test it before they use the object, since it may be gone
 * by then.
 */
#include "backend/PlayfabAccountManager.h"

#include "backend/AzureFunction.h"
#include "backend/PlayfabFunctionUtilities.h"
#include "backend/PlayfabUtilities.h"
#include "backend/SaveData.h"
#include "backend/contract/AccountFunctions.h"
#include "career/Game.h"
#include "club/Person.h"
#include "club/PlayerVAV.h"
#include "club/Team.h"
#include "club/TeamUserData.h"
#include "platform/base/Http.h"
#include "platform/base/Json.h"
#include "platform/base/Log.h"
#include "platform/base/Text.h"
#include "platform/kits/SocialSignIn.h"
#include "platform/ui/SpriteUtility.h"
#include "ui/framework/UIColors.h"

// Fetching the user's profile from Facebook, and unlinking accounts.

void PlayfabAccountManager::RequestFacebookProfile() {
    SocialSignIn& kit = SocialSignIn::Get();
    // Without a Facebook session nothing is asked and no error is reported: facebookInfo keeps
    // what it had.
    if (!kit.IsFacebookInitialised() || !kit.IsFacebookLoggedIn()) return;
    kit.AskFacebook("/me?fields=id,first_name,last_name",
                    [self = Ref(this)](const SocialSignIn::Reply& reply) {
                        if (!self) return;
                        if (!reply.error.empty())
                            return Log::Warning("Failed to get FB name. Error: " + reply.error);
                        // Parse throws on a malformed answer, which must not escape the callback.
                        // A field that is merely absent throws nothing and leaves its old value,
                        // so a reply with only first_name keeps lastName at "Empty".
                        try {
                            Json person = Json::Parse(AsText(reply.content));
                            if (const Json* name = person.Find("first_name"))
                                self->facebookInfo.firstName = name->Text();
                            if (const Json* name = person.Find("last_name"))
                                self->facebookInfo.lastName = name->Text();
                        } catch (const JsonError& error) {
                            Log::Warning(std::string("Failed to get FB name. Error: ") + error.what());
                        }
                    });
    // Another user may have signed in by the time it arrives.
    kit.AskFacebook("/me/picture?type=square&height=128&width=128",
                    [self = Ref(this), id = clientPlayfabID](const SocialSignIn::Reply& reply) {
                        if (!self) return;
                        auto picture = SpriteUtility::BytesToSprite(id, reply.content);
                        if (picture) return self->facebookProfilePictureCache.Store(id, *picture);
                        Log::Warning("Failed to get FB picture. Error: " + reply.error);
                    });
}

void PlayfabAccountManager::DownloadImage(const std::string& inPlayfabID, const std::string& inDownloadURL,
                                          FacebookProfilePictureCache::OnPicture inCallback) {
    // The lambda copies the ID, the address and the callback, because the caller's references may
    // no longer be valid when the answer comes.
    Http::Send({.address = inDownloadURL}, [=, self = Ref(this)](const Http::Answer& answer) {
        if (!self) return;
        auto picture =
            answer.error.empty() ? SpriteUtility::BytesToSprite(inPlayfabID, answer.body) : std::nullopt;
        if (picture) self->facebookProfilePictureCache.Store(inPlayfabID, *picture);
        if (inCallback) inCallback(picture ? *picture : UIColors::Instance().unknowFootballerSprite);
    });
}

void PlayfabAccountManager::UpdateUserName() {
    if (!Game::IsActive()) return;
    const auto& club = Game::instance->player->GetTeam()->data->teamUserData;
    std::string first = Person::JoinWords(facebookInfo.firstName),
                last = Person::JoinWords(facebookInfo.lastName);
    // Both names must be known: "Anna" with "Empty" sends nothing. The comparison uses the joined
    // forms because those are what the manager is given below; comparing the raw ones could repeat
    // the request for a name already set.
    if (first == "Empty" || last == "Empty" || !club || !club->manager ||
        (club->manager->GetFirstName() == first && club->manager->GetLastName() == last))
        return;
    PlayFabInterfaces::RequestUserNameUpdate request;
    request.playfabID = clientPlayfabID;
    request.firstName = facebookInfo.firstName;
    request.lastName = facebookInfo.lastName;
    PlayfabFunctionUtilities::Execute(
        AzureFunction::RequestUserNameUpdate, request, [request, first, last](const ExecuteFunctionResult&) {
            PlayfabUtilities::UpdateDisplayName(request.firstName + " " + request.lastName);
            // The career may have ended while the request ran, so the club is looked up afresh
            // rather than kept from before. The display name belongs to the account and is updated
            // either way.
            if (!Game::IsActive()) return;
            Person& manager = *Game::instance->player->GetTeam()->data->teamUserData->manager;
            manager.SetFirstName(first);
            manager.SetLastName(last);
        });
}

// Meant for Apple and Facebook only: any type other than Apple is sent to the backend as Facebook.
void PlayfabAccountManager::Unlink(AccountType inType, Action inOnUnlinked) {
    mServices.showLoadingDialog();
    BackendKit::Get().UnlinkAccount(
        inType == AccountType::Apple ? LoginProvider::Apple : LoginProvider::Facebook,
        [=, self = Ref(this)] {
            if (!self) return;
            Log::Info("Playfab unlinked " + Text::Lower(NameOf(inType)));
            // Runs while the account is still the current one, before the token is deleted and the
            // reload is asked for. It may be null. As self has just been tested, the action may
            // use a plain pointer to the account manager.
            if (inOnUnlinked) inOnUnlinked();
            DeleteStoredAccountToken(inType);
            self->mServices.hideLoadingDialog();
            ReloadIntoAccount();
        },
        [=, self = Ref(this), hide = mServices.hideLoadingDialog](const PlayFabError& error) {
            // The dialog's action was copied into the lambda, so the dialog closes even if the
            // account manager no longer exists.
            hide();
            auto again = [=] {
                if (self) self->Unlink(inType, inOnUnlinked);
            };
            // WaitForStorage gets the retry and says whether it has taken charge of the error;
            // only otherwise is it logged. A retry runs Unlink from the top and so shows the
            // loading dialog again.
            if (!PlayfabUtilities::WaitForStorage(error, again))
                Log::Error("Playfab failed to unlink " + error.Report());
        });
}

void PlayfabAccountManager::UnlinkFacebookAccount() {
    Unlink(AccountType::Facebook, [this] {
        // Back to "Empty", which also keeps UpdateUserName from sending the old name.
        facebookInfo.ResetInfo();
        if (facebookProfilePictureCache.Contains(clientPlayfabID))
            facebookProfilePictureCache.Remove(clientPlayfabID);
        PlayfabUtilities::UpdateAvatarURL("");
    });
}

void PlayfabAccountManager::UnlinkAppleAccount() { Unlink(AccountType::Apple, nullptr); }

void PlayfabAccountManager::LinkAccountWithCustomId() { LinkWith(AccountType::CustomID, GetCustomID()); }

// Unlike Unlink, this shows no dialog and doesn't reload, so the running career goes on. A failure
// is retried or logged, but the user isn't told.
void PlayfabAccountManager::UnlinkCustomIdAccount() {
    BackendKit::Get().UnlinkAccount(
        LoginProvider::CustomID, [] { Log::Info("Custom ID successfully unlinked. Account is secure"); },
        [self = Ref(this)](const PlayFabError& error) {
            auto again = [self] {
                if (self) self->UnlinkCustomIdAccount();
            };
            if (PlayfabUtilities::WaitForStorage(error, again)) return;
            Log::Error("Linked facebook account but cannot unlink the previous custom ID sign-in. Account is "
                       "insecure!!");
        });
}

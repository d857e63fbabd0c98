#include "ui/transfers/SuperstarsContractScreen.h"

#include "career/Game.h"
#include "club/SuperstarTransferManager.h"
#include "data/DesignData.h"
#include "ui/economy/StoreScreen.h"
#include "ui/framework/UISetters.h"
#include "ui/transfers/UISuperstarContractList.h"

COMPONENT_TYPE(SuperstarsContractScreen)

namespace {

constexpr int32_t matchesText = 10001290;

}

void SuperstarsContractScreen::BeforeMatch(Action inGoOn) {
    if (UISuperstarContractList::GetEnding().empty()) return inGoOn();
    UIManager::instance->ChangeScreen<SuperstarsContractScreen>(
        true, nullptr, [inGoOn](SuperstarsContractScreen& screen) { screen.Setup(true, inGoOn); });
}

void SuperstarsContractScreen::Setup(bool inIsPreMatch, Action inOnClose) {
    mIsPreMatch = inIsPreMatch;
    navigationOptions.addToBackStack = true;
    mOnClose = std::move(inOnClose);
    mOnScreenChanged = UIManager::instance->OnScreenChanged.Listen(
        [this](const UIScreen* screen) { OnScreenChanged(screen); });
    int32_t length = PlayFabInterfaces::DesignData::Instance().superstarContractExtensionLength;
    GameUtility::SetTextOptional(contractExtensionLabel,
                                 fmt::format("+{} {}", length, Localisation::Localise(matchesText)));
    contracts->Setup();
}

void SuperstarsContractScreen::OnEnter() {
    UIScreen::OnEnter();
    contracts->Refresh(); // the same ones after a visit to the store
}

UIManager::NavigationResult SuperstarsContractScreen::OnContinueButton() {
    if (!mIsPreMatch) return UIScreen::OnContinueButton();
    Leave(mOnClose); // the match begins with those who stay
    return UIManager::NavigationResult::HandledByScreen;
}

// A user who buys influence in the store comes back, so nobody leaves meanwhile. Nor before the match begins:
// a user who decides not to play yet is asked again.
void SuperstarsContractScreen::OnScreenChanged(const UIScreen* inScreen) {
    if (mIsPreMatch || inScreen == this || inScreen == UIManager::instance->GetScreen<StoreScreen>()) return;
    Leave(mOnClose);
}

// If the backend can't be reached the list stays, and with it the choice.
void SuperstarsContractScreen::Leave(const Action& inOnLeft) {
    Action end = [self = Ref(*this), inOnLeft] {
        if (self) self->contracts->Clear();
        if (self) self->mOnScreenChanged = {};
        // If there is no match after all, the way back skips this screen: there is nothing left to choose.
        if (self) self->navigationOptions.addToBackStack = false;
        if (inOnLeft) inOnLeft();
    };
    if (contracts->HasExpired())
        Game::instance->superstarTransferManager->ExpireSuperstarContracts(end);
    else
        end();
}

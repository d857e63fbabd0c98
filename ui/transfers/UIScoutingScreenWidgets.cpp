/*
 * Fills the two kinds of widget on the scouting screen: a position to choose, and a card that
 * shows a found footballer or an empty place. The card's Setup picks the state, finds or builds
 * the footballer and wires the purchase button. A click there just raises OnPurchase with a
 * callback. Whoever listens does the signing and runs the callback, which sends the card flying to
 * the squad's tab.
 */
#include "ui/transfers/UIScoutingScreenWidgets.h"

#include "career/BaseGameManager.h"
#include "club/Footballer.h"
#include "club/FootballerDatabase.h"
#include "club/ScoutingManager.h"
#include "club/ScoutingUserData.h"
#include "club/Team.h"
#include "platform/ui/Animator.h"
#include "platform/ui/CanvasParticles.h"
#include "platform/ui/Toggle.h"
#include "ui/club/UIPlayerData.h"
#include "ui/club/UIPlayerInfoDialogBox.h"
#include "ui/economy/UIFinancesButton.h"
#include "ui/framework/Screens.h"
#include "ui/framework/UIBottomBar.h"
#include "ui/framework/UIColors.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UINavigation.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UIScoutingScreenPositionWidget)
COMPONENT_TYPE(UIScoutingScreenFootballerWidget)

using namespace GameUtility;

namespace {

constexpr int32_t signText = 10001542;

}

void UIScoutingScreenPositionWidget::Setup(FootballerPosition inPosition) {
    mPosition = inPosition;
    SetColor(backings, UIColors::Instance().footballerPositionColors.at(static_cast<size_t>(inPosition)));
    // Used for the first text and again on a language change. It reads mPosition when it runs, so
    // it writes the position set last.
    auto write = [this] { SetTextOptional(texts, Footballer::GetFootballerPositionShortHand(mPosition)); };
    write();
    mOnLanguageChange = Localisation::OnLanguageChange.Listen(write);
}

void UIScoutingScreenFootballerWidget::Created() {
    // Reads mFootballer at the click, so this one listener serves whatever footballer a later
    // Setup puts on the card.
    AddOnClickListener(infoButton, [this] {
        UIManager::instance->dialogBoxManager->GetDialog<UIPlayerInfoDialogBox>()->Setup(mFootballer);
    });
}

void UIScoutingScreenFootballerWidget::Setup(const ScoutedFootballer* inFootballer,
                                             FootballerPosition inPosition) {
    SetActive(stateContainers, true, Number(inFootballer ? State::Filled : State::Empty));
    // The -1 keeps GetFootballerID from naming the previous footballer once the place is empty.
    mFootballerID = inFootballer ? inFootballer->id : -1;
    if (!inFootballer) return;
    bool isSigned = ScoutingManager::IsSigned(*inFootballer);
    // If the club already has him, from a pack, he has another name and face.
    mFootballer = BaseGameManager::GetTeam().squadManager.GetFootballer(inFootballer->id);
    // Not in the squad, so he is built from the scouted ID and seed, the seed giving him his
    // looks.
    if (!mFootballer) mFootballer = std::make_shared<Footballer>(inFootballer->id, inFootballer->seed);
    // Of his positions the card names the one that the scout has looked for.
    footballerData->Setup(mFootballer, {.positions = {inPosition}});
    SetActive(purchasedContainers, isSigned);
    purchaseButton->GetObject().SetActive(!isSigned);
    purchaseButton->Setup(
        Localisation::Localise(signText), {.money = inFootballer->purchaseCost},
        [this] {
            // The answer may come when the card is already gone, so the callback holds a Ref and
            // tests it before use.
            OnPurchase(mFootballerID, [self = Ref(*this)] {
                if (self) self->FlyCard();
            });
        },
        nullptr, !isSigned);
}

// Sends a card flying to the squad's tab.
void UIScoutingScreenFootballerWidget::FlyCard() {
    // Played before the checks below, so a signing is celebrated even where there is no tab to fly
    // to.
    if (confetti) confetti->Play();
    UINavigation* navigation = UIManager::instance->navigation.Find();
    Toggle* tab =
        navigation ? navigation->bottomBar->GetMenuOptionToggle(UIManager::Screen::SquadScreen) : nullptr;
    if (!tab || !navigation->particleWidget) return;
    Rarity rarity = Databases::Get().footballerDatabase->GetFootballerData(mFootballerID).rarity;
    navigation->particleWidget->TriggerCards(1, rarity, Rectangle::Of(GetObject()),
                                             Rectangle::Of(tab->GetObject()), cardParticlesConfig, 0, nullptr,
                                             true);
}

void UIScoutingScreenFootballerWidget::ResetAnimation(float inDelaySeconds) {
    StartRoutine(TurnOver(inDelaySeconds));
}

Routine UIScoutingScreenFootballerWidget::TurnOver(float inDelaySeconds) {
    // Holds the animators at their start during the delay. Cards given 0.2 and 0.4 seconds thus
    // turn over one after the other, 0.2 seconds apart.
    ForEach(animators, [](Animator& animator) {
        animator.Reset();
        animator.SetSpeed(0);
    });
    co_await Seconds(inDelaySeconds);
    ForEach(animators, [](Animator& animator) { animator.SetSpeed(1); });
}

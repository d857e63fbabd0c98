/*
 * Counts the pending notifications of the watched kinds and turns them into a badge, or into a
 * bubble when the career's most urgent notification is one of them. Setup computes texts and
 * visibility; it runs on entering, on enabling and whenever the manager reports a refresh while
 * the object is visible. Step runs apart from that and changes only the opacity, so that quiet
 * moments don't disturb what Setup decided. Both need a running career and do nothing useful
 * before ListenToCareer has found one.
 */
#include "ui/shell/home/UINotificationWidget.h"

#include "career/Game.h"
#include "career/TutorialManager.h"
#include "platform/ui/Toggle.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UISetters.h"
#include "ui/shell/home/HomeScreen.h"

#include <algorithm>

COMPONENT_TYPE(UINotificationWidget)

namespace {

// The home screen has only one line for everything that waits. True if something else is shown there instead
// of these.
bool IsLeftOut(const std::vector<NotificationsManager::Notification>& inKinds) {
    // Without a home screen, or before the badges branch of the tutorial is completed, nothing
    // counts as left out.
    const auto* home = UIManager::instance->GetScreen<HomeScreen>();
    if (!home || !Game::instance->tutorialManager->IsBranchCompleted(TutorialManager::badgesBranch))
        return false;
    bool isLeftOut = false;
    for (const auto& line : home->notifications) {
        if (std::ranges::find(inKinds, line.notification) == inKinds.end()) continue;
        // One visible line for a watched kind settles the answer, even if another watched kind is
        // pending and hidden. With two watched kinds, both pending and both lines inactive, the
        // result is true; as soon as one line is active it is false.
        if (line.container->IsActive()) return false;
        isLeftOut |= Game::instance->notificationsManager->HasNotification(line.notification);
    }
    return isLeftOut;
}

}

void UINotificationWidget::OnEnter() {
    UIBase::OnEnter();
    if (Game::instance) Setup();
}

void UINotificationWidget::Setup() {
    const NotificationsManager& manager = *Game::instance->notificationsManager;
    int32_t total = 0;
    // Kept apart from the total, because visibility depends on whether a kind is pending and not
    // on its count.
    bool isAnyPending = false;
    for (Notification kind : notifications) {
        if (!manager.HasNotification(kind)) continue;
        isAnyPending = true;
        // Counts add up over the kinds: 2 of one and 3 of another show as 5. A kind listed twice
        // in notifications would be counted twice.
        total += manager.GetNotificationCount(kind);
    }
    GameUtility::SetTextOptional(counterLabel, std::to_string(total));

    // This is the top notification of the whole career, not just of the watched kinds. The bubble
    // therefore appears only on widgets that watch it, while the others fall back to the plain
    // badge.
    Notification first = manager.GetMostPriorityNotification();
    bool showBubble =
        notificationBubble && isAnyPending && std::ranges::find(notifications, first) != notifications.end();
    GameUtility::SetActive(notificationBubble, showBubble);
    if (showBubble) {
        GameUtility::SetTextOptional(notificationLabel, GetNotificationLabel(first));
        GameUtility::SetTextOptional(notificationBubbleCounter, std::to_string(total));
    }
    bool isHidden = std::ranges::any_of(gameObjectsToHideCounter,
                                        [](const auto& object) { return object && object->IsActive(); });
    // Badge and bubble exclude each other. The objects in gameObjectsToHideCounter suppress only
    // the badge, not the bubble.
    GameUtility::SetActive(yellowNotificationContainer, isAnyPending && !showBubble && !isHidden);

    // Step leaves the opacity alone until this group has been found or added.
    mCanvasGroup = GetObject().Find<OpacityGroup>();
    if (!mCanvasGroup) mCanvasGroup = GetObject().Add<OpacityGroup>();
}

void UINotificationWidget::Enabled() { ListenToCareer(); }

// The navigation bars outlive a career, so their badges have to listen to the next one.
void UINotificationWidget::ListenToCareer() {
    if (!Game::instance) return;
    // Assigning mManager is what stops Step from calling this again in each step.
    mManager = *Game::instance->notificationsManager;
    mRefresh = mManager->refreshNotifications.Listen([this] {
        if (GetObject().IsActiveWithParents()) Setup();
    });
    Setup();
}

// Badges are hidden while the tutorial shows something, so that it points at only one thing.
void UINotificationWidget::Step() {
    if (!mManager) ListenToCareer();
    if (!Game::instance || !mCanvasGroup) return;
    // True if the badge sits on the very tab that quietWhile refers to. Such a badge goes quiet
    // whenever its tab is on, without asking IsLeftOut.
    bool isOwnTab = quietWhile && GetObject().FindAbove<Toggle>() == quietWhile.Find();
    bool isTold = quietWhile && quietWhile->Value() && (isOwnTab || !IsLeftOut(notifications));
    bool isQuiet = Game::instance->tutorialManager->IsAnyTutorialShowing() || isTold;
    // Opacity is used instead of deactivating the object, because the refresh listener skips Setup
    // for an inactive one.
    mCanvasGroup->SetOpacity(isQuiet ? 0 : 1);
}

std::string UINotificationWidget::GetNotificationLabel(Notification inNotification) {
    auto text = [](int32_t id) { return Localisation::Localise(id); };
    switch (inNotification) {
    case Notification::SponsorAvailable:
        return text(10001616);
    case Notification::SponsorRewardToCollect:
        return text(10000154);
    case Notification::StadiumIncomeToCollect:
        return text(10001615);
    case Notification::StadiumJobFinished:
        return text(10001623);
    case Notification::NewKit:
        return text(10001369);
    case Notification::NewBadge:
        return text(10001618);
    case Notification::FootballerMatchSelectableCritical:
        return text(10001619);
    case Notification::FootballerUpgradeAvailable:
        return text(10001620);
    case Notification::CareerXPRewardToCollect:
    case Notification::MatchIncomeToCollect:
    case Notification::LeaderboardRewardToCollect:
        return text(10001621);
    case Notification::VIPRewardsAvailable:
        return text(10001622);
    case Notification::CupAvailableToJoin:
        return text(10000468) + " " + text(10000623);
    case Notification::NewBundle:
        return text(10000873);
    case Notification::NewSuperstars:
        return text(10002091);
    default:
        // A kind without a text of its own shows its enumerator's name, which is not translated.
        return NameOf(inNotification);
    }
}

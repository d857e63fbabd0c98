/*
 * Turns two taps on footballers into an order to swap them or to substitute one. An entry's button
 * calls SelectFootballer, which fills mSelectedEntry, then mTargetEntry and mOrder, and SetState
 * brings the containers and buttons in line with these. Confirming hands the order to the match;
 * cancelling goes back to State::None, which clears the selection. OnEnter rebuilds the entries
 * from the current frame, and OnUpdate repeats that when the minute changes or the user's team
 * gets an order, so a selection that isn't confirmed by then is dropped.
 */
#include "ui/match/UIMatchScreenPitchWidget.h"

#include "club/Team.h"
#include "match/engine/HighlightFrameData.h"
#include "match/engine/StrategyOrderController.h"
#include "match/session/MatchManager.h"
#include "ui/club/UIPlayerData.h"
#include "ui/framework/GridList.h"
#include "ui/framework/UIColors.h"
#include "ui/framework/UISetters.h"
#include "ui/match/CurrentMatch.h"
#include "ui/match/UIQueuedOrderEntry.h"

#include <set>

COMPONENT_TYPE(UIMatchScreenPlayerEntry)
COMPONENT_TYPE(UIMatchScreenPlayerSubEntry)
COMPONENT_TYPE(UIMatchScreenPlayerPanelWidget)
COMPONENT_TYPE(UIMatchScreenPlayerSelectedWidget)
COMPONENT_TYPE(UIMatchScreenPitchWidget)

using GameUtility::SetActive;

namespace {

// Share of the pitch's height that each footballer gets: small enough not to overlap in any formation.
constexpr float roomOfEach = 0.17f;

int GetTeamID() { return CurrentMatch::Get().GetTeamID(CurrentMatch::Get().GetPlayerTeam()); }

// Footballers who are already about to change places or go off.
std::set<int32_t> FindOrdered() {
    std::set<int32_t> ordered;
    float now = CurrentMatch::Get().GetCurrentTime();
    auto add = [&](const auto& inOrders) {
        // An order is pending while its share of execution is below 1 and it hasn't failed. Both
        // of its footballers go into the set, and UpdatePlayers then makes their entries on the
        // pitch untappable.
        for (const auto& order : inOrders)
            if (order->teamID == GetTeamID() && order->GetExecutionTime01(now) < 1 && !order->HasFailed(now))
                ordered.insert({order->targetDatabaseID, order->newDatabaseID});
    };
    const StrategyOrderController& orders = *CurrentMatch::Get().GetStrategyOrderController();
    add(orders.GetAllOrders<SubstitutionOrder>());
    add(orders.GetAllOrders<SwapPlayersOrder>());
    return ordered;
}

// Null means that he isn't on the pitch, which is how the code below tells the bench from the
// team.
const FootballerController* FindOnPitch(const HighlightFrameData& inFrame, const Footballer& inFootballer) {
    return inFrame.GetFootballerOnPitch(
        {static_cast<int8_t>(GetTeamID()), static_cast<int16_t>(inFootballer.databaseId)});
}

}

// An entry

void UIMatchScreenPlayerEntry::Created() {
    button->onClick.ListenAlways([this] {
        if (mWidget) mWidget->SelectFootballer(*this);
    });
}

void UIMatchScreenPlayerEntry::Setup(FootballerPtr inFootballer, bool inHasOrder,
                                     UIMatchScreenPitchWidget& inWidget) {
    mWidget = inWidget;
    mFootballer = std::move(inFootballer);
    // With a null footballer the entry is only hidden; its card and marks stay as they were until
    // the next use.
    GetObject().SetActive(mFootballer != nullptr);
    if (!mFootballer) return;
    playerData->Setup(mFootballer);
    SetActive(orderedContainer, inHasOrder);
    button->SetInteractable(!inHasOrder);
    // A reused entry may still show a rating from an earlier selection.
    ShowFit(-1);
}

// 0 is a real rating and is shown; only negative values hide the images.
void UIMatchScreenPlayerEntry::ShowFit(float inPositionRating) {
    SetActive(fitImages, inPositionRating >= 0);
    if (inPositionRating >= 0)
        GameUtility::SetColor(fitImages, UIColors::Instance().GetColorForPositionPip(
                                             UIPlayerData::GetPositionResultForPips(inPositionRating)));
}

void UIMatchScreenPlayerEntry::Select(bool inIsSelected) { selectionContainer->SetActive(inIsSelected); }

void UIMatchScreenPlayerSubEntry::Setup(const std::shared_ptr<Footballer>& inFootballer,
                                        UIMatchScreenPitchWidget& inWidget) {
    GetObject().SetActive(true);
    emptyState->SetActive(!inFootballer);
    filledState->SetActive(inFootballer != nullptr);
    // A null footballer hides the inner entry, so that only the empty state is seen.
    entry->Setup(inFootballer, false, inWidget);
}

// The cards of a single footballer

void UIMatchScreenPlayerPanelWidget::Created() {
    GameUtility::AddOnClickListener(closeButton, [this] { OnCloseButton(); });
}

void UIMatchScreenPlayerPanelWidget::Setup(const std::shared_ptr<Footballer>& inFootballer) {
    GetObject().SetActive(true);
    for (auto& data : playerData)
        data->Setup(inFootballer);
}

void UIMatchScreenPlayerPanelWidget::OnCloseButton() { GetObject().SetActive(false); }

void UIMatchScreenPlayerSelectedWidget::Created() {
    // The footballer is read at the time of the click, so the panel opens for whoever was set up
    // last.
    infoButton->onClick.ListenAlways([this] { playerPanel->Setup(mFootballer); });
}

void UIMatchScreenPlayerSelectedWidget::Setup(const std::shared_ptr<Footballer>& inFootballer) {
    mFootballer = inFootballer;
    playerData->Setup(mFootballer);
}

void UIMatchScreenPlayerSelectedWidget::SetActive(bool inValue) {
    GetObject().SetActive(inValue);
    // Otherwise the panel would stay open for a footballer who is no longer selected.
    if (!inValue) playerPanel->OnCloseButton();
}

// The whole team

void UIMatchScreenPitchWidget::Created() {
    confirmButton->onClick.ListenAlways([this] { OnConfirmSub(); });
    cancelButton->onClick.ListenAlways([this] { OnCancelSub(); });
}

// This may run when there is no active match any more, which is why ShowFit, called through
// SetState, checks for one.
void UIMatchScreenPitchWidget::Disabled() {
    if (mState != State::None) SetState(State::None);
}

void UIMatchScreenPitchWidget::OnEnter() {
    // The selection refers to entries, not to footballers, and UpdatePlayers may put somebody else
    // into an entry. It is therefore cleared first.
    SetState(State::None);
    UpdatePlayers();
    // The squad may be changed elsewhere, or by the coach.
    mOnOrder = CurrentMatch::Get().OnOrderAddedEvent.Listen([this](const BaseStrategyOrder& order) {
        // No minute of the match equals -1, so the next OnUpdate rebuilds everything. Calling
        // OnEnter right here would replace mOnOrder while its listener is still running.
        if (order.teamID == GetTeamID()) mUpdateTimer = -1;
    });
}

void UIMatchScreenPitchWidget::OnUpdate() {
    auto minute = static_cast<int>(CurrentMatch::Get().GetCurrentTime());
    // Stores the new minute and compares the old one with it. Going from 12.9 to 13.1 changes 12
    // to 13 and rebuilds; while the clock stands still, a selection is left alone.
    if (std::exchange(mUpdateTimer, minute) != minute) OnEnter();
}

void UIMatchScreenPitchWidget::SetState(State inState) {
    mState = inState;
    bool isSelecting = inState == State::SelectingSub;
    if (!isSelecting) {
        for (auto* entry : {&mSelectedEntry, &mTargetEntry})
            if (*entry) std::exchange(*entry, nullptr)->Select(false);
        mOrder = nullptr;
        SetActive(subBlocker, false);
        // Comes after the selection is cleared, because ShowFit hides the ratings only when nobody
        // is selected.
        ShowFit();
    }
    SetActive(hintContainer, !isSelecting);
    // The card of the first footballer gives way to the order as soon as a second one is picked.
    playerSelectedWidget->SetActive(isSelecting && !mOrder);
    orderEntry->GetObject().SetActive(mOrder != nullptr);
    confirmButton->SetInteractable(mOrder != nullptr);
    cancelButton->SetInteractable(isSelecting);
}

void UIMatchScreenPitchWidget::UpdatePlayers() {
    const MatchManager& match = CurrentMatch::Get();
    const Team& team = match.GetPlayerTeam();
    FramePtr frame = match.GetCurrentFrame();
    if (!frame) return;
    std::set<int32_t> ordered = FindOrdered();
    const auto& footballers = frame->footballers.at(static_cast<size_t>(GetTeamID()));
    for (size_t i = 0; i < playerSquadEntries.size(); i++) {
        const FootballerController& each = footballers.at(i);
        int32_t id = each.playerData.footballerDatabaseID;
        // Somebody who is out of the match or no longer in the squad gets a null footballer, which
        // hides his entry.
        bool isPlaying = !each.playerData.IsOutOfTheMatch() && team.squadManager.HasFootballer(id);
        playerSquadEntries[i]->Setup(isPlaying ? team.GetFootballer(id) : nullptr, ordered.contains(id),
                                     *this);
        auto [x, y] = each.GetFootballerData(*frame).UIPosition01;
        // The vertical axis is flipped, and the entry is centred on the place. For y = 0.25 it
        // reaches from 0.75 - 0.085 = 0.665 to 0.835.
        Rectangle::Of(playerSquadEntries[i]->GetObject())
            .SetAnchors({x, 1 - y - roomOfEach / 2}, {x, 1 - y + roomOfEach / 2});
    }
    bool canSubstitute = team.squadManager.HasSubsRemaining();
    subEntries->HideAllEntries();
    SetActive(noSubsContainer, !canSubstitute);
    if (!canSubstitute) return;
    const auto& waiting = team.squadManager.GetMatchSubFootballers();
    // The larger count keeps the places of those who have left the bench. With 5 substitutes of
    // whom 3 are waiting, the last two places are set up empty.
    size_t places = std::max(waiting.size(), team.squadManager.GetSubFootballers().size());
    for (size_t i = 0; i < places; i++)
        subEntries->GetOrCreateNextItem<UIMatchScreenPlayerSubEntry>()->Setup(
            i < waiting.size() ? waiting[i] : nullptr, *this);
}

void UIMatchScreenPitchWidget::SelectFootballer(UIMatchScreenPlayerEntry& inEntry) {
    FramePtr frame = CurrentMatch::Get().GetCurrentFrame();
    // Tapping the first footballer again cancels the selection.
    if (!frame || mSelectedEntry == &inEntry) return SetState(State::None);
    // The first tap fills mSelectedEntry, and later ones fill mTargetEntry. After A and B, a tap
    // on C deselects B and makes a new order of A and C.
    Ref<UIMatchScreenPlayerEntry>& picked = mSelectedEntry ? mTargetEntry : mSelectedEntry;
    if (picked) picked->Select(false);
    picked = inEntry;
    inEntry.Select(true);
    if (mTargetEntry) {
        mOrder = MakeOrder();
        orderEntry->Setup(mOrder);
    } else {
        // Raised only if the first pick is from the bench, since his partner then has to come from
        // the pitch.
        SetActive(subBlocker, !FindOnPitch(*frame, *inEntry.GetFootballer()));
        playerSelectedWidget->Setup(inEntry.GetFootballer());
        ShowFit();
    }
    // SetState reads mOrder to decide what to show, so the order must have been made by now.
    SetState(State::SelectingSub);
}

// Each is judged in the place that he would get.
void UIMatchScreenPitchWidget::ShowFit() {
    FramePtr frame = CurrentMatch::IsActive() ? CurrentMatch::Get().GetCurrentFrame() : FramePtr();
    auto getPlace = [&](const Footballer& inFootballer) -> const FootballerPosition* {
        const FootballerController* controller = FindOnPitch(*frame, inFootballer);
        return controller ? &controller->GetFootballerData(*frame).slotPosition : nullptr;
    };
    auto show = [&](UIMatchScreenPlayerEntry& entry) {
        if (!entry.GetFootballer()) return;
        // This return also guards the lines below: getPlace dereferences the frame, which is null
        // without an active match.
        if (!frame || !mSelectedEntry || mSelectedEntry == &entry) return entry.ShowFit(-1);
        const Footballer &selected = *mSelectedEntry->GetFootballer(), &other = *entry.GetFootballer();
        const FootballerPosition *selectedPlace = getPlace(selected), *otherPlace = getPlace(other);
        // If the other one is on the pitch, the selected footballer is rated in his place. If only
        // the selected one is, the other is rated there instead. With both on the bench nobody
        // gets a place, and -1 hides the rating.
        entry.ShowFit(otherPlace      ? selected.GetPositionRating(*otherPlace)
                      : selectedPlace ? other.GetPositionRating(*selectedPlace)
                                      : -1);
    };
    for (auto& entry : playerSquadEntries)
        show(*entry);
    for (int32_t i = 0; i < subEntries->NextIndex(); i++)
        show(*subEntries->Get<UIMatchScreenPlayerSubEntry>(i)->entry);
}

// Needs both entries and a current frame, which SelectFootballer has made sure of.
std::shared_ptr<BaseStrategyOrder> UIMatchScreenPitchWidget::MakeOrder() const {
    FramePtr frame = CurrentMatch::Get().GetCurrentFrame();
    const Footballer *first = mSelectedEntry->GetFootballer().get(),
                     *second = mTargetEntry->GetFootballer().get();
    bool isFirstOnPitch = FindOnPitch(*frame, *first), isSecondOnPitch = FindOnPitch(*frame, *second);
    auto make = [](auto inOrder, const Footballer& inTarget, const Footballer& inNew) {
        inOrder->targetDatabaseID = inTarget.databaseId;
        inOrder->newDatabaseID = inNew.databaseId;
        inOrder->teamID = GetTeamID();
        return inOrder;
    };
    if (isFirstOnPitch && isSecondOnPitch) return make(std::make_shared<SwapPlayersOrder>(), *second, *first);
    // The target of a substitution goes off and the new one comes on, whichever was tapped first.
    // Tapping a substitute and then a striker swaps the pointers, so the striker becomes the
    // target.
    if (!isFirstOnPitch) std::swap(first, second);
    return make(std::make_shared<SubstitutionOrder>(), *first, *second);
}

void UIMatchScreenPitchWidget::OnConfirmSub() {
    if (!mOrder) return;
    MatchManager& match = CurrentMatch::Get();
    match.AddOrder(mOrder);
    // Takes the substitute off the waiting list, so that OnEnter shows his place empty. A swap
    // leaves the bench as it is. This has to happen before OnEnter, which resets mOrder.
    if (auto* change = dynamic_cast<const SubstitutionOrder*>(mOrder.get()))
        match.GetPlayerTeam().squadManager.RemoveMatchSub(change->newDatabaseID);
    OnEnter();
}

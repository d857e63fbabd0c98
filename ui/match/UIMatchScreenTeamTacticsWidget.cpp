/*
 * Lets the user plan changes of strategy and mentality and gives them as orders only when they are
 * applied. A choice puts an order into mQueuedOrders or takes one out, and orders that arrive from
 * elsewhere remove the plans they outdate. Such steps only set mIsDirty; LateStep then redraws
 * once, however many changes came before it. UpdateGraphics lays the plans over the values in
 * force, so the widget shows the team as it would play after applying.
 */
#include "ui/match/UIMatchScreenTeamTacticsWidget.h"

#include "club/Team.h"
#include "data/Databases.h"
#include "match/engine/HighlightFrameData.h"
#include "match/engine/StrategyOrderController.h"
#include "match/session/MatchManager.h"
#include "match/session/TacticsDatabases.h"
#include "platform/ui/SpriteUtility.h"
#include "ui/club/UIFootballersPitchPositionsWidget.h"
#include "ui/framework/UISetters.h"
#include "ui/match/CurrentMatch.h"
#include "ui/match/MatchScreen.h"
#include "ui/match/UIMatchScreenFormationWidget.h"
#include "ui/match/UIMatchScreenSquadWidget.h"
#include "ui/match/UIMatchScreenTacticsPanel.h"

COMPONENT_TYPE(UIMatchScreenMentalityTacticEntry)
COMPONENT_TYPE(UIMatchScreenTeamTacticsWidget)

namespace {

int GetTeamID() { return CurrentMatch::Get().GetTeamID(CurrentMatch::Get().GetPlayerTeam()); }

// A TacticsChangeOrder carries a formation, a style or a mentality, and the last is recognised by
// both flags being off.
bool IsMentality(const TacticsChangeOrder& inOrder) { return !inOrder.isFormation && !inOrder.isPlayStyle; }

int32_t GetMentality() { return CurrentMatch::Get().GetMentality(CurrentMatch::Get().GetPlayerTeam()); }

// Changes count until the end of the minute in which they take effect.
int32_t CountUnderWay() {
    float now = CurrentMatch::Get().GetCurrentTime();
    return static_cast<int32_t>(std::ranges::count_if(
        *CurrentMatch::Get().GetStrategyOrderController()->GetOrders(), [&](const auto& inOrder) {
            auto* tactics = dynamic_cast<const TacticsChangeOrder*>(inOrder.get());
            // Formations and styles aren't counted, only strategies and mentalities, the same
            // kinds that can be planned here.
            bool isOurs = inOrder->GetOrderType() == OrderType::StrategyChangeOrder ||
                          (tactics && IsMentality(*tactics));
            // An order for minute 30.4 counts up to and including 31, as the time is rounded up.
            return isOurs && inOrder->teamID == GetTeamID() &&
                   now <= std::ceil(inOrder->GetTimeStamp().ToFloat());
        }));
}

}

// A mentality

void UIMatchScreenMentalityTacticEntry::Created() {
    toggle->onChange.ListenAlways([this](bool isOn) {
        if (isOn && mOnChosen) mOnChosen(mID);
    });
}

void UIMatchScreenMentalityTacticEntry::Setup(const Mentality& inMentality, int32_t inCurrentID,
                                              std::function<void(int32_t)> inOnChosen) {
    // Setup runs again at each redraw. With the old callback in place, SetValue below could pass
    // for a choice by the user and mark the widget dirty once more.
    mOnChosen = nullptr;
    mID = inMentality.ID;
    GameUtility::SetTextOptional(labels, Localisation::Localise(inMentality.nameID));
    const auto& picture = Databases::Get().mentalitiesDatabase->GetCachedIcon(inMentality.icon);
    GameUtility::SetSpriteOptional(icon, SpriteUtility::FromFile(picture));
    // The minutes of an extreme one may be used up.
    bool isTimed = mID == 0 || mID == 4;
    FramePtr frame = CurrentMatch::Get().GetCurrentFrame();
    // Only the mentalities 0 and 4 depend on time left. As long as there is no frame to ask, they
    // can be chosen too.
    toggle->SetInteractable(!isTimed || !frame ||
                            frame->GetMentalityTimer(mID, GetTeamID()).timeRemaining > 0);
    if (inCurrentID == mID) toggle->SetValue(true);
    mOnChosen = std::move(inOnChosen);
}

// The whole widget

void UIMatchScreenTeamTacticsWidget::Created() {
    applyChangesButton->onClick.ListenAlways([this] { OnApplyChanges(); });
    cancelChangesButton->onClick.ListenAlways([this] { OnCancelChanges(); });
    GameUtility::AddOnClickListener(formationButton, [this] { formationWidget->Show(); });
    formationWidget->OnOrder.ListenAlways([this] { mIsDirty = true; });
}

void UIMatchScreenTeamTacticsWidget::OnEnter() {
    mQueuedOrders.clear();
    // Both flags last until the next LateStep with an active match, so the first drawing after
    // entering is the instant one.
    mIsDirty = mOnEnter = true;
    mOnOrder = CurrentMatch::Get().OnOrderAddedEvent.Listen(
        [this](const BaseStrategyOrder& order) { DropOutdated(order); });
    formationWidget->Hide();
}

// An order that is given elsewhere is newer than a plan made here before, and replaces it.
void UIMatchScreenTeamTacticsWidget::DropOutdated(const BaseStrategyOrder& inNewer) {
    if (inNewer.teamID != GetTeamID()) return;
    auto* change = dynamic_cast<const StrategyChangeOrder*>(&inNewer);
    auto* tactics = dynamic_cast<const TacticsChangeOrder*>(&inNewer);
    // A new strategy removes the plan for the same question, a style removes all planned
    // strategies, and a mentality removes the planned mentality. A formation or a substitution
    // removes nothing.
    std::erase_if(mQueuedOrders, [&](const OrderPtr& inOrder) {
        auto* planned = dynamic_cast<const StrategyChangeOrder*>(inOrder.get());
        // The queue holds strategies and mentalities only, so a plan that isn't a strategy is a
        // mentality.
        if (!planned) return tactics && IsMentality(*tactics);
        return change ? planned->teamStrategy == change->teamStrategy : tactics && tactics->isPlayStyle;
    });
    mIsDirty = true;
}

// Choosing the option in force again takes the change back.
void UIMatchScreenTeamTacticsWidget::ChangeStrategy(TeamStrategy inStrategy, int32_t inOption) {
    // The earlier plan for this question goes first, so there is at most one for each. With option
    // 1 in force and 2 planned, choosing 1 erases the plan and returns below without a new one.
    std::erase_if(mQueuedOrders, [&](const OrderPtr& inOrder) {
        auto* change = dynamic_cast<const StrategyChangeOrder*>(inOrder.get());
        return change && change->teamStrategy == inStrategy;
    });
    mIsDirty = true;
    if (UIMatchScreenTacticsPanel::GetStrategyData().at(static_cast<size_t>(inStrategy)) == inOption) return;
    auto order = std::make_shared<StrategyChangeOrder>();
    order->teamStrategy = inStrategy;
    order->strategyOption = inOption;
    AddOrder(std::move(order));
}

void UIMatchScreenTeamTacticsWidget::ChangeMentality(int32_t inID) {
    // Mentalities are the only tactics orders ever queued here, so the type is enough to find
    // them.
    std::erase_if(mQueuedOrders, [](const OrderPtr& inOrder) {
        return inOrder->GetOrderType() == OrderType::TacticsChangeOrder;
    });
    mIsDirty = true;
    if (GetMentality() == inID) return;
    auto order = std::make_shared<TacticsChangeOrder>();
    order->id = inID;
    AddOrder(std::move(order));
}

void UIMatchScreenTeamTacticsWidget::AddOrder(OrderPtr inOrder) {
    // The team is filled in here for both kinds of plan, so the callers leave it out.
    inOrder->teamID = GetTeamID();
    mQueuedOrders.push_back(std::move(inOrder));
}

void UIMatchScreenTeamTacticsWidget::OnApplyChanges() {
    // The queue is emptied before the first order is given. Adding an order may call DropOutdated,
    // which erases from mQueuedOrders and would upset a loop running over it.
    for (OrderPtr& order : std::exchange(mQueuedOrders, {}))
        CurrentMatch::Get().AddOrder(std::move(order));
    mIsDirty = true;
}

void UIMatchScreenTeamTacticsWidget::OnCancelChanges() {
    // With no plans left, the next redraw falls back to the values in force.
    mQueuedOrders.clear();
    mIsDirty = true;
}

bool UIMatchScreenTeamTacticsWidget::HasChanges() const { return !mQueuedOrders.empty(); }

void UIMatchScreenTeamTacticsWidget::LateStep() {
    // Without a match there is nothing to read; mIsDirty stays set until there is one.
    if (!CurrentMatch::IsActive()) return;
    int32_t underWay = CountUnderWay();
    // Orders stop counting merely because time passes, which no event reports, so the number is
    // compared at each step. It also has to be stored before UpdateGraphics uses it.
    mIsDirty |= std::exchange(mUnderWay, underWay) != underWay;
    // The flag is cleared before the drawing, so a change that comes up during it is kept for the
    // next step.
    if (std::exchange(mIsDirty, false)) UpdateGraphics();
    mOnEnter = false;
}

void UIMatchScreenTeamTacticsWidget::UpdateGraphics() {
    constexpr int32_t changesText = 10001525;
    // Two plans and one order under way show as 3. The buttons below look at the plans alone,
    // since orders already given can't be applied or cancelled here.
    changesLabel->SetText(Localisation::Localise(
        changesText, {.intValue1 = static_cast<int32_t>(mQueuedOrders.size()) + mUnderWay}));
    applyChangesButton->SetInteractable(HasChanges());
    cancelChangesButton->SetInteractable(HasChanges());

    // Everything as it will be with the changes
    const Formation& formation = UIManager::instance->GetScreen<MatchScreen>()->squadWidget->GetFormation();
    GameUtility::SetTextOptional(formationLabel, formation.name);
    auto options = UIMatchScreenTacticsPanel::GetStrategyData();
    int32_t mentality = GetMentality();
    // There is at most one plan for each question and one mentality, so their order in the queue
    // makes no difference. The cast relies on the queue holding no other kinds.
    for (const OrderPtr& order : mQueuedOrders)
        if (auto* change = dynamic_cast<const StrategyChangeOrder*>(order.get()))
            options.at(static_cast<size_t>(change->teamStrategy)) = change->strategyOption;
        else
            mentality = static_cast<const TacticsChangeOrder&>(*order).id;
    // The entries are the same as in the tactics panel, but here the callback only plans a change
    // instead of ordering it.
    for (size_t i = 0; i < std::min(widgets.size(), options.size()); i++)
        if (const Strategy* strategy =
                Databases::Get().strategiesDatabase->GetStategyEntry(static_cast<TeamStrategy>(i)))
            widgets[i]->Setup(*strategy, options[i],
                              [this](TeamStrategy which, int32_t option) { ChangeStrategy(which, option); });
    // The position of an entry is the ID of its mentality; one without data is left as it is.
    for (size_t i = 0; i < mentalityEntries.size(); i++)
        if (const Mentality* data = Databases::Get().mentalitiesDatabase->GetData(static_cast<int32_t>(i)))
            mentalityEntries[i]->Setup(*data, mentality, [this](int32_t id) { ChangeMentality(id); });
    GameUtility::ForEach(pitchPositionsWidget, [&](UIFootballersPitchPositionsWidget& widget) {
        widget.Setup(footballerRectTransforms, mOnEnter, formation, options, mentality);
    });
}

// What the user wants to change, and the team that results. The display: UIMatchScreenSquadDisplay.cpp

#include "ui/match/UIMatchScreenSquadWidget.h"

#include "Code/Criteria/StringVariableParser.h"
#include "career/Game.h"
#include "career/GameStateManager.h"
#include "career/TutorialManager.h"
#include "club/Team.h"
#include "data/Databases.h"
#include "match/engine/HighlightFrameData.h"
#include "match/engine/StrategyOrderController.h"
#include "match/session/TacticsDatabases.h"
#include "platform/base/Clock.h"
#include "platform/ui/Animator.h"
#include "ui/club/UICohesionLinks.h"
#include "ui/club/UIFootballersPitchPositionsWidget.h"
#include "ui/club/UIPlayerDialogBox.h"
#include "ui/club/UISquadHelpPopout.h"
#include "ui/club/UISquadReserveListWidget.h"
#include "ui/framework/GridList.h"
#include "ui/framework/UISetters.h"
#include "ui/framework/UISmallInfoDialogBox.h"
#include "ui/match/CurrentMatch.h"
#include "ui/match/UIHalfTimeOptionEntry.h"
#include "ui/match/UIMatchScreenFormationPanel.h"
#include "ui/match/UIMatchScreenHalftimeWidget.h"
#include "ui/match/UIMatchScreenNavigationWidget.h"
#include "ui/match/UIMatchScreenSuggestedSubsWidget.h"

#include <bit>
#include <ranges>

// Collects the changes a user makes to his team during a match, keeps them in a queue and works
// out the eleven, bench, captain and formation that would result. User input ends as an order in
// mQueuedOrders; RecalculateData() then rebuilds the projected team from the starting eleven, the
// frame shown, the orders the match already has and the queue, in that sequence, and refreshes the
// display. HandOver() turns the queue into orders of the match, OnCancelChanges() drops it.
// OnEnter() has to come first, because the projection reads mTeam, and OnOpen() then fetches the
// orders the match knows.
COMPONENT_TYPE(UIMatchScreenSquadWidget)

using MatchState = MatchManager::MatchState;

namespace {

constexpr int32_t noSubstitutionsText = 10001517, outOfTheMatchText = 10001518, onHisWayText = 10008000;

const std::vector<Formation>& Formations() { return Databases::Get().formationsDatabase->formations; }
MatchScreen& Screen() { return *UIManager::instance->GetScreen<MatchScreen>(); }

// Whether the tutorial still waits for a certain footballer to be dragged to his place.
bool IsGuided() {
    // The tutorial is asked only in the new game state; a target of -1 means that the current step
    // waits for no one in particular.
    return Game::instance->gameStateManager->GetState() == GameStateKind::NewGameState &&
           Game::instance->tutorialManager->GetTargetFootballerIDForCurrentStep() != -1;
}

constexpr size_t slotCount = std::tuple_size_v<SquadManager::Eleven>;
using Fits = std::array<std::array<double, slotCount>, slotCount>; // how well each footballer suits each slot

// The flat 1000 makes the number of footballers in a preferred position count before their
// quality: two with an overall of 60 give 2120, one with 90 gives just 1090. Outside his preferred
// positions a footballer adds 0 however good he is, so there the ways decide.
double GetFit(const Footballer& inFootballer, FootballerPosition inPosition) {
    constexpr double inHisPosition = 1000;
    return inFootballer.GetData().Prefers(inPosition)
               ? inHisPosition + static_cast<double>(inFootballer.GetOverallForUI(OverallType::Database))
               : 0;
}

double GetWay(const Formation::FootballerData& inFrom, const Formation::FootballerData& inTo) {
    return std::hypot(static_cast<double>(inFrom.pitchPosition01[0] - inTo.pitchPosition01[0]),
                      static_cast<double>(inFrom.pitchPosition01[1] - inTo.pitchPosition01[1]));
}

// The slot of each footballer, so that the sum of their fits is highest: one footballer after the other is
// added to every possible set of taken slots.
std::array<size_t, slotCount> FindBestPlaces(const Fits& inFits) {
    // The best way found to fill one set of slots. The index in choices is the set itself, with
    // bit n standing for slot n.
    struct Choice {
        // Sums can be far below zero because of the penalties in AutoSwapPlayers(), so the start
        // value must lie under all of them for the first sum to be accepted.
        double sum = std::numeric_limits<double>::lowest();
        size_t slot = 0; // of the footballer added last
    };
    // One entry for each set of slots: with 11 slots that is 2048 entries, instead of 39916800
    // orders to try.
    std::vector<Choice> choices(size_t{1} << slotCount);
    choices[0].sum = 0;
    // Adding a slot gives a larger number, so counting upwards finishes a set before it is
    // extended. The full set is left out as a start, because it has no free slot.
    for (size_t taken = 0; taken + 1 < choices.size(); taken++)
        for (size_t slot = 0; slot < slotCount; slot++) {
            if (taken >> slot & 1) continue;
            // The number of taken slots is also the index of the next footballer. With taken =
            // 0b101, footballers 0 and 1 stand in slots 0 and 2, and footballer 2 is tried in slot
            // 1, which leads to 0b111.
            double sum = choices[taken].sum + inFits[static_cast<size_t>(std::popcount(taken))][slot];
            Choice& next = choices[taken | size_t{1} << slot];
            // On equal sums the choice found first stays, so the same input gives the same places.
            if (sum > next.sum) next = {sum, slot};
        }
    std::array<size_t, slotCount> places{};
    // Walks back from the full set: the entry names the slot of the last footballer, and taking
    // that bit away gives the set he was added to. The step uses places[i], so the body must have
    // set it before.
    for (size_t taken = choices.size() - 1, i = slotCount; i-- > 0; taken ^= size_t{1} << places[i])
        places[i] = choices[taken].slot;
    return places;
}

// Gives the slot, or -1 if the footballer isn't in the eleven. Empty slots are skipped, so a slot
// that is found holds a footballer.
int32_t Find(const SquadManager::Eleven& inEleven, int32_t inId) {
    auto found = std::ranges::find_if(
        inEleven, [&](const auto& inFootballer) { return inFootballer && inFootballer->databaseId == inId; });
    return found == inEleven.end() ? -1 : static_cast<int32_t>(found - inEleven.begin());
}

}

// Opening, confirming and dropping changes

void UIMatchScreenSquadWidget::Created() {
    for (auto& entry : pitchSquadEntries)
        entry->OnNewCohesions.ListenAlways([this](UISquadFootballerWidget& card, int32_t count) {
            mCohesionTriggers.emplace_back(Rectangle::Of(card.GetObject()), count);
        });
    // The gestures keep no team of their own: they ask for the formation and the eleven through
    // these callbacks and so see the latest projection. The pointer to mCurrentSquad stays valid
    // because UpdateCurrentFootballers() assigns to that member and doesn't replace it.
    mGestures.Start({pitchSquadEntries, reservePlayerList, draggingFootballer, swapToggle},
                    {.isGuided = IsGuided,
                     .getFormation = [this]() -> const Formation& { return GetFormation(); },
                     .getEleven = [this] { return &mCurrentSquad; },
                     .canTake = [this](const auto& from, const auto& to) { return CanTake(from, to); },
                     .onDrop = [this](const auto& from, const auto& to) { Drop(from, to); },
                     .onTap = [this](const auto& card) { OpenDialog(card); }});
    leftFormationButton->onClick.ListenAlways([this] { OnSelectFormation(-1); });
    rightFormationButton->onClick.ListenAlways([this] { OnSelectFormation(1); });
    formationButton->onClick.ListenAlways([this] { ShowFormations(); });
    formationPanel->OnFormation.ListenAlways([this](int32_t index) { SelectFormation(index); });
    playerDialogBox->Hide();
    playerDialogBox->OnStart();
    if (squadHelpPopout) squadHelpPopout->OnStart();
    playerDialogBox->OnSelectCaptain.ListenAlways([this] {
        if (const FootballerPtr& footballer = playerDialogBox->GetFootballer())
            OnSelectCaptain(footballer->databaseId);
    });
    // OnOpen() reads the orders of the match again, so that a substitution ordered in the
    // suggestions enters the projection.
    suggestedSubs->OnOrder.ListenAlways([this] { OnOpen(); });
    // The pointers are borrowed from mQueuedOrders and hold only until the queue changes; they
    // must not be stored.
    suggestedSubs->getQueued = [this] {
        std::vector<const SubstitutionOrder*> queued;
        for (const OrderPtr& order : mQueuedOrders)
            if (auto* change = dynamic_cast<const SubstitutionOrder*>(order.get())) queued.push_back(change);
        return queued;
    };
}

// Starts a match with nothing waiting and nothing sent. The lists must be empty before
// SelectShownFormation(), because GetFormation() would otherwise find a formation order of the
// previous match.
void UIMatchScreenSquadWidget::OnEnter(Team& inTeam) {
    mTeam = inTeam;
    mInstantFormationChange = true;
    mQueuedOrders.clear();
    mOrdersSent.clear();
    mAutoSwappOrders.clear();
    mTeamRating = mCohesion = {};
    suggestedSubs->OnEnter();
    SelectShownFormation();
}

// The orders are read first, since both the formation and the projected team depend on them. The
// queue isn't touched, so changes that still wait are shown again.
void UIMatchScreenSquadWidget::OnOpen() {
    mOpenedAt = Clock::RealSeconds();
    ReadOrders();
    SelectShownFormation();
    RecalculateData();
}

// The controller holds the orders of both teams, hence the filter by team. Without a controller
// the list ends up empty.
void UIMatchScreenSquadWidget::ReadOrders() {
    mOrdersSent.clear();
    int team = CurrentMatch::Get().GetTeamID(*mTeam);
    if (const auto* controller = CurrentMatch::Get().GetStrategyOrderController())
        std::ranges::copy_if(*controller->GetOrders(), std::back_inserter(mOrdersSent),
                             [&](const OrderPtr& inOrder) { return inOrder->teamID == team; });
}

// In an online match orders come back from the game server a moment after they were handed over.
void UIMatchScreenSquadWidget::FollowOrders() {
    // A refresh would change the team under the card that is being dragged; the orders are picked
    // up in a later call instead.
    if (mGestures.IsDragging()) return;
    size_t known = mOrdersSent.size();
    ReadOrders();
    // Only the number of orders is compared. If it is the same, the display isn't rebuilt.
    if (mOrdersSent.size() == known) return;
    SelectShownFormation();
    RecalculateData();
}

// The handover comes before the recalculation, so that the numbers and buttons are worked out with
// an empty queue. In a break the way leads back to the half-time panel, which is told that the
// user is ready; during play the screen is left as with the back button.
void UIMatchScreenSquadWidget::OnApplyChanges() {
    if (!Game::IsActive()) return;
    HandOver();
    RecalculateData();
    if (!IsBreak()) return Screen().navigationWidget->OnBackButton();
    Screen().SetPanel(MatchScreen::Panel::HalfTime);
    Screen().halfTimeWidget->OnReadyButton();
}

void UIMatchScreenSquadWidget::HandOver() {
    mGestures.Forget();
    ClosePopups();
    // Empties the queue at once and runs over the list that was taken out, in the order in which
    // the changes were given. A swap may name a newcomer from an earlier substitution, so this
    // order matters.
    for (const OrderPtr& order : std::exchange(mQueuedOrders, {})) {
        if (auto* change = dynamic_cast<const SubstitutionOrder*>(order.get())) {
            // Asked again for each substitution, as the number may have changed since it was
            // queued. One that is skipped here reaches neither the match nor mOrdersSent, and a
            // later swap that names its newcomer finds no one in Project().
            if (!mTeam->squadManager.HasSubsRemaining()) continue; // the coach was faster
            mTeam->squadManager.RemoveMatchSub(change->newDatabaseID);
        }
        CurrentMatch::Get().AddOrder(order);
        // Remembered here as well, so that the projection keeps the change until the match lists
        // the order itself.
        mOrdersSent.push_back(order);
    }
    // These swaps now belong to the match. The next change of formation must not count them as its
    // own to take back.
    mAutoSwappOrders.clear();
}

// With changes waiting, the first call drops them and returns false, so the panel stays open; a
// second call finds the queue empty and returns true.
bool UIMatchScreenSquadWidget::OnCancelChanges() {
    mGestures.Forget();
    ClosePopups();
    if (mQueuedOrders.empty()) return true;
    mQueuedOrders.clear();
    mAutoSwappOrders.clear();
    SelectShownFormation();
    RecalculateData();
    return false;
}

bool UIMatchScreenSquadWidget::ClosePopups() {
    // Has to be read before anything is closed, as the result tells the caller whether there was
    // something to close.
    bool isAnyOpen = playerDialogBox->GetObject().IsActive() || suggestedSubs->popoutContainer->IsActive() ||
                     formationPanel->GetObject().IsActive() ||
                     (squadHelpPopout && squadHelpPopout->GetObject().IsActive());
    GameUtility::SetActive(squadHelpPopout, false);
    playerDialogBox->Hide();
    suggestedSubs->Close();
    formationPanel->OnCloseButton();
    return isAnyOpen;
}

// Changes that wait

void UIMatchScreenSquadWidget::Queue(OrderPtr inOrder) {
    // ReadOrders() recognises the team's orders by this ID, so an order must not enter the queue
    // without it.
    inOrder->teamID = CurrentMatch::Get().GetTeamID(*mTeam);
    mQueuedOrders.push_back(std::move(inOrder));
}

template <class Order> void UIMatchScreenSquadWidget::DropQueued() {
    std::erase_if(mQueuedOrders,
                  [](const OrderPtr& inOrder) { return dynamic_cast<const Order*>(inOrder.get()); });
}

// The first order that waits here, or else the last one that was handed over.
template <class Order, class Test>
std::shared_ptr<Order> UIMatchScreenSquadWidget::FindOrder(Test inTest) const {
    // The cast doubles as the check of the kind: an order of another class gives null and the
    // search goes on.
    auto as = [&](const OrderPtr& inOrder) {
        auto order = std::dynamic_pointer_cast<Order>(inOrder);
        return order && inTest(*order) ? order : nullptr;
    };
    for (const OrderPtr& order : mQueuedOrders)
        if (auto found = as(order)) return found;
    // Searched from the back, because a later order of the same kind replaces an earlier one.
    for (const OrderPtr& order : std::views::reverse(mOrdersSent))
        if (auto found = as(order)) return found;
    return nullptr;
}

// If the footballer who is replaced hasn't come on himself yet, the new one takes his place in the
// substitution that waits.
void UIMatchScreenSquadWidget::QueueSubstitution(const std::shared_ptr<SubstitutionOrder>& inOrder) {
    // The ID of the footballer who won't come on after all, or -1 while no waiting substitution
    // fits. Example: A for B waits with B coming on, and now C is to replace B. The waiting order
    // becomes C for A, one substitution instead of two, and B stays on the bench.
    int32_t merged = -1;
    auto replace = [&](int32_t& ioId) {
        if (ioId == merged) ioId = inOrder->newDatabaseID;
    };
    for (const OrderPtr& order : mQueuedOrders) {
        if (merged < 0) {
            auto* change = dynamic_cast<SubstitutionOrder*>(order.get());
            if (!change || change->newDatabaseID != inOrder->targetDatabaseID) continue;
            merged = std::exchange(change->newDatabaseID, inOrder->newDatabaseID);
        } else if (auto* swap = dynamic_cast<SwapPlayersOrder*>(order.get())) {
            replace(swap->targetDatabaseID);
            replace(swap->newDatabaseID);
        }
    }
    if (merged < 0) Queue(inOrder);
}

void UIMatchScreenSquadWidget::QueueSwap(int32_t inFirstID, int32_t inSecondID) {
    auto order = std::make_shared<SwapPlayersOrder>();
    order->targetDatabaseID = inFirstID;
    order->newDatabaseID = inSecondID;
    Queue(std::move(order));
}

void UIMatchScreenSquadWidget::Substitute(const FootballerPtr& inLeaving, const FootballerPtr& inComing) {
    auto refuse = [&](int32_t inText) {
        // The subject must be set before the text is localised, as the text may name the
        // footballer.
        StringVariableParser::subject = inLeaving.get();
        UISmallInfoDialogBox::Show(Localisation::Localise(inText));
    };
    if (mSubsRemaining <= 0) return refuse(noSubstitutionsText);
    if (IsOutOfTheMatch(*inLeaving)) return refuse(outOfTheMatchText);
    // His own substitution has already been handed over, so it can no longer be merged in the
    // queue as QueueSubstitution() does.
    if (IsOnHisWay(*inLeaving)) return refuse(onHisWayText);
    FootballerPtr captain = GetCaptain();
    // Must happen before the substitution is queued. Afterwards GetCaptain() would already follow
    // it to the newcomer, and OnSelectCaptain() would see no change and queue no order for the
    // armband.
    if (!captain || captain == inLeaving) OnSelectCaptain(inComing->databaseId);
    auto order = std::make_shared<SubstitutionOrder>();
    order->targetDatabaseID = inLeaving->databaseId;
    order->newDatabaseID = inComing->databaseId;
    QueueSubstitution(order);
    mPlaySwapAnimation = true;
    RecalculateData();
}

void UIMatchScreenSquadWidget::OnSelectFormation(int32_t inChange) {
    auto count = static_cast<int32_t>(Formations().size());
    // Adding the count keeps the index from going negative: with 20 formations, a step of -1 from
    // index 0 gives 19, and a step of 1 from index 19 gives 0.
    SelectFormation((mFormationIndex + inChange + count) % count);
}

void UIMatchScreenSquadWidget::ShowFormations() { formationPanel->Setup(GetFormation().id, *mTeam); }

void UIMatchScreenSquadWidget::ProposeFormation(int32_t inFormationID) {
    auto found = std::ranges::find(Formations(), inFormationID, &Formation::id);
    // An ID that isn't in the database is ignored.
    if (found != Formations().end()) SelectFormation(static_cast<int32_t>(found - Formations().begin()));
}

void UIMatchScreenSquadWidget::SelectFormation(int32_t inIndex) {
    mFormationIndex = inIndex;
    int32_t id = Formations()[static_cast<size_t>(mFormationIndex)].id;
    // Compared with the formation as shown, including one that waits. Choosing it again queues
    // nothing and leaves the footballers where they are.
    if (id == GetFormation().id) return;
    QueueFormation(id);
    RecalculateData();
}

// Reads the orders first, so that the comparison knows the latest formation. HandOver() passes on
// everything that waits, not just the formation. The index for the arrow buttons isn't changed
// here; OnOpen() sets it.
void UIMatchScreenSquadWidget::OrderFormation(int32_t inFormationID) {
    ReadOrders();
    if (GetFormation().id == inFormationID) return;
    QueueFormation(inFormationID);
    HandOver();
}

void UIMatchScreenSquadWidget::QueueFormation(int32_t inFormationID) {
    // At most one formation waits at a time: going through several with the arrows leaves the last
    // one.
    DropQueued<TacticsChangeOrder>();
    auto order = std::make_shared<TacticsChangeOrder>();
    order->id = inFormationID;
    order->isFormation = true;
    Queue(std::move(order));
    // Comes after the order is queued, because AutoSwapPlayers() gets the new slots from
    // GetFormation(), which finds them through that order.
    AutoSwapPlayers();
}

// Moves the eleven to the slots of the new formation: as many as possible to positions that they prefer, the
// best first; the others stay near where they are.
void UIMatchScreenSquadWidget::AutoSwapPlayers() {
    // Takes back the swaps of the previous change of formation, so that trying several formations
    // in a row doesn't pile them up. Swaps that the user made himself stay. The squad is then
    // rebuilt without the removed ones.
    std::erase_if(mQueuedOrders, [&](const OrderPtr& inOrder) {
        return std::ranges::find(mAutoSwappOrders, inOrder) != mAutoSwappOrders.end();
    });
    mAutoSwappOrders.clear();
    UpdateCurrentFootballers();

    // With pitch coordinates from 0 to 1, a way is at most about 1.41 long and costs 0.014, or
    // about 0.16 for eleven footballers. That is less than one point of overall, so ways decide
    // between choices that are otherwise equal. The value of cannotMove outweighs all other fits
    // together.
    constexpr double shortWays = 0.01, cannotMove = 100000;
    const auto& slots = GetFormation().positionData;
    auto data = CurrentMatch::Get().GetLatestTeamData(*mTeam);
    // Ways are measured from the formation the team plays at the moment; without match data the
    // new slots serve as the start, too.
    const auto& before = data ? data->GetFormation().positionData : slots;
    Fits fits{};
    for (size_t i = 0; i < slotCount; i++)
        for (size_t slot = 0; slot < slotCount; slot++) {
            const FootballerPtr& footballer = mCurrentSquad[i];
            if (!footballer) continue;
            fits[i][slot] = -shortWays * GetWay(before.at(i), slots.at(slot));
            // The gap of a footballer who was sent off goes where it hurts least, but never into goal.
            if (!IsOutOfTheMatch(*footballer))
                fits[i][slot] += GetFit(*footballer, slots.at(slot).slotPosition);
            else if (i == 0 || slot == 0)
                fits[i][slot] = i == slot ? cannotMove : -cannotMove;
        }
    Eleven wanted;
    std::array<size_t, slotCount> places = FindBestPlaces(fits);
    for (size_t i = 0; i < places.size(); i++)
        wanted[places[i]] = mCurrentSquad[i];
    // Leaves mCurrentSquad rebuilt from the swaps that remain, which the loop below starts from.
    DropUndoneSwaps(wanted);
    // Fills the slots from the front, each with at most one swap, and doesn't disturb those
    // already filled. From A B C to B C A: the first swap gives B A C, the second B C A, and slot
    // 2 needs none.
    for (size_t slot = 0; slot < wanted.size(); slot++) {
        FootballerPtr& now = mCurrentSquad[slot];
        if (now == wanted[slot] || !now || !wanted[slot]) continue;
        QueueSwap(now->databaseId, wanted[slot]->databaseId);
        mAutoSwappOrders.push_back(mQueuedOrders.back());
        // The local eleven must follow each queued swap, or the next slot would be compared with
        // an outdated one. The search finds its footballer, since wanted holds the same ones in
        // another order.
        std::swap(now, *std::ranges::find(mCurrentSquad, wanted[slot]));
    }
}

// Drops waiting swaps that lead away from the wanted places: else another swap would be added to undo them.
void UIMatchScreenSquadWidget::DropUndoneSwaps(const Eleven& inWanted) {
    auto countInPlace = [&] {
        size_t count = 0;
        for (size_t slot = 0; slot < slotCount; slot++)
            count += mCurrentSquad[slot] == inWanted[slot];
        return count;
    };
    // Runs from the last order to the first, so that removing one doesn't shift those still to be
    // looked at.
    for (auto i = std::ssize(mQueuedOrders) - 1; i >= 0; i--) {
        auto place = mQueuedOrders.begin() + i;
        if ((*place)->GetOrderType() != OrderType::SwapPlayersOrder) continue;
        size_t before = countInPlace();
        OrderPtr swap = *place;
        mQueuedOrders.erase(place);
        UpdateCurrentFootballers();
        // The swap stays out only if more footballers stand in their wanted slots without it. On a
        // tie it is put back at the same index, as the order of the queue matters, and the squad
        // is rebuilt.
        if (countInPlace() > before) continue;
        mQueuedOrders.insert(mQueuedOrders.begin() + i, swap);
        UpdateCurrentFootballers();
    }
}

void UIMatchScreenSquadWidget::OnSelectCaptain(int32_t inFootballerID) {
    // Read before the waiting choice is dropped, so it is the captain the user sees. With 7 as
    // captain, choosing 9 queues an order; choosing 9 again finds 9 shown, drops the order and
    // adds none, and 7 is captain again.
    FootballerPtr captain = GetCaptain();
    DropQueued<SetTeamRoleOrder>(); // choosing the shown captain again undoes the choice
    if (!captain || captain->databaseId != inFootballerID) {
        auto order = std::make_shared<SetTeamRoleOrder>();
        order->footballerID = inFootballerID;
        order->role = TeamRole::Captain;
        Queue(std::move(order));
    }
    RecalculateData();
}

// The team as it will be

void UIMatchScreenSquadWidget::RecalculateData() {
    // Must come first: the display below shows the lists that it fills.
    UpdateCurrentFootballers();
    FootballerPtr captain = GetCaptain();
    CurrentMatch::Get().viewer.captainID = captain ? captain->databaseId : -1;
    // Waiting substitutions are taken off what the squad still has: with 3 left and 2 waiting, 1
    // is shown. One that was merged in QueueSubstitution() counts once.
    mSubsRemaining = mTeam->squadManager.GetSubsRemaining() -
                     static_cast<int32_t>(std::ranges::count_if(mQueuedOrders, [](const OrderPtr& inOrder) {
                         return inOrder->GetOrderType() == OrderType::SubstitutionOrder;
                     }));
    GameUtility::SetTextOptional(remainingSubsLabel, std::to_string(mSubsRemaining));
    UpdateFootballerData();
    GameUtility::SetTextOptional(formationLabel, GetFormation().name);

    if (halfTimeOptionEntry) {
        bool isFirstHalf = !CurrentMatch::Get().IsSecondHalf();
        std::shared_ptr<HalfTimeTacticOrder> talk;
        // Doesn't stop at the first match, so the last talk given for this half wins. Without one
        // the entry is hidden.
        for (const OrderPtr& order : mOrdersSent)
            if (auto given = std::dynamic_pointer_cast<HalfTimeTacticOrder>(order);
                given && given->isFirstHalfPick == isFirstHalf)
                talk = given;
        halfTimeOptionEntry->GetObject().SetActive(talk != nullptr);
        if (talk) halfTimeOptionEntry->Setup(talk->id);
    }

    std::vector<Ref<Rectangle>> places;
    for (auto& entry : pitchSquadEntries)
        places.emplace_back(Rectangle::Of(entry->GetObject()));
    // The flag is used up here: the first call after OnEnter() passes true, later ones false.
    pitchSquadPositionWidget->Setup(places, std::exchange(mInstantFormationChange, false), GetFormation());
    UpdateBottomBar();
}

// Builds the projection anew rather than adjusting it, so an order that was dropped leaves no
// trace. The pitch comes before the orders, and those sent before those waiting, since each change
// starts from the team that the earlier ones left.
void UIMatchScreenSquadWidget::UpdateCurrentFootballers() {
    const SquadManager& squad = mTeam->squadManager;
    mSubbedOutPlayers.clear();
    mInSubQueue.clear();
    mCurrentSquad = squad.GetStartingEleven();
    mCurrentSubs = squad.GetReserveFootballers();
    mCurrentSubs.insert(mCurrentSubs.end(), squad.GetSubFootballers().begin(),
                        squad.GetSubFootballers().end());
    ReadPitch();
    for (const OrderPtr& order : mOrdersSent)
        if (IsToCome(*order)) Project(*order, false);
    for (const OrderPtr& order : mQueuedOrders)
        Project(*order, true);
}

// The team that is on the pitch now, and those who have gone off.
void UIMatchScreenSquadWidget::ReadPitch() {
    FramePtr frame = CurrentMatch::Get().GetCurrentFrame();
    // Without a frame the starting eleven and the bench stand as they are.
    if (!frame) return;
    auto team = static_cast<size_t>(CurrentMatch::Get().GetTeamID(*mTeam));
    for (const auto& leaving : frame->subbedFootballers)
        if (leaving->team == static_cast<int8_t>(team))
            mSubbedOutPlayers.push_back(mTeam->GetFootballer(leaving->playerData.footballerDatabaseID));
    mCurrentSubs.insert(mCurrentSubs.end(), mSubbedOutPlayers.begin(), mSubbedOutPlayers.end());
    for (const FootballerController& each : frame->footballers.at(team)) {
        FootballerPtr footballer = mTeam->GetFootballer(each.playerData.footballerDatabaseID);
        // Whoever is on the pitch can't be on the bench. This has to precede the move in the next
        // step, which empties the pointer.
        std::erase(mCurrentSubs, footballer);
        mCurrentSquad.at(static_cast<size_t>(each.playerData.formationPosition)) = std::move(footballer);
    }
}

bool UIMatchScreenSquadWidget::IsToCome(const BaseStrategyOrder& inOrder) const {
    FramePtr frame = CurrentMatch::Get().GetCurrentFrame();
    float executed = inOrder.GetExecutedTimeStamp();
    // An order counts as still to come if it has no time of execution, or one later than the frame
    // shown: executed at 61, it is to come while the frame is at 58. From 61 on the frame itself
    // contains the change, and projecting it again would reverse a swap.
    return executed == 0 || !frame || executed > frame->timeStamp.ToFloat();
}

void UIMatchScreenSquadWidget::Project(const BaseStrategyOrder& inOrder, bool inIsQueued) {
    if (auto* change = dynamic_cast<const SubstitutionOrder*>(&inOrder)) {
        int32_t slot = Find(mCurrentSquad, change->targetDatabaseID);
        auto coming = std::ranges::find_if(mCurrentSubs, [&](const FootballerPtr& inFootballer) {
            return inFootballer->databaseId == change->newDatabaseID;
        });
        // A substitution that no longer fits the team is passed over: the leaving one must be in
        // the eleven and the coming one on the bench.
        if (slot < 0 || coming == mCurrentSubs.end()) return;
        FootballerPtr& place = mCurrentSquad.at(static_cast<size_t>(slot));
        if (IsOutOfTheMatch(*place)) return; // sent off while his substitute waited
        // Copied before the erase, which makes the iterator invalid.
        FootballerPtr newcomer = *coming;
        mCurrentSubs.erase(coming);
        FootballerPtr leaving = std::exchange(place, newcomer);
        mCurrentSubs.push_back(leaving);
        mSubbedOutPlayers.push_back(leaving);
        // Both footballers are listed, but only for changes that still wait for confirmation.
        if (inIsQueued) mInSubQueue.insert(mInSubQueue.end(), {newcomer, leaving});
    } else if (auto* swap = dynamic_cast<const SwapPlayersOrder*>(&inOrder)) {
        // The order may name a footballer who has been replaced since, or one who couldn't come on after all.
        auto find = [&](int32_t inId) {
            // Follows the substitutions sent until the ID belongs to someone in the eleven. With A
            // replaced by B and then B by C, a swap that names A is applied to C. If B couldn't
            // come on for A, a swap that names B is applied to A.
            for (const OrderPtr& order : mOrdersSent) {
                if (Find(mCurrentSquad, inId) >= 0) break;
                auto* change = dynamic_cast<const SubstitutionOrder*>(order.get());
                if (!change) continue;
                if (change->targetDatabaseID == inId)
                    inId = change->newDatabaseID;
                else if (change->newDatabaseID == inId)
                    inId = change->targetDatabaseID;
            }
            return Find(mCurrentSquad, inId);
        };
        int32_t first = find(swap->targetDatabaseID), second = find(swap->newDatabaseID);
        // If either can't be found, the swap is left out and the rest of the projection goes on.
        if (first >= 0 && second >= 0)
            std::swap(mCurrentSquad.at(static_cast<size_t>(first)),
                      mCurrentSquad.at(static_cast<size_t>(second)));
    }
}

void UIMatchScreenSquadWidget::UpdateBottomBar() {
    constexpr int32_t continueText = 10001196, confirmText = 10001333;
    UIMatchScreenNavigationWidget& bar = *Screen().navigationWidget;
    // The bar belongs to the whole screen, so it is left alone while another panel is active.
    if (Screen().ActivePanel() != MatchScreen::Panel::Squad) return;
    bool hasOrders = !mQueuedOrders.empty(), isBreak = IsBreak();
    // During play the button needs a waiting change. In a break it works without one, too, and
    // then offers to continue instead of to confirm.
    bar.SetContinueButtonInteractive(hasOrders || isBreak);
    bar.EnableRevertButton(hasOrders);
    bar.SetContinueButtonLabel(Localisation::Localise(isBreak && !hasOrders ? continueText : confirmText));
}

void UIMatchScreenSquadWidget::SelectShownFormation() {
    // If the formation isn't in the list, the index equals the count, one past the end.
    // OnSelectFormation() brings it back into range, but it must not be used as an index before
    // that.
    mFormationIndex = static_cast<int32_t>(
        std::ranges::find(Formations(), GetFormation().id, &Formation::id) - Formations().begin());
}

// The state of the team

// A waiting order for the armband counts, too. If the captain goes off, his substitute gets the armband.
UIMatchScreenSquadWidget::FootballerPtr UIMatchScreenSquadWidget::GetCaptain() const {
    FramePtr frame = CurrentMatch::Get().GetCurrentFrame();
    auto data = CurrentMatch::Get().GetLatestTeamData(*mTeam);
    int32_t id = frame && data ? data->GetFootballerFromTeamRole(TeamRole::Captain, *frame) : -1;
    // An order already carried out is skipped, since the team data contain it.
    if (auto order = FindOrder<SetTeamRoleOrder>([&](const auto& inOrder) { return IsToCome(inOrder); }))
        id = order->footballerID;
    // The sequence lets the armband pass along a chain: if B is to come on for captain A, and C
    // waits to replace B, the result is C.
    for (const auto* orders : {&mOrdersSent, &mQueuedOrders})
        for (const OrderPtr& order : *orders)
            if (auto* change = dynamic_cast<const SubstitutionOrder*>(order.get());
                change && change->targetDatabaseID == id && IsToCome(*change))
                id = change->newDatabaseID;
    // Catches the -1 that is left without a frame or team data, as well as an ID from outside the
    // squad.
    return mTeam->squadManager.HasFootballer(id) ? mTeam->GetFootballer(id) : nullptr;
}

// Takes the ordered formation, then the one in the latest match data, then the team's own, so
// there is a result even if an ID is missing from the database. Whether the order has been carried
// out makes no difference, as the last one ordered is the one that counts.
const Formation& UIMatchScreenSquadWidget::GetFormation() const {
    auto order = FindOrder<TacticsChangeOrder>([](const auto& inOrder) { return inOrder.isFormation; });
    if (const Formation* formation =
            order ? Databases::Get().formationsDatabase->GetData(order->id) : nullptr)
        return *formation;
    auto data = CurrentMatch::Get().GetLatestTeamData(*mTeam);
    int32_t id = data ? data->GetFormation().id : mTeam->GetFormation()->id;
    const Formation* formation = Databases::Get().formationsDatabase->GetData(id);
    return formation ? *formation : *mTeam->GetFormation();
}

UIMatchScreenSquadWidget::Footballers
UIMatchScreenSquadWidget::GetFootballerIDsOfPositionType(const HighlightFrameData& inFrame,
                                                         std::span<const GeneralPosition> inPositions) {
    // The talk may come before the squad has been opened, or after changes that were ordered elsewhere. Those
    // that were confirmed here may still be on their way to the game server.
    std::vector<OrderPtr> handedOver = mOrdersSent;
    ReadOrders();
    // A shorter list means that some orders are still under way: if 3 were known and 2 come back,
    // the 3 are kept.
    if (mOrdersSent.size() < handedOver.size()) mOrdersSent = std::move(handedOver);
    UpdateCurrentFootballers();
    Footballers footballers;
    auto team = static_cast<int8_t>(CurrentMatch::Get().GetTeamID(*mTeam));
    for (int32_t slot = 0; slot < std::ssize(mCurrentSquad); slot++) {
        const FootballerPtr& footballer = mCurrentSquad.at(static_cast<size_t>(slot));
        GeneralPosition position = GetGeneralPosition(GetPositionFromPositionId(GetFormation(), slot));
        if (!footballer || std::ranges::find(inPositions, position) == inPositions.end()) continue;
        const auto* controller = inFrame.GetFootballer({team, static_cast<int16_t>(footballer->databaseId)});
        // A footballer whom the frame doesn't contain, such as a substitute still to come on, is
        // included; one sent off in it is not.
        if (!controller || !controller->playerData.IsSentOff()) footballers.push_back(footballer);
    }
    return footballers;
}

// Looks at waiting substitutions and swaps, in either role. An order for the armband doesn't
// count.
bool UIMatchScreenSquadWidget::HasOrderForFootballer(const Footballer* inFootballer) const {
    if (!inFootballer) return false;
    return std::ranges::any_of(mQueuedOrders, [&](const OrderPtr& inOrder) {
        auto names = [&](const auto* inChange) {
            return inChange && (inChange->targetDatabaseID == inFootballer->databaseId ||
                                inChange->newDatabaseID == inFootballer->databaseId);
        };
        return names(dynamic_cast<const SubstitutionOrder*>(inOrder.get())) ||
               names(dynamic_cast<const SwapPlayersOrder*>(inOrder.get()));
    });
}

bool UIMatchScreenSquadWidget::IsBreak() {
    MatchState state = CurrentMatch::Get().GetMatchState();
    return state == MatchState::HalfTime || state == MatchState::HalfTimeOver;
}

bool UIMatchScreenSquadWidget::IsOutOfTheMatch(const Footballer& inFootballer) const {
    FramePtr frame = CurrentMatch::Get().GetCurrentFrame();
    auto team = static_cast<int8_t>(CurrentMatch::Get().GetTeamID(*mTeam));
    // Without a frame, or if the frame doesn't contain him, he counts as still in the match.
    const auto* controller =
        frame ? frame->GetFootballer({team, static_cast<int16_t>(inFootballer.databaseId)}) : nullptr;
    return controller && controller->playerData.IsOutOfTheMatch();
}

// Whether he is about to come on, but still waits for the next set piece.
bool UIMatchScreenSquadWidget::IsOnHisWay(const Footballer& inFootballer) const {
    return std::ranges::any_of(mOrdersSent, [&](const OrderPtr& inOrder) {
        auto* change = dynamic_cast<const SubstitutionOrder*>(inOrder.get());
        float now = CurrentMatch::Get().GetCurrentTime();
        return change && change->newDatabaseID == inFootballer.databaseId &&
               change->GetExecutionTime01(now) < 1 && !change->HasFailed(now);
    });
}

#pragma once
// The user's team during a match, as it will be once all orders are carried out, and what the user wants to
// change: substitutions, swaps, formation, captain. Changes wait here until they are confirmed.

#include "club/SquadManager.h"
#include "match/engine/StrategyOrders.h"
#include "ui/club/SquadGestures.h"
#include "ui/framework/CountedNumber.h"
#include "ui/framework/UIParticleWidget.h"

class Button;
class GridList;
class Label;
class Rectangle;
class Team;
class Toggle;
class UICohesionLinks;
class UIFootballersPitchPositionsWidget;
class UIHalfTimeOptionEntry;
class UIMatchScreenFormationPanel;
class UIMatchScreenSuggestedSubsWidget;
class UIPlayerDialogBox;
class UISquadHelpPopout;
class UISquadReserveListWidget;

class UIMatchScreenSquadWidget : public Component {
public:
    COMPONENT(UIMatchScreenSquadWidget, Component, pitchSquadEntries, pitchSquadPositionWidget,
              reservePlayerList, draggingFootballer, cohesionLinks, swapToggle, playerDialogBox,
              squadHelpPopout, suggestedSubs, substitutionMarks, swapMarks, queuedOrdersList,
              noOrdersContainer, executionTimeLabel, remainingSubsLabel, halfTimeOptionEntry, formationLabel,
              leftFormationButton, rightFormationButton, formationButton, formationPanel, teamRating,
              cohesion, teamRatingAnimator, cohesionAnimator, cohesionParticleInformation)

    std::vector<Ref<UISquadFootballerWidget>> pitchSquadEntries; // by slot
    Required<UIFootballersPitchPositionsWidget> pitchSquadPositionWidget;
    Required<UISquadReserveListWidget> reservePlayerList;
    Required<UISquadFootballerWidget> draggingFootballer; // the card that is being dragged
    Ref<UICohesionLinks> cohesionLinks;
    Ref<Toggle> swapToggle; // lets two taps swap two footballers, for users who don't drag
    Required<UIPlayerDialogBox> playerDialogBox;
    Ref<UISquadHelpPopout> squadHelpPopout;
    Required<UIMatchScreenSuggestedSubsWidget> suggestedSubs;
    std::vector<Ref<Object>> substitutionMarks, swapMarks; // by slot: what waits to be confirmed
    Ref<GridList> queuedOrdersList;                        // of UIQueuedOrderEntry
    Ref<Object> noOrdersContainer;
    Ref<Label> executionTimeLabel; // the minute from which the orders take effect
    std::vector<Ref<Label>> remainingSubsLabel;
    Ref<UIHalfTimeOptionEntry> halfTimeOptionEntry;
    std::vector<Ref<Label>> formationLabel;
    Required<Button> leftFormationButton, rightFormationButton, formationButton;
    Required<UIMatchScreenFormationPanel> formationPanel;
    std::vector<Ref<Label>> teamRating, cohesion;
    Ref<Animator> teamRatingAnimator, cohesionAnimator;
    TriggerInformation cohesionParticleInformation; // new links fly to the number

    using FootballerPtr = SquadManager::FootballerPtr;
    using Footballers = SquadManager::Footballers;
    using Eleven = SquadManager::Eleven;
    using OrderPtr = std::shared_ptr<BaseStrategyOrder>;

    void OnEnter(Team& inTeam);
    void OnOpen();
    void OnUpdate();        // in each frame while it is open
    void OnApplyChanges();  // hands the orders over and closes
    void HandOver();        // makes the waiting changes orders of the match
    bool OnCancelChanges(); // true if there was nothing to drop, and the panel may be left
    bool ClosePopups();     // true if one was open

    void OnSelectFormation(int32_t inChange);
    void ShowFormations();                        // opens the panel with all of them
    void ProposeFormation(int32_t inFormationID); // as if the user had chosen it
    void OrderFormation(int32_t inFormationID);   // at once, as in a time-out
    void OnSelectCaptain(int32_t inFootballerID);

    // As shown: with the changes that wait here, and the orders that aren't carried out yet
    FootballerPtr GetCaptain() const; // may be null
    const Formation& GetFormation() const;
    Footballers GetFootballerIDsOfPositionType(const HighlightFrameData& inFrame,
                                               std::span<const GeneralPosition> inPositions);
    bool HasOrderForFootballer(const Footballer* inFootballer) const; // one that waits here

    // For the tutorial
    void Drop(int32_t inComingID, int32_t inStarterID) { mGestures.Drop(inComingID, inStarterID); }
    bool IsDragging() const { return mGestures.IsDragging(); }
    Rectangle* FindUITransformForFootballerInPitch(int32_t inFootballerID) const { // null if he isn't there
        return mGestures.FindOutlineOnPitch(inFootballerID);
    }
    Rectangle* FindUITransformForFootballerInSubs(int32_t inFootballerID) const {
        return mGestures.FindOutlineOnBench(inFootballerID);
    }

protected:
    void Created() override;

private:
    using SquadList = SquadManager::SquadList;

    // Orders
    void Queue(OrderPtr inOrder);
    void QueueSubstitution(const std::shared_ptr<SubstitutionOrder>& inOrder);
    void QueueSwap(int32_t inFirstID, int32_t inSecondID);
    template <class Order> void DropQueued(); // all of a kind
    template <class Order, class Test> std::shared_ptr<Order> FindOrder(Test inTest) const;
    void Substitute(const FootballerPtr& inLeaving, const FootballerPtr& inComing);
    void SelectFormation(int32_t inIndex);
    void QueueFormation(int32_t inFormationID);
    void AutoSwapPlayers();
    void DropUndoneSwaps(const Eleven& inWanted);
    void ReadOrders();
    void FollowOrders();
    static bool IsBreak();
    bool IsToCome(const BaseStrategyOrder& inOrder) const; // not carried out yet at the minute shown
    bool IsOutOfTheMatch(const Footballer& inFootballer) const;
    bool IsOnHisWay(const Footballer& inFootballer) const;

    // The team that results from them
    void RecalculateData();
    void UpdateCurrentFootballers();
    void ReadPitch();
    void Project(const BaseStrategyOrder& inOrder, bool inIsQueued);
    void UpdateBottomBar();
    void SelectShownFormation();

    // The display (UIMatchScreenSquadDisplay.cpp)
    void UpdateFootballerData();
    void UpdateNumbers();
    void UpdateLabels();
    void UpdateQueuedOrders();
    void MarkBench();
    bool IsSubbedOut(const UISquadFootballerWidget& inWidget) const;
    bool CanTake(const UISquadFootballerWidget& inFrom, const UISquadFootballerWidget& inTo) const;
    void Drop(const UISquadFootballerWidget& inFrom, const UISquadFootballerWidget& inTo);
    void OpenDialog(const UISquadFootballerWidget& inWidget);

    Ref<Team> mTeam;
    std::vector<OrderPtr> mQueuedOrders;    // in the order in which they were given
    std::vector<OrderPtr> mOrdersSent;      // the team's orders that the match has
    std::vector<OrderPtr> mAutoSwappOrders; // swaps that came with the last change of formation
    Eleven mCurrentSquad;                   // by slot
    Footballers mCurrentSubs, mSubbedOutPlayers, mInSubQueue;
    double mOpenedAt = 0; // real seconds
    int32_t mSubsRemaining = 0;
    int32_t mFormationIndex = 0; // in the database
    bool mInstantFormationChange = true;

    bool mPlaySwapAnimation = false;
    SquadGestures mGestures;
    CountedNumber mTeamRating, mCohesion;
    std::vector<std::pair<Ref<Rectangle>, int32_t>> mCohesionTriggers; // new links since the last refresh
};

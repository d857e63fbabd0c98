#pragma once
// The user's team on the pitch, with the bench beside it. Two taps choose which two footballers change
// places, and confirming that is an order at once. For more than that there is the squad panel.

#include "platform/base/Enum.h"
#include "platform/base/Event.h"
#include "platform/scene/Component.h"

#include <memory>
#include <vector>

class BaseStrategyOrder;
class Button;
class Footballer;
class GridList;
class Image;
class UIMatchScreenPitchWidget;
class UIPlayerData;
class UIQueuedOrderEntry;

// One of the footballers.
class UIMatchScreenPlayerEntry : public Component {
public:
    using FootballerPtr = std::shared_ptr<Footballer>;

    COMPONENT(UIMatchScreenPlayerEntry, Component, button, playerData, selectionContainer, orderedContainer,
              fitImages)
    Required<Button> button;
    Required<UIPlayerData> playerData;
    Required<Object> selectionContainer; // he was tapped
    Ref<Object> orderedContainer;        // he is already about to change places or go off
    // How well the change would suit; hidden until a first footballer is selected.
    std::vector<Ref<Image>> fitImages;

    // Null hides the entry.
    void Setup(FootballerPtr inFootballer, bool inHasOrder, UIMatchScreenPitchWidget& inWidget);
    void ShowFit(float inPositionRating); // below 0 to hide it
    void Select(bool inIsSelected);
    const FootballerPtr& GetFootballer() const { return mFootballer; }

protected:
    void Created() override;

private:
    FootballerPtr mFootballer;
    Ref<UIMatchScreenPitchWidget> mWidget;
};

// A place on the bench: empty once its substitute has come on.
class UIMatchScreenPlayerSubEntry : public Component {
public:
    COMPONENT(UIMatchScreenPlayerSubEntry, Component, emptyState, filledState, entry)
    Required<Object> emptyState, filledState;
    Required<UIMatchScreenPlayerEntry> entry;

    void Setup(const std::shared_ptr<Footballer>& inFootballer, UIMatchScreenPitchWidget& inWidget);
};

// How somebody plays today.
class UIMatchScreenPlayerPanelWidget : public Component {
public:
    COMPONENT(UIMatchScreenPlayerPanelWidget, Component, playerData, closeButton)
    std::vector<Ref<UIPlayerData>> playerData;
    std::vector<Ref<Button>> closeButton;

    void Setup(const std::shared_ptr<Footballer>& inFootballer); // and shows itself
    void OnCloseButton();

protected:
    void Created() override;
};

// The footballer who was tapped first.
class UIMatchScreenPlayerSelectedWidget : public Component {
public:
    COMPONENT(UIMatchScreenPlayerSelectedWidget, Component, playerData, infoButton, playerPanel)
    Required<UIPlayerData> playerData;
    Required<Button> infoButton;
    Required<UIMatchScreenPlayerPanelWidget> playerPanel;

    void Setup(const std::shared_ptr<Footballer>& inFootballer);
    void SetActive(bool inValue);

protected:
    void Created() override;

private:
    std::shared_ptr<Footballer> mFootballer;
};

class UIMatchScreenPitchWidget : public Component {
public:
    CLASS_ENUM(State, None, SelectingSub)
    using FootballerPtr = std::shared_ptr<Footballer>;

    COMPONENT(UIMatchScreenPitchWidget, Component, playerSquadEntries, subEntries, playerSelectedWidget,
              subBlocker, noSubsContainer, hintContainer, orderEntry, confirmButton, cancelButton)
    std::vector<Ref<UIMatchScreenPlayerEntry>> playerSquadEntries; // in the order of the team
    Required<GridList> subEntries;                                 // of UIMatchScreenPlayerSubEntry
    Required<UIMatchScreenPlayerSelectedWidget> playerSelectedWidget;
    Ref<Object> subBlocker;                  // while a substitute is selected: he can't change with another
    Ref<Object> noSubsContainer;             // no substitution is left
    Ref<Object> hintContainer;               // what to do, while nobody is selected
    Required<UIQueuedOrderEntry> orderEntry; // shown once there is an order to confirm
    Required<Button> confirmButton, cancelButton;

    void OnEnter();
    void OnUpdate(); // sets itself up again once a match minute

    void SelectFootballer(UIMatchScreenPlayerEntry& inEntry);
    void OnConfirmSub();
    void OnCancelSub() { SetState(State::None); }

protected:
    void Created() override;
    void Disabled() override;

private:
    void SetState(State inState);
    void UpdatePlayers();
    void ShowFit();
    std::shared_ptr<BaseStrategyOrder> MakeOrder() const;

    State mState = State::None;
    int mUpdateTimer = 0;                                       // minute of the match
    Ref<UIMatchScreenPlayerEntry> mSelectedEntry, mTargetEntry; // tapped first and second
    std::shared_ptr<BaseStrategyOrder> mOrder;                  // of these two
    Subscription mOnOrder;
};

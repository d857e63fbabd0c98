#pragma once
// The user's team as it stands on the pitch, with his bench beside it. Two taps choose who changes with whom,
// and the confirmation is an order at once. The squad's panel is for more than that.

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
    Ref<Object> orderedContainer;        // he is about to change already
    // How well the change would suit; hidden until there is somebody to change with.
    std::vector<Ref<Image>> fitImages;

    // Hidden for none.
    void Setup(FootballerPtr inFootballer, bool inHasOrder, UIMatchScreenPitchWidget& inWidget);
    void ShowFit(float inPositionRating); // below 0 for nothing
    void Select(bool inIsSelected);
    const FootballerPtr& GetFootballer() const { return mFootballer; }

protected:
    void Created() override;

private:
    FootballerPtr mFootballer;
    Ref<UIMatchScreenPitchWidget> mWidget;
};

// A place on his bench: empty once who sat there has come on.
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

// The one who was tapped first.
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
    Ref<Object> subBlocker;      // while somebody of the bench is chosen: two of them can't change
    Ref<Object> noSubsContainer; // no substitution is left
    Ref<Object> hintContainer;   // what to do, until
    Required<UIQueuedOrderEntry> orderEntry; // there is an order to confirm
    Required<Button> confirmButton, cancelButton;

    void OnEnter();
    void OnUpdate(); // once a minute of the match it is set up anew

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
    Ref<UIMatchScreenPlayerEntry> mSelectedEntry, mTargetEntry; // the first and the second who was tapped
    std::shared_ptr<BaseStrategyOrder> mOrder;                  // of these two
    Subscription mOnOrder;
};

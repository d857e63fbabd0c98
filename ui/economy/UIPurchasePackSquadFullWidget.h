#pragma once

#include "club/SquadManager.h"
#include "platform/scene/Component.h"

class Button;
class GridList;
class Label;
class UISellPlayerEntry;

// A club with more footballers than allowed can't get new ones. Here it can release some; the weakest
// substitutes and reserves are already ticked.
class UIPurchasePackSquadFullWidget : public Component {
public:
    COMPONENT(UIPurchasePackSquadFullWidget, Component, gridPlayers, releaseButton, releaseButtonLabel,
              selectedPlayersLabel, minimumPlayersToReleaseLabel, squadThinLabel, trainingLost)

    Required<GridList> gridPlayers;
    Required<Button> releaseButton;
    Ref<Label> releaseButtonLabel; // what they bring
    Ref<Label> selectedPlayersLabel, minimumPlayersToReleaseLabel;
    Ref<Label> squadThinLabel; // why somebody can't be released
    Ref<Label> trainingLost;   // warns that a chosen footballer's training is lost

    // Shows the widget if the squad is too large, and returns whether it is. The callback runs after each
    // release.
    bool Setup(SquadManager::Action inCallback);

protected:
    void Created() override;

private:
    void Show();
    void SelectFootballer(int32_t inFootballerID, bool inIsOn);
    void RefreshSelectedPlayers();
    void OnReleaseButton();

    std::vector<Ref<UISellPlayerEntry>> mEntries;
    std::vector<int32_t> mSelectedFootballers;
    SquadManager::Action mPlayersReleasedCallback;
};

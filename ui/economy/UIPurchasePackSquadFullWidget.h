#pragma once

#include "club/SquadManager.h"
#include "platform/scene/Component.h"

class Button;
class GridList;
class Label;
class UISellPlayerEntry;

// A club with more footballers than it may have gets no new ones. Here it releases some: the weakest who
// don't play are ticked already.
class UIPurchasePackSquadFullWidget : public Component {
public:
    COMPONENT(UIPurchasePackSquadFullWidget, Component, gridPlayers, releaseButton, releaseButtonLabel,
              selectedPlayersLabel, minimumPlayersToReleaseLabel, squadThinLabel, trainingLost)

    Required<GridList> gridPlayers;
    Required<Button> releaseButton;
    Ref<Label> releaseButtonLabel; // what they bring
    Ref<Label> selectedPlayersLabel, minimumPlayersToReleaseLabel;
    Ref<Label> squadThinLabel; // why somebody can't be released
    Ref<Label> trainingLost;   // for good, where somebody who trains is chosen

    // Shown only if it has to be, which is the answer. The action runs after each release.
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

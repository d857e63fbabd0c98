#pragma once

#include "ui/framework/UIScreen.h"

class Button;
class GridList;
class Image;
class Label;
class TrophyController;

// Shown after the last match of an event is won: the final prize, and the match's other rewards.
class EventsResultsScreen : public UIScreen {
public:
    COMPONENT(EventsResultsScreen, UIScreen, eventNames, rewardsGrid, trophyController, showShowPieceButton,
              resultContainers, showPieceContainer, showPieceIcon, showPieceName)
    std::vector<Ref<Label>> eventNames;
    Required<GridList> rewardsGrid;
    Ref<TrophyController> trophyController;
    Ref<Button> showShowPieceButton;           // shown if the prize is something for the stadium
    std::vector<Ref<Object>> resultContainers; // hidden while the user looks at it there
    Ref<Object> showPieceContainer;            // shown instead
    Ref<Image> showPieceIcon;
    Ref<Label> showPieceName;

    void Setup(const std::string& inUniqueID) { mUniqueID = inUniqueID; }
    void OnStart() override;
    void OnEnter() override;
    void OnExit() override;
    UIManager::NavigationResult OnBackButton() override;
    UIManager::NavigationResult OnContinueButton() override { return OnBackButton(); }

private:
    void ShowResult();
    void OnShowPieceButton();
    void HideShowPiece(); // puts the stadium back as it was

    std::string mUniqueID;             // of the event
    std::optional<int32_t> mShowPiece; // the one that was won
    bool mShowingShowPiece = false;
};

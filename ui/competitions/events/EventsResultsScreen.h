#pragma once

#include "ui/framework/UIScreen.h"

class Button;
class GridList;
class Image;
class Label;
class TrophyController;

// The last match of an event is won: the final prize, and what the match has brought besides.
class EventsResultsScreen : public UIScreen {
public:
    COMPONENT(EventsResultsScreen, UIScreen, eventNames, rewardsGrid, trophyController, showShowPieceButton,
              resultContainers, showPieceContainer, showPieceIcon, showPieceName)
    std::vector<Ref<Label>> eventNames;
    Required<GridList> rewardsGrid;
    Ref<TrophyController> trophyController;
    Ref<Button> showShowPieceButton;           // where the prize is something for the stadium
    std::vector<Ref<Object>> resultContainers; // hidden while that is seen there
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
    void HideShowPiece(); // the stadium is as it was

    std::string mUniqueID;             // of the event
    std::optional<int32_t> mShowPiece; // that was won
    bool mShowingShowPiece = false;
};

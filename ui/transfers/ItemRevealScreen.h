#pragma once

#include "economy/CareerXPDatabase.h"
#include "ui/framework/UIScreen.h"

class Animator;
class Button;
class Label;
class UIKitMakerWidget;
class UITeamEmblemWidget;

// Unveils a kit, an emblem or a playing style that the career road has given. It can be put to use at once.
class ItemRevealScreen : public UIScreen {
public:
    CLASS_ENUM(InternalState, Kit, Badge, Playstyle, Count)

    COMPONENT(ItemRevealScreen, UIScreen, revealContainers, revealButton, revealAnimator, kitWidget,
              emblemWidget, playstyleLabel, playstyleContainers, completeButton, equipButton)
    std::vector<Ref<Object>> revealContainers; // by InternalState, like the next two
    std::vector<Ref<Button>> revealButton;
    std::vector<Ref<Animator>> revealAnimator; // "OpenPack"
    Required<UIKitMakerWidget> kitWidget;
    Required<UITeamEmblemWidget> emblemWidget;
    Ref<Label> playstyleLabel;
    std::vector<Ref<Object>> playstyleContainers; // by id
    Ref<Button> completeButton, equipButton;      // shown once it is revealed

    // Opens the screen if a step of the career road has brought something of that kind. False if it hasn't.
    static bool TryReveal(const CareerXPDatabase::CareerXPDatabaseEntry& inStep);

    // Before the screen is entered
    void SetKitItemID(int32_t inKitID);
    void SetBadgeItemID(int32_t inBadgeID);
    void SetPlaystyleItemID(int32_t inPlaystyleID);

    void OnStart() override;

private:
    void SetItem(InternalState inState, int32_t inID);
    void OnRevealButton(size_t inIndex);
    void OnEquipButton();
    void OnCompleteButton();

    InternalState mScreenState = InternalState::Count;
    int32_t mNewItemID = -1;
};

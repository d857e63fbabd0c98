#pragma once
// A step as the player sees it: the screen below is darkened but for the control that he is to press, and
// somebody of the club says what it is for. It is made from the template "TutorialStep".

#include "platform/ui/Graphic.h"
#include "ui/shell/tutorial/TutorialStep.h"

#include <array>

class Button;
class Footballer;
class Label;
class TextInput;
class TutorialButtonMask;
class TutorialMask;
class UISquadFootballerWidget;
class UITutorialDragCard;

// Darkens all but what is pointed at, and takes the touches.
class TutorialScrim : public Graphic {
public:
    COMPONENT(TutorialScrim, Graphic)
    TutorialScrim() { mReceivesPointer = true; }

    std::array<Area, 2> holes; // around the rectangle's pivot; empty for none
    void Paint(Brush& ioBrush) override;

private:
    void PaintAround(Brush& ioBrush, Area inArea, size_t inHole) const;
};

class UITutorialStep : public TutorialStep {
public:
    COMPONENT(UITutorialStep, TutorialStep, delayBlocker, delayDuration, gotItButton, backUpAStepButton,
              buttonMask, highlightMask, backgroundMask, backgroundBlocker, gestureContainer,
              usesButtonTarget, speech, pointerUp, pointerDown, teamName, invalidNameContainer,
              invalidNameReason, portraitShirt, dragCard)

    Ref<Object> delayBlocker; // while it waits
    float delayDuration = 0;  // seconds before it can be seen
    Required<Button> gotItButton;
    Ref<Button> backUpAStepButton;
    Ref<TutorialButtonMask> buttonMask;
    Ref<TutorialMask> highlightMask;
    Ref<TutorialScrim> backgroundMask;
    Ref<Object> backgroundBlocker;         // takes the touches in the first frame
    Ref<Object> gestureContainer;          // shows how to pinch
    bool usesButtonTarget = true;          // it is done by pressing a control of the screen
    Required<Rectangle> speech;            // stands where the frame leaves room
    Ref<Rectangle> pointerUp, pointerDown; // at the frame
    Ref<TextInput> teamName;               // of the club
    Ref<Object> invalidNameContainer;
    Ref<Label> invalidNameReason;
    Ref<Graphic> portraitShirt;
    Ref<UITutorialDragCard> dragCard; // whom the player drags himself, and where

    void Show(const StepData& inData) override;
    void Hide() override;
    bool CanShow(int32_t inTutorialID) override;
    bool LacksTarget() const override { return mLacksTarget; }
    bool OnTutorialComplete() override;

    void CloseAnimationFinished(); // called by the closing animation

protected:
    void Created() override;
    void Step() override;
    void LateStep() override;
    void Disabled() override;
    void ProcessStepAction(StepAction inAction) override;

private:
    void Appear();
    void StartActions();
    void ShowSpeech(bool inIsShown);
    void SetGotItInteractable(bool inIsInteractable);
    Routine DoShowDelay();
    Routine DoSkipButtonDelay();
    Routine SelectInputField();
    Routine DoGotItButtonInteractable();

    void CheckName();
    void SetTeamName();
    void OfferSkip();
    bool IsWatchDone() const;
    std::vector<Area> FindHoles() const;
    void PlaceSpeech();
    void MakeRoomForDrag();

    // UITutorialStepConditions.cpp
    bool HoldsConditions();
    bool HoldsOnSquadScreen();
    static bool IsStadiumPanelOpen();
    bool HasButtonTarget();
    bool EndOwnBranch() const; // nothing is left to show there: false
    // The last of the eleven, on the squad screen, who fits; null if nobody does.
    static UISquadFootballerWidget* FindStarter(const std::function<bool(const Footballer&)>& inFits);

    bool mLacksTarget = false;
    bool mIsClosing = false;
    bool mHasWatched = false; // a watch ends the step once
    bool mEnableBackgroundQueued = false;
    double mEnterTime = 0; // game seconds; 0 once the skip dialog was offered
    bool mShowingSkip = false;
    bool mHasLoggedMissingTarget = false;
    float mInitialCameraZoom = -1, mInitialCameraYaw = -1;
    std::string mCachedTeamName; // as last checked
};

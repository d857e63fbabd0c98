#pragma once
// A step as the user sees it: the screen below is darkened except for the control to press, and somebody from
// the club explains it. It is made from the template "TutorialStep".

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

// Darkens everything except the targets, and blocks touches.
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

    Ref<Object> delayBlocker; // shown during the delay
    float delayDuration = 0;  // seconds before it appears
    Required<Button> gotItButton;
    Ref<Button> backUpAStepButton;
    Ref<TutorialButtonMask> buttonMask;
    Ref<TutorialMask> highlightMask;
    Ref<TutorialScrim> backgroundMask;
    Ref<Object> backgroundBlocker;         // blocks touches in the first frame
    Ref<Object> gestureContainer;          // shows how to pinch
    bool usesButtonTarget = true;          // completed by pressing a control of the screen
    Required<Rectangle> speech;            // placed where the frame leaves room
    Ref<Rectangle> pointerUp, pointerDown; // at the frame
    Ref<TextInput> teamName;               // of the club
    Ref<Object> invalidNameContainer;
    Ref<Label> invalidNameReason;
    Ref<Graphic> portraitShirt;
    Ref<UITutorialDragCard> dragCard; // for steps in which the user drags a footballer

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
    bool EndOwnBranch() const; // completes a branch that has nothing left to show; returns false
    // The card of the last footballer in the starting eleven who matches, on the squad screen; null if nobody
    // does.
    static UISquadFootballerWidget* FindStarter(const std::function<bool(const Footballer&)>& inFits);

    bool mLacksTarget = false;
    bool mIsClosing = false;
    bool mHasWatched = false; // one of the watched actions has completed the step
    bool mEnableBackgroundQueued = false;
    double mEnterTime = 0; // game seconds; 0 once the skip dialog was offered
    bool mShowingSkip = false;
    bool mHasLoggedMissingTarget = false;
    float mInitialCameraZoom = -1, mInitialCameraYaw = -1;
    std::string mCachedTeamName; // as last checked
};

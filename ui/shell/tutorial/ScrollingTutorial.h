#pragma once
// A longer explanation of a screen, shown once: it scrolls from stage to stage with each press on "continue".

#include "ui/framework/UIStagedScroll.h"

class Button;

class TutorialStagedScroll : public UIStagedScroll {
public:
    COMPONENT(TutorialStagedScroll, UIStagedScroll, stages)
    std::vector<Ref<Rectangle>> stages; // inside the content, in their order

    void Reset() override;
    void GoToNextStage() { GoToStage(++mCurrentStage); }
    bool IsComplete() const { return mIsComplete; } // the last stage was seen

protected:
    void Enabled() override { Reset(); }
    void Step() override;

private:
    void GoToStage(size_t inIndex);

    size_t mCurrentStage = 0;
    bool mIsComplete = false;
    double mResetTime = 0; // game seconds
};

// The base of both kinds of explanations. They appear after a delay, speed up their animation when the user
// presses a button, and count as seen as soon as they start to close.
class TutorialExplanation : public Component {
public:
    COMPONENT(TutorialExplanation, Component, ID, showDelay)

    int32_t ID = 0;
    float showDelay = 0; // seconds

    virtual void Show();
    void Hide();
    void PutOff();                 // until the user returns to the screen
    void CloseAnimationFinished(); // called by the closing animation

protected:
    void Step() override;
    bool HurryAnimation(); // returns false if none is running
    virtual void OnSeen() = 0;

private:
    static Routine ShowLater(Ref<TutorialExplanation> inSelf);
    void SetSpeed(float inSpeed);
    bool mIsClosing = false;
};

class ScrollingTutorial : public TutorialExplanation {
public:
    COMPONENT(ScrollingTutorial, TutorialExplanation, continueButton, stagedScroll)
    Required<Button> continueButton;
    Required<TutorialStagedScroll> stagedScroll;

protected:
    void Created() override;
    void OnSeen() override;

private:
    void OnContinueClicked();
};

#pragma once
// Draws a frame around a control of the screen below while a step of the tutorial shows, and follows the
// control.

#include "platform/base/Fields.h"
#include "platform/ui/Rectangle.h"
#include "ui/shell/tutorial/TutorialMaskTarget.h"

#include <functional>

class TutorialMask : public Component {
public:
    COMPONENT(TutorialMask, Component, highlightTransforms, highlightImage, widthPadding, heightPadding)

    std::vector<Ref<Rectangle>> highlightTransforms; // the frame's pieces
    Ref<Image> highlightImage;                       // the target's picture, if it names one
    float widthPadding = -5, heightPadding = -5;     // by how much the frame is larger than the control

    virtual bool TrySetupTarget(int32_t inTutorialId);
    virtual void Show(int32_t inTutorialId);
    void Hide();
    const Rectangle* Source() const { return mHighlightSource.Find(); } // null while nothing is framed

protected:
    void LateStep() override;
    void Disabled() override;
    void Destroyed() override { Forget(); }
    virtual void SetupVisuals();
    virtual const RecordType& TargetType() const { return TutorialMaskTarget::Type(); }

    void Take(const TutorialMaskTarget& inTarget);
    virtual void Forget();
    void Frame(const Rectangle& inSource, Rectangle& outPiece, glm::vec2 inPadding) const;

private:
    Ref<Rectangle> mHighlightSource;
    Ref<UIStagedScroll> mScrollToMove;
    Ref<Rectangle> mScrollTarget;
};

// Also receives the press on the control, which is passed on only when the step decides so.
class TutorialButtonMask : public TutorialMask {
public:
    COMPONENT(TutorialButtonMask, TutorialMask, fakeButton, buttonTarget, finger)

    Required<Button> fakeButton;
    Required<Rectangle> buttonTarget; // the area of the button
    Ref<Rectangle> finger;            // a picture of a finger that taps on it

    std::function<bool()> onPressed; // returns false to ignore the press

    bool TrySetupTarget(int32_t inTutorialId) override; // also false while the control can't be used
    bool HasTarget(int32_t inTutorialId) const { return FindTarget(inTutorialId); }
    void Show(int32_t inTutorialId) override;
    void InvokeScreenButtons(); // operates the control

protected:
    void Created() override;
    void LateStep() override;
    void Forget() override;
    void SetupVisuals() override {}
    const RecordType& TargetType() const override { return TutorialButtonMaskTarget::Type(); }
    virtual void OnButtonPressed();

private:
    TutorialButtonMaskTarget* FindTarget(int32_t inTutorialId) const;

    Ref<TutorialButtonMaskTarget> mTarget;
    double mEnterTime = 0; // game seconds
};

// For the explanations that are shown once.
class OptionalTutorialMask : public TutorialMask {
public:
    COMPONENT(OptionalTutorialMask, TutorialMask)

protected:
    void SetupVisuals() override;
    const RecordType& TargetType() const override { return OptionalTutorialMaskTarget::Type(); }
};

class OptionalTutorialButtonMask : public TutorialButtonMask {
public:
    COMPONENT(OptionalTutorialButtonMask, TutorialButtonMask)

protected:
    void SetupVisuals() override;
    void OnButtonPressed() override;
    const RecordType& TargetType() const override { return OptionalTutorialButtonMaskTarget::Type(); }

private:
    Routine Pulse();
};

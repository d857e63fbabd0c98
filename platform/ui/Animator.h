#pragma once
// Moves, scales, fades and colours parts of an object in named states, which are defined in
// content/animations/NAME.xml:
//
//     <animation>
//         <state name="Intro" seconds="0.22" next="Idle">
//             <part name="panel" y="0 -40, 1 0 Out" opacity="0 0, 1 1"/>
//             <call at="1" method="IntroFinished"/>
//         </state>
//         <state name="Idle" loops="true"/>
//         <state name="Outro" seconds="0.25" trigger="hide"> ... </state>
//     </animation>
//
// A part's name is its path below the object; a part without a name is the object itself. Times in curves run
// from 0 to 1. What a state doesn't mention stays as the previous one left it.

#include "platform/scene/Component.h"
#include "platform/ui/ContentUser.h"
#include "platform/ui/Curve.h"
#include "platform/ui/Gradient.h"

struct AnimationPart {
    std::string name;
    std::optional<Curve> x, y; // added to its place, in layout units to the right and up
    std::optional<Curve> scale, scaleX, scaleY, angle, opacity, fill;
    std::optional<Curve> shown; // at 0.5 or more
    std::optional<Gradient> colour;

    RECORD(AnimationPart, name, x, y, scale, scaleX, scaleY, angle, opacity, fill, shown, colour)
};

// Calls a method of the nearest component at or above the object that has it, see Methods.h.
struct AnimationCall {
    float at = 0;
    std::string method;
    std::string text;

    RECORD(AnimationCall, at, method, text)
};

struct AnimationState {
    std::string name;
    float seconds = 1;
    bool loops = false;
    std::string next;    // the state that follows this one
    std::string trigger; // starts this state from any other
    std::string when;    // starts this state if this bool is true, or false with "!" in front
    std::vector<AnimationPart> parts;
    std::vector<AnimationCall> calls;

    RECORD(AnimationState, name, seconds, loops, next, trigger, when, parts, calls)
};

class Animator : public Component, public ContentUser {
public:
    COMPONENT(Animator, Component, mAnimation, mSpeed)

    // Starts at `inTime`: 0 is the state's start, 1 its end. Calls before that are skipped.
    void Play(std::string_view inState, float inTime = 0);
    void PlayAgain(float inTime = 0); // the current state
    virtual void Reset();             // the first state, from its start

    // Changes at once with Play or a trigger.
    const std::string& State() const { return mState; }
    bool IsIn(std::string_view inState) const { return mState == inState; }
    // 1 is the state's end. The time goes on after it; a looping state counts its rounds.
    float Time() const { return mTime; }
    bool Loops() const;

    float Speed() const { return mSpeed; } // 0 holds it
    void SetSpeed(float inSpeed) { mSpeed = inSpeed; }

    void SetTrigger(std::string_view inName);
    void SetBool(std::string_view inName, bool inValue);
    bool GetBool(std::string_view inName) const;

    // Advances enabled animators by one frame. Disabled ones pause; after being hidden, they start again.
    static void StepAll();
    std::string FindProblem() const override;

protected:
    void Enabled() override;
    void Disabled() override;
    virtual void Advance(float inSeconds);

private:
    struct File;
    const std::vector<AnimationState>& States() const;
    const AnimationState* Find(std::string_view inState) const;
    void Enter(const AnimationState& inState, float inTime);
    void Show();
    void FollowConditions();

    std::string mAnimation;
    float mSpeed = 1;
    std::string mState;
    float mTime = 0;
    std::map<std::string, bool, std::less<>> mBools;
    mutable std::shared_ptr<const File> mFile;
    bool mWasHidden = true;
};

#pragma once
// Moves, scales, fades and colours parts of an object by named states, which stand in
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
// Parts are named by their path below the object; without a name it is the object itself. Times in curves run
// from 0 to 1. What a state does not mention stays as the one before left it.

#include "platform/scene/Component.h"
#include "platform/ui/ContentUser.h"
#include "platform/ui/Curve.h"
#include "platform/ui/Gradient.h"

struct AnimationPart {
    std::string name;
    std::optional<Curve> x, y; // on top of its place, in layout units to the right and up
    std::optional<Curve> scale, scaleX, scaleY, angle, opacity, fill;
    std::optional<Curve> shown; // from 0.5 on
    std::optional<Gradient> colour;

    RECORD(AnimationPart, name, x, y, scale, scaleX, scaleY, angle, opacity, fill, shown, colour)
};

// Of a method of the nearest component above that has it, see Methods.h.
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
    std::string next;    // follows at its end
    std::string trigger; // begins it, from any state
    std::string when;    // begins it as long as this bool is true, or with "!" before it, false
    std::vector<AnimationPart> parts;
    std::vector<AnimationCall> calls;

    RECORD(AnimationState, name, seconds, loops, next, trigger, when, parts, calls)
};

class Animator : public Component, public ContentUser {
public:
    COMPONENT(Animator, Component, mAnimation, mSpeed)

    // From a part of its time: 0 the start, 1 the end. Calls on the way there are left out.
    void Play(std::string_view inState, float inTime = 0);
    void PlayAgain(float inTime = 0); // the current state
    virtual void Reset();             // the first state, from its start

    // Current at once after Play or a trigger.
    const std::string& State() const { return mState; }
    bool IsIn(std::string_view inState) const { return mState == inState; }
    // 1 is the state's end. It runs on: an ended state stays above 1, a looping one counts its rounds.
    float Time() const { return mTime; }
    bool Loops() const;

    float Speed() const { return mSpeed; } // 0 holds it
    void SetSpeed(float inSpeed) { mSpeed = inSpeed; }

    void SetTrigger(std::string_view inName);
    void SetBool(std::string_view inName, bool inValue);
    bool GetBool(std::string_view inName) const;

    // One frame of all that are on; switched off, an animator stands still. A hidden object begins anew.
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

#pragma once
// Steps that follow one another: each shows something, plays an animation, or both.

#include "platform/scene/Component.h"

#include <functional>
#include <string>

class Animator;

struct AnimationAction {
    CLASS_ENUM(AnimationType, Container, Animator, Both)

    AnimationType animationType = AnimationType::Animator;
    Ref<Object> container;
    Ref<::Animator> animator;
    std::string animationName; // the state to play

    void Execute();
    void Reset(); // hides the container
    RECORD(AnimationAction, animationType, container, animator, animationName)
};

struct AnimationInstruction {
    std::string name;
    float animationLength = 0; // seconds
    AnimationAction action;

    void Execute();
    void Reset();
    RECORD(AnimationInstruction, name, animationLength, action)
};

class AnimationInstructionSet : public Component {
public:
    COMPONENT(AnimationInstructionSet, Component, instructions)
    std::vector<AnimationInstruction> instructions;

    void OnEnter(); // starts with the first step
    void OnUpdate();
    void SetInstructionStep(int32_t inStep);
    bool IsFinished() const { return mAnimStep >= static_cast<int32_t>(instructions.size()); }
    Routine CompleteInstructions(); // runs all steps; to be started or awaited

private:
    int32_t mAnimStep = 0;
    float mAnimationTimer = 0;
};

// Runs code from an event of an animation: <call at="1" method="Callback"/>
class AnimationCallback : public Component {
public:
    COMPONENT(AnimationCallback, Component)

    void Setup(std::function<void()> inCallback) { mCallback = std::move(inCallback); }
    void Callback();

private:
    std::function<void()> mCallback;
};

/*
 * Plays a list of timed steps in order. OnEnter resets them all and starts the first one, and
 * OnUpdate moves on through SetInstructionStep, which resets the step before and executes the new
 * one. CompleteInstructions drives the two as a routine.
 */
#include "ui/framework/AnimationInstructionSet.h"

#include "platform/base/Clock.h"
#include "platform/base/Log.h"
#include "platform/scene/Object.h"
#include "platform/ui/Animator.h"
#include "platform/ui/Methods.h"

RECORD_TYPE(AnimationAction)
RECORD_TYPE(AnimationInstruction)
COMPONENT_TYPE(AnimationInstructionSet)
COMPONENT_TYPE(AnimationCallback)
COMPONENT_METHOD(AnimationCallback, Callback)

void AnimationAction::Execute() {
    // Both tests exclude the opposite type, so `Both` passes each of them.
    if (animationType != AnimationType::Animator && container) container->SetActive(true);
    if (animationType != AnimationType::Container && animator) animator->Play(animationName);
}

void AnimationAction::Reset() {
    if (container) container->SetActive(false);
}

void AnimationInstruction::Execute() {
    Log::Info("Execute: " + name);
    action.Execute();
}

void AnimationInstruction::Reset() {
    Log::Info("Reset: " + name);
    action.Reset();
}

void AnimationInstructionSet::OnEnter() {
    mAnimationTimer = 0;
    for (AnimationInstruction& instruction : instructions)
        instruction.Reset();
    SetInstructionStep(0);
}

void AnimationInstructionSet::SetInstructionStep(int32_t inStep) {
    auto count = static_cast<int32_t>(instructions.size());
    mAnimStep = inStep;
    // A step equal to the count is allowed: with three steps, 3 resets the last one, executes
    // nothing and leaves the set finished.
    if (inStep > 0 && inStep <= count) instructions[static_cast<size_t>(inStep - 1)].Reset();
    if (inStep >= 0 && inStep < count) instructions[static_cast<size_t>(inStep)].Execute();
}

void AnimationInstructionSet::OnUpdate() {
    if (IsFinished()) return;
    mAnimationTimer += Clock::FrameSeconds();
    float end = 0;
    // The timer runs through the whole set, so lengths are summed: steps of 1 and 2 seconds end at
    // 1 and 3.
    for (int32_t i = 0; i <= mAnimStep; i++)
        end += instructions[static_cast<size_t>(i)].animationLength;
    if (end < mAnimationTimer) SetInstructionStep(mAnimStep + 1);
}

Routine AnimationInstructionSet::CompleteInstructions() {
    OnEnter();
    while (!IsFinished()) {
        co_await NextFrame();
        OnUpdate();
    }
}

void AnimationCallback::Callback() {
    // Calls a copy, because the callback may replace mCallback through Setup while it runs.
    if (auto callback = mCallback) callback();
}

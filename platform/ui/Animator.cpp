/*
 * Plays animations from content files by setting the position, scale, colour and so on of an
 * object and its children from curves. StepAll advances the animators that are on once per call:
 * time moves on, the pose is shown, the calls that are due are made, and a finished state may lead
 * to the next. Triggers and conditions switch states in between. The current state is kept by name
 * and looked up in the file, which animators with the same animation share.
 */
#include "platform/ui/Animator.h"

#include "platform/base/Clock.h"
#include "platform/base/ContentFile.h"
#include "platform/base/Log.h"
#include "platform/scene/Object.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/FieldReader.h"
#include "platform/ui/Graphic.h"
#include "platform/ui/Image.h"
#include "platform/ui/Methods.h"

#include <algorithm>

RECORD_TYPE(AnimationPart)
RECORD_TYPE(AnimationCall)
RECORD_TYPE(AnimationState)
COMPONENT_TYPE(Animator)

struct Animator::File {
    // Compared in Read to notice new content. Holding it also keeps its address from being used
    // again for another file.
    std::shared_ptr<const ContentFile> source;
    std::vector<AnimationState> states;

    static std::shared_ptr<const File> Read(const std::string& inName);
};

namespace {

// Plain pointers: an animator has to go through Disabled before it is destroyed.
std::vector<Animator*> animators; // that are on

template <class T> T& AddWhenMissing(Object& inObject) {
    T* found = inObject.Find<T>();
    return found ? *found : inObject.Add<T>();
}

// What has no curve is left as it is, so other code may set it.
void ShowPart(const AnimationPart& inPart, Object& inObject, float inTime) {
    auto value = [&](const std::optional<Curve>& curve, float otherwise) {
        return curve ? curve->At(inTime) : otherwise;
    };
    Rectangle& rectangle = Rectangle::Of(inObject);
    // With a curve for one axis, the other keeps its present value.
    if (inPart.x || inPart.y)
        rectangle.SetShift({value(inPart.x, rectangle.Shift().x), value(inPart.y, rectangle.Shift().y)});
    // Unlike the position, an axis without a curve gets 1 and not its present scale. Scale 2 with
    // scaleX 0.5 gives 1 across and 2 upwards.
    if (inPart.scale || inPart.scaleX || inPart.scaleY) {
        float scale = value(inPart.scale, 1);
        rectangle.SetScale({scale * value(inPart.scaleX, 1), scale * value(inPart.scaleY, 1)});
    }
    if (inPart.angle) rectangle.SetAngle(inPart.angle->At(inTime));
    if (inPart.opacity) AddWhenMissing<OpacityGroup>(inObject).SetOpacity(inPart.opacity->At(inTime));
    if (auto* image = inPart.fill ? inObject.Find<Image>() : nullptr) image->SetFill(inPart.fill->At(inTime));
    if (auto* graphic = inPart.colour ? inObject.Find<Graphic>() : nullptr)
        graphic->SetColour(inPart.colour->At(inTime));
    if (inPart.shown) inObject.SetActive(inPart.shown->At(inTime) >= 0.5f);
}

}

// Asks for the content each time and reads the states again only if it is another one. Throws a
// ContentError for an unknown name or a faulty file.
std::shared_ptr<const Animator::File> Animator::File::Read(const std::string& inName) {
    static std::unordered_map<std::string, std::shared_ptr<const File>> files;
    std::string path = ContentFile::Find("animations", inName);
    if (path.empty()) {
        std::vector<std::string> known;
        // Cuts off the folders and an ending of four characters: "animations/open.xml" becomes
        // "open".
        for (const std::string& each : ContentFile::List("animations"))
            known.push_back(each.substr(each.rfind('/') + 1, each.size() - each.rfind('/') - 5));
        throw ContentError(
            fmt::format("there is no animation '{}'{}", inName, WouldHaveFitted(inName, known)));
    }
    auto source = ContentFile::Read(path);
    auto& known = files[inName];
    if (known && known->source == source) return known;

    auto file = std::make_shared<File>();
    file->source = source;
    // Collects the problems, so that one error names them together. It is thrown before the file
    // is stored, so a faulty one doesn't replace the last good one.
    ContentProblems problems;
    FieldReader reader(*source, problems);
    for (const pugi::xml_node& node : source->Root().children()) {
        reader.ReadRecord(AnimationState::Type(), &file->states.emplace_back(), node);
    }
    if (file->states.empty()) problems.Add(*source, source->Root(), "has no states");
    // Checked here so that a finished state can count on finding the one it goes on to.
    for (const AnimationState& state : file->states)
        if (!state.next.empty() && std::none_of(file->states.begin(), file->states.end(),
                                                [&](auto& each) { return each.name == state.next; }))
            problems.Add(*source, source->Root(),
                         fmt::format("goes on to '{}', which it does not have", state.next));
    problems.ThrowIfAny();
    known = file;
    return file;
}

const AnimationState* Animator::Find(std::string_view inState) const {
    for (const AnimationState& state : States())
        if (state.name == inState) return &state;
    return nullptr;
}

// Reads the file at the first use and then keeps it, so this may throw a ContentError. Without an
// animation the list is empty.
const std::vector<AnimationState>& Animator::States() const {
    static const std::vector<AnimationState> none;
    if (!mFile && !mAnimation.empty()) mFile = File::Read(mAnimation);
    return mFile ? mFile->states : none;
}

void Animator::Enabled() {
    animators.push_back(this);
    // Starts from the beginning if the object had been hidden. If just the animator was switched
    // off, it goes on where it stopped.
    if (std::exchange(mWasHidden, false)) Reset();
}

void Animator::Disabled() {
    std::erase(animators, this);
    mWasHidden = !GetObject().IsActiveWithParents();
}

// The bools keep their values, so a condition that holds can lead straight on from the first
// state.
void Animator::Reset() {
    if (States().empty()) return;
    Enter(States().front(), 0);
    FollowConditions();
}

// The time is in parts of the state's length: 0.5 starts halfway. The pose is shown at once, not
// with the next step.
void Animator::Enter(const AnimationState& inState, float inTime) {
    mState = inState.name;
    mTime = inTime;
    Show();
}

void Animator::Play(std::string_view inState, float inTime) {
    if (const AnimationState* state = Find(inState))
        Enter(*state, inTime);
    else
        Log::Warning(fmt::format("{} has no animation state {}", GetObject().Name(), inState));
}

void Animator::PlayAgain(float inTime) {
    if (const AnimationState* state = Find(mState)) Enter(*state, inTime);
}

bool Animator::Loops() const {
    const AnimationState* state = Find(mState);
    return state && state->loops;
}

// The first state in the file with this trigger is entered. If it is already playing it goes on
// and doesn't start again.
void Animator::SetTrigger(std::string_view inName) {
    for (const AnimationState& state : States())
        if (state.trigger == inName) return state.name == mState ? void() : Enter(state, 0);
}

// A bool that was never set counts as false, so setting it to false at first changes nothing and
// the conditions aren't looked at.
void Animator::SetBool(std::string_view inName, bool inValue) {
    auto [entry, isNew] = mBools.try_emplace(std::string(inName), false);
    if (std::exchange(entry->second, inValue) != inValue) FollowConditions();
}

bool Animator::GetBool(std::string_view inName) const {
    auto found = mBools.find(inName);
    return found != mBools.end() && found->second;
}

// The order in the file is the priority: the first state whose condition holds is the one to be
// in, and later ones aren't tried. If none holds, the current state stays.
void Animator::FollowConditions() {
    for (const AnimationState& state : States()) {
        if (state.when.empty()) continue;
        bool isNegated = state.when.front() == '!';
        // For "!open" the name is "open", and the state is passed over while that is true.
        if (GetBool(std::string_view(state.when).substr(isNegated)) == isNegated) continue;
        if (state.name != mState) Enter(state, 0);
        return;
    }
}

void Animator::StepAll() {
    // Calls may switch others on and off.
    for (size_t i = 0; i < animators.size(); i++) {
        Ref<Animator> animator = *animators[i];
        // An error in one animation is logged and doesn't stop the others.
        try {
            animator->Advance(Clock::FrameSeconds());
        } catch (const std::exception& exception) {
            Log::Exception(exception);
        }
    }
}

void Animator::Advance(float inSeconds) {
    const AnimationState* state = Find(mState);
    if (!state || mSpeed == 0) return;
    float before = mTime;
    // Lengths below a millisecond count as one, which avoids dividing by 0. A frame of 0.02
    // seconds in a state of 2 seconds adds 0.01.
    mTime += inSeconds * mSpeed / std::max(state->seconds, 0.001f);
    Show();

    // A called method may destroy this animator or change its animation. The reference tells
    // whether it still exists, and the copy of the file keeps the state and its calls alive during
    // the loop.
    Ref<Animator> self = *this;
    auto file = mFile;
    for (const AnimationCall& call : state->calls) {
        // A looping state makes its calls in each round.
        float at = call.at + (state->loops ? std::floor(before) : 0);
        // A call at 0.25 is past when the time goes from 0.9 to 1.3, so it is moved to 1.25 in the
        // next round and made.
        if (state->loops && before > at) at++;
        // Due from the old time up to, but not including, the new one, so steps that follow each
        // other don't make a call twice, and one at 0 comes in the first step. Played backwards,
        // no calls are made.
        if (before > at || mTime <= at) continue;
        Methods::Call(GetObject(), call.method, call.text);
        // Stops if the call destroyed the animator, changed the state or started it again. The
        // reference has to be tested first, before members are read.
        if (!self || mState != state->name || mTime < before) return;
    }
    if (mTime >= 1 && !state->loops && !state->next.empty()) Play(state->next);
}

void Animator::Show() {
    const AnimationState* state = Find(mState);
    if (!state) return;
    // Time isn't reset when a round ends: a looping state at 2.25 shows 0.25, another one stays at
    // its last pose.
    float time = state->loops ? mTime - std::floor(mTime) : std::min(mTime, 1.0f);
    for (const AnimationPart& part : state->parts) {
        Object* object = part.name.empty() ? &GetObject() : GetObject().FindChild(part.name);
        if (object) ShowPart(part, *object, time);
    }
}

// Returns the first problem as text, or an empty one. It goes through Read instead of the kept
// file, so changed content is checked as it is now.
std::string Animator::FindProblem() const {
    try {
        if (mAnimation.empty()) return "wants an animation";
        for (const AnimationState& state : File::Read(mAnimation)->states) {
            for (const AnimationPart& part : state.parts)
                if (!part.name.empty() && !GetObject().FindChild(part.name))
                    return fmt::format("the animation {} moves '{}', which is not below it", mAnimation,
                                       part.name);
            for (const AnimationCall& call : state.calls)
                if (!Methods::FindOwner(GetObject(), call.method))
                    return fmt::format("the animation {} calls {}, which no class above has", mAnimation,
                                       call.method);
        }
    } catch (const ContentError& error) {
        return error.what();
    }
    return "";
}

#pragma once
// Functions that set one property of an element. Missing elements are skipped, and an equal value changes
// nothing, so screens can call these in every frame, also for fields that their scene leaves out.

#include "data/Localisation.h"
#include "platform/scene/Object.h"
#include "platform/text/RichText.h"
#include "platform/ui/Button.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Image.h"
#include "platform/ui/Label.h"
#include "platform/ui/Slider.h"
#include "platform/ui/Toggle.h"

namespace GameUtility {

template <class T> using Refs = std::vector<Ref<T>>;

// Calls `inWork` for each element that exists.
template <class T, class Work> void ForEach(const Ref<T>& inElement, Work inWork) {
    if (T* element = inElement.Find()) inWork(*element);
}
template <class T, class Work> void ForEach(const Refs<T>& inElements, Work inWork) {
    for (size_t i = 0; i < inElements.size(); i++)
        if (T* element = inElements[i].Find()) inWork(*element);
}

// Shown or hidden: objects, and components with the object they are on.
inline void SetActive(Object* inObject, bool inValue) {
    if (inObject) inObject->SetActive(inValue);
}
template <class T> Object* ObjectOf(T& inElement) {
    if constexpr (std::is_same_v<T, Object>)
        return &inElement;
    else
        return &inElement.GetObject();
}
template <class T> void SetActive(const Ref<T>& inElement, bool inValue) {
    ForEach(inElement, [&](T& element) { SetActive(ObjectOf(element), inValue); });
}
template <class T> void SetActive(const Refs<T>& inElements, bool inValue) {
    ForEach(inElements, [&](T& element) { SetActive(ObjectOf(element), inValue); });
}
// The one at the index gets the value, all others the opposite.
template <class Element>
void SetActive(const std::vector<Element>& inElements, bool inValue, int32_t inIndex) {
    for (size_t i = 0; i < inElements.size(); i++)
        SetActive(inElements[i], (static_cast<int32_t>(i) == inIndex) == inValue);
}
template <class T> void SetActiveParent(const Refs<T>& inElements, bool inValue) {
    ForEach(inElements, [&](T& element) { SetActive(ObjectOf(element)->Parent(), inValue); });
}

// Only the component, which may also be an animator
template <class Elements> void SetEnabled(const Elements& inElements, bool inValue) {
    ForEach(inElements, [&](Component& component) { component.SetEnabled(inValue); });
}

// Controls
template <class Elements> void SetInteractable(const Elements& inElements, bool inValue) {
    ForEach(inElements, [&](Control& control) { control.SetInteractable(inValue); });
}
template <class Elements>
void AddOnClickListener(const Elements& inButtons, const std::function<void()>& inAction) {
    if (inAction) ForEach(inButtons, [&](Button& button) { button.onClick.ListenAlways(inAction); });
}
template <class Elements> void RemoveAllOnClickListeners(const Elements& inButtons) {
    ForEach(inButtons, [](Button& button) { button.onClick.Clear(); });
}
template <class Elements>
void AddOnValueChangedListener(const Elements& inToggles, const std::function<void(bool)>& inAction) {
    if (inAction) ForEach(inToggles, [&](Toggle& toggle) { toggle.onChange.ListenAlways(inAction); });
}
template <class Elements> void RemoveAllOnValueChangedListeners(const Elements& inToggles) {
    ForEach(inToggles, [](Toggle& toggle) { toggle.onChange.Clear(); });
}
// Sets a toggle without calling one of its listeners. From then on that one is called after the others.
void SetValue(const Ref<Toggle>& inToggle, bool inValue, Subscription& ioIgnored,
              std::function<void(bool)> inIgnoredListener);
template <class Elements> void SetSliderOptional(const Elements& inSliders, float inValue) {
    ForEach(inSliders, [&](Slider& slider) { slider.SetValue(inValue); });
}
template <class Elements> void SetSliderShareOptional(const Elements& inSliders, float inShare) {
    ForEach(inSliders, [&](Slider& slider) { slider.SetShare(inShare); });
}

// Looks
template <class Elements> void SetCanvasGroupAlpha(const Elements& inGroups, float inAlpha) {
    ForEach(inGroups, [&](OpacityGroup& group) { group.SetOpacity(inAlpha); });
}
template <class Elements> void SetCanvasGroupBlocksRaycasts(const Elements& inGroups, bool inValue) {
    ForEach(inGroups, [&](OpacityGroup& group) { group.SetReceivesPointer(inValue); });
}
template <class Elements> void SetImageRaycastTarget(const Elements& inImages, bool inValue) {
    ForEach(inImages, [&](Image& image) { image.SetReceivesPointer(inValue); });
}
template <class Elements> void SetImageFillAmount(const Elements& inImages, float inAmount) {
    ForEach(inImages, [&](Image& image) { image.SetFill(inAmount); });
}
template <class Elements> void SetSpriteOptional(const Elements& inImages, const Sprite& inSprite) {
    ForEach(inImages, [&](Image& image) { image.SetPicture(inSprite); });
}
template <class Elements> void SetColor(const Elements& inGraphics, const Colour& inColour) {
    ForEach(inGraphics, [&](Graphic& graphic) { graphic.SetColour(inColour); });
}
template <class Elements> void SetGradient(const Elements& inEffects, const Gradient& inGradient) {
    ForEach(inEffects, [&](GradientEffect& effect) { effect.gradient = inGradient; });
}

// Texts: as they are, from a function that is called once for all, or the name of an enumeration's value.
template <class Elements> void SetTextOptional(const Elements& inLabels, std::string_view inText) {
    ForEach(inLabels, [&](Label& label) { label.SetText(inText); });
}
template <class Elements>
void SetTextOptional(const Elements& inLabels, const std::function<std::string()>& inTextFunction) {
    SetTextOptional(inLabels, std::string_view(inTextFunction()));
}
template <class Elements, NamedEnum Value> void SetTextOptional(const Elements& inLabels, Value inValue) {
    SetTextOptional(inLabels, std::string_view(Localisation::Localise(inValue)));
}

// For texts that users may have typed, such as the name of a club, manager or profile: tags in them have no
// effect.
template <class Elements> void SetName(const Elements& inLabels, std::string_view inName) {
    SetTextOptional(inLabels, std::string_view(RichText::Escape(inName)));
}

}

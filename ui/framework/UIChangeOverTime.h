#pragma once
// Shows a number that moves to each new value within a fixed time. Its owner calls OnUpdate in each frame.

#include "platform/scene/Component.h"
#include "platform/ui/Gradient.h"

#include <optional>
#include <string>

class Image;
class Label;
class Slider;

class UIChangeOverTime : public Component {
public:
    COMPONENT(UIChangeOverTime, Component, changeTime)
    float changeTime = 1; // seconds

    void SetValue(float inValue); // the first value is shown at once
    void SetValueInstant(float inValue);
    void OnUpdate();

protected:
    virtual void SetVisualValue(float inValue) = 0;

private:
    float mStartingValue = 0;
    std::optional<float> mCurrentValue;
    float mTargetValue = 0;
    float mCurrentTick = 0;
};

class UIChangeTextMeshOverTime : public UIChangeOverTime {
public:
    COMPONENT(UIChangeTextMeshOverTime, UIChangeOverTime, text)
    Required<Label> text;

    // The format is a pattern such as "0" or "#,##0.##".
    void SetTextPreferances(std::string inPrefix, std::string inFormat, std::string inSuffix);
    Colour GetColour() const;
    void SetColour(const Colour& inColour);

protected:
    void SetVisualValue(float inValue) override;

private:
    std::string mPrefix;
    std::string mFormat = "0";
    std::string mSuffix;
};

class UIChangeImageFillOverTime : public UIChangeOverTime {
public:
    COMPONENT(UIChangeImageFillOverTime, UIChangeOverTime, image)
    Required<Image> image;

    void SetGradient(const Gradient& inGradient) { mGradient = inGradient; } // colours it by the value

protected:
    void SetVisualValue(float inValue) override;

private:
    std::optional<Gradient> mGradient;
};

class UIChangeSliderOverTime : public UIChangeOverTime {
public:
    COMPONENT(UIChangeSliderOverTime, UIChangeOverTime, slider)
    Required<Slider> slider;

protected:
    void SetVisualValue(float inValue) override;
};

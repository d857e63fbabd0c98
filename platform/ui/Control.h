#pragma once
// Base of what the player operates. It shows its state on the Image that lies on the same object: pressed,
// switched on, or not to be used.

#include "platform/scene/Component.h"
#include "platform/ui/ContentUser.h"
#include "platform/ui/Theme.h"

class Image;
class Rectangle;

class Control : public Component, public ContentUser {
public:
    COMPONENT(Control, Component, mStyle, mIsInteractable)

    // Its own switch
    bool IsInteractable() const { return mIsInteractable; }
    void SetInteractable(bool inIsInteractable) { mIsInteractable = inIsInteractable; }
    // Whether it can be used now: also the groups above have a say. Asked whenever the look is worked out, so
    // that an override changes the look too.
    virtual bool CanBeUsed() const;

    void SetStyle(std::string inStyle) { mStyle = std::move(inStyle); }
    const ControlStyle& GetStyle() const;

    Rectangle& GetRectangle() const;
    std::string FindProblem() const override;

protected:
    // Who overrides one of these calls the base's too.
    void Enabled() override;
    void LateStep() override;

    virtual bool IsLit() const { return false; } // shows the style's surface for "on"
    Image* GetImage() const;

    std::string mStyle;
    bool mIsInteractable = true;

private:
    void UpdateLook();

    float mPressed = 0;
};

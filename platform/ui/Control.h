#pragma once
// Base of everything that the user operates. It shows its state on the Image of the same object: pressed,
// switched on or disabled.

#include "platform/scene/Component.h"
#include "platform/ui/ContentUser.h"
#include "platform/ui/Theme.h"

class Image;
class Rectangle;

class Control : public Component, public ContentUser {
public:
    COMPONENT(Control, Component, mStyle, mIsInteractable)

    // The control's own switch
    bool IsInteractable() const { return mIsInteractable; }
    void SetInteractable(bool inIsInteractable) { mIsInteractable = inIsInteractable; }
    // Whether it can be used now, which also depends on the OpacityGroups above. An override changes the
    // look, too.
    virtual bool CanBeUsed() const;

    void SetStyle(std::string inStyle) { mStyle = std::move(inStyle); }
    const ControlStyle& GetStyle() const;

    Rectangle& GetRectangle() const;
    std::string FindProblem() const override;

protected:
    // Overrides have to call the base's version, too.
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

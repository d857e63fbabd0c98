#pragma once
// An explanation beside a label: a button or a toggle opens it, the next tap anywhere closes it.

#include "ui/framework/UIBase.h"

class Button;
class Toggle;

// Fills in the explanation each time it opens.
class TextHelpInfoScript : public Component {
public:
    COMPONENT(TextHelpInfoScript, Component)
    virtual void Setup() {}
};

class TextHelpInfo : public HelpEntry {
public:
    COMPONENT(TextHelpInfo, HelpEntry, openButton, openToggle, openPanel, scriptsToTrigger, autoClose)

    Ref<Button> openButton;
    Ref<Toggle> openToggle;
    Required<Object> openPanel;
    std::vector<Ref<TextHelpInfoScript>> scriptsToTrigger;
    bool autoClose = true;

    void OnEnter() override; // may be called any number of times
    bool Close() override;
    void SetActive(bool inIsActive);

protected:
    void Created() override;
    void LateStep() override;
    void Destroyed() override;

private:
    bool mIsActive = false;
    bool mJustOpened = false; // by the current tap, which mustn't close it again
    bool mIsSetup = false;
};

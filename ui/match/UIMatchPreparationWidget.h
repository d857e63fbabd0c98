#pragma once

#include "platform/scene/Object.h"
#include "ui/framework/UIBase.h"

#include <vector>

class Button;
class Image;
class Label;
class Slider;

// How well the club is prepared for its next match, and the way to what would help most.
class UIMatchPreparationWidget : public UIBase {
public:
    COMPONENT(UIMatchPreparationWidget, UIBase, classificationLabel, slider, backing, issuesContainer,
              nextIssueLabel, nextIssueButton)
    Required<Label> classificationLabel;
    Required<Slider> slider;
    std::vector<Ref<Image>> backing; // from red to green
    Ref<Object> issuesContainer;
    Ref<Label> nextIssueLabel;
    Ref<Button> nextIssueButton;

    void OnStart() override;
    void OnEnter() override;
    static int32_t GetClassificationText(float inPreparation);
};

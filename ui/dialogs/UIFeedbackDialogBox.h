#pragma once

#include "analytics/AnalyticsManager.h"
#include "ui/framework/UIDialogBox.h"

class Label;
class TextInput;
class Toggle;

// Asks the user for feedback: first a category, then a text. It is passed on to a form on the web.
class UIFeedbackDialogBox : public UIDialogBox {
public:
    using Category = AnalyticsManager::Category;
    using Opinion = AnalyticsManager::Opinion;
    CLASS_ENUM(State, Option, Feedback, ThankYou)

    COMPONENT(UIFeedbackDialogBox, UIDialogBox, feedbackOptions, opinions, optionsButton, optionText,
              confirmButton, optionsPanel, feedbackPanel, thankYouPanel, textInput, charactersRemaining)
    std::vector<Ref<Button>> feedbackOptions; // by Category
    std::vector<Ref<Toggle>> opinions;        // by Opinion
    Required<Button> optionsButton;           // back to the categories
    Required<Label> optionText;
    Required<Button> confirmButton;
    Required<Object> optionsPanel, feedbackPanel, thankYouPanel;
    Required<TextInput> textInput; // keeps its text until it has been sent
    Required<Label> charactersRemaining;

    void OnStart() override;
    void Show() override;
    void SetState(State inState);
    void OnFeedbackOptionsClicked(Category inFeedback);
    void OnConfirmButton();

private:
    void ShowCharactersRemaining();

    Category mFeedback = Category::General;
    Opinion mOpinion = Opinion::Confused;
};

/*
 * Turns a tap on one of the buttons into an answer: the button's index is cast to a UserInput,
 * stored in the static MatchScreen::userInput, and the widget hides itself.
 */
#include "ui/match/UIMatchScreenPlayerChoiceWidget.h"

#include "platform/scene/Object.h"
#include "platform/ui/Button.h"
#include "ui/match/MatchScreen.h"

COMPONENT_TYPE(UIMatchScreenPlayerChoiceWidget)

void UIMatchScreenPlayerChoiceWidget::Created() {
    // The position in the list is the answer: buttons[0] gives Option1, buttons[2] gives Option3.
    for (size_t i = 0; i < buttons.size(); i++)
        buttons[i]->onClick.ListenAlways([this, i] { OnButton(static_cast<UserInput>(i)); });
}

void UIMatchScreenPlayerChoiceWidget::Show() { GetObject().SetActive(true); }
void UIMatchScreenPlayerChoiceWidget::Hide() { GetObject().SetActive(false); }

void UIMatchScreenPlayerChoiceWidget::OnButton(UserInput inInput) {
    MatchScreen::userInput = inInput;
    Hide();
}

#pragma once

#include "ui/framework/UIBase.h"

#include <vector>

class Button;
class GridList;
class Image;
class Label;
class UIChatMessageWidget;

// A message that can be sent.
class UIChatMessageOptionEntry : public Component {
public:
    COMPONENT(UIChatMessageOptionEntry, Component, button, iconImage, textLabel)
    Required<Button> button;
    Ref<Image> iconImage;
    Ref<Label> textLabel;

    void Setup(int32_t inEntryID, UIChatMessageWidget& inWidget);

protected:
    void Created() override;

private:
    void OnButtonClick();

    int32_t mEntryID = -1;
    Ref<UIChatMessageWidget> mWidget;
};

// What the user can say to the other manager during a match: ready-made messages, behind a button.
class UIChatMessageWidget : public UIBase {
public:
    CLASS_ENUM(Mode, Close, Open)

    COMPONENT(UIChatMessageWidget, UIBase, chatOptionsContainer, chatButton, chatCloseButtons, emojiGrid,
              textGrid)
    Required<Object> chatOptionsContainer;
    Required<Button> chatButton;
    std::vector<Ref<Button>> chatCloseButtons;
    Ref<GridList> emojiGrid; // of UIChatMessageOptionEntry, like the next
    Required<GridList> textGrid;

    void OnStart() override;
    void OnEnter() override;
    void SetMode(Mode inMode);
    bool IsOpen() const;
    void SetChatButtonActive(bool inValue);
};

#pragma once

#include "ui/framework/UIDialogBox.h"

class Button;
class GridList;
class Image;
class Label;
class OpacityGroup;
class UIChatMessagesSelectionWidget;

// A message of the user's set, with the button to swap it for another.
class UIChatMessageSelectedEntry : public Component {
public:
    COMPONENT(UIChatMessageSelectedEntry, Component, swapButton, cancelButton, chatMessageLabel,
              chatEmojiImage, swapContainer, cancelContainer, selectionContainer, chatPackCanvasGroup)
    Required<Button> swapButton, cancelButton;
    Required<Label> chatMessageLabel;
    Required<Image> chatEmojiImage;
    Required<Object> swapContainer, cancelContainer;
    Ref<Object> selectionContainer; // while the user looks for another one
    Required<OpacityGroup> chatPackCanvasGroup;

    void Setup(int32_t inChatMessageID, UIChatMessagesSelectionWidget& inOwnerWidget);
    void SetDimmed(bool inValue);
    int32_t GetItemID() const { return mChatMessageID; }

protected:
    void Created() override;

private:
    void OnSwapButton();
    void OnCancelButton();
    void UpdateContainerVisibility();

    int32_t mChatMessageID = -1;
    bool mIsSelected = false;
    Ref<UIChatMessagesSelectionWidget> mSelectionWidget;
};

// A message that could take its place.
class UIChatMessageSelectionEntry : public Component {
public:
    COMPONENT(UIChatMessageSelectionEntry, Component, selectionButton, chatMessageLabel, chatEmojiImage)
    Required<Button> selectionButton;
    Required<Label> chatMessageLabel;
    Required<Image> chatEmojiImage;

    void Setup(int32_t inChatMessageID, int32_t inSwapTargetID,
               UIChatMessagesSelectionWidget& inSelectionWidget);

protected:
    void Created() override;

private:
    int32_t mChatMessageID = -1, mSwapTargetID = -1;
    Ref<UIChatMessagesSelectionWidget> mSelectionWidget;
};

// Lets the user choose the chat messages that come first during a match, from all packs that they own.
class UIChatMessagesSelectionWidget : public UIDialogBox {
public:
    COMPONENT(UIChatMessagesSelectionWidget, UIDialogBox, activeChatsGrid, selectionChatsGrid,
              selectionContainer, onePackContainer)
    Required<GridList> activeChatsGrid, selectionChatsGrid;
    Required<Object> selectionContainer; // around the second list
    Ref<Object> onePackContainer;        // nothing to choose from yet

    static bool CanSwap(); // with more than one pack

    void Show() override;
    void ShowEntries();
    void SetupSelection(int32_t inSwapTargetID);
    void Swap(int32_t inTargetID, int32_t inChosenID);

private:
    void HideEntries(int32_t inTarget);
};

// Makes a button open that dialog.
class UIChatMessagesButton : public Component {
public:
    COMPONENT(UIChatMessagesButton, Component)

protected:
    void Created() override;
};

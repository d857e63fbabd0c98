#pragma once
// The tiles to choose a club's kit and emblem from. When one is selected, it shows its look on the widgets
// that it was given, and tells its screen.

#include "platform/scene/Object.h"

#include <functional>

class Label;
class Toggle;
class UIFinancesButton;
class UIKitMakerWidget;
class UITeamData;
class UITeamEmblemWidget;
struct TeamEmblemDatabaseEntry;
struct TeamKitDatabaseEntry;

// What both kinds have in common. It is on a toggle.
class UILookSelectionEntry : public Component {
public:
    COMPONENT(UILookSelectionEntry, Component, idLabel, lockedContainer, newContainer)

    Ref<Label> idLabel;
    Ref<Object> lockedContainer, newContainer;

    std::function<void(int32_t id)> onSelect;

    int32_t ID() const { return mID; }

protected:
    void Created() override;
    void Show(int32_t inID, bool inIsSelected, bool inIsLocked, bool inIsNew);
    virtual void Preview() = 0;

private:
    Toggle& GetToggle() const;

    int32_t mID = -1;
};

class UIKitSelectionEntry : public UILookSelectionEntry {
public:
    CLASS_ENUM(Tag, Home, Away, None)

    COMPONENT(UIKitSelectionEntry, UILookSelectionEntry, kitWidget, tagContainer, tagText, purchaseButton)

    Required<UIKitMakerWidget> kitWidget;
    Ref<Object> tagContainer;
    Ref<Label> tagText;
    Ref<UIFinancesButton> purchaseButton; // for one that the club doesn't own

    std::function<void(int32_t id)> onPurchase; // the user has agreed to the price

    // Colours everything around a kit that shares its colours, such as the room where it hangs.
    static void ShowColours(UITeamData& outView, int32_t inKitID);

    // The widgets may be null.
    void Setup(const TeamKitDatabaseEntry& inDataEntry, bool inIsSelected,
               UIKitMakerWidget* inKitWidgetToUpdate, UITeamEmblemWidget* inEmblemWidgetToUpdate, Tag inTag);

protected:
    void Preview() override;

private:
    void SetupPurchase(const TeamKitDatabaseEntry& inEntry);
    void OnPurchaseButton();

    Ref<UIKitMakerWidget> mKitWidgetToUpdate;
    Ref<UITeamEmblemWidget> mEmblemWidgetToUpdate;
};

class UIEmblemSelectionEntry : public UILookSelectionEntry {
public:
    COMPONENT(UIEmblemSelectionEntry, UILookSelectionEntry, emblemWidget)

    Required<UITeamEmblemWidget> emblemWidget;

    // Shows the emblem in the colours of the kit `inKitID`. The widgets may be null.
    void Setup(const TeamEmblemDatabaseEntry& inDataEntry, bool inIsSelected,
               UITeamEmblemWidget* inEmblemWidgetToUpdate, UITeamEmblemWidget* inKitEmblemWidgetToUpdate,
               int32_t inKitID);
    void UpdateColour(int32_t inKitStyleID);

protected:
    void Preview() override;

private:
    Ref<UITeamEmblemWidget> mEmblemWidgetToUpdate, mKitEmblemWidgetToUpdate;
};

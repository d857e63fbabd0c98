#pragma once

#include "platform/base/Colour.h"
#include "platform/ui/Pointer.h"
#include "ui/club/kitscene/KitProperties.h"

class KitScene;
class Team;
struct TeamEmblemDatabaseEntry;
struct TeamKitDatabaseEntry;

// The part of a screen that shows a kit of the user's club in 3D, with its sponsor and the captain's name.
// Drags turn it, pinches zoom. No flat element may lie behind it, and it needs an image that takes touches,
// which may be transparent.
class KitView : public Component, public DragHandler {
public:
    COMPONENT(KitView, Component)

    void Show(const TeamKitDatabaseEntry& inKit, const TeamEmblemDatabaseEntry& inEmblem);
    void ShowFront(); // where the emblem is
    // The colour of the outline around everything printed, which keeps it readable where the pattern has the
    // same colour. It is one of the kit's own, so that the outline vanishes where it isn't needed.
    static Colour GetPrintEdge(const TeamKitDatabaseEntry& inKit);

    void DragStarted(const PointerEvent& inEvent) override;
    void Dragged(const PointerEvent& inEvent) override;

protected:
    void LateStep() override;
    void Disabled() override { Hide(); }

private:
    void Hide();
    void Zoom(KitScene& outScene) const;
    Routine Print(Ref<KitScene> inScene);
    std::vector<KitTextProperty> GetTexts(const Team* inTeam) const; // the captain's number and name

    const TeamKitDatabaseEntry* mKit = nullptr;
    const TeamEmblemDatabaseEntry* mEmblem = nullptr;
    bool mIsShown = false; // with its room
    bool mHasChanged = false;
    RoutineHandle mPrinting;
};

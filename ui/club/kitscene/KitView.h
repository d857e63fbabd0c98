#pragma once

#include "platform/base/Colour.h"
#include "platform/ui/Pointer.h"
#include "ui/club/kitscene/KitProperties.h"

class KitScene;
class Team;
struct TeamEmblemDatabaseEntry;
struct TeamKitDatabaseEntry;

// The part of a screen in which a kit of the user's club stands, with sponsor and captain. Fingers turn it
// and bring it nearer. Nothing flat may lie behind it, and it needs a picture that takes touches, if only a
// clear one.
class KitView : public Component, public DragHandler {
public:
    COMPONENT(KitView, Component)

    void Show(const TeamKitDatabaseEntry& inKit, const TeamEmblemDatabaseEntry& inEmblem);
    void ShowFront(); // where the emblem is
    // Around what is printed, so that it is read wherever the pattern has its colour, too. One of the kit's
    // own: where the pattern has that, nobody sees an edge.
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

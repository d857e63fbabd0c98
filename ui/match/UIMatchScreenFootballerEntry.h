#pragma once

#include "platform/scene/Component.h"

#include <memory>
#include <span>

class Animator;
class Footballer;
class Label;
class Rectangle;
class Team;
class UIFootballersPitchPositionsWidget;
class UIPlayerData;
struct Formation;

// The card of somebody in an eleven that is only looked at, such as an opponent's.
class UIMatchScreenFootballerEntry : public Component {
public:
    COMPONENT(UIMatchScreenFootballerEntry, Component, playerData, container, emptyContainer,
              swappingContainer, slotPosition, slotPositionArray, animator)
    Ref<UIPlayerData> playerData;
    Ref<Object> container, emptyContainer; // with a footballer, and without
    Ref<Object> swappingContainer;         // somebody came on for him
    Ref<Label> slotPosition;               // what his place is called
    std::vector<Ref<Label>> slotPositionArray;
    Ref<Animator> animator; // somebody else comes to his place

    // Without a slot he is on the bench.
    void Setup(const std::shared_ptr<Footballer>& inFootballer, int32_t inFormationSlot,
               const Formation* inFormation);

    // Null for an empty place.
    const std::shared_ptr<Footballer>& GetFootballer() const { return mFootballer; }
    void SetSwapping(bool inIsSwapping);

    // The club's eleven as its formation stands: an entry and its place for each slot.
    static void ShowEleven(const Team& inTeam, const Ref<UIFootballersPitchPositionsWidget>& inPitch,
                           const std::vector<Ref<Rectangle>>& inPlaces,
                           const std::vector<Ref<UIMatchScreenFootballerEntry>>& inEntries);

private:
    std::shared_ptr<Footballer> mFootballer;
};

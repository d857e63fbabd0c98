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

// A footballer's card in an eleven that can only be looked at, such as an opponent's.
class UIMatchScreenFootballerEntry : public Component {
public:
    COMPONENT(UIMatchScreenFootballerEntry, Component, playerData, container, emptyContainer,
              swappingContainer, slotPosition, slotPositionArray, animator)
    Ref<UIPlayerData> playerData;
    Ref<Object> container, emptyContainer; // with a footballer, and without
    Ref<Object> swappingContainer;         // somebody came on for him
    Ref<Label> slotPosition;               // the name of his position
    std::vector<Ref<Label>> slotPositionArray;
    Ref<Animator> animator; // plays when another footballer takes the place

    // A slot below 0 stands for the bench.
    void Setup(const std::shared_ptr<Footballer>& inFootballer, int32_t inFormationSlot,
               const Formation* inFormation);

    // Null for an empty place.
    const std::shared_ptr<Footballer>& GetFootballer() const { return mFootballer; }
    void SetSwapping(bool inIsSwapping);

    // Shows the club's eleven in its formation, with an entry and its place for each slot.
    static void ShowEleven(const Team& inTeam, const Ref<UIFootballersPitchPositionsWidget>& inPitch,
                           const std::vector<Ref<Rectangle>>& inPlaces,
                           const std::vector<Ref<UIMatchScreenFootballerEntry>>& inEntries);

private:
    std::shared_ptr<Footballer> mFootballer;
};

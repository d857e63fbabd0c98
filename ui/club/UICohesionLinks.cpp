/*
 * Draws the lines between neighbouring cards of the eleven, and sends particles from new links to
 * the cohesion number. Show starts from hidden lines each time, so it can be called after any
 * change. FlyTo keeps nothing and works only on what it is given.
 */
#include "ui/club/UICohesionLinks.h"

#include "platform/ui/Line.h"
#include "ui/club/UISquadFootballerWidget.h"
#include "ui/framework/CountedNumber.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UINavigation.h"
#include "ui/framework/UIParticleWidget.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UICohesionLinks)

namespace {

constexpr float dotLength = 9;

}

void UICohesionLinks::Show(const std::vector<Ref<UISquadFootballerWidget>>& inWidgets,
                           const Formation& inFormation) {
    GameUtility::SetActive(lines, false);
    // The index is card, line and position in the formation at once, so `inWidgets` must be in the
    // order of the slots.
    for (size_t i = 0; i < std::min(lines.size(), inWidgets.size()); i++) {
        const auto* neighbour = GetRightPositionOfPositionId(inFormation, static_cast<int32_t>(i));
        const UISquadFootballerWidget& widget = *inWidgets[i];
        if (!neighbour || widget.IsEmptySlot()) continue;
        const auto& other = inWidgets.at(static_cast<size_t>(neighbour->formationPositionID));
        // The first test matters when there is no footballer to the right: two nulls would
        // otherwise count as a link.
        bool isLinked = widget.GetRightFootballer() && widget.GetRightFootballer() == other->GetFootballer();
        Line& line = *lines[i];
        line.GetObject().SetActive(true);
        line.SetEnds(&Rectangle::Of(widget.GetObject()), &Rectangle::Of(other->GetObject()));
        line.SetDash(isLinked ? 0 : dotLength);
        line.SetColour(isLinked ? linkedColour : openColour);
    }
}

void UICohesionLinks::FlyTo(const Ref<Rectangle>& inTarget, const NewLinks& inLinks,
                            TriggerInformation inLook, CountedNumber& ioNumber) {
    constexpr int32_t particlesPerLink = 2;
    auto& particles = UIManager::instance->navigation->particleWidget;
    int32_t sum = 0;
    // The number has to know the total before the first burst starts: links of 1 and 3 make 2 + 6
    // = 8 particles.
    for (const auto& [place, count] : inLinks)
        sum += particlesPerLink * count;
    if (!particles || sum == 0) return;
    inLook.targetTransform = inTarget;
    inLook.OnParticleDestroy = ioNumber.FollowParticles(sum);
    for (const auto& [place, count] : inLinks) {
        inLook.burstParticleCount = particlesPerLink * count;
        inLook.spawnTransform = place;
        particles->TriggerParticlesGained(inLook);
    }
}

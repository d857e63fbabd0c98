/*
 * Fills one team talk card from its database entry: name, icon, two duration bars and the markers
 * for the positions that it affects. Setup by ID looks the entry up and hands it to the other
 * Setup, which remembers the ID, so asking again for the talk already shown costs nothing.
 */
#include "ui/match/UIHalfTimeOptionEntry.h"

#include "data/Databases.h"
#include "match/session/TacticsDatabases.h"
#include "platform/ui/SpriteUtility.h"
#include "ui/framework/UIColors.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UIHalfTimeOptionEntry)

namespace {

void ShowDuration(const Ref<Label>& inLabel, const Ref<Image>& inBar, int32_t inMinutes) {
    constexpr int32_t half = 45, veryShort = 5, rather = 10;
    GameUtility::SetTextOptional(inLabel, std::to_string(inMinutes) + "'");
    // The cast keeps the division from being done in integers: 9 minutes fill 0.2 of the bar, not
    // 0. Colours change at 5 and 10, so 4 is red, 5 to 9 yellow and 10 green.
    GameUtility::SetImageFillAmount(inBar, static_cast<float>(inMinutes) / half);
    const UIColors& colours = UIColors::Instance();
    GameUtility::SetColor(inBar, inMinutes < veryShort ? colours.redColour
                                 : inMinutes < rather  ? colours.yellowColour
                                                       : colours.greenColour);
}

}

void UIHalfTimeOptionEntry::Setup(int32_t inID) {
    if (mID != inID) Setup(Databases::Get().halfTimeTacticsDatabase->GetData(inID));
}

void UIHalfTimeOptionEntry::Setup(const HalfTimeTacticEntry& inTalk) {
    mID = inTalk.id;
    GameUtility::SetTextOptional(nameLabel, Localisation::Localise(inTalk.nameID));
    const auto& icon = Databases::Get().halfTimeTacticsDatabase->GetCachedIcon(inTalk.icon);
    GameUtility::SetSpriteOptional(iconImage, SpriteUtility::FromFile(icon));
    ShowDuration(attackDurationLabel, attackDurationImage, inTalk.attackDuration);
    ShowDuration(defenceDurationLabel, defenceDurationImage, inTalk.defenceDuration);
    // The index in a list is the GeneralPosition itself, so the containers must stand in the order
    // of that enum.
    auto show = [&](const std::vector<Ref<Object>>& inContainers, bool inIsFor) {
        for (size_t i = 0; i < inContainers.size(); i++) {
            auto position = static_cast<GeneralPosition>(i);
            bool isFor = std::ranges::find(inTalk.positionEffects, position) != inTalk.positionEffects.end();
            GameUtility::SetActive(inContainers[i], isFor == inIsFor);
        }
    };
    show(positionONContainers, true);
    show(positionOFFContainers, false);
}

#include "ui/match/UIHalfTimeOptionEntry.h"

#include "app/SpriteUtility.h"
#include "app/UISetters.h"
#include "data/Databases.h"
#include "data/Localisation.h"
#include "match/session/TacticsDatabases.h"

COMPONENT_TYPE(UIHalfTimeOptionEntry)

void UIHalfTimeOptionEntry::Setup(int32_t inID) {
    if (std::exchange(mID, inID) == inID) return;
    const HalfTimeTacticsDatabase& talks = *Databases::Get().halfTimeTacticsDatabase;
    const HalfTimeTacticEntry& talk = talks.GetData(inID);
    GameUtility::SetTextOptional(nameLabel, Localisation::Localise(talk.nameID));
    GameUtility::SetSpriteOptional(iconImage, SpriteUtility::FromFile(talks.GetCachedIcon(talk.icon)));
}

// What texts and conditions ask of the career road and of the sponsor.

#include "Code/Criteria/CriteriaTable.h"
#include "backend/SaveData.h"
#include "career/Game.h"
#include "club/PlayerVAV.h"
#include "club/Team.h"
#include "economy/CareerXPUserData.h"
#include "economy/SponsorUserData.h"

namespace {

const SaveData& GetRecords() { return *Need(Need(Need(Game::instance).player).team).data; }

const auto criteria = CriteriaOf<CareerXPUserData>("CareerRoad")
                          .Add({
                              {Criteria::UserXP, &CareerXPUserData::totalXP},
                              {Criteria::Level, &CareerXPUserData::currentXPLevel},
                          });

const CriteriaRoots roots({
    {Criteria::CareerRoad, [] { return GetRecords().careerXPUserData; }},
    // It has no criteria, but can be the speaker of a text.
    {Criteria::Sponsor, [] { return Need(GetRecords().sponsorUserData).currentSponsor; }},
});

}

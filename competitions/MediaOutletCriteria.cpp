/*
 * Lets criteria read the name of a media outlet, with two roots that share one function; each call
 * of that function draws an outlet afresh, so two calls can give different names.
 */
#include "Code/Criteria/CriteriaManager.h"
#include "Code/Criteria/CriteriaTable.h"
#include "competitions/MediaDatabases.h"
#include "data/Databases.h"

namespace {

using MediaOutlet = MediaOutletDatabase::MediaOutlet;

const MediaOutlet* RandomOutlet() {
    return &CriteriaManager::GetDatabases().mediaOutletDatabase->GetRandomOutlet();
}

const auto criteria = CriteriaOf<MediaOutlet>("MediaOutlet")
                          .Add({
                              {Criteria::Name, &MediaOutlet::name},
                          });

const CriteriaRoots roots({
    {Criteria::MediaPerson, RandomOutlet},
    {Criteria::RandomMediaOutlet, RandomOutlet},
});

}

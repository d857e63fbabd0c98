#include "Code/Criteria/CriteriaManager.h"
#include "Code/Criteria/CriteriaTable.h"
#include "competitions/MediaDatabases.h"
#include "data/Databases.h"
#include "platform/base/ExtensionMethodsUtility.h"

namespace {

using MediaOutlet = MediaOutletDatabase::MediaOutlet;

const MediaOutlet* RandomOutlet() {
    return &ExtensionMethodsUtility::GetRandomElement(
        CriteriaManager::GetDatabases().mediaOutletDatabase->mediaOutlets);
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

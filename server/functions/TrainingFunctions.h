/*
 * Takes a footballer's training from its paid start, through rushes, to its completion. Each
 * request names the footballer, which is how his job is found.
 */
#pragma once

#include "backend/contract/FootballerFunctions.h"
#include "server/Career.h"

namespace CloudFunctions {

PlayFabInterfaces::TrainingResult
RequestStartTraining(Career& ioCareer, const PlayFabInterfaces::RequestStartTraining& inRequest);
PlayFabInterfaces::TrainingResult
RequestRushTraining(Career& ioCareer, const PlayFabInterfaces::RequestRushTraining& inRequest);
// Gives the footballer cards for his next upgrade.
PlayFabInterfaces::TrainingResult
RequestCompleteTraining(Career& ioCareer, const PlayFabInterfaces::RequestCompleteTraining& inRequest);

}

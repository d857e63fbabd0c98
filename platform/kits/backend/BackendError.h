#pragma once
// Why a request to the backend has failed.

#include "platform/base/Enum.h"

#include <map>
#include <string>
#include <vector>

// Only the codes that the game checks for; a server may send others.
ENUM(PlayFabErrorCode, Success, ConnectionError = 2, InvalidFacebookToken = 1013, PlayerNotInGame = 1033,
     NotAuthenticated = 1074, InvalidAccount = 1078, ServiceUnavailable = 1123,
     DownstreamServiceUnavailable = 1127, InvalidAPIEndpoint = 1131, ConcurrentEditError = 1133,
     FacebookAPIError = 1143, UsersAlreadyFriends = 1183, APIClientRequestRateLimitExceeded = 1199,
     CloudScriptExecutionTimeLimitExceeded = 1206, OverLimit = 1214, DataUpdateRateExceeded = 1287,
     ProfileDoesNotExist = 1298, AccountDeleted = 1322, APIConcurrentRequestLimitExceeded = 1342,
     EntityFileOperationPending = 1350, EntityProfileVersionMismatch = 1352,
     FacebookInstantGamesIdNotLinked = 1395, InvalidFacebookInstantGamesSignature = 1396,
     FacebookInstantGamesAuthNotConfiguredForTitle = 1397,
     CloudScriptAzureFunctionsExecutionTimeLimitExceeded = 1470,
     CloudScriptAzureFunctionsHTTPRequestError = 1473)

// Why the device itself couldn't store something. Once the user has solved that, the same call succeeds.
ENUM(StorageProblem, None, Full, Blocked, NewerVersion)

struct PlayFabError {
    PlayFabErrorCode code = PlayFabErrorCode::ServiceUnavailable;
    std::string message;
    std::map<std::string, std::vector<std::string>>
        details; // what is wrong with single fields of the request
    int32_t httpCode = 400;
    std::string httpStatus = "BadRequest";
    StorageProblem storage = StorageProblem::None;

    // The message and each detail, one a line.
    std::string Report() const;
};

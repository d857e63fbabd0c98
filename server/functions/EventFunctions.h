/*
 * Declares the requests about event runs, news and posts, each of which works on the career it is
 * given; those that answer read the records once their work is done.
 */
#pragma once
// Events, news and posts.

#include "backend/contract/EventFunctions.h"
#include "competitions/EventsUserData.h"
#include "server/Career.h"

namespace CloudFunctions {

std::shared_ptr<EventsUserData> GetEventsUserData(Career& ioCareer);
PlayFabInterfaces::EventInteractionResult
RequestJoinEvent(Career& ioCareer, const PlayFabInterfaces::RequestEventInteraction& inRequest);
PlayFabInterfaces::EventInteractionResult
RequestEventBuyback(Career& ioCareer, const PlayFabInterfaces::RequestEventInteraction& inRequest);
// Claims for the whole run, while the next function claims for a single match of it.
PlayFabInterfaces::EventMatchInteractionResult
RequestCollectUnclaimRewards(Career& ioCareer, const PlayFabInterfaces::RequestEventInteraction& inRequest);
PlayFabInterfaces::EventMatchInteractionResult
RequestClaimEventMatchReward(Career& ioCareer,
                             const PlayFabInterfaces::RequestEventMatchInteraction& inRequest);
PlayFabInterfaces::EventMatchInteractionResult
RequestUnlockEventPremium(Career& ioCareer, const PlayFabInterfaces::RequestEventMatchInteraction& inRequest);
// Fails, and counts the match nowhere, if the user played on neither side.
PlayFabInterfaces::EventMatchInteractionResult
RequestEventOnMatchEnd(Career& ioCareer, const PlayFabInterfaces::RequestEventOnMatchEnd& inRequest);

std::shared_ptr<NewsUserData> GetNewsData(Career& ioCareer);
void RequestReadNews(Career& ioCareer, const PlayFabInterfaces::RequestNewsFunction& inRequest);
// If the id is unknown, the answer has no article but still has the balances.
PlayFabInterfaces::NewsFunctionResult
RequestClaimNewsCompensation(Career& ioCareer, const PlayFabInterfaces::RequestNewsFunction& inRequest);

// Adds a post only if none with its source is stored.
void RecordTweetSeen(Career& ioCareer, const PlayFabInterfaces::RequestRecordTweetSeen& inRequest);

}

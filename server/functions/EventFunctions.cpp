/*
 * Answers requests about event runs, news and posts by working on the user's career and, where an
 * answer is due, sending back its records. A request about a run goes through ChangeRun, which
 * finds the run by its id and hands it to a function of Events. The bool that comes back goes into
 * the wallet's result in MakeAnswer or MakeMatchAnswer, so a refused request still gets a full
 * answer, marked as failed. The end of a match does more: it checks who played, and counts the
 * match elsewhere once the run has taken it.
 */
#include "server/functions/EventFunctions.h"

#include "club/FootballerPackUserData.h"
#include "club/PlayerUserData.h"
#include "club/SquadUserData.h"
#include "club/TeamCustomisationUserData.h"
#include "competitions/NewsUserData.h"
#include "competitions/TweetsUserData.h"
#include "economy/FreeRewardUserData.h"
#include "server/Events.h"
#include "server/MatchPace.h"
#include "server/News.h"
#include "server/Results.h"
#include "server/functions/MatchFunctions.h"

using namespace PlayFabInterfaces;

namespace {

// Does the work on the run with this id. False if there is none.
template <class Work> bool ChangeRun(Career& ioCareer, const std::string& inUniqueID, Work inWork) {
    // Looks for the run through Get first, so that an unknown id ends here and Change is asked for
    // only when there is something to work on.
    if (!ioCareer.Get<EventsUserData>()->GetEvent(inUniqueID)) return false;
    return inWork(*ioCareer.Change<EventsUserData>()->GetEvent(inUniqueID));
}

EventInteractionResult MakeAnswer(Career& ioCareer, bool inSuccess) {
    return {ioCareer.Get<EventsUserData>(), ioCareer.wallet.GetResult(inSuccess)};
}

// To be called after the work: the records and balances are read here, and the answer should show
// them as the work left them.
EventMatchInteractionResult MakeMatchAnswer(Career& ioCareer, bool inSuccess) {
    EventMatchInteractionResult answer;
    answer.eventsUserData = ioCareer.Get<EventsUserData>();
    answer.financesResult = ioCareer.wallet.GetResult(inSuccess);
    answer.teamCustomisationUserData = ioCareer.Get<TeamCustomisationUserData>();
    answer.footballerPackUserData = ioCareer.Get<FootballerPackUserData>();
    answer.squadUserData = ioCareer.Get<SquadUserData>();
    answer.playerUserData = ioCareer.Get<PlayerUserData>();
    answer.freeRewardUserData = ioCareer.Get<FreeRewardUserData>();
    return answer;
}

}

std::shared_ptr<EventsUserData> CloudFunctions::GetEventsUserData(Career& ioCareer) {
    // Refreshes before reading, so that the answer holds the runs as they are afterwards.
    Events::Refresh(ioCareer);
    return ioCareer.Get<EventsUserData>();
}

EventInteractionResult CloudFunctions::RequestJoinEvent(Career& ioCareer,
                                                        const RequestEventInteraction& inRequest) {
    bool success = ChangeRun(ioCareer, inRequest.uniqueID,
                             [&](EventUserData& run) { return Events::Join(run, ioCareer); });
    return MakeAnswer(ioCareer, success);
}

EventInteractionResult CloudFunctions::RequestEventBuyback(Career& ioCareer,
                                                           const RequestEventInteraction& inRequest) {
    bool success = ChangeRun(ioCareer, inRequest.uniqueID,
                             [&](EventUserData& run) { return Events::BuyBack(run, ioCareer); });
    return MakeAnswer(ioCareer, success);
}

EventMatchInteractionResult
CloudFunctions::RequestCollectUnclaimRewards(Career& ioCareer, const RequestEventInteraction& inRequest) {
    bool success = ChangeRun(ioCareer, inRequest.uniqueID,
                             [&](EventUserData& run) { return Events::ClaimAll(run, ioCareer); });
    return MakeMatchAnswer(ioCareer, success);
}

EventMatchInteractionResult
CloudFunctions::RequestClaimEventMatchReward(Career& ioCareer,
                                             const RequestEventMatchInteraction& inRequest) {
    bool success = ChangeRun(ioCareer, inRequest.uniqueID, [&](EventUserData& run) {
        return Events::Claim(run, inRequest.match, ioCareer);
    });
    return MakeMatchAnswer(ioCareer, success);
}

EventMatchInteractionResult
CloudFunctions::RequestUnlockEventPremium(Career& ioCareer, const RequestEventMatchInteraction& inRequest) {
    bool success = ChangeRun(ioCareer, inRequest.uniqueID, [&](EventUserData& run) {
        return Events::UnlockPremium(run, inRequest.match, ioCareer);
    });
    return MakeMatchAnswer(ioCareer, success);
}

EventMatchInteractionResult
CloudFunctions::RequestEventOnMatchEnd(Career& ioCareer,
                                       const PlayFabInterfaces::RequestEventOnMatchEnd& inRequest) {
    const MatchHistoryEntry* entry = inRequest.history.get();
    const std::string& user = ioCareer.account.id;
    // The null checks come first, as the rest reads both teams. A match in which the user is on
    // neither side is refused before the run is looked up.
    if (!entry || !entry->homeTeam || !entry->awayTeam ||
        (entry->homeTeam->playfabID != user && entry->awayTeam->playfabID != user))
        return MakeMatchAnswer(ioCareer, false);
    bool isHome = entry->homeTeam->playfabID == user;
    const std::string& opponent = (isHome ? entry->awayTeam : entry->homeTeam)->playfabID;
    // FinishMatch and CountOtherMatch get this result rather than the entry as it was sent.
    MatchHistory result = Results::GetPlayed(*entry, true);
    bool success = ChangeRun(ioCareer, inRequest.uniqueID, [&](EventUserData& run) {
        return Events::FinishMatch(run, inRequest.match, result, isHome, opponent, ioCareer);
    });
    // A match that the run refuses, or whose run isn't found, must not count anywhere else either.
    if (success) {
        MatchPace::Note(ioCareer);
        CountOtherMatch(ioCareer, MatchType::TournamentEventMatch, result, isHome);
        // A match that the user gave up doesn't count for the prize pack, as in the league.
        bool isGivenUp = entry->isForfeit && result.GetResult(isHome) == MatchHistory::Result::Lose;
        // In a forfeited match with the user at home, a home result of Lose adds nothing, while
        // another result, as when the opponent gave up, adds one.
        if (!isGivenUp) ioCareer.Change<FreeRewardUserData>()->matchPrizeCount++;
    }
    return MakeMatchAnswer(ioCareer, success);
}

std::shared_ptr<NewsUserData> CloudFunctions::GetNewsData(Career& ioCareer) {
    News::Refresh(ioCareer);
    return ioCareer.Get<NewsUserData>();
}

void CloudFunctions::RequestReadNews(Career& ioCareer, const RequestNewsFunction& inRequest) {
    // An unknown id changes nothing.
    if (NewsDataEntry* article = News::Find(inRequest.newsID, ioCareer)) article->isNew = false;
}

NewsFunctionResult CloudFunctions::RequestClaimNewsCompensation(Career& ioCareer,
                                                                const RequestNewsFunction& inRequest) {
    bool success = News::Claim(inRequest.newsID, ioCareer);
    NewsFunctionResult answer{.financesResult = ioCareer.wallet.GetResult(success),
                              .squadUserData = ioCareer.Get<SquadUserData>(),
                              .footballerPackUserData = ioCareer.Get<FootballerPackUserData>()};
    // Looks the article up after the claim, so that hasClaimed and isNew are as the claim left
    // them. If there is no such article, newsDataEntry stays empty.
    if (const NewsDataEntry* article = News::Find(inRequest.newsID, ioCareer)) {
        answer.newsDataEntry = std::make_shared<ReducedNewsDataEntry>();
        answer.newsDataEntry->newsID = article->newsID;
        answer.newsDataEntry->hasClaimed = article->hasClaimed;
        answer.newsDataEntry->isNew = article->isNew;
    }
    return answer;
}

void CloudFunctions::RecordTweetSeen(Career& ioCareer, const RequestRecordTweetSeen& inRequest) {
    // Ignores a request without a post, and a post that is already stored.
    if (!inRequest.tweet) return;
    // The source alone decides: a post with the same source but other content doesn't replace the
    // stored one.
    auto isSame = [&](const ParsedTweetData& tweet) { return tweet.source == inRequest.tweet->source; };
    if (std::ranges::any_of(ioCareer.Get<TweetsUserData>()->tweets, isSame)) return;
    ioCareer.Change<TweetsUserData>()->tweets.push_back(*inRequest.tweet);
}

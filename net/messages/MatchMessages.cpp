/*
 * Registers the records of the match messages and holds the few functions that interpret them:
 * which rules a game knows, whether two results agree, and who has won.
 */
#include "net/messages/MatchMessages.h"

#include "match/base/MatchClub.h"

#include <charconv>

RECORD_TYPE(LobbyMessage)
RECORD_TYPE(LobbyReadyCheckMessage_Client)
RECORD_TYPE(LobbyReadyCheckMessage_Server)
RECORD_TYPE(SaveDataSetup_Client)
RECORD_TYPE(SaveDataSetup_Ack_Server)
RECORD_TYPE(OpponentSaveDataSetup_Server)
RECORD_TYPE(MatchRegularUpdateMessage_Client)
RECORD_TYPE(MatchRegularUpdateMessage_Server)
RECORD_TYPE(OrderPayload)
RECORD_TYPE(NewPlayerInputMessage_Client)
RECORD_TYPE(NewPlayerInputMessage_Server)
RECORD_TYPE(InputUpdateMessage_Client)
RECORD_TYPE(InputUpdateMessage_Server)
RECORD_TYPE(TrimmedMatchHistory)
RECORD_TYPE(MultiplayerMatchEnd)
RECORD_TYPE(MatchCompleteResultMessage_Client)
RECORD_TYPE(MatchCompleteResultMessage_Server)
RECORD_TYPE(MatchResultValidationCheck_Client)
RECORD_TYPE(MatchResultValidationCheck_Server)
RECORD_TYPE(ForfeitMatch_Client)
RECORD_TYPE(ForfeitMatch_Server)

int32_t ReadRules(const LobbyMessage& inMessage) {
    const std::string& text = inMessage.message;
    int32_t rules = 0;
    // Leaves the 0 in place if the text doesn't start with a number or the number is too large for
    // int32_t. Anything after the digits is ignored: "2x" reads as 2.
    std::from_chars(text.data(), text.data() + text.size(), rules);
    // Negative numbers become 0, and numbers from newer games are lowered to the newest rules
    // known here.
    return std::clamp(rules, 0, MatchInputs::newestRules);
}

bool TrimmedMatchHistory::Compare(const TrimmedMatchHistory& inOther) const {
    // The last condition compares only whether there was a shoot-out; the shots follow below.
    // Footballers, injuries and half-time picks aren't compared.
    if (homePlayfabID != inOther.homePlayfabID || awayPlayfabID != inOther.awayPlayfabID ||
        homeScore != inOther.homeScore || awayScore != inOther.awayScore ||
        !penaltiesResult != !inOther.penaltiesResult)
        return false;
    return !penaltiesResult || (penaltiesResult->homeShotScored == inOther.penaltiesResult->homeShotScored &&
                                penaltiesResult->awayShotScored == inOther.penaltiesResult->awayShotScored);
}

const std::string& TrimmedMatchHistory::GetWinner() const {
    int lead = homeScore - awayScore;
    // Penalties count only after a draw: 1:1 with 4:3 on penalties gives a lead of 1, so the home
    // club wins.
    if (!lead && penaltiesResult) lead = penaltiesResult->GetGoals(true) - penaltiesResult->GetGoals(false);
    // Refers to a member, so the result is valid only as long as this history.
    return lead > 0 ? homePlayfabID : awayPlayfabID;
}

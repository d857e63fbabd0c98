#pragma once

#include "match/session/MatchData.h"
#include "platform/base/Ref.h"

class Label;

// "Rovers win 4–3 on penalties", for a match that ended so; for any other the label is hidden. The clubs'
// names may have to be fetched first: that goes on for as long as the answer is kept.
[[nodiscard]] std::shared_ptr<void> ShowPenalties(const MatchData& inMatch, const Ref<Label>& outLabel);

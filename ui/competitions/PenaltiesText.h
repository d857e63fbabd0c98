#pragma once

#include "match/session/MatchData.h"
#include "platform/base/Ref.h"

class Label;

// Shows "Rovers win 4–3 on penalties", or hides the label if the match had no shoot-out. The clubs' names may
// have to be fetched first: keep the returned pointer until then, as releasing it cancels that.
[[nodiscard]] std::shared_ptr<void> ShowPenalties(const MatchData& inMatch, const Ref<Label>& outLabel);

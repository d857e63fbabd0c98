/*
 * Draws the two kinds of item that make up an event's match list: a small mark in the row of wins,
 * and a full entry with status, score, standard and VIP rewards, and a premium item to buy. Both
 * work out their state by comparing the match number with the wins so far. A grid reuses them, so
 * Setup may be called again for a different match and has to set everything anew. Claiming and
 * unlocking are passed back to the owner through callbacks that carry the match number.
 */
#include "ui/competitions/events/UIEventsScreenMatchEntry.h"

#include "club/Team.h"
#include "competitions/EventsManager.h"
#include "ui/economy/UIFinancesButton.h"
#include "ui/economy/UIRewardItem.h"
#include "ui/framework/GridList.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UIEventsScreenWinState)
COMPONENT_TYPE(UIEventsScreenMatchEntry)

namespace {

constexpr int32_t matchText = 10012005, finalMatchText = 10012006, wonText = 10012007,
                  notPlayedText = 10012008, nextMatchText = 10004420, unlockText = 10012011,
                  discountText = 10001991;

bool Contains(const std::vector<int32_t>& inMatches, int32_t inMatch) {
    return std::ranges::find(inMatches, inMatch) != inMatches.end();
}

// The order of the tests matters. With 3 wins, match 4 is next if the user has joined and a future
// one if not, match 5 is a future one, and matches 1 to 3 get past both tests and depend on their
// claims.
UIEventsScreenMatchEntry::State GetState(int32_t inMatch, const EventUserData& inRun) {
    using enum UIEventsScreenMatchEntry::State;
    if (inRun.HasJoined() && inMatch == inRun.currentWins + 1) return NextMatch;
    if (inMatch > inRun.currentWins) return FutureMatch;
    // With the pass, both prizes must have been claimed. Buying it later therefore turns a
    // collected match back into one to collect.
    bool isCollected = Contains(inRun.claimedRewards, inMatch) &&
                       (!EventsManager::HasVIPPass() || Contains(inRun.claimedVips, inMatch));
    return isCollected ? Played_Collected : Played_Collect;
}

// The user's goals come first, also in the score of a shoot-out.
std::string GetScore(const MatchData& inMatch) {
    bool isHome = inMatch.x == BaseGameManager::GetTeam().GetPlayfabID();
    // Generic, as it writes both the match result and the shoot-out. A user who won 2–1 away sees
    // 2–1 and not 1–2, and one who won on penalties sees, for example, 1–1 (4–3).
    auto write = [&](const auto& result) {
        return fmt::format("{}–{}", result.GetGoals(isHome), result.GetGoals(!isHome));
    };
    std::string score = write(*inMatch.h);
    return inMatch.h->d ? score + " (" + write(*inMatch.h->d) + ")" : score;
}

// The text beside a reward's picture
std::string GetName(const RewardItemData& inReward) {
    if (inReward.itemType != RewardItemType::Pack) return GameUtility::GetRewardText(inReward);
    std::string name = GameUtility::GetFootballerPackName(inReward.itemID);
    // The amount is added only above 1: three packs read as the name followed by ×3, one pack as
    // the name alone.
    return inReward.amount > 1 ? fmt::format("{} ×{}", name, inReward.amount) : name;
}

}

void UIEventsScreenWinState::Setup(int32_t inMatch, int32_t inWins, bool inIsFinal) {
    // With 3 wins, marks 1 to 3 are active, 4 is next and the rest are locked. Unlike GetState,
    // this does not ask whether the user has joined.
    State state = inWins >= inMatch ? State::Active : inWins + 1 == inMatch ? State::Next : State::Locked;
    GameUtility::SetActive(stateContainers, true, Number(state));
    GameUtility::SetTextOptional(numberLabels, std::to_string(inMatch));
    // The last match shows its own container in place of a number.
    GameUtility::SetActive(numberLabels, !inIsFinal);
    GameUtility::SetActive(finalContainer, inIsFinal);
}

void UIEventsScreenMatchEntry::Created() {
    // Added once, while the entry may stand for several matches in its life. So mMatch and
    // mOnClaim are read at the click and not captured here.
    GameUtility::AddOnClickListener(claimRewardButton, [this] {
        if (mOnClaim) mOnClaim(mMatch);
    });
}

void UIEventsScreenMatchEntry::Setup(int32_t inMatch, const EventUserData& inRun,
                                     const EventsDatabaseEntry& inEvent, OnMatch inOnClaim,
                                     OnMatch inOnUnlock) {
    // The match number and the state go first, because the Show methods below read them from the
    // members.
    mMatch = inMatch;
    mOnClaim = std::move(inOnClaim);
    mOnUnlock = std::move(inOnUnlock);
    mState = GetState(inMatch, inRun);
    bool isFinal = inMatch == inEvent.GetMatchCount();
    GameUtility::SetActive(stateContainers, true, Number(mState));
    GameUtility::SetActive(claimRewardButton, mState == State::Played_Collect);
    match->SetText(Localisation::Localise(isFinal ? finalMatchText : matchText, {.intValue1 = inMatch}));
    ShowStatus(inRun);

    auto rewards = EventsDatabaseEntry::GetRewards(inEvent.rewards, inMatch);
    // The list is a copy, so adding the final prize at its front does not change the event's own
    // table.
    if (isFinal && inRun.finalReward) rewards.insert(rewards.begin(), *inRun.finalReward);
    bool hasPass = EventsManager::HasVIPPass();
    // Dimmed once collected. The VIP list below is also dimmed without the pass, so the user still
    // sees what it would bring.
    ShowRewards(*standardReward, inRun, rewards, Contains(inRun.claimedRewards, inMatch));
    ShowRewards(*vipReward, inRun, EventsDatabaseEntry::GetRewards(inEvent.vipRewards, inMatch),
                !hasPass || Contains(inRun.claimedVips, inMatch));
    GameUtility::SetActive(vipLockedContainer, !hasPass);
    ShowPremium(inRun, inEvent.GetPremiumUnlock(inMatch));
}

void UIEventsScreenMatchEntry::ShowStatus(const EventUserData& inRun) {
    const MatchData* won = nullptr; // the last one: others were lost
    // A match is shown as won only if the wins have reached it, so a lost attempt at the next
    // match does not put a score here.
    for (const MatchData& played : inRun.matchData)
        if (played.r == mMatch && mMatch <= inRun.currentWins) won = &played;
    if (won) return status->SetText(Localisation::Localise(wonText, {.stringValue1 = GetScore(*won)}));
    status->SetText(Localisation::Localise(mState == State::NextMatch ? nextMatchText : notPlayedText));
}

void UIEventsScreenMatchEntry::ShowRewards(GridList& outList, const EventUserData& inRun,
                                           const std::vector<RewardItemData>& inRewards, bool inIsDimmed) {
    outList.GetObject().Get<OpacityGroup>().SetOpacity(inIsDimmed ? 0.45f : 1);
    outList.HideAllEntries(); // an earlier match may have had more
    for (const RewardItemData& reward : inRewards) {
        auto* item = outList.GetOrCreateNextItem<UIRewardItem>();
        auto drawn = inRun.GetDrawnReward(reward, mMatch);
        // A prize not drawn yet is shown in its general form, whereas the preview before the event
        // leaves it out.
        item->Setup(drawn ? *drawn : reward);
        item->GetObject().SetActive(true);
    }
}

void UIEventsScreenMatchEntry::ShowPremium(const EventUserData& inRun, const EventsPremiumUnlock* inUnlock) {
    GameUtility::SetActive(premiumContainer, inUnlock != nullptr);
    if (!inUnlock) return;
    // Only the first item is shown, the same one that EventsScreen describes before the purchase.
    // An empty list would make at() throw.
    const RewardItemData& item = inUnlock->unlocks.at(0);
    bool isWon = mMatch <= inRun.currentWins, isBought = Contains(inRun.unlockedPremiums, mMatch);
    GameUtility::SetTextOptional(premiumReward, GetName(item));
    GameUtility::SetSpriteOptional(premiumRewardIcon, GameUtility::GetRewardSprite(item));
    // The discount is shown only for a pack with a value above 0 that is still to be bought. The
    // text below is set in any case but stays hidden otherwise.
    bool isCheaper = item.itemType == RewardItemType::Pack && inUnlock->localisationValue > 0 && !isBought;
    GameUtility::SetActive(premiumRewardStoreText, isCheaper);
    GameUtility::SetTextOptional(
        premiumRewardStoreText,
        Localisation::Localise(discountText, {.intValue1 = inUnlock->localisationValue}));
    // With 3 wins, the premium of match 4 is locked, while that of match 3 has the button until it
    // is bought and the claimed mark after that.
    GameUtility::SetActive(premiumLockedContainer, !isWon);
    GameUtility::SetActive(premiumClaimededContainer, isBought);
    GameUtility::SetActive(unlockPremiumButton, isWon && !isBought);
    // An HC cost goes into influence and a cost of any other type into money. The other field
    // keeps its default.
    UIFinancesButton::Price price;
    (inUnlock->cost.itemType == RewardItemType::HC ? price.influence : price.money) = inUnlock->cost.amount;
    if (unlockPremiumButton)
        unlockPremiumButton->Setup(Localisation::Localise(unlockText), price, [this] { mOnUnlock(mMatch); });
}

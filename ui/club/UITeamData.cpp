/*
 * Fills the labels, pictures and containers of a club view from a loaded Team, an account ID or a
 * match record. An ID goes through the team cache and a team that isn't ready through a coroutine,
 * and both lead to the Setup that takes a Team and a kit side. That one first stores whose club it
 * is, whether it is a bot and which kit it wears, because the part set-ups after it read these
 * members. Leaderboard places, profiles and pictures can arrive later, so their callbacks compare
 * the ID they were asked for with mPlayfabID before they touch the view.
 */
#include "ui/club/UITeamData.h"

#include "backend/FriendsManager.h"
#include "backend/LastLogin.h"
#include "backend/PlayfabAccountManager.h"
#include "backend/SaveData.h"
#include "backend/TeamCacheManager.h"
#include "backend/TimeManager.h"
#include "career/App.h"
#include "career/Game.h"
#include "career/TutorialManager.h"
#include "club/Achievements.h"
#include "club/PlayerUserData.h"
#include "club/PlayerVAV.h"
#include "club/Team.h"
#include "club/TeamLooksDatabases.h"
#include "club/TeamStatisticsHelper.h"
#include "club/TeamUserData.h"
#include "competitions/LeagueManager.h"
#include "competitions/LeagueUserData.h"
#include "data/BotDesignData.h"
#include "data/Databases.h"
#include "data/FeatureToggleDesignData.h"
#include "data/NumberFormat.h"
#include "data/TimeFormat.h"
#include "economy/CareerXPUserData.h"
#include "match/session/TacticsDatabases.h"
#include "net/online/NetworkManager.h"
#include "platform/base/ExtensionMethodsUtility.h"
#include "platform/base/GameMaths.h"
#include "platform/kits/backend/BackendKit.h"
#include "platform/ui/SpriteUtility.h"
#include "stadium/management/StadiumDatabase.h"
#include "stadium/management/StadiumUserData.h"
#include "ui/club/PlayerFlag.h"
#include "ui/club/UIFlags.h"
#include "ui/club/UIKitMakerWidget.h"
#include "ui/club/UIPlayerData.h"
#include "ui/club/UIPlayerProfileDialogBox.h"
#include "ui/club/UITeamEmblemWidget.h"
#include "ui/competitions/UICareerLeagueWidget.h"
#include "ui/competitions/UITrophyEntry.h"
#include "ui/framework/UIColors.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UITeamData)

using GameUtility::ForEach;
using GameUtility::SetActive;
using GameUtility::SetColor;
using GameUtility::SetTextOptional;
using PlayFabInterfaces::BotDesignData;

namespace {

constexpr int32_t loadingText = 10001197;
constexpr int32_t xpText = 10001444; // begins with a space, to follow the number

bool IsUser(std::string_view inPlayfabID) {
    return inPlayfabID == App::instance->playfabAccountManager->clientPlayfabID;
}

// A save without a season, or a season without career data, counts as league 0.
const LeaguesDatabase::LeagueDatabaseEntry* FindLeague(const SaveData& inData) {
    const auto& season = inData.leagueUserData;
    return Databases::Get().leaguesDatabase->GetLeague(
        season && season->careerLeagueData ? season->careerLeagueData->leagueID : 0);
}

// What is made up for a bot is the same on every device.
SeededRandom GeneratorFor(const std::string& inPlayfabID) {
    // Each call starts a new generator from the ID, so a result doesn't depend on what was drawn
    // before.
    return SeededRandom(ExtensionMethodsUtility::GetUniqueIntFromString(inPlayfabID));
}

}

// Set-up

void UITeamData::Setup(Team& inTeam) { Setup(inTeam, inTeam.WearsHomeKit()); }

void UITeamData::Setup(Team& inTeam, bool inIsHomeTeam) {
    if (!inTeam.IsReady()) {
        // The coroutine for this team is already running, and a repeated call must not start a
        // second one.
        if (mAwaited == &inTeam) return;
        ShowLoading();
        // Set after ShowLoading, which clears mAwaited by way of SetupEmpty and Forget. The
        // coroutine does nothing once this no longer names its team.
        mAwaited = inTeam;
        App::instance->StartRoutine(SetupWhenReady(*this, inTeam));
        return;
    }
    // With both marks cleared, a coroutine or cache request still under way finds no match and
    // leaves the view alone.
    Forget();
    mPlayfabID = inTeam.GetPlayfabID();
    mTeamName = inTeam.GetName();
    mIsHome = inIsHomeTeam;
    // The user's own ID is ruled out first, whatever IsBotPlayfabID says about it. This must be
    // set before the parts below: it chooses the made-up fans and level, and CanClickProfile reads
    // it.
    mIsBot = !IsUser(mPlayfabID) && inTeam.IsBotPlayfabID();

    SetActive(containersForPlayerTeam, inTeam.isPlayerTeam || IsUser(mPlayfabID));
    SetName(mTeamName);
    const SaveData& data = *inTeam.data;
    SetupLooks(data.teamCustomisationUserData.get(), TeamStatisticsHelper::HasVIPPass(&inTeam),
               TeamStatisticsHelper::GetCompetitionsWon(&inTeam));
    SetColor(teamColor, inTeam.GetTeamColor(false));
    SetupNameColours(inTeam);
    SetupTactics(inTeam);
    SetupStadium(inTeam);
    SetupLeague(inTeam);
    SetupTrophies(inTeam);
    SetupCareerXPUI(inTeam);
    SetupStrength(inTeam);
    SetupWorldRank();
    SetupManager(inTeam);
}

// Looks again once a frame until the team is ready. It is static and holds Refs, because the view
// or the team may go while it waits; either loss ends the loop and fails the test after it.
// mAwaited is compared too, as another Setup may have taken over the view in the meantime.
Routine UITeamData::SetupWhenReady(Ref<UITeamData> inView, Ref<Team> inTeam) {
    while (inView && inTeam && !inTeam->IsReady())
        co_await NextFrame();
    if (inView && inTeam && inView->mAwaited == inTeam) inView->Setup(*inTeam);
}

// The cache may answer inside RequestTeam or later. An answer within the call ends in Setup or
// SetupEmpty, whose Forget clears mRequestedID, and so the loading text at the end is skipped.
void UITeamData::Setup(const std::string& inPlayfabID, bool inIsHome, bool inOverrideLeagueTeamData) {
    if (inPlayfabID.empty()) return SetupEmpty();
    Forget();
    mRequestedID = inPlayfabID;
    // The callbacks capture a bare this, so they have to ask isAwaited first: it tests the Ref
    // before it reads mRequestedID. The ID is copied, since the caller's string may be gone when
    // the answer comes. If A is requested and then B, mRequestedID is B and the answer for A is
    // dropped.
    auto isAwaited = [=, self = Ref(*this)] { return self && self->mRequestedID == inPlayfabID; };
    App::instance->teamCacheManager->RequestTeam(
        inPlayfabID,
        [=, this](Team& inTeam) {
            if (isAwaited()) Setup(inTeam, inIsHome);
        },
        inOverrideLeagueTeamData,
        [=, this] {
            if (isAwaited()) SetupEmpty();
        });
    // A club that is in the cache has already been shown by now.
    if (!mRequestedID.empty()) ShowLoading();
}

// Needs no Team: name, looks, colour, star fill and picture come from the record, and the other
// fields keep what they showed.
void UITeamData::Setup(const MatchHistoryEntry::TeamData& inTeamData, bool inIsHome) {
    Forget();
    // The user's club goes by the ID of the current login, not by the one in the record.
    mPlayfabID = inTeamData.isPlayerTeam ? App::instance->playfabAccountManager->clientPlayfabID
                                         : inTeamData.playfabID;
    mTeamName = inTeamData.name;
    mIsHome = inIsHome;
    SetActive(containersForPlayerTeam, inTeamData.isPlayerTeam);
    SetName(inTeamData.name);
    const TeamCustomisationUserData* looks = inTeamData.teamCustomisationUserData.get();
    // The 0 wins leave a known emblem without stars, even for a VIP, unless
    // DebugUtility::starsUnlocked is set.
    SetupLooks(looks, inTeamData.isVip, 0);
    if (looks) SetColor(teamColor, Team::GetTeamColor(*looks, false, false));
    // The quality is used as the share of stars as it stands, unlike the overall value that
    // SetupStrength has to rescale.
    GameUtility::SetImageFillAmount(starRating, inTeamData.teamQuality);
    SetupProfile(mPlayfabID);
}

// The empty mPlayfabID makes leaderboard answers for the former club fail their comparison, and
// FetchPlace and OnViewProfileButton do nothing while it is empty.
void UITeamData::SetupEmpty() {
    Forget();
    mPlayfabID.clear();
    mTeamName.clear();
    SetActive(containersForPlayerTeam, false);
    SetActive(rivalContainer, false);
    SetName("");
    SetTextOptional(userNameLabel, "");
    SetActive(FBNameLabel, false);
    SetTextOptional(xpLevelLabel, "-");
    SetupLooks(nullptr, false, 0);
    GameUtility::SetImageFillAmount(starRating, 0);
    // Going through OnImageGained lets it choose between the picture and the placeholder.
    OnImageGained(UIColors::Instance().unknowFootballerSprite);
}

void UITeamData::ShowLoading() {
    // SetupEmpty forgets the request that is being waited for, so it is saved here and put back.
    // Without that the cache's answer would be dropped.
    std::string requested = mRequestedID;
    SetupEmpty();
    mRequestedID = requested;
    std::string text = Localisation::Localise(loadingText);
    SetName(text);
    SetTextOptional(userNameLabel, text);
    SetTextOptional(xpLevelLabel, "1");
}

// What was asked for before must not replace what is shown now.
void UITeamData::Forget() {
    mAwaited = nullptr;
    mRequestedID.clear();
}

// Parts of the set-up

void UITeamData::SetName(const std::string& inName) {
    GameUtility::SetName(teamName, inName);
    GameUtility::SetName(teamNameArray, inName);
}

// Null looks stand for an unknown club: the emblems say so and the kits are hidden. The backings
// then keep their colours, as they do when the kit's ID has no entry. mIsHome must be up to date,
// since it picks the kit for the widgets and for the backings.
void UITeamData::SetupLooks(const TeamCustomisationUserData* inLooks, bool inIsVip,
                            int32_t inCompetitionsWon) {
    auto showEmblem = [&](UITeamEmblemWidget& emblem) {
        if (inLooks)
            emblem.Setup(*inLooks, inIsVip, inCompetitionsWon);
        else
            emblem.SetUnknown();
    };
    ForEach(uiTeamEmblemWidget, showEmblem);
    ForEach(uiTeamEmblemWidgets, showEmblem);
    auto showKit = [&](UIKitMakerWidget& kit) {
        kit.GetObject().SetActive(inLooks != nullptr);
        if (inLooks) kit.Setup(inLooks, mIsHome, inIsVip);
    };
    ForEach(kitMaker, showKit);
    ForEach(kitMakers, showKit);
    SetActive(vipBorder, inIsVip);
    SetActive(vipObjects, inIsVip);
    if (!inLooks) return;
    const auto* kit = Databases::Get().teamKitDatabase->GetEntry(mIsHome ? inLooks->selectedKitStyleID
                                                                         : inLooks->selectedAwayKitStyleID);
    if (!kit) return;
    SetColor(primaryColorBackings, GameUtility::ColorFromHEX(kit->primaryColour));
    SetColor(secondaryColorBackings, GameUtility::ColorFromHEX(kit->secondaryColour));
}

void UITeamData::SetupNameColours(const Team& inTeam) {
    auto colour = [&](Colour inColour) {
        SetColor(teamName, inColour);
        SetColor(teamNameArray, inColour);
    };
    if (changeTeamNameTextColor) colour(UIColors::GetLightOrDarkColor(inTeam.GetTeamColor(false)));
    // Comes second, so that black wins for the player's team when both flags are set.
    if (darkTextIfPlayerTeam && inTeam.isPlayerTeam) colour({0, 0, 0});

    // The first colours are saved once, before the loop below can turn the labels black; saved
    // later, black would pass for the original. A missing label gets a default entry so that both
    // lists share an index. Labels must not be added after the first call, or the index runs past
    // the saved colours.
    if (mColorsForPlayerLabel.empty())
        for (auto& label : labelsToColourBlackIfPlayerTeam)
            mColorsForPlayerLabel.push_back(label ? label->GetColour() : Colour());
    for (size_t i = 0; i < labelsToColourBlackIfPlayerTeam.size(); i++)
        SetColor(labelsToColourBlackIfPlayerTeam[i],
                 inTeam.isPlayerTeam ? UIColors::Instance().teamNameBlackColor : mColorsForPlayerLabel[i]);
}

void UITeamData::SetupTactics(const Team& inTeam) {
    const auto& record = inTeam.data->teamUserData;
    if (record && record->manager) GameUtility::SetName(userNameLabel, record->manager->GetFullName());
    if (record && formationName) formationName->SetText(record->GetFormation().name);
    if (!playStyleName && !playStyleDescriptionLabel) return;
    const Playstyle* style = record ? record->GetPlayStyle() : nullptr;
    // Playstyle 0 stands in when the club has no record or no style of its own. That entry has to
    // exist, as it is used without a further test.
    if (!style) style = Databases::Get().playstylesDatabase->GetPlaystyle(0);
    SetTextOptional(playStyleName, Localisation::Localise(style->nameID));
    SetTextOptional(playStyleDescriptionLabel, Localisation::Localise(style->description));
}

void UITeamData::SetupStadium(const Team& inTeam) {
    const auto& stadium = inTeam.data->stadiumUserData;
    // Without a stadium record the likes, capacity and fans stay as they were.
    if (!stadium) return;
    SetTextOptional(stadiumLikesLabel, std::to_string(stadium->likeCounter));
    int32_t capacity = stadium->GetStadiumCapacity();
    mBotTeamFans = static_cast<float>(GetBotFans(mPlayfabID, capacity));
    SetTextOptional(stadiumCapacityLabel, GameUtility::ConvertToNumberWithCommas(capacity));
    const auto& player = inTeam.data->playerUserData;
    // A bot shows the made-up number, another club the total in its record, or 0 if it has no
    // player record.
    float fans = mIsBot ? mBotTeamFans : player ? static_cast<float>(player->totalFans) : 0;
    SetTextOptional(fansLabel, GameUtility::GetFansString(fans));
    // Only another real club's fans are asked for. The callback uses fansLabel, hence the test for
    // it here, and its bare this holds because FetchPlace calls it only while the view exists and
    // still shows this club.
    if (!fansLabel || mIsBot || inTeam.isPlayerTeam || IsUser(mPlayfabID)) return;
    FetchPlace("Fans", [this](const PlayerLeaderboardEntry& place) {
        fansLabel->SetText(GameUtility::GetFansString(static_cast<float>(place.statValue)));
    });
}

// A club of the user's league is shown in that league, whatever its own record says. So is a bot, unless it
// always plays in the same league.
void UITeamData::SetupLeague(const Team& inTeam) {
    if (!careerLeagueNameLabel && !tierIcon && !rivalContainer) return;
    const auto* league = FindLeague(*inTeam.data);
    const CareerLeagueData* season =
        Game::instance ? Game::instance->leagueManager->GetCareerLeagueData() : nullptr;
    // The user's own club keeps the league from its record.
    if (season && !IsUser(mPlayfabID)) {
        const auto* userLeague = Game::instance->leagueManager->GetCurrentLeagueDatabaseEntry();
        bool isOpponent = season->leagueData && ExtensionMethodsUtility::ContainsElement(
                                                    season->leagueData->GetTeamIDs(), mPlayfabID);
        if (isOpponent || mIsBot) league = userLeague;
        const BotDesignData& bots = BotDesignData::Instance();
        constexpr int32_t superLeagueCupLeague = 5;
        // botLeagueIds runs parallel to botIds. With three of each, the bot at index 1 takes
        // botLeagueIds[1]; one that isn't listed gets place 3, fails the size test and stays in
        // the user's league. Cup bots are tested first and take league 5 whatever the lists say.
        // While the user is in a super star league, no bot is moved.
        if (mIsBot && !(userLeague && userLeague->isSuperStarLeague)) {
            auto bot = std::ranges::find(bots.botIds, mPlayfabID);
            auto place = static_cast<size_t>(bot - bots.botIds.begin());
            const LeaguesDatabase& leagues = *Databases::Get().leaguesDatabase;
            if (bots.IsSuperLeagueCupBot(mPlayfabID))
                league = leagues.GetLeague(superLeagueCupLeague);
            else if (place < bots.botLeagueIds.size())
                league = leagues.GetLeague(bots.botLeagueIds[place]);
        }
    }
    // A lookup that found nothing leaves the label and icon as they were.
    if (league) {
        SetTextOptional(careerLeagueNameLabel, Localisation::Localise(league->nameID));
        GameUtility::SetSpriteOptional(
            tierIcon, SpriteUtility::FromFile(Databases::Get().leaguesDatabase->GetCachedIcon(league->icon)));
    }
    // An empty club ID is ruled out, so that it can't match an empty rivalID. In tournament event
    // matches no club is marked as the rival.
    SetActive(rivalContainer,
              season && !mPlayfabID.empty() && season->rivalID == mPlayfabID &&
                  App::instance->networkManager->GetMatchType() != MatchType::TournamentEventMatch);
}

void UITeamData::SetupTrophies(Team& inTeam) {
    using Features = PlayFabInterfaces::FeatureToggleDesignData::Features;
    if (careerLeagueWidget) careerLeagueWidget->Setup(inTeam);
    bool hasEvents =
        PlayFabInterfaces::FeatureToggleDesignData::Instance().IsFeatureActive(Features::TournamentEvents);
    bool isAnyShown = false;
    for (auto& entry : trophyEntries) {
        // Tournament event trophies are hidden without being set up while that feature is off.
        if (entry->competition != CompetitionsDatabase::Competition::TournamentEvent || hasEvents)
            entry->Setup(inTeam);
        else
            entry->GetObject().SetActive(false);
        // Read back after Setup, so that an entry which ends up hidden doesn't count as a trophy.
        isAnyShown |= entry->GetObject().IsActive();
    }
    SetActive(noTrophyContainer, !isAnyShown);
}

// There are three cases. A bot or a club without a record shows just a level and leaves the slider
// alone, generated content shows X with its own progress, and the rest show their place on the XP
// road.
void UITeamData::SetupCareerXPUI(const Team& inTeam) {
    SetActive(xpContainer, CanClickProfile());
    const auto& record = inTeam.data->careerXPUserData;
    bool isKnown = record && !mIsBot;
    const CareerXPDatabase& road = *Databases::Get().careerXPDatabase;
    // Waiting rewards count for the user's own club alone, and only once IsFreeToExplore holds.
    bool isRewardReady = isKnown && IsUser(mPlayfabID) && record->IsAnyRewardsAvailable(road) &&
                         Game::instance->tutorialManager->IsFreeToExplore();
    SetActive(rewardReadyToClaimContainerArray, isRewardReady);
    SetActive(rewardsNotReadyClaimContainer, !isRewardReady);
    SetActive(xpAmountLabel, isKnown && !isRewardReady);
    if (!isKnown) return SetTextOptional(xpLevelLabel, std::to_string(mIsBot ? GetBotLevel() : 1));

    auto showAmount = [&](int32_t inAmount) {
        SetTextOptional(xpAmountLabel,
                        GameUtility::ConvertToNumberWithCommas(inAmount) + Localisation::Localise(xpText));
    };
    auto showShare = [&](int32_t inAmount, int32_t inTarget) {
        // A target of 0 or less gives an empty slider in place of a division by zero. A waiting
        // reward fills it whatever the amount.
        float share = inTarget > 0 ? static_cast<float>(inAmount) / static_cast<float>(inTarget) : 0;
        GameUtility::SetSliderShareOptional(xpSlider, isRewardReady ? 1 : std::clamp(share, 0.0f, 1.0f));
    };
    if (record->generatedContentActive) {
        SetTextOptional(xpLevelLabel, "X");
        auto [xp, needed] = record->GetProgress();
        showAmount(xp);
        return showShare(xp, needed);
    }
    int32_t level = 1;
    // currentXPLevel is the ID of a step, not the level to show. An ID that isn't on the road
    // leaves level 1, and a uiLevel below 1 is raised to 1.
    for (const auto& step : road.data)
        if (step.ID == record->currentXPLevel) level = std::max(1, step.uiLevel);
    // Where a level begins on the road
    auto getStart = [&](int32_t inLevel) {
        // The uiLevel alone isn't enough: only a step marked TopLevel tells where the level
        // begins.
        auto step = std::ranges::find_if(road.data, [&](const auto& candidate) {
            return candidate.uiLevel == inLevel && candidate.rewardLevel == CareerXPRewardLevel::TopLevel;
        });
        return step == road.data.end() ? 0 : step->XPTotalToLevel;
    };
    // The slider covers one level, not the whole road. If level 3 begins at 500 XP and level 4 at
    // 800, a total of 650 gives (650 - 500) / (800 - 500) = 0.5. Level 1 begins at 0 without a
    // lookup.
    int32_t total = record->GetUserTotalXP(road), start = level == 1 ? 0 : getStart(level);
    SetTextOptional(xpLevelLabel, std::to_string(level));
    showAmount(total);
    showShare(total - start, getStart(level + 1) - start);
}

// The user's league picks a band of levels, and the bot's ID seeds the draw from it. The same bot
// thus keeps its level until its band changes, as it may when the user moves to another league.
int32_t UITeamData::GetBotLevel() const {
    const BotDesignData& bots = BotDesignData::Instance();
    if (bots.botXPLevelBands.empty()) return 1;
    const CareerLeagueData* season =
        Game::instance ? Game::instance->leagueManager->GetCareerLeagueData() : nullptr;
    auto league = static_cast<size_t>(season ? season->leagueID : 0);
    // A league without a band of its own falls back to index 1, or to 0 if there is just one band,
    // as the comparison itself serves as the index. With four bands, league 2 takes band 2 and
    // league 6 takes band 1. A negative league turns into a huge index and falls back too.
    BotDesignData::BotXPLevelBands band =
        bots.botXPLevelBands[league < bots.botXPLevelBands.size() ? league : bots.botXPLevelBands.size() > 1];
    // Replaces the league's band, so the user's league doesn't matter for these bots.
    if (bots.IsSuperLeagueCupBot(mPlayfabID)) band = {45, 50};
    SeededRandom generator = GeneratorFor(mPlayfabID);
    return RandomUtility::GetRandomRange(band.minLevel, band.maxLevel, generator);
}

// By the experience of this month. The backend ranks bots too.
void UITeamData::SetupWorldRank() {
    if (!reputationLabel) return;
    // Stays if the request fails or finds no entry.
    reputationLabel->SetText("-");
    FetchPlace("XPMonthly", [this](const PlayerLeaderboardEntry& place) {
        // PlayFab counts positions from 0, so the leader arrives as 0 and is shown as 1.
        reputationLabel->SetText(GameUtility::FormatPosition(place.position + 1));
    });
}

// Asks the leaderboard for the current value: the club's own record may have been loaded long ago.
void UITeamData::FetchPlace(const char* inStatistic,
                            std::function<void(const PlayerLeaderboardEntry&)> inShow) {
    if (mPlayfabID.empty()) return;
    // One result around the club's own ID is the club's own entry. The ID is copied for the
    // comparison, as mPlayfabID may name another club by the time the answer comes.
    BackendKit::Get().GetLeaderboard(
        {.statisticName = inStatistic, .maxResultsCount = 1, .aroundPlayfabID = mPlayfabID},
        [self = Ref(*this), id = mPlayfabID, show = std::move(inShow)](const GetLeaderboardResult& inResult) {
            if (self && self->mPlayfabID == id && !inResult.leaderboard.empty())
                show(inResult.leaderboard[0]);
        },
        [](const PlayFabError&) {}); // then it stays as it is
}

void UITeamData::SetupStrength(const Team& inTeam) {
    const SquadManager& squad = inTeam.squadManager;
    SetActive(squadFullContainers, squad.IsSquadFull());
    if (cohesionLabel || teamRatingLabel) {
        // The rating includes the cohesion: 12 and an eleven rated 640 are shown as +12 and 652.
        int32_t cohesion = squad.GetCohesionCount();
        SetTextOptional(cohesionLabel, fmt::format("+{}", cohesion));
        SetTextOptional(teamRatingLabel, std::to_string(cohesion + squad.GetStartingElevenRating()));
    }
    if (starRating) {
        // The best clubs have all stars, the weakest none.
        constexpr float none = 0.45f, scale = 2;
        float overall = inTeam.data->teamUserData
                            ? inTeam.GetSquadStats(false).GetStat01(FootballerStats::Stat::Overall)
                            : 0;
        // Stretches the range from 0.45 to 0.95 over all the stars: 0.7 gives (0.7 - 0.45) * 2 =
        // 0.5, half of them.
        starRating->SetFill((overall - none) * scale);
    }

    // Null hides the slot, so a view reused for a club with fewer footballers doesn't keep a
    // former one.
    auto show = [](const Ref<UIPlayerData>& inView, const Team::FootballerPtr& inFootballer) {
        SetActive(inView, inFootballer != nullptr);
        if (inView && inFootballer) inView->Setup(inFootballer);
    };
    const SquadManager::Eleven& eleven = squad.GetStartingEleven();
    for (size_t i = 0; i < startingElevenFootballerData.size(); i++)
        show(startingElevenFootballerData[i], i < eleven.size() ? eleven[i] : nullptr);
    if (keyPlayers.empty()) return;
    // Asks for as many as there are slots; the loop allows for fewer coming back.
    Team::Footballers best = inTeam.GetKeyPlayers(static_cast<int32_t>(keyPlayers.size()));
    for (size_t i = 0; i < keyPlayers.size(); i++)
        show(keyPlayers[i], i < best.size() ? best[i] : nullptr);
}

// Its manager

void UITeamData::Created() {
    // Added once. The handler reads mPlayfabID and mTeamName when it is clicked, so a later Setup
    // needs no new listener.
    GameUtility::AddOnClickListener(viewProfileButton, [this] { OnViewProfileButton(); });
}

void UITeamData::OnViewProfileButton() {
    if (mPlayfabID.empty() || !CanClickProfile()) return;
    if (auto* dialog = UIManager::instance->dialogBoxManager->GetDialog<UIPlayerProfileDialogBox>())
        dialog->Open(mPlayfabID, mTeamName);
}

bool UITeamData::CanClickProfile() const {
    // Beyond the button, this decides whether the XP, flag and profile picture are shown. Without
    // a Game it is true even for a bot.
    return !mIsBot || !Game::instance || Game::instance->matchMode != Game::MatchMode::Friends;
}

// Shows what is known at once and asks the backend for the rest. The user's club and bots count as
// online without a request; for another club the login label is blank until a profile is there.
void UITeamData::SetupManager(Team& inTeam) {
    constexpr int32_t onlineText = 10001597;
    SetupProfile(IsUser(mPlayfabID) || inTeam.isPlayerTeam
                     ? App::instance->playfabAccountManager->clientPlayfabID
                     : mPlayfabID);
    std::string person = Game::instance ? Game::instance->friendsManager->GetFacebookName(mPlayfabID) : "";
    GameUtility::SetName(FBNameLabel, person);
    SetActive(FBNameLabel, !person.empty());
    // Hidden first, so that the former club's flag doesn't stay when no country is found.
    SetActive(flag, false);
    bool isKnown = inTeam.isPlayerTeam || mIsBot;
    // The club's country, in case the profile doesn't tell the user's.
    if (CanClickProfile() && inTeam.data->teamUserData) {
        GameUtility::SetSpriteOptional(
            flag, UIFlags::Instance().GetFlag(inTeam.data->teamUserData->GetNationality()));
        SetActive(flag, true);
    }
    SetTextOptional(lastLoginLabel, isKnown ? Localisation::Localise(onlineText) : "");
    SetActive(onlineContainer, isKnown);
    SetActive(offlineContainer, false);
    // A profile may already be loaded. If not, the request below makes this call again when it is
    // answered.
    if (!mIsBot) SetupProfileLabels(inTeam);
    // No request is made if the scene has neither the login label nor an online container; flag
    // and pre-registration then rest on what is already loaded.
    if (isKnown || (!lastLoginLabel && onlineContainer.empty())) return;
    inTeam.GetProfile(
        [self = Ref(*this), team = Ref(inTeam), id = mPlayfabID] {
            if (self && team && self->mPlayfabID == id) self->SetupProfileLabels(*team);
        },
        false);
}

// Labels that need the account's profile from the backend
void UITeamData::SetupProfileLabels(const Team& inTeam) {
    // Searched for inside each tag rather than compared with it, as PlayFab puts a prefix before
    // the name that was set.
    constexpr std::string_view preRegistered = "PreReg_True";
    const PlayfabAccountManager& account = *App::instance->playfabAccountManager;
    bool isUser = IsUser(mPlayfabID);
    // The user's profile belongs to the account, another club's to its team, and either may be
    // empty. Without one, another club's pre-registration marks are hidden and its online state
    // stays as SetupManager left it.
    const std::optional<PlayerProfileModel>& profile =
        isUser ? account.playerProfile : inTeam.GetPlayfabProfile();
    SetActive(preregObjects, isUser
                                 ? account.IsPreRegisteredUser()
                                 : profile && std::ranges::any_of(profile->tags, [&](const std::string& tag) {
                                       return tag.find(preRegistered) != std::string::npos;
                                   }));
    if (!isUser && profile) {
        bool isOnline = IsOnline(*profile);
        SetTextOptional(lastLoginLabel, GetLastLoginText(*profile));
        SetActive(onlineContainer, isOnline);
        SetActive(offlineContainer, !isOnline);
    }
    // The profile's country replaces the club's, which SetupManager has shown before this call; in
    // the other order the club's would win.
    if (auto country = GetCountryFlag(profile)) {
        GameUtility::SetSpriteOptional(flag, *country);
        SetActive(flag, CanClickProfile());
    }
}

void UITeamData::SetupProfile(const std::string& inPlayfabID) {
    if (!profilePicture) return;
    // Shows what GetProfilePicture returns at once. Its callback can bring another picture later,
    // which is dropped if the view has moved on to a different club.
    OnImageGained(UIColors::Instance().GetProfilePicture(
        inPlayfabID, "",
        [self = Ref(*this), inPlayfabID](const Sprite& inPicture) {
            if (self && (self->mPlayfabID == inPlayfabID)) self->OnImageGained(inPicture);
        },
        mIsBot));
}

void UITeamData::OnImageGained(const Sprite& inPicture) {
    if (!profilePicture) return;
    profilePicture->SetPicture(inPicture);
    bool isUnknown = inPicture == UIColors::Instance().unknowFootballerSprite;
    bool isShown = CanClickProfile();
    // One of three images is chosen: a known picture, the placeholder for an unknown one, or the
    // bot image where the profile can't be opened. If the scene has no placeholder, profilePicture
    // shows the unknown sprite itself.
    SetActive(profilePicture, isShown && (!isUnknown || !profilePlaceholder));
    SetActive(profilePlaceholder, isShown && isUnknown);
    SetActive(botProfileImage, !isShown);
}

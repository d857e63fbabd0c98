#pragma once
// One club: the user's own, or any other that the game shows or plays against. It wraps the club's records,
// its squad and its bonuses.
//
// The user's club shares its records with the user-data cache. Any other club has to get them first: from the
// league's file, from an online opponent or from the backend.

#include "club/FormationFit.h"
#include "club/SquadManager.h"
#include "match/base/BonusManager.h"
#include "match/base/TeamRole.h"
#include "match/session/MatchState.h"
#include "platform/base/Colour.h"
#include "platform/kits/backend/BackendKit.h"
#include "platform/scene/Routine.h"

class HighlightFrameData;
class TeamAIController;
enum class TeamTacticType : int32_t;
struct MatchClub;
struct TeamCustomisationUserData;
struct TeamKitDatabaseEntry;

// The stats of a whole side, summed or averaged.
using SquadStats = FootballerStats;

class Team : public Referable {
public:
    using Action = std::function<void()>;
    using Footballers = SquadManager::Footballers;
    using FootballerPtr = SquadManager::FootballerPtr;
    using Slots = Footballer::Slots;

    Team();
    ~Team() override;

    // Set-up. The first two load the club and call back when its footballers are there; the third is for code
    // that has filled `data` itself.
    void OnStart(std::string inPlayfabID, Action inOnReady, bool inIgnoreOfflineTeamData = false);
    void OnStart(std::string inPlayfabID, std::shared_ptr<SaveData> inNetworkSaveData, Action inOnReady);
    void OnStart();
    // Called instead of `inOnReady` if the records can't be loaded.
    Action onLoadingFailed;
    void SetPlayFabID(std::string inPlayfabID);
    void RegisterCallbacks() { squadManager.RegisterCallbacks(); }
    bool IsReady() const { return mIsReady; }

    // Identity
    const std::string& GetPlayfabID() const { return mPlayfabID; }
    bool IsBotPlayfabID() const;
    bool IsSuperLeagueBot() const;
    std::string GetName() const;
    std::string GetShortName() const; // in three letters or so
    const Person* GetManager() const; // null if the record has none
    // Fetches the public profile of the account, which is reused for a minute.
    void GetProfile(Action inCallback, bool inShouldError);
    const std::optional<PlayerProfileModel>& GetPlayfabProfile() const { return mPlayfabProfile; }
    // Without asking the backend.
    static std::optional<PlayerProfileModel> TryGetProfileFromGameData(std::string_view inPlayfabID);

    // Takes over records that an answer brought for the user's club. Either may be null.
    void ParseResult(const std::shared_ptr<TeamUserData>& inTeamUserData,
                     const std::shared_ptr<SquadUserData>& inSquadUserData);

    // Footballers
    const Footballers& GetFootballers() const { return squadManager.GetFootballers(); }
    FootballerPtr GetFootballer(int32_t inDatabaseID) const {
        return squadManager.GetFootballer(inDatabaseID);
    }
    Footballers GetFootballersForPosition(FootballerPosition inPosition) const;
    Footballers GetKeyPlayers(int32_t inAmount) const; // the best starters, at least one

    void CachePlayerPortraits() const; // ahead of use

    // Roles
    int32_t GetIdFromTeamRole(TeamRole inRole) const; // -1 for nobody
    FootballerPtr GetFootballerFromTeamRole(TeamRole inRole) const;
    int32_t GetCaptainID() const; // in a match the one who has the armband now
    FootballerPtr GetCaptain() const;

    // Tactics and strength. The formation is null for a club without a record.
    const Formation* GetFormation() const;
    void SelectTactic(TeamTacticType inType, int32_t inTacticID, bool inCalculateStrategy);
    // How well a footballer fits the slot that he fills, 0 or 1; 1 if he fills none.
    float GetPositionRating(const Footballer* inFootballer, const Slots& inSlots) const;
    static float GetPositionRating(const Footballer* inFootballer, const Slots& inSlots,
                                   int32_t inFormationPosition);
    ResultQuality GetPreferedPosition(const Footballer* inFootballer, const Slots& inSlots) const;
    static ResultQuality GetPreferedPosition(const Footballer* inFootballer, const Slots& inSlots,
                                             int32_t inFormationPosition);
    bool HasFootballerOnPosition(ResultQuality inQuality) const; // of this quality or worse
    float GetFootballerStatsLostFromOptimalPositioning() const;
    // Stats of the eleven in the slots that they fill: the sum, or the mean over all slots.
    SquadStats GetSquadStats(bool inGetSum) const;
    SquadStats GetSquadStats(const Slots& inSlots, bool inGetSum) const;

    // Colours
    Colour GetTeamColor(bool inGetSecondaryColor) const;
    static Colour GetTeamColor(const TeamCustomisationUserData& inUserData, bool inIsHomeTeam,
                               bool inGetSecondaryColor);
    static Colour GetTeamColor(const TeamKitDatabaseEntry& inKit, bool inGetSecondaryColor);
    static Colour GetRandomColor(); // of those that made-up clubs wear
    Colour GetGKTeamColor() const;

    // In a match
    static constexpr float GetStrategyTypeChangeRatePerMinute() { return 0.2f; }
    static constexpr float GetWideTypeChangeRatePerMinute() { return 0.2f; }
    void OnSimulationUpdate();
    void OnUpdate();
    void OnMatchStateChanged(MatchState inState);
    bool IsVirtualManager() const { return teamAIController != nullptr; }
    void SetIsHomeTeam(bool inIsHomeTeam) { mIsHomeTeam = mWearsHomeKit = inIsHomeTeam; }
    bool IsHomeTeam() const { return mIsHomeTeam; }
    void SetWearsHomeKit(bool inValue) { mWearsHomeKit = inValue; } // guests may wear it too
    bool WearsHomeKit() const { return mWearsHomeKit; }
    void SetUsingSecondaryKitColor(bool inValue) { mUseSecondaryKit = inValue; }
    // Whether the team attacks towards x = 0. Without a frame, the first half counts.
    bool IsInvertedPitchPosition(const HighlightFrameData* inFrame) const;
    // The club as a match knows it, from kick-off to the last replay (TeamMatchClub.cpp).
    MatchClub GetMatchClub(bool inIsCareerLeagueMatch);

    std::shared_ptr<SaveData> data;
    SquadManager squadManager;
    BonusManager bonusManager; // bonuses of its strategies
    bool isPlayerTeam = false;
    bool isMatchBuffed = false;                         // for the next match
    std::unique_ptr<TeamAIController> teamAIController; // of an opponent that this device manages

private:
    void GetSaveFile(bool inIgnoreOfflineTeamData);
    void RequestUserData(const std::string& inPlayfabID);
    void ParseData(const BackendKit::Texts& inTexts);
    void OnSaveData(std::shared_ptr<SaveData> inSaveData);
    void GiveUpLoading();
    void CompleteBot();
    void OnTeamUserDataError(const PlayFabError& inError);
    const std::string& GetBotInstead() const;
    void RequestBotInstead();
    void RequestProfile(const std::string& inPlayfabID, Action inCallback, bool inShouldError);
    static Routine RetryLater(Ref<Team> inTeam, float inSeconds);

    std::string mPlayfabID;
    std::optional<PlayerProfileModel> mPlayfabProfile;
    DateTime mProfileTimeStamp;
    bool mIsReady = false;
    bool mIsBot = false;
    bool mIsHomeTeam = true;
    bool mWearsHomeKit = true;
    bool mUseSecondaryKit = false;
    std::shared_ptr<SaveData> mNetworkSaveData;
    Action mOnReadyCallback;
    int mRetryAttempts = 0;
};

#pragma once

#include "match/session/MatchHistoryEntry.h"
#include "platform/base/Fields.h"
#include "platform/scene/Component.h"

class Button;
class Image;
class Label;
class Slider;
class Sprite;
class Team;
class UICareerLeagueWidget;
class UIKitMakerWidget;
class UIPlayerData;
class UITeamEmblemWidget;
class UITrophyEntry;
struct PlayerLeaderboardEntry;
struct TeamUserData;

// The one view of a club, from a badge beside a name to all that is known of it. A scene holds as much of it
// as it wants to show: any field may be missing.
//
//     <column class="UITeamData" field="teamData">
//         <use template="Emblem" field="uiTeamEmblemWidget"/>
//         <label style="name" field="teamName"/>
//     </column>
class UITeamData : public Component {
public:
    using Labels = std::vector<Ref<Label>>;
    using Images = std::vector<Ref<Image>>;
    using Objects = std::vector<Ref<Object>>;

    // The club
    Ref<Label> teamName;
    Labels teamNameArray;
    bool changeTeamNameTextColor = false; // to be read on the club's colour
    bool darkTextIfPlayerTeam = false;
    Labels labelsToColourBlackIfPlayerTeam;
    Objects containersForPlayerTeam; // shown for the user's own club
    Ref<Object> rivalContainer;
    Ref<Label> teamRatingLabel; // of its eleven, with their cohesion
    Ref<Label> cohesionLabel;
    Ref<Image> starRating;
    Ref<Label> playStyleName, playStyleDescriptionLabel, formationName;
    Objects squadFullContainers;
    std::vector<Ref<UIPlayerData>> startingElevenFootballerData, keyPlayers;

    // Its looks
    Ref<UITeamEmblemWidget> uiTeamEmblemWidget;
    std::vector<Ref<UITeamEmblemWidget>> uiTeamEmblemWidgets;
    Ref<UIKitMakerWidget> kitMaker;
    std::vector<Ref<UIKitMakerWidget>> kitMakers;
    Images teamColor;                                    // in the colour that it plays in
    Images primaryColorBackings, secondaryColorBackings; // those of its home kit

    // Its manager
    Ref<Button> viewProfileButton; // opens the profile of manager and club
    Ref<Label> userNameLabel, lastLoginLabel;
    Ref<Label> FBNameLabel; // a friend's name on Facebook
    Ref<Image> flag, profilePicture, botProfileImage;
    Ref<Object> profilePlaceholder; // where there is no picture
    Objects onlineContainer, offlineContainer, vipObjects, preregObjects;
    Ref<Image> vipBorder;

    // How far it has come
    Ref<Label> careerLeagueNameLabel;
    Ref<Image> tierIcon;
    Ref<UICareerLeagueWidget> careerLeagueWidget;
    std::vector<Ref<UITrophyEntry>> trophyEntries;
    Ref<Object> noTrophyContainer; // shown if no trophy is
    Ref<Label> stadiumCapacityLabel, stadiumLikesLabel, fansLabel, reputationLabel;
    Ref<Object> xpContainer;
    Ref<Label> xpLevelLabel, xpAmountLabel;
    Ref<Slider> xpSlider; // from this level to the next
    // In place of the amount while a reward waits
    Objects rewardReadyToClaimContainerArray, rewardsNotReadyClaimContainer;

    COMPONENT(UITeamData, Component, teamName, teamNameArray, changeTeamNameTextColor, darkTextIfPlayerTeam,
              labelsToColourBlackIfPlayerTeam, containersForPlayerTeam, rivalContainer, teamRatingLabel,
              cohesionLabel, starRating, playStyleName, playStyleDescriptionLabel, formationName,
              squadFullContainers, startingElevenFootballerData, keyPlayers, uiTeamEmblemWidget,
              uiTeamEmblemWidgets, kitMaker, kitMakers, teamColor, primaryColorBackings,
              secondaryColorBackings, viewProfileButton, userNameLabel, lastLoginLabel, FBNameLabel, flag,
              profilePicture, botProfileImage, profilePlaceholder, onlineContainer, offlineContainer,
              vipObjects, preregObjects, vipBorder, careerLeagueNameLabel, tierIcon, careerLeagueWidget,
              trophyEntries, noTrophyContainer, stadiumCapacityLabel, stadiumLikesLabel, fansLabel,
              reputationLabel, xpContainer, xpLevelLabel, xpAmountLabel, xpSlider,
              rewardReadyToClaimContainerArray, rewardsNotReadyClaimContainer)

    // A club that is still being loaded shows once it is there.
    void Setup(Team& inTeam); // in the kit that it plays in
    void Setup(Team& inTeam, bool inIsHomeTeam);
    // `inOverrideLeagueTeamData`: asks the backend for the club, even if the user's league already has its
    // records.
    void Setup(const std::string& inPlayfabID, bool inIsHome, bool inOverrideLeagueTeamData = false);
    void Setup(const MatchHistoryEntry::TeamData& inTeamData, bool inIsHome); // as recorded in a past match
    void SetupEmpty();

    bool CanClickProfile() const; // false for bots in tournaments among friends
    void OnViewProfileButton();

protected:
    void Created() override;

private:
    static Routine SetupWhenReady(Ref<UITeamData> inView, Ref<Team> inTeam);
    void Forget();
    void ShowLoading();

    void SetName(const std::string& inName);
    void SetupLooks(const TeamCustomisationUserData* inLooks, bool inIsVip, int32_t inCompetitionsWon);
    void SetupNameColours(const Team& inTeam);
    void SetupManager(Team& inTeam);
    void SetupProfileLabels(const Team& inTeam);
    void SetupProfile(const std::string& inPlayfabID);
    void OnImageGained(const Sprite& inPicture);
    void SetupTactics(const Team& inTeam);
    void SetupStadium(const Team& inTeam);
    void SetupLeague(const Team& inTeam);
    void SetupTrophies(Team& inTeam);
    void SetupCareerXPUI(const Team& inTeam);
    int32_t GetBotLevel() const;
    void SetupWorldRank();
    void FetchPlace(const char* inStatistic, std::function<void(const PlayerLeaderboardEntry&)> inShow);
    void SetupStrength(const Team& inTeam);

    std::string mPlayfabID; // of the shown club
    std::string mTeamName;
    bool mIsHome = true;
    bool mIsBot = false;
    float mBotTeamFans = 0;
    std::vector<Colour> mColorsForPlayerLabel; // as they were at first
    Ref<Team> mAwaited;
    std::string mRequestedID; // the club that was requested from the cache
};

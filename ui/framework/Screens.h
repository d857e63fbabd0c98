#pragma once

#include "ui/framework/UIManager.h"

// Each is a scene of that name. The numbers are stored.
ENUM_VALUES(UIManager::Screen, None = -1, LegalScreen = 0, OptionsScreen = 1, MatchLoadingScreen = 2,
            LoadingScreen = 4, TitleScreen = 8, HomeScreen = 12, SquadScreen = 13, LeagueScreen = 16,
            StoreScreen = 41, StadiumUpgradeScreen = 54, PreMatchScreen = 61, PostMatchLeagueScreen = 65,
            MatchScreen = 66, TweetScreen = 67, EndSeasonRewardsScreen = 72, EditApperanceScreen = 98,
            MottoScreen = 99, FriendsScreen = 103, ClubScreen = 104, FriendsTournamentLobbyScreen = 109,
            TrophyCabinetScreen = 128, FixtureScreen = 130, TeamSheetScreen = 131,
            PostMatchCoachReportScreen = 132, CareerRoadScreen = 133, CompetitionScreen = 134,
            ReputationScreen = 135, CupScreen = 136, SponsorScreen = 137, LeagueFixturesScreen = 138,
            PackRevealScreen = 141, TournamentResultsScreen = 142, FansLeaderboardScreen = 143,
            GroupStageScreen = 144, PlayoffsScreen = 145, ScoutReportScreen = 147,
            PostMatchHistoryScreen = 148, ItemRevealScreen = 149, WaitingForPlayersScreen = 150,
            DialogBoxes = 151, Navigation = 152, Tutorial = 153, DebugApperanceScreen = 154,
            MidandPostSeasonScreen = 155, StadiumViewScreen = 156, FriendReferralScreen = 157,
            ScoutingScreen = 158, NewsScreen = 159, PrizeShotScreen = 161, TrainingScreen = 162,
            EventsScreen = 163, FindingPlayersScreen = 164, EventsResultsScreen = 165,
            PlayerMarketScreen = 167, PlayerRolesScreen = 168, SuperstarsContractScreen = 169,
            LeagueEndGameScreen = 170, StarLeagueEndSeasonScreen = 171, CreateTeamScreen = 172,
            LegendsScreen = 173)

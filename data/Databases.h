/*
 * Gathers the shipped databases as members of one struct, so that code reaches them all through a
 * single set. Creating a set reads no files: each member just holds a name and an empty pointer,
 * and its first use loads the data through DatabaseFiles::Load. Get picks the set, and each set
 * keeps its own copies. To add a database, declare its type, add a member with the name of its
 * file, and ship that file.
 */
#pragma once
// The design content that ships with the game: footballers, leagues, tactics, stadium parts, rewards.
//
//     databases.formationsDatabase->GetData(3)
//
// Each database is a file under content/Databases/, one row a line, read when it is first asked for. Its
// class says what the rows hold. The files are JSON, so that they are read by the same code as title data and
// careers.

#include "data/Database.h"

// Forward declarations are enough here, since a Database holds its data by shared_ptr and its
// methods are only compiled where they are called. Code that calls Get or the arrow operator on a
// member must include the header of that type.
struct BotHalfTimeRulesDatabase;
struct BotMatchEventRulesDatabase;
struct CareerXPDatabase;
struct ChatMessagesDatabase;
struct CompetitionsDatabase;
struct CosmeticsDatabase;
struct CountrySpritesDatabase;
struct CriteriaExpressionDatabase;
struct DailyLoginRewardDatabase;
struct EventsDatabase;
struct FootballerDatabase;
struct FootballerPackDatabase;
struct FootballerPackDropRateDatabase;
struct FootballerUpgradeDatabase;
struct FootballerVisualsDatabase;
struct FormationsDatabase;
struct HalfTimeTacticsDatabase;
struct InterestLevelDatabase;
struct LeaguesDatabase;
struct LegendRewardsDatabase;
struct MatchActionCurvesDatabase;
struct MatchCommentaryDatabase;
struct MediaOutletDatabase;
struct MentalitiesDatabase;
struct NamesDatabase;
struct NewsIconDatabase;
struct NewspaperHeadllinesDatabase;
struct ObjectiveCriteriaDatabase;
struct PlaystylesDatabase;
struct PortraitPartDatabase;
struct PortraitPartDemographicsDatabase;
struct PrizeShotRewardDatabase;
struct SpecialStringsDatabase;
struct SponsorDatabase;
// Declared as a class, unlike its neighbours. Keep the keyword the same as in the definition,
// because some compilers warn about a mismatch or give the two different link names.
class SceneryTileDatabase;
struct StadiumDatabase;
struct StadiumGroupDatabase;
struct StadiumPeripheralsDatabase;
struct StadiumPitchDatabase;
struct StadiumRegionDatabase;
struct StoreBundlesDatabase;
struct StrategiesDatabase;
struct TeamEmblemDatabase;
struct TeamKitDatabase;
struct ToDoTasksDatabase;
struct TweetsDatabase;
struct TwitterHandlesDatabase;
struct UIGenerationPresets;
struct UniquePeopleDatabase;

// Loading isn't guarded by a lock. What another thread is going to read has to be loaded before
// that thread starts to use it.
struct Databases {
    // The app's databases, or a separate set if there is no app, as in tools. The embedded backend has yet
    // another, so rules that both use take the databases as an argument.
    static Databases& Get();
    // A plain pointer that doesn't own the set: whoever sets it must keep the set alive and reset
    // the pointer before destroying it. While it is null, Get falls back to its own static set, so
    // data loaded before the pointer was set isn't shared with the app's set.
    static inline Databases* ofTheApp = nullptr;

    // Loads those that are needed from the start; the others are loaded on first use.
    void LoadDatabases();

    // The string selects the file, so formationsDatabase reads FormationsDatabase.json. Only the
    // pointer to the text is stored, which is fine for literals. A wrong name isn't noticed until
    // the first use: then Get returns null and the arrow operator throws.
    Database<CriteriaExpressionDatabase> expressionDatabase{"CriteriaExpressionDatabase"};
    Database<FormationsDatabase> formationsDatabase{"FormationsDatabase"};
    Database<FootballerDatabase> footballerDatabase{"FootballerDatabase"};
    Database<FootballerVisualsDatabase> footballerVisualsDatabase{"FootballerVisualsDatabase"};
    // The file name is singular here, unlike the type and the member. The same goes for the
    // sprites of the countries below.
    Database<LeaguesDatabase> leaguesDatabase{"LeagueDatabase"};
    Database<CountrySpritesDatabase> countrySpritesDatabase{"CountrySpriteDatabase"};
    // Filled from the Tweets table of the localisation folder and not from a JSON file. The name
    // must match the entry in textTables, or the loader looks for JSON instead.
    Database<TweetsDatabase> tweetsDatabase{"TweetsDatabase"};
    Database<SpecialStringsDatabase> specialStringsDatabase{"SpecialStringsDatabase"};
    Database<MediaOutletDatabase> mediaOutletDatabase{"MediaOutletDatabase"};
    // Also read from a text table, as is the match commentary further down.
    Database<TwitterHandlesDatabase> twitterHandlesDatabase{"TwitterHandlesDatabase"};
    Database<StrategiesDatabase> strategiesDatabase{"StrategiesDatabase"};
    Database<SceneryTileDatabase> sceneryTileDatabase{"SceneryTileDatabase"};
    Database<StadiumDatabase> stadiumDatabase{"StadiumDatabase"};
    Database<StadiumGroupDatabase> stadiumGroupDatabase{"StadiumGroupDatabase"};
    Database<StadiumPitchDatabase> stadiumPitchDatabase{"StadiumPitchDatabase"};
    Database<StadiumPeripheralsDatabase> stadiumPeripheralsDatabase{"StadiumPeripheralsDatabase"};
    Database<SponsorDatabase> sponsorDatabase{"SponsorDatabase"};
    Database<StoreBundlesDatabase> storeBundlesDatabase{"StoreBundlesDatabase"};
    Database<UniquePeopleDatabase> uniquePeopleDatabase{"UniquePeopleDatabase"};
    Database<MatchActionCurvesDatabase> matchActionCurvesDatabase{"MatchActionCurvesDatabase"};
    Database<MatchCommentaryDatabase> matchCommentaryDatabase{"MatchCommentaryDatabase"};
    Database<PortraitPartDatabase> portraitPartDatabase{"PortraitPartDatabase"};
    Database<PortraitPartDemographicsDatabase> portraitPartDemographicsDatabase{
        "PortraitPartDemographicsDatabase"};
    Database<ChatMessagesDatabase> chatMessagesDatabase{"ChatMessagesDatabase"};
    Database<NamesDatabase> nameDatabase{"NamesDatabase"};
    Database<InterestLevelDatabase> interestLevelDatabase{"InterestLevelDatabase"};
    // Loaded by LoadDatabases, together with the half-time tactics.
    Database<MentalitiesDatabase> mentalitiesDatabase{"MentalitiesDatabase"};
    Database<NewsIconDatabase> newsIconDatabase{"NewsIconDatabase"};
    // The spelling in the string is part of the file name, so correct both together or neither.
    Database<NewspaperHeadllinesDatabase> newspaperDatabase{"NewspaperHeadllinesDatabase"};
    Database<CareerXPDatabase> careerXPDatabase{"CareerXPDatabase"};
    Database<FootballerPackDatabase> footballerPackDatabase{"FootballerPackDatabase"};
    Database<FootballerUpgradeDatabase> footballerUpgradeDatabase{"FootballerUpgradeDatabase"};
    Database<TeamEmblemDatabase> teamEmblemDatabase{"TeamEmblemDatabase"};
    Database<TeamKitDatabase> teamKitDatabase{"TeamKitDatabase"};
    Database<CompetitionsDatabase> competitionsDatabase{"CompetitionsDatabase"};
    Database<DailyLoginRewardDatabase> dailyLoginRewardDatabase{"DailyLoginRewardDatabase"};
    Database<HalfTimeTacticsDatabase> halfTimeTacticsDatabase{"HalfTimeTacticsDatabase"};
    Database<PlaystylesDatabase> playstylesDatabase{"PlaystylesDatabase"};
    // The member, its type and its file have three different names; the string alone decides what
    // is read.
    Database<UIGenerationPresets> generationPresets{"GenerationPresets"};
    Database<FootballerPackDropRateDatabase> footballerPackDropRateDatabase{"FootballerPackDropRateDatabase"};
    Database<BotHalfTimeRulesDatabase> botHalfTimeRulesDatabase{"BotHalfTimeRulesDatabase"};
    Database<BotMatchEventRulesDatabase> botMatchEventRulesDatabase{"BotMatchEventRulesDatabase"};
    Database<ToDoTasksDatabase> toDoTasksDatabase{"ToDoTasksDatabase"};
    Database<PrizeShotRewardDatabase> prizeShotRewardDatabase{"PrizeShotRewardDatabase"};
    Database<EventsDatabase> eventsDatabase{"EventsDatabase"};
    Database<CosmeticsDatabase> cosmeticsDatabase{"CosmeticsDatabase"};
    Database<StadiumRegionDatabase> stadiumRegionDatabase{"StadiumRegionDatabase"};
    Database<LegendRewardsDatabase> legendRewardsDatabase{"LegendRewardsDatabase"};
    Database<ObjectiveCriteriaDatabase> objectiveCriteriaDatabase{"ObjectiveCriteriaDatabase"};
};

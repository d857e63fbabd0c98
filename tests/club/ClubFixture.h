/*
 * Sets up what the code for clubs needs from the app without starting it. The constructor fills
 * the databases with one formation, one kit and one emblem and hands them to the app; then a test
 * adds footballers and calls MakeTeam, in this order, since the squad is generated from the
 * database entries. The fixture and the app share the database objects, so entries added later
 * reach the code under test.
 */
#pragma once
// A running career with a small world of its own: a formation, and as many footballers as a test makes up.
//
//     Add(7, {DefenderCentre}, 60);                       // worth 60 points
//     Team& team = MakeTeam({Starter(7, 2)});             // starts in slot 2
//
// Ids are numbered from 0 or 1 on without gaps, as in the shipped databases. A stat of 1 is 400 points. The
// formation is a 4-4-2: slot 0 is the goalkeeper, then come the defenders and the midfielders, each from left
// to right, and the two strikers.

#include "backend/PlayfabAccountManager.h"
#include "backend/SaveData.h"
#include "backend/UserDataManager.h"
#include "career/App.h"
#include "career/Game.h"
#include "club/FootballerUpgradeDatabase.h"
#include "club/FootballerVisualsDatabase.h"
#include "club/Person.h"
#include "club/PlayerVAV.h"
#include "club/Team.h"
#include "club/TeamLooksDatabases.h"
#include "club/TeamManager.h"
#include "club/TeamUserData.h"
#include "data/TitleData.h"
#include "match/session/TacticsDatabases.h"
#include "tests/backend/BackendFixture.h"

class ClubTest : public BackendFixture {
protected:
    using enum FootballerPosition;
    using Stat = FootballerStats::Stat;
    using Record = std::shared_ptr<FootballerUserData>;

    ClubTest() {
        app.SetEnabled(false); // the app doesn't boot
        Log::SetFilter(nullptr);
        // Assigning the whole struct puts the other services back to their defaults, so none is
        // left over from an earlier test.
        PlayfabFunctionUtilities::services = {.host = host};
        // These statics outlive a test, so each fixture points them to its own objects.
        Game::instance = game;
        PlayFabInterfaces::TitleData::holder = nullptr; // back to the built-in design data
        // MakeTeam gives its team the same ID, which makes it the club of the user who is logged
        // in.
        app.playfabAccountManager->clientPlayfabID = "PLAYER";
        Databases& databases = *app.databases;
        // The database members are initialised before this body runs, so they can be handed over
        // here and filled afterwards.
        databases.footballerDatabase.Set(footballers);
        databases.footballerVisualsDatabase.Set(visuals);
        databases.footballerUpgradeDatabase.Set(upgrades);
        databases.formationsDatabase.Set(formations);
        databases.teamKitDatabase.Set(kits);
        databases.teamEmblemDatabase.Set(std::make_shared<TeamEmblemDatabase>());
        databases.teamEmblemDatabase->data.push_back({.ID = 0});

        Formation formation{.id = 0, .name = "4-4-2"};
        // The order of this list gives the slot numbers. The number beside a position is its place
        // across the pitch, from 0.1 on the left to 0.9 on the right; the other coordinate is 0.5
        // for all slots.
        const std::pair<FootballerPosition, float> slots[] = {
            {GoalKeeper, 0.5f},       {DefenderLeft, 0.1f},     {DefenderCentre, 0.4f},
            {DefenderCentre, 0.6f},   {DefenderRight, 0.9f},    {MidfielderLeft, 0.1f},
            {MidfielderCentre, 0.4f}, {MidfielderCentre, 0.6f}, {MidfielderRight, 0.9f},
            {Striker, 0.4f},          {Striker, 0.6f}};
        // The ID is the number of slots so far, taken before the new one is added. The goalkeeper
        // gets 0 and the second striker 10, so an ID is also an index into the list.
        for (auto& [position, y] : slots)
            formation.positionData.push_back(
                {.formationPositionID = static_cast<int32_t>(formation.positionData.size()),
                 .slotPosition = position,
                 .pitchPosition01 = {0.5f, y}});
        formations->formations.push_back(formation);

        upgrades->footballerUpgradeTables.resize(14);
        kits->data = {
            {.ID = 0, .isComponentKit = true, .primaryColour = "#ff0000", .secondaryColour = "#0000ff"}};
    }

    // Adds a footballer together with a visual that refers to him. Change the entry through the
    // returned reference before adding the next one, as the list may move its entries when it
    // grows.
    FootballerDatabaseEntry& Add(int32_t inId, std::vector<FootballerPosition> inPositions, int32_t inOverall,
                                 Rarity inRarity = Rarity::Common) {
        FootballerDatabaseEntry entry{.id = inId, .visualID = -1, .preferedPosition = std::move(inPositions)};
        // All stats get the same value, so a footballer's worth doesn't depend on how they are
        // weighted: 60 points make each of them 0.15.
        entry.stats.stats.fill(static_cast<float>(inOverall) / 400);
        entry.rarity = inRarity;
        // Visuals are numbered from 1 on in the order of adding, whatever the footballer's own ID.
        // The size is read before the new visual goes in, so the first one gets 1.
        visuals->data.push_back({.id = static_cast<int32_t>(visuals->data.size()) + 1,
                                 .dataID = inId,
                                 .visualsAvailable = true,
                                 .firstName = "Footballer",
                                 .lastName = "N" + std::to_string(inId),
                                 .country = Nationality::Country::Spain});
        return footballers->data.emplace_back(std::move(entry));
    }
    // One footballer for each slot, with ids counted from `inFirst` on.
    void AddEleven(int32_t inFirst, int32_t inOverall) {
        // AddEleven(1, 60) makes 1 the goalkeeper and 11 the second striker, each with his slot's
        // position as the preferred one.
        for (const auto& slot : formations->formations[0].positionData)
            Add(inFirst + slot.formationPositionID, {slot.slotPosition}, inOverall);
    }

    static Record Reserve(int32_t inId) {
        auto record = std::make_shared<FootballerUserData>();
        record->id = inId;
        // Every record points to the visual of the footballer added first, so a test has to add at
        // least one before it makes a team.
        record->visualID = 1;
        return record;
    }
    static Record Starter(int32_t inId, int32_t inSlot) {
        Record record = Reserve(inId);
        // The slot is all that sets a starter apart from a reserve here; it refers to
        // formationPositionID.
        record->fPosID = inSlot;
        return record;
    }
    // Counterpart to AddEleven: with the same first ID, each footballer starts in the slot whose
    // position he prefers.
    static std::vector<Record> Eleven(int32_t inFirst) {
        std::vector<Record> records;
        for (int32_t slot = 0; slot < 11; slot++)
            records.push_back(Starter(inFirst + slot, slot));
        return records;
    }

    // The user's club.
    Team& MakeTeam(std::vector<Record> inStarters, std::vector<Record> inSubs = {},
                   std::vector<Record> inReserves = {}) {
        auto team = std::make_shared<Team>();
        team->isPlayerTeam = true;
        // The data is filled in before the squad manager is used, since that works on these
        // records.
        team->data->teamUserData = std::make_shared<TeamUserData>();
        team->data->squadUserData = std::make_shared<SquadUserData>();
        team->data->squadUserData->startingEleven = std::move(inStarters);
        team->data->squadUserData->subFootballers = std::move(inSubs);
        team->data->squadUserData->reserveFootballers = std::move(inReserves);
        team->SetPlayFabID("PLAYER");
        // Makes the footballers from the records; their stats can be worked out only after that.
        team->squadManager.GenerateFootballers();
        team->squadManager.RefreshAllPlayerStats();
        // The player keeps the team alive, so the returned reference is good until the next
        // MakeTeam replaces it or the test ends.
        game.player->team = team;
        return *team;
    }

    std::shared_ptr<FootballerDatabase> footballers = std::make_shared<FootballerDatabase>();
    std::shared_ptr<FootballerVisualsDatabase> visuals = std::make_shared<FootballerVisualsDatabase>();
    std::shared_ptr<FootballerUpgradeDatabase> upgrades = std::make_shared<FootballerUpgradeDatabase>();
    std::shared_ptr<FormationsDatabase> formations = std::make_shared<FormationsDatabase>();
    std::shared_ptr<TeamKitDatabase> kits = std::make_shared<TeamKitDatabase>();

    // Created along with the members, so the constructor's body can disable it before its first
    // frame. It belongs to the host's object and goes with it.
    App& app = host.GetObject().Add<App>();
    Game game;
};

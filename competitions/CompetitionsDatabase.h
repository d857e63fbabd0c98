#pragma once
// The competitions: names, pictures, entry fees and what each placing earns.

#include "data/DatabaseScriptableObject.h"

struct CompetitionsDatabase : DatabaseScriptableObject {
    CLASS_ENUM(Competition, Cup, SuperCup, ChampionsCup, EliteLeague, CareerLeague, FriendsCompetition,
               FriendsKnockout, FriendsGroupStage, FriendlyMatch, SuperLeagueCup, TournamentEvent, StarLeague,
               VIPLeague, Count)
    // How far a club has come. Round1 is the loser of the final, Round2 one of the round before, and so on;
    // GroupStage is a club without a knockout match.
    CLASS_ENUM(Classification, None = -1, Champion, Round1, Round2, Round3, Round4, Round5, Round6,
               GroupStage)
    CLASS_ENUM(ItemType, Money, Influence, CareerXP, PackID, SuperLeagueCupTicket, LegendaryFootballer)

    // An amount, or the id of a pack.
    struct CompetitionItemEntry {
        ItemType itemType = ItemType::Money;
        std::string itemString;
        RECORD(CompetitionItemEntry, itemType, itemString)
    };

    // `rewardString` has such a text for each of the types.
    struct CompetitionReward {
        Classification classification = Classification::Champion;
        std::vector<ItemType> rewardType;
        std::vector<std::string> rewardString;
        RECORD(CompetitionReward, classification, rewardType, rewardString)

        std::string GetReward(ItemType inType) const;            // empty if there is none of it
        std::vector<CompetitionItemEntry> GetSortedData() const; // the most valuable kinds first
    };

    struct CompetitionDatabaseEntry {
        int32_t ID = 0;
        std::string nameID;
        std::string description;
        Competition competition = Competition::Cup;
        std::vector<CompetitionReward> rewards;
        std::string icon;
        std::string largeIcon;
        std::string trophy;
        std::string trophySilhouette;
        std::string trophyIcon;
        std::vector<CompetitionItemEntry> entryFee;
        std::vector<CompetitionItemEntry> entryRewards;
        int32_t teamCount = 0;
        RECORD(CompetitionDatabaseEntry, ID, nameID, description, competition, rewards, icon, largeIcon,
               trophy, trophySilhouette, trophyIcon, entryFee, entryRewards, teamCount)

        // The scenes of its trophy in 3D, and of what is shown until it is won.
        std::string GetTrophyGameObject() const;
        std::string GetTrophySilhouetteGameObject() const;
        std::string GetName() const; // in the user's language, or as friends have named it
        const CompetitionReward& GetReward(Classification inClassification) const; // throws without one
        std::string GetEntryPack() const; // the id of the pack that comes with entering; empty for none
    };

    std::vector<CompetitionDatabaseEntry> data;
    DERIVED_RECORD(CompetitionsDatabase, DatabaseScriptableObject, data)

    // Null if there is none.
    const CompetitionDatabaseEntry* GetCompetitionEntry(int32_t inID) const;
    const CompetitionDatabaseEntry* GetCompetitionEntry(Competition inCompetition) const;
};

/*
 * Reads a club's records from their texts and completes them, using two tables that the record
 * classes fill from their own .cpp files during static initialisation.
 */
#include "backend/SaveData.h"

RECORD_TYPE(SaveData)

std::vector<Field>& SaveData::LateFields() {
    // Local, so that it exists as soon as the first static initialiser registers a field.
    static std::vector<Field> fields;
    return fields;
}

std::map<std::string_view, SaveData::Completion>& SaveData::Completions() {
    static std::map<std::string_view, Completion> completions;
    return completions;
}

void SaveData::Parse(const std::map<std::string, std::string>& inTexts) {
    for (const Field& field : Type().fields)
        ReadUserData(inTexts, *field.type, field.In(this));
}

void SaveData::Validate() {
    // In this order: later ones look at earlier ones.
    for (std::string_view field :
         {"leagueUserData", "stadiumUserData", "playerUserData", "teamUserData", "sponsorUserData",
          "teamCustomisationUserData", "squadUserData", "freeRewardUserData"}) {
        auto completion = Completions().find(field);
        // Classes without a Validate of their own have no entry.
        if (completion != Completions().end()) completion->second(*this);
    }
}

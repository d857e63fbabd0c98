#include "data/LocalisationUtility.h"

#include "Code/Criteria/CriteriaManager.h"
#include "data/Databases.h"
#include "data/SpecialStringsDatabase.h"
#include "platform/base/Log.h"

void LocalisationUtility::GetData(const std::string& inName, std::string& ioText) {
    try {
        CriteriaValue value =
            CriteriaManager::GetDatabases().specialStringsDatabase->GetEntry(inName).GetData();
        ioText += value.IsNone() ? inName : value.ToText();
    } catch (const std::exception& exception) {
        Log::Error("Could not parse: " + inName + "\n" + exception.what());
    }
}

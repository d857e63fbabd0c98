#include "data/LocalisationUtility.h"

#include "Code/Criteria/CriteriaManager.h"
#include "data/Databases.h"
#include "data/SpecialStringsDatabase.h"
#include "platform/base/Log.h"
#include "platform/text/RichText.h"

void LocalisationUtility::GetData(const std::string& inName, std::string& ioText) {
    try {
        CriteriaValue value =
            CriteriaManager::GetDatabases().specialStringsDatabase->GetEntry(inName).GetData();
        std::string text = value.IsNone() ? inName : value.ToText();
        // Players write names; into {String1} to {String4} the game puts texts of its own, with their tags.
        ioText += inName.starts_with("String") ? text : RichText::Escape(text);
    } catch (const std::exception& exception) {
        Log::Error("Could not parse: " + inName + "\n" + exception.what());
    }
}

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
        // Names are escaped, because users type them. {String1} to {String4} hold texts of the game, whose
        // tags count.
        ioText += inName.starts_with("String") ? text : RichText::Escape(text);
    } catch (const std::exception& exception) {
        Log::Error("Could not parse: " + inName + "\n" + exception.what());
    }
}

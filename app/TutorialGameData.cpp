/*
 * Loads the steps of one tutorial version from its JSON file, whose name follows from the version.
 */
#include "career/TutorialGameData.h"

#include "platform/base/Files.h"
#include "platform/base/RecordJson.h"

#include <stdexcept>

RECORD_TYPE(TutorialStepGameData)
RECORD_TYPE(TutorialBranchData)
RECORD_TYPE(TutorialGameData)

std::string_view TutorialGameData::NameOf(TutorialVersion inVersion) {
    switch (inVersion) {
    case TutorialVersion::A:
        return "Tutorial";
    case TutorialVersion::C:
        return "TutorialC";
    // Any version other than A and C uses the steps of TutorialB.
    default:
        return "TutorialB";
    }
}

TutorialGameData TutorialGameData::Load(TutorialVersion inVersion) {
    std::string path = "content/Data/" + std::string(NameOf(inVersion)) + ".json";
    auto file = Files::Read(path);
    // The tutorial can't do without its steps, so a missing file throws instead of giving an empty
    // tutorial.
    if (!file) throw std::runtime_error(path + " is missing");
    TutorialGameData data;
    FromJsonText(std::string(file->begin(), file->end()), ValueTypeOf<TutorialGameData>, &data,
                 JsonForm::Stored);
    return data;
}

#include "data/Database.h"

#include "platform/base/Files.h"
#include "platform/base/Json.h"
#include "platform/base/RecordJson.h"

void DatabaseFiles::Load(const std::string& inName, const ValueType& inType, void* outDatabase) {
    std::string path = folder + "/" + inName + ".json";
    auto file = Files::Read(path);
    if (!file) return;
    try {
        FromJsonText(AsText(*file), inType, outDatabase, JsonForm::Stored);
    } catch (const JsonError& error) {
        throw JsonError(path + ": " + error.what());
    }
}

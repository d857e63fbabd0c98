#include "ui/competitions/UINewspaperEntry.h"

#include "competitions/MediaDatabases.h"
#include "data/Databases.h"
#include "platform/ui/Label.h"

COMPONENT_TYPE(UINewspaperEntry)

void UINewspaperEntry::Setup(const std::string& inHeader, const std::string& inSubHeader) {
    outletLabel->SetText(Databases::Get().mediaOutletDatabase->GetRandomOutlet().name);
    header1Label->SetText(inHeader);
    subHeader1Label->SetText(inSubHeader);
}

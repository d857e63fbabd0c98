#include "ui/competitions/UINewspaperEntry.h"

#include "data/Databases.h"
#include "data/Localisation.h"
#include "platform/ui/Label.h"

COMPONENT_TYPE(UINewspaperEntry)

void UINewspaperEntry::Setup(const NewspaperHeadllinesDatabase::NewspaperHeadllinesDatabaseEntry& inStory) {
    outletLabel->SetText(Databases::Get().mediaOutletDatabase->GetRandomOutlet().name);
    header1Label->SetText(Localisation::Localise(inStory.GetHeadlineID()));
    subHeader1Label->SetText(Localisation::Localise(inStory.GetSubHeadlineID()));
}

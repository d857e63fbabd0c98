#include "economy/GDPR_CountriesDatabase.h"

RECORD_TYPE(GDPR_CountriesDatabase)
RECORD_TYPE(GDPR_CountriesDatabase::CountryData)

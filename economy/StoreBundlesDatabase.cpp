/*
 * Applies RECORD_TYPE to the bundle database and the records inside it.
 */
#include "economy/StoreBundlesDatabase.h"

RECORD_TYPE(StoreBundleFootballerPack)
RECORD_TYPE(StoreBundleFootballerPool)
RECORD_TYPE(StoreBundleCustomData)
RECORD_TYPE(StoreBundleEntry)
RECORD_TYPE(StoreBundleEntry::CatalogItemData)
RECORD_TYPE(StoreBundlesDatabase)

/*
 * Lists for `RECORD` the fields of the bundle records, each inner type ahead of the one that holds
 * it.
 */
#include "assets/bundles/BundleRecords.h"

namespace Orvane {

RECORD(BundleManifest::Bundle, name, hash, dependencies, variant);
RECORD(BundleManifest, bundles);
RECORD(AssetMapFile::Resource, name, extension, uniqueId, bundle);
RECORD(AssetMapFile, resources);
RECORD(DownloadInformationFile::Kind, downloadType, bundles);
RECORD(DownloadInformationFile, kinds);

}  // namespace Orvane

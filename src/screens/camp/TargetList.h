// Downloaded files that the device can do without: what is needed again is fetched again.
//
//     TargetList::Reduce(TargetList::Kind::Sound, this);
#pragma once

#include "assets/LocalFileManager.h"
#include "assets/bundles/BundleIndex.h"

namespace Orvane {

class TargetList {
public:
    enum class Kind { Others, Sound };

    // Asks the server what has gone out of use, and the player whether it may go. Then the game begins anew.
    static void Reduce(Kind kind, Owner owner);

    TargetList(Kind kind, const std::vector<std::string>& unusedBundles, const std::vector<std::string>& unusedPictures);
    int64_t GetDeleteFileSize() const;
    std::string GetSizeText() const;  // in megabytes

private:
    void Confirm(Owner owner) const;
    static void Delete(TargetList targets);
    int GetName() const;

    Kind kind;
    std::vector<BundleIndex::Entry> bundles;
    std::vector<LocalFileUtility::LocalFileManager::Entry> files;
};

}  // namespace Orvane

// Downloads of bundles.
#pragma once

#include "engine/Std.h"

namespace Orvane {

class DownloadManager {
public:
    // Of the bundles that are being fetched.
    int downloadMaxCount = 0, downloadedNowCount = 0;
    float GetProgressByCountPercent() const {
        return downloadMaxCount ? float(downloadedNowCount) / float(downloadMaxCount) * 100 : 0;
    }

    void Update();
    void Reset();
};

}  // namespace Orvane

// One file on its way from the content server. It is given up when nothing arrives for as long as the server
// allows, and asked for again by itself when the host could not be reached.
#pragma once

#include "engine/Std.h"

namespace Orvane {

class HttpTransfer;

class BundleTransfer {
public:
    // Each retry by the player gives it more time. A file of many megabytes comes only where its size was announced.
    BundleTransfer(std::string url, int32_t retryCount, uint64_t size = 0);
    ~BundleTransfer();
    BundleTransfer(BundleTransfer&&) = default;
    BundleTransfer& operator=(BundleTransfer&&) = default;

    bool Update(float frameTime);  // once a frame; false: it has ended, with an error or its data
    std::string error;
    void GiveUp(std::string why);
    std::string TakeData();

private:
    std::string FindError() const;
    void Send();

    std::string url;
    uint64_t size;
    std::shared_ptr<HttpTransfer> transfer;
    float timeout;
    float timeWithoutProgress = 0;
    size_t receivedBefore = 0;
    int autoRetriesLeft;
};

}  // namespace Orvane

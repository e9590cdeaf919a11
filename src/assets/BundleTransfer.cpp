/*
 * Fetches one file over HTTP and watches it frame by frame. Construction starts the request,
 * Update is then called until it returns false, and an empty error at that point means that the
 * data can be taken. A filled error ends the transfer for good, and Update tests it before it
 * touches the transfer, since that pointer can be null by then.
 */
#include "assets/BundleTransfer.h"

#include "core/Singleton.h"
#include "engine/Http.h"
#include "net/Utility.h"

namespace Orvane {

BundleTransfer::BundleTransfer(std::string url, int32_t retryCount, uint64_t size)
    : url(std::move(url)),
      size(size),
      timeout(WebNetwork::Utility::AssetTimeoutLimit().At(retryCount)),
      autoRetriesLeft(WebNetwork::Utility::AUTO_RETRY_COUNT_FOR_ASSETBUNDLE) {
    // The parameter of the same name has been moved from by now, so the test must read the member.
    if (this->url.empty()) error = "downloadUrl = null or Empty Error!!";
    else Send();
}

BundleTransfer::~BundleTransfer() = default;

void BundleTransfer::Send() {
    HttpRequest request{url, "", ""};
    request.largestAnswer = std::max<uint64_t>(request.largestAnswer, size);
    transfer = Singleton<Http>::Instance().Send(request);
    // The new transfer starts without data; a count left from the old one, say 500 bytes, would
    // make its first 500 bytes look like silence.
    timeWithoutProgress = 0;
    receivedBefore = 0;
}

std::string BundleTransfer::FindError() const {
    if (!transfer->isDone || !transfer->error.empty()) return transfer->error;
    if (transfer->status >= 400) return "The server answered with status " + std::to_string(transfer->status);
    return transfer->data.empty() ? "Download File Size Zero Error!!" : "";
}

bool BundleTransfer::Update(float frameTime) {
    if (!error.empty()) return false;
    error = FindError();
    if (error.find("destination host") != error.npos && Singleton<Http>::Instance().isNetworkReachable() && autoRetriesLeft > 0) {
        --autoRetriesLeft;
        error.clear();
        Send();
        return true;
    }
    if (!error.empty() || transfer->isDone) return false;

    timeWithoutProgress = transfer->data.size() > receivedBefore ? 0 : timeWithoutProgress + frameTime;
    receivedBefore = transfer->data.size();
    if (timeWithoutProgress < timeout) return true;
    GiveUp("Timeout Error, CurrentTimeout(" + std::to_string(timeout) + ") <= m_timeout(" + std::to_string(timeWithoutProgress) + ")");
    return false;
}

void BundleTransfer::GiveUp(std::string why) {
    error = std::move(why);
    transfer.reset();
}

std::string BundleTransfer::TakeData() { return std::move(transfer->data); }

}  // namespace Orvane

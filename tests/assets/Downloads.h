// A client that knows its content server, as after the service's start.
#pragma once

#include "Play.h"
#include "assets/DownloadManager.h"
#include "assets/Handout.h"
#include "core/Global.h"
#include "net/GlobalData.h"

namespace Orvane {

struct Downloads : Play {
    Downloads() : Play({"Home"}) { MeetServer(); }
    void MeetServer() {
        GlobalData::Instance().res_url = server.Address() + "/resources";
        GlobalData::Instance().SetResVersion(server.resourceVersion);
        GlobalData::Instance().UpdateResVersion();
        server.TakeRequests();
    }
    // Until it is known which bundles there are.
    bool StartResources() {
        bool isReady = false;
        Global::downloadManager().InitializeResourceSystem([&] { isReady = true; });
        return Until([&] { return isReady; });
    }
    std::string Path(const std::string& name) { return "/resources/android/1/" + BundleNames::ToKey(name); }
};

}  // namespace Orvane

/*
 * Points the client at the play's own server and resource version, starts the resource system and
 * runs the play until it is ready.
 */
#include "StartDownloads.h"

#include <gtest/gtest.h>

#include "Play.h"
#include "assets/DownloadManager.h"
#include "assets/ResourceSystem.h"
#include "core/Global.h"
#include "net/GlobalData.h"

namespace Orvane {

void StartDownloads(Play& play) {
    GlobalData& session = GlobalData::Instance();
    session.res_url = play.server.Address() + "/resources";
    session.SetResVersion(play.server.resourceVersion);
    session.UpdateResVersion();
    Global::downloadManager().InitializeResourceSystem({});
    // A failure here is recorded, but the calling test goes on.
    EXPECT_TRUE(play.Until([] { return Global::resourceSystem().isReady; }));
}

}  // namespace Orvane

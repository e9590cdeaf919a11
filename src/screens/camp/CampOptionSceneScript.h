// The settings (scene 167): volumes, which notices the phone may show, and what is stored on it.
#pragma once

#include "net/records/Player.h"
#include "ui/element/UISceneBase.h"

namespace Orvane {

class CampOptionSceneScript : public UISceneBase, public IBackButton {
public:
    void OnBackEvent() override;

protected:
    void OnInitialize() override;
    void OnInEventPreStart() override;
    void OnInEventPost() override;
    void OnOutEventPre() override;
    void OnUpdate() override;

private:
    void ShowSettings();
    void MoveVolume(size_t slider, float value);
    void Reset();

    void WaitToSend();
    void SendNotices();

    void ShowDownloadSize();
    void DownloadAll();
    void ConfirmDownload();
    void EndDownload(bool isComplete);

    NwoPushNotice wanted, sent;  // as the player has switched them here, and as the server was told last
    int64_t changedTime = 0;     // of the last change that the server was not told; 0: it was told all
    int sending = 0;             // how often it has yet to answer
    bool isDownloading = false;  // or about to: the loading screen covers this one
    uint32_t music = 0;          // until then, since that screen has its own
};

}  // namespace Orvane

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

    void SwitchNotice(bool NwoPushNotice::*notice, bool isOn);
    void SendNotices();

    void ShowDownloadSize();
    void DownloadAll();
    void ConfirmDownload();
    void EndDownload(bool isComplete);

    NwoPushNotice wanted;     // as the player has switched them here
    int64_t changedTime = 0;  // of the last change that the server does not know; 0: it knows all
    bool isSending = false;
    bool isDownloading = false;  // or about to: the loading screen covers this one
};

}  // namespace Orvane

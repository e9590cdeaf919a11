// The menu behind the title's support button: account transfer, caches, contact, legal texts.
#pragma once

#include "ui/parts/DialogScene.h"

namespace Orvane {

class TitleSceneScript;

class SupportMenu : public DialogPartsBase {
public:
    explicit SupportMenu(TitleSceneScript& scene);

protected:
    void OnOpen() override;
    void OnClose() override;

private:
    void OnTransfer();
    void OnClearCache();
    void OnSupportSite();
    void OnPrivacyPolicy();
    void OnLicence();
    void OnReduceCache();
    void OpenMaintenanceDialog();

    TitleSceneScript& scene;
};

}  // namespace Orvane

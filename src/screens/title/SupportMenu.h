// The menu behind the title's support button: account transfer, caches, contact, legal texts.
#pragma once

#include "ui/element/UIElementObject.h"

namespace Orvane {

class TitleSceneScript;

class SupportMenu : public Object {
public:
    explicit SupportMenu(TitleSceneScript& scene);

    void Show(std::function<void()> onHide);
    void Hide();

private:
    enum class State { Idle, WaitInput, Dialog, Hide };

    void OnBack();
    void OnTransfer(bool isPressed);
    void OnClearCache();
    void OnSupportSite();
    void OnPrivacyPolicy();
    void OnLicence();
    void OnReduceCache();
    void OpenMaintenanceDialog();
    void ShowChoices(bool show);

    TitleSceneScript& scene;
    const UIElementObject root, back;
    State state = State::Idle;
    std::function<void()> onHide;
    std::function<void()> overrideBackButtonEvent;  // in place of hiding the menu
};

}  // namespace Orvane

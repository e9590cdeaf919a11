// The title: two logos, a notice, and the page on which a touch begins the game.
#pragma once

#include "core/Steps.h"
#include "screens/title/SupportMenu.h"
#include "screens/title/TouchPrompt.h"
#include "screens/title/WebApiServerInitializer.h"
#include "ui/element/UISceneBase.h"

namespace Orvane {

enum class TitleStateId { Initialize, CorporateLogo, BrenvoCorporateLogo, TrackingPermission, Notice, Entrance, SupportMenu, GameStart };

class TitleStateMachine;

class TitleSceneScript : public UISceneBase {
public:
    TitleSceneScript();
    ~TitleSceneScript() override;

    void InitializeApplication();  // reads what is saved and asks the service where the servers are
    void SetInteractable(bool isInteractable);
    void UpdateUserProfileId();

    UIElementObject titleRoot;
    WebApiServerInitializer serviceStart;
    std::unique_ptr<SupportMenu> supportMenu;
    std::unique_ptr<TouchPrompt> touchPrompt;
    std::unique_ptr<TitleStateMachine> stateMachine;
    EnumeratorController flows;

protected:
    void OnPreAwake() override;
    void OnInitialize() override;
    void OnUpdate() override;
    void OnOutEventPre() override;
};

}  // namespace Orvane

// The story scene. It plays one story at a time over whatever lies beneath, and waits hidden until the player asks for
// the next one. Its pieces are made once; pages move them.
#pragma once

#include "ui/element/UISceneBase.h"

namespace Orvane {

class ScenarioActorController;
class ScenarioBackGround;
class ScenarioBranch;
class ScenarioClient;
class ScenarioMessage;
class ScenarioMessageLog;
class ScenarioMovie;
class ScenarioNarration;
class ScenarioResourceManager;
class ScenarioSceneScript;
class ScenarioSepiaEffect;
class ScenarioSound;
class ScenarioStateMachine;
class ScenarioSystemUI;
class ScenarioTextWindow;
class ScenarioUIParts;

class ScenarioSceneScript : public UISceneBase {
public:
    ScenarioSceneScript();
    ~ScenarioSceneScript() override;

    std::unique_ptr<ScenarioResourceManager> resourceManager;
    std::unique_ptr<ScenarioSystemUI> systemUI;
    std::unique_ptr<ScenarioTextWindow> textWindow;
    std::unique_ptr<ScenarioNarration> narration;
    std::unique_ptr<ScenarioBackGround> backGround;
    std::unique_ptr<ScenarioActorController> actorController;
    std::unique_ptr<ScenarioSepiaEffect> sepiaEffect;
    std::unique_ptr<ScenarioMovie> movie;
    std::unique_ptr<ScenarioBranch> branch;
    std::unique_ptr<ScenarioMessageLog> messageLog;
    std::unique_ptr<ScenarioMessage> messagePlayer;
    std::unique_ptr<ScenarioSound> soundPlayer;
    std::unique_ptr<ScenarioClient> client;

    bool IsPlaying() const;
    void Stop();    // the story is over, and nobody hears of it
    void Pause();   // it hides, until …
    void Resume();

    // For its states.
    void InitializeAll();
    void ReleaseAll();
    void SetEnable(bool isEnable);
    void PlayClosingAnimation();
    bool IsFinishClosingAnimation() const;
    void SkipPresentation();  // all of the page is seen at once

    void DeliverUIEvents(UIEventManagement events) override;

protected:
    void OnPreAwake() override;
    void OnInitialize() override;
    void OnUpdate() override;
    void OnRelease() override;

private:
    std::vector<ScenarioUIParts*> GetAllUI() const;
    std::unique_ptr<ScenarioStateMachine> stateMachine;
};

}  // namespace Orvane

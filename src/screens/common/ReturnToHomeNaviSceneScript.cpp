// Where the client goes when the day has changed: it tells the player, logs in again and comes home.
#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/MsgId.h"
#include "core/TransitionController.h"
#include "data/TutorialSystemManager.h"
#include "screens/quest/QuestUtility.h"
#include "screens/title/LoginFunctionUtility.h"
#include "tables/Accessor.h"
#include "tables/Scenes.h"
#include "ui/element/UISceneBase.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

class ReturnToHomeNaviSceneScript : public UISceneBase {
protected:
    void OnInEventPost() override {
        UISceneBase::OnInEventPost();
        Singleton<TutorialSystemManager>::Instance().Reset();
        QuestUtility::RefleshTemporaryQuestData(false);
        Tell();
    }

private:
    void Tell() {
        Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonClose, MsgId::DATE_HAS_BEEN_CHANGED_Header,
                                                     MsgId::DATE_HAS_BEEN_CHANGED, this, {}, [this](DialogButton) { Login(); });
    }
    // There is nothing else to do here, so a login that failed is offered again.
    void Login() {
        LoginFunctionUtility::CallApiLogin(
            this, [] { Global::transitionController().ResetScene(SCENES::HomeNavi); }, [this](int32_t, std::string_view) { Tell(); },
            [this] { Tell(); });
    }
};
SCENE_SCRIPT(ReturnToHomeNaviSceneScript);

}  // namespace Orvane

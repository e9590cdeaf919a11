#include "screens/common/WebViewDialogSceneScript.h"

#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/MsgId.h"
#include "core/SceneController.h"
#include "core/Singleton.h"
#include "engine/Http.h"
#include "engine/ui/Controls.h"
#include "scenes/WebViewDialog.h"
#include "ui/WebView.h"
#include "ui/event/EventSystemController.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::WebViewDialog;

SCENE_SCRIPT(WebViewDialogSceneScript);

void WebViewDialogSceneScript::Show(std::vector<std::string> urls) {
    Global::sceneController().EnsureLoaded(SceneId, [urls = std::move(urls)] {
        if (auto* dialog = Global::sceneController().FindSceneBase<WebViewDialogSceneScript>(SceneId)) dialog->OpenURLs(urls);
    });
}

void WebViewDialogSceneScript::OpenURLs(const std::vector<std::string>& urls) {
    for (const std::string& url : urls) AddOpenUrl(url);
}

bool WebViewDialogSceneScript::AddOpenUrl(const std::string& url) {
    if (url.empty() || std::ranges::count(waiting, url) > 0) return false;
    waiting.push_back(url);
    return true;
}

void WebViewDialogSceneScript::OnInitialize() {
    dialog = std::make_shared<DialogPartsBase>(*this, Canvas_uiWebViewDialog01, Node_uiWebViewDialog01_Dialogset, Btn_Dialog_BtnCloses);
    dialog->OnClick(Btn_Dialog_BtnCloses, [this] { Close(); });
    page = &GetElement(TxtLabel_Content_Page).GetSceneObject()->GetOrAdd<WebView>();
}

void WebViewDialogSceneScript::OnUpdate() {
    if (Global::dialogManger().IsOpenErrorDialog()) {
        Close();
        waiting.clear();
        inputLock = nullptr;
        return;
    }
    if (!dialog->IsHideAnimationEnd() || waiting.empty()) return;
    const std::string url = std::move(waiting.front());
    waiting.pop_front();
    OpenDialog(url);
}

void WebViewDialogSceneScript::OpenDialog(const std::string& url) {
    dialog->Open(this, [this, url] {
        if (Singleton<Http>::Instance().isNetworkReachable()) {
            page->Load(url);
            if (auto* area = GetElement(ScrRect_Page_ScrollView).GetComponent<ScrollRect>()) area->SetNormalizedPosition({0, 1});
            return;
        }
        Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonClose, MsgId::err_NOTICE_NOTREACHABLE_Header, MsgId::err_NOTICE_NOTREACHABLE);
        Close();
    });
    inputLock = nullptr;
}

void WebViewDialogSceneScript::Close() {
    if (!dialog->IsShowAnimationEnd()) return;
    page->Hide();
    dialog->Close(this, [this] {
        if (!waiting.empty()) inputLock = EventSystemController::Instance().Lock("WebViewDialog");
    });
}

}  // namespace Orvane

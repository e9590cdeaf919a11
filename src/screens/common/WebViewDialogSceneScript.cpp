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
#include "ui/event/InputBackKeyController.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::WebViewDialog;

SCENE_SCRIPT(WebViewDialogSceneScript);

constexpr std::string_view EventSystemKeyOnOpenClose = "WebViewDialogOnOpenClose";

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
    GetElement(Canvas_uiWebViewDialog01).SetActive(false);
    page = &GetElement(TxtLabel_Content_Page).GetSceneObject()->GetOrAdd<WebView>();
    eventDistributor.AddListenerById(Canvas_uiWebViewDialog01, [this](UIEvent& event) {
        if (event.eventType == UIEventType::BackKey) Close();
    });
    OnClick(Btn_Dialog_BtnCloses, [this] { Close(); });
}

void WebViewDialogSceneScript::OnUpdate() {
    if (Global::dialogManger().IsOpenErrorDialog()) {
        Close();
        waiting.clear();
        if (std::exchange(keepsLock, false)) EventSystemController::Instance().SetEnabled(true, EventSystemKeyOnOpenClose);
        return;
    }
    if ((state != State::None && state != State::Close) || waiting.empty()) return;
    const std::string url = std::move(waiting.front());
    waiting.pop_front();
    OpenDialog(url);
}

// One lock is held while the dialog comes and one while it goes; between two pages it stays.
void WebViewDialogSceneScript::OpenDialog(const std::string& url) {
    if (!std::exchange(keepsLock, false)) EventSystemController::Instance().SetEnabled(false, EventSystemKeyOnOpenClose);
    state = State::Opening;
    const UIElementObject canvas = GetElement(Canvas_uiWebViewDialog01);
    canvas.SetActive(true);
    Global::inputBackKeyController().Add(canvas);
    GetElement(Node_uiWebViewDialog01_Dialogset).PlayAnimation("In", this, [this, url] {
        EventSystemController::Instance().SetEnabled(true, EventSystemKeyOnOpenClose);
        state = State::Open;
        if (Singleton<Http>::Instance().isNetworkReachable()) {
            page->Load(url);
            if (auto* area = GetElement(ScrRect_Page_ScrollView).GetComponent<ScrollRect>()) area->SetNormalizedPosition({0, 1});
            return;
        }
        Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonClose, MsgId::err_NOTICE_NOTREACHABLE_Header, MsgId::err_NOTICE_NOTREACHABLE);
        Close();
    });
}

void WebViewDialogSceneScript::Close() {
    if (state != State::Open) return;
    EventSystemController::Instance().SetEnabled(false, EventSystemKeyOnOpenClose);
    state = State::Closing;
    page->Hide();
    GetElement(Node_uiWebViewDialog01_Dialogset).PlayAnimation("Out", this, [this] {
        keepsLock = !waiting.empty();
        if (!keepsLock) EventSystemController::Instance().SetEnabled(true, EventSystemKeyOnOpenClose);
        Global::inputBackKeyController().Remove(GetElement(Canvas_uiWebViewDialog01));
        GetElement(Canvas_uiWebViewDialog01).SetActive(false);
        state = State::Close;
    });
}

}  // namespace Orvane

/*
 * Shows queued web pages in a dialog, one at a time. Addresses gather in a waiting list; OnUpdate
 * takes the next one whenever the dialog is fully hidden, and OpenDialog loads it once the dialog
 * has opened. Between two pages an input lock covers the gap from the end of one closing to the
 * next opening. The first-notice variant changes the page inside the open dialog instead. An error
 * dialog ends it all and empties the list.
 */
#include "screens/common/WebViewDialogSceneScript.h"

#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/MsgId.h"
#include "core/SceneController.h"
#include "core/Singleton.h"
#include "engine/Http.h"
#include "scenes/WebViewDialog.h"
#include "scenes/WebViewDialogFirstNotice.h"
#include "tables/Scenes.h"
#include "ui/WebView.h"
#include "ui/event/EventSystemController.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

SCENE_SCRIPT(WebViewDialogSceneScript);
SCENE_SCRIPT(WebViewDialogFirstNoticeSceneScript);

WebViewDialogSceneScript::WebViewDialogSceneScript()
    : WebViewDialogSceneScript([] {
          using namespace UIElement::WebViewDialog;
          return Elements{Canvas_uiWebViewDialog01, Node_uiWebViewDialog01_Dialogset, Btn_Dialog_BtnCloses, TxtLabel_Content_Page,
                          ScrRect_Page_ScrollView};
      }()) {}

void WebViewDialogSceneScript::Show(std::vector<std::string> urls) {
    // Loading belongs to nobody, so the pages are shown even if the caller has gone by then.
    Global::sceneController().EnsureLoaded(SCENES::WebViewDialog, Owner::Nobody(), [urls = std::move(urls)] {
        if (auto* dialog = Global::sceneController().FindSceneBase<WebViewDialogSceneScript>(SCENES::WebViewDialog)) dialog->OpenURLs(urls);
    });
}

void WebViewDialogSceneScript::OpenURLs(const std::vector<std::string>& urls) {
    for (const std::string& url : urls) AddOpenUrl(url);
}

bool WebViewDialogSceneScript::AddOpenUrl(const std::string& url) {
    // An empty address must not get in, since TakeNextUrl returns an empty string for "none
    // waits". Only waiting addresses count as duplicates: the page on view has left the list and
    // can be queued again.
    if (url.empty() || std::ranges::count(waiting, url) > 0) return false;
    waiting.push_back(url);
    return true;
}

void WebViewDialogSceneScript::OnInitialize() {
    dialog = std::make_shared<DialogPartsBase>(*this, elements.canvas, elements.frame, elements.close);
    dialog->OnClick(elements.close, [this] { OnPressClose(); });
    page = &GetElement(elements.page).GetSceneObject()->GetOrAdd<WebView>();
}

void WebViewDialogSceneScript::OnUpdate() {
    if (Global::dialogManger().IsOpenErrorDialog()) {
        // Close does nothing until the dialog is fully shown, so this is repeated each frame while
        // the error stands. The lock goes last, as the callback of Close may take it.
        Close();
        waiting.clear();
        inputLock = nullptr;
        return;
    }
    if (!dialog->IsHideAnimationEnd()) return;
    if (const std::string url = TakeNextUrl(); !url.empty()) OpenDialog(url);
}

std::string WebViewDialogSceneScript::TakeNextUrl() {
    if (waiting.empty()) return "";
    std::string url = std::move(waiting.front());
    waiting.pop_front();
    return url;
}

void WebViewDialogSceneScript::OpenDialog(const std::string& url) {
    dialog->Open(this, [this, url] {
        if (Singleton<Http>::Instance().isNetworkReachable()) {
            ChangePage(url);
            return;
        }
        Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonClose, MsgId::err_NOTICE_NOTREACHABLE_Header,
                                                     MsgId::err_NOTICE_NOTREACHABLE);
        Close();
    });
    // Ends the lock taken when the previous page closed; the dialog is opening by now.
    inputLock = nullptr;
}

void WebViewDialogSceneScript::ChangePage(const std::string& url) {
    if (url.empty()) return;
    page->Load(url);
    // The pages share one scroll view, which would otherwise stay where the last page was left.
    GetElement(elements.scroll).ScrollToTop();
}

void WebViewDialogSceneScript::Close() {
    if (!dialog->IsShowAnimationEnd()) return;
    page->Hide();
    // Locks input only if another page waits, since OpenDialog is what releases it in the normal
    // course.
    dialog->Close(this, [this] {
        if (!waiting.empty()) inputLock = EventSystemController::Instance().Lock("WebViewDialog");
    });
}

// Fills the same roles with other element ids, so the base class drives both layouts.
WebViewDialogFirstNoticeSceneScript::WebViewDialogFirstNoticeSceneScript()
    : WebViewDialogSceneScript([] {
          using namespace UIElement::WebViewDialogFirstNotice;
          return Elements{Canvas_uiWebViewDialogHomeNotice, Node_uiWebViewDialogHomeNotice_Dialogset, Btn_Dialog_BtnCloses,
                          TxtLabel_Content_Page, ScrRect_Page_ScrollView};
      }()) {}

void WebViewDialogFirstNoticeSceneScript::OnPressClose() {
    // With three pages queued, OnUpdate opens the first, two presses bring the second and third,
    // and the third press closes the dialog.
    if (const std::string next = TakeNextUrl(); !next.empty()) ChangePage(next);
    else Close();
}

}  // namespace Orvane

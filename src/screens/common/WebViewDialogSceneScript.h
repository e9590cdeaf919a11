// Web pages inside the game, one after another.
#pragma once

#include "ui/parts/DialogScene.h"

namespace Orvane {

class WebView;

class WebViewDialogSceneScript : public UISceneBase {
public:
    WebViewDialogSceneScript();

    // Loads the dialog when it is not there.
    static void Show(std::string url) { Show(std::vector{std::move(url)}); }
    static void Show(std::vector<std::string> urls);

    void Open(const std::string& url) { AddOpenUrl(url); }
    void OpenURLs(const std::vector<std::string>& urls);
    bool AddOpenUrl(const std::string& url);  // each waits once
    bool IsClosed() const { return dialog->IsHideAnimationEnd() && waiting.empty(); }
    void ChangePage(const std::string& url);  // of the open dialog
    void Close();

protected:
    struct Elements {
        uint64_t canvas, frame, close, page, scroll;
    };
    explicit WebViewDialogSceneScript(const Elements& elements) : elements(elements) {}

    void OnInitialize() override;
    void OnUpdate() override;
    virtual void OnPressClose() { Close(); }
    std::string TakeNextUrl();  // empty: none waits

private:
    void OpenDialog(const std::string& url);

    const Elements elements;
    std::shared_ptr<DialogPartsBase> dialog;
    Ref<WebView> page;
    std::deque<std::string> waiting;
    std::shared_ptr<void> inputLock;  // from one page to the next
};

// Leafs through its pages in one frame.
class WebViewDialogFirstNoticeSceneScript : public WebViewDialogSceneScript {
public:
    WebViewDialogFirstNoticeSceneScript();

protected:
    void OnPressClose() override;
};

}  // namespace Orvane

// Web pages inside the game, one after another.
#pragma once

#include "ui/parts/DialogScene.h"

namespace Orvane {

class WebView;

class WebViewDialogSceneScript : public UISceneBase {
public:
    // Loads the dialog when it is not there.
    static void Show(std::string url) { Show(std::vector{std::move(url)}); }
    static void Show(std::vector<std::string> urls);

    void Open(const std::string& url) { AddOpenUrl(url); }
    void OpenURLs(const std::vector<std::string>& urls);
    bool AddOpenUrl(const std::string& url);  // each waits once
    bool IsClosed() const { return dialog->IsHideAnimationEnd() && waiting.empty(); }
    void Close();

protected:
    void OnInitialize() override;
    void OnUpdate() override;

private:
    void OpenDialog(const std::string& url);

    std::shared_ptr<DialogPartsBase> dialog;
    Ref<WebView> page;
    std::deque<std::string> waiting;
    std::shared_ptr<void> inputLock;  // from one page to the next
};

}  // namespace Orvane

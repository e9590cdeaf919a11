// Web pages inside the game, one after another.
#pragma once

#include "ui/element/UISceneBase.h"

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
    bool IsClosed() const { return (state == State::None || state == State::Close) && waiting.empty(); }
    void Close();

protected:
    void OnInitialize() override;
    void OnUpdate() override;

private:
    enum class State { None, Opening, Open, Closing, Close };
    void OpenDialog(const std::string& url);

    Ref<WebView> page;
    State state = State::None;
    std::deque<std::string> waiting;
    bool keepsLock = false;  // from one page to the next
};

}  // namespace Orvane

// Shows a web page inside the game, on an object that shows text. Phones have a view of their own for this;
// here a page is its texts.
#pragma once

#include "engine/SceneObject.h"

namespace Orvane {

class HttpTransfer;

class WebView : public ComponentOf<WebView> {
public:
    // Of the web, or the licences that the client has stored.
    void Load(const std::string& address);
    void Hide();

protected:
    void Update() override;
    Schedule WhenToRun() const override { return {.update = Order::Animators}; }

private:
    void Show(std::string_view text);

    std::shared_ptr<HttpTransfer> page;
};

// The texts of a page, with the tags of `TextLabel`.
std::string ReadWebPage(std::string_view html);

}  // namespace Orvane

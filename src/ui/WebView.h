// Shows a web page inside the game, on an object that shows text. Phones have a view of their own for this;
// here a page is its texts.
#pragma once

#include "engine/SceneObject.h"
#include "engine/ui/Input.h"

namespace Orvane {

class HttpTransfer;

// A touched link opens in the device's browser: one that is written as such, and one that the page's script
// hands over, as in onclick="app.call('https://…')".
struct WebLink {
    int begin, end;  // among the characters of the text
    std::string address;
};

// The texts of a page, with the tags of `TextLabel`.
std::string ReadWebPage(std::string_view html, std::vector<WebLink>* links = nullptr);

class WebView : public ComponentOf<WebView>, public PointerHandler {
public:
    // Of the web, or the licences that the client has stored.
    void Load(const std::string& address);
    void Hide();

    bool Takes(PointerKind kind) const override { return kind == PointerKind::Click; }
    void OnPointer(PointerEvent& event) override;

protected:
    void Update() override;
    Schedule WhenToRun() const override { return {.update = Order::Animators}; }

private:
    void Show(std::string_view html);

    std::shared_ptr<HttpTransfer> page;
    std::vector<WebLink> links;
};

}  // namespace Orvane

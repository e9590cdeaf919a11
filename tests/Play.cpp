#include "Play.h"

#include "engine/Clock.h"
#include "engine/Http.h"
#include "engine/Settings.h"
#include "engine/ui/Graphics.h"
#include "engine/ui/Input.h"

namespace Orvane {

Play::Play(const std::vector<std::string>& scenes) {
    OverrideSetting("service_host", server.Address());
    OverrideSetting("allow_plain_http", "yes");
    client = std::make_unique<Client>();
    client->Boot(scenes);
}

Play::~Play() {
    client.reset();
    Clock::Run();
}

void Play::Frame(float seconds) { client->Frame(seconds); }

void Play::Frames(int count) {
    while (count-- > 0) Frame();
}

void Play::Reply() {
    Http& http = Singleton<Http>::Instance();
    while (http.Update() > 0) http.Update(1000);
}

bool Play::Until(const std::function<bool()>& condition, int frames) {
    for (; frames > 0; --frames) {
        if (condition()) return true;
        Reply();
        Frame();
    }
    return condition();
}

SceneObject* Play::FindText(std::string_view text) const {
    std::function<SceneObject*(SceneObject&)> find = [&](SceneObject& object) -> SceneObject* {
        if (!object.IsActive()) return nullptr;
        if (auto* canvas = object.Get<Canvas>(); canvas && !canvas->IsEnabled()) return nullptr;
        if (auto* shown = object.Get<TextGraphic>(); shown && shown->text.find(text) != std::string::npos) return &object;
        for (SceneObject* child : object.GetChildren())
            if (SceneObject* found = find(*child)) return found;
        return nullptr;
    };
    for (const auto& scene : client->world.GetScenes())
        for (SceneObject* root : scene->GetRoots())
            if (SceneObject* found = find(*root)) return found;
    return nullptr;
}

bool Play::Tap(std::string_view text) {
    const SceneObject* object = FindText(text);
    if (!object) return false;
    const Rect area = object->GetRect();
    const Vector3 center = object->GetWorldMatrix().TransformPoint({area.x + area.width / 2, area.y + area.height / 2, 0});
    Input& input = GetInput(client->world);
    input.FingerDown(0, {center.x, center.y});
    Frame();
    input.FingerUp(0, {center.x, center.y});
    Frame();
    return true;
}

}  // namespace Orvane

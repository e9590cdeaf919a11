// Draws scenes as their files say, without the code behind them. Texts that the code sets show their names.
//   tools/show-scene Home+CommonHeader home.png [2400x1080] [all]      "all" also shows what is hidden at first
//   tools/show-scene Title/SupportMenu menu.png                        one canvas of a scene
#include "data/MessageManager.h"
#include "engine/Paths.h"
#include "engine/Window.h"
#include "engine/World.h"
#include "engine/ui/Graphics.h"
#include "tables/Accessor.h"
#include "tables/Text.h"
#include "ui/SceneControls.h"

using namespace Orvane;

int main(int count, char** arguments) {
    if (count < 3) return std::puts("tools/show-scene SCENE FILE [WIDTHxHEIGHT] [all]"), 1;
    WindowOptions options;
    options.hidden = true;
    options.realTime = false;
    if (count > 3) std::sscanf(arguments[3], "%dx%d", &options.width, &options.height);

    ManagerStore managers;
    Accessor::Load(Accessor::LoadType::Resources);
    for (const MESSAGERESOURCE& file : Accessor::MessageResource)
        if (MessageType(file.messageType) == MessageType::Buildin) MessageManager::Instance().LoadGroup(file.uid);

    Window window(options);
    World world;
    world.source = ReadScenesFrom(ContentFolder(), SceneScripted::No);
    std::istringstream names(arguments[1]);
    for (std::string name; std::getline(names, name, '+');) {
        const size_t slash = std::min(name.find('/'), name.size());
        SceneObject& root = *world.OpenScene(name.substr(0, slash)).GetRoots().at(0);
        root.ForEach<TextGraphic>([](TextGraphic& text) {
            if (text.GetText().empty()) text.SetText(text.GetSceneObject()->name);
        });
        if (count > 4) root.ForEach<Component>([](Component& part) { part.GetSceneObject()->SetActive(true); });
        if (slash == name.size()) continue;
        for (SceneObject* canvas : root.GetChildren()) canvas->SetActive(canvas->name == name.substr(slash + 1));
    }
    for (int frame = 0; frame < 3; ++frame) window.Pump(world);
    return window.Save(arguments[2]) ? 0 : 1;
}

// Shoots effects without a battle, and draws each as a row of pictures, from its beginning to its end.
//   tools/show-effect shotFire+hitFire fire.png [1600x900] [0.05]      the last is the time between two pictures
#include "battle_view/graphics/SortingLayer.h"
#include "engine/Files.h"
#include "engine/Paths.h"
#include "engine/Window.h"
#include "engine/World.h"
#include "engine/ui/Camera.h"
#include "engine/ui/Effect.h"

using namespace Orvane;

// Each row is one effect and each column one age of it. The columns are started from right to
// left, with a pause after each, so the rightmost has run longest when the window is saved. The
// picture at i has then had (i + 1) * pause frames: with a pause of 3, the leftmost has had 3 and
// the next 6.
int main(int count, char** arguments) {
    if (count < 3) return std::puts("tools/show-effect NAME+NAME FILE [WIDTHxHEIGHT] [SECONDS]"), 1;
    WindowOptions options;
    options.hidden = true;
    options.realTime = false;
    if (count > 3) std::sscanf(arguments[3], "%dx%d", &options.width, &options.height);
    // 0.05 seconds times 60 gives 3. Less than one frame, or text that is no number, gives 0 and
    // is raised to 1, since the columns would all be of one age without a frame between them.
    const int pause = count > 4 ? std::max(int(std::strtof(arguments[4], nullptr) * 60), 1) : 3;  // in frames

    const EffectTemplates effects = ReadEffects(ReadFile(JoinPath(ContentFolder(), "effects/effects.txt")).value());
    std::vector<const EffectTemplate*> rows;
    std::istringstream names(arguments[1]);
    for (std::string name; std::getline(names, name, '+');) {
        const auto found = effects.find(name);
        if (found == effects.end()) return std::printf("There is no effect %s.\n", name.c_str()), 1;
        // Points into effects, which must stay alive and unchanged as long as the rows are used. A
        // name given twice makes two rows.
        rows.push_back(&found->second);
    }

    constexpr float Room = 4;  // units of the world for each picture
    Window window(options);
    World world;
    SceneObject& stage = world.OpenScene("Effects").AddRoot("Stage");
    Camera& camera = stage.AddChild("Camera").Add<Camera>();
    camera.orthographicSize = Room * float(rows.size()) / 2;
    camera.background = {0.16f, 0.24f, 0.45f, 1};
    // Two rows at 1600x900 see 8 units of height and 14.2 of width, which holds 3 whole pictures.
    // The 2.2 units left over stay empty at the right.
    const float width = camera.orthographicSize * 2 * float(options.width) / float(options.height);
    const int pictures = int(width / Room);
    for (int i = pictures; i-- > 0;) {
        for (size_t row = 0; row < rows.size(); ++row) {
            SceneObject& root = stage.AddChild("effect");
            root.Add<WorldGroup>().layer = SortingLayer::Effect;
            root.SetPosition({(float(i) + 0.5f) * Room - width / 2, camera.orthographicSize - (float(row) + 0.5f) * Room, 10});
            auto& effect = root.Add<RunningEffect>(*rows[row], false);
            // An effect that can fly goes one room to the right, to where the next picture stands.
            // Nothing happens when it arrives.
            if (effect.canFly()) effect.Fly(root.GetPosition() + Vector3(Room, 0, 0), Owner::Nobody(), [] {});
        }
        for (int frame = 0; frame < pause; ++frame) window.Pump(world);
    }
    return window.Save(arguments[2]) ? 0 : 1;
}

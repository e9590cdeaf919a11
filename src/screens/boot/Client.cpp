#include "screens/boot/Client.h"

#include "engine/Device.h"
#include "engine/Http.h"
#include "engine/Paths.h"
#include "ui/SceneControls.h"

namespace Orvane {

Client::Client() : world(managers.Get<World>()) {
    world.source = ReadScenesFrom(ContentFolder());
    world.AddMessageSource(Owner::Nobody(), [this] { managers.Get<Device>().DeliverMessages(); });
    world.AddMessageSource(Owner::Nobody(), [this] { managers.Get<Http>().Update(); });
}

// Scripts ask their managers for the last time while their scenes close.
Client::~Client() { world.Close(); }

void Client::Boot(const std::vector<std::string>& otherScenes) {
    for (const std::string& name : otherScenes) world.OpenScene(name);
    world.OpenScene("Root");
}

}  // namespace Orvane

#include "screens/zenbel/ZenbelDetailSceneScript.h"

#include "engine/Log.h"

namespace Orvane {

void ZenbelDetailSceneScript::Open(std::shared_ptr<Data::Zenbel>, std::function<void()> onClosed) {
    Pending("shows a Zenbel closely");
    onClosed();
}

}  // namespace Orvane

#include "screens/character/CharacterDetailSceneScript.h"

#include "engine/Log.h"

namespace Orvane {

void CharacterDetailSceneScript::Open(std::shared_ptr<Data::Character>, Settings settings) {
    Pending("shows a unit closely");
    if (settings.onOpened) settings.onOpened();
    if (settings.onClosed) settings.onClosed();
}

}  // namespace Orvane

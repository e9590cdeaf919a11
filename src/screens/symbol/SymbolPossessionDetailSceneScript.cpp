#include "screens/symbol/SymbolPossessionDetailSceneScript.h"

#include "engine/Log.h"

namespace Orvane {

void SymbolPossessionDetailSceneScript::Open(std::shared_ptr<Data::Symbol>, Settings settings) {
    Pending("shows a symbol closely");
    if (settings.onReturn) settings.onReturn();
}

}  // namespace Orvane

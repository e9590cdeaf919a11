// All symbols and fragments that the player owns (scene 44); a touch shows them closely.
#pragma once

#include "screens/symbol/SymbolListScreen.h"

namespace Orvane {

class SymbolPossessionSceneScript : public SymbolListScreen {
public:
    SymbolPossessionSceneScript();
    void OnClickIcon(int index, const IconData& data) override;

protected:
    void MakeModules() override;
};

}  // namespace Orvane

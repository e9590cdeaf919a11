// A symbol that somebody wears, and what it does. Other screens copy it out of scene 169:
//
//     symbols.Duplicate(GetObject(VLayout_Viewport_SymbolList), SceneId, 0).Apply(member.weaponSymbol);
#pragma once

#include "ui/parts/UISubPartsSceneBase.h"

namespace Orvane {

namespace Data {
class Symbol;
}

class SymbolDetail : public SubParts {
public:
    SymbolDetail(UISceneBase& scene, int duplicateIndex);

    void Apply(const std::shared_ptr<Data::Symbol>& symbol);  // none: it is not seen
};

class SymbolDetailSceneScript : public UISubPartsSceneBase<SymbolDetail> {};

}  // namespace Orvane

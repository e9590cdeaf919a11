// The card of a symbol: its picture in a frame, its stars and name, and what it does better. Other screens copy it out of
// scene 165:
//
//     Borrow<SymbolCardSceneScript>(SCENES::SymbolCard, this, [this](SymbolCardSceneScript& cards) {
//         SymbolCard& card = cards.Duplicate(GetObject(Node_Window_Card), SceneId, 0);
//         card.Setup(symbol.uid);
//         card.Open();
//     });
#pragma once

#include "ui/parts/UISubPartsSceneBase.h"

namespace Orvane {

class SymbolCard : public SubParts {
public:
    SymbolCard(UISceneBase& scene, int duplicateIndex);

    void Setup(uint32_t symbolUid);
    void SetName(std::string_view name) const;
    void SetIsFragment(bool isFragment) const;  // it stands for pieces of the symbol
    void DisableSpecialEffect() const;          // hides the marks of what it does better

    bool isLoadingResource = false;  // its picture is still on its way

private:
    void ShowMarks(uint32_t symbolUid) const;
    void LoadPicture(uint32_t symbolUid);

    int load = 0;  // the picture of a former symbol may come last
};

class SymbolCardSceneScript : public UISubPartsSceneBase<SymbolCard> {};

}  // namespace Orvane

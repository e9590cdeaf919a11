// Eight units become a giant (scene 206), before the battle or the raid in which it fights. A touch leads to its end.
//
//     direction->Setup(*party, morva.present ? &morva : nullptr, true, this, [this] { … });
#pragma once

#include "ui/element/UISceneBase.h"

namespace Orvane {

struct NwoMorvaDetailInfo;
namespace Data {
class Party;
}

class MorvaChangeDirectionSceneScript : public UISceneBase {
public:
    // The screen darkens first. `onClose` comes once, however it ends, also when there is nothing to show. In a quest whose
    // leader is its own, that one stands where the party has nobody.
    void Setup(const Data::Party& party, const NwoMorvaDetailInfo* morva, bool isQuest, Owner owner, std::function<void()> onClose);
};

}  // namespace Orvane

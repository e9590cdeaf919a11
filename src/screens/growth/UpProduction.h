// The staging in which the player, a unit or a symbol has grown (scene 237). It waits for its turn (`Stagings.h`):
//
//     PlayUpProduction({UpProduction::PotentialUp, unit->potential - 1, unit->potential, unit}, this, [this] { … });
#pragma once

#include "data/DataItem.h"
#include "engine/Object.h"

namespace Orvane {

namespace Data {
class Character;
class Symbol;
}  // namespace Data

struct UpProduction {
    enum ViewType {
        None,
        PlayerRankUp,
        LevelUp,
        SkillLevelUp,
        BondLevelUp,
        RarityUp,
        PotentialUp,
        AbilityUp,
        StageRankUp,
        SymbolLvUp,
        Success,
        MorvaTypeChange,
    };
    ViewType viewType = None;
    int32_t current = 0, revised = 0;  // of what has risen; of a success, its kind
    std::shared_ptr<Data::Character> character{};
    std::vector<Data::DataItem> rewards{};  // of a bond
    std::shared_ptr<Data::Symbol> symbol{};
    bool hasBackImage = true;
    bool isPlain = false;  // the earlier form: the whole unit, the last news first, no sounds of its own, and gone at once
};

// `onEnd` comes once it has been seen, never within this call.
void PlayUpProduction(const UpProduction& production, Owner owner, std::function<void()> onEnd);

}  // namespace Orvane

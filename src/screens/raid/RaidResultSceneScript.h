// How raids have ended, which the player hears of on the raid's top screen (scene 27).
#pragma once

#include "net/records/Item.h"
#include "ui/parts/DialogScene.h"

namespace Orvane {

class RaidResultDialog : public DialogPartsBase {
public:
    enum class DialogType { Creator, Entrant };  // the end of the player's own Morva, or of one that they fought

    explicit RaidResultDialog(UISceneBase& scene);

    void SetNewItemList(List<NwoItem> newItemList, List<uint32_t> newSymbolIdList);  // what the player had never had before
    // Of `creator_result`, or of one of the session's `entrant_result`. The bonus is the player's own Morva's.
    void Activate(DialogType type, int index, bool isCompleteSuppressionBonus, Owner owner, std::function<void()> onClosed);
};

class RaidResultSceneScript : public DialogSceneScript<RaidResultDialog> {};

}  // namespace Orvane

// How raids have ended, which the player hears of on the raid's top screen (scene 27).
#pragma once

#include "core/DelayAction.h"
#include "screens/icons/DropList.h"
#include "screens/icons/IconSetSceneScript.h"
#include "ui/parts/DialogScene.h"

namespace Orvane {

struct NwoMorvaCreatorData;
struct NwoMorvaSuppressionData;

class RaidResultDialog : public DialogPartsBase {
public:
    enum class DialogType { Creator, Entrant };  // the end of the player's own Morva, or of one that they fought

    explicit RaidResultDialog(UISceneBase& scene);

    void SetNewItemList(const List<NwoItem>& newItemList, const List<uint32_t>& newSymbolIdList);  // what the player had never had before
    // Of `creator_result`, or of one of the session's `entrant_result`. The bonus is the player's own Morva's.
    void Activate(DialogType type, int index, bool isCompleteSuppressionBonus, Owner owner, std::function<void()> onClosed);
    void Update(float deltaTime) override;

private:
    template <class Result>
    void ShowMorva(const Result& result, int scoreTitle, std::vector<NwoItem> boosted);
    void ShowCreator(const NwoMorvaCreatorData& result);
    void ShowEntrant(const NwoMorvaSuppressionData& result);
    void PlayCutIn();

    std::vector<uint32_t> newIds;
    DropList drops;
    bool isViewCutIn = false;  // it is still to come, or plays
    DelayActionContainer cutIn;
};

class RaidResultSceneScript : public DialogSceneScript<RaidResultDialog>, public IUsingDetailAttachedItemDetail {
public:
    bool usingItemDetail() const override { return true; }

protected:
    void OnUpdate() override;
    void OnRelease() override;
};

}  // namespace Orvane

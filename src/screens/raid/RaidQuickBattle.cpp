#include "screens/raid/RaidQuickBattle.h"

#include "core/Promised.h"
#include "engine/Log.h"

namespace Orvane {

QuickDialogData::QuickDialogData(int32_t) {}
void QuickDialogData::Add(const NwoMorvaDetailInfo&) {}
QuickDialogData::QuickDialogData(const NwoMorvaBattleRejectionInfo&) {}
RaidQuickBattleDialog::RaidQuickBattleDialog(UISceneBase& scene) : DialogPartsBase(scene, 0) {}
void RaidQuickBattleDialogSceneScript::OpenDialog(uint32_t, RaidQuickBattleDialog::DialogType, const QuickDialogData&, Owner owner,
                                                  std::function<void()> onDecision, std::function<void()>) {
    Pending("asks about a quick battle");
    Promised(std::move(owner), std::move(onDecision));
}
void RaidQuickBattleSceneScript::PlayAnimation(uint32_t, Owner owner, std::function<void()> onEnd) {
    Pending("plays a quick battle");
    Promised(std::move(owner), std::move(onEnd));
}

}  // namespace Orvane

// What surrounds a quick battle against several Morva: the question before it (scene 273), the word on those that the server
// turned away, and the battle itself, which is only a picture (scene 274).
#pragma once

#include "net/records/Raid.h"
#include "ui/parts/DialogScene.h"

namespace Orvane {

struct QuickDialogData {
    struct MorvaData {
        uint32_t uid = 0;  // of its character
        int32_t rank = 0;
    };
    // What the selected plates will cost; pointers to them, of any kind.
    template <std::ranges::sized_range Plates>
    explicit QuickDialogData(const Plates& selected) : QuickDialogData(int32_t(std::ranges::size(selected))) {
        for (const auto& plate : selected) Add(plate->detail_info);
    }
    explicit QuickDialogData(const NwoMorvaBattleRejectionInfo& rejection);  // what came back

    int32_t staminaBeforeNum = 0, staminaAfterNum = 0, itemBeforeNum = 0, itemAfterNum = 0;
    std::vector<MorvaData> morvaDataList;

private:
    explicit QuickDialogData(int32_t battleCount);
    void Add(const NwoMorvaDetailInfo& morva);
};

class RaidQuickBattleDialog : public DialogPartsBase {
public:
    enum class DialogType { BattleCheck, BattleFailure };

    explicit RaidQuickBattleDialog(UISceneBase& scene);
    void Open(DialogType type, const QuickDialogData& data, std::function<void(bool isDecided)> onEnd);

private:
    void Setup(DialogType type, const QuickDialogData& data);
    void End(bool isDecided);

    std::function<void(bool isDecided)> onEnd;
};

class RaidQuickBattleDialogSceneScript : public DialogSceneScript<RaidQuickBattleDialog> {
public:
    // Over a screen. One of the two is told, once; a check that cannot be shown counts as cancelled, a failure as read.
    static void OpenDialog(uint32_t sceneId, RaidQuickBattleDialog::DialogType type, const QuickDialogData& data, Owner owner,
                           std::function<void()> onDecision, std::function<void()> onCancel = {});
};

class RaidQuickBattleSceneScript : public UISceneBase {
public:
    static void PlayAnimation(uint32_t sceneId, Owner owner, std::function<void()> onEnd);  // also told when it cannot be shown

protected:
    void OnInitialize() override;
};

}  // namespace Orvane

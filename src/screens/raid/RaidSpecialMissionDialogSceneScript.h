// The special missions of a raid, over its screens (scene 245). After a result those that were accomplished are stamped.
#pragma once

#include "core/DelayAction.h"
#include "screens/icons/IconSetSceneScript.h"
#include "ui/parts/DialogScene.h"

namespace Orvane {

struct NwoRaidSpecialMission;

class RaidSpecialMissionDialog : public DialogPartsBase {
public:
    explicit RaidSpecialMissionDialog(UISceneBase& scene);
    void Open(std::vector<uint32_t> clearedMissionIds, std::function<void()> onClosed);
    void Update(float deltaTime) override;

    static std::string GetMissionText(const NwoRaidSpecialMission& mission);

protected:
    void OnOpened() override;
    void OnClosed() override { stamping.Clear(); }

private:
    void Setup();
    void ShowMission(const NwoRaidSpecialMission& mission, int panel);
    void Stamp();
    void SkipStamps();
    void EndStamps();
    bool IsCleared(uint32_t missionId) const { return std::ranges::count(clearedMissionIds, missionId) > 0; }

    std::vector<uint32_t> clearedMissionIds;
    std::vector<int> stampedPanels;
    DelayActionContainer stamping;
    bool isStamping = false;  // from the opening on
    bool isTouched = false;
};

class RaidSpecialMissionDialogSceneScript : public DialogSceneScript<RaidSpecialMissionDialog>, public IUsingDetail, public IUsingDetailAttachedItemDetail {
public:
    // Loads it when it is not there. `onClosed` comes also when it cannot be shown.
    static void Open(std::vector<uint32_t> clearedMissionIds, Owner owner = Owner::Nobody(), std::function<void()> onClosed = {});
    bool IsShow() const { return dialog && dialog->IsShow(); }

    bool RequestOpenDetail(std::function<void()> openDetail) override;
    void ClosedDetail() override;
    bool usingItemDetail() const override { return true; }

protected:
    void OnUpdate() override;
    void OnRelease() override;
};

}  // namespace Orvane

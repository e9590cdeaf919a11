// The special missions of a raid, over its screens (scene 245). After a result those that were accomplished are stamped.
#pragma once

#include "screens/home/MissionDialog.h"
#include "screens/icons/IconSetSceneScript.h"

namespace Orvane {

struct NwoRaidSpecialMission;

class RaidSpecialMissionDialog : public MissionDialog {
public:
    explicit RaidSpecialMissionDialog(UISceneBase& scene);
    void Open(const std::vector<uint32_t>& newClearedMissionIds, std::function<void()> onClosed);

    static std::string GetMissionText(const NwoRaidSpecialMission& mission);

protected:
    void OnOpened() override;
    void OnStamped() override;

private:
    void Setup(const std::vector<uint32_t>& clearedMissionIds);
};

class RaidSpecialMissionDialogSceneScript : public DialogSceneScript<RaidSpecialMissionDialog>,
                                            public IUsingDetail,
                                            public IUsingDetailAttachedItemDetail {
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

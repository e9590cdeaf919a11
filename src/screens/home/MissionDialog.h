// The missions of an event, and one reward for all of them. Those that were just accomplished are stamped one after another; a
// touch ends that. It stands in a scene as the fragment `MissionDialog`:
//
//     class AntMissionDialog : public MissionDialog {
//     public:
//         explicit AntMissionDialog(UISceneBase& scene) : MissionDialog(scene, MISSION_DIALOG_ELEMENTS(Canvas_…, AnimGrp_…), {…}) {}
//     };
#pragma once

#include "core/DelayAction.h"
#include "screens/home/MissionPanel.h"
#include "ui/parts/DialogScene.h"

namespace Orvane {

class MissionDialog : public DialogPartsBase {
public:
    struct Elements {
        uint64_t root, animated, close, headline, guide, rewardText, header, allReward, mission, number, text, reward, gauge, progress;
    };
    struct Stamps {
        uint32_t mission, all;  // what they sound like
    };
    void Update(float deltaTime) override;

protected:
    struct Mission {
        int number = 0;  // from 1 on
        std::string text{}, progress{};
        float gauge = 0;
        MissionPanel::Reward reward;
        bool isAchieved = false, isNew = false;
    };
    MissionDialog(UISceneBase& scene, const Elements& elements, Stamps sounds);

    // The one for all of them has nothing but a reward; it may be missing.
    void ShowMissions(const std::vector<Mission>& missions, const std::optional<Mission>& all);
    bool IsStamping() const { return !stamping.IsEmpty(); }
    void SkipStamps();
    virtual void OnStamped() {}
    void OnClosed() override { stamping.Clear(); }

    const Elements elements;

private:
    void Stamp();

    const Stamps sounds;
    std::vector<int> newMissions;
    bool isAllNew = false;
    DelayActionContainer stamping;
    bool isTouched = false;
};

// By the names that the fragment gives them.
#define MISSION_DIALOG_ELEMENTS(ROOT, ANIMATED)                                                                                                  \
    {                                                                                                                                            \
        .root = ROOT, .animated = ANIMATED, .close = Btn_Dialog_BtnCLOSURE, .headline = TxtLabel_Dialog_TextHeadline,                            \
        .guide = TxtLabel_MissionHeader_TextGuide, .rewardText = TxtLabel_MissionHeader_TextReward, .header = AnimGrp_Dialog_MissionHeader,      \
        .allReward = Node_MissionHeader_PositionItem, .mission = AnimGrp_MissionContent_Mission, .number = TxtLabel_Mission_TextMissonNum,       \
        .text = TxtLabel_Mission_TextMission, .reward = Node_Mission_PositionItem, .gauge = Img_BgMissionGage_Gagemask,                          \
        .progress = Txt_BgMissionGage_TextNum                                                                                                    \
    }

}  // namespace Orvane

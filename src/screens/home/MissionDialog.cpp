/*
 * Shows a list of missions with their rewards and stamps those newly achieved. ShowMissions fills
 * the panels and draws new achievements as still open; Stamp then queues their animations and
 * sounds, which Update plays. A fresh touch goes to SkipStamps, which shows the end result at
 * once. Both ways finish in OnStamped, and newMissions and isAllNew tell them what to stamp.
 */
#include "screens/home/MissionDialog.h"

#include "assets/sound/SoundManager.h"
#include "ui/animation/UIAnimationController.h"
#include "ui/event/EventSystemController.h"

namespace Orvane {

MissionDialog::MissionDialog(UISceneBase& scene, const Elements& elements, Stamps sounds)
    : DialogPartsBase(scene, elements.root, elements.animated), elements(elements), sounds(sounds) {
    CloseOnClick(elements.close);
}

void MissionDialog::ShowMissions(const std::vector<Mission>& missions, const std::optional<Mission>& all) {
    constexpr int RewardText = 6847, IconOfAll = 1000;
    newMissions.clear();
    isTouched = true;  // a finger that is still there means something else
    GetElement(elements.rewardText).SetMessageId(RewardText);
    // Decided before the header is drawn: a new completion starts as "Unachieved", so that its
    // stamp has something to change.
    isAllNew = all && all->isNew;
    GetElement(elements.header).PlayAnimation(all && all->isAchieved && !isAllNew ? "Achieved" : "Unachieved");
    GetElement(elements.allReward).SetActive(all.has_value());
    if (all) MissionPanel::ShowReward(GetElement(elements.allReward), IconOfAll, all->reward, true);
    GetParent()->FillList(elements.mission, missions.size(), [&](int panel) {
        const Mission& mission = missions[size_t(panel)];
        // Keeps the panel's index, not the mission's number, because the stamps look up elements
        // by panel.
        if (mission.isNew) newMissions.push_back(panel);
        GetElement(elements.mission, panel).PlayAnimation(mission.isAchieved && !mission.isNew ? "Achieved" : "Unachieved");
        GetElement(elements.number, panel).SetText(MissionPanel::GetNumberText(mission.number - 1));
        GetElement(elements.text, panel).SetText(mission.text);
        MissionPanel::ShowReward(GetElement(elements.reward, panel), panel, mission.reward, true);
        GetElement(elements.gauge, panel).SetGauge(mission.gauge);
        GetElement(elements.progress, panel).SetText(mission.progress);
    });
    // Drops stamps left from an earlier showing, which would otherwise play on the new list.
    stamping.Clear();
    if (isAllNew || !newMissions.empty()) Stamp();
}

// One after another, then the one for all of them.
void MissionDialog::Stamp() {
    constexpr float InitStampWaitTime = 0.7f, StampWaitTime = 0.3f, CompleteStampWaitTime = 0.8f, SoundWaitTime = 0.8f;
    float time = InitStampWaitTime;
    // The queued calls copy the element and the sound, as they run long after this function has
    // returned.
    auto stamp = [&](const UIElementObject& element, const char* group, uint32_t sound) {
        stamping.Add([element, group] { element.PlayAnimation(group); }, time);
        stamping.Add([sound] { SoundManager::Instance().PlaySound(sound); }, time + SoundWaitTime);
        time += StampWaitTime;
    };
    for (int panel : newMissions) stamp(GetElement(elements.mission, panel), "Mission_Clear", sounds.mission);
    if (isAllNew) {
        // Stretches the gap before the final stamp from 0.3 to 0.8 seconds. Two new missions are
        // stamped at 0.7 and 1.0, the header at 1.8, and OnStamped runs at 2.1.
        if (!newMissions.empty()) time += CompleteStampWaitTime - StampWaitTime;
        stamp(GetElement(elements.header), "Complete", sounds.all);
    }
    stamping.Add([this] { OnStamped(); }, time);
}

void MissionDialog::Update(float deltaTime) {
    if (!IsShow()) return;
    stamping.Update(deltaTime);
    // The touch is recorded even when nothing is being stamped, so only a finger put down during
    // the stamps skips them.
    const bool wasTouched = std::exchange(isTouched, EventSystemController::Instance().TouchCount() > 0);
    if (IsStamping() && isTouched && !wasTouched) SkipStamps();
}

void MissionDialog::SkipStamps() {
    // This also removes the queued OnStamped, so the call at the end does not make it run twice.
    stamping.Clear();
    auto show = [](const UIElementObject& element) {
        element.GetAnimationController().StopAll();
        element.PlayAnimation("Achieved");
    };
    for (int panel : newMissions) show(GetElement(elements.mission, panel));
    if (isAllNew) show(GetElement(elements.header));
    OnStamped();
}

}  // namespace Orvane

// What the player is asked before a Zenbel changes. Each answers only a yes:
//
//     ZenbelAllocateSkillInfoDialogSceneScript::Open(*zenbel, plan, this, [this] { … });
#pragma once

#include "screens/zenbel/ZenbelPaths.h"
#include "ui/parts/DialogScene.h"

namespace Orvane {

class ZenbelQuestion : public UISceneBase {
protected:
    void SetDialog(uint64_t root, uint64_t window, uint64_t back, uint64_t decide);
    void Ask(std::function<void()> onDecide);

private:
    std::shared_ptr<DialogPartsBase> dialog;
    std::function<void()> decide;
};

// Skill points, to where they will go.
class ZenbelAllocateSkillInfoDialogSceneScript : public ZenbelQuestion {
public:
    static void Open(const Data::Zenbel& zenbel, const SkillPointPlan& plan, Owner owner, std::function<void()> onDecide);

protected:
    void OnInitialize() override;

private:
    std::optional<ZenbelPaths> paths;
};

// Skill points, all back to the player; or abilities that would be lost for ever.
class ZenbelResetSkillInfoDialogSceneScript : public ZenbelQuestion {
public:
    static void Open(const Data::Zenbel& zenbel, Owner owner, std::function<void()> onDecide);
    static void OpenFromSetAbility(const ZenbelStrengthenUtility::Abilities& lost, Owner owner, std::function<void()> onDecide);

protected:
    void OnInitialize() override;

private:
    void Show(std::array<int, 3> texts, int abilityText, const ZenbelStrengthenUtility::Abilities& abilities);
};

// The highest level that it can reach.
class ZenbelLevelReleaseInfoDialogSceneScript : public ZenbelQuestion {
public:
    static void Open(const Data::Zenbel& zenbel, int32_t newLevelMax, Owner owner, std::function<void()> onDecide);

protected:
    void OnInitialize() override;
};

}  // namespace Orvane

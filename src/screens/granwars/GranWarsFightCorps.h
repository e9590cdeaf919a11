// A force on the war's map: its Morva, the camps of its parties, and what smokes or shines there. It keeps nobody: whoever
// stands in the force now is asked of the round each time.
#pragma once

#include "screens/granwars/GranWarsFightUIData.h"
#include "screens/granwars/GranWarsMapEffects.h"
#include "ui/element/UISceneBase.h"

namespace Orvane {

class GranWarsFightCorps {
public:
    static constexpr int Camps = 4;

    GranWarsFightCorps(UISceneBase& scene, const GranWarsFightUIData& data, const GranWarsMapEffects& effects, int copy, bool isAlly,
                       uint32_t forceNumber)
        : scene(scene), data(data), effects(effects), copy(copy), isAlly(isAlly), forceNumber(forceNumber) {}

    void Show();          // as the round has them now
    void ShowFighting();  // each frame: fights end by the clock
    void Burst(const GranWarsPlayerData& struck) const;
    bool HasDefenceSkill() const;  // and somebody who can use it
    void UseGranSkill();

private:
    UIElementObject GetElement(uint64_t id) const { return scene.GetElement(id, copy); }
    GranWarsPlayers GetParties() const;
    void ShowCamp(int camp, const GranWarsPlayerData* party);
    void ShowTitle(const GranWarsPlayerData& morva, const GranWarsPlayers& parties) const;

    UISceneBase& scene;
    const GranWarsFightUIData& data;
    const GranWarsMapEffects& effects;
    const int copy;
    const bool isAlly;
    const uint32_t forceNumber;
    GranWarsMapEffects::Lasting morvaSmoke, forceSmoke, granSkill;
    std::array<GranWarsMapEffects::Lasting, Camps> smoke, fights;
};

bool HasFallen(const GranWarsPlayerData& player);

// The skill that a Morva brings into the war.
uint32_t GetGranSkill(uint32_t mainCoreCharacterId);

}  // namespace Orvane

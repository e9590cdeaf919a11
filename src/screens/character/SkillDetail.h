// The card of a skill: at one glance, what it does, to whom, and what it costs. Other screens copy it out of scene 136:
//
//     SkillDetail& card = skills.Duplicate(GetObject(Node_Content_Place), SceneId, 0);
//     card.Apply(skill, *unit);
//     card.Open();
#pragma once

#include "data/Skill.h"
#include "ui/parts/UISubPartsSceneBase.h"

namespace Orvane {

namespace Battle {
class Skill;
}
namespace Data {
class Character;
class GranSkill;
}  // namespace Data

class SkillDetail : public SubParts {
public:
    SkillDetail(UISceneBase& scene, int duplicateIndex);

    // A chain of skills begins with its first step, and a button leads through the others.
    void Apply(const Data::Skill& skill, const Data::Character& owner, bool isLevelUpPreview = false);
    void ApplyByInitialData(Battle::Skill& skill);
    void ApplyByCurrentData(Battle::Skill& skill);  // the step to which the battle has come
    void ApplyGranSkill(const Data::GranSkill& skill);

    // The group that gives cards and lines the look of such a skill.
    static std::string_view GetAnimationName(SkillType type);
    static constexpr std::string_view GranSkillAnimationName = "Granskill";

private:
    struct Shown {
        Data::Skill skill;  // the first of its chain
        int step = 1;
        Element element = Element::None;
        float elementAmountMax = 0;
        bool canStep = true, isLevelUpPreview = false;
        // What a battle has made of it.
        int32_t requiredElementDifference = 0, elementConsumptionDifference = 0, cooldownTurnDifference = 0;
        bool isElementConsumptionModified = false;
    };
    static Shown GetShown(Battle::Skill& skill);
    void Show(const Shown& newShown);
    void ShowKind(bool isGranSkill, int title, std::string_view animation, std::string_view name, std::string_view description) const;
    void ShowPower(const Data::Skill& skill) const;

    Shown shown;
};

class SkillDetailSceneScript : public UISubPartsSceneBase<SkillDetail> {};

}  // namespace Orvane

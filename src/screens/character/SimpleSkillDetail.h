// One line about a skill: its name, its element and what it needs of it. A touch tells more. Other screens copy it out of
// scene 214.
#pragma once

#include "data/GranSkill.h"
#include "data/Skill.h"
#include "ui/parts/UISubPartsSceneBase.h"

namespace Orvane {

namespace Data {
class Character;
}

class SimpleSkillDetailSet : public SubParts {
public:
    SimpleSkillDetailSet(UISceneBase& scene, int duplicateIndex);

    void ApplySkillData(std::shared_ptr<Data::Character> newOwner, const Data::Skill& newSkill);  // at its owner's level
    void ApplySkillData(std::shared_ptr<Data::Character> newOwner, int skillIndex);               // of those that its row names
    void ApplyGranSkillData(const Data::GranSkill& newSkill);
    void Reset();  // shows nothing

private:
    void ShowKind(bool isGranSkill, std::string_view animation, std::string_view name);
    void OpenDetail() const;

    std::shared_ptr<Data::Character> owner;
    Data::Skill skill;
    Data::GranSkill granSkill;
};

class SimpleSkillDetailSceneScript : public UISubPartsSceneBase<SimpleSkillDetailSet> {};

}  // namespace Orvane

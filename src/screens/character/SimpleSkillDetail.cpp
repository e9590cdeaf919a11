/*
 * Fills a one-line summary of a skill and opens the full card in a dialog when its button is
 * touched. The line holds either a character's skill or a gran skill, which comes without an
 * owner. Whatever fills the line also keeps the data in `owner`, `skill` and `granSkill`, so that
 * a touch can pass it on later. A set `owner` is the sign that the character's skill is the one on
 * show, so the three fields have to change together.
 */
#include "screens/character/SimpleSkillDetail.h"

#include "core/Format.h"
#include "data/Character.h"
#include "net/GlobalData.h"
#include "scenes/SimpleSkillDetail.h"
#include "screens/character/SkillDetail.h"
#include "screens/character/SkillDetailDialogSceneScript.h"
#include "tables/Character.h"
#include "tables/Scenes.h"
#include "tables/System.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"
#include "ui/widgets/Converters.h"
#include "ui/widgets/Utility.h"

namespace Orvane {

using namespace UIElement::SimpleSkillDetail;

SCENE_SCRIPT(SimpleSkillDetailSceneScript);

SimpleSkillDetailSet::SimpleSkillDetailSet(UISceneBase& scene, int duplicateIndex)
    : SubParts(scene, CanvasGroup_SkillLinePool_uiSkillDetail02, duplicateIndex) {
    OnClick(Btn_DetailSet02_BtnInfo, [this] { OpenDetail(); });
}

// The levelled copy is what is kept, so the dialog later shows the same level as the line.
// `newOwner` must not be null: its level and element are read at once.
void SimpleSkillDetailSet::ApplySkillData(std::shared_ptr<Data::Character> newOwner, const Data::Skill& newSkill) {
    owner = std::move(newOwner);
    const bool isBlast = newSkill.type() == SkillType::ElementBlast;
    // An element blast grows with the ability level of its owner, all other types with the owner's
    // own level.
    skill = isBlast ? newSkill.LevelUpByAbilityLevel(owner->abilityLevel) : newSkill.LevelUp(owner->level);
    granSkill = {};
    if (int(owner->element()) == ENUMERATION::ElementDependsOnBirthday) {
        const auto& player = GlobalData::Instance().user_data;
        // Month and day are padded to two digits each, so the 5th of March becomes "0305". The
        // result is written into the shared character, where everybody who holds it can see it,
        // and before the icon below asks for the element.
        owner->overwriteElement = ConvertToZodiac::BirthDayToAttribute(Format("{0:00}{1:00}", {player.birth_month, player.birth_day}));
    }
    ShowKind(false, SkillDetail::GetAnimationName(skill.type()), skill.name());
    GetElement(SAtlas_DetailSet02_IconSkill).ChangeAtlasSprite(skill->iconName);
    GetElement(SAtlas_DetailSet02_IconElement).ChangeAtlasSprite(UI::Utility::GetElementIconSpriteName(owner->element()));
    GetElement(TxtLabel_IconElement_ElementNum).SetNumberToText(skill->requiredElementAmount);
}

void SimpleSkillDetailSet::ApplySkillData(std::shared_ptr<Data::Character> newOwner, int skillIndex) {
    const auto& skills = newOwner->Row().skills;
    // The cast turns a negative index into a huge one, so this single test catches both ends and
    // empties the line.
    if (size_t(skillIndex) >= skills.size()) return Reset();
    // Made before `newOwner` is moved away, because `skills` refers to data reached through it.
    const Data::Skill own(skills[size_t(skillIndex)]);
    ApplySkillData(std::move(newOwner), own);
}

void SimpleSkillDetailSet::ApplyGranSkillData(const Data::GranSkill& newSkill) {
    // Without an owner, OpenDetail takes the gran skill.
    owner = nullptr;
    skill = {};
    granSkill = newSkill;
    ShowKind(true, SkillDetail::GranSkillAnimationName, granSkill.name());
    GetElement(Img_EBType_AttackSet).SetActive(granSkill.HasFactorOnAttack());
    GetElement(Img_EBType_DefenseSet).SetActive(granSkill.HasFactorOnDefence());
}

void SimpleSkillDetailSet::ShowKind(bool isGranSkill, std::string_view animation, std::string_view name) {
    SetActive(true);
    GetRoot().PlayAnimation(animation);
    GetElement(Txt_DetailSet02_TextSkillName).SetText(name);
    GetElement(SAtlas_DetailSet02_IconSkill).SetActive(!isGranSkill);
    GetElement(SAtlas_DetailSet02_IconElement).SetActive(!isGranSkill);
    GetElement(Node_DetailSet02_EBType).SetActive(isGranSkill);
}

void SimpleSkillDetailSet::Reset() {
    SetActive(false);
    owner = nullptr;
    skill = {};
    granSkill = {};
}

void SimpleSkillDetailSet::OpenDetail() const {
    const auto sceneId = uint32_t(UIElement::Utility::ConvertKeyToSceneId(duplicateIndex));
    // The captures are copies: the dialog gets what the line held when it was touched, even if the
    // line is filled anew before the callback runs.
    OpenOver<SkillDetailDialogSceneScript>(SCENES::SkillDetailDialog, sceneId,
                                           [owner = owner, skill = skill, granSkill = granSkill](auto& dialog) {
                                               if (owner) dialog.Open(owner, skill);
                                               else dialog.Open(granSkill);
                                           });
}

}  // namespace Orvane

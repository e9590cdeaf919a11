/*
 * Turns a row of the bonus table into a picture and a light. The flag's shape, together with the
 * battle condition it names, chooses the sprite, and the same condition is matched against
 * characters to decide about the light. Setup puts the light out each time, so the effect check
 * has to come after it.
 */
#include "screens/rod/BonusFlag.h"

#include "battle/Arena.h"
#include "battle/conditions/Condition.h"
#include "core/Format.h"
#include "data/Character.h"
#include "data/Factor.h"
#include "scenes/BonusFlagSet.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/Factor.h"
#include "tables/Rod.h"
#include "tables/UISprite.h"
#include "ui/scenes/SceneScripts.h"
#include "ui/widgets/Utility.h"

namespace Orvane {

using namespace UIElement::BonusFlagSet;

SCENE_SCRIPT(BonusFlagSetSceneScript);

BonusFlag::BonusFlag(UISceneBase& scene, int duplicateIndex) : SubParts(scene, CanvasGroup_BonusFlagPool_uiBonusFlag01, duplicateIndex) {}

// The picture says whom or what the flag favours.
std::string BonusFlag::GetSpriteName(uint32_t bonusFlagId) {
    // These are the values of flagShape, so the order matters; 0 matches none of them.
    enum Shape { Class = 1, Element, Buff, FateBranchType };
    using Category = BATTLECONDITIONCATEGORY;
    const RODBATTLEBONUS flag = RowOrEmpty(Accessor::RodBattleBonus, bonusFlagId);
    const BATTLECONDITION favoured = RowOrEmpty(Accessor::BattleCondition, flag.overwriteTargetCondition);
    const int64_t value = favoured.parameters[0];
    if (flag.flagShape == Class && favoured.category == Category::CharacterClass)
        return Format("ui_BonusFlag_class{0:00}", {RowOrEmpty(Accessor::CharacterClass, uint32_t(value)).iconIndex});
    if (flag.flagShape == Element && favoured.category == Category::Element) {
        constexpr int64_t All = 255;
        // Elements 1 to 4 keep their number, 255 becomes 05 and anything else 00: value 3 gives
        // BonusFlag_Icon_Element03.
        return Format("BonusFlag_Icon_Element{0:00}", {value >= 1 && value <= 4 ? value : value == All ? 5 : 0});
    }
    // Value 1 is BonusFlagTypeBoostAttack itself and value 6 the fifth texture after it, which
    // needs the six to stay consecutive in TEXTURE.
    if (flag.flagShape == FateBranchType && favoured.category == Category::FateBranchType)
        return UI::Utility::GetTextureSpriteName(value >= 1 && value <= 6 ? uint32_t(TEXTURE::BonusFlagTypeBoostAttack + value - 1) : 0);
    // Buff flags end here, and so do those whose shape does not fit the category of their
    // condition.
    return std::string(flag.statusEffectSpriteName);
}

void BonusFlag::Setup(uint32_t bonusFlagId, bool isSecret) {
    // A secret flag stays visible even with id 0.
    SetActive(isSecret || bonusFlagId != 0);
    GetElement(SAtlas_uiBonusFlag01_Flag).ChangeAtlasSprite(isSecret ? "BonusFlagSecret" : GetSpriteName(bonusFlagId));
    PlayBonusEffect(false);
}

void BonusFlag::SetupWithEffectCheck(uint32_t bonusFlagId, const std::vector<std::shared_ptr<Data::Character>>& units, bool isSecret) {
    Setup(bonusFlagId, isSecret);
    if (isSecret) return;  // nor does it shine
    Battle::Arena arena;
    auto* favoured =
        Battle::ConditionFactory::CreateById(arena, RowOrEmpty(Accessor::RodBattleBonus, bonusFlagId).overwriteTargetCondition);
    // Without a condition the light stays out, even where Favours would go on to the factors.
    // Missing units are passed over.
    PlayBonusEffect(favoured &&
                    std::ranges::any_of(units, [&](const auto& unit) { return unit && favoured->IsCharacterDataMatched(*unit); }));
}

// Whom it names, or everybody who gets its factors.
bool BonusFlag::Favours(uint32_t bonusFlagId, const Data::Character* unit) {
    if (!unit || !bonusFlagId) return false;
    const RODBATTLEBONUS flag = RowOrEmpty(Accessor::RodBattleBonus, bonusFlagId);
    Battle::Arena arena;
    if (auto* condition = Battle::ConditionFactory::CreateById(arena, flag.overwriteTargetCondition))
        return condition->IsCharacterDataMatched(*unit);
    // From here on the unit itself no longer counts: one factor aimed at all friends, or at the
    // same target as the skill, is enough. A factor of 0 is an empty slot and matches nothing.
    return std::ranges::any_of(flag.factors, [](uint32_t factor) {
        const TargetType target = factor ? Data::Factor(factor).targetType() : TargetType::None;
        return target == TargetType::FriendAll || target == TargetType::FriendAllIncludeBackup || target == TargetType::SameAsSkill;
    });
}

void BonusFlag::PlayBonusEffect(bool isActive) const {
    const UIElementObject light = GetElement(AnimGrp_uiBonusFlag01_Light);
    light.SetActive(isActive);
    if (isActive) light.PlayAnimation("BonusFlag_Ef");
}

}  // namespace Orvane

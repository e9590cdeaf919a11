/*
 * Shows the Zenbel chosen on the screen: its figure, name, stars, worn abilities, level and
 * values. Show redraws the whole view from screen.zenbel, on opening and whenever the screen
 * reports a change. In between, the pages lay their plans over it with ShowPlaces and ShowPreview,
 * and the next Show takes these back to what is really worn. The figure and the ability places are
 * duplicated from other scenes once and then kept.
 */
#include "screens/zenbel/ZenbelStrengthenCommonView.h"

#include "assets/sound/SoundManager.h"
#include "core/Global.h"
#include "core/SceneController.h"
#include "scenes/ZenbelStrengthen.h"
#include "screens/zenbel/ZenbelAbilityEffectInfoDialogSceneScript.h"
#include "screens/zenbel/ZenbelAbilitySet.h"
#include "screens/zenbel/ZenbelAnimationSet.h"
#include "screens/zenbel/ZenbelNaming.h"
#include "tables/Scenes.h"
#include "tables/Sound.h"
#include "tables/ZenbelAbility.h"
#include "ui/animation/UIAnimationController.h"

namespace Orvane {

using namespace UIElement::ZenbelStrengthen;
using namespace ZenbelStrengthenUtility;

namespace {

// Anchor i carries place i of an AbilityPlan, so the order matters and there must be at least
// AbilityPlan::Places of them.
constexpr uint64_t Anchors[] = {Node_ZenbelContent_IconL01pos, Node_ZenbelContent_IconL02pos, Node_ZenbelContent_IconL03pos,
                                Node_ZenbelContent_IconR01pos, Node_ZenbelContent_IconR02pos};

}  // namespace

ZenbelStrengthenCommonView::ZenbelStrengthenCommonView(ZenbelStrengthenSceneScript& screen)
    : UIPartsBase(screen, Canvas_uiZenbelStrengthen01), screen(screen) {
    for (const uint64_t button : {Btn_uiZenbelStrengthen01_Nobody, Btn_ZenbelContent_BtnChange})
        OnClick(button, [this] { this->screen.ChooseZenbel(); });
    OnClick(Btn_ZenbelContent_BtnSetting, [this] { this->screen.OpenAbilities(); });
    OnClick(Btn_ZenbelContent_NameSet, [this] { RenameZenbel(*this->screen.zenbel, this, [this] { ShowName(); }); });
    OnClick(Btn_ZenbelContent_BtnExtension, [this] { ZenbelAbilityEffectInfoDialogSceneScript::Open(*this->screen.zenbel); });
    OnClick(Btn_Status_BtnSwitching, [this] {
        // Asks for the node's own state, so the switch works the same even if a parent is
        // inactive. Exactly one of the two nodes is active afterwards.
        const bool wasRare = GetElement(Node_Status_Rare).GetSceneObject()->IsActiveSelf();
        GetElement(Node_Status_Rare).SetActive(!wasRare);
        GetElement(Node_Status_Values).SetActive(wasRare);
    });
    screen.onChange.Add(this, [this] { Show(); });
}

// With no Zenbel just the button for choosing one remains, and the rest is left as it was, hidden.
// The status is also hidden on the SetAbility page.
void ZenbelStrengthenCommonView::Show() {
    const Zenbel* zenbel = screen.zenbel.get();
    GetElement(Node_uiZenbelStrengthen01_ZenbelContent).SetActive(zenbel != nullptr);
    GetElement(Node_uiZenbelStrengthen01_Status).SetActive(zenbel && screen.GetCurrentPage() != ZenbelStrengthenPage::SetAbility);
    GetElement(Btn_uiZenbelStrengthen01_Nobody).SetActive(!zenbel);
    if (!zenbel) return;
    GetElement(Node_Status_Rare).SetActive(false);
    GetElement(Node_Status_Values).SetActive(true);  // which the pages change
    ShowName();
    // The rarity is the last part of the sprite name: 3 gives Icon_Star06_003.
    GetElement(SAtlas_ZenbelContent_Stars).ChangeAtlasSprite("Icon_Star06_00" + std::to_string(zenbel->rarity()));
    const SceneController& scenes = Global::sceneController();
    // The scene is searched only while there is no figure yet. If it is not found, figure stays
    // null and the next Show tries again; a figure once made is just given the new id.
    if (auto* figures = figure ? nullptr : scenes.FindSceneBase<ZenbelSetSceneScript>(SCENES::ZenbelSet))
        figure = &figures->Duplicate(GetElement(Node_ZenbelContent_Figure).GetSceneObject(), SceneId, 0);
    if (figure) figure->SetZenbelId(zenbel->uid);
    // The first place stands for the whole row, as the loop fills them together. Until the pool is
    // found the entries stay null, which ShowPlaces allows for.
    if (auto* pool = places[0] ? nullptr : scenes.FindSceneBase<ZenbelAbilitySetSceneScript>(SCENES::ZenbelAbilitySet))
        for (int i = 0; i < AbilityPlan::Places; ++i) {
            places[size_t(i)] = &pool->Duplicate(GetElement(Anchors[i]).GetSceneObject(), SceneId, i);
            // A touched place opens the abilities with that place's number, unlike the settings
            // button, which names none.
            places[size_t(i)]->onClick.Add(this, [this, i] { screen.OpenAbilities(i); });
        }
    AbilityPlan worn;
    worn.Begin(*zenbel);
    ShowPlaces(worn, -1);
    ShowLevel(*zenbel);
    ShowRareAbilities(*zenbel);
    // A preview of zeros lies above no present value, so the rises left by a page disappear.
    ShowPreview({});
}

void ZenbelStrengthenCommonView::ShowName() const { GetElement(Txt_NameSet_Name).SetText(screen.zenbel ? screen.zenbel->name() : ""); }

void ZenbelStrengthenCommonView::ShowPlaces(const AbilityPlan& plan, int chosen) const {
    for (int i = 0; i < AbilityPlan::Places; ++i) {
        if (!places[size_t(i)]) continue;
        // The look follows from the position and not from the ability, so an empty place still
        // shows which kind belongs there.
        places[size_t(i)]->SetupZenbelAbility(plan[i],
                                              AbilityPlan::IsSpecial(i) ? ZenbelAbilitySet::Special : ZenbelAbilitySet::Additional);
        places[size_t(i)]->SetActiveEffect(i == chosen);
    }
}

// Whoever can rise no higher fills another gauge, by which abilities rise.
void ZenbelStrengthenCommonView::ShowLevel(const Zenbel& zenbel) const {
    // Both are needed: a Zenbel at its present maximum whose maximum can still be raised keeps the
    // ordinary gauge, which is then full.
    const bool isAtEnd = zenbel.isLimitLevel() && zenbel.isMaxLevel();
    const int32_t before = zenbel.CalculateTotalExp(zenbel.level), next = zenbel.CalculateTotalExp(zenbel.level + 1);
    GetElement(TxtLabel_Values_LevelNum).SetText(std::to_string(zenbel.level) + " / " + std::to_string(zenbel.levelMax));
    GetElement(Img_Exp_Fill).SetActive(!isAtEnd);
    // Counts from the start of the present level: with 300 for this level, 500 for the next and
    // 350 gathered, it is 50 of 200. At the maximum level the gauge is simply full.
    GetElement(Img_Exp_Fill).SetGauge(zenbel.isMaxLevel() ? 1 : CalcFillAamount(float(zenbel.characterExp - before), float(next - before)));
    GetElement(Img_Exp_Learnt).SetActive(isAtEnd);
    // Once everything is learnt the gauge stays full whatever abilityExp holds, and the Max mark
    // joins it.
    GetElement(Img_Exp_Learnt)
        .SetGauge(HasLearntAll(zenbel) ? 1 : CalcFillAamount(float(zenbel.abilityExp), float(Zenbel::AbilityExpLimit())));
    GetElement(Img_Exp_Max).SetActive(isAtEnd && HasLearntAll(zenbel));
}

// Gathers the rare ones among the status and item abilities that are really worn; a plan does not
// show here.
void ZenbelStrengthenCommonView::ShowRareAbilities(const Zenbel& zenbel) const {
    Abilities rare;
    for (const auto* worn : {&zenbel.abilities.statusAbilities, &zenbel.abilities.itemAbilities})
        std::ranges::copy_if(*worn, std::back_inserter(rare),
                             [](const ZenbelAbility& ability) { return ability.isValid() && ability.Row().isRare == 1; });
    GetElement(TxtLabel_Rare_None).SetActive(rare.empty());
    GetParent()->FillList(Node_List_Ability, rare.size(), [&](int i) {
        GetElement(TxtLabel_Ability_Name, i).SetText(rare[size_t(i)].categoryName());
        GetElement(TxtLabel_Ability_Value, i).SetText(rare[size_t(i)].ToStr());
    });
}

void ZenbelStrengthenCommonView::ShowPreview(const Values& after) const {
    if (!screen.zenbel) return;
    const Zenbel& zenbel = *screen.zenbel;
    struct Row {
        uint64_t now, after;
        int32_t value, newValue;
    };
    const Row rows[] = {{TxtLabel_Hp_Now, TxtLabel_Hp_After, zenbel.hp(), after.hp},
                        {TxtLabel_Attack_Now, TxtLabel_Attack_After, zenbel.attack(), after.attack},
                        {TxtLabel_Defence_Now, TxtLabel_Defence_After, zenbel.defense(), after.defence},
                        {TxtLabel_Agility_Now, TxtLabel_Agility_After, zenbel.agility(), after.agility},
                        {0, TxtLabel_Values_LevelAfter, zenbel.levelMax, after.levelMax}};
    for (const Row& row : rows) {
        if (row.now) GetElement(row.now).SetNumberToText(row.value);
        const UIElementObject rise = GetElement(row.after);
        const std::string text = std::to_string(row.newValue);
        // The old text has to be read before SetText replaces it. From 100, a preview of 120 plays
        // the animation, a second 120 does not, and 130 does again. A value that does not rise
        // clears the text, so that a later 120 counts as new.
        const bool rises = row.newValue > row.value, hasChanged = rises && rise.GetTextString() != text;
        rise.SetActive(rises);
        rise.SetText(rises ? text : "");
        if (hasChanged) rise.PlayAnimation("Up");
    }
}

void ZenbelStrengthenCommonView::Celebrate(int message) const {
    SoundManager::Instance().PlaySound(SOUNDCUE::SE_Complete);
    const UIElementObject effect = GetElement(Node_ZenbelContent_Effect);
    GetElement(TxtLabel_Effect_EffectText).SetMessageId(message);
    effect.SetActive(true);
    // The element is captured by value, because the local is gone when the animation ends and
    // hides it again.
    effect.PlayAnimation("Play", this, [effect] { effect.SetActive(false); });
    if (figure) figure->PlayEmotionalAnimation(ZenbelEmotionType::Flash);
}

}  // namespace Orvane

/*
 * Shows everything about one Zenbel on three tabs: its values and worn abilities, its growth, and
 * its description. Open puts the Zenbel into the scene before the page opens, and OnOpen then
 * fills all tabs at once, so changing tabs loads nothing. The handlers are bound once at
 * initialization and read the current Zenbel when they are clicked. Apart from the name, which is
 * written again after a renaming, the contents stay as they were on opening.
 */
#include "screens/zenbel/ZenbelDetailSceneScript.h"

#include "core/Global.h"
#include "core/Promised.h"
#include "core/SceneController.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/MessageUtility.h"
#include "data/StringUtility.h"
#include "scenes/ZenbelDetail.h"
#include "screens/icons/IconInfoDialogSceneScript.h"
#include "screens/zenbel/AbilityPlan.h"
#include "screens/zenbel/ZenbelAbilityEffectInfoDialogSceneScript.h"
#include "screens/zenbel/ZenbelAbilitySet.h"
#include "screens/zenbel/ZenbelAnimationSet.h"
#include "screens/zenbel/ZenbelNaming.h"
#include "tables/Scenes.h"
#include "tables/UI.h"
#include "tables/Zenbel.h"
#include "tables/ZenbelAbility.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::ZenbelDetail;
using namespace ZenbelStrengthenUtility;

SCENE_SCRIPT(ZenbelDetailSceneScript);

namespace {

// Indexed by the place numbers of AbilityPlan: order and length must follow it, or abilities land
// in the wrong place.
constexpr uint64_t Places[] = {Node_Content_Special1, Node_Content_Special2, Node_Content_Special3, Node_Content_Additional1,
                               Node_Content_Additional2};
// The position in this list is also the step that is asked for in the description.
constexpr uint64_t StepTabs[] = {Tog_Steps_Step1, Tog_Steps_Step2, Tog_Steps_Step3};
constexpr int Full = 2;  // the last step

}  // namespace

void ZenbelDetailSceneScript::Open(std::shared_ptr<Data::Zenbel> zenbel, Owner owner, std::function<void()> onClosed) {
    Borrow<ZenbelDetailSceneScript>(
        SceneId, Owner::Nobody(),
        [zenbel = std::move(zenbel), end = Promised(std::move(owner), std::move(onClosed))](ZenbelDetailSceneScript& screen) {
            // While the page is open a further request changes nothing, so the Zenbel under the
            // handlers is not swapped.
            if (screen.IsOpened() || !zenbel) return;
            // Set before opening, because OnOpen and the handlers use it without a check.
            screen.zenbel = zenbel;
            screen.OpenDetail(UICOMMONTITLEGUIDESETTINGS::TitleGuideDetailZenbel, end);
        });
}

// OnOpen looks the first two up by scene and leaves out the figure or the abilities if it does not
// find them.
void ZenbelDetailSceneScript::OnPreAwake() { Needs({SCENES::ZenbelSet, SCENES::ZenbelAbilitySet, SCENES::IconSet}); }

void ZenbelDetailSceneScript::OnInitialize() {
    SetPage(Canvas_uiZenbelDetail01);
    AddTab(Tog_Tabs_Status, Node_Window_StatusPage);
    AddTab(Tog_Tabs_Growth, Node_Window_GrowthPage);
    AddTab(Tog_Tabs_Info, Node_Window_InfoPage);
    for (int step = 0; step <= Full; ++step) OnClick(StepTabs[step], [this, step] { ShowStep(step); });
    // Reads the member on each click instead of capturing a Zenbel, so it is right for whichever
    // one the page shows.
    OnClick(Btn_Content_NameSet, [this] { RenameZenbel(*zenbel, this, [this] { ShowName(); }); });
    OnClick(Btn_Content_BtnExtension, [this] { ZenbelAbilityEffectInfoDialogSceneScript::Open(*zenbel); });
    paths.emplace(*this, ZenbelPaths::Elements ZENBEL_PATHS_ELEMENTS);
    // The button exists once per listed ability; its copy number leads back to the ability through
    // the paths.
    OnClick(Btn_Panel_Ability, [this](int copy) {
        IconInfoDialogSceneScript::ShowDialog(std::make_shared<ZenbelAbility>(paths->GetAbility(copy)), SceneId, Owner::Nobody(), {});
    });
}

void ZenbelDetailSceneScript::OnOpen() {
    const SceneController& scenes = Global::sceneController();
    if (auto* figures = scenes.FindSceneBase<ZenbelSetSceneScript>(SCENES::ZenbelSet)) {
        // Copy 0 is asked for on each opening, and the pointer is kept for the reactions to tab
        // changes.
        figure = &figures->Duplicate(GetObject(Node_Content_Figure), SceneId, 0);
        figure->SetZenbelId(zenbel->uid);
    }
    // Nothing is changed in this plan. It serves to lay out the worn abilities by place, special
    // and additional ones in a single row of numbers.
    AbilityPlan worn;
    worn.Begin(*zenbel);
    if (auto* abilities = scenes.FindSceneBase<ZenbelAbilitySetSceneScript>(SCENES::ZenbelAbilitySet))
        for (int i = 0; i < AbilityPlan::Places; ++i)
            abilities->Duplicate(GetObject(Places[i]), SceneId, i)
                .SetupZenbelAbility(worn[i], AbilityPlan::IsSpecial(i) ? ZenbelAbilitySet::Special : ZenbelAbilitySet::Additional);
    GetElement(SAtlas_Content_Stars).ChangeAtlasSprite("Icon_Star06_00" + std::to_string(zenbel->rarity()));
    // Compares the objects, not just the ids: the name can be changed only if this is the very
    // Zenbel held in the player's data. Another player's, or a copy of an own one, cannot be
    // renamed here.
    GetElement(Btn_Content_NameSet).SetButtonEnabled(Data::LocalData::Instance().GetOwnZenbel(zenbel->serverId) == zenbel);
    GetElement(TxtLabel_InfoPage_TypeName).SetText(MessageUtility::GetZenbelDefaultName(zenbel->uid));
    GetElement(TxtLabel_InfoPage_Description).SetDownloadMessageId(int(zenbel->Row().infoDescriptionId));
    ShowName();
    ShowValues();
    ShowStep(Full);
    ShowGrowth();
}

// The figure is null until OnOpen has found its scene, and stays so if it does not.
void ZenbelDetailSceneScript::OnTabChanged(int) {
    if (figure) figure->PlayEmotionalAnimation(ZenbelEmotionType::Joy);
}

// Others may have named it.
void ZenbelDetailSceneScript::ShowName() const { GetElement(Txt_NameSet_Name).SetText(StringSurrogateUtility::BreakTags(zenbel->name())); }

// Whoever can rise no higher fills another gauge, by which abilities rise.
void ZenbelDetailSceneScript::ShowValues() const {
    // Three states follow from this: still rising, at the end of all levels with abilities left to
    // learn, and perfect.
    const bool isAtEnd = zenbel->isLimitLevel() && zenbel->isMaxLevel(), isPerfect = isAtEnd && HasLearntAll(*zenbel);
    const int32_t before = zenbel->CalculateTotalExp(zenbel->level), next = zenbel->CalculateTotalExp(zenbel->level + 1);
    GetElement(TxtLabel_Window_LevelNum).SetText(std::to_string(zenbel->level) + " / " + std::to_string(zenbel->levelMax));
    // Full when perfect, and also at a highest level that is not yet the final one. At the end it
    // shows ability experience. Otherwise it shows the way to the next level: with 1100 gained,
    // 1000 for this level and 1400 for the next, 100 of 400.
    GetElement(Img_Exp_Fill)
        .SetGauge(isPerfect || (zenbel->isMaxLevel() && !isAtEnd) ? 1
                  : isAtEnd ? CalcFillAamount(float(zenbel->abilityExp), float(Data::Zenbel::AbilityExpLimit()))
                            : CalcFillAamount(float(zenbel->characterExp - before), float(next - before)));
    GetElement(Img_Exp_Max).SetActive(isPerfect);
    // The color tells which gauge it is: gold for ability experience, blue for levels. A perfect
    // Zenbel keeps the gold.
    GetElement(Img_Exp_Fill).SetColor(isAtEnd ? Color{0.886f, 0.706f, 0.341f, 1} : Color{0.435f, 0.659f, 1, 1});
    for (auto [element, value] : {std::pair(TxtLabel_Hp_Now, zenbel->hp()),
                                  {TxtLabel_Attack_Now, zenbel->attack()},
                                  {TxtLabel_Defence_Now, zenbel->defense()},
                                  {TxtLabel_Agility_Now, zenbel->agility()}})
        GetElement(element).SetNumberToText(value);
    // Starts empty on each call, so a Zenbel without rare abilities clears the text of the one
    // before. The gap goes before each name but the first.
    std::string rare;
    for (const auto* worn : {&zenbel->abilities.statusAbilities, &zenbel->abilities.itemAbilities})
        for (const ZenbelAbility& ability : *worn)
            if (ability.isValid() && ability.Row().isRare == 1)
                rare += (rare.empty() ? "" : "   ") + ability.categoryName() + " " + ability.ToStr();
    GetElement(TxtLabel_StatusPage_Rare).SetText(rare);
}

void ZenbelDetailSceneScript::ShowStep(int step) const {
    // Marks the tab itself, because OnOpen chooses the last step without any click.
    GetElement(StepTabs[step]).ToggleSilently(true);
    GetElement(TxtLabel_StatusPage_Effect).SetText(zenbel->GetReverseRushDescription(step));
}

// Uses a plan in which nothing is added, so the paths show just the points that are already given.
void ZenbelDetailSceneScript::ShowGrowth() {
    constexpr int Points = 7305, NextAbility = 7306;
    constexpr std::array All = {ZenbelPath::Level, ZenbelPath::Attack, ZenbelPath::Defense, ZenbelPath::Agility, ZenbelPath::Special};
    SkillPointPlan plan;
    plan.Begin(*zenbel);
    paths->Show(*zenbel, plan, All);
    const int32_t given =
        zenbel->abilityPointAttack + zenbel->abilityPointDefense + zenbel->abilityPointAgility + zenbel->abilityPointSpecial;
    // Points still to give are those earned up to this level less those on the four paths: of 20,
    // with 5, 3, 0 and 4 given, 8 are left.
    GetElement(TxtLabel_GrowthPage_Points)
        .SetText(MessageManager::GetMessage(Points) + ": " + std::to_string(GetTotalPoints(zenbel->level) - given));
    // On the level path the required points are levels. The first one above the present level is
    // taken as the next, which needs the thresholds in rising order.
    const auto thresholds = GetThresholds(*zenbel, ZenbelPath::Level);
    const auto next =
        std::ranges::find_if(thresholds, [this](const ZENBELSTATUS_ABILITIES& one) { return int64_t(one.required_point) > zenbel->level; });
    GetElement(TxtLabel_GrowthPage_Next).SetActive(next != thresholds.end());
    // A threshold equal to the level is already reached: with 10, 20 and 30 at level 20 the next
    // is 30, and the text says 10 levels. Beyond the last there is nothing to announce, and the
    // line is hidden.
    if (next != thresholds.end())
        GetElement(TxtLabel_GrowthPage_Next).SetMessageId(NextAbility, {{"Level", int32_t(next->required_point) - zenbel->level}});
}

}  // namespace Orvane

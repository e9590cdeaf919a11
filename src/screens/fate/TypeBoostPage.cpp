/*
 * Lets the player put spheres on the forms of a character, previews the result and has the boost
 * sent. Choose gives the plan its character; the chooser then works on the plan's spheres, and
 * ShowAll redraws the preview from the plan. Decide opens the dialog, whose consent sends the
 * plan, and OnBoosted plays the feast and reloads the character. The feast reads the levels before
 * and after from the same plan, so it has to start before the plan is renewed.
 */
#include "screens/fate/TypeBoostPage.h"

#include "core/Global.h"
#include "core/MsgId.h"
#include "core/SceneController.h"
#include "data/Character.h"
#include "data/FateBranchUtility.h"
#include "data/LocalData.h"
#include "engine/ui/Graphics.h"
#include "scenes/FateBranchTypeBoostTop.h"
#include "screens/common/PictureSlot.h"
#include "screens/fate/FateBranchTypeBoostDialogSceneScript.h"
#include "screens/icons/IconSetSceneScript.h"
#include "screens/menus/OutGameBottomMenuSceneScript.h"
#include "story/tutorial/TutorialDialogManagerEpisodeSecond.h"
#include "tables/Scenes.h"
#include "tables/Sound.h"
#include "tables/Tutorial.h"
#include "tables/UI.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::FateBranchTypeBoostTop;
using Data::Character;

// Holds the elements of the page. It makes room for the details of a held character.
class FateBranchTypeBoostTopSceneScript : public UISceneBase, public IUsingDetail {};
SCENE_SCRIPT(FateBranchTypeBoostTopSceneScript);

namespace {

// Indexed by the number of the form, so it needs a colour for each of TypeBoostPlan::Forms.
constexpr Color Lights[] = {{0.45f, 0.65f, 1, 0.8f}, {0.6f, 0.9f, 0.6f, 0.8f}, {1, 0.4f, 0.35f, 0.8f}};

// The first that its type gives beside the four main values.
std::optional<FateBranchUtility::SpecialParameter> FindSpecial(const Character& unit) {
    const auto first = FateBranchUtility::GetCharacterSpecialParameter(unit);
    // An element gain in first place is passed over for the parameter at index 1, which may be
    // none.
    const bool isGain = first && first->messageId == MsgId::UICommonTypeBoostElementGain;
    return isGain ? FateBranchUtility::GetCharacterSpecialParameter(unit, 1) : first;
}

}  // namespace

// --- The feast: all forms step forward, and those that were boosted shine. It goes by itself; a touch hurries it.

class TypeBoostPage::Feast : public UIPartsBase {
public:
    explicit Feast(UISceneBase& scene) : UIPartsBase(scene, Canvas_uiTypeBoostPerformance01) {
        animatedElementId = AnimGrp_uiTypeBoostPerformance01_Stage;
        backKeyElementId = Btn_uiTypeBoostPerformance01_Touch;
        OnClick(Btn_uiTypeBoostPerformance01_Touch, [this] { Close(); });
    }

    // Reads both sides of the comparison from the plan, which must therefore still hold the levels
    // from before the boost.
    void Play(const TypeBoostPlan& plan) {
        SoundManager::Instance().PlaySound(SOUNDCUE::SE_StatusupShort);
        Open();
        GetParent()->FillList(Node_Forms_mainSet, TypeBoostPlan::Forms,
                              [&](int form) { ShowForm(form, plan.GetForm(form), plan.GetBoosted(form)); });
    }

protected:
    // Closing as soon as the opening has ended is what lets the feast go by itself; a touch merely
    // calls Close earlier.
    void OnOpened() override { Close(); }
    void OnRelease() override {
        for (PictureSlot& picture : pictures) picture.Clear();
    }

private:
    void ShowForm(int form, const TypeBoostPlan::Form& before, const TypeBoostPlan::Form& after) {
        const UIElementObject figure = GetElement(AnimGrp_mainSet_Figure, form);
        // Decides the whole look of the figure: without a rise there is no glow, no level text, a
        // dimmed picture and no Effect.
        const bool isBoosted = after.level > before.level;
        GetElement(Node_Forms_mainSet, form).SetActive(before.unit != nullptr);
        if (!before.unit) return;
        // Alpha 0 hides the glow of a form that was not boosted. It is set either way, because the
        // same figure may have shone in an earlier feast.
        GetElement(Img_Figure_Glow, form).SetColor(isBoosted ? Lights[form] : Color{0, 0, 0, 0});
        GetElement(Node_Figure_SkillContent, form).SetActive(isBoosted);
        GetElement(SAtlas_SkillContent_IconType, form)
            .ChangeAtlasSprite(FateBranchUtility::GetTypeBoostIcon(before.unit->fateBranchType()));
        GetElement(TxtLabel_SkillContent_NumBefore, form).SetText(FateBranchUtility::GetBoostLevelStr(float(before.level)));
        GetElement(TxtLabel_SkillContent_NumAfter, form).SetText(FateBranchUtility::GetBoostLevelStr(float(after.level)));
        SceneObject* place = GetElement(CanvasGroup_Figure_CharaContent, form).GetSceneObject();
        // The flag is captured by value, since the picture may come after this method has
        // returned. With no picture or no Image on it, nothing is dimmed.
        pictures[size_t(form)].Show(place, before.unit->uid, PictureSlot::Party, [isBoosted](SceneObject* picture) {
            if (auto* image = picture ? picture->Get<Image>() : nullptr; image && !isBoosted) image->color = {0.5f, 0.5f, 0.5f, 1};
        });
        // The callback holds its own copy of figure, as the local one is gone when In has ended.
        figure.PlayAnimation("In", this, [figure, isBoosted] {
            if (isBoosted) figure.PlayAnimation("Effect");
        });
    }

    // Members, so that the pictures outlast ShowForm; OnRelease clears them.
    std::array<PictureSlot, TypeBoostPlan::Forms> pictures;
};

// --- The page

TypeBoostPage::TypeBoostPage(UISceneBase& screen, UISceneBase& scene)
    : UIPartsBase(scene, AnimGrp_uiTypeBoostTop01),
      screen(screen),
      chooser(plan.spheres, [this] { ShowAll(); }),
      feast(std::make_shared<Feast>(scene)) {
    // The chooser has been built from plan.spheres, so plan must stay declared before it in the
    // class: members are built in that order, whatever the list above says.
    OnClick(Btn_uiTypeBoostTop01_BtnDECIDE, [this] { Decide(); });
}

// The feast is a part of its own, so Initialize is passed on to it here, and Release in OnRelease.
void TypeBoostPage::Initialize() {
    UIPartsBase::Initialize();
    feast->Initialize();
}

void TypeBoostPage::Update(float deltaTime) { chooser.Update(deltaTime); }

// Also serves to refresh the same character. With none, the plan gets an empty Character, and the
// forms are hidden wherever the plan then has no unit.
void TypeBoostPage::Choose(std::shared_ptr<Character> newUnit) {
    unit = std::move(newUnit);
    plan.Choose(unit ? *unit : Character());
    MarkTab();
    // A hidden page has its plan and its tab mark renewed and draws nothing; OnOpen calls Choose
    // again and makes up for it.
    if (!IsShow()) return;
    ShowAll();
    ShowSpheres();
    if (unit) TutorialDialogManagerEpisodeSecond::OpenFirstScreenPhase(TUTORIALPHASEID::Ep2_FirstScreenTypeBoostPhaseId);
}

void TypeBoostPage::OnOpen() {
    screen.OpenTitleAndGuide(UICOMMONTITLEGUIDESETTINGS::TitleGuideFateBranchTypeBoost);
    Choose(unit);  // what it has may have changed meanwhile
}

void TypeBoostPage::OnClose() { chooser.Stop(); }

void TypeBoostPage::OnRelease() { feast->Release(); }

// Runs on each change that the chooser reports, so it leaves out the icons, which ShowSpheres
// loads.
void TypeBoostPage::ShowAll() {
    GetParent()->FillList(Node_ParameterPos_ParameterSet, TypeBoostPlan::Forms, [this](int form) { ShowForm(form); });
    GetElement(Btn_uiTypeBoostTop01_BtnDECIDE).SetButtonInteractable(plan.spheres.Count() > 0);
}

void TypeBoostPage::ShowForm(int form) {
    constexpr BoostLevel Level{TxtLabel_Level_Now, TxtLabel_Level_After, Img_Bar_Now, Img_Bar_After};
    struct Row {
        uint64_t now, after;
        int32_t (Character::*get)() const;
    };
    // Each row joins two labels to one getter, so the same getter reads the present and the
    // boosted unit.
    constexpr Row Rows[] = {{TxtLabel_Hp_Now, TxtLabel_Hp_After, &Character::characterHp},
                            {TxtLabel_Attack_Now, TxtLabel_Attack_After, &Character::characterAttack},
                            {TxtLabel_Defence_Now, TxtLabel_Defence_After, &Character::characterDefence},
                            {TxtLabel_Agility_Now, TxtLabel_Agility_After, &Character::characterAgility}};
    const TypeBoostPlan::Form now = plan.GetForm(form), boosted = plan.GetBoosted(form);
    auto get = [&](uint64_t element) { return GetElement(element, form); };
    auto showRow = [&](uint64_t value, uint64_t after, const std::string& text, const std::string& textAfter) {
        // Compares the texts as shown: 1200 against 1260 brings up the after label, equal texts
        // hide and empty it. The old text is read before it is replaced, so Up plays only when a
        // change first appears.
        const bool changes = text != textAfter, changed = !get(after).GetTextString().empty();
        get(value).SetText(text);
        get(after).SetActive(changes);
        get(after).SetText(changes ? textAfter : "");
        if (changes && !changed) get(after).PlayAnimation("Up");
    };

    get(Node_ParameterPos_ParameterSet).SetActive(now.unit != nullptr);
    if (!now.unit) return;
    get(Img_ParameterSet_Light).SetColor(Lights[form]);
    get(SAtlas_ParameterSet_Type).ChangeAtlasSprite(FateBranchUtility::GetTypeBoostIcon(now.unit->fateBranchType()));
    get(Txt_ParameterSet_Name).SetText(now.unit->name());
    Level.Show(*GetParent(), form, now.level, boosted.level);
    // boosted.unit is read without a check of its own, so the plan has to supply one whenever
    // now.unit is set.
    for (const Row& row : Rows)
        showRow(row.now, row.after, std::to_string((*now.unit.*row.get)()), std::to_string((*boosted.unit.*row.get)()));

    const auto special = FindSpecial(*now.unit), boostedSpecial = FindSpecial(*boosted.unit);
    get(Node_Values_Special).SetActive(boostedSpecial.has_value());
    // The row has just been hidden, so its old texts may stay.
    if (!boostedSpecial) return;
    get(TxtLabel_Special_Label).SetMessageId(boostedSpecial->messageId);
    // A special that only the boost brings has no text before it, so it counts as a change from
    // blank to the new value.
    showRow(TxtLabel_Special_Now, TxtLabel_Special_After, special ? special->ToStr() : "", boostedSpecial->ToStr());
}

// The icons of this scene: first the forms', then two spheres for each.
void TypeBoostPage::ShowSpheres() {
    IconSetSceneScript::Load(this, [this](IconSetSceneScript& icons) {
        for (int form = 0; form < TypeBoostPlan::Forms; ++form) {
            // Read when the icons are there, not when they were asked for, so a character chosen
            // in between is the one shown.
            const auto shown = plan.GetForm(form).unit;
            if (!shown) continue;
            UnitIcon& face = icons.DuplicateUnit(GetElement(Node_ParameterSet_UnitPos, form).GetSceneObject(), SceneId, form);
            face.Setup(shown);
            face.SetDisplayType(0);
            for (int size = 0; size < 2; ++size) {
                // The two sizes of a form lie side by side: form 1 has places 2 and 3. Icon
                // numbers go on after those of the forms, so with three forms its large sphere is
                // icon 3 + 3 = 6.
                const auto place = size_t(form * 2 + size);
                const UIElementObject holder = GetElement(size == 0 ? Node_Spheres_Small : Node_Spheres_Large, form);
                // Item id 0 marks a place without a sphere; its holder is hidden and the chooser
                // gets no icon for it.
                holder.SetActive(plan.spheres.entries[place].itemId != 0);
                if (plan.spheres.entries[place].itemId)
                    chooser.Show(place, icons.DuplicateItem(holder.GetSceneObject(), SceneId, TypeBoostPlan::Forms + int(place)));
            }
        }
    });
}

void TypeBoostPage::Decide() {
    if (plan.spheres.Count() == 0) return;
    chooser.Stop();
    Borrow<FateBranchTypeBoostDialogSceneScript>(
        SCENES::FateBranchTypeBoostDialog, this, [this](FateBranchTypeBoostDialogSceneScript& dialog) {
            // The id is noted when the plan is sent, because unit may be another character by the
            // time the answer comes.
            dialog.Open(plan, this, [this] { plan.Send([this, boosted = unit->serverId] { OnBoosted(boosted); }); });
        });
}

// The plan still knows what was there before, unless somebody else has been chosen meanwhile.
void TypeBoostPage::OnBoosted(int64_t boosted) {
    if (!unit) return;
    // The feast comes before Choose, which gives the plan the new levels and would leave nothing
    // to compare. It is skipped if the page is hidden or shows another character.
    if (IsShow() && unit->serverId == boosted) feast->Play(plan);
    // Reloads whoever is chosen now, who need not be the one that was boosted.
    Choose(Data::LocalData::Instance().GetOwnCharacter(int32_t(unit->serverId)));
}

void TypeBoostPage::MarkTab() const {
    // Must match the place of TypeBoost in FatePage, as the fate screen uses the page's number as
    // its tab index.
    constexpr int OwnTab = 1;
    // Without the bottom menu there is no tab to mark, and the call does nothing.
    if (auto* menu = Global::sceneController().FindSceneBase<OutGameBottomMenuSceneScript>(SCENES::OutGameBottomMenu))
        menu->SetTabPossibleIcon(OwnTab, unit && FateBranchUtility::CheckTypeBoost(unit->baseId()));
}

}  // namespace Orvane

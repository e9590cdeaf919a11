/*
 * Asks the player to confirm three things: giving points, resetting them or losing abilities, and
 * raising the highest level. Each scene builds its window through SetDialog when it is
 * initialized. The static Open methods then borrow the scene, fill in its texts and finish with
 * Ask, which keeps the callback and opens the window. The decide button runs that callback once,
 * and only if the owner who asked is still alive.
 */
#include "screens/zenbel/ZenbelStrengthenDialogs.h"

#include "scenes/ZenbelAllocateSkillInfoDialog.h"
#include "scenes/ZenbelLevelReleaseInfoDialog.h"
#include "scenes/ZenbelResetSkillInfoDialog.h"
#include "screens/icons/IconSetSceneScript.h"
#include "tables/Zenbel.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace ZenbelStrengthenUtility;

SCENE_SCRIPT(ZenbelAllocateSkillInfoDialogSceneScript);
SCENE_SCRIPT(ZenbelResetSkillInfoDialogSceneScript);
SCENE_SCRIPT(ZenbelLevelReleaseInfoDialogSceneScript);

// Has to run before Ask, which opens the dialog made here.
void ZenbelQuestion::SetDialog(uint64_t root, uint64_t window, uint64_t back, uint64_t decideButton) {
    dialog = std::make_shared<DialogPartsBase>(*this, root, window, back);
    dialog->Initialize();
    dialog->CloseOnClick(decideButton, [this] {
        // The callback is taken out before it is called. It can therefore run only once for each
        // question, and if it asks again at once, the new callback is not lost.
        if (const auto callback = std::exchange(decide, nullptr)) callback();
    });
}

// Replaces a callback left over from a question that was cancelled, so a later yes cannot answer
// the earlier question.
void ZenbelQuestion::Ask(std::function<void()> onDecide) {
    decide = std::move(onDecide);
    dialog->Open();
}

// Puts a check around the callback that is made at the moment of the answer, not when the question
// is asked, since the owner may go away while the dialog is open. The owner is captured by value
// for this.
static std::function<void()> For(const Owner& owner, std::function<void()> onDecide) {
    return [owner, onDecide = std::move(onDecide)] {
        if (owner.IsAlive()) onDecide();
    };
}

// --- Points to give

namespace Allocate = UIElement::ZenbelAllocateSkillInfoDialog;

void ZenbelAllocateSkillInfoDialogSceneScript::OnInitialize() {
    using namespace Allocate;
    SetDialog(Canvas_uiDialogAllocate01, AnimGrp_uiDialogAllocate01_Panel, Btn_Panel_BtnCANCEL, Btn_Panel_BtnDECIDE);
    // Made here because Open uses paths without looking whether it is there.
    paths.emplace(*this, ZenbelPaths::Elements ZENBEL_PATHS_ELEMENTS);
}

void ZenbelAllocateSkillInfoDialogSceneScript::Open(const Zenbel& zenbel, const SkillPointPlan& plan, Owner owner,
                                                    std::function<void()> onDecide) {
    using namespace Allocate;
    Borrow<ZenbelAllocateSkillInfoDialogSceneScript>(
        SceneId, owner, [zenbel, plan, decide = For(owner, std::move(onDecide))](auto& screen) {
            // plan.free is what remains after the plan, so the planned points are added back for
            // the sum before it: 3 free and 5 planned show as 8 and 3.
            screen.GetElement(TxtLabel_Points_TextPt02).SetNumberToText(plan.free + plan.Count());
            screen.GetElement(TxtLabel_Points_TextPt01).SetNumberToText(plan.free);
            // Must come before the loop, which reads the numbers written here and puts the old
            // ones in front of them.
            screen.paths->Show(zenbel, plan, SkillPointPaths);
            for (const ZenbelPath path : SkillPointPaths) {
                const SkillPointPlan::Path& points = plan[path];
                const bool isUnlocked = std::ranges::any_of(GetThresholds(zenbel, path), [&](const auto& one) {
                    // A threshold is new if it lies above the points given so far and not above
                    // the new sum. From 10 to 15 points, one at 15 counts and one at 10 does not.
                    // Both sides are compared as signed 64-bit numbers.
                    return int64_t(one.required_point) > points.given && int64_t(one.required_point) <= points.Sum();
                });
                screen.GetElement(Img_Path_New, int(path)).SetActive(isUnlocked);
                const UIElementObject number = screen.GetElement(TxtLabel_Path_Number, int(path));
                // A path that gets 5 points on top of 10 has "10 > " put before its number; a path
                // without new points keeps the plain number.
                if (points.added) number.SetText(std::to_string(points.given) + " > " + number.GetTextString());
            }
            screen.Ask(decide);
        });
}

// --- Points to take back, abilities to lose

namespace Reset = UIElement::ZenbelResetSkillInfoDialog;

void ZenbelResetSkillInfoDialogSceneScript::OnInitialize() {
    using namespace Reset;
    SetDialog(Canvas_uiDialogReset01, AnimGrp_uiDialogReset01_Dialog, Btn_Dialog_BtnCANCEL, Btn_Dialog_BtnDECIDE);
}

void ZenbelResetSkillInfoDialogSceneScript::Open(const Zenbel& zenbel, Owner owner, std::function<void()> onDecide) {
    using namespace Reset;
    Borrow<ZenbelResetSkillInfoDialogSceneScript>(SceneId, owner, [zenbel, decide = For(owner, std::move(onDecide))](auto& screen) {
        constexpr int Headline = 7316, Kept = 7385;
        const int32_t free = GetFreePoints(zenbel);
        screen.GetElement(TxtLabel_Dialog_TextHeadline).SetMessageId(Headline);
        screen.GetElement(Node_Lines_NumSet).SetActive(true);
        screen.GetElement(TxtLabel_NumSet_PtNumBefore).SetNumberToText(free);
        // A reset gives back the points that were spent, so the number afterwards is the whole
        // total: with 20 points of which 4 are free, the dialog shows 4 and 20.
        screen.GetElement(TxtLabel_NumSet_PtNumAfter).SetNumberToText(zenbel.totalAbilityPoint);
        Abilities kept;
        // Only the default abilities are gathered, and they are listed under the text for what is
        // kept.
        for (const auto* worn : {&zenbel.abilities.statusAbilities, &zenbel.abilities.itemAbilities})
            std::ranges::copy_if(*worn, std::back_inserter(kept), &ZenbelAbility::isDefault);
        screen.Show({7313, 7314, 7315}, Kept, kept);
        screen.Ask(decide);
    });
}

void ZenbelResetSkillInfoDialogSceneScript::OpenFromSetAbility(const Abilities& lost, Owner owner, std::function<void()> onDecide) {
    using namespace Reset;
    // Uses the same window as Open, so each of the two sets the headline and the points node
    // itself and does not rely on what the other left there.
    Borrow<ZenbelResetSkillInfoDialogSceneScript>(SceneId, owner, [lost, decide = For(owner, std::move(onDecide))](auto& screen) {
        constexpr int Headline = 7278, Lost = 7388;
        screen.GetElement(TxtLabel_Dialog_TextHeadline).SetMessageId(Headline);
        screen.GetElement(Node_Lines_NumSet).SetActive(false);
        // The 0 leaves the third line out.
        screen.Show({7386, 7387, 0}, Lost, lost);
        screen.Ask(decide);
    });
}

// A text of 0 hides its line, and an empty list hides the whole ability part. A line that is used
// is switched on again, as an earlier question may have hidden it.
void ZenbelResetSkillInfoDialogSceneScript::Show(std::array<int, 3> texts, int abilityText, const Abilities& abilities) {
    using namespace Reset;
    constexpr uint64_t Lines[] = {Txt_Lines_Text01, Txt_Lines_Text02, Txt_Lines_Text03};
    for (size_t i = 0; i < texts.size(); ++i) {
        GetElement(Lines[i]).SetActive(texts[i] != 0);
        if (texts[i]) GetElement(Lines[i]).SetMessageId(texts[i]);
    }
    GetElement(Node_Lines_AbilitySet).SetActive(!abilities.empty());
    GetElement(Txt_AbilitySet_Text04).SetMessageId(abilityText);
    FillList(Node_IconPos_Icon, abilities.size(), [&](int i) {
        IconSetSceneScript::Show(GetElement(Node_IconPos_Icon, i), i, std::make_shared<ZenbelAbility>(abilities[size_t(i)]));
    });
}

// --- The highest level

namespace Release = UIElement::ZenbelLevelReleaseInfoDialog;

void ZenbelLevelReleaseInfoDialogSceneScript::OnInitialize() {
    using namespace Release;
    SetDialog(Canvas_uiDialogLevelRelease01, AnimGrp_uiDialogLevelRelease01_Dialog, Btn_Dialog_BtnRETURN, Btn_Dialog_BtnDECIDE);
}

void ZenbelLevelReleaseInfoDialogSceneScript::Open(const Zenbel& zenbel, int32_t newLevelMax, Owner owner, std::function<void()> onDecide) {
    using namespace Release;
    Borrow<ZenbelLevelReleaseInfoDialogSceneScript>(
        SceneId, owner, [zenbel, newLevelMax, decide = For(owner, std::move(onDecide))](auto& screen) {
            const int32_t highest = Zenbel::LevelLimit();
            screen.GetElement(TxtLabel_Limit_NumLvMax).SetText(std::to_string(zenbel.level) + " / " + std::to_string(zenbel.levelMax));
            // The new maximum is cut at the limit. With a limit of 60, a plan of 65 shows 60 and
            // the excess note in place of the usual text; exactly 60 still shows the usual text.
            screen.GetElement(TxtLabel_Limit_NumLvMaxAfter).SetNumberToText(std::min(newLevelMax, highest));
            screen.GetElement(TxtLabel_Dialog_TextContent).SetActive(newLevelMax <= highest);
            screen.GetElement(Node_Dialog_ExcessSet).SetActive(newLevelMax > highest);
            screen.Ask(decide);
        });
}

}  // namespace Orvane

/*
 * Stages the abilities that a Zenbel has gained or raised: it sizes the list, lets the Zenbel
 * rejoice beside it and waits for one of two buttons. PlayAbilityUp borrows the scene and hands it
 * the request; the button that closes the page decides whether the caller hears true or false. The
 * end callback is kept in the scene until then and is given up before it is called.
 */
#include "screens/zenbel/ZenbelAbilityUpProduction.h"

#include "assets/sound/SoundManager.h"
#include "data/ZenbelStrengthenUtility.h"
#include "scenes/ZenbelAbilityUpProduction.h"
#include "screens/zenbel/ZenbelAbilitySet.h"
#include "screens/zenbel/ZenbelAnimationSet.h"
#include "tables/Scenes.h"
#include "tables/Sound.h"
#include "ui/parts/DialogScene.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::ZenbelAbilityUpProduction;
using Data::ZenbelAbility;

class ZenbelAbilityUpProductionSceneScript : public UISceneBase {
public:
    // Abilities beyond the tenth are not listed; a note that there are more stands in for them.
    void Play(const AbilityUp& what, std::function<void(bool)> newEnd) {
        constexpr int New = 7430, Raised = 7431;
        constexpr size_t Most = 10;
        onEnd = std::move(newEnd);
        GetElement(TxtLabel_Set_Title).SetMessageId(what.isRaise ? Raised : New);
        GetElement(Btn_BtnSet_BtnSETUP).SetActive(what.offersSetting);
        GetElement(Txt_Set_More).SetActive(what.abilities.size() > Most);
        page->Open();
        SoundManager::Instance().PlaySound(SOUNDCUE::SE_Symbol_Option);
        // Few stand in a column beside it, many in two, between title and buttons.
        constexpr size_t Few = 4;
        // Height is the room that four rows take at full size, 472. The list shrinks only when it
        // needs more rows than that.
        constexpr float Column = 295, Row = 118, Height = Few * Row;
        const size_t count = std::min(what.abilities.size(), Most);
        const bool isFew = count <= Few;
        // Two columns round up, so 7 abilities take 4 rows and 9 take 5.
        const auto rows = float(isFew ? count : (count + 1) / 2);
        // Five rows need 590, which gives a scale of 0.8; up to four rows stay at 1.
        const float scale = std::min(Height / (rows * Row), 1.0f);
        GetElement(Node_Set_Abilities).SetLocalScale({scale, scale, 1});
        GetElement(Node_Set_Figure).SetActive(isFew);
        // The figure is set up also when its node is hidden by two columns. The sound of its joy
        // does not depend on its being seen.
        Borrow<ZenbelSetSceneScript>(SCENES::ZenbelSet, this, [&](ZenbelSetSceneScript& zenbels) {
            ZenbelAnimationSet& figure = zenbels.Duplicate(GetObject(Node_Set_Figure), SceneId, 0);
            figure.SetZenbelId(what.zenbelId);
            figure.PlayEmotionalAnimation(ZenbelEmotionType::GreatJoy);
        });
        FillList(Node_Abilities_Ability, count, [&](int i) {
            // In two columns even entries go left and odd ones right. Rows are centered on zero:
            // of 5 rows the first lies at 2 * 118 = 236 and the last at -236. A single column
            // stands at 0.7 * 295 = 206.5, to the right of the middle.
            const float row = float(isFew ? i : i / 2), column = isFew ? 0.7f : i % 2 ? 1 : -1;
            GetElement(Node_Abilities_Ability, i).SetLocalPos({column * Column, ((rows - 1) / 2 - row) * Row, 0});
            Show(i, what.abilities[size_t(i)], what.isRaise);
        });
    }

protected:
    void OnPreAwake() override { Needs({SCENES::ZenbelAbilitySet, SCENES::ZenbelSet}); }
    void OnInitialize() override {
        page = std::make_shared<DialogPartsBase>(*this, Canvas_uiAbilityUp01, AnimGrp_uiAbilityUp01_Set, Btn_BtnSet_BtnCLOSE);
        page->Initialize();
        for (const uint64_t button : {Btn_BtnSet_BtnCLOSE, Btn_BtnSet_BtnSETUP})
            page->CloseOnClick(button, [this, wantsToSet = button == Btn_BtnSet_BtnSETUP] {
                // Emptied before the call, so the callback runs once at most, and a new one that
                // it may set by playing again is not wiped afterwards.
                if (const auto callback = std::exchange(onEnd, nullptr)) callback(wantsToSet);
            });
    }

private:
    void Show(int i, const ZenbelAbility& ability, bool isRaise) {
        GetElement(TxtLabel_Ability_Name, i).SetText(ability.categoryName());
        GetElement(TxtLabel_Ability_Does, i).SetText(ability.GetDescription());
        GetElement(Node_Ability_Rise, i).SetActive(isRaise);
        // The former value is worked out, not remembered: one stage step below the present one, so
        // 12 with a step of 3 shows 9. This holds only for a raise by a single stage; for new
        // abilities the whole part is hidden above.
        GetElement(TxtLabel_Rise_Before, i)
            .SetText(ZenbelAbility(ability.uid, ability.value - ZenbelStrengthenUtility::GetStageStep(ability.uid)).GetValueString());
        GetElement(TxtLabel_Rise_After, i).SetText(ability.GetValueString());
        GetElement(Node_Abilities_Ability, i).PlayAnimation("In");
        Borrow<ZenbelAbilitySetSceneScript>(SCENES::ZenbelAbilitySet, this, [&](ZenbelAbilitySetSceneScript& places) {
            places.Duplicate(GetObject(Node_Ability_Place, i), SceneId, i).SetupZenbelAbility(ability);
        });
    }

    std::shared_ptr<DialogPartsBase> page;
    std::function<void(bool)> onEnd;
};
SCENE_SCRIPT(ZenbelAbilityUpProductionSceneScript);

void PlayAbilityUp(const AbilityUp& what, Owner owner, std::function<void(bool)> onEnd) {
    // Copies of the request, the owner and the callback go along, so none of the caller's
    // arguments must outlive this call.
    Borrow<ZenbelAbilityUpProductionSceneScript>(SceneId, owner, [=](ZenbelAbilityUpProductionSceneScript& screen) {
        screen.Play(what, [=](bool wantsToSet) {
            // The owner may be gone by the time the player closes the page; then nobody is told.
            if (owner.IsAlive()) onEnd(wantsToSet);
        });
    });
}

}  // namespace Orvane

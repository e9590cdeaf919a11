/*
 * Shows a card about the reverse rush that a team has ready at its present level, and passes the
 * player's answer to a callback. `Show` stores the callback, places and opens the card, then fills
 * it from the team, which is not kept afterwards. Both buttons end in `Hide`, which closes the
 * card and tells the callback whether the player cancelled.
 */
#include "battle_view/BattleReverseRushDetailSceneScript.h"

#include "battle/actors/Team.h"
#include "battle/skills/Skill.h"
#include "core/Global.h"
#include "core/Owned.h"
#include "data/EffectDescription.h"
#include "data/MessageManager.h"
#include "data/Zenbel.h"
#include "scenes/BattleReverseRushDetail.h"
#include "screens/icons/IconSetSceneScript.h"
#include "tables/Accessor.h"
#include "tables/Skill.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::BattleReverseRushDetail;

SCENE_SCRIPT(BattleReverseRushDetailSceneScript);

void BattleReverseRushDetailSceneScript::OnInitialize() {
    card = std::make_shared<DialogPartsBase>(*this, AnimGrp_uiBattleReverseRushDetail_Root, 0, Btn_Root_Close);
    card->OnClick(Btn_Root_Run, [this] { Hide(false); });
    card->OnClick(Btn_Root_Close, [this] { Hide(true); });
}

void BattleReverseRushDetailSceneScript::Show(SceneObject* parent, Owner owner, OnHide newOnHide, const Battle::Team& team) {
    // Replaces a callback that is still waiting from an earlier `Show`; that one then gets no
    // answer.
    onHide = Owned(std::move(owner), std::move(newOnHide));
    const UIElementObject root = GetElement(AnimGrp_uiBattleReverseRushDetail_Root);
    if (parent && root) root.GetSceneObject()->SetParent(parent, false);
    card->Open();
    Apply(team);
}

void BattleReverseRushDetailSceneScript::Apply(const Battle::Team& team) {
    const Battle::ReverseRushContainer& rushes = team.reverseRushes;
    const int32_t level = rushes.level;
    // Goes by the side opposite to the team's own on the field, not by the team's side itself.
    GetElement(AnimGrp_uiBattleReverseRushDetail_Root).PlayAnimation(ToOppositeSide(team.sideIdOnField) == ArmyId::Law ? "Law" : "Chaos");
    constexpr std::string_view Levels[][2] = {{"Lv1_Off", "Lv1_On"}, {"Lv2_Off", "Lv2_On"}, {"Full_Off", "Full_On"}};
    // The comparison picks the column, 0 for off and 1 for on. At level 2 it holds for rows 0 and
    // 1, so "Lv1_On", "Lv2_On" and "Full_Off" are played.
    for (int32_t i = 0; i < int32_t(std::size(Levels)); ++i) GetElement(AnimGrp_Card_Levels).PlayAnimation(Levels[i][i < level]);
    // Levels count from 1 and the list from 0, so level 1 reads entry 0. At level 0, or beyond the
    // list's end, there is no rush to describe.
    if (level < 1 || size_t(level) > rushes.rushesOnBackup.size()) return;

    const Battle::ReverseRush& rush = *rushes.rushesOnBackup[size_t(level - 1)];
    const Data::Skill& skill = rush.skill->data;
    GetElement(TxtLabel_Card_Name).SetText(skill.name());
    GetElement(TxtLabel_Card_Description).SetText(Global::skillEffectDescriptionGenerator().GenerateDescriptionWithTag(skill.uid));
    // The power is taken from the reverse rush's own table row, while name, description and target
    // come from the skill.
    GetElement(TxtLabel_Card_Power)
        .SetMessageId(MsgId::UIBattleOverlaysSkillDetailsPowerNum, {{"PowerNum", int(RowOrEmpty(Accessor::ReverseRush, rush.data).power)}});
    GetElement(TxtLabel_Card_Target)
        .SetText(MessageManager::GetMessage(MsgId::UIBattleOverlaysSkillDetailsTarget) + skill.GetTargetMessage());

    const Battle::Zenbel* zenbel = team.zenbelOnBackup;
    // Both are set each time, because the same card may have shown another team before.
    GetElement(Node_Card_Zenbel).SetActive(zenbel != nullptr);
    GetElement(Txt_Card_NoZenbel).SetActive(zenbel == nullptr);
    if (!zenbel) return;
    GetElement(Txt_Zenbel_ZenbelName).SetText(zenbel->data->name());
    GetElement(TxtLabel_Zenbel_ZenbelDescription).SetText(zenbel->data->GetReverseRushDescription(level - 1));
    IconSetSceneScript::Show(GetElement(Img_Zenbel_Icon), 0, zenbel->data);
}

void BattleReverseRushDetailSceneScript::Hide(bool isCanceled) {
    card->Close();
    // The callback is taken out of the member before it runs, so one that calls `Show` again does
    // not wipe out the new callback.
    std::exchange(onHide, {})(isCanceled);
}

}  // namespace Orvane

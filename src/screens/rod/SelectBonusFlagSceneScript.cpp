/*
 * Shows the bonus flags of the current league event and lets the player give one to the attack or
 * the defence party. OpenDialog brings up the screen and Open copies the present pair and the
 * offered flags into it. Each tap then goes through BonusFlagPair::Choose, and ShowUses redraws
 * the marks. The pair is handed to the caller only when the dialog closes. A row number is also
 * the index into flags, so the list and that vector must stay in step.
 */
#include "screens/rod/SelectBonusFlagSceneScript.h"

#include "core/Global.h"
#include "core/MsgId.h"
#include "data/EffectDescription.h"
#include "scenes/SelectBonusFlag.h"
#include "screens/rod/BonusFlag.h"
#include "screens/rod/RodInfo.h"
#include "tables/Accessor.h"
#include "tables/Rod.h"
#include "tables/Scenes.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::SelectBonusFlag;

SCENE_SCRIPT(SelectBonusFlagSceneScript);

// Keeps the two parties from sharing a flag by swapping. With attack 3 and defence 5, choosing 5
// for the attack gives attack 5 and defence 3.
void BonusFlagPair::Choose(uint32_t flag, bool isAttack, const std::vector<uint32_t>& flags) {
    uint32_t &own = isAttack ? attack : defence, &other = isAttack ? defence : attack;
    const uint32_t former = std::exchange(own, flag);
    if (other != flag || former == flag) return;
    other = former;
    // The former flag can only be passed on if it is still offered. With 3, 5 and 7 on offer,
    // attack 0 and defence 3, choosing 3 for the attack would leave the defence 0, so it gets 5,
    // the first other one. If no other is offered, it keeps the former value.
    if (std::ranges::find(flags, former) != flags.end()) return;
    const auto unused = std::ranges::find_if(flags, [&](uint32_t one) { return one != flag; });
    if (unused != flags.end()) other = *unused;
}

void SelectBonusFlagSceneScript::OpenDialog(const RodInfo& info, State state, std::function<void(BonusFlagPair)> onClosed) {
    OpenOver<SelectBonusFlagSceneScript>(
        SceneId, Global::sceneController().currentSceneId,
        [info, state, onClosed = std::move(onClosed)](auto& screen) { screen.Open(info, state, onClosed); });
}

void SelectBonusFlagSceneScript::OnInitialize() {
    dialog = std::make_shared<DialogPartsBase>(*this, Canvas_uiDialogBonusFlag01, AnimGrp_uiDialogBonusFlag01_Dialog, Btn_Dialog_BtnClose);
    OnClick(Btn_Content_Flag, [this](int row) {
        // Taps during the opening or closing animation are dropped.
        if (!dialog->IsShowAnimationEnd()) return;
        chosen.Choose(flags[size_t(row)], state == State::AttackSelect, flags);
        ShowUses();
    });
}

void SelectBonusFlagSceneScript::OnUpdate() { countdown.Show(TxtLabel_Dialog_TextTerm, changeDate); }

void SelectBonusFlagSceneScript::Open(const RodInfo& info, State newState, std::function<void(BonusFlagPair)> onClosed) {
    // A second request while the dialog is up is ignored, along with its onClosed.
    if (dialog->IsShow()) return;
    state = newState;
    chosen = {info.partyInfo.attack_party_bonus, info.partyInfo.defense_party_bonus};
    changeDate = info.eventInfo.bonus_change_date;
    flags.clear();
    // Zero entries are left out, so the rows follow each other without gaps.
    for (uint32_t flag : Accessor::RodBattleBonusSet[RowOrEmpty(Accessor::RodEvent, info.eventInfo.event_id).battleBonusSet].bonus)
        if (flag) flags.push_back(flag);
    GetElement(TxtLabel_Dialog_TextHeadline)
        .SetMessageId(state == State::View ? MsgId::UIRodTopSelectBonusFlagTitle2 : MsgId::UIRodTopSelectBonusFlagTitle);
    GetElement(TxtLabel_Dialog_TextTerm).SetText(PeriodCountdown::DaysOrTime(0));
    ShowFlags();
    dialog->Open();
    // Runs on closing even if nothing was changed; the caller then gets the pair it came with.
    if (onClosed) dialog->WhenClosed(this, [this, onClosed = std::move(onClosed)] { onClosed(chosen); });
}

void SelectBonusFlagSceneScript::ShowFlags() {
    FillList(Btn_Content_Flag, flags.size(), [this](int row) {
        GetElement(Txt_Flag_TextEffect, row)
            .SetText(Global::bonusFlagEffectDescriptionGenerator().GenerateDescriptionWithTag(flags[size_t(row)]));
        GetElement(Btn_Content_Flag, row).SetButtonEnabled(state != State::View);
    });
    Borrow<BonusFlagSetSceneScript>(SCENES::BonusFlagSet, this, [this](BonusFlagSetSceneScript& sets) {
        for (size_t i = 0; i < flags.size(); ++i) sets.Duplicate(GetObject(Node_Flag_Place, int(i)), SceneId, int(i)).Setup(flags[i]);
    });
    ShowUses();
}

// Goes over all rows, since one tap can move both marks. Both uses are shown in every state, but
// the chosen frame only for the party being set, and so for none while viewing.
void SelectBonusFlagSceneScript::ShowUses() {
    for (int row = 0; row < int(flags.size()); ++row) {
        const bool isAttack = flags[size_t(row)] == chosen.attack, isDefence = flags[size_t(row)] == chosen.defence;
        GetElement(Img_Uses_Attack, row).SetActive(isAttack);
        GetElement(Img_Uses_Defence, row).SetActive(isDefence);
        GetElement(Img_Flag_Chosen, row)
            .SetActive((isAttack && state == State::AttackSelect) || (isDefence && state == State::DefenseSelect));
    }
}

}  // namespace Orvane

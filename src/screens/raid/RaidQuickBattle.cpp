/*
 * Works out the figures told around a quick battle and shows them, before it as a question or
 * after it as a notice, and plays the picture that stands for the battle. QuickDialogData takes
 * either the chosen giants or the server's rejection and brings both to the same before and after
 * numbers, so one Setup fills both kinds of dialog. The answer comes back through a single
 * callback, which OpenDialog builds from the caller's two. The picture has a scene of its own and
 * shares nothing with the dialog but the way it is opened over a screen.
 */
#include "screens/raid/RaidQuickBattle.h"

#include "core/Global.h"
#include "core/MathUtility.h"
#include "core/Promised.h"
#include "data/DataUtility.h"
#include "data/ItemUtility.h"
#include "data/LocalData.h"
#include "data/MessageUtility.h"
#include "data/Party.h"
#include "scenes/RaidQuickBattle.h"
#include "scenes/RaidQuickBattleDialog.h"
#include "tables/Accessor.h"
#include "tables/Item.h"
#include "tables/Morva.h"
#include "ui/animation/UIAnimationController.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"
#include "ui/widgets/Utility.h"

namespace Orvane {

SCENE_SCRIPT(RaidQuickBattleDialogSceneScript);
SCENE_SCRIPT(RaidQuickBattleSceneScript);

// --- What is told

QuickDialogData::QuickDialogData(int32_t battleCount) : staminaBeforeNum(RaidUtility::CalcRaidStamina()) {
    // One stamina for each battle: 5 before and 3 battles leave 2.
    staminaAfterNum = staminaBeforeNum - battleCount;
    // Held in 64 bits, so the product below is also computed in 64 bits before it is brought back
    // to an int. With 10 items, a cost of 2 and 3 battles, 4 are left.
    const int64_t cost = RowOrEmpty(Accessor::MorvaConstant, MORVACONSTANT::QuickBattleItemAmountUsed).value;
    itemBeforeNum = MathUtility::ClampInt(ItemUtility::GetItemCount(ITEMSTACK::MorvaCore));
    itemAfterNum = MathUtility::ClampInt(itemBeforeNum - cost * battleCount);
}

void QuickDialogData::Add(const NwoMorvaDetailInfo& morva) {
    morvaDataList.push_back({uint32_t(morva.main_core_param.character_id), morva.morva_rank});
}

// The player has it back already.
QuickDialogData::QuickDialogData(const NwoMorvaBattleRejectionInfo& rejection)
    : staminaBeforeNum(rejection.before_refund_raid_stamina), staminaAfterNum(rejection.refund_raid_stamina) {
    // The count already contains the refund, so the number before is found by taking it off again:
    // 7 held now with 2 returned reads as 5, then 7.
    const int64_t count = ItemUtility::GetItemCount(rejection.refund_item.item_id);
    itemBeforeNum = MathUtility::ClampInt(count - rejection.refund_item.num);
    itemAfterNum = MathUtility::ClampInt(count);
    for (const NwoMorvaRejection& morva : rejection.morva_rejection_list)
        morvaDataList.push_back({RowOrEmpty(Accessor::Morva, uint32_t(morva.morva_type)).baseCharacterUid, morva.morva_rank});
}

// --- The dialog

namespace {

using namespace UIElement::RaidQuickBattleDialog;

// The rows are filled in this order from morvaDataList. Two entries fill the first two rows and
// hide the others; a longer list shows its first four.
constexpr struct {
    uint64_t root, body, rank, name;
} Giants[] = {{Node_Giants_Giant1, SAtlas_Giant1_Body, SAtlas_Giant1_Rank, Txt_Giant1_Name},
              {Node_Giants_Giant2, SAtlas_Giant2_Body, SAtlas_Giant2_Rank, Txt_Giant2_Name},
              {Node_Giants_Giant3, SAtlas_Giant3_Body, SAtlas_Giant3_Rank, Txt_Giant3_Name},
              {Node_Giants_Giant4, SAtlas_Giant4_Body, SAtlas_Giant4_Rank, Txt_Giant4_Name}};

}  // namespace

RaidQuickBattleDialog::RaidQuickBattleDialog(UISceneBase& scene)
    : DialogPartsBase(scene, Canvas_uiDialogQuick01, AnimGrp_uiDialogQuick01_Dialogset, Btn_Content01_BtnRETURN) {
    // The return button answers false. Decide and the notice's next button both answer true, and
    // which of them can be seen depends on the content that Setup switches on.
    CloseOnClick(Btn_Content01_BtnRETURN, [this] { End(false); });
    CloseOnClick(Btn_Content01_BtnDECIDE, [this] { End(true); });
    CloseOnClick(Btn_Content02_BtnNext, [this] { End(true); });
}

void RaidQuickBattleDialog::End(bool isDecided) {
    // The field is emptied before the call, so one opening is answered at most once, and a
    // callback that opens the dialog again does not have its new onEnd wiped afterwards.
    if (const auto tell = std::exchange(onEnd, nullptr)) tell(isDecided);
}

void RaidQuickBattleDialog::Open(DialogType type, const QuickDialogData& data, std::function<void(bool)> newOnEnd) {
    // A call while the dialog is shown changes neither its content nor its callback; newOnEnd is
    // not stored then.
    if (IsShow()) return;
    onEnd = std::move(newOnEnd);
    Setup(type, data);
    UIPartsBase::Open();
    // The question can be left with the back key, the notice cannot: it has to be read and
    // answered with its own button.
    EnableBackKey(type == DialogType::BattleCheck);
}

void RaidQuickBattleDialog::Setup(DialogType type, const QuickDialogData& data) {
    constexpr int CheckTitle = 7265, CheckMessage = 7266, FailureTitle = 7267, FailureMessage = 7268;
    const bool isCheck = type == DialogType::BattleCheck;
    GetElement(Node_Dialog_Content01).SetActive(isCheck);
    GetElement(Node_Dialog_Content02).SetActive(!isCheck);
    GetElement(TxtLabel_Dialog_TextHeadline).SetMessageId(isCheck ? CheckTitle : FailureTitle);
    GetElement(Txt_Dialog_TextContent).SetMessageId(isCheck ? CheckMessage : FailureMessage);
    const auto party = Global::localData().currentParty();
    // The party belongs to the question alone. Without a current party the whole set is hidden, so
    // a name left in the text does not show.
    GetElement(Node_Dialog_Setparty).SetActive(isCheck && party);
    if (party) GetElement(Txt_Setparty_TextPartyName).SetText(party->name);

    for (size_t i = 0; i < std::size(Giants); ++i) {
        const auto& giant = Giants[i];
        GetElement(giant.root).SetActive(i < data.morvaDataList.size());
        if (i >= data.morvaDataList.size()) continue;
        const QuickDialogData::MorvaData& morva = data.morvaDataList[i];
        GetElement(giant.name).SetText(MessageUtility::GetCharacterName(morva.uid));
        GetElement(giant.body).ChangeAtlasSprite(UI::Utility::GetMorvaUpperBodySpriteName(morva.uid));
        GetElement(giant.rank).ChangeAtlasSprite(UI::Utility::GetRankIconSpriteName(morva.rank, true));
    }
    GetElement(TxtLabel_SortieNumSet_SortieNumBeforeNum).SetNumberToText(data.staminaBeforeNum, true);
    GetElement(TxtLabel_SortieNumSet_SortieNumAfterNum).SetNumberToText(data.staminaAfterNum, true);
    GetElement(TxtLabel_SortieIconSet_SortieItemBeforeNum).SetNumberToText(data.itemBeforeNum, true);
    GetElement(TxtLabel_SortieIconSet_SortieItemAfterNum).SetNumberToText(data.itemAfterNum, true);
}

void RaidQuickBattleDialogSceneScript::OpenDialog(uint32_t sceneId, RaidQuickBattleDialog::DialogType type, const QuickDialogData& data,
                                                  Owner owner, std::function<void()> onDecision, std::function<void()> onCancel) {
    const bool isCheck = type == RaidQuickBattleDialog::DialogType::BattleCheck;
    // A notice has nothing to decide, so both ends lead to onDecision. It is copied there because
    // it is needed twice, while the question can move its two different callbacks.
    auto end = isCheck ? PromisedEither(std::move(owner), std::move(onDecision), std::move(onCancel))
                       : PromisedEither(std::move(owner), onDecision, onDecision);
    // Captured by value: type, data and end must still be there if the screen is opened after this
    // function has returned.
    OpenOver<RaidQuickBattleDialogSceneScript>(SceneId, sceneId,
                                               [=](RaidQuickBattleDialogSceneScript& screen) { screen.dialog->Open(type, data, end); });
}

// --- The battle

namespace Staging = UIElement::RaidQuickBattle;

void RaidQuickBattleSceneScript::OnInitialize() {
    // Skips the animation started in PlayAnimation; going on to the next step is left to that
    // animation's end callback.
    OnClick(Staging::Btn_uiRaidQuick01_BtnScreen,
            [this] { GetElement(Staging::AnimGrp_uiRaidQuick01).GetAnimationController().Skip("In"); });
}

void RaidQuickBattleSceneScript::PlayAnimation(uint32_t sceneId, Owner owner, std::function<void()> onEnd) {
    const auto end = Promised(std::move(owner), std::move(onEnd));
    OpenOver<RaidQuickBattleSceneScript>(Staging::SceneId, sceneId, [end](RaidQuickBattleSceneScript& screen) {
        const UIElementObject picture = screen.GetElement(Staging::AnimGrp_uiRaidQuick01);
        picture.SetActive(true);
        picture.PlayAnimation("In", &screen, [picture, end] {
            // Hidden before end is called, so that whatever end opens next does not appear
            // together with the finished picture.
            picture.SetActive(false);
            end();
        });
    });
}

}  // namespace Orvane

/*
 * Runs the standby screen before a course battle, with both parties, the active bonus card, the
 * boost and the button that starts. The parts keep no battle data of their own: they read the
 * records and the event from the top screen, write a changed starting side back there, and ask it
 * to open details or begin the battle. OnOpen fills the screen again at each opening, while icon
 * views and pictures are made once and kept. The scene creates the parts only when it finds the
 * top screen.
 */
#include "screens/ant/PrePlayersBattleSceneScript.h"

#include "assets/CharacterResource.h"
#include "assets/sound/Voices.h"
#include "core/DialogManager.h"
#include "data/DataUtility.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/StringUtility.h"
#include "scenes/PrePlayersBattle.h"
#include "screens/ant/AntUtility.h"
#include "screens/ant/BonusCard.h"
#include "screens/ant/PlayersBattlePartyInfoSceneScript.h"
#include "screens/ant/StrengthDetailDialogSceneScript.h"
#include "screens/common/AntBoostDialogSceneScript.h"
#include "tables/Sound.h"
#include "ui/scenes/SceneScripts.h"
#include "ui/widgets/Utility.h"

namespace Orvane {

using namespace UIElement::PrePlayersBattle;

SCENE_SCRIPT(PrePlayersBattleSceneScript);

namespace {

constexpr int32_t UsualCorrection = 100;
constexpr AntUtility::BoostPanel Boost{Txt_BoostSet_TextCost, TxtLabel_BoostSet_TextMagnification, AnimGrp_uiANTBattleStandby01_BoostSet};

// The elements of one player's half of the screen, gathered so that the same code can fill either
// half.
struct PlayerElements {
    uint64_t name, avatar, ranking, strength, rankIcon, arrow, info, power, place;
    PartyMemberIconViewBase::PartyElement party;
};
// Indexed by Player, so the entries must follow the order of that enum. The last two elements of
// the party part, the icon place and the empty icon, are shared by both halves.
constexpr PlayerElements Players[] = {
    {Txt_Ally_UserNameText,
     Node_Window_ChPos,
     TxtLabel_Ally_RankingNum,
     TxtLabel_BtnPower_TextPowernum,
     SAtlas_BtnPower_IconRankcenter,
     Img_BtnPower_PowerArrow,
     Btn_Ally_BtnInfo,
     Btn_Ally_BtnPower,
     Node_Ally_Party,
     {AnimGrp_Party_partyset, AnimGrp_partyset_Law, AnimGrp_partyset_Chaos, HLayout_Law_Icons, HLayout_Chaos_Icons, TxtLabel_Law_Side,
      TxtLabel_Chaos_Side, Node_uiANTBattleStandby01_IconPos, Btn_IconPos_IconEmpty}},
    {Txt_Rival_UserNameText,
     Node_Window_ChPos_1,
     TxtLabel_Rival_RankingNum,
     TxtLabel_BtnPower_TextPowernum_1,
     SAtlas_BtnPower_IconRankcenter_1,
     Img_BtnPower_PowerArrow_1,
     Btn_Rival_BtnInfo,
     Btn_Rival_BtnPower,
     Node_Rival_Party,
     {AnimGrp_Party_partyset_1, AnimGrp_partyset_Law_1, AnimGrp_partyset_Chaos_1, HLayout_Law_Icons_1, HLayout_Chaos_Icons_1,
      TxtLabel_Law_Side_1, TxtLabel_Chaos_Side_1, Node_uiANTBattleStandby01_IconPos, Btn_IconPos_IconEmpty}}};

}  // namespace

// --- What is seen

PrePlayersBattleParts::PrePlayersBattleParts(UISceneBase& scene, AntTopSceneScript& top)
    : UIPartsBase(scene, Canvas_uiANTBattleStandby01), top(top) {
    // Puts the same guard before each button: while the parts are busy, a tap does nothing.
    auto onClick = [this](uint64_t button, auto action) {
        OnClick(button, [this, action] {
            if (!IsBusy()) action();
        });
    };
    for (Player player : {Own, Enemy}) {
        onClick(Players[player].info, [this, player] { OpenPartyInfo(player); });
        onClick(Players[player].power, [this, player] { OpenStrengthDetailDialog(player); });
    }
    onClick(Btn_uiANTBattleStandby01_BtnChangeset, [this] { ChangeStartingSide(); });
    // The panel is drawn anew when the dialog reports back, since cost and magnification depend on
    // the boost chosen there.
    onClick(Btn_BoostSet_BtnBoostChange, [this] {
        AntBoostDialogSceneScript::OpenDialog(SceneId, AntBoostDialogSceneScript::DialogType::Ant, this,
                                              [this] { Boost.Show(*GetParent()); });
    });
    onClick(Btn_uiANTBattleStandby01_BtnNEXT, [this] { Start(); });
    // The listener belongs to the scene's distributor, so it holds a checked reference to the
    // parts and not a bare pointer. It does not pass through onClick and must test IsBusy itself.
    // Up and down do the same, as there are only two sides to change between.
    scene.eventDistributor.AddListenerById(Sw_uiANTBattleStandby01_Ally, [self = Ref(this)](UIEvent& event) {
        if (!self || self->IsBusy() || (event.eventType != UIEventType::SwipeUp && event.eventType != UIEventType::SwipeDown)) return;
        self->ChangeStartingSide();
        SoundManager::Instance().PlaySound(SOUNDCUE::SE_partychange);
    });
}

void PrePlayersBattleParts::OnOpen() {
    for (Player player : {Own, Enemy}) ShowPlayer(player);
    // The boost is offered only after the beginner course; Start makes the same distinction and
    // does not ask about it before then.
    const bool canBoost = top.eventData->is_finished_beginner_course;
    GetElement(Node_uiANTBattleStandby01_BoostSet).SetActive(canBoost);
    if (canBoost) Boost.Show(*GetParent());
    ShowBonusCard();
}

void PrePlayersBattleParts::OnOpened() {
    // Sound and voice belong to the first opening only. The flag is cleared here and not in
    // OnOpen, because ShowBonusCard still reads it there to decide on the card's animation.
    if (!std::exchange(isFirst, false)) return;
    SoundManager::Instance().PlaySound(SOUNDCUE::SE_AntPrePlayerBattleStart);
    CharacterVoiceUtility::PlayAntPreBattle(Record(Own).avator_character_id);
}

void PrePlayersBattleParts::ShowPlayer(Player player) {
    const PlayerElements& parts = Players[player];
    const NwoAntParty& record = Record(player);
    GetElement(parts.name).SetText(StringSurrogateUtility::ToNameLine(record.player_name));
    GetElement(parts.ranking).SetMessageId(MsgId::UIAntRank, {{"rank", AntUtility::GetRankText(record.rank)}});
    GetElement(parts.strength).SetNumberToText(record.strength_value, true);
    GetElement(parts.rankIcon).ChangeAtlasSprite(UI::Utility::GetRankIconSpriteName(record.party_rank, false));
    // The arrow compares with 100, the value without correction: 120 plays "Up", 80 plays "Down",
    // and 100 hides it.
    GetElement(parts.arrow).SetActive(record.correction_value != UsualCorrection);
    if (record.correction_value != UsualCorrection)
        GetElement(parts.arrow).PlayAnimation(record.correction_value > UsualCorrection ? "Up" : "Down");
    ShowAvatar(player, record.avator_character_id);

    auto& side = sides[player];
    // The icon view is built at the first opening; later ones only hand it the party again.
    // Scaling and initialising must therefore not move out of this block.
    if (!side) {
        constexpr float IconScale = 0.8f;
        side = std::make_shared<PartyMemberIconViewBase>(
            *GetParent(), UISceneBase::OriginalObject, parts.party,
            PartyMemberIconViewBase::PartyAnimCommand{"To_Inside", "To_Front", "Push_In_Law", "Push_In_Chaos", "Priority", "Law", "Chaos"});
        GetElement(parts.place).SetLocalScale({IconScale, IconScale, 1});
        side->Initialize();
        side->SetIconDisplayType(1);
    }
    Data::Party party;
    party.ApplyAntParty(record);
    side->ChangePartyMember(party);
}

void PrePlayersBattleParts::ShowAvatar(Player player, uint32_t characterId) {
    if (pictures[player]) return;  // the player has only looked at something more closely
    CharacterResource{characterId}.RequestPartyTexture(this, [this, player](std::shared_ptr<const Sprite> picture) {
        // Tested a second time because the texture arrives later. If the screen opens twice before
        // that, two requests are under way, and the second answer must not create another picture.
        if (!pictures[player])
            pictures[player] =
                CharacterResource::CreatePartyTextureObject(std::move(picture), GetElement(Players[player].avatar).GetSceneObject());
    });
}

void PrePlayersBattleParts::ShowBonusCard() const {
    // An id of 0 means that no card is active. The place is hidden then, and also when the card
    // scene cannot be found.
    const uint32_t card = top.eventData->GetActiveBonusCardId();
    auto* cards = Global::sceneController().FindSceneBase<BonusCardSetSceneScript>(SCENES::BonusCardSet);
    const UIElementObject place = GetElement(Node_uiANTBattleStandby01_Cardpos);
    place.SetActive(card && cards);
    if (!card || !cards) return;
    cards->Duplicate(place.GetSceneObject(), SceneId, 0).Setup(card);
    if (isFirst) GetRoot().PlayAnimation("Card_In");
}

void PrePlayersBattleParts::OnRelease() {
    // A view is missing when the screen was never opened, so each one is tested.
    for (const auto& side : sides)
        if (side) side->Release();
}

// --- What can be done

void PrePlayersBattleParts::ChangeStartingSide() {
    const ArmyId next = ToOppositeSide(ArmyId(top.battle.own.side_priority));
    // The new side is stored in the callback of the switch, both in the battle's record and in the
    // local current party if there is one. The next change starts from that record, so the two
    // must be written together.
    sides[Own]->SwitchArmy(
        next,
        [this, next] {
            top.battle.own.side_priority = uint32_t(next);
            if (const auto party = Global::localData().currentParty()) party->startingSideId = next;
        },
        false);
}

void PrePlayersBattleParts::OpenPartyInfo(Player player) {
    // The request takes a copy of the record. Since the top screen makes room for the page, it is
    // also the one to be told when the page has closed.
    top.RequestOpenDetail(
        [this, party = Record(player)] { PlayersBattlePartyInfoSceneScript::Open(party, this, [this] { top.ClosedDetail(); }); });
}

void PrePlayersBattleParts::OpenStrengthDetailDialog(Player player) const {
    const NwoAntParty& record = Record(player);
    Data::Party party;
    party.ApplyAntParty(record);
    // A boost is the strength with the effect less the strength without it: 12,000 against a
    // default of 11,000 gives 1,000. These come from the party rebuilt here, while the other
    // strengths are taken from the record as they are.
    auto getBoost = [&](Data::PartyStrengthData kind) {
        return DataUtility::GetSymbolStrengthFromParty(party, kind, false) -
               DataUtility::GetSymbolStrengthFromParty(party, Data::PartyStrengthData::Default, false);
    };
    StrengthDetailDialogSceneScript::OpenStrengthDetailDialog(
        {.characterStrength = record.character_strength_value,
         .symbolStrength = record.symbol_strength_value,
         .symbolStrengthAntBoost = getBoost(Data::PartyStrengthData::AntSpecialEffect),
         .symbolStrengthMorvaBoost = getBoost(Data::PartyStrengthData::MorvaSpecialEffect),
         .zenbelStrength = record.zenbel_strength_value,
         .antSpecialEffectRate = record.correction_value});
}

// Whoever has changed the boost since it was paid hears what the battle costs now.
void PrePlayersBattleParts::Start() {
    const Data::LocalData& player = Global::localData();
    const int32_t stamina = player.userData().ant_stamina, paid = player.antData.boostNumOnTop, wanted = player.antBoostNum();
    // What was paid already counts as available. With 2 stamina, 1 paid and 5 wanted, 3 is less
    // than 5 and the boost drops to 1, not to 3. With 4 stamina it stays at 5.
    const int32_t boost = stamina + paid < wanted ? 1 : wanted;
    // If the cost is the one already paid, there is nothing to confirm and the battle starts at
    // once.
    if (!top.eventData->is_finished_beginner_course || paid == boost) return top.BattleStart();
    // The first row shows only the difference to what was paid: with 1 paid and a boost of 3 it is
    // 2. The second row names the full boost.
    const std::vector<ConfirmationParam> rows{
        {.name = MessageManager::GetMessage(MsgId::UIAntStamina),
         .possessionNum = stamina,
         .consumedNum = boost - paid,
         .digitType = StringUtility::MaxDigit::Digit6,
         .consumedText = {}},
        {.name = MessageManager::GetMessage(MsgId::AntBoostDialogLabel1),
         .digitType = StringUtility::MaxDigit::Digit6,
         .consumedText = MessageManager::GetMessageWithVariables(MsgId::AntBoostDialogValue1, {{"value", boost}})}};
    // Only the positive button starts the battle; any other answer leaves the player on this
    // screen.
    Global::dialogManger().OpenConfirmationDialog(
        MessageManager::GetMessage(MsgId::AntBoostDialogChangeNotify) + "\n" + AntUtility::GetStartMessage(*top.eventData), rows, this,
        [this](DialogButton button) {
            if (button == DialogButton::Positive) top.BattleStart();
        });
}

// --- The scene

void PrePlayersBattleSceneScript::OnInitialize() {
    AntTopSceneScript* top = FindScreen();
    if (!top) return;
    prePlayersBattle = std::make_shared<PrePlayersBattleParts>(*this, *top);
    prePlayersBattle->Initialize();
}

void PrePlayersBattleSceneScript::OnRelease() {
    // The parts are missing if the top screen was not found at the start.
    if (prePlayersBattle) prePlayersBattle->Release();
}

}  // namespace Orvane

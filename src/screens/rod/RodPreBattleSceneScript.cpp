/*
 * Lets the player compare two parties before a strike, choose which side goes first, and start the
 * battle. Open checks the match, borrows the scene and hands it to Begin, which picks the first
 * side and fills both halves through Show; the later steps read the match kept there. Two constant
 * views, Own and Rival, hold the elements of each half, so that the same drawing code serves both.
 * Ask puts the question, Attack sends the side that begins, and Explain answers a refusal. Leave
 * closes the panel and tells the opener.
 */
#include "screens/rod/RodPreBattleSceneScript.h"

#include "core/DialogManager.h"
#include "core/MsgId.h"
#include "core/Promised.h"
#include "core/SceneController.h"
#include "data/DataUtility.h"
#include "data/GeneralUtility.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/Party.h"
#include "data/StringUtility.h"
#include "net/api/Rod.h"
#include "scenes/RodPreBattle.h"
#include "screens/ant/StrengthDetailDialogSceneScript.h"
#include "screens/icons/IconSetSceneScript.h"
#include "screens/party/PartyTopParts.h"
#include "screens/rod/BonusFlag.h"
#include "screens/rod/RodBattlePhase.h"
#include "screens/rod/RodGuildPartySceneScript.h"
#include "screens/rod/RodPartyList.h"
#include "screens/rod/RodTopSceneScript.h"
#include "tables/Accessor.h"
#include "tables/Rod.h"
#include "tables/Scenes.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"
#include "ui/widgets/Utility.h"

namespace Orvane {

using namespace UIElement::RodPreBattle;

SCENE_SCRIPT(RodPreBattleSceneScript);

namespace {

constexpr int SideSize = Data::Side::MemberCapacity;

// Only the lowest bit counts: 1 and 3 are secret, 2 is not. Parties and their members carry the
// same field.
bool IsSecret(const auto& record) { return record.filtering_status & 1; }
const List<NwoRodPartyMember>& GetSide(const NwoRodParty& party, ArmyId side) { return side == ArmyId::Law ? party.law : party.chaos; }
ArmyId GetFirstSide(const NwoRodParty& party) { return party.start_side_priority == int32_t(ArmyId::Chaos) ? ArmyId::Chaos : ArmyId::Law; }

struct Panel : UIPartsBase {
    // It leads to one place at a time.
    explicit Panel(UISceneBase& screen) : UIPartsBase(screen, AnimGrp_uiRODBattleStandby01) { isModal = true; }
};

}  // namespace

// What differs between the two halves of the screen. The code compares addresses with Own to tell
// them apart, so a copy of Own would be taken for the rival.
struct RodPreBattleSceneScript::View {
    int firstSlot;  // copies of the places: those who begin, then those behind them
    uint64_t name, rank, strength, flag;
    struct {
        uint64_t root, ground, name, places;
    } sides[2];
    uint64_t amounts, gauges;  // of fire; the others follow
    const char* look;
};
const RodPreBattleSceneScript::View RodPreBattleSceneScript::Own{
    0,
    Txt_MyPlayerSet_PartyNameText,
    SAtlas_MyPlayerSet_iconRank,
    TxtLabel_MyPlayerSet_TextPowernum,
    Node_MyPlayerSet_BonusFlagPos,
    {{AnimGrp_MyPlayerSet_FrontSet, Img_FrontSet_Ground, TxtLabel_FrontSet_TextPower, HLayout_FrontSet_Content},
     {AnimGrp_MyPlayerSet_InsideSet, Img_InsideSet_Ground, TxtLabel_InsideSet_TextPower, HLayout_InsideSet_Content}},
    TxtLabel_Fire_Amount,
    Img_Fire_Gage,
    "Ally"};
// Its copies start after both of Own's sides: with four to a side, Own has 0 to 7 and Rival 8 to
// 15, so no two icons share a number.
const RodPreBattleSceneScript::View RodPreBattleSceneScript::Rival{
    2 * SideSize,
    Txt_OpponentPlayerSet_PartyNameText,
    SAtlas_OpponentPlayerSet_iconRank,
    TxtLabel_OpponentPlayerSet_TextPowernum,
    Node_OpponentPlayerSet_BonusFlagPos,
    {{AnimGrp_OpponentPlayerSet_FrontSet, Img_FrontSet_Ground_1, TxtLabel_FrontSet_TextPower_1, HLayout_FrontSet_Content_1},
     {AnimGrp_OpponentPlayerSet_InsideSet, Img_InsideSet_Ground_1, TxtLabel_InsideSet_TextPower_1, HLayout_InsideSet_Content_1}},
    TxtLabel_Fire_Amount_1,
    Img_Fire_Gage_1,
    "Rival"};

// --- Coming and going

void RodPreBattleSceneScript::Open(Match match, Owner owner, std::function<void()> onClosed) {
    auto end = Promised(std::move(owner), std::move(onClosed));
    // Without both members and both parties nothing opens. Begin and what follows dereference them
    // unchecked, so this test must stay ahead of it.
    if (!match.player || !match.enemy || !match.player->attack_party.present || !match.enemy->defense_party.present) return;
    Borrow<RodPreBattleSceneScript>(SceneId, Owner::Nobody(),
                                    [match = std::move(match), end](RodPreBattleSceneScript& screen) { screen.Begin(match, end); });
}

bool RodPreBattleSceneScript::GoBack() {
    auto* screen = Global::sceneController().FindSceneBase<RodPreBattleSceneScript>(SceneId);
    // tellClosed marks the screen as open, from Begin until its panel has closed; false leaves the
    // step back to the caller. A party's detail, when open, is closed before the screen is.
    if (!screen || !screen->tellClosed) return false;
    if (!RodGuildPartySceneScript::GoBack()) screen->Leave();
    return true;
}

void RodPreBattleSceneScript::OnPreAwake() { Needs({SCENES::IconSet, SCENES::BonusFlagSet}); }

void RodPreBattleSceneScript::OnInitialize() {
    panel = std::make_shared<Panel>(*this);
    panel->Initialize();
    OnClick(Btn_uiRODBattleStandby01_BtnChangeset, [this] { ChangeSides(); });
    OnClick(Btn_uiRODBattleStandby01_BtnBattleStart, [this] { Ask(); });
    OnClick(Btn_MyPlayerSet_BtnInfo, [this] { ShowMore(Own); });
    OnClick(Btn_OpponentPlayerSet_BtnInfo, [this] { ShowMore(Rival); });
    OnClick(Btn_MyPlayerSet_BtnInfo02, [this] { ShowStrength(Own); });
    OnClick(Btn_OpponentPlayerSet_BtnInfo02, [this] { ShowStrength(Rival); });
}

void RodPreBattleSceneScript::Begin(Match newMatch, std::function<void()> onClosed) {
    match = std::move(newMatch);
    tellClosed = std::move(onClosed);
    auto stands = [&](ArmyId side) {
        return std::ranges::any_of(GetSide(match.player->attack_party, side),
                                   [](const NwoRodPartyMember& member) { return member.character.present && member.hp != 0; });
    };
    // An earlier choice of the player goes before the party's own order, but not in a mock match,
    // and Neutral means that none was made. If nobody stands on that side the other begins: with
    // law all at 0 hp, a choice of law turns into chaos.
    firstSide = match.isMock || chosenSide == ArmyId::Neutral ? GetFirstSide(match.player->attack_party) : chosenSide;
    if (!stands(firstSide)) firstSide = ToOppositeSide(firstSide);
    if (auto* phase = RodBattlePhase::Instance(); phase && !match.isMock) phase->isPreBattle = true;
    Show(Own, firstSide);
    Show(Rival, GetFirstSide(match.enemy->defense_party));
    // Together with the step above, this leaves the button usable only when both sides have
    // somebody standing, so ChangeSides can swap without a test.
    GetElement(Btn_uiRODBattleStandby01_BtnChangeset).SetButtonInteractable(stands(ToOppositeSide(firstSide)));
    GetElement(Txt_AttackCountBforeSet_CountBforeText).SetNumberToText(match.player->remaining_attack_count);
    panel->Open();
}

void RodPreBattleSceneScript::Leave() {
    if (IsBattleStarting()) return;
    if (auto* phase = RodBattlePhase::Instance()) phase->isPreBattle = false;
    panel->Close(this, [this] {
        // Taken out before it is called, so the opener hears of the closing once, even if Leave
        // ran twice.
        if (auto tell = std::exchange(tellClosed, nullptr)) tell();
    });
}

// --- What it shows

void RodPreBattleSceneScript::Show(const View& view, ArmyId firstSide) {
    const NwoRodParty& party = GetParty(view);
    GetElement(view.name).SetText((&view == &Own ? match.player : match.enemy)->user_name);
    GetElement(view.rank).ChangeAtlasSprite(
        UI::Utility::GetRankIconSpriteName(int(DataUtility::GetPartyRankFromStrength(party.strength_value)), false));
    GetElement(view.strength).SetNumberToText(party.strength_value, true);
    for (int row = 0; row < 2; ++row) {
        const ArmyId side = row == 0 ? firstSide : ToOppositeSide(firstSide);
        constexpr Color OfLaw{0.29f, 0.47f, 1, 0.31f}, OfChaos{0.69f, 0.29f, 1, 0.31f};
        GetElement(view.sides[row].ground).SetColor(side == ArmyId::Law ? OfLaw : OfChaos);
        GetElement(view.sides[row].name).SetMessageId(side == ArmyId::Law ? MsgId::UICommonArmyLaw : MsgId::UICommonArmyChaos);
        // The slot is where a unit stands on the screen, the place where it stands in the party,
        // law before chaos. With four to a side and chaos first, slot 0 shows place 4 and slot 4
        // shows place 0.
        for (int i = 0; i < SideSize; ++i) ShowPlace(view, row * SideSize + i, (side == ArmyId::Law ? 0 : SideSize) + i);
    }
    ShowElements(view, firstSide);
}

void RodPreBattleSceneScript::ShowPlace(const View& view, int slot, int place) {
    const RodPartyRow row(&view == &Own ? match.player : match.enemy, &view == &Own, -1);
    const int copy = view.firstSlot + slot;
    auto& icon = icons[size_t(copy)];
    // Copies are made at the first showing and kept; ChangeSides fills the same ones with other
    // units. Slot 0 also makes the flag, whose copy number is the one that ShowElements uses.
    if (!icon) {
        const UIElementObject root = DuplicateObject(Node_uiRODBattleStandby01_IconSet, copy);
        root.SetActive(true);
        root.SetParent(view.sides[slot / SideSize].places, false);
        icon = &IconSetSceneScript::Find()->DuplicateUnit(GetObject(Node_IconSet_Position, copy), SceneId, copy);
        auto* flags = Global::sceneController().FindSceneBase<BonusFlagSetSceneScript>(SCENES::BonusFlagSet);
        if (slot == 0 && flags) flags->Duplicate(GetObject(view.flag), SceneId, copy);
    }
    const auto& side = place < SideSize ? row.GetParty().law : row.GetParty().chaos;
    const size_t index = size_t(place % SideSize);
    const NwoRodPartyMember member = index < side.size() ? side[index] : NwoRodPartyMember();
    const auto unit = row.units->GetAllCharacters()[size_t(place)];
    // Three cases: a valid unit, a secret one of which only the mark and perhaps the element show,
    // and an empty place.
    const bool isThere = unit && unit->isValid(), isHidden = !isThere && IsSecret(member);
    // Negative hp counts as full: -1 with a total of 900 reads as 900. Just 0 is a defeat.
    const int32_t total = row.totalHp[size_t(place)], hp = member.hp < 0 ? total : member.hp;
    icon->SetActive(isThere);
    GetElement(Node_IconSet_BgDefeat, copy).SetActive(isThere && hp == 0);
    GetElement(Node_IconSet_BgSecret, copy).SetActive(isHidden);
    GetElement(AnimGrp_IconSet_GageSet, copy).SetActive(isThere || isHidden);
    GetElement(AnimGrp_IconSet_GageSet, copy).PlayAnimation(view.look);
    // Hidden units and those without a total get a full gauge, which also avoids dividing by 0;
    // 450 of 900 gives 0.5.
    GetElement(Img_GageSet_Gagemask, copy).SetGauge(isHidden || total <= 0 ? 1 : float(hp) / float(total));
    GetElement(TxtLabel_GageSet_TextNum, copy).SetActive(isThere);
    GetElement(TxtLabel_GageSet_TextNum, copy).SetMessageId(MsgId::UIRodPreBattleHP, {{"hp", hp}});
    GetElement(SAtlas_BgSecret_IconElement, copy).SetActive(isHidden && member.character_element > 0);
    if (isHidden && member.character_element > 0)
        GetElement(SAtlas_BgSecret_IconElement, copy)
            .ChangeAtlasSprite(UI::Utility::GetElementIconSpriteName(Element(member.character_element)));
    // All above is set for empty places too, because a reused copy may still show the unit that
    // stood there before.
    if (!isThere) return;
    icon->Setup(unit);
    icon->SetDisplayType(int(UnitIcon::StatusText::Level));
    icon->SetSpecialIcon();
    icon->SetRodSpecialIcon();
    icon->SetBonusFlagEffect(row.GetFlag());
    icon->SetIntalactable(hp != 0);
}

void RodPreBattleSceneScript::ShowElements(const View& view, ArmyId firstSide) const {
    const NwoRodParty& record = GetParty(view);
    Data::Party party;
    party.ApplyRodParty(record);
    if (auto* flags = Global::sceneController().FindSceneBase<BonusFlagSetSceneScript>(SCENES::BonusFlagSet))
        flags->Duplicate(GetObject(view.flag), SceneId, view.firstSlot)
            .SetupWithEffectCheck(record.bonus_flag, party.GetAllCharacters(), IsSecret(record));
    const Data::Side* side = party.GetSideById(firstSide);
    // Only the side that begins counts, so the amounts change with ChangeSides, unless the record
    // gives them.
    const bool isSeen = side && std::ranges::any_of(side->memberData, [](const auto& member) { return member->isValid(); });
    const auto usual = isSeen ? PartyInfo::GetTotalInitialElementAmount(*side) : PartyInfo::ElementAmounts();
    for (size_t i = 0; i < usual.size(); ++i) {
        // The record counts elements from 1, as text: index 0 is under "1". A missing or negative
        // entry is not given, and the units' own amount stands in.
        const int32_t* given = record.element_amount_Dict.Find(std::to_string(i + 1));
        const bool isGiven = given && *given >= 0;
        // Given amounts are in thousandths: 2350 is 2.35, which shows a 2 and fills the gauge to
        // 0.35.
        const float amount = isGiven ? float(*given) / 1000 : usual[i], whole = std::trunc(amount);
        const UIElementObject text = GetElement(view.amounts + i);
        if (isGiven || isSeen) text.SetNumberToText(int64_t(whole));
        else text.SetMessageId(MsgId::UICommonQuestion);
        GetElement(view.gauges + i).SetGauge(amount - whole);
    }
}

void RodPreBattleSceneScript::ChangeSides() {
    firstSide = ToOppositeSide(firstSide);
    // Remembered for the next Begin; a mock match neither uses nor changes it.
    if (!match.isMock) chosenSide = firstSide;
    Show(Own, firstSide);
    for (const auto& side : Own.sides) GetElement(side.root).PlayAnimation("Change_End");
}

void RodPreBattleSceneScript::ShowMore(const View& view) {
    const bool isOwn = &view == &Own;
    // The panel closes without Leave, so tellClosed stays set and GoBack still works while the
    // detail is open; closing the detail opens the panel again.
    panel->Close(this, [this, isOwn] {
        RodGuildPartySceneScript::OpenPartyInfo({.member = isOwn ? match.player : match.enemy, .isAttack = isOwn, .isEnemy = !isOwn}, this,
                                                [this] { panel->Open(); });
    });
}

void RodPreBattleSceneScript::ShowStrength(const View& view) const {
    const NwoRodParty& party = GetParty(view);
    StrengthDetailDialogSceneScript::OpenStrengthDetailDialog({.characterStrength = party.character_strength_value,
                                                               .symbolStrength = party.symbol_strength_value,
                                                               .zenbelStrength = party.zenbel_strength_value});
}

// --- Into the battle

void RodPreBattleSceneScript::Ask() {
    constexpr int64_t LongTime = 3600;
    // Widened to 64 bits before the sum, so that it can't overflow. With 50000 of one's own and a
    // threshold of 10000, a rival of 60000 already brings the warning, one of 59999 doesn't.
    const int64_t warnsFrom = int64_t(match.player->attack_party.strength_value) +
                              RowOrEmpty(Accessor::RodConstant, RODCONSTANT::DifferencePowerWarningThreshold).value;
    std::string question = MessageManager::GetMessage(MsgId::UIRodPreBattleConfirmBody);
    if (match.enemy->defense_party.strength_value >= warnsFrom) question += MessageManager::GetMessage(MsgId::UIRodPreBattleConfirmWarning);
    std::string caution;
    if (!match.isMock) {
        // 3600 seconds bring the long message, with 60 for the minutes; 3599 the short one. A mock
        // match gets no caution.
        const bool isLong = GeneralUtility::CalculateTimeDifferenceRoundUpSecond(match.phaseEnd, false) >= LongTime;
        caution = isLong ? MessageManager::GetMessageWithVariables(MsgId::UIRodPreBattleConfirmLongTime, {{"minutes", LongTime / 60}})
                         : MessageManager::GetMessage(MsgId::UIRodPreBattleConfirmShortTime);
    }
    const ConfirmationParam attacks{.name = MessageManager::GetMessage(MsgId::UIRodPreBattleConfirmName),
                                    .possessionNum = match.player->remaining_attack_count,
                                    .consumedNum = 1,
                                    .digitType = StringUtility::MaxDigit::Digit6,
                                    .consumedText = {}};
    Global::dialogManger().OpenConfirmationDialog(
        std::move(question), {attacks}, this,
        [this](DialogButton button) {
            if (button != DialogButton::Positive) return;
            // The type of the request decides the battle that follows, through BattleOf, and which
            // Explain hears of a refusal.
            match.isMock ? Attack<ApiRodExercisebattlestart>() : Attack<ApiRodBattlestart>();
        },
        {}, std::move(caution));
}

template <class Api>
void RodPreBattleSceneScript::Attack() {
    Api api;
    api.request = {.target_user_id = match.enemy->user_id, .start_side_priority = int32_t(firstSide)};
    StartBattle(std::move(api), BattleOf<Api>(), this, [this](Api& refused) { Explain(refused); });
}

void RodPreBattleSceneScript::Explain(ApiRodBattlestart& refused) {
    // The lists' Update sees the flag and looks again as soon as it may.
    if (auto* phase = RodBattlePhase::Instance()) phase->requestViewUpdate = true;  // the lists know less than the server
    if (refused.Result() == ApiRodBattlestart::ERROR_NOT_AFFILIATION) return RodBattlePhase::TellNoGuild();
    if (refused.Result() == ApiRodBattlestart::ERROR_ANOTHER_MEMBER_ATTACKED)
        return Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonClose, MsgId::UIRodPreBattleAttackErrorDialogTitle,
                                                            MsgId::UIRodPreBattleAttackErrorDialogBody);
    // Other errors end the screen when their dialog is answered; after another member's attack it
    // stays open.
    Global::dialogManger().OpenApiErrorDialog(refused, ErrorDialogType::ButtonOk, this, {}, [this](DialogButton) { Leave(); });
}

void RodPreBattleSceneScript::Explain(ApiRodExercisebattlestart& refused) {
    // Each dialog that gets this decides when the screen goes; the default one waits for its
    // button.
    auto leave = [this] { Leave(); };
    switch (refused.Result()) {
        case ApiRodExercisebattlestart::ERROR_NOT_AFFILIATION: return RodBattlePhase::TellNoGuild();
        case ApiRodExercisebattlestart::ERROR_SERVER_DATA_EXPIRES: return RodTopSceneScript::OpenRodMockBattleResetDialog(this, leave);
        case ApiRodExercisebattlestart::ERROR_OPPONENT_PARTY_MODIFIED:
            return RodTopSceneScript::OpenRodMockBattleDefensePartyModifiedDialog(this, leave);
        default:
            Global::dialogManger().OpenApiErrorDialog(refused, ErrorDialogType::ButtonOk, this, {}, [leave](DialogButton) { leave(); });
    }
}

}  // namespace Orvane

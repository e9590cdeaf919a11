/*
 * Shows the outcome of a battle and reveals it in steps. The static Open loads the icon set, opens
 * the scene over its owner and hands the outcome to the parts. There OnOpen fills in the texts,
 * icons and gauges at once and hides what is to come later, and the coroutine Stage then brings it
 * out piece by piece. A touch or the back key during the staging skips it; once it is over, the
 * next button or the back key closes the screen.
 */
#include "screens/ant/AntBattleResultSceneScript.h"

#include "battle_view/flow/Result.h"
#include "core/Promised.h"
#include "data/ItemUtility.h"
#include "data/MessageManager.h"
#include "data/Party.h"
#include "data/StringUtility.h"
#include "engine/World.h"
#include "scenes/AntBattleResult.h"
#include "screens/ant/AntUtility.h"
#include "screens/ant/EvaluationDetailDialogSceneScript.h"
#include "screens/ant/PlayersBattlePartyInfoSceneScript.h"
#include "screens/party/BoostInfoDialog.h"
#include "tables/Scenes.h"
#include "tables/Sound.h"
#include "ui/event/EventSystemController.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"
#include "ui/widgets/Utility.h"

namespace Orvane {

using namespace UIElement::AntBattleResult;

SCENE_SCRIPT(AntBattleResultSceneScript);

namespace {

// MemberNum counts the slots of one side. A player has two sides, law and chaos, so the lists
// below are filled with 2 * MemberNum panels.
constexpr int ElementCount = 4, MemberNum = Data::Side::MemberCapacity;
constexpr int32_t AntBoosts = 3;  // of the campaigns

struct Outcome {
    const char* group;
    int text;
    uint32_t sound;
};
constexpr Outcome Lost{"Lose", MsgId::UIAntBattleResultLose, SOUNDCUE::SE_AntResultLose};
constexpr Outcome Outcomes[] = {Lost,
                                {"Win", MsgId::UIAntBattleResultWin, SOUNDCUE::SE_AntResultWin},
                                {"Win", MsgId::UIAntBattleResultSweepingVictory, SOUNDCUE::SE_AntBattleResultDecisiveWin},
                                {"Win", MsgId::UIAntBattleResultVictory, SOUNDCUE::SE_AntBattleResultOverwhelmingWin},
                                {"Win", MsgId::UIAntBattleResultCompleteVictory, SOUNDCUE::SE_AntBattleResultPerfectWin},
                                {"Draw", MsgId::UIAntBattleResultDraw, SOUNDCUE::SE_AntResultDraw}};
// Only 1 to 5 pick an entry by index. Zero, negative results and anything past the table fall back
// to Lost.
const Outcome& GetOutcome(int32_t result) { return result > 0 && result < int32_t(std::size(Outcomes)) ? Outcomes[result] : Lost; }

struct SideElements {
    uint64_t name, rank, strength, survivors, member, icon, empty, down, boost;
    int firstIcon;
};
// Indexed by Player, own first. Both players' icons live in the same scene, so their numbers must
// not overlap: own ones start at 0, the rival's at 2 * MemberNum, right after them.
constexpr SideElements Sides[] = {
    {Txt_Ally_UserNameText, SAtlas_Ally_IconRank, TxtLabel_Ally_StrengthValueNum, TxtLabel_Ally_SurvivalNum, AnimGrp_Members_Member,
     Node_Member_IconSetPos, Img_Member_IconEmpty, Img_Member_DownSet, Img_Member_Boost, 0},
    {Txt_Rival_UserNameText, SAtlas_Rival_IconRank, TxtLabel_Rival_StrengthValueNum, TxtLabel_Rival_SurvivalNum, AnimGrp_Members_Member_1,
     Node_Member_IconSetPos_1, Img_Member_IconEmpty_1, Img_Member_DownSet_1, Img_Member_Boost_1, 2 * MemberNum}};

// The order matters: ShowElements uses the same index for these points and for
// GetElementFromIndex, which chooses the icon.
std::array<int32_t, ElementCount> GetPoints(const NwoAntBattleScore& score) {
    return {score.element_point_fire, score.element_point_water, score.element_point_air, score.element_point_earth};
}

}  // namespace

AntBattleResult::AntBattleResult(UISceneBase& scene) : StagedParts(scene, Canvas_uiANTBattleResult01) {
    OnClick(Btn_uiANTBattleResult01_BtnScreenTouch, [this] { Skip(); });
    OnClick(Btn_uiANTBattleResult01_BtnNEXT, [this] { Close(); });
    backKeyElementId = Btn_uiANTBattleResult01_BtnNEXT;
    // The listener holds a Ref and tests it before use, so a back key that arrives after the parts
    // are gone does nothing. It shares the id of the next button but must also work while that
    // button is still hidden, hence the choice between Close and Skip.
    scene.eventDistributor.AddListenerById(backKeyElementId, [self = Ref(this)](UIEvent& event) {
        if (self && event.eventType == UIEventType::BackKey) self->IsOver() ? self->Close() : self->Skip();
    });
    OnClick(Btn_Middle_BtnDetail, [this] { EvaluationDetailDialogSceneScript::OpenDialog(SceneId, result.evaluation); });
    OnClick(Btn_Ally_BtnInfo, [this] { OpenParty(result.own); });
    OnClick(Btn_Rival_BtnInfo, [this] { OpenParty(result.enemy); });
    OnClick(Btn_GainSet_BtnCampaign, [] { BoostInfoDialog::OpenBoostInfoDialog(AntBoosts); });
}

void AntBattleResult::Open(AntOutcome newResult, std::function<void()> onEnd) {
    // OnOpen and Stage read the result, so it has to be in place before the base class opens the
    // parts.
    result = std::move(newResult);
    UIPartsBase::Open();
    WhenClosed(Owner::Nobody(), std::move(onEnd));
}

// --- What is seen

void AntBattleResult::OnOpen() {
    // ShowParty only appends to these lists, so marks of an earlier opening have to go first.
    fallen.clear();
    boosted.clear();
    ShowParty(Own);
    ShowParty(Enemy);
    ShowElements();
    ShowReward();
    GetElement(TxtLabel_Middle_TurnNum).SetMessageId(MsgId::UIAntBattleResultEndTurn, {{"turn", result.info.total_turn}});
    GetElement(TxtLabel_Middle_ScoreNum)
        .SetMessageId(MsgId::UIAntBattleResultScore, {{"score", StringUtility::NumberToCommaSeparateString(result.info.score)}});
    GetElement(TxtLabel_Outcome_Text).SetMessageId(GetOutcome(result.info.battle_result).text);
    for (uint64_t later : {Btn_uiANTBattleResult01_BtnNEXT, Btn_Middle_BtnDetail, TxtLabel_Middle_ScoreNum})
        GetElement(later).SetActive(false);
    GetElement(Btn_uiANTBattleResult01_BtnScreenTouch).SetActive(true);
    // The staging may begin only now, since Stage expects the lists of marks to be filled and the
    // later elements to be hidden.
    Begin();
}

void AntBattleResult::ShowParty(Player player) {
    const SideElements& parts = Sides[player];
    const NwoAntParty& record = player == Own ? result.own : result.enemy;
    Data::Party party;
    party.ApplyAntParty(record);
    GetElement(parts.name).SetText(StringSurrogateUtility::ToNameLine(record.player_name));
    GetElement(parts.rank).ChangeAtlasSprite(UI::Utility::GetRankIconSpriteName(record.party_rank, false));
    GetElement(parts.strength).SetNumberToText(record.correction_strength_value, true);

    int survivors = 0;
    const auto boostedElement = Element(result.evaluation.score.strength_value_boost_element);
    // Panels below MemberNum show the law side and the rest the chaos side, and the remainder
    // gives the slot within it. If MemberNum were 5, panel 7 would be slot 2 of chaos.
    GetParent()->FillList(parts.member, 2 * MemberNum, [&](int panel) {
        const auto& members = panel < MemberNum ? record.law : record.chaos;
        const size_t slot = size_t(panel % MemberNum);
        const auto unit = party.sides[panel < MemberNum ? 0 : 1].GetCharacter(int(slot));
        // Whether a unit survived comes from the record, not from the converted party. A unit
        // whose slot lies beyond the record's list counts as fallen, and an empty slot as neither
        // alive nor fallen.
        const bool isThere = unit && unit->uid, isAlive = isThere && slot < members.size() && members[slot].is_Alive;
        survivors += isAlive;
        GetElement(parts.icon, panel).SetActive(isThere);
        GetElement(parts.empty, panel).SetActive(!isThere);
        // Both marks start hidden, also on empty panels. Those that apply are only collected
        // below, and Stage turns them on once the party has come in.
        GetElement(parts.down, panel).SetActive(false);
        GetElement(parts.boost, panel).SetActive(false);
        if (!isThere) return;
        IconSetSceneScript::Show(GetElement(parts.icon, panel), parts.firstIcon + panel, unit);
        if (const auto* icons = IconSetSceneScript::Find())
            if (IconSet* icon = icons->FindIcon(SceneId, parts.firstIcon + panel)) {
                icon->GetUnitIcon().SetDisplayType(int(UnitIcon::StatusText::Level));
                icon->GetUnitIcon().SetButtonEnabled(true);  // they can be looked at more closely
            }
        if (!isAlive) fallen.push_back(GetElement(parts.down, panel));
        // Only own units can carry the boost mark. The test for None keeps units without an
        // element from matching when no element was boosted.
        if (player == Own && boostedElement != Element::None && unit->element() == boostedElement)
            boosted.push_back(GetElement(parts.boost, panel));
    });
    GetElement(parts.survivors).SetNumberToText(survivors);
}

void AntBattleResult::ShowElements() const {
    constexpr int PointsOfGrade = 20;
    constexpr int Grades[] = {0,
                              MsgId::UIAntBattleResultElementContributionSmall,
                              MsgId::UIAntBattleResultElementContributionMedium,
                              MsgId::UIAntBattleResultElementContributionLarge,
                              MsgId::UIAntBattleResultElementContributionOversized,
                              MsgId::UIAntBattleResultElementContributionMax};
    constexpr Color Usual{1, 0.976f, 0.282f, 1}, Full{0.96f, 0.408f, 0.024f, 1};
    const auto points = GetPoints(result.evaluation.score);
    GetParent()->FillList(Node_Elements_Element, ElementCount, [&](int i) {
        // Each full 20 points give one grade, limited to 0 to 5. So 19 points are grade 0 and
        // leave the text empty, 45 are grade 2, the medium one, and 100 or more are grade 5, which
        // also changes the colour of the gauge.
        const int grade = std::clamp(points[size_t(i)] / PointsOfGrade, 0, int(std::size(Grades)) - 1);
        GetElement(SAtlas_Element_Icon, i).ChangeAtlasSprite(UI::Utility::GetElementIconSpriteName(GetElementFromIndex(i)));
        GetElement(Img_Gauge_Gage, i).SetColor(grade == int(std::size(Grades)) - 1 ? Full : Usual);
        // The label gets its text now but stays hidden until Stage has filled the gauges.
        GetElement(TxtLabel_Element_TimesNum, i).SetActive(false);
        if (grade > 0) GetElement(TxtLabel_Element_TimesNum, i).SetMessageId(Grades[grade]);
        else GetElement(TxtLabel_Element_TimesNum, i).SetText("");
    });
    ShowGauges(0);
}

// The part runs from 0 to 1 and scales all gauges alike, so they start and finish together. With
// 60 points a part of 0.5 gives a gauge of 0.3, and the full part gives 0.6.
void AntBattleResult::ShowGauges(float part) const {
    constexpr float Most = 100;
    const auto points = GetPoints(result.evaluation.score);
    for (int i = 0; i < ElementCount; ++i) GetElement(Img_Gauge_Gage, i).SetGauge(part * float(points[size_t(i)]) / Most);
}

void AntBattleResult::ShowReward() const {
    GetElement(Btn_GainSet_BtnCampaign).SetActive(AntUtility::IsAntServerBoostActive());
    // A count of 0 or 1 multiplies nothing, so the magnification is shown from 2 on.
    GetElement(Node_GainSet_Boost).SetActive(result.boostCount > 1);
    GetElement(TxtLabel_Boost_Text).SetMessageId(MsgId::AntTopUiANTTop01Magnification, {{"value", result.boostCount}});
    GetElement(Node_uiANTBattleResult01_GainSet).SetActive(!result.rewards.empty());
    for (const NwoAntBattleReward& reward : result.rewards) {
        const NwoItem &normal = reward.reward_normal, &bonus = reward.reward_boost;
        GetElement(TxtLabel_GainSet_MedalText).SetText(ItemUtility::GetItemName(normal.item_id));
        GetElement(TxtLabel_GainSet_BasisNum).SetNumberToText(normal.num, true);
        GetElement(TxtLabel_GainSet_BonusNum).SetActive(reward.reward_boost.present);
        GetElement(TxtLabel_GainSet_BonusNum)
            .SetText(MessageManager::GetMessage(MsgId::UICommonPlus) + StringUtility::NumberToCommaSeparateString(bonus.num));
        if (IconSetSceneScript* icons = IconSetSceneScript::Find())
            icons->CreateIcon(ItemUtility::GetItemData(normal.item_id), GetElement(Node_GainSet_IconPos), true, false);
    }
}

void AntBattleResult::OpenParty(const NwoAntParty& party) {
    // These parts are made in AntBattleResultSceneScript::OnInitialize with that scene as their
    // parent, which the unchecked cast relies on.
    auto& screen = *dynamic_cast<AntBattleResultSceneScript*>(GetParent());
    // The party is captured by copy, so the request does not depend on the reference it was given.
    // Closing the details reports back through ClosedDetail, the counterpart of this request.
    screen.RequestOpenDetail(
        [this, &screen, party] { PlayersBattlePartyInfoSceneScript::Open(party, this, [&screen] { screen.ClosedDetail(); }); });
}

// --- Step by step

Steps AntBattleResult::Stage() {
    const Outcome& outcome = GetOutcome(result.info.battle_result);
    Play(outcome.sound);
    // The order of the steps is outcome, party, turn, gauges, score and finally the buttons. Each
    // animation is started before its word is yielded.
    Word seen = Show(GetElement(AnimGrp_uiANTBattleResult01_Outcome), outcome.group);
    co_yield seen;
    Word party = Show(GetRoot(), "In_Party");
    co_yield party;
    // The marks belong to the member panels, so they are turned on only after the step that brings
    // the party in.
    for (const auto* marks : {&fallen, &boosted})
        for (const UIElementObject& mark : *marks) mark.SetActive(true);
    Play(SOUNDCUE::SE_AntBattleResultArrow);
    Word turn = Show(GetRoot(), "In_Turn");
    co_yield turn;

    constexpr float GaugeTime = 0.6f;
    Play(SOUNDCUE::SE_AntBattleResultElementCount);
    // The gauges grow for 0.6 seconds by the time of each frame; at 0.3 seconds they stand at half
    // their value. A skip ends the loop at once.
    for (float time = 0; time < GaugeTime && !IsSkipped(); time += frameTime) {
        ShowGauges(time / GaugeTime);
        co_yield nextFrame;
    }
    // The loop ends before it has drawn the full part, and after a skip perhaps long before, so
    // the final value is set here in either case.
    ShowGauges(1);
    for (int i = 0; i < ElementCount; ++i) {
        GetElement(TxtLabel_Element_TimesNum, i).SetActive(true);
        Show(GetElement(TxtLabel_Element_TimesNum, i), "In_Bonus");
    }

    GetElement(TxtLabel_Middle_ScoreNum).SetActive(true);
    Play(SOUNDCUE::SE_AntBattleResultFix);
    Word score = Show(GetRoot(), "In_Score");
    co_yield score;
    // From here the staging cannot be skipped by touch any more. The layer that catches touches
    // goes away as the buttons it stood in for appear.
    GetElement(Btn_uiANTBattleResult01_BtnScreenTouch).SetActive(false);
    for (uint64_t button : {Btn_uiANTBattleResult01_BtnNEXT, Btn_Middle_BtnDetail}) GetElement(button).SetActive(true);
}

void AntBattleResult::Play(uint32_t sound) {
    // After a skip the remaining steps still run but start no further sounds. The handles are kept
    // so that Skip can stop what is already playing.
    if (!IsSkipped()) sounds.push_back(SoundManager::Instance().PlaySound(sound));
}

void AntBattleResult::Skip() {
    // The list is emptied before the handles are stopped, so a second skip finds nothing left to
    // stop.
    for (const SoundHandle& sound : std::exchange(sounds, {})) SoundManager::Instance().Stop(sound);
    StagedParts::Skip();
}

// --- The scene

void AntBattleResultSceneScript::Open(const Battle::Result& result, uint32_t ownerSceneId, Owner owner, std::function<void()> onEnd) {
    Open({result.antOwnParty, result.antEnemyParty, result.antResultInfo, EvaluationDetail::Of(result), result.antBattleRewardList,
          result.boostCount},
         ownerSceneId, std::move(owner), std::move(onEnd));
}

void AntBattleResultSceneScript::Open(AntOutcome result, uint32_t ownerSceneId, Owner owner, std::function<void()> onEnd) {
    // Input stays locked while the icons load. The callback holds its own copy of the lock, which
    // therefore outlives this function, and it is mutable so that it can give the lock up once the
    // scene has been requested.
    auto lock = EventSystemController::Instance().Lock("ShowResultWaitOpen");
    // The caller's owner and callback are bound together in `end`, while the loading itself
    // belongs to nobody.
    IconSetSceneScript::Load(Owner::Nobody(), [=, end = Promised(std::move(owner), std::move(onEnd))](IconSetSceneScript&) mutable {
        OpenOver<AntBattleResultSceneScript>(SceneId, ownerSceneId,
                                             [result, end](AntBattleResultSceneScript& screen) { screen.parts->Open(result, end); });
        lock = nullptr;
    });
}

void AntBattleResultSceneScript::OnInitialize() {
    parts = std::make_shared<AntBattleResult>(*this);
    parts->Initialize();
}

void AntBattleResultSceneScript::OnUpdate() { parts->Update(GetWorld().deltaTime); }

}  // namespace Orvane

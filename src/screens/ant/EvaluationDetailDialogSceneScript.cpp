/*
 * Explains the score of a course battle row by row. EvaluationDetail::Of collects the score
 * record, both corrected strengths and the damage and healing by element from a battle result;
 * OpenDialog carries a copy of that to the scene, where Show has ListRows turn it into text and
 * fills the list. The scores come ready from the record: the only arithmetic on them here is
 * adding up parts for a heading.
 */
#include "screens/ant/EvaluationDetailDialogSceneScript.h"

#include "battle/actors/Character.h"
#include "battle/actors/Team.h"
#include "battle_view/flow/Result.h"
#include "core/MsgId.h"
#include "data/MessageManager.h"
#include "data/MessageUtility.h"
#include "data/StringUtility.h"
#include "scenes/EvaluationDetailDialog.h"
#include "ui/TextColors.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::EvaluationDetailDialog;
using Self = EvaluationDetailDialogSceneScript;

SCENE_SCRIPT(EvaluationDetailDialogSceneScript);

namespace {

// Values of battle_result. They are also positions in Results within ListRows, so a change of
// numbering has to be made in both places.
constexpr int32_t Draw = 5, Lost = 6;

std::string Say(int messageId) { return MessageManager::GetMessage(messageId); }
std::string Points(int64_t number) { return StringUtility::NumberToCommaSeparateString(number) + Say(MsgId::UICommonUnitPoint); }

// The first one stands for every value that has none of its own.
template <size_t N>
std::string SayOne(const int (&messages)[N], int32_t value) {
    // Both ends of the range are checked. With the five entries of Courses, 4 gives 7077, while 5
    // and -1 fall back to entry 0, which is 7074.
    return Say(messages[value >= 0 && value < int32_t(N) ? value : 0]);
}

// A line of the dialog. Heads carry the points or percentages and get a ground and the headline
// colour; the others are notes on the head above them.
struct Row {
    std::string name, value;
    bool isHead = false;
};

std::vector<Row> ListRows(const EvaluationDetail& detail) {
    // Entry 0 repeats another one on purpose of the fallback in SayOne: an unknown result reads
    // like Lost (7101), an unknown course like course 1 (7074).
    constexpr int Results[] = {7101, 7099, 7098, 7097, 7096, 7100, 7101}, Courses[] = {7074, 7074, 7075, 7076, 7077};
    constexpr int Survivors[] = {MsgId::UIAntEvaluationDetailNoneArmy, MsgId::UICommonArmyLaw, MsgId::UICommonArmyChaos,
                                 MsgId::UIAntEvaluationDetailBothArmy};
    const NwoAntBattleScore& score = detail.score;
    auto comma = [](int64_t number) { return StringUtility::NumberToCommaSeparateString(number); };
    auto percent = [&](int32_t number) { return comma(number) + Say(MsgId::UICommonPercent); };
    // After a lost battle the heads for survivors and turns show a hyphen, whatever number the
    // record holds.
    auto pointsUnlessLost = [&](int64_t number) { return score.battle_result == Lost ? Say(MsgId::UICommonHyphen) : Points(number); };

    std::vector<Row> rows{{Say(8350), Points(score.strength_value_score), true}, {Say(8351), comma(detail.ownStrength)}};
    // This note appears only when the record names a boosted element; 0 stands for none.
    if (score.strength_value_boost_element)
        rows.push_back({MessageManager::GetMessageWithVariables(
                            MsgId::UIAntEvaluationDetailStrengthEvaluationUp,
                            {{"Element", MessageUtility::GetElementString(Element(score.strength_value_boost_element))}}),
                        comma(score.strength_value_boost_score)});
    rows.push_back({Say(8352), comma(detail.enemyStrength)});

    const int32_t elements[] = {score.element_score_fire, score.element_score_water, score.element_score_air, score.element_score_earth};
    // The 64-bit start value makes the whole sum 64-bit. Four scores of 1,000,000,000 add up to
    // 4,000,000,000, which would not fit into int32_t.
    rows.push_back({Say(8353), Points(std::accumulate(std::begin(elements), std::end(elements), int64_t(0))), true});
    // One index picks the score, the deeds and the element's name, so the order of the array above
    // has to agree with GetElementFromIndex.
    for (int i = 0; i < int(std::size(elements)); ++i) {
        const auto& [damage, heal] = detail.byElement[size_t(i)];
        rows.push_back(
            {MessageManager::GetMessageWithVariables(
                 8354,
                 {{"Element", MessageUtility::GetElementString(GetElementFromIndex(i))}, {"Damage", comma(damage)}, {"Heal", comma(heal)}}),
             Points(elements[i])});
    }

    // The cast comes before the addition so that the sum itself is made in 64 bits.
    rows.push_back({Say(8355), pointsUnlessLost(int64_t(score.survived_member_score) + score.survived_army_score), true});
    rows.push_back({Say(8356), comma(score.survived_member_count) + Say(MsgId::UICommonUnitNumberOfPeople)});
    // The range is tested here as well because SayOne would answer an unknown value with entry 0,
    // which makes a statement of its own about the survivors. An unknown value leaves the text
    // empty instead.
    rows.push_back({Say(8357), score.survived_army >= 0 && score.survived_army < int32_t(std::size(Survivors))
                                   ? SayOne(Survivors, score.survived_army)
                                   : ""});
    rows.push_back({Say(8358), pointsUnlessLost(score.turn_score), true});
    rows.push_back({Say(8359), comma(score.last_turn) + Say(MsgId::UICommonUnitTurn)});
    rows.push_back({Say(8360), percent(score.battle_result_magnification), true});
    rows.push_back({SayOne(Results, score.battle_result), ""});
    // The streak is listed from the second win on: a win_count of 1 adds nothing, 3 adds both
    // rows. A draw or a lost battle leaves them out whatever the count.
    if (score.battle_result != Lost && score.battle_result != Draw && score.win_count >= 2) {
        rows.push_back({Say(8361), percent(score.winning_streak_magnification), true});
        rows.push_back({MessageManager::GetMessageWithVariables(MsgId::UIAntEvaluationDetailWinNum, {{"WinNum", score.win_count}}), ""});
    }
    rows.push_back({Say(8362), percent(score.cource_magnification), true});
    rows.push_back({SayOne(Courses, score.cource), ""});
    return rows;
}

}  // namespace

// Adds up the statistics of the whole battle over the team's members, skipping empty places. The
// sums start at zero through the initialisers in Deeds. Healing is made of two statistics, the
// fixed heals and the fixed changes of HP, so both have to be read for each element.
std::array<EvaluationDetail::Deeds, 4> EvaluationDetail::CountDeeds(const Battle::Team& team) {
    std::array<Deeds, 4> deeds;
    for (Battle::Character* member : team.members) {
        if (!member) continue;
        const Battle::Statistics& battle = member->statistics.GetStatisticsByPeriod(Period::Battle);
        for (int i = 0; i < int(deeds.size()); ++i) {
            const Element element = GetElementFromIndex(i);
            deeds[size_t(i)].damage += battle.GetTotalDamageCausedByElement(element);
            deeds[size_t(i)].heal +=
                battle.GetTotalFixedHealCausedByElement(element) + battle.GetTotalFixedModifiedHpCausedByElement(element);
        }
    }
    return deeds;
}

// Only the player's team is counted, so the element rows tell nothing of the enemy's damage or
// healing. The enemy appears with its strength alone.
EvaluationDetail EvaluationDetail::Of(const Battle::Result& result) {
    return {.score = result.antBattleScore,
            .ownStrength = result.antOwnParty.correction_strength_value,
            .enemyStrength = result.antEnemyParty.correction_strength_value,
            .byElement = CountDeeds(result.playerTeam())};
}

void Self::OpenDialog(uint32_t ownerSceneId, const EvaluationDetail& detail) {
    // The detail is captured by value, since the caller's may be gone by the time the scene can
    // show it.
    OpenOver<Self>(SceneId, ownerSceneId, [detail](Self& screen) { screen.Show(detail); });
}

void Self::OnInitialize() {
    dialog =
        std::make_shared<DialogPartsBase>(*this, Canvas_uiDialogANTEvaluation, AnimGrp_uiDialogANTEvaluation_Dialog, Btn_Dialog_BtnCloses);
}

void Self::Show(const EvaluationDetail& detail) {
    if (dialog->IsShow()) return;
    GetElement(TxtLabel_ScoreSet_NumText)
        .SetText(MessageManager::GetMessageWithVariables(MsgId::UIAntEvaluationDetailScorePoint,
                                                         {{"score", StringUtility::NumberToCommaSeparateString(detail.score.score)}}));
    const std::vector<Row> rows = ListRows(detail);
    // Ground and colour are set for heads and notes alike, so the look of a cell does not depend
    // on what it showed before.
    FillList(Node_Content_Row, rows.size(), [&](int i) {
        const Row& row = rows[size_t(i)];
        GetElement(Img_Row_Ground, i).SetActive(row.isHead);
        GetElement(TxtLabel_Row_Name, i).SetText(row.name);
        GetElement(TxtLabel_Row_Name, i).SetColor(row.isHead ? TextColor::Headline : TextColor::Note);
        GetElement(TxtLabel_Row_Num, i).SetText(row.value);
    });
    GetElement(ScrRect_Dialog_ScrollView).ScrollToTop();
    dialog->Open();
}

}  // namespace Orvane

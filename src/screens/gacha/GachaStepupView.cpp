/*
 * Shows an offer drawn in steps: its rounds as tabs, the steps of one round, a featured unit and a
 * ranking of choices. Show() stores the offer and fills all four; later presses on a tab or a step
 * work from that stored offer. Rounds and steps count from 1 while list copies and arrays count
 * from 0, so the code shifts by one between them. The round on view is kept in shownRound and may
 * differ from the one the player has reached.
 */
#include "screens/gacha/GachaStepupView.h"

#include "data/Character.h"
#include "data/MessageManager.h"
#include "data/MessageUtility.h"
#include "net/Utility.h"
#include "scenes/GachaSelect.h"
#include "screens/gacha/GachaUtility.h"
#include "ui/atlas/ResourceCacheSubdivisional.h"
#include "ui/lists/RankingRow.h"

namespace Orvane {

using namespace UIElement::GachaSelect;

constexpr uint64_t RoundToggles[] = {Tog_BtnRound_Btn01, Tog_BtnRound_Btn02, Tog_BtnRound_Btn03};

// The button of a step whose prize the player chooses.
static const NwoGachaButton* FindChoice(const NwoGachaParam& gacha, int step) {
    // The dictionary is keyed by the step's number as text, so step 3 is found under "3".
    const auto* buttons = gacha.step_info.button_dict.Find(std::to_string(step));
    if (!buttons) return nullptr;
    const auto found = std::ranges::find_if(*buttons, GachaUtility::IsStepupGachaSelectItem);
    // Points into the offer passed in, so it is good only as long as that offer is neither changed
    // nor gone.
    return found == buttons->end() ? nullptr : &*found;
}

GachaStepupView::GachaStepupView(UISceneBase& screen, const ResourceCacheSubdivisional& pictures)
    : UIPartsBase(screen, Node_uiGacha01_StepUpPanel), pictures(pictures) {
    for (int32_t round = 1; round <= int32_t(std::size(RoundToggles)); ++round)
        OnClick(RoundToggles[round - 1], [this, round] {
            // A press on the round already shown, or on one without steps, does nothing.
            if (round == shownRound || !GachaRounds::GetRound(gacha, round).steps) return;
            shownRound = round;  // by the end, another one may have been chosen
            const UIElementObject steps = GetElement(AnimGrp_StepUpPanel_StepSet);
            steps.PlayAnimation("Out", this, [this, steps] {
                ShowSteps(shownRound);
                steps.PlayAnimation("In");
            });
        });
    // The handler gets the copy's index, so the first button, 0, asks for step 1. The choice is
    // looked up at the press, and nothing happens if nobody has set onLookAtChoice.
    OnClick(Btn_StepUp_BtnDesignate, [this](int step) {
        if (const NwoGachaButton* choice = FindChoice(gacha, step + 1); choice && onLookAtChoice) onLookAtChoice(*choice);
    });
}

void GachaStepupView::Show(const NwoGachaParam& shown) {
    // Stored before anything is drawn, since the methods below and the button handlers read it
    // from here.
    gacha = shown;
    SetActive(true);
    ShowRounds();
    ShowSteps(gacha.round_count);
    ShowFeatured();
    ShowRanking();
}

void GachaStepupView::ShowRounds() {
    constexpr int StepAndRound = 7461, Bonus = 8240;
    const int32_t rounds = GachaRounds::GetRoundMax(gacha.step_info);
    // Tabs make sense only for two rounds or more. If the first already loops, all would fall
    // together into one, so there are none.
    const bool areSeveral = rounds >= 2 && !GachaRounds::IsLoopRound(gacha.step_info, 1);
    GetElement(Node_StepUpPanel_BtnRound).SetActive(areSeveral);
    const UIElementObject text = GetElement(TxtLabel_StepUpPanel_TextRound);
    text.SetActive(areSeveral);
    text.SetMessageId(StepAndRound, {{"StepNum", gacha.step}, {"RoundNum", gacha.round_count}});
    if (!areSeveral) return;

    // Those that come again and again are one.
    constexpr uint64_t Names[] = {TxtLabel_Btn01_Name01, TxtLabel_Btn02_Name02, TxtLabel_Btn03_Name03};
    int32_t shown = 0;
    // The looping round is still counted before the loop stops. With five rounds of which the
    // second loops, shown ends at 2: a numbered tab and a bonus tab.
    for (bool isLoop = false; shown < std::min(rounds, 3) && !isLoop; ++shown) {
        isLoop = GachaRounds::IsLoopRound(gacha.step_info, shown + 1);
        GetElement(Names[shown])
            .SetText(isLoop ? MessageManager::GetMessage(Bonus)
                            : MessageManager::GetMessageWithVariables(MsgId::UIStepupGachaRatioRoundNum, {{"Num", shown + 1}}));
    }
    // Keeps the choice among the visible tabs: a count of 0 picks the first, and round 7 with two
    // tabs picks the second, the looping one.
    const int32_t chosen = std::min(std::max(gacha.round_count, 1), shown);
    for (int32_t round = 1; round <= int32_t(std::size(RoundToggles)); ++round) {
        GetElement(RoundToggles[round - 1]).SetActive(round <= shown);
        GetElement(RoundToggles[round - 1]).ToggleSilently(round == chosen);
    }
}

void GachaStepupView::ShowSteps(int32_t round) {
    constexpr size_t Most = 5;
    shownRound = round;
    const GachaRounds::Round shown = GachaRounds::GetRound(gacha, round);
    // A round without steps gives a count of 0, so the list is emptied and the lambda does not
    // touch the null pointer.
    const size_t count = shown.steps ? std::min(shown.steps->size(), Most) : 0;
    GetParent()->FillList(CanvasGroup_StepSet_StepUp, count, [&](int copy) {
        const NwoGachaStepBase& step = (*shown.steps)[size_t(copy)];
        const int32_t number = copy + 1;
        // If step 3 is next, 1 and 2 are over, 3 gets the effect and those after it have neither
        // mark.
        const bool isOver = number < shown.next, isNext = number == shown.next;
        auto element = [&](uint64_t id) { return GetElement(id, copy); };
        const auto picture = pictures.GetResource(step.resource_name);
        element(Img_StepUp_PanelStepUp).SetActive(picture != nullptr);  // else another round's, or offer's, would stay
        element(Img_StepUp_PanelStepUp).ChangeSprite(picture);
        // The total is the real one, not the number of rows: of seven steps five are shown, and
        // each says it is one of 7.
        element(TxtLabel_StepUp_TextStep).SetMessageId(MsgId::UIStepupGachaRatioStepNum, {{"Num", number}, {"Max", shown.steps->size()}});
        element(TxtLabel_StepUp_TextInfo).SetText(step.info_message);
        element(Img_StepUp_Done).SetActive(isOver);
        element(Img_StepUp_Effect).SetActive(isNext);
        // A prize can be looked at only in the round being played, for a step not yet passed that
        // has such a button.
        element(Btn_StepUp_BtnDesignate).SetActive(shown.isCurrent && !isOver && FindChoice(gacha, number));
        element(CanvasGroup_StepSet_StepUp).PlayAnimation(isOver ? "Disabled" : "Wait");
    });
}

// Somebody whom the steps are about, at their highest.
void GachaStepupView::ShowFeatured() {
    GetElement(Node_StepUpPanel_CharaStatusTextSet).SetActive(gacha.featured_prize > 0);
    if (gacha.featured_prize <= 0) return;
    Data::Character unit(uint32_t(gacha.featured_prize), 1, 1, 0);
    // Has to come before the totals are read, or they would be those of the unit as it was just
    // built.
    unit.UpdateMaxParameter();
    GetElement(TxtLabel_CharaStatusTextSet_Who).SetText(unit.name());
    const std::pair<uint64_t, int64_t> values[] = {{TxtLabel_Values_StatusNum01, unit.totalHp()},
                                                   {TxtLabel_Values_StatusNum02, unit.totalAttack()},
                                                   {TxtLabel_Values_StatusNum03, unit.totalDefence()},
                                                   {TxtLabel_Values_StatusNum04, unit.totalAgility()}};
    for (const auto& [id, value] : values) GetElement(id).SetNumberToText(value, true);
}

// Whom others chose most. It is told from a certain moment on.
void GachaStepupView::ShowRanking() {
    // A start of 0 means that the offer has no ranking, and the whole panel is hidden.
    const int64_t start = gacha.specify_ranking_display_start_time;
    GetElement(Node_StepUpPanel_GachaRanking).SetActive(start != 0);
    if (start == 0) return;
    // Until the start has passed, and also afterwards while the list is empty, the other text
    // stands in for the ranks.
    const bool isOpen = WebNetwork::Utility::NowServerDateTime().seconds > start && !gacha.specify_ranking_list.empty();
    GetElement(Txt_GachaRanking_aggregateset).SetActive(!isOpen);
    GetElement(VLayout_GachaRanking_Rankingset).SetActive(isOpen);
    if (!isOpen) return;
    constexpr size_t Ranks = 3;
    // Three rows are filled even if fewer are told. With two entries the third keeps its rank but
    // gets empty names, which also clears those of an offer shown before.
    GetParent()->FillList(Node_Rankingset_Rank, Ranks, [&](int copy) {
        ShowRankPanel(*GetParent(), SAtlas_Rank_Ranking, TxtLabel_Rank_TextRank, copy, copy + 1);
        const bool isTold = size_t(copy) < gacha.specify_ranking_list.size();
        const uint32_t unit = isTold ? uint32_t(gacha.specify_ranking_list[size_t(copy)]) : 0;
        GetElement(Txt_Rank_Textname, copy).SetText(isTold ? MessageUtility::GetCharacterName(unit) : "");
        GetElement(Txt_Rank_Epithet, copy).SetText(isTold ? MessageUtility::GetCharacterAnotherName(unit) : "");
    });
}

}  // namespace Orvane

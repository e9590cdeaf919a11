/*
 * Shows how a raid ended, either for the player's own Morva or for one they fought, from the
 * results kept in GlobalData. SetNewItemList comes first, as Activate already uses its ids when it
 * fills the drops. Activate then picks the result, and ShowCreator or ShowEntrant adds its own
 * part to what ShowMorva fills for both. With the bonus for an own Morva, a cut-in follows after a
 * short wait, and the dialog can't be closed until it has ended. Update drives that wait, so it
 * has to run each frame.
 */
#include "screens/raid/RaidResultSceneScript.h"

#include "assets/sound/SoundManager.h"
#include "core/MsgId.h"
#include "core/Promised.h"
#include "data/ItemUtility.h"
#include "data/LocalSave.h"
#include "data/MessageManager.h"
#include "data/MessageUtility.h"
#include "data/StringUtility.h"
#include "engine/World.h"
#include "net/GlobalData.h"
#include "scenes/RaidResult.h"
#include "screens/raid/RaidSceneBase.h"
#include "tables/Sound.h"
#include "ui/scenes/SceneScripts.h"
#include "ui/widgets/Utility.h"

namespace Orvane {

using namespace UIElement::RaidResult;

SCENE_SCRIPT(RaidResultSceneScript);

namespace {

// Ids of messages. The first three are given a variable, the others are shown as they stand.
constexpr int Rank = 502, CrushingNum = 505, BattleTurnNum = 508, CreatorScore = 7004, EntrantScore = 7005, BonusScore = 7458;

// Filled by position in the result of ListRanking, not by rank; the last row takes the player when
// the first three are held by others.
constexpr struct {
    uint64_t base, own, rank, name, damage;
} RankingRows[] = {{CanvasGroup_CategorySet_Category1st, Img_Category1st_Own, TxtLabel_Category1st_TextRankNum, Txt_Category1st_TextName,
                    TxtLabel_Category1st_TextDamageNum},
                   {CanvasGroup_CategorySet_Category2nd, Img_Category2nd_Own, TxtLabel_Category2nd_TextRankNum, Txt_Category2nd_TextName,
                    TxtLabel_Category2nd_TextDamageNum},
                   {CanvasGroup_CategorySet_Category3rd, Img_Category3rd_Own, TxtLabel_Category3rd_TextRankNum, Txt_Category3rd_TextName,
                    TxtLabel_Category3rd_TextDamageNum},
                   {CanvasGroup_CategorySet_Categorymyself, Img_Categorymyself_Own, TxtLabel_Categorymyself_TextRankNum,
                    Txt_Categorymyself_TextName, TxtLabel_Categorymyself_TextDamageNum}};

// The first three, and the player if they are not among them.
std::vector<const NwoDamageRankData*> ListRanking(const List<NwoDamageRankData>& ranking) {
    constexpr int TopCount = 3;
    // These point into `ranking`, which has to outlive them.
    std::vector<const NwoDamageRankData*> rows;
    // Takes the first entry with this value. A rank that nobody holds adds no row, and of several
    // who share a rank just one is shown.
    auto add = [&](auto field, int32_t value) {
        const auto found = std::ranges::find(ranking, value, field);
        if (found != ranking.end()) rows.push_back(&*found);
    };
    for (int rank = 1; rank <= TopCount; ++rank) add(&NwoDamageRankData::rank, rank);
    const auto self = std::ranges::find_if(ranking, [](const NwoDamageRankData& one) { return one.is_myself != 0; });
    // A player at rank 2 is in the list already and is not added twice; one at rank 8 becomes the
    // fourth row.
    if (self != ranking.end() && self->rank > TopCount) rows.push_back(&*self);
    return rows;
}

}  // namespace

RaidResultDialog::RaidResultDialog(UISceneBase& scene)
    : DialogPartsBase(scene, Canvas_uiDialogMrvResult01, AnimGrp_uiDialogMrvResult01_Dialogset, Btn_Dialogset_BtnCloses),
      drops(scene, AnimGrp_Content_Place) {
    // While the cut-in is due or plays, a press does nothing; PlayCutIn clears the flag at its
    // end.
    OnClick(Btn_Dialogset_BtnCloses, [this] {
        if (!isViewCutIn) Close();
    });
    GetElement(Canvas_uiRaidCutin).SetActive(false);
    GetElement(Txt_ScoraPlusSet_TextScoraPlus).SetMessageId(BonusScore);
}

void RaidResultDialog::SetNewItemList(const List<NwoItem>& newItemList, const List<uint32_t>& newSymbolIdList) {
    // Replaces the ids of an earlier call; items are then added to the same list as the symbols.
    newIds.assign(newSymbolIdList.begin(), newSymbolIdList.end());
    for (const NwoItem& item : newItemList) newIds.push_back(item.item_id);
}

void RaidResultDialog::Activate(DialogType type, int index, bool isCompleteSuppressionBonus, Owner owner, std::function<void()> onClosed) {
    const GlobalData& session = GlobalData::Instance();
    const bool isCreator = type == DialogType::Creator;
    const auto end = Promised(std::move(owner), std::move(onClosed));
    // `index` counts for entrants alone. A negative one turns into a huge size_t and so is out of
    // range too. Nothing is opened when there is no such result.
    if (isCreator ? !session.creator_result.present : size_t(index) >= session.entrant_result.size()) return;
    GetElement(Node_Dialogset_Dialog2).SetActive(isCreator);
    GetElement(Node_Dialogset_Dialog).SetActive(!isCreator);
    if (isCreator) ShowCreator(session.creator_result);
    else ShowEntrant(session.entrant_result[size_t(index)]);

    // The bonus belongs to the player's own Morva, so it is ignored for an entrant's result.
    isViewCutIn = isCreator && isCompleteSuppressionBonus;
    GetElement(Btn_Dialogset_BtnCloses).SetButtonInteractable(!isViewCutIn);
    constexpr float WaitTime = 1;
    // Removes a cut-in still waiting from an earlier Activate, which would otherwise play over
    // this result.
    cutIn.Clear();
    if (isViewCutIn) cutIn.Add([this] { PlayCutIn(); }, WaitTime);
    SoundManager::Instance().PlaySound(SOUNDCUE::SE_MorvaResult);
    Open();
    WhenClosed(Owner::Nobody(), end);
    // The dialog can be used for one result after another, and the list may still be scrolled from
    // the last.
    GetElement(ScrRect_Spoils_ScrollView).ScrollToTop();
}

void RaidResultDialog::Update(float deltaTime) {
    // The wait for the cut-in runs only while the dialog is shown.
    if (!IsShow()) return;
    drops.Update(deltaTime);
    cutIn.Update(deltaTime);
}

void RaidResultDialog::PlayCutIn() {
    GetElement(Canvas_uiRaidCutin).SetActive(true);
    // The end of the animation is what unlocks the dialog. Both the button and the flag must be
    // released here, as each of them blocks closing.
    GetElement(AnimGrp_uiRaidCutin).PlayAnimation("In", this, [this] {
        GetElement(Canvas_uiRaidCutin).SetActive(false);
        GetElement(Btn_Dialogset_BtnCloses).SetButtonInteractable(true);
        isViewCutIn = false;
    });
}

// --- What is told

template <class Result>
void RaidResultDialog::ShowMorva(const Result& result, int scoreTitle, std::vector<NwoItem> boosted) {
    // Works for both kinds of result because they name these fields alike; a field read here has
    // to exist in both.
    GetElement(SAtlas_MrvSet_IconRank).ChangeAtlasSprite(UI::Utility::GetRankIconSpriteName(result.morva_rank, false));
    GetElement(SAtlas_MrvSet_ImageMrv).ChangeAtlasSprite(UI::Utility::GetMorvaUpperBodySpriteName(result.morva_character_id));
    GetElement(Txt_MrvSet_TextMrvName).SetText(MessageUtility::GetCharacterName(result.morva_character_id));
    GetElement(Txt_MrvSet_TextPlayerName).SetText(StringSurrogateUtility::ToNameLine(result.creator_user_name));
    GetElement(TxtLabel_BgTheme_TextScore).SetMessageId(scoreTitle);
    GetElement(TxtLabel_BgTheme_TextScoreNum).SetNumberToText(result.score, true);
    GetElement(Txt_Spoils_NoContent).SetActive(result.drop.empty());
    drops.Show(ItemUtility::ConvertToDataItemAllList(result.drop, false), {.newIds = newIds, .special = std::move(boosted)});
}

void RaidResultDialog::ShowCreator(const NwoMorvaCreatorData& result) {
    ShowMorva(result, CreatorScore, {});
    // Set in both cases, since the same elements may have shown an entrant's bonus before.
    GetElement(Node_BgTheme_ScoraPlusSet).SetActive(false);
    GetElement(TxtLabel_Crushingset_Num).SetMessageId(CrushingNum, {{"PersonCount", result.defeated_num}});
    GetElement(TxtLabel_Survivalset_Num).SetText(StringUtility::SecondsToString(result.survival_time, TimeToStringFormat::Hmmss));
    GetElement(TxtLabel_BattleTurnset_Num).SetMessageId(BattleTurnNum, {{"TurnCount", result.total_turn}});
    // The preview shows these boxes as open, unless the next giant is out already.
    if (!RaidSceneBase::IsOwnMorvaCreated() || !RaidSceneBase::IsOwnMorvaOver()) return;
    // Counts the drops of this type, not their amounts: three such drops among five save a 3.
    constexpr int32_t TreasureBox = 1;
    Data::LocalSave::SetInt(Data::LocalSaveKey::MorvaCreateTreasureBoxCount,
                            int32_t(std::ranges::count(result.drop, TreasureBox, &NwoItem::drop_type)));
    Data::LocalSave::Save();
}

void RaidResultDialog::ShowEntrant(const NwoMorvaSuppressionData& result) {
    ShowMorva(result, EntrantScore, result.boost_item);
    // A bonus of 0 hides the whole set, including the text written next.
    GetElement(Node_BgTheme_ScoraPlusSet).SetActive(result.bonus_score > 0);
    GetElement(TxtLabel_ScoraPlusSet_TextScoreNumPlus)
        .SetText(MessageManager::GetMessage(MsgId::UICommonPlus) + StringUtility::NumberToCommaSeparateString(result.bonus_score));

    const auto ranking = ListRanking(result.damage_ranking);
    for (size_t i = 0; i < std::size(RankingRows); ++i) {
        const auto& row = RankingRows[i];
        GetElement(row.base).SetActive(i < ranking.size());
        // Beyond the end of the list there is nothing to read. With two ranked, the third and
        // fourth rows are just hidden.
        if (i >= ranking.size()) continue;
        GetElement(row.rank).SetMessageId(Rank, {{"Rank", ranking[i]->rank}});
        GetElement(row.name).SetText(StringSurrogateUtility::ToNameLine(ranking[i]->name));
        GetElement(row.own).SetActive(ranking[i]->is_myself != 0);
        GetElement(row.damage).SetNumberToText(ranking[i]->damage, true);
    }
    // Rank 4 follows straight on the third, so no dots are needed. From rank 5 on, at least one
    // place is left out between them. The test for an empty list must come first, as back() needs
    // an entry.
    constexpr int32_t FirstBehindAGap = 5;
    GetElement(CanvasGroup_CategorySet_dot).SetActive(!ranking.empty() && ranking.back()->rank >= FirstBehindAGap);
}

// --- The screen

void RaidResultSceneScript::OnUpdate() { dialog->Update(GetWorld().deltaTime); }

void RaidResultSceneScript::OnRelease() { dialog->Release(); }

}  // namespace Orvane

/*
 * Shows how a league battle ended, over the battle scene: the rival, the eight places of their
 * party, the player's gains and, if there are any, the points of the season. `Show` loads the
 * icons and then the screen, and puts `Run` into `flow`. `Run` fills everything first, then plays
 * the animations and waits for the button between them, and calls `onEnd` last. The figures come
 * from `rodFinish` and `enemyTeam` of the temporary battle data, so both have to be in place
 * before it starts.
 */
#include "screens/rod/RodBattleResultSceneScript.h"

#include "assets/sound/SoundManager.h"
#include "core/Global.h"
#include "core/Promised.h"
#include "data/Character.h"
#include "data/DataItem.h"
#include "data/DataUtility.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/StringUtility.h"
#include "data/Temporary.h"
#include "net/api/Rod.h"
#include "scenes/RodBattleResult.h"
#include "screens/icons/IconSetSceneScript.h"
#include "screens/party_set/UnitPanel.h"
#include "screens/rod/RodInfo.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/Item.h"
#include "tables/Rod.h"
#include "tables/Scenes.h"
#include "tables/Sound.h"
#include "tables/System.h"
#include "ui/event/InputBackKeyController.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"
#include "ui/widgets/Utility.h"

namespace Orvane {

using namespace UIElement::RodBattleResult;

SCENE_SCRIPT(RodBattleResultSceneScript);

namespace {

// Places are numbered through both sides: 0 to 3 are Law, 4 to 7 are Chaos.
constexpr int SideSize = 4, PlaceCount = 2 * SideSize;
// The order is fixed by that numbering, since `place / SideSize` is used as the index here.
constexpr struct {
    ArmyId side;
    uint64_t places, defeat;
} Sides[] = {{ArmyId::Law, HLayout_lawpanelset_Places, AnimGrp_lawpanelset_IconDefeat},
             {ArmyId::Chaos, HLayout_chaospanelset_Places, AnimGrp_chaospanelset_IconDefeat}};

using Enemy = Data::Temporary::Enemy;

// -1: they do not stand in the party that was attacked.
int FindPlace(const RodFinish& finish, const Enemy& enemy) {
    // The member's own number decides the place, not the order in the list. It counts from 1, so
    // number 2 of Chaos stands at 4 + 2 - 1 = 5. Numbers outside 1 to 4 are passed over, which
    // keeps each result a valid index.
    const auto& party = finish.opponent_member_info.defense_party;
    for (const auto& [side, first] : {std::pair(&party.law, 0), {&party.chaos, SideSize}})
        for (const NwoRodPartyMember& member : *side)
            if (enemy.character && member.character.present && member.character.char_id == int32_t(enemy.character->uid) &&
                member.number >= 1 && member.number <= SideSize)
                return first + int(member.number) - 1;
    return -1;
}

// Also true for a side on which nobody stood at all; callers that need a real loss have to check
// for one as well.
bool IsWipedOut(ArmyId side) {
    return std::ranges::none_of(Global::localData().temporary->enemyTeam,
                                [side](const Enemy& enemy) { return enemy.character && !enemy.isDead && enemy.sideId == side; });
}

}  // namespace

void RodBattleResultSceneScript::Show(Owner owner, std::function<void()> onEnd) {
    auto end = Promised(std::move(owner), std::move(onEnd));
    // The icons come first because the filling only looks for the pool and does without icons if
    // it finds none.
    IconSetSceneScript::Load(Owner::Nobody(), [end](IconSetSceneScript&) {
        OpenOver<RodBattleResultSceneScript>(SceneId, SCENES::Battle, [end](RodBattleResultSceneScript& screen) {
            // Ends a run left over from an earlier showing, so that two do not work on the same
            // elements.
            screen.flow.Clear();
            screen.flow.Add(screen.Run(end), true);
        });
    });
}

void RodBattleResultSceneScript::OnInitialize() {
    eventDistributor.AddListenerById(Btn_uiRODResult01_BtnNEXT, [this](UIEvent& event) {
        // Says whichever word is current, so `Run` decides by replacing it which presses count.
        if (event.eventType == UIEventType::On || event.eventType == UIEventType::BackKey) pressed.Say();
    });
}

// Only a press that comes while it waits leads on, and only once.
Steps RodBattleResultSceneScript::Run(std::function<void()> onEnd) {
    // Ties the back key to the button for as long as this is held, through all the waits below.
    auto backKey = Global::inputBackKeyController().Hold(GetElement(Btn_uiRODResult01_BtnNEXT));
    const Data::Temporary& battle = *Global::localData().temporary;
    // A copy, because it is read again after waits that last many frames. Without a result the
    // empty one is shown, with an absent rival.
    const RodFinish finish = battle.rodFinish ? *battle.rodFinish : RodFinish();
    ShowRival(finish);
    ShowPlaces(finish);
    ShowGains(finish);

    // The sound grows with the number of sides that are down: none, one or both.
    const bool isLawOut = IsWipedOut(ArmyId::Law), isChaosOut = IsWipedOut(ArmyId::Chaos);
    SoundManager::Instance().PlaySound(isLawOut && isChaosOut   ? SOUNDCUE::SE_RodDefeat3
                                       : isLawOut || isChaosOut ? SOUNDCUE::SE_RodDefeat2
                                                                : SOUNDCUE::SE_RodDefeat1);
    GetElement(AnimGrp_uiRODResult01).PlayAnimation("In");
    if (isLawOut && isChaosOut) GetElement(AnimGrp_uiRODResult01).PlayAnimation("Defeat");
    Word shown;
    // A mock battle or a gain of nothing stays silent, though the animation plays all the same.
    if (!battle.isRodMockBattle && finish.attack_point_add > 0) SoundManager::Instance().PlaySound(SOUNDCUE::SE_RodPoint);
    GetElement(AnimGrp_uiRODResult01_PointGet).PlayAnimation("In_PointGet", this, shown);
    co_yield shown;

    // A press during the animation has already said the old word, and waiting for that one would
    // pass at once.
    pressed = Word();
    co_yield pressed;
    // With season points the gains give way to a second page and a second press is needed; without
    // them the first press ends the screen.
    if (finish.season_battle_point_info.present) {
        Word gone, come;
        GetElement(AnimGrp_uiRODResult01_PointGet).PlayAnimation("Out", this, gone);
        co_yield gone;
        SoundManager::Instance().PlaySound(SOUNDCUE::SE_RodPoint);
        GetElement(AnimGrp_uiRODResult01_SeasonSet).SetActive(true);
        GetElement(AnimGrp_uiRODResult01_SeasonSet).PlayAnimation("In_PointGet02", this, come);
        co_yield come;
        pressed = Word();
        co_yield pressed;
    }
    // Let go before `onEnd`, so that what follows finds the back key free.
    backKey = nullptr;
    onEnd();
}

void RodBattleResultSceneScript::ShowRival(const RodFinish& finish) const {
    // Used when there is no rival record: a fixed face and rank, instead of the rank that a
    // strength of 0 would give.
    constexpr uint32_t Somebody = 10000100, UsualRank = 4;
    const auto& rival = finish.opponent_member_info;
    const uint32_t strength = rival.defense_party.strength_value;
    GetElement(Txt_EnemyPlayerInfoPanel_PlayerNameText).SetText(rival.user_name);
    GetElement(TxtLabel_EnemyPlayerInfoPanel_StrengthValueNum).SetNumberToText(strength, true);
    const uint32_t rank = rival.present ? DataUtility::GetPartyRankFromStrength(strength) : UsualRank;
    GetElement(SAtlas_EnemyPlayerInfoPanel_IconRank).ChangeAtlasSprite(UI::Utility::GetRankIconSpriteName(int(rank), false));
    const uint32_t avatar = rival.present ? uint32_t(rival.avator_character_id) : Somebody;
    GetElement(SAtlas_EnemyPlayerInfoPanel_CharaFace).ChangeAtlasSprite(RowOrEmpty(Accessor::Character, avatar).iconTextureName);
}

void RodBattleResultSceneScript::ShowPlaces(const RodFinish& finish) {
    IconSetSceneScript* pool = IconSetSceneScript::Find();
    for (int place = 0; place < PlaceCount; ++place) {
        // Places 0 to 3 go under the first row of `Sides` and 4 to 7 under the second. All begin
        // without mark and gauge, so one that nobody takes stays empty.
        DuplicateObject(Node_uiRODResult01_Place, place).SetParent(Sides[place / SideSize].places, false);
        GetElement(Node_uiRODResult01_Place, place).SetActive(true);
        for (uint64_t element : {AnimGrp_Place_Defeat, Node_Place_GageSet}) GetElement(element, place).SetActive(false);
    }
    // Suppose six stand in the party, one came with no HP and two fell: `standing` is 3 and
    // `fallen` is 2. The list at the end then has five marks, the first three standing and the
    // last two down.
    int standing = 0, fallen = 0;  // in this battle
    std::array<bool, PlaceCount> isTaken{};
    std::array<bool, std::size(Sides)> hasLost{};
    for (const Enemy& enemy : Global::localData().temporary->enemyTeam) {
        const int place = FindPlace(finish, enemy);
        // Those without a place count in neither sum. Without the icon pool this skips everybody,
        // and the list of marks stays empty.
        if (place < 0 || !pool) continue;
        // Somebody who had no HP at the start was down before this battle, so they get neither the
        // mark nor a count.
        const bool hasFallen = enemy.isDead && enemy.character->initialHp != 0;
        standing += !enemy.isDead;
        fallen += hasFallen;
        isTaken[size_t(place)] = true;
        hasLost[size_t(place / SideSize)] |= hasFallen;
        GetElement(Img_Place_Shutter, place).SetActive(false);
        // The place also serves as the number of the icon, which keeps the eight apart.
        UnitIcon& icon = pool->DuplicateUnit(GetObject(Node_Place_Position, place), SceneId, place);
        icon.Setup(enemy.character);
        icon.SetDisplayType(int(UnitIcon::StatusText::Level));
        icon.SetIntalactable(!enemy.isDead);
        GetElement(AnimGrp_Place_Defeat, place).SetActive(hasFallen);
        if (hasFallen) GetElement(AnimGrp_Place_Defeat, place).PlayAnimation("Fallen");
        GetElement(Node_Place_GageSet, place).SetActive(true);
        GetElement(Img_GageSet_Gagemask, place).SetGauge(enemy.hpRate);
        GetElement(TxtLabel_GageSet_NumHP, place).SetNumberToText(enemy.hp);
    }
    for (const auto& side : Sides) {
        // Follows from the team alone, so a side that was down before the battle is marked here
        // too.
        GetElement(side.defeat).SetActive(IsWipedOut(side.side));
        if (IsWipedOut(side.side)) GetElement(side.defeat).PlayAnimation("Defeat");
    }
    // A side that has lost its last one now is lost with its empty places.
    for (size_t place = 0; place < PlaceCount; ++place) {
        // If two stood on a side and the last of them fell now, its two empty places get the mark
        // as well. A side that lost nobody in this battle leaves its empty places unmarked.
        const size_t side = place / SideSize;
        if (!isTaken[place] && hasLost[side] && IsWipedOut(Sides[side].side)) GetElement(AnimGrp_Place_Defeat, int(place)).SetActive(true);
    }
    const bool isBeaten = IsWipedOut(ArmyId::Law) && IsWipedOut(ArmyId::Chaos);
    // Eight defeats in one battle earn the greater mark. If both sides are down but some fell
    // earlier, the count is lower and the plain mark is shown; the two exclude each other.
    const bool isComplete = finish.defeat_count_add >= PlaceCount;  // all of them in this battle
    for (const auto& [mark, isSeen] : {std::pair{AnimGrp_EnemyPlayerInfoPanel_DefeatSet, isBeaten && !isComplete},
                                       {AnimGrp_EnemyPlayerInfoPanel_DefeatAllSet, isBeaten && isComplete}}) {
        GetElement(mark).SetActive(isSeen);
        if (isSeen) GetElement(mark).PlayAnimation("Defeat");
    }
    // One for everybody who stood when the battle began.
    FillList(Img_PartyMemberPoint_Point, size_t(standing + fallen),
             [&](int point) { GetElement(AnimGrp_PartyMemberPoint_Point, point).PlayAnimation(point < standing ? "Stands" : "Down"); });
}

void RodBattleResultSceneScript::ShowGains(const RodFinish& finish) const {
    // Message ids. Those without a value count on from the one before, so `PointsAdded` is 7977
    // and `SeasonPart` is 8181; a new name put in between would shift them.
    enum { DefeatsAdded = 7976, PointsAdded, MedalsAdded = 7979, SeasonTotal = 8180, SeasonPart };
    // The result holds the count before the battle and the gain apart: 3 and 2 show as 5 with 2
    // beside it. The sum is made in 64 bits.
    GetElement(TxtLabel_DefeatSet_Scorenum).SetNumberToText(int64_t(finish.defeat_count) + finish.defeat_count_add);
    GetElement(TxtLabel_DefeatSet_Plusnum).SetMessageId(DefeatsAdded, {{"num", finish.defeat_count_add}});
    GetElement(TxtLabel_AttackSet_Scorenum).SetNumberToText(int64_t(finish.attack_point) + finish.attack_point_add, true);
    GetElement(TxtLabel_AttackSet_Plusnum).SetMessageId(PointsAdded, {{"num", finish.attack_point_add}});

    const bool isMock = Global::localData().temporary->isRodMockBattle;
    // A mock battle hides the whole set of rewards. Its texts are filled all the same, which does
    // no harm while it is not seen.
    GetElement(Node_PointGet_GainSet).SetActive(!isMock);
    GetElement(TxtLabel_GainSet_BasisNum).SetNumberToText(finish.reward_num, true);
    GetElement(TxtLabel_GainSet_BonusNum).SetActive(finish.boost_reward_num > 0);
    GetElement(TxtLabel_GainSet_BonusNum)
        .SetMessageId(MedalsAdded, {{"num", StringUtility::NumberToCommaSeparateString(finish.boost_reward_num)}});
    GetElement(Img_GainSet_BtnCampaign)
        .SetActive(GetRodCampaign({ENUMERATION::BoostEffectCategoryRodRewardAll, ENUMERATION::BoostEffectCategoryRodRewardAttack}) > 0);
    if (IconSetSceneScript* pool = IconSetSceneScript::Find(); pool && !isMock) {
        // The units have taken the numbers 0 to 7, so the medal takes 8.
        IconSet& icon = pool->Duplicate(GetObject(Node_GainSet_IconPos), SceneId, PlaceCount);
        FitInto(GetElement(Node_GainSet_IconPos), icon.node);
        ItemIcon& medal = icon.GetItemIcon();
        // Only the picture is wanted; the amount stands in the text beside it, so the icon's own
        // number is switched off.
        medal.Setup(std::make_shared<Data::DataItem>(ITEMSTACKEXCHANGE::GuildMedal, 0));
        medal.SetHasNumActive(false, -1);
        medal.SetActiveStatusText(false);
    }

    // Hidden until `Run` brings it in after the first press. The texts below are filled even
    // without season points, as `Run` then never shows them.
    GetElement(AnimGrp_uiRODResult01_SeasonSet).SetActive(false);
    const auto& season = finish.season_battle_point_info;
    // `most` names a row of the league's constants, and its value is the limit handed to the
    // formatting. The total has a limit of its own, apart from that of the parts.
    auto show = [&](uint64_t element, int message, uint32_t points, uint32_t most) {
        GetElement(element).SetMessageId(
            message,
            {{"Point", StringUtility::NumberToCommaSeparateStringMax(points, uint32_t(RowOrEmpty(Accessor::RodConstant, most).value))}});
    };
    show(TxtLabel_SeasonSet_Total, SeasonTotal, season.individual_point, RODCONSTANT::SeasonBattlePointMaxNumberTotalResultPoint);
    const uint32_t parts[] = {season.participate_point, season.defeat_point, season.league_bonus_point, season.flag_bonus_point};
    // Matched with `parts` by index, so both lists have to keep the same order and length.
    const uint64_t texts[] = {TxtLabel_Taking_Part1, TxtLabel_Defeats_Part2, TxtLabel_League_Part3, TxtLabel_Flag_Part4};
    for (size_t i = 0; i < std::size(parts); ++i) show(texts[i], SeasonPart, parts[i], RODCONSTANT::SeasonBattlePointMaxNumberResultPoint);
}

}  // namespace Orvane

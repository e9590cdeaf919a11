/*
 * Fills a card for each unit and for the supporter, and lets experience and bonds count up on
 * them. Setup comes first, as everything else reads the data it stores; Advance then moves the
 * counters by the time passed until IsEnd holds. A rise in level shows on the card at once, but
 * one that improves a skill is also queued for TakeSkillUp. Bond levels stay at their old value
 * until TakeBondUp hands them out. The counters live in the shared ResultData, so other holders of
 * it see them move.
 */
#include "screens/result/ResultUnits.h"

#include "assets/CharacterResource.h"
#include "assets/sound/Voices.h"
#include "core/Global.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/Temporary.h"
#include "engine/Random.h"
#include "scenes/Result.h"
#include "screens/result/ResultData.h"
#include "tables/Character.h"
#include "tables/Sound.h"
#include "ui/widgets/LivingFigure.h"

namespace Orvane {

using namespace UIElement::Result;

static constexpr int Supporter = ResultData::SupporterUnitIndex;
static constexpr uint64_t Hearts[] = {Img_BondsSet_BondsSet01, Img_BondsSet_BondsSet02, Img_BondsSet_BondsSet03};

// Gives a writable reference even from const methods: it points into the shared data, not into a
// copy.
ResultCharacterData& ResultUnits::Unit(int unit) const { return data->units[size_t(unit)]; }

// --- The cards

void ResultUnits::Setup(std::shared_ptr<ResultData> newData) {
    data = std::move(newData);
    skillUps.clear();
    // The original card serves only as a pattern and stays hidden. Each copy gets the unit's
    // number, by which GetElement finds its parts later.
    scene.GetElement(Node_lawpanelset_CharacterSet01).SetActive(false);
    for (int unit = 0; unit < ResultData::UnitCountAll; ++unit) {
        const UIElementObject card = scene.DuplicateObject(Node_lawpanelset_CharacterSet01, unit);
        card.SetParent(unit == Supporter                     ? Node_RightSet_Place
                       : unit < ResultData::UnitCountPerSide ? HLayout_PositionChSet_lawpanelset
                                                             : HLayout_PositionChSet_chaospanelset,
                       false);
        if (unit == Supporter) card.SetLocalPos({});
        // Empty places keep a hidden card, so that card numbers and unit numbers go on matching.
        card.SetActive(Unit(unit).isValid);
        if (Unit(unit).isValid) ShowUnit(unit);
    }
    SetupSides();
}

// The side that had to fight stands above; where only one may, the other's places are closed.
void ResultUnits::SetupSides() const {
    const ArmyId entry = DataUtility::GetQuestEntryArmyId(Global::localData().temporary->currentSelectedQuestId());
    const uint64_t places[] = {Node_PositionChSet_node1, Node_PositionChSet_node2};
    const bool isChaosFirst = entry == ArmyId::Chaos;
    // The flag picks the place: false the first, true the second. For a Chaos quest law moves to
    // the second and chaos to the first; for any other entry law comes first. Each shutter moves
    // along with its side.
    auto put = [&](uint64_t element, bool isSecond) { scene.GetElement(element).SetPos(scene.GetElement(places[isSecond]).GetPos()); };
    for (uint64_t element : {HLayout_PositionChSet_lawpanelset, Img_PositionChSet_lawShutter}) put(element, isChaosFirst);
    for (uint64_t element : {HLayout_PositionChSet_chaospanelset, Img_PositionChSet_chaosShutter}) put(element, !isChaosFirst);
    scene.GetElement(Img_PositionChSet_lawShutter).SetActive(entry == ArmyId::Chaos);
    scene.GetElement(Img_PositionChSet_chaosShutter).SetActive(entry == ArmyId::Law);
    scene.GetElement(HLayout_PositionChSet_lawpanelset).SetActive(entry != ArmyId::Chaos);
    scene.GetElement(HLayout_PositionChSet_chaospanelset).SetActive(entry != ArmyId::Law);
}

void ResultUnits::ShowUnit(int unit) {
    const ResultCharacterData& shown = Unit(unit);
    // The supporter gains only bonds here, so level and experience gauge are hidden on that card,
    // and so is the present box.
    const bool hasExp = unit != Supporter;
    GetElement(CanvasGroup_Card_TextLv, unit).SetActive(hasExp);
    GetElement(CanvasGroup_Card_BgLvGage, unit).SetActive(hasExp);
    GetElement(TxtLabel_TextLv_NumLv, unit).SetNumberToText(shown.exp.currentLevel);
    GetElement(TxtLabel_BgLvGage_NumLvAdd, unit).SetText("");
    GetElement(TxtLabel_BgBondsGage_NumLvBonds, unit).SetText("");
    GetElement(AnimGrp_Card_EffectLvupFront, unit).SetActive(false);
    GetElement(AnimGrp_BgBondsGage_IconPresentBox, unit)
        .SetActive(hasExp && (shown.old->evolution || data->GetBondRewardCount(shown.old->relatedBaseId())));
    const int helped = data->startingSideId == ArmyId::Chaos ? 7 : 3;  // the place that the support unit took
    GetElement(Img_Card_Help, unit).SetActive(unit == helped && Global::localData().temporary->supportCharacter);
    ShowBond(unit);
    ShowGauges(unit);
    ShowPortrait(unit);
}

void ResultUnits::ShowPortrait(int unit) {
    SceneObject* place = GetElement(Node_Mask_chBattle, unit).GetSceneObject();
    if (!place) return;
    // Without this a repeated call would put a second figure over the first.
    if (SceneObject* former = place->Find("Whole")) former->Destroy();
    const CharacterResource resource{Unit(unit).old->uid};
    figures[unit] = LivingFigure::Show(*place, CharacterResource::GetModelName(Unit(unit).old->Row().wholeResourceName), false);
    // The flat picture stands in where no living figure can be shown. It arrives through a
    // callback, which therefore holds the place by Ref instead of a bare pointer.
    if (!figures[unit])
        resource.RequestPartyTexture(this, [of = Ref(place)](std::shared_ptr<const Sprite> picture) {
            CharacterResource::CreatePartyTextureObject(std::move(picture), of.Get());
        });
}

void ResultUnits::ShowGauges(int unit) const {
    GetElement(Img_LvTrack_Gagemask, unit).SetGauge(Unit(unit).exp.CalculateGaugeRate());
    GetElement(Img_BondsTrack_Gagemask, unit).SetGauge(Unit(unit).bond.CalculateGaugeRate());
}

void ResultUnits::ShowBond(int unit) const {
    constexpr Color Lit{1, 1, 1, 1}, Unlit{0.2f, 0.2f, 0.3f, 0.8f};
    // The first level lights no heart: level 1 shows none, level 3 the first two, level 4 all
    // three.
    for (int n = 0; n < int(std::size(Hearts)); ++n)
        GetElement(Hearts[n], unit).SetColor(Unit(unit).bond.currentLevel > n + 1 ? Lit : Unlit);
}

void ResultUnits::ShowGains() const {
    const std::string plus = MessageManager::GetMessage(MsgId::UICommonPlus);
    for (int unit = 0; unit < ResultData::UnitCountAll; ++unit) {
        if (!Unit(unit).isValid) continue;
        // The supporter's gain comes from a field of its own, not from the unit's entry as for the
        // party.
        const int64_t bond = unit == Supporter ? data->updateSupportBond : int64_t(Unit(unit).bondGainedForDisp);
        GetElement(TxtLabel_BgLvGage_NumLvAdd, unit).SetText(plus + std::to_string(Unit(unit).exp.gained()));
        GetElement(TxtLabel_BgBondsGage_NumLvBonds, unit).SetText(plus + std::to_string(bond));
    }
}

// --- Counting up

void ResultUnits::Advance(float seconds) {
    // Rises are collected first and celebrated after the loop, so that one voice can be drawn from
    // all units that rose in this step.
    std::vector<LevelUp> ups;
    for (int unit = 0; unit < ResultData::UnitCountAll; ++unit) {
        ResultCharacterData& shown = Unit(unit);
        if (!shown.isValid) continue;
        const int32_t before = shown.exp.currentLevel;
        if (shown.exp.Advance(seconds)) ups.push_back({unit, before, shown.exp.revisedLevel});
        // Only the present box reacts here; the hearts wait for TakeBondUp, which raises the bond
        // level.
        if (shown.bond.Advance(seconds)) GetElement(AnimGrp_BgBondsGage_IconPresentBox, unit).PlayAnimation("On");
        ShowGauges(unit);
    }
    for (const LevelUp& up : ups) OnLevelUp(up);
    // Nobody speaks while an earlier voice is still heard. With three rises the draw is from 0 to
    // 2; the check for an empty list keeps the range valid.
    if (!ups.empty() && !SoundManager::Instance().IsValid(voice)) PlayLevelupVoice(ups[size_t(RandomBetween(0, int64_t(ups.size()) - 1))]);
}

bool ResultUnits::IsEnd() const {
    // Empty places count as finished, or a party with gaps would never come to an end.
    return std::ranges::all_of(data->units,
                               [](const ResultCharacterData& unit) { return !unit.isValid || (unit.exp.IsEnd() && unit.bond.IsEnd()); });
}

// Whether one of its skills has risen with the level.
static bool CheckSkillLvupView(const Data::Character& unit, int32_t before, int32_t after) {
    // Only the two ends are compared: for a rise from 10 to 13, a skill counts if its form at 13
    // differs from that at 10. A skill id of 0 is an empty slot and never counts.
    return std::ranges::any_of(unit.Row().skills, [&](uint32_t skillId) {
        const Data::Skill skill(skillId);
        return skillId && skill.LevelUp(before)->uid != skill.LevelUp(after)->uid;
    });
}

void ResultUnits::OnLevelUp(const LevelUp& up) {
    CountUp& exp = Unit(up.unit).exp;
    // The level jumps straight to its final value, even over several levels at once.
    exp.currentLevel = exp.revisedLevel;
    GetElement(TxtLabel_TextLv_NumLv, up.unit).SetNumberToText(exp.currentLevel);
    const UIElementObject words = GetElement(AnimGrp_Card_EffectLvupFront, up.unit);
    words.SetActive(true);
    words.PlayAnimation("LevelupIn");
    if (const auto& figure = figures[up.unit]) figure->Play("Win");
    // A rise with a better skill is queued and makes no sound here. The others share one sound:
    // while it is heard, further rises do not start it again, and its handle is what IsCelebrating
    // asks.
    if (CheckSkillLvupView(*Unit(up.unit).old, up.before, up.after)) skillUps.push_back(up);
    else if (!IsCelebrating()) levelUpSound = SoundManager::Instance().PlaySound(SOUNDCUE::SE_StatusupShort);
}

void ResultUnits::PlayLevelupVoice(const LevelUp& up) {
    // Below the highest level the usual line is spoken. At the highest level it depends on whether
    // the rarity can still grow: if so stageMax, otherwise levelMax.
    const Data::CharacterTotalInfo& unit = *Unit(up.unit).old;
    const auto line = up.after < unit.GetMaxLevel()    ? &CHARACTERVOICE::levelUp
                      : unit.rarity < unit.maxRarity() ? &CHARACTERVOICE::stageMax
                                                       : &CHARACTERVOICE::levelMax;
    voice = CharacterVoiceUtility::PlayVoice(unit.uid, line);
}

// --- What is played for it

std::optional<UpProduction> ResultUnits::TakeSkillUp() {
    if (skillUps.empty()) return std::nullopt;
    // Hands out one rise per call, the oldest first, and removes it; a caller repeats until
    // nothing comes back. The entry is copied because erasing would leave a reference to it
    // invalid.
    const LevelUp up = skillUps.front();
    skillUps.erase(skillUps.begin());
    PlayLevelupVoice(up);
    return UpProduction{UpProduction::SkillLevelUp, up.before, up.after, Unit(up.unit).old};
}

bool ResultUnits::IsSupportSameCharaInParty() const {
    return std::ranges::any_of(data->units | std::views::take(Supporter), [&](const ResultCharacterData& unit) {
        // Empty places in the party may have no character, hence the check. The supporter's is
        // used unchecked, so this may be asked only when that unit is valid.
        return unit.old && unit.old->baseId() == Unit(Supporter).old->baseId();
    });
}

// One line of characters has one bond, whoever of it was there.
std::optional<UpProduction> ResultUnits::TakeBondUp() {
    for (int unit = 0; unit < ResultData::UnitCountAll; ++unit) {
        const ResultCharacterData& risen = Unit(unit);
        if (!risen.isValid || !risen.bond.IsLevelUp()) continue;
        // Must be made before the loop below: risen refers to the unit itself, whose current level
        // the loop overwrites with the new one.
        const UpProduction production{UpProduction::BondLevelUp, risen.bond.currentLevel, risen.bond.revisedLevel, risen.old,
                                      data->bondRewardItemList};
        const uint32_t line = risen.old->relatedBaseId();
        const bool isTold = unit == Supporter && IsSupportSameCharaInParty();
        // Raises the whole line together, so that it is played only once. If units 1 and 5 share a
        // line that goes from 2 to 3, the first call returns the rise for unit 1 and lifts both;
        // the next call passes over 5.
        for (int other = unit; other < ResultData::UnitCountAll; ++other) {
            if (!Unit(other).isValid || Unit(other).old->relatedBaseId() != line) continue;
            Unit(other).bond.currentLevel = Unit(other).bond.revisedLevel;
            ShowBond(other);
        }
        // If the supporter's character also fought in the party, the supporter's remaining rise is
        // only drawn on the hearts and not returned for playing.
        if (!isTold) return production;
    }
    return std::nullopt;
}

}  // namespace Orvane

/*
 * Shows one combatant's name, hit points, elements, status icons and giant's lines in a copy of a
 * scene group. CharacterPanel holds what both sides share and finds its elements through a table
 * of ids; the player's panel adds skill buttons, the enemies' one a target cursor and a charge
 * gauge. UpdateWithCharacter fills a panel when its occupant changes, and the smaller updates then
 * refresh single pieces, several of them comparing with what was last shown. An empty panel is
 * switched off and its `character` is null.
 */
#include "battle_view/hud/CharacterPanel.h"
#include "battle/actors/Character.h"

#include "assets/sound/SoundManager.h"
#include "battle/actors/Elements.h"
#include "battle/actors/Morva.h"
#include "battle/actors/Team.h"
#include "battle/effects/StatusEffect.h"
#include "battle/factors/StatusEffectFactor.h"
#include "battle/skills/Skill.h"
#include "battle_view/hud/CharacterDetailViewer.h"
#include "battle_view/hud/CommandSelection.h"
#include "battle_view/hud/TeamViews.h"
#include "data/Character.h"
#include "data/FateBranchUtility.h"
#include "scenes/BattleUI.h"
#include "tables/Accessor.h"
#include "tables/Skill.h"
#include "ui/animation/UIAnimationController.h"
#include "ui/widgets/Utility.h"

namespace Orvane::Battle::UI {

using namespace UIElement::BattleUI;

// Two constant tables of this type let one class drive both sides' groups. They are filled by
// position, so a field added or moved here must be added or moved in each table.
struct PanelElements {
    uint64_t root, name, hp, hpBar, hpBuff, hpLimit, line, line2, winLine, amount, gain, loss, type, anchor, detail;
    struct Buff {
        uint64_t icon, count;
    };
    std::array<Buff, 6> buffs;
};

namespace {

constexpr uint32_t ElementGained = 1001005;
constexpr Color Sound{0.39f, 0.85f, 0.52f, 1}, Hurt{1, 0.69f, 0.24f, 1}, InDanger{1, 0.35f, 0.31f, 1};  // bars of hit points

// clang-format off
constexpr PanelElements Players{AnimGrp_PlayerSet_Playerset02, Txt_Unit_Name_1, TxtLabel_Unit_Hp_1, Img_Gauge_HpBar_1, Img_Gauge_HpBuff_1,
                                Img_Gauge_HpLimit_1, Node_Gauge_Line_1, Node_Gauge_Line2_1, Node_Gauge_WinLine_1, TxtLabel_Unit_Amount_1,
                                AnimGrp_Unit_Gain_1, AnimGrp_Unit_Loss_1, SAtlas_Unit_Type_1, Node_Unit_Anchor_1, Btn_Playerset02_Detail,
                                {{{SAtlas_Buffs_Buff1, TxtLabel_Buff1_Count_1},
                                  {SAtlas_Buffs_Buff2, TxtLabel_Buff2_Count_1},
                                  {SAtlas_Buffs_Buff3, TxtLabel_Buff3_Count_1},
                                  {SAtlas_Buffs_Buff4, TxtLabel_Buff4_Count_1},
                                  {SAtlas_Buffs_Buff5, TxtLabel_Buff5_Count_1},
                                  {SAtlas_Buffs_Buff6, TxtLabel_Buff6_Count_1}}}};
constexpr PanelElements Enemies{AnimGrp_EnemySet_Enemyset, Txt_Unit_Name_2, TxtLabel_Unit_Hp_2, Img_Gauge_HpBar_2, Img_Gauge_HpBuff_2,
                                Img_Gauge_HpLimit_2, Node_Gauge_Line_2, Node_Gauge_Line2_2, Node_Gauge_WinLine_2, TxtLabel_Unit_Amount_2,
                                AnimGrp_Unit_Gain_2, AnimGrp_Unit_Loss_2, SAtlas_Unit_Type_2, Node_Unit_Anchor_2, Btn_Enemyset_Detail,
                                {{{SAtlas_TheirBuffs_Buff1, TxtLabel_Buff1_Count},
                                  {SAtlas_TheirBuffs_Buff2, TxtLabel_Buff2_Count},
                                  {SAtlas_TheirBuffs_Buff3, TxtLabel_Buff3_Count},
                                  {SAtlas_TheirBuffs_Buff4, TxtLabel_Buff4_Count},
                                  {SAtlas_TheirBuffs_Buff5, TxtLabel_Buff5_Count},
                                  {SAtlas_TheirBuffs_Buff6, TxtLabel_Buff6_Count}}}};
// clang-format on

std::string_view NameOf(Element element) {
    // Indexed by the enumeration's value, so the order must match it. The text is also the name of
    // the animation that PlayElement starts, and an invalid element gives an empty one.
    static constexpr std::string_view names[] = {"", "Fire", "Water", "Air", "Earth"};
    return IsValid(element) ? names[size_t(element)] : "";
}

std::string_view NameOf(ArmyId army, bool isEnemy) {
    static constexpr std::string_view names[] = {"Neutral", "Law", "Chaos", "All", "Other"};
    return isEnemy && army == ArmyId::Other ? "Enemy" : names[size_t(army)];
}

}  // namespace

CharacterPanel::CharacterPanel(BattleUISceneScript& screen, const PanelElements& elements, int copy, uint64_t place)
    : screen(screen), copy(copy), elements(elements), shownBuffs(elements.buffs.size()) {
    screen.DuplicateObject(elements.root, copy).SetParentCopy(place, UISceneBase::OriginalObject);
    for (uint64_t arrow : {elements.gain, elements.loss}) Get(arrow).SetActive(false);
    for (const auto& [icon, count] : elements.buffs) Get(icon).SetActive(false), Get(count).SetActive(false);
    Get(elements.root).SetActive(false);
}

CharacterPanel::~CharacterPanel() = default;

// The group's visibility is set even when the occupant stays the same. `isForce` repeats the whole
// filling for the same character, as UpdateStatus needs when its data has been exchanged.
void CharacterPanel::UpdateWithCharacter(Character* newCharacter, bool isForce) {
    Get(elements.root).SetActive(newCharacter != nullptr);
    if (character == newCharacter && !isForce) return;
    // NaN equals nothing, not even itself, so UpdateElementAmount below finds a change and writes
    // the number even if the newcomer has as much as the one before.
    elementAmount = std::numeric_limits<float>::quiet_NaN();
    character = newCharacter;
    shownData = character ? character->data : nullptr;
    if (!character) return SetAlive(false);
    std::string name = character->name();
    // For a side part named "Golem: Left Arm" the separator is found at 5 and 7 characters go,
    // leaving "Left Arm". Without a separator the name stays whole.
    if (const size_t ofGiant = character->isMorva() && !character->morvaPart->isMain() ? name.find(": ") : name.npos; ofGiant != name.npos)
        name.erase(0, ofGiant + 2);  // its giant's name stands beside it
    Get(elements.name).SetText(name);
    UpdateElementAmount(false, nullptr);
    UpdateHp();
    PlayElement();
    UpdateBuffIcons();
    const std::string type = FateBranchUtility::GetTypeBoostMiniIcon(character->data->fateBranchType());
    Get(elements.type).SetActive(character->data->fateBranchType() != Data::FateBranchType::None);
    Get(elements.type).ChangeAtlasSprite(type);
    Get(elements.root).PlayAnimation(NameOf(character->sideId, !character->team.isPlayerTeam()));
    UpdateGLine();
}

// The green part holds what is left of the usual hit points, the gold one what buffs have added, the grey one what
// debuffs leave free.
void CharacterPanel::UpdateHp() {
    if (!character) return;
    const Status& status = *character->status;
    const StatusValue& value = *status.values.GetStatusValueIntByType(StatusType::HP);
    const int buff = value.GetBuffAppendant(), debuff = value.GetDebuffAppendant();
    // The full length of the gauge is the maximum with debuffs added back, or the default if no
    // buff is active, and at least 1 to divide by. With a maximum of 1300, a buff of 500 and a
    // debuff of 200, `whole` is 1500 and `added` 300.
    const float whole = float(std::max(buff >= 1 ? status.hpMax() + debuff : value.defaultValue, 1));
    const int added = std::max(buff - debuff, 0);
    const float rate = status.hpRate();
    Get(elements.hp).SetNumberToText(status.hp);
    // The comparisons are strict: exactly a quarter is still Hurt, exactly half still Sound.
    Get(elements.hpBar).SetColor(rate < 0.25f ? InDanger : rate < 0.5f ? Hurt : Sound);
    // With 1200 hit points in that example, the bar ends at min(1200, 1300 - 300) / 1500, about
    // 0.67, the buff gauge at 1200 / 1500 = 0.8 and the limit at 1300 / 1500, about 0.87. The bar
    // stops where the buffed share begins, so losses eat up that share first.
    Get(elements.hpBar).SetGauge(Clamp01(float(std::min(status.hp, status.hpMax() - added)) / whole));
    Get(elements.hpBuff).SetGauge(Clamp01(float(status.hp) / whole));
    Get(elements.hpLimit).SetGauge(Clamp01(float(status.hpMax()) / whole));
    UpdateAlive();
}

// More than icons may change: hit points, lines, and who somebody seems to be.
void CharacterPanel::UpdateStatus() {
    if (!character) return;
    // The character is the same object, so without force the call would return at once. It also
    // does all that follows here, hence the return.
    if (character->data != shownData) return UpdateWithCharacter(character, true);
    UpdateBuffIcons();
    UpdateHp();
    UpdateGLine();
}

void CharacterPanel::UpdateAlive() {
    const bool isAlive = character && character->status->hp > 0;
    // The animation runs only when the shown state flips, while SetAlive is told every time. An
    // empty panel leaves `isShownAlive` alone, because the exchange is skipped without a
    // character.
    if (character && std::exchange(isShownAlive, isAlive) != isAlive) Get(elements.root).PlayAnimation(isAlive ? "Stands" : "Fallen");
    SetAlive(isAlive);
}

void CharacterPanel::PlayElement() const { Get(elements.root).PlayAnimation(NameOf(character->status->element)); }

void CharacterPanel::ChangeElement() {
    if (!character) return;
    Get(elements.root).PlayAnimation("Change");
    PlayElement();
}

// Returns whether the exact amount changed, though the number on screen is cut to a whole one:
// 12.25 to 12.75 is a change that still reads 12. With `isShown` false only the number is written.
bool CharacterPanel::UpdateElementAmount(bool isShown, const Character* agent) {
    if (!character) return false;
    const float before = std::exchange(elementAmount, character->GetElementAmount());
    if (before == elementAmount) return false;
    Get(elements.amount).SetNumberToText(int(elementAmount));
    if (!isShown) return true;
    // A loss gets an arrow only if an opponent of this character caused it; what one spends
    // oneself, or loses without a known agent, passes without one.
    if (before < elementAmount) PlayElementGain();
    else if (agent && agent->IsEnemy(character)) PlayArrow(elements.loss, "Down");
    return true;
}

// Several blows or lights may come at once: one arrow tells of them all.
void CharacterPanel::PlayArrow(uint64_t arrow, std::string_view way) const {
    const UIElementObject shown = Get(arrow);
    // An arrow is active just while it plays, since the end of its animation switches it off, so
    // its activity serves as the lock against a second start.
    if (!shown || shown.GetSceneObject()->IsActiveSelf()) return;
    shown.SetActive(true);
    shown.PlayAnimation(way, this, [shown] { shown.SetActive(false); });
}

void CharacterPanel::PlayElementGain() const {
    PlayArrow(elements.gain, "Up");
    SoundManager::Instance().PlaySound(ElementGained);
}

// Marks on the gauge where a giant staggers, and where the last one is beaten.
void CharacterPanel::UpdateGLine() const {
    const Data::MorvaPart* part = character && character->isMorva() ? character->morvaPart->data.get() : nullptr;
    // A negative value means no line. The first threshold goes to `winLine` for the last giant and
    // to `line` otherwise, so one of the two is always hidden; the second threshold has its own
    // mark.
    const int32_t first = part ? part->gLineHp : -1;
    const bool isLast = IsLastGiant();
    const std::pair<uint64_t, int32_t> lines[] = {
        {elements.line, isLast ? -1 : first}, {elements.winLine, isLast ? first : -1}, {elements.line2, part ? part->gLineHp2 : -1}};
    for (const auto& [line, hp] : lines) {
        const UIElementObject mark = Get(line);
        mark.SetActive(hp >= 0);
        if (hp < 0 || !mark) continue;
        const int whole = std::max(character->status->values.GetStatusValueIntByType(StatusType::HP)->defaultValue, 1);
        // The right anchor is a share of the default hit points: a line at 300 out of 1000 puts it
        // at 0.3.
        mark.GetSceneObject()->Place(
            [&](Placement& place) { place.anchorMin.x = 0, place.anchorMax.x = Clamp01(float(hp) / float(whole)); });
    }
}

bool CharacterPanel::IsLastGiant() const {
    return character && character->isMorva() && character->morvaPart->isMain() && character->data->type() == Data::CharacterType::VG;
}

void CharacterPanel::OverGLine(bool isSmall) const {
    // Must pick the same mark as UpdateGLine, or the animation would run on a hidden one.
    if (isSmall) Get(elements.line2).PlayAnimation("Gline_Out02");
    else if (IsLastGiant()) Get(elements.winLine).PlayAnimation("Winline_Out");
    else Get(elements.line).PlayAnimation("Gline_Out");
}

Vector3 CharacterPanel::GetDamagePosition() const { return Get(elements.anchor).GetPos(); }

// A turn that runs does not wait for its reader.
void CharacterPanel::ShowDetail() const {
    if (character && screen.commandSelection().isVisible) ShowCharacterDetail(screen, *character);
}

// --- Status effects

std::vector<DataBuff> GenerateBuffList(const Character& character) {
    std::vector<DataBuff> list;
    std::set<const StatusEffect*> listed;
    // Effects that stack share one entry: the first with a given uid is listed and each later one
    // only raises its count, so three alike give one entry raised twice. `listed` keeps an effect
    // that several passes reach from being added or counted again.
    auto add = [&](StatusEffect* effect) {
        if (!effect || !effect->isEnabled() || !listed.insert(effect).second) return;
        if (effect->isOverlappable && effect->overlapLimit >= DataBuff::OverlapLimitThreshold) {
            auto same = std::ranges::find_if(
                list, [&](const DataBuff& one) { return one.statusEffect && one.statusEffect->data.uid == effect->data.uid; });
            if (same != list.end()) return void(++same->overlapCount);
        }
        list.push_back({.statusEffect = effect});
    };
    // The order ranks the entries, because UpdateBuffIcons cuts off the end: the bad condition,
    // then the ant rate, then effects of the bonus card, then the rest.
    add(character.status->badCondition());
    if (character.data->buff.isValid()) list.push_back({.antRate = character.data->buff.rate()});
    const auto& effects = character.status->statusEffects();
    for (StatusEffect* effect : effects)
        if (effect->Targets(&character) && effect->IsSourceFactorTriggerTypeMatched(FactorTriggerType::BonusCardActivate)) add(effect);
    for (StatusEffect* effect : effects)
        if (effect->Targets(&character)) add(effect);
    return list;
}

bool DataBuff::isCounterEnabled() const {
    // The same test as for merging in GenerateBuffList; if the two differed, counts could be
    // gathered but not shown.
    return statusEffect && statusEffect->isEnabled() && statusEffect->isOverlappable && statusEffect->overlapLimit >= OverlapLimitThreshold;
}

std::string DataBuff::GetSpriteName() const {
    constexpr uint32_t Raised = 24002, Lowered = 24003;
    // An entry without an effect stands for the ant rate, where exactly 100 already takes the
    // raised icon and 99 the lowered one.
    if (!statusEffect) return Orvane::UI::Utility::GetTextureSpriteName(antRate >= 100 ? Raised : Lowered);
    return statusEffect->isEnabled() ? std::string(statusEffect->data->iconSpriteName) : "";
}

void CharacterPanel::UpdateBuffIcons() {
    if (!character) return;
    constexpr uint32_t Etcetera = 1;
    std::vector<ShownBuff> shown;
    for (const DataBuff& buff : GenerateBuffList(*character))
        if (std::string sprite = buff.GetSpriteName(); !sprite.empty())
            shown.push_back({std::move(sprite), buff.isCounterEnabled() ? buff.overlapCount : 0});
    const size_t most = elements.buffs.size();
    // With eight entries and six slots, the sixth takes the icon of the Etcetera row and resize
    // drops the last two. With fewer than six, resize adds blanks, whose empty sprites switch
    // their icons off.
    if (shown.size() > most) shown[most - 1].sprite = RowOrEmpty(Accessor::StatusEffect, Etcetera).iconSpriteName;
    shown.resize(most);
    for (size_t i = 0; i < most; ++i) {
        const auto& [icon, count] = elements.buffs[i];
        if (std::exchange(shownBuffs[i], shown[i]) == shown[i]) continue;
        Get(icon).SetActive(!shown[i].sprite.empty());
        if (!shown[i].sprite.empty()) Get(icon).ChangeAtlasSprite(shown[i].sprite);
        Get(count).SetActive(shown[i].count > 0);
        Get(count).SetNumberToText(shown[i].count);
    }
}

// --- The player's

PlayerCharacterPanel::PlayerCharacterPanel(BattleUISceneScript& screen, int copy, uint64_t place, bool isMorvaSubPart)
    : CharacterPanel(screen, Players, copy, place), elementBlastButton(*this), home(place), isMorvaSubPart(isMorvaSubPart) {
    // The skills are a second group beside the panel's own, so MoveTo has to carry both along.
    const UIElementObject skills = screen.DuplicateObject(Node_PlayerSet_Charaset, copy);
    skills.SetParentCopy(place, UISceneBase::OriginalObject);
    for (int i = 0; i < 3; ++i) skillButtons.emplace_back(*this, i);
    if (skills) skills.GetSceneObject()->SetSiblingIndex(0);
    skills.SetActive(false);
    Get(AnimGrp_Charaset_Aura).SetActive(false);
    screen.Listen(Btn_Playerset02_Detail, copy, {.click = [] {}, .hold = [this] { ShowDetail(); }});
}

void PlayerCharacterPanel::UpdateWithCharacter(Character* newCharacter, bool isForce) {
    // Asked before the base call, which overwrites `character`.
    const bool isOther = character != newCharacter || isForce;
    CharacterPanel::UpdateWithCharacter(newCharacter, isForce);
    if (!isOther) return;
    // Buttons beyond the character's skills get null, as do all of them when the panel is empty. A
    // side part gets no element blast.
    for (size_t i = 0; i < skillButtons.size(); ++i)
        skillButtons[i].UpdateWithSkill(character && i < character->skills.size() ? character->skills[i] : nullptr);
    elementBlastButton.UpdateWithSkill(character && !isMorvaSubPart ? character->elementBlast : nullptr);
}

// A broken side part can still be told to regenerate; one that stands acts by itself.
void PlayerCharacterPanel::SetAlive(bool isAlive) { ShowSkills(areSkillsShown && character && isAlive != isMorvaSubPart); }

bool PlayerCharacterPanel::hidesUselessSkills() const { return isMorvaSubPart && character && !character->IsAlive(); }

void PlayerCharacterPanel::ShowSkills(bool isShown) {
    areSkillsShown = isShown;
    Get(Node_PlayerSet_Charaset).SetActive(isShown);
}

void PlayerCharacterPanel::ShowCommandSelection(bool isSelectable) {
    if (!character) return;
    ShowSkills(isMorvaSubPart || character->IsAlive());
    const bool showsAlways = std::ranges::any_of(skillButtons, &SkillButton::IsForced);
    for (SkillButton& button : skillButtons) button.Show(showsAlways, isSelectable);
    elementBlastButton.Show(isSelectable);
    Get(Btn_Playerset02_Detail).SetButtonInteractable(true);
    // Clears a Skill_out that may still run from HideCommandSelection. The buttons' selection is
    // brought up to date once All_in has ended.
    StopAtOnce(Get(AnimGrp_Charaset_Skills));
    Get(AnimGrp_Charaset_Skills).PlayAnimation("All_in", this, [this] {
        for (SkillButton& button : skillButtons) button.UpdateSelection();
    });
}

void PlayerCharacterPanel::HideCommandSelection() {
    if (!character) return;
    for (SkillButton& button : skillButtons) button.Hide();
    elementBlastButton.Hide();
    StopAtOnce(Get(AnimGrp_Charaset_Skills));
    Get(AnimGrp_Charaset_Skills).PlayAnimation("Skill_out");
    Get(Btn_Playerset02_Detail).SetButtonInteractable(false);
}

void PlayerCharacterPanel::RefreshButtons() {
    for (SkillButton& button : skillButtons) button.UpdateSelection();
    elementBlastButton.Refresh();
}

// Before or behind the dark, at the same spot.
void PlayerCharacterPanel::MoveTo(uint64_t place) const {
    for (uint64_t part : {Node_PlayerSet_Charaset, AnimGrp_PlayerSet_Playerset02})
        Get(part).SetParentCopy(place, UISceneBase::OriginalObject);
}

// --- The enemies'

EnemyCharacterPanel::EnemyCharacterPanel(BattleUISceneScript& screen, int copy, uint64_t place)
    : CharacterPanel(screen, Enemies, copy, place) {
    SetSelected(false);
    Get(AnimGrp_Enemyset_Blast).SetActive(false);
    // The actions read `character` when they run, so this one registration serves whoever occupies
    // the panel later.
    screen.Listen(Btn_Enemyset_Detail, copy,
                  {.click =
                       [this] {
                           if (character) this->screen.enemyTeam->SelectTarget(character->memberIndex);
                       },
                   .hold = [this] { ShowDetail(); }});
    // Holding still opens the details, since Listen treats a long press on a disabled button the
    // same way.
    Get(Btn_Enemyset_Detail).SetButtonInteractable(false);
}

void EnemyCharacterPanel::UpdateWithCharacter(Character* newCharacter, bool isForce) {
    CharacterPanel::UpdateWithCharacter(newCharacter, isForce);
    if (character) UpdateCharge();
}

bool EnemyCharacterPanel::UpdateElementAmount(bool isShown, const Character* agent) {
    const bool hasChanged = CharacterPanel::UpdateElementAmount(isShown, agent);
    // A change is reported only when there is a character, which UpdateCharge relies on without
    // checking.
    if (hasChanged) UpdateCharge();
    return hasChanged;
}

void EnemyCharacterPanel::UpdateCharge() const {
    const Skill* blast = character->elementBlast;
    const int required = blast ? blast->requiredElementAmount() : 0;
    // No blast leaves the gauge empty, and one that costs nothing fills it, which also avoids
    // dividing by zero. Otherwise 30 of 120 required gives 0.25.
    Get(Img_Enemyset_Charge).SetGauge(!blast ? 0 : required <= 0 ? 1 : Clamp01(character->GetElementAmount() / float(required)));
}

void EnemyCharacterPanel::ShowElementBlast(bool isShown) {
    const Skill* blast = character ? character->elementBlast : nullptr;
    // `blast` is null for an empty panel, so the chain ends before `character` is used.
    const bool isReady = isShown && blast && blast->HasOwnerEnoughElement() && character->IsAlive();
    Get(AnimGrp_Enemyset_Blast).SetActive(isReady);
    if (!isReady) return;
    Get(SAtlas_Blast_Icon).ChangeAtlasSprite(blast->currentData()->iconName);
    Get(AnimGrp_EnemySet_Enemyset).PlayAnimation("On");
}

void EnemyCharacterPanel::SetSelected(bool isSelected) const { Get(Img_Enemyset_Cursor).SetVisible(isSelected); }

}  // namespace Orvane::Battle::UI

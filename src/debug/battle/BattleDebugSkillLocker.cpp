// Keeps skills and rushes from being chosen, or makes enemies use one whenever they act. The battle holds what does so,
// also when this page and its scene have gone; the page reads there how things stand.
#include "battle/actors/Character.h"
#include "battle/actors/Team.h"
#include "battle/skills/Skill.h"
#include "battle_view/flow/ShownViewModel.h"
#include "debug/battle/BattleTools.h"
#include "engine/ui/Controls.h"
#include "scenes/DebugBattleCheat.h"
#include "ui/TextColors.h"

namespace Orvane {
namespace {

using namespace Battle;
using namespace UIElement::DebugBattleCheat;

// Being in the list is what locks: there is no switch to turn. Skills are compared by address, so
// a twin with the same id needs a lock of its own.
struct DebugSkillLock final : ISkillLock {
    explicit DebugSkillLock(Skill& skill) : skill(skill) {}
    Skill& skill;
    bool isLockEnabled() const override { return true; }
    bool IsSkillLockable(Skill& other) override { return &other == &skill; }
};

DebugSkillLock* FindLock(const Skill& skill) {
    // The list can hold locks of other types too; the cast picks out those made here, so others
    // are neither shown nor removed by this page.
    for (ISkillLock* lock : skill.owner.status->effects().skillLocks.entries)
        if (auto* own = dynamic_cast<DebugSkillLock*>(lock); own && &own->skill == &skill) return own;
    return nullptr;
}

void SetLocked(Skill& skill, bool isLocked) {
    auto& locks = skill.owner.status->effects().skillLocks;
    DebugSkillLock* lock = FindLock(skill);
    // Adds only where none stands, so that one removal is enough to unlock. The lock lives in the
    // model's arena and not in the page, which may go earlier.
    if (isLocked && !lock) locks.Add(skill.model.arena.New<DebugSkillLock>(skill));
    if (!isLocked && lock) locks.Remove(lock);
}

// The skills that some must use, one each. The parts of a giant have one selector among them, so this answers for all.
class DebugSkillModifier final : public ISkillModifiable, public ISkillDataModifiable {
public:
    // At most one for each owner: SetForced takes out the old one before it adds another.
    std::vector<Skill*> skills;
    bool areFree = false;  // they cost nothing and need no rest

    Skill* Find(const Character& owner) const {
        for (Skill* skill : skills)
            if (&skill->owner == &owner) return skill;
        return nullptr;
    }

    bool isModifiable() const override { return !skills.empty(); }
    // Null leaves the selection as it is: when nothing was selected, when the owner has no forced
    // skill, or when that very skill was selected already.
    Skill* ModifySkill(Skill* selected, ActionTiming) override {
        Skill* forced = selected ? Find(selected->owner) : nullptr;
        return forced == selected ? nullptr : forced;
    }
    Character* ModifySelectableSingleTarget(Skill&, TargetType) override { return nullptr; }

    bool isIgnoredEffect() const override { return true; }
    int32_t GetRequiredElementAmountDifference(Skill& skill) override { return GetDifference(skill); }
    bool isConsumableWithoutConsumptionModification() const override { return true; }
    int32_t GetElementConsumptionDifference(Skill& skill) override { return GetDifference(skill); }
    void OnElementConsumptionIgnored() override {}
    int32_t GetCooldownTurnDifference(Skill& skill) override { return GetDifference(skill); }
    float GetElementGainDifference(Skill&) override { return 0; }
    std::optional<std::vector<int32_t>> GetRequiredLevels(Skill&) override { return {}; }
    bool needsInitialization() const override { return false; }

private:
    // Serves required amounts, consumption and rest alike. Only the forced skill itself gets the
    // reduction; its owner's other skills keep their costs.
    int32_t GetDifference(const Skill& skill) const { return areFree && Find(skill.owner) == &skill ? -100 : 0; }
};

// The battle's list is the only record of what is forced, so a page opened anew finds the modifier
// here by its type.
DebugSkillModifier* FindModifier(const Character& character) {
    for (ISkillDataModifiable* modifier : character.actionParameterCalculators->skillDataModifiers.entries)
        if (auto* own = dynamic_cast<DebugSkillModifier*>(modifier)) return own;
    return nullptr;
}

bool IsForced(const Skill& skill) {
    const DebugSkillModifier* modifier = FindModifier(skill.owner);
    return modifier && modifier->Find(skill.owner) == &skill;
}

// Makes the skill its owner's only forced one, or frees the owner. The modifier is created at the
// first need and taken out with the last skill.
void SetForced(Skill& skill, bool isForced, bool isFree) {
    Character& owner = skill.owner;
    StatusEffectContainer& effects = owner.status->effects();
    auto& modifiers = owner.actionParameterCalculators->skillDataModifiers;
    DebugSkillModifier* modifier = FindModifier(owner);
    if (!modifier) {
        // With no modifier nothing is forced, so there is nothing to undo.
        if (!isForced) return;
        modifier = owner.model.arena.New<DebugSkillModifier>();
        modifiers.entries.insert(modifiers.entries.begin(), modifier);  // of several, the last one decides
    }
    // Drops whatever this owner had, and leaves the skills of others that share the modifier.
    // Forcing a second skill thus replaces the first.
    std::erase_if(modifier->skills, [&](Skill* other) { return &other->owner == &owner; });
    if (isForced) modifier->skills.push_back(&skill);
    // One flag for the whole modifier: it also changes the costs for others whose skills it holds.
    modifier->areFree = isFree;
    // Still true while another owner's skill remains, so freeing one part does not free the rest.
    if (modifier->isModifiable()) {
        effects.skillModifiable = modifier;
    } else {
        // It was entered in two places, as a modifier of skill data and as a selector, and must
        // leave both.
        modifiers.Remove(modifier);
        owner.status->effectHandler->RemoveSkillSelect(modifier);
    }
    // The skills work out their state again, now that costs and rest may differ.
    for (Skill* each : owner.skills) each->UpdateStatus();
}

// Each row is a skill or a team's rush, with a toggle whose meaning depends on the mode: lock it
// or force it. A press goes to Change, which alters the battle and then calls OnShow, so the rows
// are read back from the battle and not remembered here.
class BattleDebugSkillLocker final : public BattlePage {
public:
    explicit BattleDebugSkillLocker(BattleTools& screen)
        : BattlePage(screen, Node_uiDebugBattleCheat_skillLocker, Btn_skillLocker_HideSkillLocker) {
        for (uint64_t toggle : {Tog_skillLocker_functionToggle, Tog_skillLocker_skillModifierOptionToggle})
            if (Toggle* control = Get(toggle).GetToggle()) control->onValueChanged.Add(this, [this](bool) { OnMode(); });
    }

    void OnShow() override {
        rows.clear();
        for (TeamId id : {TeamId::Player, TeamId::Enemy}) {
            Team& team = screen.model().team(id);
            // Only enemies can be forced, so the player's side has rows in the locking mode alone.
            if (IsForcing() && id == TeamId::Player) continue;
            // Begins at 1: a member's first skill gets no row.
            for (Character* member : team.membersOnField)
                for (size_t i = 1; i < member->skills.size(); ++i) rows.push_back({&team, member->skills[i]});
            if (!IsForcing() && !team.reverseRushes.isEmpty) rows.push_back({&team, nullptr});
        }
        // Calls ShowRow for each place, so rows must be complete by now.
        screen.FillList(Tog_skillRows_skill, rows.size(), [this](int i) { ShowRow(i); });
        Get(Txt_skillLocker_currentFunctionText).SetText(IsForcing() ? "現在のモード：スキル強制選択" : "現在のモード：スキルロック");
        Get(Tog_skillLocker_skillModifierOptionToggle).SetActive(IsForcing());
    }

private:
    struct Row {
        Team* team;
        Skill* skill;  // none: the rush
    };

    bool IsOn(uint64_t toggle) const { return Get(toggle).GetToggle() && Get(toggle).GetToggle()->IsOn(); }
    bool IsForcing() const { return IsOn(Tog_skillLocker_functionToggle); }
    bool IsFree() const { return IsOn(Tog_skillLocker_skillModifierOptionToggle); }

    void ShowRow(int i) {
        const auto& [team, skill] = rows[size_t(i)];
        // These values describe the rush; a row with a skill replaces all three.
        std::string text = "リバースラッシュ";
        bool canUse = team->CanReverseRush(), isOn = team->status.isReverseRushLocked;
        if (skill) {
            text = skill->owner.name() + ": " + skill->data.name() + "(" + std::to_string(skill->requiredElementAmount()) + ")" +
                   (skill->cooldownTurn >= 1 ? "@" + std::to_string(skill->cooldownTurn) : "");
            canUse = skill->CanSelect();
            isOn = IsForcing() ? IsForced(*skill) : FindLock(*skill) != nullptr;
        }
        Get(Txt_skill_nameLabel, i).SetText(text);
        Get(Txt_skill_nameLabel, i).SetColor(canUse ? TextColor::Usual : TextColor::Warning);
        // The frame marks forced skills in both modes, as a skill stays forced after the mode has
        // changed.
        Get(Img_skill_frame, i).SetActive(skill && IsForced(*skill));
        Toggle* toggle = Get(Tog_skillRows_skill, i).GetToggle();
        if (!toggle) return;
        toggle->SetInteractable(!skill || skill->owner.IsAlive());
        // Silently, or filling the rows would itself call Change.
        toggle->SetOnSilently(isOn);
        // Rows are filled again and again, but a toggle must get one listener, else a press would
        // act twice. After 8 rows listening is 8; if 10 are shown later, only places 8 and 9 get
        // one. This relies on rows being filled in ascending order.
        if (i < listening) return;
        listening = i + 1;
        // Keeps the place and not the row, since rows is rebuilt and the same toggle may later
        // stand for another skill.
        toggle->onValueChanged.Add(this, [this, i](bool on) {
            // The rows point into the battle, so they must not be followed once it has gone.
            if (screen.HasBattle()) Change(rows[size_t(i)], on);
        });
    }

    // Takes the row by value: OnShow at the end clears rows, and a reference into it would be left
    // hanging.
    void Change(Row row, bool isOn) {
        if (!row.skill) {
            // The flag is set both in the model and in the view, so that the two agree.
            row.team->status.isReverseRushLocked = isOn;
            screen.view().team(row.team->id).status.isReverseRushLocked = isOn;
        } else if (IsForcing()) {
            SetForced(*row.skill, isOn, IsFree());
        } else {
            SetLocked(*row.skill, isOn);
            if (Skill* twin = GetTwin(*row.skill)) SetLocked(*twin, isOn);  // else the player is offered what does nothing
        }
        // Only turning something on is reported as a cheat; turning it off is not.
        if (isOn) screen.OnCheat();
        screen.RefreshCommands();
        // One press can alter other rows: forcing a skill frees the one its owner had before,
        // whose toggle must go off.
        OnShow();
    }

    // Looks at the same place in the twin's list and accepts the skill there only if the ids
    // agree; otherwise there is none.
    Skill* GetTwin(const Skill& skill) const {
        const Character* twin = screen.GetTwin(skill.owner);
        const auto place = std::ranges::find(skill.owner.skills, &skill) - skill.owner.skills.begin();
        return twin && size_t(place) < twin->skills.size() && twin->skills[size_t(place)]->id() == skill.id() ? twin->skills[size_t(place)]
                                                                                                              : nullptr;
    }

    void OnMode() {
        if (!screen.HasBattle()) return;
        // Forces the same skills once more, only to hand on the option that they cost nothing.
        // SetForced changes the modifier's list and not member->skills, so the loop keeps its
        // footing.
        for (Character* member : screen.model().team(TeamId::Enemy).membersOnField)
            for (Skill* skill : member->skills)
                if (IsForced(*skill)) SetForced(*skill, true, IsFree());
        OnShow();
    }

    // Pointers into the battle, renewed by each OnShow.
    std::vector<Row> rows;
    int listening = 0;  // to so many toggles
};

}  // namespace

std::unique_ptr<BattlePage> MakeBattleDebugSkillLocker(BattleTools& screen) { return std::make_unique<BattleDebugSkillLocker>(screen); }

}  // namespace Orvane

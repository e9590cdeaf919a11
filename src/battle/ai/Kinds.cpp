// The kinds of AI that the rows of `TEAMAI` and `CHARACTERAI` name. Each changes a few steps of the common
// selection, by the parameters of its row.
#include "battle/Controller.h"
#include "battle/Model.h"
#include "battle/Progress.h"
#include "battle/actors/Character.h"
#include "battle/actors/Morva.h"
#include "battle/actors/Team.h"
#include "battle/ai/TeamAI.h"
#include "battle/command/Effect.h"
#include "battle/conditions/Condition.h"
#include "battle/effects/StatusEffect.h"
#include "battle/skills/Skill.h"
#include "core/ListUtility.h"
#include "data/Party.h"
#include "tables/Character.h"

namespace Orvane::Battle::AI {

namespace {

// The end is left out, so ReadSkillIds(data, 5, 8) reads parameters 5, 6 and 7. A slot that holds
// 0 is skipped, so an id of 0 cannot match the list.
template <class Row>
std::vector<uint32_t> ReadSkillIds(const Row& data, int first, int end) {
    std::vector<uint32_t> ids;
    for (int i = first; i < end; ++i)
        if (uint32_t id = data.GetUint32Parameter(i)) ids.push_back(id);
    return ids;
}

// Pairs of a skill and what it takes; the first pair of a skill counts.
template <class Read>
auto ReadSkillPairs(const Data::CharacterAI& data, Read read) {
    std::map<uint32_t, decltype(read(0))> pairs;
    // Ids and values alternate, which makes up to six pairs: 0 with 1, 2 with 3, up to 10 with 11.
    // try_emplace leaves the value of an earlier pair as it is.
    for (int i = 0; i < 12; i += 2)
        if (uint32_t id = data.GetUint32Parameter(i)) pairs.try_emplace(id, read(i + 1));
    return pairs;
}

Condition* CreateFactorCategoryCondition(const Model& model, uint32_t category) {
    return model.arena.New<Condition>(BATTLECONDITIONCATEGORY::FactorCategory, std::vector<int64_t>{category});
}

// Mode index 0 means the initial side, another index the opposite one: Law gives Law at 0 and
// Chaos at 1. An initial side that is neither turns into Law.
ArmyId GetSideOfMode(ArmyId initial, const Character& character) {
    if (character.status->effects().modeIndex == 0) return initial;
    return initial == ArmyId::Law ? ArmyId::Chaos : ArmyId::Law;
}

// --- Teams

class NormalTeamAI : public TeamAI {
public:
    using TeamAI::TeamAI;
    void Initialize() override {
        TeamAI::Initialize();
        // DetermineReverseRush refuses while this optional is empty, so filling it is what lets
        // the team rush. Parameters 0 to 3 are the rates of the four levels; parameter 4 is added
        // for a long stay at the highest.
        reverseRushRatesByLevel.emplace();
        for (size_t level = 0; level < 4; ++level) (*reverseRushRatesByLevel)[level] = data.GetFloatParameter(int(level));
        reverseRushRateOffsetLongStayOnField = data.GetFloatParameter(4);
    }
};

class AntTeamAI : public NormalTeamAI {
public:
    using NormalTeamAI::NormalTeamAI;

protected:
    // The draw is turned round: true keeps the target as it is, so parameter 5 is the chance that
    // OnSkillSelect aims a skill for a single enemy at random.
    bool EvaluateSkillTargetByEffectRateSelectablity() override { return !random.RandBoolWithRate(data.GetFloatParameter(5)); }
    bool EvaluateHealSkillSelectablity() override { return random.RandBoolWithRate(data.GetFloatParameter(6)); }
    // DetermineReverseRush draws once more after this, so the two rates multiply: 0.5 here and 0.4
    // there give a rush in about one case of five.
    bool EvaluateReverseRushSelectablity() override { return random.RandBoolWithRate(data.GetFloatParameter(7)); }
};

// Element blasts come first for some turns of each wave.
class ElementBlastTeamAI : public NormalTeamAI {
public:
    using NormalTeamAI::NormalTeamAI;
    void Initialize() override {
        NormalTeamAI::Initialize();
        turnElapsed = 0;
    }

protected:
    void SelectSkills() override {
        // The count is read before it goes up: with 2 in parameter 5, two selections put blasts
        // first and the third does not. Members still without a skill go on to the common
        // selection.
        if (turnElapsed++ < data.GetIntParameter(5))
            SelectByPriority(LineUpSkillCandidates(&CharacterAI::skills),
                             [](const Candidate& skill) { return skill.skill.data.type() == SkillType::ElementBlast; });
        NormalTeamAI::SelectSkills();
    }

private:
    int32_t turnElapsed = 0;
};

// Changes its mode the likelier the longer it has not.
class GeminiTeamAI : public TeamAI {
public:
    using TeamAI::TeamAI;
    void RecreateMember(int memberId) override {
        TeamAI::RecreateMember(memberId);
        turnElapsedSinceLastModeChange = 0;
    }
    bool EvaluateSkillSelectablity(Candidate& skill) override {
        if (!TeamAI::EvaluateSkillSelectablity(skill)) return false;
        // Skills outside parameters 5 to 7 pass without a draw. For the others the count picks the
        // rate: 1 takes parameter 0, 3 takes parameter 2, and from 5 on it stays at parameter 4.
        // The clamp also keeps a count of 0 at parameter 0.
        return !ListUtility::Contains(ReadSkillIds(data, 5, 8), skill.skill.id()) ||
               random.RandBoolWithRate(data.GetFloatParameter(std::clamp(turnElapsedSinceLastModeChange - 1, 0, 4)));
    }

protected:
    void InitializeOnBeginSelection() override {
        TeamAI::InitializeOnBeginSelection();
        ++turnElapsedSinceLastModeChange;
    }

private:
    int32_t turnElapsedSinceLastModeChange = 0;
};

// Changes its mode to that of the side that it faces. Some of its skills it uses one at a time.
class LibraTeamAI : public TeamAI {
public:
    using TeamAI::TeamAI;
    bool EvaluateSkillSelectablity(Candidate& skill) override {
        if (!TeamAI::EvaluateSkillSelectablity(skill)) return false;
        if (skill.skill.id() != data.GetUint32Parameter(1)) return !DeniesMultipleActs(skill) || isDenyMultipleActsSkillSelectable;
        ArmyId side = opposingTeam().sideIdOnField;
        // With Law in parameter 0 and mode index 0, the change is refused against Law and allowed
        // against Chaos. At index 1 it is the other way round.
        return side == ArmyId::Neutral || side != GetSideOfMode(ArmyId(data.GetIntParameter(0)), skill.ownerAI.character);
    }

protected:
    void InitializeOnBeginSelection() override {
        TeamAI::InitializeOnBeginSelection();
        // Worked out anew for each selection: a skill of the group that was chosen on an earlier
        // turn blocks the others until its effect has ended.
        isDenyMultipleActsSkillSelectable = std::none_of(membersOnField.begin(), membersOnField.end(), [&](CharacterAI* member) {
            return std::any_of(member->buffSkills.begin(), member->buffSkills.end(),
                               [&](Candidate* skill) { return DeniesMultipleActs(*skill) && skill->IsEffectGoingOn(false); });
        });
    }
    void OnSkillSelect(Candidate& skill) override {
        TeamAI::OnSkillSelect(skill);
        isDenyMultipleActsSkillSelectable &= !DeniesMultipleActs(skill);
    }
    // Candidates in the current list were lined up before the flag fell, so SelectSkill drops them
    // through this. Without it two members could take skills of the group in one step.
    bool IsMatchUnusableSkill(const Candidate& skill, const Candidate& selected) const override {
        return TeamAI::IsMatchUnusableSkill(skill, selected) || (DeniesMultipleActs(skill) && DeniesMultipleActs(selected));
    }

private:
    // A skill counts by its baseSkill too. Since ReadSkillIds leaves out 0, a baseSkill of 0 does
    // not match an unused parameter.
    bool DeniesMultipleActs(const Candidate& skill) const {
        const auto ids = ReadSkillIds(data, 2, 8);
        return ListUtility::Contains(ids, skill.skill.data.uid) || ListUtility::Contains(ids, skill.skill.data->baseSkill);
    }
    bool isDenyMultipleActsSkillSelectable = true;
};

// Two of its skills answer one side each, and only while no barrier protects it.
class VorgathFirstTeamAI : public TeamAI, public ISkillLock {
public:
    using TeamAI::TeamAI;
    void Initialize() override {
        TeamAI::Initialize();
        barrier = CreateFactorCategoryCondition(team.model, FACTORCATEGORY::ReceivingDamageReductionStatusEffect);
        for (Character* member : team.members) member->status->effects().skillLocks.Add(this);
    }
    bool isLockEnabled() const override { return true; }
    // True means locked. The skill in parameter 0 opens against Law, the one in parameter 1
    // against Chaos, and a Neutral side leaves both locked. On the right side a single barrier on
    // the main part still locks them; without a Morva the side alone decides.
    bool IsSkillLockable(Skill& skill) override {
        const uint32_t id = skill.initialData.uid;
        for (int i = 0; i < 2; ++i)
            if (id == data.GetUint32Parameter(i))
                return opposingTeam().sideIdOnField != (i == 0 ? ArmyId::Law : ArmyId::Chaos) ||
                       (team.morva && team.morva->mainPart->character.status->CountStatusEffectMatchedCondition(barrier) > 0);
        return false;
    }

private:
    Condition* barrier = nullptr;
};

// --- Members

// Pretending to be dead, it uses nothing but its element blast, and with that ready its first attack.
class PlumbleAI : public CharacterAI {
public:
    using CharacterAI::CharacterAI;
    void InitializeOnBeginSelection() override {
        CharacterAI::InitializeOnBeginSelection();
        if (!canAct || !character.isPretendingDead) return;
        // The base has already decided what may be selected, and the loop only takes away from
        // that, so an attack that it refused stays refused. While attack is null, everything but
        // the blast is closed.
        const bool isBlastReady = elementBlast && elementBlast->isSelectableOnSelectionBegin;
        const Candidate* attack = isBlastReady && !attackSkills.empty() ? attackSkills.front() : nullptr;
        for (Candidate* skill : skills)
            if (skill != elementBlast && skill != attack) skill->isSelectableOnSelectionBegin = false;
    }
};

// Has one skill against each side. They cool down together.
class GuardianAI : public CharacterAI {
public:
    using CharacterAI::CharacterAI;
    void InitializeOnBeginSelection() override {
        CharacterAI::InitializeOnBeginSelection();
        if (!canAct) return;
        std::array<Candidate*, 2> bySide{};
        // One cooldown blocks both: with 0 and 2 turns left, neither skill may be used. A skill
        // that the member lacks stays null and does not hold back the other.
        bool isReady = true;
        for (size_t i = 0; i < 2; ++i) {
            auto found = std::find_if(skills.begin(), skills.end(),
                                      [&](Candidate* skill) { return skill->skill.initialData.uid == data.GetUint32Parameter(int(i)); });
            if (found == skills.end()) continue;
            bySide[i] = *found;
            isReady &= bySide[i]->skill.cooldownTurn <= 0;
        }
        const ArmyId side = teamAI.opposingTeam().sideIdOnField;
        for (size_t i = 0; i < 2; ++i)
            if (bySide[i] && !(isReady && side == (i == 0 ? ArmyId::Law : ArmyId::Chaos))) bySide[i]->isSelectableOnSelectionBegin = false;
    }
};

// Skills open as its barriers fall.
class VorgathFirstAI : public CharacterAI, public ISkillLock {
public:
    using CharacterAI::CharacterAI;
    void Initialize() override {
        CharacterAI::Initialize();
        barrier = CreateFactorCategoryCondition(character.model,
                                                FACTORCATEGORY::ReceivingDamageReductionOverlappableStatusEffectOverlappedReduction);
        limits = ReadSkillPairs(data, [&](int i) { return data.GetIntParameter(i); });
        character.status->effects().skillLocks.Add(this);
    }
    bool isLockEnabled() const override { return true; }
    bool IsSkillLockable(Skill& skill) override {
        auto limit = limits.find(skill.initialData.uid);
        if (limit == limits.end() || !character.morvaPart) return false;
        // Counted afresh each time, so a skill closes again when barriers return. With a limit of
        // 2, three barriers lock it and two open it; a limit of 0 waits until none is left.
        return limit->second < character.morvaPart->morva->mainPart->character.status->CountStatusEffectMatchedCondition(barrier);
    }

private:
    Condition* barrier = nullptr;
    std::map<uint32_t, int32_t> limits;
};

// Skills open as its hit points fall, and stay open. It makes illusions only when none is left.
class VorgathSecondAI : public CharacterAI, public ISkillLock {
public:
    using CharacterAI::CharacterAI;
    void Initialize() override {
        CharacterAI::Initialize();
        limits = ReadSkillPairs(data, [&](int i) { return data.GetFloatParameter(i); });
        character.status->effects().skillLocks.Add(this);
    }
    bool isLockEnabled() const override { return true; }
    bool IsSkillLockable(Skill& skill) override {
        const uint32_t id = skill.initialData.uid;
        const auto& survivors = character.team.survivorsOnField;
        // This comes before the limit, so while a slave survives, low hit points do not yet open
        // the skill for good.
        if (id == data.GetUint32Parameter(0) &&
            std::any_of(survivors.begin(), survivors.end(), [](Character* member) { return member->isSlave; }))
            return true;
        auto limit = limits.find(id);
        if (limit == limits.end()) return false;
        // With a limit of 0.5 the skill is locked at 0.6 and opens at 0.5. The limit then becomes
        // infinity, which the rate cannot exceed, so healing to 0.9 does not close it. Asking this
        // question therefore changes the state.
        if (character.status->hpRate() > limit->second) return true;
        limit->second = std::numeric_limits<float>::infinity();
        return false;
    }

private:
    std::map<uint32_t, float> limits;
};

// Leaves after some turns, or when the player used an element blast.
class CetusAI : public CharacterAI {
public:
    using CharacterAI::CharacterAI;
    void ToNextTurn(Progress& progress) override {
        int32_t blasts = 0;
        for (const Character* member : teamAI.opposingTeam().membersOnField)
            for (const Skill* skill : member->skills)
                if (skill && skill->data.type() == SkillType::ElementBlast) blasts += skill->usedCount;
        // With 3 in parameter 0 it stays through turn 3 and leaves at a count of 4, or earlier
        // after a single blast. A wave that is already over is not ended twice.
        if (progress.isWaveEnd || (data.GetIntParameter(0) >= progress.turnCountOnCurrentWave && blasts < 1)) return;
        progress.EndWave(WinCondition::None);
        if (Command* command = character.model.stateCommand()) character.model.NewEffect<EffectEndWave>(*command, nullptr, nullptr);
    }
};

// Parameter 0 sets who may receive the buff: the survivor with the highest attack, those other
// than the member itself, or, for another value, the whole list.
class SingleBuffTargetAI : public CharacterAI {
public:
    using CharacterAI::CharacterAI;
    std::optional<std::vector<Character*>> GetOverwriteSingleBuffTargetCandidates() const override {
        enum { Strongest, Others };
        auto candidates = character.team.survivorsOnField;
        // An empty list has no greatest element to dereference, so it skips this and is returned
        // empty. Among equal attacks the first survivor wins.
        if (data.GetIntParameter(0) == Strongest && !candidates.empty())
            return std::vector{*std::max_element(candidates.begin(), candidates.end(), [](Character* a, Character* b) {
                return a->status->values.attack() < b->status->values.attack();
            })};
        // Standing alone, the member stays in the list, so there is still someone to buff.
        if (data.GetIntParameter(0) == Others && candidates.size() > 1) std::erase(candidates, &character);
        return candidates;
    }
};

}  // namespace

// --- Which it is

TeamAI* CreateTeamAI(Team& team) {
    Model& model = team.model;
    const uint32_t fallback = team.isPlayerTeam()                     ? TEAMAI::PlayerDefault
                              : model.battleType() == BattleType::Ant ? TEAMAI::AntEnemyDefault
                                                                      : TEAMAI::EnemyDefault;
    Data::TeamAI data(team.isPlayerTeam() ? model.partyData->teamAI : model.battleData->waves[size_t(model.progress->waveIndex)].teamAI);
    // Categories above this bound are treated as unknown. A new one with a higher number needs the
    // bound raised as well as a case below, or its rows give way to the fallback.
    if (data->category == TEAMAI::Category_Invalid || data->category > TEAMAI::Category_VorgathFirstAI) data = Data::TeamAI(fallback);
    Arena& arena = model.arena;
    switch (data->category) {
        case TEAMAI::Category_Gemini: return arena.New<GeminiTeamAI>(data, team);
        case TEAMAI::Category_Ant: return arena.New<AntTeamAI>(data, team);
        case TEAMAI::Category_ElementBlast: return arena.New<ElementBlastTeamAI>(data, team);
        case TEAMAI::Category_Libra: return arena.New<LibraTeamAI>(data, team);
        case TEAMAI::Category_VorgathFirstAI: return arena.New<VorgathFirstTeamAI>(data, team);
        default: return arena.New<NormalTeamAI>(data, team);
    }
}

CharacterAI* CreateCharacterAI(TeamAI& teamAI, Character& character) {
    // The character's own id comes first, then that of its row, then the default of its side; 0
    // means none at each step. Without data the default is used at once.
    uint32_t id = character.data ? character.data->aiId : 0;
    if (id == 0 && character.data) id = character.data->Row().ai;
    if (id == 0) id = teamAI.team.isPlayerTeam() ? CHARACTERAI::PlayerDefault : CHARACTERAI::EnemyDefault;
    Arena& arena = character.model.arena;
    switch (Data::CharacterAI(id)->category) {
        case CHARACTERAI::Category_Plumble: return arena.New<PlumbleAI>(id, teamAI, character);
        case CHARACTERAI::Category_Guardian: return arena.New<GuardianAI>(id, teamAI, character);
        case CHARACTERAI::Category_VorgathFirstAI: return arena.New<VorgathFirstAI>(id, teamAI, character);
        case CHARACTERAI::Category_VorgathSecondAI: return arena.New<VorgathSecondAI>(id, teamAI, character);
        case CHARACTERAI::Category_Cetus: return arena.New<CetusAI>(id, teamAI, character);
        case CHARACTERAI::Category_SingleBuffTarget: return arena.New<SingleBuffTargetAI>(id, teamAI, character);
        default: return arena.New<CharacterAI>(id, teamAI, character);
    }
}

}  // namespace Orvane::Battle::AI

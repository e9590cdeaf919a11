/*
 * Builds a team's field and backup sides, tracks who lives and whom the team aims at, and hands
 * battle events on to its members. Initialize must come first. Afterwards a death or resurrection
 * updates the survivors and the all-dead flags, may end the battle or the wave, and then reaches
 * the listeners, among them the opposing team. Swapping sides exchanges members, flags, Zenbel and
 * reverse rushes together. Zenbel factors and reverse rushes act through one teamCharacter that is
 * not among the members. Loops whose calls may change a list run over a copy of it.
 */
#include "battle/actors/Team.h"
#include "battle/effects/StatusEffect.h"

#include "battle/Controller.h"
#include "battle/Model.h"
#include "battle/Progress.h"
#include "battle/actions/ReverseRushAction.h"
#include "battle/actors/Character.h"
#include "battle/actors/Elements.h"
#include "battle/actors/Morva.h"
#include "battle/command/Effect.h"
#include "battle/factors/Factor.h"
#include "battle/skills/Skill.h"
#include "battle/skills/TargetUtility.h"
#include "core/ListUtility.h"
#include "data/Battle.h"
#include "data/Party.h"
#include "tables/Ant.h"
#include "tables/Battle.h"
#include "tables/Rod.h"
#include "tables/Skill.h"

namespace Orvane::Battle {
namespace {

// Stands for the whole team: for its Zenbel, its bonuses and its reverse rush. Nobody sees it.
class TeamCharacter final : public Character {
public:
    // Both indices are invalid because it has no place among the members, neither on its side nor
    // in the whole team.
    explicit TeamCharacter(Team& team) : Character(team, InvalidIndex, InvalidIndex) {
        status = std::make_unique<Status>(*this, true);
        actionParameterCalculators = model.arena.New<ActionParameterCalculatorContainer>();
    }
    bool isTeamCharacter() const override { return true; }
    MtRandom& random() override { return team.random; }
    void KilledEnemy(Character& victim) override {
        // Every survivor on the field is credited with the kill. The copy matters because a member
        // that dies meanwhile is erased from survivorsOnField.
        for (Character* member : std::vector(team.survivorsOnField)) member->KilledEnemy(victim);
    }
    void OnSkillUsed(Skill& skill) override {
        for (Character* member : std::vector(team.survivorsOnField)) member->OnSkillUsed(skill);
    }
    void OnActed(Action&) override {
        // One act is counted for each survivor on the field, so with 4 of them a single team
        // action counts 4 times.
        for (size_t i = 0; i < team.survivorsOnField.size(); ++i) statistics.OnActed();
    }
    void OnActionDone(Action& action) override {
        for (Character* member : std::vector(team.survivorsOnField)) member->OnActionDone(action);
    }
};

// Ids of 0 and ids that yield no factor are skipped, so the list may come out shorter than the ids
// or empty. If a target condition is given, it replaces that of each factor.
TeamBonus MakeBonus(Arena& arena, uint32_t uid, std::span<const uint32_t> factorIds, Condition* targets = nullptr) {
    TeamBonus bonus{.uid = uid, .factors = {}, .overwriteTargetCondition = targets};
    for (uint32_t factorId : factorIds) {
        Factor* factor = factorId ? FactorFactory::CreateById(arena, factorId) : nullptr;
        if (!factor) continue;
        if (targets) factor->targetCondition = targets;
        bonus.factors.push_back(factor);
    }
    return bonus;
}

}  // namespace

Team::Team(Controller& controller, TeamId id)
    : controller(controller),
      model(controller.model),
      id(id),
      random(model.CreateRandom()),
      teamCharacter(model.arena.New<TeamCharacter>(*this)) {}

// --- Building it

void Team::Initialize(const Data::Party& party, ArmyId startingSide, ArmyId availableArmyId, bool isElementsShared) {
    // A second call does nothing. The listener on the opposing team below would otherwise be
    // registered twice.
    if (isInitialized) return;
    const Data::Side* field = party.startingSide();
    const Data::Side* backup = party.GetSideById(party.backupSideId());
    // A backup side exists but stays out if its army is not available: its members and its Zenbel
    // are not created, and its reverse rush is passed as 0.
    const bool mayBackupFight = backup && IsMatch(backup->id, availableArmyId);
    Arena& arena = model.arena;
    // Gives null for a missing side, a side without a Zenbel and one that is not valid, so later
    // code needs to test for null only.
    auto zenbelOf = [&](const Data::Side* side) -> Zenbel* {
        return side && side->zenbel && side->zenbel->isValid() ? arena.New<Zenbel>(side->zenbel, *this) : nullptr;
    };
    zenbelOnField = zenbelOf(field);
    zenbelOnBackup = mayBackupFight ? zenbelOf(backup) : nullptr;
    sideIdOnField = startingSideId = startingSide;
    opposingTeam = &model.team(ToOppositeTeam(id));
    // When an enemy dies or returns, the aim is checked again, so it does not stay on someone who
    // can no longer be targeted.
    opposingTeam->onMemberDiedOrResurrectedEvent.push_back([this](Character&, bool, Command*) { UpdateTargetCharacter(); });

    const Members fieldMembers = field->CreatePartyMembersWithSupport();
    const Members backupMembersData = mayBackupFight ? backup->CreatePartyMembersWithSupport() : Members();
    // Room for both sides is made up front, because UpdateMembers fills slots by index and does
    // not enlarge the list. With 5 on the field and 5 behind, the backup takes slots 5 to 9.
    members.assign(fieldMembers.size() + backupMembersData.size(), nullptr);
    hasBackupSide = backup != nullptr;
    // Has to be set here, since UpdateMembers returns at once for an empty side and would leave
    // the flag as it was.
    isAllDeadOnBackup = backupMembersData.empty();
    // The field comes first: the number of its members is the offset at which the backup starts.
    UpdateMembers(fieldMembers, true);
    UpdateMembers(backupMembersData, false);
    // Needs the finished members, because the element pools are made from them.
    InitializeElementsList(isElementsShared);
    isInitialized = true;

    // Comes after both Zenbel are in place, as their abilities add factors to the reverse rush
    // skills.
    reverseRushes.Initialize(field->reverseRush, mayBackupFight ? backup->reverseRush : 0);
    if (const GRANSKILL* skill = Accessor::GranSkill.Find(party.granSkillId)) {
        // The player's team takes the attack factors of the skill, the other team the defence
        // factors.
        granSkill = MakeBonus(arena, skill->uid, isPlayerTeam() ? skill->inAttackFactorId : skill->inDefenceFactorId);
        if (granSkill->factors.empty()) granSkill.reset();  // some help only those who attack
    }
    if (const auto* card = Accessor::AntBonusCard.Find(party.bonusCardId)) bonusCard = MakeBonus(arena, card->uid, card->factors);
    if (const auto* flag = Accessor::RodBattleBonus.Find(party.bonusFlagId))
        bonusFlag = MakeBonus(arena, flag->uid, flag->factors, ConditionFactory::CreateById(arena, flag->overwriteTargetCondition));
}

void Team::UpdateMembers(const Members& data, bool isOnField) {
    if (data.empty()) return;
    std::vector<Character*>& list = isOnField ? membersOnField : backupMembers;
    const size_t offset = isOnField ? 0 : membersOnField.size();
    list.clear();
    bool hasMorvaPart = false;
    for (size_t i = 0; i < data.size() && offset + i < members.size(); ++i) {
        // The first index counts within the side, the second within the team. With 4 on the field,
        // the second member of the backup gets 1 and 5.
        auto* member = model.arena.New<Character>(*this, int(i), int(offset + i));
        members[offset + i] = member;
        member->Initialize(data[i], isOnField);
        member->onDiedOrResurrectedEvent.push_back(
            [this](Character& character, bool isDead, Command* command) { OnMemberDiedOrResurrected(character, isDead, command); });
        member->onSingleTargetedEvent.push_back([this](Character& targeted, Action& action) {
            // Passes the event on to the team's own listeners. They are copied first, so one that
            // registers another does not disturb the loop.
            for (auto& listener : std::vector(onSingleTargetedEvent)) listener(targeted, action);
        });
        list.push_back(member);
        hasMorvaPart |= member->isMorva();
    }
    if (hasMorvaPart) {
        morva = model.arena.New<Morva>(*this);
        morva->Initialize();
    } else {
        morva = nullptr;
        MergeDropItemsOnVorgathSecond();
    }
    if (isOnField) {
        controller.UpdateMembersOnField();
        isAllDeadOnField = false;
    } else {
        isAllDeadOnBackup = false;
    }
    // Must be cleared before CheckAllMemberDied, which returns at once while it is set.
    isAllDead = false;
    // The assignment yields the survivors list itself, from which the dead are then erased.
    // membersOnField stays whole.
    std::erase_if(survivorsOnField = membersOnField, [](const Character* member) { return member->isDead; });
    CheckAllMemberDied();
    // Computed anew over both sides from the smallest size. Slots not filled yet are null and
    // skipped, so the call for the backup completes what the call for the field began.
    maxMemberSize = Data::CharacterSize::SizeS;
    for (const Character* member : members)
        if (member && IsValid(member->data->size())) maxMemberSize = std::max(maxMemberSize, member->data->size());
}

Data::CharacterSize Team::GetMinMemberSize() const {
    // Starts from the largest size of the team, which is also the answer when nobody on the field
    // has a valid size.
    Data::CharacterSize least = maxMemberSize;
    for (const Character* member : membersOnField)
        if (member && member->data && IsValid(member->data->size())) least = std::min(least, member->data->size());
    return least;
}

void Team::UpdateEnemiesInChangeWave(const Data::Party& party, bool isElementsShared) {
    const Members field = party.startingSide()->CreatePartyMembersWithSupport();
    const Members backup =
        party.GetSideById(party.backupSideId()) ? party.GetSideById(party.backupSideId())->CreatePartyMembersWithSupport() : Members();
    members.assign(field.size() + backup.size(), nullptr);
    // UpdateMembers does not touch the list when the new backup is empty, so the members of the
    // last wave would remain in it.
    backupMembers.clear();
    isAllDeadOnBackup = backup.empty();
    UpdateMembers(field, true);
    UpdateMembers(backup, false);
    InitializeElementsList(isElementsShared);
}

void Team::InitializeElementsList(bool isShared) {
    elementsList.clear();
    if (!isShared) {
        // Without sharing, each member brings a pool of its own. With sharing there is a single
        // pool that all members own, which GetTotalElementAmount relies on when it reads just the
        // first.
        for (Character* member : members)
            if (member) elementsList.push_back(member->CreatePersonalElements());
        return;
    }
    auto* pool = model.arena.New<Elements>();
    pool->owners = members;
    elementsList = {pool};
}

// The member that behaves as a Morva also receives the drop items of all other members, on both
// sides. If there is none, nothing changes.
void Team::MergeDropItemsOnVorgathSecond() {
    Character* vorgath = GetCharacterBehavingMorva();
    if (!vorgath) return;
    for (Character* member : members)
        if (member && member != vorgath) vorgath->dropItemInventory.MergeDropItem(member->dropItemInventory);
}

void Team::ChangeStartingSide() {
    if (!CanSideChange()) return;
    startingSideId = ToOppositeSide(startingSideId);
    // CheckAllMemberDied does nothing while isAllDead is set, so it is cleared before the swap and
    // judged afresh after it.
    isAllDeadOnField = isAllDead = false;
    SwapMembersToBackup();
    CheckAllMemberDied();
    model.progress->Reset();
}

// --- Its life

bool Team::CheckAllMemberDied() {
    // Makes sure that the defeat or the end of the wave is reported once, however many deaths
    // follow.
    if (isAllDead) return true;
    // Slaves do not keep the field alive by themselves: if just they are left, it counts as dead.
    // An empty list passes the test as well, which covers the case without survivors.
    if (std::all_of(survivorsOnField.begin(), survivorsOnField.end(), [](const Character* member) { return member->isSlave; }))
        isAllDeadOnField = true;
    // Once set, this flag is not worked out again here. A resurrection on the backup side clears
    // it.
    if (!isAllDeadOnBackup)
        isAllDeadOnBackup = !hasBackupSide || std::none_of(backupMembers.begin(), backupMembers.end(),
                                                           [](const Character* member) { return member->IsAlive(); });
    isAllDead = isAllDeadOnField && isAllDeadOnBackup;
    if (!isAllDead) return false;
    if (isPlayerTeam()) model.progress->Lose();
    else model.progress->EndWave(WinCondition::None);
    return true;
}

void Team::OnMemberDiedOrResurrected(Character& member, bool isDead, Command* command) {
    if (isDead) {
        std::erase(survivorsOnField, &member);
        CheckAllMemberDied();
    } else {
        // Someone lives again, so the team is no longer beaten, and only the flag of the side on
        // which the member stands is cleared.
        isAllDead = false;
        if (!member.isOnField) {
            isAllDeadOnBackup = false;
        } else {
            // The member returns at the end of the list, so after a resurrection the order of
            // survivors may differ from the order on the field. The check keeps it from being
            // listed twice.
            if (!ListUtility::Contains(survivorsOnField, &member)) survivorsOnField.push_back(&member);
            isAllDeadOnField = false;
        }
    }
    // Listeners come last because they look at the updated state: the opposing team chooses its
    // new target from survivorsOnField.
    for (auto& listener : std::vector(onMemberDiedOrResurrectedEvent)) listener(member, isDead, command);
}

bool Team::SwapMembersToBackup() {
    if (!CanSideChange()) return false;
    membersOnField.swap(backupMembers);
    // The flags belong to the members and move with them, just like the lists.
    std::swap(isAllDeadOnField, isAllDeadOnBackup);
    std::erase_if(survivorsOnField = membersOnField, [](const Character* member) { return member->isDead; });
    sideIdOnField = ToOppositeSide(sideIdOnField);
    // The lists have already changed places, so backupMembers now holds those who have just left
    // the field.
    for (Character* member : backupMembers) member->isOnField = false;
    for (Character* member : membersOnField) member->isOnField = true;
    controller.UpdateMembersOnField();
    reverseRushes.OnMemberSwapped();
    std::swap(zenbelOnField, zenbelOnBackup);
    // The enemy's aim is an index on the field, which now means someone else, so it is set to the
    // first member that can be targeted.
    opposingTeam->SetTargetCharacter(GetTopTargetableMember());
    return true;
}

int Team::GetNumberOfSurvivors() const {
    // Goes by hit points, not by isDead, so someone at 0 whose death is still to come is already
    // left out. Both sides are counted.
    return int(std::count_if(members.begin(), members.end(), [](const Character* member) { return member && member->status->hp > 0; }));
}

bool Team::IsAllHpEmptyOnField() const {
    // Also true for an empty field.
    return std::none_of(membersOnField.begin(), membersOnField.end(), [](const Character* member) { return member->status->hp >= 1; });
}

Character* Team::GetCharacterBehavingMorva() const {
    auto found = std::find_if(members.begin(), members.end(), [](const Character* member) { return member && member->isBehavingMorva(); });
    return found != members.end() ? *found : nullptr;
}

std::string Team::ToString() const { return std::string(model.ToString()) + "Team#" + std::to_string(ToIndex(id)); }

// --- Whom it aims at

bool Team::SelectTarget(int memberIndex) {
    const auto& enemies = opposingTeam->membersOnField;
    // A refused choice leaves the former target as it was. The index refers to the enemy's field,
    // not to the whole team.
    if (!ListUtility::IsInRange(enemies, memberIndex) || !enemies[size_t(memberIndex)]->IsTargetable()) return false;
    isTargetSelected = true;
    targetEnemyIndex = memberIndex;
    return true;
}

Character* Team::targetCharacter() const {
    const auto& enemies = opposingTeam->membersOnField;
    // The aim is kept as an index, not a pointer, so it is looked up on the enemy's current field
    // each time and gives null when out of range.
    return ListUtility::IsInRange(enemies, targetEnemyIndex) ? enemies[size_t(targetEnemyIndex)] : nullptr;
}

// Without a target the index falls back to 0, which may still name a member that cannot be
// targeted.
void Team::SetTargetCharacter(const Character* target) { targetEnemyIndex = target ? target->memberIndex : 0; }

Character* Team::GetTopTargetableMember() const {
    auto top =
        std::find_if(survivorsOnField.begin(), survivorsOnField.end(), [](const Character* member) { return member->IsTargetable(); });
    return top != survivorsOnField.end() ? *top : nullptr;
}

void Team::UpdateTargetCharacter() {
    const Character* current = targetCharacter();
    // A target that can still be hit is kept, so a player's choice survives the death of another
    // enemy.
    if (!current || !current->IsTargetable()) SetTargetCharacter(opposingTeam->GetTopTargetableMember());
}

// --- What the battle tells it

void Team::RunZenbelFactors(const Zenbel* zenbel, bool isOnField, bool (Factor::*hook)(Character& self)) {
    if (!zenbel) return;
    // One teamCharacter serves both Zenbel, so it has to be told which side it stands for before
    // the factors run.
    teamCharacter->isOnField = isOnField;
    for (Factor* factor : zenbel->factors) (factor->*hook)(*teamCharacter);
}

void Team::OnInitialized() {
    for (Character* member : std::vector(members)) member->OnInitialized();
    RunZenbelFactors(zenbelOnField, true, &Factor::OnInitialized);
    RunZenbelFactors(zenbelOnBackup, false, &Factor::OnInitialized);
}

void Team::OnEnterToBattle() {
    // The elements are filled before the members' own hooks run, so these already find the initial
    // amounts. Without a command this step is left out.
    if (Command* command = model.stateCommand())
        for (Elements* pool : elementsList) pool->AddInitialElementAmount(*command);
    for (Character* member : std::vector(members)) member->OnEnterToBattle();
    RunZenbelFactors(zenbelOnField, true, &Factor::OnEnterToBattle);
    RunZenbelFactors(zenbelOnBackup, false, &Factor::OnEnterToBattle);
}

// Apart from the members' turn begin, so the caller decides the order of the two. The backup's
// Zenbel is not told.
void Team::OnZenbelTurnBegin() { RunZenbelFactors(zenbelOnField, true, &Factor::OnTurnBegin); }

void Team::OnTurnBegin() {
    for (Character* member : std::vector(members)) member->OnTurnBegin();
}

void Team::OnCommandSelectionEnd() {
    for (Elements* pool : elementsList) pool->OnCommandSelectionEnd();
    for (Character* member : membersOnField) member->OnCommandSelectionEnd();
}

// Those who wait behind recover.
void Team::RestBackup() {
    if (model.isForView() || !CanSideChange()) return;
    const bool isQuestEnemy = model.battleType() == BattleType::Quest && id == TeamId::Enemy;
    // Enemies in a quest have a rate of their own. All others, the player's team included, use the
    // general one.
    const float rate =
        Constant::Rate(isQuestEnemy ? BATTLECONSTANT::HealRateOnBackupPerTurnForQuestEnemy : BATTLECONSTANT::HealRateOnBackupPerTurn);
    for (Character* member : std::vector(backupMembers)) {
        if (member->isDead || member->status->IsHPFull()) continue;
        const int32_t before = member->status->hp;
        // The amount depends on the maximum, not on what is missing: a rate of 0.05 and 1000 hit
        // points at most ask for 50.
        member->TakeHeal(Truncate(rate * float(member->status->hpMax())), nullptr);
        if (Command* command = model.stateCommand()) {
            auto* effect = model.NewEffect<EffectHeal>(*command, nullptr, member);
            // The effect reports the difference actually made, which may be less than the amount
            // asked for.
            effect->healAmount = member->status->hp - before;
            effect->hpLeft = member->status->hp;
        }
        member->status->OnChangedWithoutAction();
    }
}

void Team::OnTurnEnd() {
    RestBackup();
    status.OnTurnEnd();
    for (Character* member : std::vector(members)) member->OnTurnEnd();
    reverseRushes.OnTurnEnd();
}

void Team::FinalizeEvent(Action* action) {
    for (Character* member : std::vector(members)) member->status->effectHandler->FinalizeEvent(action);
}

void Team::FinalizeTurn() {
    teamCharacter->FinalizeTurn();
    for (Character* member : std::vector(members)) member->FinalizeTurn();
}

void Team::OnWaveEnd() {
    teamCharacter->statistics.FinalizeWave();
    for (Character* member : members) member->statistics.FinalizeWave();
}

void Team::OnConstructWave() {
    for (Character* member : std::vector(members)) member->status->effectHandler->OnConstructWave();
}

void Team::CloseStatusEffectAddition() {
    // Needs no copy, since closing just sets a flag. Opening below adds the waiting effects, and
    // what that sets off may change the survivors.
    for (Character* member : survivorsOnField) member->status->effectHandler->CloseStatusEffectAddition();
}

void Team::OpenStatusEffectAddition() {
    for (Character* member : std::vector(survivorsOnField)) member->status->effectHandler->OpenStatusEffectAddition();
}

// --- What applies to all

void TeamStatus::OnTurnEnd() {
    // Effects added by a hook meanwhile are not told of this turn's end. The index is not checked
    // against the current size, so a hook must not remove entries here.
    const size_t count = statusEffects.size();
    for (size_t i = 0; i < count; ++i) statusEffects[i]->OnTurnEnd();
    std::erase_if(statusEffects, [](const TeamStatusEffect* effect) { return !effect->isEnabled(); });
}

void TeamStatus::OnStatusChangedWithoutAction() {
    if (team.model.isForView()) return;
    for (Character* member : std::vector(team.members)) member->status->OnChangedWithoutAction();
}

TeamStatusEffect* TeamStatus::FindStatusEffectByFactor(const Factor* factor) const {
    auto found = std::find_if(statusEffects.begin(), statusEffects.end(),
                              [&](const TeamStatusEffect* effect) { return effect->sourceFactor() == factor; });
    return found != statusEffects.end() ? *found : nullptr;
}

namespace {
// Sorts the caller's list itself, most hit points first, on each call because hit points change.
// With 300, 800 and 500 the one with 800 is taken, or the one with 500 if the first cannot be
// targeted or is not on the field.
Character* TakeScapegoat(std::vector<Character*>& list) {
    InsertionSort(list, [](const Character* a, const Character* b) { return b->status->hp - a->status->hp; });
    auto found = std::find_if(list.begin(), list.end(),
                              [](const Character* scapegoat) { return scapegoat->isOnField && scapegoat->IsTargetable(); });
    return found != list.end() ? *found : nullptr;
}
}  // namespace

Character* TeamStatus::GetScapegoat() { return TakeScapegoat(scapegoatSortedByHp); }

std::vector<std::pair<Character*, Character*>> TeamStatus::GetScapegoatByTarget() {
    std::vector<std::pair<Character*, Character*>> result;
    for (auto& [target, scapegoats] : singleScapegoatsByTarget)
        if (Character* scapegoat = TakeScapegoat(scapegoats)) result.push_back({target, scapegoat});
    return result;
}

void TeamStatus::RegisterScapegoatWithTarget(Character* scapegoat, Character* target) {
    auto known =
        std::find_if(singleScapegoatsByTarget.begin(), singleScapegoatsByTarget.end(), [&](auto& entry) { return entry.first == target; });
    // Inserting may move the vector's storage, so the iterator it returns replaces the old one.
    if (known == singleScapegoatsByTarget.end()) known = singleScapegoatsByTarget.insert(known, {target, {}});
    if (!ListUtility::Contains(known->second, scapegoat)) known->second.push_back(scapegoat);
}

void TeamStatus::UnregisterScapegoatWithTarget(Character* scapegoat, Character* target) {
    // The entry of the target stays even when its last scapegoat is gone; the search then finds
    // nobody for it.
    for (auto& [covered, scapegoats] : singleScapegoatsByTarget)
        if (covered == target) std::erase(scapegoats, scapegoat);
}

int32_t TeamStatusUtility::GetCurrentTeamStatusValueIntByType(const Team& team, TeamStatusType type, Condition* condition) {
    // Counts the living or the dead among those who match; without a condition everybody matches.
    // A member with 2 clones adds 3 when clones are counted.
    auto count = [&](const std::vector<Character*>& members, bool isDead, bool isCloneCounted = false) {
        int32_t sum = 0;
        for (Character* member : std::vector(members))
            if (member && (!condition || condition->IsCharacterMatched(member)) && member->IsAlive() != isDead)
                sum += 1 + (isCloneCounted ? member->status->effects().cloneNumber() : 0);
        return sum;
    };
    switch (type) {
        case TeamStatusType::None: return 0;
        case TeamStatusType::ReverseRushLevel: return team.reverseRushes.level;
        // The whole part only: a total of 7.9 counts as 7. GetCurrentTeamStatusValueRateByType
        // gives the exact number.
        case TeamStatusType::TotalElementAmount: return Truncate(GetTotalElementAmount(team));
        case TeamStatusType::SurvivorsCount: return count(team.members, false);
        case TeamStatusType::SurvivorsCountOnField: return count(team.membersOnField, false);
        case TeamStatusType::SurvivorsCountOnFieldIncludeClone: return count(team.membersOnField, false, true);
        case TeamStatusType::DeadCount: return count(team.members, true);
        case TeamStatusType::DeadCountOnField: return count(team.membersOnField, true);
    }
    return 0;
}

float TeamStatusUtility::GetCurrentTeamStatusValueRateByType(const Team& team, TeamStatusType type) {
    return type == TeamStatusType::TotalElementAmount ? GetTotalElementAmount(team) : 0.0f;
}

float TeamStatusUtility::GetTotalElementAmount(const Team& team) {
    if (team.elementsList.empty()) return 0;
    if (team.elementsList.front()->isElementShered()) return team.elementsList.front()->GetTotalAmount();
    float total = 0;
    for (int i = 0; i < ElementNum; ++i) {
        float largest = 0;
        for (const Elements* pool : team.elementsList)
            if (pool->type == GetElementFromIndex(i)) largest = std::max(largest, pool->GetAmountByElement(pool->type));
        total += largest;
    }
    return total;
}

// --- Zenbel and reverse rush

Zenbel::Zenbel(std::shared_ptr<Data::Zenbel> zenbel, Team& team) : data(std::move(zenbel)) {
    // Walks over the addresses of the two lists, so that both are handled by one loop without
    // being copied.
    for (const auto* abilities : {&data->abilities.statusAbilities, &data->abilities.itemAbilities})
        for (const Data::ZenbelAbility& ability : *abilities)
            for (const Data::Factor& row : ability.factors)
                if (Factor* factor = FactorFactory::CreateById(team.model.arena, row.uid)) {
                    // All factors of one ability take the same value, that of the ability.
                    factor->OverwriteParamater(ability.GetValue());
                    factors.push_back(factor);
                }
}

ReverseRush::ReverseRush(Team& team, uint32_t data)
    : team(team),
      data(data),
      skill(team.model.arena.Make<ReverseRushSkill>(*team.teamCharacter, RowOrEmpty(Accessor::ReverseRush, data).skill)) {}

void ReverseRush::Run() { team.model.arena.Make<ReverseRushAction>(*this)->Run(); }

std::vector<ReverseRush*> ReverseRushContainer::CreateListByData(uint32_t data, const Zenbel* zenbel) {
    std::vector<ReverseRush*> rushes;
    // Follows the chain of rows through next, one for each level, until it reads 0 or LevelMax is
    // reached. Index 0 is level 1, and data of 0 from the start gives an empty list.
    for (int i = 0; i < LevelMax && data != 0; ++i, data = RowOrEmpty(Accessor::ReverseRush, data).next) {
        rushes.push_back(team.model.arena.New<ReverseRush>(team, data));
        if (!zenbel) continue;
        for (const Data::Factor& row : zenbel->data->GetReverseRushAbility(i).GetFactors())
            if (Factor* factor = FactorFactory::CreateById(team.model.arena, row.uid)) rushes.back()->skill->AddFactor(factor);
    }
    return rushes;
}

void ReverseRushContainer::Initialize(uint32_t dataOnField, uint32_t dataOnBackup) {
    rushesOnField = CreateListByData(dataOnField, team.zenbelOnField);
    rushesOnBackup = CreateListByData(dataOnBackup, team.zenbelOnBackup);
    // Either side without a reverse rush switches it off for the whole team, so without a backup
    // it can be neither selected nor charged.
    isEmpty = rushesOnField.empty() || rushesOnBackup.empty();
}

void ReverseRushContainer::Select() {
    if (isEmpty) return;
    isSelected = true;
    // The reverse rush takes the place of the members' own skills, so those chosen before are
    // withdrawn.
    for (Character* member : team.membersOnField) member->UnselectSkill();
}

void ReverseRushContainer::Run() {
    // At level 0 the subtraction gives -1, which becomes a huge number as size_t and fails the
    // test, so nothing runs. The level is spent in either case.
    if (size_t(level - 1) < rushesOnField.size()) rushesOnField[size_t(level - 1)]->Run();
    level = 0;
}

int32_t ReverseRushContainer::ModifyLevel(int32_t difference) {
    // Returns the change that was really made: from level 1, a difference of -3 leads to 0 and
    // returns -1.
    int32_t before = std::exchange(level, std::clamp(level + difference, 0, LevelMax));
    return level - before;
}

void ReverseRushContainer::OnMemberSwapped() {
    rushesOnField.swap(rushesOnBackup);
    isMemberSwappedOnThisTurn = true;
}

void ReverseRushContainer::OnTurnEnd() {
    isSelected = false;
    // Reads the mark and clears it in one step. In a turn with a swap the count starts again at 1
    // and the level does not rise.
    if (std::exchange(isMemberSwappedOnThisTurn, false)) {
        turnCurrentMembersStayOnField = 1;
        return;
    }
    ++turnCurrentMembersStayOnField;
    // The level grows by one for each turn without a swap, as long as the team could still change
    // sides.
    if (!isEmpty && team.CanSideChange()) ModifyLevel(1);
}

}  // namespace Orvane::Battle

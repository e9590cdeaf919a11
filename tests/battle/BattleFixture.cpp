/*
 * Builds small battles from tables and units made in code and runs them without a screen. The
 * constructor fills the tables, and the Add methods and SetConstant extend them by handing over
 * the whole table again. Start writes a fight into the battle save, creates a BattleRoot that
 * picks it up, and runs it to the first point where commands are awaited. PlayTurn and Play go on
 * from there. Follow attaches a view model to the battle, and has to be called before
 * ExpectAgreement can compare the two.
 */
#include "BattleFixture.h"

#include "battle/actors/Elements.h"
#include "battle/command/Command.h"
#include "data/LocalSave.h"
#include "data/MorvaPart.h"
#include "data/Party.h"
#include "engine/Clock.h"
#include "tables/Battle.h"
#include "tables/Character.h"
#include "tables/Factor.h"
#include "tables/Skill.h"

namespace Orvane::Battle {

BattleFixture::BattleFixture() {
    // A fixed time keeps results from depending on when the tests run.
    Clock::StopAt(1'700'000'000);
    // Four units of one army that differ only in their element.
    SetRows(Accessor::Character, {{.uid = 10000101, .army = 1, .element = 1},
                                  {.uid = 10000102, .army = 1, .element = 2},
                                  {.uid = 10000103, .army = 1, .element = 3},
                                  {.uid = 10000104, .army = 1, .element = 4}});
    constexpr uint8_t ofCharacter = uint8_t(SkillType::CharacterSkill), all = uint8_t(TargetType::EnemyAll);
    AddSkill({.uid = NormalAttack, .elementGain = 1, .powerOnHits{10}});
    AddSkill({.uid = TwoHits, .powerOnHits{10, 20}, .numberOfHits = 2});
    AddSkill({.uid = AttackAll, .powerOnHits{10}, .target = all});
    // The stages are chained through next and require 0, 3 and 6 of the element. With the starting
    // amount of 3 the second stage is within reach, the third only after more has been gained.
    AddSkill({.uid = StagedAttack, .next = StagedAttack2, .powerOnHits{10}});
    AddSkill({.uid = StagedAttack2, .next = StagedAttack3, .powerOnHits{20}, .requiredElementAmount = 3});
    AddSkill({.uid = StagedAttack3, .powerOnHits{30}, .requiredElementAmount = 6});
    // Requires and consumes 3, so one use takes the whole starting amount, and the cooldown holds
    // it back as well.
    AddSkill({.uid = CostlyAttack,
              .powerOnHits{50},
              .type = ofCharacter,
              .requiredElementAmount = 3,
              .elementConsumption = 3,
              .cooldownTurn = 3});
    AddSkill({.uid = Blast,
              .powerOnHits{90},
              .type = uint8_t(SkillType::ElementBlast),
              .requiredElementAmount = 8,
              .elementConsumption = 8,
              .target = all});
    // Rates are relative to 1000: a good element match counts one and a half times, a bad one
    // half.
    for (auto [uid, value] : {std::pair(BATTLECONSTANT::ElementAmountDefault, 3),
                              {BATTLECONSTANT::ElementEffectRateNormal, 1000},
                              {BATTLECONSTANT::ElementEffectRateGood, 1500},
                              {BATTLECONSTANT::ElementEffectRateBad, 500},
                              {BATTLECONSTANT::ElementGainOnKillEnemy, 1000},
                              {BATTLECONSTANT::BattleCoefficient, 1000},
                              {BATTLECONSTANT::HealRateOnBackupPerTurn, 100},
                              {BATTLECONSTANT::ActionSpeedRandomMinimumRate, 900},
                              {BATTLECONSTANT::SkillCooldownMaximumTurn, 9}})
        SetConstant(uid, value);
    SetRows(Accessor::TeamAI, {{.uid = TEAMAI::PlayerDefault, .category = 1}, {.uid = TEAMAI::EnemyDefault, .category = 1}});
    SetRows(Accessor::CharacterAI, {{.uid = CHARACTERAI::PlayerDefault, .category = 1}, {.uid = CHARACTERAI::EnemyDefault, .category = 1}});
}

// Lets the clock go again, which would otherwise stand still for the tests that follow.
BattleFixture::~BattleFixture() { Clock::Run(); }

// Fills in what a test leaves out. Zero counts as left out, so a row cannot ask for zero hits, for
// instance.
void BattleFixture::AddSkill(SKILL row) {
    if (!row.target) row.target = uint8_t(TargetType::EnemySingle);
    if (!row.timing) row.timing = uint8_t(ActionTiming::Normal);
    if (!row.numberOfHits) row.numberOfHits = 1;
    if (!row.effectType) row.effectType = uint8_t(SkillEffectType::Attack);
    if (!row.aiType) row.aiType = uint8_t(SkillAIType::Attack);
    // These are set whatever the row says, so that chance and turn limits do not get in the way of
    // a selection.
    row.selectionProbability = 100;
    row.allowsMultipleActsOnTurn = row.allowsOnOwnerAlone = 1;
    // A row with a known uid replaces the old one, which lets a test redefine a skill such as
    // NormalAttack.
    std::erase_if(skills, [&](const SKILL& old) { return old.uid == row.uid; });
    skills.push_back(row);
    SetRows(Accessor::Skill, skills);
}

// A limit of 0 means unlimited here. Unlike skills, factors are only appended, so adding a uid
// twice leaves both rows in the table.
void BattleFixture::AddFactor(FACTOR row) {
    for (uint16_t& limit : row.activationCountLimits)
        if (!limit) limit = uint16_t(Infinity);
    if (!row.target) row.target = uint8_t(TargetType::Self);
    factors.push_back(row);
    SetRows(Accessor::Factor, factors);
}

void BattleFixture::AddCondition(BATTLECONDITION row) {
    conditions.push_back(row);
    SetRows(Accessor::BattleCondition, conditions);
}

// Setting a uid again replaces its value. Each call rebuilds the table from all constants set so
// far.
void BattleFixture::SetConstant(uint32_t uid, int32_t value) {
    constants[uid] = value;
    std::vector<BATTLECONSTANT> rows;
    for (auto [id, number] : constants) rows.push_back({id, number});
    SetRows(Accessor::BattleConstant, rows);
}

// Units on the field go to side 0 and those in reserve to side 1, in the given order. Neither list
// may be longer than the side has places, as the index is not checked.
std::shared_ptr<Data::Party> BattleFixture::MakeParty(const Units& field, const Units& backup) {
    auto party = std::make_shared<Data::Party>();
    party->startingSideId = ArmyId::Law;
    for (auto [units, side] : {std::pair(&field, &party->sides[0]), std::pair(&backup, &party->sides[1])})
        for (size_t i = 0; i < units->size(); ++i) {
            const Unit& unit = (*units)[i];
            auto character = std::make_shared<Data::Character>();
            character->uid = unit.uid;
            character->level = 1;
            // Everybody starts unhurt; a test that needs wounds changes the status once the battle
            // runs.
            character->hp = character->hpMax = unit.hp;
            character->attack = unit.attack;
            character->defense = unit.defense;
            character->agility = unit.agility;
            character->factorIds = unit.factors;
            character->morvaPart = unit.morvaPart;
            for (uint32_t skill : unit.skills) character->equippedSkills.emplace_back(skill);
            side->memberData[i]->character = std::move(character);
        }
    return party;
}

// Works on its own copy of the unit, and takes the part's hit points from unit.hp, which must
// therefore be set beforehand. Further copies of the result share the same part, as do fights
// started from it.
Unit BattleFixture::Part(int32_t index, Unit unit) {
    unit.morvaPart = std::make_shared<Data::MorvaPart>();
    unit.morvaPart->InitializeForQuest(index, unit.hp, false, false);
    return unit;
}

std::unique_ptr<BattleRoot> BattleFixture::Start(const Fight& setup) {
    auto battle = std::make_shared<Data::Battle>();
    battle->type = setup.type;
    battle->id = 1;
    battle->continueKey = setup.continueKey;
    battle->deadlineTurn = setup.deadlineTurn;
    for (const Units& enemies : setup.waves) {
        battle->waves.emplace_back();
        // Each wave gets a party of its own, but the same reserve.
        battle->waves.back().enemyParty = MakeParty(enemies, setup.enemyBackup);
    }
    // With a known seed, as a battle that was interrupted in its first turn.
    BattleSave::Battle& save = *BattleSave::Battle::Current();
    // BattleRoot is given no arguments, so the save, its seed and the stored battle id must all be
    // in place before it is constructed.
    save.Initialize(battle, MakeParty(setup.player, setup.playerBackup));
    save.OnBattleBegin(setup.seed);
    Data::LocalSave::SetUint(Data::LocalSaveKey::BattleId, battle->id);
    auto root = std::make_unique<BattleRoot>();
    // The caller receives a battle that already waits for commands, unless it has ended or a team
    // has been wiped out by then.
    Run(*root);
    return root;
}

// The save is copied, so one snapshot can be resumed several times. Unlike Start, this does not
// run the battle; the caller has to.
std::unique_ptr<BattleRoot> BattleFixture::Resume(const BattleSave::Battle& save) {
    *BattleSave::Battle::Current() = save;
    return std::make_unique<BattleRoot>();
}

// Steps with no time passing until the battle waits for commands, is wiped out or ends. If it
// already rests there, nothing happens.
void BattleFixture::Run(BattleRoot& battle) {
    for (int i = 0; i < 10'000; ++i) {
        switch (battle.model->stateId()) {
            case StateId::SelectCommand:
            case StateId::WipedOut:
            case StateId::End: return;
            default: battle.Update(0);
        }
    }
    // Reached when 10,000 steps were not enough, so a stuck battle fails rather than hangs. FAIL
    // leaves only this function, and the caller carries on.
    FAIL() << "The battle stands at " << NameOf(battle.model->stateId());
}

// Each member takes the first skill that lets itself be selected, so the order of a unit's skills
// decides: with NormalAttack in front, a later skill is used only when that one refuses. A member
// without a usable skill is passed over.
void BattleFixture::PlayTurn(BattleRoot& battle) {
    for (Character* member : battle.model->team(TeamId::Player).membersOnField)
        for (Skill* skill : member->skills)
            if (skill->Select()) break;
    // Run would return at once in SelectCommand, so the state has to be changed first.
    battle.model->stateMachine->ChangeState(StateId::RunCommand);
    Run(battle);
}

// Stops early when the battle no longer waits for commands, so fewer than maxTurns may be played.
void BattleFixture::Play(BattleRoot& battle, int maxTurns) {
    for (int turn = 0; turn < maxTurns && battle.model->stateId() == StateId::SelectCommand; ++turn) PlayTurn(battle);
}

std::unique_ptr<Simulator> BattleFixture::Follow(BattleRoot& battle) {
    auto mirror = std::make_unique<ViewModel>(battle);
    mirror->Initialize();
    auto simulator = std::make_unique<Simulator>(*mirror);
    // Moving the pointer leaves the view model where it is, so the simulator's reference stays
    // good. From here on the battle owns it, and the simulator must not be used after the battle
    // is gone.
    battle.viewModel = std::move(mirror);
    simulator->UpdateAll();
    return simulator;
}

// Needs a view model on the battle. Cooldowns are compared only on request.
void BattleFixture::ExpectAgreement(const BattleRoot& battle, bool alsoOnSkills) {
    for (TeamId id : {TeamId::Player, TeamId::Enemy}) {
        Team &team = battle.model->team(id), &twins = battle.viewModel->team(id);
        // Leaves the function on a mismatch, because the loop below uses the same index for both
        // teams.
        ASSERT_EQ(team.members.size(), twins.members.size());
        for (size_t i = 0; i < size_t(ElementNum); ++i)
            EXPECT_NEAR(team.elementsList.front()->amounts[i], twins.elementsList.front()->amounts[i], 0.001);
        EXPECT_EQ(team.reverseRushes.level, twins.reverseRushes.level);
        for (size_t i = 0; i < team.members.size(); ++i) {
            Character &member = *team.members[i], &twin = *twins.members[i];
            EXPECT_EQ(member.status->hp, twin.status->hp) << member.ToString();
            EXPECT_EQ(member.isDead, twin.isDead);
            EXPECT_EQ(member.isOnField, twin.isOnField);
            for (size_t k = 0; alsoOnSkills && k < member.skills.size(); ++k)
                EXPECT_EQ(member.skills[k]->cooldownTurn, twin.skills[k]->cooldownTurn);
        }
    }
    EXPECT_EQ(battle.model->progress->turnCount, battle.viewModel->progress->turnCount);
    EXPECT_EQ(battle.model->progress->waveIndex, battle.viewModel->progress->waveIndex);
}

// Gives an empty list when the state has no queue. The vector is a copy, but the commands in it
// still belong to the battle.
std::vector<Command*> BattleFixture::Commands(const BattleRoot& battle, StateId state) {
    auto* queue = battle.commandContainer->GetQueueByState(state);
    return queue ? std::vector(queue->begin(), queue->end()) : std::vector<Command*>();
}

}  // namespace Orvane::Battle

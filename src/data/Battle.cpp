/*
 * Turns the records that start a battle into a Battle with its kind, limits and enemy waves.
 * Quest, MorvaQuest and Raid make their waves with BattleWave's constructors, while GranWars, Ant
 * and Rod fill a Party and pass it to WaveOf; the two test factories build on Ant and Rod. The
 * factories also change the player's party in LocalData, so calling one has an effect beyond its
 * result. Zeros left in a wave are defaults, which the getters resolve later.
 */
#include "data/Battle.h"

#include "core/Format.h"
#include "core/Record.h"
#include "data/DataUtility.h"
#include "data/LocalData.h"
#include "data/Party.h"
#include "data/Temporary.h"
#include "net/GlobalData.h"
#include "net/api/AntDebug.h"
#include "net/api/GranWars.h"
#include "net/records/Ant.h"
#include "net/records/Quest.h"
#include "net/records/Rod.h"
#include "tables/Morva.h"

namespace Orvane {
RECORD(Data::BattleWave, enemyParty, teamAI, battleField, backgroundMusic, winConditions, positionPattern);
RECORD(Data::Battle, type, id, alreadyPlayedEventList, deadlineTurn, isScenarioSkipped, continueKey, availableArmyId, waves, isNonPlayer,
       isRodMockBattle, round, stageResourceId, playerInitialElementAmounts, enemyInitialElementAmounts);
}  // namespace Orvane

namespace Orvane::Data {
namespace {

enum Music : uint32_t {
    QuestMusic = 10100000,
    LastWaveMusic = 10101000,
    RaidMusic = 10102000,
    ZodiacalRaidMusic = 10103000,
    CourseMusic = 10007000,
    RodMusic = 20105000,
};
constexpr uint32_t InitialPositionPattern = 4;

const MORVA* MorvaOf(const std::shared_ptr<PartyMember>& member) {
    const Character* character = member ? member->character.get() : nullptr;
    // Null stands for no member, no character or one that is not a morva, so callers need a single
    // test.
    return character && character->isMorva() ? Accessor::Morva.Find(character->morvaId()) : nullptr;
}

std::shared_ptr<PartyMember> FirstMember(const Side* side) {
    return side && !side->memberData.empty() ? side->memberData.front() : nullptr;
}

// The first member that there is tells for all.
std::optional<bool> IsMorvaSide(const Side* side) {
    if (!side) return std::nullopt;
    for (const auto& member : side->memberData)
        if (member->character) return member->character->isMorva();
    // No answer differs from false: the caller can go on to the next side or wave.
    return std::nullopt;
}

// The party is moved into the one that the wave's constructor made, so enemyParty is never null
// and the caller's Party must not be read afterwards.
BattleWave WaveOf(BattleType type, Party party, uint32_t teamAI, uint32_t battleField) {
    BattleWave wave;
    *wave.enemyParty = std::move(party);
    wave.teamAI = teamAI;
    wave.battleField = battleField;
    // Only Rod is told apart here, so a guild war shares CourseMusic with Ant.
    wave.backgroundMusic = type == BattleType::Rod ? RodMusic : CourseMusic;
    wave.positionPattern = InitialPositionPattern;
    return wave;
}

// Lost hit points stay lost from one league battle to the next.
void CarryHpOver(const Party& party, const NwoRodParty& source) {
    for (const auto& member : party.GetAllMembers()) {
        if (!member->character) continue;
        // Both sides of the record are searched, since a member is matched by its server id alone.
        // A record with hp -1 changes nothing.
        for (const auto* side : {&source.law, &source.chaos})
            for (const NwoRodPartyMember& record : *side)
                if (record.character.present && int32_t(record.character.id) == member->character->serverId && record.hp != -1)
                    member->character->UpdateHpOnRod(record.hp);
    }
}

std::array<int32_t, ElementNum> InitialElementAmounts(const NwoRodParty& party) {
    std::array<int32_t, ElementNum> amounts;
    for (int i = 0; i < ElementNum; ++i) {
        // The reply's keys are texts that count from 1, so index 0 is found under "1". A missing
        // element becomes -1, which GetInitialElementAmount takes as not given.
        const int32_t* given = party.element_amount_Dict.Find(std::to_string(i + 1));
        amounts[size_t(i)] = given ? *given : -1;
    }
    return amounts;
}

}  // namespace

BattleWave::BattleWave() : enemyParty(std::make_shared<Party>()) {}

// The delegated constructor makes the enemy party first, which the body then fills.
BattleWave::BattleWave(const NwoQuestWave& source, bool isMorvaQuest) : BattleWave() {
    battleField = uint32_t(source.battle_field);
    backgroundMusic = uint32_t(source.bgm);
    positionPattern = uint32_t(source.enemy_pos_pattern);
    teamAI = uint32_t(source.team_ai);
    enemyParty->ApplyQuestEnemy(source, isMorvaQuest);
    // This needs the sides that ApplyQuestEnemy has just filled: a character in the first backup
    // place switches on the default reverse rush.
    if (auto first = FirstMember(enemyParty->backupSide()); first && first->character) enemyParty->SetDefaultReverseRush();
    // The wave's own music goes first, and the morva's row only replaces a 0. If both are 0,
    // GetBackgroundMusic chooses.
    if (const MORVA* morva = MorvaOf(FirstMember(enemyParty->startingSide())); morva && backgroundMusic == 0) backgroundMusic = morva->bgm;
    for (int32_t condition : source.win_conditions) winConditions.push_back(WinCondition(condition));
}

BattleWave::BattleWave(const NwoMorvaDetailInfo& source) : BattleWave() {
    enemyParty->ApplyNwoMorvaDetailInfo(source, false);
    teamAI = uint32_t(source.teamAI);
    battleField = uint32_t(source.battle_field_id);
    const MORVA* morva = MorvaOf(FirstMember(enemyParty->startingSide()));
    // For a raid the table decides: the zodiacal flag picks between two defaults, and a bgm in the
    // row other than 0 replaces either.
    backgroundMusic = morva && morva->zodiacal == 1 ? ZodiacalRaidMusic : RaidMusic;
    if (morva && morva->bgm != 0) backgroundMusic = morva->bgm;
}

bool BattleWave::IsMorva() const {
    // Sides are asked in order, and the first that has a character decides for the whole party.
    // Without any character the answer is false.
    for (const Side& side : enemyParty->sides)
        if (auto isMorva = IsMorvaSide(&side)) return *isMorva;
    return false;
}

std::shared_ptr<Battle> Battle::Quest(uint32_t battleId, const List<NwoQuestWave>& waves, int32_t continueKey) {
    auto battle = std::make_shared<Battle>();
    LocalData& local = LocalData::Instance();
    battle->id = battleId;
    battle->continueKey = continueKey;
    // The army comes from the quest selected at this moment, not from battleId, so the selection
    // must be set before the call.
    battle->availableArmyId = DataUtility::GetQuestEntryArmyId(local.temporary->currentSelectedQuestId());
    for (const NwoQuestWave& wave : waves) battle->waves.emplace_back(wave, false);
    local.DisableAlternativeParty();
    // The list is copied, so scenarios read later do not appear in this battle.
    battle->alreadyPlayedEventList = Singleton<GlobalData>::Instance().read_scenario_id_list;
    return battle;
}

std::shared_ptr<Battle> Battle::MorvaQuest(uint32_t battleId, const List<NwoQuestWave>& waves, int32_t continueKey,
                                           const NwoMorvaDetailInfo& ownMorva) {
    auto battle = std::make_shared<Battle>();
    battle->id = battleId;
    battle->continueKey = continueKey;
    // Later waves in the reply are ignored. The type keeps its default, Quest, so checks on the
    // type treat this battle as a quest.
    if (!waves.empty()) battle->waves.emplace_back(waves.front(), true);
    LocalData::Instance().ApplyMorvaParty(ownMorva);
    return battle;
}

std::shared_ptr<Battle> Battle::Raid(uint32_t raidBattleId, const NwoMorvaDetailInfo& morva) {
    auto battle = std::make_shared<Battle>();
    battle->type = BattleType::Raid;
    battle->id = raidBattleId;
    battle->deadlineTurn = RowOrEmpty(Accessor::BattleConstant, BATTLECONSTANT::TurnLimitOnRaidBattle).value;
    battle->waves.emplace_back(morva);
    LocalData::Instance().DisableAlternativeParty();
    return battle;
}

std::shared_ptr<Battle> Battle::GranWars(const ApiGranwarsfightperiodBattlestart& api, std::string_view rivalName) {
    auto battle = std::make_shared<Battle>();
    // The response is read without a test, so the caller must pass an api whose reply has arrived.
    const auto& reply = api.response->replace;
    battle->type = BattleType::GranWars;
    battle->id = api.request.team_member_id;
    battle->round = api.request.round_number;
    battle->deadlineTurn = int32_t(reply.turn_max);
    battle->isNonPlayer = reply.npc_party;
    Party party;
    party.granSkillId = reply.enemy_granskill_id;
    // The player's party already stands, so only its skill is set here, and nothing is done if
    // there is no current party.
    if (auto own = LocalData::Instance().currentParty()) own->granSkillId = reply.own_granskill_id;
    uint32_t teamAI = 0;
    // The opponent is either a party or a morva, and the presence of enemy_party_info decides
    // which. Only the morva brings a teamAI; a party leaves it at 0, the default.
    if (reply.enemy_party_info.present) {
        party.ApplyGranWarsParty(reply.enemy_party_info, rivalName);
        if (!battle->isNonPlayer) party.SetDefaultReverseRush();
    } else {
        party.ApplyNwoMorvaDetailInfo(reply.enemy_morva_info, battle->isNonPlayer);
        teamAI = uint32_t(reply.enemy_morva_info.teamAI);
    }
    battle->waves.push_back(WaveOf(battle->type, std::move(party), teamAI, BATTLEFIELD::Default));
    return battle;
}

std::shared_ptr<Battle> Battle::Ant(uint32_t battleId, const NwoAntParty& own, const NwoAntParty& enemy, uint32_t bonusCardId,
                                    uint32_t backgroundId) {
    auto battle = std::make_shared<Battle>();
    battle->type = BattleType::Ant;
    battle->id = battleId;
    battle->deadlineTurn = RowOrEmpty(Accessor::BattleConstant, BATTLECONSTANT::TurnLimitOnAntBattle).value;
    // The player's side goes to LocalData, and only the enemy becomes part of the battle.
    LocalData::Instance().ApplyAntParty(own, bonusCardId);
    Party party;
    party.ApplyAntParty(enemy);
    party.SetDefaultReverseRush();
    battle->waves.push_back(WaveOf(battle->type, std::move(party), uint32_t(enemy.teamAI), backgroundId));
    return battle;
}

std::shared_ptr<Battle> Battle::Rod(uint32_t targetUserId, const NwoRodParty& own, const NwoRodParty& enemy, uint32_t backgroundId,
                                    int32_t deadlineTurn, bool isMockBattle) {
    auto battle = std::make_shared<Battle>();
    battle->type = BattleType::Rod;
    battle->id = targetUserId;
    battle->isRodMockBattle = isMockBattle;
    battle->deadlineTurn = deadlineTurn;
    LocalData& local = LocalData::Instance();
    local.ApplyRodParty(own);
    Party party;
    party.ApplyRodParty(enemy);
    party.SetDefaultReverseRush();
    battle->waves.push_back(WaveOf(battle->type, std::move(party), 0, backgroundId));
    // Hit points can be carried over only once both parties have been filled from their records.
    // The enemy's is reached through the wave, because the local party has been moved from.
    if (auto current = local.currentParty()) CarryHpOver(*current, own);
    CarryHpOver(*battle->waves.front().enemyParty, enemy);
    battle->playerInitialElementAmounts = InitialElementAmounts(own);
    battle->enemyInitialElementAmounts = InitialElementAmounts(enemy);
    return battle;
}

std::shared_ptr<Battle> Battle::TestAnt(const ApiTestantBattlestart& api, int32_t deadlineTurn, bool useCurrentParty) {
    // Callers must expect null, and LocalData is then left untouched.
    if (!api.response || api.Result() != ApiCore::SUCCESS) return nullptr;
    auto& party = LocalData::Instance().alternativeParty;
    // Ant applies the reply's own party to LocalData, so what alternativeParty held is copied
    // first. As party is a reference, assigning kept to it below puts the old value back in
    // LocalData itself.
    const auto kept = party;
    auto battle = Ant(0, api.response->replace.own_party, api.response->replace.enemy_party, 0, 0);
    battle->deadlineTurn = deadlineTurn;
    if (useCurrentParty) party = kept;
    return battle;
}

std::shared_ptr<Battle> Battle::TestRod(const NwoRodParty& own, const NwoRodParty& enemy, int32_t deadlineTurn, bool useCurrentParty,
                                        uint32_t playerPresetId, uint32_t enemyPresetId) {
    auto battle = Rod(0, own, enemy, 0, deadlineTurn, false);
    // The records are copied, so they outlive the arguments. A null tempPlayerParty means that the
    // current party was asked for.
    if (!useCurrentParty) battle->tempPlayerParty = std::make_shared<NwoRodParty>(own);
    battle->tempEnemyParty = std::make_shared<NwoRodParty>(enemy);
    battle->selectedPlayerPresetId = playerPresetId;
    battle->selectedEnemyPresetId = enemyPresetId;
    return battle;
}

// The getters by wave use at(), so an index outside the waves throws std::out_of_range.
uint32_t Battle::GetBackgroundMusic(int waveIndex) const {
    if (uint32_t music = waves.at(size_t(waveIndex)).backgroundMusic) return music;
    // With three waves that name no music, indexes 0 and 1 get QuestMusic and index 2 gets
    // LastWaveMusic. A battle with one wave gets LastWaveMusic at once.
    return waveIndex < waveCount() - 1 ? QuestMusic : LastWaveMusic;
}

uint32_t Battle::GetBackgroundId(int waveIndex) const {
    uint32_t field = waves.at(size_t(waveIndex)).battleField;
    // Only Ant and Rod replace a field of 0; for the other kinds 0 is returned as it is.
    return field == 0 && (type == BattleType::Ant || type == BattleType::Rod) ? uint32_t(BATTLEFIELD::Ant) : field;
}

std::string Battle::GetBackgroundResourceName(int waveIndex) const {
    // A stage resource applies to all waves, so neither the index nor the battle fields are looked
    // at.
    if (stageResourceId > 0) return Format("st_{0:00000}", {stageResourceId});
    std::string_view name = RowOrEmpty(Accessor::BattleField, GetBackgroundId(waveIndex)).fileName.View();
    // A field whose row gives no file name falls back to the file of the default field.
    return std::string(name.empty() ? RowOrEmpty(Accessor::BattleField, BATTLEFIELD::Default).fileName.View() : name);
}

uint32_t Battle::GetPositionPattern(int waveIndex) const { return waves.at(size_t(waveIndex)).positionPattern; }

std::optional<std::array<float, ElementNum>> Battle::GetInitialElementAmount(TeamId team) const {
    if (type != BattleType::Rod) return std::nullopt;
    std::array<float, ElementNum> amounts;
    const auto& given = team == TeamId::Player ? playerInitialElementAmounts : enemyInitialElementAmounts;
    for (size_t i = 0; i < amounts.size(); ++i) {
        // One element that is not given voids the whole set, so a team never starts with a mixture
        // of given and usual amounts.
        if (given[i] == -1) return std::nullopt;
        // Amounts come in thousandths: 2500 becomes 2.5.
        amounts[i] = float(given[i]) / 1000.0f;
    }
    return amounts;
}

bool Battle::HasMorva() const {
    for (const BattleWave& wave : waves) {
        // A raid is settled by its first wave, with all sides considered. Other kinds look at
        // starting sides only and try the next wave when one has no character.
        if (type == BattleType::Raid) return wave.IsMorva();
        if (auto isMorva = IsMorvaSide(wave.enemyParty->startingSide())) return *isMorva;
    }
    return false;
}

bool Battle::HasVorgathSecond() const {
    // Battles from MorvaQuest pass this test too, as they keep the Quest type. Only starting
    // members count, so one waiting in the backup side is not found.
    if (type != BattleType::Quest) return false;
    for (const BattleWave& wave : waves)
        if (const Side* side = wave.enemyParty->startingSide())
            for (const auto& member : side->memberData)
                if (member->character && member->character->IsVorgathSecond()) return true;
    return false;
}

}  // namespace Orvane::Data

/*
 * Fills the local player from a login reply and turns a battle file into a save that can be
 * played. CreateBattle goes by the file's ending: a .json is built up by ReadBattle and put into a
 * new save, anything else is loaded as a battle already saved. ReadBattle writes the own side into
 * the shared player data, and CreateBattle takes the party from there. A file that cannot be used
 * ends in a runtime_error that begins with its path.
 */
#include "battle/DummyData.h"

#include "assets/FileUtility.h"
#include "battle/BattleSave.h"
#include "core/Json.h"
#include "data/Battle.h"
#include "data/LocalData.h"
#include "data/LocalSave.h"
#include "data/LoginData.h"
#include "data/Party.h"
#include "data/Temporary.h"
#include "engine/Files.h"
#include "engine/Settings.h"
#include "net/Endpoint.h"
#include "net/Reflection.h"
#include "net/api/User.h"
#include "net/records/Quest.h"
#include "net/records/Rod.h"

namespace Orvane::DummyData {
namespace {

struct DummyBattle {
    BattleType type = BattleType::Quest;
    uint32_t id = 0;
    int32_t continue_key = 0;
    int32_t deadline_turn = 0;
    Maybe<NwoRodParty> own_party;
    Maybe<NwoMorvaDetailInfo> own_morva;
    List<NwoQuestWave> battle_wave;
    Maybe<NwoRodParty> enemy_party;
    Maybe<NwoMorvaDetailInfo> enemy_morva;
    int32_t stage = 0;  // number of a background; 0: as the tables say
    uint32_t bonus_card = 0;                            // of Ant battles
    uint32_t own_gran_skill = 0, enemy_gran_skill = 0;  // of guild wars
};

template <class T>
T Read(const std::string& path) {
    // This text remains when there is no file to parse; otherwise the mapper gets the string for
    // its own message.
    std::string error = "cannot be read";
    auto file = ReadFile(path);
    auto value = file ? JsonMapper::ToObject<T>(*file, &error) : std::nullopt;
    if (!value) throw std::runtime_error(path + ": " + error);
    return *value;
}

Data::BattleWave WaveAgainst(const NwoRodParty& party) {
    Data::BattleWave wave;
    wave.enemyParty->ApplyRodParty(party);
    wave.enemyParty->SetDefaultReverseRush();
    return wave;
}

}  // namespace
}  // namespace Orvane::DummyData

namespace Orvane {
RECORD(DummyData::DummyBattle, type, id, continue_key, deadline_turn, own_party, own_morva, battle_wave, enemy_party, enemy_morva, stage,
       bonus_card, own_gran_skill, enemy_gran_skill);
}

namespace Orvane::DummyData {

static std::shared_ptr<BattleSave::Battle> ReadSave(const std::string& path) {
    auto save = FileUtility::LoadFileWithBinaryFormatter<BattleSave::Battle>(path);
    if (!save || !save->IsSound()) throw std::runtime_error(path + ": is no battle that was saved");
    // Stored only after the check, so a file that is refused leaves the previous battle id in
    // place.
    Data::LocalSave::SetUint(Data::LocalSaveKey::BattleId, save->id());
    return save;
}

void ApplyPlayer() {
    if (Setting("dummy_player").empty()) return;
    auto reply = Read<ApiUserLogin::Response>(Setting("dummy_player"));
    // The reply takes the way of a login: it is reflected first and then applied to the local
    // data.
    ReflectReply(EndpointOf<ApiUserLogin>(), reply);
    ApiUserLogin api;
    // Only borrowed: reply has to outlive api, which it does as both end with this function.
    api.response = &reply;
    Global::ApplyLocalDataByApiUserLogin(api);
}

std::shared_ptr<Data::Battle> ReadBattle(const std::string& path) {
    const auto source = Read<DummyBattle>(path);
    Data::LocalData& player = Data::LocalData::Instance();
    auto battle = std::make_shared<Data::Battle>();
    battle->type = source.type;
    battle->id = source.id;
    battle->continueKey = source.continue_key;
    battle->deadlineTurn = source.deadline_turn;
    battle->stageResourceId = source.stage;
    // The waves keep a fixed order: those of battle_wave, then the enemy party, then the enemy
    // giant. Two waves with both of the others make four.
    for (const NwoQuestWave& wave : source.battle_wave) battle->waves.emplace_back(wave, source.own_morva.present);
    if (source.enemy_party.present) {
        battle->waves.push_back(WaveAgainst(source.enemy_party));
        // back() is the wave just added, so this has to stay ahead of the giant's wave below.
        battle->waves.back().enemyParty->granSkillId = source.enemy_gran_skill;
        player.temporary->antEnemeyPlayerName = source.enemy_party.player_name;
    }
    if (source.enemy_morva.present) battle->waves.emplace_back(source.enemy_morva);
    // Changes the player's data and not just the battle. If both kinds are given, the giant is
    // applied last.
    if (source.own_party.present) player.ApplyRodParty(source.own_party);
    if (source.own_morva.present) player.ApplyMorvaParty(source.own_morva);
    // A file without an own side passes if the player already has a current party. The test also
    // protects the two lines that follow, which write into that party.
    if (battle->waves.empty() || !player.currentParty()) throw std::runtime_error(path + ": a side is missing");
    player.currentParty()->bonusCardId = source.bonus_card;
    player.currentParty()->granSkillId = source.own_gran_skill;
    player.temporary->rodExpiredAt = std::numeric_limits<int32_t>::max();  // the league waits
    return battle;
}

std::shared_ptr<BattleSave::Battle> CreateBattle() {
    const std::string& path = Setting("dummy_battle");
    if (path.empty()) return nullptr;
    // The ending is compared exactly, so .JSON in capitals would be read as a saved battle.
    if (!path.ends_with(".json")) return ReadSave(path);
    auto battle = ReadBattle(path);
    auto save = std::make_shared<BattleSave::Battle>();
    // The party is fetched only now because ReadBattle may have replaced it.
    save->Initialize(std::move(battle), Data::LocalData::Instance().currentParty());
    return save;
}

}  // namespace Orvane::DummyData

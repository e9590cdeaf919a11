/*
 * Turns server records into the player's shared objects and keeps parties, the session and the
 * local save in step with them. Single records change the object already held, so every holder
 * sees them; whole lists of units, symbols and Zenbel make new objects, after which RefreshParties
 * points the parties to these. A battle may put an alternative party before the chosen one until
 * OnBattleEnd drops it. Initialize must have run before LoadSaveData, because it makes the sort
 * data that is loaded there and sets the party index to 0.
 */
#include "data/LocalData.h"

#include "core/Json.h"
#include "core/ListUtility.h"
#include "data/AntMission.h"
#include "data/AntScore.h"
#include "data/BattleOptions.h"
#include "data/DataGuild.h"
#include "data/DataUseRateRanking.h"
#include "data/DataUtility.h"
#include "data/GlobalGranWarsData.h"
#include "data/Growth.h"
#include "data/LocalSave.h"
#include "data/Party.h"
#include "data/PlayerStatus.h"
#include "data/Scenes.h"
#include "data/SentParties.h"
#include "data/SortData.h"
#include "data/Temporary.h"
#include "net/GlobalData.h"
#include "net/Utility.h"
#include "net/records/Ant.h"
#include "net/records/GranWars.h"
#include "net/records/Notice.h"
#include "net/records/Party.h"
#include "net/records/Quest.h"
#include "net/records/Rod.h"
#include "tables/Ant.h"
#include "tables/Morva.h"
#include "tables/Quest.h"
#include "tables/System.h"
#include "tables/Tutorial.h"

namespace Orvane::Data {
namespace {

// Where the value divides, sizes a list or bounds an index, the code below raises it to at least 1
// first, so a value of 0 does no harm there.
int32_t ConstantValue(uint32_t uid) { return RowOrEmpty(Accessor::Constant, uid).value; }

// Gives a copy of the shared pointer, so the caller's record lives on even if the map drops it. An
// unknown id gives null.
template <class Map, class Id>
typename std::decay_t<decltype(std::declval<const Map&>().begin()->second)> FindShared(const Map& owned, Id id) {
    const auto* found = owned.Find(id);
    return found ? *found : nullptr;
}

// The record of that id, made when there is none yet, so that whoever holds it sees the change.
template <class Key, class Value>
Value& FindOrMake(OrderedMap<Key, std::shared_ptr<Value>>& owned, Key key) {
    auto& record = owned[key];
    if (!record) record = std::make_shared<Value>();
    return *record;
}

// The constant is a count, the result a position: with a count of 10, 12 becomes 9 and -1 becomes
// 0. A count of 0 is taken as 1, as std::clamp needs an upper bound that is not below the lower
// one.
int32_t ClampIndex(int32_t index, uint32_t countConstant) { return std::clamp(index, 0, std::max(ConstantValue(countConstant), 1) - 1); }

// Numbers are stored as decimal text and written out at once, so each call costs a save.
void SaveNumber(LocalSaveKey key, int64_t value) {
    LocalSave::SetString(key, std::to_string(value));
    LocalSave::Save();
}

// A missing list leaves both the kept list and its saved copy alone, while one that is present but
// empty replaces them. Without isCacheList only memory changes and the saved copy stays as it was.
template <class Record>
void Keep(List<Record>& kept, const List<Record>& records, LocalSaveKey cache, bool isCacheList) {
    if (records == nullptr) return;
    kept = records;
    if (!isCacheList) return;
    LocalSave::SetString(cache, JsonMapper::ToJson(records));
    LocalSave::Save();
}

}  // namespace

// Members are made in the order of the header, so `parties` and `morvaPresetList` exist before
// they are handed to the two SentParties. The calls in the body reach into `temporary` and the
// other parts, which all exist by then.
LocalData::LocalData()
    : sentParties(std::make_unique<SentParties>(parties)),
      sentPresets(std::make_unique<SentParties>(morvaPresetList)),
      temporary(std::make_unique<Temporary>()),
      reBattleOption(std::make_unique<LocalDataReBattleOption>()),
      dataGranWars(std::make_unique<GlobalGranWarsData>()),
      useRateRanking(std::make_unique<DataUseRateRanking>()) {
    ForgetAntData();
    Initialize();
}
// Stands here because unique_ptr needs the complete types to delete its parts, and the header only
// declares them.
LocalData::~LocalData() = default;

// Assigns the whole struct, so the fields not named here return to their defaults too. Initialize
// does not call this: the data outlives a soft restart.
void LocalData::ForgetAntData() {
    antData = {.missionData = std::make_shared<AntMissionDataList>(), .antScoreData = std::make_shared<AntScoreData>()};
    temporary->selectedCourseAtAntTopUI = 0;
}

void LocalData::Initialize() {
    characters.Clear();
    characterBases.Clear();
    zenbels.Clear();
    symbols.Clear();
    items.Clear();
    guilds.Clear();
    // Only empty slots are made here; a Party comes with its first record. Before the tables are
    // loaded the number is unknown and one slot stands in, until ApplyPartiesByNetworkPartyList
    // sizes the list by the server's answer.
    parties.assign(Accessor::IsLoadComplete() ? size_t(std::max(ConstantValue(CONSTANT::PartyNumMax), 1)) : 1, nullptr);
    currentPartyIndex = 0;
    alternativeParty = nullptr;
    morvaPresetList.clear();
    for (const auto& sent : {sentParties.get(), sentPresets.get()}) sent->Forget();
    // Only the lists in memory are emptied. The copies that Keep wrote to the local save remain.
    lendResultList = {};
    loginBonusList = {};
    shownLoginMessageList.clear();
    sceneBackTarget.Clear();
    temporary->SetCurrentSelectedQuestId(0);
    temporary->cacheRaidPreset = nullptr;
    temporary->supportCharacter = nullptr;
    temporary->selectedRodParty = 0;
    temporary->isRodMockBattle = temporary->isRodMockBattleToEditParty = false;
    temporary->untoldRodResults.clear();
    temporary->antEnemeyPlayerName.clear();
    temporary->morvaPreview = {};
    // The old manager is destroyed with all it had loaded, so a pointer to it must not be kept
    // across this call.
    sortDataManager = std::make_unique<SortDataManager>();
    *dataGranWars = {};
}

// Saved login messages that cannot be parsed become an empty list. The two indexes are taken as
// they were saved, without ClampIndex; currentParty() checks the range of its own when it is
// asked.
void LocalData::LoadSaveData() {
    GlobalData::Instance().uuid = LocalSave::GetString(LocalSaveKey::Uuid);
    GlobalData::Instance().token_key = LocalSave::GetString(LocalSaveKey::AuthentificationToken);
    GlobalData::Instance().login_message_list =
        JsonMapper::ToObject<List<NwoLoginMessage>>(LocalSave::GetString(LocalSaveKey::LoginMessage)).value_or(List<NwoLoginMessage>());
    currentPartyIndex = LocalSave::GetInt(LocalSaveKey::CurrentPartyIndex);
    currentRaidPresetIndex = LocalSave::GetInt(LocalSaveKey::CurrentRaidPresetIndex);
    sortDataManager->Load();
}

// --- The player

NwoUser& LocalData::userData() const { return GlobalData::Instance().user_data; }
void LocalData::ApplyUserData(const NwoUser& user) { GlobalData::Instance().user_data = user; }

// Adds one point per full healing interval since the last change, up to the maximum. With 20 of 50
// points, an interval of 180 and 650 seconds gone, 3 are added, giving 23. Stamina already at or
// above the maximum is returned uncut, and without a PlayerStatus the maximum is 0, so the stored
// value stands. A change time ahead of the clock counts as no time passed.
int32_t LocalData::GetCurrentStamina() const {
    PlayerStatus* status = Singleton<PlayerStatus>::Find();
    int32_t stamina = userData().stamina, most = status ? status->maxStamina() : 0;
    if (stamina >= most) return stamina;
    int64_t passed = std::max<int64_t>(0, WebNetwork::Utility::NowServerDateTime().seconds - userData().stamina_last_change_time);
    int64_t healed = passed / std::max(ConstantValue(CONSTANT::UserStaminaHealTime), 1);
    return int32_t(std::min<int64_t>(stamina + healed, most));
}

// --- Possessions

std::shared_ptr<Character> LocalData::GetOwnCharacter(int32_t serverId) const { return FindShared(characters, serverId); }
std::shared_ptr<Symbol> LocalData::GetOwnSymbol(int32_t serverId) const { return FindShared(symbols, serverId); }
std::shared_ptr<Zenbel> LocalData::GetOwnZenbel(int32_t serverId) const { return FindShared(zenbels, serverId); }
// Unlike the getters above, this gives a bare pointer that does not keep the record alive.
// ApplyCharacterBase and ReplaceCharacterBaseList put new records in the map, so use it at once
// and ask again later.
const NwoCharacterBase* LocalData::GetCharacterBase(uint32_t baseId) const { return FindShared(characterBases, int32_t(baseId)).get(); }

// Parties hold the units, symbols and Zenbel themselves: they turn to the new ones of the same id.
void LocalData::RefreshParties() {
    // Something with server id 0 is left alone, and so is something whose id the new list lacks:
    // the party then goes on holding the old object.
    auto refresh = [](auto& held, const auto& owned) {
        if (!held || held->serverId == 0) return;
        if (auto current = FindShared(owned, held->serverId)) held = current;
    };
    // A slot may be empty, but every entry in a side's memberData must be there, as it is used
    // unchecked.
    auto refreshParty = [&](const std::shared_ptr<Party>& party) {
        if (!party) return;
        for (Side& side : party->sides) {
            refresh(side.zenbel, zenbels);
            for (const auto& member : side.memberData) {
                refresh(member->character, characters);
                refresh(member->weaponSymbol, symbols);
                refresh(member->soulSymbol, symbols);
            }
        }
    };
    for (const auto& party : parties) refreshParty(party);
    for (const auto& preset : morvaPresetList) refreshParty(preset);
    // Parties whose change still awaits an answer are walked too, or they would go on holding
    // objects from before the new list.
    for (const auto* sent : {sentParties.get(), sentPresets.get()})
        for (const auto& [index, party] : sent->unanswered) refreshParty(party);
    refreshParty(temporary->cacheRaidPreset);
}

// The check comes before Clear, or a missing list would wipe all units. After Clear each record
// makes a new object, so a party holding unit 7 still points to the old one until RefreshParties
// exchanges it by server id.
void LocalData::ReplaceOwnCharacterByNetworkCharacterList(const List<NwoCharacter>& records) {
    if (records == nullptr) return;
    characters.Clear();
    ApplyOwnCharactersByNetworkCharacterList(records);
    RefreshParties();
}

void LocalData::ApplyOwnCharactersByNetworkCharacterList(const List<NwoCharacter>& records) {
    for (const NwoCharacter& record : records) ApplyOwnCharacterByNetworkCharacterData(record);
}

// A known id keeps its object and only its contents change. Parties hold that same object, so no
// refresh is needed.
void LocalData::ApplyOwnCharacterByNetworkCharacterData(const NwoCharacter& record) {
    FindOrMake(characters, record.id).ApplyNwoCharacter(record);
}

// Only the map lets go of the unit. A party that still holds it keeps the object alive.
void LocalData::DeleteOwnCharacterByNetworkCharacterData(const NwoCharacter& record) { characters.Remove(record.id); }

void LocalData::ReplaceCharacterBaseList(const List<NwoCharacterBase>& records) {
    characterBases.Clear();
    for (const NwoCharacterBase& record : records) characterBases[record.character_base_id] = std::make_shared<NwoCharacterBase>(record);
    // Runs after all records are in place, so that no renewal meets a half-filled list.
    for (const auto& [id, character] : characters) character->RenewDestinyBonus();
}

// For a linked base, the units of all bases with the same related base id are renewed; otherwise
// only those of this very base. If bases 101 and 201 both lead to 101, a linked record for 201
// renews the units of both.
void LocalData::ApplyCharacterBase(const NwoCharacterBase& record) {
    characterBases[record.character_base_id] = std::make_shared<NwoCharacterBase>(record);
    uint32_t baseId = uint32_t(record.character_base_id);
    bool isLinked = DataUtility::IsCharacterBaseRelationTypeLink(baseId);
    uint32_t related = Character::GetCharacterRelatedBaseIdFromBaseId(baseId);
    for (const auto& [id, character] : characters) {
        bool isAffected =
            isLinked ? Character::GetCharacterRelatedBaseIdFromBaseId(character->baseId()) == related : character->baseId() == baseId;
        if (isAffected) character->RenewDestinyBonus();
    }
}

void LocalData::ReplaceZenbelsByNetworkDataList(const List<NwoZenbel>& records) {
    if (records == nullptr) return;
    zenbels.Clear();
    for (const NwoZenbel& record : records) ApplyZenbelByNetworkData(record);
    RefreshParties();
}

void LocalData::ApplyZenbelByNetworkData(const NwoZenbel& record) { FindOrMake(zenbels, int32_t(record.zenbel_id)).ApplyNwoZenbel(record); }

void LocalData::ReplaceSymbolDataAll(const List<NwoSymbol>& records) {
    if (records == nullptr) return;
    symbols.Clear();
    UpdateSymbolDataList(records);
    RefreshParties();
}

void LocalData::UpdateSymbolDataList(const List<NwoSymbol>& records) {
    for (const NwoSymbol& record : records) UpdateSymbolData(record);
}

void LocalData::UpdateSymbolData(const NwoSymbol& record) { FindOrMake(symbols, record.user_symbol_id).ApplyNwoSymbol(record); }

void LocalData::ReplaceItemDataAll(const List<NwoItem>& records) {
    items.Clear();
    UpdateItemDataList(records);
}

void LocalData::UpdateItemDataList(const List<NwoItem>& records) {
    for (const NwoItem& record : records) UpdateItemData(record);
}

void LocalData::UpdateItemData(const NwoItem& record) {
    // Assigning into the existing object lets its holders see the new number. At 0 the entry goes,
    // so finding an item means owning at least one.
    if (record.num != 0) FindOrMake(items, record.item_id) = DataItem(record);
    else items.Remove(record.item_id);
    // The range relies on the currencies having adjoining ids, both ends included. The callback
    // comes last so that it reads the new number; within a list it runs once for each such record,
    // before the later ones are applied.
    if (record.item_id >= ItemId::CashPointFree && record.item_id <= ItemId::Sulmet && onCurrencyChange) onCurrencyChange();
}

// --- Parties

std::shared_ptr<Party> LocalData::currentParty() const {
    // An alternative party that is not valid is passed over, and the chosen slot counts again.
    if (alternativeParty && alternativeParty->isValid) return alternativeParty;
    // As size_t a negative index becomes huge, so one comparison covers both ends. The slot itself
    // may still be empty: callers must expect null.
    return size_t(currentPartyIndex) < parties.size() ? parties[size_t(currentPartyIndex)] : nullptr;
}

// The bound is the constant, not the number of slots that have arrived, so an index can be
// accepted before its party is there.
void LocalData::SetCurrentPartyIndex(int32_t index, bool isSave) {
    currentPartyIndex = ClampIndex(index, CONSTANT::PartyNumMax);
    if (isSave) SaveNumber(LocalSaveKey::CurrentPartyIndex, currentPartyIndex);
}

void LocalData::ApplyPartiesByNetworkPartyList(const List<NwoParty>& records) {
    if (records == nullptr) return;
    // With an equal count the Party objects stay and are updated in place, so their holders see
    // the change. With another count, say 10 records for 1 slot, all slots are emptied and filled
    // with new objects.
    if (parties.size() != records.size()) parties.assign(records.size(), nullptr);
    for (size_t i = 0; i < records.size(); ++i) ApplyPartyByNetworkPartyData(int32_t(i), records[i]);
}

void LocalData::ApplyPartyByNetworkPartyData(int32_t index, const NwoParty& record) {
    if (size_t(index) >= parties.size()) return;
    auto& party = parties[size_t(index)];
    if (!party) party = std::make_shared<Party>();
    party->Apply(record);
}

void LocalData::ApplyPartyFlipSide(int32_t index, ArmyId army) {
    if (ListUtility::IsInRange(parties, index) && parties[size_t(index)]) parties[size_t(index)]->startingSideId = army;
}

// Makes a new Party instead of changing the chosen one, so the player's own slots stay untouched.
// The same holds for the three methods below.
void LocalData::ApplyMorvaParty(const NwoMorvaDetailInfo& morva) {
    alternativeParty = std::make_shared<Party>();
    alternativeParty->ApplyNwoMorvaDetailInfo(morva, false);
}

void LocalData::ApplyGranWarsParty(const NwoGranWarsParty& source) {
    alternativeParty = std::make_shared<Party>();
    alternativeParty->ApplyGranWarsParty(source);
    alternativeParty->SetDefaultReverseRush();
}

void LocalData::ApplyAntParty(const NwoAntParty& source, uint32_t bonusCardId) {
    alternativeParty = std::make_shared<Party>();
    // Set before the source is applied, so that the party already knows it during ApplyAntParty.
    alternativeParty->bonusCardId = bonusCardId;
    alternativeParty->ApplyAntParty(source);
    alternativeParty->SetDefaultReverseRush();
}

void LocalData::ApplyRodParty(const NwoRodParty& source) {
    alternativeParty = std::make_shared<Party>();
    alternativeParty->ApplyRodParty(source);
    alternativeParty->SetDefaultReverseRush();
}

// The support member must go before the alternative party does: afterwards currentParty() would
// give the player's own slot, not the party that fought.
void LocalData::OnBattleEnd() {
    if (auto party = currentParty()) party->ClearSupportMember();
    alternativeParty = nullptr;
    temporary->ResetBattleMemberServerIds();
    reBattleOption->isAutoReBattleMode = false;
}

void LocalData::SetCurrentRaidPresetIndex(int32_t index, bool isSave) {
    currentRaidPresetIndex = ClampIndex(index, CONSTANT::MorvaCreateSetMax);
    if (isSave) SaveNumber(LocalSaveKey::CurrentRaidPresetIndex, currentRaidPresetIndex);
}

// Record i goes to preset i, and missing presets are added: 5 records for 3 presets make two new
// ones. Presets beyond the end of a shorter list stay as they are.
void LocalData::ApplyNwoFavoriteMorvaCreateSet(const List<NwoFavoriteMorvaCreateSet>& records) {
    for (size_t i = 0; i < records.size(); ++i) {
        if (i >= morvaPresetList.size()) morvaPresetList.push_back(std::make_shared<Party>());
        ApplyNwoFavoriteMorvaCreateSet(int32_t(i), records[i]);
    }
}

void LocalData::ApplyNwoFavoriteMorvaCreateSet(int32_t index, const NwoFavoriteMorvaCreateSet& record) {
    if (size_t(index) < morvaPresetList.size()) morvaPresetList[size_t(index)]->ApplyMorvaPreset(record);
}

// Finds the preset by its number instead of its place in the list. A record with an unknown number
// is dropped.
void LocalData::ApplyNwoFavoriteMorvaCreateSetByNumber(const NwoFavoriteMorvaCreateSet& record) {
    auto preset = std::ranges::find(morvaPresetList, record.create_set_number, [](const auto& known) { return known->number; });
    if (preset != morvaPresetList.end()) (*preset)->ApplyMorvaPreset(record);
}

// --- Guilds

static std::vector<std::shared_ptr<DataGuild>> Select(const OrderedMap<int32_t, std::shared_ptr<DataGuild>>& guilds,
                                                      bool (DataGuild::*matches)() const) {
    // The result shares its guilds with the map but is a list of its own: guilds added or removed
    // later do not show in it.
    std::vector<std::shared_ptr<DataGuild>> selected;
    for (const auto& [id, guild] : guilds)
        if (((*guild).*matches)()) selected.push_back(guild);
    return selected;
}
std::vector<std::shared_ptr<DataGuild>> LocalData::GetParticipatingGuilDataList() const { return Select(guilds, &DataGuild::isMember); }
std::vector<std::shared_ptr<DataGuild>> LocalData::GetApplyingGuilDataList() const { return Select(guilds, &DataGuild::isApplying); }

// Keeps two forms in step: the shared DataGuild objects and the session's list of plain records.
// The objects are made anew, so a holder of an earlier one no longer sees changes.
void LocalData::ApplyGuildList(const List<NwoGuildData>& records) {
    guilds.Clear();
    for (const NwoGuildData& record : records) FindOrMake(guilds, record.guild_id).Apply(record);
    List<NwoGuildData> kept = records;  // it may be the session's own list
    GlobalData::Instance().user_profile.participating_guild_list = std::move(kept);
}

void LocalData::ReplaceGuildData(const NwoGuildData& record) {
    auto& session = GlobalData::Instance().user_profile.participating_guild_list;
    // Must be asked before FindOrMake below adds the id. The other way round every guild would
    // look known, and a new one would never reach the session's list.
    if (guilds.Contains(record.guild_id))
        std::ranges::replace_if(session, [&](const auto& known) { return known.guild_id == record.guild_id; }, record);
    else session.push_back(record);
    FindOrMake(guilds, record.guild_id).Apply(record);
}

// --- The tutorial

// Each phase has a bit in the two words that the server keeps. The first word's last bit is never used.
static std::pair<size_t, int64_t> ProgressBit(uint32_t phaseId) {
    uint64_t shift = RowOrEmpty(Accessor::TutorialPhaseId, phaseId).shiftSize;
    // Shifts 0 to 62 are bits of the first word. From 63 on, one is added to skip its last bit: 63
    // gives (63 + 1) % 64 = 0, the second word's first bit, and 70 gives its bit 7. The last place
    // is 126; 127 would fall on bit 0 again. Shifting unsigned lets bit 63 be used as well.
    return shift <= 62 ? std::pair(size_t(0), int64_t(uint64_t(1) << shift))
                       : std::pair(size_t(1), int64_t(uint64_t(1) << ((shift + 1) % 64)));
}

bool LocalData::IsTutorialFinished(uint32_t phaseId) const {
    auto [word, bit] = ProgressBit(phaseId);
    return tutorialProgress[word] & bit;
}

// Lasts until the server's value for the same word arrives, which replaces the word as a whole.
void LocalData::SetTutorialProgress(uint32_t phaseId) {
    auto [word, bit] = ProgressBit(phaseId);
    tutorialProgress[word] |= bit;
}

void LocalData::UpdateTutorialProgress(int64_t value) { UpdateTutorialProgress(0, value); }
void LocalData::UpdateTutorialProgress2(int64_t value) { UpdateTutorialProgress(1, value); }

// Stores the word first, as IsTutorialFinished reads it, then moves the saved phase on if the
// server counts it as finished. If phase 5 is finished and names 6, 6 is saved. If it names 0,
// that is saved only outside the first tutorial; within it the phase stays. One call moves a
// single phase on, even if the next is finished too.
void LocalData::UpdateTutorialProgress(size_t word, int64_t value) {
    tutorialProgress[word] = value;
    uint32_t phase = DataUtility::GetTutorialPhase();
    if (phase == 0 || !IsTutorialFinished(phase)) return;
    uint32_t next = RowOrEmpty(Accessor::TutorialPhaseId, phase).phaseIdAfterProgressReport;
    if (next != 0 || !DataUtility::IsFirstTutorial(phase)) DataUtility::SaveTutorialPhaseId(next);
}

// A step is still to come when it lies on the way from the current one.
bool LocalData::IsAntTutorialFinished(uint32_t step) const {
    if (IsAntTutorialFinished()) return true;
    uint32_t current = antTutorialProgress;
    // Follows the chain from the current step: with 1, 2, 3 in a row and 2 current, 3 is met and
    // still to come, while 1 is not met and counts as finished. The counter ends the walk after as
    // many steps as the table has rows, even if the chain runs in a circle. A current step of 0
    // makes every step count as finished.
    for (uint32_t steps = Accessor::AntTutorial.GetSize(); steps > 0 && current != 0; --steps) {
        if (current == step) return false;
        current = RowOrEmpty(Accessor::AntTutorial, current).next;
    }
    return true;
}

// --- What the login brought

void LocalData::ApplyLendResultList(const List<NwoLendResult>& records, bool isCacheList) {
    Keep(lendResultList, records, LocalSaveKey::LendResult, isCacheList);
}
void LocalData::ApplyLoginBonusList(const List<NwoLoginBonus>& records, bool isCacheList) {
    Keep(loginBonusList, records, LocalSaveKey::LoginBonus, isCacheList);
}
// Adds to the pages already there; Initialize does not empty this list.
void LocalData::ApplyNwoFirstNoticeList(const List<NwoFirstNotice>& records) {
    for (const NwoFirstNotice& record : records) firstNoticeList.Add(record.notice_id, record.url);
}

// --- Numbers in the local save

// How many tickets are used at once: 1 until the player says otherwise.
static int32_t ReadBoost(LocalSaveKey key, int32_t most) {
    // The limit applies on reading too, as the tables may allow less than when the number was
    // saved: a saved 8 becomes 5 when 5 is the most.
    return LocalSave::HasKey(key) ? MathUtility::Clamp(LocalSave::GetInt(key), 1, most) : 1;
}
static int32_t MostAntBoost() { return RowOrEmpty(Accessor::AntConstant, ANTCONSTANT::AntStaminaNumMaxBoost).value; }
static int32_t MostAdventBoost() { return RowOrEmpty(Accessor::QuestConstant, QUESTCONSTANT::AdventQuestBulkStartMaxNum).value; }
int32_t LocalData::antBoostNum() const { return ReadBoost(LocalSaveKey::AntBoostNum, MostAntBoost()); }
void LocalData::SetAntBoostNum(int32_t num) { SaveNumber(LocalSaveKey::AntBoostNum, MathUtility::Clamp(num, 1, MostAntBoost())); }
int32_t LocalData::adventQuestBoostNum() const { return ReadBoost(LocalSaveKey::QuestAdventBoostNum, MostAdventBoost()); }
void LocalData::SetAdventQuestBoostNum(int32_t num) {
    SaveNumber(LocalSaveKey::QuestAdventBoostNum, MathUtility::Clamp(num, 1, MostAdventBoost()));
}

int64_t LocalData::rodStateFinishedAt() const { return LocalSave::GetUint(LocalSaveKey::RodStateFinishedAt); }
// Kept as an unsigned 32-bit number, to match GetUint above. Times from 0 to 4294967295 come back
// unchanged; others wrap round.
void LocalData::SetRodStateFinishedAt(int64_t time) { SaveNumber(LocalSaveKey::RodStateFinishedAt, uint32_t(time)); }
bool LocalData::isRodMockMatchingPhaseCallAttention() const {
    return LocalSave::GetBool(LocalSaveKey::IsRodMockMatchingPhaseCallAttention);
}
void LocalData::SetIsRodMockMatchingPhaseCallAttention(bool called) {
    SaveNumber(LocalSaveKey::IsRodMockMatchingPhaseCallAttention, called);
}

// --- Where "back" leads

uint32_t LocalData::GetSceneBackTarget(uint32_t sceneId) const {
    // 0 stands for no target, so a scene id of 0 cannot be told apart from none.
    const uint32_t* target = sceneBackTarget.Find(sceneId);
    return target ? *target : 0;
}

bool LocalData::IsSetSceneBackTarget(uint32_t sceneId) const {
    // Looks through the targets, not the keys: it asks whether some scene leads back to this one,
    // not where this one leads.
    return std::ranges::any_of(sceneBackTarget, [&](const auto& entry) { return entry.second == sceneId; });
}

bool LocalData::IsCurrentScene(uint32_t sceneId) { return Scenes::Current() == sceneId; }

bool LocalData::HasBackScene(uint32_t sceneId) const { return IsCurrentScene(sceneId) || IsSetSceneBackTarget(sceneId); }

// If the next scene has a way back of its own, only the entry of the scene being left goes;
// otherwise the trail ends and all entries go. With 20 leading to 10 and 30 to 20, going from 30
// to 20 leaves 20 to 10, and going on to 10, which has no entry, clears the rest.
void LocalData::ResetSceneBackTarget(uint32_t currentSceneId, uint32_t nextSceneId) {
    if (sceneBackTarget.Contains(nextSceneId)) sceneBackTarget.Remove(currentSceneId);
    else sceneBackTarget.Clear();
}

}  // namespace Orvane::Data

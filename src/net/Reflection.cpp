/*
 * Applies a reply to the player's data by walking its described structs, so that no endpoint needs
 * code of its own. ReflectReply visits the sections that are present, builds names such as
 * "update.item_list" and asks FindRule for the entry in Rules, where an endpoint's own entry goes
 * before the general one. The rule checks the field's type and hands the value to a function that
 * changes the session in GlobalData, the local data, or both. Sections and fields are applied in
 * the order of their descriptions, so a later one finds the effects of those before it.
 */
#include "net/Reflection.h"

#include "core/Global.h"
#include "core/Json.h"
#include "data/LocalData.h"
#include "data/LocalSave.h"
#include "data/NotificationManager.h"
#include "data/Party.h"
#include "data/PlayerStatus.h"
#include "data/QuestList.h"
#include "net/Endpoint.h"
#include "net/records/Shop.h"

namespace Orvane {
namespace {

GlobalData& Session() { return GlobalData::Instance(); }

template <class T, class Key>
T* FindSame(List<T>& records, const T& record, Key key) {
    // The pointer leads into the list's own storage, so it holds only until the list grows,
    // shrinks or is assigned.
    auto found = std::ranges::find(records, record.*key, key);
    return found == records.end() ? nullptr : &*found;
}

template <class T, class Key>
void Replace(List<T>& records, const T& record, Key key) {
    // A record whose key is not in the list is dropped silently. InsertSymbol and
    // InsertCharacterBase therefore search for themselves and append when nothing is found.
    if (T* same = FindSame(records, record, key)) *same = record;
}

template <class T, class Key>
void Remove(List<T>& records, const T& record, Key key) {
    // The distance from data() turns the pointer back into a position for erase. Only the first
    // record with this key goes.
    if (T* same = FindSame(records, record, key)) records.erase(records.begin() + (same - records.data()));
}

template <class Id>
void AddId(List<Id>& ids, Id id) {
    // Zero stands for no id. An id that comes again is stored again, which IsUnlockFlag tolerates
    // because it only asks for a count above zero.
    if (id != 0) ids.push_back(id);
}

}  // namespace

namespace NetRefCharacter {

void InsertCharacter(const NwoCharacter& character) {
    // Appends without looking for the id, unlike InsertSymbol, so the record must be of a
    // character that the list does not hold yet.
    Session().char_list.push_back(character);
    Global::localData().ApplyOwnCharacterByNetworkCharacterData(character);
}

void DeleteCharacter(const NwoCharacter& character) {
    Remove(Session().char_list, character, &NwoCharacter::id);
    Global::localData().DeleteOwnCharacterByNetworkCharacterData(character);
}

void InsertCharacterBase(const NwoCharacterBase& base) {
    List<NwoCharacterBase>& lines = Session().character_base_list;
    // A line that is already known is overwritten in its place, so inserting the same id again
    // does not produce a second entry.
    if (NwoCharacterBase* same = FindSame(lines, base, &NwoCharacterBase::character_base_id)) *same = base;
    else lines.push_back(base);
    Global::localData().ApplyCharacterBase(base);
}

void UpdateCharacterBase(const NwoCharacterBase& base) {
    Replace(Session().character_base_list, base, &NwoCharacterBase::character_base_id);
    // The local data gets the record even when the session's list had no such line and Replace did
    // nothing.
    Global::localData().ApplyCharacterBase(base);
}

// A hero who has taken another figure brings along what is known of their line.
void UpdateCharacter(const NwoCharacter& character) {
    Data::LocalData& local = Global::localData();
    const auto unit = local.GetOwnCharacter(character.id);
    // Read before the new record is applied, as afterwards the unit answers with its new figure. A
    // character not owned locally gives 0, and the code below relies on there being no line under
    // 0, since it uses unit again.
    const uint32_t before = unit ? unit->baseId() : 0;
    Replace(Session().char_list, character, &NwoCharacter::id);
    local.ApplyOwnCharacterByNetworkCharacterData(character);
    const NwoCharacterBase* line = local.GetCharacterBase(before);
    // Nothing moves when the old figure had no line or when the new one already has its own, which
    // must not be overwritten. An unchanged figure ends here too, because its line is found under
    // the same id.
    if (!line || local.GetCharacterBase(unit->baseId())) return;
    // A copy, because line points to the local record that the removal below takes away.
    NwoCharacterBase moved = *line;
    Remove(Session().character_base_list, moved, &NwoCharacterBase::character_base_id);
    local.characterBases.Remove(moved.character_base_id);  // it would be old when the hero changes back
    moved.character_base_id = int32_t(unit->baseId());
    InsertCharacterBase(moved);
}

void InsertKnownCharacterId(uint32_t id) { AddId(Session().known_character_id_list, id); }

}  // namespace NetRefCharacter

namespace NetRefSymbol {

void InsertSymbol(const NwoSymbol& symbol) {
    List<NwoSymbol>& symbols = Session().symbol_list;
    // Inserting covers a symbol that the list already holds: it is overwritten where it stands,
    // and its position does not change.
    if (NwoSymbol* same = FindSame(symbols, symbol, &NwoSymbol::user_symbol_id)) *same = symbol;
    else symbols.push_back(symbol);
    Global::localData().UpdateSymbolData(symbol);
}

void UpdateSymbol(const NwoSymbol& symbol) {
    // A symbol that the session does not hold is ignored altogether. Without this check, Replace
    // would skip it but the local data would still receive it, and the two would differ.
    if (!FindSame(Session().symbol_list, symbol, &NwoSymbol::user_symbol_id)) return;
    Replace(Session().symbol_list, symbol, &NwoSymbol::user_symbol_id);
    Global::localData().UpdateSymbolData(symbol);
}

void DeleteSymbolList(const List<int32_t>& userSymbolIds) {
    List<NwoSymbol>& symbols = Session().symbol_list;
    // The set spares a search through all the ids for each symbol; ids that match no symbol have
    // no effect.
    const std::unordered_set<int32_t> ids(userSymbolIds.begin(), userSymbolIds.end());
    std::erase_if(symbols, [&](const NwoSymbol& symbol) { return ids.contains(symbol.user_symbol_id); });
    // The local data is rebuilt from what remains, so it matches the session's list even after
    // several deletions at once.
    Global::localData().ReplaceSymbolDataAll(symbols);
}

void InsertKnownSymbolId(uint32_t id) { AddId(Session().known_symbol_id_list, id); }

}  // namespace NetRefSymbol

namespace NetRefUserData {

void UpdateUserData(const NwoUser& user) {
    Session().user_data = user;
    Global::localData().ApplyUserData(user);
    // Comes after the assignment above, because the notifications are given the session's record
    // and not the argument.
    NotificationManager::Instance().UpdateUserData(Session().user_data);
}

void UpdateTutorialProgress(int64_t key) {
    // Zero means that the reply brings no progress, so the stored one stays as it is.
    if (key != 0) Global::localData().UpdateTutorialProgress(key);
}

void UpdateTutorialProgress2(int64_t key) {
    if (key != 0) Global::localData().UpdateTutorialProgress2(key);
}

}  // namespace NetRefUserData

void NetRefParty::UpdateParty(const NwoParty& record) {
    Replace(Session().party_list, record, &NwoParty::party_number);
    const auto& parties = Global::localData().parties;
    // Places in the local list may be empty, so the pointer is tested before its number is read.
    // The search does not depend on the session's list: either side is updated if it has the
    // party.
    auto party = std::ranges::find_if(parties, [&](const auto& one) { return one && one->number == record.party_number; });
    if (party != parties.end()) (*party)->Apply(record);
}

void NetRefLoginMessage::SaveLoginMessageList() {
    using Data::LocalSave, Data::LocalSaveKey;
    const auto& unread = Session().login_message_list;
    // With nothing unread the key is deleted, so no empty list is left in the save. Save follows
    // in both cases, as the deletion has to be written, too.
    if (unread.empty()) LocalSave::Delete(LocalSaveKey::LoginMessage);
    else LocalSave::SetString(LocalSaveKey::LoginMessage, JsonMapper::ToJson(unread));
    LocalSave::Save();
}

void NetRefCashPurchase::ReplaceCashPurchaseList(const List<NwoCashPurchase>& offers, bool isPackage) {
    (isPackage ? Session().cash_purchase_list_for_package : Session().cash_purchase_list) = offers;
}

namespace {

// --- What else a field may mean

void ReplaceCharacterList(const List<NwoCharacter>& characters) {
    Session().char_list = characters;
    Global::localData().ReplaceOwnCharacterByNetworkCharacterList(characters);
}

// Without a list there are none.
void ReplaceCharacterBaseList(const List<NwoCharacterBase>& bases) {
    Session().character_base_list = bases;
    // The assignment may bring along the mark of a missing list. Setting it here makes the session
    // say that the list is known and empty, not that it never came.
    Session().character_base_list.present = true;
    Global::localData().ReplaceCharacterBaseList(Session().character_base_list);
}

void ReplaceSymbolList(const List<NwoSymbol>& symbols) {
    Session().symbol_list = symbols;
    Global::localData().ReplaceSymbolDataAll(symbols);
}

// A login tells of all that the player has.
void StartWithSymbolList(const List<NwoSymbol>& symbols) {
    List<NwoSymbol>& all = Session().symbol_list;
    all = symbols;
    // The same mark as for the character bases. This function serves ApiUserLogin alone; after
    // other endpoints a missing symbol list leaves the old symbols, because their rule uses Given.
    all.present = true;
    Global::localData().ReplaceSymbolDataAll(all);
}

void ReplaceItemList(const List<NwoItem>& items) { Global::localData().ReplaceItemDataAll(items); }
void UpdateItem(const NwoItem& item) { Global::localData().UpdateItemData(item); }
void ReplaceZenbelList(const List<NwoZenbel>& zenbels) { Global::localData().ReplaceZenbelsByNetworkDataList(zenbels); }
void UpdateZenbel(const NwoZenbel& zenbel) { Global::localData().ApplyZenbelByNetworkData(zenbel); }

void UpdateMorvaCreateSet(const NwoFavoriteMorvaCreateSet& set) {
    // As with UpdateSymbol, a set number that the session does not know changes neither side.
    if (!FindSame(Session().favorite_morva_create_set_list, set, &NwoFavoriteMorvaCreateSet::create_set_number)) return;
    Replace(Session().favorite_morva_create_set_list, set, &NwoFavoriteMorvaCreateSet::create_set_number);
    Global::localData().ApplyNwoFavoriteMorvaCreateSetByNumber(set);
}

void UpdateLendCharacterSet(const NwoLendCharacterSet& set) { Session().lend_character_set = set; }

void UpdateLentCharacter(const NwoLendElementCharacter& lent) {
    Maybe<NwoLendCharacterSet>& set = Session().lend_character_set;
    // A single slot cannot be filled before the whole set has arrived, so the record is dropped
    // until then.
    if (set == nullptr) return;
    // The element chooses the slot: 2 replaces water and leaves the other four, 255 replaces the
    // slot named all. Any other number changes nothing.
    switch (lent.element) {
        case 1: set.fire = lent.lend_element_character; break;
        case 2: set.water = lent.lend_element_character; break;
        case 3: set.air = lent.lend_element_character; break;
        case 4: set.earth = lent.lend_element_character; break;
        case 255: set.all = lent.lend_element_character; break;
    }
}

void ApplyQuestList(const List<NwoQuestInfo>& quests) {
    Session().quest_list = quests;
    // The session keeps the quests in any case; the QuestList is told only while there is one.
    // Just ApiQuestGetlist comes through here, as for the other endpoints the list is merely kept.
    if (Data::QuestList* list = Global::questList()) list->ApplyNwoQuestInfo(quests);
}

void ApplySpecialQuestList(const List<NwoSpecialQuestInfo>& quests) {
    Session().special_quest_list = quests;
    if (Data::QuestList* list = Global::questList()) list->ApplyNwoUpdateQuestEventInfoList(quests);
}

void ApplyTowerInfoList(const List<NwoTowerInfo>& towers) {
    // The session has no field for towers, so without a QuestList this information goes nowhere.
    if (Data::QuestList* list = Global::questList()) list->ApplyNwoUpdateTowerEventInfoList(towers);
}

void InsertQuest(const NwoQuestInfo& quest) { Session().quest_list.push_back(quest); }
void UpdateQuest(const NwoQuestInfo& quest) { Replace(Session().quest_list, quest, &NwoQuestInfo::quest_id); }
void InsertReleaseId(int32_t id) { AddId(Session().release_id_list, id); }
void InsertReleaseIdList(const List<int32_t>& ids) {
    // The session takes the ids one by one, and InsertReleaseId leaves out zeros. The player's
    // status then gets the list whole, as the reply sent it.
    std::ranges::for_each(ids, InsertReleaseId);
    if (Data::PlayerStatus* status = Global::playerStatus()) status->ApplyInsertReleaseIdList(ids);
}
void InsertChapterId(uint32_t id) { AddId(Session().clear_chapter_id_list, id); }
void InsertReadScenarioId(uint32_t id) { Session().read_scenario_id_list.push_back(id); }
void InsertStampId(uint32_t id) { AddId(Session().stamp_id_list, id); }

void InsertPresent(const NwoPresent& present) { Session().present_list.push_back(present); }
void DeletePresent(const NwoPresent& present) { Remove(Session().present_list, present, &NwoPresent::present_id); }
void InsertPresentHistory(const NwoPresentHistory& one) {
    List<NwoPresentHistory>& history = Session().present_history_list;
    // Inserting at the front keeps the newest first. Each passes a list in its own order, so with
    // X stored, a reply of A, B ends as B, A, X.
    history.insert(history.begin(), one);
}

void UpdateLoginMessage(const NwoLoginMessage& message) {
    // A message that is already unread returns before the save, so that a repeated reply neither
    // doubles it nor writes the storage again.
    if (FindSame(Session().login_message_list, message, &NwoLoginMessage::id)) return;
    Session().login_message_list.push_back(message);
    NetRefLoginMessage::SaveLoginMessageList();
}

void KeepReviewRequest(bool isDue) {
    // Once set, the request stays: a later reply with false does not withdraw it before the status
    // has dealt with it.
    if (Data::PlayerStatus* status = Global::playerStatus()) status->isReviewRequested |= isDue;
}

void UpdateRaidStaminaLastChangeTime(int32_t time) {
    Session().user_data.raid_stamina_last_change_time = time;
    // The notifications are told again because the user record has changed. The rule for
    // raid_stamina goes through UpdateUser and does not tell them, so this field is the one that
    // does.
    NotificationManager::Instance().UpdateUserData(Session().user_data);
}

void UpdateAntTutorialProgress(uint32_t step) {
    // Zero leaves the step alone, so a reply cannot set it back to zero.
    if (step != 0) Global::localData().antTutorialProgress = step;
}
void UpdateZenbelTutorialProgress(uint32_t step) {
    if (step != 0) Global::localData().zenbelTutorialProgress = step;
}

template <auto Field>
void UpdateUser(int32_t value) {
    // Zero is stored like any other value, in contrast to UpdateProfile below: raid_stamina 0
    // makes the session's value 0.
    Session().user_data.*Field = value;
}
template <auto Field>
void UpdateProfile(std::decay_t<decltype(std::declval<NwoUserProfile>().*Field)> value) {
    // Zero, or an empty value, means that the field was not changed. An update with birth_month 5
    // and birth_day 0 therefore sets the month and keeps the day.
    if (value != 0) Session().user_profile.*Field = value;
}
void UpdateAvatar(uint32_t id) { Session().user_profile.avator_character_id = id; }
void UpdateFirstFavorite(uint32_t id) {
    // The favourite stands in the profile and in the user record, and both must be set together or
    // screens reading different records would disagree.
    Session().user_profile.first_favorite_user_character_id = Session().user_data.first_favorite_user_character_id = id;
}
void UpdateSecondFavorite(uint32_t id) {
    Session().user_profile.second_favorite_user_character_id = Session().user_data.second_favorite_user_character_id = id;
}
void KeepProfile(const NwoUserProfile& profile) { Session().user_profile = profile; }
// Written to both records for the same reason as the favourites. There is no test for an empty
// text, so a player can clear the comment.
void UpdateProfileComment(const Text& comment) { Session().user_profile.profile_comment = Session().user_data.profile_comment = comment; }
void SetVipDays(int32_t days) { Session().SetVipDays(days); }

// --- The rules

struct Rule {
    // Answers false when the field is not of the rule's type.
    bool (*apply)(const void* value, const TypeInfo& type);
    // "replace.item_list", or "ApiGachaExecute.insert.item_list" for what holds for one endpoint alone.
    std::string_view fields;
};

// Declared only, for use in decltype: they answer the bare parameter type of a function.
// UpdateItem gives NwoItem through the first, which fits a const reference more closely, and
// UpdateAvatar gives uint32_t through the second.
template <class T>
T ParameterOf(void (*)(const T&));
template <class T>
T ParameterOf(void (*)(T));

template <class T>
const T* As(const void* value, const TypeInfo& type) {
    // Compares the addresses of the descriptions, so the types must be identical: an int32_t field
    // does not pass for a uint32_t parameter. The cast is made only after that comparison.
    return &type == &Described::Of<T>::type ? static_cast<const T*>(value) : nullptr;
}

// For one value, or for each of a list.
template <auto Function>
constexpr Rule Each(std::string_view fields) {
    return {[](const void* value, const TypeInfo& type) {
                using T = decltype(ParameterOf(Function));
                // Tried first, so one rule can serve "update.item_data" and "update.item_list"
                // with the same function. An empty list calls nothing and still answers true,
                // because its type fits.
                if (auto list = As<List<T>>(value, type)) {
                    for (const T& one : *list) Function(one);
                    return true;
                }
                // Records come wrapped in Maybe, which knows whether they were sent. Text is a
                // class as well but is handled like a number, so it takes the other branch.
                if constexpr (std::is_class_v<T> && !std::is_same_v<T, Text>) {
                    auto record = As<Maybe<T>>(value, type);
                    if (record && record->present) Function(*record);
                    // The answer concerns the type alone. A record that is missing is no error,
                    // and its function is simply not called.
                    return record != nullptr;
                } else {
                    auto plain = As<T>(value, type);
                    // A plain value has no mark for being missing, so the function runs for zero,
                    // too. That is why AddId, UpdateProfile and the tutorial functions test for
                    // zero themselves.
                    if (plain) Function(*plain);
                    return plain != nullptr;
                }
            },
            fields};
}

// For a list as a whole.
template <auto Function>
constexpr Rule Whole(std::string_view fields) {
    return {[](const void* value, const TypeInfo& type) {
                auto list = As<decltype(ParameterOf(Function))>(value, type);
                // Called for a missing list as well, so the function must cope with that, as
                // ReplaceCharacterBaseList does. A single value works the same way:
                // KeepReviewRequest takes a bool.
                if (list) Function(*list);
                return list != nullptr;
            },
            fields};
}

// The same, unless it is missing.
template <auto Function>
constexpr Rule Given(std::string_view fields) {
    return {[](const void* value, const TypeInfo& type) {
                auto list = As<decltype(ParameterOf(Function))>(value, type);
                // Missing and empty differ here: an empty replace.item_list that was sent removes
                // all items, while a missing one leaves them. True comes back either way, since
                // the type was right.
                if (list && *list != nullptr) Function(*list);
                return list != nullptr;
            },
            fields};
}

constexpr Rule Ignore(std::string_view fields) {
    // Useful only with an endpoint's name in front: the entry hides the general rule, so that
    // ApiRaidRanking does not overwrite the session's raid_event_info. It accepts whatever type
    // the field has.
    return {[](const void*, const TypeInfo&) { return true; }, fields};
}

// Keeps it in the session, also when it is missing.
template <auto Field>
constexpr Rule Keep(std::string_view fields) {
    return {[](const void* value, const TypeInfo& type) {
                using T = std::decay_t<decltype(Session().*Field)>;
                // Replies carry strings as Text while parts of the session hold std::string, so
                // for those the field is compared with Text and converted by the assignment. Other
                // types must match the session's field exactly.
                auto kept = As<std::conditional_t<std::is_same_v<T, std::string>, Text, T>>(value, type);
                if (kept) Session().*Field = *kept;
                return kept != nullptr;
            },
            fields};
}

// Names within an entry are separated by exactly one space, also where a string continues on the
// next line; without it two names would merge into one that matches nothing. Where a name has an
// endpoint in front, it wins over the general one wherever the two stand in the table.
constexpr Rule Rules[] = {
    // The player
    Each<NetRefUserData::UpdateUserData>("replace.user_data update.user_data"),
    Each<KeepProfile>("replace.user_profile update.user_profile"),
    Each<UpdateProfile<&NwoUserProfile::birth_month>>("update.birth_month"),
    Each<UpdateProfile<&NwoUserProfile::birth_day>>("update.birth_day"),
    Each<UpdateProfile<&NwoUserProfile::gender>>("update.gender"),
    Each<UpdateProfile<&NwoUserProfile::element>>("update.element"),
    Each<UpdateAvatar>("update.avator_character_id"),
    Each<UpdateFirstFavorite>("update.first_favorite_user_character_id"),
    Each<UpdateSecondFavorite>("update.second_favorite_user_character_id"),
    Each<UpdateProfileComment>("update.profile_comment"),
    Each<UpdateUser<&NwoUser::raid_stamina>>("update.raid_stamina"),
    Each<UpdateRaidStaminaLastChangeTime>("update.raid_stamina_last_change_time"),
    Each<UpdateUser<&NwoUser::character_box_expansion_purchase_count>>("update.character_box_expansion"),
    Each<UpdateUser<&NwoUser::symbol_box_expansion_purchase_count>>("update.symbol_box_expansion"),
    Each<SetVipDays>("replace.vip_days"),
    Keep<&GlobalData::vip_type>("replace.vip_type"),
    Keep<&GlobalData::show_pass_dialog>("replace.show_pass_dialog"),
    Each<NetRefUserData::UpdateTutorialProgress>("replace.tutorial_progress_key"),
    Each<NetRefUserData::UpdateTutorialProgress2>("replace.tutorial_progress_key2"),
    Each<UpdateAntTutorialProgress>("replace.ant_tutorial_progress_key replace.tutorial_antprogress_key"),
    Each<UpdateZenbelTutorialProgress>("replace.zenbel_tutorial_progress_key replace.zenbel_progress_id"),
    Given<InsertReleaseIdList>("insert.release_id_list"),
    Each<InsertReleaseId>(
        "ApiClientdebugQuestrelease.insert.release_id_list ApiClientdebugUpdatepreparebifurcation.insert.release_id_list"),
    Keep<&GlobalData::release_id_list>("replace.release_id_list"),
    Keep<&GlobalData::release_flag_list>("replace.release_flag_list"),
    Keep<&GlobalData::stamp_id_list>("replace.stamp_id_list"),
    Each<InsertStampId>("insert.stamp_id_list"),

    // Characters. Only a few replies tell of those never owned before.
    Given<ReplaceCharacterList>("replace.char_list"),
    Each<NetRefCharacter::InsertCharacter>("insert.character_info insert.character_list"),
    Each<NetRefCharacter::UpdateCharacter>("update.character_info update.character_list update.update_character_list"),
    Each<NetRefCharacter::DeleteCharacter>("delete.character_info delete.character_info_list"),
    Whole<ReplaceCharacterBaseList>("replace.character_base_list"),
    Each<NetRefCharacter::InsertCharacterBase>("insert.character_base_info insert.character_base_list"),
    Each<NetRefCharacter::UpdateCharacterBase>("update.character_base_info update.character_base_list"),
    Keep<&GlobalData::known_character_id_list>("replace.known_character_id_list"),
    Each<NetRefCharacter::InsertKnownCharacterId>(
        "ApiShopAfterpurchasegoogleplay.insert.known_character_id_list ApiShopAfterpurchaseapplestore.insert.known_character_id_list "
        "ApiGachaExecute.insert.known_character_id_list ApiGachaTutorialep2.insert.known_character_id_list "
        "ApiBoardCurrentinfo.insert.known_character_id_list ApiClientdebugUpdateboardmissionprogress.insert.known_character_id_list "
        "ApiClientdebugUpdateraidmissionprogress.insert.known_character_id_list"),
    Keep<&GlobalData::event_character_list>("replace.event_character_list"),

    // Symbols, items, Zenbel
    Given<ReplaceSymbolList>("replace.symbol_list"),
    Whole<StartWithSymbolList>("ApiUserLogin.replace.symbol_list"),
    Each<NetRefSymbol::InsertSymbol>("insert.symbol_data insert.symbol_list"),
    Each<NetRefSymbol::UpdateSymbol>("update.symbol_data ApiSymbolConfirmed.replace.symbol_list"),
    Given<NetRefSymbol::DeleteSymbolList>("delete.user_symbol_id_list"),
    Keep<&GlobalData::known_symbol_id_list>("replace.known_symbol_id_list"),
    Each<NetRefSymbol::InsertKnownSymbolId>("insert.known_symbol_id insert.known_symbol_id_list"),
    Keep<&GlobalData::event_symbol_list>("replace.event_symbol_list"),
    Given<ReplaceItemList>("replace.item_list"),
    Whole<ReplaceItemList>("ApiUserLogin.replace.item_list"),
    Each<UpdateItem>("insert.item_data insert.item_list insert.after_item_list insert.insert_item_list "
                     "update.item_data update.item_list update.after_item_list update.update_item_list update.cash_point"),
    Given<ReplaceZenbelList>("replace.zenbel_list"),
    Each<UpdateZenbel>("insert.zenbel_list insert.insert_zenbel_list update.update_zenbel update.update_zenbel_list update.zenbel_list"),

    // Parties and lending
    Keep<&GlobalData::party_list>("replace.party_list"),
    Each<NetRefParty::UpdateParty>("update.party_info update.party_list update.attack_party_info update.defense_party_info"),
    Keep<&GlobalData::using_party_number_quest>("replace.using_party_number_quest"),
    Keep<&GlobalData::using_party_number_raid>("replace.using_party_number_raid"),
    Keep<&GlobalData::using_party_number_ant>("replace.using_party_number_ant"),
    Keep<&GlobalData::using_party_number_rod_attack>("replace.using_party_number_rod_attack"),
    Keep<&GlobalData::using_party_number_rod_defence>("replace.using_party_number_rod_defence"),
    Keep<&GlobalData::favorite_morva_create_set_list>("replace.morva_create_set_list"),
    Each<UpdateMorvaCreateSet>("update.update_set_info update.morva_create_set_list"),
    Keep<&GlobalData::lend_character_set>("replace.lend_character_set ApiUserLending.update.lend_character_set"),
    Each<UpdateLendCharacterSet>("update.lend_character_set"),
    Each<UpdateLentCharacter>("update.lend_element_character update.lend_element_character_list update.lend_character_list"),

    // Quests and battles
    Keep<&GlobalData::quest_list>("replace.quest_list"),
    Given<ApplyQuestList>("ApiQuestGetlist.replace.quest_list"),
    Given<ApplySpecialQuestList>("replace.special_quest_list"),
    Given<ApplyTowerInfoList>("replace.tower_info_list"),
    Each<InsertQuest>("insert.quest_list insert.quest_info_list"),
    Each<UpdateQuest>("update.quest_info update.quest_list update.quest_info_list"),
    Keep<&GlobalData::clear_chapter_id_list>("replace.clear_chapter_id_list"),
    Each<InsertChapterId>("insert.chapter_id insert.chapter_id_list"),
    Keep<&GlobalData::read_scenario_id_list>("replace.read_scenario_id_list"),
    Each<InsertReadScenarioId>("insert.quest_event_id_list"),
    Keep<&GlobalData::last_play_quest_id_list>("replace.last_play_quest_id_list"),
    Keep<&GlobalData::battle_id>("replace.battle_id update.battle_id"),
    Keep<&GlobalData::continue_key>("replace.continue_key update.continue_key"),
    Keep<&GlobalData::quest_wave>("replace.battle_wave"),
    Keep<&GlobalData::battle_morva_data>("replace.battle_morva_data"),

    // Raids
    Keep<&GlobalData::battle_member>("replace.morva_battle_member_list"),
    Keep<&GlobalData::raid_event_info>("replace.raid_event_info"),
    Keep<&GlobalData::raid_daily_buff>("replace.raid_daily_buff"),
    Keep<&GlobalData::raid_ranking_info>("replace.raid_ranking_info"),
    Keep<&GlobalData::normal_morva_list>("replace.normal_morva_list"),
    Keep<&GlobalData::rescue_morva_list>("replace.rescue_morva_list"),
    Keep<&GlobalData::transform_morva_data>("replace.transform_morva_data"),
    Keep<&GlobalData::next_suppression_bonus>("replace.target_suppression_bonus"),
    Keep<&GlobalData::creator_result>("replace.creator_result"),
    Keep<&GlobalData::entrant_result>("replace.entrant_result"),
    Keep<&GlobalData::log_list>("replace.log_list"),
    Keep<&GlobalData::exist_previewhistory>("replace.exist_previewhistory"),

    // Presents, shops, notices
    Keep<&GlobalData::present_list>("replace.present_list"),
    Each<InsertPresent>("insert.present_list"),
    Each<DeletePresent>("delete.present_list"),
    Keep<&GlobalData::present_history_list>("replace.present_history_list"),
    Each<InsertPresentHistory>("insert.insert_present_history_list"),
    Keep<&GlobalData::cash_purchase_list>("ApiShopCashpurchaselist.replace.cash_purchase_list"),
    Keep<&GlobalData::gacha_decoration_id>("replace.gacha_decoration_id"),
    Keep<&GlobalData::show_gacha_new_mark>("replace.show_gacha_new_mark"),
    Keep<&GlobalData::shop_decoration_id>("replace.shop_decoration_id"),
    Keep<&GlobalData::board_mission_notice_list>("replace.board_mission_notice_list"),
    Each<UpdateLoginMessage>("update.login_message"),
    Whole<KeepReviewRequest>("replace.review_request"),

    // The session
    Keep<&GlobalData::token_key>("ApiUserCreate.replace.token_key"),
    Keep<&GlobalData::session_key>("replace.session_key"),
    Keep<&GlobalData::tolmek_id>("replace.tolmek_id"),
    Keep<&GlobalData::skyledge_user>("ApiUserCreate.replace.skyledge_user"),
    Keep<&GlobalData::skyledge_passward>("ApiUserCreate.replace.skyledge_passward"),
    Keep<&GlobalData::url>("replace.url"),
    Keep<&GlobalData::res_url>("replace.res_url"),
    Keep<&GlobalData::server_revision>("replace.server_revision"),
    Keep<&GlobalData::table_revision>("replace.table_revision"),
    Keep<&GlobalData::asset_revision>("replace.asset_revision"),
    Keep<&GlobalData::weburl_credit>("replace.weburl_credit"),
    Keep<&GlobalData::weburl_terms>("replace.weburl_terms"),
    Keep<&GlobalData::weburl_rights_expression>("replace.weburl_rights_expression"),
    Keep<&GlobalData::weburl_inquiry>("replace.weburl_inquiry"),
    Keep<&GlobalData::weburl_id_registration>("replace.weburl_id_registration"),
    Keep<&GlobalData::weburl_forget_password>("replace.weburl_forget_password"),
    Keep<&GlobalData::weburl_acquired_point>("replace.weburl_acquired_point"),
    Keep<&GlobalData::weburl_forget_tolmekid>("replace.weburl_forget_tolmekid"),
    Keep<&GlobalData::weburl_official_site>("replace.weburl_offcial_site"),
    Keep<&GlobalData::weburl_support>("replace.weburl_support"),
    Keep<&GlobalData::weburl_privacy_policy>("replace.weburl_privacy_policy"),
    Keep<&GlobalData::weburl_transactions>("replace.weburl_transactions"),
    Keep<&GlobalData::weburl_home_notice_button>("replace.weburl_home_notice_button"),
    Keep<&GlobalData::weburl_wiki>("replace.wiki_url"),

    // What the screen that asked deals with itself
    Ignore("ApiRaidRanking.replace.raid_event_info ApiAntSetbattledata.replace.battle_id "
           "ApiAntEventinfo.insert.symbol_list ApiAntEventinfo.insert.known_symbol_id_list"),
};

const Rule* FindRule(const std::string& endpoint, const std::string& field) {
    // Built once, at the first lookup. It may point into Rules because that table lives as long as
    // the program.
    static const std::unordered_map<std::string, const Rule*> rules = [] {
        std::unordered_map<std::string, const Rule*> found;
        // emplace keeps what is already there, so if a name is listed twice the earlier entry
        // counts and the later one has no effect.
        for (const Rule& rule : Rules)
            for (auto name : std::views::split(rule.fields, ' ')) found.emplace(std::string(name.begin(), name.end()), &rule);
        return found;
    }();
    // For ApiUserLogin and "replace.item_list" the first search finds the login's own rule, which
    // also accepts a missing list. For another endpoint it fails, and the plain name finds the
    // general rule.
    auto own = rules.find(endpoint + "." + field);
    auto general = own == rules.end() ? rules.find(field) : own;
    return general == rules.end() ? nullptr : general->second;
}

}  // namespace

void ReflectReply(const EndpointType& endpoint, const ResponseCore& reply) {
    for (const FieldInfo& part : endpoint.response->record().fields) {
        if (part.type->kind != TypeInfo::Record) continue;  // a reply of the common fields alone
        // Offsets are counted in bytes from the start of the reply, hence the char pointer. This
        // relies on the ResponseCore lying at the very start of the endpoint's own struct.
        const char* section = reinterpret_cast<const char*>(&reply) + part.offset;
        // A section that was not sent must be passed over entirely: the rules made with Keep store
        // even missing values and would overwrite the session with the section's empty ones.
        if (!*reinterpret_cast<const bool*>(section + part.type->presentAt)) continue;
        for (const FieldInfo& field : part.type->record().fields) {
            // A part called update with a field item_list gives "update.item_list", so renaming a
            // member of these structs also means renaming it in Rules.
            const std::string name = std::string(part.name) + "." + std::string(field.name);
            const Rule* rule = FindRule(std::string(endpoint.name), name);
            // A field without a rule is passed over silently, so a new field has no effect until
            // it is listed. A rule of the wrong type is a programming error and throws; the fields
            // applied before it stay applied.
            if (rule && !rule->apply(section + field.offset, *field.type))
                throw std::logic_error(std::string(endpoint.name) + ": the rule for " + name + " is for another type");
        }
    }
}
}  // namespace Orvane

/*
 * Keeps the entries of one tab with their order and selection, and turns them into icons. The
 * constructor takes defaults from the kind's row in a table and fills the list through
 * UpdateItems, which sorts it and forgets the former selection. The view then works by index:
 * UpdateIcon draws an entry's data and lays its status over it, while OnClick and OnClickDisable
 * pass touches on to the parent or explain a refusal. Both lists, items and selectList, share
 * their entries, so a select flag changed through one is seen through the other. UpdateSortData
 * and SaveSortData connect the orders with the player's stored ones.
 */
#include "screens/icons/IconListModule.h"

#include "core/DialogManager.h"
#include "core/Global.h"
#include "data/Character.h"
#include "data/DataUtility.h"
#include "data/ItemUtility.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/MessageUtility.h"
#include "data/Party.h"
#include "data/SortTypes.h"
#include "data/Symbol.h"
#include "data/SymbolUtility.h"
#include "data/Temporary.h"
#include "data/Zenbel.h"
#include "net/GlobalData.h"
#include "net/NetworkManager.h"
#include "net/api/Character.h"
#include "net/api/Symbol.h"
#include "net/api/Zenbel.h"
#include "screens/icons/SortDialogSceneScript.h"
#include "screens/party/EditPartyDataCache.h"
#include "tables/Accessor.h"
#include "tables/System.h"
#include "tables/UI.h"

namespace Orvane {
namespace {

constexpr int DefaultCapacity = 50, InUse = 142;

// Copies the pointers, not the things, so the list shares its objects with the player's data and
// sees a lock or flag that changes there.
template <class T, class Key>
std::vector<IconData> ListOwned(const OrderedMap<Key, std::shared_ptr<T>>& owned) {
    std::vector<IconData> found;
    for (const auto& [id, one] : owned) found.push_back(one);
    return found;
}

std::vector<IconData> ListItems(bool fragmentsOnly) {
    std::vector<IconData> found;
    for (const auto& item : ItemUtility::GetItemList())
        if (!fragmentsOnly || ItemUtility::IsSymbolFragment(item->itemId)) found.push_back(item);
    return found;
}

std::vector<IconData> ListSymbols(Data::SymbolType type) {
    std::vector<IconData> found = ListOwned(Data::LocalData::Instance().symbols);
    // GetIf is used unchecked here: what comes from the symbols map holds a symbol, and its
    // pointer is expected not to be null.
    std::erase_if(found, [&](const IconData& data) { return GetIf<Data::Symbol>(data)->symbolType() != type; });
    return found;
}

struct Kind {
    uint32_t defaultOption;
    int tabName;
    SortDialogType dialog;
    // Read through the sort enum that belongs to the dialog, so 1 means one order for units and
    // another for ability kits.
    int defaultSort;
    // A plain function pointer, so the functions in the table cannot capture anything and get what
    // they need from the settings.
    std::vector<IconData> (*list)(const IconListSettings& settings);
    // Zero means that the kind has nothing to say, and OnClickDisable then goes on to report the
    // click as meaningless.
    int disabledClickHeader = 0, disabledClickText = 0;  // what is said of an entry that cannot be chosen
};

using Settings = IconListSettings;
// Each kind needs a row: at() throws for one that has none. The table is built once and kept, so
// the returned reference stays valid.
const Kind& KindOf(IconListKind kind) {
    using namespace IconListOption;
    constexpr auto units = [](const Settings&) { return ListOwned(Data::LocalData::Instance().characters); };
    constexpr auto symbols = [](const Settings& settings) { return ListSymbols(settings.symbolType); };
    constexpr auto zenbels = [](const Settings&) { return ListOwned(Data::LocalData::Instance().zenbels); };
    constexpr auto items = [](const Settings&) { return ListItems(false); };
    constexpr auto fragments = [](const Settings&) { return ListItems(true); };
    // For kinds without a source among the player's things; their lists stay empty unless the
    // settings or UpdateItems bring entries.
    constexpr auto nothing = [](const Settings&) { return std::vector<IconData>(); };
    static const std::map<IconListKind, Kind> kinds = {
        {IconListKind::Character, {PresetDefault, 3408, SortDialogType::Character, 1, units}},
        {IconListKind::GoodbyeCharacter, {PresetDefault, 3408, SortDialogType::Character, 1, units, 7440, 7441}},
        {IconListKind::Mix, {PresetDefault, 3408, SortDialogType::Character, 1, nothing}},
        {IconListKind::Symbol, {PresetSymbol, 3410, SortDialogType::WeaponSymbol, 3, symbols}},
        {IconListKind::BuildSymbol, {PresetSymbol, 3410, SortDialogType::WeaponSymbol, 3, symbols}},
        {IconListKind::DisassemblySymbol, {PresetSymbol, 3410, SortDialogType::WeaponSymbol, 3, symbols, 7433, 7434}},
        {IconListKind::SaleSymbol, {PresetSymbol, 3410, SortDialogType::WeaponSymbol, 3, symbols, 7438, 7439}},
        {IconListKind::Zenbel, {PresetDefault, 7270, SortDialogType::Zenbel, 0, zenbels}},
        {IconListKind::Item, {PresetItem, 3412, SortDialogType::None, 0, items}},
        {IconListKind::Fragment, {PresetFragment, 3411, SortDialogType::SymbolFragment, 17, fragments}},
        {IconListKind::AbilityKit, {None, 7273, SortDialogType::AbilityKit, 1, nothing}},
        {IconListKind::Ability, {None, 3412, SortDialogType::SymbolFragment, 0, nothing}},
    };
    return kinds.at(kind);
}

using Entry = std::shared_ptr<IconListModule::Item>;

// By what the entries hold; what holds something else comes last.
template <class T>
Comparisons<Entry> ByData(const Comparisons<std::shared_ptr<T>>& chain) {
    Comparisons<Entry> result;
    // An entry with a T counts 0 and one without counts 1, so T against something else gives 0 - 1
    // = -1 and T comes first.
    result.push_back([](const Entry& a, const Entry& b) { return int(!GetIf<T>(a->data)) - int(!GetIf<T>(b->data)); });
    for (const auto& compare : chain)
        result.push_back([compare](const Entry& a, const Entry& b) {
            // The chain compares the shared pointers themselves, hence std::get_if and not GetIf,
            // which would give the bare object.
            const auto *left = std::get_if<std::shared_ptr<T>>(&a->data), *right = std::get_if<std::shared_ptr<T>>(&b->data);
            // Mixed pairs have been decided by the first comparison, so the 0 is left for two
            // entries that both hold something else: they tie.
            return left && right ? compare(*left, *right) : 0;
        });
    return result;
}

// The same number means different orders in different dialogs, so the dialog picks the enum.
// Without a dialog, as for plain items, there is nothing to compare by.
Comparisons<Entry> GetComparisons(SortDialogType dialog, int sortType) {
    switch (dialog) {
        case SortDialogType::Character: return ByData(Data::GetMulchComparison(CharacterSortType(sortType)));
        case SortDialogType::WeaponSymbol:
        case SortDialogType::SoulSymbol: return ByData(Data::GetMulchComparison(SymbolSortType(sortType)));
        case SortDialogType::SymbolFragment: return ByData(Data::GetMulchComparison(FragmentSortType(sortType)));
        case SortDialogType::Zenbel: return ByData(Data::GetMulchComparison(ZenbelSortType(sortType)));
        case SortDialogType::AbilityKit: return ByData(Data::GetMulchComparison(AbilityKitSortType(sortType)));
        default: return {};
    }
}

// What is neither a unit nor a symbol counts as unlocked.
bool IsLocked(const IconData& data) {
    if (const auto* unit = GetIf<Data::Character>(data)) return unit->sellLock;
    const auto* symbol = GetIf<Data::Symbol>(data);
    return symbol && symbol->userLock;
}

bool IsNew(const IconData& data) {
    if (const auto* unit = GetIf<Data::Character>(data)) return unit->isNew;
    if (const auto* symbol = GetIf<Data::Symbol>(data)) return symbol->isNew;
    const auto* zenbel = GetIf<Data::Zenbel>(data);
    return zenbel && zenbel->isNew;
}

// Decides both whether an icon in the build list can be chosen and whether it may carry the wild
// fragment mark, so the two agree.
bool CanBuild(const Data::Symbol& symbol) { return symbol.PayFragment().isEnough && symbol.IsOverCostSulmet(); }

// Compares server ids, not addresses, because the party may hold another object for the same unit.
// Without a party the answer is false.
bool IsMember(const std::shared_ptr<Data::Party>& party, const Data::Character& unit) {
    return party && party->IsExistCharacter([&](const Data::Character& member) { return member.serverId == unit.serverId; });
}

}  // namespace

// Members are filled in the order of their declaration, so settings is ready when option,
// usageChecker and iconListType read it. The parameter has been moved from by then, which is why
// it goes by another name.
IconListModule::IconListModule(IconListKind kind, AnyRef owner, IIconListModule* parent, IconListSettings newSettings)
    : kind(kind),
      settings(std::move(newSettings)),
      option(settings.option | (settings.overrideOption ? 0 : KindOf(kind).defaultOption)),
      sortType(KindOf(kind).defaultSort),
      owner(std::move(owner)),
      parent(parent),
      usageChecker(settings.usage),
      iconListType(settings.iconListType) {
    // Lists of this kind show special effects whatever the settings say.
    settings.allowSpecialEffect |= kind == IconListKind::GoodbyeCharacter;
    // Given entries are moved out, so settings.items is of no use afterwards. An empty vector
    // still counts as given and makes an empty list; what the player owns is listed just when the
    // optional itself is empty.
    UpdateItems(settings.items ? std::move(*settings.items) : KindOf(kind).list(settings));
}

void IconListModule::UpdateItems(std::vector<IconData> newItems) {
    items.clear();
    // Compares whatever the variant holds with its default value, so both a monostate and a null
    // pointer are left out. A null from GetIf therefore means, from here on, that the entry holds
    // another type.
    for (IconData& data : newItems)
        if (!std::visit([](const auto& one) { return one == std::decay_t<decltype(one)>(); }, data)) {
            // Has to be read before the data is moved away. It is also a snapshot: the icon keeps
            // its New mark for this filling of the list, even if the flag on the object is taken
            // back meanwhile.
            const bool isNew = IsNew(data);
            items.push_back(std::make_shared<Item>(Item{std::move(data), isNew}));
        }
    Sort(sortType, isAscendingSort);
    // The selected entries and the scroll position belong to the former contents, so both are
    // dropped with them.
    ClearMultiSelect();
    position.reset();
    SetupViewListPre();
}

void IconListModule::Sort(int newSortType, bool isAscending) {
    sortType = newSortType;
    isAscendingSort = isAscending;
    // A Mix list with DisableSort keeps the order in which it was given. For other kinds the flag
    // does not stop this step; it keeps them out of the stored orders.
    if (kind != IconListKind::Mix || !Has(IconListOption::DisableSort))
        ListUtility::Sort(items, GetComparisons(sortDialogType(), sortType));
    // The comparisons know one direction, so the other is had by turning the whole list round,
    // ties included.
    if (!isAscendingSort) std::ranges::reverse(items);
    // Comes last so that the place outranks the order, and is stable so that the order survives
    // within a place: A, B, C with places 1, 0, 1 become B, A, C.
    if (settings.place) std::ranges::stable_sort(items, {}, [this](const Entry& entry) { return settings.place(entry->data); });
}

void IconListModule::OnClick(int index) {
    // GetParent gives null once the owner is gone, and the raw parent pointer must not be used
    // then.
    if (!GetParent()) return;
    // The remove button arrives as -1, which is out of range, and is passed on with empty data.
    if (!ListUtility::IsInRange(items, index)) return parent->OnClickIcon(index, {});
    // A copy of the pointer keeps the entry alive while the parent handles the click, since it may
    // refill the list and so clear items.
    const std::shared_ptr<Item> item = items[size_t(index)];
    if (Has(IconListOption::MultiSelectMode)) {
        // Flag and selectList change together, and before the parent is told, so that it finds the
        // new selection already in place.
        item->select = !item->select;
        if (item->select) selectList.push_back(item);
        else std::erase(selectList, item);
    }
    parent->OnClickIcon(index, item->data);
}

// The first case that fits wins. A build list hands the touch to its parent like an ordinary
// click, because a symbol that cannot be built yet may still be picked. After that a full
// selection is named before any reason that concerns the entry, and the kind's own text is the
// last resort.
bool IconListModule::OnClickDisable(int index) {
    constexpr int Full = 3239, NoMore = 3240;
    const Kind& row = KindOf(kind);
    if (kind == IconListKind::BuildSymbol && GetParent())
        parent->OnClickIcon(index, ListUtility::IsInRange(items, index) ? items[size_t(index)]->data : IconData());
    else if (Has(IconListOption::MultiSelectMode) && isMultiSelectCapacityOver())
        Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonClose, Full, NoMore);
    else if (tellWhyNot && ListUtility::IsInRange(items, index)) tellWhyNot(items[size_t(index)]->data);
    else if (row.disabledClickHeader)
        Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonClose, row.disabledClickHeader, row.disabledClickText);
    else return false;
    return true;
}

void IconListModule::ClearMultiSelect() {
    for (const auto& item : items) item->select = false;
    selectList.clear();
}

// Takes the flag from what is locked and then drops whatever has lost it, so flag and list agree
// again. Nothing becomes selected by this.
void IconListModule::UpdateMultiSelect() {
    for (const auto& item : selectList) item->select &= !IsLocked(item->data);
    std::erase_if(selectList, [](const auto& item) { return !item->select; });
}

int IconListModule::itemNumMax() const {
    if (IsSymbol()) return ItemUtility::GetSymbolBoxMax(true);
    if (kind == IconListKind::Zenbel) return ItemUtility::GetZenbelBoxMax();
    // Leans on the order of the enum, where Character, GoodbyeCharacter and Mix stand first. Kinds
    // without a box, such as Item, give 0.
    return kind <= IconListKind::Mix ? ItemUtility::GetCharacterBoxMax(true) : 0;
}

bool IconListModule::isMultiSelectCapacityOver() const {
    auto constant = [](uint32_t uid) { return int(RowOrEmpty(Accessor::Constant, uid).value); };
    // An override of 0 counts as a limit, while the default of -1 leaves the choice to the kind.
    // Symbol lists, for example, get 50.
    const int capacity = multiSelectCapacityOverride >= 0         ? multiSelectCapacityOverride
                         : kind <= IconListKind::GoodbyeCharacter ? constant(CONSTANT::CharacterBulkDepartureMaxNum)
                         : kind == IconListKind::Zenbel           ? constant(CONSTANT::ZenbelMultiSelectMaxNum)
                                                                  : DefaultCapacity;
    // True as soon as the limit is reached, not when it is passed: with 50 allowed, the 50th
    // selected entry makes it full.
    return int(selectList.size()) >= capacity;
}

std::string IconListModule::tabName() const {
    constexpr int Souls = 3409;
    // The kind is tested as well, because symbolType has some value in the settings of other lists
    // too.
    return MessageManager::GetMessage(IsSymbol() && settings.symbolType == Data::SymbolType::Soul ? Souls : KindOf(kind).tabName);
}

// Besides choosing the comparisons, this is part of the key for stored orders, so weapons and
// souls keep separate ones under the same setting.
SortDialogType IconListModule::sortDialogType() const {
    return IsSymbol() && settings.symbolType == Data::SymbolType::Soul ? SortDialogType::SoulSymbol : KindOf(kind).dialog;
}

int IconListModule::GetSortMessageId() const {
    switch (sortDialogType()) {
        case SortDialogType::Character: return Data::GetMessageId(CharacterSortType(sortType));
        case SortDialogType::WeaponSymbol:
        case SortDialogType::SoulSymbol: return Data::GetMessageId(SymbolSortType(sortType));
        // Abilities borrow the fragments' dialog type in the table but have no name for their
        // order.
        case SortDialogType::SymbolFragment: return kind == IconListKind::Ability ? 0 : Data::GetMessageId(FragmentSortType(sortType));
        case SortDialogType::Zenbel: return Data::GetMessageId(ZenbelSortType(sortType));
        case SortDialogType::AbilityKit: return Data::GetMessageId(AbilityKitSortType(sortType));
        default: return 0;
    }
}

// The pointer to member says which field of the request takes the ids, so one function serves
// three calls. Without ids nothing is sent. The answer is ignored, and with Nobody as owner the
// request is not tied to the list.
template <class Api, class Id>
static void TellSeen(List<Id> ids, List<Id> Api::Request::* list) {
    if (ids.empty()) return;
    Api api;
    api.request.*list = std::move(ids);
    Global::networkManager().Connect(api, Owner::Nobody(), [](Api&) {});
}

void IconListModule::RequestUnsetNewFlagAPI() {
    List<int32_t> units, symbols;
    List<uint32_t> zenbels;
    for (const auto& item : items) {
        // Asks the object itself and not the snapshot in the entry, so what has ceased to be new
        // since the list was filled is not reported again.
        if (!IsNew(item->data)) continue;
        if (const auto* unit = GetIf<Data::Character>(item->data)) units.push_back(unit->serverId);
        // Symbols are reported from symbol lists alone, whereas units and Zenbel are reported from
        // whatever list holds them.
        if (const auto* symbol = GetIf<Data::Symbol>(item->data); symbol && IsSymbol()) symbols.push_back(symbol->serverId);
        if (const auto* zenbel = GetIf<Data::Zenbel>(item->data)) zenbels.push_back(uint32_t(zenbel->serverId));
    }
    TellSeen<ApiCharacterAlreadyread>(std::move(units), &ApiCharacterAlreadyread::Request::target_user_character_ids);
    TellSeen<ApiSymbolConfirmed>(std::move(symbols), &ApiSymbolConfirmed::Request::user_symbol_ids);
    TellSeen<ApiZenbelAlreadyread>(std::move(zenbels), &ApiZenbelAlreadyread::Request::target_zenbel_ids);
}

void UpdateSortData(const IconListModules& modules) {
    for (const auto& module : modules) {
        if (module->Has(IconListOption::DisableSort)) continue;
        const auto [id, dialog] = std::pair(module->settings.settingId, module->sortDialogType());
        auto sort = Data::LocalData::Instance().sortDataManager->TryGetData(id, dialog);
        if (sort && !SortDialogSceneScript::Offers(dialog, sort->sortType))
            sort = Data::SortDataFactory::Create(id, dialog);  // of an earlier version
        // With nothing stored, the module keeps the order it has, which at first is the default of
        // its kind.
        if (sort) module->Sort(sort->sortType, sort->isAscendingOrder);
    }
}

void SaveSortData(const IconListModules& modules) {
    auto& orders = *Data::LocalData::Instance().sortDataManager;
    for (const auto& module : modules)
        if (!module->Has(IconListOption::DisableSort))
            orders.Update(module->settings.settingId, {module->sortDialogType(), module->sortType, module->isAscendingSort});
    // Written once, after the orders of all the modules have been entered.
    orders.Save();
}

// --- Icons

void IconListModule::UpdateIcon(int index, IconSet& icon, bool statusOnly) {
    if (!ListUtility::IsInRange(items, index)) return;
    const std::shared_ptr<Item> item = items[size_t(index)];
    // The later casts to UnitIcon and ItemIcon are unchecked and depend on this choice, so both
    // must go by the same test.
    IconBase& shown = icon.GetIcon(GetIf<Data::Character>(item->data) ? IconType::Unit : IconType::Item);
    if (!statusOnly) ShowData(item->data, shown);
    // A getStatus of the list's own goes before the parent. If there is neither, or the owner is
    // gone, the default status applies, in which an entry can be chosen.
    ShowStatus(*item, shown, getStatus ? getStatus(item->data) : GetParent() ? parent->GetStatus(item->data) : IconStatus());
}

void IconListModule::ShowData(const IconData& data, IconBase& icon) {
    icon.Setup(data);
    // An icon may have shown another entry before, and ShowSymbolMarks does not touch every mark
    // in each case, so old ones have to go first.
    icon.ClearEventMarks();
    // Units leave before the setting is tested, because ShowUnitMarks tests it itself and its last
    // mark does not depend on it.
    if (const auto* unit = GetIf<Data::Character>(data)) return ShowUnitMarks(*unit, static_cast<UnitIcon&>(icon));
    if (!settings.allowSpecialEffect) return;
    if (const auto* symbol = GetIf<Data::Symbol>(data)) ShowSymbolMarks(*symbol, icon, GetVisibleMarks(symbol->uid));
    // A fragment is marked like the symbol it belongs to, except that the ant coin mark is taken
    // off again.
    if (const auto* item = GetIf<Data::DataItem>(data); item && kind == IconListKind::Fragment) {
        ShowSymbolMarks(Data::Symbol(ItemUtility::SymbolFragmentIdToSymbolId(item->itemId)), icon);
        icon.SetMark(IconMark::AntCoinGainEffect, false);
    }
}

void IconListModule::ShowUnitMarks(const Data::Character& unit, UnitIcon& icon) const {
    const auto ranking = DataUtility::GetRankingIconDisplayType();
    // Outside Mix, or while no ranking is shown, the icon works out its own marks. A Mix list
    // during a ranking gets just the three that are asked for below.
    if (settings.allowSpecialEffect && (kind != IconListKind::Mix || ranking == DataUtility::RankingDisplayType::None))
        icon.SetSpecialIcon();
    else if (settings.allowSpecialEffect) {
        const auto visible = DataUtility::GetBonusIconVisibleInRankingList(unit.baseId(), ranking);
        icon.SetMark(IconMark::DropEffect, visible.drop);
        icon.SetMark(IconMark::MorvaBonusEffect, visible.morva);
        icon.SetMark(IconMark::RodBonusEffect, visible.rod);
    }
    if (kind == IconListKind::Mix) return;

    // In which of the guild league's parties it stands matters where these are shown.
    using enum DataUtility::PartyStrengthType;
    const auto shown = DataUtility::GetPartyStrengthType();
    const EditPartyDataCache* edited = EditPartyDataCache::Instance();
    const GlobalData& session = GlobalData::Instance();
    // False as well when no party is being edited, so both pointers are tested before the number.
    auto isEdited = [&](int64_t partyNumber) {
        return edited && edited->currentEditParty() && edited->currentEditParty()->number == partyNumber;
    };
    // On the two guild league screens the icon is set regardless. Elsewhere it takes an edited
    // party that the session uses there: with 7 for attack and 9 for defence, editing 7 or 9 sets
    // it and editing 3 does not.
    if (shown == RodAttack || shown == RodDefence ||
        (shown == Other && (isEdited(session.using_party_number_rod_attack) || isEdited(session.using_party_number_rod_defence))))
        icon.SetRodIcon();
}

// Where rankings are shown, only what counts there is marked.
SymbolUtility::BonusIconVisible IconListModule::GetVisibleMarks(uint32_t symbolUid) const {
    using enum DataUtility::RankingDisplayType;
    if (kind != IconListKind::Mix) return SymbolUtility::GetBonusIconVisible(symbolUid);
    const auto ranking = DataUtility::GetRankingIconDisplayType();
    // Without a ranking everything is visible. In the Ant ranking, for example, ant alone is true
    // and the other four are false.
    const bool isNone = ranking == None;
    return {.morvaBonus = isNone || ranking == PartyVsMorvaQuest,
            .raidScore = isNone,
            .ant = isNone || ranking == Ant,
            .drop = isNone,
            .exp = isNone};
}

void ShowSymbolMarks(const Data::Symbol& symbol, IconBase& icon, const SymbolUtility::BonusIconVisible& visible) {
    // If the ability is not active, these four marks stay as they were, so callers clear the event
    // marks beforehand.
    if (SymbolUtility::IsActiveLimitedAbility(symbol.uid)) {
        icon.SetMark(IconMark::AntCoinGainEffect, visible.ant && SymbolUtility::IsAntCoinGainRateBoost(symbol.uid));
        icon.SetMark(IconMark::EventGainEffect, visible.drop && SymbolUtility::IsEventGainRateBoost(symbol.uid));
        icon.SetMark(IconMark::ExperienceEffect, visible.exp && SymbolUtility::IsExpGainRateBoost(symbol.uid));
        icon.SetMark(IconMark::RaidScoreGainEffect, visible.raidScore && SymbolUtility::IsRaidScoreGainRateBoost(symbol.uid));
    }
    icon.SetMark(IconMark::AntBonusEffect, visible.ant && symbol.status.hasAntBonus);
    icon.SetMark(IconMark::MorvaBonusEffect, visible.morvaBonus && symbol.status.hasMorvaBonus);
}

void ShowEventMarks(IconBase& icon) {
    icon.ClearEventMarks();
    // The icon comes from outside the list here, so its type is not known and has to be checked.
    // It must have been set up already, as the marks below are drawn from the data it holds.
    if (auto* unit = dynamic_cast<UnitIcon*>(&icon)) unit->SetSpecialIcon();
    if (const auto* symbol = GetIf<Data::Symbol>(icon.GetData())) ShowSymbolMarks(*symbol, icon);
    if (const auto* item = GetIf<Data::DataItem>(icon.GetData()); item && ItemUtility::IsSymbolFragment(item->itemId))
        ShowSymbolMarks(Data::Symbol(ItemUtility::SymbolFragmentIdToSymbolId(item->itemId)), icon);
}

void IconListModule::ShowStatus(const Item& item, IconBase& icon, const IconStatus& status) {
    const bool isSelected = Has(IconListOption::MultiSelectMode) && item.select;
    const auto* symbol = GetIf<Data::Symbol>(item.data);
    if (symbol) icon.SetMark(IconMark::Lock, symbol->userLock);
    // A build list works out for itself what can be chosen and ignores activate for symbols.
    const bool isActive = kind == IconListKind::BuildSymbol && symbol ? CanBuild(*symbol) : status.activate;
    // A selected entry stays touchable even when the selection is full, or it could not be taken
    // back: at 50 of 50 the chosen ones still react and the others do not.
    icon.SetIntalactable(isSelected || (isActive && !isMultiSelectCapacityOver()));
    icon.SetMark(IconMark::Rarity, !settings.hideRarity && !status.hideRarity);
    icon.SetMark(IconMark::New, status.isNew || (item.isNew && !Has(IconListOption::IgnoreAutoNewIcon)));
    icon.SetMark(IconMark::MultiSelect, isSelected);
    // The preset of the kind brings DisablePossession, so a Mix list shows the panel only if
    // overrideOption leaves that out. The screen then has to fill isPossessed, which is false by
    // default.
    icon.SetMark(IconMark::PossessionPanel, kind == IconListKind::Mix && !Has(IconListOption::DisablePossession) && !status.isPossessed);
    if (const auto* unit = GetIf<Data::Character>(item.data)) ShowUnitStatus(*unit, static_cast<UnitIcon&>(icon), status);
    else ShowThingStatus(item.data, static_cast<ItemIcon&>(icon), status);
}

void IconListModule::ShowUnitStatus(const Data::Character& unit, UnitIcon& icon, const IconStatus& status) {
    // A text chosen by the screen goes first; otherwise the line follows the current order, so
    // that the units show what they are sorted by.
    const auto line = status.dispStatus == UnitIcon::StatusText::None ? UnitIcon::GetDispStatusBySortType(CharacterSortType(sortType))
                                                                      : status.dispStatus;
    // One number carries both choices, the text line plus the frame, with None standing in for the
    // frame where use is not to be shown.
    icon.SetDisplayType(int(line) + int(Has(IconListOption::IgnoreOrganizedFrame) ? OrganizedFrame::None : FindFrame(unit)));
    icon.SetMark(IconMark::Max, status.isMax && !(kind == IconListKind::Mix && Has(IconListOption::IgnoreOrganizedFrame)));
    icon.SetMark(IconMark::TypeBoost, status.isTypeBoost);
    icon.SetLock(unit.sellLock);
    icon.SetCautionText(status.cautionText);
    if (kind != IconListKind::Mix) icon.SetBonusFlag();
}

// Where it is used, as far as that concerns the screen.
OrganizedFrame IconListModule::FindFrame(const Data::Character& unit) {
    using enum DataUtility::IconListType;
    const auto id = uint32_t(unit.serverId);
    // Asks about one use alone, so a unit that is used elsewhere gets no frame on screens where
    // that does not matter.
    auto only = [&](OrganizedFrame frame) { return usageChecker.IsUsedIn(frame, id) ? frame : OrganizedFrame::None; };
    // A Mix list looks at any use and disregards iconListType.
    if (kind == IconListKind::Mix) return usageChecker.FindFrame(id);
    switch (iconListType) {
        case Party: {
            // Taken from the party being edited and not from the usage cache, so changes that are
            // not stored yet show at once.
            const EditPartyDataCache* edited = EditPartyDataCache::Instance();
            return edited && IsMember(edited->currentEditParty(), unit) ? OrganizedFrame::Party : OrganizedFrame::None;
        }
        case PlayerInfo:
            return only(settings.settingId == ICONLISTSETTING::CommonHeaderAvatar ? OrganizedFrame::Avatar : OrganizedFrame::Home);
        case Support: return only(OrganizedFrame::Support);
        case Morva:
        case MorvaSortie:
            return IsMember(Data::LocalData::Instance().temporary->cacheRaidPreset, unit) ? OrganizedFrame::Morva : OrganizedFrame::None;
        default: return usageChecker.FindFrame(id);
    }
}

void IconListModule::ShowThingStatus(const IconData& data, ItemIcon& icon, const IconStatus& status) {
    const bool isAbility = kind == IconListKind::Ability || kind == IconListKind::AbilityKit;
    icon.SetMark(IconMark::Using, status.isUsing);
    if (const auto* symbol = GetIf<Data::Symbol>(data)) {
        // A known character is named as the user; with characterId 0 the general text has to do.
        if (status.isUsing)
            icon.SetUsingText(status.characterId ? MessageUtility::GetCharacterName(status.characterId)
                                                 : MessageManager::GetMessage(InUse));
        // In other lists sortType belongs to another enum and would be misread as an order of
        // symbols, so 0 is passed there.
        icon.SetStatusTextByType(SymbolSortType(IsSymbol() ? sortType : 0));
        // In a build list the mark needs both a symbol that can be built and wild fragments in its
        // payment: 3 of them show it, 0 do not. Other lists leave it to the screen.
        const bool isWild = kind == IconListKind::BuildSymbol ? CanBuild(*symbol) && symbol->PayFragment().useWildFragment > 0
                                                              : status.isVisibleOmnipotentIcon;
        icon.SetMark(IconMark::Omnipotent, isWild);
    } else if (GetIf<Data::Zenbel>(data)) {
        // The text is set even if the Zenbel is not in use; whether it counts is up to the Using
        // mark set above.
        icon.SetUsingText(status.usingText.empty() ? MessageManager::GetMessage(InUse) : status.usingText);
        if (kind == IconListKind::Zenbel) icon.SetStatusTextByType(ZenbelSortType(sortType));
    } else if (isAbility) {
        struct Use {
            bool holds;
            int message;
            Color color;
        };
        // The order is the priority, as the first one that holds is shown: an ability that is in
        // use and also has isLvRelease gets message 7400, not 7402.
        const Use uses[] = {{status.isUsing, 7400, TextColor::Warning},
                            {status.isUsingOtherZenbel, 7404, TextColor::Gain},
                            {status.isLvRelease, 7402, TextColor::Gain},
                            {status.isPtRelease, 7403, TextColor::Gain},
                            {status.isSameCategory, 7401, TextColor::Gain}};
        const auto* use = std::ranges::find(uses, true, &Use::holds);
        // Replaces the mark set at the top, since for abilities any of the five reasons calls for
        // the panel, not just isUsing.
        icon.SetMark(IconMark::Using, use != std::end(uses));
        if (use != std::end(uses)) icon.SetUsingText(MessageManager::GetMessage(use->message), use->color);
        icon.SetMark(IconMark::Exclamation, status.isUpdate);
    }
}

}  // namespace Orvane

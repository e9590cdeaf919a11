// One list of the player's things, for one tab of the icon list:
//
//     auto units = std::make_shared<IconListModule>(IconListKind::Character, this, IconListSettings{
//         .settingId = ICONLISTSETTING::CharacterList, .allowSpecialEffect = true});
//     list.Open(SceneId, [this] { … }, {units});
//
// It outlives the list's openings, with its order, what is selected and where it was scrolled to. The kinds
// differ by a row of a table, and in what their data makes of an icon.
#pragma once

#include "core/ListUtility.h"
#include "data/CharacterUsageChecker.h"
#include "data/SortData.h"
#include "data/SymbolUtility.h"
#include "screens/icons/IconSetSceneScript.h"

namespace Orvane {

namespace Data {
enum class SymbolType;
}
namespace DataUtility {
enum class IconListType;
}

enum class IconListKind {
    Character,
    GoodbyeCharacter,
    Mix,
    Symbol,
    BuildSymbol,
    DisassemblySymbol,
    SaleSymbol,
    Zenbel,
    Item,
    Fragment,
    AbilityKit,
    Ability
};

namespace IconListOption {
enum : uint32_t {
    None = 0,
    DisableSort = 1,
    DisableDetail = 2,
    MultiSelectMode = 4,
    CountOnly = 8,               // without the number that there may be
    IgnoreAutoNewIcon = 16,      // only the screen says what is new
    IgnoreOrganizedFrame = 32,   // not where units are used
    DisablePossession = 64,
    CharacterNumText = 1024,
    SymbolTotalView = 1048576,   // besides, all symbols together
    PresetDefault = DisablePossession,
    PresetSymbol = SymbolTotalView | DisablePossession | CountOnly,
    PresetItem = DisablePossession | CountOnly | DisableDetail | DisableSort,
    PresetFragment = DisablePossession | CountOnly | DisableDetail,
};
}

// How an entry stands with the screen that shows the list.
struct IconStatus {
    bool activate = true;  // can be chosen
    bool isNew = false, isMax = false, isTypeBoost = false;
    bool isPossessed = false;
    bool hideRarity = false;  // without its stars
    UnitIcon::CautionText cautionText = UnitIcon::CautionText::None;
    UnitIcon::StatusText dispStatus = UnitIcon::StatusText::None;  // none: what the list is sorted by
    bool isUsing = false;
    uint32_t characterId = 0;  // who uses it
    std::string usingText{};
    bool isVisibleOmnipotentIcon = false;
    bool isSameCategory = false, isUsingOtherZenbel = false, isLvRelease = false, isPtRelease = false, isUpdate = false;  // of abilities
};

class IIconListModule {
public:
    virtual ~IIconListModule() = default;
    virtual void OnClickIcon(int index, const IconData& data) = 0;  // no data: the remove button
    virtual IconStatus GetStatus(const IconData&) { return {}; }
};

struct IconListSettings {
    uint32_t settingId = 0;                         // a row of `IconListSetting`, which keeps the order
    std::optional<std::vector<IconData>> items{};   // none: what the player owns of the kind
    uint32_t option = 0;
    bool overrideOption = false;                    // leaves out what the kind adds
    Data::SymbolType symbolType{};
    bool hideRarity = false, allowSpecialEffect = false;
    CharacterUsageChecker::Sources usage{};
    DataUtility::IconListType iconListType{};  // which uses of a unit matter; none: all
    std::function<uint64_t(const IconData&)> place{};  // whatever the order, entries with a lower one come first
};

class IconListModule {
public:
    static constexpr int RemoveButtonIndex = -1;

    template <class Parent>
    IconListModule(IconListKind kind, Parent* parent, IconListSettings settings)
        : IconListModule(kind, AnyRef(parent), parent, std::move(settings)) {}
    IconListModule(IconListKind kind, AnyRef owner, IIconListModule* parent, IconListSettings settings);

    struct Item {
        IconData data;
        bool isNew = false, select = false;
    };
    using Items = std::vector<std::shared_ptr<Item>>;
    Items items, selectList;  // share their entries

    void UpdateItems(std::vector<IconData> newItems);
    void Sort(int newSortType, bool isAscending);
    void SetupViewListPre() { usageChecker.UpdateCache(); }
    void OnClick(int index);
    bool OnClickDisable(int index);  // false: such a click means nothing here
    void ClearMultiSelect();
    void UpdateMultiSelect();  // drops what has been locked meanwhile
    void UpdateIcon(int index, IconSet& icon, bool statusOnly);
    void RequestUnsetNewFlagAPI();

    bool Has(uint32_t flags) const { return (option & flags) != 0; }
    bool IsSymbol() const { return kind >= IconListKind::Symbol && kind <= IconListKind::SaleSymbol; }
    int itemNum() const { return int(items.size()); }
    int itemNumMax() const;
    bool isMultiSelectCapacityOver() const;
    std::string tabName() const;
    SortDialogType sortDialogType() const;
    int GetSortMessageId() const;

    const IconListKind kind;
    IconListSettings settings;
    uint32_t option;
    int sortType;
    bool isAscendingSort = true;
    int noContentMessageId = 0;
    int multiSelectCapacityOverride = -1;
    std::optional<Vector2> position;  // where it was scrolled to
    std::function<IconStatus(const IconData&)> getStatus;  // for lists without a screen of their own
    std::function<void(const IconData&)> tellWhyNot;       // when an entry is touched that cannot be chosen

private:
    void ShowData(const IconData& data, IconBase& icon);
    void ShowUnitMarks(const Data::Character& unit, UnitIcon& icon) const;
    SymbolUtility::BonusIconVisible GetVisibleMarks(uint32_t symbolUid) const;
    void ShowStatus(const Item& item, IconBase& icon, const IconStatus& status);
    void ShowUnitStatus(const Data::Character& unit, UnitIcon& icon, const IconStatus& status);
    void ShowThingStatus(const IconData& data, ItemIcon& icon, const IconStatus& status);
    OrganizedFrame FindFrame(const Data::Character& unit);
    IIconListModule* GetParent() const { return owner ? parent : nullptr; }

    AnyRef owner;
    IIconListModule* parent;
    CharacterUsageChecker usageChecker;
    DataUtility::IconListType iconListType;
};
using IconListModules = std::vector<std::shared_ptr<IconListModule>>;

// What a symbol does better, as far as it may be seen where it is shown.
void ShowSymbolMarks(const Data::Symbol& symbol, IconBase& icon,
                     const SymbolUtility::BonusIconVisible& visible = {true, true, true, true, true});

// Of whoever or whatever is offered: what it brings in the events that run.
void ShowEventMarks(IconBase& icon);

// The player's orders outlive the lists.
void UpdateSortData(const IconListModules& modules);
void SaveSortData(const IconListModules& modules);

}  // namespace Orvane

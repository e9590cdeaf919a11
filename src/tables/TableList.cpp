/*
 * Expands tables/List.inc three times, with TABLE defined anew each time: into the accessor
 * objects, the TableInfo rows and the lists of named numbers. The enum in TableList.h comes from
 * the same list, so a table's TableNumber is also its index in TableList(). The headers included
 * here must declare each record and accessor that the list names.
 */
#include "tables/TableList.h"

#include "core/Record.h"
#include "tables/Achievement.h"
#include "tables/Ant.h"
#include "tables/Battle.h"
#include "tables/Character.h"
#include "tables/CharacterGrowth.h"
#include "tables/CharacterVoice.h"
#include "tables/Factor.h"
#include "tables/Gacha.h"
#include "tables/Guild.h"
#include "tables/Item.h"
#include "tables/Morva.h"
#include "tables/Quest.h"
#include "tables/QuestMap.h"
#include "tables/Rod.h"
#include "tables/Scenario.h"
#include "tables/Scenes.h"
#include "tables/Shop.h"
#include "tables/Skill.h"
#include "tables/Sound.h"
#include "tables/Symbol.h"
#include "tables/System.h"
#include "tables/Text.h"
#include "tables/Tutorial.h"
#include "tables/UI.h"
#include "tables/UISprite.h"
#include "tables/Zenbel.h"
#include "tables/ZenbelAbility.h"

namespace Orvane {
namespace {

template <class Record>
constexpr std::string_view ConstantsOf() {
    // A record without CONSTANTS, such as SMUTFILTER, gets the empty view below. In NamedNumbers()
    // it still has its entry.
    if constexpr (requires { Record::constants; }) return Record::constants;
    return {};
}

}  // namespace

namespace Accessor {
// A const object is local to its file by default: the extern declarations in the table headers
// give these external linkage. With constinit they are ready before any dynamic initialization
// runs.
#define TABLE(Kind, name, record) constinit const Kind<record> name{TableNumber::name};
#include "tables/List.inc"
#undef TABLE
}  // namespace Accessor

std::span<const TableInfo> TableList() {
    // These hide the templates of the same names, so the Kind that chose a template above becomes
    // isKeyed here.
    static constexpr bool KeyedTable = true, RowTable = false;
    static constexpr TableInfo tables[] = {
#define TABLE(Kind, name, record) {#name, #record, Kind, &Described::Of<record>::type},
#include "tables/List.inc"
#undef TABLE
    };
    return tables;
}

// A record that several tables share would come up once for each of them, so a search by name
// takes the first match.
std::span<const std::pair<std::string_view, std::string_view>> NamedNumbers() {
    static constexpr std::pair<std::string_view, std::string_view> numbers[] = {
#define TABLE(Kind, name, record) {#record, ConstantsOf<record>()},
#include "tables/List.inc"
#undef TABLE
#define NUMBERS(type) {#type, type::constants}
        NUMBERS(ASSETBUNDLEDOWNLOADTYPE), NUMBERS(BATTLECONDITIONCATEGORY), NUMBERS(CHAPTERTITLECONSTANT),
        NUMBERS(CHARACTERVOICECONSTANT),  NUMBERS(DOWNLOADEXECUTETYPE),     NUMBERS(ENUMERATION),
        NUMBERS(FACTORCATEGORY),          NUMBERS(GACHAENUMERATION),        NUMBERS(ITEMCATEGORYTABLE),
        NUMBERS(ITEMENUMERATION),         NUMBERS(MORVAENUMERATION),        NUMBERS(QUESTENUMERATION),
        NUMBERS(SCENARIOCONSTANT),        NUMBERS(SHOPENUMERATION),         NUMBERS(SYMBOLENUMERATION),
        NUMBERS(TUTORIALENUMERATION),     NUMBERS(ZENBELENUMERATION),
#undef NUMBERS
    };
    // The array is static, so the span stays valid after the return.
    return numbers;
}

}  // namespace Orvane

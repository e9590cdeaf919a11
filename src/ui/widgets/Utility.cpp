/*
 * Turns game values into sprite names, mostly by choosing a row number and reading the name from
 * the texture table. Plain values index a small array of rows, with a fallback for those outside
 * it. Units, party sets and symbols instead walk the rows of a settings table and keep the last
 * one that fits, so there the order of the rows decides the look. Nothing is kept between calls.
 */
#include "ui/widgets/Utility.h"

#include "data/Character.h"
#include "data/MessageManager.h"
#include "data/StringUtility.h"
#include "data/Symbol.h"
#include "tables/Accessor.h"
#include "tables/Morva.h"
#include "tables/Symbol.h"
#include "tables/UISprite.h"

namespace Orvane::UI::Utility {
namespace {

// One of several rows that belong together; outside them, the row for everything else.
template <size_t count>
std::string Pick(const std::array<uint32_t, count>& rows, int index, uint32_t otherwise = TEXTURE::None) {
    // The range is tested before the array is read, so callers may pass any number. A rank of 0
    // arrives here as -1 and gets the fallback row.
    const bool isKnown = index >= 0 && index < int(count);
    return GetTextureSpriteName(isKnown ? rows[size_t(index)] : otherwise);
}

std::string GetMorvaBody(uint32_t format, uint32_t uid) {
    // The table holds a pattern, and {0} in it becomes the uid without its last two digits: 1234
    // gives 12, as do all from 1200 to 1299.
    return StringUtility::ReplaceString(GetTextureSpriteName(format), "{0}", std::to_string(uid / 100));
}

}  // namespace

std::string GetTextureSpriteName(uint32_t textureUid) {
    // 0 stands for no picture and is answered without a look into the table.
    return textureUid ? std::string(RowOrEmpty(Accessor::Texture, textureUid).spriteName) : "";
}

std::string GetRankIconSpriteName(int rank, bool isSmallIcon) {
    constexpr std::array<uint32_t, 12> large{2000, 2001, 2002, 2003, 2004, 2005, 2006, 2007, 2008, 2009, 2010, 2011};
    // The small rows leave out 2109, so they can't be computed from the large ones: rank 10 is row
    // 2009 when large, but 2110 when small.
    constexpr std::array<uint32_t, 12> small{2100, 2101, 2102, 2103, 2104, 2105, 2106, 2107, 2108, 2110, 2111, 2112};
    return Pick(isSmallIcon ? small : large, rank - 1);
}

std::string GetMorvaStageRankIconName(uint32_t stageRank) {
    return stageRank ? std::string(RowOrEmpty(Accessor::MorvaStageRank, stageRank).stageRankIcon) : "";
}
std::string GetMorvaStageRankName(uint32_t stageRank) {
    if (stageRank == 0) return "";
    return MessageManager::GetMessage(int(RowOrEmpty(Accessor::MorvaStageRank, stageRank).StageRankName), MessageType::Download);
}

// The second and third rows are swapped against the order of the elements: index 1 takes 3002 and
// index 2 takes 3001. The gauge icons and the font ids below swap the same way, so the three must
// change together. Only this one has a row of its own, 3004, for an element outside the four.
std::string GetElementIconSpriteName(Element element) { return Pick<4>({3000, 3002, 3001, 3003}, ToIndex(element), 3004); }
std::string GetElementGageIconSpriteName(Element element) { return Pick<4>({4000, 4002, 4001, 4003}, ToIndex(element), 4000); }
int GetElementFontId(Element element) {
    constexpr int fonts[] = {0, 2, 1, 3};
    return IsValid(element) ? fonts[ToIndex(element)] : 0;
}

std::string GetFriendStateSpriteName(int friendStatusId) { return Pick<4>({5000, 5001, 5002, 5003}, friendStatusId, 5000); }
std::string_view GetFollowAnimationName(int friendStatusId) {
    constexpr std::string_view names[] = {"None", "Follow", "Follower", "Mutual_Follow"};
    // An unknown status counts as 0, as it does for the sprite above, so that picture and
    // animation agree.
    return names[friendStatusId >= 0 && friendStatusId < 4 ? friendStatusId : 0];
}

std::string GetArmyIconSpriteName(ArmyId army) { return Pick<3>({6000, 6001, 6002}, int(army), 6000); }
std::string GetLargeArmyIconSpriteName(ArmyId army) { return Pick<3>({6100, 6101, 6102}, int(army), 6100); }
std::string GetMorvaUpperBodySpriteName(uint32_t uid) { return GetMorvaBody(22000, uid); }
std::string GetGvGMorvaUpperBodySpriteName(uint32_t uid) { return GetMorvaBody(22001, uid); }
// Two looks only, parted above rarity 5: 5 still takes row 15018, 6 takes 15019. Cards and gacha
// part at the same place.
std::string GetIconStarName(int rarity) { return GetTextureSpriteName(rarity > 5 ? 15019 : 15018); }
std::string GetCardStarName(int rarity) { return GetTextureSpriteName(rarity > 5 ? 12019 : 12018); }
std::string GetGachaStarName(int rarity) { return GetTextureSpriteName(rarity > 5 ? 25001 : 25000); }
std::string GetTrophySpriteName(int trophy) { return Pick<4>({8000, 8001, 8002, 8003}, trophy); }
std::string GetDestinyBonusLevelSpriteName(int level) {
    return Pick<9>({28000, 28001, 28002, 28003, 28004, 28005, 28006, 28007, 28008}, level);
}

std::string GetBoostEffectIconSpriteName(BoostEffectType types) {
    using enum BoostEffectType;
    // Asked before the list, which would stop at Experience and never show the picture for both.
    if (IsMatch(types, Experience) && IsMatch(types, Bond)) return GetTextureSpriteName(TEXTURE::BoostEffectIconExpBonds);
    // The order here is the order of precedence, not that of the flag values. With ItemDrop and
    // Sulmet both set (40), ItemDrop is found first and its icon is shown.
    constexpr std::pair<BoostEffectType, uint32_t> icons[] = {
        {Experience, TEXTURE::BoostEffectIconExp},  {Bond, TEXTURE::BoostEffectIconBonds},
        {ItemDrop, TEXTURE::BoostEffectIconDrop},   {Sulmet, TEXTURE::BoostEffectIconMoney},
        {Stamina, TEXTURE::BoostEffectIconStamina}, {AntReward, TEXTURE::BoostEffectIconAntReward}};
    const auto* icon = std::ranges::find_if(icons, [&](const auto& one) { return IsMatch(types, one.first); });
    return icon == std::end(icons) ? "" : GetTextureSpriteName(icon->second);
}

// The rows of a side stand together, the rarest last.
template <class Row, class Table>
static Row FindBySideAndRarity(const Table& table, ArmyId army, int rarity) {
    // Indexed by the number of the army, so the order must follow ArmyId. An army past Chaos
    // starts at row 0 instead.
    constexpr uint32_t starts[] = {Row::Newtral, Row::Law, Row::Chaos};
    uint32_t best = 0;
    const uint32_t first = army <= ArmyId::Chaos ? starts[int(army)] : 0;
    for (uint32_t row = first; const auto* setting = table.Find(row); ++row) {
        // The first row of another army ends the walk; a row that stood apart from its own side
        // would not be reached.
        if (setting->army != int(army)) break;
        // Later rows overwrite earlier ones, so rarities must rise within a side. With rows from
        // 1, 3 and 5, a rarity of 4 ends on the row from 3. If none fits, row 0 is asked for.
        if (int64_t(setting->rarity) <= rarity) best = row;
    }
    return table[best];
}
UIUNITICONSPRITE GetUnitSpriteSetting(ArmyId army, int rarity) {
    return FindBySideAndRarity<UIUNITICONSPRITE>(Accessor::UIUnitIconSprite, army, rarity);
}
UIPARTYSETSPRITE GetPartySetSpriteSetting(ArmyId army, int rarity) {
    return FindBySideAndRarity<UIPARTYSETSPRITE>(Accessor::UIPartySetSprite, army, rarity);
}

UISYMBOLICONSPRITE GetSymbolSpriteSetting(const Data::Symbol* symbol) {
    uint32_t best = 0;
    const bool isSoul = symbol && symbol->symbolType() == Data::SymbolType::Soul;
    // Without a symbol the loop doesn't run at all, and row 0 is asked for. Otherwise it starts at
    // the block of the symbol's type, and leaves it at the first missing row or other type.
    for (uint32_t row = isSoul ? UISYMBOLICONSPRITE::Soul : UISYMBOLICONSPRITE::Weapon; symbol; ++row) {
        const auto* setting = Accessor::UISymbolIconSprite.Find(row);
        if (!setting || setting->type != int(symbol->symbolType())) break;
        // The condition must be equal here; unlike the cards below, no general row steps in when
        // it is not.
        if (setting->match == int(symbol->Row().equipCondition) && symbol->rarity() >= int(setting->rarity)) best = row;
    }
    return Accessor::UISymbolIconSprite[best];
}

std::string GetSymbolBackGroundName(const Data::Symbol* symbol) { return std::string(GetSymbolSpriteSetting(symbol).spriteBackgrond); }

UISYMBOLCARDSPRITE GetSymbolCardSpriteSetting(const Data::Symbol* symbol) {
    if (!symbol || !symbol->isValid()) return {};
    const int condition = int(symbol->Row().equipCondition);
    const uint8_t ground = RowOrEmpty(Accessor::SymbolIcon, symbol->uid).cardBgType;
    // Two candidates are kept in one pass: a row made for the symbol's equip condition, and one
    // with match 0 that serves any.
    uint32_t exact = 0, general = 0;
    // Rows of all types are mixed here, so those that don't fit are skipped rather than ending the
    // walk. Only a missing number ends it, so the rows must run from 1 without a gap.
    for (uint32_t row = 1; const auto* setting = Accessor::UISymbolCardSprite.Find(row); ++row) {
        if (setting->symbolType != int(symbol->symbolType()) || symbol->rarity() < int(setting->rarity) || setting->cardBgType != ground)
            continue;
        if (setting->match == condition) exact = row;
        else if (setting->match == 0) general = row;
    }
    // The exact row wins even if the general one asks for a higher rarity.
    return Accessor::UISymbolCardSprite[exact ? exact : general];
}
UISYMBOLCARDSPRITE GetSymbolCardSpriteSetting(uint32_t symbolUid) {
    const Data::Symbol symbol(symbolUid);
    return GetSymbolCardSpriteSetting(&symbol);
}

}  // namespace Orvane::UI::Utility

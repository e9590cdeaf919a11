// The pictures that stand for values of the game. An empty name: there is none.
#pragma once

#include "data/Enumerations.h"

namespace Orvane {

struct UIPARTYSETSPRITE;
struct UISYMBOLCARDSPRITE;
struct UISYMBOLICONSPRITE;
struct UIUNITICONSPRITE;
namespace Data {
class Symbol;
enum class SymbolType;
}  // namespace Data

// What a quest gives more of to some units.
enum class BoostEffectType { None = 0, Stamina = 2, Experience = 4, Sulmet = 8, Bond = 16, ItemDrop = 32, AntReward = 64 };

namespace UI::Utility {

std::string GetTextureSpriteName(uint32_t textureUid);  // of a row of `Texture`

std::string GetRankIconSpriteName(int rank, bool isSmallIcon);
std::string GetMorvaStageRankIconName(uint32_t stageRank);
std::string GetMorvaStageRankName(uint32_t stageRank);
std::string GetElementIconSpriteName(Element element);
std::string GetElementGageIconSpriteName(Element element);
int GetElementFontId(Element element);
std::string GetFriendStateSpriteName(int friendStatusId);
std::string_view GetFollowAnimationName(int friendStatusId);
std::string GetArmyIconSpriteName(ArmyId army);
std::string GetLargeArmyIconSpriteName(ArmyId army);
std::string GetMorvaUpperBodySpriteName(uint32_t morvaCharacterUid);
std::string GetGvGMorvaUpperBodySpriteName(uint32_t morvaCharacterUid);
std::string GetIconStarName(int rarity);
std::string GetCardStarName(int rarity);
std::string GetGachaStarName(int rarity);
std::string GetTrophySpriteName(int trophy);
std::string GetDestinyBonusLevelSpriteName(int level);
constexpr bool IsMatch(BoostEffectType types, BoostEffectType one) { return (int(types) & int(one)) != 0; }
std::string GetBoostEffectIconSpriteName(BoostEffectType types);  // of several, the one that counts most

// The looks of icons and cards, by the rarity from which each holds.
UIUNITICONSPRITE GetUnitSpriteSetting(ArmyId army, int rarity);
UIPARTYSETSPRITE GetPartySetSpriteSetting(ArmyId army, int rarity);
UISYMBOLICONSPRITE GetSymbolSpriteSetting(const Data::Symbol* symbol);
std::string GetSymbolBackGroundName(const Data::Symbol* symbol);
UISYMBOLCARDSPRITE GetSymbolCardSpriteSetting(const Data::Symbol* symbol);
UISYMBOLCARDSPRITE GetSymbolCardSpriteSetting(uint32_t symbolUid);

}  // namespace UI::Utility
}  // namespace Orvane

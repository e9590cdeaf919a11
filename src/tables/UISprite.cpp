/*
 * Hands each field of the six picture tables to RECORD, in the order the header declares them.
 * Spellings such as spriteBackgrond follow the members letter for letter, so a rename has to reach
 * both places.
 */
#include "tables/UISprite.h"

#include "core/Record.h"

namespace Orvane {

RECORD(TEXTURE, uid, spriteName);
RECORD(UICHARACTERCARDSPRITE, army, rarity, spriteFrame, materialFrame, spriteRover, spriteBackgrond);
RECORD(UIPARTYSETSPRITE, army, rarity, spriteFrame, spriteFriendReword, spriteFrameFriendSelect, spriteBackgrond, spriteFateBranch);
RECORD(UISYMBOLCARDSPRITE, symbolType, match, rarity, spriteFrame, materialFrame, spriteRover, spriteBackgrond, cardBgType);
RECORD(UISYMBOLICONSPRITE, type, match, rarity, spriteFrame, spriteEffect, spriteBackgrond);
RECORD(UIUNITICONSPRITE, army, rarity, spriteFrame, spriteElementFrame, spriteBackgrond, spriteFateBranch);

}  // namespace Orvane

/*
 * Describes the texture record and those that pair army, match or rarity with the sprites of cards
 * and icons.
 */
#include "tables/UISprite.h"

#include "tables/fields/Describe.h"

namespace Orvane {

// spriteBackgrond is spelled so in the structs; offsetof and the stored name both take it from
// here.
FIELDS(TEXTURE, uid, spriteName)
FIELDS(UICHARACTERCARDSPRITE, army, rarity, spriteFrame, materialFrame, spriteRover,
       spriteBackgrond)
FIELDS(UIPARTYSETSPRITE, army, rarity, spriteFrame, spriteFriendReword, spriteFrameFriendSelect,
       spriteBackgrond, spriteFateBranch)
FIELDS(UISYMBOLCARDSPRITE, symbolType, match, rarity, spriteFrame, materialFrame, spriteRover,
       spriteBackgrond, cardBgType)
FIELDS(UISYMBOLICONSPRITE, type, match, rarity, spriteFrame, spriteEffect, spriteBackgrond)
FIELDS(UIUNITICONSPRITE, army, rarity, spriteFrame, spriteElementFrame, spriteBackgrond,
       spriteFateBranch)

}  // namespace Orvane

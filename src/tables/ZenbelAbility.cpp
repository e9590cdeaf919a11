/*
 * Passes the field lists of the ability and emotion tables to RECORD, in header order. Nested
 * records come before their owners: the parameter texts before ZENBELREVERSERUSHABILITY, and
 * ZENBELEMOTION_PATTERN before ZENBELEMOTION. ZENBELEMOTIONTYPE lists only uid, its single field.
 */
#include "tables/ZenbelAbility.h"

#include "core/Record.h"

namespace Orvane {

RECORD(ZENBELABILITYBASE, uid, sortId, category, categoryNameId, descriptionId, effectSize, isRare, isFixed, factors, thumbnailId,
       minEffectValue, maxEffectValue, maxStageNum);
RECORD(ZENBELABILITYICON, iconSpriteName, miniIconSpriteName, iconOverlayText);
RECORD(ZENBELABILITYKITSORT, uid, multiSort, messageId, isDescending);
RECORD(ZENBELREVERSERUSHABILITY_PARAMETERTEXTS, parameterText, factorNumber);
RECORD(ZENBELREVERSERUSHABILITY, uid, description, factors, parameterTexts, isGoodEffect);
RECORD(ZENBELANIMATIONPATTERN, uid, animationName);
RECORD(ZENBELEFFECTPATTERN, uid, effectAnimationName);
RECORD(ZENBELEMOTION_PATTERN, animation, effect, se);
RECORD(ZENBELEMOTION, uid, pattern, reverseRush);
RECORD(ZENBELEMOTIONCONDITION, uid, targetMin, targetMax, emotionRate);
RECORD(ZENBELEMOTIONTYPE, uid);

}  // namespace Orvane

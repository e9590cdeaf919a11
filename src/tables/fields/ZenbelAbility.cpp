/*
 * Describes the zenbel ability records and the animation, effect and emotion records beside them.
 */
#include "tables/ZenbelAbility.h"

#include "tables/fields/Describe.h"

namespace Orvane {

// Flags such as isRare need a type that Describe lists: a bool would fall through to its record
// branch and ask for TypeOf<bool>.
FIELDS(ZENBELABILITYBASE, uid, sortId, category, categoryNameId, descriptionId, effectSize, isRare,
       isFixed, factors, thumbnailId, minEffectValue, maxEffectValue, maxStageNum)
FIELDS(ZENBELABILITYICON, iconSpriteName, miniIconSpriteName, iconOverlayText)
FIELDS(ZENBELABILITYKITSORT, uid, multiSort, messageId, isDescending)
FIELDS(ZENBELREVERSERUSHABILITY_PARAMETERTEXTS, parameterText, factorNumber)
FIELDS(ZENBELREVERSERUSHABILITY, uid, description, factors, parameterTexts, isGoodEffect)
FIELDS(ZENBELANIMATIONPATTERN, uid, animationName)
FIELDS(ZENBELEFFECTPATTERN, uid, effectAnimationName)
FIELDS(ZENBELEMOTION_PATTERN, animation, effect, se)
FIELDS(ZENBELEMOTION, uid, pattern, reverseRush)
FIELDS(ZENBELEMOTIONCONDITION, uid, targetMin, targetMax, emotionRate)
FIELDS(ZENBELEMOTIONTYPE, uid)

}  // namespace Orvane

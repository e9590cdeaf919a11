/*
 * Describes the scenario records: the editor's base record with its characters and branches, and
 * those for actions, resources, names and conditions.
 */
#include "tables/Scenario.h"

#include "tables/fields/Describe.h"

namespace Orvane {

// Whether `character` or `branch` is an array is not said here; Describe takes element type and
// count from the member's type.
FIELDS(SCENARIOEDITORBASE_CHARACTER, position, offsetX, offsetY, priority, scale, icon, face,
       animation, effect, light)
FIELDS(SCENARIOEDITORBASE_BRANCH, msgId, start, end, next)
FIELDS(SCENARIOEDITORBASE, action, bgm, environmental, se, voice, bg, bgAnimation, bgEffect,
       character, nameId, speechId, branch, interruptProcess, autoSkip, bgm_stop, env_stop)
FIELDS(SCENARIOACTION, uid, action, parameter)
FIELDS(SCENARIOANIMATION, uid, animName)
FIELDS(SCENARIOCHARACTER, uid, assetName, body, face)
FIELDS(SCENARIOCHARACTERNAME, uid, msgId, messageType)
FIELDS(SCENARIOCONDITION, uid, name, msg, timing, waveCount, voiceId)
FIELDS(SCENARIORESOURCES, uid, assetName, resourceType, backGround, screenEffect, position,
       rotation, scale)

}  // namespace Orvane

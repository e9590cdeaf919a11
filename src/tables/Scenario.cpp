/*
 * Names the stored fields of the story records to the RECORD macro, in the order the header
 * declares them. The constants are not listed, as they take no space in a row. A field added,
 * renamed or removed in the header must change here too.
 */
#include "tables/Scenario.h"

#include "core/Record.h"

namespace Orvane {

RECORD(SCENARIOEDITORBASE_CHARACTER, position, offsetX, offsetY, priority, scale, icon, face, animation, effect, light);
RECORD(SCENARIOEDITORBASE_BRANCH, msgId, start, end, next);
RECORD(SCENARIOEDITORBASE, action, bgm, environmental, se, voice, bg, bgAnimation, bgEffect, character, nameId, speechId, branch,
       interruptProcess, autoSkip, bgm_stop, env_stop);
RECORD(SCENARIOACTION, uid, action, parameter);
RECORD(SCENARIOANIMATION, uid, animName);
RECORD(SCENARIOCHARACTER, uid, assetName, body, face);
RECORD(SCENARIOCHARACTERNAME, uid, msgId, messageType);
RECORD(SCENARIOCONDITION, uid, name, msg, timing, waveCount, voiceId);
RECORD(SCENARIORESOURCES, uid, assetName, resourceType, backGround, screenEffect, position, rotation, scale);

}  // namespace Orvane

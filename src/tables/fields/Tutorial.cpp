/*
 * Describes the tutorial records: commands, phases, triggers, help pages and battle data.
 */
#include "tables/Tutorial.h"

#include "tables/fields/Describe.h"

namespace Orvane {

// TUTORIALBATTLEDATA's single field works too: FOR_EACH stops when __VA_OPT__ finds no further
// names.
FIELDS(TUTORIAL, phaseId, command, controlId, startDelay, progressType)
FIELDS(TUTORIALCOMMAND, uid, enabledEventSystem)
FIELDS(TUTORIALPHASEID, uid, shiftSize, mainPhase, phaseIdAfterProgressReport, interruptedPhaseId,
       interruptedReturnPhaseId, tutorialType, hookBackKeyEvent)
FIELDS(TUTORIALTRIGGER, triggerIndex, duplicateIndex, autoFinishTime, maskRadius)
FIELDS(TUTORIALHELPDIALOG, spriteName, title, text, nextPage, sortId)
FIELDS(TUTORIALBATTLEDATA, path)

}  // namespace Orvane

/*
 * Lists the fields of the six tutorial records in the order of their declaration, for code that
 * handles rows through a TypeInfo. TUTORIALENUMERATION has no line, as it has no fields.
 */
#include "tables/Tutorial.h"

#include "core/Record.h"

namespace Orvane {

RECORD(TUTORIAL, phaseId, command, controlId, startDelay, progressType);
RECORD(TUTORIALCOMMAND, uid, enabledEventSystem);
RECORD(TUTORIALPHASEID, uid, shiftSize, mainPhase, phaseIdAfterProgressReport, interruptedPhaseId, interruptedReturnPhaseId, tutorialType,
       hookBackKeyEvent);
RECORD(TUTORIALTRIGGER, triggerIndex, duplicateIndex, autoFinishTime, maskRadius);
RECORD(TUTORIALHELPDIALOG, spriteName, title, text, nextPage, sortId);
RECORD(TUTORIALBATTLEDATA, path);

}  // namespace Orvane

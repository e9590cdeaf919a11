/*
 * Names the stored fields of the sound records to the RECORD macro, in header order.
 */
#include "tables/Sound.h"

#include "core/Record.h"

namespace Orvane {

RECORD(SOUNDCUE, uid, cue, cueID, cueSheet, category);
RECORD(SOUNDCUESHEET, uid, cueSheet, category, loadOption, Path);
RECORD(SOUNDAUTODELETELIST, fileName);

}  // namespace Orvane

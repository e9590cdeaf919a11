/*
 * Describes the sound cue, cue sheet and auto-delete records as compile-time tables.
 */
#include "tables/Sound.h"

#include "tables/fields/Describe.h"

namespace Orvane {

FIELDS(SOUNDCUE, uid, cue, cueID, cueSheet, category)
FIELDS(SOUNDCUESHEET, uid, cueSheet, category, loadOption, Path)
FIELDS(SOUNDAUTODELETELIST, fileName)

}  // namespace Orvane

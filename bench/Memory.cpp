// Memory that was given back stays with the program, so that each measurement finds the same, alone or after others.
#include <malloc.h>

[[maybe_unused]] static const bool isKept = mallopt(M_MMAP_MAX, 0) && mallopt(M_TRIM_THRESHOLD, -1);

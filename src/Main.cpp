#include "engine/Std.h"

int main() { return 0; }

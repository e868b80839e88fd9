#include "engine/Engine.h"

int main() { return 0; }

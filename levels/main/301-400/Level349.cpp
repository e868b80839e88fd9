// A form on which every box wants to be ticked: only the boxes.
#include "levels/main/1-100/Level62.h"

class Level349 : public Level62 {};

// One sheet of all that a level can be made of, with names: tools/sheet.
#pragma once
#include <string>

int SheetCommand(const std::string& file);

#pragma once

#include <string>

class BasePlayUnit;

// What the sandbox's text panel says of a unit, which may be none: its numbers, the structure of its skills, and its buffs.
std::string UnitReport(BasePlayUnit* unit);

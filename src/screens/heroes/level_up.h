#pragma once

struct BRUnitInfo;

// Asks for the hero's next level, and lets it be heard.
void SendLevelUp(const BRUnitInfo& hero);

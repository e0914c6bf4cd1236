#pragma once

class MissionRewardIconUI;

// A touch on the icon claims its mission once that is cleared; until then it shows what the mission gives.
void WireMissionTouches(MissionRewardIconUI& icon);

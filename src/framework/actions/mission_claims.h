#pragma once

class RequestGuard;

// Asks for a mission's reward, unless the guard still waits for a former one.
void ClaimMission(RequestGuard& claim, std::int32_t missionID);

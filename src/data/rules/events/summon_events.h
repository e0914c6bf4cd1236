#pragma once

#include "engine/core/date_time.h"
#include "engine/core/ref.h"

struct BREventInfo;

// One entry of the hero summon screen.
struct HeroGachaEventInfo {
    std::int32_t gachaID = -1;
    std::int32_t gachaType = 0;
    std::int32_t eventMarkOnOff = 0; // 1 shows the event mark
    std::int32_t gachaNameId = 0;
    std::int32_t bannerID = 0;
    std::int32_t choiceCubeSeason = -1;
    std::int32_t choiceCubeSummonMaxCount = 0;
    std::vector<std::int32_t> stringInfo; // the string ids of its description's lines
    Ref<BREventInfo> data;                // its event; none for a select summon
};

// Summons that events offer.
namespace BMEvent {

// The summons of running events, then the select summons that the player has opened and not yet used.
std::vector<Ref<HeroGachaEventInfo>> GetHeroGachaEventInfo();
// Whether that list holds the summon, and how often its choice cube may be used (0 if it does not).
bool CheckChoiceCubeEvent(std::int32_t gachaID);
std::int32_t GetChoiceCubeSummonMaxCount(std::int32_t gachaID);

// The end of the running summon event, if there is one.
std::optional<DateTime> CheckGacha5017Event();
// Whether ten draws of that summon are free this once.
bool CheckEventEnable5019(std::int32_t gachaID);

} // namespace BMEvent

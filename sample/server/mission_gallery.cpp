// Drives the template gallery:MissionGallery, which shows the form of a mission event with the player's daily missions.
#include "data/player/offers/missions.h"
#include "data/player/server_time.h"
#include "widgets/missions/mission_event_form_ui.h"

namespace {

constexpr std::int32_t HarvestMissions = 11;

} // namespace

class MissionGallery : public Component {
public:
    Link<MissionEventFormUI> form;
    FIELDS_OF(Component, form)

protected:
    void Start() override
    {
        form->initMissionForm(HarvestMissions, BMUserInfo::GetMission(MissionType::DailyMission),
                              BMUserInfo::GetTime().AddDays(12));
    }
};
COMPONENT(MissionGallery)

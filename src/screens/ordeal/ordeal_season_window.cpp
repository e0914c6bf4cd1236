/*
 * Derives a phase from the times in the ordeal shop record and shows the object and the timer that
 * suit it. The watched phase drives Show, which reads the record again for the timers.
 */
#include "base/records/shops/br_ordeal_tower_shop.h"
#include "data/player/offers/merchants.h"
#include "engine/scene/scene_object.h"
#include "framework/extensions/times.h"
#include "widgets/timers/timer_ui.h"

namespace {

// Once the next season has opened, its end is not known yet.
enum class Phase { Running, Closed, Reopened };

// Running needs a start that has passed and an end that has not. Otherwise the next opening
// decides: still ahead gives Closed, already passed gives Reopened.
Phase PhaseOfSeason()
{
    using BromExtentions::IsTimeOver;
    const auto season = BMUserInfo::GetOrdealTowerShop();
    if (IsTimeOver(season->tmOpenSeasonStart) && !IsTimeOver(season->tmOpenSeasonEnd))
        return Phase::Running;
    return IsTimeOver(season->tmNextSeasonOpen) ? Phase::Reopened : Phase::Closed;
}

} // namespace

// How long the ordeal tower's season still runs, or when the next one opens.
class OrdealSeasonWindow : public Component {
public:
    Link<SceneObject> openObj, closeObj;
    Link<TimerUI> openTimer, closeTimer;
    FIELDS_OF(Component, openObj, closeObj, openTimer, closeTimer)

protected:
    void Start() override
    {
        Watch(PhaseOfSeason).Subscribe(this, [this](Phase phase) { Show(phase); });
    }

private:
    void Show(Phase phase)
    {
        // Reopened counts as open but has no countdown, as the known end belongs to the season
        // before.
        openObj->Show(phase != Phase::Closed);
        openTimer->Object()->Show(phase == Phase::Running);
        openTimer->SetTime(BMUserInfo::GetOrdealTowerShop()->tmOpenSeasonEnd);
        closeObj->Show(phase == Phase::Closed);
        closeTimer->Object()->Show(phase == Phase::Closed);
        closeTimer->SetTime(BMUserInfo::GetOrdealTowerShop()->tmNextSeasonOpen);
    }
};
COMPONENT(OrdealSeasonWindow)

#include "widgets/timers/dungeon_enable_time.h"

#include "data/player/server_time.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/graphics/image.h"
#include "framework/text/bctm_pro.h"

COMPONENT(DungeonEnableTime)

namespace {

constexpr std::int32_t HoursLeftText = 30775;
constexpr std::int32_t MinutesLeftText = 30776;
constexpr std::int32_t SecondsLeftText = 30865;

} // namespace

void DungeonEnableTime::Start()
{
    ShowPart(textTimer, !disable);
    Interval(1).StartWith().Subscribe(this, [this] { UpdateDate(); });
}

void DungeonEnableTime::SetTime(DateTime time, std::int32_t dungeonID)
{
    endTime = time;
    openEnableTime = BMContents::GetDungeonEnableTime(dungeonID);
    UpdateDate();
}

void DungeonEnableTime::TimeOnOff(bool on)
{
    disable = !on;
    ShowPart(textTimer, on);
    ShowPart(notice, on);
}

void DungeonEnableTime::UpdateDate()
{
    if (disable)
        return;
    const TimeSpan left = std::max(endTime - BMUserInfo::GetTime(), TimeSpan());
    if (textTimer)
        ShowTimeLeft(left);
    ShowPart(TimeBar, openEnableTime > 0);
    if (TimeBar && openEnableTime > 0)
        TimeBar->SetFillAmount(static_cast<float>(static_cast<double>(left.TotalSeconds()) / openEnableTime));
    if (left.TotalSeconds() < 1)
        timeUIOff.Publish(0);
}

void DungeonEnableTime::ShowTimeLeft(TimeSpan left)
{
    if (left.TotalHours() > 0) {
        textTimer->SetStringID(HoursLeftText);
        textTimer->SetText(left.TotalHours(), left.Minutes(), left.Seconds());
    } else if (left.Minutes() > 0) {
        textTimer->SetStringID(MinutesLeftText);
        textTimer->SetText(left.Minutes(), left.Seconds());
    } else {
        textTimer->SetStringID(SecondsLeftText);
        textTimer->SetText(left.Seconds());
    }
}

#pragma once

#include "engine/core/date_time.h"
#include "engine/scene/component.h"

class BCTMPro;
class Image;

// Counts down to the time at which a dungeon opens. Template: "common:DungeonEnableTime".
class DungeonEnableTime : public Component {
public:
    // All are optional.
    Link<BCTMPro> textTimer;
    Link<SceneObject> notice;
    Link<Image> TimeBar; // empties over the dungeon's cool time
    FIELDS_OF(Component, textTimer, notice, TimeBar)

    void SetTime(DateTime time, std::int32_t dungeonID);
    void TimeOnOff(bool on);
    // Gives 0 every second while it is on and less than a second is left.
    Stream<std::int32_t> OnTimeUIOff() const { return timeUIOff; }

protected:
    void Start() override;

private:
    void UpdateDate();
    void ShowTimeLeft(TimeSpan left);

    DateTime endTime;
    bool disable = false;
    std::int32_t openEnableTime = -1; // the cool time, in seconds
    Subject<std::int32_t> timeUIOff;
};

/*
 * Remembers which events the player has dismissed for the day and filters them out of the running
 * ones. LoadData fills a map of marks by event uid from a JSON file, SaveEvent adds a mark and
 * writes the map back, and TryGetEventTimeCheckEvent compares the marks with the current day. Days
 * come from BMUserInfo::GetTime, both when a mark is made and when it is tested, so the two stay
 * comparable.
 */
#include "data/rules/events/seen_events.h"

#include "base/enums/rewards/eevent.h"
#include "base/records/events/br_event_info.h"
#include "content/patch/asset_path.h"
#include "content/patch/json_file.h"
#include "content/tables/row_search.h"
#include "data/player/server_time.h"
#include "data/rules/events/event_list.h"
#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/managed.h"

namespace BMEvent {

namespace {

// One mark. The file keeps no year, so a mark counts again a year later.
struct CheckEventData {
    std::int64_t uid = -1;
    bool checkViewDay = false;
    std::int32_t dayOfYear = 0;

    FIELDS(uid, checkViewDay, dayOfYear)
};

struct SaveCheckEventData {
    std::vector<CheckEventData> saveData;

    FIELDS(saveData)
};

struct State {
    OrderedMap<std::int64_t, CheckEventData> checkEventData;
};
Managed<State> state;

std::string FilePath()
{
    return BMAssetPath::downloadTargetBromworks() + "checkevent.json";
}

} // namespace

void LoadData()
{
    const std::string folder = BMAssetPath::downloadTargetBromworks();
    Log::Info("seen events: folder exists {}, server time {}", Files::Exists(folder), BMUserInfo::GetTimeToString());
    Files::CreateFolder(folder);
    // Without a file the marks already in memory stay as they are, since this returns before the
    // clearing below.
    if (!Files::Exists(FilePath()))
        return;

    // Cleared before reading, so an unreadable file leaves no marks rather than old ones.
    state->checkEventData.clear();
    const auto saved = ReadJsonFile<SaveCheckEventData>(FilePath());
    if (!saved) {
        Files::SetAside(FilePath());
        return;
    }
    for (const auto& mark : saved->saveData)
        state->checkEventData.Set(mark.uid, mark);
}

void SaveData()
{
    // The text is built at the call, so a mark set afterwards needs another save. Marks of past
    // days are written too.
    Files::WriteLater(FilePath(), ToJson(SaveCheckEventData{state->checkEventData.Values()}));
}

void SaveEvent(std::int64_t uid)
{
    state->checkEventData.Set(uid, {.uid = uid, .checkViewDay = true, .dayOfYear = BMUserInfo::GetTime().DayOfYear()});
    SaveData();
}

std::vector<Ref<BREventInfo>> TryGetEventTimeCheckEvent(EEVENT kind)
{
    const std::int32_t today = BMUserInfo::GetTime().DayOfYear();
    return Filtered(TryGetEventTime(kind), [&](const BREventInfo& event) {
        const auto mark = state->checkEventData.Get(event.UID);
        // An event marked on day 45 is left out on day 45 and returned again on day 46.
        return !mark.checkViewDay || mark.dayOfYear != today;
    });
}

} // namespace BMEvent

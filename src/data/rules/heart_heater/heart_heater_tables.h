#pragma once

#include "content/rows/rows.h"
#include "engine/core/ordered_map.h"
#include "engine/core/ref.h"

struct HHChapterViewInfo;
struct HHChapterViewItemInfo;
struct HHDungeonList;
struct HHLineInfo;
struct HHPassive;
struct HHStoryGroupInfo;

// The tables of the heart heater. The rules read them; nothing changes them after loading.
struct HeartHeaterTables {
    OrderedMap<std::int32_t, Ref<const HHStoryGroupInfo>> storyGroupInfo;
    Rows<HHChapterViewInfo> chapterViewInfo;
    Rows<HHChapterViewItemInfo> chapterViewItemInfo;
    OrderedMap<std::int32_t, Ref<const HHDungeonList>> dungeonList;
    Rows<HHLineInfo> lineInfo;
    Rows<HHPassive> passive;
};

namespace BMHeartHeater {

HeartHeaterTables& Tables();

} // namespace BMHeartHeater

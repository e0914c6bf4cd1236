/*
 * Two popup arguments, each with a single id: a chapter's or a dungeon's.
 */
#pragma once

#include "framework/popups/popup_box_arg.h"

struct PBSelectHeroDungeon : PopupBoxArg {
    OPENS(PopupBoxSelectHeroDungeon)

    std::int32_t selChapterID = 0;
};

struct PBHeroDungeonSkip : PopupBoxArg {
    OPENS(PopupboxHeroDungeonSkip)

    std::int32_t dungeonID = 0;
};

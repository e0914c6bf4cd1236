#pragma once

#include "engine/core/fields.h"
#include "engine/core/geometry.h"

#include <vector>

// One entry of a story's script: an action, by the name of its object. That is a template of the story's pack, or with a target
// an object right below that of an earlier entry.
struct StoryEntry {
    std::string prefab;
    std::string targetPrefab;

    FIELDS(prefab, targetPrefab)
};

// Where the player lies in its popup.
struct StoryPlace {
    float x = 0;
    float y = 0;

    FIELDS(x, y)

    Vec2 Point() const { return {x, y}; }
};

struct DataWebtoonBox {
    std::int32_t webtoonID = 0;
    StoryPlace anchorPos;
    std::vector<StoryEntry> actionPrefab;

    FIELDS(webtoonID, anchorPos, actionPrefab)
};

// The names are those of the line-up's figures.
struct DataScenario : StoryEntry {
    std::vector<std::string> inactor, outactor; // who enters and who leaves
    std::vector<std::string> actor;             // who speaks

    FIELDS_OF(StoryEntry, inactor, outactor, actor)
};

struct DataScenarioBox {
    std::int32_t scenarioID = 0;
    StoryPlace anchorPos;
    std::vector<DataScenario> actionPrefab;

    FIELDS(scenarioID, anchorPos, actionPrefab)
};

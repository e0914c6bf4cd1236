#pragma once

#include "framework/text/bctm_pro.h"

struct StorySetInfo;

// A story's entry in the story map's popup of locations.
class LocalinformationStory : public Component {
public:
    Link<BCTMPro> storyName; // is given the floor, the stage, and the kind of opening unless that is the usual one
    FIELDS_OF(Component, storyName)

    // Hides the entry when the story's dungeon is unknown.
    void SetStoryName(const StorySetInfo& _info);
};

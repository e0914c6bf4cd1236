#pragma once

#include "engine/scene/component.h"

class BCTMPro;
class ResourceIconHelper;

// A player's face in a battle that he shares with others. Template: "common:ResourceUserProfileHelper".
class ResourceUserProfileHelper : public Component {
public:
    Link<ResourceIconHelper> userprofile;
    Link<BCTMPro> profileName; // for its owner to fill
    FIELDS_OF(Component, userprofile, profileName)

    void SetProfile(std::int32_t representProfile, std::int32_t skinID);
    // For one who is offline.
    void SetGrayScale(bool gray);
};

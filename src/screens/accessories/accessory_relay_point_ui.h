#pragma once

#include "engine/scene/component.h"

class BCTMPro;
class Image;
struct BRAccessoryInfo;

// The points that fusions of one grade have built up.
class AccessoryRelayPointUI : public Component {
public:
    Link<BCTMPro> pointCount;
    Link<Image> progressBar;
    Link<SceneObject> particle; // shown while the bar is full
    FIELDS_OF(Component, pointCount, progressBar, particle)

    void Init(const BRAccessoryInfo& base);
};

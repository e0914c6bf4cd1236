#pragma once

#include "engine/scene/component.h"

class BCTMPro;
class Image;
class ParticleSystem;
struct BRHeartHeaterPassiveInfo;

// A buff of the run at one of its levels. Every part is optional.
class HeartHeaterBuffUI : public Component {
public:
    Link<Image> buffIcon;
    Link<BCTMPro> buffLevel, buffName, buffDesc;
    Link<Image> selectIcon;
    Link<ParticleSystem> particle;
    Link<SceneObject> ani; // holds tween animations
    FIELDS_OF(Component, buffIcon, buffLevel, buffName, buffDesc, selectIcon, particle, ani)

    // A record without a table row draws nothing.
    void Init(Ref<BRHeartHeaterPassiveInfo> passive);
    std::int32_t GetPassiveType() const;
    void Select();
    void Deselect();
    void PlaySelectAni();

    Ref<BRHeartHeaterPassiveInfo> info;
};

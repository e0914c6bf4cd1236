#pragma once

#include "engine/scene/component.h"

class BCTMPro;
struct HHDungeonList;
struct OrdealDungeonInfo;
struct PersonalBossInfo;

// The floor or title of a battle of several waves, and the wave that is being fought. Template: "common:OrdealDungeonUI".
class OrdealDungeonUI : public Component {
public:
    Link<BCTMPro> dungeoNameText; // its text takes the floor, or the title
    Link<BCTMPro> stageIndexText; // its text takes the wave and the last wave
    FIELDS_OF(Component, dungeoNameText, stageIndexText)

    std::int32_t maxWave = 1;

    // Without a row: the first floor, of one wave.
    void Init(const Ref<const OrdealDungeonInfo>& _info);
    void Init(const Ref<const PersonalBossInfo>& _info);
    // A single wave is not counted.
    void Init(const Ref<const HHDungeonList>& _info);
    // The first is 0.
    void ChangeWave(std::int32_t currentWave);

private:
    void ShowFloor(std::int32_t floor, std::int32_t waves);
};

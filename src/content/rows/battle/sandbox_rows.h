#pragma once

#include "base/records/heroes/br_awaken_info.h"
#include "base/records/heroes/br_unit_equip_info.h"
#include "base/records/items/br_artifact_effect_info.h"
#include "base/records/items/br_artifact_info.h"
#include "base/records/items/br_scene_card.h"
#include "engine/core/fields.h"

// What the skill sandbox equips its heroes with; each list is a table of the test pack.
struct TestUnitInfo {
    std::vector<Ref<BRUnitEquipInfo>> equip;
    std::vector<Ref<BRArtifactInfo>> artifact;
    std::vector<Ref<BRArtifactEffectInfo>> artifactEffect;
    std::vector<Ref<BRAwakenInfo>> awaken;
    std::vector<Ref<BRSceneCard>> scenecard;

    FIELDS(equip, artifact, artifactEffect, awaken, scenecard)
};

#pragma once

#include "base/records/heroes/br_awaken_info.h"
#include "base/records/items/br_accessory_info.h"
#include "base/records/items/br_artifact_info.h"
#include "base/records/items/br_scene_card.h"
#include "content/rows/possessions/artifact_rows.h"
#include "content/rows/possessions/item_info.h"
#include "engine/core/fields.h"
#include "engine/core/ref.h"

struct BRUnitInfoAndItem;
struct CommonItemInfo;

// An owned item in the form in which it is saved with its hero.
struct CommonSaveItemInfo {
    std::int32_t itemID = 0;
    std::int32_t itemType = 0;
    std::vector<StatEffect> statEffect;
    std::vector<StatEffect> randomStat;
    std::vector<Ref<const ArtifactUniqueEffect>> uniqueArtifactStatEffect;
    std::int32_t sceneCardLevel = 0;

    // Takes over the view's values, and appends its effects.
    void SetItemInfo(const CommonItemInfo& item);
    Ref<CommonItemInfo> CreateItemInfo() const;

    FIELDS(itemID, itemType, statEffect, randomStat, uniqueArtifactStatEffect, sceneCardLevel)
};

// A hero with its items in the form in which it is saved.
struct BRSaveUnitInfoAndItem {
    std::int32_t ID = -1;
    std::int32_t Level = 1;
    std::int32_t Tier = 0;
    std::int32_t Grade = 0;
    std::vector<Ref<BRAwakenInfo>> vecAwakenInfo;
    std::vector<Ref<BRArtifactInfo>> vecArtifactInfo;
    std::vector<Ref<CommonSaveItemInfo>> itemList;
    std::vector<Ref<BRSceneCard>> vecSceneCardInfo;
    std::vector<Ref<BRAccessoryInfo>> vecAccessory;
    std::int32_t skillOnOff = 0;
    std::int32_t currentRareness = 0;

    // The hero again, with the uid TEMP.
    Ref<BRUnitInfoAndItem> CopyInfoAndItem() const;

    FIELDS(ID, Level, Tier, Grade, vecAwakenInfo, vecArtifactInfo, itemList, vecSceneCardInfo, vecAccessory, skillOnOff,
           currentRareness)
};

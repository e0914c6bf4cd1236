#pragma once

#include "base/records/heroes/br_unit_info.h"
#include "engine/core/ref.h"

struct BRDungeonMonsterData;
struct BRAccessoryInfo;
struct BRArtifactInfo;
struct BRAwakenInfo;
struct BRPartyInfo;
struct BRSaveUnitInfoAndItem;
struct BRSceneCard;
struct CommonItemInfo;

// A hero with its equipment resolved into views: what stats, power and battles work on. Made on demand, never sent.
// It shares the artifact, awakening, card and accessory records of the hero that it was made from.
struct BRUnitInfoAndItem : BRUnitInfo {
    std::vector<Ref<CommonItemInfo>> itemList; // in place of vecEquipInfo, which stays empty
    std::int32_t skillOnOff = 0;               // the skill switches of the party slot that it fights in

    // None for no hero. A level below 1 keeps the hero's own.
    static Ref<BRUnitInfoAndItem> CreateUnitInfo(const Ref<BRUnitInfo>& hero, std::int32_t level = -1);

    // The player's hero in the stored slot of that type and position.
    static Ref<BRUnitInfoAndItem> CreateUnitInfo(const Ref<BRPartyInfo>& slot);

    // A monster of a dungeon, with the items of its row.
    static Ref<BRUnitInfoAndItem> CreateUnitInfo(const BRDungeonMonsterData& monster);

    // From bare values. The items are the plain ones; views of the artifacts, accessories and cards are added to them.
    static Ref<BRUnitInfoAndItem>
    CreateUnitInfo(std::int64_t uid, std::int32_t id, std::int32_t level, std::int32_t tier, std::int32_t grade,
                   std::int32_t rareness, std::vector<Ref<CommonItemInfo>> items = {},
                   std::vector<Ref<BRArtifactInfo>> artifacts = {}, std::vector<Ref<BRAwakenInfo>> awakenings = {},
                   std::vector<Ref<BRSceneCard>> sceneCards = {}, std::vector<Ref<BRAccessoryInfo>> accessories = {});

    // An equally strong copy with the uid TEMP and no skill switched off. Its lists are its own; their records are shared.
    Ref<BRUnitInfoAndItem> CopyInfoAndItem() const;

    Ref<BRSaveUnitInfoAndItem> CreateSaveUnitInfo() const;

    // Defined with the skin rules.
    std::int32_t GetSkinIndex() const override;
    std::int32_t GetSkinItemID() const override;
    std::int32_t GetSkinMainElement() const override;
    std::int32_t GetSkinSubElement() const override;
};

#pragma once

#include "engine/core/date_time.h"
#include "engine/core/enum.h"
#include "engine/core/fields.h"
#include "engine/core/ref.h"

struct BRAccessoryInfo;
struct BRArtifactInfo;
struct BRAwakenInfo;
struct BRResourceInfo;
struct BRSceneCard;
struct BRUnitEquipInfo;

// A hero that a player owns, with all that it carries.
struct BRUnitInfo {
    // The reserved uids: no hero or a detached copy, and a hero made on the client.
    ENUM_IN_CLASS(ETYPE, TEMP = -2, NONE = -1)

    std::int64_t UID = -1;
    std::int32_t ID = -1; // the row of the hero table
    std::int32_t Level = 1;
    std::int32_t Tier = 0;
    std::int32_t Grade = 0;
    DateTime RegDate;
    std::int32_t SelectSpecialSkillID = -1;
    std::vector<std::int32_t> vecSpecialSkill;
    std::vector<Ref<BRUnitEquipInfo>> vecEquipInfo;
    std::vector<Ref<BRArtifactInfo>> vecArtifactInfo; // those that its slots hold, as with cards and accessories
    std::vector<Ref<BRAwakenInfo>> vecAwakenInfo;
    std::int32_t AwakenRewardGrade = -1;
    std::vector<Ref<BRSceneCard>> vecSceneCardInfo;
    std::int32_t TotalPower = 0; // as the server reports it
    std::vector<Ref<BRAccessoryInfo>> vecAccessory;
    std::int32_t currentRareness = 0;

    FIELDS(UID, ID, Level, Tier, Grade, RegDate, SelectSpecialSkillID, vecSpecialSkill, vecEquipInfo, vecArtifactInfo,
           vecAwakenInfo, AwakenRewardGrade, vecSceneCardInfo, TotalPower, vecAccessory, currentRareness)

    BRUnitInfo() = default;
    BRUnitInfo(const BRUnitInfo&) = default;
    BRUnitInfo& operator=(const BRUnitInfo&) = default;
    virtual ~BRUnitInfo();

    // A copy without uid and awakening reward. Its lists are its own; the records in them are shared.
    Ref<BRUnitInfo> CopyInfo() const;
    Ref<BRResourceInfo> ToBRResource() const;

    // Of the skin that it wears, -1 for none. Defined with the skin rules.
    virtual std::int32_t GetSkinIndex() const;
    virtual std::int32_t GetSkinItemID() const;
    virtual std::int32_t GetSkinMainElement() const;
    virtual std::int32_t GetSkinSubElement() const;
};

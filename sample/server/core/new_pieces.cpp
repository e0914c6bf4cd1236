/*
 * Builds heroes, artifacts, accessories, scene cards and commanders, stores them in State() and,
 * but for commanders, counts them for the missions. A piece gets its uid before its options are
 * rolled, because each option carries the uid of its owner. Artifacts can gain further options
 * later through the same draw that fills them at first, whereas accessory options are rolled as a
 * whole list that the caller puts in place.
 */
#include "sample/server/core/new_pieces.h"

#include "base/enums/rewards/counters.h"
#include "base/record_lists.h"
#include "base/records/heroes/br_commander_info.h"
#include "base/records/heroes/br_commander_skill_info.h"
#include "base/records/items/br_accessory_effect_info.h"
#include "base/records/items/br_accessory_info.h"
#include "base/records/items/br_artifact_effect_info.h"
#include "base/records/items/br_artifact_info.h"
#include "base/records/items/br_scene_card.h"
#include "content/rows/possessions/accessory_rows.h"
#include "content/rows/possessions/artifact_rows.h"
#include "content/rows/possessions/commander_rows.h"
#include "content/rows/possessions/hero_rows.h"
#include "content/rows/possessions/item_info.h"
#include "data/rules/commanders/commanders.h"
#include "data/rules/heroes/abilities.h"
#include "data/rules/heroes/growth.h"
#include "data/rules/heroes/lookups.h"
#include "data/rules/heroes/total_power.h"
#include "data/rules/items/artifacts.h"
#include "data/rules/items/items.h"
#include "data/rules/items/tables.h"
#include "data/rules/resources.h"
#include "sample/server/core/accounts.h"
#include "sample/server/core/calendar.h"
#include "sample/server/core/chance.h"
#include "sample/server/core/counters.h"
#include "sample/server/core/purse.h"
#include "sample/server/core/records.h"

namespace Server {

namespace {

// The slot is the number of options before this one, so slots run 0, 1, 2 without gaps as long as
// options are only appended.
void AddOption(BRArtifactInfo& artifact, std::int32_t stat, float least, float most)
{
    const std::int32_t slot = CountOf(artifact.vecEffectInfo);
    artifact.vecEffectInfo.push_back(Ref<BRArtifactEffectInfo>::Of({artifact.UID, slot, stat, Between(least, most)}));
}

// The options that it always has, then drawn ones; no stat comes twice.
void AddOptions(BRArtifactInfo& artifact, const ItemInfo& row)
{
    for (const auto& fixed : BMUnit::GetArtifactFixRandStatGroupList(row.FixRandStatGroup))
        AddOption(artifact, fixed->StatType, fixed->Base_Min, fixed->Base_Max);

    // InitRandStatCount includes the fixed options: with a count of 3 and one fixed option, two
    // are drawn. If the fixed ones already reach the count, nothing is drawn, and the loop also
    // ends once no stat is left.
    while (CountOf(artifact.vecEffectInfo) < row.InitRandStatCount)
        if (!AddRolledOption(artifact))
            return;
}

// For a level without stats, which testers may ask for, the highest of the hero's tier.
std::int32_t LevelWithStats(const BRUnitInfo& hero)
{
    // A level of 0 or less is read as 1 before the stats are looked up.
    const std::int32_t level = std::max(hero.Level, 1);
    const auto row = BMUnit::GetUnitInfo(hero.ID);
    return BMUnit::GetUnitLvUpStatInfo(row->LevelStatTbl, level) ? level
                                                                 : BMUnit::GetUnitTierUpinfo(hero.Tier, row->ElementID)->MaxLv;
}

} // namespace

// The steps build on each other: the level check needs the id and tier, and the total power is
// taken once level and rareness are set. The hero is stored before the missions are counted.
Ref<BRUnitInfo> NewHero(const BRResourceInfo& reward)
{
    const auto hero = BMUnit::BRResourceToInfo(reward);
    hero->currentRareness = BMUnit::GetUnitInfo(hero->ID)->Rareness;
    hero->UID = NewUid();
    hero->Level = LevelWithStats(*hero);
    hero->RegDate = Now();
    hero->TotalPower = Truncate(BMUnit::GetTotalPower(hero));
    State().UserUnitInfo.Set(hero->UID, hero);

    // A hero that arrives at a higher grade also counts for the grades below it: grade 2 counts
    // for 0, 1 and 2.
    for (std::int32_t grade = 0; grade <= hero->Grade; ++grade) {
        Count(CollectionType::GetUnitCount, hero->ID, grade, 1);
        Count(CollectionType::UnitGradeGetCount, grade);
    }
    CountUpTo(CollectionType::UnitLevelUp, hero->ID, hero->Level);
    CountUpTo(CollectionType::UnitRareness, hero->ID, hero->currentRareness);
    // Not each hero has a profile among the resources, so the row is checked first. The value is
    // set to 1 rather than added to, so it cannot pile up.
    if (BMResource::GetResourceInfo(ToInt(ResourceType::Profile), hero->ID, -1))
        Holding(ResourceType::Profile, hero->ID)->Value1 = 1;
    return hero;
}

// The id must be set before AddOptions, since AddRolledOption finds the item's row through it. The
// artifact enters State() with its options complete.
Ref<BRArtifactInfo> NewArtifact(std::int32_t itemID)
{
    const auto row = BMUnit::GetItemInfo(itemID);
    const auto artifact =
        Ref<BRArtifactInfo>::Of({.UID = NewUid(), .ID = itemID, .UniqueRandEffectID = row->UniqueRandEffectGroupID});
    AddOptions(*artifact, *row);
    State().UserArtifact.Set(artifact->UID, artifact);
    Count(Counters::ArtifactsGot, row->itemGrade);
    Count(Counters::ArtifactsReceived, row->itemGrade);
    return artifact;
}

Ref<BRAccessoryInfo> NewAccessory(std::int32_t itemID)
{
    const auto accessory = Ref<BRAccessoryInfo>::Of({.UID = NewUid(), .ID = itemID});
    // RollOptions reads the uid and the id from the accessory, so both are set before the call.
    accessory->vecEffectInfo = RollOptions(*accessory);
    State().UserAccessory.Set(accessory->UID, accessory);
    Count(EventAction::ActionType_GetAccessory);
    return accessory;
}

Ref<BRSceneCard> NewSceneCard(std::int32_t itemID)
{
    const auto row = BMUnit::GetItemInfo(itemID);
    const auto card = Ref<BRSceneCard>::Of({.UID = NewUid(), .ID = itemID, .SkillGrade = 1});
    State().SceneCard.Set(card->UID, card);
    Count(Counters::SceneCardsGot, row->itemGrade);
    Count(Counters::SceneCardsReceived, row->itemGrade);
    return card;
}

Ref<BRCommanderInfo> NewCommander(std::int32_t commanderID)
{
    // The reference points at the map's own entry, so that assigning to it stores the new
    // commander. A commander already there keeps his record but still learns skills that have
    // opened since.
    auto& commander = State().Commanders[BMCommander::GetCommanderInfo(commanderID)->CommanderID];
    if (!commander)
        commander = Ref<BRCommanderInfo>::Of({.ID = commanderID});
    LearnOpenSkills(*commander);
    return commander;
}

// Slots that are already filled are passed over, so repeated calls add nothing twice and leave
// learned skills as they are. It can therefore be called after any change of tier.
void LearnOpenSkills(BRCommanderInfo& commander)
{
    for (const auto& [slot, skill] : BMCommander::GetCommanderSkillGroupInfo(commander))
        if (skill->On && !FindBy(commander.vecSkillInfo, &BRCommanderSkillInfo::Slot, ToInt(slot)))
            commander.vecSkillInfo.push_back(Ref<BRCommanderSkillInfo>::Of({commander.ID, ToInt(slot), skill->ID}));
}

bool AddRolledOption(BRArtifactInfo& artifact)
{
    const auto row = BMUnit::GetItemInfo(artifact.ID);
    // A stat is open if it belongs to the item's group, has a range for the item's grade and is
    // not yet on the artifact.
    const auto open = Filtered(BMUnit::itemTables->artifactRandStatSelect.Values(), [&](const ArtifactRandStatSelect& stat) {
        return stat.RandStatGroupID == row->RandStatGroupID && BMUnit::GetArtifactRandomStatAdd(row->itemGrade, stat.Stat_Type) &&
               !FindBy(artifact.vecEffectInfo, &BRArtifactEffectInfo::StatTypeID, stat.Stat_Type);
    });
    if (open.empty())
        return false;
    // The range is sure to exist here, because the filter above kept only stats that have one for
    // this grade. Frequency goes into the draw; the value within the range is drawn afterwards by
    // AddOption.
    const auto range =
        BMUnit::GetArtifactRandomStatAdd(row->itemGrade, Draw(open, &ArtifactRandStatSelect::Frequency)->Stat_Type);
    AddOption(artifact, range->Stat_Type, range->Base_Min, range->Base_Max);
    return true;
}

std::vector<Ref<BRAccessoryEffectInfo>> RollOptions(const BRAccessoryInfo& accessory)
{
    const auto row = BMUnit::GetItemInfo(accessory.ID);
    // The ranges of the item's grade form a pool of its own for this call, from which drawn ones
    // can be removed.
    auto open =
        Filtered(BMUnit::itemTables->accessoryRandStatRange, [&](const auto& range) { return range.Grade == row->itemGrade; });

    std::vector<Ref<BRAccessoryEffectInfo>> options;
    // Removing each drawn range keeps it from coming twice. If a grade has 2 ranges and the row
    // asks for 3 options, the list ends with 2.
    while (CountOf(options) < row->InitRandStatCount && !open.empty()) {
        const auto range = Draw(open);
        std::erase(open, range);
        options.push_back(Ref<BRAccessoryEffectInfo>::Of(
            {accessory.UID, CountOf(options), range->Stat_Type, Between(range->Base_Min, range->Base_Max)}));
    }
    return options;
}

} // namespace Server

/*
 * Checks that the sample's content tables and the rules that read them fit together: dungeons must
 * resolve their predecessors, monsters and rewards, missions their texts, and art lookups a
 * sprite. The tests walk whole tables, so a new row is covered without a change here. The dungeon
 * test works through shared state: it selects the dungeon and the wave before the lookups that
 * depend on them, and it ends by looking at the warnings logged on the way.
 */
#include "base/enums/battle/e_unit_position.h"
#include "base/enums/battle/unit_team.h"
#include "base/enums/bm_error.h"
#include "content/rows/arena_rows.h"
#include "content/rows/battle/skill_effect_rows.h"
#include "content/rows/battle/skill_rows.h"
#include "content/rows/dungeon_rows.h"
#include "content/rows/guild_rows.h"
#include "content/rows/heart_heater_rows.h"
#include "content/texts/bm_string.h"
#include "data/player/player_state.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/rules/arenas/arena_art.h"
#include "data/rules/arenas/arena_tiers.h"
#include "data/rules/battles/battle_parameters.h"
#include "data/rules/battles/battlefield.h"
#include "data/rules/battles/battlefield_layout.h"
#include "data/rules/battles/monster_pattern.h"
#include "data/rules/content_rules_test.h"
#include "data/rules/dungeons/content_tables.h"
#include "data/rules/dungeons/dungeon_art.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/dungeons/progression.h"
#include "data/rules/guild/guild.h"
#include "data/rules/guild/guild_art.h"
#include "data/rules/guild/guild_buffs.h"
#include "data/rules/guild/guild_rows.h"
#include "data/rules/heart_heater/heart_heater_art.h"
#include "data/rules/heart_heater/heart_heater_tables.h"
#include "data/rules/heroes/abilities.h"
#include "data/rules/heroes/skills.h"
#include "data/rules/heroes/total_power.h"
#include "data/rules/missions/mission_info.h"
#include "data/rules/missions/mission_tables.h"
#include "data/rules/resources.h"
#include "engine/scene/link.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/graphics/image.h"

namespace {

using namespace BMContents;
using testing::IsEmpty;

// The sample's tables name only what exists.
using SampleContents = ContentRulesTest;

// When its count of turns is up, nothing else may take that skill's place.
void ExpectAwaitedSkillsInTime(const BRDungeonMonsterData& monster)
{
    // std::ranges::max must not be given an empty range, so an unresolved pattern has to stop the
    // helper here. The fatal assertion leaves just this helper; the calling test goes on with the
    // monster's other checks.
    const auto pattern = GetMonsterPatternCopyValue(monster.monsterPatternID);
    ASSERT_FALSE(pattern.empty());
    // The highest priority wins, and among equals max returns the first entry. Only the priority
    // is used below, so ties do no harm.
    const auto first = std::ranges::max(pattern, {}, &MonsterPattern::priority);
    const auto skills = BMUnit::GetBaseSkill(monster.unit_id, -1);
    // patternValue is one above the number of the skill's slot, so a value of 1 asks for slot 0.
    // Entries whose slot yields no skill are passed over.
    for (const auto& entry : pattern)
        if (const auto skill = skills.Get(static_cast<SkillSlot>(entry->patternValue - 1));
            skill && BMUnit::GetUnitSkillInfo(skill->skill_ID)->alramType == WarningAlramType::WaitSkillTurn) {
            // Equal to the highest is enough: several awaited skills may share the top priority.
            EXPECT_EQ(entry->priority, first->priority) << monster.monsterPatternID;
            EXPECT_GT(entry->turnCycle, 0) << monster.monsterPatternID;
        }
}

TEST_F(SampleContents, EveryDungeonCanBeReachedAndFought)
{
    // Drops what was logged before, so that the check at the end sees just the warnings of this
    // walk.
    TakeWarnings();
    for (const auto& [id, dungeon] : Tables().dungeonInfo) {
        SCOPED_TRACE(id);
        // -1 marks a dungeon without a predecessor; another value has to name an existing row.
        EXPECT_TRUE(dungeon->preDungeonID == -1 || GetDungeonData(dungeon->preDungeonID));
        // A dungeon may be closed to this player for other reasons. Only the answer that its
        // number is invalid fails here.
        EXPECT_NE(CheckDungeonOpen(id), BMError::Error_InvaildDungeon);
        EXPECT_EQ(GetObjectData(id)->ID, dungeon->ObjectDataID);

        // GetUnitObjectData is given neither dungeon nor wave, so both have to be set in the
        // shared state before it is asked.
        BMUserInfo::State().SelectDungeon = id;
        for (const auto& monster : dungeon->monsterList) {
            SetCurrentWave(monster->wave);
            EXPECT_TRUE(GetUnitObjectData(UnitTeam{monster->team}, EUnitPosition{monster->position}));
            ExpectAwaitedSkillsInTime(*monster);

            // GetTotalPower takes a unit record, not a monster's row, so the row's values are
            // copied into a fresh one.
            const auto unit = Ref<BRUnitInfoAndItem>::Make();
            unit->ID = monster->unit_id;
            unit->Level = monster->unit_level;
            unit->Tier = monster->unit_tier;
            unit->Grade = monster->unit_grade;
            EXPECT_GT(BMUnit::GetTotalPower(unit), 0);
            EXPECT_GT(BMUnit::GetUnitBaseStat(monster->unit_id, monster->unit_rareness, EUnitAbilityType::HP), 0);
        }
        // The wave is shared state, and the last monster's wave must not linger into the next
        // dungeon.
        SetCurrentWave(0);

        for (const auto& reward : dungeon->fixedReward)
            EXPECT_NE(BMResource::GetResourceName(reward->ToBRResourceInfo()), "");
    }
    // Lookups can log a missing row while they return a neutral value, so this also catches gaps
    // that no expectation above names.
    EXPECT_THAT(TakeWarnings(), IsEmpty());
}

TEST_F(SampleContents, EveryMissionHasATextAndARewardWithAName)
{
    // Both tables have the same type, so pointers to them let one loop body serve both without a
    // copy.
    for (const auto* rules : {&BMMission::Tables().missions, &BMMission::Tables().achievementList}) {
        for (const auto& [id, mission] : *rules) {
            SCOPED_TRACE(id);
            EXPECT_NE(BMString::GetString(mission->missionString), "");
            // With an empty list the loop below would pass without having checked a single name.
            EXPECT_FALSE(mission->clearReward.empty());
            for (const auto& reward : mission->clearReward)
                EXPECT_NE(BMResource::GetResourceName(reward), "");
        }
    }
}

TEST_F(SampleContents, MapsAndPicturesAreFound)
{
    const auto image = Build(R"({"Image": {}})")->Get<Image>();
    // Takes a function whose last parameter is the image; the arguments before it also name the
    // failing row in the message.
    const auto expectSprite = [&](auto set, auto... arguments) {
        // The image is shared by all the calls, so without this a setter that finds nothing would
        // pass on the picture left by the one before.
        image->SetSprite(nullptr);
        set(arguments..., image);
        EXPECT_TRUE(image->GetSprite()) << testing::PrintToString(std::tuple(arguments...));
    };

    for (const auto& floor : Tables().floorNameInfoList)
        expectSprite(SetChapterBtnImg, floor->storySeason, floor->floor);
    // The four functions must share one signature, or the braces would not deduce a single pointer
    // type.
    for (const auto& tier : GetArenaTierInfo())
        for (const auto set : {SetArenaTierImage, SetArenaTierRewardBackImage, SetArenaTierRewardImage, GetWorldArenaTierImage})
            expectSprite(set, tier->Tier);
    for (const auto& mark : BMGuild::guildMark())
        expectSprite(BMGuild::SetGuildIconFromMarkIndex, mark->Index);
    for (const auto& kind : BMGuild::guildBuffInfo())
        expectSprite(BMGuild::SetGuildBuffIcon, kind->ViewType);
    for (const auto& buff : BMGuild::GetGuildWarsBuffList())
        expectSprite(BMGuild::SetGuildWarBuffIconSprite, buff->BuffID);
    for (const auto& passive : BMHeartHeater::Tables().passive)
        expectSprite(BMHeartHeater::SetBuffIconSprite, passive->passiveIcon);

    std::vector<std::string> maps;
    // Dungeon 999 has no map, yet its subscriber must still be called, with an empty link. Were it
    // not called, the list would hold one entry instead of two.
    for (const std::int32_t dungeon : {25003, 999})
        GetWaveMapPrefab(dungeon, 2).Subscribe(&lifetime, [&](Link<SceneObject> map) {
            maps.push_back(map ? map->name : "none");
        });
    EXPECT_THAT(maps, testing::ElementsAre("map70", "none"));
}

} // namespace

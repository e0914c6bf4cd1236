/*
 * Fills a panel with the skills of a dungeon's boss: three chain skills and one passive, each
 * drawn twice, as an icon and as a description. Init finds the boss in the dungeon's monster list,
 * turns it into a unit record, reads both kinds of skill from that, and hands each to Fill. The
 * descriptions start closed, and the button wired in Start opens and closes them.
 */
#include "widgets/dungeons/boss_skill_info_ui.h"

#include "content/rows/battle/skill_rows.h"
#include "content/rows/possessions/unit_info.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/heroes/lookups.h"
#include "data/rules/heroes/skills.h"
#include "data/rules/items/item_stats.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/tweens.h"
#include "framework/text/bctm_pro.h"
#include "widgets/heroes/skill_desc_ui.h"

COMPONENT(BossSkillInfoUI)

namespace {

constexpr std::int32_t NoSkill = -1;
constexpr Tweens::Shaking Jolt{.strength = {3, 3, 0}, .vibrato = 1};
constexpr double JoltSeconds = 0.1;

// The first monster whose unit row has Boss equal to 1 wins. Monsters without a unit row are
// passed over, and an unknown dungeon or one without a boss gives null.
Ref<BRUnitInfoAndItem> BossOf(std::int32_t dungeonID)
{
    if (const auto dungeon = BMContents::GetDungeonData(dungeonID))
        for (const auto& monster : dungeon->MonsterList())
            if (const auto row = BMUnit::GetUnitInfo(monster->unit_id); row && row->Boss == 1)
                return BRUnitInfoAndItem::CreateUnitInfo(*monster);
    return nullptr;
}

// The icon and the description get the same values, so they appear and vanish together. With
// NoSkill both are hidden and keep their old content, as UpdateUI is not called.
void Fill(std::array<Link<SkillDescUI>, 2> views, UnitSkillType type, std::int32_t index, std::int32_t id, std::int32_t level)
{
    for (const auto& view : views) {
        view->Object()->Show(id != NoSkill);
        if (id != NoSkill)
            view->UpdateUI(type, index, id, level);
    }
}

} // namespace

void BossSkillInfoUI::Start()
{
    skillDescBtn->OnPress().Subscribe(this, [this] { ToggleDescriptions(); });
}

void BossSkillInfoUI::Init(std::int32_t dungeonID)
{
    OffSkillDesc();
    ShowPart(phaseText, false);

    const auto boss = BossOf(dungeonID);
    const SkillMap skills = boss ? BMUnit::GetSkillList(*boss) : SkillMap();
    const std::array<Link<SkillDescUI>, 2> chains[]{
        {skillIcon1, skillDescUI1}, {skillIcon2, skillDescUI2}, {skillIcon3, skillDescUI3}};
    for (std::int32_t slot = 0; slot < std::ssize(chains); ++slot) {
        const auto skill = skills.Get(static_cast<SkillSlot>(slot));
        // Slots count from 0 but the views are told 1 to 3, so slot 0 is drawn with index 1. An
        // empty slot passes NoSkill, which hides its pair.
        Fill(chains[slot], UnitSkillType::ChainSkill, slot + 1, skill ? skill->skill_ID : NoSkill,
             skill ? skill->skill_level : 0);
    }

    const auto passives = boss ? BMUnit::GetItemPassiveList(*boss) : std::vector<std::int32_t>();
    // Only the first passive is shown, at level 1; an empty list hides the pair.
    Fill({passiveSkillIcon, passiveSkillDesc}, UnitSkillType::PassiveSkill, 1, passives.empty() ? NoSkill : passives.front(), 1);
}

void BossSkillInfoUI::ToggleDescriptions()
{
    skillDescObj->Show(!skillDescObj->IsOn());
    Tweens::ShakePosition(skillDescObj, Jolt, JoltSeconds);
}

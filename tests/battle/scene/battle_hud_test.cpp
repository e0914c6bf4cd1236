/*
 * Checks the panels around a battle: boss bars with their buffs, the raid's rewards, a hero's
 * profile, alarms and the testers' tools. Each test starts in a battle opened to control. Most
 * place one panel on a canvas of their own and feed it by direct calls or published events, while
 * buffs are written into the living foe's own list. A panel therefore has to be told of a change,
 * by BuffAdd, UpdateBuff or Publish, before it is looked at.
 */
#include "base/records/account/br_resource_info.h"
#include "base/records/heroes/br_unit_equip_info.h"
#include "base/records/items/br_artifact_info.h"
#include "battle/scene/bars/boss_hp_helper.h"
#include "battle/scene/hud/die_count_info.h"
#include "battle/scene/hud/qa_test.h"
#include "battle/scene/panel/play_control_pannel_skill_tip.h"
#include "battle/units/base_play_unit.h"
#include "battle/units/unit_buff.h"
#include "battle/view/buff_icon_helper.h"
#include "data/player/possessions/artifacts.h"
#include "data/player/possessions/resources.h"
#include "data/player/possessions/units.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/modes/world_raid.h"
#include "data/rules/modes/world_raid_rows.h"
#include "engine/ui/canvas_group.h"
#include "framework/popup_args/battle.h"
#include "framework/text/bctm_pro.h"
#include "tests/battle/scene/battle_scene_test.h"
#include "widgets/cells/resource_reward_preview.h"

namespace {

using testing::Contains;
using testing::Not;

class BattleHud : public BattleSceneTest {
protected:
    BattleHud() { OpenToControl(); }

    // The node is a piece of JSON, which is why callers pass names with their quotes. Doubled
    // braces are fmt's escapes for single ones. A frame runs before the component is looked up.
    template<class T> static Link<T> Place(std::string_view node)
    {
        const auto canvas = Build(fmt::format(R"({{"Canvas": {{"sortOrder": 5}}, "+": {}}})", node));
        Frames();
        return canvas->GetBelow<T>();
    }

    Link<BasePlayUnit> Foe() const { return scene->battle->GetLiveUnit(TeamType::Enermy).front(); }

    // Puts the buff into the unit's list and returns a reference to the same buff, so tests can
    // change it later. No bar learns of it here: that takes a call of BuffAdd.
    Ref<UnitBuff> Give(UnitBuffType type, std::int32_t turns)
    {
        const auto buff = Foe()->currentBuff.emplace_back(UnitBuff::CreateBuff(type));
        buff->uidBuff = 1000 + std::int32_t(Foe()->currentBuff.size());
        buff->Turn = turns;
        buff->TargetUnit = Foe();
        return buff;
    }
};

TEST_F(BattleHud, AStorysBossHasAnIconForEachBuffAndARowForEachType)
{
    const auto bar = Place<BossHPHelper>(R"("common:boss_hp")");
    const auto first = Give(UnitBuffType::Burn, 2);
    // `first` is given twice, but a buff already on the bar gets no second icon: three calls leave
    // two icons and one row that counts 2.
    for (const auto& buff : {first, Give(UnitBuffType::Burn, 1), first})
        bar->BuffAdd(buff);
    const auto row = bar->buffInfoParent->GetBelow<IngameBuffScrollViewItem>();
    EXPECT_FALSE(bar->Object()->Get<AlienBossHpHelper>()) << "the panel is for the special modes";
    EXPECT_TRUE(bar->buffInfoBtn->IsShown());
    EXPECT_EQ(bar->buffIconList.size(), 2);
    EXPECT_EQ(row->GetCount(), 2);

    // Taking the buff from the unit's list changes nothing on screen until UpdateBuff compares the
    // bar with that list.
    std::erase(Foe()->currentBuff, first);
    bar->UpdateBuff();
    EXPECT_EQ(bar->buffIconList.size(), 1);
    EXPECT_EQ(row->GetCount(), 1);

    Foe()->currentBuff.clear();
    bar->UpdateBuff();
    // The link turns false once its row is destroyed, so this tells that the last buff took the
    // row with it.
    EXPECT_FALSE(row);
    EXPECT_FALSE(bar->buffInfoCanvasGroup->IsShown());
}

TEST_F(BattleHud, ARowTellsAllStacksOfItsTypeAlsoAfterTheyHaveGrown)
{
    const auto bar = Place<BossHPHelper>(R"("common:boss_hp")");
    const auto former = Give(UnitBuffType::StigmaFreezing, 2), grown = Give(UnitBuffType::StigmaFreezing, 2);
    // One buff now carries two stacks, so a row that counted buffs instead of stacks would show
    // too few.
    grown->Count = 2;
    bar->BuffAdd(former);
    // The buff that opened the row is gone before the second one arrives, so the row must read the
    // buffs present now.
    std::erase(Foe()->currentBuff, former);
    bar->BuffAdd(grown);
    bar->UpdateBuff();
    const auto row = bar->buffInfoParent->GetBelow<IngameBuffScrollViewItem>();
    EXPECT_EQ(row->buffCount->text()->Text(), "×2");

    // Two stacks of the grown buff and one of the new make three.
    bar->BuffAdd(Give(UnitBuffType::StigmaFreezing, 2));
    bar->UpdateBuff();
    EXPECT_EQ(row->buffCount->text()->Text(), "×3");
}

TEST_F(BattleHud, ABossPanelCountsDownToTheGreatSkillAndExplainsItWhileHeld)
{
    const auto panel = Place<AlienBossHpHelper>(R"("common:alien_boss_hp")");
    panel->Init(*scene->battle->currentDungeonData, *Foe());
    // The fraction is cut off, not rounded: 1234.9 reads as 1,234.
    panel->SetHPBarText(1234.9, 5000);
    EXPECT_EQ(panel->hpText->text()->Text(), "1,234/5,000");
    // The lock stays on while turns remain and goes off at 0, when the skill is due.
    for (const std::int32_t turns : {3, 0}) {
        panel->SetBossSpecialSkillTurn(turns);
        EXPECT_EQ(panel->bossLock->IsOn(), turns != 0);
    }
    SimulatedInput::Down(SimulatedInput::CenterOf(panel->bossTimeSet));
    EXPECT_TRUE(panel->skillTip->IsShown());
    // The finger is lifted at the origin, away from the button, and the tip has to close all the
    // same.
    SimulatedInput::Up({});
    EXPECT_FALSE(panel->skillTip->IsShown());
}

TEST_F(BattleHud, TheRaidsRewardsStandAlongItsBarAndLightUpOnlyWithATicket)
{
    const auto panel = Place<DieCountInfo>(R"("common:DieCountInfo")");
    const auto raid = BMContents::GetWorldRaidDungeonList().front();
    panel->InitInfo(raid);
    const auto first = panel->rewardList.front(), last = panel->rewardList.back();
    // Half the parent's width is the bar's right end when x is counted from its middle.
    EXPECT_FLOAT_EQ(last->Object()->transform.AnchoredPosition().x, panel->rewardParent->transform.Width() / 2);

    // The reward's count is reached, but without a ticket its icon keeps the material that dims
    // it. Publishing the same count again after the ticket arrives has to clear it, and the last
    // reward stays dimmed.
    panel->chageDieInfo.Publish(first->count);
    EXPECT_TRUE(first->imgIcon->GetMaterial());
    BMUserInfo::AddResource(Ref<BRResourceInfo>::Make(ResourceType::WorldRaidTicket, -1, -1, 1));
    panel->chageDieInfo.Publish(first->count);
    EXPECT_FALSE(first->imgIcon->GetMaterial());
    EXPECT_TRUE(last->imgIcon->GetMaterial());

    panel->chageLiveInfo.Publish(raid->worldRaidDungeonList->bossLevelLiveCount_1);
    EXPECT_TRUE(panel->bossLevelMark1->IsOn() && panel->berserkLevelUp->IsOn());
    // Enough time for the first celebration to vanish, so a second one for the same level would be
    // noticed.
    Pass(4);
    panel->chageLiveInfo.Publish(raid->worldRaidDungeonList->bossLevelLiveCount_1);
    EXPECT_FALSE(panel->berserkLevelUp->IsOn()) << "a level is celebrated once";
    // Once the boss is reported dead, even the count of the third level must not light its mark.
    panel->bossDieInfo.Publish(0);
    panel->chageLiveInfo.Publish(raid->worldRaidDungeonList->bossLevelLiveCount_3);
    EXPECT_FALSE(panel->bossLevelMark3->IsOn());
}

TEST_F(BattleHud, AProfileShowsTheEquipmentOfOwnHeroesOnly)
{
    const auto unit = scene->battle->GetUnit(EUnitPosition::EFront_1);
    BMUserInfo::AddArtifact(Ref<BRArtifactInfo>::Of({.UID = 7, .ID = 30103, .EnchantLevel = 9}));
    // The weapon is named by its id, the artifact by the UID 7 it was just given, and armor with
    // -1 stands for an empty slot that must not appear.
    for (const auto& [type, key] : {std::pair(EItemType::Weapon, 10104), {EItemType::ArtifactWeapon, 7}, {EItemType::Armor, -1}})
        BMUserInfo::GetUnitInfo(unit->unitInfo->UID)->vecEquipInfo.push_back(Ref<BRUnitEquipInfo>::Of({-1, ToInt(type), key}));

    for (const bool isOwned : {true, false}) {
        // No hero of the account has this UID, so the same unit now counts as somebody else's.
        if (!isOwned)
            unit->unitInfo->UID = -2;
        const auto profile = Ref<PBUnitIngameDetailProfile>::Make();
        profile->unitInfo = unit;
        BMPopupBox::ShowPopupBox(profile);
        Frames(2);
        // Only the cells that are shown enter the trace, in the order of this list, which is the
        // order expected below.
        for (const char* cell : {"weaponIcon", "armorIcon", "artifact1Icon", "artifact2Icon", "earningIcon", "slot1SceneCard"})
            if (Scene::Root().FindBelow(cell)->IsShown())
                trace(cell);
        EXPECT_EQ(trace.Take(), isOwned ? "weaponIcon artifact1Icon" : "");
        BMPopupBox::CloseAllPopupBox();
        Frames(2);
    }
}

TEST_F(BattleHud, AnAlarmNamesItsTurnsAndGoes)
{
    scene->battle->OnAlarm.Publish({WarningAlramType::WaitSkillTurn, 11612, 2});
    EXPECT_THAT(ShownTexts(), Contains("Turns left: 2"));
    Pass(5);
    EXPECT_THAT(ShownTexts(), Not(Contains("Turns left: 2")));
}

TEST_F(BattleHud, TheTestersButtonsActOnTheLivingOfOneSideAndTheLogStaysShort)
{
    const auto tools = Place<QATest>(R"("common:QATest")");
    tools->Init(scene->battle.get());
    const auto burn = Give(UnitBuffType::Burn, 2);
    // Pressing the first button twice takes the buff from 2 turns to 1 and no further. `burn` is
    // held here, so it can be read even after its bearer has died.
    for (const char* button : {"btnEnermyDebuffTurnMinus", "btnEnermyDebuffTurnMinus", "btnEnermyDie", "btnAllyHP50"})
        Tap(button);
    EXPECT_EQ(burn->Turn, 1);
    EXPECT_EQ(scene->battle->GetHPRatio(TeamType::Enermy), 0);
    EXPECT_EQ(scene->battle->GetHPRatio(TeamType::Ally), 0.5);

    for (int line = 0; line < 25; ++line)
        tools->AddLog(std::to_string(line));
    EXPECT_EQ(tools->textList.size(), 20);
    EXPECT_EQ(tools->textList.front()->Get<Label>()->Text(), "5");
}

} // namespace

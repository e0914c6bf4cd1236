/*
 * Waits for the unit tables, then fills the shared commanderTables from them. Each map is keyed by
 * one column of its rows, except the passive level-ups, which need two.
 */
#include "data/rules/commanders/tables.h"

#include "content/rows/possessions/commander_rows.h"
#include "content/tables/table_loader.h"

Sequence BMCommander::LoadCommanderInfo()
{
    co_await UnitTables.Fetch();
    UnitTables.Map("CommanderList", commanderTables->commanderInfo, &CommanderInfo::CommanderID);
    UnitTables.Map("CommanderSkillGroup", commanderTables->skillGroupInfo, &CommanderSkillGroupInfo::CommanderSkillGroupID);
    UnitTables.Map("CommanderLvUpTable", commanderTables->lvUpTableInfo, &CommanderLvUpTableInfo::Lv);
    UnitTables.Map("CommanderTierUpTable", commanderTables->tierUpTableInfo, &CommanderTierUpTableInfo::Tier);
    // The level alone would not tell rows of different level-up types apart, so both columns form
    // the key: type 2 at level 3 is found under GetKey(2, 3).
    UnitTables.Map("CommanderPassiveLvUpTable", commanderTables->passiveLvUpInfo,
                   [](const CommanderPassiveLvUpInfo& row) { return Type3Key::GetKey(row.LvUpType, row.PassiveLv); });
    UnitTables.Map("BgmList", commanderTables->bgmInfo, &BGMInfo::BgmID);
    UnitTables.Map("BgmLearnTable", commanderTables->bgmLearnInfo, &BgmLearnInfo::LearnTableID);
    UnitTables.Map("BgmGradeUpTable", commanderTables->bgmGradeUpInfo, &BgmGradeUpInfo::GradeUpTableID);
}

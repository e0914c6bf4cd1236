/*
 * Raises commanders in level, tier and skills, and lets them learn, improve and choose music. The
 * paid handlers share one course: find the caller's commander, let BMCommander check the step and
 * name its cost, pay through PayFor, and only then change the record. The checks therefore see the
 * commander as he was before the step. Choosing music is free and needs only that it has been
 * learned.
 */
#include "data/rules/commanders/commanders.h"
#include "content/rows/possessions/commander_rows.h"
#include "content/tables/row_search.h"
#include "data/rules/commanders/bgm.h"
#include "data/rules/commanders/commander_checks.h"
#include "sample/server/core/handler.h"
#include "server/calls/game/commanders.h"

namespace Server {

namespace {

using BMCommander::OfferNothing;

constexpr std::int32_t NoMusic = -1;

// The error of the check comes first, so a step that isn't allowed is never charged.
void PayFor(const CommanderCheck& step)
{
    Require(step.error);
    Pay(step.cost);
}

// Checks nothing itself: the caller must see to it that the music exists and isn't learned twice.
void Learn(BRCommanderInfo& commander, std::int32_t bgmID)
{
    const auto music = BMCommander::GetBGMInfo(bgmID);
    commander.vecBGMSkillInfo.push_back(Ref<BRCommanderBGMSkillInfo>::Of({commander.ID, music->Group, bgmID, music->Grade}));
}

Ref<BRCommanderBGMSkillInfo> OwnMusic(const BRCommanderInfo& commander, std::int32_t bgmID)
{
    return Require(FindBy(commander.vecBGMSkillInfo, &BRCommanderBGMSkillInfo::ID, bgmID), BMError::Error_CommanderNotLeanBGM);
}

} // namespace

HANDLER(CommanderLvUp, std::int32_t commanderID)
{
    const auto commander = OwnCommander(commanderID);
    PayFor(BMCommander::CheckCommanderLevelup(*commander, OfferNothing));
    ++commander->Level;
    Reply(Changes());
}

HANDLER(CommanderTierUp, std::int32_t commanderID)
{
    const auto commander = OwnCommander(commanderID);
    PayFor(BMCommander::CheckCommanderTierup(*commander, OfferNothing));
    ++commander->Tier;
    // Must follow the new tier, as the skills to be learned are those open to the commander as he
    // now stands.
    LearnOpenSkills(*commander);
    Reply(Changes());
}

HANDLER(CommanderPassiveSkillLvUp, std::int32_t commanderID, std::int32_t skillID)
{
    const auto commander = OwnCommander(commanderID);
    const auto skill = Require(FindBy(commander->vecSkillInfo, &BRCommanderSkillInfo::ID, skillID), NotOwned);
    // The active skill can't be raised by this call, even if the commander has it.
    Require(skill->Slot != ToInt(ECOMMANDER_SKILL_INDEX::ACTIVE_SKILL));
    PayFor(BMCommander::CheckSkillLevelUp(*commander, *skill, OfferNothing));
    ++skill->Level;
    Reply(Changes());
}

HANDLER(CommanderBgmLearn, std::int32_t commanderID, std::int32_t bgmID)
{
    const auto commander = OwnCommander(commanderID);
    PayFor(BMCommander::CheckLearnBgm(*commander, bgmID, OfferNothing));
    Learn(*commander, bgmID);
    Reply(Changes());
}

// The next grade takes the place of the present one, also as the music that is played.
HANDLER(CommanderBgmGradeUp, std::int32_t commanderID, std::int32_t bgmID)
{
    const auto commander = OwnCommander(commanderID);
    const auto learned = OwnMusic(*commander, bgmID);
    const auto music = BMCommander::GetBGMInfo(bgmID);
    PayFor(BMCommander::CheckGradeUpBgm(*commander, music, OfferNothing));

    // The grade-up row is read without a test, so this must stay behind the check in PayFor.
    learned->ID = BMCommander::GetBgmGradeUpInfo(music->GradeUpTable)->ResultBgmID;
    ++learned->Level;
    // bgmID still names the old grade here, while learned->ID is already the new one. Without this
    // step the selection would point to music that is no longer in the list.
    if (commander->SelectBGMSkillID == bgmID)
        commander->SelectBGMSkillID = learned->ID;
    Reply(Changes());
}

HANDLER(ChangeCommanderBGMSkillSelectInfo, std::int32_t commanderID, std::int32_t bgmID)
{
    const auto commander = OwnCommander(commanderID);
    // NoMusic clears the choice; any other id must be among the learned ones.
    commander->SelectBGMSkillID = bgmID == NoMusic ? NoMusic : OwnMusic(*commander, bgmID)->ID;
    Reply(Changes());
}

// One commander is on his way and plays a march, the next waits for her second tier, and the last has not joined.
WHEN(MadeVeteran)
{
    const auto captain = NewCommander(1);
    captain->Level = 14;
    captain->Tier = 2;
    // Comes after level and tier are set, so that the skills fit them.
    LearnOpenSkills(*captain);
    Learn(*captain, 1);
    Learn(*captain, 4);
    captain->SelectBGMSkillID = 1;

    NewCommander(2)->Level = 10;
}

} // namespace Server

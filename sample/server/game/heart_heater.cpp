/*
 * Runs one account's way through a seasonal route of battles and springs. The client's calls pick
 * a story group, move from point to point, start and end battles, use springs, and claim a chapter
 * before the next is laid out. Nearly all of them go through OpenRun, which puts the stored run
 * into State(), so that the BMUserInfo lookups and the changes made here work on the same record.
 * Wounds, fallen heroes and buffs live in that run and carry over between battles and chapters,
 * while an unfinished battle's wave and monsters last only until it is won.
 */
#include "data/player/battles/heart_heater.h"
#include "base/enums/battle/dungeon_clear.h"

#include "base/enums/modes/party_type.h"
#include "base/enums/rewards/counters.h"
#include "content/rows/heart_heater_rows.h"
#include "content/rows/resource_columns.h"
#include "content/tables/row_search.h"
#include "data/player/possessions/awakening.h"
#include "data/player/possessions/parties.h"
#include "data/player/possessions/units.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/player/user_rank.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "data/rules/dungeons/dungeon_rows.h"
#include "data/rules/heart_heater/heart_heater.h"
#include "data/rules/heart_heater/heart_heater_tables.h"
#include "data/rules/heart_heater/hh_dungeon_list.h"
#include "data/rules/heroes/abilities.h"
#include "sample/server/core/handler.h"
#include "sample/server/game/battles.h"
#include "sample/server/game/parties.h"
#include "server/calls/game/heart_heater.h"

namespace Server {

namespace {

using enum HeartHeaterMapType;
using Units = std::vector<Ref<BRHeartHeaterUnitInfo>>;

constexpr std::int32_t NoPassive = -1;
constexpr std::size_t BuffsOnOffer = 3;
constexpr std::int32_t LinesBetweenSprings = 2;
constexpr std::int32_t Party = ToInt(PartyType::HeartHeaterDungeon);

// The buffs of which the started battle's winner chooses one.
struct HeartHeaterOffer {
    std::vector<std::int32_t> passiveTypes;

    FIELDS(passiveTypes)
};

// The account's run, which the client's rules then answer for. It ends with its season.
BRHeartHeaterInfo& OpenRun()
{
    // The stored run is put into State() before the check, since CurrentPoint and the BMUserInfo
    // rules read it from there. A handler has to call this before it uses any of them.
    const auto run = State().heartHeaterInfo = Own<BRHeartHeaterInfo>();
    Require(run->seasonRoguelike == Season(SeasonType::HeartHeater), BMError::Error_HeartHeaterTimeOut);
    return *run;
}

// Refuses when the route has no point at the current index. What it returns is the route's own
// record, so setting Clear on it changes the run.
Ref<BRHeartHeaterRoute> CurrentPoint()
{
    return Require(BMUserInfo::GetHeartHeaterRouteInfo(BMUserInfo::GetHeartHeaterCurrentIndex()));
}

// The drawn value is copied before the erasing, which removes every equal entry, so it can't come
// up twice. DrawOffer makes sure that the bag isn't empty before it calls this.
template<class T> T DrawOut(std::vector<T>& bag)
{
    const T drawn = Draw(bag);
    std::erase(bag, drawn);
    return drawn;
}

// In the sample world the last three digits of a dungeon's id are its story group, chapter grade and point type.
std::int32_t DungeonOf(const BRHeartHeaterInfo& run, HeartHeaterMapType type)
{
    // Group 2, grade 1 and type 3 give 55000 + 200 + 10 + 3 = 55213. Grade and type have to stay
    // below 10, or they would run into the digit before them.
    return 55000 + 100 * run.storyGroupID + 10 * run.chapterGrade + ToInt(type);
}

// The boss ends the route, every second line has a spring, and no line has a kind of battle twice.
void LayOutLine(BRHeartHeaterInfo& run, std::int32_t lineIndex, const Rows<HHLineInfo>& points)
{
    const auto spring = lineIndex % LinesBetweenSprings == 0 ? Draw(points) : nullptr;
    std::vector battles{NormalDungeon, FlameDungeon, ChillnessDungeon, NatureDungeon, ChaosDungeon, HeroDungeon};
    for (const auto& point : points) {
        const bool isLast = point->pointIndex == BMHeartHeater::GetLastPointIndex();
        // The order of the tests matters: the last point is the boss even if the spring was drawn
        // there. Only a battle point draws from the bag, which has six kinds and so suffices for
        // six battles on a line.
        const auto type = isLast ? BossDungeon : point == spring ? Recurrection : DrawOut(battles);
        run.vecPointRoute.push_back(
            Ref<BRHeartHeaterRoute>::Of({point->pointIndex, ToInt(type), type == Recurrection ? 0 : DungeonOf(run, type)}));
    }
}

// Resets the position, the claim and the route, but leaves the heroes' states and the buffs alone,
// so these go along into the next chapter. The run's story group must be set before, as the
// dungeon ids are made from it.
void BeginChapter(BRHeartHeaterInfo& run, std::int32_t chapter, std::int32_t grade)
{
    run.chapterIndex = chapter;
    run.chapterGrade = grade;
    run.pointIndex = 0;
    run.clearChapter = false;
    run.vecPointRoute.clear();
    const auto& lines = BMHeartHeater::Tables().lineInfo;
    for (std::int32_t line = 1; line <= LargestOf(lines, &HHLineInfo::lineIndex); ++line)
        LayOutLine(run, line, Filtered(lines, [&](const auto& point) { return point.lineIndex == line; }));
}

// The spring on which the player stands serves once.
void UseSpring()
{
    // Both spring handlers come through here, so a spring either heals or resurrects, not both.
    const auto point = CurrentPoint();
    Require(point->PointType == ToInt(Recurrection) && point->Clear == 0);
    point->Clear = 1;
}

// Offers up to three different buffs, each at the level after the one held. With a buff held at
// level 2 only its row for level 3 fits, and without it only the row for level 1. A buff at its
// highest level has no such row and drops out, so the offer may be shorter or empty.
std::vector<std::int32_t> DrawOffer()
{
    std::vector<std::int32_t> rising, offer;
    for (const auto& row : BMHeartHeater::Tables().passive) {
        const auto held = BMUserInfo::GetHeartHeaterPassiveInfo(row->HHPassiveType);
        if (row->level == (held ? held->countValue : 0) + 1)
            rising.push_back(row->HHPassiveType);
    }
    while (offer.size() < BuffsOnOffer && !rising.empty())
        offer.push_back(DrawOut(rising));
    return offer;
}

// Goes up by one level, which is the step that DrawOffer has looked for. A buff not yet held
// starts at 1.
void RaiseBuff(BRHeartHeaterInfo& run, std::int32_t passiveType)
{
    if (const auto held = BMUserInfo::GetHeartHeaterPassiveInfo(passiveType))
        ++held->countValue;
    else
        run.vecPassiveInfo.push_back(Ref<BRHeartHeaterPassiveInfo>::Of({passiveType, 1}));
}

// Those who took no part keep their states. A report may name only who could have fought.
void Merge(Units& kept, const Units& reported, const std::function<bool(std::int64_t)>& couldFight)
{
    // Each reported state replaces the one kept under the same id instead of being added to it, so
    // there is at most one record for each. Should a report name an id twice and both pass, the
    // later one stands.
    for (const auto& unit : reported) {
        Require(unit && couldFight(unit->unitUIDorPos) && unit->unitHP >= 0);
        std::erase_if(kept, [&](const auto& old) { return old->unitUIDorPos == unit->unitUIDorPos; });
        kept.push_back(unit);
    }
}

void KeepHeroes(BRHeartHeaterInfo& run, const Units& heroes)
{
    Merge(run.vecUnitInfo, heroes, [](std::int64_t uid) {
        // Only a hero of this mode's party who isn't already dead may be reported, so a report
        // can't bring a fallen one back to life.
        return FindBy(BMUserInfo::GetPartyInfo(Party), &BRPartyInfo::UnitUID, uid) && !BMUserInfo::IsDiedHeartHeaterUnit(uid);
    });
}

// The next attempt begins at this wave. If it fell together with the heroes, one of it is left standing.
void KeepMonsters(BRHeartHeaterInfo& run, const DungeonData& dungeon, std::int32_t wave, const Units& monsters)
{
    const auto foes = Filtered(dungeon.MonsterList(), [&](const auto& monster) { return monster.wave == wave; });
    // A loss can't take the player back to an earlier wave, and the wave must have monsters in
    // this dungeon.
    Require(wave >= run.currentWave && !foes.empty());
    // Monsters are known by their position within a wave. If wave 1 was kept and wave 2 is
    // reported, the old records must go, or they would be taken for the monsters of wave 2. Within
    // the same wave, earlier wounds stay.
    if (std::exchange(run.currentWave, wave) != wave)
        run.vecCurrMonsterInfo.clear();
    Merge(run.vecCurrMonsterInfo, monsters, [&](std::int64_t position) {
        return std::ranges::any_of(foes, [&](const auto& foe) { return foe->position == position; });
    });
    // Has to come after the merge, as it looks at the states just kept. Without a survivor the
    // next attempt would begin at a wave with nobody to fight. The list has an entry here, because
    // the wave has monsters and all of them are recorded as dead.
    if (std::ranges::all_of(foes, [](const auto& foe) { return BMUserInfo::IsDiedHeartHeaterMonster(foe->position); })) {
        run.vecCurrMonsterInfo.back()->isDie = false;
        run.vecCurrMonsterInfo.back()->unitHP = 1;
    }
}

void Win(BRHeartHeaterInfo& run, const DungeonData& dungeon, std::int32_t passiveType)
{
    if (passiveType != NoPassive) {
        // The choice must be one of those that HeartHeaterDungeonStart has stored. NoPassive skips
        // this, so a win without a choice is accepted too.
        Require(std::ranges::count(Own<HeartHeaterOffer>()->passiveTypes, passiveType) > 0);
        RaiseBuff(run, passiveType);
    }
    CurrentPoint()->Clear = 1;
    // The next battle has other monsters and begins from the start, so nothing of this one's wave
    // may remain.
    run.currentWave = 0;
    run.vecCurrMonsterInfo.clear();
    GrantClearRewards(dungeon, /*isFirst=*/false);
}

// A share of 0.85 with a maximum of 1000 leaves 850, and a share of 0 makes the hero dead. The
// maximum includes his items and the awakening bonus.
Ref<BRHeartHeaterUnitInfo> Wounded(const BRUnitInfo& hero, double shareLeft)
{
    const double maxHP = BMUnit::GetTotalAbility(EUnitAbilityType::HP, *BMUserInfo::GetUnitAndItemInfo(hero.UID),
                                                 BMUserInfo::GetLocalUserUnitAwakenRoleStat());
    return Ref<BRHeartHeaterUnitInfo>::Of({hero.UID, std::int64_t(maxHP * shareLeft), std::int64_t(maxHP), shareLeft == 0});
}

// Also those that the preview doesn't show.
std::vector<Ref<BRResourceInfo>> ChapterRewards(const BRHeartHeaterInfo& run)
{
    std::vector<Ref<BRResourceInfo>> rewards;
    // Group and grade choose the rows, so the run must still hold them when this is called. The
    // mail for a past season is therefore made up before the run is reset.
    for (const auto& row : BMHeartHeater::Tables().chapterViewItemInfo)
        if (row->StoryGroup == run.storyGroupID && row->chapterGrade == run.chapterGrade)
            rewards.push_back(ResourceOf(row->type1, row->type2, row->type3, row->val1, row->val2, row->val3));
    return rewards;
}

} // namespace

// A chapter that was won but not claimed before the season ended is paid by mail.
HANDLER(JoinaHeartHeater)
{
    // Doesn't use OpenRun, which would refuse the run of a past season, the very one that is to be
    // replaced here.
    const auto run = State().heartHeaterInfo = Own<BRHeartHeaterInfo>();
    if (const auto season = Season(SeasonType::HeartHeater); run->seasonRoguelike != season) {
        // A set clearChapter means that the rewards were already claimed, so they aren't sent a
        // second time. The run is then overwritten in place, and State() goes on pointing to it.
        if (BMUserInfo::IsClearHeartHeaterCurrentChapter() && !run->clearChapter)
            SendLateRewards(ChapterRewards(*run));
        *run = {.seasonRoguelike = season};
    }
    Reply(run);
}

HANDLER(SelectHeartHeater, std::int32_t storyGroupID)
{
    auto& run = OpenRun();
    const auto group = Require(BMHeartHeater::Tables().storyGroupInfo.Get(storyGroupID));
    // The group can be chosen only while it is -1, so the choice holds for the rest of the run.
    Require(run.storyGroupID == -1);
    Require(BMUserInfo::GetUserRank() >= group->LimitAccountLevel, BMError::Error_HeartHeaterUserRankNotEnough);
    run.storyGroupID = storyGroupID;
    BeginChapter(run, 0, ToInt(HeartHeaterChapterGrade::Normal));
    Reply(State().heartHeaterInfo);
}

// A move may be asked for again, as after a lost reply.
HANDLER(MoveHeartHeater, std::int32_t nextPointIndex)
{
    auto& run = OpenRun();
    const auto point = Require(BMUserInfo::GetHeartHeaterRouteInfo(nextPointIndex));
    Require(BMUserInfo::IsPlayableHeartHeaterRoute(nextPointIndex));
    // Only the position changes. The spring and battle handlers then act on whatever point lies
    // here.
    run.pointIndex = nextPointIndex;
    Reply(State().heartHeaterInfo, point);
}

// A hero without a record is whole.
HANDLER(HeartHeaterHealAll)
{
    auto& run = OpenRun();
    UseSpring();
    // Dropping the records of the living heals them. Those of the dead stay, since without a
    // record they would be alive again.
    std::erase_if(run.vecUnitInfo, [](const auto& hero) { return !hero->isDie; });
    Reply(State().heartHeaterInfo);
}

HANDLER(HeartHeaterResurrection, std::int64_t uid)
{
    auto& run = OpenRun();
    UseSpring();
    // Only a dead hero can be chosen. Removing his record brings him back with full health.
    Require(BMUserInfo::IsDiedHeartHeaterUnit(uid), BMError::Error_HeartHeaterSelectResurrectionUnit);
    std::erase_if(run.vecUnitInfo, [uid](const auto& hero) { return hero->unitUIDorPos == uid; });
    Reply(State().heartHeaterInfo, uid);
}

HANDLER(HeartHeaterDungeonStart, PartySlots changed)
{
    OpenRun();
    const auto point = CurrentPoint();
    Require(point->Clear == 0 && BMHeartHeater::GetDungeonInfo(point->PointValue));
    MergePartyFor(point->PointValue, Party, changed);
    // Checked after the merge, so that it covers the heroes just put in as well as those who were
    // already there.
    for (const auto& slot : BMUserInfo::GetPartyInfo(Party))
        Require(!BMUserInfo::IsDiedHeartHeaterUnit(slot->UnitUID), BMError::Error_HeartHeaterAlreadyDiedUnit);

    BeginBattle(point->PointValue);
    // Stored so that the end of the battle can check the choice against it. Starting again draws a
    // new offer in place of the old one.
    const auto offer = Own<HeartHeaterOffer>()->passiveTypes = DrawOffer();
    Reply(changed, State().heartHeaterInfo, offer);
}

// A battle that is given up changes nothing.
HANDLER(HeartHeaterDungeonEnd, std::int32_t clearType, std::int32_t passiveType, std::int32_t wave, Units heroes, Units monsters,
        std::string)
{
    auto& run = OpenRun();
    const auto dungeon = Require(BMContents::GetDungeonData(CurrentPoint()->PointValue));
    // If no such battle is under way, nothing is counted, kept or paid, and the client just gets
    // the run as it stands.
    if (EndsBattle(dungeon->DungeonID())) {
        Require(CurrentPoint()->Clear == 0);
        CountPlay(*dungeon, clearType == DungeonClear::Won);
        // Wounds are kept after a win as well as after a loss.
        KeepHeroes(run, heroes);
        if (clearType == DungeonClear::Won)
            Win(run, *dungeon, passiveType);
        else if (clearType == DungeonClear::Lost)
            KeepMonsters(run, *dungeon, wave, monsters);
    }
    Reply(State().heartHeaterInfo, Changes());
}

HANDLER(CompleteHeartHeaterChapterGrade)
{
    auto& run = OpenRun();
    Require(BMUserInfo::IsClearHeartHeaterCurrentChapter());
    // Tests and sets the claim in one step, so a second call is refused before anything is
    // granted.
    Require(!std::exchange(run.clearChapter, true), BMError::Error_HeartHeaterCurrentChapterCleared);
    Grant(ChapterRewards(run));
    Count(Counters::HeartHeaterChaptersCleared, run.storyGroupID);
    Reply(State().heartHeaterInfo, Changes());
}

HANDLER(SelectHeartHeaterChapterGrade, std::int32_t grade)
{
    auto& run = OpenRun();
    // The rewards must be claimed first. BeginChapter clears the mark and changes the grade, after
    // which they could no longer be worked out.
    Require(run.clearChapter);
    Require(!BMHeartHeater::IsLastChapter(run.chapterIndex), BMError::Error_HeartHeaterAllChapterCleared);
    // The grade comes from the client, so it must be among those that the rules allow after this
    // chapter and grade.
    Require(std::ranges::count(BMHeartHeater::GetNextChapterGradeList(run.storyGroupID, run.chapterIndex, run.chapterGrade),
                               grade) > 0);
    BeginChapter(run, run.chapterIndex + 1, grade);
    Reply(State().heartHeaterInfo);
}

// One battle into the second chapter, with wounds and a fallen hero, and a spring within reach.
WHEN(MadeVeteran)
{
    auto& run = *Own<BRHeartHeaterInfo>();
    // Replaces the whole run. Chapters count from 0, so index 1 below is the second.
    run = {.storyGroupID = 2, .seasonRoguelike = Season(SeasonType::HeartHeater)};
    BeginChapter(run, 1, ToInt(HeartHeaterChapterGrade::Plus));
    run.pointIndex = run.vecPointRoute.front()->PointIndex;
    run.vecPointRoute.front()->Clear = 1;
    // Pairs of a buff and its level: the first is held at level 2, the others at level 1.
    for (const auto& [passiveType, level] : {std::pair(1, 2), {3, 1}, {4, 1}, {5, 1}})
        run.vecPassiveInfo.push_back(Ref<BRHeartHeaterPassiveInfo>::Of({passiveType, level}));

    // Given out in the order of the hero list, so the second hero is the fallen one. Heroes beyond
    // the fourth get no record and are whole.
    constexpr double SharesLeft[] = {0.85, 0, 0.55, 0.7};
    const auto heroes = BMUserInfo::GetUnitList();
    SetTeam(Party, heroes);
    for (std::size_t i = 0; i < std::min(heroes.size(), std::size(SharesLeft)); ++i)
        run.vecUnitInfo.push_back(Wounded(*heroes[i], SharesLeft[i]));
    Grant(ResourceType::RoguelikeInstantPoint, -1, 640);
}

} // namespace Server

/*
 * Answers the rules of the heart heater from its loaded tables: story groups and their grades,
 * chapter grades and rewards, collected passives, and moves on the map. A story group is found by
 * its quest grade or its id, and together with a chapter grade it selects the rows for views and
 * rewards. The functions keep no state of their own; callers pass in where the run stands. A
 * failed lookup ends in a neutral value such as null, -1, 0 or an empty text.
 */
#include "data/rules/heart_heater/heart_heater.h"

#include "base/enums/heroes/e_grade.h"
#include "base/records/account/br_resource_info.h"
#include "base/records/dungeons/br_heart_heater_passive_info.h"
#include "content/rows/battle/skill_rows.h"
#include "content/rows/heart_heater_rows.h"
#include "content/rows/resource_columns.h"
#include "content/tables/row_search.h"
#include "content/texts/bm_string.h"
#include "data/rules/heart_heater/heart_heater_tables.h"
#include "data/rules/heart_heater/hh_dungeon_list.h"
#include "data/rules/heroes/looks/display_names.h"
#include "data/rules/heroes/passives.h"

namespace BMHeartHeater {

namespace {

constexpr std::int32_t LastChapter = 2;
constexpr std::int32_t FirstChapterGrade = 1;
constexpr std::size_t ChapterGradesOnOffer = 2;

constexpr std::int32_t BuffLevelText = 141;
constexpr std::int32_t HighestBuffLevelText = 31707;

// The map is keyed by story group, so finding one by grade means a search through its rows. If two
// groups shared a grade, the first would be taken.
Ref<const HHStoryGroupInfo> StoryGroupOfGrade(std::int32_t grade)
{
    const auto group = FindFirst(Tables().storyGroupInfo, [&](const auto& row) { return row.QuestGrade == grade; });
    return Expected(group, "HHStoryGroupInfo", grade);
}

Ref<const HHLineInfo> LineOf(std::int32_t pointIndex)
{
    const auto line = FindBy(Tables().lineInfo, &HHLineInfo::pointIndex, pointIndex);
    return Expected(line, "HHLineInfo", pointIndex);
}

// The member pointer chooses which text id of the passive is looked up, so that name and
// description share one path. An unknown passive gives an empty text.
std::string PassiveText(std::int32_t passiveID, std::int32_t SkillPassiveInfoTable::* text)
{
    const auto passive = Expected(BMUnit::GetPassiveInfo(passiveID), "SkillPassiveInfo", passiveID);
    return passive ? BMString::GetString((*passive).*text) : std::string();
}

} // namespace

std::int32_t GetStoryGroupRecommandUserRank(std::int32_t grade)
{
    const auto group = StoryGroupOfGrade(grade);
    return group ? group->LimitAccountLevel : 0;
}

std::int32_t GetStoryGroupByGrade(std::int32_t grade)
{
    const auto group = StoryGroupOfGrade(grade);
    return group ? group->StoryGroup : -1;
}

std::int32_t GetStoryGroupDiffcultStringID(std::int32_t grade)
{
    const auto group = StoryGroupOfGrade(grade);
    return group ? group->DifficultStrID : -1;
}

EGrade GetGradeByStoryGroup(std::int32_t storyGroup)
{
    const auto group = Expected(Tables().storyGroupInfo.Get(storyGroup), "HHStoryGroupInfo", storyGroup);
    // An unknown story group falls back to Grade_1, so callers cannot tell it from a real group of
    // that grade.
    return group ? static_cast<EGrade>(group->QuestGrade) : EGrade::Grade_1;
}

Ref<const HHDungeonList> GetDungeonInfo(std::int32_t dungeonID)
{
    return Tables().dungeonList.Get(dungeonID);
}

Ref<const HHPassive> GetPassiveInfo(const BRHeartHeaterPassiveInfo& collected)
{
    // The collected count is the level, and it must match a row exactly; a count beyond the
    // highest level in the table gives null.
    return FindFirst(Tables().passive, [&](const auto& row) {
        return row.HHPassiveType == collected.passiveType && row.level == collected.countValue;
    });
}

std::string GetBuffLevelString(const HHPassive& passive)
{
    // Looks for any higher level of the same type rather than for level + 1, so gaps in the levels
    // do no harm. At the highest level, a fixed text replaces the one with the number.
    const bool canRise = std::ranges::any_of(Tables().passive, [&](const auto& row) {
        return row->HHPassiveType == passive.HHPassiveType && row->level > passive.level;
    });
    return canRise ? BMString::GetString(BuffLevelText, passive.level) : BMString::GetString(HighestBuffLevelText);
}

std::string GetBuffNameString(std::int32_t passiveID)
{
    return PassiveText(passiveID, &SkillPassiveInfoTable::NameID);
}

std::string GetBuffDescString(std::int32_t passiveID)
{
    return PassiveText(passiveID, &SkillPassiveInfoTable::DescID);
}

bool IsLastChapter(std::int32_t chapter)
{
    // Chapters are 0, 1 and 2; a larger number counts as the last one too.
    return chapter >= LastChapter;
}

std::string GetDisplayChapterName(std::int32_t chapter)
{
    return std::to_string(chapter + 1);
}

std::int32_t GetNextChapter([[maybe_unused]] std::int32_t storyGroup, std::int32_t chapter)
{
    const std::int32_t next = chapter + 1;
    return FindBy(Tables().chapterViewInfo, &HHChapterViewInfo::chapterGrade, next) ? next : -1;
}

std::vector<std::int32_t> GetNextChapterGradeList(std::int32_t storyGroup, std::int32_t currentChapter,
                                                  std::int32_t currentChapterGrade)
{
    // Out of chapter 0 there is no choice: the only offer is chapter grade 1, provided the story
    // group has it.
    if (currentChapter == 0) {
        if (!GetChapterViewInfo(storyGroup, FirstChapterGrade))
            return {};
        return {FirstChapterGrade};
    }

    std::vector<std::int32_t> grades;
    // The present chapter grade stays on offer beside higher ones. With grades 1 to 4 in the table
    // and 2 at present, the candidates are 2, 3 and 4, and the cut below leaves 2 and 3.
    for (const auto& row : Tables().chapterViewInfo)
        if (row->StoryGroup == storyGroup && row->chapterGrade >= currentChapterGrade)
            grades.push_back(row->chapterGrade);
    // Sorting must come before the cut, as the table's order decides nothing and the lowest
    // candidates are to remain.
    std::ranges::sort(grades);
    // The minimum matters because resize would otherwise fill a shorter list with zeros. At the
    // highest grade only that one is left.
    grades.resize(std::min(grades.size(), ChapterGradesOnOffer));
    return grades;
}

std::string GetChapterGradeString(std::int32_t grade, std::int32_t chapterGrade)
{
    const auto letter = BMUnit::GetGradeName(static_cast<EGrade>(grade));
    // Chapter grade 0 shows the letter alone, without "+0".
    return chapterGrade == 0 ? letter : fmt::format("{}+{}", letter, chapterGrade);
}

Ref<const HHChapterViewInfo> GetChapterViewInfo(std::int32_t storyGroup, std::int32_t chapterGrade)
{
    return FindFirst(Tables().chapterViewInfo,
                     [&](const auto& row) { return row.StoryGroup == storyGroup && row.chapterGrade == chapterGrade; });
}

std::vector<Ref<BRResourceInfo>> GetChapterDisplayRewards(std::int32_t storyGroup, std::int32_t chapterGrade)
{
    std::vector<Ref<BRResourceInfo>> rewards;
    // Only rows marked with isView 1 are shown, in the order of the table.
    for (const auto& row : Tables().chapterViewItemInfo)
        if (row->StoryGroup == storyGroup && row->chapterGrade == chapterGrade && row->isView == 1)
            rewards.push_back(ResourceOf(row->type1, row->type2, row->type3, row->val1, row->val2, row->val3));
    return rewards;
}

bool IsDungeonPoint(HeartHeaterMapType type)
{
    // Relies on the order of the enum: every value from NormalDungeon to HeroDungeon counts as a
    // battle, so a new type placed between them would count as well.
    return type >= HeartHeaterMapType::NormalDungeon && type <= HeartHeaterMapType::HeroDungeon;
}

bool IsMovable(std::int32_t currentIndex, std::int32_t moveIndex)
{
    const auto from = LineOf(currentIndex);
    const auto to = LineOf(moveIndex);
    return from && to && to->lineIndex == from->lineIndex + 1;
}

std::int32_t GetLastPointIndex()
{
    // Takes the largest index rather than that of the last row, so the order of the table does not
    // matter.
    return LargestOf(Tables().lineInfo, &HHLineInfo::pointIndex).value_or(-1);
}

} // namespace BMHeartHeater

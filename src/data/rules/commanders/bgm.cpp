/*
 * Looks up the pieces of music, their learn and grade-up rows and their texts, and works out what
 * a commander gains from them. The lookups give null for an unknown id, and the functions built on
 * them turn that into -1, an empty string or no contribution. A genre is a zero-based number that
 * selects both an ability column and a name, so the columns and the string ids must keep the same
 * order.
 */
#include "data/rules/commanders/bgm.h"

#include "base/records/heroes/br_commander_bgm_skill_info.h"
#include "base/records/heroes/br_commander_info.h"
#include "content/rows/battle/skill_rows.h"
#include "content/rows/possessions/commander_rows.h"
#include "content/tables/row_search.h"
#include "content/texts/bm_string.h"
#include "data/rules/commanders/commanders.h"
#include "data/rules/commanders/tables.h"
#include "data/rules/heroes/passives.h"
#include "engine/core/sort.h"

namespace BMCommander {

namespace {

// The names of the genres have string ids in their order.
constexpr std::int32_t FirstGenreName = 376;
// The four genre names take 376 to 379, so this text follows directly after them.
constexpr std::int32_t GenreValueText = 380;

constexpr std::array GenreColumns{&CommanderInfo::Genre_1_Ability, &CommanderInfo::Genre_2_Ability,
                                  &CommanderInfo::Genre_3_Ability, &CommanderInfo::Genre_4_Ability};

bool IsGenre(std::int32_t genre)
{
    return genre >= 0 && genre < std::ssize(GenreColumns);
}

} // namespace

Ref<const BGMInfo> GetBGMInfo(std::int32_t bgmID)
{
    return commanderTables->bgmInfo.Get(bgmID);
}

std::vector<Ref<const BGMInfo>> GetBgmList()
{
    auto pieces = commanderTables->bgmInfo.Values();
    SortBy(pieces, [](const auto& piece) { return piece->BgmID; });
    return pieces;
}

std::int32_t GetBGMBaseID(std::int32_t bgmID)
{
    const auto piece = GetBGMInfo(bgmID);
    return piece ? piece->Group : -1;
}

Ref<const BgmLearnInfo> GetBgmLearnInfo(const Ref<const BGMInfo>& bgm)
{
    return bgm ? GetBgmLearnInfo(bgm->LearnTable) : nullptr;
}

Ref<const BgmLearnInfo> GetBgmLearnInfo(std::int32_t learnTableID)
{
    return commanderTables->bgmLearnInfo.Get(learnTableID);
}

Ref<const BgmGradeUpInfo> GetBgmGradeUpInfo(std::int32_t gradeUpTableID)
{
    return commanderTables->bgmGradeUpInfo.Get(gradeUpTableID);
}

bool CheckLearnBGM(const BRCommanderInfo& commander, std::int32_t bgmID)
{
    const std::int32_t group = GetBGMBaseID(bgmID);
    // Comparing groups instead of ids lets another grade count: if 11 and 12 share a group, a
    // commander with 11 has learned 12 too.
    return std::ranges::any_of(commander.vecBGMSkillInfo,
                               [&](const auto& learned) { return GetBGMBaseID(learned->ID) == group; });
}

std::int32_t GetGenereValue(const BRCommanderInfo& commander, std::int32_t genre)
{
    const auto row = Expected(GetCommanderInfo(commander.ID), "CommanderList", commander.ID);
    // Genre 0 reads Genre_1_Ability and genre 3 reads Genre_4_Ability; another number or a missing
    // row starts at 0. From 10, two learned pieces of that genre with 5 and 3 lead to 18.
    std::int32_t value = row && IsGenre(genre) ? (*row).*GenreColumns[genre] : 0;
    for (const auto& learned : commander.vecBGMSkillInfo) {
        const auto piece = Expected(GetBGMInfo(learned->ID), "BgmList", learned->ID);
        if (piece && piece->Genre == genre)
            value += piece->GenreAbility;
    }
    return value;
}

std::string BgmGenreToString(std::int32_t genre)
{
    // Genre 2 gives string 378. Without the range check genre 4 would run into 380, which is not a
    // name.
    return IsGenre(genre) ? BMString::GetString(FirstGenreName + genre) : std::string();
}

std::string GetBgmLearnEffectDesc(const BGMInfo& bgm)
{
    return BMString::GetString(GenreValueText, BgmGenreToString(bgm.Genre), bgm.GenreAbility);
}

std::string GetBgmPassiveSkillDesc(const BGMInfo& bgm)
{
    const auto passive = BMUnit::GetPassiveInfo(bgm.PassiveID);
    return passive ? BMString::GetString(passive->DescID) : std::string();
}

} // namespace BMCommander

#pragma once

#include "engine/core/ref.h"

struct BGMInfo;
struct BgmGradeUpInfo;
struct BgmLearnInfo;
struct BRCommanderInfo;

// The pieces of music that a commander learns. All grades of a piece share a group; each raises one of four genres.
namespace BMCommander {

Ref<const BGMInfo> GetBGMInfo(std::int32_t bgmID);
// By id.
std::vector<Ref<const BGMInfo>> GetBgmList();
// The group; -1 without a row.
std::int32_t GetBGMBaseID(std::int32_t bgmID);
Ref<const BgmLearnInfo> GetBgmLearnInfo(const Ref<const BGMInfo>& bgm);
Ref<const BgmLearnInfo> GetBgmLearnInfo(std::int32_t learnTableID);
Ref<const BgmGradeUpInfo> GetBgmGradeUpInfo(std::int32_t gradeUpTableID);

// Whether the commander has learned any grade of the piece.
bool CheckLearnBGM(const BRCommanderInfo& commander, std::int32_t bgmID);
// The commander's own value in the genre, plus that of its pieces.
std::int32_t GetGenereValue(const BRCommanderInfo& commander, std::int32_t genre);

std::string BgmGenreToString(std::int32_t genre);
std::string GetBgmLearnEffectDesc(const BGMInfo& bgm);
std::string GetBgmPassiveSkillDesc(const BGMInfo& bgm);

} // namespace BMCommander

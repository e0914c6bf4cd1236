#pragma once

#include "base/type3_key.h"
#include "engine/core/managed.h"
#include "engine/core/ordered_map.h"
#include "engine/flow/sequence.h"

struct BgmGradeUpInfo;
struct BGMInfo;
struct BgmLearnInfo;
struct CommanderInfo;
struct CommanderLvUpTableInfo;
struct CommanderPassiveLvUpInfo;
struct CommanderSkillGroupInfo;
struct CommanderTierUpTableInfo;

// The tables of commanders and their music: filled at start-up, then only read.
struct CommanderTables {
    template<class Row, class Key = std::int32_t> using Map = OrderedMap<Key, Ref<const Row>>;

    Map<CommanderInfo> commanderInfo;
    Map<CommanderSkillGroupInfo> skillGroupInfo;
    Map<CommanderLvUpTableInfo> lvUpTableInfo;
    Map<CommanderTierUpTableInfo> tierUpTableInfo;
    Map<CommanderPassiveLvUpInfo, Type3Key> passiveLvUpInfo; // level-up type, level
    Map<BGMInfo> bgmInfo;
    Map<BgmLearnInfo> bgmLearnInfo;
    Map<BgmGradeUpInfo> bgmGradeUpInfo;
};

namespace BMCommander {

inline Managed<CommanderTables> commanderTables;

// The first faulty table ends it with its error.
Sequence LoadCommanderInfo();

} // namespace BMCommander

#pragma once

#include "engine/core/ref.h"
#include "engine/scene/link.h"

#include <vector>

class BasePlayUnit;
class Battle;
class PlayBaseTeam;
class UnitBuff;
class UnitPassive;
class UnitSkillCalc;
struct MultiPlayUnitChangeInfo;
struct PlaySkillAction;

using UnitList = std::vector<Link<BasePlayUnit>>;
using BuffList = std::vector<Ref<UnitBuff>>;
// The actions of the step that is being computed, in the order in which they will be played.
using SkillActions = std::vector<Ref<PlaySkillAction>>;

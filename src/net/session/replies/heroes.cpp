#include "base/enums/heroes/voice_type.h"
#include "base/records/heroes/br_unit_info.h"
#include "data/player/possessions/awakening.h"
#include "data/player/possessions/units.h"
#include "engine/core/log.h"
#include "framework/extensions/change_sets.h"
#include "framework/sound/bm_sound.h"
#include "net/session/replies/handler.h"

using namespace GameReplies;
using BromExtentions::FirstChangeUnit;

namespace {

void PlayGrowthVoice(const Changes& changes)
{
    if (const auto hero = FirstChangeUnit(*changes))
        BMSound::Instance()->PlayAudioClipVoiceByUnitID(hero->ID, VoiceType::vGrowUp, hero->GetSkinIndex());
    else
        Log::Warning("a reply about a hero's growth names no hero");
}

void ApplyToHero(const Changes& changes, const ReplyStream<Ref<BRUnitInfo>>& stream)
{
    Apply(changes);
    Publish(stream, FirstChangeUnit(*changes));
}

} // namespace

// Growth

CODE_ON(UnitLevelUp, OnUnitLevelUpAck)
REPLY(UnitLevelUp, Changes changes)
{
    Apply(changes);
}

CODE_ON(UnitTierUp, OnUnitTierUpAck)
REPLY(UnitTierUp, Changes changes)
{
    ApplyAndRefreshHero(changes);
}

REPLY(UnitGradeUp, Changes changes)
{
    ApplyAndRefreshHero(changes);
    Publish(Session().OnUnitGradeUpAckDelegate, FirstChangeUnit(*changes));
    PlayGrowthVoice(changes);
}

REPLY(UnitRarenessUpgrade, Changes changes)
{
    ApplyToHero(changes, Session().OnUnitRarenessUpgradeAck);
}

REPLY(UnitSpecialSkillLearn, Changes changes)
{
    ApplyToHero(changes, Session().OnUnitSpecialSkillLearn);
}

REPLY(UnitSpecialSkillGradeUp, Changes changes)
{
    ApplyToHero(changes, Session().OnUnitSpecialSkillGradeUp);
}

// Awakening

REPLY(UnitAwaken, Changes changes)
{
    ApplyAndRefreshHero(changes);
    PlayGrowthVoice(changes);
}

REPLY(UnitAwakenStateChange, Changes changes)
{
    ApplyAndRefreshHero(changes);
}

REPLY(UnitAwakenReward, Changes changes)
{
    ApplyToHero(changes, Session().OnUnitAwakenRewardAck);
}

REPLY(AwakenStatOpen, std::int32_t, List<BRAwakenStat> stats)
{
    BMUserInfo::AddAwakenStat(stats);
    Publish(Session().OnAwakenStatOpenAck, 0);
}

// Making heroes, and giving them up

REPLY(CreatePremiumUnit, Changes changes)
{
    GainAndShow(changes);
    Publish(Session().OnCreatePremiumUnitAck, 0);
}

REPLY(ConvertPieceToUnit, Changes changes)
{
    const Rewards rewards = Gain(changes);
    Publish(Session().OnConvertPieceToUnitAck, rewards);
    ShowRewards(rewards, changes);
}

REPLY(UnitDecomp, std::vector<std::int64_t> uids, Changes changes)
{
    BMUserInfo::RemoveUnit(uids);
    const Rewards rewards = Gain(changes);
    BMUserInfo::ResetSortUnit(/*change=*/true);
    ShowRewards(rewards, changes);
    Publish(Session().OnUnitDecomposition, changes);
}

REPLY(UnitPiecesDecomp, Rewards, Changes changes)
{
    GainTellAndShow(changes, Session().OnPieceDecomposition);
}

REPLY(UnitRecallRecvRewardList, Rewards preview)
{
    Publish(Session().OnUnitRecallRecvRewardListAck, preview);
}

REPLY(UnitRecall, Changes changes, List<BRAwakenStat> stats)
{
    BMUserInfo::SetAwakenStat(stats);
    ShowRewards(Gain(changes));
    Publish(Session().OnUnitRecallAck, 0);
}

/*
 * Brings the results of growing, awakening, making and giving up heroes into the player's data and
 * tells the screens. A reply's changes are applied first; the hero to redraw, or to speak, is then
 * taken from the same changes with FirstChangeUnit. Where heroes are made or broken up, Gain
 * yields the rewards for the popup and the streams. Whether the popup or the stream comes first
 * differs from handler to handler.
 */
#include "net/game_server/heroes.h"
#include "base/enums/heroes/voice_type.h"
#include "base/records/heroes/br_unit_info.h"
#include "data/player/possessions/awakening.h"
#include "data/player/possessions/units.h"
#include "engine/core/log.h"
#include "framework/extensions/change_sets.h"
#include "framework/sound/bm_sound.h"
#include "net/game_server/awakening.h"
#include "net/game_server/recall.h"
#include "net/protocol/game/awakening.h"
#include "net/protocol/game/awakening_replies.h"
#include "net/protocol/game/heroes.h"
#include "net/protocol/game/heroes_replies.h"
#include "net/protocol/game/recall.h"
#include "net/protocol/game/recall_replies.h"
#include "net/session/replies/handler.h"

using namespace GameReplies;
using BromExtentions::FirstChangeUnit;

namespace {

// Tolerates changes without a hero: it logs a warning and plays nothing, so the rest of the
// handler isn't disturbed.
void PlayGrowthVoice(const Changes& changes)
{
    if (const auto hero = FirstChangeUnit(*changes))
        BMSound::Instance()->PlayAudioClipVoiceByUnitID(hero->ID, VoiceType::vGrowUp, hero->GetSkinIndex());
    else
        Log::Warning("a reply about a hero's growth names no hero");
}

// Applies first, so that subscribers find the store already updated when the hero arrives. The
// hero is the first one in the changes, and may be null if they hold none.
void ApplyToHero(const Changes& changes, const SessionStream<Ref<BRUnitInfo>>& stream)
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
    // A second announcement of the same hero: ApplyAndRefreshHero has published on the general
    // stream for hero screens, and this one is for those that wait for the grade-up itself.
    Publish(OnUnitGradeUpAckDelegate, FirstChangeUnit(*changes));
    PlayGrowthVoice(changes);
}

REPLY(UnitRarenessUpgrade, Changes changes)
{
    ApplyToHero(changes, OnUnitRarenessUpgradeAck);
}

REPLY(UnitSpecialSkillLearn, Changes changes)
{
    ApplyToHero(changes, OnUnitSpecialSkillLearn);
}

REPLY(UnitSpecialSkillGradeUp, Changes changes)
{
    ApplyToHero(changes, OnUnitSpecialSkillGradeUp);
}

// Awakening

REPLY(UnitAwaken, Changes changes)
{
    ApplyAndRefreshHero(changes);
    PlayGrowthVoice(changes);
    ShowRewards({}, changes); // the popup has shown the bonus, but not that it found no room
}

REPLY(UnitAwakenStateChange, Changes changes)
{
    ApplyAndRefreshHero(changes);
}

REPLY(UnitAwakenReward, Changes changes)
{
    ApplyToHero(changes, OnUnitAwakenRewardAck);
}

REPLY(AwakenStatOpen, std::int32_t, List<BRAwakenStat> stats)
{
    // Adds to the known stats, whereas UnitRecall hands its list to SetAwakenStat.
    BMUserInfo::AddAwakenStat(stats);
    Publish(OnAwakenStatOpenAck, 0);
}

// Making heroes, and giving them up

REPLY(CreatePremiumUnit, Changes changes)
{
    GainAndShow(changes);
    Publish(OnCreatePremiumUnitAck, 0);
}

REPLY(ConvertPieceToUnit, Changes changes)
{
    const Rewards rewards = Gain(changes);
    // The stream comes before the popup here, the other way round from CreatePremiumUnit.
    Publish(OnConvertPieceToUnitAck, rewards);
    ShowRewards(rewards, changes);
}

REPLY(UnitDecomp, std::vector<std::int64_t> uids, Changes changes)
{
    // The reply names the spent heroes by uid, and they are taken out separately from the changes,
    // which bring the gains.
    BMUserInfo::RemoveUnit(uids);
    const Rewards rewards = Gain(changes);
    // Done once the heroes are removed and the changes applied, so that sorting starts from the
    // final set of heroes.
    BMUserInfo::ResetSortUnit(/*change=*/true);
    ShowRewards(rewards, changes);
    Publish(OnUnitDecomposition, changes);
}

REPLY(UnitPiecesDecomp, Rewards, Changes changes)
{
    // The reply's own list of rewards is ignored; what is shown comes from the gains of the
    // changes.
    GainTellAndShow(changes, OnPieceDecomposition);
}

REPLY(UnitRecallRecvRewardList, Rewards preview)
{
    // Only a preview is passed on: nothing is applied until UnitRecall answers.
    Publish(OnUnitRecallRecvRewardListAck, preview);
}

REPLY(UnitRecall, Changes changes, List<BRAwakenStat> stats)
{
    BMUserInfo::SetAwakenStat(stats);
    // Shows the popup without the changes, so no mail is reported from here.
    ShowRewards(Gain(changes));
    Publish(OnUnitRecallAck, 0);
}

#include "widgets/team/team_view_unit_mini_profile.h"

#include "base/records/heroes/br_party_info.h"
#include "base/records/heroes/br_unit_info.h"
#include "data/player/battles/arena.h"
#include "data/player/modes/tag_arena_info.h"
#include "data/player/player_state.h"
#include "data/player/possessions/parties.h"
#include "data/rules/arenas/tag_arena_teams.h"
#include "data/rules/battles/unit_util.h"
#include "engine/scene/scene_object.h"
#include "net/game_server/login.h"
#include "widgets/heroes/unit_profile.h"

COMPONENT(TeamViewUnitMiniProfile)

namespace {

// The defenders stand in for an attack party that was never stored.
PartyType StandInFor(PartyType type)
{
    switch (type) {
    case PartyType::ArenaAttack: return PartyType::ArenaDefense;
    case PartyType::TagArenaAttack1: return PartyType::TagArenaDefense1;
    case PartyType::TagArenaAttack2: return PartyType::TagArenaDefense2;
    case PartyType::TagArenaAttack3: return PartyType::TagArenaDefense3;
    default: return type;
    }
}

} // namespace

void TeamViewUnitMiniProfile::Start()
{
    BMUserInfo::OnChangeParty().Subscribe(this, [this](const Ref<BRPartyInfo>& slot) {
        if (!slot || (slot->SlotType == ToInt(partyType) && slot->SlotIndex == ToInt(position)))
            UpdateUnitInfo();
    });
    GameServer::OnLogin().Subscribe(this, [this] { UpdateUnitInfo(); });
    // This also gives the first drawing.
    BMUserInfo::State().tagArenaMatchUserInfo->selectTagArenaMatchUserUID.Subscribe(this, [this] { UpdateUnitInfo(); });
}

void TeamViewUnitMiniProfile::UpdateUnitInfo()
{
    unitInfo = UnitUtil::IsMyTeam(team) ? OwnHero() : OpponentsHero();
    profile->Init(unitInfo);
    ShowPart(profile->moveObject, !isLock);
    // A card without a movable part keeps its secret by hiding altogether.
    ShowPart(profile, isLock ? bool(profile->moveObject) : bool(unitInfo));
    ShowPart(lockObj, isLock);
}

Ref<BRUnitInfo> TeamViewUnitMiniProfile::OwnHero() const
{
    const PartyType shown = BMUserInfo::CheckEmptyParty(partyType) ? StandInFor(partyType) : partyType;
    const auto hero = BMUserInfo::GetPartyUnitInfo(ToInt(shown), ToInt(position));
    return TagArenaTeams::Include(partyType) ? TagArenaTeams::AtEventLevel(hero) : hero;
}

Ref<BRUnitInfo> TeamViewUnitMiniProfile::OpponentsHero() const
{
    if (TagArenaTeams::Include(partyType))
        return BMUserInfo::State().tagArenaMatchUserInfo->GetCurrentTagArenaMatchUserPartyInfo(ToInt(partyType), position);
    return BMUserInfo::GetCurrentPvpMatchUserPartyInfo(position);
}

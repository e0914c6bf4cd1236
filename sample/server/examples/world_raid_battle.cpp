// The world raid's battles: alone against each boss, and with a neighbour whose part this client plays.
#include "base/records/arenas/br_room_user_info.h"
#include "base/records/arenas/br_world_raid_room.h"
#include "base/records/heroes/br_party_info.h"
#include "base/records/heroes/br_unit_info.h"
#include "data/player/battles/world_raid.h"
#include "data/player/modes/world_raid_info.h"
#include "data/player/player_state.h"
#include "data/player/selection.h"
#include "data/rules/modes/world_raid.h"
#include "sample/server/examples/examples.h"

namespace Examples {

namespace {

// The room is put together here and not opened by a request, so the number only has to fill the
// field.
constexpr std::int64_t AnyRoom = 1;

// Clears the raid's state before choosing, so that the solo battle starts afresh. The group comes
// from the table, and the second argument is 1 here but 2 in WithNeighbour.
template<std::int32_t Group> void Alone()
{
    BMUserInfo::State().worldRaidInfo->Clear();
    BMUserInfo::SetContents(ContentsType::WorldRaid, BMContents::GetWorldRaidDungeonID(Group, 1));
}

// Slot 0 is the player himself, as host and online. Slot 1 becomes a neighbour: the account number
// is one higher, the profile is that of the first hero in his party, and he is marked offline.
// That party must not be empty, because its first hero is read.
Ref<BRRoomUserInfo> Member(std::int32_t slot)
{
    const PlayerState& player = BMUserInfo::State();
    const auto party = BMUserInfo::MakeWorldRaidPartyInfo(slot);
    const auto user = Ref<BRRoomUserInfo>::Of({.AccountID = player.AccountID + slot, .SlotIndex = slot});
    user->Nickname = slot == 0 ? player.NickName : "Marisol";
    user->RepresentProfile = slot == 0 ? player.ProfileID : party.unitInfo.front()->ID;
    user->SkinID = -1;
    user->vecUnitInfo = party.unitInfo;
    user->vecPartyInfo = party.partyInfo;
    user->IsHost = slot == 0;
    user->bOffline = slot != 0;
    return user;
}

// The dungeon is looked up once and used for both the room and the chosen contents, so that the
// two agree. MaxUser matches the two members, which makes the room full.
void WithNeighbour()
{
    const std::int32_t dungeon = BMContents::GetWorldRaidDungeonID(1, 2);
    const auto room = Ref<BRWorldRaidRoom>::Of({.RoomIndex = AnyRoom,
                                                .vecUser = {Member(0), Member(1)},
                                                .GroupID = 1,
                                                .DungeonID = dungeon,
                                                .MaxUser = 2,
                                                .iRandomSeed = 7});
    BMUserInfo::State().worldRaidInfo->room = room;
    BMUserInfo::SetContents(ContentsType::WorldRaid, dungeon);
}

// Groups 1 to 4 each get a row; the first goes without a variant name.
const Scenes scenes{
    {SceneType::EWorldRaidSinglePlay, Alone<1>},         {SceneType::EWorldRaidSinglePlay, Alone<2>, "forest"},
    {SceneType::EWorldRaidSinglePlay, Alone<3>, "tide"}, {SceneType::EWorldRaidSinglePlay, Alone<4>, "gate"},
    {SceneType::EWorldRaidMultyPlay, WithNeighbour},
};

} // namespace

} // namespace Examples

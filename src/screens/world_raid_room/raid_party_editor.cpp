/*
 * Edits the player's own party in a shared raid room and keeps the cards of the room in step. An
 * edit does not touch the shown party: it changes a copy of the slots and sends that to the
 * server. ChangeUserInfoAck then brings the cells in line with the answer. Each edit first asks
 * RefuseEdit, and notices about other changes in the room lead to UpdateParties.
 */
#include "screens/world_raid_room/raid_party_editor.h"

#include "base/record_lists.h"
#include "base/records/arenas/br_room_user_info.h"
#include "data/player/modes/world_raid_info.h"
#include "data/player/player_state.h"
#include "data/player/possessions/units.h"
#include "data/rules/modes/world_raid.h"
#include "framework/popups/error_popups.h"
#include "framework/text/bctm_pro.h"
#include "net/match_server/raid_rooms.h"
#include "net/protocol/match/raid_rooms.h"
#include "screens/world_raid_room/raid_room_link.h"
#include "screens/world_raid_room/world_raid_team_select_unit_profile.h"
#include "widgets/team/team_select_swap_dragable.h"
#include "widgets/team/team_select_swap_dropable.h"

using RaidRoom::Info;

namespace {

// Null if no slot has this position, which callers have to test.
Ref<BRPartyInfo> SlotAt(const PartySlots& slots, EUnitPosition position)
{
    return FindBy(slots, &BRPartyInfo::SlotIndex, ToInt(position));
}

// The skill setting belonged to the hero who was there, so it goes back to 0 for a new hero and
// for an emptied slot alike.
void PutIn(BRPartyInfo& slot, std::int64_t uid)
{
    slot.UnitUID = uid;
    slot.SkillOnOff = 0;
}

} // namespace

void RaidPartyEditor::TakeUpParty()
{
    // Null if the player is not in the room; the party is then left as it is. The positions he may
    // fill depend on his own place there, hence SlotIndex below.
    const auto own = Info().GetRoomUserInfo();
    if (own)
        FillDungeonPartyInfo(own->vecPartyInfo, partyType,
                             BMContents::GetWorldRaidUnitPositions(BMContents::RaidInParty, own->SlotIndex));
}

void RaidPartyEditor::FollowParties()
{
    // Collected once, so the cards must already exist below this object when this is called.
    cards = Object()->GetAllBelow<WorldRaidTeamSelectUnitProfile>();
    MatchServer::OnWorldRaidChangeUnitNot().Subscribe(this, [this] { UpdateParties(); });
}

// The host may edit whether ready or not; a guest may do so until he is ready.
bool RaidPartyEditor::MayEdit() const
{
    return Info().IsHost() || !Info().IsReadyInGameRoom();
}

// True means that the caller must stop. The error appears only if change is set and editing is not
// allowed; without change the refusal is silent.
bool RaidPartyEditor::RefuseEdit() const
{
    if (change && !MayEdit())
        BMPopupBox::ShowClientError(BMError::Error_WorldRaidCantChangeTeamUnit);
    return !change || !MayEdit();
}

// A party without cells does not count as full, although the search for an empty slot would find
// none in it.
bool RaidPartyEditor::IsPartyFull() const
{
    return !partyInfo.empty() && !FindBy(Slots(), &BRPartyInfo::UnitUID, NoHeroUID);
}

// Clones each slot and not just the list, so that editing the copy leaves the shown party alone
// until the server has answered.
PartySlots RaidPartyEditor::CopyOfSlots() const
{
    PartySlots copy;
    for (const auto& slot : Slots())
        copy.push_back(slot.Clone());
    return copy;
}

void RaidPartyEditor::OnChangeUnit(std::int64_t uid)
{
    const auto hero = BMUserInfo::GetUnitInfo(uid);
    if (!hero || RefuseEdit())
        return;
    const PartySlots slots = CopyOfSlots();
    // A hero already in the party is taken out, and this comes first so that a full party cannot
    // prevent it. With slots 11, empty and 13, choosing 13 empties the third slot, while choosing
    // 20 goes on to fill the second.
    if (const auto own = FindBy(slots, &BRPartyInfo::UnitUID, uid)) {
        PutIn(*own, NoHeroUID);
        return SendChange(slots);
    }

    const auto free = FindBy(slots, &BRPartyInfo::UnitUID, NoHeroUID);
    if (!free)
        return BMPopupBox::ShowClientError(BMError::Error_ChangePartyFull);
    if (CheckDulpicateParty(hero->ID))
        return BMPopupBox::ShowClientError(BMError::Error_ChangePartyDuplicateUnit);
    PutIn(*free, uid);
    SendChange(slots);
}

void RaidPartyEditor::ReplaceUnit(std::int64_t leavingUID, std::int64_t joiningUID)
{
    const auto leaving = BMUserInfo::GetUnitInfo(leavingUID);
    const auto joining = BMUserInfo::GetUnitInfo(joiningUID);
    // With nothing to exchange, a joining hero from outside is simply added. One who is already in
    // the party is replaced by NoHeroUID in the call, because OnChangeUnit would otherwise take
    // him out.
    if (!leaving || !joining || CheckContainParty(joiningUID))
        return OnChangeUnit(CheckContainParty(joiningUID) ? NoHeroUID : joiningUID);
    if (RefuseEdit())
        return;
    // The same ID may come in for the one that leaves. In a party with IDs 5 and 7, another 5 can
    // replace the 5, but a second 7 is refused.
    if (joining->ID != leaving->ID && CheckDulpicateParty(joining->ID))
        return BMPopupBox::ShowClientError(BMError::Error_ChangePartyDuplicateUnit);
    const PartySlots slots = CopyOfSlots();
    // The search result is used untested, so leavingUID must belong to a hero in the party.
    PutIn(*FindBy(slots, &BRPartyInfo::UnitUID, leavingUID), joiningUID);
    SendChange(slots);
}

void RaidPartyEditor::SwapTeamChange(EUnitPosition aPos, std::int64_t, EUnitPosition bPos, std::int64_t)
{
    if (RefuseEdit())
        return;
    const PartySlots slots = CopyOfSlots();
    const auto a = SlotAt(slots, aPos);
    const auto b = SlotAt(slots, bPos);
    if (!a || !b || a == b)
        return;
    // Here the skill setting moves along with its hero, unlike in PutIn. One of the slots may be
    // empty, and then the swap simply moves the hero.
    std::swap(a->UnitUID, b->UnitUID);
    std::swap(a->SkillOnOff, b->SkillOnOff);
    SendChange(slots);
}

void RaidPartyEditor::SendChange(const PartySlots& slots)
{
    const auto answered = [this](const Ref<BRRoomUserInfo>& own) { ChangeUserInfoAck(*own); };
    changing.Send(
        this,
        [&] {
            // Empty slots add no hero, so this list can be shorter than the slots: four slots with
            // one empty send three heroes and four slots.
            std::vector<Ref<BRUnitInfo>> heroes;
            for (const auto& slot : slots)
                if (const auto hero = BMUserInfo::GetUnitInfo(slot->UnitUID))
                    heroes.push_back(hero);
            MatchServer::WorldRaidChangeUnitReq(BMUserInfo::State().AccountID, Info().RoomIndex(), heroes, slots);
        },
        MatchServer::OnWorldRaidChangeUnitAck(), answered);
}

void RaidPartyEditor::ChangeUserInfoAck(const BRRoomUserInfo& own)
{
    // Cells whose hero is unchanged are left alone, and so are positions that the answer does not
    // contain.
    for (const auto& [position, cell] : partyInfo)
        if (const auto slot = SlotAt(own.vecPartyInfo, position); slot && slot->UnitUID != cell->Value()->UnitUID)
            SetUnit(*cell, slot->UnitUID, slot->SkillOnOff);
    UpdatePartyUI();
    UpdateParties();
}

void RaidPartyEditor::UpdateParties()
{
    for (const auto& card : cards) {
        card->FollowRoom();
        // Worked out again on each update, because becoming ready or becoming host changes who may
        // drag. Other players' cards stay locked.
        const bool isOpen = card->IsMine() && MayEdit();
        card->Object()->Get<TeamSelectSwapDragable>()->SetEnabled(isOpen);
        card->Object()->Get<TeamSelectSwapDropable>()->SetEnabled(isOpen);
    }
    const auto own = Info().GetRoomUserInfo();
    // Outside the room there are no slots and the count is 0. With three heroes placed in a party
    // of four cells, the text receives 3 and 4.
    const auto placed =
        own ? Filtered(own->vecPartyInfo, [](const BRPartyInfo& slot) { return slot.UnitUID != NoHeroUID; }) : PartySlots{};
    heroCountText->SetText(CountOf(placed), CountOf(partyInfo));
}

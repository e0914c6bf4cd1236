/*
 * Holds the rules by which heroes join, leave and replace one another in the parties of a team
 * screen. MakeParty turns saved slots into observable cells, and a tap goes through
 * OnClickChangeUnit to OnChangeUnit, which calls Leave or Join. All of these ask the selected
 * dungeon's limits. limitUnit, filled by MakeParty, maps the ID of each hero that the dungeon
 * lends to his position, and the later checks depend on it.
 */
#include "widgets/team/party_editor.h"

#include "base/record_lists.h"
#include "content/texts/bm_string.h"
#include "data/player/player_state.h"
#include "data/player/possessions/parties.h"
#include "data/player/possessions/units.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/rules/battles/slot_limits.h"
#include "data/rules/heroes/total_power.h"
#include "engine/core/format.h"
#include "engine/core/numbers.h"
#include "framework/popup_args/equipment.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/error_popups.h"
#include "framework/popups/message_popups.h"

// The rules of editing. The controls are in party_editor_controls.cpp.

namespace {

constexpr std::int32_t BaseHeroIsStrongerText = 10601;

SlotVerdict LimitAt(EUnitPosition position, const Ref<BRUnitInfoAndItem>& hero)
{
    return BMContents::CheckLimitSlot(BMUserInfo::State().SelectDungeon, ToInt(position), hero);
}

void TellOfStrongerBaseHero(const Ref<BRUnitInfoAndItem>& baseHero)
{
    // A power of 0 gives no figure to show, so the player gets the general refusal instead.
    if (const double power = BMUnit::GetTotalPower(baseHero); power != 0)
        BMPopupBox::ShowMessage(Format(BMString::GetString(BaseHeroIsStrongerText), Truncate64(power)));
    else
        BMPopupBox::ShowClientError(BMError::Error_ChangePartyFull);
}

void TellOfClosedPlace(EUnitPosition position)
{
    const auto condition = BMContents::GetGroupLimitText(BMUserInfo::State().SelectDungeon, ToInt(position));
    BMPopupBox::ShowMessage(Format(BMString::GetString("team.reserved"_text), condition));
}

bool IsFree(const PartyCell& cell)
{
    return cell.Value()->UnitUID == NoHeroUID;
}

Ref<PartyCell> FirstFreeCell(const PartyMap& party, const Ref<BRUnitInfoAndItem>& hero)
{
    // A cell with the dungeon's own hero isn't free, and a free one that rejects this hero is
    // passed over.
    for (const auto& [position, cell] : party)
        if (IsFree(*cell) && !LimitAt(position, hero).rejected)
            return cell;
    return nullptr;
}

} // namespace

Ref<BRPartyInfo> PartyEditor::CreatePartyInfo(PartyType slotType, EUnitPosition slotIndex, std::int64_t uidParty)
{
    return Ref<BRPartyInfo>::Of({ToInt(slotType), ToInt(slotIndex), uidParty});
}

Ref<BRPartyInfo> PartyEditor::CreatePartyInfo(ContentsType slotType, EUnitPosition slotIndex, std::int64_t uidParty)
{
    return CreatePartyInfo(BMUserInfo::ConvertPartyInfo(slotType), slotIndex, uidParty);
}

Ref<BRUnitInfoAndItem> PartyEditor::GetLimitSlotUnit(EUnitPosition position)
{
    return LimitAt(position, nullptr).baseUnit;
}

Ref<BRUnitInfo> PartyEditor::HeroOf(const BRPartyInfo& slot)
{
    // BaseHeroUID only marks the place; the hero behind it comes from the dungeon's limit for that
    // position.
    if (slot.UnitUID == BaseHeroUID)
        return GetLimitSlotUnit(static_cast<EUnitPosition>(slot.SlotIndex));
    return BMUserInfo::GetUnitInfo(slot.UnitUID);
}

PartyMap PartyEditor::MakeParty(const PartySlots& saved, PartyType slotType, std::span<const EUnitPosition> positions)
{
    // The map has to be complete before any hero is placed, because one saved at an early position
    // may belong to a later one.
    limitUnit.clear();
    for (const EUnitPosition position : positions)
        if (const auto baseHero = GetLimitSlotUnit(position))
            limitUnit.Add(baseHero->ID, position);

    PartyMap party;
    for (const EUnitPosition position : positions) {
        const auto stored = FindBy(saved, &BRPartyInfo::SlotIndex, ToInt(position));
        const auto hero = stored ? BMUserInfo::GetUnitAndItemInfo(stored->UnitUID) : nullptr;
        const SlotVerdict limit = LimitAt(position, hero);
        const auto slot = CreatePartyInfo(slotType, position, limit.baseUnit ? BaseHeroUID : NoHeroUID);
        // Get falls back to the position itself for a hero whom the dungeon doesn't lend. If it
        // lends hero 12 for position 3, the player's 12 saved at position 1 is left out, and that
        // place gets the base hero or stays empty.
        if (hero && !limit.rejected && limitUnit.Get(hero->ID, position) == position) {
            slot->UnitUID = stored->UnitUID;
            slot->SkillOnOff = stored->SkillOnOff;
        }
        party.Set(position, Ref<PartyCell>::Make(slot));
    }
    return party;
}

PartySlots PartyEditor::Slots() const
{
    PartySlots slots;
    for (const PartyMap& party : Parties())
        for (const auto& [position, cell] : party)
            slots.push_back(cell->Value());
    // These are the cells' own slot objects and not copies, so a later SetUnit changes them too.
    return slots;
}

std::optional<PartyEditor::Place> PartyEditor::CheckContainParty(std::int64_t uid) const
{
    const auto parties = Parties();
    for (std::int32_t team = 0; team < std::ssize(parties); ++team)
        for (const auto& [position, cell] : parties[team])
            if (cell->Value()->UnitUID == uid)
                return Place{team, position, cell};
    return std::nullopt;
}

bool PartyEditor::CheckDulpicateParty(std::int32_t id) const
{
    // The comparison is by hero ID, so a second copy of the same hero, with another UID, counts as
    // a duplicate.
    return std::ranges::any_of(Slots(), [id](const auto& slot) {
        const auto hero = BMUserInfo::GetUnitInfo(slot->UnitUID);
        return hero && hero->ID == id;
    });
}

void PartyEditor::OnClickChangeUnit(std::int64_t uid)
{
    if (RefuseEdit())
        return;
    const auto hero = BMUserInfo::GetUnitInfo(uid);
    if (!hero || !saveEquipView.Value())
        return OnChangeUnit(uid);

    const auto sets = Ref<PBLoadEquip>::Make();
    // The popup offers to take the hero out if he already stands in a party, and otherwise to let
    // him join. The edit itself waits for the player's yes.
    const bool mayLeave = change && CheckContainParty(uid);
    sets->useType = mayLeave ? LoadEquipSetType::UnUse : LoadEquipSetType::Use;
    sets->unitInfo = uid;
    sets->bNotAble = !change || CheckJoin(*hero) != BMError::None;
    sets->OnUpdateYes().Subscribe(this, [this, uid] { OnChangeUnit(uid); });
    BMPopupBox::ShowPopupBox(sets);
}

void PartyEditor::OnChangeUnit(std::int64_t uid)
{
    const auto hero = BMUserInfo::GetUnitAndItemInfo(uid);
    // TargetParty is null while no team is chosen, and then even taking a hero out does nothing.
    if (!hero || !change || !TargetParty() || RefuseIfFixed(*hero))
        return;
    if (const auto place = CheckContainParty(uid))
        Leave(*place);
    else if (MayJoin(hero))
        Join(hero);
}

// Nobody leaves for a hero that is then refused.
void PartyEditor::ReplaceUnit(std::int64_t leavingUID, std::int64_t joiningUID)
{
    const auto joining = BMUserInfo::GetUnitAndItemInfo(joiningUID);
    // Every check on the newcomer comes before the first change, as OnChangeUnit below takes the
    // other hero out at once.
    if (!joining || !change || CheckDulpicateParty(joining->ID) || RefuseIfFixed(*joining) || !MayJoin(joining))
        return;
    if (const auto leaving = BMUserInfo::GetUnitInfo(leavingUID)) {
        if (RefuseIfFixed(*leaving))
            return;
        // A hero with the ID of one whom the dungeon lends can't be swapped for another.
        if (limitUnit.Contains(leaving->ID))
            return BMPopupBox::ShowClientError(BMError::Error_ChangePartyLimitChangeUnit);
        const auto place = CheckContainParty(leavingUID);
        // If his team has no other free place that accepts the newcomer, he can only get the one
        // being vacated, so that place has to accept him. A newcomer with a position of his own
        // goes there instead and skips this test.
        if (place && !limitUnit.Contains(joining->ID) && !FirstFreeCell(Parties()[place->teamIndex], joining) &&
            RefuseIfClosed(place->position, joining))
            return;
        OnChangeUnit(leavingUID);
    }
    // If leavingUID names no hero of the player, this is a plain join.
    OnChangeUnit(joiningUID);
}

bool PartyEditor::RefuseIfFixed(const BRUnitInfo& hero) const
{
    const bool isFixed = std::ranges::count(fixedUnitID, hero.ID) > 0;
    if (isFixed)
        BMPopupBox::ShowClientError(BMError::Error_ChangePartyUnchangeableUnit);
    return isFixed;
}

bool PartyEditor::RefuseIfClosed(EUnitPosition position, const Ref<BRUnitInfoAndItem>& hero)
{
    const bool isClosed = LimitAt(position, hero).rejected;
    if (isClosed)
        TellOfClosedPlace(position);
    return isClosed;
}

bool PartyEditor::MayJoin(const Ref<BRUnitInfoAndItem>& hero) const
{
    BMError refusal = CheckJoin(*hero);
    const EUnitPosition* ownPosition = limitUnit.Find(hero->ID);
    // A hero with a position of his own is exempt, because Join puts him into that one cell,
    // whoever holds it, and so replaces a double there.
    if (refusal == BMError::None && !ownPosition && CheckDulpicateParty(hero->ID))
        refusal = BMError::Error_ChangePartyDuplicateUnit;
    if (refusal != BMError::None) {
        BMPopupBox::ShowClientError(refusal);
        return false;
    }

    const SlotVerdict limit = ownPosition ? LimitAt(*ownPosition, hero) : SlotVerdict{};
    if (limit.rejected)
        TellOfStrongerBaseHero(limit.baseUnit);
    return !limit.rejected;
}

void PartyEditor::Join(const Ref<BRUnitInfoAndItem>& hero)
{
    const PartyMap& party = *TargetParty();
    const EUnitPosition* ownPosition = limitUnit.Find(hero->ID);
    // The own position is taken even while the base hero holds it; other heroes need a free cell.
    const auto cell = ownPosition ? party.Get(*ownPosition) : FirstFreeCell(party, hero);
    const auto free = std::ranges::find_if(party, [](const auto& place) { return IsFree(*place.second); });
    // A place is free but none accepts this hero, so the player is told the condition of the first
    // free one and not that the party is full.
    if (!cell && free != party.end())
        return TellOfClosedPlace(free->first);
    if (!cell)
        return BMPopupBox::ShowClientError(BMError::Error_ChangePartyFull);
    SetUnit(*cell, hero->UID, 0);
    ShowDetailUnit(*hero);
    UpdatePartyUI();
}

void PartyEditor::Leave(const Place& place)
{
    // This has to run before SetUnit, since it may reset the SkillOnOff that is read from the cell
    // on the next line.
    Leaving(place);
    // A place for which the dungeon has its own hero falls back to him and not to empty.
    SetUnit(*place.cell, GetLimitSlotUnit(place.position) ? BaseHeroUID : NoHeroUID, place.cell->Value()->SkillOnOff);
    UpdatePartyUI();
}

void PartyEditor::SetUnit(PartyCell& cell, std::int64_t uid, std::int32_t skillOnOff)
{
    cell.Value()->UnitUID = uid;
    cell.Value()->SkillOnOff = skillOnOff;
    // The slot is changed in place and the cell keeps the same object, so its observers have to be
    // notified explicitly.
    cell.SetAndNotify(cell.Value());
}

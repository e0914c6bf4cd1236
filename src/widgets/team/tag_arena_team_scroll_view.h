#pragma once

#include "base/enums/modes/party_type.h"
#include "engine/scene/component.h"
#include "widgets/team/party_map.h"

class TagArenaTeamDragDrop;

// Teams in the order in which they fight. Its children are TagArenaTeamDragDrop rows, and its pivot is its centre.
class TagArenaTeamScrollView : public Component {
public:
    PartyType partyType = PartyType::TagArenaAttack1; // of the top row; the others follow
    FIELDS_OF(Component, partyType)

    // Whenever a row has been let go.
    Stream<std::int32_t> OnChangeTeam() const { return _changeTeam; }

    // Between a row's present place and its first; -1 for no such row.
    std::int32_t GetOriginIndexByTeamIndex(std::int32_t teamIndex) const;
    std::int32_t GetTeamIndexByOriginIndex(std::int32_t originIndex) const;

    // What a request carries of the rows' cards, or of edited slots whose types are those of the rows' first places: the slots
    // that differ from the stored ones of their present place. None, after telling the player, when a hero stands twice.
    std::optional<PartySlots> GetChangePartyInfo() const;
    std::optional<PartySlots> GetChangePartyInfo(const PartySlots& slots) const;

protected:
    void Start() override;

private:
    std::vector<Link<TagArenaTeamDragDrop>> Rows() const;

    Subject<std::int32_t> _changeTeam;
};

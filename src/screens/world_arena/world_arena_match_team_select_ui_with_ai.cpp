/*
 * Plays the opponent locally, without waiting for messages. Each choice of the player is entered
 * in the shared match state, answered by ChooseByPower within the same call, and followed by the
 * next step. The lists must be filled before JumpNextStep, because the next row and the team marks
 * are drawn from them. LinedUp stores both line-ups before it asks for the battle.
 */
#include "base/record_lists.h"
#include "base/records/all.h"
#include "data/rules/heroes/total_power.h"
#include "engine/core/sort.h"
#include "screens/world_arena/world_arena_match_team_select_ui_base.h"
#include "widgets/team/party_editor.h"

namespace {

using enum WorldArenaMatchTeamSelectUIBase::Step;

constexpr std::size_t Strongest = 0;
constexpr std::size_t SecondStrongest = 1;
constexpr std::size_t LineUpSize = 5;

// Adds to `chosen` the hero of that rank among those who are neither banned nor protected.
void ChooseByPower(std::size_t rank, const Heroes& team, HeroUIDs& chosen, const HeroUIDs& alsoTaken)
{
    auto free =
        Filtered(team, [&](const BRUnitInfo& hero) { return !IsListed(chosen, hero.UID) && !IsListed(alsoTaken, hero.UID); });
    const BMUnit::PowerTerms withoutRoleStats{.roleStats = RoleStatMap()};
    SortByDescending(free, [&](const Ref<BRUnitInfo>& hero) { return BMUnit::GetTotalPower(hero, withoutRoleStats); });
    // The rank counts from 0 among the free heroes: with powers 900, 800 and 700, SecondStrongest
    // takes the 800. If too few are free, the list stays as it is.
    if (rank < free.size())
        chosen.push_back(free[rank]->UID);
}

} // namespace

// The ban and pick against the computer, which answers each of the player's choices at once.
class WorldArenaMatchTeamSelectUIWithAI : public WorldArenaMatchTeamSelectUIBase {
public:
    FIELDS_OF(WorldArenaMatchTeamSelectUIBase)

protected:
    Ref<BRArenaInfo> OpponentStanding() const override { return MatchState().matchUserAIInfo->brArenaInfo; }
    const Heroes& OpponentHeroes() const override { return MatchState().matchUserAIInfo->vecUnitInfo; }
    SceneType BattleScene() const override { return SceneType::EWorldAIArenaPlay; }

    void Chosen(Step step, std::int64_t uid) override
    {
        WorldArenaInfo& match = MatchState();
        if (step == ESelectNotBanUnit) {
            match.userNotBanList.push_back(uid);
            ChooseByPower(Strongest, OpponentHeroes(), match.matchUserNotBanList, match.matchUserBanList);
        } else {
            // A ban list belongs to the team that loses the hero, so the player's ban goes into
            // the opponent's list and the answer into the player's.
            match.matchUserBanList.push_back(uid);
            // With heroes of 900, 800 and 700, the first ban takes the 800. If the player then
            // protects the 900, the second ban takes the 700, the strongest still free.
            const std::size_t rank = step == ESelectBanTargetUnit01 ? SecondStrongest : Strongest;
            ChooseByPower(rank, match.userUnitInfo, match.userBanList, match.userNotBanList);
        }
        JumpNextStep(After(step));
    }

    void LinedUp(const PartySlots& party) override
    {
        MatchState().userPartyInfo = party;
        OrganizeParty();
        StartBattle();
    }

private:
    // In the order of the list, from the front.
    void OrganizeParty()
    {
        const auto positions = PositionsOf(ToInt(PartyType::WorldArena));
        PartySlots party;
        // The size of the party is also the index of the next position, so banned heroes leave no
        // gap: of seven heroes without the second and fifth, the third one takes position 1.
        for (const auto& hero : OpponentHeroes())
            if (party.size() < LineUpSize && !IsListed(MatchState().matchUserBanList, hero->UID))
                party.push_back(PartyEditor::CreatePartyInfo(PartyType::WorldArena, positions[party.size()], hero->UID));
        MatchState().matchUserAIInfo->vceUnitPartyInfo = std::move(party);
    }
};
COMPONENT(WorldArenaMatchTeamSelectUIWithAI)

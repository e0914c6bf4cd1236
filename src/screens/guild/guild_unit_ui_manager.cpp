#include "base/record_lists.h"
#include "base/records/guild/br_guild.h"
#include "base/records/guild/br_guild_member.h"
#include "data/player/battles/battle_random.h"
#include "data/player/player_state.h"
#include "engine/core/random.h"
#include "engine/core/sort.h"
#include "screens/guild/guild_unit_ui.h"

namespace {

constexpr double EntrySeconds = 0.3;
constexpr double SecondsAfterMaster = 3;
constexpr double SecondsAfterSpeech = 2;
constexpr double SecondsBetweenTurns = 1;

// Everyone else but the master, in any order.
std::vector<Ref<BRGuildMember>> Companions()
{
    using enum BRGuildMember::EMEMBER_STATE;
    const auto& player = BMUserInfo::State();
    auto companions = Filtered(player.GuildInfo->vecMember, [&](const BRGuildMember& member) {
        const bool isPlain = member.MemberState == ToInt(GUILD_SUBMASTER) || member.MemberState == ToInt(GUILD_MEMBER);
        return isPlain && member.AccountID != player.AccountID;
    });
    for (auto left = CountOf(companions); left > 1; --left)
        std::swap(companions[left - 1], companions[Random::Range(0, left)]);
    return companions;
}

} // namespace

// The members in the hall, on the stands below this object: the master, the player, and others. They come in one after the other,
// and from then on one of them says something now and then.
class GuildUnitUIManager : public Component {
public:
    FIELDS_OF(Component)

protected:
    void Start() override
    {
        const auto& player = BMUserInfo::State();
        std::vector<Ref<BRGuildMember>> members;
        if (const auto master = player.GuildInfo->GetGuildMaster())
            members.push_back(master);
        if (!player.GuildMember->IsGuildMaster())
            members.push_back(player.GuildMember);
        std::ranges::copy(Companions(), std::back_inserter(members));

        const auto slots = Object()->GetAllBelow<GuildUnitUI>();
        for (std::size_t i = 0; i < slots.size(); ++i) {
            slots[i]->Object()->Show(false);
            if (i >= members.size())
                continue;
            slots[i]->Init(members[i]);
            unitList.push_back(slots[i]);
        }
        DrawNearestLast(slots);
        Run(EntrySequence());
    }

    // Leaving the hall ends the speeches, and the entry if it is still going on.
    void Shown() override
    {
        if (unitList.empty())
            return;
        for (const auto& unit : unitList) {
            unit->Object()->Show(true);
            unit->ShowMyUnit();
        }
        Run(TakeTurns());
    }

private:
    // All names and bubbles come above all figures.
    void DrawNearestLast(std::vector<Link<GuildUnitUI>> slots)
    {
        SortByDescending(slots, [](const auto& unit) { return unit->Object()->transform.LocalPosition().y; });
        for (const auto& unit : slots)
            unit->Object()->MoveToLast();
        for (const auto& unit : slots) {
            unit->words->SetParent(Object());
            unit->words->transform.SetAnchoredPosition(unit->Object()->transform.AnchoredPosition());
        }
    }

    Sequence EntrySequence()
    {
        for (const auto& unit : unitList) {
            unit->Object()->Show(true);
            co_await Seconds(EntrySeconds);
            unit->ShowMyUnit();
        }
        if (unitList.empty())
            co_return;
        if (unitList.front()->HasSpeech()) {
            co_await unitList.front()->PlaySpeech();
            co_await Seconds(SecondsAfterMaster);
        }
        co_await TakeTurns();
    }

    Sequence TakeTurns()
    {
        const auto count = CountOf(unitList);
        while (true) {
            const std::int32_t index = count > 1 ? BMUserInfo::GetLocalPlayRand(0, count - 1) : 0;
            if (unitList[index]->HasSpeech()) {
                co_await unitList[index]->PlaySpeech();
                co_await Seconds(SecondsAfterSpeech);
            }
            co_await Seconds(SecondsBetweenTurns);
        }
    }

    std::vector<Link<GuildUnitUI>> unitList; // those that have a member, in the order of the stands
};
COMPONENT(GuildUnitUIManager)

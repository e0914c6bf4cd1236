#include "widgets/team/sized_team_launch_scene.h"

#include "data/player/possessions/parties.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "framework/text/bctm_pro.h"

namespace {

constexpr std::size_t MostCardsBesideTheFigure = 4;

} // namespace

void SizedTeamLaunchScene::Start()
{
    TeamLaunchScene::Start();
    floorText->SetText(dungeonData->Stage_index);
    partyCount->SetText(PartySize());
    for (std::int32_t i = 0; i < std::ssize(partyImage); ++i)
        partyImage[i]->Show(i < PartySize());
    backRow->Show(bool(PartyInfoAsObservable(EUnitPosition::EBack_1)));
    figureSpot->Show(Slots().size() <= MostCardsBesideTheFigure);
}

std::span<const EUnitPosition> SizedTeamLaunchScene::Positions() const
{
    using enum EUnitPosition;
    static constexpr std::array Alone{EFront_2};
    static constexpr std::array OneInFront{EFront_1, EBack_1, EBack_2};
    static constexpr std::array TwoInFront{EFront_1, EFront_2, EBack_1, EBack_2, EBack_3, EBack_4};
    const std::int32_t size = PartySize();
    if (size < 1 || size > std::ssize(TwoInFront))
        return {};
    if (size == 1)
        return Alone;
    return size <= std::ssize(OneInFront) ? std::span(OneInFront).first(size) : std::span(TwoInFront).first(size);
}

PartySlots SizedTeamLaunchScene::SlotsToSend(const PartySlots& slots) const
{
    PartySlots sent = ChangedSlots(slots);
    for (const auto& saved : BMUserInfo::GetPartyInfo(partyType))
        if (const auto position = static_cast<EUnitPosition>(saved->SlotIndex); !PartyInfoAsObservable(position))
            sent.push_back(CreatePartyInfo(partyType, position, NoHeroUID));
    return sent;
}

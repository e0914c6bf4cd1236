#include "widgets/team/team_select_info_dependency.h"

#include "base/records/heroes/br_unit_info.h"
#include "data/player/player_state.h"
#include "data/player/possessions/parties.h"
#include "data/player/possessions/units.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/controls/button.h"
#include "framework/popups/error_popups.h"

void TeamSelectInfoDependency::FillDungeonPartyInfo(const PartySlots& saved, ContentsType partyType,
                                                    std::span<const EUnitPosition> positions)
{
    partyInfo =
        MakeParty(saved, BMUserInfo::ConvertPartyInfo(partyType), positions.empty() ? PositionsOf(ToInt(partyType)) : positions);
}

void TeamSelectInfoDependency::SwapTeamChange(EUnitPosition aPos, std::int64_t aUid, EUnitPosition bPos, std::int64_t bUid)
{
    const auto a = partyInfo.Get(aPos);
    const auto b = partyInfo.Get(bPos);
    if (!change || !a || !b)
        return;
    if (std::ranges::any_of(limitUnit.Values(), [&](EUnitPosition limited) { return limited == aPos || limited == bPos; }))
        return BMPopupBox::ShowClientError(BMError::Error_ChangePartyLimitChangeUnit);
    if (RefuseIfClosed(aPos, BMUserInfo::GetUnitAndItemInfo(bUid)) || RefuseIfClosed(bPos, BMUserInfo::GetUnitAndItemInfo(aUid)))
        return;

    const std::int32_t aSwitches = a->Value()->SkillOnOff;
    SetUnit(*a, bUid, b->Value()->SkillOnOff);
    SetUnit(*b, aUid, aSwitches);
}

void TeamSelectInfoDependency::ShowFront1DetailUnit()
{
    const auto cell = partyInfo.Get(EUnitPosition::EFront_1);
    if (const auto hero = cell ? HeroOf(*cell->Value()) : nullptr)
        ShowDetailUnit(*hero);
    else if (const auto& commanders = BMUserInfo::State().Commanders; imgUnitDetail && !commanders.empty())
        imgUnitDetail->SetCommaderAnimation(commanders.begin()->first, UnitDetailSpineAniType::Wait, /*shadow=*/false);
}

void TeamSelectInfoDependency::UpdateAutoBtn()
{
    PartyEditor::UpdateAutoBtn();
    if (!AreAutoButtonsOpen())
        ShowPart(skillOnOff, false);
}

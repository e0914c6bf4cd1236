#include "widgets/team/team_select_unit_profile.h"

#include "base/record_lists.h"
#include "base/records/heroes/br_unit_info.h"
#include "content/assets/asset.h"
#include "content/rows/dungeon_rows.h"
#include "content/texts/bm_string.h"
#include "data/player/player_state.h"
#include "data/rules/battles/slot_limits.h"
#include "data/rules/battles/tutorial_team.h"
#include "data/rules/heroes/looks/hero_groups.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/label.h"
#include "widgets/heroes/unit_profile_long.h"
#include "widgets/team/team_select_info_dependency.h"

COMPONENT(TeamSelectUnitProfile)
COMPONENT(TutorialTeamSelectUnitProfile)

namespace {

// Empty where the selected dungeon takes anyone.
std::string LimitWords(EUnitPosition position)
{
    if (PartyEditor::GetLimitSlotUnit(position))
        return BMString::GetString("team.requiredHero"_text);
    return BMContents::GetGroupLimitText(BMUserInfo::State().SelectDungeon, ToInt(position));
}

void Replay(Link<SceneObject> effect)
{
    if (!effect)
        return;
    effect->Show(false);
    effect->Show(true);
}

} // namespace

void TeamSelectUnitProfile::Start()
{
    if (!partyInfoDefendencyScript)
        partyInfoDefendencyScript = Object()->GetAbove<TeamSelectInfoDependency>();
    LoadEffect("ef_ui_hero_set", setEffect);
    LoadEffect("ef_ui_hero_reset", resetEffect);
    // A new login draws the same hero once more.
    onChangeUnit.Select([](const Ref<BRUnitInfo>& hero) { return hero ? hero->UID : NoHeroUID; })
        .Distinct()
        .Skip(1)
        .Subscribe(this, [this](std::int64_t uid) { Replay(uid != NoHeroUID ? setEffect : resetEffect); });
    if (const auto button = Object()->Get<Button>())
        button->OnPress().Subscribe(this, [this] { Tapped(); });
    ShowLimit();
    FollowParty();
}

void TeamSelectUnitProfile::FollowParty()
{
    Follow(partyInfoDefendencyScript->PartyInfoAsObservable(position));
}

void TeamSelectUnitProfile::LoadEffect(std::string_view name, Link<SceneObject>& effect)
{
    BMAsset::InstantiateAsObservable("particle/ui/menu", name).NotNone().Subscribe(this, [this, &effect](Link<SceneObject> made) {
        made->Show(false);
        made->SetParent(Object());
        effect = made;
    });
}

void TeamSelectUnitProfile::ShowLimit()
{
    if (!limitText)
        return;
    const std::string words = LimitWords(position);
    limitText->SetText(words);
    limitText->Object()->Parent()->Show(!words.empty());
    const auto group = BMContents::GetGroupLimit(BMUserInfo::State().SelectDungeon, ToInt(position));
    ShowPart(limitIcon, bool(group));
    if (limitIcon && group)
        BMUnit::SetGroupIcon(group->SlotVal1, limitIcon);
}

void TeamSelectUnitProfile::Draw(const Ref<BRUnitInfo>& hero)
{
    if (hero)
        profile->Init(hero);
}

void TeamSelectUnitProfile::Tapped()
{
    partyInfoDefendencyScript->OnClickChangeUnit(UnitUID());
}

void TutorialTeamSelectUnitProfile::Show(const BRPartyInfo& slot)
{
    if (const auto hero = FindBy(BMContents::GetTutorialDungeonFakeUnits(), &BRUnitInfo::UID, slot.UnitUID)) {
        unitInfo = hero;
        ShowTaken();
        Draw(hero);
    }
}

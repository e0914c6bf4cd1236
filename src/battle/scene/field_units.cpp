/*
 * Builds what is seen of each unit and keeps it in step with the battle. InitObjectUnit makes a
 * figure in the wings, then a boss display or a bar, then a touch target; Enter comes after it and
 * brings the figure to its place. The list of bars ties units to their displays, and BarOf,
 * RefreshBars and Remove all work on it. Init subscribes to the battle's streams in the name of
 * this owner, so wave changes, target marks, voices and boss turns arrive without further calls.
 */
#include "battle/scene/field_units.h"

#include "battle/core/battle.h"
#include "battle/core/control_step.h"
#include "battle/scene/bars/boss_hp_helper.h"
#include "battle/units/base_play_unit.h"
#include "battle/view/field_space.h"
#include "battle/view/unit_figure.h"
#include "data/player/player_state.h"
#include "data/player/records/br_unit_info_and_item.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/events/locks.h"
#include "data/rules/heroes/game_speed.h"
#include "data/rules/heroes/looks/objects.h"
#include "data/rules/heroes/lookups.h"
#include "data/rules/modes/world_raid.h"
#include "data/rules/modes/world_raid_rows.h"
#include "engine/ui/controls/button.h"
#include "framework/popup_args/battle.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/story/bm_tutorial.h"

namespace {

// How far behind its place a unit waits for its entry, out of sight.
constexpr float WingsDistance = 5;

// Not where players' teams meet.
bool CanUnitsBeTouched(const Battle& battle)
{
    using enum ContentsType;
    constexpr std::array Duels{ArenaAttack, TagArenaAttack, TagArenaReplay, WorldArena, GuildWarsPvp};
    return std::ranges::count(Duels, battle.content) == 0;
}

// Picks the stream that delivers the boss display. The two alien dungeons share one, and a mode
// without its own gets the general one.
BMUnit::ObjectStream BossDisplayOf(ContentsType mode)
{
    switch (mode) {
    case ContentsType::AlienNomalDungeon:
    case ContentsType::AlienSpecialDungeon: return BMUnit::GetAlienBossUI();
    case ContentsType::GuildDungeon: return BMUnit::GetGuildDungeonBossUI();
    case ContentsType::BossDungeon: return BMUnit::GetBossDungeonBossUI();
    case ContentsType::WorldRaid: return BMUnit::GetWorldRaidBossUI();
    default: return BMUnit::GetUnitBossUI();
    }
}

ContentsType ModeOf(const Battle& battle)
{
    // A battle without dungeon data counts as an ordinary dungeon. So a result of WorldRaid
    // implies that the data is there, and AppearsInPlace relies on this when it dereferences it.
    return battle.currentDungeonData ? battle.currentDungeonData->ModeType() : ContentsType::Dungeon;
}

bool AppearsInPlace(const Battle& battle, const BasePlayUnit& unit)
{
    if (ModeOf(battle) != ContentsType::WorldRaid)
        return false;
    const DungeonData& raid = *battle.currentDungeonData;
    // In a raid the boss doesn't walk in, and in the last wave of an endless group nobody does.
    return unit.isBoss || (raid.worldRaidDungeonList->groupID == BMContents::EndlessRaidGroup &&
                           battle.currentWave == BMContents::GetWorldRaidMaxWave(raid.DungeonID()));
}

} // namespace

void FieldUnits::Init(Link<Battle> shown, Places where)
{
    battle = shown;
    places = where;
    battle->OnUnitsLeave.Subscribe(this, [this](const UnitList& leaving) { ChangeWave(leaving); });
    // Both events change what the bars have to show without a step of their own, so all bars are
    // redrawn.
    battle->OnNextWave.Merge(battle->OnLoadingComplete).Subscribe(this, [this] { RefreshBars(); });
    battle->OnBossSkillTurn.Subscribe(this, [this](const BossSkillTurn& wait) {
        if (const auto bar = BarOf(wait.unit))
            bar->SetBossSpecialSkillTurn(wait.turns);
    });
    battle->OnTargetMark.Subscribe(this, [](const TargetMark& mark) {
        if (const auto figure = UnitFigure::Of(mark.unit))
            figure->SetTargetingEnable(mark.team, mark.enable);
    });
    // Read once and captured by value: a lock that changes during the battle doesn't affect the
    // voices at the beginning of a step.
    const bool soundDelayLock = BMEvent::CheckSystemFunctionOff(SystemFunction::VoiceDelay);
    battle->OnUnitStepBegin.Subscribe(this,
                                      [=, this](const UnitStepBegin& step) { Speak(step.unit, step.unitSound, soundDelayLock); });
    battle->OnUnitStepEnd.Subscribe(this, [](Link<BasePlayUnit> unit) {
        if (const auto figure = UnitFigure::Of(unit))
            figure->VisibleCurrentCircle(false);
    });
}

Sequence FieldUnits::InitObjectUnit(Link<BasePlayUnit> unit, Ref<Template> barTemplate)
{
    // Outside the world raid there is no level count, and -1 is passed on instead.
    const std::int32_t bossLevel = ModeOf(*battle) == ContentsType::WorldRaid ? battle->GetWorldRaidBossLevelCount() : -1;
    const auto figure = UnitFigure::Create(unit, places.field);
    // Starts behind its place as seen in the direction it faces. With a facing of 1 and a base x
    // of -3 it waits at -8, with a facing of -1 and a base x of 3 at 8.
    figure->SetPosition(figure->BasePosition() - Vec3{WingsDistance * FieldSpace::Facing(unit->unitPositionType), 0, 0});
    co_await figure->SetUnitObject(places.bossDisplays, places.skillCuts, /*preLoad=*/true, bossLevel);

    // A boss doesn't get the small bar even if a template is given. Another unit without a
    // template gets neither, and BarOf then returns an empty link for it.
    if (unit->isBoss)
        co_await CreateBossDisplay(unit);
    else if (barTemplate)
        CreateBar(unit, *barTemplate);
    // A boss on the players' own side can't be touched, while other allies can.
    if (CanUnitsBeTouched(*battle) && !(unit->isBoss && unit->IsAlly()))
        co_await CreateTouchTarget(unit);
}

Sequence FieldUnits::CreateBossDisplay(Link<BasePlayUnit> unit)
{
    const auto made = co_await Next(BossDisplayOf(ModeOf(*battle)));
    // If no display arrives, the boss has no entry in the list. Code that uses BarOf must
    // therefore check the result for bosses too.
    if (!made)
        co_return;
    made->SetParent(places.bossDisplays);
    if (const auto panel = made->Get<AlienBossHpHelper>())
        panel->Init(*battle->currentDungeonData, *unit);
    // The entry is made before Follow is called, and the display is reached through the new pair.
    bars.emplace_back(unit, made->Get<UnitInfoUI>()).second->Follow(unit);
    made->Show(false); // until the boss enters
}

void FieldUnits::CreateBar(Link<BasePlayUnit> unit, const Template& barTemplate)
{
    // The bar hangs from the figure, so the figure has to exist before this is called.
    const auto bar = barTemplate.Instantiate(UnitFigure::Of(unit)->Overhead())->Get<UnitInfoUI>();
    bar->SetTeam(unit->team);
    bar->SetLevel(unit->unitInfo->Level, BMUnit::GetElementType(unit->unitInfo->ID));
    bar->SetUseSP(unit->maxSKP);
    bar->Follow(unit);
    bars.emplace_back(unit, bar);

    // The bar is only hidden at death, since a resurrection needs it again. Both subscriptions
    // belong to the bar and not to this object, so they end with it.
    unit->OnDie.Subscribe(bar.Get(), [bar] { bar->Object()->Show(false); });
    unit->OnResurrection.Subscribe(bar.Get(), [bar] { bar->Object()->Show(true); });
}

Sequence FieldUnits::CreateTouchTarget(Link<BasePlayUnit> unit)
{
    const auto target = co_await Next(BMUnit::GetUnitEnermyTargetUI());
    // Without a target the unit is still shown, but can't be selected by touch.
    if (!target)
        co_return;
    target->SetParent(UnitFigure::Of(unit)->Object());
    target->Get<UnitTargetUI>()->btnInfo->OnPress().Subscribe(this, [this, unit] { Touched(unit); });
    // One that has fallen must not take the touches of those behind it.
    unit->OnDie.Subscribe(target.Get(), [target] { target->Show(false); });
    unit->OnResurrection.Subscribe(target.Get(), [target] { target->Show(true); });
}

// A touch on an enemy makes it the target. On an ally it opens the unit's details, except in a
// world raid, during a tutorial or while that popup is already open.
void FieldUnits::Touched(Link<BasePlayUnit> unit)
{
    if (!unit->IsAlly())
        return SelectTarget(*battle, *unit);
    if (battle->IsWorldRaid() || BMTutorial::IsPlaying() || BMPopupBox::CheckPopupBox("PopupIngameUnitInfo"_popup))
        return;
    const auto profile = Ref<PBUnitIngameDetailProfile>::Make();
    profile->unitInfo = unit;
    profile->originalTimeScale = BMUnit::GetAniSpeed();
    BMPopupBox::ShowPopupBox(profile);
}

void FieldUnits::Enter(Link<BasePlayUnit> unit) const
{
    const auto figure = UnitFigure::Of(unit);
    if (!figure)
        return;
    // EntryAni starts the animation and returns the seconds that the walk is given, so the two go
    // together. A unit that appears in place gets the animation without the walk.
    const float seconds = figure->EntryAni();
    if (AppearsInPlace(*battle, *unit))
        figure->SetBasePosition();
    else
        figure->MoveTo(figure->BasePosition(), seconds);
    figure->EnableSpine(true);
    // This also reveals a boss display, which has been hidden since CreateBossDisplay.
    if (const auto bar = BarOf(unit))
        bar->Object()->Show(true);
}

// Clears away the units that leave, then puts the figures of the battle's current units straight
// on their places, without a walk. Units that have no figure yet are passed over.
void FieldUnits::ChangeWave(const UnitList& leaving)
{
    for (const auto& unit : leaving)
        Remove(unit);
    for (const auto& unit : battle->unitScriptList)
        if (const auto figure = UnitFigure::Of(unit))
            figure->SetBasePosition();
}

// The bar or boss display is destroyed on its own, because a boss display hangs under the shared
// parent and wouldn't go with the figure.
void FieldUnits::Remove(Link<BasePlayUnit> unit)
{
    if (const auto bar = BarOf(unit))
        bar->Object()->Destroy();
    if (const auto figure = UnitFigure::Of(unit))
        figure->Object()->Destroy();
    // Drops each entry whose display link is empty, not just the one of this unit. It has to come
    // after the destruction above, which is what empties the link.
    std::erase_if(bars, [](const auto& entry) { return !entry.second; });
}

// Searches the list from the front, so the first entry of a unit counts.
Link<UnitInfoUI> FieldUnits::BarOf(Link<const BasePlayUnit> unit) const
{
    const auto found = std::ranges::find(bars, unit, [](const auto& entry) { return entry.first; });
    return found == bars.end() ? nullptr : found->second;
}

void FieldUnits::RefreshBars() const
{
    // Either link can be empty while the entry is still in the list, so both are tested.
    for (const auto& [unit, bar] : bars)
        if (unit && bar)
            bar->ShowUnit();
}

void FieldUnits::Speak(Link<const BasePlayUnit> unit, VoiceType voice, bool soundDelayLock) const
{
    // Stays silent for a unit without a figure, for a step without a voice and while the battle is
    // being skipped.
    if (const auto figure = UnitFigure::Of(unit); figure && voice != VoiceType::None && !battle->skipBattle)
        figure->PlayAudioClipVoiceByUnitID(voice, soundDelayLock);
}

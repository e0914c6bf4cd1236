/*
 * Fills the hero tab's row of cubes and redraws what depends on the selected one.
 * InstantiateGachaAsset selects the base cube, then loads the event cubes one by one into
 * eventGachaObject, and may at last move the selection on. Presses and code alike change the
 * selection through selectGacha, and ShowSelection sets the keeper, the cubes, the offers and the
 * buttons for it. Readiness is followed apart from that: FollowReadiness watches the waits and has
 * ShowReadiness switch the marks and buttons when they change.
 */
#include "screens/summon/dimension_gacha_tab_hero_ui.h"

#include "base/record_lists.h"
#include "base/records/summons/br_dimension_gacha.h"
#include "content/rows/summon_rows.h"
#include "data/player/offers/choice_cube.h"
#include "data/player/offers/summons.h"
#include "data/player/server_time.h"
#include "data/rules/events/locks.h"
#include "data/rules/events/summon_events.h"
#include "data/rules/events/summon_objects.h"
#include "data/rules/summons/summon_lists.h"
#include "engine/flow/clock.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/controls/toggle_group.h"
#include "engine/ui/graphics/label.h"
#include "engine/ui/graphics/skeleton_graphic.h"
#include "framework/scene_args/tabs.h"
#include "framework/scenes/bm_scene.h"
#include "framework/text/bctm_pro.h"
#include "screens/summon/cube_displays.h"
#include "screens/summon/cube_gauges.h"
#include "screens/summon/gacha_npc_ui.h"
#include "widgets/buttons/amber_button.h"
#include "widgets/timers/timer_ui.h"

namespace {

constexpr std::int32_t SummonText = 8427;
constexpr std::int32_t ChooseHeroText = 42480;
constexpr double GlanceSeconds = 1; // in which nobody presses yet

} // namespace

void DimensionGachaTabHeroUI::EventCube::Show(bool on) const
{
    // The toggle is left out on purpose, as a cube's button stays in the row while another cube is
    // selected. The banner must have been set before, since it is followed here without a test;
    // the other parts are none if their load gave nothing.
    for (const auto& part : {centerCube, centerCubeView, infoBox, infoBoxCheck, banner->banner})
        ShowPart(part, on);
}

Sequence DimensionGachaTabHeroUI::InstantiateGachaAsset()
{
    SetActiveZudor(false);
    btnBaseCube->SetGroup(gachaSelectObject->Get<ToggleGroup>());
    btnBaseCube->OnPress().Subscribe(this, [this] { selectGacha.Set(baseGachaID); });
    FollowReadiness();
    const auto entries = BMEvent::GetHeroGachaEventInfo();
    // If the list doesn't offer the base cube, baseGachaType stays as it was.
    if (const auto base = FindBy(entries, &HeroGachaEventInfo::gachaID, baseGachaID))
        baseGachaType = base->gachaType;
    // The base cube comes with the screen. On a slow line the others take their time, and who has begun with it stays there.
    selectGacha.Set(baseGachaID);
    // Taken after the base cube is selected, so it measures just the loading of the event cubes
    // below.
    const Micros shownSince = Clock::RealTime();
    // The servers may already offer a cube of a later version, which this one can neither price nor open.
    const auto isKnown = [](std::int32_t id) { return BMContents::GetGachaInfo(id) || BMContents::GetGachaSelectSummonInfo(id); };
    for (const auto& entry : entries)
        if (entry->gachaID != baseGachaID && isKnown(entry->gachaID))
            co_await AddEventCube(entry);
    // If the cubes took 0.4 seconds, the selection may still move on. After 1.5 seconds the base
    // cube stays, even if nobody has touched it.
    const bool isJustOpened = Clock::RealTime() - shownSince < ToMicros(GlanceSeconds);
    // The selection moves only if nothing has happened meanwhile: the base cube is still selected,
    // the screen is still in SELECT, its controls are on and no request is running.
    if (isJustOpened && IsBaseCubeSelected() && state.Value() == ESTATE::SELECT && controls->IsOn() && !request.IsBusy()) {
        // Back from the store, it is still the cube for which the diamonds were bought.
        const auto shown = isTutorialUI ? nullptr : BMScene::CurrentArg().As<SASummons>();
        // -1 stands for no remembered cube, as in the tutorial, and leads to the newest one below.
        const std::int32_t left = shown ? shown->cube : -1;
        // The remembered cube may no longer be offered, so it has to be the base cube or one that
        // was loaded just now.
        left == baseGachaID || eventGachaObject.contains(left) ? selectGacha.Set(left) : SelectNewestCube();
    }

    co_await NextFrame();
    // Until this is set, ShowSelection doesn't write to the scene's argument. Set any earlier, the
    // base cube selected at the start could replace the remembered cube before it is read above.
    bLoadGachaAsset = true;
    Log::Info("InstantiateGachaAsset");
}

// The entry is taken as a Ref by value, which keeps the record alive across the waits below.
Sequence DimensionGachaTabHeroUI::AddEventCube(Ref<HeroGachaEventInfo> entry)
{
    EventCube cube;
    cube.gachaType = entry->gachaType;
    cube.banner = banner->Object()->Copy(banner->Object()->Parent())->Get<BannerInfo>();
    // Two levels are switched apart: the copy as a whole is on if the entry has a banner, and its
    // inner part goes with the selection through EventCube::Show.
    cube.banner->banner->Show(false);
    cube.banner->Object()->Show(entry->bannerID > 0);
    if (entry->bannerID > 0)
        cube.banner->Init(entry->gachaID, entry->bannerID);

    // Each of the three loads may give nothing. The cube is then entered without that part, which
    // is why the parts are tested wherever they are used.
    if (const auto button = co_await Next(BMEvent::GetEventGachaBtnNew(entry->gachaType)))
        AddCubeButton(cube, *entry, button);
    cube.centerCube = co_await Next(BMEvent::GetEventNPCCube2(entry->gachaType));
    if (cube.centerCube)
        gachaNPC->TakeCube(cube.centerCube);
    cube.centerCubeView = co_await Next(BMEvent::GetEventCubeNew(entry->gachaType));
    if (cube.centerCubeView)
        cube.centerCubeView->SetParent(gachaCubeResetBtn->Object());

    // Being loaded doesn't mean being selected, so the parts start hidden. Only the button, which
    // AddCubeButton had hidden, appears now.
    cube.Show(false);
    ShowPart(cube.toggle, true);
    // Entered last, after the waits, so a selection made during the loading finds no half-built
    // cube here. The map is sorted by ID, on which SelectNewestCube relies.
    eventGachaObject[entry->gachaID] = cube;
}

// Fills the cube's infoBoxCheck, infoBox and toggle. These stay none if there is no button.
void DimensionGachaTabHeroUI::AddCubeButton(EventCube& cube, const HeroGachaEventInfo& entry, Link<SceneObject> button)
{
    button->SetParent(cubeScrollRoot);
    // Each new button goes before the earlier ones, so entries listed as 11, 12, 13 stand in the
    // row as 13, 12, 11.
    button->MoveToFirst();
    button->Show(false); // until its cube is complete
    button->name = fmt::format("Cube{}", entry.gachaID);
    const auto labels = button->Get<EventCubeInfo>();
    labels->SetViewEventDate(entry.data);
    labels->OnOffMark(entry.eventMarkOnOff > 0);
    if (entry.gachaNameId > 0)
        labels->SetName(entry.gachaNameId);
    cube.infoBoxCheck = labels->check;

    // Each cube has a twin of its own for its terms, so a change of selection needs only to show
    // or hide it and sets no text again.
    const auto terms = summonInfo->MakeTwin();
    if (!entry.stringInfo.empty()) {
        terms->SetTitle(entry.gachaNameId, labels->GetCubeColor());
        terms->SetStringInfo(entry.stringInfo);
    }
    cube.infoBox = terms->Object();

    cube.toggle = button->Get<Toggle>();
    cube.toggle->SetGroup(gachaSelectObject->Get<ToggleGroup>());
    // The ID is captured by value, because the entry is only a reference and may be gone when the
    // button is pressed.
    cube.toggle->OnPress().Subscribe(this, [this, gachaID = entry.gachaID] { selectGacha.Set(gachaID); });
}

void DimensionGachaTabHeroUI::SelectNewestCube()
{
    // The newest is the one with the highest ID: of 12, 27 and 31 it is 31. The tutorial keeps to
    // the base cube.
    selectGacha.Set(eventGachaObject.empty() || isTutorialUI ? baseGachaID : eventGachaObject.rbegin()->first);
}

void DimensionGachaTabHeroUI::DropTakenSelectSummon()
{
    const auto cube = eventGachaObject.find(selectGacha.Value());
    // Only the selected cube can go, and only if it is a select summon whose end has been reached.
    // Otherwise nothing changes.
    if (cube == eventGachaObject.end() || !IsSelectSummon() || !BMUserInfo::CheckEndSelectSummon(cube->first))
        return;
    // Hidden before it is erased, because the entry holds the links to these objects.
    cube->second.Show(false);
    ShowPart(cube->second.toggle, false);
    eventGachaObject.erase(cube);
    // Comes after the erasing. Otherwise the taken cube, if it has the highest ID, would be
    // selected again.
    SelectNewestCube();
}

void DimensionGachaTabHeroUI::ShowSelection(std::int32_t gachaID)
{
    if (const auto shown = BMScene::CurrentArg().As<SASummons>(); shown && bLoadGachaAsset)
        shown->cube = gachaID;
    const bool isBase = IsBaseCubeSelected();
    gachaNPC->gachaID = gachaID;
    // The keeper gets the base cube first, and the loop below replaces it. An event cube without a
    // centre cube therefore leaves her with the base cube's type and animation.
    gachaNPC->gachaType = baseGachaType;
    gachaNPC->slelectCubeAnimation = gachaNPC->cubeAnimation;
    btnBaseCube->SetOn(isBase);
    for (const auto& [id, cube] : eventGachaObject) {
        cube.Show(id == gachaID);
        // The selection may also come from code and not from a press, so the toggles are set here
        // to match it.
        if (cube.toggle)
            cube.toggle->SetOn(id == gachaID);
        if (id == gachaID && cube.centerCube) {
            gachaNPC->gachaType = cube.gachaType;
            gachaNPC->slelectCubeAnimation = cube.centerCube->GetBelow<SkeletonGraphic>();
        }
    }
    for (const auto& part : {gachaNPC->cubeAnimation->Object(), baseCubeView, gachaSelectText, resetTimer->Object(),
                             baseGachaCountText->Object(), gachaTimeReduceBtn->Object()})
        part->Show(isBase);
    choiceCubeBackground->Show(BMContents::IsChoiceCube(gachaID));

    // Has to follow the loop: the pose depends on the cube, which is in her hand only now.
    gachaNPC->InitState();
    gachaNPC->SetState(state.Value());
    SetActiveZudor(!ShowsCards(state.Value()));
    PublishCube();
    ShowOffers();
    ShowStanding();
}

// The buttons that the selected cube has, and their prices.
void DimensionGachaTabHeroUI::ShowOffers()
{
    // There are three kinds of cube here: the base cube, select summons, and the rest, which are
    // sold for one or ten summons.
    const bool isSold = !IsBaseCubeSelected() && !IsSelectSummon();
    for (const auto& button : {gachaResetBtn, gachaCubeResetBtn1_10})
        button->Object()->Show(isSold);
    for (const auto& button : {gachaCubeResetBtn10, gachaCubeResetBtn10_10})
        button->Object()->Show(isSold && !BMEvent::CheckSystemFunctionOff(SystemFunction::TenSummons));
    for (const auto& button : {selectGachaSummon, selectGachaReward})
        button->Object()->Show(IsSelectSummon());
    ShowPart(eventGachaCost, isSold && !BMEvent::CheckSystemFunctionOff(SystemFunction::SummonEventCost));
    ratioBtn->Object()->Show(!IsSelectSummon() && !BMContents::IsChoiceCube(selectGacha.Value()));

    for (const auto& price : resetIcons)
        price->SetIcon(selectGacha.Value());
    const bool isFree = BMEvent::CheckEventEnable5019(selectGacha.Value());
    ShowParts(eventMark, isFree);
    ShowParts(saleMark, !isFree);
    UpdateTouchTextUI();
}

// Also called by ShowReadiness, because the use of the summon button depends on the wait as well
// as on the selected cube.
void DimensionGachaTabHeroUI::ShowStanding()
{
    for (const auto& gauge : relayUIs)
        gauge->Init(selectGacha.Value());
    for (const auto& choice : choiceCubeUIs)
        choice->Init(selectGacha.Value());

    // A wish cube gives only so many summons in all. Its last gift can be seen until the wait is over.
    const auto wishes = BMUserInfo::TryGetChoiceCubeSummonCountInfo(selectGacha.Value());
    // No info means no such limit. With 4 summons left, the single buttons work and those for ten
    // don't.
    for (const auto& button : {gachaResetBtn, gachaCubeResetBtn1_10})
        button->SetUsable(!wishes || wishes->remainCount >= 1);
    for (const auto& button : {gachaCubeResetBtn10, gachaCubeResetBtn10_10})
        button->SetUsable(!wishes || wishes->remainCount >= 10);
    // With none left the button works only while the wait runs, when a press can show the last
    // cards. Once the cube is ready a press would ask for a new summon.
    gachaSummonBtn->SetUsable(!wishes || wishes->remainCount >= 1 || !BMUserInfo::IsCubeReady(selectGacha.Value()));
}

// At its daily limit the base cube stands still, and its clocks show the whole wait that would have to be bought.
void DimensionGachaTabHeroUI::ShowBaseCubeCount()
{
    const auto row = BMContents::GetGachaInfo(baseGachaID);
    const std::int32_t count = BMUserInfo::GetSummonsToday(baseGachaID);
    const bool isExhausted = IsBaseCubeExhausted();
    baseGachaCountText->SetText(count, row->DayMaxCount);
    btnBaseCube->Object()->Get<EventCubeInfo>()->SetBasicGacha(baseGachaID, count, row->DayMaxCount);
    baseGachaNotice->Show(isExhausted && IsBaseCubeSelected());
    gachaNPC->cubeAnimation->SetSpeed(isExhausted ? 0 : 1);

    const auto cube = BMUserInfo::GetDimensionGacha(baseGachaID);
    // Without a record of the cube the end is the present time, so no wait is left on the clock.
    eventTimer->SetTime(cube ? cube->GetGachaEndTime() : BMUserInfo::GetTime());
    eventTimer->Object()->Show(isExhausted || !BMUserInfo::IsCubeReady(baseGachaID));
    if (!isExhausted)
        return;
    // The hours are the total, not those within a day: 1530 minutes give 25 hours, 30 minutes and
    // 0 seconds.
    const auto wait = TimeSpan::FromMinutes(row->ReSummonMinute);
    for (const auto& timer : {eventTimer, resetTimer}) {
        // Stopped before the text is set, since a running clock would write over it.
        timer->Stop();
        timer->SetTimerText(static_cast<std::int32_t>(wait.TotalHours()), wait.Minutes(), wait.Seconds());
    }
}

void DimensionGachaTabHeroUI::FollowReadiness()
{
    const auto opensForFree = [this] {
        // A base cube at its daily limit counts as waiting, even if its clock has run out.
        const bool isSpent = IsBaseCubeSelected() && IsBaseCubeExhausted();
        return std::pair(state.Value(), !isSpent && BMUserInfo::IsCubeReady(selectGacha.Value()));
    };
    // The state is part of the watched pair because ShowReadiness reads it too. A change of state
    // alone must run it again.
    Watch(opensForFree).Subscribe(this, [this](const auto& now) { ShowReadiness(now.second); });
    // The clock on the base cube's button goes with its wait, whichever cube is shown.
    Watch([this] { return BMUserInfo::IsCubeReady(baseGachaID); }).Where(std::identity()).Subscribe(this, [this] {
        eventTimer->Object()->Show(IsBaseCubeExhausted());
    });
}

void DimensionGachaTabHeroUI::ShowReadiness(bool isReady)
{
    gachaSummonBtn->Object()->Show(isReady || state.Value() != ESTATE::SUMMON); // it would only show the same cards
    ShowParts(readyMarks, isReady);
    ShowParts(waitingMarks, !isReady);
    ShowNext(gachaSummonBtn, isReady);
    ShowNext(gachaCubeResetBtn10, !isReady);
    ShowNext(gachaTimeReduceBtn, !isReady);
    // An exhausted base cube isn't ready, so the button stays usable there and ShortenWait leads
    // on to the offer of a whole wait.
    gachaTimeReduceBtn->SetUsable(!isReady);
    ShowStanding();
}

void DimensionGachaTabHeroUI::UpdateTouchTextUI()
{
    const std::int32_t gachaID = selectGacha.Value();
    // -1 means that no hero has been chosen yet. The label then names the choice, which a press
    // has to bring up before any summon.
    const bool lacksHero = BMContents::IsChoiceCube(gachaID) && BMUserInfo::GetChoiceCubeSummonUnitID(gachaID) == -1;
    gachaSummonButtonText->SetStringID(lacksHero ? ChooseHeroText : SummonText);
}

bool DimensionGachaTabHeroUI::IsBaseCubeExhausted() const
{
    return BMUserInfo::GetIsOverGachaLimitCurSeasonInfo(baseGachaID);
}

bool DimensionGachaTabHeroUI::IsSelectSummon() const
{
    // Having a row in that table is what makes a cube a select summon.
    return bool(BMContents::GetGachaSelectSummonInfo(selectGacha.Value()));
}

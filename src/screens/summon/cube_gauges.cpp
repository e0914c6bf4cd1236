/*
 * Fills three small panels about one cube: the chosen hero with the summons left, the relay
 * points, and the price of a paid summon. Init or SetIcon is handed a cube's id and reads the
 * player's state or the content rows anew, so of the data shown only the id is kept. The first two
 * panels use that id to run Init again when the server acknowledges a choice of hero. They also
 * switch their own object on or off in Init, so a caller need not check first whether the cube has
 * such a gauge.
 */
#include "screens/summon/cube_gauges.h"

#include "base/records/account/br_resource_info.h"
#include "base/records/br_int_int_int.h"
#include "base/records/br_pair_int2.h"
#include "base/records/heroes/br_unit_info.h"
#include "content/rows/summon_rows.h"
#include "data/player/offers/choice_cube.h"
#include "data/player/player_state.h"
#include "data/player/possessions/units.h"
#include "data/rules/heroes/looks/sprites.h"
#include "data/rules/summons/summon_lists.h"
#include "engine/core/share.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/tween_animation.h"
#include "framework/motion/tween_groups.h"
#include "framework/popup_args/summon.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scenes/bm_scene.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/summons.h"
#include "net/protocol/game/summons.h"
#include "net/session/request_guard.h"
#include "widgets/cells/resource_icon_helper.h"

COMPONENT(DimensionGachaChoiceCubeUI)
COMPONENT(DimensionGachaRelayPointUI)
COMPONENT(DimensionGachaResetIconUI)

namespace {

constexpr std::int32_t RelayNoticeText = 25256;
constexpr std::int32_t PickupRelayNoticeText = 34646;
constexpr std::int32_t PickupCube = 2;
constexpr std::int32_t NoGauge = -1;
constexpr std::int32_t GaugeWithChoice = 2;

} // namespace

void DimensionGachaChoiceCubeUI::Start()
{
    // The handler reads gachaID at the press, not here, so the popup opens for the cube that Init
    // took last.
    heroChangeBtn->OnPress().Subscribe(this, [this] { ShowHeroSelect(gachaID, BMUserInfo::GetChoiceCubeSummonUnitID(gachaID)); });
    GameServer::OnSelectGachaChoiceCubeSummonHeroAck().Subscribe(this, [this](std::int32_t changed) {
        // The reply names the cube that has changed; one for another cube leaves this panel alone.
        if (changed == gachaID)
            Init(gachaID);
    });
}

void DimensionGachaChoiceCubeUI::Shown()
{
    if (openAni)
        openAni->Restart();
}

void DimensionGachaChoiceCubeUI::Hidden()
{
    if (animationExtensions)
        animationExtensions->AllRewind();
}

void DimensionGachaChoiceCubeUI::DoPlay()
{
    if (animationExtensions)
        animationExtensions->AllPlay();
}

void DimensionGachaChoiceCubeUI::Init(std::int32_t cubeID)
{
    gachaID = cubeID;
    // Empty for a cube of another kind and also for a choice cube without a count in the player's
    // data; both hide the panel.
    const auto count = BMContents::IsChoiceCube(gachaID) ? BMUserInfo::TryGetChoiceCubeSummonCountInfo(gachaID) : std::nullopt;
    Object()->Show(count.has_value());
    if (!count)
        return;
    remainCountText->SetText(count->remainCount, count->summonMax);
    // With no summons left the panel itself stays and shows the 0; just these objects go.
    for (const auto& object : summonActiveObjs)
        object->Show(count->remainCount > 0);

    const std::int32_t heroID = BMUserInfo::GetChoiceCubeSummonUnitID(gachaID);
    unknownProfile->Show(heroID == -1);
    profile->Object()->Show(heroID != -1);
    // -1 stands for no hero chosen, so the look-up of his record is skipped.
    if (heroID == -1)
        return;
    const auto hero = BMUserInfo::GetUnitInfoFromID(heroID);
    // When the player has no record of this hero, -1 goes in place of the skin's index.
    BMUnit::SetUnitProfile(heroID, profile, hero ? hero->GetSkinIndex() : -1);
}

void DimensionGachaChoiceCubeUI::ShowHeroSelect(std::int32_t cubeID, std::int32_t markedHero)
{
    const auto choice = Ref<PBChoiceSummonHeroSelect>::Make();
    choice->selectUnitID = markedHero;
    choice->gachaID = cubeID;
    BMPopupBox::ShowPopupBox(choice);
}

void DimensionGachaRelayPointUI::Start()
{
    GameServer::OnGachaRelayPointTypeChoiceUnitAck().Subscribe(this, [this](std::int32_t error) {
        if (error == 0)
            Init(gachaID);
    });
}

void DimensionGachaRelayPointUI::AskForHeroes(RequestGuard& summons)
{
    // gachaID is 0 until Init has named a cube; neither then nor with the panel switched off is a
    // request sent.
    if (!use || gachaID == 0)
        return;
    // The id is copied, because Init may have set gachaID to another cube by the time the list
    // arrives.
    const auto offer = [cube = gachaID](const std::vector<std::int32_t>& heroIDs) {
        if (BMScene::isMoveScene())
            return;
        const auto choice = Ref<PBDimensionRelayPointHeroSelect>::Make();
        choice->gachaID = cube;
        choice->list = heroIDs;
        BMPopupBox::ShowPopupBox(choice);
    };
    summons.Send(
        this, [&] { GameServer::GachaRelayPointTypeSelectListReq(gachaID); }, GameServer::OnGachaRelayPointTypeSelectListAck(),
        offer);
}

void DimensionGachaRelayPointUI::Init(std::int32_t cubeID)
{
    gachaID = cubeID;
    if (!use)
        return;
    // In this record second holds the points needed and third the kind of gauge. NoGauge in second
    // hides the panel just as a missing record does.
    const auto gauge = gachaID == 0 ? nullptr : BMUserInfo::State().gachaRelayPointGauge.Get(gachaID);
    Object()->Show(gauge && gauge->second != NoGauge);
    // The object is on only if gauge was found, which the lines below rely on when they read from
    // it.
    if (!Object()->IsOn())
        return;

    const auto held = BMUserInfo::State().gachaRelayPoint.Get(gachaID);
    const std::int32_t points = held ? held->second : 0;
    const std::int32_t needed = gauge->second;
    notice->SetStringID(gachaID == PickupCube ? PickupRelayNoticeText : RelayNoticeText);
    relayPointText->SetText(points, needed);
    // 30 points of 120 fill a quarter of the bar. With nothing needed there is no share to work
    // out, and the last argument stands for a full bar.
    relayPointProgressBar->SetFillAmount(ShareOf(points, needed, /*ofNothing=*/1));
    RelayPointParticleSystem->Show(points >= needed);
    // The kind of gauge must allow a choice and the points must suffice: at 119 of 120 the button
    // stays hidden.
    ShowPart(heroSelectBtn, gauge->third == GaugeWithChoice && points >= needed);
}

void DimensionGachaResetIconUI::SetIcon(std::int32_t gachaID)
{
    const auto row = BMContents::GetGachaInfo(gachaID);
    if (!row)
        return;
    // The cost depends on how many summons the button buys, which is set for each widget in
    // summonCount.
    const auto cost = row->GetInstantSummonResource(summonCount);
    icon->SetIconType(cost->GetType3Key());
    price->SetText(cost->Value1);
}

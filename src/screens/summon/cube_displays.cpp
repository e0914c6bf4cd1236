/*
 * Fills the parts that present a cube on the summon screen. A button shows the name, dates and
 * count it is given, and renews the count when the server answers a summon. A banner shows either
 * a loaded picture or the chosen hero, and an info box copies a template line for each of its
 * texts.
 */
#include "screens/summon/cube_displays.h"

#include "base/records/events/br_event_info.h"
#include "content/assets/asset.h"
#include "data/player/offers/choice_cube.h"
#include "data/player/offers/summons.h"
#include "data/player/possessions/units.h"
#include "data/rules/summons/summon_lists.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/label.h"
#include "engine/ui/graphics/skeleton_graphic.h"
#include "framework/extensions/times.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/summons.h"
#include "widgets/heroes/unit_detail_skeleton_helper.h"

COMPONENT(EventCubeInfo)
COMPONENT(BannerInfo)
COMPONENT(SummonInfoBox)

void EventCubeInfo::Start()
{
    // Without the count's label there is nothing to renew, so the button does not listen.
    if (!baseGachaCountText)
        return;
    GameServer::OnJoinDimensionGachaAck().Merge(GameServer::OnDimensionGachaInstantSummonAck()).Subscribe(this, [this] {
        // Uses the ID and the limit from the last SetBasicGacha, or 1 and 3 if there was none.
        SetBasicGacha(baseGachaID, BMUserInfo::GetSummonsToday(baseGachaID), baseGachaMaxCount);
    });
}

void EventCubeInfo::OnOffMark(bool on)
{
    ShowPart(eventMark, on);
}

void EventCubeInfo::SetName(std::int32_t stringID)
{
    if (cubename)
        cubename->SetStringID(stringID);
}

Color EventCubeInfo::GetCubeColor() const
{
    return cubename && cubename->text() ? cubename->text()->GetColor() : Color::White();
}

void EventCubeInfo::SetViewEventDate(const Ref<BREventInfo>& event)
{
    // Without an event the label is hidden, so old dates do not stay on show.
    ShowPart(eventtime, bool(event));
    if (!event || !eventtime)
        return;
    // The end itself no longer belongs to the event: one that ends on 1 May at midnight shows 30
    // April as its last day.
    const DateTime start = event->tmStart, last = BromExtentions::LastMomentBefore(event->tmEnd);
    eventtime->SetText(start.Year(), start.Month(), start.Day(), last.Month(), last.Day());
}

void EventCubeInfo::SetBasicGacha(std::int32_t gachaID, std::int32_t count, std::int32_t most)
{
    if (!baseGachaCountText)
        return;
    // Kept for the listener in Start, which has only the server's answer to go by.
    baseGachaID = gachaID;
    baseGachaMaxCount = most;
    baseGachaCountText->SetText(count, most);
    // At the limit the cube stands still: 3 of 3 gives speed 0, 2 of 3 gives 1.
    if (cubeObject)
        cubeObject->SetSpeed(count >= most ? 0 : 1);
}

void BannerInfo::Init(std::int32_t cubeID, std::int32_t bannerID)
{
    gachaID = cubeID;
    // Holds until a load finds no picture; for a choice cube, which loads none, it stays true.
    bannerExist = true;
    // Off until a picture has come. A choice cube leaves it off and shows the hero instead.
    banner->Get<Image>()->SetEnabled(false);
    if (!BMContents::IsChoiceCube(gachaID))
        return SetViewBanner(bannerID);

    SetSpine();
    GameServer::OnSelectGachaChoiceCubeSummonHeroAck().Subscribe(this, [this](std::int32_t changed) {
        // The answer may concern another choice cube, which this banner ignores.
        if (changed == gachaID)
            SetSpine();
    });
}

void BannerInfo::SetViewBanner(std::int32_t bannerID)
{
    BMAsset::LoadSpriteAsObservable("spritepacker/summon", "summonbanner", fmt::format("summonbanner_{}", bannerID))
        .Subscribe(this, [this](const Ref<Sprite>& picture) {
            const auto image = banner->Get<Image>();
            bannerExist = bool(picture);
            image->SetSprite(picture);
            image->SetEnabled(bannerExist);
        });
}

void BannerInfo::SetSpine()
{
    // Looked up anew on each call, so the same steps serve the first view and a changed choice.
    const auto hero = BMUserInfo::GetUnitInfoFromID(BMUserInfo::GetChoiceCubeSummonUnitID(gachaID));
    nobody->Show(!hero);
    spine->Object()->Show(bool(hero));
    if (hero)
        spine->SetUnitAnimation(*hero, /*shadow=*/false);
}

void SummonInfoBox::SetTitle(std::int32_t stringID, Color color)
{
    // An ID of 0 or less means no title, and hides the label.
    ShowPart(infoTitle, stringID > 0);
    if (infoTitle && stringID > 0)
        infoTitle->SetStringID(stringID, color);
}

void SummonInfoBox::SetStringInfo(const std::vector<std::int32_t>& stringIDs)
{
    for (const std::int32_t stringID : stringIDs) {
        // Lines are added and earlier ones stay, so a second call lengthens the list.
        const auto line = info->Object()->Copy(Object());
        line->Get<BCTMPro>()->SetStringID(stringID);
        line->Show(true);
    }
}

Link<SummonInfoBox> SummonInfoBox::MakeTwin() const
{
    const auto twin = Object()->Copy(Object()->Parent());
    twin->Show(false);
    // A box at index 2 gets its twin at 3; a second twin would take that place and push the first
    // to 4.
    twin->SetSiblingIndex(Object()->SiblingIndex() + 1);
    return twin->Get<SummonInfoBox>();
}

/*
 * Paints the hub's background and places the shades at its sides. Start notes where the shades
 * rest, then listens for the option that hides them and for changes of the wallpaper. Both paths
 * read the current state anew, so either can run at any time.
 */
#include "screens/hub/hub_wallpaper.h"

#include "account/auth.h"
#include "content/assets/asset.h"
#include "data/player/player_state.h"
#include "engine/ui/canvas_group.h"
#include "framework/scenes/kept_drawn.h"
#include "net/game_server/profile.h"

COMPONENT(HubWallpaper)

namespace {

constexpr Vec2 LeftDrawsBack{-150, 0};
constexpr Vec2 RightDrawsBack{200, 0};
constexpr std::int32_t WallpapersInAnAtlas = 2;

} // namespace

void HubWallpaper::Load(std::int32_t id, Link<Image> image)
{
    // Two neighbouring wallpapers share an atlas: 4 and 5 both come from menubg2, as menubg_4 and
    // menubg_5.
    BMAsset::LoadSprite("spritepacker/background/menubg", fmt::format("menubg{}", id / WallpapersInAnAtlas),
                        fmt::format("menubg_{}", id), image);
}

void HubWallpaper::Start()
{
    // Has to be read before SetBackImage first moves the shades. Later places are reckoned from
    // these, so repeated changes do not add up.
    leftRest = leftBackGroundCanvasGroup->Object()->transform.AnchoredPosition();
    rightRest = rightBackGroundCanvasGroup->Object()->transform.AnchoredPosition();
    BMAuth::OnBackImageHide().StartWith().Subscribe(this, [this] { ShowSides(); });
    GameServer::OnUserInfoChangeAck()
        .Where([](std::int32_t change) { return change == Changed; })
        .AsSignal()
        .Merge(OnNewRecords())
        .Subscribe(this, [this] { SetBackImage(/*change=*/true); });
    SetBackImage(/*change=*/false);
}

void HubWallpaper::SetBackImage(bool change)
{
    const std::int32_t id = BMUserInfo::State().WallPaperID;
    const bool isChosen = id >= 1;
    leftBackGroundCanvasGroup->Object()->transform.SetAnchoredPosition(isChosen ? leftRest + LeftDrawsBack : leftRest);
    rightBackGroundCanvasGroup->Object()->transform.SetAnchoredPosition(isChosen ? rightRest + RightDrawsBack : rightRest);
    // At the start, without a choice, the image stays as it is. On a change even an id below 1 is
    // loaded, because a chosen wallpaper may have to give way to it.
    if (isChosen || change)
        Load(id, backGroundImg);
}

void HubWallpaper::ShowSides()
{
    for (const auto& side : {leftBackGroundCanvasGroup, rightBackGroundCanvasGroup})
        side->Object()->Show(!BMAuth::State().backImageHide);
}

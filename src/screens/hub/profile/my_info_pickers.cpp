/*
 * Two pickers built on MyInfoPicker, one for the portrait and one for the hub's wallpaper. Each
 * fills its cells in Start and hands Change its own refusals and request. A portrait must be owned
 * before it can be chosen, while a wallpaper can be chosen regardless, and ownership then decides
 * between the change and buy buttons. The portrait view waits for the popup to close it on the
 * server's reply; the wallpaper view reports done as soon as it has sent.
 */
#include "account/auth.h"
#include "base/enums/rewards/resource_type.h"
#include "content/rows/possessions/hero_rows.h"
#include "content/rows/resource_rows.h"
#include "data/player/player_state.h"
#include "data/player/possessions/resources.h"
#include "data/player/possessions/units.h"
#include "data/rules/events/locks.h"
#include "data/rules/heroes/looks/profiles.h"
#include "data/rules/heroes/looks/skins.h"
#include "data/rules/resources.h"
#include "engine/ui/controls/toggle.h"
#include "framework/popups/purchase_popups.h"
#include "framework/scenes/kept_drawn.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/purchases.h"
#include "net/protocol/game/profile.h"
#include "screens/hub/hub_wallpaper.h"
#include "screens/hub/profile/my_info_picker.h"
#include "screens/hub/profile/select_resource.h"
#include "widgets/cells/resource_icon_helper.h"

namespace {

bool Owns(ResourceType type, std::int32_t id)
{
    return BMUserInfo::GetResourceValue(type, id) > 0;
}

// Number 0 is everyone's.
bool OwnsWallpaper(std::int32_t id)
{
    // Negative ids pass as well, so they are never greyed or offered for sale.
    return id <= 0 || Owns(ResourceType::WallPaper, id);
}

} // namespace

// The portrait.
class MyInfoChangeProfile : public MyInfoPicker {
public:
    Link<Button> btnChangeProfile;
    FIELDS_OF(MyInfoPicker, btnChangeProfile)

protected:
    void Start() override
    {
        // The base's Start connects the cancel button, so an override that left this call out
        // would lose it.
        MyInfoPicker::Start();
        // Type3 carries the index of the skin the hero wears, and MayChoose reads it back from the
        // key.
        for (const auto& portrait : BMUnit::GetProfileList())
            AddCell({ToInt(ResourceType::Profile), portrait->profileID, BMUserInfo::GetUnitSkinIndexFromID(portrait->profileID)});
        // Set directly, which neither marks a cell nor publishes anything; the handler for OnShown
        // does both through Choose.
        selectProfile = BMUserInfo::State().ProfileID;
        // The popup goes back to the hero in use when this view closes, but the choice stays.
        Object()->OnShown().Subscribe(this, [this] { Choose(selectProfile); });
        btnChangeProfile->OnPress().Subscribe(this, [this] {
            // The id in use is read at the press, not when the view starts, so a change made in
            // the meantime counts.
            Change(BMUserInfo::State().ProfileID,
                   {BMError::Error_MyInfoChangeProfileSendPacket, BMError::Error_MyInfoChangeProfileNotSelect},
                   [this] { GameServer::RepresentProfileChangeReq(selectProfile); });
        });
    }

    bool MayChoose(Type3Key key) const override
    {
        // A Type3 of 0 or less means no special skin, and owning the portrait is enough. With an
        // index of 2, say, the skin's row is looked up and its skinItemID must be owned too; if
        // there is no such row, the portrait alone decides.
        const auto skin = key.Type3 > 0 ? BMUnit::GetSkinInfoByUnitIDAndIndex(key.Type2, key.Type3) : nullptr;
        return Owns(ResourceType::Profile, key.Type2) && (!skin || Owns(ResourceType::HeroSkin, skin->skinItemID));
    }
};
COMPONENT(MyInfoChangeProfile)

// The hub's wallpaper. One that the player lacks can be looked at, and perhaps bought.
class MyInfoChangeBackImage : public MyInfoPicker {
public:
    Link<Image> backGroundImg;
    Link<BCTMPro> ImageText;
    Link<Button> btnChangeImg, btnBuy;
    Link<Toggle> btnBackHide;
    Link<SceneObject> leftBackGroundCanvasGroup, rightBackGroundCanvasGroup;
    FIELDS_OF(MyInfoPicker, backGroundImg, ImageText, btnChangeImg, btnBuy, btnBackHide, leftBackGroundCanvasGroup,
              rightBackGroundCanvasGroup)

protected:
    void Start() override
    {
        MyInfoPicker::Start();
        // Wallpapers in this list get no cell at all. The other lock, in UpdateUI, only takes away
        // the buy button.
        const auto hidden = BMEvent::CheckMenuBgLockEvent();
        for (const auto& row : BMResource::GetResourceInfoListByType1(ResourceType::WallPaper))
            if (std::ranges::count(hidden, row->Type2) == 0)
                AddCell({ToInt(ResourceType::WallPaper), row->Type2, -1});
        // A stored id of -1 becomes 0, the wallpaper that everyone has. The cells must exist by
        // now, since Choose marks only those already in the list.
        Choose(std::max(BMUserInfo::State().WallPaperID, 0));

        // A purchase can turn the chosen wallpaper into an owned one, so the greying and the two
        // buttons are drawn again after its reply, and after an error.
        KeepDrawn(this, [this] { UpdateUI(); }, GameServer::OnOnBuyShopGoodsErrorCallback(), GameServer::OnBuyShopGoodsAck());
        btnChangeImg->OnPress().Subscribe(this, [this] { OnClickChange(); });
        btnBuy->OnPress().Subscribe(this, [this] {
            BMPopupBox::ShowDirectBuyGoods(ToInt(ResourceType::WallPaper), selectProfile, -1, {.reaffirm = false});
        });

        btnBackHide->SetOn(BMAuth::State().backImageHide);
        btnBackHide->OnPress().Subscribe(this, [](bool isOn) { BMAuth::SetBackImangeOff(isOn, /*save=*/true); });
        // The toggle only changes the stored state, and the side panels follow the state's signal.
        // StartWith runs the handler once straight away, so the panels are right before the first
        // change.
        BMAuth::OnBackImageHide().StartWith().Subscribe(this, [this] {
            for (const auto& side : {leftBackGroundCanvasGroup, rightBackGroundCanvasGroup})
                side->Show(!BMAuth::State().backImageHide);
        });
    }

    void ShowChoice() override
    {
        HubWallpaper::Load(selectProfile, backGroundImg);
        // A wallpaper without a resource row leaves the previous caption in place.
        if (const auto row = BMResource::GetResourceInfo(ToInt(ResourceType::WallPaper), selectProfile, -1))
            ImageText->SetStringID(row->NameID);
        UpdateUI();
    }

private:
    void UpdateUI()
    {
        for (const auto& cell : profileList)
            cell->resourceIcon->SetGrayScale(!OwnsWallpaper(cell->initInfo.Type2));
        // An owned wallpaper shows the change button, one that is lacking shows the buy button,
        // and one that is lacking and locked for sale shows neither.
        const bool isOwned = OwnsWallpaper(selectProfile);
        btnChangeImg->Object()->Show(isOwned);
        btnBuy->Object()->Show(!isOwned && std::ranges::count(BMEvent::CheckMenuBgBuyLockEvent(), selectProfile) == 0);
    }

    void OnClickChange()
    {
        Change(BMUserInfo::State().WallPaperID,
               {BMError::Error_MyInfoChangeBackSendPacket, BMError::Error_MyInfoChangeBackNotSelect}, [this] {
                   GameServer::ChangeWallPaperReq(selectProfile);
                   // The view ends without waiting for the reply. PopupboxMyInfo therefore filters
                   // that reply out of the ones that bring the card back.
                   done.Publish();
               });
    }
};
COMPONENT(MyInfoChangeBackImage)

/*
 * Lets the player try on the looks of the selected hero and shows the button that fits the chosen
 * one. skinIndex and skinInfo hold the look being tried on, equipSkinIndex the one worn; a null
 * skinInfo is the base look. A press on a card goes through Choose to UpdateUI, which marks the
 * cards, sets the buttons and dresses the figure. Server signals reach the same UpdateUI through
 * Listen, so Buy and Equip don't redraw anything themselves.
 */
#include "base/enums/heroes/e_item_type.h"
#include "base/records/heroes/br_unit_info.h"
#include "battle/preview/skin_scene.h"
#include "content/rows/possessions/hero_rows.h"
#include "content/texts/bm_string.h"
#include "data/player/possessions/units.h"
#include "data/rules/events/locks.h"
#include "data/rules/heroes/looks/skins.h"
#include "data/rules/resources.h"
#include "framework/actions/equipping.h"
#include "framework/popups/error_popups.h"
#include "framework/popups/purchase_popups.h"
#include "framework/scenes/kept_drawn.h"
#include "net/game_server/heroes.h"
#include "net/game_server/purchases.h"
#include "net/session/request_guard.h"
#include "screens/hero_skills/unit_skin_profile.h"
#include "widgets/cells/resource_reward.h"
#include "widgets/shop/goods_labels.h"

namespace {

constexpr std::int32_t BaseLookText = 35271;

} // namespace

// The looks of the selected hero: to try on, to buy and to wear.
class UnitDetailSkinSceneInit : public SkinScene {
public:
    Link<SceneObject> profileParent;
    Link<UnitSkinProfile> profileOrigin;
    Link<Button> buyBtn, equipBtn;
    Link<ResourceReward> price; // on the former
    Link<SceneObject> equipIng; // the chosen look is worn
    FIELDS_OF(SkinScene, profileParent, profileOrigin, buyBtn, equipBtn, price, equipIng)

protected:
    void Start() override;

private:
    void CopySelectedHero();
    void AddCard(const Ref<const UnitSkinInfo>& skin);
    void Choose(const UnitSkinProfile& card);
    void Listen();
    void UpdateUI(bool bRefreshUnit);
    void ShowButtons();
    bool LacksSkin() const { return skinInfo && !OwnsSkin(); }
    bool IsForSale() const;
    void Buy();
    void Equip();

    std::int32_t skinIndex = UnitSkinProfile::BaseLook;
    std::int32_t equipSkinIndex = UnitSkinProfile::BaseLook;
    std::vector<Link<UnitSkinProfile>> profileList; // the base look first
    RequestGuard equipping;
};
COMPONENT(UnitDetailSkinSceneInit)

void UnitDetailSkinSceneInit::Start()
{
    SkinScene::Start();
    CopySelectedHero();
    // Without a hero no cards are made and nothing is subscribed below, so the later methods can
    // use unitInfo unchecked.
    if (!unitInfo)
        return;
    skinIndex = equipSkinIndex;
    skinInfo = BMUnit::GetSkinInfoByUnitIDAndIndex(unitInfo->ID, skinIndex);

    // The null skin makes the card of the base look. All cards have to exist before Listen, whose
    // drawing marks them.
    AddCard(nullptr);
    for (const auto& skin : BMUnit::GetSkinListByUnitID(unitInfo->ID))
        AddCard(skin);
    buyBtn->OnPress().Subscribe(this, [this] { Buy(); });
    equipBtn->OnPress().Subscribe(this, [this] { Equip(); });
    Listen();
}

void UnitDetailSkinSceneInit::CopySelectedHero()
{
    // Without a selected hero both values stay as they were. skinIndex isn't touched, so a look
    // being tried on stays chosen through a redraw.
    if (const auto hero = BMUserInfo::GetSelectUnitInfo()) {
        unitInfo = hero->CopyInfo();
        equipSkinIndex = unitInfo->GetSkinIndex();
    }
}

void UnitDetailSkinSceneInit::AddCard(const Ref<const UnitSkinInfo>& skin)
{
    const auto card = profileOrigin->Object()->Copy(profileParent)->Get<UnitSkinProfile>();
    // Numbered before the card is added, so the base look is Look0 and the skins follow from
    // Look1.
    card->Object()->name = fmt::format("Look{}", profileList.size());
    card->Object()->Show(true);
    card->Init(unitInfo->ID, skin);
    card->selectBtn->OnPress().Subscribe(this, [this, card] { Choose(*card); });
    profileList.push_back(card);
}

void UnitDetailSkinSceneInit::Choose(const UnitSkinProfile& card)
{
    if (card.skinIndex == skinIndex)
        return;
    skinIndex = card.skinIndex;
    skinInfo = card.skinInfo;
    UpdateUI(true);
}

void UnitDetailSkinSceneInit::Listen()
{
    const auto redraw = [this] {
        CopySelectedHero();
        UpdateUI(true);
    };
    KeepDrawn(this, redraw, GameServer::OnUnitDetailUpdateObservable());
    GameServer::OnOnBuyShopGoodsErrorCallback().Subscribe(this, [this] { UpdateUI(true); });
    // A purchase changes what the player owns, not the hero, so the skill canvas is not set again.
    GameServer::OnBuyShopGoodsAck().Subscribe(this, [this] { UpdateUI(false); });
}

void UnitDetailSkinSceneInit::UpdateUI(bool bRefreshUnit)
{
    for (const auto& card : profileList)
        card->Mark(equipSkinIndex, skinIndex);
    ShowButtons();

    Dress();
    if (bRefreshUnit)
        skillCanvas->SetUnit(unitInfo);
    titleText->SetText(skinInfo ? BMResource::GetResourceName(ToInt(ResourceType::HeroSkin), skinInfo->skinItemID, -1)
                                : BMString::GetString(BaseLookText));
    ShowLook();
}

void UnitDetailSkinSceneInit::ShowButtons()
{
    const bool isWorn = skinIndex == equipSkinIndex;
    // LacksSkin is false for the base look, which also keeps skinInfo from being read when it is
    // null.
    const auto goods =
        LacksSkin() ? BMPopupBox::GoodsOf(BMResource::GetResourceInfo(ToInt(ResourceType::HeroSkin), skinInfo->skinItemID, -1))
                    : nullptr;
    price->Object()->Show(bool(goods));
    if (goods)
        GoodsLabels::ShowPrice(price, goods);
    // A look that is not owned shows the buy button even when it can't be bought, but then
    // unusable. IsForSale must be asked after LacksSkin, since it reads skinInfo unchecked.
    buyBtn->Object()->Show(LacksSkin());
    buyBtn->SetUsable(LacksSkin() && IsForSale());
    equipBtn->Object()->Show(!isWorn && !LacksSkin());
    equipIng->Show(isWorn);
}

bool UnitDetailSkinSceneInit::IsForSale() const
{
    // The player must have the hero that wears the skin, and the skin must not be on the list of
    // locked ones.
    return BMUserInfo::GetUnitInfoFromID(skinInfo->equipUnitID) &&
           std::ranges::count(BMEvent::CheckSkinBuyLockEvent(), skinInfo->skinItemID) == 0;
}

void UnitDetailSkinSceneInit::Buy()
{
    if (LacksSkin() &&
        !BMPopupBox::ShowDirectBuyGoods(ToInt(ResourceType::HeroSkin), skinInfo->skinItemID, -1, {.reaffirm = false}))
        BMPopupBox::ShowClientError(BMError::Error_CloseGoods);
}

void UnitDetailSkinSceneInit::Equip()
{
    const auto hero = BMUserInfo::GetSelectUnitInfo();
    // The base look has no item and is sent as -1. The lambda borrows hero, so it is valid only
    // while this call runs.
    if (hero && !LacksSkin())
        equipping.Send([&] { SendEquipChange(hero->UID, EItemType::Skin, skinInfo ? skinInfo->skinItemID : -1); });
}

/*
 * Builds the shop cells for goods that keep paying out: monthly deals, with rows for rewards and
 * buffs, and rank-up packs, with a row for each mission. LastingGoodsCell draws the presenting
 * hero and the bar, then has ShowRows of the derived cell fill the list. A rank-up row also
 * listens to the replies for claimed mission rewards, so its icon is renewed without the cell
 * being filled again.
 */
#include "base/records/account/br_resource_info.h"
#include "base/records/shops/br_script_shop_info.h"
#include "content/rows/resource_rows.h"
#include "content/texts/bm_string.h"
#include "data/player/offers/shop.h"
#include "data/player/records/br_script_shop_info_ex.h"
#include "data/rules/missions/mission_info.h"
#include "data/rules/resources.h"
#include "data/rules/shops/shops.h"
#include "engine/core/numbers.h"
#include "engine/ui/graphics/label.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/missions.h"
#include "screens/shop/shop_goods_cell.h"
#include "widgets/cells/resource_reward.h"
#include "widgets/heroes/unit_detail_skeleton_helper.h"
#include "widgets/missions/mission_reward_icon_ui.h"

// Goods that go on giving after they are bought. A hero presents them.
class LastingGoodsCell : public ShopGoodsCell {
public:
    Link<UnitDetailSkeletonHelper> profile;
    Link<SceneObject> barObj; // while they can be bought
    FIELDS_OF(ShopGoodsCell, profile, barObj)

protected:
    GoodsLabels::CountForm BuyCountForm() const override { return GoodsLabels::CountForm::Plain; }

    void ShowOwnParts() override
    {
        // The image value of these goods selects the hero to animate.
        profile->SetUnitAnimation(shopInfo->info->image, UnitDetailSpineAniType::Wait, /*shadow=*/false);
        barObj->Show(shopInfo->CheckBuy());
        ShowRows(shopInfo->info->GoodsUID);
    }

    // Runs with each ShowOwnParts, so an override has to replace the rows of the goods shown
    // before, not add to them.
    virtual void ShowRows(std::int32_t goodsUID) = 0;
};

// Subscriptions

struct MonthlyPaymentItemInfo {
    // The order matters: the value is the index into RowTexts, so DayByDay, at 1, takes text 5711.
    // A new kind needs its text at the same place.
    enum class Type { ImmediateGet, DayByDay, Buff };

    Type type;
    Ref<BRResourceInfo> resource; // none where the table lacks it
    // Used by Buff rows alone, as a fraction that ToPercent converts for display.
    float buffRatio = 0;
};

class ShopMonthlyPaymentScrollViewItem : public Component {
public:
    Link<ResourceReward> reward;
    Link<BCTMPro> descText;
    FIELDS_OF(Component, reward, descText)

    void Init(const MonthlyPaymentItemInfo& row)
    {
        constexpr std::int32_t RowTexts[] = {5710, 5711, 182};
        constexpr std::int32_t PercentText = 27508;
        descText->SetStringID(RowTexts[static_cast<int>(row.type)]);
        reward->Init(row.resource);
        // A buff has a rate in place of an amount. The count is written after Init, so that the
        // percentage is what stays.
        if (row.type == MonthlyPaymentItemInfo::Type::Buff)
            reward->textCount->SetText(BMString::GetString(PercentText, ToPercent(row.buffRatio)));
    }
};
COMPONENT(ShopMonthlyPaymentScrollViewItem)

class ShopMonthlyPaymentScrollView : public RowScrollView<ShopMonthlyPaymentScrollViewItem, MonthlyPaymentItemInfo> {};
COMPONENT(ShopMonthlyPaymentScrollView)

class ShopFormScrollViewItemMonthlyPayment : public LastingGoodsCell {
public:
    Link<ShopMonthlyPaymentScrollView> rowList;
    FIELDS_OF(LastingGoodsCell, rowList)

protected:
    void ShowRows(std::int32_t goodsUID) override
    {
        using enum MonthlyPaymentItemInfo::Type;
        std::vector<MonthlyPaymentItemInfo> rows;
        for (const auto& reward : BMResource::GetMonthlyDealImmediateGetRewards(goodsUID))
            rows.push_back({ImmediateGet, reward});
        // Added without a test, so a deal that has no daily reward still gets this row, with an
        // empty resource. Two immediate rewards and one buff thus make four rows, in the order of
        // the enum.
        rows.push_back({DayByDay, BMResource::GetMonthlyDealDailyReward(goodsUID)});
        for (const auto& buff : BMResource::GetMonthlyReliefBuff(goodsUID))
            rows.push_back({Buff, Ref<BRResourceInfo>::Make(buff->ResourceType_1, buff->ResourceType_2, buff->ResourceType_3),
                            buff->BuffRatio});
        rowList->SetItemList(std::move(rows));
    }
};
COMPONENT(ShopFormScrollViewItemMonthlyPayment)

// Packs that pay out as the rank rises

// Keeps the mission icon on its object up to date. The template or a list names the mission.
class ShopGoodsRankupMission : public Component {
public:
    std::int32_t missionID = -1;
    FIELDS_OF(Component, missionID)

protected:
    void Start() override
    {
        // StartWith sends the row's own id through the filter at once, which draws the icon for
        // the first time. After that, a row for mission 40 ignores a claim of 41 and redraws on
        // 40. The filter reads missionID at each reply, so it follows a change made by Init.
        const auto claims = GameServer::OnGetMissionRewardAck().StartWith(missionID);
        claims.Where([this](std::int32_t claimed) { return claimed == missionID; }).Subscribe(this, [this] { ShowMission(); });
    }

    // Needs a MissionRewardIconUI on the same object.
    void ShowMission() { Object()->Get<MissionRewardIconUI>()->InitMission(missionID); }
};
COMPONENT(ShopGoodsRankupMission)

class ShopRankupScrollViewItem : public ShopGoodsRankupMission {
public:
    Link<SceneObject> missionStateObj; // once its pack is bought
    FIELDS_OF(ShopGoodsRankupMission, missionStateObj)

    void Init(std::int32_t id)
    {
        // Set first, because ShowMission reads the field. Drawing here as well serves a row that
        // is given another mission after Start.
        missionID = id;
        ShowMission();
        const auto pack = BMUserInfo::GetShopInfo(BMResource::GetRankupGoodsUIDWithRankupMissionID(id));
        // A pack that is not found among the player's shop records shows no mark, just like one
        // that can still be bought.
        missionStateObj->Show(pack && !pack->CheckBuy());
    }
};
COMPONENT(ShopRankupScrollViewItem)

class ShopRankupScrollView : public RowScrollView<ShopRankupScrollViewItem, std::int32_t> {};
COMPONENT(ShopRankupScrollView)

class ShopFormScrollViewItemRankup : public LastingGoodsCell {
public:
    Link<ShopRankupScrollView> rowList;
    FIELDS_OF(LastingGoodsCell, rowList)

protected:
    void ShowRows(std::int32_t goodsUID) override { rowList->SetItemList(BMResource::GetRankupMissions(goodsUID)); }
};
COMPONENT(ShopFormScrollViewItemRankup)

/*
 * Offers a list of heroes, of whom one can be had for a cube's relay points and the price of one
 * summon. Start finds the cube's row, copies a card for each hero and begins with nobody chosen; a
 * press on a card goes to Choose, which redraws the cards, the button and the hint. AskToPay puts
 * the question, and a yes sends the request. It relies on the costType and the price that
 * ShowPrice has left behind.
 */
#include "base/enums/rewards/resource_type.h"
#include "base/records/account/br_resource_info.h"
#include "base/records/br_int_int_int.h"
#include "base/records/heroes/br_unit_info.h"
#include "content/rows/possessions/hero_rows.h"
#include "content/rows/summon_rows.h"
#include "content/texts/bm_string.h"
#include "data/player/offers/summons.h"
#include "data/player/player_state.h"
#include "data/player/possessions/resources.h"
#include "data/player/possessions/units.h"
#include "data/rules/heroes/lookups.h"
#include "data/rules/resources.h"
#include "data/rules/summons/summon_lists.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/label.h"
#include "framework/actions/instant_summon.h"
#include "framework/popup_args/dialogs.h"
#include "framework/popup_args/summon.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/popup_box_base.h"
#include "framework/popups/popup_payment.h"
#include "framework/scenes/kept_drawn.h"
#include "net/game_server/summons.h"
#include "net/protocol/game/summons.h"
#include "widgets/cells/resource_reward.h"
#include "widgets/heroes/unit_profile_long.h"

namespace {

using enum CheckGachaSummonResourceType;

constexpr std::int32_t NoHero = -1;
constexpr std::int32_t PayOwnCostText = 34872;
constexpr std::int32_t PayDiamondsText = 34873;

} // namespace

// A tall hero card with a mark for the chosen one.
class DimensionRelayPointUnitProfileLong : public Component {
public:
    Link<UnitProfileLong> profile;
    Link<SceneObject> selectUI;
    FIELDS_OF(Component, profile, selectUI)

    // Once another hero is chosen, this one is grey.
    void ShowChoice(std::int32_t chosenID)
    {
        // With NoHero no card is marked or grey. With hero 7 chosen, card 7 gets the mark and card
        // 8 turns grey.
        const bool isChosen = profile->unitInfo->ID == chosenID;
        selectUI->Show(isChosen);
        profile->SetGrayScale(chosenID != NoHero && !isChosen);
    }
};
COMPONENT(DimensionRelayPointUnitProfileLong)

// A cube's relay points, and the price of one summon, buy the hero that the player picks here.
class PopupBoxDimensionRelayPointHeroSelect : public PopupBoxBase {
public:
    Link<Button> closeBtn, cancelBtn, selectBtn;
    Link<ResourceReward> price, userResource;
    Link<Label> hintText;
    Link<SceneObject> origin; // the card that is copied
    Link<SceneObject> unitLayout;
    FIELDS_OF(PopupBoxBase, closeBtn, cancelBtn, selectBtn, price, userResource, hintText, origin, unitLayout)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBDimensionRelayPointHeroSelect>(boxArg); }

protected:
    void Start() override
    {
        // Without a row the popup closes before anything is wired, so the methods below can
        // dereference row unchecked.
        row = BMContents::GetGachaInfo(arg->gachaID);
        if (!row)
            return CloseSelf();
        CloseOnPress(closeBtn);
        CloseOnPress(cancelBtn);
        selectBtn->OnPress().Subscribe(this, [this] { AskToPay(); });
        // Listens apart from the callback in SendChoice, so the popup also closes on an
        // acknowledgement that reaches it by another way.
        GameServer::OnGachaRelayPointTypeChoiceUnitAck().Subscribe(this, [this] { CloseSelf(); });
        KeepDrawn(this, [this] { ShowPrice(); });
        // The template in origin has to live outside this layout, whose children are cleared
        // before the first copy is made.
        unitLayout->DestroyChildren();
        for (const std::int32_t heroID : arg->list)
            AddCard(heroID);
        // Runs once the cards exist, so that they all get their unchosen look, and keeps the
        // button off until a pick.
        Choose(NoHero);
    }

private:
    void ShowPrice()
    {
        // Kept together with the price on display, so that AskToPay speaks of the same way of
        // paying as the popup shows.
        costType = BMUserInfo::CompareGachaResourceValue(*row, 1);
        // Any result but InstantSummon shows the diamond price, None included.
        price->Init(costType == InstantSummon ? row->GetInstantSummonResource(1) : row->GetInstantDiamondResource(1));
        // The amount held is written into a clone. Written into the price's own record, it would
        // replace the cost, which AskToPay reads from there.
        const auto held = price->brResourceInfo.Clone();
        held->Value1 = BMUserInfo::GetResourceIntValue(*held);
        userResource->Init(held);
    }

    void AddCard(std::int32_t heroID)
    {
        const auto card = origin->Copy(unitLayout)->Get<DimensionRelayPointUnitProfileLong>();
        // Switches the copy on explicitly, so the template itself may stay hidden.
        card->Object()->Show(true);
        card->profile->Init(BMUnit::BRResourceToInfo({ResourceType::Unit, heroID, -1}));
        card->profile->Object()->Get<Button>()->OnPress().Subscribe(this, [this, heroID] { Choose(heroID); });
        units.push_back(card);
    }

    void Choose(std::int32_t heroID)
    {
        selectUnitID = heroID;
        for (const auto& card : units)
            card->ShowChoice(heroID);
        // Worked out anew only when Choose runs: it takes a pick and no payment under way.
        selectBtn->SetUsable(heroID != NoHero && !PaymentOf(*this).IsBusy());

        hintText->SetText(Hint());
    }

    std::string Hint() const
    {
        // A notice about the chosen hero takes the place of the points hint. Without a gauge entry
        // for this cube, the hint counts 0 points.
        if (const auto notice = BMUserInfo::NoticeOfOwnedHero(selectUnitID); !notice.empty())
            return notice;
        const auto gauge = BMUserInfo::State().gachaRelayPointGauge.Get(arg->gachaID);
        return BMString::GetString("summon.relay.hint"_text, gauge ? gauge->second : 0);
    }

    void AskToPay()
    {
        // With no way to pay, the shop is offered for the cube's own currency and no question is
        // put.
        if (costType == None)
            return BMUserInfo::OfferShopForSummon(row->GetInstantSummonResource(1));
        const auto question = Ref<PBCostYesNo>::Make();
        const auto cost = question->cost = price->brResourceInfo;
        const auto ownName = BMResource::GetResourceName(row->GetInstantSummonResource(1));
        const auto heroName = BMString::GetString(BMUnit::GetUnitNameStringID(selectUnitID));
        // The texts take different arguments. The first gets the cube's own currency, the amount
        // and the hero; the second also gets the name of the currency paid instead, between the
        // amount and the hero. The order here has to match the placeholders.
        question->strDesc = costType == InstantSummon ? BMString::GetString(PayOwnCostText, ownName, cost->Value1, heroName)
                                                      : BMString::GetString(PayDiamondsText, ownName, cost->Value1,
                                                                            BMResource::GetResourceName(cost), heroName);
        question->subjectYes.Subscribe(this, [this] { SendChoice(); });
        BMPopupBox::ShowPopupBox(question);
    }

    void SendChoice()
    {
        PaymentOf(*this).Send(
            this,
            [&] {
                // Stands inside the request callback, so the button goes off only when the request
                // is really made.
                selectBtn->SetUsable(false);
                GameServer::GachaRelayPointTypeChoiceUnitReq(arg->gachaID, selectUnitID);
            },
            nullptr, [this] { CloseSelf(); });
    }

    Ref<PBDimensionRelayPointHeroSelect> arg;
    Ref<const GachaListInfo> row;
    CheckGachaSummonResourceType costType = None;
    std::vector<Link<DimensionRelayPointUnitProfileLong>> units;
    std::int32_t selectUnitID = NoHero;
};
COMPONENT(PopupBoxDimensionRelayPointHeroSelect)

/*
 * Lets the player trade a hero's progress for what it would give back. ShowHeroes lists those who
 * fit the ticket and Select, called by it and by a tap on a card, asks the server for the returns;
 * its answer fills the rewards and frees the button that leads to Recall. The selected hero links
 * these steps, so each change of it goes through Select, which first takes back the offer and the
 * rewards of the choice before.
 */
#include "base/record_lists.h"
#include "base/records/heroes/br_awaken_info.h"
#include "data/player/br_local_data.h"
#include "data/player/player_state.h"
#include "engine/ui/controls/button.h"
#include "framework/extensions/reward_lists.h"
#include "framework/popup_args/rewards.h"
#include "framework/popups/popup_box_base.h"
#include "framework/popups/popup_payment.h"
#include "framework/scenes/kept_drawn.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/recall.h"
#include "net/protocol/game/recall.h"
#include "widgets/cells/resource_reward_scroll_view.h"
#include "widgets/heroes/unit_profile_scroll_view.h"

namespace {

// A ticket with this ID takes heroes of every kind; another ID takes only that hero.
constexpr std::int32_t AnyHero = -1;
// Every hero has this node without having paid for it.
constexpr std::int32_t FreeAwakening = 1002;

bool HasSomethingToRecall(const BRUnitInfo& hero)
{
    const auto& nodes = hero.vecAwakenInfo;
    // A hero at level 1 with no node, or with 1002 alone, has nothing to give back. Level 2, a
    // second node or a single other node is enough.
    return hero.Level > 1 || nodes.size() > 1 || (nodes.size() == 1 && nodes.front()->AwakenID != FreeAwakening);
}

std::vector<Ref<BRUnitInfo>> Candidates(std::int32_t ticketHero)
{
    std::vector<Ref<BRUnitInfo>> heroes;
    for (const auto& [uid, hero] : BMUserInfo::State().UserUnitInfo)
        if ((ticketHero == AnyHero || hero->ID == ticketHero) && HasSomethingToRecall(*hero))
            heroes.push_back(hero);
    return heroes;
}

} // namespace

// Spends a recall ticket: the player picks a hero, sees what resetting it would give back, and confirms.
class PopupboxSelectBoxRecall : public PopupBoxBase {
public:
    Link<Button> close1Btn, close1Btn2, selectBtn;
    Link<UnitProfileScrollView> scrollViewUnit;
    Link<ResourceRewardScrollView> scrollViewReward;
    Link<BCTMPro> goldText, levelUpMatText;
    Link<BCTMPro> EmptyNotice;  // no hero fits the ticket
    Link<BCTMPro> selectNotice; // explains the rewards on show
    FIELDS_OF(PopupBoxBase, close1Btn, close1Btn2, selectBtn, scrollViewUnit, scrollViewReward, goldText, levelUpMatText,
              EmptyNotice, selectNotice)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBSelectBoxRecall>(boxArg); }

protected:
    void Start() override
    {
        KeepDrawn(this, [this] { ShowHeroes(); });
        // The party mark on a card stands for the choice here, so a tap on the chosen card clears
        // it.
        scrollViewUnit->OnItemSelect().Subscribe(
            this, [this](Link<UnitProfile> card) { Select(card->GetParty() ? nullptr : card->info); });
        selectBtn->OnPress().Subscribe(this, [this] { Recall(); });
        CloseOnPress(close1Btn);
        CloseOnPress(close1Btn2);
    }

private:
    // The choice stays while it can be made.
    void ShowHeroes()
    {
        const auto heroes = Candidates(arg->unitID);
        // Looked up by UID in the new list, so the choice moves to the current record, or becomes
        // none if the hero no longer qualifies.
        const auto chosen = selected ? FindBy(heroes, &BRUnitInfo::UID, selected->UID) : nullptr;
        EmptyNotice->Object()->Show(heroes.empty());
        scrollViewUnit->SetItemList(heroes);
        // Must follow SetItemList, because Select marks the cards the view holds.
        Select(chosen);
    }

    void Select(Ref<BRUnitInfo> hero)
    {
        selected = hero;
        // Compared by UID, since a player can own several heroes with the same ID. Without a hero
        // every mark is removed.
        for (const auto& card : scrollViewUnit->item)
            card->SetParty(hero && card->info->UID == hero->UID);
        OfferRecall(false);
        ShowRewards({});
        // ShowRewards has just switched this notice on, but there are no rewards to explain yet.
        selectNotice->Object()->Show(false);
        // Stands before the return, so clearing the choice also lets go of the query for the hero
        // before.
        query.Release();
        if (!hero)
            return;
        // The rewards are filled in before the button is freed, so the player can't confirm ahead
        // of seeing them.
        const auto show = [this](const std::vector<Ref<BRResourceInfo>>& rewards) {
            ShowRewards(rewards);
            OfferRecall(true);
        };
        query.Send(
            this, [&] { GameServer::UnitRecallRecvRewardListReq(hero->ID); }, GameServer::OnUnitRecallRecvRewardListAck(), show,
            [this] { OfferRecall(true); });
    }

    // Only once the player sees what the selected hero would give back, or can't learn it.
    void OfferRecall(bool isOffered)
    {
        selectBtn->SetUsable(isOffered);
        selectBtn->Target()->SetMaterial(isOffered ? nullptr : BRLocalData::grayScale());
    }

    void ShowRewards(const std::vector<Ref<BRResourceInfo>>& rewards)
    {
        std::int64_t gold = 0;
        std::int64_t levelUpMet = 0;
        ChangeMap others;
        // Gold and level-up material are summed for their own texts, and the sums stop at the
        // type's limit instead of wrapping round. The rest is merged by key: two entries of 2 and
        // 3 under one key become a single one of 5. The first of each key is cloned, so that
        // adding to it leaves the received records as they were.
        for (const auto& reward : rewards) {
            if (reward->Type1 == ToInt(ResourceType::Gold))
                gold = SaturatingAdd(gold, reward->Value1);
            else if (reward->Type1 == ToInt(ResourceType::LvUpMet))
                levelUpMet = SaturatingAdd(levelUpMet, reward->Value1);
            else if (const auto merged = others.Get(reward->GetType3Key()))
                merged->AddValue(*reward);
            else
                others.Add(reward->GetType3Key(), reward.Clone());
        }
        goldText->SetText(gold);
        levelUpMatText->SetText(levelUpMet);
        scrollViewReward->SetItemList(BromExtentions::RewardDisplayList(others));
        selectNotice->Object()->Show(true);
    }

    void Recall()
    {
        // The UID names the hero to reset and the second ID the kind of ticket, which may be
        // AnyHero. The popup closes only when the server has answered.
        if (selected)
            PaymentOf(*this).Send(
                this, [&] { GameServer::UnitRecallReq(selected->UID, arg->unitID); }, GameServer::OnUnitRecallAck(),
                [this] { CloseSelf(); });
    }

    Ref<PBSelectBoxRecall> arg;
    Ref<BRUnitInfo> selected;
    RequestGuard query; // for his returns
};
COMPONENT(PopupboxSelectBoxRecall)

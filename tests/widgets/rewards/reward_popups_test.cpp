/*
 * Reward popups and the recall chooser are opened with hand-made arguments, then observed frame by
 * frame or after a set time. Results are read from scales, texts, sounds and the hero on the
 * stage, often collected in trace and compared as one string. The recall tests have no server
 * behind them: SentCalls records what the popup sends, and the tests answer by hand in the order
 * in which the requests went out.
 */
#include "base/records/heroes/br_awaken_info.h"
#include "content/rows/summon_rows.h"
#include "data/player/possessions/units.h"
#include "engine/sound/audio_source.h"
#include "engine/ui/controls/button.h"
#include "framework/popup_args/rewards.h"
#include "framework/sound/bm_sound.h"
#include "net/game_server/recall.h"
#include "net/protocol/game/recall.h"
#include "net/session/br_net_game_server.h"
#include "net/session/reply_publisher.h"
#include "support/cell_test.h"
#include "support/sent_calls.h"
#include "widgets/cells/resource_reward_scroll_view.h"
#include "widgets/cells/scene_card_profile.h"
#include "widgets/heroes/unit_detail_skeleton_helper.h"
#include "widgets/heroes/unit_profile_scroll_view.h"

using enum ResourceType;
using testing::Contains;
using testing::HasSubstr;
using testing::IsSupersetOf;
using testing::Not;

namespace {

class RewardPopups : public CellTest {
protected:
    static Link<SceneObject> Reward(std::vector<Ref<BRResourceInfo>> rewards)
    {
        const auto arg = Ref<PBGetReward>::Make();
        arg->resourceList = std::move(rewards);
        return Open("PopupboxGetReward"_popup, arg);
    }

    // Of the hero on the stage; -1 while there is none.
    static std::int32_t Figure()
    {
        const auto helper = Scene::Root().GetBelow<UnitDetailSkeletonHelper>(SceneObject::Search::ShownOnly);
        return helper ? helper->currentDetailID : -1;
    }
};

TEST_F(RewardPopups, CellsPopInOneAfterTheOtherAndAHastyPressIsIgnored)
{
    BMSound::Instance()->InitSound();
    // The scene card comes with other rewards here and is therefore a cell like the rest; a popup
    // with nothing but scene cards is tested on its own further down.
    const auto popup = Reward({Amount(Gold, 5), Amount(SceneCard, 1, 50005), Amount(UnitPieces, 10, 2)});
    const auto cells = popup->GetAllBelow<ResourceReward>();
    ASSERT_EQ(cells.size(), 3u);
    // Both taps come before the cells have appeared, one on the button and one outside the popup.
    // Neither may close it, or the cells measured below would be gone.
    ASSERT_TRUE(SimulatedInput::TapNamed("Collect"));
    SimulatedInput::Tap(Vec2{10, 10}); // beside it

    // Frames are counted from 1, so 0 can mean that a cell has not been seen yet. Only the first
    // frame with a scale above 0 is kept.
    std::vector<int> firstFrames(cells.size(), 0);
    for (int frame = 1; frame <= 40; ++frame) {
        Frames();
        for (std::size_t i = 0; i < cells.size(); ++i)
            if (firstFrames[i] == 0 && cells[i]->Object()->transform.LocalScale().x > 0)
                firstFrames[i] = frame;
    }
    // The first cell waits about 0.2 seconds and the others follow 0.05 apart, so the third is due
    // near 0.3.
    EXPECT_NEAR(firstFrames[0] * FrameSeconds, 0.2, 0.03);
    EXPECT_NEAR((firstFrames[1] - firstFrames[0]) * FrameSeconds, 0.05, 0.015);
    EXPECT_NEAR((firstFrames[2] - firstFrames[1]) * FrameSeconds, 0.05, 0.015);
    EXPECT_FLOAT_EQ(cells.back()->Object()->transform.LocalScale().x, 1);

    // A source counts if it has a clip, whether or not it is still playing, so a short sound that
    // has ended is found too.
    for (const auto& source : BMSound::Instance()->Object()->GetAllBelow<AudioSource>())
        if (source->Clip())
            trace(source->Clip()->Name());
    EXPECT_THAT(trace.Take(), testing::AllOf(HasSubstr("vGetHero"), HasSubstr("sfx_GetReward")));

    Tap("Collect");
    EXPECT_FALSE(popup);
}

TEST_F(RewardPopups, ThePanelGrowsWithItsRowsUntilItHasToScroll)
{
    std::vector<float> heights;
    Link<SceneObject> popup;
    for (const std::size_t count : {1, 6, 20, 40}) {
        // Closing the popup of the round before leaves just one to measure; the first round has
        // none to close.
        BMPopupBox::ClosePopupBox("PopupboxGetReward"_popup);
        popup = Reward(std::vector(count, Amount(Gold, 1)));
        Pass(0.6);
        heights.push_back(popup->Find("Frame")->transform.Height());
    }
    EXPECT_LT(heights[0], heights[1]);
    EXPECT_LT(heights[1], heights[2]);
    // From 20 rewards to 40 the frame no longer grows, so the remaining rows have to be scrolled
    // to. The last popup, with 40, stays open for the drag below.
    EXPECT_EQ(heights[2], heights[3]);

    // A drag may begin on a cell. The list stays where it was left, and the cell's tooltip is gone.
    const auto first = popup->GetBelow<ResourceReward>()->Object();
    const Vec2 start = SimulatedInput::CenterOf(first);
    SimulatedInput::Drag(start, {start.x, start.y + 100});
    Pass(1);
    // The drag covers 100 units. After a second of rest the cell must still be more than 50 from
    // its start, which a list that springs back would fail.
    EXPECT_GT(SimulatedInput::CenterOf(first).y, start.y + 50);
    // A tooltip still open would count as a second popup.
    EXPECT_EQ(BMPopupBox::GetCountActivePopupbox(), 1);
}

TEST_F(RewardPopups, SceneCardsAloneComeAsCardsAtOnce)
{
    const auto cards = Reward({Amount(SceneCard, 0, 50005), Amount(SceneCard, 0, 50001)})->GetAllBelow<SceneCardProfile>();
    ASSERT_EQ(cards.size(), 2u);
    // The scale is checked before any time is passed here and again a second later. It must be 0.6
    // both times, so these cards do not pop in from 0.
    EXPECT_FLOAT_EQ(cards[1]->Object()->transform.LocalScale().x, 0.6f);
    Pass(1);
    EXPECT_FLOAT_EQ(cards[1]->Object()->transform.LocalScale().x, 0.6f);
}

TEST_F(RewardPopups, ANewHeroEntersAfterItsHeadlineAndAPieceAloneBringsItsHero)
{
    const auto hero = Ref<PBGetRewardUnit>::Make();
    hero->unitID = 42;
    Open("PopupboxGetRewardUnit"_popup, hero);
    // At 0.4 seconds the stage is still empty; the hero must have entered by the time a full
    // second is over.
    Pass(0.4);
    EXPECT_EQ(Figure(), -1);
    Pass(0.6);
    EXPECT_EQ(Figure(), 42);
    EXPECT_THAT(ShownTexts(), IsSupersetOf({"A new hero!", "BODMAR", "SS"}));
    Tap("Continue");

    // The same argument is used again. A unitID of -1 says that there is no new hero, so the
    // figure must come from the piece, whose hero is 3.
    hero->unitID = -1;
    hero->piece = Amount(UnitPieces, 25, 3);
    Open("PopupboxGetRewardUnit"_popup, hero);
    Pass(1);
    EXPECT_EQ(Figure(), 3);
    // The match is exact: headline, name and grade of the hero shown before must not turn up here.
    EXPECT_THAT(ShownTexts(), testing::UnorderedElementsAre("25", "Continue"));
}

TEST_F(RewardPopups, TheChainShowsEveryHeroOnceHoweverItIsClosed)
{
    BMSound::Instance()->InitSound();
    const auto isSpeaking = [](const Link<AudioSource>& source) {
        return source->Group() == MixerGroup::Voice && source->IsPlaying();
    };
    const auto heroes = Ref<PBGetListRewardUnit>::Make();
    // Hero 2 is in the list twice and must be shown twice.
    heroes->unitIDList = {2, 2, 5};
    Open("PopupboxGetListRewardUnit"_popup, heroes);

    // The button and the back key in the same frame are one close.
    for (int shown = 0; shown < 5 && BMPopupBox::CheckPopupBox("PopupboxGetListRewardUnit"_popup); ++shown) {
        // The loop ends with the chain, or after five rounds if the chain fails to close.
        Pass(0.85);
        EXPECT_EQ(BMPopupBox::GetCountActivePopupbox(), 1);
        // Exactly one voice may be playing, so the voice of the hero before has to stop when the
        // next one speaks.
        EXPECT_EQ(std::ranges::count_if(BMSound::Instance()->Object()->GetAllBelow<AudioSource>(), isSpeaking), 1);
        trace(Figure());
        // The first round closes by the back key alone, later ones by both. Were the two counted
        // separately, a hero would be skipped and the trace would fall short of 2 2 5.
        if (shown > 0)
            SimulatedInput::TapNamed("Continue");
        BMPopupBox::CloseFrontPopupBox();
        Frames(2);
    }
    EXPECT_EQ(trace.Take(), "2 2 5");
    // The chain takes the heroes out of the argument's own list, so the caller's list is empty
    // afterwards.
    EXPECT_THAT(heroes->unitIDList, testing::IsEmpty());
}

TEST_F(RewardPopups, ChancesAreShownWithoutRoundingNoise)
{
    const auto pack = Ref<PBUnitPiecePackRatio>::Make();
    // A float cannot hold 0.07 exactly, yet the text must read 7%. The small 0.00125 has to keep
    // its three decimals as 0.125%, and 0 must not be left out.
    for (const float ratio : {0.07f, 0.00125f, 0.0f})
        pack->list.push_back(Ref<GachaUnitPieceResult>::Of({1, ToInt(Gold), -1, -1, 5'000, ratio}));
    Open("PopupboxUnitPiecePackRatio"_popup, pack);
    EXPECT_THAT(ShownTexts(), IsSupersetOf({"Gold × 5,000", "7%", "0.125%", "0%"}));
}

// The members set up the recorder before a test opens the popup, so sent holds its requests from
// the first one on.
class RecallChooser : public CellTest {
protected:
    void OpenFor(std::int32_t ticket)
    {
        const auto arg = Ref<PBSelectBoxRecall>::Make();
        arg->unitID = ticket;
        popup = Open("PopupboxSelectBoxRecall"_popup, arg);
        Pass(0.3);
    }

    UnitProfileScrollView::Views Cards() const { return popup->GetBelow<UnitProfileScrollView>()->item; }

    void Touch(std::size_t card) const
    {
        SimulatedInput::Tap(Cards()[card]->Object());
        Pass(0.32);
    }

    // An answer belongs to the oldest request still waiting, not to the hero touched last.
    void Reply(std::vector<Ref<BRResourceInfo>> rewards)
    {
        ReplyPublisher::Answer(server, GameServer::OnUnitRecallRecvRewardListAck, rewards);
    }

    // The two totals, and the amounts of the cells.
    std::string Returns()
    {
        // The notice is traced as a fixed word, so a change of its wording does not matter, only
        // whether it is shown.
        for (const auto& label : popup->FindBelow("Returns")->GetAllBelow<Label>(SceneObject::Search::ShownOnly))
            trace(label->Object()->name == "Notice" ? "notice" : label->Text());
        return trace.Take();
    }

    BRNetGameServer& server = BRNetGameServer::Instance();
    Ref<SentCalls> sent = SentCalls::Of(server);
    Link<SceneObject> popup;
};

TEST_F(RecallChooser, OffersOnlyHeroesOfTheTicketThatHaveSomethingToGiveBack)
{
    // The copies get the UIDs 1 to 5. Copy 1 has neither levels nor nodes to return, and copy 2
    // has node 1002 alone, which gives nothing back. Node 1003 qualifies copies 3 and 4, and level
    // 2 qualifies copy 5.
    const std::tuple<std::int32_t, std::vector<std::int32_t>> copies[] = {
        {1, {}}, {1, {1002}}, {1, {1003}}, {1, {1002, 1003}}, {2, {}}};
    std::int64_t uid = 0;
    for (const auto& [level, nodes] : copies) {
        const auto hero = Ref<BRUnitInfo>::Make();
        hero->UID = ++uid;
        hero->ID = 12;
        hero->Level = level;
        for (const std::int32_t node : nodes)
            hero->vecAwakenInfo.push_back(Ref<BRAwakenInfo>::Of({uid, node, 1}));
        BMUserInfo::AddUnit(hero);
    }
    OpenFor(12);
    for (const auto& card : Cards())
        trace(card->info->UID);
    EXPECT_EQ(trace.Take(), "3 4 5");
    EXPECT_THAT(ShownTexts(), Not(Contains(HasSubstr("No hero"))));

    Tap("Cancel");
    // No copy of hero 13 was added, so the chooser has nobody to offer and must say so.
    OpenFor(13);
    EXPECT_THAT(ShownTexts(), Contains(HasSubstr("No hero")));
}

TEST_F(RecallChooser, AHeroIsOfferedOnceHisOwnReturnsAreShownOrRefused)
{
    OpenFor(-1);
    const auto recall = popup->FindBelow("Recall")->Get<Button>();
    Touch(0);
    Touch(1);
    // Two requests are waiting by now, and this reply answers the one for card 0. Card 1 is
    // chosen, so its totals must stay at 0.
    Reply({Amount(Gold, 900), Amount(LvUpMet, 90), Amount(Item, 9, 10101)});
    EXPECT_EQ(Returns(), "0 0") << "those are the first hero's";
    EXPECT_FALSE(recall->IsUsable());
    const auto stones = Amount(TierUpMet, 3);
    // Amounts of the same kind are added up: 1,000 and 500 gold make 1,500, and 3 and 4 stones
    // make 7.
    Reply({Amount(Gold, 1'000), stones, Amount(Gold, 500), Amount(LvUpMet, 20), Amount(TierUpMet, 4)});
    EXPECT_EQ(Returns(), "1,500 20 7 notice");
    // The sum must not be written into the record that came with the reply.
    EXPECT_EQ(stones->Value1, 3);
    EXPECT_TRUE(recall->IsUsable());

    // A second touch on the chosen card gives up the choice, which clears the totals and blocks
    // the button. No request is sent for it, so the count stays at two.
    Touch(1);
    EXPECT_EQ(Returns(), "0 0");
    EXPECT_FALSE(recall->IsUsable());
    EXPECT_EQ(sent->messages.size(), 2u);

    Touch(1);
    ReplyPublisher::Answer(server, GameServer::OnUnitRecallAck); // like a refusal, it publishes no returns
    EXPECT_TRUE(recall->IsUsable());
}

TEST_F(RecallChooser, SendsOneRecallAndClosesOnItsSuccess)
{
    // The expected messages are made by calling the same requests directly. The new recorder set
    // up afterwards then receives what the popup sends.
    const auto expected = SentCalls::Of(server);
    GameServer::UnitRecallRecvRewardListReq(2);
    GameServer::UnitRecallReq(102, -1);
    sent = SentCalls::Of(server);

    OpenFor(-1);
    // Nobody is chosen yet, so this press must send nothing; an extra message would break the
    // comparison below.
    Tap("Recall");
    Touch(1);
    // The two requests made by hand above are still waiting ahead of the popup's, hence three
    // replies.
    for (int request = 0; request < 3; ++request)
        Reply({}); // the last of them is the popup's
    Tap("Recall");
    // The second press comes while the first recall is unanswered and must not send another.
    Tap("Recall");
    EXPECT_TRUE(std::ranges::equal(sent->messages, expected->messages,
                                   [](Message& a, Message& b) { return std::ranges::equal(a.Frame(), b.Frame()); }));

    // Until the recall is answered, even CloseSelf may not close the popup.
    popup->Get<PopupBoxBase>()->CloseSelf();
    Frames();
    EXPECT_TRUE(popup) << "opened again, it would spend a second ticket on a hero who has nothing left to give";
    ReplyPublisher::Publish(GameServer::OnUnitRecallAck);
    Frames();
    EXPECT_TRUE(popup) << "that is another's";
    // Unlike Publish, Answer settles the popup's own request, and this is what lets it close.
    ReplyPublisher::Answer(server, GameServer::OnUnitRecallAck);
    Frames();
    EXPECT_FALSE(popup);
}

} // namespace

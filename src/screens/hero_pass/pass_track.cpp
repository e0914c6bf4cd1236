/*
 * Draws the levels of a pass, claims their rewards and scrolls the track. Init gives a cell its
 * level, and from then on every change of the pass redraws it through the virtual Draw, so a
 * subclass only adds its own parts. A press asks for the reward's state again and sends a claim
 * through a guard; the reply comes back as a change and redraws the cells. Scrolling works from
 * the number of levels, so ShowLevels has to come before it.
 */
#include "screens/hero_pass/pass_track.h"

#include "base/enums/bm_error.h"
#include "base/records/account/br_resource_info.h"
#include "data/player/offers/hero_pass.h"
#include "data/rules/shops/hero_passes.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/scroll_area.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/tweens.h"
#include "framework/element_holders.h"
#include "framework/popups/error_popups.h"
#include "framework/text/bctm_pro.h"
#include "net/protocol/game/hero_pass.h"
#include "screens/hero_pass/pass_progress.h"
#include "widgets/buttons/amber_button.h"
#include "widgets/cells/resource_reward.h"

COMPONENT(HeroPassPointScrollViewItem)
COMPONENT(HeroPassScrollView)
COMPONENT(HeroPassPointScrollView)
COMPONENT(HeroPass2ScrollView)

namespace {

using enum HeroPass2RewardType;
using RewardState = HeroPass2RewardRecevingState;

// Stands in a claim for the line that is not meant. When both lines carry it, the request is for
// everything that is due.
constexpr std::int32_t NoLevel = -1;
constexpr std::int32_t LevelsKeptInSight = 2;
constexpr double GlideSeconds = 0.5;

RewardState StateOf(const HeroPassMissionList& level, HeroPass2RewardType line)
{
    return BMUserInfo::GetHeroPass2RewardRecevingState(level.passType, level.index, line);
}

void SendClaim(RequestGuard& claim, std::int32_t passType, std::int32_t normalIndex, std::int32_t specialIndex)
{
    claim.Send([&] { GameServer::HeroPassEventPointRewardReq(passType, normalIndex, specialIndex); });
}

} // namespace

void HeroPassPointScrollViewItem::Init(Ref<const HeroPassMissionList> level, std::int32_t position)
{
    // Both fields are set before Draw, which reads the level at once.
    missionInfo = std::move(level);
    itemIndex = position;
    Draw();
}

void HeroPassPointScrollViewItem::Start()
{
    // Draw dereferences missionInfo, so Init has to run before the first change arrives.
    PassProgress::OnChange().Subscribe(this, [this] { Draw(); });
}

void HeroPassPointScrollViewItem::Draw()
{
    const bool isReached = BMUserInfo::GetHeroPass2EventPoint(missionInfo->passType) >= missionInfo->ClearVal;
    onPointObj->Show(isReached);
    offPointObj->Show(!isReached);
    onPointText->SetText(missionInfo->ClearVal);
    offPointText->SetText(missionInfo->ClearVal);
}

void PassLevel::Start()
{
    // The base class makes the subscription that redraws the cell; without this call the marks
    // would stay as Init drew them.
    HeroPassPointScrollViewItem::Start();
    receiveNormalBtn->OnPress().Subscribe(this, [this] { Claim(Normal); });
    // Both premium cells claim the same thing, since a request names a level and a line but not a
    // single cell of that line.
    for (const auto& button : {receiveSpecialBtn1, receiveSpecialBtn2})
        button->OnPress().Subscribe(this, [this] { Claim(Speicial); });
}

void PassLevel::ShowRewards(const Ref<BRResourceInfo>& normal, const std::vector<Ref<BRResourceInfo>>& special,
                            bool isHighlighted)
{
    InitRewardObj(rewardNormalObj, normal, Normal, isHighlighted);
    // A missing premium reward becomes null, which hides its cell. Rewards after the second have
    // no cell and are not shown.
    InitRewardObj(rewardSpecialObj1, special.size() > 0 ? special[0] : nullptr, Speicial, isHighlighted);
    InitRewardObj(rewardSpecialObj2, special.size() > 1 ? special[1] : nullptr, Speicial, isHighlighted);
}

void PassLevel::ShowCheckerboard(bool isNormalLit)
{
    // The outer squares match and the middle one is their opposite. As the caller flips
    // isNormalLit from level to level, neighbours differ along the track too. An unlit square has
    // zero alpha.
    const auto square = [this](bool isLit) { return Color{1, 1, 1, isLit ? rewardAlpha : 0}; };
    imageNormal->SetColor(square(isNormalLit));
    imageSpecial1->SetColor(square(!isNormalLit));
    imageSpecial2->SetColor(square(isNormalLit));
}

void PassLevel::InitRewardObj(Link<ResourceReward> cell, const Ref<BRResourceInfo>& reward, HeroPass2RewardType line,
                              bool isHighlighted)
{
    // A reward whose Type1 is -1 counts as none, just like null. The return below then keeps a
    // null reward from being cloned.
    cell->Object()->Show(reward && reward->Type1 != -1);
    if (!cell->Object()->IsOn())
        return;
    cell->Init(reward.Clone());
    const RewardState state = StateOf(*missionInfo, line);
    const auto marks = cell->Object()->Get<Pair3SceneObjectUI>();
    marks->obj1->Show(state == RewardState::CanReceiveNow);
    marks->obj2->Show(state == RewardState::Received);
    marks->obj3->Show(isHighlighted);
}

void PassLevel::Claim(HeroPass2RewardType line)
{
    const std::int32_t index = missionInfo->index;
    // The state is checked at the press, not taken from the last drawing. For level 7 the free
    // line sends 7 and -1, the premium line -1 and 7.
    if (StateOf(*missionInfo, line) == RewardState::CanReceiveNow)
        SendClaim(claim, missionInfo->passType, line == Normal ? index : NoLevel, line == Speicial ? index : NoLevel);
}

void PassTrack::ShowLevels(std::int32_t passType)
{
    SetItemList(BMResource::GetHeroPass2MissionInfoList(BMUserInfo::GetHeroPass2Season(passType), passType));
}

void PassTrack::ScrollPast(std::int32_t levels, double seconds)
{
    // The part of the track that does not fit in view. Ten levels of 110 in a view of 660 leave
    // 440: passing 3 levels moves to -330, passing 6 stops at -440, and a negative count stays at
    // 0. The floor of 0 keeps the clamp's bounds in order when the track is shorter than the view.
    const float hidden = std::max(0.f, originWidth * float(item.size()) - Object()->transform.Width());
    const float x = -std::clamp(originWidth * float(levels), 0.f, hidden);
    if (scrollRect->IsDragged())
        return; // the player looks at something else
    const auto content = scrollRect->content;
    const Vec2 place{x, content->transform.AnchoredPosition().y};
    // An earlier glide would go on pulling the content away from the new place, so it is ended
    // before a jump as well.
    Tween::KillAllOn(scrollRect.Get());
    if (seconds > 0)
        Tweens::Scroll(scrollRect, place, seconds).SetEase(Ease::OutSine);
    else
        content->transform.SetAnchoredPosition(place);
}

void HeroPassScrollView::ScrollBehind(std::int32_t index)
{
    // Index 5 hides 3 levels; index 1 gives -1, which ScrollPast clamps to the start of the track.
    ScrollPast(index - LevelsKeptInSight, GlideSeconds);
}

void HeroPass2ScrollView::Scrolling(std::int32_t passType, double duration)
{
    ScrollPast(BMUserInfo::GetHeroPass2NowReceivableMinRewardIndex(passType), duration);
}

void ClaimAllOnPress(Link<Button> button, Owner* owner, RequestGuard& claim, std::int32_t passType)
{
    // The guard is captured by reference, so it has to live as long as the owner's subscription.
    // Callers pass a member of the owner itself.
    button->OnPress().Subscribe(owner, [&claim, passType] {
        if (BMUserInfo::HasHeroPass2WillReceiveReward(passType))
            SendClaim(claim, passType, NoLevel, NoLevel);
        else
            BMPopupBox::ShowClientError(BMError::Error_NotGetAblePassReward);
    });
    // StartWith sets the button's look right away instead of at the first change.
    PassProgress::OnChange().StartWith().Subscribe(
        owner, [button, passType] { ShowReady(button, BMUserInfo::HasHeroPass2WillReceiveReward(passType)); });
}

/*
 * Runs the profile popup, which shows either the player's card or one of three views that change
 * the name, the portrait or the wallpaper. The card's buttons open the views; a cancel, a finished
 * picker or a server reply about the player brings back the card and the hero in use. While a
 * portrait is being chosen, the large figure previews it. The nickname view tests a name locally
 * before it sends the request.
 */
#include "account/auth.h"
#include "base/enums/rewards/resource_type.h"
#include "base/records/account/br_resource_info.h"
#include "base/records/guild/br_guild.h"
#include "content/texts/bm_string.h"
#include "content/texts/word_filter.h"
#include "data/player/player_state.h"
#include "data/player/possessions/resources.h"
#include "data/player/possessions/units.h"
#include "data/player/user_rank.h"
#include "data/rules/events/locks.h"
#include "data/rules/heroes/looks/profiles.h"
#include "data/rules/heroes/looks/skins.h"
#include "data/rules/nicknames.h"
#include "engine/ui/controls/input_field.h"
#include "framework/popups/message_popups.h"
#include "framework/popups/popup_box_base.h"
#include "framework/popups/popup_payment.h"
#include "framework/scenes/kept_drawn.h"
#include "framework/text/bctm_pro.h"
#include "net/game_server/profile.h"
#include "net/protocol/game/profile.h"
#include "screens/hub/hub_wallpaper.h"
#include "screens/hub/profile/my_info_picker.h"
#include "screens/hub/profile/unit_skin_effect_string.h"
#include "screens/hub/rank_progress.h"
#include "widgets/cells/resource_icon_helper.h"
#include "widgets/cells/resource_reward.h"
#include "widgets/heroes/unit_detail_skeleton_helper.h"

namespace {

constexpr std::int32_t NoGuildText = 2487;
constexpr std::int32_t TooFewDiamondsText = 8499;
constexpr std::int32_t NameLengthText = 8500;
constexpr std::int32_t NameNotAllowedText = 8501;

// The loop in MyInfoBox counts from 0 up to this number and casts each count to
// SkinCollecitonEffect, so the two have to agree.
constexpr std::int32_t SkinEffects = 6;
constexpr std::int32_t ShortestName = 2;

std::int32_t LongestName()
{
    // The same limit feeds the rule on display, the check in ObjectionTo and the toast, so they
    // cannot drift apart.
    return BMAuth::CheckEnglishBuild() ? 12 : 8;
}

// The text that tells why not, if the name won't do.
std::optional<std::int32_t> ObjectionTo(const std::string& name)
{
    // Length is counted in UTF-16 units, not in the string's bytes: a name of three Hangul
    // syllables takes 9 bytes in UTF-8 but counts as 3. A character beyond the basic plane, such
    // as most emoji, counts as 2.
    const auto length = std::int32_t(Utf16Length(name));
    // The price is tested before the name, so a player who cannot pay hears of that first,
    // whatever was typed.
    if (!BMUserInfo::CompareResourceValue(BMUserInfo::GetNickNameChangeCost(), ResourceType::TotalCash))
        return TooFewDiamondsText;
    // Both ends are allowed: with a limit of 8, names of 2 and of 8 units pass, while 1 and 9 are
    // refused.
    if (length < ShortestName || length > LongestName())
        return NameLengthText;
    if (BMString::HasSlang(name, IMPL_SLANG_FILTER::SLANG_FILTER_NICKNAME))
        return NameNotAllowedText;
    return std::nullopt;
}

} // namespace

// The player's card.
class MyInfoBox : public Component {
public:
    Link<ResourceIconHelper> myProfile;
    Link<BCTMPro> accountID, userLevel, userExp;
    Link<Label> nickName, userGuildName;
    Link<Image> expProgress;
    Link<Button> btnChangehero, btnChangeName, btnChangeBack;
    Link<SceneObject> profileParent, profileOrigin; // the skins' bonuses, and the line that is copied for each
    FIELDS_OF(Component, myProfile, accountID, userLevel, userExp, nickName, userGuildName, expProgress, btnChangehero,
              btnChangeName, btnChangeBack, profileParent, profileOrigin)

    void UpdateUserInfo()
    {
        const PlayerState& player = BMUserInfo::State();
        myProfile->SetIconType(ToInt(ResourceType::Profile), player.ProfileID,
                               BMUserInfo::GetUnitSkinIndexFromID(player.ProfileID));
        accountID->SetText(std::to_string(player.AccountID));
        nickName->SetText(player.NickName);
        // A guild UID of -1 stands for no guild. GuildInfo is read in either case, so it has to be
        // set for players without a guild too.
        userGuildName->SetText(player.GuildInfo->UID == -1 ? BMString::GetString(NoGuildText) : player.GuildInfo->Name);
        ShowRankProgress(*userLevel, *userExp, *expProgress);
    }

protected:
    void Start() override
    {
        // This button is the only way to the wallpaper view, so hiding it switches the whole view
        // off.
        btnChangeBack->Object()->Show(!BMEvent::CheckSystemFunctionOff(SystemFunction::Wallpapers));
        const auto bonuses = BMUnit::GetSkinCollectionEffect();
        for (std::int32_t effect = 0; effect < SkinEffects; ++effect) {
            // Each effect has a switch of its own, found by adding its number to FirstSkinEffect:
            // effect 2 is looked up under FirstSkinEffect + 2. The switches must therefore stay
            // consecutive and in the order of the effects.
            if (BMEvent::CheckSystemFunctionOff(ToInt(SystemFunction::FirstSkinEffect) + effect))
                continue;
            const auto line = profileOrigin->Copy(profileParent);
            line->Show(true);
            // Effects with no bonus yet get a line as well; UnitSkinEffectString greys those whose
            // value is 0.
            line->Get<UnitSkinEffectString>()->Init(effect, bonuses.Get(static_cast<SkinCollecitonEffect>(effect)));
        }
    }
};
COMPONENT(MyInfoBox)

class MyInfoChangeNickname : public Component {
public:
    Link<InputField> nickName;
    Link<BCTMPro> rule; // what a name may be
    Link<ResourceReward> costValue;
    Link<Button> btnCancel, btnChangeName, btnFreeChangeName;
    FIELDS_OF(Component, nickName, rule, costValue, btnCancel, btnChangeName, btnFreeChangeName)

protected:
    void Start() override
    {
        rule->SetText(LongestName());
        // The paid and the free button share one handler, since the request is the same and
        // UpdateNickname shows only one of them at a time.
        btnChangeName->OnPress().Merge(btnFreeChangeName->OnPress()).Subscribe(this, [this] { OnClickChange(); });
        // A rename can change what the next one costs, so the buttons and the price are drawn
        // again after the reply.
        KeepDrawn(this, [this] { UpdateNickname(); }, GameServer::OnUserInfoChangeAck());
    }

private:
    void UpdateNickname()
    {
        // A cost of 0 shows the free button alone; a cost above 0 shows the paid button together
        // with the price.
        const std::int32_t cost = BMUserInfo::GetNickNameChangeCost();
        btnFreeChangeName->Object()->Show(cost == 0);
        btnChangeName->Object()->Show(cost > 0);
        costValue->Object()->Show(cost > 0);
        costValue->Init(Ref<BRResourceInfo>::Of({ResourceType::TotalCash, -1, -1, cost}));
    }

    void OnClickChange()
    {
        // The guard is reached through the popup that encloses this view, so the component works
        // only somewhere below a PopupBoxBase.
        RequestGuard& renaming = PaymentOf(*Object()->GetAbove<PopupBoxBase>());
        // A press during a running request is dropped without a toast, before the name is even
        // looked at.
        if (renaming.IsBusy())
            return;
        if (const auto objection = ObjectionTo(nickName->Text()))
            BMPopupBox::ShowToast(BMString::GetString(*objection, LongestName()));
        else
            renaming.Send([&] { GameServer::NickNameChangeReq(nickName->Text()); });
    }
};
COMPONENT(MyInfoChangeNickname)

// The player's profile: his card beside his hero, and the three views that change them.
class PopupboxMyInfo : public PopupBoxBase {
public:
    Link<Button> closeBtn;
    Link<UnitDetailSkeletonHelper> profileDetail;
    Link<MyInfoBox> myInfo;
    Link<MyInfoChangeNickname> changeNickname;
    // Both pickers are held by their base type, as the popup needs no more than their signals and
    // their objects.
    Link<MyInfoPicker> changeProfile, changeBackImage;
    FIELDS_OF(PopupBoxBase, closeBtn, profileDetail, myInfo, changeNickname, changeProfile, changeBackImage)

protected:
    void Start() override
    {
        CloseOnPress(closeBtn);
        myInfo->btnChangehero->OnPress().Subscribe(this, [this] { ChangeViewType(changeProfile->Object()); });
        myInfo->btnChangeName->OnPress().Subscribe(this, [this] { ChangeViewType(changeNickname->Object()); });
        myInfo->btnChangeBack->OnPress().Subscribe(this, [this] { ChangeViewType(changeBackImage->Object()); });
        // Only the portrait's choice is previewed on the large figure; the wallpaper view draws
        // its preview in its own image.
        changeProfile->chosen.Subscribe(this, [this](std::int32_t profileID) { ShowHero(profileID); });

        // AsSignal drops the reply's argument, which UpdateUserInfo has no use for. This stream
        // keeps the wallpaper replies that are filtered out below, so the card is refreshed by
        // them too.
        const auto changed = GameServer::OnUserInfoChangeAck().AsSignal();
        // These are the player's own ways back: cancelling the nickname, or a picker that reports
        // done, be it by cancel, by an unchanged choice or after sending a wallpaper.
        const auto returns = changeNickname->btnCancel->OnPress().Merge(changeProfile->done).Merge(changeBackImage->done);
        // The wallpapers' view has closed by itself.
        const auto replies = GameServer::OnUserInfoChangeAck()
                                 .Where([](std::int32_t change) { return change != HubWallpaper::Changed; })
                                 .AsSignal();
        // StartWith runs this once at the beginning, so the popup opens on the card. The hero in
        // use is shown again because a portrait may have been previewed without being taken.
        returns.Merge(replies).StartWith().Subscribe(this, [this] {
            ChangeViewType(myInfo->Object());
            ShowHero(BMUserInfo::State().ProfileID);
        });
        // Without this the card would keep the old name or portrait after a change, as the handler
        // above only switches views.
        KeepDrawn(this, [this] { myInfo->UpdateUserInfo(); }, changed);
    }

private:
    void ChangeViewType(Link<SceneObject> view)
    {
        // Each view is compared with the wanted one, so exactly one stays visible. A further view
        // has to be added to this list, or it would never be hidden.
        for (const auto& each : {myInfo->Object(), changeNickname->Object(), changeProfile->Object(), changeBackImage->Object()})
            each->Show(each == view);
    }

    void ShowHero(std::int32_t profileID)
    {
        const std::int32_t picture = BMUnit::GetProfileDetailImage(profileID, BMUserInfo::GetUnitSkinIndexFromID(profileID));
        // The figure is left alone if it already shows this picture, for instance on returning
        // from the nickname view.
        if (profileDetail->detailID != picture)
            profileDetail->SetDetailSkeleton(picture, UnitDetailSpineAniType::BasicWait, /*bShadow=*/false);
    }
};
COMPONENT(PopupboxMyInfo)

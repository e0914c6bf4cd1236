#include "base/enums/asset_unload_option.h"
#include "base/enums/e_popupbox_type.h"
#include "content/assets/asset_bundle.h"
#include "content/texts/bm_string.h"
#include "data/player/player_state.h"
#include "data/player/server_time.h"
#include "engine/platform/application.h"
#include "framework/popup_args/world_raid.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/message_popups.h"
#include "framework/scenes/bm_scene.h"
#include "framework/story/bm_tutorial.h"
#include "net/game_server/world_raid.h"

namespace {

constexpr std::int32_t LowMemoryText = 33879;

// Keeps assets for fewer scene changes from now on, and tells the player.
void ApplyUnloadOption(AssetUnloadOption option)
{
    Log::Info("[TEST LOG][{}][SCENE TYPE {}] received low memory event {}", BMUserInfo::GetTimeToString(),
              BMScene::CurrentScene(), option);
    BMPopupBox::ShowToast(BMString::GetString(LowMemoryText));
    BMUserInfo::State().assetUnloadOption = option;
    BMAssetBundle::ReleaseReference();
}

} // namespace

// Hears what can arrive on any screen: invitations to a world raid, and the system's warnings of low memory.
class BMNotification : public Component {
public:
    // Invitations are dropped on these screens, while one of these popups is open, and in a lesson.
    std::vector<SceneType> inviteRejectionSceneList;
    std::vector<EPopupboxType> inviteRejectionPopupboxList;
    float lowMemoryMessageTerm = 5; // seconds between two steps
    FIELDS_OF(Component, inviteRejectionSceneList, inviteRejectionPopupboxList, lowMemoryMessageTerm)

protected:
    void Created() override
    {
        if (Singleton<BMNotification>::Instance() != Link(this))
            Object()->Destroy();
    }

    void Start() override
    {
        GameServer::OnInviteFriendWorldRaidNot()
            .Merge(GameServer::OnInviteGuildMemberWorldRaidNot())
            .Subscribe(this, [this](const Ref<WorldRaidInviteInfo>& info) { ShowWorldRaidInviteMessage(info); });

        assetUnloadOptionStatus.ThrottleFirst(lowMemoryMessageTerm).Subscribe(this, ApplyUnloadOption);
        Application::OnLowMemory().Subscribe(this, [this] { OnLowMemory(); });
    }

private:
    // One step below the level that is applied, so that a warning that came too soon isn't missed for good.
    void OnLowMemory()
    {
        using enum AssetUnloadOption;
        for (const AssetUnloadOption lower : {LOW, VERY_LOW, VERY_VERY_LOW})
            if (lower < BMUserInfo::State().assetUnloadOption)
                return assetUnloadOptionStatus.Publish(lower);
    }

    void ShowWorldRaidInviteMessage(const Ref<WorldRaidInviteInfo>& info) const
    {
        if (BMTutorial::IsPlaying() || std::ranges::count(inviteRejectionSceneList, BMScene::CurrentScene()) > 0 ||
            std::ranges::any_of(inviteRejectionPopupboxList, BMPopupBox::CheckContainPopupbox))
            return;
        const auto invitation = Ref<PBWorldRaidInviteMessage>::Make();
        invitation->info = info;
        BMPopupBox::ShowPopupBox(invitation, {.hasOverlay = false});
    }

    Subject<AssetUnloadOption> assetUnloadOptionStatus;
};
COMPONENT(BMNotification)

/*
 * Plays a player's rise from one tier to the next and collects the rewards that came with it.
 * Start shows the old tier under a particle effect, and a timer swaps in the new one before the
 * effect ends. Meanwhile the button works in two stages: it claims while something is unclaimed,
 * and after that it reports to the opener through the argument's subject.
 */
#include "content/texts/bm_string.h"
#include "data/rules/arenas/arena_kinds.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/label.h"
#include "engine/ui/graphics/particle_system.h"
#include "engine/ui/tweens.h"
#include "framework/popup_args/arenas.h"
#include "framework/popups/popup_box_base.h"
#include "framework/popups/popup_payment.h"
#include "framework/sound/bm_sound.h"
#include "framework/text/bctm_pro.h"
#include "net/protocol/game/missions.h"

namespace {

// An effect of 2 seconds swaps the tier after 1.6, while the particles still cover the change.
constexpr double ShareOfEffectBeforeSwap = 0.8;
constexpr double PunchSeconds = 1;

} // namespace

// The old tier turns into the new one. Its button first claims what the tiers have earned; the opener closes it.
template<ArenaKind Arena> class TierUpPopup : public PopupBoxBase {
public:
    Link<Button> okBtn;
    Link<Label> okText;
    Link<SceneObject> titleText;
    Link<Image> tierIcon;
    Link<BCTMPro> tierText;
    Link<ParticleSystem> tierParticle;
    FIELDS_OF(PopupBoxBase, okBtn, okText, titleText, tierIcon, tierText, tierParticle)

    void InitPopupbox(Ref<PopupBoxArg> boxArg) override { arg = Expect<PBPvpTierUp>(boxArg); }

    // The opener waits for the player, also for one who leaves by the back key.
    void ClosePopup() override
    {
        // The base is not called, so this reports to the opener instead of closing. After the
        // button has reported, the flag keeps the back key from reporting again.
        if (!isCompleted)
            Complete();
    }

protected:
    void Start() override
    {
        titleText->Show(false);
        ShowTier(arg->prevTier);
        tierParticle->Play();
        Timer(ShareOfEffectBeforeSwap * tierParticle->Duration()).Subscribe(this, [this] { SwapTier(); });

        // Has to be filled before NameButton(), which picks the button's text by whether it is
        // empty.
        unclaimed = UnclaimedTierAchievements(Arena);
        NameButton();
        // The lobby would announce once more what is still being claimed.
        okBtn->OnPress().Where([this] { return !PaymentOf(*this).IsBusy(); }).Subscribe(this, [this] {
            // With something to claim, the first press claims and a later one completes; with
            // nothing, the first press completes. Presses during a payment are dropped by the
            // filter above.
            unclaimed.empty() ? Complete() : Claim();
        });
    }

private:
    void ShowTier(std::int32_t tier)
    {
        RulesOf(Arena).drawTier(tier, tierIcon);
        tierText->SetText(RulesOf(Arena).tierName(tier));
    }

    void SwapTier()
    {
        titleText->Show(true);
        ShowTier(arg->grade);
        BMSound::Instance()->PlayAudioClipEffectSound("sfx_unitTierUp");
        Tweens::PunchScale(tierIcon->Object(), {1, 1, 1}, PunchSeconds);
        Tweens::PunchScale(tierText->Object(), {1, 1, 1}, PunchSeconds);
    }

    void Claim()
    {
        PaymentOf(*this).Send([this] {
            // One request goes out for each achievement. The exchange empties the list in the same
            // step, so no achievement is asked for twice and the button then reads "ok".
            for (const std::int32_t achievementID : std::exchange(unclaimed, {}))
                GameServer::GetAchievementRewardReq(achievementID);
        });
        NameButton();
    }

    void NameButton() { okText->SetText(BMString::GetString(unclaimed.empty() ? "ok"_text : "collect"_text)); }

    void Complete()
    {
        // Set before publishing, so that a subscriber who calls ClosePopup() in answer does not
        // set off a second report.
        isCompleted = true;
        arg->completeSubject.Publish(0);
    }

    Ref<PBPvpTierUp> arg;
    std::vector<std::int32_t> unclaimed;
    bool isCompleted = false;
};

class PopupboxPVPTierUp : public TierUpPopup<ArenaKind::Arena> {};
COMPONENT(PopupboxPVPTierUp)

class PopupboxTagPVPTierUp : public TierUpPopup<ArenaKind::TagArena> {};
COMPONENT(PopupboxTagPVPTierUp)

class PopupboxWorldArenaTierUp : public TierUpPopup<ArenaKind::WorldArena> {};
COMPONENT(PopupboxWorldArenaTierUp)

#include "content/assets/asset.h"
#include "data/player/battles/alien_dungeons.h"
#include "data/player/player_state.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "engine/core/random.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/label.h"
#include "engine/ui/graphics/skeleton_graphic.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/scenes/bm_scene.h"
#include "framework/scenes/kept_drawn.h"
#include "net/game_server/alien_dungeons.h"
#include "net/game_server/server_info.h"
#include "net/protocol/game/alien_dungeons.h"
#include "net/session/request_guard.h"

namespace {

constexpr std::string_view BoxPack = "ani/bossdrop_box";
constexpr std::int32_t BoxGrade = 3;
// Of the area's height, from one box down to the next.
constexpr float LeastSpacing = 0.3f;
constexpr std::array WaitingAnimations{"Jump_", "Shake_", "Wait_"};
// Of the boxes that a server reports, no more are shown at a time.
constexpr std::int32_t MostBoxes = 20;

std::string OfGrade(std::string_view name)
{
    return fmt::format("{}{}", name, BoxGrade);
}

} // namespace

// On the story map: a box for each sighting that the player has yet to look into, and the button to the alien bosses found.
class AlienSightings : public Component {
public:
    Link<Button> ailienBossBtn;
    Link<Label> ailienBossCountText;
    Link<SceneObject> rewardPosition; // boxes stack downwards from its pivot
    Link<SceneObject> sighting;       // copied for each box, which stands on it
    float rewardChangeMaxPosx = 0.4f;
    float rewardChangeMaxPosy = 0.4f;
    FIELDS_OF(Component, ailienBossBtn, ailienBossCountText, rewardPosition, sighting, rewardChangeMaxPosx, rewardChangeMaxPosy)

protected:
    void Start() override
    {
        ailienBossBtn->OnPress().Subscribe(this, [this] { AskForBossList(); });
        Watch([] { return BMUserInfo::GetAlienDungeonList().size(); }).Subscribe(this, [this](std::size_t count) {
            ailienBossCountText->SetText(std::to_string(count));
            ailienBossBtn->Object()->Show(count > 0);
        });
        GameServer::OnCheckServerinfo().Subscribe(this, [this] { AddMissingBoxes(); });
        // A login doesn't bring the bosses.
        OnNewRecords().StartWith().Subscribe(this, [] { GameServer::AlienDungeonTotalInfoReq(); });
    }

private:
    void AskForBossList()
    {
        const auto showList = [] {
            if (!BMScene::isMoveScene() && !BMPopupBox::CheckPopupBox("PopupboxAlienBossList"_popup))
                BMPopupBox::ShowPopupBox("PopupboxAlienBossList"_popup);
        };
        sendPacket.Send(
            this, [&] { GameServer::AlienDungeonTotalInfoReq(); }, GameServer::OnAlienDungeonTotalInfoAck(), showList);
    }

    // Until the server has answered, its count still holds the box that was opened.
    bool IsOpening() const { return checkTouchTrasureBox || detection.IsBusy(); }

    void AddMissingBoxes()
    {
        if (IsOpening())
            return;
        // Counted once: a box that can't be made takes its holder away again, and is tried at the next word from the server.
        const auto missing = std::min(BMUserInfo::CheckDetectMonster(), MostBoxes) - std::ssize(trasureBox);
        for (std::ptrdiff_t i = 0; i < missing; ++i)
            RunWith(this, DropBox(AddHolder()));
    }

    // It counts from now on, while its box is still loading. It takes the highest row that is free.
    Link<SceneObject> AddHolder()
    {
        std::int32_t row = 0;
        while (trasureBox.Contains(row))
            ++row;
        const Transform& area = rewardPosition->transform;
        const Vec3 offset{Random::Range(-area.Width(), area.Width()) * rewardChangeMaxPosx,
                          -Random::Range(LeastSpacing, rewardChangeMaxPosy) * area.Height() * float(row), 0};

        const auto holder = sighting->Copy(rewardPosition->Parent());
        holder->name = fmt::format("Sighting{}", row);
        holder->Show(true);
        holder->transform.SetLocalPosition(area.LocalPosition() + offset);
        trasureBox.Set(row, holder);
        return holder;
    }

    void RemoveHolder(Link<SceneObject> holder)
    {
        trasureBox.RemoveIf([holder](std::int32_t, Link<SceneObject> held) { return held == holder; });
        holder->Destroy();
    }

    Sequence DropBox(Link<SceneObject> holder)
    {
        const auto box = co_await Next(BMAsset::InstantiateAsObservable(BoxPack, "bossdungeonRewardBox"));
        if (!box) {
            RemoveHolder(holder);
            co_return;
        }
        box->SetParent(holder);
        const auto ani = box->Get<SkeletonGraphic>();
        box->GetOrAdd<Button>()->OnPress().Subscribe(this, [this, ani] {
            if (!IsOpening())
                RunWith(this, OpenBox(ani));
        });
        SetAnimationEntry(ani);
    }

    Sequence OpenBox(Link<SkeletonGraphic> ani)
    {
        checkTouchTrasureBox = true;
        co_await SetAnimationOpen(ani);
        SendDetection();
        co_await SetAnimationOpenWait(ani);
        RemoveHolder(ani->Object()->Parent());
        checkTouchTrasureBox = false;
    }

    // The session shows what was in the box.
    void SendDetection()
    {
        const std::int32_t stage = BMUserInfo::State().SelectDungeon;
        detection.Send(
            [&] { GameServer::CheckDetectMonsterReq(BMContents::GetDungeonFlow(stage), BMContents::GetDunegonSeason(stage)); });
    }

    static void SetAnimationEntry(Link<SkeletonGraphic> ani)
    {
        AddEffect(ani, "ef_ui_boss_falling_smoke", /*isBehind=*/true);
        ani->Play(OfGrade("Entry_"));
        ani->Queue(OfGrade(WaitingAnimations[Random::Range(0, int(WaitingAnimations.size()))]), {.loop = true});
    }

    static Wait SetAnimationOpen(Link<SkeletonGraphic> ani)
    {
        AddEffect(ani, OfGrade("ef_ui_boss_openning_"), /*isBehind=*/false);
        return Seconds(ani->Play(OfGrade("Open_")));
    }

    static Wait SetAnimationOpenWait(Link<SkeletonGraphic> ani)
    {
        ani->Object()->MoveToLast();
        AddEffect(ani, OfGrade("ef_ui_boss_box_"), /*isBehind=*/false);
        AddEffect(ani, OfGrade("ef_ui_boss_front_box_"), /*isBehind=*/false);
        return Seconds(ani->Play(OfGrade("OpenWait_")));
    }

    // The box waits for no effect, and does without one that is missing.
    static void AddEffect(Link<SkeletonGraphic> ani, std::string_view name, bool isBehind)
    {
        BMAsset::InstantiateAsObservable(BoxPack, name).Subscribe(&*ani, [ani, isBehind](Link<SceneObject> effect) {
            if (!effect)
                return;
            effect->SetParent(ani->Object()->Parent());
            effect->Show(true);
            if (isBehind)
                effect->MoveToFirst();
        });
    }

    OrderedMap<std::int32_t, Link<SceneObject>> trasureBox; // the boxes' holders, by row
    bool checkTouchTrasureBox = false;                      // a box is being opened
    RequestGuard sendPacket, detection;
};
COMPONENT(AlienSightings)

#include "battle/core/battle.h"
#include "battle/scene/play_base_scene.h"
#include "widgets/social/world_raid_chat_ui.h"

// Stands in the scene of a raid party's battle. Only the client that computes that battle tells the others of its alarms.
class WorldRaidChatAlarms : public Component {
public:
    FIELDS_OF(Component)

protected:
    void Start() override
    {
        const auto scene = Object()->GetAbove<PlayBaseScene>();
        if (!scene)
            return;
        Watch([scene] { return scene->battle != nullptr; }).First(std::identity()).Subscribe(this, [this, scene] {
            scene->battle->OnAlarm.Subscribe(this, [scene](const BattleAlarm& alarm) {
                if (scene->battle->IsRoomManager())
                    WorldRaidChatUI::BroadcastInGameAlarm(alarm.alramStringID, alarm.turns);
            });
        });
    }
};
COMPONENT(WorldRaidChatAlarms)

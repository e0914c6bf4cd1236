/*
 * Draws an opponent's card in the tag arena's lobby and hides the power of those whose tier is
 * high enough.
 */
#include "base/records/arenas/br_arena_match_user.h"
#include "engine/ui/controls/button.h"
#include "screens/arena/opponent_card.h"
#include "screens/arena/secret_power.h"

// An opponent in the lobby of the tag arena.
class TagArenaMatchPlayer : public OpponentCard {
public:
    std::int32_t powerHideValue = -1;
    Link<SceneObject> powerHideObj;
    FIELDS_OF(OpponentCard, powerHideValue, powerHideObj)

    void UpdateUserInfo() override
    {
        OpponentCard::UpdateUserInfo();
        // A card without an opponent passes null, for which the power object is shown.
        ShowPowerUnlessSecret(powerHideObj, powerHideValue, info ? info->brArenaInfo : nullptr);
    }

protected:
    const Venue& Here() const override { return Venue::TagArena(); }
};
COMPONENT(TagArenaMatchPlayer)

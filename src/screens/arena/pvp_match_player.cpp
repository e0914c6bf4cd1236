#include "screens/arena/opponent_card.h"

// An opponent in the arena's lobby.
class PvPMatchPlayer : public OpponentCard {
public:
    FIELDS_OF(OpponentCard)

protected:
    const Venue& Here() const override { return Venue::Arena(); }
};
COMPONENT(PvPMatchPlayer)

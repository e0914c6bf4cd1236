/*
 * Presents another player's chat card, with an invented profile but heroes borrowed from the
 * player's own list.
 */
#include "framework/popup_args/social.h"
#include "data/player/possessions/units.h"
#include "sample/server/examples/examples.h"

namespace Examples {

namespace {

Ref<PopupBoxArg> OtherPlayer()
{
    const auto other = Ref<PBChatUserInfo>::Make();
    other->Nickname = "Rowan";
    other->Exp = 9000;
    other->RepresentProfile = 2;
    other->vecUnitInfo = BMUserInfo::GetUnitList();
    // Caps the list at four without ever lengthening it: nine heroes become four, while three stay
    // three and gain no empty entries.
    other->vecUnitInfo.resize(std::min<std::size_t>(other->vecUnitInfo.size(), 4));
    other->bVisibleChatUserBlockBtn = true;
    return other;
}

const Popups popups{
    {"PopupboxChatUserInfo"_popup, OtherPlayer},
};

} // namespace
} // namespace Examples

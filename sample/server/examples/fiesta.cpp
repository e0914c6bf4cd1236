/*
 * Offers the fiesta popup in two forms, with the dungeon view off by default and on for the "hunt"
 * variant, chosen by a template argument.
 */
#include "framework/popup_args/events.h"
#include "sample/server/examples/examples.h"

namespace Examples {

namespace {

template<bool ofHunt> Ref<PopupBoxArg> Page()
{
    const auto fiesta = Ref<PBFiestaEvent>::Make();
    fiesta->bShowDungeonView = ofHunt;
    return fiesta;
}

const Popups popups{{"PopupboxFiestaEvent"_popup, Page<false>}, {"PopupboxFiestaEvent"_popup, Page<true>, "hunt"}};

} // namespace
} // namespace Examples

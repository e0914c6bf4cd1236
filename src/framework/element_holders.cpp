/*
 * Holds the COMPONENT line of each holder class in the header.
 */
#include "framework/element_holders.h"

COMPONENT(Pair2SceneObjectUI)
COMPONENT(Pair3SceneObjectUI)
COMPONENT(Pair2ImageUI)
COMPONENT(Pair3ImageUI)
COMPONENT(Pair4ImageUI)
COMPONENT(Pair2TextUI)
COMPONENT(Pair3TextUI)
COMPONENT(Pair2BCTMUI)

#pragma once

#include "engine/core/ref.h"

enum class EPopupboxType : std::int32_t;

// The base of all that a popup is given. A record carries data in and answers out: the caller fills it, subscribes to its
// subjects and asks for the popup, which publishes on them, as a rule when it closes. Caller and popup share the record.
// String ids are those of the normal table, and -1 is none. Records of the player are the live ones, not copies.
struct PopupBoxArg {
    virtual ~PopupBoxArg() = default;

    // The one popup that takes it. A record says so by OPENS, or lets its maker choose among several.
    virtual EPopupboxType Popup() const = 0;

    // For popups that need nothing, which are opened by their type.
    static const Ref<PopupBoxArg> empty;
};

// Popups are named by their templates, so that a new one compiles only what deals with it. The pack builder checks the names.
EPopupboxType operator""_popup(const char* name, std::size_t length);

#define OPENS(Name) \
    EPopupboxType Popup() const override \
    { \
        return #Name ""_popup; \
    }

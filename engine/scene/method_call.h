#pragma once

#include "engine/scene/scene_object.h"

// An event wired in a template to a function that a component lists in METHODS:
// {"target": "path of its object", "method": "OpenTab", "argument": 2}, or ["path", "Close"].
struct MethodCall {
    // Any JSON value, kept until the call knows its type.
    struct Constant {
        static Constant FromJson(Json value) { return {value.Print()}; }
        std::string text = "null";
    };

    Link<SceneObject> target;
    std::string method;
    Constant argument;

    FIELDS(target, method, argument)

    // Guarded. Does nothing once the target is gone.
    void Invoke() const;
};

// By value: a call may destroy the list's holder.
void InvokeAll(std::vector<MethodCall> calls);

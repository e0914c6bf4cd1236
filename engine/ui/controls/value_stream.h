#pragma once

#include "engine/flow/stream.h"
#include "engine/scene/scene.h"

// Tells of a control's value: the present one to each new subscriber, then every change, but none during a scene change.
// The value itself stays a plain field of the control, so that templates and copies can fill it.
template<class T> class ValueStream : private Reactive<T> {
public:
    Stream<T> Open(const T& present)
    {
        if (!std::exchange(isOpen, true))
            this->Own().value = present;
        return static_cast<const Stream<T>&>(*this);
    }

    void Tell(T value)
    {
        if (Scene::IsChanging())
            this->Own().value = std::move(value);
        else
            this->Set(std::move(value));
    }

private:
    bool isOpen = false;
};

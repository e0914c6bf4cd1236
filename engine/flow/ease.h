#pragma once

#include "engine/core/enum.h"

// How a tween's way is spread over its time. The default is OutQuad.
ENUM(Ease, Default = 0, Linear = 1, InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InCubic, OutCubic, InOutCubic,
     InQuart, OutQuart, InOutQuart, InQuint, OutQuint, InOutQuint, InExpo, OutExpo, InOutExpo, InCirc, OutCirc, InOutCirc,
     InElastic, OutElastic, InOutElastic, InBack, OutBack, InOutBack, InBounce, OutBounce, InOutBounce,
     Flash, InFlash, OutFlash, InOutFlash)

// The share of the way at a share of the time. `amplitude` is the elastic's height, the back's overshoot or the number of
// flashes; `period` is the elastic's, as a share of the time. 0 stands for the usual ones.
float EaseAt(Ease ease, float time, float amplitude = 0, float period = 0);

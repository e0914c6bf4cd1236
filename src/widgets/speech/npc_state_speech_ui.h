#pragma once

#include "engine/flow/stream.h"
#include "widgets/speech/npc_s_behavior_speech_ui.h"

// A character with a line for each of its states. `Line` is an NPCSpeechInfo with a STATE of its own.
template<class Line> class NPCStateSpeechUI : public NPCSBehaviorSpeechUI {
public:
    using STATE = typename Line::STATE;

    std::vector<Line> stateSpeechInfoList;
    FIELDS_OF(NPCSBehaviorSpeechUI, stateSpeechInfoList)

    virtual void SetState(STATE next) { state.Set(next); }

protected:
    void Start() override
    {
        state.Subscribe(this, [this](STATE now) { Speak(now); });
    }

    // A state without a line is silent.
    virtual void Speak(STATE now)
    {
        const auto line = std::ranges::find(stateSpeechInfoList, now, &Line::state);
        if (line != stateSpeechInfoList.end())
            PlaySpeech(*line);
    }

    Reactive<STATE> state{STATE::NONE};
};

#pragma once

#include "net/session/br_net_game_server.h"
#include "widgets/speech/npc_state_speech_ui.h"

// A character who hands out requests, and comments on what becomes of them.
template<class Line> class NPCRequestSpeechUI : public NPCStateSpeechUI<Line> {
public:
    using STATE = typename Line::STATE;

    // Each time the player swaps a request, one after the other.
    void SetState(STATE next) override
    {
        if (this->state.Value() == STATE::REQUEST_CHANGE)
            this->state.SetAndNotify(next);
        else
            this->state.Set(next);
    }

protected:
    void Start() override
    {
        NPCStateSpeechUI<Line>::Start();
        auto& session = BRNetGameServer::Instance();
        const auto comment = [this](STATE next) { return [this, next] { SetState(next); }; };
        session.OnGetRequestReward().Merge(session.OnRequestInstantComplete()).Subscribe(this, comment(STATE::REQUEST_COMPLETE));
        session.OnRenewRequest().Subscribe(this, comment(STATE::REQUEST_CHANGE));
        session.OnRequestStart().Subscribe(this, comment(STATE::REQUEST_START));
    }
};

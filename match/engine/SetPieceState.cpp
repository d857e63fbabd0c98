#include "match/engine/SetPieceState.h"

#include "match/engine/NotBuilt.h"
#include "match/simulation/HighlightFrameData.h"

void SetPieceState::OnEnter(HighlightFrameData&) { NotBuilt("SetPieceState::OnEnter"); }
void SetPieceState::OnUpdate(HighlightFrameData&) { NotBuilt("SetPieceState::OnUpdate"); }
AnyPlayState SetPieceState::GetNextState(HighlightFrameData&) { NotBuilt("SetPieceState::GetNextState"); }
void SetPieceState::SetState(State, HighlightFrameData&) { NotBuilt("SetPieceState::SetState"); }
FootballerController& SetPieceState::GetFootballer(HighlightFrameData&) const {
    NotBuilt("SetPieceState::GetFootballer");
}
int SetPieceState::ChooseFootballer(int, const HighlightFrameData&, FixVec2, bool) const {
    NotBuilt("SetPieceState::ChooseFootballer");
}

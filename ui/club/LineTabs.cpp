/*
 * Keeps a list on one line of footballers: a toggle that goes on calls Choose, which stores the
 * line and has the owner's function fill the list again.
 */
#include "ui/club/LineTabs.h"

#include "platform/ui/Toggle.h"
#include "ui/framework/UIStagedScroll.h"

void LineTabs::Start(const std::vector<Ref<Toggle>>& inToggles, const Ref<UIStagedScroll>& inScroll,
                     std::function<void()> inFill) {
    // The listeners turn a toggle's index into a GeneralPosition, so the toggles must be in the
    // order of the enum.
    if (inToggles.size() != static_cast<size_t>(GeneralPosition::Count))
        throw std::logic_error("SquadScreen positionToggles not setup correctly");
    mFirst = inToggles[static_cast<size_t>(GeneralPosition::Attack)];
    mScroll = inScroll;
    mFill = std::move(inFill);
    for (size_t i = 0; i < inToggles.size(); i++)
        inToggles[i]->onChange.ListenAlways([this, i](bool isOn) {
            if (isOn) Choose(static_cast<GeneralPosition>(i));
        });
}

void LineTabs::Fill() {
    // The toggle's listener calls Choose, which sets mCurrent and comes back here through
    // FillAnew, this time to mFill.
    if (mCurrent == GeneralPosition::Count)
        mFirst->SetValue(true);
    else
        mFill();
}

void LineTabs::FillAnew() {
    Fill();
    if (mScroll) mScroll->Reset();
}

bool LineTabs::Holds(const Footballer& inFootballer) const {
    return std::ranges::any_of(inFootballer.GetData().preferedPosition,
                               [&](auto position) { return GetGeneralPosition(position) == mCurrent; });
}

void LineTabs::Choose(GeneralPosition inLine) {
    // The line that is already shown isn't filled again.
    if (std::exchange(mCurrent, inLine) == inLine) return;
    FillAnew();
}

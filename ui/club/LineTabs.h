#pragma once

#include "club/Footballer.h"
#include "platform/base/Ref.h"

class Toggle;
class UIStagedScroll;

// Shows a long list of footballers one line at a time, with a toggle for each: goalkeepers, defence,
// midfield, attack.
class LineTabs {
public:
    // `inFill` fills the list with the current line. The list scrolls back to its start when another line is
    // chosen.
    void Start(const std::vector<Ref<Toggle>>& inToggles, const Ref<UIStagedScroll>& inScroll,
               std::function<void()> inFill);
    void Fill();     // begins with the attack if no line has been chosen yet
    void FillAnew(); // and scrolls back to the start, for example after sorting

    GeneralPosition Current() const { return mCurrent; }
    bool Holds(const Footballer& inFootballer) const; // whether any of his positions is in the current line

private:
    void Choose(GeneralPosition inLine);

    Ref<Toggle> mFirst;
    Ref<UIStagedScroll> mScroll;
    std::function<void()> mFill;
    GeneralPosition mCurrent = GeneralPosition::Count;
};

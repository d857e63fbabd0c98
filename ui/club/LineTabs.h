#pragma once

#include "club/Footballer.h"
#include "platform/base/Ref.h"

class Toggle;
class UIStagedScroll;

// Shows one line of a long list of footballers at a time: a toggle for each of the four.
class LineTabs {
public:
    // `inFill` fills the list, which begins anew with another line.
    void Start(const std::vector<Ref<Toggle>>& inToggles, const Ref<UIStagedScroll>& inScroll,
               std::function<void()> inFill);
    void Fill();     // with those who attack, until another line is chosen
    void FillAnew(); // from its beginning, in another order

    GeneralPosition Current() const { return mCurrent; }
    bool Holds(const Footballer& inFootballer) const; // with one of his positions

private:
    void Choose(GeneralPosition inLine);

    Ref<Toggle> mFirst;
    Ref<UIStagedScroll> mScroll;
    std::function<void()> mFill;
    GeneralPosition mCurrent = GeneralPosition::Count;
};

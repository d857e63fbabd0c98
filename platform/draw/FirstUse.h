#pragma once
// Drivers build much of what they need only when something is first drawn, and take longer for it than a frame. Who draws
// in a new way lists it here. It is then drawn once, small and unseen, while the splash is up:
//
//     FIRST_USE(mowing, [] { Mow(look, 128); })

#include <functional>

namespace FirstUse {

bool List(std::function<void()> inDraw);
// The next one; false if there is none.
bool DrawNext();

}

#define FIRST_USE(Name, ...) [[maybe_unused]] static const bool isFirstUseListed_##Name = FirstUse::List(__VA_ARGS__);

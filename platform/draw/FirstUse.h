#pragma once
// Drivers build much of what they need only when something is first drawn, and take longer for it than a
// frame. Who draws in a new way lists it here. It is then drawn once, small and unseen, while a picture
// stands still: the splash, or later a screen that waits for something to be loaded.
//
//     FIRST_USE(mowing, Splash, [] { Mow(look, 128); })

#include <functional>

namespace FirstUse {

enum class When { Splash, Loading };

bool List(When inWhen, std::function<void()> inDraw);
// The next one; false if there is none. For Host::IsWatched() alone: other runs draw only now and then.
bool DrawNext(When inWhen);

}

#define FIRST_USE(Name, Moment, ...)                                                                         \
    [[maybe_unused]] static const bool isFirstUseListed_##Name =                                             \
        FirstUse::List(FirstUse::When::Moment, __VA_ARGS__);

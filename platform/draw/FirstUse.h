#pragma once
// Graphics drivers build much of what they need when something is first drawn, which takes longer than a
// frame. So each new way of drawing is listed here, and used once, small and unseen, while the picture stands
// still: during the splash, or later on a screen that waits for loading.
//
//     FIRST_USE(mowing, Splash, [] { Mow(look, 128); })

#include <functional>

namespace FirstUse {

enum class When { Splash, Loading };

bool List(When inWhen, std::function<void()> inDraw);
// Draws the next one; false if there is none. Only useful if Host::IsWatched(): other runs rarely draw.
bool DrawNext(When inWhen);

}

#define FIRST_USE(Name, Moment, ...)                                                                         \
    [[maybe_unused]] static const bool isFirstUseListed_##Name =                                             \
        FirstUse::List(FirstUse::When::Moment, __VA_ARGS__);

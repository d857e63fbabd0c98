#pragma once

namespace NewCareer {

// Accepts what a user is told before playing for the first time. Does nothing on other screens.
void AcceptNotice();
// Accepts the suggested club, without which a new career doesn't go on. Does nothing on other screens.
void SkipFounding();

}

#pragma once

// Whether this is a build with the developers' menu and the cloud functions behind it. Users never get one.
extern const bool isDeveloperBuild;

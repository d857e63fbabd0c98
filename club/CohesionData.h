#pragma once

#include <memory>

class Footballer;

// The neighbours in the formation with whom a starter links; null for none.
struct CohesionData {
    std::shared_ptr<Footballer> leftFootballer;
    std::shared_ptr<Footballer> rightFootballer;
};

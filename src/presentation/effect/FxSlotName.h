#pragma once
#include <boost/describe/enum.hpp>

/// The places of a body where effects, weapons and bars are held. A slot is an object in the body, named exactly like the enumerator.
enum class FxSlotName
{
    Root = 0,
    Head = 1,
    HandRight = 2,
    HandLeft = 3,
    Chest = 4,
    Hips = 5,
    FootRight = 6,
    FootLeft = 7,
    Projectile = 8,
    Weapon = 9,
    Custom1 = 10,
    Custom2 = 11,
    Custom3 = 12,
    Custom4 = 13,
    Trail = 14,
    Custom5 = 15,
    Custom6 = 16
};
BOOST_DESCRIBE_ENUM(FxSlotName, Root, Head, HandRight, HandLeft, Chest, Hips, FootRight, FootLeft, Projectile, Weapon, Custom1, Custom2,
                    Custom3, Custom4, Trail, Custom5, Custom6)

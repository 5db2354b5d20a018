/*
 * Declares the function that registers the component types of unit cards.
 */
#pragma once

void RegisterCardTypes();

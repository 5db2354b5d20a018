/*
 * Declares the one call that registers the component types for refilling.
 */
#pragma once

void RegisterRefillTypes();

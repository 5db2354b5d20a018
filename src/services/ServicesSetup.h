/*
 * Declares the one call that registers the types of the services.
 */
#pragma once

void RegisterServicesTypes();

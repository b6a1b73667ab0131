/*
 * Tells whether a zone belongs to a player or is shared.
 */
namespace Varnkit;

public enum ZoneOwner { Player = 0, Shared = 1 }

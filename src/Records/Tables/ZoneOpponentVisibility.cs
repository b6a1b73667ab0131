/*
 * Tells whether a zone's cards are visible or hidden to the opponent.
 */
namespace Varnkit;

public enum ZoneOpponentVisibility { Visible = 0, Hidden = 1 }

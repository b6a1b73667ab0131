namespace Varnkit;

/// <summary>Whether the owner of a zone sees the cards in the zone.</summary>
public enum ZoneOwnerVisibility { Visible = 0, Hidden = 1 }

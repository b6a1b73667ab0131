namespace Varnkit;

/// <summary>Whether the owner of a zone sees its cards.</summary>
public enum ZoneOwnerVisibility { Visible = 0, Hidden = 1 }

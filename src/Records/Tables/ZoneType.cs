namespace Varnkit;

/// <summary>Dynamic zones send their cards with stats in a snapshot, static ones only their number or keys.</summary>
public enum ZoneType { Static = 0, Dynamic = 1 }

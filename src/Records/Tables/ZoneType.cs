namespace Varnkit;

/// <summary>
/// A snapshot contains the cards of a dynamic zone with their stats. Of a static zone, it only contains the number of
/// cards or their ids.
/// </summary>
public enum ZoneType { Static = 0, Dynamic = 1 }

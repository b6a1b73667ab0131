namespace Varnkit;

/// <summary>
/// The referee sends the stats of cards to the players' devices only if the cards are in a dynamic zone.
/// </summary>
public enum ZoneType
{
    Static = 0,
    Dynamic = 1,
}

namespace Varnkit;

public enum ZoneType
{
    /// <summary>At the start of a turn, the devices only receive the number of the cards, or their ids.</summary>
    Static = 0,

    /// <summary>At the start of a turn, the devices also receive the stats of the cards.</summary>
    Dynamic = 1,
}

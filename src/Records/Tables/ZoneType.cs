namespace Varnkit;

/// <summary>What the referee tells the devices about the cards in a zone.</summary>
public enum ZoneType
{
    /// <summary>The ids of the cards, or only how many there are if they are hidden.</summary>
    Static = 0,

    /// <summary>The ids and stats of the cards.</summary>
    Dynamic = 1,
}

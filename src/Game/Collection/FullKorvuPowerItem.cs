namespace Korvu.Game.Collection;

/// <summary>A creature power: its rules and its looks. A new one is the power that nobody has.</summary>
public sealed class FullKorvuPowerItem
{
    public KorvuPowerPlayfabData playfabData = new();
    public KorvuPowerLocalData? localData = new();
}

using Korvu.Records.Backend;

namespace Korvu.Records.Tables;

/// <summary>A creature power: its rules and its looks. A new one is the power that nobody has.</summary>
public sealed class FullKorvuPowerItem
{
    public PlayfabDataClasses.KorvuPowerPlayfabData playfabData = new();
    public KorvuPowerLocalData? localData = new();
}

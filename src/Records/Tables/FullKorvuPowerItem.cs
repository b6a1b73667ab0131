using Korvu.Records.Backend;

namespace Korvu.Records.Tables;

/// <summary>An empty instance stands for no power.</summary>
public sealed class FullKorvuPowerItem
{
    public PlayfabDataClasses.KorvuPowerPlayfabData playfabData = new();
    public KorvuPowerLocalData? localData = new();
}

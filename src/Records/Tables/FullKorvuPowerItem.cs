using Korvu.Records.Backend;

namespace Korvu.Records.Tables;

/// <summary>
/// The power of a creature with its rules, texts and icon. A new instance means that there is no power.
/// </summary>
public sealed class FullKorvuPowerItem
{
    public PlayfabDataClasses.KorvuPowerPlayfabData playfabData = new();
    public KorvuPowerLocalData? localData = new();
}

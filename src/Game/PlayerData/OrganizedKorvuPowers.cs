namespace Korvu.Game.PlayerData;

/// <summary>All powers, by their ids and in the order of the table.</summary>
public sealed class OrganizedKorvuPowers
{
    public readonly Dictionary<int, FullKorvuPowerItem> korvuPowersByID = [];
    public readonly List<FullKorvuPowerItem> allKorvuPowers = [];

    /// <summary>Throws an exception if two powers have the same id.</summary>
    public void SetData(List<FullKorvuPowerItem> data)
    {
        foreach (var power in data)
        {
            korvuPowersByID.Add(power.playfabData.korvuPowerID, power);
            allKorvuPowers.Add(power);
        }
    }
}

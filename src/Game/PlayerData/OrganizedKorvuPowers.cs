namespace Korvu.Game.PlayerData;

/// <summary>Creature powers in the order of their table, and by id.</summary>
public sealed class OrganizedKorvuPowers
{
    public readonly Dictionary<int, FullKorvuPowerItem> korvuPowersByID = [];
    public readonly List<FullKorvuPowerItem> allKorvuPowers = [];

    /// <summary>Refuses an id that is already there.</summary>
    public void SetData(List<FullKorvuPowerItem> data)
    {
        foreach (var power in data)
        {
            korvuPowersByID.Add(power.playfabData.korvuPowerID, power);
            allKorvuPowers.Add(power);
        }
    }
}

/*
 * Keeps powers both by id and in the order given. A repeated korvuPowerID throws before that power
 * reaches the list.
 */
namespace Korvu.Game.PlayerData;

public sealed class OrganizedKorvuPowers
{
    public readonly Dictionary<int, FullKorvuPowerItem> korvuPowersByID = [];
    public readonly List<FullKorvuPowerItem> allKorvuPowers = [];

    public void SetData(List<FullKorvuPowerItem> data)
    {
        foreach (var power in data)
        {
            korvuPowersByID.Add(power.playfabData.korvuPowerID, power);
            allKorvuPowers.Add(power);
        }
    }
}

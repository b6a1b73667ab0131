using Korvu.Records.Content;

namespace Korvu.Game.PlayerData;

/// <summary>Knows every creature power, and which ones a creature may use.</summary>
public sealed class AbilityService : IServiceStandard
{
    public static AbilityService instance = null!;

    public SO_KorvPowers_GSImported allKorvuAbilities = GameTables.Shipped.KorvPowers;
    public SO_KorvPowerTraits_GSImported allKorvuPowerTraits = GameTables.Shipped.KorvPowerTraits;

    public readonly OrganizedKorvuPowers allKorvuPowers = new();

    /// <summary>Every power counts as available to the player.</summary>
    public OrganizedKorvuPowers allOwnedKorvuPowers => allKorvuPowers;

    public void InitEssentials()
    {
        instance = this;
        allKorvuPowers.SetData(allKorvuAbilities.playfabData.ConvertAll(power => new FullKorvuPowerItem
        {
            playfabData = power,
            localData = allKorvuAbilities.allLocalAbilities.Find(local => local.id == power.korvuPowerID),
        }));
    }

    public void InitFinal() { }

    /// <summary>The power of that id, or an empty one.</summary>
    public FullKorvuPowerItem GetKorvPowerData(int korvPowerID)
    {
        if (allKorvuPowers.allKorvuPowers.Find(power => power.localData?.id == korvPowerID) is { } found)
            return found;
        Log.Info("Power Item Not Found");
        return new FullKorvuPowerItem();
    }

    /// <summary>A power as a match uses it.</summary>
    public RuntimePower CreateRuntimePower(int powerID) => new(powerID, GetKorvPowerData(powerID));

    /// <summary>
    /// The powers that these traits grant, in the order of the traits. Each trait grants that of the first group that lists it.
    /// </summary>
    public List<FullKorvuPowerItem> GetKorvuPowersFiltered(List<int> korvuAttData) =>
    [
        .. korvuAttData
            .Select(trait => allKorvuPowerTraits.allTraits.Find(group => group.traits.Contains(trait)))
            .Select(group => group is null ? null : allKorvuPowers.korvuPowersByID.GetValueOrDefault(group.id))
            .OfType<FullKorvuPowerItem>()
            .Distinct(),
    ];
}

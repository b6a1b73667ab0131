using Korvu.Records.Content;

namespace Korvu.Game.PlayerData;

/// <summary>All powers. A power is an ability that the player's creature can use in a match.</summary>
public sealed class AbilityService : IServiceStandard
{
    public static AbilityService instance = null!;

    public SO_KorvPowers_GSImported allKorvuAbilities = GameTables.Shipped.KorvPowers;
    public SO_KorvPowerTraits_GSImported allKorvuPowerTraits = GameTables.Shipped.KorvPowerTraits;

    public readonly OrganizedKorvuPowers allKorvuPowers = new();

    /// <summary>The player owns all powers.</summary>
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

    /// <summary>Returns an empty power if there is none with this id.</summary>
    public FullKorvuPowerItem GetKorvPowerData(int korvPowerID)
    {
        if (allKorvuPowers.allKorvuPowers.Find(power => power.localData?.id == korvPowerID) is { } found)
            return found;
        Log.Info("Power Item Not Found");
        return new FullKorvuPowerItem();
    }

    /// <summary>Creates the power for a match.</summary>
    public RuntimePower CreateRuntimePower(int powerID) => new(powerID, GetKorvPowerData(powerID));

    /// <summary>The powers that a creature gets from its traits, in the order of the traits.</summary>
    public List<FullKorvuPowerItem> GetKorvuPowersFiltered(List<int> korvuAttData) =>
    [
        .. korvuAttData
            .Select(trait => allKorvuPowerTraits.allTraits.Find(row => row.traits.Contains(trait)))
            .Select(row => row is null ? null : allKorvuPowers.korvuPowersByID.GetValueOrDefault(row.id))
            .OfType<FullKorvuPowerItem>()
            .Distinct(),
    ];
}

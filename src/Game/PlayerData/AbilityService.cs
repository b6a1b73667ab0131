using Korvu.Records.Content;

namespace Korvu.Game.PlayerData;

/// <summary>The powers that a Korvu can use in a match.</summary>
public sealed class AbilityService : IServiceStandard
{
    public static AbilityService instance = null!;

    public SO_KorvPowers_GSImported allKorvuAbilities = GameTables.Shipped.KorvPowers;
    public SO_KorvPowerTraits_GSImported allKorvuPowerTraits = GameTables.Shipped.PowerTraits;

    public readonly OrganizedKorvuPowers allKorvuPowers = new();

    public OrganizedKorvuPowers allOwnedKorvuPowers => allKorvuPowers;

    public void InitEssentials()
    {
        instance = this;
        allKorvuPowers.SetData(allKorvuAbilities.playfabData.ConvertAll(power => new FullKorvuPowerItem
        {
            playfabData = power,
            localData = allKorvuAbilities.allLocalAbilities.Find(data => data.id == power.korvuPowerID),
        }));
    }

    public void InitFinal() { }

    /// <summary>Returns an empty power if the id is unknown.</summary>
    public FullKorvuPowerItem GetKorvPowerData(int korvPowerID)
    {
        if (allKorvuPowers.allKorvuPowers.Find(power => power.localData?.id == korvPowerID) is { } found)
            return found;
        Log.Info("Power Item Not Found");
        return new FullKorvuPowerItem();
    }

    public RuntimePower CreateRuntimePower(int powerID) => new(powerID, GetKorvPowerData(powerID));

    /// <summary>Returns the powers that these traits grant, in the order of the traits.</summary>
    /// <param name="korvuAttData">The ids of the traits.</param>
    public List<FullKorvuPowerItem> GetKorvuPowersFiltered(List<int> korvuAttData) =>
    [
        .. korvuAttData
            .Select(traitId => allKorvuPowerTraits.allTraits.Find(powerRow => powerRow.traits.Contains(traitId)))
            .Select(powerRow =>
                powerRow is null ? null : allKorvuPowers.korvuPowersByID.GetValueOrDefault(powerRow.id))
            .OfType<FullKorvuPowerItem>()
            .Distinct(),
    ];
}

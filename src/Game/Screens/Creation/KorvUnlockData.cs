namespace Korvu.Game.Screens.Creation;

/// <summary>
/// A new creature, with everything that the pages of its creation show. The server has already stored it in the
/// player's account.
/// </summary>
public sealed class KorvUnlockData
{
    public int unlockedKorvuID;
    public Korvu_LocalData korvuData;
    public KorvuAppearance appearance;
    public List<Korvu_PowerTrait> powers;
    public List<Korvu_Discipline> disciplines = KorvuService.instance.discipline.allDisciplines;

    public KorvUnlockData(KorvuCreatedData newCreature)
    {
        unlockedKorvuID = newCreature.newKorvuID;
        var creature = KorvuService.instance.GetFullKorvuItemFromInventory(unlockedKorvuID)
            ?? throw new ArgumentException($"The player does not own creature {unlockedKorvuID}.", nameof(newCreature));
        korvuData = creature.localData;
        appearance = new KorvuAppearance(unlockedKorvuID);
        powers = PowersOf(creature);
    }

    /// <summary>The powers that the creature has from its traits, without duplicates.</summary>
    public static List<Korvu_PowerTrait> PowersOf(FullKorvuItem korvu) =>
    [
        .. AbilityService.instance.GetKorvuPowersFiltered(korvu.playfabData.kavomariAttributes)
            .Select(power => KorvuService.instance.powerTraits.allTraits.Find(
                trait => trait.id == power.playfabData.korvuPowerID))
            .OfType<Korvu_PowerTrait>()
            .Distinct(),
    ];
}

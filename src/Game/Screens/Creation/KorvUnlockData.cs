/*
 * Gathers what the creation pages need about a new creature: the constructor finds it in the
 * inventory by id, throws if it isn't there, and derives the local data, appearance and powers
 * from it.
 */
namespace Korvu.Game.Screens.Creation;

/// <summary>What the creation pages show about a new Korvu.</summary>
public sealed class KorvUnlockData
{
    public int unlockedKorvuID;
    public Korvu_LocalData korvuData;
    public KorvuAppearance appearance;
    public List<Korvu_PowerTrait> powers;
    public List<Korvu_Discipline> disciplines = KorvuService.instance.discipline.allDisciplines;

    public KorvUnlockData(KorvuCreatedData newKorvu)
    {
        unlockedKorvuID = newKorvu.newKorvuID;
        var ownedKorvu = KorvuService.instance.GetFullKorvuItemFromInventory(unlockedKorvuID)
            ?? throw new ArgumentException($"The player does not own creature {unlockedKorvuID}.", nameof(newKorvu));
        korvuData = ownedKorvu.localData;
        appearance = new KorvuAppearance(unlockedKorvuID);
        powers = PowersOf(ownedKorvu);
    }

    /// <summary>
    /// Finds the trait with the id of each power. OfType drops the nulls that Find returns for
    /// powers without a matching trait, and Distinct keeps one entry where several powers lead to
    /// the same trait.
    /// </summary>
    public static List<Korvu_PowerTrait> PowersOf(FullKorvuItem korvu) =>
    [
        .. AbilityService.instance.GetKorvuPowersFiltered(korvu.playfabData.kavomariAttributes)
            .Select(power => KorvuService.instance.powerTraits.allTraits.Find(
                trait => trait.id == power.playfabData.korvuPowerID))
            .OfType<Korvu_PowerTrait>()
            .Distinct(),
    ];
}

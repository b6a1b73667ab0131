namespace Korvu.Game.Screens.Creation;

/// <summary>A list of a creature's powers.</summary>
public sealed class PF_PowersUnlocked : Component
{
    readonly List<PF_PowerUnlocked> rows = [];

    internal static PF_PowersUnlocked AddTo(SceneObject parent)
    {
        var list = parent.AddScrollView();
        return list.Object.Add<PF_PowersUnlocked>(powers =>
        {
            // A creature has at most one trait per attribute, and a trait grants at most one power.
            foreach (var _ in AttributeTraits.attributes)
                powers.rows.Add(PF_PowerUnlocked.AddTo(list.Content!.Object));
        });
    }

    public void Setup(KorvUnlockData unlockData) =>
        Setup(KorvuService.instance.GetFullKorvuItemFromInventory(unlockData.unlockedKorvuID)!, unlockData.powers);

    public void Setup(FullKorvuItem korvuItem, List<Korvu_PowerTrait> powers)
    {
        foreach (var row in rows)
            row.Object.SetActive(false);
        foreach (var (row, power) in rows.Zip(powers))
        {
            row.Setup(power, korvuItem);
            row.Object.SetActive(true);
        }
    }
}
